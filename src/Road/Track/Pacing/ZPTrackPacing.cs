/*
 * Chooses which piece of track follows the last one, how dense turns, obstacles and coins may be,
 * and how hard the runner is pushed. Initialize applies the first milestone and writes the zone
 * pacings' odds into the creator's piece definitions; RemovePacing takes those odds out again.
 * During the run UpdatePacing adds up distance, applies later milestones and toggles fast-turn
 * sections, while OnEnterPiece changes the zone pacing. Their results lie in _active, the working
 * turn spacing and the shared BonusItemProtoData. SelectPiece then has Judge turn a piece's
 * distance counters into a Demand, Collect gather the kinds that meet it and LeadTo narrow them to
 * a forced zone, before one is drawn.
 */
namespace Zephyrine;

/// <summary>
/// The pacing of normal play. Milestones along the run tighten its rules, short sections bring turns closer together, and
/// a curve pushes the runner.
/// </summary>
public sealed class ZPTrackPacing : TrackPacing
{
    const string LogChannel = "ZPTrackPacing";
    /// <summary>
    /// Metres that must lie behind the last zone change before an exit piece may come, in zones
    /// that have no zone pacing of their own.
    /// </summary>
    const float UsualZoneLength = 100;
    /// <summary>
    /// Applied to forces from the speed curves and from dashes, but not to the force along a zip
    /// line.
    /// </summary>
    const float ForceScale = 0.1f;

    /// <summary>A revived runner is up to speed again at this share of his old speed.</summary>
    const float SpeedRegained = 0.95f;

    /// <summary>
    /// One list reused for each choice: Collect clears and fills it, LeadTo thins it out,
    /// SelectPiece draws from it. Its content means nothing between calls.
    /// </summary>
    readonly List<TrackPieceDefinition> _candidates = new(100);

    /// <summary>Odds and difficulty that pieces had before this pacing.</summary>
    readonly Stack<(TrackPieceDefinition Kind, float Odds, int Difficulty)> _changed = [];

    /// <summary>The rules in force, put together from the milestones so far.</summary>
    MilestoneData _active = new();
    /// <summary>
    /// Index of the first milestone not yet applied, so the one in force is at _nextMilestone - 1.
    /// It is 0 until a milestone has been applied.
    /// </summary>
    int _nextMilestone;
    bool _isFastTurnSection;
    /// <summary>
    /// The turn spacing that Judge works with. A fast-turn section shortens these two and leaves
    /// the values in _active alone, so that the usual spacing can be copied back afterwards.
    /// </summary>
    float _minDistanceBetweenTurns,
        _maxDistanceBetweenTurns;
    float _distanceTraveled,
        _distanceSinceLastTurnSection,
        _timeSinceLastPowerup;
    /// <summary>
    /// The pacing of the zone the runner is in, or null where Settings holds none for that zone.
    /// </summary>
    ZonePacingData? _activeZonePacing;

    public PacingSettings Settings = new();

    public override TrackSection? GetStartingSection() => Settings.StartingSection;

    /// <summary>Makes a pacing from the text of a JSON object.</summary>
    public static ZPTrackPacing CreatePacing(string json) => CreatePacing(Json.Read(json) as Dict);

    /// <summary>
    /// Returns a pacing in every case: for a null or incomplete dictionary it only logs an error,
    /// so a caller can't tell failure from the result.
    /// </summary>
    public static ZPTrackPacing CreatePacing(Dict? dict)
    {
        var pacing = SceneObject.Create("CustomPacing").Add<ZPTrackPacing>();
        if (dict is null || !pacing.Settings.FromDict(dict))
            KorvexLog.Error(LogChannel, "a pacing lacks its milestones, zones or speeds: it stays incomplete");
        if (dict is not null && dict.TryGetValue("N", out object? name) && name is string text)
            pacing.Object.Name = text;
        return pacing;
    }

    // Milestones

    public override void Initialize(TrackCreator creator, TrackPacing? previousPacing)
    {
        _distanceTraveled = _distanceSinceLastTurnSection = 0;
        _isFastTurnSection = false;
        _active = new();
        if (Settings.Milestones.Count == 0)
            TrackSystem.Error($"No Milestones define for Pacing object {Object.Name}.  Game will not function!!");
        // With no milestones this returns at its range check, and _active keeps the defaults of a
        // new MilestoneData.
        ApplyMilestone(0);
        UpdateGlobalSettings();
        foreach (var zonePacing in Settings.ZonePacing)
        foreach (var piece in zonePacing.Pieces)
            if (creator.GetDefinition(piece.ID) is { } definition)
            {
                // The old values go on the stack before they are overwritten. If two zone pacings
                // list the same piece, the second entry holds the first one's odds; popping in
                // reverse order still ends with the values from before both.
                _changed.Push((definition, definition.SelectionOdds, definition.DifficultyLevel));
                (definition.SelectionOdds, definition.DifficultyLevel) = (piece.SelectionChance, piece.Difficulty);
            }
    }

    /// <summary>Gives the pieces of the region their own odds back.</summary>
    public override void RemovePacing(TrackCreator creator, bool isTrackShutdown)
    {
        // Popping empties the stack, so a second call changes nothing.
        while (_changed.TryPop(out var before))
            (before.Kind.SelectionOdds, before.Kind.DifficultyLevel) = (before.Odds, before.Difficulty);
    }

    public override void OnStartGame() => UpdateGlobalSettings();

    /// <summary>
    /// The coin and item rules live in an object outside this pacing, so they are written again
    /// when it takes over.
    /// </summary>
    public override void ResumeActivePacing(TrackCreator creator)
    {
        ReapplyCurrentMilestone();
        UpdateGlobalSettings();
    }

    /// <summary>Sets its rules anew, where something has changed them.</summary>
    public void ReapplyCurrentMilestone() => ApplyMilestone(_nextMilestone - 1);

    /// <summary>
    /// Booleans, distance and difficulty are taken over as they are, while the other numbers pass
    /// through Take and may keep their earlier value. _active is therefore the sum of the
    /// milestones applied so far, and depends on their order.
    /// </summary>
    void ApplyMilestone(int index)
    {
        // Before the first milestone ReapplyCurrentMilestone asks for index -1, which ends here.
        if (index < 0 || index >= Settings.Milestones.Count)
            return;
        var (next, live) = (Settings.Milestones[index], BonusItemProtoData.SharedInstance);
        _active.Distance = next.Distance;
        _active.MaxTrackPieceDifficulty = next.MaxTrackPieceDifficulty;
        _active.AllowTurns = next.AllowTurns;
        _active.AllowTurnAfterObstacle = next.AllowTurnAfterObstacle;
        _active.AllowOptionalTurns = next.AllowOptionalTurns;
        _active.AllowObstacles = next.AllowObstacles;
        live.AllowCoins = next.AllowCoins;
        // After the first fast-turn section, the number falls back to that of a new record.
        Take(ref live.MaxCoinsPerRun, next.MaxCoinsPerRun);
        Take(ref live.MinDistanceBetweenCoinRuns, next.MinDistanceBetweenCoinRuns);
        Take(ref _active.MinDistanceBetweenCoinRuns, next.MinDistanceBetweenCoinRuns);
        Take(ref _active.MinDistanceBetweenTurns, next.MinDistanceBetweenTurns);
        Take(ref _active.MaxDistanceBetweenTurns, next.MaxDistanceBetweenTurns);
        Take(ref _active.MinDistanceAfterTurnForObstacle, next.MinDistanceAfterTurnForObstacle);
        Take(ref _active.DistanceToFastTurnSection, next.DistanceToFastTurnSection);
        Take(ref _active.MaxDistanceForFastTurnSection, next.MaxDistanceForFastTurnSection);
        Take(ref _active.MinDistanceBetweenOptionalTurns, next.MinDistanceBetweenOptionalTurns);
        Take(ref _active.MinDistanceBetweenObstacles, next.MinDistanceBetweenObstacles);
        Take(ref _active.MaxDistanceBetweenObstacles, next.MaxDistanceBetweenObstacles);
        Take(ref _active.MaxBackToBackObstacles, next.MaxBackToBackObstacles);
        Take(ref _active.DoubleObstaclePercent, next.DoubleObstaclePercent);
        (_minDistanceBetweenTurns, _maxDistanceBetweenTurns) = (_active.MinDistanceBetweenTurns, _active.MaxDistanceBetweenTurns);
        _nextMilestone = index + 1;

        // Zero or less in a milestone means "no change": with 50 held, a milestone that gives 0
        // leaves 50, and one that gives 30 sets 30.
        static void Take<T>(ref T held, T value)
            where T : INumber<T>
        {
            if (value > T.Zero)
                held = value;
        }
    }

    /// <summary>The player's abilities decide how many coins and items lie on the road.</summary>
    void UpdateGlobalSettings()
    {
        var live = BonusItemProtoData.SharedInstance;
        live.MinDistanceBetweenBonusItems = GameProfile.GetDistanceBetweenBonusItems();
        (live.DistanceToChangeDoubleCoins, live.DistanceToChangeTripleCoins) = (
            GameProfile.GetDoubleCoinStartDistance(),
            GameProfile.GetTripleCoinStartDistance()
        );
        // Comes last because it compares the distance run with the two coin thresholds that were
        // just set.
        AllowItems();
    }

    void AllowItems()
    {
        var live = BonusItemProtoData.SharedInstance;
        live.AllowBonusItems = _timeSinceLastPowerup >= live.MaxTimeBetweenBonusItems;
        live.AllowDoubleCoins = _distanceTraveled >= live.DistanceToChangeDoubleCoins;
        live.AllowTripleCoins = _distanceTraveled >= live.DistanceToChangeTripleCoins;
    }

    // A run

    public override void UpdatePacing(float deltaDistance)
    {
        _distanceTraveled += deltaDistance;
        _distanceSinceLastTurnSection += deltaDistance;
        _timeSinceLastPowerup += Time.Delta;
        AllowItems();
        // Applies at most one milestone per call. If a long step passes two of them, the second
        // follows on the next call. The list must be sorted by distance, since only the next entry
        // is looked at.
        if (_nextMilestone < Settings.Milestones.Count && _distanceTraveled >= Settings.Milestones[_nextMilestone].Distance)
            ApplyMilestone(_nextMilestone);
        // Runs on each update and after the milestone, so the coin numbers of the zone's first
        // milestone win over those of the run. The pattern also rules out an empty list.
        if (_activeZonePacing is { Milestones: [var own, ..] })
            SetCoinRuns(own.MinDistanceBetweenCoinRuns, own.MaxCoinsPerRun);

        // The same counter measures both the length of a fast-turn section and the gap up to the
        // next one; the flag decides which limit applies.
        float section = _isFastTurnSection ? _active.MaxDistanceForFastTurnSection : _active.DistanceToFastTurnSection;
        if (_distanceSinceLastTurnSection <= section)
            return;
        // Reset before the draw, so that a failed draw costs a whole further stretch and isn't
        // repeated on the next update.
        _distanceSinceLastTurnSection = 0;
        // The upper bound is exclusive, so this is one case in four: the current kind of section
        // then goes on.
        if (TrackSystem.GetRandom().Range(0, 4) == 3)
            return;
        _isFastTurnSection = !_isFastTurnSection;
        if (_isFastTurnSection)
        {
            // The shortened spacing has a floor. For example, 60 at a share of 0.5 gives 30, and a
            // floor of 40 lifts it to 40.
            _minDistanceBetweenTurns = MathF.Max(
                _minDistanceBetweenTurns * Settings.FastTurnDistanceBetweenPercent,
                Settings.FastTurnMinDistanceBetween
            );
            _maxDistanceBetweenTurns = MathF.Max(
                _maxDistanceBetweenTurns * Settings.FastTurnDistanceBetweenPercent,
                Settings.FastTurnMaxDistanceBetween
            );
            SetCoinRuns(Settings.FastTurnMinDistanceBetweenCoinRuns, Settings.FastTurnMaxCoinsPerRun);
        }
        else
        {
            (_minDistanceBetweenTurns, _maxDistanceBetweenTurns) = (_active.MinDistanceBetweenTurns, _active.MaxDistanceBetweenTurns);
            SetCoinRuns(_active.MinDistanceBetweenCoinRuns, _active.MaxCoinsPerRun);
        }
    }

    static void SetCoinRuns(float minDistanceBetween, int maxCoins) =>
        (BonusItemProtoData.SharedInstance.MinDistanceBetweenCoinRuns, BonusItemProtoData.SharedInstance.MaxCoinsPerRun) = (
            minDistanceBetween,
            maxCoins
        );

    public override void OnEnterPiece(TrackPiece newPiece, ZPRunnerPawn? runner)
    {
        int zone = newPiece.GetZoneID();
        // Without an active zone pacing the left side is null and never equal, so the lookup is
        // made again for each piece.
        if (_activeZonePacing?.ZoneID == zone)
            return;
        var before = _activeZonePacing;
        _activeZonePacing = FindZonePacing(zone);
        // A zone with milestones of its own has been overwriting the shared coin numbers; the
        // run's milestone has to be put back once that zone is left.
        if (before is { Milestones.Count: > 0 })
            ReapplyCurrentMilestone();
    }

    /// <summary>
    /// The first entry with the ID wins. Null means that the zone has no pacing, which Collect also
    /// takes as a bar to entering it from another zone.
    /// </summary>
    ZonePacingData? FindZonePacing(int zoneID)
    {
        foreach (var zone in Settings.ZonePacing)
            if (zone.ZoneID == zoneID)
                return zone;
        return null;
    }

    /// <summary>Pushes the runner along the curve of his speed, except in jumps and slides, and lets dashes have their way.</summary>
    public override float CalcRunnerForce(ZPRunnerPawn runner, float lastForce)
    {
        float speed = runner.CurrentSpeed,
            most = runner.GetMaxModifiedSpeed();
        var dash = runner.Powers.GetSpeedBoostState();
        // On a zip line the force is worked out even at top speed, where a running runner would
        // simply keep the last force.
        bool hangs = runner.CurrentState == ZPRunnerPawn.StateType.ZipLine,
            pushes = (speed < most || hangs) && !runner.Actions.IsJumping && !runner.Actions.IsDucking;
        // A dash that is slowing down must get through even when nothing else pushes, because its
        // force is what brings the speed down.
        if (!pushes && dash != RunnerPowers.SpeedBoostState.SlowingDown)
            return lastForce;
        // Read before the reset below, so the call that clears the resurrect speed still uses the
        // curve for revived runners.
        bool afterResurrect = runner.ResurrectRunSpeed > 0;
        // With a resurrect speed of 20 the mark is cleared from 19 upwards.
        if (!runner.IsDead && speed >= runner.ResurrectRunSpeed * SpeedRegained)
            runner.ResurrectRunSpeed = 0;
        // Any dash state but Inactive takes precedence over both the zip line and the speed curve.
        if (dash != RunnerPowers.SpeedBoostState.Inactive)
            return runner.Powers.CalcPowerForce() * ForceScale;
        if (hangs)
            return ZPGameRunner.GetForceAlongZipLine(runner.CurrentTrackPiece!.GetPercentAlongPath(runner.CurrentSegment));
        // The first step above the present share of top speed wins, so the steps must be in
        // ascending order. At 12 of 20 the share is 0.6: steps at 0.5 and 0.8 give the force of
        // the 0.8 step.
        foreach (var step in afterResurrect ? Settings.RunnerSpeedAfterResurrect : Settings.RunnerSpeed)
            if (speed / most < step.PercentageOfMaxSpeed)
                return step.ForceToAdd * ForceScale;
        return lastForce * ForceScale;
    }

    // The next piece. The order of the draws is fixed: the same seed gives the same track.

    /// <summary>What may, and what must, follow a piece.</summary>
    readonly record struct Demand(
        bool Obstacle,
        bool SlideUnder,
        bool Turn,
        bool OptionalTurn,
        bool LeaveBase,
        bool LeaveZone,
        bool ForceTurn,
        bool ForceObstacle
    )
    {
        /// <summary>
        /// One matching line is enough. A forced turn leaves only mandatory turns, a forced
        /// obstacle only obstacles, and in both cases optional junctions if those are allowed;
        /// plain pieces and zone entrances or exits drop out.
        /// </summary>
        public bool Allows(TrackPieceDefinition kind)
        {
            bool forced = ForceTurn || ForceObstacle;
            return OptionalTurn && kind.IsOptionalJunction
                || Turn && !ForceObstacle && kind.IsMandatoryTurn
                || !forced && !kind.IsTurn && !kind.IsObstacle && !kind.IsZoneTransition
                || Obstacle && !ForceTurn && kind.IsObstacle && !kind.IsZoneTransition && (SlideUnder || !kind.IsSlideUnder)
                || LeaveBase && !forced && kind.CategoryType == TrackPieceDefinition.Category.ZoneEntranceTransition
                || !forced && kind.CategoryType == TrackPieceDefinition.Category.ZoneExitTransition;
        }
    }

    public override void SelectPiece(TrackCreator creator, TrackPiece piece, NewTrackPieceInfo newPieceInfo)
    {
        var zone = creator.GetZoneInfo(piece.GetZoneID())!;
        // Done before ForcedZone is read for isForced, so that whatever this call changes there
        // already counts for this piece.
        if (zone.ID == creator.ForcedZone)
            creator.LeaveZoneToPacing();
        var demand = Judge(piece, zone);
        bool isForced = creator.ForcedZone >= 0;
        // Opens the ways in and out of zones whatever the distance, and drops the forced kinds,
        // which would shut transition pieces out in Allows.
        if (isForced)
            demand = demand with { LeaveBase = true, LeaveZone = true, ForceTurn = false, ForceObstacle = false };
        Collect(creator, piece.Definition, zone, demand);
        if (isForced)
            LeadTo(creator, zone);
        // A forced turn or obstacle may have lost its draw, or not exist here: take any other piece.
        if (_candidates.Count == 0)
            Collect(creator, piece.Definition, zone, demand with { ForceTurn = false, ForceObstacle = false });
        if (_candidates.Count > 0)
        {
            // Each candidate has the same chance here, because its odds were already spent in
            // Collect: a piece with odds of 0.5 gets into the list about every second time.
            var chosen = newPieceInfo.Definition = _candidates[TrackSystem.GetRandom().Range(0, _candidates.Count)];
            if (
                chosen.CategoryType == TrackPieceDefinition.Category.ZoneEntranceTransition
                && creator.GetZoneInfo(chosen.ID.ZoneID)?.TutorialPacing is { TutorialEnabled: true } tutorial
            )
                newPieceInfo.Pacing = tutorial;
        }
        else
            KorvexAssert.Code(
                "No track definitions matched track piece placement selection criteria!! ZONE HAS NO STRAIGHT PIECE WITH 100% SELECTION ODDS. "
                    + $"Previous piece was:({piece.Definition.DisplayName})",
                KorvexAssert.Type.Always
            );
    }

    /// <summary>When the track is sent to a zone, keeps only pieces that lead there, if one can follow here.</summary>
    void LeadTo(TrackCreator creator, RegionZoneInfo zone)
    {
        int wanted = creator.ForcedZone;
        // If nothing leads to the zone yet, the list stays whole and the track goes on with an
        // ordinary piece.
        if (_candidates.Exists(Leads))
            _candidates.RemoveAll(kind => !Leads(kind));

        // Going from one special zone to another takes two steps: first an exit piece, then, from
        // a zone that supports transitions, the entrance piece of the wanted zone.
        bool Leads(TrackPieceDefinition kind) =>
            zone.TransitionToZoneSupported
                ? kind.CategoryType == TrackPieceDefinition.Category.ZoneEntranceTransition && kind.ID.ZoneID == wanted
                : kind.CategoryType == TrackPieceDefinition.Category.ZoneExitTransition;
    }

    void Collect(TrackCreator creator, TrackPieceDefinition from, RegionZoneInfo zone, Demand demand)
    {
        // After an exit piece the next one must come from a zone that supports transitions, not
        // from the zone just left.
        bool leavesZone = from.CategoryType == TrackPieceDefinition.Category.ZoneExitTransition;
        _candidates.Clear();
        foreach (var other in creator.AvailableZones)
        {
            // Another zone can be entered only if it has a zone pacing, so a zone missing from
            // Settings never comes up this way.
            bool entering =
                demand.LeaveBase && other != zone && FindZonePacing(other.ID) is not null && PotionsManager.Instance.CanChangeZone(other);
            if (!entering && (leavesZone ? !other.TransitionToZoneSupported : other != zone))
                continue;
            // The order of these tests matters. Draw uses up a random number only for kinds that
            // passed the tests before it and have odds below 1; moving a test across it would
            // change the track that a seed gives.
            foreach (var kind in other.Definitions)
                if (
                    FitsZone(from, kind, other, sameZone: other == zone, entering)
                    && (demand.LeaveZone || kind.CategoryType != TrackPieceDefinition.Category.ZoneExitTransition)
                    && FitsLedge(from, kind, other)
                    && kind.DifficultyLevel <= _active.MaxTrackPieceDifficulty
                    && (kind.SelectionOdds >= 1 || Draw(kind.SelectionOdds))
                    && demand.Allows(kind)
                )
                    _candidates.Add(kind);
        }
    }

    /// <summary>
    /// Compares the distance counters of the last piece with the rules in force. Those counters
    /// include that piece itself and stand at 0 when it is of the counted kind.
    /// </summary>
    Demand Judge(TrackPiece piece, RegionZoneInfo zone)
    {
        var kind = piece.Definition;
        bool obstacle =
            piece.BackToBackObstacleCount < _active.MaxBackToBackObstacles
            && kind.AllowDoubleObstacle
            && piece.DistanceSinceLastMandatoryTurn >= _active.MinDistanceAfterTurnForObstacle
            && _active.AllowObstacles;
        // Draw also when obstacles are forbidden anyway: the number of draws must not change.
        if (piece.DistanceSinceLastObstacle < _active.MinDistanceBetweenObstacles)
            obstacle &= Draw(_active.DoubleObstaclePercent);
        // After a turn an obstacle may follow only if that turn was an optional junction.
        if (kind.IsTurn)
            obstacle &= kind.IsOptionalJunction;
        if (_isFastTurnSection)
            obstacle &= zone.AllowObstacleDuringFastTurn;

        bool turn =
            _active.AllowTurns
            && piece.DistanceSinceLastMandatoryTurn >= _minDistanceBetweenTurns
            && (!kind.IsObstacle || _active.AllowTurnAfterObstacle);
        bool optionalTurn = _active.AllowOptionalTurns && piece.DistanceSinceLastOptionalTurn >= _active.MinDistanceBetweenOptionalTurns;
        // Keeps a slide-under from coming straight after a jump or stumble piece. Where obstacles
        // are ruled out the value has no effect, as Allows asks for Obstacle first.
        bool slideUnder = !obstacle || !kind.IsJumpOver && !kind.IsStumble;
        bool leaveBase =
            !_isFastTurnSection
            && zone.TransitionToZoneSupported
            && piece.DistanceSinceLastZoneChange > Settings.MinDistanceBetweenBaseZoneChange;
        bool leaveZone = piece.DistanceSinceLastZoneChange > (FindZonePacing(zone.ID)?.MinLength ?? UsualZoneLength);

        // Turns and obstacles are forced only in a zone that supports transitions and only while
        // leaving it isn't open yet, since a forced kind would keep entrance pieces out.
        bool must = zone.TransitionToZoneSupported && !leaveBase;
        // Needs turn as well, so a forced turn is always one that Allows can accept.
        bool forceTurn = must && turn && piece.DistanceSinceLastMandatoryTurn >= _maxDistanceBetweenTurns;
        bool forceObstacle = must && obstacle && piece.DistanceSinceLastObstacle >= _active.MaxDistanceBetweenObstacles;
        // Both are overdue, but each would exclude the other in Allows and leave neither kind, so
        // a draw picks one. No number is drawn otherwise.
        if (forceTurn && forceObstacle)
        {
            forceObstacle = TrackSystem.GetRandom().Range(0, 2) == 0;
            forceTurn = !forceObstacle;
        }
        return new(obstacle, slideUnder, turn, optionalTurn, leaveBase, leaveZone, forceTurn, forceObstacle);
    }

    /// <summary>
    /// Middle and end parts of compound pieces are never chosen here. A zone that supports
    /// transitions takes any other kind; the rest take their own pieces unless the last was an
    /// exit, or an entrance piece that doesn't follow another entrance.
    /// </summary>
    static bool FitsZone(TrackPieceDefinition from, TrackPieceDefinition kind, RegionZoneInfo zone, bool sameZone, bool entering) =>
        kind.CategoryType is not (TrackPieceDefinition.Category.CompoundPieceMiddle or TrackPieceDefinition.Category.CompoundPieceEnd)
        && (
            zone.TransitionToZoneSupported
            || sameZone && from.CategoryType != TrackPieceDefinition.Category.ZoneExitTransition
            || entering
                && kind.CategoryType == TrackPieceDefinition.Category.ZoneEntranceTransition
                && from.CategoryType != TrackPieceDefinition.Category.ZoneEntranceTransition
        );

    /// <summary>In a ledge zone the path goes on along the same side, or changes it by a piece made for that.</summary>
    static bool FitsLedge(TrackPieceDefinition from, TrackPieceDefinition kind, RegionZoneInfo zone)
    {
        // Entrance pieces are exempt, as the piece before them lies outside the ledge. For other
        // kinds the last piece must be marked left or right; with neither mark nothing fits.
        if (!zone.IsLedgeZone || kind.CategoryType == TrackPieceDefinition.Category.ZoneEntranceTransition)
            return true;
        return from.IsLedgeLeft
                && (kind.IsLedgeLeft || kind.LedgeZoneTransitionType == TrackPieceDefinition.LedgeZoneTransition.LeftToRight)
            || from.IsLedgeRight
                && (kind.IsLedgeRight || kind.LedgeZoneTransitionType == TrackPieceDefinition.LedgeZoneTransition.RightToLeft);
    }

    /// <summary>
    /// Compares with a whole number from 0 to 999: 0.25 succeeds for 0 to 249, a chance of 0 never
    /// does and 1 always does. A number is drawn in each case.
    /// </summary>
    static bool Draw(float chance) => chance * 1000 > TrackSystem.GetRandom().Range(0, 1000);
}
