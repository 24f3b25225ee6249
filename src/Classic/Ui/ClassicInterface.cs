namespace Zephyrine;

/// <summary>All panels of the classic game, and which of them shows when. Its questions are asked by the main game's dialogs.</summary>
[Order(-6)] // tells whose the keys are before anybody reads them
public sealed class ClassicInterface : Component, IHeldRun
{
    static readonly PerGame<ClassicInterface?> _instance = new();
    public static ClassicInterface? Instance => _instance.Value;

    readonly List<ZP1_BasePanel> _panels = [];
    ZPUIManager _dialogs = null!;
    Shade _curtain = null!;

    public ZP1_GameGUI Hud { get; private set; } = null!;
    public ZP1_MainMenu Menu { get; private set; } = null!;
    public ZP1_PauseMenu Pause { get; private set; } = null!;
    public ZP1_EndGameUI Results { get; private set; } = null!;
    public ZP1_StatsGUI Stats { get; private set; } = null!;
    public ClassicTrophies Trophies { get; private set; } = null!;
    public ClassicStore Store { get; private set; } = null!;
    public VCGUI Coins { get; private set; } = null!;
    public ClassicOptions Options { get; private set; } = null!;

    /// <summary>The panel that keys steer: the display of the run while no other is open, and none while a dialog is.</summary>
    public ZP1_BasePanel? Foremost { get; private set; }
    public bool IsAsking => _dialogs.ActiveDialog is not null;

    public bool IsBetweenRuns => Menu.IsShown || Results.IsShown;
    public bool IsInRun => ZP1_GameController.SharedInstance is { IsGameStarted: true, IsGameOver: false };

    public bool Hold() => Pause.Hold();

    public void EndHeld() => Pause.EndHeld();

    public static void Create(ZP1_GameController run)
    {
        var sheet = Canvas.Create("Classic").Object;
        var ui = sheet.Add<ClassicInterface>();
        _instance.Value = ui;
        ui._dialogs = run.Object.Get<ZPUIManager>()!;
        // While the runner is running, only dialogs of the run itself may open.
        ui._dialogs.IsOtherRun = () => run is { IsUnderWay: true, IsPaused: false };
        ui._curtain = Kit.Cover(sheet, "Curtain", Color.Clear).Get<Shade>()!;
        ui._curtain.CatchesTouches = false;
        (ui.Hud, ui.Menu, ui.Results, ui.Pause) = (Make<ZP1_GameGUI>(), Make<ZP1_MainMenu>(), Make<ZP1_EndGameUI>(), Make<ZP1_PauseMenu>());
        (ui.Stats, ui.Trophies, ui.Store, ui.Coins, ui.Options) = (
            Make<ZP1_StatsGUI>(),
            Make<ClassicTrophies>(),
            Make<ClassicStore>(),
            Make<VCGUI>(),
            Make<ClassicOptions>()
        );
        WorldInfo.Played = ui;
        Screen.Current.Pointers.Clicked += static () => ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.buttonClick);
        ui._dialogs.Chooser.Moved += static () => ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.buttonClick, 0.3f);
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
            if (ui._dialogs.Find<UIDialogWidget>() is { IsOfRun: true } question)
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

        T Make<T>()
            where T : ZP1_BasePanel, new()
        {
            var panel = ZP1_BasePanel.Create<T>(sheet);
            ui._panels.Add(panel);
            return panel;
        }
    }

    protected override void Update()
    {
        // The display of the run is the first panel of the list, so any other one that is open wins.
        Foremost = IsAsking ? null : _panels.FindLast(static panel => panel.IsShown);
        _dialogs.OtherPage = Foremost == Hud ? null : Foremost?.Object;
        _dialogs.OtherMain = Foremost?.Main;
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
