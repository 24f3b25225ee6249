namespace Engine;

/// <summary>
/// How a rectangle stands in its parent's: two anchors as shares of the parent, and what it is moved by and grows beyond
/// them. Where both anchors meet, <paramref name="Growth"/> is the whole size.
/// </summary>
/// <param name="Pivot">The point, as a share of the rectangle itself, that is placed, turned and scaled about.</param>
public readonly record struct Frame(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Growth)
{
    public static readonly Vector2 Middle = new(0.5f),
        Top = new(0.5f, 1),
        Bottom = new(0.5f, 0),
        Left = new(0, 0.5f),
        Right = new(1, 0.5f),
        TopLeft = new(0, 1),
        TopRight = new(1, 1),
        BottomLeft = new(0, 0),
        BottomRight = new(1, 0);

    /// <summary>A rectangle of a fixed size that hangs on the same point of its parent and of itself.</summary>
    public static Frame At(Vector2 point, float x, float y, float width, float height) =>
        new(point, point, point, new(x, y), new(width, height));

    /// <summary>A rectangle of a fixed size in the middle of its parent; without a height it is square.</summary>
    public static Frame Sized(float width, float? height = null) => At(Middle, 0, 0, width, height ?? width);

    /// <summary>Fills the parent up to these distances from its edges.</summary>
    public static Frame Fill(float left = 0, float bottom = 0, float right = 0, float top = 0) =>
        new(Vector2.Zero, Vector2.One, Middle, new((left - right) / 2, (bottom - top) / 2), new(-left - right, -bottom - top));

    /// <summary>As wide as the parent, with a fixed height, at its upper edge.</summary>
    public static Frame Above(float height, float y = 0, float side = 0) => new(TopLeft, TopRight, Top, new(0, y), new(-2 * side, height));

    /// <summary>As wide as the parent, with a fixed height, at its lower edge.</summary>
    public static Frame Below(float height, float y = 0, float side = 0) =>
        new(BottomLeft, BottomRight, Bottom, new(0, y), new(-2 * side, height));

    /// <summary>Of a fixed width in the middle of the parent, up to these distances from its lower and upper edge.</summary>
    public static Frame Column(float width, float bottom = 0, float top = 0) =>
        new(Bottom, Top, Middle, new(0, (bottom - top) / 2), new(width, -bottom - top));
}
