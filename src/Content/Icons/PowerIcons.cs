/*
 * Paints the power icons, each round the point 0,0 with y growing downwards and reaching less than
 * 50 units from it in its coordinates. What is drawn later covers what came before, so the order
 * of the calls in a painter is part of the picture. Some methods are painters themselves, while
 * Potion, Times and More return one that remembers its arguments. Potion and More also run a
 * painter handed to them, made smaller by Within, so icons can be nested.
 */
using static Content.Brush;

namespace Content;

/// <summary>Icons of what helps in a run.</summary>
static class PowerIcons
{
    public static void Shield(Brush b)
    {
        b.Solid(Path("M0,-44 C14,-34 28,-32 39,-32 C40,6 28,30 0,44 C-28,30 -40,6 -39,-32 C-28,-32 -14,-34 0,-44Z"), "FFE48A", "D07A10");
        b.Solid(
            Path("M0,-31 C10,-24 20,-22 28,-22 C28,4 20,20 0,31 C-20,20 -28,4 -28,-22 C-20,-22 -10,-24 0,-31Z"),
            "8CE8FF",
            "1C7FB8",
            2.5f
        );
        // Darkens the right half of the inner shield. Its curve repeats the right side of the path
        // above, so the two must be changed together.
        b.Flat(Path("M0,-31 C10,-24 20,-22 28,-22 C28,4 20,20 0,31Z"), "0B4C7A44");
        b.Line(Path("M-18,-12 C-17,2 -13,10 -8,15"), "FFFFFFAA", 4);
    }

    public static void Magnet(Brush b) =>
        b.Within(
            0,
            0,
            1,
            static b =>
            {
                // Drawn upright, with legs from 14 to 36 on either side that the two tips below
                // match exactly. Within then turns bow and tips together by 25.
                var bow = Path("M-36,36 L-36,-6 C-36,-52 36,-52 36,-6 L36,36 L14,36 L14,-6 C14,-24 -14,-24 -14,-6 L-14,36Z");
                b.Solid(bow, "FFE07A", "E08A14");
                b.Fill(Box(-36, 18, -14, 36, 1), "FFFFFF", "B8C4CC");
                b.Fill(Box(14, 18, 36, 36, 1), "FFFFFF", "B8C4CC");
            },
            25
        );

    public static void Bolt(Brush b) => b.Solid(Path("M10,-46 L-30,6 L-5,6 L-14,46 L30,-12 L5,-12 L20,-46Z"), "FFF6B0", "F6A41C");

    public static void Boost(Brush b)
    {
        // Goes from the lowest chevron up, so each upper one lies over the one below. The tip is
        // at y - 26 and the notch at y - 2: the tip of the first, at 0, meets the notch of the
        // second, also at 0.
        foreach (int y in (int[])[26, 2])
            b.Solid(
                Path($"M0,{y - 26} L38,{y + 8} L24,{y + 20} L0,{y - 2} L-24,{y + 20} L-38,{y + 8}Z"),
                y > 10 ? "FFC65A" : "FFE07A",
                y > 10 ? "D9700F" : "F0961C"
            );
        b.Solid(Path("M0,-46 L38,-14 L24,-2 L0,-22 L-24,-2 L-38,-14Z"), "FFF7C0", "FFC23C");
    }

    /// <summary>The sign of a head start: a boot with a wing.</summary>
    public static void HeadStart(Brush b) => HeadStart(b, "D98A4C", "8A4A20");

    public static void MegaHeadStart(Brush b) => HeadStart(b, "FFD85A", "D07A10");

    /// <summary>The head start of a character with a glider.</summary>
    public static void WindHeadStart(Brush b) => HeadStart(b, "8FD0FF", "2E5FA8");

    /// <summary>
    /// The two colours go to the boot alone; sole, cuff and wing look the same in all head starts.
    /// The wing comes after the boot because it lies across it.
    /// </summary>
    static void HeadStart(Brush b, string light, string dark)
    {
        b.Solid(Path("M-14,-34 L14,-34 L15,4 C30,8 42,14 42,28 L42,32 L-16,32 C-20,10 -14,-10 -14,-34Z"), light, dark);
        b.Fill(Box(-17, 26, 42, 36, 2), "6A4A30", "3E2A1C");
        b.Fill(Box(-17, -38, 17, -27, 4), "FFE9B8", "D8A860");
        b.Solid(
            Path("M-6,0 C-20,-6 -30,-24 -46,-26 C-44,-16 -40,-12 -42,-10 C-40,-2 -34,0 -36,2 C-30,14 -14,14 -4,10Z"),
            "FFFFFF",
            "BFD8E8",
            3
        );
        b.Line(Path("M-40,-10 C-30,-8 -24,0 -16,3"), "8FB0C8", 3);
    }

    public static void Wings(Brush b)
    {
        // Only the right wing is written out, from x = 3 outwards. The left one is its mirror
        // image, so a change here shows on both sides.
        var wing = Path("M3,14 C6,-20 22,-40 48,-42 C48,-30 44,-24 46,-22 C46,-10 40,-6 41,-3 C39,8 32,10 33,12 C27,24 12,26 3,14Z");
        foreach (var side in (SkiaSharp.SKPath[])[wing, Mirror(wing)])
            b.Solid(side, "FFFFFF", "A8D8F0");
        var feathers = Path("M12,10 C18,-6 30,-16 42,-21 M13,14 C22,4 30,0 39,-3");
        b.Line(feathers, "7FB2D0", 3.5f);
        b.Line(Mirror(feathers), "7FB2D0", 3.5f);
        b.Line(Oval(0, -32, 13, 5), "FFD44A", 5);
    }

    public static void Clock(Brush b)
    {
        b.Solid(Disc(0, 2, 41), "C9A0FF", "6A3AB8");
        b.Solid(Disc(0, 2, 29), "FFFDF0", "E4D8F4", 2.5f);
        b.Line(Path("M0,2 L0,-16 M0,2 L13,9"), Ink, 5.5f);
    }

    /// <summary>A potion in a round bottle, with its sign in the glass.</summary>
    public static Action<Brush> Potion(string light, string dark, Action<Brush>? sign = null) =>
        b =>
        {
            var bottle = Path("M-9,-30 L9,-30 L9,-14 C28,-8 36,6 34,20 C32,36 18,42 0,42 C-18,42 -32,36 -34,20 C-36,6 -28,-8 -9,-14Z");
            b.Solid(bottle, "E8FAFF", "A8C8D8");
            b.Fill(Path("M-29,6 C-16,0 -8,12 6,7 C16,3 24,4 29,6 C32,26 24,37 0,37 C-24,37 -32,26 -29,6Z"), light, dark);
            b.Solid(Box(-12, -45, 12, -29, 4), "C98A50", "7A4A24", 3);
            // The sign comes after the liquid and before the gleam, so it seems to be inside the
            // glass. At 0.3 a sign that reaches 44 units from its middle takes up 13.2, about from
            // 7 to 33 in height, which stays within the liquid.
            if (sign is not null)
                b.Within(0, 20, 0.3f, sign);
            b.Line(Path("M-25,4 C-22,-4 -16,-7 -12,-9"), "FFFFFFCC", 4.5f);
        };

    /// <summary>
    /// The count picks one of two drawn shapes and is not written as text: "2" gets the curved one,
    /// and any other string the straight one.
    /// </summary>
    public static Action<Brush> Times(string count) =>
        b =>
        {
            b.Solid(Star(0, 2, 48, 38, 10), "FFB04A", "D8481C");
            b.Solid(
                count == "2"
                    ? Path("M2,-8 C2,-24 28,-24 28,-8 C28,2 14,8 12,14 L28,14 L28,24 L0,24 L0,14 C0,4 16,0 17,-7 C17,-12 12,-12 11,-6Z")
                    : Path("M6,-20 L22,-20 L22,24 L10,24 L10,-8 L4,-8Z"),
                "FFFFFF",
                "FFE9B0",
                3
            );
            // Thick turns the two crossing lines into an outline, so that the cross can be filled
            // and shaded like the digit.
            b.Solid(Thick(Path("M-26,0 L-10,18 M-10,0 L-26,18"), 7), "FFFFFF", "FFE9B0", 3);
        };

    /// <summary>Something smaller on a plus: a power that gives more of it.</summary>
    public static Action<Brush> More(Action<Brush> what) =>
        b =>
        {
            b.Within(-6, -6, 0.82f, what);
            // Both bars have their middle at 28,25. Joined first, they are painted as one shape,
            // with no edge where they cross.
            b.Solid(Union(Box(10, 19, 46, 31, 3), Box(22, 7, 34, 43, 3)), "C6F58A", "3E9A1E");
        };
}
