namespace Zephyrine;

/// <summary>Holds the classic run, and shows how far it has come.</summary>
public sealed class ZP1_PauseMenu : ZP1_BasePanel
{
    protected override void Build(SceneObject content)
    {
        var card = Card(content, "暂停", 760);
        Rows(card, 120, static () => TellRun(isOver: false));
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 200, 520, 110), "继续", "Play", 52, Leave, "Resume");
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, -134, 60, 252, 100), "重新开始", "Restart", 36, NewGameClicked, "NewGame");
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 134, 60, 252, 100), "主菜单", "Home", 36, MainMenuClicked, "MainMenu");
    }

    protected override void Refresh()
    {
        Controller.Pause();
        ZP1_AudioManager.Instance?.PauseMusic();
    }

    protected override void Update()
    {
        if (HearsKeys && (Input.IsBackPressed || Input.IsPausePressed))
            Leave();
    }

    /// <summary>The run goes on.</summary>
    protected override void Leave()
    {
        ZP1_AudioManager.Instance?.ResumeRunMusic();
        HideAll();
        Controller.Unpause();
    }

    void MainMenuClicked() => Ask("返回主菜单？", "离开", Controller.SnapMainMenu);

    void NewGameClicked() => Ask("重新开始？", "开始", static () =>
        {
            // The player has no time left for another run, and the menu tells him so.
            if (RealNameVerificationManager.Instance.IsTimeUp)
            {
                Controller.SnapMainMenu();
                return;
            }
            Controller.RestartGame();
            Controller.GameStart();
        });

    void Ask(string title, string yes, Action then) =>
        WorldInfo.UISystemController!.Ask(title, "这一局的成绩不会保留。", "取消", yes, () => End(then), isOfRun: true);

    /// <summary>Ends the paused run, which counts as it is. Lessons do not count as runs.</summary>
    public void EndHeld() => End(Controller.IsTutorialMode ? Controller.SnapMainMenu : Controller.EndHeld);

    void End(Action then)
    {
        HideAll();
        Panels.Hud.HideAll();
        Controller.Lessons.Reset();
        then();
    }
}
