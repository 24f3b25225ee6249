using System.Runtime.InteropServices;

namespace Zephyrine;

/// <summary>A flat outline on the ground, in the classic game's units: an area to stand on, or an obstacle.</summary>
public sealed class ZP1_Region2D : Component
{
    /// <summary>Corners in order, relative to the object.</summary>
    public List<Vector2> Points = [];

    /// <summary>How high the runner's feet must be to clear it.</summary>
    public float Height;

    public bool IsPointInside(Vector2 point) => ZP1_Geometry.IntersectionOf(point - Middle, Outline) != Intersection.None;

    /// <summary>Whether a step from one point to another meets the outline or stays within it.</summary>
    public bool DoesLineSegementIntersect(Vector2 from, Vector2 to) =>
        ZP1_Geometry.IntersectionOf((from - Middle, to - Middle), Outline) >= Intersection.Intersection;

    ReadOnlySpan<Vector2> Outline => CollectionsMarshal.AsSpan(Points);

    Vector2 Middle => ZP1_MovingObject.Flat(Object.Position * ZP1_MovingObject.UnitsPerMetre);
}
