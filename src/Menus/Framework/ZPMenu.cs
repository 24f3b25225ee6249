namespace Zephyrine;

/// <summary>A full page of the game, with the bar above that names it, leads back and shows what the player owns.</summary>
public abstract class ZPMenu : Menu
{
    /// <summary>Units below the upper edge that the bar takes.</summary>
    public const float BarHeight = 132;

    /// <summary>Stands in the bar; a page without one has no bar.</summary>
    protected virtual string? Title => null;

    /// <summary>What the menu explains when the player opens it for the first time.</summary>
    protected virtual FTUEScreen Explains => FTUEScreen.Undefined;

    public QuickAccessBarWidget? QuickAccessBar { get; private set; }

    /// <summary>Nothing stands over it.</summary>
    protected bool IsForemost => WorldInfo.UISystemController?.IsForemost(this) == true;

    public override void Initialize()
    {
        // First: all that the page tells may follow from it.
        Object.Add(new EachSecond(KeepUp));
        base.Initialize();
        Page.Add(new EachSecond(Refresh));
        if (Title is not { } title)
            return;
        QuickAccessBar = Kit.Node(Page, "Bar", Frame.Fill()).Add<QuickAccessBarWidget>();
        QuickAccessBar.Build(title, OnBackButtonPressed);
        Page.Add(new EachSecond(ExplainPage));
    }

    public override void OnActive()
    {
        KeepUp();
        base.OnActive();
        Refresh();
        ExplainPage();
    }

    /// <summary>Shows what may have changed: called as the menu comes to the top, and on each second while it is shown.</summary>
    protected virtual void Refresh() { }

    /// <summary>A day may have begun, and offers begun and ended.</summary>
    static void KeepUp()
    {
        GameProfile.SharedInstance.BeginDay();
        ZPKorvexStoreManager.Instance.SettleOffers();
    }

    /// <summary>Offers to tell of what the page shows now. Nobody is held up by it: a badge says that there is something to read.</summary>
    protected void ExplainPage()
    {
        var screen = Explains;
        QuickAccessBar?.OfferHelp(HelpWith(screen, Read), FTUEManager.TakeExplanation(screen) is not null);

        void Read()
        {
            FTUEManager.MarkScreenFTUEComplete(screen);
            ExplainPage();
        }
    }

    /// <summary>
    /// What a button for help does; null when there is nothing to explain. It keeps its text even if a new configuration has none.
    /// </summary>
    internal static Action? HelpWith(FTUEScreen screen, Action? read = null) =>
        FTUEManager.CanExplain(screen) && FTUEManager.GetFTUEDataForScreen(screen) is { } explanation
            ? () => WorldInfo.UISystemController?.ShowFtueDialog(new() { FTUEScreenData = explanation, OnFTUEDialogClosed = read })
            : null;

    /// <summary>Puts up the button for help, as long as there is something to explain.</summary>
    internal static void AddHelp(SceneObject card, Frame frame, FTUEScreen screen)
    {
        Kit.Node(card, "Explanation", frame).Draw(() => HelpWith(screen) is not null, Draw);

        void Draw(SceneObject place, bool canExplain)
        {
            if (canExplain)
                Kit.IconButton(place, "Button_Wood", Frame.Sized(frame.Growth.Y), "Question", HelpWith(screen), "Help");
        }
    }

    /// <summary>Tells the player at once about a dialog that he opens for the first time; false when he knows it.</summary>
    internal static bool Explain(FTUEScreen screen)
    {
        if (FTUEManager.TakeExplanation(screen) is not { } explanation)
            return false;
        WorldInfo.UISystemController?.ShowFtueDialog(
            new() { FTUEScreenData = explanation, OnFTUEDialogClosed = () => FTUEManager.MarkScreenFTUEComplete(screen) }
        );
        return true;
    }

    /// <summary>Leads to the menu below. The lowest one stays.</summary>
    public override void OnBackButtonPressed()
    {
        if (WorldInfo.UISystemController is { CanGoBack: true } ui)
            ui.PopMenu();
    }

    /// <summary>What the button for the next run takes of a page, from its lower edge on.</summary>
    protected const float PlayHeight = 170;

    /// <summary>The button for the next run, in the same place on each page that has one.</summary>
    protected static SceneObject AddPlay(SceneObject page, Action clicked) =>
        Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 44, 400, PlayHeight - 44), "开始奔跑", 58, clicked, "Play").Object;

    /// <summary>What a button does that leads to another menu.</summary>
    public static Action To(string menu) => () => WorldInfo.UISystemController?.PushMenu(menu);

    /// <summary>Starts a run from the menu's own button.</summary>
    public static void StartGame()
    {
        if (!RewardedAdManager.AskForAnotherVideo() && !RewardedMapDialog.Offer())
            ZPWorldInfo.RunnerGame?.StartGame();
    }

    /// <summary>Starts a run that counts for no region challenge, whatever the last one was for.</summary>
    public static void StartUsualGame()
    {
        RegionChallengeHelper.ExitChallenge();
        StartGame();
    }
}
