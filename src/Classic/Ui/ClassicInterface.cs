namespace Zephyrine;

/// <summary>All panels of the classic game, and which of them shows when. Its questions are asked by the main game's dialogs.</summary>
[Order(-6)] // tells whose the keys are before anybody reads them
public sealed class ClassicInterface(SceneObject sheet, ZPUIManager dialogs) : Component, IHeldRun
{
    static readonly PerGame<ClassicInterface?> _instance = new();
    public static ClassicInterface? Instance => _instance.Value;

    readonly Shade _curtain = Kit.Cover(sheet, "Curtain", Color.Clear).Get<Shade>()!;

    public ZP1_GameGUI Hud { get; } = ZP1_BasePanel.Create<ZP1_GameGUI>(sheet);
    public ZP1_MainMenu Menu { get; } = ZP1_BasePanel.Create<ZP1_MainMenu>(sheet);
    public ZP1_EndGameUI Results { get; } = ZP1_BasePanel.Create<ZP1_EndGameUI>(sheet);
    public ZP1_PauseMenu Pause { get; } = ZP1_BasePanel.Create<ZP1_PauseMenu>(sheet);
    public ZP1_StatsGUI Stats { get; } = ZP1_BasePanel.Create<ZP1_StatsGUI>(sheet);
    public ClassicTrophies Trophies { get; } = ZP1_BasePanel.Create<ClassicTrophies>(sheet);
    public ClassicStore Store { get; } = ZP1_BasePanel.Create<ClassicStore>(sheet);
    public VCGUI Coins { get; } = ZP1_BasePanel.Create<VCGUI>(sheet);
    public ClassicOptions Options { get; } = ZP1_BasePanel.Create<ClassicOptions>(sheet);

    readonly List<ZP1_BasePanel> _panels = sheet.AllBelow<ZP1_BasePanel>(inactive: true);

    /// <summary>The panel that keys steer: the display of the run while no other is open, and none while a dialog is.</summary>
    public ZP1_BasePanel? Foremost { get; private set; }
    public bool IsAsking => dialogs.ActiveDialog is not null;

    public bool IsBetweenRuns => Menu.IsShown || Results.IsShown;
    public bool IsInRun => ZP1_GameController.SharedInstance is { IsGameStarted: true, IsGameOver: false };

    public bool Hold() => ZP1_GameController.SharedInstance!.Hold();

    public void EndHeld() => Pause.EndHeld();

    public static void Create(ZP1_GameController run)
    {
        var (sheet, dialogs) = (Canvas.Create("Classic").Object, run.Object.Get<ZPUIManager>()!);
        var ui = _instance.Value = sheet.Add(new ClassicInterface(sheet, dialogs));
        // While the runner is running, only dialogs of the run itself may open.
        dialogs.IsOtherRun = () => run is { IsUnderWay: true, IsPaused: false };
        ui._curtain.CatchesTouches = false;
        WorldInfo.Played = ui;
        Screen.Current.Pointers.Clicked += static () => ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.buttonClick);
        dialogs.Chooser.Moved += static () => ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.buttonClick, 0.3f);
        run.MenuWanted += ui.Menu.FadeIn;
        run.MenuWanted += ClassicPromotion.Begin;
        run.RunStarted += ui.Hud.ShowAll;
        run.RunEnded += () =>
        {
            ui.Hud.HideAll();
            ui.Results.Show();
        };
        run.Suspended += () =>
        {
            // The run was kept by an earlier start of the program: its head starts are no longer offered.
            if (!ui.Hud.IsShown)
            {
                ui.Hud.ShowAll();
                ui.Hud.EndOffers();
            }
            // A question about a revival closes with the pause; the player is asked again after it.
            if (dialogs.Find<UIDialogWidget>() is { IsOfRun: true } question)
                question.Hide();
            ui.Pause.ShowAll();
        };
        run.RevivalOffered += () =>
            WorldInfo.UISystemController!.ShowDialog(
                new()
                {
                    TitleText = "VIP复活",
                    Messages = [$"今天还能免费复活{ClassicVip.RevivalsLeft}次。"],
                    LeftButtonText = "结束",
                    LeftCallbackFunc = () => run.AnswerRevival(false),
                    RightButtonText = "复活",
                    RightCallbackFunc = () => run.AnswerRevival(true),
                    // Keys that the player still presses from the run must not end it: they press the other button.
                    MarkedChoice = UIDialogWidget.DialogChoice.RightButton,
                    IsOfRun = true,
                }
            );
        run.Announced += ui.Hud.Announce;
        run.PickedUp += ui.Hud.PickUp;
        run.Lessons.Hinted += ui.Hud.Hint;
    }

    protected override void Update()
    {
        // The display of the run is the first panel of the list, so any other one that is open wins.
        Foremost = IsAsking ? null : _panels.FindLast(static panel => panel.IsShown);
        dialogs.OtherPage = Foremost == Hud ? null : Foremost?.Object;
        dialogs.OtherMain = Foremost?.Main;
    }

    /// <summary>Updates the open panel.</summary>
    public void Refresh() => _panels.FindLast(p => p.IsShown)?.ShowAll();

    /// <summary>Changes the camera's view in a moment of darkness behind the panels.</summary>
    public void Cut(Action change)
    {
        const float seconds = 0.6f;
        Tween
            .To(_curtain, 0, 1, seconds, Darken)
            .OnDone(() =>
            {
                change();
                Tween.To(_curtain, 1, 0, seconds, Darken);
            });

        void Darken(float share) => _curtain.Tint = Color.Black.Fade(share);
    }
}
