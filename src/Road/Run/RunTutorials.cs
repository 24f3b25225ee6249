using static Zephyrine.ZP2TutorialTrackPacing.DisplayType;

namespace Zephyrine;

/// <summary>The tutorials of a run: when they come, what the player is told, and that a death in one only repeats its lesson.</summary>
public sealed class RunTutorials(ZPGameRunner game)
{
    const float BlastVolume = 0.3f;

    /// <summary>How often a lesson is repeated when the player did not do what it teaches. Then the run goes on without praise.</summary>
    const int FurtherTries = 2;
    const string TryAgainText = "再试一次!";

    /// <summary>
    /// How many seconds before the next corner, obstacle, gap or cable the player is told what to do there. Whoever obeys at once must
    /// succeed: a jump or a slide is over in less than a second, and a wish to turn is kept for one.
    /// </summary>
    const float InTime = 0.9f;

    /// <summary>What the run had counted when the present lesson began.</summary>
    GameStats _before = new();

    /// <summary>Metres of the run when the tutorial began: it goes back to them, because lessons do not count.</summary>
    public float MetresBefore { get; private set; }
    int _pointsBefore;

    /// <summary>
    /// A lesson that a runner can pass without doing its task: the task, how often he had done it when it was set, and how often he has
    /// missed it.
    /// </summary>
    (ZP2TutorialTrackPacing.DisplayType Kind, int Done, int Misses) _task;

    /// <summary>Players with more runs than this get no hints outside of lessons.</summary>
    const int RunsWithHints = 12;

    static bool IsNew =>
        GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns) < RunsWithHints;
    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;
    ILessonDisplay? Display => game.HUDController as ILessonDisplay;

    /// <summary>The corner of which the player was told; null once the runner has turned there, or no longer can.</summary>
    public TrackPiece? Corner =>
        game.Stage.TheRunner is { IsDead: false, IsFalling: false, OffTrack: false, Actions.TurnNextSegment: ZPRunnerPawn.TurnType.None }
            ? _corner.Live()
            : null;
    TrackPiece? _corner;
    TrackCreator Track => game.Stage.TrackMgr;
    GameStats Stats => game.Tally.Stats;

    /// <summary>A tutorial is under way.</summary>
    public bool IsActive => Track.Pacing is ZP2TutorialTrackPacing;

    /// <summary>The lesson was passed without doing its task: it has to begin again.</summary>
    public bool IsMissed { get; private set; }

    /// <summary>The run has consisted of lessons only.</summary>
    public bool IsWholeRun => IsActive && MetresBefore == 0;

    /// <summary>The region has lessons left, or the player is new and gets hints; and he has not turned them off.</summary>
    public bool HasMessages =>
        Profile.ShowTutorial && (IsNew || Track.AvailableZones.Any(zone => zone.TutorialPacing is not null && IsDue(zone)));

    static bool IsDue(RegionZoneInfo? zone) =>
        zone is not null && Profile.ShowTutorial && !Profile.TutorialsCompleted.HasCompletedTutorial(zone.Gameplay);

    /// <summary>Readies the lessons of a region whose track is about to be built. The one for its base zone comes at once.</summary>
    public void Prepare()
    {
        (IsMissed, _task) = (false, default);
        game.CancelDelay(nameof(Say));
        foreach (var zone in Track.AvailableZones)
        {
            if (zone.TutorialPacing is not { } tutorial)
                continue;
            tutorial.TutorialEnabled = IsDue(zone);
            if (tutorial.TutorialEnabled && zone.TransitionToZoneSupported)
                Begin(tutorial);
        }
        Track.TrackZoneChangeDistance = !IsActive;
    }

    void Begin(ZP2TutorialTrackPacing tutorial)
    {
        if (!Track.PushPacing(tutorial))
            return;
        MetresBefore = Stats.DistanceTraveled;
        OnNewMilestone();
    }

    /// <summary>The runner has come onto a piece.</summary>
    public void OnNewRootEntered(TrackPiece piece)
    {
        if (
            piece.Pacing.Live() is ZP2TutorialTrackPacing { TutorialEnabled: true } tutorial
            && !Track.Pacings.Contains(tutorial)
            && IsDue(Track.GetZoneInfo(piece.GetZoneID()))
        )
        {
            Begin(tutorial);
        }
        if (piece.PreviousTrackPiece == _corner)
            _corner = null;
        Track.Pacing?.OnEnterPiece(piece, game.Stage.TheRunner);
        if (Profile.ShowTutorial && piece.EnterPiece is { } entry && (IsActive || IsNew))
            Tell(entry, piece);
        if (Track.Pacing is ZP2TutorialTrackPacing && Track.Pacing.IsDone() && Track.PopPacing())
        {
            ForgetWay();
            game.HUDController?.SetDistance(Stats.DistanceTraveled);
            game.HUDController?.SetScore(Stats.Score);
            // The display of distance and coins was hidden since the start of the run.
            game.HUDController?.ShowDCContainer();
        }
        Track.TrackZoneChangeDistance = !IsActive;
    }

    void ForgetWay()
    {
        Stats.DistanceTraveled = MetresBefore;
        // When the run began with lessons, its score begins after them.
        if (MetresBefore == 0)
            Stats.Score = 0;
    }

    /// <summary>Ends the lessons of a run that goes on and counts from here.</summary>
    internal void Leave()
    {
        if (IsActive)
            ForgetWay();
    }

    void Tell(OnEnterPieceInfo entry, TrackPiece piece)
    {
        if (!Deserves(entry))
            return;
        float metres = entry.TutorialMessageType switch
        {
            SwipeToTurn => FindCorner(piece),
            SwipeUpInstruction or SwipeDownInstruction or SwipeUpAndTiltInstruction or SwipeUp or SwipeDown => MetresToThing(
                piece.GetNextPieceOnMain()
            ),
            _ => 0,
        };
        float early = game.Stage.TheRunner is { } runner ? metres / runner.CurrentSpeed - InTime : 0;
        if (early > 0)
            game.Delay(early, () => Say(entry), nameof(Say));
        else
            Say(entry);
    }

    /// <summary>Finds the next corner, and how many metres of road lie before its piece.</summary>
    float FindCorner(TrackPiece piece)
    {
        float metres = 0;
        for (_corner = piece; _corner is { Definition.IsTurn: false }; _corner = _corner.GetNextPieceOnMain())
            metres += _corner.Length;
        return metres;
    }

    /// <summary>Metres to what has to be jumped or slid past on a piece; 0 without anything.</summary>
    float MetresToThing(TrackPiece? piece)
    {
        if (piece is null || game.Stage.TheRunner is not { } runner)
            return 0;
        if (piece.Definition.IsZipLine)
            return Vector3.Distance(runner.CurrentPosition, piece.GetMainPath()[ZipLine.FirstHang]);
        var thing = piece.GetCollisionInfo(TrackTrigger.Obstacle)
            ?? piece.GetCollisionInfo(TrackTrigger.MissedTurn)
            ?? piece.GetCollisionInfo(TrackTrigger.Water);
        return thing?.Object.Get<BoxCollider>() is { } box ? runner.Dangers.MetresTo(box) : 0;
    }

    void Say(OnEnterPieceInfo entry)
    {
        if (game.Stage.TheRunner is { IsDead: true })
            return;
        if (entry.TutorialMessageType != ZP2TutorialTrackPacing.DisplayType.None)
            Display?.ShowTutorialDisplay(entry.TutorialMessageType, entry.DisplayMessageText);
        if (entry.TutorialSoundEffect == TutorialSoundEffectType.Wooosh)
            AudioManager.Instance?.PlayFX(AudioManager.Effects.wooosh);
        if (entry.TutorialSoundEffect == TutorialSoundEffectType.ScoreBlast)
            AudioManager.Instance?.PlayFX(AudioManager.Effects.scoreBlast, BlastVolume);
        if (entry.SetPlayerPowerPointsToMax)
            game.Stage.TheRunner?.Meter.SetPowerPointsToMax();
    }

    /// <summary>
    /// Whether the player may be praised. A runner who fails to jump, slide or turn dies, so these need no check; coins and powers can be
    /// passed by.
    /// </summary>
    bool Deserves(OnEnterPieceInfo entry)
    {
        var message = entry.TutorialMessageType;
        switch (message)
        {
            // A tilt lesson with a text of its own warns of something deadly, so a runner who got through has leaned; the usual one asks
            // for coins.
            case TiltInstruction when entry.DisplayMessageText.Length > 0:
                return true;
            case TiltInstruction or DoubleTapInstruction:
                _task = (message, Count(message), _task.Kind == message ? _task.Misses : 0);
                return true;
            case not (NiceJobText or YouAreReadyText):
                return true;
        }
        if (_task.Kind == None || Count(_task.Kind) > _task.Done)
        {
            _task = default;
            return true;
        }
        IsMissed = _task.Misses++ < FurtherTries;
        if (!IsMissed)
            _task = default;
        return false;

        int Count(ZP2TutorialTrackPacing.DisplayType task) => task == TiltInstruction ? Stats.CoinCountTotal : Stats.PowerMetersUsedThisRun;
    }

    internal void AskForAnotherTry() => Display?.ShowTutorialDisplay(NiceJobText, TryAgainText);

    internal void OnNewMilestone() => _before = Stats.Copy();

    /// <summary>Lessons are run with the first power and an empty meter, whatever the player owns.</summary>
    internal void OnStart()
    {
        if (game.Stage.TheRunner is not { } runner)
            return;
        runner.SetPlayerVelocity(0);
        runner.Powers.StopAllPowers(deactivateMyPower: false);
        _pointsBefore = runner.Meter.CoinCountForPowerup;
        TakePower(PowerStore.GetDefaultPowerID());
        runner.Meter.ResetCoinCountForPowerup(isForceReset: true);
        game.Tally.UpdatePowerProgress(0);
    }

    internal void OnEnd()
    {
        if (game.Stage.TheRunner is not { } runner)
            return;
        runner.SetPlayerVelocity(0);
        TakePower(CharacterManager.ActivePowerId);
        runner.Meter.Fill(Math.Max(_pointsBefore, runner.Meter.CoinCountForPowerup));
    }

    void TakePower(int id)
    {
        game.Stage.ChangeRunnerPower(id);
        game.HUDController?.SetPowerIcon(game.Stage.TheRunner?.Powers.GetEquippedPowerIconName());
    }

    internal void Complete(ZPGameRunnerGameplay kind)
    {
        if (!Profile.TutorialsCompleted.SetTutorialCompleted(kind))
            return;
        if (Profile.TutorialsCompleted.HasAllZonesTutorialCompleted())
            Profile.ShowTutorial = false;
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>Builds the track of the present lesson anew and takes back what it has counted.</summary>
    /// <returns>Where the lesson begins; null outside of tutorials.</returns>
    internal TrackPoint? BuildLessonAnew()
    {
        IsMissed = false;
        game.CancelDelay(nameof(Say));
        if (Track.Pacing is not ZP2TutorialTrackPacing tutorial)
            return null;
        _corner = null;
        tutorial.OnContinue(Track);
        // The old pieces are gone, also the one on which the runner lies: put him on the first new one.
        if (Track.Root is not { } root)
            return null;
        game.Stage.TheRunner?.PlaceOnTrack(root, 0);
        game.Tally.GoBackTo(_before);
        var path = root.GetMainPath();
        return new()
        {
            Piece = root,
            Position = path[0],
            Forward = Space.Unit(path[1] - path[0]),
        };
    }
}
