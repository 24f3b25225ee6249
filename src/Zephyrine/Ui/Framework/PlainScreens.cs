namespace Zephyrine;

/// <summary>Leads from run to run by any key or tap, for as long as there are no menus.</summary>
[Order(-5)]
public sealed class PlainScreens : Component, IUISystemController
{
    /// <summary>Seconds after a death in which a key revives the runner.</summary>
    const float SaveMeTime = 3;

    enum Screen { None, Title, Pause, SaveMe }

    Screen _screen;
    double _since;

    [Live] public IUIHUDController? UIHUDController { get; set; }

    protected override void Created() => WorldInfo.UISystemController = this;

    public void OpenMenu(UIMenuSet set, string menuName) => Show(Screen.Title);
    public void PushMenu(string menuName) => Show(Screen.SaveMe);
    public void OpenPauseMenu(bool inSystemPause) => Show(Screen.Pause);
    public void CloseMenus(UIMenuSet set) => Show(Screen.None);

    void Show(Screen screen) => (_screen, _since) = (screen, Time.RealNow);

    protected override void Update()
    {
        if (_screen == Screen.None || ZPWorldInfo.RunnerGame is not { } game) return;
        bool asked = Time.RealNow > _since + 0.3f && IsAnythingPressed();
        if (_screen == Screen.SaveMe && !asked && Time.RealNow > _since + SaveMeTime)
        {
            Show(Screen.None);
            game.QuitGame(inSave: true);
            return;
        }
        if (!asked) return;
        var screen = _screen;
        Show(Screen.None);
        if (screen == Screen.Title) game.StartGame();
        else if (screen == Screen.Pause) game.ResumeGame();
        else game.ContinueGame();
    }

    static bool IsAnythingPressed()
    {
        foreach (var touch in Input.Touches)
            if (touch.Phase == TouchPhase.Began) return true;
        foreach (var key in Enum.GetValues<Key>())
            if (Input.IsPressed(key)) return true;
        return false;
    }
}
