/*
 * Draws shapes on a Skia canvas for icons, plates and meters. Static methods such as Box, Star and
 * Path build shapes, and Union, Without, Turn and Move make new ones from them; the instance
 * methods paint the result. Solid calls Rim for shadow and outline and then Fill for the colours.
 * The canvas comes from the caller: a method that moves, clips or scales it saves its state first
 * and restores it after, so painters can follow one another.
 */
using SkiaSharp;

namespace Content;

/// <summary>
/// Paints the interface's icons in one manner: dark outline, colours from light above to dark below, a bright upper edge
/// and a short shadow. An icon reaches from -50 to 50 both ways, y down.
/// </summary>
sealed class Brush(SKCanvas canvas)
{
    public const string Ink = "3E1F0C",
        Cream = "FFF3CF",
        Sand = "F2C873";
    const float Outline = 4.5f,
        Edge = 3;

    public SKCanvas Canvas => canvas;

    /// <summary>A raised shape; several parts share one outline.</summary>
    public void Solid(SKPath shape, string upper, string lower, float outline = Outline, string ink = Ink)
    {
        // Half of the rim's stroke lies inside the shape, so the rim comes first and the fill
        // covers that half.
        Rim(shape, outline, ink);
        Fill(shape, upper, lower);
    }

    /// <summary>The shape in its colours, without an outline of its own.</summary>
    public void Fill(SKPath shape, string upper, string lower)
    {
        // The colours run from the shape's own top to its own bottom: parts joined by Union share
        // one run, parts filled one by one each get the whole of it.
        var bounds = shape.TightBounds;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(
                new(0, bounds.Top),
                new(0, bounds.Bottom),
                [Of(upper), Of(lower)],
                SKShaderTileMode.Clamp
            ),
        };
        canvas.DrawPath(shape, paint);
        // The light line is 3 wide and moved down by 1.8. At the top it covers 0.3 to 3.3 below
        // the edge; at the bottom it lies 0.3 to 3.3 outside, where the clip removes it.
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        // An outline moved down shows inside the upper edge only, and the other way round.
        Moved(shape, Edge * 0.6f, "FFFFFF88", Edge);
        Moved(shape, -Edge * 0.6f, "2A100430", Edge);
        canvas.Restore();
    }

    /// <summary>Outline and shadow, under what is painted next.</summary>
    public void Rim(SKPath shape, float outline = Outline, string ink = Ink)
    {
        // A stroke has its middle on the edge, so an outline of 4.5 needs a stroke of 9 to show
        // 4.5 outside.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = outline * 2,
            StrokeJoin = SKStrokeJoin.Round,
        };
        paint.Color = Of("1A0A0455");
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.2f);
        canvas.Save();
        canvas.Translate(0, 3);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
        // The paint serves twice; with the shadow's blur still on it, the outline would come out
        // soft.
        paint.MaskFilter = null;
        paint.Color = Of(ink);
        canvas.DrawPath(shape, paint);
    }

    public void Flat(SKPath shape, string color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Of(color) };
        canvas.DrawPath(shape, paint);
    }

    public void Line(SKPath way, string color, float width)
    {
        using var paint = Pen(color, width);
        canvas.DrawPath(way, paint);
    }

    /// <summary>The outline of a line drawn that thick, as a shape of its own.</summary>
    public static SKPath Thick(SKPath way, float width)
    {
        // Only the pen's width, ends and joins count here, not its colour. Union then merges
        // overlaps, which Rim would otherwise trace as lines inside the shape.
        using var pen = Pen(Ink, width);
        return Union(pen.GetFillPath(way)!);
    }

    public static SKPath Path(string drawing) => SKPath.ParseSvgPathData(drawing) ?? throw new FormatException($"'{drawing}' is no path");

    public static SKPath Disc(float x, float y, float radius) => Oval(x, y, radius, radius);

    public static SKPath Oval(float x, float y, float across, float down)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(new(x - across, y - down, x + across, y + down));
        return builder.Detach();
    }

    public static SKPath Box(float left, float top, float right, float bottom, float corner = 4)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(new SKRoundRect(new(left, top, right, bottom), corner));
        return builder.Detach();
    }

    public static SKPath Star(float x, float y, float outer, float inner, int rays = 5)
    {
        using var builder = new SKPathBuilder();
        var points = new SKPoint[rays * 2];
        for (int i = 0; i < points.Length; i++)
        {
            // Points alternate between the outer and the inner radius. Angle 0 is straight up, as
            // y runs down: with 5 rays there are 10 points, 36 degrees apart.
            var (sin, cos) = MathF.SinCos(MathF.PI * i / rays);
            float radius = i % 2 == 0 ? outer : inner;
            points[i] = new(x + sin * radius, y - cos * radius);
        }
        builder.AddPoly(points, true);
        return builder.Detach();
    }

    public static SKPath Union(params ReadOnlySpan<SKPath> parts)
    {
        var whole = new SKPath();
        foreach (var part in parts)
            whole = whole.Op(part, SKPathOp.Union)!;
        return whole;
    }

    public static SKPath Without(SKPath shape, SKPath hole) => shape.Op(hole, SKPathOp.Difference)!;

    public static SKPath Turn(SKPath shape, float degrees, float x = 0, float y = 0) =>
        Changed(shape, SKMatrix.CreateRotationDegrees(degrees, x, y));

    public static SKPath Move(SKPath shape, float x, float y) => Changed(shape, SKMatrix.CreateTranslation(x, y));

    public static SKPath Mirror(SKPath shape) => Changed(shape, SKMatrix.CreateScale(-1, 1));

    public static SKColor Of(string hex)
    {
        // Eight digits carry the opacity in the last two. The casts below cut off fractions: 0.5
        // becomes 127.
        var color = Color.Hex(hex);
        return new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), (byte)(color.A * 255));
    }

    /// <summary>Paints an icon smaller and elsewhere.</summary>
    public void Within(float x, float y, float scale, Action<Brush> icon, float turn = 0)
    {
        // Each call acts in the space that the one before it set up: the icon's 0,0 lands on x, y,
        // and it turns and shrinks about that point.
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(scale);
        icon(this);
        canvas.Restore();
    }

    void Moved(SKPath shape, float down, string color, float width)
    {
        canvas.Save();
        canvas.Translate(0, down);
        Line(shape, color, width);
        canvas.Restore();
    }

    static SKPath Changed(SKPath shape, SKMatrix change)
    {
        // Transform changes a path in place, so it works on a copy; the caller's shape stays as it
        // was, and PaintColumn relies on that for its hole.
        var copy = new SKPath(shape);
        copy.Transform(change);
        return copy;
    }

    static SKPaint Pen(string color, float width) =>
        new()
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
            Color = Of(color),
        };
}
