using SkiaSharp;
using static Content.Brush;

namespace Content;

/// <summary>Numbers and short calls that are shown as pictures.</summary>
static class Words
{
    static readonly SKFont _font = new(SKTypeface.FromFamilyName("Smiley Sans"), 100);

    /// <summary>The typeface that was found on this machine: pictures that were painted with another one are painted again.</summary>
    public static string Typeface => _font.Typeface.FamilyName;

    /// <summary>A text as large as an icon allows.</summary>
    public static Action<Brush> Word(string text) =>
        b =>
        {
            // Recipes run on several threads, but a font serves one at a time.
            SKPath shape;
            lock (_font)
                shape = _font.GetTextPath(text, SKPoint.Empty);
            var bounds = shape.TightBounds;
            float scale = MathF.Min(88 / bounds.Width, 84 / bounds.Height);
            shape.Transform(SKMatrix.CreateTranslation(-bounds.MidX, -bounds.MidY));
            shape.Transform(SKMatrix.CreateScale(scale, scale));
            b.Solid(shape, "FFF6D0", "FFB52C", 5);
        };

    public static void Gift(Brush b)
    {
        b.Solid(Box(-36, -10, 36, 42, 4), "FF8A6A", "C2301C");
        b.Solid(Box(-42, -24, 42, -4, 4), "FFA488", "D8402A");
        b.Fill(Box(-8, -24, 8, 42, 1), "FFF0A0", "EE9A1C");
        b.Solid(
            Thick(Path("M0,-26 C-30,-28 -34,-50 -18,-46 C-8,-44 0,-32 0,-26 C0,-32 8,-44 18,-46 C34,-50 30,-28 0,-26Z"), 6),
            "FFF0A0",
            "EE9A1C",
            3
        );
    }

    public static void Shirt(Brush b)
    {
        b.Solid(Path("M-18,-38 C-10,-28 10,-28 18,-38 L46,-22 L36,2 L26,-3 L26,40 L-26,40 L-26,-3 L-36,2 L-46,-22Z"), "8CE8FF", "1C7FB8");
        b.Flat(Star(0, 6, 15, 7), "FFE48A");
    }

    /// <summary>Something crossed out.</summary>
    public static Action<Brush> No(Action<Brush> what) =>
        b =>
        {
            b.Within(0, 0, 0.72f, what);
            b.Solid(Thick(Path("M-30,30 L30,-30 M-41,0 C-41,-55 41,-55 41,0 C41,55 -41,55 -41,0"), 9), "FF8A6A", "C2301C", 3);
        };

    public static Action<Brush, float, float> Switch(bool isOn) =>
        (b, w, h) =>
        {
            b.Solid(Box(5 - w, 5 - h, w - 5, h - 6, h - 6), isOn ? "8BE04A" : "8A7A6A", isOn ? "3E9A1E" : "5A4A3E", 3);
            b.Solid(Disc(isOn ? w - h : h - w, -0.5f, h - 9), "FFFFFF", "E4D8C0", 2);
        };
}
