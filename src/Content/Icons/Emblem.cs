using SkiaSharp;
using static Content.Brush;

namespace Content;

/// <summary>The game's name as its poster shows it: letters of different heights on an arc, a gust of wind through the first and a gem in the last.</summary>
static class Emblem
{
    public const float Width = 700,
        Height = 270,
        Density = 1.5f;

    /// <summary>Units by which the ends of the arc hang below its middle, and half its length.</summary>
    const float Sag = 30,
        Reach = 300;
    const float Gap = 3,
        Depth = 10;

    static readonly (char Sign, float Height)[] _letters =
    [
        ('Z', 152),
        ('E', 108),
        ('P', 102),
        ('H', 97),
        ('Y', 95),
        ('R', 97),
        ('I', 100),
        ('N', 104),
        ('E', 110),
        ('2', 158),
    ];

    static readonly SKFont _font = new(SKTypeface.FromFamilyName("Smiley Sans"), 100);

    public static void Paint(Brush b)
    {
        var letters = Lay();
        var word = Union(letters);
        var gust = Union(
            Thick(Path("M-190,10 C-226,34 -282,42 -312,22 C-340,2 -330,-36 -302,-36 C-278,-36 -274,-6 -294,-4"), 10),
            Thick(Path("M-206,38 C-244,58 -296,62 -338,46"), 7)
        );
        var trail = Path("M-236,92 C-150,58 -60,62 40,66 C130,70 196,64 262,40 C214,88 120,92 30,86 C-60,80 -150,74 -236,92Z");

        // A block of wood and gold: its side is seen from below.
        for (float down = Depth; down >= 0; down -= 2)
            b.Rim(Move(word, 0, down), 13, "34170A");
        for (float down = Depth; down >= 0; down -= 2)
            b.Rim(Move(word, 0, down * 0.7f), 7, down > 0 ? "8A3A10" : "D9781C");
        b.Solid(trail, "F4FFFD", "5AD0DC", 4, "17505E");
        b.Rim(word, 3.5f, "5A260C");
        foreach (var letter in letters)
            b.Fill(letter, "FFF9DC", "FFAE1E");
        b.Solid(gust, "FFFFFF", "6FDCE6", 4, "17505E");
        var last = letters[^1].TightBounds;
        b.Within(last.Left + last.Width * 0.42f, last.Top + last.Height * 0.36f, 0.36f, Treasure.Gem, -6);
    }

    static SKPath[] Lay()
    {
        var letters = new SKPath[_letters.Length];
        float x = 0;
        for (int i = 0; i < letters.Length; i++)
        {
            var (sign, height) = _letters[i];
            // Recipes run on several threads, but a font serves one at a time.
            lock (_font)
                letters[i] = _font.GetTextPath(sign.ToString(), SKPoint.Empty);
            var bounds = letters[i].TightBounds;
            float scale = height / bounds.Height;
            // Slanted letters reach under one another.
            letters[i].Transform(SKMatrix.CreateTranslation(-bounds.Left, -bounds.MidY));
            letters[i].Transform(SKMatrix.CreateScale(scale, scale));
            if (i == letters.Length - 1)
                x += 14;
            letters[i] = Move(letters[i], x, 0);
            x += bounds.Width * scale + Gap - height * 0.09f;
        }
        float fit = MathF.Min(1, 2 * Reach / x);
        for (int i = 0; i < letters.Length; i++)
        {
            letters[i].Transform(SKMatrix.CreateTranslation(-x / 2, 0));
            letters[i].Transform(SKMatrix.CreateScale(fit, fit));
            float along = letters[i].TightBounds.MidX / Reach;
            letters[i] = Move(
                Turn(letters[i], float.RadiansToDegrees(MathF.Atan(2 * Sag * along / Reach)), along * Reach),
                0,
                Sag * along * along - Sag / 2
            );
        }
        return letters;
    }
}
