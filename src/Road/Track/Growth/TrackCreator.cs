namespace Zephyrine;

/// <summary>
/// Keeps the track built ahead of the runner and takes it back behind. The pacing on top of its stack chooses the
/// pieces.
/// </summary>
public sealed class TrackCreator : Component
{
    /// <summary>Metres of old track that stay behind the runner.</summary>
    public const float BackCullDistance = 10;
    const int NumOldPieces = 1;

    /// <summary>Metres before the eye where pieces begin to come out of the haze.</summary>
    const float NearestHaze = 15;

    readonly List<TrackPacing> _pacings = [];
    readonly List<TrackPiece> _oldPieces = [],
        _melting = [];
    float _oldLength;

    /// <summary>The layer of ground that takes no projected shadows.</summary>
    public int NoProjectionLayer = 1;

    /// <summary>Coin runs keep their lane and change it one step at a time, in every zone.</summary>
    public bool SmartCoinPlacement = true;

    /// <summary>The definitions alone decide where coins or pickups may go, in every zone.</summary>
    public bool UseTrackDefinitonsForAllowingCoins,
        UseTrackDefinitonsForAllowingBonus;

    /// <summary>The loaded region, or null.</summary>
    public RegionInfo? Info { get; private set; }
    public float CullDistanceSq => Info!.CullDistance * Info.CullDistance;
    public List<RegionZoneInfo> AvailableZones { get; } = [];

    /// <summary>The piece that the runner is on.</summary>
    public TrackPiece? Root { get; private set; }

    /// <summary>The pacing stack, its top first.</summary>
    public IReadOnlyList<TrackPacing> Pacings => _pacings;
    public TrackPacing? Pacing => _pacings.Count > 0 ? _pacings[0] : null;
    public IReadOnlyList<TrackPiece> OldTrackPieces => _oldPieces;

    /// <summary>Whether the distance since the last zone change grows; tutorials stop it.</summary>
    [Live]
    public bool TrackZoneChangeDistance { get; set; } = true;
    public CoinHistory CoinHistory { get; } = new();
    internal TrackAttacher Attacher { get; }
    internal TrackHaze Arrival { get; private set; } = null!;
    internal TrackHaze Departure { get; private set; } = null!;

    [Live]
    public bool AreCoinsSupported { get; set; } = true;

    [Live]
    internal TrackLogger Logger { get; private set; } = new();
    RegionZoneInfo? _activeZone;

    /// <summary>Metres of track up to the runner's piece. A track that is laid anew goes on from there.</summary>
    float _reached;

    /// <summary>The zone that has last set the light.</summary>
    internal RegionZoneInfo? LitZone { get; set; }

    // The runner tells the track where it is.

    /// <summary>The point from which pieces measure how far off they are.</summary>
    public Func<Vector3> GetVisualReferencePoint { get; private set; } = null!;
    public Func<TrackPiece?> GetReferenceTrackPiece { get; private set; } = null!;
    public Func<bool> ShouldDrawInvincibleFill { get; private set; } = null!;

    /// <summary>Metres that the runner made in this frame.</summary>
    public Func<float> GetDeltaDistance { get; private set; } = null!;
    Action<TrackPiece> _onNewRoot = null!;

    // What happens on the pieces, for the runner.

    public event Action<TrackPiece>? OnNextSegment,
        OnDoTurn,
        OnDoZipLineGrab,
        OnDoZipLineHang;

    internal void NextSegment(TrackPiece piece) => OnNextSegment?.Invoke(piece);

    internal void DoTurn(TrackPiece piece) => OnDoTurn?.Invoke(piece);

    internal void DoZipLineGrab(TrackPiece piece) => OnDoZipLineGrab?.Invoke(piece);

    internal void DoZipLineHang(TrackPiece piece) => OnDoZipLineHang?.Invoke(piece);

    public TrackCreator()
    {
        Attacher = new(this);
        ResetDelegates();
    }

    /// <summary>Sets how the track learns about the runner. A delegate that is left out gets its usual answer again.</summary>
    public void SetDelegates(
        Func<Vector3>? refPoint = null,
        Func<TrackPiece?>? refPiece = null,
        Func<bool>? shouldDrawInvFill = null,
        Func<float>? deltaDist = null,
        Action<TrackPiece>? onNewRoot = null
    )
    {
        GetVisualReferencePoint = refPoint ?? (static () => Vector3.Zero);
        GetReferenceTrackPiece = refPiece ?? (() => Root);
        ShouldDrawInvincibleFill = shouldDrawInvFill ?? (static () => false);
        GetDeltaDistance = deltaDist ?? (static () => 0);
        _onNewRoot = onNewRoot ?? (static _ => { });
    }

    public void ResetDelegates() => SetDelegates();

    // Regions

    /// <summary>Binds a loaded region; its pacing becomes the bottom of the stack.</summary>
    public void Initialize(RegionInfo info, List<RegionZoneInfo> zones, TrackPacing? pacing)
    {
        CleanupTrack();
        Logger = new();
        _activeZone = null;
        LeaveZoneToPacing();
        Info = info;
        AvailableZones.Clear();
        AvailableZones.AddRange(zones);
        this.SetTrackAlphaFade(info.CullDistance, info.FadeInEndDistnace);
        Arrival = new(this, info, NearestHaze, info.CullDistance);
        Departure = new(this, info, info.CullDistance, 0, ClearMelted);
        _reached = 0;
        _pacings.Clear();
        CoinHistory.Reset();
        ResetDelegates();
        if (!PushPacing(pacing.Live() ?? info.Object.Get<TrackPacing>()))
            TrackSystem.Error("Could not find default Pacing!  Make sure to have a TrackPacing Component on the Region Prefab!");
    }

    /// <summary>Gives every piece back and forgets the region.</summary>
    public void Shutdown()
    {
        ResetDelegates();
        CleanupTrack();
        AvailableZones.Clear();
        _activeZone = null;
        Info = null;
        while (Pacing is { } pacing)
        {
            _pacings.RemoveAt(0);
            if (pacing.IsAlive())
                pacing.RemovePacing(this, isTrackShutdown: true);
        }
    }

    public void CleanupTrack()
    {
        // Delete from the oldest piece on: a branch that the runner did not take may still hang on a piece behind him.
        var first = _oldPieces.Count > 0 ? _oldPieces[0] : Root;
        first?.RemoveNextPiecesExcept(-1);
        first?.Delete();
        ClearMelted();
        Root = null;
        _oldPieces.Clear();
        _oldLength = 0;
        LitZone = null;
    }

    /// <summary>Leaves a piece that is no longer part of the track in sight until it has melted into the haze.</summary>
    internal void Melt(TrackPiece piece)
    {
        piece.Look.Melt(Departure);
        _melting.Add(piece);
    }

    void ClearMelted()
    {
        foreach (var piece in _melting)
            piece.Despawn();
        _melting.Clear();
    }

    // The pacing stack

    public bool PushPacing(TrackPacing? pacing)
    {
        if (pacing == null)
        {
            KorvexAssert.Code("Trying to push null pacing!", KorvexAssert.Type.Always);
            return false;
        }
        if (_pacings.Contains(pacing))
        {
            TrackSystem.Error($"Trying push pacing already in the stack! {pacing.Object.Name}");
            return false;
        }
        var before = Pacing;
        before?.PauseActivePacing(this);
        _pacings.Insert(0, pacing);
        pacing.Initialize(this, before);
        TrackSystem.Log($"TrackCreator.PushPacing - new pacing is ({pacing.Object.Name})");
        return true;
    }

    /// <summary>Takes the top pacing off, unless it is the last.</summary>
    public bool PopPacing()
    {
        if (_pacings.Count < 2)
            return false;
        _pacings[0].RemovePacing(this, isTrackShutdown: false);
        _pacings.RemoveAt(0);
        _pacings[0].ResumeActivePacing(this);
        TrackSystem.Log($"TrackCreator.PopPacing - new pacing is ({_pacings[0].Object.Name})");
        return true;
    }

    /// <summary>A run starts.</summary>
    public void OnStartGame() => Pacing?.OnStartGame();

    // The root

    /// <summary>During the listener's call the active zone is still the old one.</summary>
    public void SetRoot(TrackPiece root)
    {
        Root = root;
        _reached = root.Start;
        _onNewRoot(root);
        _activeZone = GetZoneInfo(root.GetZoneID());
    }

    /// <summary>The piece after this one, or the piece itself at the end of the track.</summary>
    public TrackPiece AdvanceToNextPieceAndBuild(TrackPiece piece)
    {
        var next = piece.GetSelectedNextPiece() ?? piece;
        bool moves = next != piece;
        BuildTrack(next, moves ? piece : null);
        if (moves)
            SetRoot(next);
        return next;
    }

    /// <summary>Starts a track with a section, else with the region's own, else with its first piece.</summary>
    public TrackPiece? CreateInitialTrack(TrackSection? section = null)
    {
        section ??= Info?.StartingSection;
        TrackPieceDefinition? first;
        if (section is { Count: > 0 })
            first = GetDefinition(section[0].ID);
        else if (AvailableZones is [{ Definitions: [var plain, ..] }, ..])
        {
            TrackSystem.Warning($"no start section defined! creating root with {plain.DisplayName}");
            (first, section) = (plain, null);
        }
        else
        {
            KorvexAssert.Resource($"Region:({Info?.Name}) has no available zones!", KorvexAssert.Type.Always);
            return null;
        }

        var root = first is null ? null : TrackPiece.InstantiateTrackPiece(first, this);
        if (root is null)
        {
            KorvexAssert.Code("Failed to create track root", KorvexAssert.Type.Always);
            return null;
        }
        root.Start = _reached;
        SetRoot(root);
        root.CreateWorldSpline();
        root.Object.Active = true;
        if (section is { Count: > 1 })
        {
            root.Queue = new(section);
            root.Queue.TakeFirst();
        }
        Attacher.AttachPiecesOverDistance(root, Info!.GrowDistance);
        return root;
    }

    /// <summary>Builds ahead of a new root, drops the branches that were not taken and the track far behind.</summary>
    void BuildTrack(TrackPiece piece, TrackPiece? previous)
    {
        ExtendTrack(piece, Info!.GrowDistance + piece.Length);
        if (previous is null)
            return;
        _oldPieces.Add(previous);
        _oldLength += previous.Length;
        // The other branches of a junction stay until the runner has left the first piece of the one that he took.
        if (previous.PreviousTrackPiece is { NextTrackPieces.Count: > 1 } junction)
            junction.RemoveNextPiecesExcept(junction.NextTrackPieces.IndexOf(previous), melts: true);
        while (_oldPieces.Count > NumOldPieces && _oldLength - _oldPieces[0].Length >= BackCullDistance)
        {
            _oldLength -= _oldPieces[0].Length;
            // Of the straight road nothing is in sight any more, but what stands beside a corner is.
            _oldPieces[0].Delete(melts: _oldPieces[0].Definition.IsTurn);
            _oldPieces.RemoveAt(0);
        }
    }

    /// <summary>Builds on at every open end that lies less than a length ahead.</summary>
    void ExtendTrack(TrackPiece piece, float length)
    {
        if (piece.NextTrackPieces.Count == 0)
        {
            Attacher.AttachPiecesOverDistance(piece, length);
            return;
        }
        for (int i = 0; i < piece.NextTrackPieces.Count; i++)
            if (piece.NextTrackPieces[i] is { } next)
                ExtendTrack(next, length - piece.Length);
    }

    // Looking things up

    public RegionZoneInfo? GetZoneInfo(int zoneID)
    {
        foreach (var zone in AvailableZones)
            if (zone.ID == zoneID)
                return zone;
        return null;
    }

    /// <summary>The zone that the track shall lead to as soon as it can; -1 leaves that to the pacing.</summary>
    public int ForcedZone { get; private set; } = NoZone;

    const int NoZone = -1;

    /// <summary>Ignores a zone that the region does not have.</summary>
    public void ForceZone(int zoneID)
    {
        if (GetZoneInfo(zoneID) is not null)
            ForcedZone = zoneID;
    }

    /// <summary>The track has reached the forced zone.</summary>
    internal void LeaveZoneToPacing() => ForcedZone = NoZone;

    /// <summary>The zone of the root.</summary>
    public RegionZoneInfo? GetActiveZoneInfo() => _activeZone;

    /// <summary>The zone from which others are entered.</summary>
    public RegionZoneInfo? GetBaseZoneInfo() => AvailableZones.Find(z => z.TransitionToZoneSupported);

    public TrackPieceDefinition? GetDefinition(TrackID? id)
    {
        if (id is null)
            return null;
        if (id.RegionID != Info?.ID)
        {
            TrackSystem.Error($"Requesting track piece in unloaded region!  ID: {id}");
            return null;
        }
        foreach (var zone in AvailableZones)
        foreach (var definition in zone.Definitions)
            if (definition.ID.Equals(id))
                return definition;
        return null;
    }
}
