using SkiaSharp;

namespace Content;

/// <summary>The pictures that screens ask for by name, each a remote image in a bundle of its own.</summary>
static class PictureLibrary
{
    const int TokenSize = 192;

    public static readonly Recipe[] All =
    [
        Make("terrace", 640, 448, canvas => PaintTerrace(new(canvas, 640, 448, seed: 7))),
        // The name follows from that of the region's picture.
        Make("terrace_token", TokenSize, TokenSize, canvas => PaintToken(canvas, PaintTerrace)),
        Make("frost", 640, 448, canvas => PaintFrost(new(canvas, 640, 448, seed: 3))),
        Make("frost_token", TokenSize, TokenSize, canvas => PaintToken(canvas, PaintFrost)),
        Make("journey", JourneyMap.Width, JourneyMap.Height, canvas => new JourneyPainter(canvas).Paint()),
        .. SponsorPictures.All, .. Runners.Portraits, .. Hats.Portraits, .. Pets.Portraits, .. Totems.Portraits,
    ];

    /// <param name="more">Other sources that the picture is made from.</param>
    internal static Recipe Make(string name, int width, int height, Action<SKCanvas> paint, params string[] more)
    {
        WebTextureBundleInfo info = new()
        {
            BundleName = name, TextureName = name + ".png", TextureWidth = width, TextureHeight = height, BundleLocation = AssetBundleLocation.Shipped, BundleVersion = 1,
        };
        return new(info, ["Content/Pictures", "Content/Icons", "Content/Modelling/Palette.cs", "Zephyrine/Ui/Map/JourneyMap.cs", .. more], () =>
        {
            using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
            using var canvas = new SKCanvas(bitmap);
            canvas.Clear(SKColors.Transparent);
            paint(canvas);
            canvas.Flush();
            using var file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
            return [(name, new Texture { Name = name, Width = width, Height = height, File = file.ToArray() })];
        });
    }

    /// <summary>A golden coin with the region in its middle.</summary>
    static void PaintToken(SKCanvas canvas, Action<Landscape> region)
    {
        const float middle = TokenSize / 2f;
        canvas.Save();
        canvas.Translate(middle, middle);
        canvas.Scale(TokenSize / 108f);
        new Brush(canvas).Solid(Brush.Disc(0, 0, 46), "FFF0A0", "E08A14");
        canvas.Restore();
        canvas.Save();
        canvas.ClipPath(Brush.Disc(middle, middle, TokenSize * 0.34f), antialias: true);
        // Only the part around the road.
        canvas.Translate(-TokenSize * 0.26f, 0);
        region(new(canvas, (int)(TokenSize * 1.45f), TokenSize, seed: 7));
        canvas.Restore();
    }

    static void PaintTerrace(Landscape land)
    {
        Color gold = new(1, 0.76f, 0.5f), haze = new(0.98f, 0.84f, 0.66f), water = Color.Hex("4FA9B2"), shine = Color.Hex("FFE2A6"), grass = Palette.Moss;
        land.Sky(new(0.14f, 0.42f, 0.7f), new(0.62f, 0.78f, 0.8f), gold, new(0.3f, 0.3f), new(1, 0.88f, 0.6f));
        land.Mountains([0.42f, 0.27f, 0.4f, 0.33f, 0.18f, 0.3f, 0.22f, 0.4f], Color.Hex("8FB3BC"), haze, 0.03f);
        land.Mist(0.5f, 0.12f, haze with { A = 0.7f });
        land.Mountains([0.36f, 0.5f, 0.54f, 0.55f, 0.5f, 0.4f, 0.3f], Color.Hex("5F8F6A"), Color.Hex("C9C98A"), 0.025f, 18);
        land.Mist(0.62f, 0.1f, haze with { A = 0.55f });
        land.Mountains([0.56f, 0.6f, 0.66f, 0.68f, 0.66f, 0.6f, 0.52f], Color.Hex("6F9A3A"), Color.Hex("4E7A2A"), 0.01f, 16);
        for (int i = 0; i < 6; i++)
        {
            float near = i / 5f;
            land.Terrace(-0.05f, 0.44f - near * 0.12f, 0.6f + i * 0.068f, 0.02f + near * 0.03f, 0.03f + near * 0.014f, 0.03f + near * 0.01f, grass, water, shine);
            land.Terrace(0.62f + near * 0.1f, 1.05f, 0.57f + i * 0.072f, 0.02f + near * 0.03f, 0.03f + near * 0.014f, 0.03f + near * 0.01f, grass, water, shine);
        }
        land.Road(Palette.Stone, (0.55f, 0.6f, 0.008f), (0.57f, 0.66f, 0.018f), (0.53f, 0.74f, 0.035f), (0.5f, 0.85f, 0.07f), (0.52f, 1.03f, 0.14f));
        land.Pillar(0.5f, 0.68f, 0.09f, Palette.Stone);
        land.Pillar(0.62f, 0.68f, 0.09f, Palette.Stone);
        land.Pillar(0.35f, 0.95f, 0.26f, Palette.Stone);
        land.Pillar(0.72f, 0.95f, 0.26f, Palette.Stone);
        land.Tree(0.09f, 0.72f, 0.17f, Palette.Leaf);
        land.Tree(0.9f, 0.7f, 0.2f, Color.Hex("D9822B"));
        land.Tree(0.97f, 0.9f, 0.3f, Palette.Leaf);
    }

    static void PaintFrost(Landscape land)
    {
        Color rose = new(1, 0.66f, 0.68f), haze = new(0.86f, 0.72f, 0.86f), snow = Color.Hex("DCE7F6"), brick = Color.Hex("8E9AB6"), fir = Color.Hex("2C5E68");
        land.Sky(new(0.07f, 0.1f, 0.34f), new(0.5f, 0.5f, 0.82f), rose, new(0.74f, 0.34f), new(1, 0.8f, 0.72f));
        land.Mountains([0.3f, 0.16f, 0.34f, 0.22f, 0.38f, 0.2f, 0.32f, 0.24f], Color.Hex("A9B4E0"), haze, 0.03f);
        land.Mist(0.48f, 0.12f, haze with { A = 0.7f });
        land.Mountains([0.4f, 0.5f, 0.42f, 0.52f, 0.47f, 0.38f, 0.46f], Color.Hex("8C9CCB"), snow, 0.03f, 18);
        land.Mist(0.62f, 0.1f, haze with { A = 0.5f });
        land.Mountains([0.66f, 0.6f, 0.66f, 0.72f, 0.66f, 0.6f, 0.58f], snow, Color.Hex("AFC0E0"), 0.012f, 16);
        land.Road(brick, (0.7f, 0.57f, 0.008f), (0.6f, 0.63f, 0.018f), (0.62f, 0.72f, 0.035f), (0.5f, 0.84f, 0.07f), (0.52f, 1.03f, 0.15f));
        land.Pillar(0.7f, 0.6f, 0.12f, brick);
        land.Pillar(0.56f, 0.72f, 0.16f, brick);
        land.Pillar(0.35f, 0.96f, 0.32f, brick);
        land.Pillar(0.72f, 0.96f, 0.32f, brick);
        foreach (var (x, y, size) in ((float, float, float)[])[(0.1f, 0.72f, 0.16f), (0.2f, 0.8f, 0.2f), (0.88f, 0.74f, 0.2f), (0.96f, 0.92f, 0.3f), (0.04f, 0.95f, 0.28f)]) land.Tree(x, y, size, fir);
    }
}
