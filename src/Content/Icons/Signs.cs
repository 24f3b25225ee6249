/*
 * Paints the signs for buttons and the marks beside texts, round the point 0,0. Plain signs are
 * fields made by Cut, which gives them all the same two colours, so they differ in shape alone.
 * Signs with colours of their own are methods that draw layer on layer, later ones on top. Badge
 * and Arrow return painters for colours chosen by the caller, and Badge sets any other painter,
 * such as one of the fields, on a disc.
 */
using SkiaSharp;
using static Content.Brush;

namespace Content;

/// <summary>Signs on buttons and marks beside texts.</summary>
static class Signs
{
    /// <summary>A sign cut from cream wood.</summary>
    static Action<Brush> Cut(Func<SKPath> shape) => b => b.Solid(shape(), Cream, Sand);

    /// <summary>
    /// For signs that are a mere stroke: the path is an open line, and Thick gives it a body 17
    /// units wide.
    /// </summary>
    static Action<Brush> Cut(string way) => Cut(() => Thick(Path(way), 17));

    /// <summary>
    /// Each shape is a function, so its path is built when the sign is painted and not when the
    /// class is first used. In Play, "is var" always matches and just names the rim, so the part
    /// after the colon is never reached. The door of Home is cut down to 40, past the foot of the
    /// wall at 36, which leaves it open below.
    /// </summary>
    public static readonly Action<Brush> Pause = Cut(() => Union(Box(-28, -32, -7, 32, 6), Box(7, -32, 28, 32, 6))),
        Play = Cut(() => Thick(Path("M-18,-28 L28,0 L-18,28Z"), 12) is var rim ? Union(rim, Path("M-18,-28 L28,0 L-18,28Z")) : rim),
        Back = Cut("M13,-28 L-15,0 L13,28"),
        Next = Cut("M-13,-28 L15,0 L-13,28"),
        Up = Cut("M-28,13 L0,-15 L28,13"),
        Down = Cut("M-28,-13 L0,15 L28,-13"),
        Close = Cut("M-24,-24 L24,24 M24,-24 L-24,24"),
        Check = Cut("M-29,3 L-8,24 L29,-21"),
        Plus = Cut("M0,-29 L0,29 M-29,0 L29,0"),
        Question = Cut(() => Union(Thick(Path("M-19,-19 C-17,-42 23,-42 21,-16 C20,-2 1,-2 1,14"), 15), Disc(1, 34, 9))),
        Information = Cut(() => Union(Disc(0, -30, 9.5f), Thick(Path("M0,-8 L0,32"), 16))),
        Restart = Cut(() => Union(Thick(Path("M24,-17 C8,-37 -30,-28 -30,3 C-30,36 22,42 30,10"), 12), Path("M36,-38 L36,-4 L4,-9Z"))),
        Home = Cut(() =>
            Union(
                Thick(Path("M-37,0 L0,-33 L37,0"), 12),
                Without(Box(-26, -10, 26, 36, 4), Box(-9, 10, 9, 40, 3)),
                Path("M-26,-8 L0,-32 L26,-8Z")
            )
        ),
        Share = Cut(() => Union(Thick(Path("M22,-24 L-22,0 L22,24"), 9), Union(Disc(24, -26, 14), Disc(-24, 0, 14), Disc(24, 26, 14)))),
        Sound = Cut(() =>
            Union(
                Path("M-40,-13 L-24,-13 L-2,-33 L-2,33 L-24,13 L-40,13Z"),
                Thick(Path("M13,-14 C20,-6 20,6 13,14 M25,-27 C41,-12 41,12 25,27"), 8)
            )
        ),
        Music = Cut(() =>
            Union(Oval(-20, 27, 15, 12), Oval(23, 19, 15, 12), Path("M-14,-28 L38,-40 L38,20 L28,20 L28,-22 L-5,-15 L-5,28 L-14,28Z"))
        ),
        Person = Cut(() => Union(Disc(0, -19, 20), Path("M-38,40 C-38,-2 38,-2 38,40Z"))),
        Bag = Cut(() => Union(Thick(Path("M-15,-12 C-17,-46 17,-46 15,-12"), 8), Path("M-34,-16 L34,-16 L40,38 L-40,38Z"))),
        List = Cut(() =>
            Union(Thick(Path("M-12,-26 L34,-26 M-12,0 L34,0 M-12,26 L34,26"), 12), Disc(-33, -26, 7), Disc(-33, 0, 7), Disc(-33, 26, 7))
        ),
        Runner = Cut(() =>
            Union(
                Disc(14, -36, 11),
                Thick(Path("M8,-20 L-3,6 M7,-17 L-14,-16 L-24,-2 M9,-18 L20,-3 L34,-8"), 10),
                Thick(Path("M-3,7 L15,18 L11,40 M-3,7 L-13,24 L-36,25"), 12)
            )
        );

    public static void Gear(Brush b)
    {
        var gear = Disc(0, 0, 30);
        // Eight teeth, 45 degrees apart. Their feet lie 24 units from the middle, inside the disc
        // of 30, so no gap opens between tooth and disc.
        for (int i = 0; i < 8; i++)
            gear = Union(gear, Brush.Turn(Path("M-9,-43 L9,-43 L12,-24 L-12,-24Z"), i * 45));
        // The hole is cut after all teeth are joined, and the whole is painted once, as a single
        // shape.
        b.Solid(Without(gear, Disc(0, 0, 13)), "EEF4F8", "8FA6B4");
    }

    /// <summary>A finger's way over the picture.</summary>
    public static void Swipe(Brush b)
    {
        // The trail fades away from the arrow: the farther bar, from 38 to 46, has half the
        // opacity of the nearer one, from 26 to 34.
        foreach (var (y, light) in ((float, string)[])[(44, "FFF0A040"), (32, "FFF0A080")])
            b.Flat(Path($"M-15,{y - 6} L15,{y - 6} L13,{y + 2} L-13,{y + 2}Z"), light);
        b.Solid(Path("M0,-44 L38,-4 L16,-4 L16,22 L-16,22 L-16,-4 L-38,-4Z"), "FFF6C0", "F4A21C", 5);
    }

    public static void Heart(Brush b)
    {
        b.Solid(Path("M0,40 C-58,2 -44,-38 -20,-38 C-8,-38 0,-28 0,-22 C0,-28 8,-38 20,-38 C44,-38 58,2 0,40Z"), "FF8A8A", "CE1E34");
        b.Line(Path("M-30,-12 C-30,-22 -25,-27 -19,-28"), "FFFFFFAA", 5);
    }

    public static void Lock(Brush b)
    {
        // The shackle comes first, because its ends at -4 have to vanish behind the body, which
        // starts at -8.
        b.Solid(Thick(Path("M-18,-4 L-18,-18 C-18,-42 18,-42 18,-18 L18,-4"), 10), "E4ECF0", "93A5B0");
        b.Solid(Box(-32, -8, 32, 40, 7), "FFE48A", "D98212");
        b.Flat(Union(Disc(0, 11, 7), Path("M-4,12 L4,12 L7,28 L-7,28Z")), Ink);
    }

    public static void Video(Brush b)
    {
        b.Solid(Box(-44, -32, 44, 32, 9), "FFFFFF", "BFE4EE");
        // Gives four holes on each side, at -25, -12, 1 and 14; the next would be at 27, beyond
        // the limit.
        foreach (int x in (int[])[-36, 29])
            for (int y = -25; y < 25; y += 13)
                b.Flat(Box(x, y, x + 7, y + 8, 2), "17708A");
        b.Solid(Path("M-11,-17 L18,0 L-11,17Z"), "FFD25A", "E08A14", 3);
    }

    public static void Calendar(Brush b)
    {
        b.Solid(Box(-38, -32, 38, 40, 7), "FFFDF0", "E8D6AC");
        // The upper corners repeat the page's radius of 7, so the red head does not stick out of
        // it.
        b.Fill(Path("M-38,-14 L-38,-25 C-38,-29 -35,-32 -31,-32 L31,-32 C35,-32 38,-29 38,-25 L38,-14Z"), "FF7A5A", "C93A26");
        foreach (int x in (int[])[-18, 18])
            b.Solid(Box(x - 4, -43, x + 4, -23, 4), "E4ECF0", "93A5B0", 2.5f);
        b.Line(Path("M-17,11 L-4,24 L19,-1"), "3E9A1E", 9);
    }

    public static void Mail(Brush b)
    {
        b.Solid(Box(-43, -29, 43, 31, 6), "FFFDF0", "E4CF9E");
        b.Line(Path("M-38,-24 L0,8 L38,-24 M-38,27 L-12,0 M38,27 L12,0"), "A9763F", 4.5f);
    }

    public static void Bell(Brush b)
    {
        // Painted before the bell, which hides the clapper down to 28 and leaves the rest showing.
        b.Solid(Disc(0, 33, 9), "E4901C", "A85A10");
        b.Solid(Path("M0,-42 C30,-40 24,-6 38,20 L38,28 L-38,28 L-38,20 C-24,-6 -30,-40 0,-42Z"), "FFF0A0", "EE9A1C");
    }

    /// <summary>The portrait of a player who is not known.</summary>
    public static void Nobody(Brush b)
    {
        // Head and shoulders are half transparent and would look darker where they met. They stay
        // apart: the head ends at 11, the shoulders start at 16.
        b.Flat(Disc(0, -14, 25), "2A1810A0");
        b.Flat(Box(-36, 16, 36, 44, 10), "2A1810A0");
    }

    /// <summary>A round badge with a sign.</summary>
    public static Action<Brush> Badge(string light, string dark, Action<Brush> sign, float size = 0.55f) =>
        b =>
        {
            b.Solid(Disc(0, 0, 43), light, dark);
            b.Within(0, 0, size, sign);
        };

    /// <summary>
    /// Points up when the turn is 0. The path is turned before it is painted.
    /// </summary>
    public static Action<Brush> Arrow(string light, string dark, float turn) =>
        b => b.Solid(Brush.Turn(Path("M0,-40 L36,-2 L15,-2 L15,38 L-15,38 L-15,-2 L-36,-2Z"), turn), light, dark);
}
