/*
 * Paints a view layer by layer straight onto the canvas, so callers go from far to near and begin
 * with Sky, which fills the whole picture. Most shapes are cut into pieces that pass through Four
 * or Facets, where each gets a small random change of tone, and end in Draw, which turns shares
 * into pixels. All methods take their random numbers from one sequence: the same seed and the same
 * calls in the same order repeat the picture, while a call put in between changes the shapes and
 * tones after it.
 */
using SkiaSharp;

namespace Content;

/// <summary>Paints wide views in the manner of the game's world: cut facets, each a little lighter or darker than the next. Places are shares of the picture, y down.</summary>
sealed class Landscape(SKCanvas canvas, int width, int height, int seed)
{
    /// <summary>How much neighbouring facets differ.</summary>
    const float Facet = 0.05f;

    readonly Random _random = new(seed);

    /// <summary>
    /// The sky's gradient ends at 0.46 of the height, and below that the low colour goes on. The
    /// sun's light lies over it as a second layer.
    /// </summary>
    public void Sky(Color high, Color middle, Color low, Vector2 sun, Color glow)
    {
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(
                new(0, 0),
                new(0, height * 0.46f),
                [Of(high), Of(middle), Of(low)],
                [0, 0.55f, 1],
                SKShaderTileMode.Clamp
            ),
        };
        canvas.DrawRect(0, 0, width, height, paint);
        // The radius is half the width: white up to 0.05 of it, then the glow, which thins out to
        // nothing. Past the rim the clear last colour goes on and leaves the sky as it is.
        using var light = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                At(sun),
                width * 0.5f,
                [Of(Color.White), Of(glow), Of(glow with { A = 0.35f }), Of(glow with { A = 0 })],
                [0.05f, 0.08f, 0.3f, 1],
                SKShaderTileMode.Clamp
            ),
        };
        canvas.DrawRect(0, 0, width, height, light);
    }

    /// <summary>A chain of mountains down to the lower edge.</summary>
    /// <param name="line">The height of the crest from left to right.</param>
    /// <param name="foot">Towards this colour they fade below.</param>
    public void Mountains(float[] line, Color color, Color foot, float rough, int columns = 22)
    {
        const int rows = 7;
        var points = new Vector2[columns + 1, rows + 1];
        for (int x = 0; x <= columns; x++)
        {
            float across = (float)x / columns,
                crest = Along(line, across) + Shake(rough);
            for (int y = 0; y <= rows; y++)
            {
                // Points on the left and right edges stay in place sideways, or gaps would open
                // there. Inner ones move by at most 0.4 of a column, so neighbours can't swap.
                bool isEdge = x == 0 || x == columns;
                // The power crowds the rows below the crest: the first of seven lies 0.08 of the
                // way down instead of 0.14. The last aims at 1.02 and, even shaken by 0.012, stays
                // below the picture's edge.
                points[x, y] = new(
                    across + (isEdge ? 0 : Shake(0.4f / columns)),
                    float.Lerp(crest, 1.02f, MathF.Pow((float)y / rows, 1.3f)) + (y == 0 ? 0 : Shake(0.012f))
                );
            }
        }
        for (int y = 0; y < rows; y++)
        for (int x = 0; x < columns; x++)
        {
            // Upper left, upper right, lower left and lower right. With 22 columns, a crest that
            // falls by 0.01 from a to b gets a shade of -0.048; multiplying by the columns makes
            // the slope count, not the width of a cell.
            var (a, b, c, d) = (points[x, y], points[x + 1, y], points[x, y + 1], points[x + 1, y + 1]);
            // The sun stands on the left: what falls to the right lies in the shade.
            float shade = Math.Clamp((a.Y - b.Y) * columns * 0.22f, -0.16f, 0.16f);
            // The last row gets 6 / 7 of the way to the foot's colour, never all of it.
            var tone = Color.Lerp(color, foot, (float)y / rows);
            Facets(tone, shade, a, b, c);
            Facets(tone, shade * 0.6f, b, d, c);
        }
    }

    /// <summary>A road of stone slabs.</summary>
    /// <param name="way">Its middle from far to near, and half its width there.</param>
    public void Road(Color stone, params (float X, float Y, float Half)[] way)
    {
        const int slabs = 5;
        for (int i = 0; i + 1 < way.Length; i++)
        for (int part = 0; part < slabs; part++)
        {
            // A point on the current slab: share runs from its far end at 0 to its near end at 1,
            // side from -1 on the left to 1 on the right. In the third slab a share of 0.5 is the
            // middle of the stretch.
            Vector2 Edge(float share, float side)
            {
                var (a, b) = (way[i], way[i + 1]);
                float along = (part + share) / slabs;
                return new(float.Lerp(a.X, b.X, along) + side * float.Lerp(a.Half, b.Half, along), float.Lerp(a.Y, b.Y, along));
            }
            // The joints between the slabs.
            Draw(Shaded(stone, -0.3f), Edge(0, -1), Edge(0, 1), Edge(1, 1), Edge(1, -1));
            // Splits the slab lengthwise at a random place. The stones leave 0.08 free there and a
            // little at their ends, where the dark ground painted first shows as joints.
            float middle = Shake(0.3f);
            Four(stone, Edge(0.06f, -0.86f), Edge(0.06f, middle), Edge(0.96f, middle), Edge(0.96f, -0.86f));
            Four(stone, Edge(0.06f, middle + 0.08f), Edge(0.06f, 0.86f), Edge(0.96f, 0.86f), Edge(0.96f, middle + 0.08f));
            // Kerbs come last, light on the left and dark on the right, as the sun stands on the
            // left.
            Four(Shaded(stone, 0.12f), Edge(0, -1), Edge(0, -0.88f), Edge(0.97f, -0.88f), Edge(0.97f, -1));
            Four(Shaded(stone, -0.14f), Edge(0, 0.88f), Edge(0, 1), Edge(0.97f, 1), Edge(0.97f, 0.88f));
        }
    }

    /// <summary>A tree as a heap of leaves.</summary>
    public void Tree(float x, float y, float size, Color leaf)
    {
        // The trunk comes first, so that the heaps hide its upper end. The crown reaches to about
        // 1.28 times the size above y.
        Four(
            Palette.Wood,
            new(x - size * 0.06f, y - size * 0.6f),
            new(x + size * 0.06f, y - size * 0.6f),
            new(x + size * 0.09f, y),
            new(x - size * 0.09f, y)
        );
        foreach (var (across, up, part) in ((float, float, float)[])[(-0.25f, 0.6f, 0.32f), (0.28f, 0.65f, 0.3f), (0, 0.95f, 0.4f)])
            Heap(x + across * size, y - up * size, part * size, leaf);
    }

    /// <summary>A heap of leaves or flowers on the ground.</summary>
    public void Bush(float x, float y, float size, Color color)
    {
        // The middle heap comes last and lies in front. The side heaps reach slightly below y, at
        // most 0.07 of the size.
        foreach (var (across, up, part) in ((float, float, float)[])[(-0.3f, 0.25f, 0.34f), (0.32f, 0.2f, 0.32f), (0, 0.45f, 0.38f)])
            Heap(x + across * size, y - up * size, part * size, color);
    }

    /// <summary>A palm with its foot at a place.</summary>
    public void Palm(float x, float y, float size, Color leaf)
    {
        // Turns a length measured in heights into a share of the width, so that the leaves don't
        // stretch in a wide picture.
        float wide = (float)height / width,
            top = y - size;
        Vector2 head = new(x + size * 0.12f, top);
        Four(
            Palette.Wood,
            new(x - size * 0.03f, y),
            head + new Vector2(-size * 0.016f, 0),
            head + new Vector2(size * 0.016f, 0),
            new(x + size * 0.03f, y)
        );
        for (int i = 0; i < 8; i++)
        {
            // Eight leaves fan out from about 202 degrees, a little below the left, over the top
            // to about -21 degrees on the right.
            float turn = MathF.PI * (1.12f - i * 0.177f),
                reach = size * 0.5f;
            Vector2 way = new(MathF.Cos(turn) * wide, -MathF.Sin(turn) * 0.7f),
                bend = head + way * reach * 0.6f,
                tip = head + way * reach + new Vector2(0, size * 0.2f);
            // Two facets share the edge from head to tip: the light one bulges upwards, the dark
            // one downwards, which gives the leaf its fold.
            Facets(leaf, 0.1f, head, bend + new Vector2(0, -size * 0.05f), tip);
            Facets(leaf, -0.12f, head, tip, bend + new Vector2(0, size * 0.05f));
        }
    }

    /// <summary>Water down to the lower edge, and on it the way of a low sun: crests that grow towards the viewer.</summary>
    public void Water(float top, Color far, Color near, float sun, Color light)
    {
        const int rows = 13,
            columns = 6,
            crests = 46;
        var points = new Vector2[columns + 1, rows + 1];
        for (int x = 0; x <= columns; x++)
        for (int y = 0; y <= rows; y++)
            points[x, y] = new(
                (x + (y & 1) * 0.5f - 0.25f) * 1.3f / columns - 0.15f + Shake(0.03f),
                y == 0 ? top : float.Lerp(top, 1.04f, MathF.Pow((float)y / rows, 1.5f)) + Shake(0.006f)
            );
        for (int y = 0; y < rows; y++)
        for (int x = 0; x < columns; x++)
        {
            var tone = Color.Lerp(far, near, (float)y / rows);
            Facets(tone, 0, points[x, y], points[x + 1, y], points[x, y + 1]);
            Facets(tone, -0.06f, points[x + 1, y], points[x + 1, y + 1], points[x, y + 1]);
        }
        // From far to near, crests grow wider, fainter and more scattered. Number 23 is halfway:
        // 0.042 to either side, alpha 0.6, and only 0.35 of the way down, so they crowd near the
        // horizon.
        for (int i = 0; i < crests; i++)
        {
            float closer = (float)i / crests,
                half = 0.012f + closer * 0.06f;
            Vector2 at = new(sun + Shake(0.04f + closer * 0.12f), float.Lerp(top + 0.01f, 1, closer * (0.4f + 0.6f * closer))),
                wide = new(half, 0),
                high = new(0, half * 0.07f);
            Draw(light with { A = 0.85f - closer * 0.5f }, at - wide, at - high, at + wide, at + high);
        }
    }

    void Heap(float x, float y, float size, Color color)
    {
        const int sides = 7;
        float wide = (float)height / width;
        // The remainder makes corner 7 the same as corner 0, which closes the ring.
        Vector2 Corner(int i)
        {
            var (sin, cos) = MathF.SinCos(i % sides * MathF.Tau / sides);
            return new(x + cos * size * wide, y + sin * size * 0.85f);
        }
        // A fan around a point up and to the left of the middle. As y runs down, a positive sine
        // means below: facets below or on the right get darker, those above or on the left
        // lighter.
        for (int i = 0; i < sides; i++)
            Facets(
                color,
                -0.16f * MathF.Sin((i + 0.5f) * MathF.Tau / sides) - 0.1f * MathF.Cos((i + 0.5f) * MathF.Tau / sides),
                new(x - size * 0.12f, y - size * 0.15f),
                Corner(i),
                Corner(i + 1)
            );
    }

    /// <summary>A pillar of cut stone.</summary>
    public void Pillar(float x, float foot, float size, Color stone)
    {
        // Size is the shaft's height alone; the capital adds 0.14 of it on top.
        float half = size * 0.12f;
        Four(Shaded(stone, 0.1f), new(x - half, foot - size), new(x, foot - size), new(x, foot), new(x - half, foot));
        Four(Shaded(stone, -0.14f), new(x, foot - size), new(x + half, foot - size), new(x + half, foot), new(x, foot));
        Four(
            Shaded(stone, 0.16f),
            new(x - half * 1.5f, foot - size * 1.14f),
            new(x + half * 1.5f, foot - size * 1.14f),
            new(x + half * 1.3f, foot - size),
            new(x - half * 1.3f, foot - size)
        );
    }

    /// <summary>Light air that lies between near and far.</summary>
    public void Mist(float y, float high, Color color)
    {
        // Without given stops the three colours spread evenly, so the mist is thickest at y and
        // gone at y - high and y + high, where the rectangle ends without a visible edge.
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(
                new(0, (y - high) * height),
                new(0, (y + high) * height),
                [Of(color with { A = 0 }), Of(color), Of(color with { A = 0 })],
                SKShaderTileMode.Clamp
            ),
        };
        canvas.DrawRect(0, (y - high) * height, width, high * 2 * height, paint);
    }

    /// <summary>
    /// One random tone for all four corners, so the piece stays flat.
    /// </summary>
    void Four(Color color, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var tone = Shaded(color, Shake(Facet));
        Draw(tone, a, b, c, d);
    }

    void Facets(Color color, float shade, Vector2 a, Vector2 b, Vector2 c) => Draw(Shaded(color, shade + Shake(Facet)), a, b, c);

    void Draw(Color color, params ReadOnlySpan<Vector2> corners)
    {
        var points = new SKPoint[corners.Length];
        for (int i = 0; i < points.Length; i++)
            points[i] = At(corners[i]);
        using var builder = new SKPathBuilder();
        builder.AddPoly(points, true);
        using var path = builder.Detach();
        // A thin rim in the same colour closes the seams between neighbours.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = Of(color),
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = 0.8f,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Red changes most and blue least, so light turns warmer and shade cooler: -0.3 leaves 0.52 of
    /// the red but 0.64 of the blue. The clamp keeps the channels within what Of can turn into
    /// bytes.
    /// </summary>
    static Color Shaded(Color color, float by) =>
        new(
            Math.Clamp(color.R * (1 + by * 1.6f), 0, 1),
            Math.Clamp(color.G * (1 + by * 1.5f), 0, 1),
            Math.Clamp(color.B * (1 + by * 1.2f), 0, 1),
            color.A
        );

    /// <summary>
    /// From -by up to just below by; each call uses up one number of the sequence.
    /// </summary>
    float Shake(float by) => (_random.NextSingle() * 2 - 1) * by;

    SKPoint At(Vector2 place) => new(place.X * width, place.Y * height);

    static SKColor Of(Color color) => new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), (byte)(color.A * 255));

    static float Along(float[] line, float share)
    {
        float place = share * (line.Length - 1);
        // At share 1 the place is the last index; stepping back one keeps left + 1 inside, and the
        // rest of 1 then gives the last height. With three heights, 0.75 falls halfway between the
        // second and third.
        int left = Math.Min((int)place, line.Length - 2);
        return float.Lerp(line[left], line[left + 1], place - left);
    }
}
