/*
 * Paints one scene in two forms, tall and wide, and hands both to the splash bundle together with
 * the program's icon. The recipe's function calls Paint once for each Composition; Paint owns the
 * bitmap and the canvas, has PaintMountains and PutDust draw on that canvas, and encodes the
 * result. Nothing is sorted by depth: what is painted later covers what came before, so the order
 * of the calls is the order from far to near.
 */
using SkiaSharp;

namespace Content;

/// <summary>
/// Paints what the player sees while the game starts: Rook runs towards him out of the mountains, the izodods at his heels. It
/// lies in a small bundle of its own, which is read before everything else.
/// </summary>
static class Splash
{
    /// <param name="Horizon">Where the road comes out of the mountains.</param>
    /// <param name="Emblem">How far below the upper edge the middle of the game's name stands, and its scale.</param>
    readonly record struct Composition(
        int Width,
        int Height,
        float Horizon,
        (float Y, float Scale) Emblem,
        Place Rook,
        Place Leader,
        Place Second,
        Place Third
    );

    /// <summary>
    /// Places are shares of the picture, while Emblem.Y is in pixels: in the tall form Rook's foot
    /// stands at 0.9 * 1600 = 1440. From Leader to Third the feet rise and the sizes shrink, which
    /// makes the pack recede.
    /// </summary>
    static readonly Composition _tall =
            new(
                900,
                1600,
                0.47f,
                (290, 1.24f),
                new(0.45f, 0.9f, 0.43f),
                new(0.69f, 0.69f, 0.31f),
                new(0.17f, 0.655f, 0.225f),
                new(0.45f, 0.585f, 0.15f)
            ),
        _wide =
            new(
                1600,
                900,
                0.46f,
                (142, 0.87f),
                new(0.47f, 0.93f, 0.6f),
                new(0.635f, 0.78f, 0.46f),
                new(0.31f, 0.75f, 0.36f),
                new(0.79f, 0.68f, 0.27f)
            );

    static readonly Color _gold = new(1, 0.76f, 0.5f),
        _haze = new(0.99f, 0.83f, 0.63f);

    /// <summary>
    /// Static fields are set in the order of the text, so this stays below the compositions and
    /// colours that Paint reads.
    /// </summary>
    public static readonly Recipe Recipe = new(ContentFolder.SplashBundle, () =>
        [
            (ZPLoadingSplashScreen.TallPicture, Paint(_tall)),
            (ZPLoadingSplashScreen.WidePicture, Paint(_wide)),
            (ZPLoadingSplashScreen.IconPicture, ProgramIcon.MakePicture()),
        ]
    );

    static Texture Paint(Composition form)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(form.Width, form.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        PaintMountains(new(canvas, form.Width, form.Height, seed: 12), form);
        var cast = new Cast(canvas, form.Width, form.Height);
        // The pack is posed once as a whole and its members are then found by name; the names must
        // match those that MakePack gives, since the "!" checks nothing at run time.
        var pack = Cast.Pose(Izodod.MakePack(), "Run01", 0.72f);
        PutDust(canvas, form, form.Leader);
        cast.Put(form.Third, pack.Find("Third")!, -14, 6);
        cast.Put(form.Second, pack.Find("Second")!, 12, 6);
        cast.Put(form.Leader, pack.Find("Leader")!, -4, 6);
        // The dust comes before Rook, so that it lies behind him, and 0.03 of the height above his
        // foot: 48 pixels in the tall form.
        PutDust(canvas, form, form.Rook with { Foot = form.Rook.Foot - 0.03f });
        cast.Put(form.Rook, Cast.Pose(Runners.Finish(Rook.Build()), "Run", 0.9f), 20, 0);
        // Moved first and scaled second, so that the scale leaves the offset alone. Neither is
        // undone, so whatever was painted after the emblem would be shifted and scaled too.
        canvas.Translate(form.Width / 2f, form.Emblem.Y);
        canvas.Scale(form.Emblem.Scale);
        Emblem.Paint(new(canvas));
        canvas.Flush();
        // JPEG keeps no transparency. ToArray copies the bytes, so the texture outlives the
        // encoded data, which is disposed here.
        using var file = bitmap.Encode(SKEncodedImageFormat.Jpeg, 92);
        return new()
        {
            Name = "splash",
            Width = form.Width,
            Height = form.Height,
            File = file.ToArray(),
        };
    }

    static void PaintMountains(Landscape land, Composition form)
    {
        // The ground takes what the horizon leaves: far + near * 0 is the horizon and far + near *
        // 1 the lower edge, in both forms.
        float far = form.Horizon,
            near = 1 - far;
        land.Sky(new(0.14f, 0.42f, 0.7f), new(0.62f, 0.78f, 0.8f), _gold, new(0.5f, far - 0.1f), new(1, 0.9f, 0.62f));
        land.Mountains(
            [far - 0.05f, far - 0.2f, far - 0.08f, far - 0.13f, far - 0.02f, far - 0.1f, far - 0.24f, far - 0.12f, far - 0.03f],
            Color.Hex("86A9B8"),
            _haze,
            0.02f,
            26
        );
        land.Mist(far, 0.09f, _haze with { A = 0.8f });
        land.Mountains(
            [far - 0.17f, far - 0.04f, far + 0.02f, far + 0.04f, far + 0.02f, far - 0.06f, far - 0.15f],
            Color.Hex("6E9A62"),
            Color.Hex("C9C98A"),
            0.015f,
            20
        );
        land.Mist(far + 0.05f, 0.07f, _haze with { A = 0.6f });
        land.Mountains(
            [far - 0.02f, far + near * 0.12f, far + near * 0.2f, far + near * 0.16f, far + near * 0.2f, far + near * 0.12f, far],
            Color.Hex("6F9A3A"),
            Color.Hex("3E6A24"),
            0.008f,
            18
        );
        // The road widens from 0.03 to 0.6 as it comes nearer, and ends at 1.04, below the lower
        // edge, so that its end is not seen.
        land.Road(
            Palette.Stone,
            (0.53f, far + near * 0.12f, 0.03f),
            (0.49f, far + near * 0.22f, 0.09f),
            (0.5f, far + near * 0.42f, 0.2f),
            (0.5f, far + near * 0.7f, 0.36f),
            (0.5f, 1.04f, 0.6f)
        );
        for (int i = 0; i < 5; i++)
        {
            // The power crowds the far pairs together: depth runs from 0.09 to 1. With the horizon
            // at 0.47, the feet go from about 0.57 to 0.87, and the last pillars stand right on
            // the picture's side edges.
            float depth = MathF.Pow((i + 1) / 5f, 1.5f),
                foot = far + near * (0.14f + 0.62f * depth),
                aside = 0.07f + 0.43f * depth;
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                // The comparison reads (i is even) == (side is right), so the two colours swap
                // sides from one pair to the next. The tree is painted before its pillar and
                // stands behind it.
                land.Tree(
                    0.5f + side * (aside + 0.1f + 0.05f * depth),
                    foot + 0.005f,
                    0.1f + 0.16f * depth,
                    i % 2 == 0 == side > 0 ? Palette.Leaf : Color.Hex("D9822B")
                );
                land.Pillar(0.5f + side * aside, foot, 0.06f + 0.2f * depth, Palette.Stone);
            }
        }
        land.Mist(far + near * 0.16f, 0.05f, _haze with { A = 0.45f });
    }

    static void PutDust(SKCanvas canvas, Composition form, Place place)
    {
        // The fixed seed gives the same cloud at each call, only moved and scaled by the place.
        // For Rook in the tall form, size is 688 pixels, so puffs spread up to 516 to either side
        // with radii of about 21 to 62.
        var random = new Random(4);
        for (int i = 0; i < 26; i++)
        {
            float size = place.Size * form.Height,
                x = place.X * form.Width + (random.NextSingle() - 0.5f) * size * 1.5f,
                y = place.Foot * form.Height - random.NextSingle() * size * 0.16f;
            using var puff = new SKPaint
            {
                IsAntialias = true,
                Color = new(255, 226, 176, (byte)(40 + random.Next(60))),
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * 0.012f),
            };
            canvas.DrawCircle(x, y, size * (0.03f + 0.06f * random.NextSingle()), puff);
        }
    }
}
