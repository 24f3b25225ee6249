namespace Zephyrine;

/// <summary>A run stands still, and its player can leaf through what it is about.</summary>
[Menu("PauseMenu", UIMenuSet.InGame)]
public sealed class UGUIPauseScreen : ZPMenu
{
    /// <param name="IsSystemPause">The system paused the run, not its player.</param>
    public sealed record PauseScreenConfig(bool IsSystemPause);

    static readonly PerGame<PauseScreenConfig?> _data = new();

    /// <summary>Why the page is open; null while it is closed.</summary>
    public static PauseScreenConfig? PauseScreenData
    {
        get => _data.Value;
        set => _data.Value = value;
    }

    const float PagerTop = 250,
        PagerBottom = 200,
        ArrowSize = 84;

    readonly List<UGUIPauseMenuTabBase> _tabs = [];
    Label _distance = null!,
        _title = null!;
    Pager _pager = null!;
    TotemPlate _totem = null!;
    SceneObject _previous = null!,
        _next = null!,
        _potions = null!;

    protected override void Build(SceneObject page)
    {
        _distance = Kit.Text(page, "", Frame.Above(110, -24, 40), 92, Kit.Gold, name: "Distance");
        var head = Kit.Picture(page, "Plate_Wood", Frame.At(Frame.Top, 0, -146, 440, 86), "Head").Object;
        _title = Kit.Text(head, "", Frame.Fill(20, 8, 20, 8), 50, Kit.Gold, name: "Title");
        _previous = Kit.IconButton(
            page,
            "Button_Wood",
            Frame.At(Frame.Top, -272, -146, ArrowSize, ArrowSize),
            "Back",
            () => Leaf(-1),
            "Previous"
        ).Object;
        _next = Kit.IconButton(page, "Button_Wood", Frame.At(Frame.Top, 272, -146, ArrowSize, ArrowSize), "Next", () => Leaf(1)).Object;

        _totem = TotemPlate.Create(page, Frame.At(Frame.TopLeft, 16, -16, 108, 108), static () =>
            UISimpleMessageMgr.ShowMessage(GameProfile.GetActiveUserData().DCPickedGroupData.buffDescription)
        );

        var view = Kit.Node(page, "Tabs", Frame.Fill(0, PagerBottom, 0, PagerTop));
        view.Add(new Shade { Tint = Color.Clear });
        view.Add(new Mask());
        _pager = view.Add(
            new Pager
            {
                Content = Kit.Node(view, "Content", Frame.Fill()).Area,
                Selected = _ => ShowPlace(),
                Selecting = _ => ShowPlace(),
            }
        );

        var row = Kit.Row(page, "Buttons", Frame.At(Frame.Bottom, 0, 44, 700, 132), 14);
        var small = Frame.Sized(126);
        MenuButton.Create(row, small, "Quit", "Home", "退出", Quit);
        Kit.Button(row, "Button_Green", Frame.Sized(276, 132), "继续", "Play", 54, OnBackButtonPressed, "Resume");
        MenuButton.Create(row, small, "Potions", "Mirage", "药水", () => UGUIPotionsDialogWidget.Open());
        _potions = row.Find("Potions")!;
        MenuButton.Create(row, small, "Restart", "Restart", "重来", Restart);
    }

    /// <summary>Adds the tabs of features that have opened since the last pause: the page stays from run to run.</summary>
    void OfferTabs()
    {
        UGUIPauseMenuTabBase[] open = Array.FindAll<UGUIPauseMenuTabBase>(
            [
                new UGUIPauseMenuTabCurrentRun(),
                new UGUIPauseMenuTabRegionChallenge(),
                new UGUIPauseMenuTabObjectives(),
                new UGUIPauseMenuTabDaily(),
                new UGUIPauseMenuTabWeekly(),
                new UGUIPauseMenuTabFriend(),
                new UGUIPauseMenuTabMissions(),
                new UGUIPauseMenuLeaderboard(),
                new UGUIPauseMenuTabStats(),
            ],
            static tab => tab.IsOpen
        );
        if (open.Select(static tab => tab.GetType()).SequenceEqual(_tabs.Select(static tab => tab.GetType())))
            return;
        foreach (var tab in _tabs)
            tab.Object.DestroyNow();
        _tabs.Clear();
        foreach (var tab in open)
        {
            _tabs.Add(Kit.Node(_pager.Content!.Object, tab.GetType().Name, Frame.Fill()).Add(tab));
            tab.InitializePauseTab();
        }
    }

    public override void OnActive()
    {
        base.OnActive();
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cardSlide);
        ZPWorldInfo.RunnerGame?.HUDController?.HideHUD();
        OfferTabs();
        _totem.ShowToday();
        _potions.Active = PotionsManager.IsPotionsEnabled && PotionsManager.Config.PauseUIVariantType != PauseUIVariant.None;
        foreach (var tab in _tabs)
            tab.UpdatePauseItem();
        _distance.Text = $"{(int)(ZPWorldInfo.RunnerGame?.Tally.Stats.DistanceTraveled ?? 0):#,##0}米";
        _pager.Begin();
    }

    public override void OnInactive()
    {
        PauseScreenData = null;
        base.OnInactive();
    }

    void Leaf(int way)
    {
        _pager.Go(_pager.Current + way);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cardSlide);
    }

    void ShowPlace()
    {
        _title.Text = _tabs[_pager.Current].TitleString;
        (_previous.Active, _next.Active) = (_pager.Current > 0, _pager.Current < _tabs.Count - 1);
    }

    public override void OnBackButtonPressed()
    {
        WorldInfo.UISystemController?.PopMenu();
        ZPWorldInfo.RunnerGame?.HUDController?.ShowHUD();
        ZPWorldInfo.RunnerGame?.ResumeGame();
    }

    static void Quit() => Ask("退出游戏", "您的进度将会丢失!\n您确定要退出吗?", () =>
        {
            if (ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is { } challenge)
                Reports.Send("GlobalChallengeExited", [("FromLocation", "PauseMenu"), .. challenge.Describe()]);
            WorldInfo.UISystemController?.PopMenu();
            ZPWorldInfo.RunnerGame?.QuitGame(inSave: false);
            WorldInfo.UISystemController?.OpenMenu(UIMenuSet.FrontEnd, "FE_Title");
        });

    static void Restart() => Ask("新游戏", "您的进度将会丢失!\n您确定要开始新游戏吗?", () =>
        {
            WorldInfo.UISystemController?.PopMenu();
            ZPWorldInfo.RunnerGame?.RestartGame();
        });

    static void Ask(string title, string question, Action yes) =>
        WorldInfo.UISystemController?.Ask(title, question, "否", "是", yes, isOfRun: true);
}
