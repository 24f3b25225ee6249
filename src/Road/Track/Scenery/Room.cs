namespace Zephyrine;

/// <summary>What a sight needs around it.</summary>
public enum RoomKind
{
    /// <summary>Level ground beside the road, as high as the road.</summary>
    Ground,

    /// <summary>Open water beside the road. The sight stands at the height of its surface.</summary>
    Water,

    /// <summary>Open air beside the road, over low land or an abyss. The sight hangs there, or stands on long legs.</summary>
    Air,

    /// <summary>Both sides of a straight road, and the way over it.</summary>
    Across,
}

/// <summary>Free room on a piece, where a <see cref="Sight"/> may stand.</summary>
public sealed class Room
{
    public RoomKind Kind;

    /// <summary>Its middle, as high as the ground or water there, or as the road.</summary>
    public Vector3 Place;

    /// <summary>Degrees by which the road has turned there.</summary>
    public float Heading;

    /// <summary>Metres aside and along the road.</summary>
    public float Width,
        Length;
}

/// <summary>The free room on a piece.</summary>
public sealed class RoomList : Component
{
    public List<Room> All = [];
}
