namespace Zephyrine;

/// <summary>
/// Something to remember beside the road, such as a ship in the ice. It belongs to no piece: <see cref="Sights"/> chooses where it stands.
/// </summary>
public sealed class Sight : Component
{
    public SiteKind Kind;

    /// <summary>Metres that it takes aside and along the road, on either side of it.</summary>
    public float Width,
        Length;

    /// <summary>Degrees by which its front is turned from the coming runner to the road.</summary>
    public float Turn;

    /// <summary>So rare that players tell their friends.</summary>
    public bool IsRare;

    [Live]
    internal int Zone { get; set; }

    /// <summary>Metres of track at which it has stood last.</summary>
    [Live]
    internal float LastStood { get; set; }
    internal TrackPieceInfo Info { get; private set; } = null!;

    /// <summary>The pair of materials of each of its renderers.</summary>
    internal TrackMaterialPair?[] Materials { get; private set; } = [];

    internal void Settle(TrackCreator creator)
    {
        Info = Object.Get<TrackPieceInfo>()!;
        Materials = [.. Info.Renderers.Select(creator.FindSharedMaterialForZone)];
    }

    public bool Fits(Site site) => Kind == site.Kind && Width <= site.Width && Length <= site.Length;

    /// <summary>How it looks from a site. Pieces run along -z: what lies on their right has a negative x.</summary>
    public Quaternion FacingFrom(Site site) => Space.FromAngles(0, site.Heading - MathF.Sign(site.Place.X) * Turn, 0);
}

/// <summary>The templates of all sights of a zone.</summary>
public sealed class SightList : Component
{
    public List<SceneObject> All = [];
}
