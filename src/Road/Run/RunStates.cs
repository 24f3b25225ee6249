namespace Zephyrine;

/// <summary>The first frame of a run: the runner sets off while the camera still flies.</summary>
public sealed class IntroState(ZPGameRunner game) : GameState(game)
{
    public override void Enter()
    {
        Game.ResetTimers();
        if (Stage.TheRunner is { } runner)
            runner.Dangers.StumbleKillTimer = ZPGameRunner.StumbleTimerAtStart;
        Stage.EnableAllObjects(true);
        Stage.ClearAllInput();
        AudioManager.Instance?.StartGameMusic();
        if (HUD is { } hud)
        {
            hud.SetPowerIcon(Stage.TheRunner?.Powers.GetEquippedPowerIconName());
            hud.ShowHUD();
            hud.TogglePauseButton(false);
            hud.InitializeForRun();
            hud.SetPowerCount();
        }
        WorldInfo.UISystemController?.OpenMenus(UIMenuSet.InGame);
        Game.BeginIntro();
        // A region without a flight hands over at once.
        if (Stage.TheCamera is { } camera)
            camera.StartIntro(Game.OnIntroOver);
    }

    public override void Update() => Game.MoveToState(Game.RunningState);
}

/// <summary>The run itself.</summary>
public sealed class RunningState(ZPGameRunner game) : GameState(game)
{
    /// <summary>Seconds until the picture has closed over a missed lesson.</summary>
    float _closing;

    public override void Enter()
    {
        _closing = 0;
        Game.BeginRunning();
    }

    public override void Update()
    {
        if (!Game.RunTimers())
            return;
        Stage.ThePlayerController?.ProcessInput();
        Stage.TheChaserController?.Process();
        if (Stage.TheRunner is not { } runner)
            return;
        float metres = Tally.UpdateStats(runner);
        PerkManager.Instance.OnRun(metres, runner);
        PotionsManager.Instance.OnGameUpdate(Game);
        PickupManager.Instance?.UpdateProbabilities(Time.Delta);
        Tally.ShowMilestone();
        Tally.CheckHighScore(runner);
        Game.Goals.Update();
        if (!Game.Tutorials.IsActive)
            Achievement.Watch(Tally.Stats);
        Game.Challenge.Update();
        Stage.TrackMgr.Pacing?.UpdatePacing(metres);
        Stage.UpdateBackground();
        if (runner.IsDead)
            Game.MoveToState(Game.EndState);
        else if (_closing > 0)
        {
            if ((_closing -= Time.Delta) <= 0)
                Game.RepeatLesson();
        }
        else if (Game.Tutorials.IsMissed)
        {
            _closing = RoundWipe.Closing;
            Game.Tutorials.AskForAnotherTry();
            CloseOn(runner);
        }
        Stage.UpdateVisibility();
    }

    // A method of its own: in Update, the captured runner would be garbage in each frame.
    void CloseOn(ZPRunnerPawn runner) => Stage.TheCamera?.CloseOn(() => runner.Body.HeadPosition);

    public override void Exit() => Stage.ClearAllInput();
}

/// <summary>The runner is dead. After a moment it is decided how things go on.</summary>
public sealed class EndState(ZPGameRunner game) : GameState(game)
{
    /// <summary>Seconds to see what happened. A fall needs fewer: it has been seen for a while before it is deadly.</summary>
    const float EndGameDelayTime = 1.25f,
        DelayAfterFall = 0.9f;

    float _delay;
    bool _isClosing;

    public override void Enter()
    {
        _isClosing = false;
        Stage.ClearAllInput();
        Game.IsGameOver = false;
        _delay = Stage.TheRunner is { Dangers.Footing: Footing.Gone } ? DelayAfterFall : EndGameDelayTime;
        HUD?.TogglePauseButton(false);
        HUD?.HideTutorialSkipButton();
    }

    public override void Update()
    {
        if (!_isClosing && Game.TimeInState > _delay - RoundWipe.Closing)
        {
            _isClosing = true;
            if (Stage.TheRunner is { } runner)
                Stage.TheCamera?.CloseOn(() => runner.Dangers.Act.Middle);
        }
        if (Game.IsGameOver || Game.TimeInState <= _delay)
            return;
        Game.IsGameOver = true;
        Game.OnGameOver();
    }

    public override void Exit() => Game.IsGameOver = false;
}

/// <summary>How a dead runner comes back.</summary>
/// <param name="IsFree">The revival costs nothing and does not raise the price of the next one.</param>
/// <param name="IsPaid">With gems: the next one costs twice as many.</param>
/// <param name="SkipsCountdown">Play goes on at once.</param>
/// <param name="Lesson">Where the lesson in which the runner died begins again.</param>
public readonly record struct Revival(bool IsFree = false, bool IsPaid = false, bool SkipsCountdown = false, TrackPoint? Lesson = null);

/// <summary>Puts the runner back on the track.</summary>
public sealed class ContinueState(ZPGameRunner game) : GameState(game)
{
    /// <summary>Set at each death: how the runner comes back from it.</summary>
    public Revival Revival { get; set; }

    public override void Enter() => Stage.UpdateVisibility();

    public override void Update()
    {
        if (Game.TryContinueGame(Revival))
        {
            // When the player has left the window meanwhile, the countdown waits until he is back.
            bool goesOn = Revival.SkipsCountdown && World.Current.HasFocus;
            if (goesOn)
                Game.ResumeGameAfterCountdown();
            Game.MoveToState(goesOn ? Game.RunningState : Game.CountdownState);
            return;
        }
        KorvexLog.Warn(GameController.LogChannel, "Failed contine the game!  Quitting!");
        // The runner cannot be put back, but the player keeps what the run brought.
        Game.QuitGame(inSave: true);
    }
}

/// <summary>Counts down in real time before play goes on after a pause or a revival.</summary>
public sealed class CountdownState(ZPGameRunner game) : GameState(game)
{
    const float Delay = 0.1f,
        Length = 3;

    double _start;
    int _sounds;

    /// <summary>The program is in the background.</summary>
    public bool IsPaused { get; set; }

    public override void Enter()
    {
        Stage.ClearAllInput();
        IsPaused = !World.Current.HasFocus;
        Restart();
        Stage.UpdateVisibility();
    }

    /// <summary>Counts from the beginning again.</summary>
    public void Restart()
    {
        (_start, _sounds) = (Time.RealNow + Delay, 0);
        WorldInfo.GarbageCollect();
        HUD?.TogglePauseButton(false);
        AudioManager.Instance?.StopFX();
        AudioManager.Instance?.PlayCountdown(0);
    }

    public override void Update()
    {
        if (IsPaused)
            return;
        Stage.UpdateBackground();
        float passed = (float)(Time.RealNow - _start);
        HUD?.SetCountdown(Math.Min((int)MathF.Floor(Length + 0.9f - passed), (int)Length));
        if (_sounds < 2 && passed > _sounds + 1)
            AudioManager.Instance?.PlayCountdown(++_sounds);
        if (passed <= Length)
            return;
        HUD?.SetCountdown(-1);
        Game.MoveToState(Game.RunningState);
    }

    public override void Exit() => Game.ResumeGameAfterCountdown();
}
