namespace Zephyrine;

/// <summary>A star of light behind something precious: drawn from triangles, it has clean edges at every size.</summary>
public sealed class Rays : Widget
{
    const int Count = 12;

    /// <summary>Shares of the radius: where two rays part, and how near the line of an edge passes by the middle.</summary>
    const float Notch = 0.42f,
        Nearness = 0.18f;

    /// <summary>Units over which an edge melts into what is behind it.</summary>
    const float Soft = 2;

    /// <summary>Points and notches in turn, on a star with the radius 1.</summary>
    static readonly Vector2[] _rim =
    [
        .. Enumerable
            .Range(0, 2 * Count)
            .Select(static i =>
            {
                var (sin, cos) = MathF.SinCos(MathF.PI * i / Count);
                return new Vector2(sin, cos) * (i % 2 == 0 ? 1 : Notch);
            }),
    ];

    public static SceneObject Create(SceneObject parent, Frame frame, Color? tint = null, string name = "Rays")
    {
        var node = Kit.Node(parent, name, frame);
        node.Add(new Rays { Tint = Color.Hex("FFE08A78") * (tint ?? Color.White), CatchesTouches = false });
        return node;
    }

    protected override void Paint(Sheet sheet)
    {
        var middle = Box.Middle;
        float radius = MathF.Min(Box.Width, Box.Height) * 0.48f,
            // All edges pass the middle equally near, so a larger star runs beside all of them.
            outside = radius + Soft / Nearness;
        Vector4 light = Tint,
            gone = Tint.Fade(0);
        Span<SheetCorner> part = stackalloc SheetCorner[4];
        for (int i = 0; i < _rim.Length; i += 2)
        {
            Vector2 before = _rim[i > 0 ? i - 1 : ^1],
                point = _rim[i],
                after = _rim[i + 1];
            Put(part, (default, radius, light), (before, radius, light), (point, radius, light), (after, radius, light));
            Put(part, (before, radius, light), (before, outside, gone), (point, outside, gone), (point, radius, light));
            Put(part, (point, radius, light), (point, outside, gone), (after, outside, gone), (after, radius, light));
        }

        void Put(Span<SheetCorner> part, params ReadOnlySpan<(Vector2 Way, float Radius, Vector4 Color)> corners)
        {
            for (int i = 0; i < part.Length; i++)
                part[i] = new(middle + corners[i].Way * corners[i].Radius, default, corners[i].Color, 0);
            sheet.Add(null, part);
        }
    }
}
