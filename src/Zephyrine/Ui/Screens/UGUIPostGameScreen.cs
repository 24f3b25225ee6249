/*
 * Shows the score, coins, goals and ending of the last run, and starts the next one. Build creates
 * empty labels and a placeholder portrait, and OnActive fills them from two sources:
 * PostGameInfo.Last for the goals and their news, and the runner's LastGameStats for the numbers
 * and the ending. Update adds the keyboard's way to the same StartGame as the big button.
 */
namespace Zephyrine;

/// <summary>What the last run brought, and the way into the next one.</summary>
[Menu("FE_PostGame")]
public sealed class UGUIPostGameScreen : ZPMenu
{
    Label _score = null!, _coins = null!, _ending = null!;
    Picture _portrait = null!;
    GoalList _goals = null!;

    protected override string Title => "得分";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, -152, 640, 290)).Object;
        _portrait = Kit.Picture(card, "General_Relic", Frame.At(Frame.TopLeft, 22, -16, 200, 206), "Portrait");
        _score = Kit.Text(card, "", Frame.At(Frame.TopRight, -26, -18, 384, 126), 108, Kit.Gold, name: "Score");
        Kit.Picture(card, "Icon_Coin", Frame.At(Frame.Bottom, 10, 68, 70, 70));
        _coins = Kit.Text(card, "", Frame.At(Frame.Bottom, 170, 68, 230, 70), 54, Kit.Light, Frame.Left, "Coins");
        _ending = Kit.Text(card, "", Frame.Below(42, 20, 26), 30, Kit.Quiet, name: "Ending");
        Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 80, 400, 126), "开始奔跑", size: 60, clicked: StartGame, name: "Play");
        MenuButton.Create(page, Frame.At(Frame.Bottom, -274, 80, 126, 126), "FE_Store", "Shop", "商店");
        MenuButton.Create(page, Frame.At(Frame.Bottom, 274, 80, 126, 126), "Potions", "Mirage", "药水", () => UGUIPotionsDialogWidget.Open());
        _goals = GoalList.Create(page, top: 462);
    }

    public override void OnActive()
    {
        base.OnActive();
        _goals.ShowResults(PostGameInfo.Last);
        GoalNews.Tell(PostGameInfo.Last);
        DealPrompts.ProcessDealAvailablePrompt();
        // The goals, news and deal prompt above do not need these statistics, so they come before
        // this exit.
        if (ZPWorldInfo.RunnerGame?.Tally.LastGameStats is not { } stats) return;
        _score.Write(stats.Score, "#,##0");
        _coins.Write(stats.CoinCountTotal, "#,##0");
        // An ending needs both a cause of death and a running character whose object carries
        // CharacterDeathData. A run with DeathTypes.None shows its score and coins only.
        if (stats.DeathType == DeathTypes.None || CharacterManager.RunningCharacterData?.Object.Get<CharacterDeathData>() is not { } endings) return;
        _ending.Text = endings.GetRandomMessage(stats.DeathType) ?? "";
        _portrait.Sprite = endings.GetCharacterSpriteFromSpriteAtlas(stats.DeathType);
    }

    public override void OnBackButtonPressed() => WorldInfo.UISystemController?.ResetToStartingMenu("FE_Title");

    protected override void Update()
    {
        // Without IsForemost, a key pressed for something lying over this page would start a run
        // behind it.
        if (IsForemost && (Input.IsPressed(Key.Enter) || Input.IsPressed(Key.Space))) StartGame();
    }
}
