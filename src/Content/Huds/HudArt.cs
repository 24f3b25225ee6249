/*
 * Draws the pictures of one theme's power meter and pause sign, and keeps each as a sprite. The
 * constructor calls Add once per picture; Add turns units into pixels and gives the shelf a
 * painter, one of the static Paint methods or a short lambda. Painters work about a middle at 0,0
 * with y down. The size constants are public because HudMaker lays out its nodes by them, so
 * sprite and frame change together. Finish closes the shelf after the last picture.
 */
using SkiaSharp;
using static Content.Brush;

namespace Content;

/// <summary>Paints the parts of a power meter and a pause sign in the colours of a region.</summary>
sealed class HudArt
{
    /// <summary>Units of the column, and of the tube in it.</summary>
    public const float ColumnWidth = 62,
        ColumnHeight = 372,
        TubeWidth = 30,
        TubeHeight = 318,
        MedalSize = 100,
        PauseSize = 88;
    const float Density = Plates.Density;
    const int SheetWidth = 512,
        SheetHeight = 2048;

    /// <param name="Wood">From light to dark, as the others.</param>
    public readonly record struct Colours(
        (string Light, string Dark) Wood,
        (string Light, string Dark) Metal,
        (string Light, string Dark) Power
    );

    readonly Shelf _shelf = new(SheetWidth, SheetHeight);

    public Sprite Column { get; }
    public Sprite Fill { get; }
    public Sprite StoredFill { get; }
    public Sprite Gloss { get; }
    public Sprite Surface { get; }
    public Sprite Medal { get; }
    public Sprite Glow { get; }
    public Sprite Rays { get; }
    public Sprite Spark { get; }
    public Sprite Pause { get; }

    public HudArt(Colours colours)
    {
        var (wood, metal, power) = colours;
        Column = Add(ColumnWidth, ColumnHeight, b => PaintColumn(b, wood, metal));
        Fill = Add(TubeWidth, TubeHeight, b => PaintFill(b, power));
        StoredFill = Add(TubeWidth, TubeHeight, static b => PaintFill(b, ("FFFFFF", "B4B4B4")));
        Gloss = Add(TubeWidth, TubeHeight, b => PaintGloss(b, metal));
        // 30 more units on each side than the column: the glow's path takes 2 of them, and the
        // blur has the other 28 to fade in.
        Glow = Add(ColumnWidth + 60, ColumnHeight + 60, static b => PaintGlow(b));
        Medal = Add(MedalSize, MedalSize, b => PaintMedal(b, metal));
        Rays = Add(150, 150, static b => PaintRays(b));
        Pause = Add(PauseSize, PauseSize, b => PaintPause(b, wood, metal));
        Surface = Add(TubeWidth, 12, static b => b.Flat(Oval(0, 0, TubeWidth / 2, 4.5f), "EAFFFB"));
        Spark = Add(40, 40, static b => b.Flat(Star(0, 0, 19, 4, 4), "FFFFFF"));
        _shelf.Finish();
    }

    /// <summary>
    /// The cast cuts off a part of a pixel, so a size that is no whole number of pixels comes out
    /// slightly smaller.
    /// </summary>
    Sprite Add(float width, float height, Action<Brush> paint) =>
        _shelf.Add("hud", (int)(width * Density), (int)(height * Density), Density, Density, paint);

    /// <summary>A carved post with metal bands that holds a dark tube.</summary>
    static void PaintColumn(Brush b, (string Light, string Dark) wood, (string Light, string Dark) metal)
    {
        const float w = ColumnWidth / 2 - 6,
            h = ColumnHeight / 2 - 6;
        b.Solid(Box(-w + 3, -h, w - 3, h, w - 3), wood.Light, wood.Dark, 4);
        foreach (float y in (float[])[-h + 34, h - 34])
            b.Solid(Box(-w, y - 8, w, y + 8, 5), metal.Light, metal.Dark, 2.5f);
        var hole = Box(-TubeWidth / 2 - 1.5f, -TubeHeight / 2 - 1.5f, TubeWidth / 2 + 1.5f, TubeHeight / 2 + 1.5f, TubeWidth / 2 + 1.5f);
        b.Flat(hole, Ink);
        // The lighter ground is the hole moved down by 4, so a dark strip stays at its top like a
        // shadow. The clip cuts off what would stick out at the bottom, and Restore ends it for
        // later painting.
        b.Canvas.Save();
        b.Canvas.ClipPath(hole, antialias: true);
        b.Fill(Move(hole, 0, 4), "14222C", "2C4450");
        b.Canvas.Restore();
    }

    static SKPath Tube => Box(-TubeWidth / 2, -TubeHeight / 2, TubeWidth / 2, TubeHeight / 2, TubeWidth / 2);

    static void PaintFill(Brush b, (string Light, string Dark) power)
    {
        b.Fill(Tube, power.Light, power.Dark);
        // The fixed seed puts the bubbles in the same places at each build, and in Fill as in
        // StoredFill. x stays within 10 of the middle, y within 318 / 2 - 20 = 139, and the radius
        // within 3.2, so each bubble lies inside the tube's straight part, which ends at 159 - 15
        // = 144.
        var random = new Random(7);
        for (int i = 0; i < 26; i++)
        {
            float x = random.NextSingle() * 20 - 10,
                y = random.NextSingle() * (TubeHeight - 40) - TubeHeight / 2 + 20,
                size = 1 + random.NextSingle() * 2.2f;
            b.Flat(Disc(x, y, size), "FFFFFF66");
        }
    }

    /// <summary>The light on the glass, and the marks of each quarter.</summary>
    static void PaintGloss(Brush b, (string Light, string Dark) metal)
    {
        b.Flat(Box(-TubeWidth / 2 + 4, -TubeHeight / 2 + 14, -TubeWidth / 2 + 9, TubeHeight / 2 - 26, 2.5f), "FFFFFF60");
        foreach (float share in (float[])[-0.25f, 0, 0.25f])
            b.Solid(
                Box(TubeWidth / 2 - 9, share * TubeHeight - 2, TubeWidth / 2 + 4, share * TubeHeight + 2, 2),
                metal.Light,
                metal.Dark,
                0.8f
            );
    }

    static void PaintGlow(Brush b)
    {
        using var paint = new SKPaint { Color = SKColors.White, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12) };
        b.Canvas.DrawPath(
            Box(-ColumnWidth / 2 - 2, -ColumnHeight / 2 - 2, ColumnWidth / 2 + 2, ColumnHeight / 2 + 2, ColumnWidth / 2),
            paint
        );
    }

    static void PaintMedal(Brush b, (string Light, string Dark) metal)
    {
        b.Solid(Disc(0, -1, 42), metal.Light, metal.Dark, 4.5f);
        b.Flat(Disc(0, -1, 34.5f), Ink);
        b.Fill(Disc(0, -1, 32.5f), "2E5A6A", "12242E");
        // The dots turn about 0,-1, the middle of the ring. Each is 38.2 from it, between the dark
        // disc at 34.5 and the edge at 42; 22.5 degrees keep the top free.
        for (int i = 0; i < 8; i++)
            b.Flat(Brush.Turn(Disc(0, -39.2f, 2), i * 45 + 22.5f, 0, -1), Ink);
    }

    static void PaintRays(Brush b)
    {
        // The gradient ends at 72, the length of the rays, with no opacity left, so their tips
        // fade out.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(
                new(0, 0),
                72,
                [Of("FFFFFF"), Of("FFFBE0C0"), Of("FFF6C000")],
                [0, 0.5f, 1],
                SKShaderTileMode.Clamp
            ),
        };
        b.Canvas.DrawPath(Star(0, 0, 72, 34, 12), paint);
    }

    static void PaintPause(Brush b, (string Light, string Dark) wood, (string Light, string Dark) metal)
    {
        const float r = PauseSize / 2 - 6;
        b.Solid(Box(-r, -r, r, r - 3, 20), wood.Light, wood.Dark, 4.5f);
        // Two digits of opacity are appended here, so the light metal colour must come with six
        // digits.
        b.Line(Box(6 - r, 6 - r, r - 6, r - 9, 15), metal.Light + "70", 2.5f);
        b.Solid(Union(Box(-19, -23, -5, 20, 5), Box(5, -23, 19, 20, 5)), Cream, Sand, 3);
    }
}
