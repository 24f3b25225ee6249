/*
 * Draws the map in layers: facets of land and sea, the road over them, then trees and peaks from
 * north to south, so that nearer ones cover farther ones. Places are shares of the map with y
 * down, and only At turns them into pixels. How far a place lies from the road decides whether it
 * is land, sand or sea. One random sequence with a fixed seed feeds the whole picture, so one more
 * or one fewer draw from it changes all that is painted afterwards.
 */
using SkiaSharp;

namespace Content;

/// <summary>Paints the map of the journey: an island of facets, from green terraces in the south to the snow in the north.</summary>
sealed class JourneyPainter(SKCanvas canvas)
{
    /// <summary>
    /// Cell is in pixels; the others are distances from the road in shares of the map's width. Sand
    /// begins at Land - Coast = 0.22 and water at 0.27.
    /// </summary>
    const float Cell = 26,
        Land = 0.27f,
        Coast = 0.05f,
        Clear = 0.085f;
    /// <summary>
    /// Attempts, not results: places that fail the tests in Paint are dropped.
    /// </summary>
    const int Things = 900;

    static readonly Color _deep = Color.Hex("1F7F9C"),
        _shallow = Color.Hex("5CC8C4"),
        _sand = Color.Hex("F0D49A");

    /// <summary>Colours of the ground, from north to south.</summary>
    static readonly Color[] _ground =

        [
            Color.Hex("EAF2F6"),
            Color.Hex("C9DDE6"),
            Color.Hex("B9A6C8"),
            Color.Hex("D9A860"),
            Color.Hex("A9BE5A"),
            Color.Hex("7FB24A"),
            Color.Hex("6FA83E"),
        ],
        _leaves =

        [
            Color.Hex("6E98A8"),
            Color.Hex("5F8FA0"),
            Color.Hex("8A5FA0"),
            Color.Hex("D0662A"),
            Color.Hex("7E9A2A"),
            Color.Hex("3F8A34"),
            Color.Hex("2F7A34"),
        ];

    readonly Random _random = new(11);
    /// <summary>
    /// Twelve points to each unit of JourneyMap.Road, from -1 on. Five places would give 84 points,
    /// up to 71 / 12 = 5.92.
    /// </summary>
    readonly Vector2[] _road = [.. Enumerable.Range(-12, 12 * JourneyMap.Places.Length + 24).Select(i => JourneyMap.Road(i / 12f))];

    public void Paint()
    {
        PaintGround();
        PaintRoad();
        var things = new List<Vector2>();
        for (int i = 0; i < Things; i++)
        {
            Vector2 at = new(_random.NextSingle(), _random.NextSingle());
            float away = FromRoad(at);
            if (
                away > Clear
                && away < Land - Coast
                && !things.Exists(t => Apart(t, at) < 0.055f)
                && !Array.Exists(JourneyMap.Places, p => Apart(p, at) < 0.155f)
            )
            {
                things.Add(at);
            }
        }
        // PaintThing draws random numbers too, so this order also decides which thing gets which
        // size and kind.
        foreach (var at in things.OrderBy(t => t.Y))
            PaintThing(at);
    }

    void PaintGround()
    {
        int columns = (int)(JourneyMap.Width / Cell) + 1,
            rows = (int)(JourneyMap.Height / Cell) + 1;
        var corners = new Vector2[columns + 1, rows + 1];
        // Corners are shaken once and stored, so neighbouring facets share them exactly. Two
        // neighbours come closer by at most 0.7 of a cell and so never change places.
        for (int x = 0; x <= columns; x++)
        for (int y = 0; y <= rows; y++)
            corners[x, y] = new Vector2((x + Shake(0.35f)) * Cell / JourneyMap.Width, (y + Shake(0.35f)) * Cell / JourneyMap.Height);
        for (int x = 0; x < columns; x++)
        for (int y = 0; y < rows; y++)
        {
            Facet(corners[x, y], corners[x + 1, y], corners[x, y + 1]);
            Facet(corners[x + 1, y], corners[x + 1, y + 1], corners[x, y + 1]);
        }
    }

    void Facet(Vector2 a, Vector2 b, Vector2 c)
    {
        var middle = (a + b + c) / 3;
        // The waves shift the distance by up to 0.035 either way, so the coast doesn't simply run
        // parallel to the road.
        float away = FromRoad(middle) + 0.035f * MathF.Sin(middle.X * 23 + 1) * MathF.Cos(middle.Y * 19);
        // The middle alone decides, so a facet has one colour. At 0.24 it is sand; at 0.34 the
        // water is halfway to deep, which it reaches at 0.41.
        var color =
            away < Land - Coast ? Of(_ground, middle.Y)
            : away < Land ? _sand
            : Color.Lerp(_shallow, _deep, Math.Clamp((away - Land) / 0.14f, 0, 1));
        Draw(color, Shake(0.07f), a, b, c);
    }

    void PaintRoad()
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(At(_road[0]));
        foreach (var stop in _road)
            builder.LineTo(At(stop));
        using var way = builder.Detach();
        var brush = new Brush(canvas);
        brush.Line(way, "5A321680", 25);
        brush.Line(way, "FBE9BC", 17);
        // Round caps add 2.5 pixels at both ends: a dash of 13 looks 18 long and its gap of 15
        // looks 10.
        using var dashes = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 5,
            StrokeCap = SKStrokeCap.Round,
            Color = Brush.Of("C8702A"),
            PathEffect = SKPathEffect.CreateDash([13, 15], 0),
        };
        canvas.DrawPath(way, dashes);
    }

    /// <summary>Trees in the south, peaks in the north.</summary>
    void PaintThing(Vector2 at)
    {
        float size = 0.035f + 0.012f * _random.NextSingle();
        // At y = 0.4 about four in ten are peaks; from two thirds of the way down there are none,
        // as the random number stays below 1.
        bool isPeak = _random.NextSingle() > at.Y * 1.5f;
        var shadow = Color.Hex("2A3A3040");
        Draw(
            shadow,
            0,
            at + new Vector2(-size * 0.6f, 0),
            at + new Vector2(size * 1.5f, size * 0.25f),
            at + new Vector2(size * 0.6f, -size * 0.2f)
        );
        if (isPeak)
        {
            size *= 1.5f;
            Vector2 top = at + new Vector2(Shake(0.2f) * size, -size * 1.5f),
                left = at + new Vector2(-size, 0),
                right = at + new Vector2(size, 0),
                foot = at + new Vector2(size * 0.15f, size * 0.12f);
            var stone = Color.Lerp(Color.Hex("8FA6B8"), Color.Hex("A8886A"), at.Y * 1.6f);
            Draw(stone, 0.14f, top, foot, left);
            Draw(stone, -0.18f, top, right, foot);
            // Both snow caps end at the same point of the middle ridge, 0.42 of the way down, so
            // they meet without a step.
            Draw(Color.White, 0, top, Vector2.Lerp(top, foot, 0.42f), Vector2.Lerp(top, left, 0.36f));
            Draw(Color.White, -0.1f, top, Vector2.Lerp(top, right, 0.36f), Vector2.Lerp(top, foot, 0.42f));
            return;
        }
        var leaf = Of(_leaves, at.Y);
        for (int i = 0; i < 3; i++)
        {
            // Three tiers from the bottom up, each narrower. A tier starts 0.35 of the size below
            // the tip of the last one and covers it.
            float wide = size * (0.72f - i * 0.16f),
                low = -size * (0.1f + i * 0.45f),
                high = low - size * 0.8f;
            Draw(leaf, 0.12f, at + new Vector2(0, high), at + new Vector2(0, low), at + new Vector2(-wide, low));
            Draw(leaf, -0.14f, at + new Vector2(0, high), at + new Vector2(wide, low), at + new Vector2(0, low));
        }
    }

    static Color Of(Color[] colors, float y)
    {
        // Stopping at 0.999 keeps the index + 1 inside the array: seven colours give at most
        // 5.994, so indices 5 and 6. It also catches corners shaken beyond the map.
        float place = Math.Clamp(y, 0, 0.999f) * (colors.Length - 1);
        return Color.Lerp(colors[(int)place], colors[(int)place + 1], place % 1);
    }

    /// <summary>
    /// Measures to the nearest stored point, not to the line between two, and goes through the
    /// whole road on each call.
    /// </summary>
    float FromRoad(Vector2 at) => _road.Min(stop => Apart(stop, at));

    /// <summary>
    /// Scales y so that both directions count in shares of the width: on a map twice as high as
    /// wide, 0.1 down counts as 0.2.
    /// </summary>
    static float Apart(Vector2 a, Vector2 b) => ((a - b) * new Vector2(1, (float)JourneyMap.Height / JourneyMap.Width)).Length();

    void Draw(Color color, float shade, params ReadOnlySpan<Vector2> corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly([.. corners.ToArray().Select(At)], true);
        using var path = builder.Detach();
        // A thin rim in the same colour closes the seams between neighbours.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = Shaded(color, shade),
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = color.A < 1 ? 0 : 0.8f,
        };
        canvas.DrawPath(path, paint);
    }

    static SKColor Shaded(Color color, float by)
    {
        // Without the clamp a channel of 0.95 lightened by 0.12 would come to 271, too much for a
        // byte.
        byte Part(float value) => (byte)(Math.Clamp(value * (1 + by), 0, 1) * 255);
        return new(Part(color.R), Part(color.G), Part(color.B), (byte)(color.A * 255));
    }

    static SKPoint At(Vector2 place) => new(place.X * JourneyMap.Width, place.Y * JourneyMap.Height);

    float Shake(float by) => (_random.NextSingle() * 2 - 1) * by;
}
