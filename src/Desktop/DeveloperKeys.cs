using Zephyrine;

namespace Desktop;

/// <summary>
/// For those who work on the game: F1 opens their menu, in a run too, F2 saves a picture without the interface, F3 shows what the game
/// is doing, F9 halves its speed and F10 doubles it. In the classic game F5 to F7 give powers, F8 keeps the run, F4 goes back to it, and
/// F12 tells the log how the road grows.
/// </summary>
sealed class DeveloperKeys : Component
{
    const int Order = 200,
        TicksBetweenTexts = 20;
    const float LeastSpeed = 0.125f,
        MostSpeed = 4;

    static readonly FrameCounter _pictures = new(Raylib.GetTime);

    Label? _text;
    int _ticks;

    /// <summary>One more picture has been drawn.</summary>
    public static void Count() => _pictures.Update();

    protected override void Update()
    {
        if (Input.IsPressed(Key.F1))
            OpenMenu();
        if (Input.IsPressed(Key.F2))
            SaveTexture.TakeScreenShotNow();
        if (Input.IsPressed(Key.F9))
            Time.Scale = MathF.Max(LeastSpeed, Time.Scale / 2);
        if (Input.IsPressed(Key.F10))
            Time.Scale = MathF.Min(MostSpeed, Time.Scale * 2);
        if (ZP1_GameController.SharedInstance is { IsGameStarted: true, IsGameOver: false, IsPaused: false } run)
            Cheat(run);
        if (Input.IsPressed(Key.F3))
        {
            _text ??= Kit.Text(
                Canvas.Create("Developer", Order).Object,
                "",
                Frame.At(Frame.BottomLeft, 10, 6, 700, 30),
                22,
                Kit.Light,
                Frame.Left
            );
            _text.IsEnabled = !_text.IsEnabled || _text.Text == "";
        }
        if (_text is { IsEnabled: true } && _ticks++ % TicksBetweenTexts == 0)
            _text.Text = Describe();
    }

    /// <summary>Opens the developers' menu; a run waits behind it.</summary>
    static void OpenMenu()
    {
        if (ZPWorldInfo.RunnerGame is not { } game || WorldInfo.UISystemController is not { } ui || !ui.CanOpen("FE_Debug"))
            return;
        if (game.InProgress)
            game.PauseGameIfPossible(inSystemPause: true);
        // Opened before the first menu, the developers' menu would lie below all others, with no way back from it.
        if (game.IsPaused || (!game.IsGameActive && ui.ActiveMenu is not null))
            ui.PushMenu("FE_Debug");
    }

    static void Cheat(ZP1_GameController run)
    {
        if (Input.IsPressed(Key.F8))
            ZP1_SavedGame.SaveGame(run);
        if (Input.IsPressed(Key.F4))
            run.TakeUpKept();
        if (Input.IsPressed(Key.F12))
        {
            ZP1_PathElement.DumpStatics();
            ZP1_SceneryManager.Instance?.DumpMask();
        }
        if (Input.IsPressed(Key.F5))
            run.Powers.BoostPlayer(run.BoostDistance, isMega: false);
        else if (Input.IsPressed(Key.F6))
            run.GamePlayer.StartVacuum(run.VacuumDuration);
        else if (Input.IsPressed(Key.F7))
            run.GamePlayer.StartAngelWings(30, isPermanent: false);
        else
            return;
        run.UsedCheat = true;
    }

    static string Describe()
    {
        string state = FormattableString.Invariant($"{_pictures.FPS:0} fps  {GC.GetTotalMemory(false) >> 20} MB");
        if (ZPWorldInfo.RunnerGame is not { } game)
            return state;
        state += $"  {game.ActiveGameState?.GetType().Name}";
        return game.Stage.TheRunner is { CurrentTrackPiece: { } piece } runner
            ? state
                + FormattableString.Invariant(
                    $"  {game.Tally.Stats.DistanceTraveled:0.00} m  {runner.CurrentSpeed:0.00} m/s  {piece.Variation.PieceName}"
                )
            : state;
    }
}
