/*
 * Builds old monuments from simple carved shapes, some beside the road and some, like Lions,
 * MemorialArches and Ring, on both sides of it or across it. Each public method takes the Carver
 * from its PieceMaker, joins shapes with + and adds them at a place; what moves goes through
 * Moving instead, with a name and a period in seconds. Mossy paints a whole shape at once, so
 * parts with a colour of their own are painted apart and joined to its result. Where a shape
 * exists in pairs, one half is modelled at positive x and Twice supplies its mirror image.
 */
namespace Content;

/// <summary>What those left behind who lived on the mountain long ago.</summary>
static class OldStones
{
    /// <summary>
    /// Used for the path of MoonGate. Mossy repeats the same value as its default, since a default
    /// has to be a constant, so changing one does not change the other.
    /// </summary>
    static readonly Color _stone = Color.Hex("9C8F78");

    /// <summary>Stone, with moss on all that looks up.</summary>
    static Shape Mossy(Shape stone, Carver carver, string color = "9C8F78") =>
        stone.Paint(
            (_, normal, _) => carver.Tint(normal.Y > 0.85f ? Color.Lerp(Color.Hex(color), Palette.Moss, 0.6f) : Color.Hex(color), 0.06f)
        );

    /// <summary>A great bell in a frame, and the log that strikes it.</summary>
    public static void Bell(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(carver.Slab(5, 0.4f, 4.4f, 0.1f).Paint(carver.Tint(Palette.OldStone)));
        foreach (int side in (int[])[-1, 1])
            piece.Add(carver.Prism(6, 0.22f, 3.7f, cut: 0).Paint("B8432C"), side * 1.9f, 0.3f, 0);
        piece.Add(carver.Block(4.7f, 0.35f, 0.4f, 0.05f).Paint("B8432C"), 0, 3.7f, 0);
        piece.Add(carver.Roof(3, 1.1f, 5.4f, 0.2f).Turn(90).Paint(Color.Hex("1F6A74"), Color.Hex("3FA8A4")), 0, 4, 0);
        // The profile runs from the rim at -2.5 up to 0, which puts the origin at the point the
        // bell hangs from. The bands come from the height of each face: near -2.4 the floor of
        // -7.2 is -8, even and green; near -0.2 it is -1, whose remainder is -1, not 0, hence
        // gold.
        var bell = carver
            .Revolve(10, (1, -2.5f), (1.05f, -2.3f), (0.85f, -1.3f), (0.75f, -0.7f), (0.3f, -0.35f), (0.12f, 0))
            .Paint((middle, _, _) => carver.Tint((int)MathF.Floor(middle.Y * 3) % 2 == 0 ? "4E8A74" : "C89A3A", 0.05f));
        // The bell hangs at 3.7, where the beam starts. A swing of 5 degrees moves the widest
        // ring, of radius 1.05, by about 0.2, so it stays short of the log that ends at z -1.35.
        // Check this distance before enlarging either.
        piece.Moving("Bell", 3).Swing("Bell", bell, new(0, 3.7f, 0), new(5, 0, 0));
        piece.Add(carver.Limb(new(0, 2.1f, -3), new(0, 2.1f, -1.35f), 0.16f, 0.16f, 6).Paint(Palette.Wood));
        // The upper ends are drawn in to 0.6 of z, from -2.7 to -1.62 and from -1.7 to -1.02, so
        // that both ropes slant in under the roof.
        foreach (float z in (float[])[-2.7f, -1.7f])
            piece.Add(carver.Limb(new(0, 2.2f, z), new(0, 4.2f, z * 0.6f), 0.03f, 0.03f, 3).Paint("E8D4A0"));
    }

    /// <summary>The head of a giant, sunk to its chin.</summary>
    public static void Head(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Twice belongs to the last block alone, the ear; the nose, brow and mouth lie on the
        // middle line and need no mirror image.
        var head =
            carver.Block(3.6f, 4.2f, 3.4f, 0.6f).Move(0, -0.5f, 0)
            + carver.Block(0.8f, 1.7f, 0.7f, 0.16f).Move(0, 1.1f, -1.85f)
            + carver.Block(3, 0.45f, 0.6f, 0.12f).Move(0, 2.6f, -1.65f)
            + carver.Block(1.7f, 0.26f, 0.4f, 0.08f).Move(0, 0.7f, -1.7f)
            + carver.Block(0.5f, 1.5f, 1, 0.14f).Move(1.9f, 1.1f, 0).Twice();
        // The eyes join only after Mossy has painted the head, or they would take the colour of
        // the stone.
        piece.Add(
            Mossy(head, carver) + carver.Block(0.8f, 0.34f, 0.2f, 0.04f).Move(0.85f, 2.1f, -1.68f).Paint("5A5044").Twice(),
            0,
            0,
            0.5f,
            0
        );
        piece.Add(carver.Leaves(3.2f, 1.2f, 3, 5, Color.Hex("3F7A24"), Color.Hex("8FC22F")), 0, 3.5f, 0.5f);
        // The heights alternate, 2.9, 2.4 and 2.9, so the strands do not end in one line. At z
        // -1.3 they lie on the front of the head, which is at 0.5 - 1.7 = -1.2.
        for (int i = 0; i < 3; i++)
            piece.Add(carver.Ball(0.5f, 0.9f, 0.3f).Paint(carver.Tint("6FA82E")).Sway(0.05f), -1.5f + i * 1.3f, 2.9f - i % 2 * 0.5f, -1.3f);
    }

    /// <summary>A hand of stone reaches out of the field, and holds a golden ball.</summary>
    public static void Hand(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Four fingers and a thumb rise from the wrist. The outer fingers end at 3.7 - 1.5 * 0.2 =
        // 3.4 and the inner ones at 3.6. Their middle joints bend back to z 0.7 and the thumb
        // comes forward to -0.9, which leaves room for the ball between them.
        var hand =
            carver.Revolve(6, (1, -0.3f), (0.8f, 1), (1.1f, 2)).Scale(1, 1, 0.8f)
            + Shape.Join(
                Enumerable
                    .Range(0, 4)
                    .Select(i =>
                        carver.Tube(
                            [
                                new(-0.85f + i * 0.56f, 1.8f, 0.3f),
                                new(-1.15f + i * 0.76f, 2.7f, 0.7f),
                                new(-0.9f + i * 0.6f, 3.7f - MathF.Abs(i - 1.5f) * 0.2f, 0.1f),
                            ],
                            t => 0.32f - 0.08f * t,
                            5
                        )
                    )
            )
            + carver.Tube([new(0.7f, 1.5f, -0.3f), new(1.3f, 2.2f, -0.8f), new(0.8f, 2.9f, -0.9f)], t => 0.34f - 0.08f * t, 5);
        piece.Add(Mossy(hand, carver, "A89A80"));
        // Centre makes the ball turn about its own middle rather than its foot. A full 360 degrees
        // in the period brings it back to its first position, so the repeat does not show. The
        // place has to follow if the fingers are changed.
        piece
            .Moving("Ball", 6)
            .Spin(
                "Ball",
                carver.Ball(1.35f, 1.35f, 1.35f, 1, 0).Centre().Paint(Palette.Gold).Glow(0.35f),
                new(0, 2.9f, -0.25f),
                new(0, 360, 0)
            );
        piece.Halo(new(0, 2.9f, -0.9f), 1.1f, "FFD35C");
    }

    /// <summary>A turtle of stone carries a tablet that nobody can read any more.</summary>
    public static void Turtle(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Shell and limbs go through Mossy separately because they differ in colour. The inner
        // brackets gather a front and a back leg, so one Twice gives all four.
        piece.Add(
            Mossy(carver.Revolve(8, (1.9f, 0.2f), (1.7f, 0.9f), (0.9f, 1.5f)).Scale(1, 1, 1.2f), carver, "8A8A6E")
                + Mossy(
                    carver.Limb(new(0, 0.8f, -1.9f), new(0, 1.5f, -2.9f), 0.5f, 0.42f, 6)
                        + carver.Block(0.9f, 0.7f, 1, 0.18f).Move(0, 1.3f, -3.1f)
                        + (
                            carver.Block(0.9f, 0.6f, 1, 0.16f).Move(1.5f, 0, -1.5f) + carver.Block(0.9f, 0.6f, 1, 0.16f).Move(1.5f, 0, 1.4f)
                        ).Twice(),
                    carver,
                    "A89A80"
                )
                + carver.Block(0.14f, 0.14f, 0.1f, 0).Move(0.28f, 1.7f, -3.6f).Paint(Palette.Magic).Glow().Twice()
                + carver.Slab(1.9f, 3.1f, 0.5f, 0.12f).Move(0, 1.4f, 0.1f).Paint(carver.Tint("B9A27D"))
                + carver.Slab(2.3f, 0.5f, 0.8f, 0.14f).Move(0, 4.4f, 0.1f).Paint(carver.Tint(Palette.OldStone)),
            0,
            0,
            0.5f
        );
        // Marks in place of writing, left and right by turns, at x -0.35 and 0.35. They are added
        // apart from the turtle, so its offset of 0.5 has to be counted in: the front of the
        // tablet lies at 0.5 + 0.1 - 0.25 = 0.35, and the marks at 0.31 stand just before it.
        for (int i = 0; i < 4; i++)
            piece.Add(carver.Block(0.22f, 0.3f, 0.06f, 0).Paint("5A4A3A"), i % 2 * 0.7f - 0.35f, 2 + i * 0.55f, 0.31f);
    }

    /// <summary>A path leads through a round gate into a garden.</summary>
    public static void MoonGate(PieceMaker piece)
    {
        // The wall reaches half to each side and is height high; radius is that of the round
        // opening, and z is where the gate stands. The last stepping stone, -3 + 3 * 1.1 = 0.3,
        // lies right in the gate.
        const float half = 2.3f,
            height = 2.9f,
            radius = 1.15f,
            z = 0.3f;
        var carver = piece.Carver;
        for (int i = 0; i < 4; i++)
            piece.Add(carver.Slab(1.3f, 0.1f, 0.8f, 0.04f).Paint(carver.Tint(_stone)), i % 2 * 0.3f - 0.15f, 0, -3 + i * 1.1f);
        // Round the opening from its right foot to its left one.
        var round = Enumerable
            .Range(0, 13)
            .Select(i => float.DegreesToRadians(-50 + i * 280 / 12f))
            .Select(turn => new Vector2(MathF.Cos(turn), MathF.Sin(turn) + 0.77f))
            .ToArray();
        // The unit circle is raised by 0.77, about the sine of 50 degrees, so its two ends rest on
        // the ground. Scaling from the origin keeps them there for any size: at 1.15 the feet are
        // at x 0.74 and -0.74 and the top is near 2.04, below the height of the wall.
        Vector2[] Around(float size) => Array.ConvertAll(round, at => at * size);
        // The opening is no hole but a notch in a single outline: up the left edge, across, down
        // the right, then round from the right foot back to the left. The frame is a band in the
        // same way, its outer arc reversed so that the outline does not cross itself. It is deeper
        // than the wall, 0.52 against 0.4, and so stands out.
        piece.Add(
            carver
                .Extrude(0.4f, 0, [new(-half, 0), new(-half, height), new(half, height), new(half, 0), .. Around(radius)])
                .Paint(carver.Tint("F2E8D2"))
                + carver.Extrude(0.52f, 0, [.. Around(radius * 1.13f).Reverse(), .. Around(radius)]).Paint(carver.Tint("8E8A80"))
                + Ruins.TiledRoof(carver, half * 2 + 0.5f, 1.1f).Move(0, height, 0),
            0,
            0,
            z
        );
        piece.Add(carver.Leaves(2.3f, 1.9f, 1.8f, 5, Color.Hex("C8587E"), Color.Hex("FFC4D2")), -1, 2.6f, z + 1.3f);
        piece.Add(carver.Limb(new(-0.9f, 0, 0), new(-1, 2.9f, 0), 0.2f, 0.13f, 5).Paint(Palette.Wood), 0, 0, z + 1.3f);
        // At x 0.4 the lantern is within the feet of the opening, so it can be seen through the
        // gate from the front.
        Ruins.Lantern(piece, 0.4f, 0, z + 1.3f);
    }

    /// <summary>Stones that somebody balances higher each year.</summary>
    public static void Cairns(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (
            var (x, z, size, count) in ((float, float, float, int)[])
                [(0, 0.4f, 2.2f, 7), (-2.1f, -1.6f, 1.2f, 5), (2, -2, 1, 4), (1.9f, 2, 1.4f, 5)]
        )
        {
            // The lowest stone starts a little below the ground, so that its rounded underside
            // does not seem to float.
            float y = -0.1f;
            for (int i = 0; i < count; i++)
            {
                // Each stone is narrower by 0.11 of size than the one below. With the largest
                // count of 7 the top one still has 0.34 of it; from the eleventh stone on the
                // width would be negative, so a count must not exceed 10.
                float width = size * (1 - i * 0.11f),
                    height = size * carver.Between(0.26f, 0.36f);
                piece.Add(
                    carver
                        .Ball(width, height, width * 0.85f, 0, 0.08f)
                        .Paint(carver.Tint(carver.Pick("B8AE9A", "8E8472", "C8B48E", "7C8A86"))),
                    x + carver.Between(-0.06f, 0.06f) * size,
                    y,
                    z
                );
                // The next stone starts at 0.86 of the height of this one, because rounded stones
                // set at full height would touch in a point only.
                y += height * 0.86f;
            }
        }
    }

    /// <summary>Stone lions on both sides, one paw on a ball.</summary>
    public static void Lions(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            // The pedestal is given the same x, height 1 and z as the lion below, and these must
            // be kept alike.
            Masonry.Deep(piece, carver.Slab(2.1f, Masonry.Depth, 2.6f, 0.14f), carver.Tint(Palette.OldStone), side * 4.5f, 1, 6);
            var lion =
                carver.Limb(new(0, 0.5f, 0.7f), new(0, 1.5f, -0.2f), 0.72f, 0.62f, 7)
                + (
                    carver.Limb(new(0.42f, 1.2f, -0.4f), new(0.42f, 0.05f, -0.7f), 0.22f, 0.22f, 5)
                    + carver.Limb(new(0.6f, 0.5f, 0.6f), new(0.6f, 0.1f, 0), 0.3f, 0.24f, 5)
                ).Twice()
                + carver.Block(1.1f, 0.95f, 0.9f, 0.2f).Move(0, 1.9f, -0.55f)
                + carver.Block(0.6f, 0.4f, 0.4f, 0.1f).Move(0, 1.95f, -1.1f);
            // Nine balls at steps of 0.7 radians, about 40 degrees, go once round the head and
            // make the mane. The golden ball has no Twice, as only one paw rests on it. The lions
            // are not mirror images: just their place and the turn of 20 degrees change with side.
            piece.Add(
                Mossy(lion, carver, "B9A27D")
                    + Shape
                        .Join(
                            Enumerable
                                .Range(0, 9)
                                .Select(i =>
                                    carver
                                        .Ball(0.5f, 0.5f, 0.5f)
                                        .Move(MathF.Cos(i * 0.7f) * 0.75f, 2.2f + MathF.Sin(i * 0.7f) * 0.65f, -0.2f)
                                )
                        )
                        .Paint(Palette.Gold)
                    + carver.Block(0.18f, 0.14f, 0.1f, 0).Move(0.26f, 2.45f, -1).Paint(Palette.Magic).Glow().Twice()
                    + carver.Ball(0.6f, 0.6f, 0.6f, 0, 0.02f).Move(0.42f, 0, -1).Paint(Palette.Gold),
                side * 4.5f,
                1,
                6,
                side * 20
            );
        }
    }

    /// <summary>Two arches of stone in honour of somebody of whom only the empty tablets tell.</summary>
    public static void MemorialArches(PieceMaker piece)
    {
        const float middle = 3.7f,
            outer = 5.1f;
        var carver = piece.Carver;
        Color light = Color.Hex("C9BEA6"),
            dark = Color.Hex("9A907E");
        // Two arches, at z 3 and 9; the next value, 15, ends the loop.
        for (float z = 3; z < 10; z += 6)
        {
            foreach (int side in (int[])[-1, 1])
            {
                Masonry.Deep(piece, carver.Slab(0.6f, 13, 0.6f, 0.06f), carver.Tint(light), side * middle, 6.3f, z);
                Masonry.Deep(piece, carver.Slab(0.5f, 12, 0.5f, 0.06f), carver.Tint(light), side * outer, 4.5f, z);
                // The beams are as long as the distance between the pillars, 5.1 - 3.7 = 1.4, and
                // sit at the mean of both, 4.4, so they follow when middle or outer changes.
                piece.Add(
                    carver.Block(outer - middle, 0.4f, 0.4f, 0.05f).Move(0, 3.1f, 0).Paint(carver.Tint(dark))
                        + carver.Slab(outer - middle, 0.5f, 0.2f, 0).Move(0, 3.5f, 0).Paint(carver.Tint(light))
                        + carver.Block(outer - middle, 0.4f, 0.4f, 0.05f).Move(0, 4, 0).Paint(carver.Tint(dark))
                        + Ruins.TiledRoof(carver, 2.3f, 1.5f).Move(0.1f * side, 4.45f, 0),
                    side * (middle + outer) / 2,
                    0,
                    z
                );
                // The drums of stone that hold the pillars.
                piece.Add(
                    carver.Prism(10, 0.5f, 0.34f, cut: 0.05f).Turn(0, 0, 90).Move(0.17f, 0.75f, -0.5f).Paint(carver.Tint(dark)),
                    side * middle,
                    0,
                    z
                );
            }
            // The blue tablet lies 0.15 inside the golden block on each edge and is set 0.04
            // further forward, so the gold is left as a border. The pairs on the upper beam come
            // from Twice.
            piece.Add(
                carver.Block(7.6f, 0.45f, 0.5f, 0.06f).Move(0, 4.5f, 0).Paint(carver.Tint(dark))
                    + carver.Slab(7, 0.6f, 0.24f, 0).Move(0, 4.95f, 0).Paint(carver.Tint(light))
                    + carver.Block(7.6f, 0.45f, 0.5f, 0.06f).Move(0, 5.55f, 0).Paint(carver.Tint(dark))
                    + carver.Block(0.7f, 0.3f, 0.9f, 0.05f).Move(1.2f, 6, 0).Paint(carver.Tint(light)).Twice()
                    + carver.Block(0.7f, 0.3f, 0.9f, 0.05f).Move(3.1f, 6, 0).Paint(carver.Tint(light)).Twice()
                    + Ruins.TiledRoof(carver, 9, 2.1f).Move(0, 6.28f, 0)
                    + carver.Block(1.2f, 1.15f, 0.16f, 0.04f).Move(0, 4.75f, -0.32f).Paint(Palette.Gold)
                    + carver.Slab(0.9f, 0.85f, 0.16f, 0).Move(0, 4.9f, -0.36f).Paint("2E6F8A"),
                0,
                0,
                z
            );
            // Reliefs of clouds.
            foreach (float x in (float[])[1.35f, 2.45f])
                piece.Add(
                    carver.Ball(0.7f, 0.3f, 0.14f, 0, 0.04f).Move(x, 5.1f, -0.14f).Paint(carver.Tint(dark)).Twice(),
                    0,
                    0,
                    z,
                    0,
                    Detail.Medium
                );
        }
        piece.Shade(2, 10);
    }

    /// <summary>A ring of old magic turns over the road, and nobody knows why.</summary>
    public static void Ring(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            // The crystal above and the halo take the same x as the pillar. The halo lies at z
            // 5.5, half a unit before the crystal, so that the crystal does not cover it.
            Masonry.Deep(piece, carver.Prism(5, 0.8f, Masonry.Depth, 0.45f), Color.Hex("4A4A6A"), side * 4.2f, 3.4f, 6);
            piece.Add(carver.Revolve(5, (0.1f, 0), (0.35f, 0.6f), (0.02f, 1.5f)).Paint(Palette.Magic).Glow(0.9f), side * 4.2f, 3.5f, 6);
            piece.Halo(new(side * 4.2f, 4.2f, 5.5f), 1.2f, "5AF0E0");
        }
        // Each section is first moved out to 2.1 and then turned about the origin, which spreads
        // the twelve evenly; the other order would leave them stacked in one place. Since twelve
        // is even, the two colours also alternate where the ring closes.
        var ring = Shape.Join(
            Enumerable
                .Range(0, 12)
                .Select(i =>
                    (
                        carver.Block(1.1f, 0.5f, 0.5f, 0.08f).Move(0, 2.1f, 0).Paint(i % 2 == 0 ? "5A5A7E" : "D8A83A")
                        + carver.Block(0.3f, 0.16f, 0.56f, 0).Move(0, 2.26f, 0).Paint(Palette.Magic).Glow()
                    ).Turn(0, 0, i * 30)
                )
        );
        // The ring reaches about 2.6 from its middle, so at height 7.6 its lowest part passes
        // about 5 above the road.
        piece.Moving("Ring", 12).Spin("Ring", ring, new(0, 7.6f, 6), new(0, 0, 360));
    }
}
