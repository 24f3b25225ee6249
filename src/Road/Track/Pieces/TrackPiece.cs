namespace Zephyrine;

/// <summary>
/// A living piece of the track. It stands at the exit of the piece before it and leads to one next piece for each of its
/// paths. Segment i of a path runs from point i to point i + 1.
/// </summary>
public sealed class TrackPiece : Component
{
    TrackPieceInfo _info = null!;
    TrackPieceCollisionInfo[] _collisionInfos = [];
    Vector3[][] _paths = [];
    Pool? _pool;
    readonly List<Sight> _sights = [];

    /// <summary>Null while the piece rests in its pool.</summary>
    public TrackCreator? Creator { get; private set; }
    public TrackPieceDefinition Definition { get; private set; } = null!;
    public TrackPieceDefinition.VariationDefinition Variation { get; private set; } = null!;
    public TrackPieceInfo PieceInfo => _info;
    public PieceLook Look { get; private set; } = null!;

    /// <summary>The coins and pickups that lie here.</summary>
    public PieceItems Items { get; }

    [Live]
    public TrackPiece? PreviousTrackPiece { get; set; }

    /// <summary>Entry k hangs on path k; a branch that was given up leaves an empty entry.</summary>
    public List<TrackPiece?> NextTrackPieces { get; } = new(2);

    /// <summary>The path by which the runner leaves, or -1 while that is open.</summary>
    public int SelectedPathIdx { get; private set; }

    /// <summary>The segment that the runner is on.</summary>
    [Live]
    public int CurrentSegment { get; set; }

    /// <summary>Planned pieces that follow this one.</summary>
    [Live]
    public TrackSection? Queue { get; set; }

    /// <summary>The pacing that is asked first for what follows this piece.</summary>
    [Live]
    public TrackPacing? Pacing { get; set; }

    [Live]
    public OnEnterPieceInfo? EnterPiece { get; set; }

    // What may lie here: the variation's rules, unless the entry of a planned section replaced them.
    public TrackPieceDefinition.CoinPlacement CurrCoinPlacement { get; private set; }
    public bool CurrCanSpawnPowerup { get; private set; }
    public bool CurrCanSpawnTotem { get; private set; }

    /// <summary>Metres along the track from the runner to the start of this piece.</summary>
    [Live]
    public float DistanceFromRoot { get; set; }

    /// <summary>Metres of track before this piece, on the way to it.</summary>
    [Live]
    public float Start { get; internal set; }

    /// <summary>The piece is on a branch that the runner did not take.</summary>
    [Live]
    public bool DeadPath { get; set; }

    // Metres of track since the last of each kind, this piece included.
    public float DistanceSinceLastObstacleSlideJumpStumble { get; private set; }
    public float DistanceSinceLastTurnLeftOrRight { get; private set; }
    public float DistanceSinceLastJunction { get; private set; }
    public float DistanceSinceLastMandatoryTurn { get; private set; }
    public float DistanceSinceLastOptionalTurn { get; private set; }
    public float DistanceSinceLastObstacle { get; private set; }
    public float DistanceSinceLastZoneChange { get; private set; }
    public float DistanceSinceLastZipline { get; private set; }
    public int BackToBackObstacleCount { get; private set; }

    /// <summary>Degrees about the world's up axis.</summary>
    public float WorldRotationY { get; private set; }

    /// <summary>The length that all distances along the track count.</summary>
    public float Length => GetEstimatedLength(TrackPieceDefinition.MainPathID);
    public bool IsDeadEnd
    {
        get => field || Definition.IsEnd;
        set;
    }
    public MeshCollider? TieToGroundCollider => _info.TieToGroundCollider;
    public float WaterLevel => Object.Position.Y + _info.WaterLevel;

    /// <summary>Where something to see may stand, and what does.</summary>
    internal List<Room> Rooms { get; private set; } = [];
    public IReadOnlyList<Sight> Sights => _sights;

    public TrackPiece() => Items = new(this);

    // Spawning and removal

    /// <summary>Takes a piece of the named variation, or of one drawn by weight, from its pool; null when there is none.</summary>
    public static TrackPiece? InstantiateTrackPiece(TrackPieceDefinition definition, TrackCreator creator, string? variationName = null)
    {
        var variation = (string.IsNullOrEmpty(variationName) ? null : definition.GetVariation(variationName)) ?? definition.GetVariation();
        var pool = variation is null ? null : TrackSystem.Instance?.Pools.Find(variation.PieceName);
        var piece = pool?.Spawn(Vector3.Zero, Quaternion.Identity, activate: false)?.Get<TrackPiece>();
        if (piece is null)
        {
            TrackSystem.Error(
                $"Failed to create track piece definition name:({definition.DisplayName}) selectedVariation:({variation?.PieceName})"
            );
            return null;
        }
        piece.Reset(pool!, creator, definition, variation!);
        return piece;
    }

    protected override void Created()
    {
        _info = Object.Get<TrackPieceInfo>()!;
        _collisionInfos = [.. Object.AllBelow<TrackPieceCollisionInfo>(inactive: true)];
        _paths = new Vector3[_info.Paths.Count][];
        for (int i = 0; i < _paths.Length; i++)
            _paths[i] = new Vector3[LocalPath(i).Count];
        HasSunlightTrigger = _info.Triggers.Exists(t => t is TrackTriggerSetSkyboxSunlight);
        Look = new(this, TrackSystem.TrackMgr);
        Rooms = Object.Get<RoomList>()?.All ?? [];
        if (Rooms.Count > 0)
            Look.ExpectSights();
    }

    protected override void Update()
    {
        if (Creator is not { Info: { } region })
            return;
        if (!region.DistanceTriggers)
            DistanceFromRoot -= Creator.GetDeltaDistance();
        Look.Update();
    }

    void Reset(Pool pool, TrackCreator creator, TrackPieceDefinition definition, TrackPieceDefinition.VariationDefinition variation)
    {
        _pool = pool;
        Creator = creator;
        Definition = definition;
        Variation = variation;
        CurrCoinPlacement = variation.CoinPlacement;
        CurrCanSpawnPowerup = variation.CanSpawnPowerup;
        CurrCanSpawnTotem = variation.CanSpawnTotem;
        SelectedPathIdx = -1;
        CurrentSegment = 0;
        DistanceFromRoot = 0;
        WorldRotationY = 0;
        DeadPath = false;
        DistanceSinceLastObstacleSlideJumpStumble = DistanceSinceLastTurnLeftOrRight = DistanceSinceLastJunction = 0;
        DistanceSinceLastMandatoryTurn = DistanceSinceLastOptionalTurn = DistanceSinceLastObstacle = 0;
        DistanceSinceLastZoneChange = DistanceSinceLastZipline = BackToBackObstacleCount = 0;
        IsDeadEnd = WasStumbledOver = false;
        Look.Reset();
        Items.Reset();
        _info.EnterZoneEvent?.OnSpawned();
    }

    public void Override(TrackPieceDefinition.ExtraPieceDefinition extra)
    {
        if (extra.OverrideCoinPlacement)
            CurrCoinPlacement = extra.CoinPlacement;
        if (extra.OverrideCanSpawnPowerup)
            CurrCanSpawnPowerup = extra.CanSpawnPowerup;
        if (extra.OverrideCanSpawnTotem)
            CurrCanSpawnTotem = extra.CanSpawnTotem;
        EnterPiece = extra.Hint;
    }

    /// <summary>Gives the piece back to its pool, at once or when it has melted into the haze. Neighbours forget it.</summary>
    public void Delete(bool melts = false)
    {
        var creator = Creator;
        Items.RemoveBonusItems();
        foreach (var next in NextTrackPieces)
            if (next?.PreviousTrackPiece == this)
                next!.PreviousTrackPiece = null;
        NextTrackPieces.Clear();
        Creator = null;
        PreviousTrackPiece = null;
        Queue = null;
        Pacing = null;
        EnterPiece = null;
        if (melts && Look.IsShown)
            creator!.Melt(this);
        else
            Despawn();
    }

    internal void Despawn()
    {
        for (int i = _sights.Count - 1; i >= 0; i--)
        {
            Look.Part(_sights[i]);
            TrackSystem.Instance!.Sights.TakeBack(_sights[i]);
        }
        _sights.Clear();
        _pool?.Despawn(Object);
    }

    /// <summary>The sight stays until the piece goes back to its pool.</summary>
    internal void Carry(Sight sight)
    {
        _sights.Add(sight);
        Look.Join(sight);
    }

    /// <summary>Deletes all that follows, but for one path. The kept piece stays at its index.</summary>
    public void RemoveNextPiecesExcept(int keepIdx, bool melts = false)
    {
        for (int i = NextTrackPieces.Count - 1; i >= 0; i--)
        {
            if (i == keepIdx || NextTrackPieces[i] is not { } next)
                continue;
            next.RemoveNextPiecesExcept(-1, melts);
            next.Delete(melts);
            NextTrackPieces[i] = null;
        }
        if (keepIdx < 0)
            NextTrackPieces.Clear();
    }

    // Linking and placing

    public void SetNextTrackPiece(int pathID, TrackPiece piece)
    {
        if (pathID < NextTrackPieces.Count)
        {
            if (NextTrackPieces[pathID] is { } old)
            {
                TrackSystem.Warning($"WARNING overriding NextTrackPiece[{pathID}]");
                old.RemoveNextPiecesExcept(-1);
                old.Delete();
            }
            NextTrackPieces[pathID] = piece;
        }
        else
            NextTrackPieces.Add(piece);
        piece.PreviousTrackPiece = this;
    }

    /// <summary>Puts the piece at the exit of another one's path, turned as that path ends.</summary>
    public void PositionPiece(int pathID, TrackPiece previous)
    {
        var path = previous._info.Paths[pathID];
        WorldRotationY = previous.WorldRotationY + path.SourceLastYRot;
        Object.Place(previous.Object.ToWorld(path.SourcePath[^1]), Space.FromAngles(0, WorldRotationY, 0));
    }

    /// <summary>Brings the paths to where the piece stands now.</summary>
    public void CreateWorldSpline()
    {
        for (int i = 0; i < _paths.Length; i++)
        {
            var local = LocalPath(i);
            for (int k = 0; k < _paths[i].Length; k++)
                _paths[i][k] = Object.ToWorld(local[k]);
        }
    }

    /// <summary>Carries the distance counters on from the piece before.</summary>
    public void UpdateStats(TrackPiece previous)
    {
        float length = Length;
        var kind = Definition;
        DistanceSinceLastObstacleSlideJumpStumble = Since(
            kind.IsObstacleSlideJumpStumble,
            previous.DistanceSinceLastObstacleSlideJumpStumble
        );
        DistanceSinceLastTurnLeftOrRight = Since(kind.IsTurnLeftOrRight, previous.DistanceSinceLastTurnLeftOrRight);
        DistanceSinceLastJunction = Since(kind.IsAnyJunction, previous.DistanceSinceLastJunction);
        DistanceSinceLastMandatoryTurn = Since(kind.IsMandatoryTurn, previous.DistanceSinceLastMandatoryTurn);
        DistanceSinceLastOptionalTurn = Since(kind.IsOptionalJunction || kind.IsZoneTransition, previous.DistanceSinceLastOptionalTurn);
        DistanceSinceLastZipline = Since(kind.IsZipLine, previous.DistanceSinceLastZipline);
        DistanceSinceLastObstacle = Since(kind.IsObstacle, previous.DistanceSinceLastObstacle);
        if (Creator!.TrackZoneChangeDistance)
            DistanceSinceLastZoneChange = Since(kind.IsZoneTransition, previous.DistanceSinceLastZoneChange);
        BackToBackObstacleCount = kind.IsObstacle && previous.Definition.IsObstacle ? previous.BackToBackObstacleCount + 1 : 0;

        float Since(bool here, float before) => here ? 0 : length + before;
    }

    // Paths

    List<Vector3> LocalPath(int id) =>
        _info.Paths[id] is { GeneratedPath.Count: > 1 } smooth ? smooth.GeneratedPath : _info.Paths[id].SourcePath;

    /// <summary>The points of a path in the world, or null when the piece has no such path.</summary>
    public Vector3[]? GetPath(int pathID) => HasPath(pathID) ? _paths[pathID] : null;

    public Vector3[] GetMainPath() => GetPath(TrackPieceDefinition.MainPathID) ?? [];

    public bool HasPath(int pathID) => pathID >= 0 && pathID < _paths.Length;

    public int GetNumPaths() => _paths.Length;

    public float GetEstimatedLength(int pathID) => HasPath(pathID) ? _info.Paths[pathID].EstimatedPathLength : 0;

    /// <summary>The share of the path's points that lie before a segment.</summary>
    public float GetPercentAlongPath(int segment, int pathID = TrackPieceDefinition.MainPathID) =>
        segment < 0 || GetPath(pathID) is not { Length: > 0 } path ? 0 : (float)segment / path.Length;

    public bool SetSelectedPath(int pathID)
    {
        if (!HasPath(pathID))
            return false;
        SelectedPathIdx = pathID;
        return true;
    }

    public TrackPiece? GetNextPiece(int pathID) => pathID >= 0 && pathID < NextTrackPieces.Count ? NextTrackPieces[pathID] : null;

    public TrackPiece? GetNextPieceOnMain() => GetNextPiece(TrackPieceDefinition.MainPathID);

    /// <summary>Where the runner goes next; the main path while none is chosen.</summary>
    public TrackPiece? GetSelectedNextPiece() => GetNextPiece(Math.Max(SelectedPathIdx, 0));

    // Segments and turns

    /// <summary>
    /// Tells the listeners that the runner has come onto a new segment. One of them may take the segment back: the later
    /// ones then hear the lower number, and the event comes again.
    /// </summary>
    public void OnSegmentChanged()
    {
        if (Definition.IsTurn && CurrentSegment == 1)
            Creator?.DoTurn(this);
        if (Definition.IsZipLine && CurrentSegment == 2)
            Creator?.DoZipLineGrab(this);
        if (Definition.IsZipLine && CurrentSegment == 3)
            Creator?.DoZipLineHang(this);
        Creator?.NextSegment(this);
    }

    public int RevertToPreviousSegment() => --CurrentSegment;

    /// <summary>The corner of a turn piece.</summary>
    public Vector3 GetTurnCenter()
    {
        if (GetMainPath() is { Length: 3 } path)
            return path[1];
        if (!Definition.IsYJunction)
            TrackSystem.Warning($"{Object.Name} trying to find turn center on a non-turn piece or path is missing!");
        return Object.Position;
    }

    /// <summary>Whether the next turn ahead, this piece included, is nearer than a distance.</summary>
    public bool CloseEnoughToTurn(Vector3 position, float maxTurnDistance)
    {
        var piece = this;
        while (piece is { Definition.IsTurn: false })
            piece = piece.GetNextPieceOnMain();
        return piece is not null && Vector3.DistanceSquared(position, piece.GetTurnCenter()) < maxTurnDistance * maxTurnDistance;
    }

    // What the runner meets

    public int GetZoneID() => Definition.ID.ZoneID;

    /// <summary>Slide-under only: a piece that can also be jumped is none.</summary>
    public bool IsSlideUnder => Definition is { IsSlideUnder: true, IsJumpOver: false };

    public TrackPieceCollisionInfo? GetCollisionInfo(TrackTrigger trigger)
    {
        foreach (var info in _collisionInfos)
            if (info.Trigger == trigger)
                return info;
        return null;
    }

    /// <summary>How the runner dies here; the template wins over the definition, and None leaves it to the caller.</summary>
    public DeathTypes GetDeathInfo(out bool shakeCamera)
    {
        shakeCamera = _info.DeathShakeCamera || Definition.DeathShakeCamera;
        return _info.DeathType != DeathTypes.None ? _info.DeathType : Definition.DeathType;
    }

    /// <summary>The runner has stumbled over something here.</summary>
    public bool WasStumbledOver { get; private set; }

    public void OnStumble(SceneObject volume)
    {
        WasStumbledOver = true;
        volume.Get<TrackPieceAnimation>()?.PlayAnimation(1);
    }

    /// <summary>The runner came into a volume that sets something moving.</summary>
    /// <param name="relSpeed">The runner's speed as a share of its greatest.</param>
    public void OnAnimationTrigger(SceneObject volume, float relSpeed) =>
        volume.Get<TrackPieceAnimation>()?.PlayAnimation(TrackTriggerAnimation.ScaleLegacy(relSpeed));

    public void OnEnterZone() => _info.EnterZoneEvent?.DisableObjects();

    /// <summary>One of the piece's own triggers sets the light of the sky.</summary>
    public bool HasSunlightTrigger { get; private set; }

    /// <summary>Starts the distance triggers anew, at the piece's distance behind the one before.</summary>
    public void InitializeTriggers()
    {
        if (_info.Triggers.Count == 0)
            return;
        DistanceFromRoot = PreviousTrackPiece is { } previous ? previous.DistanceFromRoot + previous.Length : 0;
        foreach (var trigger in _info.Triggers)
            trigger.Initialize(DistanceFromRoot);
    }

    /// <summary>Fires the distance triggers that the runner has reached.</summary>
    public void CheckTriggers(float currentSpeed, float relSpeed)
    {
        foreach (var trigger in _info.Triggers)
            if (!trigger.IsDisabled)
                trigger.CheckTrigger(DistanceFromRoot, currentSpeed, relSpeed, DeadPath);
    }

    /// <summary>The runner is carried past the whole piece.</summary>
    public void SkipTriggers()
    {
        foreach (var trigger in _info.Triggers)
            trigger.Skip();
    }

    /// <summary>Puts the ground into the layer that projected shadows fall on, or out of it.</summary>
    public void EnableAcceptProjectedShadows(bool enable)
    {
        int none = Creator!.NoProjectionLayer,
            from = enable ? none : 0,
            to = enable ? 0 : none;
        foreach (var renderer in _info.GetRenderersForProjectedShadows())
            if (renderer.Object.Layer == from)
                renderer.Object.Layer = to;
    }
}
