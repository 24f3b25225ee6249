/*
 * Shows the numbers of the finished run and offers ways to other places. Build reads the numbers
 * once and makes the rows and three buttons; Appear looks up again, each time the panel comes in,
 * which buttons may be used. Two buttons go back to an earlier panel by linking it and this one
 * through NextView, while the third pushes the challenges menu.
 */
namespace Zephyrine;

/// <summary>What the run brought in numbers, and the way back to the panels before.</summary>
public sealed class UGUIPostGameStatsView : UGUIPostGameView
{
    const float Width = 656, Height = 370, RowHeight = 76, ButtonTop = -Height - 20;

    [Live] public UGUIPostGameView? Objectives, Toaster;

    Button _objectives = null!, _challenges = null!;

    public override void Build()
    {
        // Without a game at hand the rows show fresh stats instead of failing.
        var run = ZPWorldInfo.RunnerGame?.Tally.LastGameStats ?? new();
        var card = Kit.Picture(Object, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, Width, Height), "Stats");
        card.CatchesTouches = false;
        (string Icon, string Text, long Value)[] rows =
        [
            ("Trophy", "最高分", GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore)),
            ("running_man", "距离", (long)MathF.Round(run.DistanceTraveled)), ("Icon_Coin", "金币", run.CoinCountTotal), ("Icon_Gem", "钻石", run.GemCountTotal),
        ];
        foreach (var (i, (icon, text, value)) in rows.Index())
        {
            // The rows start at -24, -106, -188 and -270, so the fourth ends at -346 and leaves
            // the same 24 to the card's edge as above the first.
            var row = Kit.Picture(card.Object, "Card_Wood", Frame.At(Frame.Top, 0, -24 - i * (RowHeight + 6), Width - 48, RowHeight), text);
            row.CatchesTouches = false;
            Kit.Picture(row.Object, icon, Frame.At(Frame.Left, 18, 0, 58, 58), "Icon");
            Kit.Text(row.Object, text, Frame.At(Frame.Left, 92, 0, 200, 52), 36, Kit.Pale, Frame.Left);
            Kit.Text(row.Object, $"{value:#,##0}", Frame.At(Frame.Right, -24, 0, 290, 60), 46, Kit.Gold, Frame.Right, "Value");
        }
        float step = Width / 3;
        // The panel is passed as a function, so the field is read at the tap and not during the
        // build, when it may not be set yet.
        _objectives = Revisit("目标", "List", -step, () => Objectives);
        Revisit("排行榜", "Trophy", 0, () => Toaster);
        _challenges = Kit.Button(Object, "Button_Orange", Frame.At(Frame.Top, step, ButtonTop, step - 12, 92), "挑战", "Star", 36, () => WorldInfo.UISystemController?.PushMenu("FE_Challenges"), "Challenges");

        Button Revisit(string text, string icon, float x, Func<UGUIPostGameView?> view) =>
            Kit.Button(Object, "Button_Wood", Frame.At(Frame.Top, x, ButtonTop, step - 12, 92), text, icon, 36, () =>
            {
                // A missing panel makes the tap do nothing. Otherwise both links are set before
                // Disappear: this panel leads to the chosen one, and that one leads back here.
                if (view() is not { } next) return;
                (NextView, next.NextView) = (next, this);
                Disappear(Direction.Right);
            }, text);
    }

    public override void Appear(Direction from)
    {
        base.Appear(from);
        // Drops the link that a visit to an earlier panel has left behind, so that leaving does
        // not lead there once more.
        NextView = null;
        _objectives.IsInteractable = ObjectivesManager.IsObjectivesEnabled(checkFTUE: true);
        _challenges.IsInteractable = FTUEManager.HasCompletedFTUEModule(FTUEModule.DailyChallenges);
    }
}
