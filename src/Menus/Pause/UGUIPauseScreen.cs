/*
 * Shows the menu of a paused run: distance, totem, buttons and a pager of tabs. Build lays out the
 * fixed parts. OnActive then hides the HUD, offers the tabs that are open, updates them and last
 * starts the pager, which reports its place to ShowPlace for the title and arrows. Resuming pops
 * the menu, brings the HUD back and lets the game go on, while quitting and restarting go through
 * Ask first.
 */
namespace Zephyrine;

/// <summary>A run stands still, and its player can leaf through what it is about.</summary>
[Menu("PauseMenu", UIMenuSet.InGame)]
public sealed class UGUIPauseScreen : ZPMenu
{
    /// <param name="IsSystemPause">The system paused the run, not its player.</param>
    public sealed record PauseScreenConfig(bool IsSystemPause);

    /// <summary>Why the page is open; null while it is closed.</summary>
    public static readonly PerGame<PauseScreenConfig?> PauseScreenData = new();

    /// <summary>
    /// The head ends 146 + 86 = 232 units below the upper edge, and the buttons end 44 + 132 = 176
    /// above the lower one, so the tabs clear both.
    /// </summary>
    const float PagerTop = 250,
        PagerBottom = 200;

    Label _distance = null!,
        _title = null!;
    Pager _pager = null!;
    TotemPlate _totem = null!;
    MenuButton _potions = null!;
    SceneObject _previous = null!,
        _next = null!;

    static ZPGameRunner? Game => ZPWorldInfo.RunnerGame;
    static IUISystemController? Ui => WorldInfo.UISystemController;

    /// <summary>
    /// Searched anew at each use, so it gives the tabs that stand below the pager now. ShowPlace
    /// uses a place as an index into it, so its order has to match the pages.
    /// </summary>
    List<UGUIPauseMenuTabBase> Tabs => _pager.Object.AllBelow<UGUIPauseMenuTabBase>();

    protected override void Build(SceneObject page)
    {
        _distance = Kit.Text(page, "", Frame.Above(110, -24, 40), 92, Kit.Gold, name: "Distance");
        var head = Kit.Picture(page, "Plate_Wood", Frame.At(Frame.Top, 0, -146, 440, 86), "Head").Object;
        _title = Kit.Text(head, "", Frame.Fill(20, 8, 20, 8), 50, Kit.Gold, name: "Title");
        _previous = AddArrow(-1, "Back", "Previous");
        _next = AddArrow(1, "Next", "Next");
        _totem = TotemPlate.Create(page, Frame.At(Frame.TopLeft, 16, -16, 108, 108), static () =>
            UISimpleMessageMgr.ShowMessage(GameProfile.GetActiveUserData().DCPickedGroupData.buffDescription)
        );

        var view = Kit.Node(page, "Tabs", Frame.Fill(0, PagerBottom, 0, PagerTop));
        view.Add(new Shade { Tint = Color.Clear });
        view.Add(new Mask());
        _pager = view.Add(new Pager { Content = Kit.Node(view, "Content", Frame.Fill()).Area });
        _pager.Selected = _pager.Selecting = ShowPlace;

        var row = Kit.Row(page, "Buttons", Frame.At(Frame.Bottom, 0, 44, 700, 132), 14);
        var small = Frame.Sized(126);
        MenuButton.Create(row, small, "Quit", "Home", "退出", Quit);
        Kit.Button(row, "Button_Green", Frame.Sized(276, 132), "继续", "Play", 54, OnBackButtonPressed, "Resume");
        _potions = MenuButton.Create(row, small, "Potions", "Mirage", "药水", () => UGUIPotionsDialogWidget.Open());
        MenuButton.Create(row, small, "Restart", "Restart", "重来", Restart);

        // The way is both side and step: -1 puts the arrow at -272 and leafs back, 1 puts it at
        // 272 and leafs on.
        SceneObject AddArrow(int way, string icon, string name) =>
            Kit.IconButton(page, "Button_Wood", Frame.At(Frame.Top, way * 272, -146, 84, 84), icon, () => Leaf(way), name).Object;
    }

    /// <summary>The page stays from run to run, and has new tabs for features that have opened since the last pause.</summary>
    void OfferTabs()
    {
        // IsOpen is asked before a tab hangs on a node, so it must not need Object or anything
        // that InitializePauseTab sets. The order here is the order of the pages.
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
        _pager.Content!.Object.Show(Array.ConvertAll(open, static tab => tab.TitleString), (content, _) =>
        {
            foreach (var tab in open)
            {
                // The tab joins its node first, because InitializePauseTab builds below the tab's
                // own Object.
                Kit.Node(content, tab.GetType().Name, Frame.Fill()).Add(tab);
                tab.InitializePauseTab();
            }
        });
    }

    public override void OnActive()
    {
        base.OnActive();
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cardSlide);
        Game?.HUDController?.HideHUD();
        OfferTabs();
        _totem.ShowToday();
        _potions.IsShown = PotionsManager.IsPotionsEnabled && PotionsManager.Config.PauseUIVariantType != PauseUIVariant.None;
        foreach (var tab in Tabs)
            tab.UpdatePauseItem();
        // The cast cuts the fraction off: 1234.9 metres count as 1234. Without a game it shows 0.
        _distance.Text = $"{(int)(Game?.Tally.Metres ?? 0):#,##0}米";
        _pager.Begin();
    }

    public override void OnInactive()
    {
        PauseScreenData.Value = null;
        base.OnInactive();
    }

    void Leaf(int way)
    {
        // The step is not checked here; ShowPlace turns off the arrow that would lead past an end.
        _pager.Go(_pager.Current + way);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cardSlide);
    }

    /// <summary>
    /// With three tabs, place 0 leaves only the next arrow active, place 1 both, and place 2 only
    /// the previous one.
    /// </summary>
    void ShowPlace(int place)
    {
        _title.Text = Tabs[place].TitleString;
        (_previous.Active, _next.Active) = (place > 0, place < _pager.Count - 1);
    }

    public override void OnBackButtonPressed()
    {
        Ui?.PopMenu();
        Game?.HUDController?.ShowHUD();
        Game?.ResumeGame();
    }

    static void Quit() => Ask("退出游戏", "您的进度将会丢失!\n您确定要退出吗?", () =>
        {
            // Reported before QuitGame ends the run; without an active region challenge nothing is
            // sent.
            if (ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is { } challenge)
                Reports.Send("GlobalChallengeExited", [("FromLocation", "PauseMenu"), .. challenge.Describe()]);
            Ui?.PopMenu();
            Game?.QuitGame(inSave: false);
            Ui?.OpenMenu(UIMenuSet.FrontEnd, "FE_Title");
        });

    static void Restart() => Ask("新游戏", "您的进度将会丢失!\n您确定要开始新游戏吗?", () =>
        {
            Ui?.PopMenu();
            Game?.RestartGame();
        });

    /// <summary>
    /// Without a Ui no question appears, and the action does not run either.
    /// </summary>
    static void Ask(string title, string question, Action yes) => Ui?.Ask(title, question, "否", "是", yes, isOfRun: true);
}
