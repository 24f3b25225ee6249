/*
 * Collects the recipes for pictures and offers Make, which wraps a painting function as a recipe
 * for one PNG texture. Other classes use Make for their own lists, which All then joins. Setting
 * up All creates recipes but paints none of Make's pictures; that waits until a recipe's function
 * runs.
 */
using SkiaSharp;

namespace Content;

/// <summary>The pictures that screens ask for by name, each a remote image in a bundle of its own.</summary>
static class PictureLibrary
{
    public static readonly Recipe[] All =
    [
        .. RegionPictures.All,
        Make("journey", JourneyMap.Width, JourneyMap.Height, canvas => new JourneyPainter(canvas).Paint()),
        .. SponsorPictures.All,
        .. Runners.Portraits,
        .. Hats.Portraits,
        .. Pets.Portraits,
        .. Totems.Portraits,
    ];

    /// <summary>
    /// Must not read All, since RegionPictures calls it while All is still being filled.
    /// </summary>
    internal static Recipe Make(string name, int width, int height, Action<SKCanvas> paint)
    {
        // The size is stated before anything is painted, so it must be the size of the bitmap
        // below.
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
            // Points that paint leaves untouched stay see-through.
            canvas.Clear(SKColors.Transparent);
            paint(canvas);
            // Finishes pending drawing before the bitmap is encoded.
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
}
