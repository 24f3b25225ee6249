using SkiaSharp;

namespace Content;

/// <summary>The pictures that screens ask for by name, each a remote image in a bundle of its own.</summary>
static class PictureLibrary
{
    const int TokenSize = 192;

    public static readonly Recipe[] All =
    [
        .. Region("terrace", 7, RegionPictures.Terrace),
        .. Region("frost", 3, RegionPictures.Frost),
        .. Region("lagoon", 5, RegionPictures.Lagoon),
        Make("journey", JourneyMap.Width, JourneyMap.Height, canvas => new JourneyPainter(canvas).Paint()),
        .. SponsorPictures.All,
        .. Runners.Portraits,
        .. Hats.Portraits,
        .. Pets.Portraits,
        .. Totems.Portraits,
        .. MovePictures.All,
    ];

    /// <summary>How a region looks on the map, and the coin that stands for it; its name follows from that of the picture.</summary>
    static Recipe[] Region(string name, int seed, Action<Landscape> paint) =>
        [
            Make(name, 640, 448, canvas => paint(new(canvas, 640, 448, seed))),
            Make(name + "_token", TokenSize, TokenSize, canvas => PaintToken(canvas, paint)),
        ];

    internal static Recipe Make(string name, int width, int height, Action<SKCanvas> paint)
    {
        WebTextureBundleInfo info = new()
        {
            BundleName = name,
            TextureName = name + ".png",
            TextureWidth = width,
            TextureHeight = height,
            BundleLocation = AssetBundleLocation.Shipped,
            BundleVersion = 1,
        };
        return new(info, () =>
        {
            using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
            using var canvas = new SKCanvas(bitmap);
            canvas.Clear(SKColors.Transparent);
            paint(canvas);
            canvas.Flush();
            using var file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
            return
            [
                (
                    name,
                    new Texture
                    {
                        Name = name,
                        Width = width,
                        Height = height,
                        File = file.ToArray(),
                    }
                ),
            ];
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
}
