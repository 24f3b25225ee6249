/*
 * Paints three tall wallpapers, saves each as a large and a small PNG, and adds a portrait of each
 * runner. Make sets up one Skia canvas and gives it to a scene method through two helpers,
 * Landscape for scenery and Cast for posed models. The scenes place things by shares of the
 * picture, with y growing downwards, and paint from far to near, so the order of their calls
 * decides what covers what.
 */
using SkiaSharp;

namespace Content;

/// <summary>
/// Pictures for the player's own screen, which the classic store sells, and what it shows of them and of its runners. They lie in a
/// bundle of their own.
/// </summary>
static class ClassicWallpapers
{
    const int Width = 1080,
        Height = 1920,
        PreviewShare = 6;

    /// <summary>Metres above the ground at which a bust begins: the shoulders.</summary>
    const float Bust = 1.02f;

    static readonly Color _violet = Color.Hex("3A2A66"),
        _rose = Color.Hex("A85A78"),
        _glow = Color.Hex("F79A56"),
        _haze = Color.Hex("F2A06A"),
        _stone = Color.Hex("8A6E58"),
        _jungle = Color.Hex("3E6A48"),
        _deep = Color.Hex("1E3A3C"),
        _shine = Color.Hex("D08A78"),
        _water = Color.Hex("1E4E62");

    public static readonly Recipe Recipe = new("Classic/Wallpapers", () =>
        [.. Make("A", Escape), .. Make("B", River), .. Make("C", Night), .. Faces()]
    );

    /// <summary>
    /// The number in the path is the runner's place in ClassicFigures.Runners(), so a new order
    /// there gives the faces new numbers.
    /// </summary>
    static IEnumerable<(string, Thing)> Faces() =>
        ClassicFigures
            .Runners()
            .Select(
                static (runner, i) =>
                    (ClassicStore.FacePath + i, (Thing)Portrait.Draw("Face" + i, Cast.Pose(runner.Item2, "Idle", 0), 20, Bust))
            );

    static (string, Thing)[] Make(string name, Action<Landscape, Cast> paint)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        paint(new(canvas, Width, Height, name[0]), new(canvas, Width, Height));
        // What was drawn has to reach the bitmap before it is read for the small copy and the
        // files.
        canvas.Flush();
        // The preview is a sixth of the size, 180 by 320. At such a step plain linear sampling
        // would skip most pixels, so mipmaps are used too.
        using var small = bitmap.Resize(
            new SKImageInfo(Width / PreviewShare, Height / PreviewShare),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        // Both pictures are encoded here, before the bitmaps are disposed at the end of the
        // method; ToArray gives the texture bytes that outlive the encoder's data.
        return [(ClassicStore.WallpaperPath + name, Save(bitmap)), (ClassicStore.PreviewPath + name, Save(small))];

        Texture Save(SKBitmap picture)
        {
            using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
            return new()
            {
                Name = name,
                Width = picture.Width,
                Height = picture.Height,
                File = file.ToArray(),
            };
        }
    }

    /// <summary>
    /// The number counts from 0, and one beyond the last runner throws. Each call goes through
    /// Runners() afresh.
    /// </summary>
    static SceneObject Runner(int number, string movement, float share) =>
        Cast.Pose(ClassicFigures.Runners().ElementAt(number).Item2, movement, share);

    static void Dusk(Landscape land, Vector2 sun)
    {
        land.Sky(_violet, _rose, _glow, sun, new(1, 0.76f, 0.46f));
        land.Mountains([0.42f, 0.3f, 0.38f, 0.27f, 0.4f, 0.34f, 0.42f], Color.Hex("6E4468"), _haze, 0.015f, 20);
        land.Mist(0.46f, 0.08f, _haze with { A = 0.8f });
    }

    /// <summary>The runner comes out of the old gate, with the pack behind him.</summary>
    static void Escape(Landscape land, Cast cast)
    {
        Dusk(land, new(0.5f, 0.36f));
        // These ridges hide the foot of the evening mountains. The slope after the palms is lowest
        // in the middle, 0.8 against 0.6 at the sides, which leaves a valley for the road.
        land.Mountains([0.4f, 0.47f, 0.52f, 0.53f, 0.5f, 0.46f, 0.38f], _jungle, _deep, 0.012f, 20);
        foreach (var (x, size) in ((float, float)[])[(0.08f, 0.36f), (0.93f, 0.4f), (0.2f, 0.24f), (0.82f, 0.26f)])
            land.Palm(x, 0.62f + size * 0.2f, size, Color.Hex("5E8A3C"));
        // A nearer slope hides where the palms grow.
        land.Mountains([0.6f, 0.65f, 0.72f, 0.8f, 0.72f, 0.66f, 0.6f], _jungle, _deep, 0.012f, 20);
        // Each point has a middle, a height and a width. The road widens from 0.05 to 0.56 and
        // ends at 1.04, past the lower edge, so that no end shows.
        land.Road(_stone, (0.5f, 0.5f, 0.05f), (0.5f, 0.58f, 0.12f), (0.5f, 0.74f, 0.27f), (0.5f, 1.04f, 0.56f));
        foreach (int side in (int[])[-1, 1])
            land.Pillar(0.5f + side * 0.2f, 0.58f, 0.2f, _stone);
        // The whole pack is posed once, then its members are taken out by name and put down one by
        // one. They come nearer from 0.63 to 0.73, and the runner follows last at 0.93, in front
        // of them.
        var pack = Cast.Pose(Izodod.MakePack(), "Run01", 0.72f);
        cast.Put(new(0.3f, 0.63f, 0.13f), pack.Find("Third")!, -10, 6);
        cast.Put(new(0.7f, 0.66f, 0.17f), pack.Find("Second")!, 10, 6);
        cast.Put(new(0.47f, 0.73f, 0.26f), pack.Find("Leader")!, 0, 6);
        cast.Put(new(0.52f, 0.93f, 0.33f), Runner(0, "Run", 0.9f), 16, 0);
        foreach (var (x, y) in ((float, float)[])[(0.03f, 0.98f), (0.97f, 1), (0.12f, 1.03f), (0.88f, 1.04f)])
            land.Bush(x, y, 0.1f, _jungle);
    }

    /// <summary>A quiet evening on the river.</summary>
    static void River(Landscape land, Cast cast)
    {
        Dusk(land, new(0.66f, 0.4f));
        land.Mountains([0.46f, 0.5f, 0.52f, 0.53f, 0.52f, 0.49f, 0.45f], Color.Hex("5A5A52"), _deep, 0.01f, 20);
        // The water starts at 0.53, where the ridges before it end, and 0.66 repeats the sun's x
        // from Dusk, so the two should change together.
        land.Water(0.53f, _shine, _water, 0.66f, Color.Hex("FFD89A"));
        foreach (var (x, y, size) in ((float, float, float)[])[(0.08f, 0.8f, 0.44f), (0.95f, 0.84f, 0.5f)])
            land.Palm(x, y, size, Color.Hex("6E8A3C"));
        // The middle values of 1.04 lie below the picture, so only the two banks at the sides
        // remain and the river stays open.
        land.Mountains([0.7f, 0.84f, 1.04f, 1.04f, 1.04f, 0.86f, 0.72f], _jungle, _deep, 0.01f, 20);
        land.Road(_stone, (0.44f, 0.9f, 0.3f), (0.46f, 1.04f, 0.42f));
        foreach (int side in (int[])[-1, 1])
            land.Pillar(0.44f + side * 0.27f, 0.915f, 0.08f, _stone);
        cast.Put(new(0.45f, 0.95f, 0.27f), Runner(3, "Idle", 0.2f), 150, 4);
        foreach (var (x, y) in ((float, float)[])[(0.08f, 1.02f), (0.9f, 1.02f)])
            land.Bush(x, y, 0.12f, _jungle);
    }

    /// <summary>The pack waits in the dark.</summary>
    static void Night(Landscape land, Cast cast)
    {
        land.Sky(Color.Hex("141430"), Color.Hex("34305E"), Color.Hex("7A4E7E"), new(0.5f, 0.3f), new(0.86f, 0.8f, 1));
        land.Mountains([0.44f, 0.36f, 0.42f, 0.33f, 0.43f, 0.38f, 0.45f], Color.Hex("2E2A56"), Color.Hex("6A4E80"), 0.015f, 20);
        land.Mist(0.5f, 0.09f, Color.Hex("8A6A9AB0"));
        land.Mountains([0.62f, 0.58f, 0.6f, 0.59f, 0.61f, 0.57f, 0.6f], Color.Hex("24403E"), Color.Hex("101C24"), 0.01f, 20);
        // The two at the sides are turned by 24 and -24 and painted first; the leader is larger,
        // stands lower and so comes last.
        var pack = Cast.Pose(Izodod.MakePack(), "Idle01", 0.3f);
        cast.Put(new(0.2f, 0.7f, 0.2f), pack.Find("Second")!, 24, 4);
        cast.Put(new(0.82f, 0.71f, 0.19f), pack.Find("Third")!, -24, 4);
        cast.Put(new(0.5f, 0.82f, 0.36f), pack.Find("Leader")!, 0, 4);
        foreach (
            var (x, y, size) in ((float, float, float)[])
                [(0.06f, 0.96f, 0.18f), (0.3f, 1.02f, 0.14f), (0.7f, 1.02f, 0.15f), (0.95f, 0.97f, 0.2f)]
        )
            land.Bush(x, y, size, Color.Hex("2A4E44"));
    }
}
