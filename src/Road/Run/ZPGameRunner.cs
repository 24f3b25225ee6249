namespace Zephyrine;

/// <summary>
/// The game of endless runs: its states from the fly-in over a region to the catch, and the commands that lead from one to
/// the next. The stage holds the objects of a run, the tally its numbers.
/// </summary>
[Order(-10)]
public sealed class ZPGameRunner : GameController, IRun
{
    /// <summary>Metres a second, each second.</summary>
    public const float Gravity = -25;
    public const float ShadowFadeSpeed = 20;

    /// <summary>The pull on a runner who hangs from a cable, at its beginning and at its end.</summary>
    const float ZiplinePerSegmentForce = 5,
        MaxZiplineForce = 10;

    /// <summary>Where the stumble danger stands when a run begins: a stumble in its first seconds is deadly.</summary>
    public const float StumbleTimerAtStart = 7;

    /// <summary>Seconds after which the player gets control even if the camera still flies.</summary>
    const float MaxWaitTimeForControls = 3.75f,
        RelicSeconds = 1.3f;

    /// <summary>The golden relic before a run.</summary>
    public SceneObject? RelicPrefab;

    /// <summary>Metres from its corner within which a turn counts.</summary>
    public float GameMaxTurnDistance = 7.5f;

    public RunStage Stage { get; private set; } = null!;
    public RunTally Tally { get; private set; } = null!;
    public RunTutorials Tutorials { get; private set; } = null!;
    public RunHeadStarts HeadStarts { get; private set; } = null!;
    public RunGoals Goals { get; private set; } = null!;
    public RunChallenge Challenge { get; private set; } = null!;

    [Live]
    public IUIHUDController? HUDController { get; internal set; }

    public GameState InitState { get; private set; } = null!;
    public GameState FlyInState { get; private set; } = null!;
    public GameState ReadyState { get; private set; } = null!;
    public GameState IntroState { get; private set; } = null!;
    public GameState RunningState { get; private set; } = null!;
    public GameState EndState { get; private set; } = null!;
    public ContinueState ContinueState { get; private set; } = null!;
    public CountdownState CountdownState { get; private set; } = null!;
    public GameState PostGameState { get; private set; } = null!;

    public GameState? ActiveGameState { get; private set; }
    GameState? _pending;
    double _stateStart;
    bool _restart,
        _isNewRegion;

    /// <summary>A run is under way.</summary>
    public bool IsGameActive { get; internal set; }

    /// <summary>From a pause until its countdown has ended.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>The runner is dead, and it has been decided whether he is revived.</summary>
    [Live]
    public bool IsGameOver { get; set; }

    /// <summary>The camera still flies, and the player has no control.</summary>
    public bool IsIntroActive { get; private set; }
    public bool InProgress => IsGameActive && !IsGameOver;

    /// <summary>
    /// A run goes on, or is about to begin or to be restarted. While no menu is open then, no dialog may stop the player.
    /// </summary>
    public bool IsUnderWay => IsGameActive || _pending == IntroState || _restart && !Stage.IsChangingRegion;

    /// <summary>A region loads, or the camera flies over it: the title has yet to open.</summary>
    public bool IsArriving => ActiveGameState is not { } now || now == InitState || now == FlyInState;

    /// <summary>The run was ended so that its player keeps what it brought.</summary>
    public bool DoRewards { get; private set; }

    /// <summary>How often the player himself has paused a run.</summary>
    public int PauseCount { get; private set; }
    public float TimeInState => (float)(Time.Now - _stateStart);

    /// <summary>Seconds of running since the start, and since the last pause.</summary>
    public float TimeSinceGameStart { get; private set; }
    public float TimeSinceLastPause { get; private set; }

    public event Action? GameStarted,
        GameUpdated,
        GamePaused,
        GameResumed,
        GameContinued,
        GameOver;

    /// <summary>Asked at a death: true revives the runner at once.</summary>
    public event Func<bool>? CanResurrectPawn;

    /// <summary>Asked at a death: true lets a revived runner go on without a countdown.</summary>
    public event Func<bool>? ShouldForceSkipCountDownOnContinue;

    protected override void Created()
    {
        Stage = new(this);
        Tally = new(this);
        Tutorials = new(this);
        HeadStarts = new(this);
        Goals = new(this);
        Challenge = new(this);
        InitState = new InitState(this);
        FlyInState = new FlyInState(this);
        ReadyState = new ReadyState(this);
        PostGameState = new PostGameState(this);
        IntroState = new IntroState(this);
        RunningState = new RunningState(this);
        EndState = new EndState(this);
        (ContinueState, CountdownState) = (new(this), new(this));
    }

    public override void InitializingGame()
    {
        ZPWorldInfo.RunnerGame = this;
        GameProfile.SharedInstance.CountOpenRun = CountOpenRun;
        base.InitializingGame();
        Stage.InitializingGame();
        HUDController = WorldInfo.UISystemController?.UIHUDController;
        if (HUDController is null)
            KorvexLog.Error(LogChannel, "UISYSTEM CONTROLLER IS NULL");
        HUDController?.CreateHUD();
        HUDController?.HideHUD();
    }

    public override void DestroyingGame()
    {
        HUDController?.DestroyHUD();
        Stage.DestroyingGame();
        base.DestroyingGame();
    }

    protected override PlayerController MakePlayerController(SceneObject owner) => owner.Add<ZPPlayerController>();

    // What others ask

    bool IHeldRun.IsInRun => IsGameActive;
    bool IHeldRun.IsBetweenRuns => !IsGameActive;
    int IRun.NextRegion => Stage.NextRegion;
    int IRun.PowerOverride => Stage.Settings.RunnerPowerOverride;
    GameStats IRun.Stats => Tally.Stats;
    IRunner? IRun.Runner => Stage.TheRunner;

    void IRun.ChangeRunner(CharacterData? character) => Stage.ChangeRunner(character);

    // The machine

    public static float GetForceAlongZipLine(float percentAlong) => Space.Lerp(ZiplinePerSegmentForce, MaxZiplineForce, percentAlong);

    /// <summary>The switch comes with the next frame; the last wish of a frame counts.</summary>
    public void MoveToState(GameState newState) => _pending = newState;

    protected override void Update()
    {
        if (_pending is not null)
        {
            ActiveGameState?.Exit();
            // The exit may have asked for another state.
            (ActiveGameState, _pending) = (_pending, null);
            _stateStart = Time.Now;
            KorvexLog.Log(LogChannel, "Entering " + ActiveGameState.GetType().Name);
            ActiveGameState.Enter();
        }
        ActiveGameState?.Update();
        GameUpdated?.Invoke();
    }

    /// <summary>Stands still until the next set-up.</summary>
    internal void Rest()
    {
        ActiveGameState = null;
        _pending = null;
        IsGameActive = false;
        IsPaused = false;
        IsIntroActive = false;
        StopSteps(nameof(ForceControls));
    }

    internal void PrepareRun()
    {
        IsGameOver = IsGameActive = IsPaused = DoRewards = false;
        Tally.Begin();
    }

    internal void RegionLoaded(bool isNew)
    {
        _isNewRegion = isNew;
        MoveToState(InitState);
    }

    internal bool TakeIsNewRegion() => Take(ref _isNewRegion);

    internal bool TakeRestart() => Take(ref _restart);

    static bool Take(ref bool flag)
    {
        bool was = flag;
        flag = false;
        return was;
    }

    public void ResetTimers() => TimeSinceGameStart = TimeSinceLastPause = 0;

    /// <summary>Advances the clocks of the run; false while it is paused.</summary>
    internal bool RunTimers()
    {
        if (IsPaused)
        {
            TimeSinceLastPause = 0;
            return false;
        }
        TimeSinceGameStart += Time.Delta;
        TimeSinceLastPause += Time.Delta;
        return true;
    }

    // Starting

    /// <summary>Starts a run, or does so as soon as the track stands ready.</summary>
    public void StartGame()
    {
        if (ActiveGameState == ReadyState)
        {
            RegionChallengeHelper.ExitEndedChallenge();
            Stage.CheckPreview();
        }
        if (ActiveGameState != ReadyState || Stage.IsChangingRegion)
        {
            _restart = true;
            return;
        }
        // The dialog was opened while a region was loading, and would stand over the run.
        if (WorldInfo.UISystemController is { ActiveDialog.CanBeLeft: false } ui)
        {
            ui.LeaveDialogs(StartGame);
            return;
        }
        if (
            RealNameVerificationManager.Instance.StopsRun()
            || !TrackSystem.Instance!.AreAssetsReady
            || ExtraControls.Current.Asks(StartGame)
        )
            return;
        WorldInfo.UISystemController?.CloseMenus(UIMenuSet.FrontEnd);
        ResetTimers();
        ZPWorldInfo.UnloadAssets();
        KorvexAssert.Code(PickupManager.Instance is not null, "Missing PickupManager!  cannot run!", KorvexAssert.Type.Always);
        Stage.EquipRunner();
        PickupManager.Instance?.PrepareForRun(GameProfile.GetActiveUserData(), Stage.Settings.BonusItemProbability);
        DailyCollectablesManager.Instance.PrepareForRun();
        Tally.TakeMultipliers();
        PerkManager.Instance.OnGameStart();
        PotionsManager.Instance.PrepareForRun();
        Goals.Begin(GameProfile.GetActiveUserData());
        Challenge.Begin();
        GameStarted?.Invoke();
        RunReports.SendStart(this);
        Screen.Current.StaysOn = true;
        Stage.ShowRelic(false);
        Run(SoundOfRelic());
        InputMgr?.ClearInput();
        MoveToState(IntroState);
    }

    /// <summary>
    /// The player takes the relic, and the temple wakes: it whirls, the mouth in the wall grinds open, and out comes the pack.
    /// </summary>
    static IEnumerator<Wait> SoundOfRelic()
    {
        if (AudioManager.Instance is not { } audio)
            yield break;
        audio.PlayPIRBeep(0.5f, 0.75f);
        audio.EnableRelicSpinLoopSound(true);
        audio.EnableRelicGrindLoopSound(true);
        yield return Wait.Seconds(RelicSeconds);
        audio.EnableRelicSpinLoopSound(false);
        audio.EnableRelicGrindLoopSound(false);
        audio.PlayPIRMouthStop(0.4f, 0.667f);
    }

    public void RestartGame()
    {
        // A player whose time for today, or whose free days in the region, are over cannot restart: the pages after a run tell him why.
        if (RealNameVerificationManager.Instance.IsTimeUp || RewardedAdManager.IsUsedUp)
        {
            QuitGame(inSave: true);
            return;
        }
        _restart = true;
        ResetGame();
    }

    /// <summary>Ends everything and builds it anew, without rewards.</summary>
    public void ResetGame()
    {
        // The region that is being loaded builds everything anew when it is there.
        if (Stage.IsChangingRegion)
            return;
        Stage.Cleanup();
        Stage.Initialize();
        // Without the camera at its place, the picture behind the menus would be black until the state changes in the next frame.
        Stage.EnableIntroObjects();
        Stage.TheCamera?.SkipFlyToSanctor();
        MoveToState(InitState);
        // The player keeps the gems of a run that was given up: save them.
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    internal void BeginIntro()
    {
        IsGameOver = false;
        IsGameActive = true;
        IsIntroActive = true;
        Run(ForceControls(), nameof(ForceControls));
    }

    IEnumerator<Wait> ForceControls()
    {
        yield return Wait.Seconds(MaxWaitTimeForControls);
        OnIntroOver();
    }

    /// <summary>The player takes over.</summary>
    internal void OnIntroOver()
    {
        if (!IsIntroActive)
            return;
        GiveControl(reset: true);
        Goals.Remind();
        if (HeadStarts.AreOffered)
            HUDController?.ShowHeadStartButtons(GameProfile.GetActiveUserData().CoinCount);
        HUDController?.ShowDCContainer();
        if (Tutorials.IsActive)
            HUDController?.ActivateTutorialSkipButton();
        Stage.TheCamera?.ClearAnimCallback();
        IsIntroActive = false;
        StopSteps(nameof(ForceControls));
        // The player has left the window while the camera was flying: the run waits for him.
        if (!World.Current.HasFocus)
            PauseGameIfPossible(inSystemPause: true);
    }

    void GiveControl(bool reset)
    {
        if (InputMgr is { } input)
        {
            input.RegisterBackButton(OnBackPressed);
            Stage.ThePlayerController?.RegisterInputs(input, reset);
        }
        HUDController?.TogglePauseButton(true);
    }

    internal void BeginRunning() => IsGameActive = true;

    // Pausing

    public void OnBackPressed() => PauseGameIfPossible(inSystemPause: false);

    /// <summary>Pauses a run in which the runner is up and about, and opens the pause menu.</summary>
    public void PauseGameIfPossible(bool inSystemPause)
    {
        if (
            !InProgress
            || ActiveGameState != RunningState
            || IsPaused
            || IsIntroActive
            || Stage.TheRunner is null or { IsDead: true } or { IsFalling: true }
        )
            return;
        PauseGame();
        WorldInfo.UISystemController?.OpenPauseMenu(inSystemPause);
        if (inSystemPause)
            return;
        PauseCount++;
        // The pause menu opens in the next tick, and the ad must come above it. No ad interrupts a lesson.
        if (!Tutorials.IsActive)
            World.Current.Post(() => Interstitials.ShowAfterPause(PauseCount));
    }

    /// <summary>Pauses the run because the player has to read something; false when no run can be paused now.</summary>
    public bool Hold()
    {
        // The run is already paused by a question without a menu behind it: nothing could lead back to the run.
        if (IsPaused && WorldInfo.UISystemController is { ActiveMenu: null, ActiveDialog: not null })
            return false;
        PauseGameIfPossible(inSystemPause: true);
        return InProgress && IsPaused && ActiveGameState == RunningState;
    }

    /// <summary>
    /// Ends a run that <see cref="Hold"/> has paused; the player keeps what it brought. A run of lessons only does not count, and its
    /// lessons come again.
    /// </summary>
    public void EndHeld()
    {
        bool isRun = !Tutorials.IsWholeRun;
        WorldInfo.UISystemController?.PopMenu();
        QuitGame(inSave: isRun);
        if (!isRun)
            WorldInfo.UISystemController?.OpenMenu(UIMenuSet.FrontEnd, "FE_Title");
    }

    public void PauseGame()
    {
        if (IsPaused)
            KorvexLog.Error(LogChannel, "Game Is already paused!");
        IsPaused = true;
        Screen.Current.StaysOn = false;
        // During a lesson the goals stand still, because its end takes back what it has counted.
        if (!Tutorials.IsActive)
            Goals.UpdateAll();
        AudioManager.Instance?.PauseSFXAndMusic();
        Stage.ClearAllInput();
        HUDController?.TogglePauseButton(false);
        GamePaused?.Invoke();
    }

    /// <summary>Leads back into the run by a countdown.</summary>
    public void ResumeGame() => MoveToState(CountdownState);

    internal void ResumeGameAfterCountdown()
    {
        InputMgr?.ClearInput();
        Screen.Current.StaysOn = true;
        Time.Scale = 1;
        IsPaused = false;
        GameResumed?.Invoke();
        AudioManager.Instance?.UnPauseSFXAndMusic();
        if (InProgress)
            GiveControl(reset: false);
    }

    protected override void FocusChanged(bool hasFocus) => CheckToPauseGame();

    protected override void PauseChanged(bool paused) => CheckToPauseGame();

    void CheckToPauseGame()
    {
        if (!InProgress)
            return;
        // A program that comes back may still be behind other windows: the run stays paused.
        bool inShouldPause = World.Current is { IsPaused: true } or { HasFocus: false };
        if (ActiveGameState == CountdownState)
        {
            CountdownState.Restart();
            CountdownState.IsPaused = inShouldPause;
        }
        else if (inShouldPause)
            PauseGameIfPossible(inSystemPause: true);
    }

    // Death and what follows

    internal void OnGameOver()
    {
        PauseGame();
        if (TryRepeatLesson())
            return;
        bool isFree = CanResurrectPawn?.Invoke() ?? false;
        ContinueState.Revival = new(isFree, SkipsCountdown: ShouldForceSkipCountDownOnContinue?.Invoke() ?? false);
        GameOver?.Invoke();
        PotionsManager.Instance.OnGameOver();
        if (isFree)
        {
            ContinueGame();
            return;
        }
        RunReports.SendDeath(this);
        if (CanOfferRevival && WorldInfo.UISystemController is { } ui)
        {
            ui.PushMenu("IG_SaveMe");
            // Save the run now: the player may close the game instead of answering.
            ZPPersistentData.Instance.SetPendingSerialize();
        }
        else
            QuitGame(inSave: true);
    }

    /// <summary>
    /// For a save while the player is asked whether to revive the runner: counts the run as if it were over. The returned action takes that
    /// back. Runs of lessons only do not count.
    /// </summary>
    Action? CountOpenRun()
    {
        if (!IsGameActive || !IsGameOver || Tutorials.IsWholeRun)
            return null;
        var player = GameProfile.GetActiveUserData();
        float wait = player.SecondsBetweenChests;
        PickupManager.Instance?.OnGameOver(player);
        // Goals that count all runs add this one to the statistics: those must not contain it yet.
        var takeBack = Goals.CreditForNow();
        takeBack += Challenge.CreditForNow();
        takeBack += player.CountForNow(Tally.Stats, Stage.GameRegionID);
        return takeBack + (() => player.SecondsBetweenChests = wait);
    }

    /// <summary>A player whose time for today is up is not offered a revival.</summary>
    bool CanOfferRevival =>
        !RealNameVerificationManager.Instance.IsTimeUp
        && Stage.Settings.SaveMeCount is var count
        && (count < 0 || count > Tally.Stats.ResurrectsThisRun);

    /// <summary>The runner passed a lesson without doing its task: the lesson begins again.</summary>
    internal void RepeatLesson()
    {
        PauseGame();
        if (!TryRepeatLesson())
            MoveToState(CountdownState);
    }

    /// <summary>Builds the lesson anew; false outside of tutorials.</summary>
    bool TryRepeatLesson()
    {
        if (Tutorials.BuildLessonAnew() is not { } start)
            return false;
        ContinueState.Revival = new(SkipsCountdown: true, Lesson: start);
        ContinueGame();
        return true;
    }

    /// <summary>Gems for the next revival: twice as many after each paid one.</summary>
    public int GetResurrectionCost() => Math.Max(1, Tally.Stats.ResurrectionCost + GameProfile.GetResurrectionDiscount());

    public bool CanAffordResurrect() => GameProfile.GetActiveUserData().CanPay(CostType.Special, GetResurrectionCost());

    public void SpendGems(int count, string reason) =>
        GameProfile.GetActiveUserData().RemoveCurrency(CostType.Special, count, "SpendGems_" + reason);

    /// <summary>The revival that comes was paid for.</summary>
    public void SetSaveMePaid() => ContinueState.Revival = ContinueState.Revival with { IsPaid = true };

    public void ContinueGame() => MoveToState(ContinueState);

    /// <summary>Puts the runner at the start of his lesson or on a harmless piece ahead; false when there is none.</summary>
    internal bool TryContinueGame(Revival how)
    {
        if (Stage.TheRunner is not { CurrentTrackPiece: { } piece } runner)
            return false;
        bool repeatsLesson = how.Lesson is not null;
        var spot = how.Lesson.GetValueOrDefault();
        if (!repeatsLesson)
        {
            if (!Stage.TrackMgr.FindSafeSpot(piece, out spot))
                return false;
            if (!how.IsFree)
            {
                Tally.CountRevival();
                Goals.Break(ObjectiveFilterType.WithoutSaveMe);
            }
            if (how.IsPaid)
                Tally.Stats.ResurrectionCost *= 2;
        }
        Stage.TrackMgr.SetRoot(spot.Piece);
        AudioManager.Instance?.StopAll();
        AudioManager.Instance?.ResumeSurroundings();
        // The wings sound as a voice, because the countdown stops all other effects.
        if (!repeatsLesson)
            AudioManager.Instance?.PlayFX(AudioManager.Effects.angelWings, source: AudioManager.Instance.VoiceSource);
        runner.Resurrect(spot, giveInvincibility: !repeatsLesson);
        if (repeatsLesson)
        {
            runner.OnTutorialResurrect();
            Stage.TheChaser?.OnTutorialResurrect();
        }
        Stage.ThePlayerController?.Initialize();
        CoinManager.Instance?.RemoveMagnetizedCoins();
        Stage.UpdateBackground();
        GameContinued?.Invoke();
        return true;
    }

    /// <summary>
    /// Closing the window ends the run, which counts as it is. A run of lessons only does not count, and its lessons come again.
    /// </summary>
    protected override void Quitting()
    {
        if (!IsGameActive || Tutorials.IsWholeRun)
            return;
        QuitGame(inSave: true);
        EndRun();
        // The tick goes on after this: without a rest, the state after a run would settle it a second time.
        Rest();
    }

    /// <summary>Settles the run. The player gets what it brought if it was ended with saving.</summary>
    internal void EndRun()
    {
        if (DoRewards)
            CreditRun();
        else
            DailyCollectablesManager.Instance.DropTotemsOfRun();
        PickupManager.Instance?.OnGameOver(GameProfile.GetActiveUserData());
    }

    void CreditRun()
    {
        var (run, region) = (Tally.Stats, Stage.GameRegionID);
        AdManager_ConfigData.TrackRun();
        RewardedAdManager.CountRun(region);
        GameProfile.SharedInstance.UpdateStatsForSession(
            run.Score,
            run.CoinCountTotal,
            run.GemCountTotal,
            0,
            (int)run.DistanceTraveled,
            run.ResurrectsThisRun > 0,
            region,
            run
        );
        PostGameInfo.Settle(GameProfile.GetActiveUserData(), region);
        GameProfile.LogRank(GameProfile.GetActiveUserData());
        Achievement.CheckAll();
    }

    /// <summary>Ends the run; with saving, its player keeps what it brought.</summary>
    public void QuitGame(bool inSave)
    {
        PotionsManager.Instance.OnPotionDeactivated();
        PotionsManager.Instance.LogPotionsUsedEventForEndofrun();
        RunReports.SendEnd(this, quits: !inSave);
        DoRewards = inSave;
        if (inSave)
        {
            // Upgrades that were bought for the running power are used up when it ends.
            Stage.TheRunner?.Powers.StopAllPowers(deactivateMyPower: true);
            Tutorials.Leave();
            Tally.Settle();
            Goals.Credit();
            Challenge.Credit();
            RunReports.SendChallenge(Challenge);
        }
        else
            Goals.Drop();
        IsGameActive = false;
        MoveToState(PostGameState);
        Stage.ClearAllInput();
        AudioManager.Instance?.StopAll();
        AudioManager.Instance?.StartMainMenuMusic();
    }
}
