namespace Zephyrine;

/// <summary>What was authored on the template of a track piece: its paths, what is drawn, and what moves or happens on it.</summary>
public sealed class TrackPieceInfo : Component
{
    /// <summary>The ground that coins are dropped onto and that slides follow.</summary>
    public MeshCollider? TieToGroundCollider;

    /// <summary>Metres from the piece's beginning up to the surface of the water, usually below 0.</summary>
    public float WaterLevel = float.NegativeInfinity;

    /// <summary>How the runner dies on this piece; wins over the definition's.</summary>
    public DeathTypes DeathType = DeathTypes.None;
    public bool DeathShakeCamera;
    public List<MeshRenderer> Renderers = [];

    /// <summary>The renderers that projected shadows fall on; without any, all do.</summary>
    public List<MeshRenderer> ProjectedShadowRenderers = [];
    public List<TrackPieceTrigger> Triggers = [];

    /// <summary>Shown only while the runner is invincible.</summary>
    public List<SceneObject> InvincibleObjects = [],
        InvincibleEffects = [];
    public List<SceneObject> MediumQualityObjects = [],
        HighQualityObjects = [];
    public TrackEvent? EnterZoneEvent;

    /// <summary>Path 0 is the main path, 1 the alternate one.</summary>
    public List<PathInfo> Paths = [];

    /// <summary>A way over the piece: it starts at the piece's origin and runs along its -z axis.</summary>
    public sealed class PathInfo
    {
        public List<Vector3> SourcePath = [];

        /// <summary>The length that all distances along the track use.</summary>
        public float EstimatedPathLength;

        /// <summary>Degrees by which the next piece is turned; a right turn is +90.</summary>
        public float SourceLastYRot;

        /// <summary>The smoothed path that the runner follows; it ends where the source path ends.</summary>
        public List<Vector3> GeneratedPath = [];
    }

    /// <summary>What comes to stand on the piece is drawn, and set off, with it.</summary>
    internal void Join(TrackPieceInfo guest)
    {
        Renderers.AddRange(guest.Renderers);
        Triggers.AddRange(guest.Triggers);
        MediumQualityObjects.AddRange(guest.MediumQualityObjects);
        HighQualityObjects.AddRange(guest.HighQualityObjects);
    }

    /// <summary>Keeps places for a guest, so that its coming makes no garbage.</summary>
    internal void ExpectGuest(int parts)
    {
        Renderers.EnsureCapacity(Renderers.Count + parts);
        Triggers.EnsureCapacity(Triggers.Count + parts);
        MediumQualityObjects.EnsureCapacity(MediumQualityObjects.Count + parts);
        HighQualityObjects.EnsureCapacity(HighQualityObjects.Count + parts);
    }

    /// <summary>The last guest goes first.</summary>
    internal void Part(TrackPieceInfo guest)
    {
        DropLast(Renderers, guest.Renderers.Count);
        DropLast(Triggers, guest.Triggers.Count);
        DropLast(MediumQualityObjects, guest.MediumQualityObjects.Count);
        DropLast(HighQualityObjects, guest.HighQualityObjects.Count);
    }

    static void DropLast<T>(List<T> from, int count) => from.RemoveRange(from.Count - count, count);

    public List<MeshRenderer> GetRenderersForProjectedShadows() =>
        ProjectedShadowRenderers.Count > 0 ? ProjectedShadowRenderers : Renderers;
}
