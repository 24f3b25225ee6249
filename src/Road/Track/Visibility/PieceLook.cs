namespace Zephyrine;

/// <summary>How a piece is drawn: shown or hidden, solid near the runner and fading in far away.</summary>
public sealed class PieceLook
{
    readonly TrackPiece _piece;
    readonly TrackPieceInfo _info;

    /// <summary>The pair of materials of each renderer; null where the material never fades.</summary>
    readonly List<TrackMaterialPair?> _materials;
    bool? _isShown,
        _isFilled,
        _isOpaque;
    bool _arrives;

    public PieceLook(TrackPiece piece, TrackCreator creator)
    {
        (_piece, _info) = (piece, piece.PieceInfo);
        if (creator.Info?.TrackInvincibleMaterial is { } light)
            foreach (var item in _info.InvincibleObjects)
                if (item.Get<MeshRenderer>() is { } road)
                    road.SharedMaterial = light;
        _materials = [.. _info.Renderers.Select(creator.FindSharedMaterialForZone)];
        KorvexAssert.Resource(
            _info.Renderers.Distinct().Count() == _info.Renderers.Count,
            $"Track piece has the same Renderer listed more than once in Track Piece Renderers! Piece: {piece.Object.Name}",
            KorvexAssert.Type.Always
        );
    }

    public bool IsShown => _isShown ?? false;

    /// <summary>Sights will come and go.</summary>
    internal void ExpectSights()
    {
        // The liveliest flock of birds has so many parts.
        const int parts = 24;
        _info.ExpectGuest(parts);
        _materials.EnsureCapacity(_materials.Count + parts);
    }

    internal void Join(Sight sight)
    {
        _info.Join(sight.Info);
        _materials.AddRange(sight.Materials);
    }

    internal void Part(Sight sight)
    {
        _info.Part(sight.Info);
        _materials.RemoveRange(_info.Renderers.Count, sight.Materials.Length);
    }

    /// <summary>Makes the next call set everything, whatever the piece showed before.</summary>
    internal void Reset() => (_isShown, _isFilled, _arrives) = (null, null, false);

    public void SetRendering(bool enable)
    {
        var creator = _piece.Creator!;
        bool filled = enable && creator.ShouldDrawInvincibleFill();
        if (_isShown == enable && _isFilled == filled)
            return;
        // The first road of a run is there at once. What grows at the far end is hazy anyway, and must not start the haze that nearer pieces
        // share.
        bool comes = _isShown == false || _isShown is null && creator.Root?.PreviousTrackPiece is not null;
        _arrives = enable && (_arrives || comes && IsWithin(creator.Info!.CullDistance - 2, _piece.Object.Position));
        (_isShown, _isFilled) = (enable, filled);
        if (_arrives)
            creator.Arrival.Begin();
        if (enable)
            SetMaterials(opaque: false);
        _piece.Object.Active = enable;
        _piece.Items.SetVisibility(enable);
        if (!enable)
            return;

        Switch(_info.InvincibleObjects, filled);
        Switch(_info.InvincibleEffects, filled);
        var quality = ZPQualitySettingsManager.TrackPieceQualityObjects;
        Switch(_info.MediumQualityObjects, quality >= ZPQualitySettings.TrackPieceQuality.Medium);
        Switch(_info.HighQualityObjects, quality >= ZPQualitySettings.TrackPieceQuality.High);
        if (creator.Info is { DistanceTriggers: true })
            _piece.InitializeTriggers();
    }

    /// <summary>Once a frame: a piece that has come near turns solid.</summary>
    public void Update()
    {
        var creator = _piece.Creator!;
        if (creator.Info is not { } region || _piece.Length >= region.CullDistance)
            return;
        var end = _piece.GetMainPath() is { Length: > 1 } path ? path[^1] : _piece.Object.Position;
        bool arrives = _arrives && creator.Arrival.IsUnderWay,
            opaque = creator.GetReferenceTrackPiece() == _piece || !arrives && IsWithin(region.FullyOpaqueDistance, end);
        if (opaque == _isOpaque && arrives == _arrives)
            return;
        _arrives = arrives;
        SetMaterials(opaque);
    }

    bool IsWithin(float metres, Vector3 place) =>
        Vector3.DistanceSquared(_piece.Creator!.GetVisualReferencePoint(), place) < metres * metres;

    void SetMaterials(bool opaque)
    {
        _isOpaque = opaque;
        bool solid = opaque || TrackSystem.Instance!.ForceOpaque;
        for (int i = 0; i < _materials.Count; i++)
            if (_materials[i] is { } pair && _info.Renderers[i].IsAlive())
                _info.Renderers[i].SharedMaterial =
                    solid ? pair.Opaque
                    : _arrives && pair.Alpha is { } fading ? _piece.Creator!.Arrival.Of(fading)
                    : pair.Alpha;
    }

    internal void Melt(TrackHaze haze)
    {
        haze.Begin();
        for (int i = 0; i < _materials.Count; i++)
            if (_materials[i] is { Alpha: { } fading } && _info.Renderers[i].IsAlive())
                _info.Renderers[i].SharedMaterial = haze.Of(fading);
    }

    static void Switch(List<SceneObject> objects, bool on)
    {
        foreach (var item in objects)
            if (item.IsAlive())
                item.Active = on;
    }
}
