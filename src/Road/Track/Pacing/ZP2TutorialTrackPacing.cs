namespace Zephyrine;

/// <summary>
/// Teaches the controls of a zone in lessons made by hand. It lays one behind the other until the runner has left the last,
/// and after a death begins the same lesson anew. All else it leaves to the pacing below it.
/// </summary>
public sealed class ZP2TutorialTrackPacing : TrackPacing
{
    /// <summary>What the player is told on a piece.</summary>
    public enum DisplayType
    {
        None,
        SwipeUpInstruction,
        SwipeDownInstruction,
        SwipeToTurn,
        TiltInstruction,
        SwipeUp,
        SwipeDown,
        SwipeLeft,
        SwipeRight,
        TiltLeft,
        TiltRight,
        DoubleTapInstruction,
        NiceJobText,
        YouAreReadyText,
        SwipeUpAndTiltInstruction,
        SwipeUpAndTiltRight,
        SwipeUpAndTiltLeft,
        CustomMessageFadeGrow,
        CustomMessageBounce,
    }

    /// <summary>One lesson.</summary>
    public sealed class TutorialMilestoneData
    {
        public string TutorialMilestoneName = "Tutorial Milestone Desc";
        public TrackSection TutorialTrackQueue = new();
        public bool AllowCoins;

        /// <summary>The name of the lesson's end in analytics; without one it is not reported.</summary>
        public string MilestoneCompleteAnalyticsEventName = "";
    }

    const string LogChannel = "TutorialPacing";
    const int CoinsPerRun = 25;
    const float DistanceBetweenCoinRuns = 80;

    public string TutorialStartAnalyticsEventName = "";
    public List<TutorialMilestoneData> TutorialMilestones = [];

    /// <summary>After the tutorial, the runner gets back the speed that he had before, if it was higher.</summary>
    public bool SaveAndRestorePlayerSpeedOnStartEnd;
    public bool ResetPlayerSpeedToMinOnTutorialStart;
    public bool MarkTutorialCompleteWhenPacingRemoved = true;

    TrackPacing? _previous;
    int _milestone = -1,
        _deaths;
    float _speedBefore;
    bool _isDone;

    /// <summary>The player still has to learn this.</summary>
    [Live]
    public bool TutorialEnabled { get; set; }

    RegionZoneInfo? Zone => Object.Get<RegionZoneInfo>();
    static ZPGameRunner? Game => ZPWorldInfo.RunnerGame.Live();
    static ZPRunnerPawn? Runner => Game?.Stage.TheRunner;

    public override bool IsTutorial() => true;

    public override bool IsDone() => _isDone;

    public override float CalcRunnerForce(ZPRunnerPawn runner, float lastForce) =>
        _previous.Live()?.CalcRunnerForce(runner, lastForce) ?? lastForce;

    public override void Initialize(TrackCreator creator, TrackPacing? previousPacing)
    {
        _previous = previousPacing;
        var live = BonusItemProtoData.SharedInstance;
        live.AllowCoins = live.AllowDoubleCoins = live.AllowTripleCoins = live.AllowBonusItems = false;
        (live.MaxCoinsPerRun, live.MinDistanceBetweenCoinRuns) = (CoinsPerRun, DistanceBetweenCoinRuns);
        if (Runner is not { } runner)
            return;
        if (SaveAndRestorePlayerSpeedOnStartEnd)
            // End a dash with which the runner comes: after the tutorial he would keep its speed for ever.
            _speedBefore = runner.Powers.ReturnToOwnSpeed();
        if (ResetPlayerSpeedToMinOnTutorialStart)
            runner.SetPlayerVelocity(0);
    }

    // The lessons

    /// <summary>A copy of a lesson's pieces, each marked with the lesson's number.</summary>
    TrackSection? Lay(int milestone)
    {
        if (milestone < 0 || milestone >= TutorialMilestones.Count)
            return null;
        var lesson = TutorialMilestones[milestone];
        // While another pacing is on top, the runner may still take another way, where coins lie as usual.
        if (TrackSystem.TrackMgr.Pacing == this)
            BonusItemProtoData.SharedInstance.AllowCoins = lesson.AllowCoins;
        var section = new TrackSection(Copier.Copy(lesson.TutorialTrackQueue));
        foreach (var entry in section.Pieces.Select(static piece => piece.EnterPiece))
        {
            entry.TutorialTrackMilestoneIndex = milestone;
            if (!lesson.AllowCoins && !entry.ForceCoinsPlacementOnTrackPiece)
                (entry.ForceCoinsPlacementOnTrackPiece, entry.CoinPlacementLocation) = (true, TrackPieceDefinition.CoinPlacement.None);
        }
        return section;
    }

    public override TrackSection? GetStartingSection() => Lay(0);

    public override void SelectPiece(TrackCreator creator, TrackPiece piece, NewTrackPieceInfo newPieceInfo)
    {
        // Find the last lesson on the way back: common track, or lessons of another zone, may lie between.
        TrackPiece? taught = piece;
        while (taught is not null && (MilestoneOf(taught) < 0 || Zone is { } own && own.ID != taught.GetZoneID()))
            taught = taught.PreviousTrackPiece;
        int next = MilestoneOf(taught) + 1;
        if (Lay(next) is { Count: > 0 } section)
        {
            KorvexLog.Log(LogChannel, "About to start tutorial milestone:{0}", TutorialMilestones[next].TutorialMilestoneName);
            newPieceInfo.Piece = section.TakeFirst();
            newPieceInfo.Queue = section;
            newPieceInfo.Pacing = this;
        }
        else if ((_previous.Live() ?? creator.Pacing) is { } other && other != this)
            other.SelectPiece(creator, piece, newPieceInfo);
        else
            SelectRandomPiece(creator, piece, newPieceInfo);
    }

    static int MilestoneOf(TrackPiece? piece) => piece?.EnterPiece?.TutorialTrackMilestoneIndex ?? -1;

    public override void OnEnterPiece(TrackPiece newPiece, ZPRunnerPawn? runner)
    {
        int now = MilestoneOf(newPiece),
            before = MilestoneOf(newPiece.PreviousTrackPiece);
        if (now == before)
            return;
        if (now < 0)
        {
            _isDone = true;
            ReportCompleted(before);
            return;
        }
        if (before < 0 && _milestone >= 0)
            return;
        bool starts = before < 0;
        _milestone = now;
        Game?.Tutorials.OnNewMilestone();
        if (!starts)
            ReportCompleted(before);
        _deaths = 0;
        if (!starts)
            return;
        Game?.Tutorials.OnStart();
        if (TutorialStartAnalyticsEventName.Length > 0)
            Reports.Send(
                "TutorialStart",
                ("Tutorial", TutorialStartAnalyticsEventName),
                ("Map", Map),
                ("DSI", GameProfile.SharedInstance.ProfileData.DaysSinceInstall)
            );
    }

    /// <summary>The lesson in which the runner died, or missed what it teaches, begins anew.</summary>
    public override void OnContinue(TrackCreator creator)
    {
        if (_milestone >= 0 && Runner is { IsDead: true })
        {
            _deaths++;
            Reports.Send(
                "TutorialDeath",
                ("TutorialID", TutorialMilestones[_milestone].TutorialMilestoneName),
                ("DefinitionName", Runner?.CurrentTrackPiece?.Definition.DisplayName ?? "not_found"),
                ("Map", Map),
                ("DSI", GameProfile.SharedInstance.ProfileData.DaysSinceInstall)
            );
        }
        creator.CleanupTrack();
        creator.CreateInitialTrack(Lay(Math.Max(_milestone, 0)));
    }

    public override void RemovePacing(TrackCreator creator, bool isTrackShutdown)
    {
        float speed = SaveAndRestorePlayerSpeedOnStartEnd && Runner is { } runner ? MathF.Max(_speedBefore, runner.CurrentSpeed) : 0;
        if (!isTrackShutdown && MarkTutorialCompleteWhenPacingRemoved && Zone is { } zone)
            Game?.Tutorials.Complete(zone.Gameplay);
        if (_milestone >= 0)
            Game?.Tutorials.OnEnd();
        // Game.Tutorials.OnEnd has slowed the runner down.
        if (!isTrackShutdown && speed > 0)
            Runner?.SetPlayerVelocity(speed);
        TutorialEnabled = false;
        _isDone = false;
        _previous = null;
        _milestone = -1;
        _deaths = 0;
        _speedBefore = 0;
    }

    static string Map => ZPWorldInfo.RegionMgr.GetRegionNameByID(TrackSystem.TrackMgr.Info?.ID ?? RegionManager.InvalidID, "")!;

    void ReportCompleted(int milestone)
    {
        if (TutorialMilestones[milestone].MilestoneCompleteAnalyticsEventName is not { Length: > 0 } name)
            return;
        Reports.Send(
            "TutorialSegmentComplete",
            ("LifetimeGamesPlayed", GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns)),
            ("DeathCount", _deaths),
            ("Region", TrackSystem.TrackMgr.Info?.ID ?? -1),
            ("Zone", Zone?.ID ?? -1),
            ("Tutorial", name),
            ("MilestoneIdx", _milestone)
        );
    }
}
