namespace Zephyrine;

/// <summary>The game's name over the waiting track, and the way into the first run.</summary>
[Menu("FE_Title")]
public sealed class UGUITitleScreen : ZPMenu
{
    Label _best = null!;

    public override Backdrop Backdrop => Backdrop.Clear;

    protected override void Build(SceneObject page)
    {
        Kit.Text(page, "ZEPHYRINE 2", Frame.At(Frame.Top, 0, -150, 680, 130), 112, Kit.Gold);
        _best = Kit.Text(page, "", Frame.At(Frame.Top, 0, -290, 600, 50), 38, Kit.Light, name: "Best");
        Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 190, 480, 126), "开始奔跑", size: 64, clicked: StartGame, name: "Play");
        UIMenuDirectoryWidget.Create(page, Frame.At(Frame.Bottom, 0, 40, 680, 120));
    }

    public override void OnActive()
    {
        base.OnActive();
        int best = GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore);
        _best.Text = best > 0 ? $"最高得分: {best:#,##0}" : "";
    }

    protected override void Update()
    {
        if (IsForemost && Input.IsAnyPressed && !Input.IsBackPressed) StartGame();
    }
}
