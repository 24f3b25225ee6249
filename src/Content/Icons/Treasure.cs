/*
 * Paints coins, gems, keys, chests and other rewards round the point 0,0, each as layers in which
 * later calls cover earlier ones. Coin and Gem have versions that take colours, so that variants
 * share one drawing. Heap, Medal and Chest return painters that keep their arguments. Heap repeats
 * any painter it is given, and OpenChest reuses Coin and Gem at a smaller size, so a change to
 * those two shows there as well.
 */
using static Content.Brush;

namespace Content;

/// <summary>Icons of what a runner collects, spends and wins.</summary>
static class Treasure
{
    public static void Coin(Brush b) => Coin(b, "FFE9A0", "EE9A1C", "F6B93A");

    /// <summary>Green, though its picture goes by the name "coinRed": what is red does harm.</summary>
    public static void DoubleCoin(Brush b) => Coin(b, "D6F7A4", "2E8E34", "62BE4A");

    public static void TripleCoin(Brush b) => Coin(b, "B6E4FF", "2A6FC4", "4E9BE6");

    static void Coin(Brush b, string light, string dark, string middle)
    {
        b.Solid(Disc(0, 0, 43), light, dark);
        b.Line(Disc(0, 0, 30), "8A4A1099", 4.5f);
        // The face runs from the middle colour to the light one, against the rim's light to dark,
        // which sets it off from the rim.
        b.Fill(Disc(0, 0, 28), middle, light);
        b.Solid(Path("M0,-18 L14,0 L0,18 L-14,0Z"), light, dark, 2.5f, "9A5412");
    }

    public static void Gem(Brush b) => Gem(b, "A8FFF2", "3FE0CF", "119AA0");

    /// <summary>
    /// Light and dark must be six digits without opacity, since two more digits are added to them
    /// below: "119AA0" becomes "119AA0AA".
    /// </summary>
    public static void Gem(Brush b, string light, string middle, string dark)
    {
        // The whole outline comes first and shows through the two facets that are not opaque. The
        // eight facets after it share their corners, such as -14,-10 and 0,42, so a corner has to
        // be moved in each facet that uses it, or gaps appear.
        b.Solid(Path("M-24,-34 L24,-34 L45,-10 L0,42 L-45,-10Z"), middle, dark);
        b.Flat(Path("M-24,-34 L-14,-10 L-45,-10Z"), light);
        b.Flat(Path("M-24,-34 L0,-34 L-14,-10Z"), middle);
        b.Flat(Path("M0,-34 L14,-10 L-14,-10Z"), light);
        b.Flat(Path("M0,-34 L24,-34 L14,-10Z"), middle);
        b.Flat(Path("M24,-34 L45,-10 L14,-10Z"), dark + "AA");
        b.Flat(Path("M-45,-10 L-14,-10 L0,42Z"), middle);
        b.Flat(Path("M-14,-10 L14,-10 L0,42Z"), light + "CC");
        b.Flat(Path("M14,-10 L45,-10 L0,42Z"), dark);
        b.Flat(Path("M-22,-28 L-8,-28 L-16,-14 L-32,-14Z"), "FFFFFF90");
    }

    /// <summary>A heap that grows with what is in it.</summary>
    public static Action<Brush> Heap(Action<Brush> one, int count) =>
        b =>
        {
            (float X, float Y, float Size, float Turn)[] places =
            [
                (-22, 6, 0.5f, -14),
                (22, 4, 0.5f, 12),
                (0, -20, 0.5f, 4),
                (-34, -18, 0.34f, 20),
                (34, -20, 0.34f, -16),
                (0, -38, 0.3f, 8),
                (-30, 28, 0.46f, 10),
                (30, 28, 0.46f, -8),
                (0, 24, 0.56f, 0),
            ];
            // The numbers are places in the list above, painted in this order, so small pieces at
            // the back come first and the big one in front last. The count chooses an arrangement
            // and is not always the number of pieces: 5 shows six, and any value not named here, 0
            // included, shows all nine.
            int[] picks = count switch
            {
                1 => [8],
                2 => [0, 1],
                3 => [2, 6, 7],
                4 => [0, 1, 2, 8],
                5 => [0, 1, 2, 6, 7, 8],
                _ => [3, 4, 5, 0, 1, 2, 6, 7, 8],
            };
            foreach (int pick in picks)
            {
                var (x, y, size, turn) = places[pick];
                // One or two pieces alone would look lost, so they grow by a quarter: a single one
                // has the size 0.56 * 1.25 = 0.7.
                b.Within(x, y, count < 3 ? size * 1.25f : size, one, turn);
            }
        };

    public static void Key(Brush b) =>
        b.Within(
            0,
            0,
            1,
            static b =>
            {
                // The key is drawn upright and turned by 35 as a whole. The ring reaches down to 1
                // and its hole to -11, so the shaft, which starts at -2, joins the ring without
                // showing in the hole.
                var bow = Without(Disc(0, -20, 21), Disc(0, -20, 9));
                b.Solid(Union(bow, Box(-5.5f, -2, 5.5f, 42, 2), Box(0, 14, 18, 23, 2), Box(0, 29, 14, 38, 2)), "FFE9A0", "E4901C");
            },
            35
        );

    /// <summary>A shard of a painted mask: many of them make somebody whole.</summary>
    public static void Token(Brush b)
    {
        b.Solid(Path("M-30,-40 L26,-44 L40,-6 L22,12 L28,30 L-6,44 L-12,24 L-36,16Z"), "9CF4E4", "1C8C94");
        b.Flat(Path("M-22,-32 L20,-35 L26,-18 L-24,-14Z"), "FFFFFF70");
        b.Solid(Oval(2, -2, 15, 8), "FFF6D0", "FFD25A", 3, Ink);
        b.Flat(Disc(3, -2, 4.5f), Ink);
        b.Line(Path("M-6,20 L14,16"), Ink, 5);
    }

    public static void Scroll(Brush b)
    {
        b.Solid(Box(-27, -34, 27, 34, 3), "FFF2CF", "E2BF7E");
        // The last line of writing stops at 4 instead of 16, like the end of a paragraph.
        foreach (int y in (int[])[-18, -6, 6, 18])
            b.Line(Path($"M-16,{y} L{(y == 18 ? 4 : 16)},{y}"), "A9763F", 4);
        // The two rolls come last because they cover the ends of the page, which lie at -34 and
        // 34.
        b.Solid(Box(-36, -42, 36, -29, 6.5f), "FFE3A6", "C28F46");
        b.Solid(Box(-36, 29, 36, 42, 6.5f), "FFE3A6", "C28F46");
    }

    /// <summary>
    /// The class name is needed here and below, since plain Star would mean this method.
    /// </summary>
    public static void Star(Brush b) => b.Solid(Brush.Star(0, 4, 46, 21), "FFF0A0", "F49A18");

    public static void Trophy(Brush b)
    {
        // The handles end at 16 on either side, just inside the cup that is painted over them, so
        // no loose ends show.
        b.Solid(Thick(Path("M-24,-30 C-48,-32 -44,2 -16,4 M24,-30 C48,-32 44,2 16,4"), 7), "FFE48A", "D98212");
        b.Solid(Union(Box(-5, 8, 5, 30, 1), Path("M-27,-40 L27,-40 C27,-8 18,14 0,14 C-18,14 -27,-8 -27,-40Z")), "FFF0A0", "EE9A1C");
        b.Solid(Box(-22, 28, 22, 42, 4), "9A6236", "5C3418");
        b.Flat(Brush.Star(0, -16, 11, 5), "FFF8D8");
    }

    public static Action<Brush> Medal(string light, string dark) =>
        b =>
        {
            b.Solid(Path("M-24,-44 L-4,-44 L10,-6 L-10,-4Z"), "FF7A5A", "B52A1C");
            b.Solid(Path("M24,-44 L4,-44 L-10,-6 L10,-4Z"), "FF8F6A", "C93A26");
            // Starts at -11 and so hides the lower ends of both ribbons, which reach to -6 and -4.
            b.Solid(Disc(0, 16, 27), light, dark);
            b.Solid(Brush.Star(0, 17, 15, 7), "FFFDF0", light, 2, dark);
        };

    public static Action<Brush> Chest(string wood, string darkWood, string metal, string darkMetal) =>
        b =>
        {
            // The rim goes round lid and body as one shape, and the fills follow without rims of
            // their own. That way no dark line parts the two.
            b.Rim(Union(Path("M-42,-6 C-42,-40 42,-40 42,-6Z"), Box(-42, -8, 42, 36, 5)));
            b.Fill(Path("M-42,-6 C-42,-40 42,-40 42,-6Z"), wood, darkWood);
            // Between the lid's end at -6 and this box at -2 a strip stays unfilled. The metal
            // band from -8 to 2 covers it, so the three have to move together.
            b.Fill(Box(-42, -2, 42, 36, 5), wood, darkWood);
            foreach (int x in (int[])[-30, 22])
            {
                b.Fill(Path($"M{x},-28 L{x + 8},{(x < 0 ? -31 : -27)} L{x + 8},36 L{x},36Z"), metal, darkMetal);
            }
            b.Fill(Box(-44, -8, 44, 2, 2), metal, darkMetal);
            b.Solid(Box(-11, -12, 11, 14, 5), metal, darkMetal, 2.5f);
            b.Flat(Union(Disc(0, -2, 4), Path("M-2,-2 L2,-2 L3.5,8 L-3.5,8Z")), Ink);
        };

    /// <summary>An open chest that shines.</summary>
    public static void OpenChest(Brush b)
    {
        b.Flat(Brush.Star(0, -14, 50, 26, 12), "FFF3A870");
        b.Solid(Path("M-40,-10 L-34,-38 L34,-38 L40,-10Z"), "B4713A", "6E3D1C");
        // Coins and gem stand between lid and front. This coin reaches down to about 0.9, and the
        // front, painted later from -4, hides its foot, so it seems to lie in the chest.
        b.Within(-16, -12, 0.3f, Coin);
        b.Within(4, -18, 0.32f, Coin);
        b.Within(20, -11, 0.28f, Gem);
        b.Solid(Box(-42, -4, 42, 36, 5), "C07A40", "6E3D1C");
        b.Fill(Box(-42, -4, 42, 5, 2), "FFE48A", "E2901C");
        b.Solid(Box(-10, -2, 10, 20, 4), "FFE48A", "D98212", 2.5f);
    }

    public static void Relic(Brush b)
    {
        b.Solid(Path("M-30,-38 L30,-38 L40,-8 L22,40 L-22,40 L-40,-8Z"), "FFE48A", "C77A14");
        b.Flat(Path("M-26,-12 L-8,-6 L-10,4 L-26,0Z"), "33D9BF");
        b.Flat(Path("M26,-12 L8,-6 L10,4 L26,0Z"), "33D9BF");
        b.Line(Path("M0,-4 L0,14 M-12,24 L12,24 M-30,-38 L0,-22 L30,-38"), "8A4A10", 4);
    }

    public static void Hat(Brush b)
    {
        b.Solid(Oval(0, 20, 46, 14), "A8703E", "63381A");
        b.Solid(Path("M-26,18 C-30,-40 -8,-30 0,-26 C8,-30 30,-40 26,18 C10,26 -10,26 -26,18Z"), "C08650", "7A4824");
        // The lower edge of the band runs 1 unit above that of the crown, with the same bend.
        b.Fill(Path("M-27,4 C-10,12 10,12 27,4 L26,17 C10,25 -10,25 -26,17Z"), "E2513A", "A82A1C");
    }

    public static void Map(Brush b)
    {
        b.Solid(Path("M-42,-28 L-14,-36 L14,-28 L42,-36 L42,28 L14,36 L-14,28 L-42,36Z"), "FFF0C8", "DDB476");
        // The folds stand at -14 and 14, where the outline of the sheet changes direction.
        b.Line(Path("M-14,-34 L-14,28 M14,-28 L14,36"), "B98C52", 3);
        b.Line(Path("M-30,18 C-10,20 -18,-8 4,-4 C14,-2 14,-14 24,-16"), "B5442C", 4.5f);
        // The cross has its middle at 25,-17, next to the end of the route at 24,-16, and covers
        // it.
        b.Line(Path("M20,-22 L30,-12 M30,-22 L20,-12"), "B5442C", 5);
    }
}
