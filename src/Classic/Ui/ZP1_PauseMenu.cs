namespace Zephyrine;

/// <summary>Holds the classic run, and shows how far it has come.</summary>
public sealed class ZP1_PauseMenu : ZP1_BasePanel
{
    Label[] _values = [];

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "暂停", 760);
        _values = Rows(card, 120, "得分", "距离", "金币", "倍数");
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 200, 520, 110), "继续", "Play", 52, ResumeClicked, "Resume");
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, -134, 60, 252, 100), "重新开始", "Restart", 36, NewGameClicked, "NewGame");
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 134, 60, 252, 100), "主菜单", "Home", 36, MainMenuClicked, "MainMenu");
    }

    protected override void Refresh()
    {
        Controller.Pause();
        ZP1_AudioManager.Instance?.PauseMusic();
        ZP1_EndGameUI.Fill(_values);
    }

    protected override void Update()
    {
        if (IsLeft || HearsKeys && Input.IsPausePressed)
            ResumeClicked();
    }

    void ResumeClicked()
    {
        ZP1_AudioManager.Instance?.ResumeMusic();
        HideAll();
        Controller.Unpause();
    }

    void MainMenuClicked() =>
        WorldInfo.UISystemController!.Ask(
            "返回主菜单？",
            "这一局的成绩不会保留。",
            "取消",
            "返回",
            () =>
            {
                Leave();
                Controller.SnapMainMenu();
            },
            isOfRun: true
        );

    void NewGameClicked() =>
        WorldInfo.UISystemController!.Ask(
            "重新开始？",
            "这一局的成绩不会保留。",
            "取消",
            "开始",
            () =>
            {
                Leave();
                // The player has no time left for another run, and the menu tells him so.
                if (RealNameVerificationManager.Instance.IsTimeUp)
                {
                    Controller.SnapMainMenu();
                    return;
                }
                Controller.RestartGame();
                Controller.GameStart();
            },
            isOfRun: true
        );

    public bool Hold() => Controller.Hold();

    /// <summary>Ends the paused run, which counts as it is. Lessons do not count as runs.</summary>
    public void EndHeld()
    {
        bool isLesson = Controller.IsTutorialMode;
        Leave();
        if (isLesson)
            Controller.SnapMainMenu();
        else
            Controller.EndHeld();
    }

    void Leave()
    {
        HideAll();
        ClassicInterface.Instance!.Hud.HideAll();
        Controller.Lessons.Reset();
    }
}
