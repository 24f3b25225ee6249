using static Zephyrine.ZP1_AudioManager;

namespace Zephyrine;

/// <summary>
/// The run of the classic game, from the flight behind its menu to the death of the runner. Its rules stand in classes of
/// their own; what they share and what a suspended run must keep are the fields here.
/// </summary>
public sealed class ZP1_GameController : Component
{
    const float IntroTime = 3,
        IntroWithoutControl = 1,
        TurnMemory = 0.25f,
        DeathDelay = 0.5f,
        LessonDelay = 2;

    /// <summary>Seconds between two saves of a run, and seconds until permanent wings can open again.</summary>
    const float KeepEvery = 5,
        WingsRest = 15;

    /// <summary>Depth to which the road grows when the runner moves on.</summary>
    internal const int PathDepth = 10;

    static readonly PerGame<ZP1_GameController?> _instance = new();
    public static ZP1_GameController? SharedInstance => _instance.Value;

    // The road
    [Live]
    public ZP1_PathElement? PathRoot,
        LastTurnPathPiece,
        NearestElement;
    public PathDirection PathRootOrigin;
    public PathLevel LastLevel = PathLevel.kPathLevelSanctor;

    // Where the run stands
    public ClassicState State { get; internal set; }
    public bool IsGameStarted => State != ClassicState.Waiting;
    public bool IsResurrecting => State == ClassicState.Resurrecting;
    public bool IsInCountdown => State == ClassicState.Countdown;
    public bool IsGameOver => State >= ClassicState.Repeating;
    public bool AutoRestart => State == ClassicState.Repeating;
    public bool IsGameOverFinished => State == ClassicState.Finished;

    /// <summary>A run goes on, or begins in a moment.</summary>
    internal bool IsUnderWay =>
        State is ClassicState.Running or ClassicState.Resurrecting or ClassicState.Countdown or ClassicState.Repeating;
    public bool IsPaused,
        IsIntroScene,
        IsTutorialMode,
        SkipFrame;
    public float TimeSinceGameStart,
        TimeSinceGameEnd,
        EndGameDelayTime,
        TimeSinceResurrectStart,
        TimeSinceCountdownStarted;
    public int TutorialID;

    /// <summary>The runner and all that moves with him stand still: in a pause, during a countdown, and while he is carried back.</summary>
    public bool IsHeld => IsPaused || IsInCountdown || IsResurrecting;

    /// <summary>Arrows point the way before obstacles in every run, not only in the lessons.</summary>
    public bool ShowTutorialGuides;
    public float TimeSinceTutorialSectionEnded;

    // Distance and pace
    public float DistanceRemainder,
        DistanceTraveled,
        DistanceToChangeAtSanctor,
        DistanceToChangeAtOther,
        DistanceTraveledSinceLastLevelChange,
        DistanceToTurnSection,
        DistanceTraveledSinceLastTurnSection,
        DistanceToChangeDoubleCoins,
        DistanceToChangeTripleCoins,
        MaxDistanceWithoutCoins;
    public int HighScore;
    public bool IsNewHighScore;

    /// <summary>The last distance that was announced.</summary>
    public int MessageBoardLastDistance;

    // What the player has bought
    public int CoinMagnetMultiplier = 1,
        CoinBonusValue;
    public float VacuumDuration,
        InvincibilityDuration,
        BoostDistance;

    // What the achievements ask for
    public bool DidStumble,
        UsedPowers,
        UsedHeadStart,
        UsedCheat;

    /// <summary>A box was picked up that promises a video.</summary>
    public bool hasVideoBox;
    public int ScoreWhenFirstUsedPowers,
        ResurrectionCount,
        NumMagnetBonusesPickedUp,
        NumBoostsPickedUp,
        NumInvisibilityBonusesPickedUp,
        NumMegaCoinsPickedUp;

    /// <summary>The achievements that the last run has completed.</summary>
    [Live]
    public List<string> AwardedAchievements { get; private set; } = [];

    /// <summary>For those who work on the game: the coins of a run count a thousandfold.</summary>
    public bool DebugHyperCoins;
    const int HyperCoins = 1000;

    public float EnemyFollowDistance;
    public List<ZP1_Enemy> Enemies { get; } = [];

    public ClassicPacing Pacing { get; }
    public ClassicSteering Steering { get; }
    public ClassicHazards Hazards { get; }
    public ClassicPickups Pickups { get; }
    public ClassicChasers Chasers { get; }
    public ClassicPowers Powers { get; }
    public ClassicRevival Revival { get; }
    public ClassicLessons Lessons { get; }

    /// <summary>What the panels listen to.</summary>
    public event Action? RunStarted,
        RunEnded,
        MenuWanted;

    /// <summary>
    /// The run is paused because the player has left the window, or because it was kept by an earlier start of the program.
    /// </summary>
    public event Action? Suspended;

    /// <summary>The runner is dead, but may run on: see <see cref="AnswerRevival"/>.</summary>
    public event Action? RevivalOffered;
    float _sinceKept;
    public event Action<string>? Announced;
    public event Action<ZP1_BonusItem>? PickedUp;

    public ZP1_GameController()
    {
        Pacing = new(this);
        Steering = new(this);
        Hazards = new(this);
        Pickups = new(this);
        Chasers = new(this);
        Powers = new(this);
        Revival = new(this);
        Lessons = new(this);
    }

    public ZP1_CharacterPlayer GamePlayer => ZP1_CharacterPlayer.Instance!;
    public ZP1_TouchInput GameInput => ZP1_TouchInput.Instance!;
    public ZP1_GameCamera MainCamera => ZP1_GameCamera.SharedInstance!;

    internal void Announce(string text) => Announced?.Invoke(text);

    internal void Tell(ZP1_BonusItem item) => PickedUp?.Invoke(item);

    internal void UsePower()
    {
        if (!UsedPowers)
            (UsedPowers, ScoreWhenFirstUsedPowers) = (true, GamePlayer.Score);
    }

    protected override void Created() => _instance.Value = this;

    protected override void Started()
    {
        Pacing.LoadLevelInformation();
        MainCamera.Arrived = () => MenuWanted?.Invoke();
        // When the player's time for today is up, a kept run stays for another day.
        if (RealNameVerificationManager.Instance.IsTimeUp || !TakeUpKept())
            SetMainMenuAnimation();
    }

    /// <summary>Restores a kept run and waits there for the player; false when there is none.</summary>
    public bool TakeUpKept()
    {
        if (!ZP1_SavedGame.LoadGame(this))
            return false;
        Suspended?.Invoke();
        return true;
    }

    protected override void PauseChanged(bool paused)
    {
        if (!paused || !IsGameStarted || IsGameOver)
            return;
        ZP1_SavedGame.SaveGame(this);
        Suspended?.Invoke();
    }

    protected override void FocusChanged(bool hasFocus)
    {
        if (!hasFocus && this is { IsGameStarted: true, IsGameOver: false, IsPaused: false })
            Suspended?.Invoke();
    }

    protected override void Quitting() => ZP1_SavedGame.SaveGame(this);

    // Phases

    public void GameStart()
    {
        if (IsGameStarted)
            return;
        Pacing.LoadLevelInformation();
        (State, TimeSinceGameStart) = (ClassicState.Running, 0);
        RunStarted?.Invoke();
        Instance?.StartGameMusic();
        if (!IsIntroScene)
            return;
        MainCamera.SnapStartGame();
        var from = MainCamera.Position;
        MainCamera.AddFollowingPathNode(0, from, ease: false);
        MainCamera.AddFollowingPathNode(0.25f, ZP1_GameCamera.EndLocation, ease: true);
        MainCamera.AddFollowingPathNode(2.75f, new(-46, 30, 200), ease: true);
        MainCamera.StartFollowingPath();
        PlayFX(Effects.izodods, 0.2f);
    }

    /// <summary>Makes everything ready for a new run, which <see cref="GameStart"/> begins.</summary>
    public void RestartGame()
    {
        State = ClassicState.Waiting;
        ZP1_SavedGame.DeleteSavedGame();
        Pacing.LoadLevelInformation();
        MainCamera.Reset();
        IsPaused = false;
        // A later time would end the scene behind the menu.
        TimeSinceGameStart = 0;
    }

    public void SnapMainMenu()
    {
        RestartGame();
        IsIntroScene = true;
        MainCamera.SetMainMenuAniatmion(SnapToEnd: true);
        Instance?.StartMainMenuMusic();
    }

    public void SetMainMenuAnimation()
    {
        MainCamera.SetMainMenuAniatmion(SnapToEnd: false);
        Instance?.StartMainMenuMusic();
    }

    public void Pause()
    {
        IsPaused = true;
        // The player was being asked about a revival: after the pause he is asked again.
        if (State == ClassicState.Asking)
            State = ClassicState.Running;
        GamePlayer.PauseAnimation();
        ZP1_SavedGame.SaveBeside(this);
    }

    /// <summary>Pauses the run because the player has to read something; false when there is no run to pause.</summary>
    public bool Hold()
    {
        if (!IsGameStarted || IsGameOver)
            return false;
        if (!IsPaused)
            Suspended?.Invoke();
        return IsPaused;
    }

    /// <summary>Ends a paused run, which counts as it is.</summary>
    public void EndHeld()
    {
        EndGame(0);
        (State, TimeSinceGameEnd) = (ClassicState.Finished, float.PositiveInfinity);
    }

    public void Unpause() => Revival.StartCountdown();

    public void EndGame(float delayTime, bool autoRestart = false)
    {
        if (IsGameOver)
            return;
        State = autoRestart ? ClassicState.Repeating : ClassicState.Over;
        (TimeSinceGameEnd, EndGameDelayTime) = (0, delayTime);
        ZP1_SavedGame.DeleteSavedGame();
        AwardedAchievements = [];
        // Lessons do not count as runs.
        if (IsTutorialMode)
            return;
        GamePlayer.TakeBonus();
        if (DebugHyperCoins)
            GamePlayer.CoinCountTotal *= HyperCoins;
        if (GamePlayer.CoinCountTotal == 0)
            MaxDistanceWithoutCoins = DistanceTraveled;
        var records = ZP1_RecordManager.Instance;
        records.UpdateRecordsForSession(GamePlayer.Score, GamePlayer.CoinCountTotal, (int)DistanceTraveled);
        AwardedAchievements = ClassicAchievements.Update(this);
        records.SaveRecords();
        RunEnded?.Invoke();
    }

    // Frame by frame

    protected override void Update()
    {
        if (IsPaused)
            return;
        if (SkipFrame)
            SkipFrame = false;
        else if (IsResurrecting)
            Revival.HandleResurrecting();
        else if (IsInCountdown)
            Revival.HandleCountDown();
        else
            Step();
        if (PathRoot is not { } tile)
            return;
        // While the camera swings round a corner, show one corner more ahead: shown later, that road would appear in plain sight.
        tile.RecursiveVisibility(turns: tile.Type.IsTurn() && tile != LastTurnPathPiece ? 1 : 0);
        ZP1_SceneryManager.Instance?.Simulate(tile);
    }

    void Step()
    {
        if (IsGameStarted)
            TimeSinceGameStart += Time.Delta;
        if (IsIntroScene && TimeSinceGameStart > IntroTime)
            IsIntroScene = false;
        if (IsGameStarted && (!IsIntroScene || TimeSinceGameStart > IntroWithoutControl))
            Control();
        if (GamePlayer.IsDead && !IsGameOver)
            Die();
        Keep();
        if (!IsGameOver)
            return;
        TimeSinceGameEnd += Time.Delta;
        if (TimeSinceGameEnd <= EndGameDelayTime)
            return;
        if (AutoRestart)
        {
            RestartGame();
            GameStart();
            // If the player has left the window since the fall, the lesson waits for him.
            FocusChanged(World.Current.HasFocus);
        }
        else
            State = ClassicState.Finished;
    }

    void Control()
    {
        GamePlayer.Hold = false;
        if (GameInput.JustTurned && (GameInput.TimeSinceLastTurn += Time.Delta) > TurnMemory)
            GameInput.JustTurned = false;
        Steering.Step();
        if (!GamePlayer.IsSliding)
            MainCamera.NeedsToDuckCamera = false;
        Hazards.HandleInvincibility();
        if (GamePlayer.IsDead)
        {
            Pickups.Step();
            Chasers.SimulateEnemies();
            return;
        }
        Pacing.ComputeDistanceTraveled();
        Pacing.HandlePacing();
        NearestElement = PathRoot!.GetNearestPathElement(GamePlayer.GetPosition2D());
        bool onGround = Hazards.FindGround(out bool overNet);
        if (NearestElement is not null)
            Prune();
        if (!overNet && !onGround && !GamePlayer.IsDead)
            Hazards.CheckHittingScenery();
        Pickups.Step();
        Hazards.HandleCollisionWithObstacles();
        GamePlayer.IsOverGround = onGround;
        Chasers.SimulateEnemies();
    }

    /// <summary>The tile under the runner becomes the root; what lies behind goes, and more grows ahead.</summary>
    void Prune()
    {
        if (NearestElement == PathRoot)
            return;
        LastTurnPathPiece = null;
        if (!IsIntroScene)
            PathRoot!.Prune(GamePlayer.Facing);
        PathRootOrigin = PathShapes.GetOpposite(GamePlayer.Facing);
        PathRoot = NearestElement!;
        PathRoot.AddRandomPath(PathDepth, PathRootOrigin);
    }

    /// <summary>Saves the run every few seconds, so that little is lost if the program crashes.</summary>
    void Keep()
    {
        if (!IsGameStarted || IsGameOver || GamePlayer.IsDead || (_sinceKept += Time.Delta) < KeepEvery)
            return;
        _sinceKept = 0;
        ZP1_SavedGame.SaveBeside(this);
    }

    void Die()
    {
        if (State == ClassicState.Asking)
            return;
        bool hadPermanentWings = GamePlayer.AreWingsPermanent;
        if (IsTutorialMode)
        {
            Lessons.IsRepeated = true;
            EndGame(LessonDelay, autoRestart: true);
        }
        else if (
            !GamePlayer.HasAngelWings
            && RevivalOffered is not null
            && ClassicVip.RevivalsLeft > 0
            && !RealNameVerificationManager.Instance.IsTimeUp
        )
        {
            State = ClassicState.Asking;
            RevivalOffered();
        }
        else if (!GamePlayer.HasAngelWings || !Revival.ResurrectPlayer())
            EndGame(DeathDelay);
        // Without a rest, permanent wings would open again at once.
        else if (hadPermanentWings)
            GamePlayer.AngelWingsRechargeTimeLeft = WingsRest;
    }

    public void AnswerRevival(bool isWanted)
    {
        State = ClassicState.Running;
        if (isWanted && Revival.ResurrectPlayer())
        {
            ClassicVip.UseVipPrivilege();
            // The camera has come close to the dead runner: put it back at once, for its flight would lead through him or the road.
            MainCamera.Reset();
        }
        else
            EndGame(DeathDelay);
    }

    public void DeleteAnyExistingPath()
    {
        PathRoot?.Prune(PathDirection.kPathDirectionNone);
        PathRoot?.DestroySelf();
        PathRoot = null;
    }
}
