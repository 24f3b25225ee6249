namespace Zephyrine;

/// <summary>The side of the runner on which a ghost runs.</summary>
public enum MiragePlayerDirection
{
    Right,
    Left,
}

/// <summary>A ghost of the runner at its side. It takes over the pose of every bone, so it does whatever the runner does.</summary>
[Order(50)]
public sealed class MirageRunner : Component
{
    /// <summary>Metres aside in narrow zones that the settings do not name.</summary>
    const float DefaultMiragePlayerShorterDist = 0.3f;

    /// <summary>
    /// When the runner leans this far to the ghost's side, the ghost slips into him, and is hidden once it is this many metres from him.
    /// </summary>
    const float HidingLean = 0.5f,
        Hidden = 0.15f;

    /// <summary>Share of its way to its place that it makes each tick.</summary>
    const float GlideShare = 0.12f;

    List<(SceneObject From, SceneObject To)> _bones = [];
    PotionSetConfigAdditionalData_Mirage _settings = null!;
    ZPRunnerPawn _runner = null!;
    List<MeshRenderer> _renderers = [];
    float _side;

    public Vector3 CoinCollectionPos => _runner.PositionForCoinCollection + Object.Position - _runner.Body.FeetPosition;

    public static MirageRunner Create(
        ZPRunnerPawn runner,
        SceneObject model,
        SceneObject template,
        MiragePlayerDirection direction,
        PotionSetConfigAdditionalData_Mirage settings
    )
    {
        var copy = SceneObject.Instantiate(template, runner.Object);
        copy.Name = direction.ToString();
        List<(SceneObject, SceneObject)> bones = [];
        Pair(model, copy, bones);
        // The ghost copies the pose of the runner's bones: components that move its own bones must go.
        foreach (var component in copy.AllBelow<Component>(inactive: true))
            if (component is not MeshRenderer)
                component.Destroy();
        var ghost = copy.Add<MirageRunner>();
        ghost._runner = runner;
        ghost._settings = settings;
        ghost._bones = bones;
        ghost._side = direction == MiragePlayerDirection.Right ? 1 : -1;
        ghost._renderers = copy.AllBelow<MeshRenderer>(inactive: true);
        var glow = Resources.Load<Material>("Materials/Mirage");
        foreach (var renderer in ghost._renderers)
            (renderer.SharedMaterial, renderer.CastsShadow) = (glow ?? renderer.SharedMaterial, false);
        ghost.Pose();
        Flourish.Show("Poof", copy.Position, carrier: copy);
        return ghost;
    }

    /// <summary>
    /// Pairs each bone of the runner with the ghost's. Hats and pets hang behind the model's own parts and are copied for the ghost;
    /// effects and vehicles are not.
    /// </summary>
    static void Pair(SceneObject from, SceneObject to, List<(SceneObject, SceneObject)> bones)
    {
        int own = to.Children.Count;
        for (int i = 0; i < from.Children.Count; i++)
        {
            var child = from.Children[i];
            bool isWorn =
                child.Below<MeshRenderer>() is not null && child.Below<ParticleSystem>() is null && child.Below<ZPVehicle>() is null;
            if (i >= own && !isWorn)
                continue;
            var twin = i < own ? to.Children[i] : SceneObject.Instantiate(child, to);
            bones.Add((child, twin));
            Pair(child, twin, bones);
        }
    }

    /// <summary>On the open road the ghosts run farther aside than in narrow zones.</summary>
    public float GetDistanceOffsetFromMainPlayer() =>
        _runner.CurrentTrackPiece is { } piece && _runner.TrackMgr.GetZoneInfo(piece.GetZoneID()) is { } zone
            ? GetDistanceInZone(zone)
            : _settings.MirageFarerDistance;

    /// <summary>
    /// Metres between runner and ghost in a zone. Without a setting, paths and rails count as narrow; on slides there is room, and a near
    /// ghost would be hidden.
    /// </summary>
    float GetDistanceInZone(RegionZoneInfo zone)
    {
        int region = _runner.TheGame.Stage.GameRegionID;
        foreach (var own in _settings._Mirage_DistanceInfo)
            if (own._RegionID == region && own._ZoneIds.Count > 0)
                return own._ZoneIds.Contains(zone.ID) ? own._Distance : _settings.MirageFarerDistance;
        return !zone.TransitionToZoneSupported && zone.Gameplay is ZPGameRunnerGameplay.Run or ZPGameRunnerGameplay.Ride
            ? DefaultMiragePlayerShorterDist
            : _settings.MirageFarerDistance;
    }

    protected override void LateUpdate() => Pose();

    void Pose()
    {
        if (_runner.ModelObject.Live() is not { } model)
            return;
        bool hides = _runner.PlayerXOffset * _side > HidingLean;
        float aside = hides ? 0 : _side * GetDistanceOffsetFromMainPlayer();
        var wanted = model.LocalPosition + Vector3.Transform(new(aside, 0, 0), model.LocalRotation);
        Object.LocalPosition += (wanted - Object.LocalPosition) * GlideShare;
        (Object.LocalRotation, Object.LocalScale) = (model.LocalRotation, model.LocalScale);
        foreach (var (from, to) in _bones)
            if (from.IsAlive())
            {
                to.LocalPosition = from.LocalPosition;
                to.LocalRotation = from.LocalRotation;
                to.LocalScale = from.LocalScale;
            }
        // The runner's model is hidden when he has sunk into water or clouds: the ghosts are hidden with it.
        bool shows =
            !(hides && Vector3.Distance(Object.LocalPosition, wanted) < Hidden)
            && _runner.ModelRenderers.Exists(static part => part.IsEnabled);
        foreach (var renderer in _renderers)
            renderer.IsEnabled = shows;
    }

    public void Vanish()
    {
        if (IsDestroyed)
            return;
        Flourish.Show("Poof", Object.Position);
        AudioManager.Instance?.Play(Noise.vanish);
        Object.Destroy();
    }
}
