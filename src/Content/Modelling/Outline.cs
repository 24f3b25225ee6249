/*
 * Works on closed rings of corners, in which the last is followed by the first. Area and Triangles
 * rest on the sign of Cross, and Inset on the left side of each edge being the inner one, so all
 * depend on the direction of the ring.
 */
namespace Content;

/// <summary>Flat outlines, counter-clockwise: their area, a narrower one inside, and the triangles that fill them.</summary>
static class Outline
{
    /// <summary>
    /// Sums the cross products of neighbouring corners, which are twice the area: the unit square
    /// gives 2 / 2 = 1, and -1 if it runs clockwise.
    /// </summary>
    public static float Area(ReadOnlySpan<Vector2> outline)
    {
        float sum = 0;
        for (int i = 0; i < outline.Length; i++)
            sum += Cross(outline[i], outline[(i + 1) % outline.Length]);
        return sum / 2;
    }

    public static Vector2[] Inset(Vector2[] outline, float by)
    {
        var inner = new Vector2[outline.Length];
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 into = Unit(outline[i] - outline[(i + outline.Length - 1) % outline.Length]),
                on = Unit(outline[(i + 1) % outline.Length] - outline[i]);
            // Both edges turned a quarter left, thus pointing inward. At a right angle their dot
            // product is 0, so the corner (0, 0) of a square inset by 0.1 moves to (0.1, 0.1).
            Vector2 a = new(-into.Y, into.X),
                b = new(-on.Y, on.X);
            // At a sharp corner the meeting point runs away: hold it back.
            inner[i] = outline[i] + (a + b) * (by / MathF.Max(0.35f, 1 + Vector2.Dot(a, b)));
        }
        return inner;

        static Vector2 Unit(Vector2 way) => way / MathF.Max(1e-6f, way.Length());
    }

    /// <summary>Cuts off one free corner after the other.</summary>
    public static IEnumerable<(int A, int B, int C)> Triangles(Vector2[] outline)
    {
        // Indices into the outline that are still uncut; it needs three at least. Being an
        // iterator, it throws only while the triangles are being read.
        var rest = Enumerable.Range(0, outline.Length).ToList();
        while (rest.Count > 3)
        {
            int ear = Enumerable.Range(0, rest.Count).FirstOrDefault(IsFree, -1);
            if (ear < 0)
                throw new ArgumentException("an outline crosses itself");
            yield return (rest[(ear + rest.Count - 1) % rest.Count], rest[ear], rest[(ear + 1) % rest.Count]);
            rest.RemoveAt(ear);
        }
        yield return (rest[0], rest[1], rest[2]);

        bool IsFree(int i)
        {
            int before = rest[(i + rest.Count - 1) % rest.Count],
                after = rest[(i + 1) % rest.Count];
            Vector2 a = outline[before],
                b = outline[rest[i]],
                c = outline[after];
            // A hollow or straight corner cannot be cut off.
            if (Cross(b - a, c - b) <= 0)
                return false;
            return !rest.Exists(k =>
                k != before
                && k != rest[i]
                && k != after
                && Cross(b - a, outline[k] - a) >= 0
                && Cross(c - b, outline[k] - b) >= 0
                && Cross(a - c, outline[k] - c) >= 0
            );
        }
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
