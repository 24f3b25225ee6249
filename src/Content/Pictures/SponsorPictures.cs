/*
 * Makes one recipe for each sponsor's picture, all of the same size. Of wraps a painting method so
 * that its canvas, Landscape and Cast share one surface, on which the method paints from back to
 * front: sky, ridges and mist, then figures and things. Bubbles serves the shampoo picture twice,
 * behind the figure and before it. Within moves and scales a drawing, so shapes inside it use
 * small coordinates around their own middle, whereas paths drawn straight on the canvas are in
 * pixels.
 */
using SkiaSharp;
using static Content.Brush;

namespace Content;

/// <summary>What the sponsors of the game's world praise: one picture for each of their cards.</summary>
static class SponsorPictures
{
    /// <summary>
    /// In pixels. Most positions below are shares of these, but the rope, its posts and its wheel
    /// are given in pixels and would have to be moved by hand if the size changed.
    /// </summary>
    const int Width = 640,
        Height = 560;

    static readonly Color _gold = new(1, 0.76f, 0.5f),
        _haze = new(0.99f, 0.84f, 0.66f),
        _deep = new(0.14f, 0.42f, 0.7f),
        _pale = new(0.62f, 0.78f, 0.8f),
        _snow = Color.Hex("DCE7F6");

    /// <summary>
    /// Evaluated anew at each read, so two reads give different Recipe objects.
    /// </summary>
    public static IEnumerable<Recipe> All =>
        [
            Of("shampoo", PaintShampoo),
            Of("noodles", PaintNoodles),
            Of("zipline", PaintZipline),
            Of("insurance", PaintInsurance),
            Of("houses", PaintHouses),
        ];

    /// <summary>
    /// The landscape's seed is the length of the name: shampoo, noodles and zipline share 7,
    /// insurance has 9 and houses 6. A new name of another length therefore changes the seed of
    /// that picture too.
    /// </summary>
    static Recipe Of(string name, Action<SKCanvas, Landscape, Cast> paint) =>
        PictureLibrary.Make("sponsor_" + name, Width, Height, canvas =>
            paint(canvas, new(canvas, Width, Height, seed: name.Length), new(canvas, Width, Height))
        );

    /// <summary>Shampoo: the leader of the pack, well groomed.</summary>
    static void PaintShampoo(SKCanvas canvas, Landscape land, Cast cast)
    {
        land.Sky(new(0.2f, 0.5f, 0.72f), new(0.66f, 0.86f, 0.88f), new(1, 0.9f, 0.78f), new(0.24f, 0.2f), new(1, 0.94f, 0.74f));
        land.Mountains([0.62f, 0.52f, 0.6f, 0.5f, 0.58f, 0.64f], Color.Hex("7FB48E"), Color.Hex("CFE0A8"), 0.02f, 16);
        land.Mist(0.68f, 0.14f, Color.Hex("EAF8F4D0"));
        land.Mountains([0.8f, 0.84f, 0.82f, 0.85f, 0.8f], Color.Hex("6FA83E"), Color.Hex("3E7A2A"), 0.008f, 14);
        // These few large bubbles lie behind the figure; the smaller ones after it float before
        // it, and only in the lower half. The counts differ, and must, since Bubbles takes its
        // seed from them.
        Bubbles(canvas, 14, 40, 0.1f, 0.95f);
        cast.Put(new(0.44f, 0.99f, 0.94f), Cast.Pose(Izodod.MakePack(), "Idle01", 0.3f).Find("Leader")!, -14, 4);
        Bubbles(canvas, 26, 26, 0.5f, 0.95f);
        new Brush(canvas).Within(
            Width * 0.85f,
            Height * 0.76f,
            2.1f,
            static b =>
            {
                b.Solid(Union(Box(-9, -50, 9, -30, 3), Box(-22, -54, 9, -44, 3)), "FFE48A", "D98212");
                // Painted after the pump and begun at -32, two units above the pump's lower end at
                // -30, so that no gap shows between them.
                b.Solid(
                    Path(
                        "M-12,-32 L12,-32 C26,-28 28,-16 28,-8 L28,44 C28,50 24,52 18,52 L-18,52 C-24,52 -28,50 -28,44 L-28,-8 C-28,-16 -26,-28 -12,-32Z"
                    ),
                    "FF9AC8",
                    "C8418A"
                );
                b.Fill(Box(-21, -4, 21, 36, 5), "FFF8E6", "F2D8B0");
                // A drop 94 units high, shrunk to 0.34 and set 16 below the middle: it reaches
                // from about 0 to 32 and so stays inside the label, which spans -4 to 36.
                b.Within(0, 16, 0.34f, static label =>
                    label.Solid(
                        Path("M0,-48 C12,-22 34,-6 34,16 C34,36 18,46 0,46 C-18,46 -34,36 -34,16 C-34,-6 -12,-22 0,-48Z"),
                        "7ED8F0",
                        "2E8AC8"
                    )
                );
            },
            8
        );
    }

    static void Bubbles(SKCanvas canvas, int count, float largest, float from, float to)
    {
        // Seeded with the count, so a picture comes out the same at each build, but two calls with
        // equal counts would put their bubbles at the same shares of the range.
        var random = new Random(count);
        for (int i = 0; i < count; i++)
        {
            float size = largest * (0.3f + 0.7f * random.NextSingle()),
                x = random.NextSingle() * Width,
                y = float.Lerp(from, to, random.NextSingle()) * Height;
            // The gradient has the circle's own middle and radius, so each bubble needs its own
            // shader. Opacity grows from 20 in the middle to 190 at the edge, which makes it look
            // hollow.
            using var skin = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateRadialGradient(
                    new(x, y),
                    size,
                    [new(255, 255, 255, 20), new(200, 240, 255, 60), new(255, 255, 255, 190)],
                    [0, 0.75f, 1],
                    SKShaderTileMode.Clamp
                ),
            };
            canvas.DrawCircle(x, y, size, skin);
            using var shine = new SKPaint { IsAntialias = true, Color = new(255, 255, 255, 230) };
            canvas.DrawOval(x - size * 0.4f, y - size * 0.45f, size * 0.2f, size * 0.13f, shine);
        }
    }

    /// <summary>Noodles: Granny Po behind the largest bowl of the mountains.</summary>
    static void PaintNoodles(SKCanvas canvas, Landscape land, Cast cast)
    {
        land.Sky(new(0.32f, 0.2f, 0.42f), new(0.86f, 0.48f, 0.42f), _gold, new(0.7f, 0.28f), new(1, 0.8f, 0.5f));
        land.Mountains([0.5f, 0.34f, 0.46f, 0.3f, 0.48f, 0.4f], Color.Hex("8A5A78"), Color.Hex("F0B080"), 0.02f, 18);
        land.Mist(0.56f, 0.12f, new(1, 0.8f, 0.6f, 0.7f));
        foreach (float x in (ReadOnlySpan<float>)[0.08f, 0.92f])
            land.Pillar(x, 0.92f, 0.62f, Palette.Stone);
        // A ridge whose heights differ by only 0.01 makes a nearly level wooden surface. Granny Po
        // is painted after it and before the bowl, which therefore covers part of her.
        land.Mountains([0.82f, 0.83f, 0.82f, 0.83f], Palette.Wood, Color.Hex("4A2E1A"), 0.004f, 14);
        cast.Put(new(0.5f, 0.9f, 0.78f), Cast.Pose(Runners.Finish(Po.Build()), "Idle", 0.2f), 8, 4);
        var brush = new Brush(canvas);
        foreach (float side in (ReadOnlySpan<float>)[0.17f, 0.83f])
            brush.Within(Width * side, Height * 0.2f, 1.25f, static b =>
            {
                b.Line(Path("M0,-80 L0,-30"), "4A2412", 4);
                b.Solid(Oval(0, 0, 38, 32), "FF7A4A", "C02A1C");
                b.Line(Path("M-18,-28 C-28,-10 -28,10 -18,28 M0,-31 L0,31 M18,-28 C28,-10 28,10 18,28"), "FFD08A90", 3);
                b.Fill(Union(Box(-18, -36, 18, -27, 2), Box(-18, 27, 18, 36, 2)), "FFE48A", "D98212");
            });
        // From here each shape lies on the one before: bowl, rim, broth, noodles, egg and sticks.
        // The rim's oval is centred on the bowl's straight upper edge at -10 and has the same half
        // width of 62, so it hides that edge.
        brush.Within(Width * 0.5f, Height * 0.81f, 2.6f, static b =>
        {
            b.Solid(Path("M-62,-10 L62,-10 C58,22 34,38 24,40 L-24,40 C-34,38 -58,22 -62,-10Z"), "5AD8E8", "156A90");
            b.Solid(Oval(0, -10, 62, 15), "FFF6DC", "F0CE90", 3);
            b.Fill(Oval(0, -9, 54, 11), "F2A84A", "C8702A");
            b.Line(
                Path(
                    "M-44,-10 C-34,-22 -22,0 -10,-12 C2,-24 12,-2 24,-12 C32,-18 40,-8 46,-8 M-38,-4 C-24,-14 -14,4 2,-6 C14,-14 24,4 38,-5 M-30,-14 C-18,-8 -8,-18 6,-14 C18,-10 26,-18 34,-14"
                ),
                "FFE9A8",
                4.5f
            );
            b.Solid(Disc(-16, -12, 9), "FFFFFF", "F4E4C8", 2);
            b.Flat(Disc(-16, -12, 4.5f), "FFA82A");
            // Across the rim: such that stand in a bowl are for the dead.
            b.Line(Path("M-6,-25 L80,-14 M-8,-18 L78,-6"), "7A3A1C", 5);
            b.Line(Path("M-46,10 C-30,22 30,22 46,10"), "FFFFFF60", 4);
        });
        for (int i = 0; i < 5; i++)
        {
            using var steam = new SKPaint
            {
                IsAntialias = true,
                Style = SKPaintStyle.Stroke,
                StrokeWidth = 16,
                StrokeCap = SKStrokeCap.Round,
                Color = new(255, 250, 236, 96),
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7),
            };
            float x = Width * (0.32f + 0.09f * i),
                y = Height * 0.68f;
            // Invariant keeps the decimal point. In a culture that writes a comma, x = 204.8 would
            // turn into two numbers and spoil the path. The small "c" makes the curves relative,
            // so all wisps have one shape and rise 138 pixels from their start.
            using var way = Path(FormattableString.Invariant($"M{x},{y} c-22,-30 22,-44 0,-76 c-18,-26 14,-40 4,-62"));
            canvas.DrawPath(way, steam);
        }
    }

    /// <summary>Zip lines: Bron trusts a rope that is about to tear.</summary>
    static void PaintZipline(SKCanvas canvas, Landscape land, Cast cast)
    {
        land.Sky(_deep, _pale, _gold, new(0.78f, 0.34f), new(1, 0.9f, 0.62f));
        land.Mountains([0.52f, 0.36f, 0.5f, 0.3f, 0.46f, 0.34f, 0.5f], Color.Hex("86A9B8"), _haze, 0.03f, 22);
        land.Mist(0.62f, 0.16f, _haze with { A = 0.85f });
        // The middle heights lie at or below the lower edge (1.0 to 1.04), so this one ridge shows
        // as two cliffs with an abyss between them. The trees below have their feet near the cliff
        // tops, at 0.45 and 0.54.
        land.Mountains([0.42f, 0.46f, 0.72f, 1.02f, 1.04f, 1.04f, 1.0f, 0.66f, 0.5f], Color.Hex("A8886A"), Color.Hex("5A4634"), 0.012f, 24);
        land.Mist(0.98f, 0.14f, _haze with { A = 0.8f });
        land.Tree(0.07f, 0.45f, 0.2f, Palette.Leaf);
        land.Tree(0.95f, 0.54f, 0.17f, Color.Hex("D9822B"));
        var brush = new Brush(canvas);
        // Drawn twice along the same path: 13 wide in dark, then 7 wide in light, which leaves a
        // dark border of 3 pixels on either side.
        using var rope = Path("M60,92 C220,176 430,206 600,214");
        brush.Line(rope, "3E1F0C", 13);
        brush.Line(rope, "D8A860", 7);
        // One strand of the rope has torn.
        brush.Line(Path("M372,196 C380,180 392,178 398,166 M380,198 C392,190 404,190 412,180"), "D8A860", 4);
        // The posts come after the rope and cover its ends, (60, 92) and (600, 214); move a post
        // and its end of the rope together.
        brush.Solid(Box(50, 76, 74, 262, 4), "B47A3C", "6A4220");
        brush.Solid(Box(590, 196, 612, 300, 4), "B47A3C", "6A4220");
        // Sits on the rope's curve, which passes within a few pixels of (292, 178). A change to
        // the rope must take this disc and Bron along.
        brush.Solid(Disc(292, 178, 15), "F4FAFF", "8A9AA6");
        cast.Put(new(0.46f, 0.925f, 0.7f), Cast.Pose(Runners.Finish(Bron.Build()), "ZiplineIdle", 0.3f), -24, 0, hovers: true);
    }

    /// <summary>Insurance: Mei has slipped, and is not worried.</summary>
    static void PaintInsurance(SKCanvas canvas, Landscape land, Cast cast)
    {
        land.Sky(new(0.1f, 0.3f, 0.62f), new(0.5f, 0.78f, 0.92f), new(1, 0.88f, 0.7f), new(0.5f, 0.42f), new(1, 0.92f, 0.62f));
        var brush = new Brush(canvas);
        brush.Within(Width * 0.5f, Height * 0.44f, 5.4f, static b => b.Flat(Star(0, 0, 62, 20, 14), "FFF4C060"));
        land.Mist(0.9f, 0.2f, Color.White with { A = 0.9f });
        land.Mountains([0.62f, 0.9f, 1.02f, 1.04f, 1.03f, 0.92f, 0.7f], Color.Hex("B9A6C8"), Color.Hex("7A6A8C"), 0.015f, 20);
        land.Mist(0.97f, 0.1f, Color.White with { A = 0.8f });
        brush.Within(Width * 0.5f, Height * 0.5f, 5.2f, static b =>
        {
            // Only the right wing is written out; Mirror makes the left one, and the feathers
            // below follow the same way. Both wings are painted before Mei, so she is in front of
            // them.
            var wing = Path("M3,14 C6,-20 22,-40 48,-42 C48,-30 44,-24 46,-22 C46,-10 40,-6 41,-3 C39,8 32,10 33,12 C27,24 12,26 3,14Z");
            foreach (var side in (SKPath[])[wing, Mirror(wing)])
                b.Solid(side, "FFE9A0", "F2742A", 1.1f);
            var feathers = Path("M10,12 C16,-6 30,-20 45,-25 M10,13 C20,4 30,-2 40,-5 M11,15 C18,13 24,12 31,12");
            foreach (var side in (SKPath[])[feathers, Mirror(feathers)])
                b.Line(side, "FFF8DCB0", 1.6f);
        });
        cast.Put(new(0.5f, 0.93f, 0.76f), Cast.Pose(Runners.Finish(Mei.Build()), "Celebrate", 0.45f), -8, -4, hovers: true);
        // Coins at even and stars at odd steps, five and four, from 0.08 to 0.92 of the width. i *
        // 5 % 4 runs 0, 1, 2, 3 and starts again, so the heights step from 0.12 to 0.39 of the
        // picture; the scales repeat after three.
        for (int i = 0; i < 9; i++)
            brush.Within(
                Width * (0.08f + i * 0.105f),
                Height * (0.12f + 0.09f * (i * 5 % 4)),
                0.26f + 0.08f * (i % 3),
                i % 2 == 0 ? Treasure.Coin : static b => b.Flat(Star(0, 0, 46, 9, 4), "FFFFFFD0"),
                i * 40
            );
    }

    /// <summary>Houses: a quiet place in the snow, with izodods next door.</summary>
    static void PaintHouses(SKCanvas canvas, Landscape land, Cast cast)
    {
        land.Sky(new(0.07f, 0.1f, 0.34f), new(0.5f, 0.5f, 0.82f), new(1, 0.66f, 0.68f), new(0.8f, 0.26f), new(1, 0.8f, 0.72f));
        land.Mountains([0.44f, 0.3f, 0.42f, 0.26f, 0.44f, 0.34f], Color.Hex("A9B4E0"), Color.Hex("DBB8DB"), 0.03f, 20);
        land.Mist(0.56f, 0.12f, new(0.86f, 0.72f, 0.86f, 0.7f));
        land.Mountains([0.66f, 0.7f, 0.68f, 0.72f, 0.66f], _snow, Color.Hex("AFC0E0"), 0.01f, 14);
        // One posed pack serves two places: Third far off, painted before the trees, and Second
        // later, after the house, so that he stands before it.
        var pack = Cast.Pose(Izodod.MakePack(), "Taunt01", 0.4f);
        cast.Put(new(0.1f, 0.76f, 0.34f), pack.Find("Third")!, 24, 4);
        foreach (var (x, y, size) in ((float, float, float)[])[(0.2f, 0.74f, 0.2f), (0.93f, 0.76f, 0.26f)])
            land.Tree(x, y, size, Color.Hex("2C5E68"));
        var brush = new Brush(canvas);
        brush.Within(Width * 0.55f, Height * 0.58f, 2.4f, static b =>
        {
            // The chimney goes first, so that the snow on the roof hides its lower end: at x = 36
            // that snow spans about -32 to -13.5, and the chimney stops at -30.
            b.Solid(Box(22, -66, 36, -30, 1), "A86A4A", "6A3A24");
            b.Solid(Path("M-46,44 L-46,-14 L0,-52 L46,-14 L46,44Z"), "D8A06A", "8A5430");
            b.Line(Path("M-44,-2 L44,-2 M-44,13 L44,13 M-44,28 L44,28"), "5A321650", 3);
            b.Solid(Path("M-60,-12 L0,-62 L60,-12 L48,-4 L0,-42 L-48,-4Z"), "FFFFFF", "C4D6F0");
            b.Solid(Box(-10, 8, 12, 44, 2), "7A4422", "4A2612", 3);
            b.Solid(Box(-38, 2, -18, 22, 2), "FFF0A0", "FFB43A", 3);
            b.Solid(Box(20, 2, 40, 22, 2), "FFF0A0", "FFB43A", 3);
            b.Line(Path("M-28,2 L-28,22 M30,2 L30,22"), "5A3216", 2.5f);
        });
        cast.Put(new(0.84f, 0.86f, 0.4f), pack.Find("Second")!, -30, 4);
        // The nearest snow is painted over Second's surroundings and under Rook, whose foot at
        // 0.98 is below its edge, so he stands on it.
        land.Mountains([0.88f, 0.9f, 0.89f, 0.91f, 0.89f], _snow, Color.Hex("C4D2EC"), 0.006f, 14);
        cast.Put(new(0.25f, 0.98f, 0.5f), Cast.Pose(Runners.Finish(Rook.Winter()), "Celebrate", 0.45f), 16, 4);
        // Snow falls last, over everything. The fixed seed repeats the same 70 flakes at each
        // build; one paint serves them all, as only place and radius (1.5 to 4.5) vary.
        var random = new Random(2);
        using var flake = new SKPaint { IsAntialias = true, Color = new(255, 255, 255, 220) };
        for (int i = 0; i < 70; i++)
            canvas.DrawCircle(random.NextSingle() * Width, random.NextSingle() * Height, 1.5f + 3 * random.NextSingle(), flake);
    }
}
