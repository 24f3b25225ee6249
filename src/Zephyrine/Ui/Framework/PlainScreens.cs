/*
 * Serves as the game's interface controller with one page at a time: title, pause or revival. Each
 * opening method goes through Begin, which drops the old page and notes the set, the action for a
 * key and the start time. Update then watches for a key, a touch or the end of the time, and Leave
 * closes the page before it runs the chosen action. All the state in the fields belongs to the
 * page that is open.
 */
namespace Zephyrine;

/// <summary>
/// The few screens around runs until the menus stand: a title that any key or tap leaves, a pause, and a revival for gems.
/// </summary>
[Order(-5)]
public sealed class PlainScreens : Component, IUISystemController
{
    /// <summary>Seconds in which a dead runner can be revived, and those before a screen answers.</summary>
    const float SaveMeTime = 4, Calm = 0.3f;

    SceneObject _sheet = null!;
    SceneObject? _page;
    UIMenuSet _set;
    Action? _onKey, _onTimeOut;
    Slider? _time;
    /// <summary>
    /// Real time at which the page opened; it runs on while the game's time stands still.
    /// </summary>
    double _since;

    public IUIHUDController UIHUDController { get; } = new UGUIHUDController();

    protected override void Created()
    {
        WorldInfo.UISystemController = this;
        _sheet = Canvas.Create("Screens", order: 20).Object;
        _sheet.IsKept = true;
    }

    static ZPGameRunner Game => ZPWorldInfo.RunnerGame!;

    /// <summary>
    /// Neither argument is looked at: whatever is asked for, the title opens, as a page of the
    /// front end.
    /// </summary>
    public void OpenMenu(UIMenuSet set, string menuName)
    {
        var page = Begin(UIMenuSet.FrontEnd, () => Game.StartGame());
        Kit.Text(page, "ZEPHYRINE 2", Frame.At(Frame.Top, 0, -150, 680, 130), 112, Kit.Gold);
        var best = GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore);
        if (best > 0) Kit.Text(page, $"最高得分: {best:#,##0}", Frame.At(Frame.Top, 0, -290, 600, 50), 38, Kit.Light);
        var prompt = Kit.Text(page, "点击屏幕开始奔跑", Frame.At(Frame.Bottom, 0, 190, 640, 70), 52, Kit.Light);
        var fade = prompt.Object.Add<Group>();
        Tween.To(prompt, 1, 0.35f, 0.8f, alpha => fade.Alpha = alpha).With(Ease.InOutSine).Repeat(0, Loop.BackAndForth);
    }

    public void OpenPauseMenu(bool inSystemPause)
    {
        var card = Card("暂停", () => Game.ResumeGame());
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 160, 440, 110), "继续", "Play", 52, () => Leave(() => Game.ResumeGame()));
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 40, 440, 90), "退出", size: 40, clicked: () => Leave(() => Game.QuitGame(inSave: false)));
    }

    public void PushMenu(string menuName)
    {
        // The price is read once, so the button shows the same sum that Revive spends.
        int cost = Game.GetResurrectionCost();
        // Who cannot pay gets no page: the run is saved and ends at once.
        if (!Game.CanAffordResurrect())
        {
            Game.QuitGame(inSave: true);
            return;
        }
        var card = Card("继续?", Revive);
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 160, 440, 110), cost.ToString(), "Icon_Gem", 56, () => Leave(Revive));
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 40, 440, 90), "退出", size: 40, clicked: () => Leave(GiveUp));
        // The bar and the action below are set after Card, because Card closes the old page and
        // clears both fields.
        _time = Kit.Bar(card, "Bar_Gold", Frame.At(Frame.Bottom, 0, 290, 440, 26));
        _onTimeOut = GiveUp;

        void Revive()
        {
            Game.SpendGems(cost, "SaveMe");
            Game.SetSaveMePaid();
            Game.Tally.Stats.ResurrectsUseGemsThisRun++;
            Game.ContinueGame();
        }

        static void GiveUp() => Game.QuitGame(inSave: true);
    }

    public void CloseMenus(UIMenuSet set)
    {
        // A page of the other set stays open.
        if (set == _set) Close();
    }

    SceneObject Begin(UIMenuSet set, Action onKey)
    {
        Close();
        (_set, _onKey, _since) = (set, onKey, Time.RealNow);
        return _page = Kit.Node(_sheet, "Page", Frame.Fill());
    }

    SceneObject Card(string title, Action onKey)
    {
        var page = Begin(UIMenuSet.InGame, onKey);
        var shade = Kit.Node(page, "Shade", Frame.Fill());
        shade.Add(new WindowFit());
        shade.Add(new Shade { Tint = Color.Hex("1A1C2490") });
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 60, 560, 480)).Object;
        Kit.Text(card, title, Frame.At(Frame.Top, 0, -34, 480, 90), 72, Kit.Gold);
        return card;
    }

    void Close()
    {
        _page?.Destroy();
        (_page, _onKey, _onTimeOut, _time) = (null, null, null, null);
    }

    void Leave(Action then)
    {
        // Closed first, since the action may open a page of its own, which a later Close would
        // destroy. The action comes as an argument, so clearing the fields does not lose it.
        Close();
        then();
    }

    protected override void Update()
    {
        if (_page is null) return;
        float passed = (float)(Time.RealNow - _since);
        // After one of the four seconds the bar stands at 0.75.
        _time?.SetQuietly(1 - passed / SaveMeTime);
        // The end of the time wins over a key pressed in the same update. Keys are ignored for the
        // first 0.3 seconds, so that a press meant for the run does not answer the page; with the
        // time bar shown, the touch test is off.
        if (_onTimeOut is { } over && passed > SaveMeTime) Leave(over);
        else if (_onKey is { } go && passed > Calm && (Input.IsAnyPressed || _page.Children.Count < 4 && _time is null && IsTouched())) Leave(go);
    }

    /// <summary>The title has no buttons: a touch anywhere counts.</summary>
    static bool IsTouched()
    {
        // A finger that was already down does not count, only one that comes down now.
        foreach (var touch in Input.Touches)
            if (touch.Phase == TouchPhase.Began) return true;
        return false;
    }
}
