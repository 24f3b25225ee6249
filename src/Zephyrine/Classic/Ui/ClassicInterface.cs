/*
 * Builds the panels of the classic game on one canvas and ties them to the events of a run. Create
 * must have run before Instance is used, since panels reach each other through it. From then on
 * the run drives the display by raising events, and the revival question sends its answer back to
 * the run. Cut covers a change of view with a dark curtain.
 */
namespace Zephyrine;

/// <summary>All panels of the classic game, and which of them shows when.</summary>
public sealed class ClassicInterface : Component
{
    static readonly PerGame<ClassicInterface?> _instance = new();
    public static ClassicInterface? Instance => _instance.Value;

    public ZP1_GameGUI Hud { get; private set; } = null!;
    public ZP1_MainMenu Menu { get; private set; } = null!;
    public ZP1_PauseMenu Pause { get; private set; } = null!;
    public ZP1_EndGameUI Results { get; private set; } = null!;
    public ZP1_StatsGUI Stats { get; private set; } = null!;
    public ClassicTrophies Trophies { get; private set; } = null!;
    public ClassicStore Store { get; private set; } = null!;
    public ClassicOptions Options { get; private set; } = null!;
    public ZP1_AlertView Alert { get; private set; } = null!;
    Shade _curtain = null!;

    public static void Create(ZP1_GameController run)
    {
        var sheet = Canvas.Create("Classic").Object;
        var ui = sheet.Add<ClassicInterface>();
        // Set before the panels are made, because the main menu reads Instance while it builds
        // itself.
        _instance.Value = ui;
        ui._curtain = Kit.Cover(sheet, "Curtain", Color.Clear).Get<Shade>()!;
        (ui.Hud, ui.Menu, ui.Results, ui.Pause) = (Make<ZP1_GameGUI>(), Make<ZP1_MainMenu>(), Make<ZP1_EndGameUI>(), Make<ZP1_PauseMenu>());
        (ui.Stats, ui.Trophies, ui.Store, ui.Options, ui.Alert) = (Make<ZP1_StatsGUI>(), Make<ClassicTrophies>(), Make<ClassicStore>(), Make<ClassicOptions>(), Make<ZP1_AlertView>());
        Screen.Current.Pointers.Clicked += static () => ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.buttonClick);
        run.MenuWanted += ui.Menu.FadeIn;
        // Handlers run in the order they were added, so the menu begins to fade in before the
        // promotion starts.
        run.MenuWanted += ClassicPromotion.Begin;
        run.RunStarted += ui.Hud.ShowAll;
        run.RunEnded += () =>
        {
            ui.Hud.HideAll();
            ui.Results.Show();
        };
        run.Suspended += () =>
        {
            ui.Hud.ShowAll();
            ui.Hud.EndOffers();
            // Closes an open question without running either of its answers.
            ui.Alert.HideAll();
            ui.Pause.ShowAll();
        };
        // The back key counts as the left button in the alert, so it too answers false.
        run.RevivalOffered += () => ui.Alert.ShowAlert("VIP复活", $"今天还能免费复活{ClassicVip.RevivalsLeft}次。", "结束", "复活", () => run.AnswerRevival(true), () => run.AnswerRevival(false));
        run.Announced += ui.Hud.Announce;
        run.PickedUp += ui.Hud.PickUp;
        run.Lessons.Hinted += ui.Hud.Hint;

        T Make<T>() where T : ZP1_BasePanel, new() => ZP1_BasePanel.Create<T>(sheet);
    }

    /// <summary>Changes the view in a moment of darkness behind the panels.</summary>
    public void Cut(Action change)
    {
        const float seconds = 0.6f;
        // The change waits until the curtain is fully black, after 0.6 seconds; another 0.6
        // seconds clear it again.
        Tween.To(_curtain, 0, 1, seconds, Darken).OnDone(() =>
        {
            change();
            Tween.To(_curtain, 1, 0, seconds, Darken);
        });

        void Darken(float share) => _curtain.Tint = Color.Black.Fade(share);
    }
}
