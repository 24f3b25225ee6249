namespace Zephyrine;

/// <summary>
/// The game's interface: its menus, the dialogs over them, and the way back.
/// <para>
/// A new menu is one class with a name, derived from <see cref="ZPMenu"/>; nothing else has to know it:
/// <code>
/// [Menu("FE_Credits")]
/// public sealed class UGUICreditsScreen : ZPMenu
/// {
///     protected override string Title => "制作人员";               // makes the bar above, with the way back and the purses
///     protected override void Build(SceneObject page) => ...;      // once: Kit.Text, Kit.Button, Kit.List ... on the page
///     protected override void Refresh() => ...;                    // whenever it comes to the top, and on each second: what changes
/// }
/// </code>
/// <c>WorldInfo.UISystemController?.PushMenu("FE_Credits")</c> opens it, and Escape leads back. A new dialog is a class derived
/// from <see cref="Dialog"/>, shown by <c>UISystemController?.Show&lt;UIMailDialog&gt;(d => d.ShowDialog())</c> when its turn comes.
/// </para>
/// </summary>
[Order(-5)]
public sealed class ZPUIManager : UIManager, IDialogs
{
    readonly List<Menu> _made = [],
        _open = [];
    readonly LinkedList<Waiting> _waiting = new();

    /// <param name="IsOfRun">A menu over the run has asked for it. All else waits for the end of the run, whatever is opened in it.</param>
    /// <param name="IsNotice">It only tells something: nobody waits for an answer.</param>
    /// <param name="Topic">What a dialog is about; empty for all else.</param>
    readonly record struct Waiting(Action Action, DialogTurn Turn, bool IsOfRun, bool IsNotice, string Topic);

    SceneObject _dialogs = null!,
        _blocker = null!,
        _wholeBlocker = null!;
    string? _blockOwner;
    bool _asksForUpdate;

    /// <summary>Cards that tell of something reached, above everything else.</summary>
    public UGUIHudObjective News { get; private set; } = null!;

    /// <summary>Walks through menus and dialogs by keys.</summary>
    public Chooser Chooser { get; private set; } = null!;

    /// <summary>Nobody may be stopped in the middle of his run: whatever there is to say waits for its end, a pause, or a menu.</summary>
    bool AllowDisplayDialog => IsMenuOpen || !IsInRun;

    bool IsInRun => ZPWorldInfo.RunnerGame is { IsUnderWay: true } || IsOtherRun?.Invoke() == true;

    /// <summary>Nothing comes over a dialog that its player has to see to its end.</summary>
    bool IsLocked => ActiveDialog is { CanBeLeft: false };

    /// <summary>Whether a dialog may come over what is open now.</summary>
    public bool CanShowNow => AllowDisplayDialog && !IsLocked;

    /// <summary>Tells whether somebody runs in a game with an interface of its own, and must not be stopped.</summary>
    public Func<bool>? IsOtherRun { get; set; }

    /// <summary>What keys walk through while no menu is open: a page of a game with an interface of its own.</summary>
    public SceneObject? OtherPage { get; set; }

    /// <summary>The control that is marked first on that page; the largest button if null.</summary>
    public Control? OtherMain { get; set; }

    /// <summary>What keys are for: the foremost dialog or else the menu. Coins that fly over it are neither.</summary>
    public Menu? Foremost =>
        ActiveDialog is null ? ActiveMenu : _open.FindLast(static dialog => dialog.Backdrop != Backdrop.None) ?? ActiveMenu;

    /// <summary>The foremost dialog, or null.</summary>
    public Menu? ActiveDialog
    {
        get
        {
            _open.RemoveAll(static d => !d.IsAlive() || !d.IsShown);
            return _open.Count > 0 ? _open[^1] : null;
        }
    }

    public void ShowAskForReviewDialog(bool askNow)
    {
        if (askNow)
            KorvexRateAppManager.AskForReviewNow();
        else
            KorvexRateAppManager.AskForReview();
    }

    protected override void Created()
    {
        base.Created();
        _blocker = Blocker("Blocker");
        _dialogs = Kit.Node(Sheet, "Dialogs", Frame.Fill());
        _wholeBlocker = Blocker("WholeBlocker");
        News = UGUIHudObjective.Create(Sheet, fromTop: true);
        var mark = Kit.Picture(Sheet, "Frame_Marked", Frame.Sized(100), "Mark");
        Chooser = new(mark);
        Chooser.Moved += static () => AudioManager.Instance?.Play(Noise.choose);
        WorldInfo.UISystemController = new UGUISystemController(this);
        ErrorHandler.Presenter = ShowError;
    }

    protected override void Started() => ZPWorldInfo.InputManager?.RegisterBackButton(OnBackButtonPressed);

    /// <summary>When the window comes back, others may have run past the player in the region challenge.</summary>
    protected override void PauseChanged(bool paused)
    {
        if (!paused && ZPWorldInfo.RunnerGame is { IsGameActive: false })
            RegionChallengeAlerts.Check();
    }

    /// <summary>The configuration may ask for a newer version at any time.</summary>
    void CheckForceUpdate()
    {
        if (
            _asksForUpdate
            || IsLocked
            || !AllowDisplayDialog
            || ConfigData.Latest<ForceUpdateConfigData>() is not { isEnabled: true } update
        )
            return;
        _asksForUpdate = true;
        ZPAlertManager.Current.DisableAlerts();
        // The configuration may take the demand back, and the kept text would shut the player out for another day.
        Promotion.CheckAtNextStart();
        Promotion.SharedInstance.Prove();
        if (!update.UseSystemAlert)
            new UIForceUpdateWidget.UIForceUpdateConfiguration
            {
                TitleText = update.Title,
                Messages = [update.Description],
                CenterButtonText = "更新",
            }.Open(this);
        else
            ErrorHandler.ShowOverPicture(new(0, update.Title, update.Description, "更新", UIForceUpdateWidget.Leave));
    }

    void ShowError(ErrorHandler.Report report)
    {
        // What the game cannot go on from has no button.
        if (report.Button is null)
        {
            ErrorHandler.ShowOverPicture(report);
            return;
        }
        // For one reason many things may fail, such as all downloads: nobody has to close the same words again and again.
        string topic = report.Closed is null ? report.Message : "";
        if (IsTold(topic))
            return;
        UIDialogWidget.UIDialogConfiguration dialog = new()
        {
            TitleText = report.Title,
            Messages = [report.Message],
            CenterButtonText = report.Button,
            CenterCallbackFunc = report.Closed,
            AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.CenterButton,
            Topic = topic,
        };
        PushAction(() => dialog.Open(this), topic: topic);
    }

    /// <summary>Whether a dialog about a topic is open or waits.</summary>
    public bool IsTold(string topic) =>
        topic.Length > 0
        && (Find<UIDialogWidget>() is { IsShown: true } dialog && dialog.Topic == topic || _waiting.Any(next => next.Topic == topic));

    SceneObject Blocker(string name)
    {
        var blocker = Kit.Cover(Sheet, name, Color.Clear);
        blocker.Active = false;
        return blocker;
    }

    public void Show<T>(Action<T> show)
        where T : Menu, new()
    {
        var dialog = Find<T>();
        dialog.Object.SiblingIndex = _dialogs.Children.Count - 1;
        _open.Remove(dialog);
        _open.Add(dialog);
        show(dialog);
    }

    public T Find<T>()
        where T : Menu, new()
    {
        foreach (var made in _made)
            if (made is T found && made.GetType() == typeof(T))
                return found;
        var dialog = (T)Make(typeof(T), _dialogs, typeof(T).Name);
        _made.Add(dialog);
        return dialog;
    }

    public void PushAction(Action action, DialogTurn turn = DialogTurn.Last, bool isNotice = false, string topic = "")
    {
        // A menu from which a run is about to begin does not stand over it.
        bool isOfRun = ZPWorldInfo.RunnerGame is { IsGameActive: true } && IsMenuOpen;
        Waiting waiting = new(action, turn, isOfRun, isNotice, topic);
        // What should have come at once follows those that were late before it.
        var before = turn == DialogTurn.Now ? _waiting.Last : null;
        while (before is { Value.Turn: not DialogTurn.Now })
            before = before.Previous;
        if (before is not null)
            _waiting.AddAfter(before, waiting);
        else if (turn is DialogTurn.Now or DialogTurn.First)
            _waiting.AddFirst(waiting);
        else
            _waiting.AddLast(waiting);
    }

    /// <summary>Closes the dialogs over the menus, so that one of these can be led to. What the player has to see to its end stays, and the way waits for it.</summary>
    public void LeaveDialogs(Action then)
    {
        HideDialogs();
        if (ActiveDialog is null)
            then();
        else
            PushAction(then, DialogTurn.First);
    }

    /// <summary>Closes all dialogs that their player may leave. Those that he has to read or to answer come again, the foremost first.</summary>
    public void HideDialogs()
    {
        foreach (var dialog in _open.ToArray())
        {
            if (dialog is not { IsShown: true, CanBeLeft: true })
                continue;
            var (again, asked) = (dialog.Again, dialog as UIDialogWidget);
            dialog.Hide();
            if (again is not null)
                PushAction(() => again(this), DialogTurn.First, asked?.IsNotice == true, asked?.Topic ?? "");
        }
    }

    /// <summary>Neither touches nor keys reach it.</summary>
    public bool IsBlocked(Menu? menu) =>
        World.Current.Notice is not null || UIChangeSceneFade.IsShown || _wholeBlocker.Active || _blocker.Active && menu == ActiveMenu;

    /// <summary>Makes room for something that has to be read now: open dialogs close, and what only tells something comes no more.</summary>
    public void HideAllDialog()
    {
        HideDialogs();
        foreach (var notice in _waiting.Where(static waiting => waiting.IsNotice).ToArray())
            _waiting.Remove(notice);
    }

    protected override void Update()
    {
        CheckForceUpdate();
        // Before the world stands, nothing else asks for the way back.
        if (ZPWorldInfo.InputManager is null && Input.IsBackPressed)
            OnBackButtonPressed();
        var foremost = Foremost;
        Chooser.Step(
            IsBlocked(foremost) ? null : foremost?.Walked ?? OtherPage,
            isQuestion: foremost is not null && (foremost != ActiveMenu || foremost.IsQuestion),
            foremost is null ? OtherMain : foremost.Main,
            foremost is null ? null : foremost.Proceed
        );
        if (_waiting.Count == 0 || !AllowDisplayDialog || IsMenuComing || ActiveDialog is not null)
            return;
        var next = _waiting.First;
        while (
            next is not null
            && (IsInRun && !next.Value.IsOfRun || next.Value.Turn == DialogTurn.Greeting && ActiveMenu is not UGUITitleScreen)
        )
            next = next.Next;
        if (next is null)
            return;
        _waiting.Remove(next);
        next.Value.Action();
    }

    public void OnBackButtonPressed()
    {
        if (_blockOwner is not null || IsBlocked(Foremost))
            return;
        if (Foremost is not { } foremost || foremost != ActiveMenu && foremost.RestrictBackButton)
            return;
        AudioManager.Instance?.PlayClick(AudioManager.Effects.cardSlide);
        foremost.OnBackButtonPressed();
    }

    /// <summary>Keeps touches from the menus, not from the dialogs.</summary>
    public void ShowFullScreenBlocker(bool show) => _blocker.Active = show;

    /// <summary>A block of touches and of the way back, which only its owner ends.</summary>
    public void Block(bool show, string owner, InputBlockType type)
    {
        if (_blockOwner != (show ? null : owner))
            return;
        _blockOwner = show ? owner : null;
        (type == InputBlockType.BlockAllInput ? _wholeBlocker : _blocker).Active = show;
    }
}
