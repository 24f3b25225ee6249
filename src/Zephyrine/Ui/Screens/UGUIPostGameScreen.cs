namespace Zephyrine;

/// <summary>What the last run brought, and the way into the next one.</summary>
[Menu("FE_PostGame")]
public sealed class UGUIPostGameScreen : ZPMenu
{
    Label _score = null!, _coins = null!;

    protected override string Title => "得分";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 90, 600, 420)).Object;
        _score = Kit.Text(card, "", Frame.At(Frame.Top, 0, -70, 540, 140), 116, Kit.Gold, name: "Score");
        Kit.Picture(card, "Icon_Coin", Frame.At(Frame.Bottom, -110, 90, 80, 80));
        _coins = Kit.Text(card, "", Frame.At(Frame.Bottom, 60, 90, 240, 80), 60, Kit.Light, Frame.Left, "Coins");
        Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 150, 480, 126), "开始奔跑", size: 64, clicked: StartGame, name: "Play");
    }

    public override void OnActive()
    {
        base.OnActive();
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
