namespace Zephyrine;

/// <summary>A flat outline on the ground, in the classic game's measure: where one can stand, or what one runs into.</summary>
public sealed class ZP1_Region2D : Component
{
    /// <summary>Corners in order, relative to the object.</summary>
    public List<Vector2> Points = [];

    /// <summary>How high the feet must be to clear it.</summary>
    public float Height;

    public bool IsPointInside(Vector2 point) => Contains(Points, point - Middle);

    /// <summary>Whether a step from one point to another meets the outline or stays within it.</summary>
    public bool DoesLineSegementIntersect(Vector2 from, Vector2 to)
    {
        (from, to) = (from - Middle, to - Middle);
        for (int i = 0; i < Points.Count; i++)
            if (Cross(from, to, Points[i], Points[(i + 1) % Points.Count]))
                return true;
        return Contains(Points, from);
    }

    Vector2 Middle
    {
        get
        {
            var at = Object.Position * ZP1_MovingObject.UnitsPerMetre;
            return new(at.X, at.Z);
        }
    }

    static bool Contains(List<Vector2> outline, Vector2 point)
    {
        bool inside = false;
        if (outline.Count < 3)
            return false;
        for (int i = 0, before = outline.Count - 1; i < outline.Count; before = i++)
        {
            Vector2 a = outline[i],
                b = outline[before];
            if (a.Y < point.Y != b.Y < point.Y && a.X + (point.Y - a.Y) / (b.Y - a.Y) * (b.X - a.X) < point.X)
                inside = !inside;
        }
        return inside;
    }

    static bool Cross(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        if (a == b || c == d)
            return false;
        return Side(a, b, c) * Side(a, b, d) <= 0 && Side(c, d, a) * Side(c, d, b) <= 0 && (Side(a, b, c) != 0 || Side(a, b, d) != 0);

        static float Side(Vector2 from, Vector2 to, Vector2 point) =>
            (to.X - from.X) * (point.Y - from.Y) - (to.Y - from.Y) * (point.X - from.X);
    }
}
