namespace Zephyrine;

/// <summary>How two flat shapes lie to each other.</summary>
public enum Intersection
{
    None,

    /// <summary>A point lies on a line, or on a corner.</summary>
    Tangent,
    Intersection,

    /// <summary>The first shape lies inside the other, and touches no edge.</summary>
    Containment,
}

/// <summary>Points, lines and polygons on the ground. A polygon is the row of its corners; the last one is linked with the first.</summary>
public static class ZP1_Geometry
{
    /// <summary>Square of the distance within which two points are one.</summary>
    const float Same = 1e-10f;

    public static Intersection IntersectionOf(Vector2 point, (Vector2 P1, Vector2 P2) line)
    {
        var (a, b) = line;
        var (low, high) = (Vector2.Min(a, b), Vector2.Max(a, b));
        bool isOn =
            point.X >= low.X
            && point.X <= high.X
            && point.Y >= low.Y
            && point.Y <= high.Y
            && (a.X == b.X || a.Y - point.Y == (a.X - point.X) * (b.Y - a.Y) / (b.X - a.X));
        return isOn ? Intersection.Tangent : Intersection.None;
    }

    /// <summary>Lines that share an end meet there; one without a length meets nothing.</summary>
    public static Intersection IntersectionOf((Vector2 P1, Vector2 P2) one, (Vector2 P1, Vector2 P2) other)
    {
        if (one.P1 == one.P2 || other.P1 == other.P2)
            return Intersection.None;
        if (one.P1 == other.P1 || one.P2 == other.P1 || one.P1 == other.P2 || one.P2 == other.P2)
            return Intersection.Intersection;
        float length = Vector2.Distance(one.P1, one.P2);
        Vector2 way = (one.P2 - one.P1) / length,
            from = other.P1 - one.P1,
            to = other.P2 - one.P1;
        // How far the ends of the other line lie to the side of this one.
        float near = from.Y * way.X - from.X * way.Y,
            far = to.Y * way.X - to.X * way.Y;
        if (near < 0 == far < 0)
            return Intersection.None;
        float end = Vector2.Dot(to, way),
            crossing = end + far * (Vector2.Dot(from, way) - end) / (far - near);
        return crossing >= 0 && crossing <= length ? Intersection.Intersection : Intersection.None;
    }

    public static Intersection IntersectionOf(Vector2 point, ReadOnlySpan<Vector2> polygon)
    {
        if (polygon.Length < 3)
            return polygon.Length == 0 ? Intersection.None : IntersectionOf(point, (polygon[0], polygon[^1]));
        bool isInside = false;
        var before = polygon[^1];
        foreach (var corner in polygon)
        {
            if (Vector2.DistanceSquared(point, corner) < Same)
                return Intersection.Tangent;
            if (before.Y < point.Y != corner.Y < point.Y)
                isInside ^= point.X <= before.X + (point.Y - before.Y) * (corner.X - before.X) / (corner.Y - before.Y);
            before = corner;
        }
        return isInside ? Intersection.Containment : Intersection.None;
    }

    public static Intersection IntersectionOf((Vector2 P1, Vector2 P2) line, ReadOnlySpan<Vector2> polygon)
    {
        if (polygon.Length == 1)
            return IntersectionOf(polygon[0], line);
        for (int i = 0; i < polygon.Length; i++)
            if (IntersectionOf(line, (polygon[i], polygon[(i + 1) % polygon.Length])) == Intersection.Intersection)
                return Intersection.Intersection;
        return IntersectionOf(line.P1, polygon);
    }
}
