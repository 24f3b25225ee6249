namespace Zephyrine;

/// <summary>
/// Something to remember beside the road, such as a ship in the ice. It belongs to no piece: <see cref="Sights"/> chooses where it stands.
/// </summary>
public sealed class Sight : Component
{
    public RoomKind Kind;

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

    public bool Fits(Room room) => Kind == room.Kind && Width <= room.Width && Length <= room.Length;

    /// <summary>
    /// Stands at the edge of a room towards the road, in the frame of the piece; what stands across the road begins where the piece does.
    /// Pieces run along -z: what lies on their right has a negative x.
    /// </summary>
    public void StandOn(Room room)
    {
        if (Kind == RoomKind.Across)
        {
            (Object.LocalPosition, Object.LocalRotation) = (room.Place with { Z = 0 }, Quaternion.Identity);
            return;
        }
        int side = MathF.Sign(room.Place.X);
        var nearer = new Vector3(side * (Width - room.Width) / 2, 0, 0);
        Object.LocalPosition = room.Place + Vector3.Transform(nearer, Space.FromAngles(0, room.Heading, 0));
        Object.LocalRotation = Space.FromAngles(0, room.Heading - side * Turn, 0);
    }
}

/// <summary>The templates of all sights of a zone.</summary>
public sealed class SightList : Component
{
    public List<SceneObject> All = [];
}
