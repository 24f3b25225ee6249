namespace Zephyrine;

/// <summary>What the last run brought, and the way into the next one.</summary>
[Menu("FE_PostGame")]
public sealed class UGUIPostGameScreen : ZPMenu
{
    Label _score = null!, _coins = null!;
    GoalList _goals = null!;

    protected override string Title => "得分";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, -152, 640, 290)).Object;
        _score = Kit.Text(card, "", Frame.At(Frame.Top, 0, -26, 580, 140), 116, Kit.Gold, name: "Score");
        Kit.Picture(card, "Icon_Coin", Frame.At(Frame.Bottom, -110, 36, 80, 80));
        _coins = Kit.Text(card, "", Frame.At(Frame.Bottom, 60, 36, 240, 80), 60, Kit.Light, Frame.Left, "Coins");
        Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 80, 480, 126), "开始奔跑", size: 64, clicked: StartGame, name: "Play");
        _goals = GoalList.Create(page, top: 462);
    }

    public override void OnActive()
    {
        base.OnActive();
        _goals.ShowResults(PostGameInfo.Last);
        GoalNews.Tell(PostGameInfo.Last);
        if (ZPWorldInfo.RunnerGame?.Tally.LastGameStats is not { } stats) return;
        _score.Write(stats.Score, "#,##0");
        _coins.Write(stats.CoinCountTotal, "#,##0");
    }

    public override void OnBackButtonPressed() => WorldInfo.UISystemController?.ResetToStartingMenu("FE_Title");

    protected override void Update()
    {
        if (IsForemost && (Input.IsPressed(Key.Enter) || Input.IsPressed(Key.Space))) StartGame();
    }
}
