/*
 * Keeps only two corners and derives the rest from them; cutting boxes that do not meet yields a
 * Max below Min, which IsEmpty reports.
 */
namespace Engine;

/// <summary>An upright rectangle, y up.</summary>
public readonly record struct Box(Vector2 Min, Vector2 Max)
{
    public static readonly Box Everywhere = new(new(float.MinValue), new(float.MaxValue));

    public Box(float left, float bottom, float right, float top)
        : this(new(left, bottom), new(right, top)) { }

    public Vector2 Size => Max - Min;
    public float Width => Max.X - Min.X;
    public float Height => Max.Y - Min.Y;
    public Vector2 Middle => (Min + Max) / 2;
    public bool IsEmpty => Max.X <= Min.X || Max.Y <= Min.Y;

    /// <summary>
    /// The left and lower edges count, the right and upper ones do not, so a point on the seam of
    /// two adjoining boxes is in only one.
    /// </summary>
    public bool Holds(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X < Max.X && point.Y < Max.Y;

    public bool Holds(Box other) => other.Min.X >= Min.X && other.Min.Y >= Min.Y && other.Max.X <= Max.X && other.Max.Y <= Max.Y;

    /// <summary>What both have in common.</summary>
    public Box Cut(Box other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    /// <summary>The point at a share of the way across and up.</summary>
    public Vector2 At(Vector2 share) => Min + Size * share;

    /// <summary>
    /// Scales about the origin, not the middle: 1 to 3 times 2 becomes 2 to 6.
    /// </summary>
    public Box Times(float scale) => new(Min * scale, Max * scale);

    public Box Shrink(float left, float bottom, float right, float top) =>
        new(Min + new Vector2(left, bottom), Max - new Vector2(right, top));
}
