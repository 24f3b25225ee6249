namespace Zephyrine;

/// <summary>What the run brought in numbers, and the way back to the panels before.</summary>
public sealed class UGUIPostGameStatsView : UGUIPostGameView
{
    const float Width = 656,
        Height = 370,
        RowHeight = 76,
        ButtonTop = -Height - 14,
        ButtonHeight = 126;

    /// <summary>A run that counted for a region challenge has its panel in the place of the objectives.</summary>
    [Live]
    public UGUIPostGameView? Objectives,
        RegionChallenge,
        Toaster;

    const float PulseScale = 1.1f,
        PulseSeconds = 0.5f;

    Button _objectives = null!,
        _challenges = null!,
        _brag = null!;
    Label _best = null!;

    public override void Build()
    {
        var run = ZPWorldInfo.RunnerGame?.Tally.LastGameStats ?? new();
        var card = Kit.Picture(Object, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, Width, Height), "Stats");
        card.CatchesTouches = false;
        (string Icon, string Text, long Value)[] rows =
        [
            ("Trophy", "最高分", 0),
            ("running_man", "距离", (int)run.DistanceTraveled),
            ("Icon_Coin", "金币", run.CoinCountTotal),
            ("Icon_Gem", "钻石", run.GemCountTotal),
        ];
        foreach (var (i, (icon, text, value)) in rows.Index())
        {
            var row = Kit.Picture(card.Object, "Card_Wood", Frame.At(Frame.Top, 0, -24 - i * (RowHeight + 6), Width - 48, RowHeight), text);
            row.CatchesTouches = false;
            Kit.Picture(row.Object, icon, Frame.At(Frame.Left, 18, 0, 58, 58), "Icon");
            Kit.Text(row.Object, text, Frame.At(Frame.Left, 92, 0, 200, 52), 36, Kit.Pale, Frame.Left);
            Kit.Text(
                row.Object,
                UGUIScreenHelper.GetDefaultFormattedStatString(value),
                Frame.At(Frame.Right, -24, 0, 290, 60),
                46,
                Kit.Gold,
                Frame.Right,
                "Value"
            );
        }
        _best = card.Object.Find("最高分")!.Find("Value")!.Get<Label>()!;
        // Another copy of the save may bring a better one.
        card.Object.Add(new EachSecond(ShowBest));
        _objectives = HasCounted
            ? Below(0, "Star", "全球挑战", () => Revisit(RegionChallenge))
            : Below(0, "List", "等级任务", () => Revisit(Objectives));
        if (LocalLeaderboard.IsEnabled)
            Below(1, "Trophy", "排行榜", () => Revisit(Toaster));
        _challenges = Below(2, "Calendar", "挑战", static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily));
        // What was shown off once stays as it is.
        _brag = Below(3, "Share", "炫耀", () => UIShareHelper.OnShareButtonClicked(run, isShared => _brag.IsInteractable = !isShared));
        _brag.Object.Active = UIShareHelper.CanShare;
        if (GameProfile.SharedInstance.IsBestScoreRecord)
            Tween
                .To(_brag, 1, PulseScale, PulseSeconds, scale => _brag.Object.LocalScale = new(scale))
                .With(Ease.InOutSine)
                .Repeat(0, Loop.BackAndForth);
        UGUIPostGameStoreButton.Create(Object, ButtonTop - ButtonHeight - 12);

        Button Below(int place, string icon, string text, Action clicked)
        {
            const float step = Width / 4;
            MenuButton.Create(
                Object,
                Frame.At(Frame.Top, (place - 1.5f) * step, ButtonTop, step - 10, ButtonHeight),
                text,
                icon,
                text,
                clicked
            );
            return Object.Find(text)!.Get<Button>()!;
        }
    }

    void ShowBest() =>
        _best.Text = UGUIScreenHelper.GetDefaultFormattedStatString(
            GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore)
        );

    static bool HasCounted => ZPWorldInfo.RunnerGame?.Challenge.Played is not null;

    void Revisit(UGUIPostGameView? next)
    {
        if (next is null)
            return;
        (NextView, next.NextView) = (next, this);
        Disappear(Direction.Right);
    }

    public override void Appear(Direction from)
    {
        base.Appear(from);
        NextView = null;
        ShowBest();
        Open(_objectives, HasCounted || ObjectivesManager.IsObjectivesEnabled(checkFTUE: true));
        Open(_challenges, FTUEManager.HasCompletedFTUEModule(FTUEModule.DailyChallenges));

        // Dark alone could also mean pressed.
        static void Open(Button button, bool isOpen)
        {
            button.IsInteractable = isOpen;
            var mark = button.Object.Find("Lock")
                ?? Kit.Picture(button.Object, "Lock", Frame.At(Frame.TopRight, 8, 10, 48, 48), "Lock").Object;
            mark.Active = !isOpen;
        }
    }
}
