using static Zephyrine.ZP2TutorialTrackPacing.DisplayType;

namespace Zephyrine;

/// <summary>The tutorials of a run: when they come, what the player is told, and that a death in one only repeats its lesson.</summary>
public sealed class RunTutorials(ZPGameRunner game)
{
    const float BlastVolume = 0.3f;

    /// <summary>How often a lesson comes again because its player did not do what it teaches. Then he goes on without praise.</summary>
    const int FurtherTries = 2;
    const string TryAgainText = "再试一次!";

    /// <summary>What the run had counted when the tutorial, or its present lesson, began.</summary>
    readonly GameStats _before = new();
    bool _repeats,
        _missed;
    int _pointsBefore,
        _scoreBefore;

    /// <summary>The task that only the player's own doing fulfils, how far he was when he heard of it, and how often he has missed it.</summary>
    (ZP2TutorialTrackPacing.DisplayType Kind, int Done, int Misses) _task;

    /// <summary>Runs after which nobody needs hints outside of lessons.</summary>
    const int RunsWithHints = 12;

    static bool IsNew =>
        GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns) < RunsWithHints;
    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;
    TrackCreator Track => game.Stage.TrackMgr;
    GameStats Stats => game.Tally.Stats;

    /// <summary>A tutorial is under way.</summary>
    public bool IsActive => Track.Pacing is ZP2TutorialTrackPacing;

    /// <summary>The region has nothing left to teach, or the player wants no lessons.</summary>
    public bool HasCompletedAllCurrentRegionTutorials => !Track.AvailableZones.Any(zone => zone.TutorialPacing is not null && IsDue(zone));

    static bool IsDue(RegionZoneInfo? zone) =>
        zone is not null && Profile.ShowTutorial && !Profile.TutorialsCompleted.HasCompletedTutorial(zone.Gameplay);

    /// <summary>Readies those of a region whose track is about to be built. That of a base zone comes at once.</summary>
    public void Prepare()
    {
        (_repeats, _missed, _task) = (false, false, default);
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
        _before.Copy(Stats);
        _scoreBefore = Stats.Score;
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
        Track.Pacing?.OnEnterPiece(piece, game.Stage.TheRunner);
        if (Profile.ShowTutorial && piece.EnterPiece is { } entry && (IsActive || IsNew))
            Tell(entry);
        if (Track.Pacing is ZP2TutorialTrackPacing && Track.Pacing.IsDone() && Track.PopPacing())
        {
            (Stats.DistanceTraveled, Stats.Score) = (_before.DistanceTraveled, _scoreBefore);
            game.HUDController?.SetDistance(Stats.DistanceTraveled);
            game.HUDController?.SetScore(Stats.Score);
        }
        Track.TrackZoneChangeDistance = !IsActive;
    }

    void Tell(OnEnterPieceInfo entry)
    {
        if (!Deserves(entry.TutorialMessageType))
            return;
        if (entry.TutorialMessageType != ZP2TutorialTrackPacing.DisplayType.None)
            game.HUDController?.ShowTutorialDisplay(entry.TutorialMessageType, entry.DisplayMessageText);
        if (entry.TutorialSoundEffect == TutorialSoundEffectType.Wooosh)
            AudioManager.Instance?.PlayFX(AudioManager.Effects.wooosh);
        if (entry.TutorialSoundEffect == TutorialSoundEffectType.ScoreBlast)
            AudioManager.Instance?.PlayFX(AudioManager.Effects.scoreBlast, BlastVolume);
        if (entry.SetPlayerPowerPointsToMax)
            game.Stage.TheRunner?.Meter.SetPowerPointsToMax();
    }

    /// <summary>Jumps, slides and turns prove themselves, for whoever fails in them dies. Coins and powers can be passed by: no praise for that.</summary>
    bool Deserves(ZP2TutorialTrackPacing.DisplayType message)
    {
        switch (message)
        {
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
        _missed = _task.Misses++ < FurtherTries;
        if (!_missed)
            _task = default;
        return false;

        int Count(ZP2TutorialTrackPacing.DisplayType task) => task == TiltInstruction ? Stats.CoinCountTotal : Stats.PowerMetersUsedThisRun;
    }

    /// <summary>The lesson that has just ended should begin again; true once.</summary>
    internal bool TakeMissed()
    {
        bool missed = _missed;
        _missed = false;
        if (missed)
            game.HUDController?.ShowTutorialDisplay(NiceJobText, TryAgainText);
        return missed;
    }

    internal void OnNewMilestone() =>
        (_before.Score, _before.CoinCountTotal, _before.GemCountTotal, _before.ScrollCountTotal) = (
            Stats.Score,
            Stats.CoinCountTotal,
            Stats.GemCountTotal,
            Stats.ScrollCountTotal
        );

    /// <summary>Everybody learns with the first power and an empty meter.</summary>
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
        runner.Meter.AddPowerPoints(Math.Max(_pointsBefore, runner.Meter.CoinCountForPowerup));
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

    /// <summary>The runner died. In a tutorial the track of its lesson is built anew; elsewhere this is false.</summary>
    public bool TryRepeatLesson()
    {
        if (Track.Pacing is not ZP2TutorialTrackPacing tutorial)
            return false;
        tutorial.OnContinue(Track);
        // The piece on which the runner lies is gone.
        if (Track.Root is null)
            return _repeats = false;
        game.Stage.TheRunner?.PlaceOnTrack(Track.Root, 0);
        game.Stage.TheRunner?.OnTutorialResurrect();
        game.Stage.TheChaser?.OnTutorialResurrect();
        return _repeats = true;
    }

    /// <summary>Where the runner begins its lesson again, with what it had then; false when it was no lesson.</summary>
    internal bool TakeRepeat(out TrackPoint spot)
    {
        spot = default;
        if (!_repeats || Track.Root is not { } root)
            return false;
        _repeats = false;
        var path = root.GetMainPath();
        spot = new()
        {
            Piece = root,
            Position = path[0],
            Forward = Space.Unit(path[1] - path[0]),
        };
        (Stats.DistanceTraveled, Stats.Score, Stats.PowerMetersUsedThisRun) = (
            _before.DistanceTraveled,
            _before.Score,
            _before.PowerMetersUsedThisRun
        );
        (Stats.CoinCountTotal, Stats.GemCountTotal, Stats.ScrollCountTotal) = (
            _before.CoinCountTotal,
            _before.GemCountTotal,
            _before.ScrollCountTotal
        );
        (Stats.StumblesThisRun, Stats.JumpsThisRun, Stats.DucksThisRun) = (
            _before.StumblesThisRun,
            _before.JumpsThisRun,
            _before.DucksThisRun
        );
        if (game.HUDController is { } hud)
        {
            hud.SetScore(Stats.Score);
            hud.SetCoinCount(Stats.CoinCountTotal);
            hud.SetGemCount(Stats.GemCountTotal);
        }
        return true;
    }
}
