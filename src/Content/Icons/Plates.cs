/*
 * Lists the plates and marks of the interface with a painter for each. A painter draws round the
 * middle of its picture and gets half the width and height, so an edge is always written as minus
 * or plus that half. Raised, Sunk and Glossy work out size and border from the corner radius and
 * wrap the colours in a painter. Drawing happens only when Paint is called, and the same painter
 * can serve another height because it takes its edges from the arguments.
 */
using SkiaSharp;
using static Content.Brush;

namespace Content;

/// <summary>What texts and icons lie on: plates that stretch in the middle.</summary>
static class Plates
{
    /// <summary>Pixels for each unit of the interface.</summary>
    public const float Density = 2;

    /// <summary>
    /// Units of height in which plates are painted once more, for cards: the colours run evenly from top to bottom in both.
    /// </summary>
    public const float High = 160;

    /// <param name="Width">In units, as its height and its border, which is not stretched.</param>
    /// <param name="Paint">Gets half the width and half the height.</param>
    public sealed record Plate(
        string Name,
        float Width,
        float Height,
        float Border,
        Action<Brush, float, float> Paint,
        bool IsShaded = false
    );

    public static readonly Plate[] All =
    [
        Raised("Plate_Parchment", 26, "F4E2B8", "DDBB7C", "5A3216"),
        Raised("Plate_Wood", 18, "6A4A30", "3E2A1C", "2A170C"),
        Raised("Plate_Bar", 26, "5A3E2A", "38251A", "24140B"),
        Raised("Button_Green", 26, "8BE04A", "3E9A1E", "1F520E"),
        Raised("Button_Orange", 22, "FFD25A", "E08A14", "7A3C08"),
        Raised("Button_Blue", 22, "5AD8E8", "1586A0", "0A3E50"),
        Raised("Button_Red", 22, "FF8A6A", "C2301C", "5E140A"),
        Raised("Button_Wood", 18, "E8953E", "A85A1A", "5A2A0E"),
        Raised("Button_Dark", 18, "7A5638", "47301F", "2A170C"),
        Raised("Card_Gold", 20, "FFDE7E", "EFA32C", "6A3410"),
        Raised("Card_Wood", 20, "80603F", "4C3627", "2E1A0E"),
        Raised("Plate_Pill", 24, "F8E8C0", "E0BE80", "5A3216"),
        Sunk("Plate_Well", 22, "131F28", "22333F"),
        Sunk("Plate_Counter", 22, "2A170CB0", "4A2C18B0"),
        Sunk("Plate_Sky", 18, "84D4DA", "F8D29C"),
        Sunk("Plate_Groove", 12, "2A170C", "4A3020"),
        Glossy("Bar_Gold", 12, "FFF0A0", "F09A1C"),
        Glossy("Bar_Green", 12, "C6F58A", "4EAE28"),
        Glossy("Bar_Magic", 12, "7CF4E4", "149AB0"),
        Glossy("Bar_Red", 12, "FFA08A", "D03A22"),
        new("toggle_on", 88, 48, 0, Words.Switch(true)),
        new("toggle_off", 88, 48, 0, Words.Switch(false)),
        new("Knob", 56, 56, 0, static (b, r, _) => b.Solid(Disc(0, -1.5f, r - 8), "FFFDF0", "E6B868")),
        new("Ring", 60, 60, 0, static (b, r, _) => b.Line(Disc(0, 0, r - 6), "FFFFFF", 8)),
        new("Disc", 60, 60, 0, static (b, r, _) => b.Flat(Disc(0, 0, r - 1), "FFFFFF")),
        new("Glow", 60, 60, 0, static (b, r, _) => Soft(b, r)),
        new("Frame_Light", 44, 44, 20, static (b, r, _) => b.Line(Box(4 - r, 4 - r, r - 4, r - 4, 16), "FFFFFF", 5)),
        new("Frame_Marked", 60, 60, 27, static (b, r, _) =>
        {
            // Both lines follow one edge, so the wide dark one must come first: 13 under 7 leaves
            // 3 units of dark on either side of the light one.
            var edge = Box(8 - r, 8 - r, r - 8, r - 8, 20);
            b.Line(edge, "4A2408", 13);
            b.Line(edge, "FFF0A0", 7);
        }),
        new("White", 4, 4, 0, static (b, r, _) => b.Flat(Box(-r - 2, -r - 2, r + 2, r + 2, 0), "FFFFFF")),
    ];

    /// <summary>
    /// The border is the corner and 4 units more, which leaves 4 units to stretch: a corner of 26
    /// gives a size of 64 and a border of 30. The corner must stay above 7, since the innermost
    /// line is rounded by corner - 7.
    /// </summary>
    static Plate Raised(string name, float corner, string upper, string lower, string ink) =>
        new(
            name,
            corner * 2 + 12,
            corner * 2 + 12,
            corner + 4,
            (b, w, h) =>
            {
                // Ends 4 units above the lower edge, so that the shadow, moved down by 3, still
                // fits in the picture.
                var outer = Box(1 - w, 1 - h, w - 1, h - 4, corner);
                // Lies 3.5 units inside the outer shape on each side and has a radius smaller by
                // as much, which keeps the rim equally thick round the corners.
                var inner = Box(4.5f - w, 4.5f - h, w - 4.5f, h - 7.5f, corner - 3.5f);
                b.Flat(Move(outer, 0, 3), "1A0A0460");
                b.Flat(outer, ink);
                b.Fill(inner, upper, lower);
                // A second, softer light inside the rim makes the plate look thick.
                b.Line(Box(8 - w, 8 - h, w - 8, h - 11, corner - 7), "FFFFFF1E", 2);
            },
            IsShaded: true
        );

    static Plate Sunk(string name, float corner, string upper, string lower) =>
        new(
            name,
            corner * 2 + 8,
            corner * 2 + 4,
            corner + 2,
            (b, w, h) =>
            {
                // Also serves as the clip below, so the shadow follows the same outline as the
                // shaded face.
                var hole = Box(1 - w, 1 - h, w - 1, h - 1, corner);
                Shade(b, hole, upper, lower);
                b.Canvas.Save();
                b.Canvas.ClipPath(hole, antialias: true);
                // Half of this line falls outside the hole and is clipped away. Moved down by 1,
                // it covers about 3 units at the top and 1 at the bottom, as if the light came
                // from above.
                b.Line(Move(hole, 0, 1), "1A0A0440", 4);
                // Without this the clip would stay on the canvas for whatever is drawn next.
                b.Canvas.Restore();
            },
            IsShaded: true
        );

    static Plate Glossy(string name, float corner, string upper, string lower) =>
        new(
            name,
            corner * 2 + 8,
            corner * 2 + 4,
            corner + 2,
            (b, w, h) =>
            {
                b.Fill(Box(1 - w, 1 - h, w - 1, h - 1, corner), upper, lower);
                b.Line(Box(5 - w, 5 - h, w - 5, h - 5, corner - 4), "FFFFFF38", 3);
            },
            IsShaded: true
        );

    static void Shade(Brush b, SKPath shape, string upper, string lower)
    {
        // The colours run over the height of the shape itself, so a taller plate gets a longer run
        // between the same two colours.
        var bounds = shape.TightBounds;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(
                new(0, bounds.Top),
                new(0, bounds.Bottom),
                [Of(upper), Of(lower)],
                SKShaderTileMode.Clamp
            ),
        };
        b.Canvas.DrawPath(shape, paint);
    }

    /// <summary>
    /// The last colour is fully transparent exactly at the radius of the circle, so the glow has no
    /// visible edge. For the 60 unit picture the middle colour lies 13.5 units from the centre.
    /// </summary>
    static void Soft(Brush b, float radius)
    {
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                new(0, 0),
                radius,
                [Of("FFFFFF"), Of("FFFFFF60"), Of("FFFFFF00")],
                [0, 0.45f, 1],
                SKShaderTileMode.Clamp
            ),
        };
        b.Canvas.DrawCircle(0, 0, radius, paint);
    }
}
