/*
 * Lines one side of the channel with scenery: a rock wall, open air, terraces or standing stacks,
 * each built by its own method from the start of a stretch onwards. Distances aside are multiplied
 * by side, the sign of x, and Deep is the level to which rock and masonry go down, far below the
 * water. Flume opens onto Gulf, which also offers the piece a room. Flower is shared by Wall,
 * Terraces and the butterflies' rock in FlumeSights.
 */
namespace Content;

/// <summary>The hanging gardens through which the water shoots down.</summary>
static class FlumeSides
{
    const float Deep = -10;

    /// <summary>A wall of coral rock, overgrown with flowers.</summary>
    public static void Wall(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // The function returned gives this line's height at any z, and the plants below stand on
        // it. The second line's own result is not kept.
        var top = Reef.Wall.Line(piece, side, from, to, 3.4f, 0.8f, 2.2f, Deep);
        Reef.Wall.Line(piece, side, from, to, 7, 5, 7.5f, Deep);
        for (float z = from + 1.9f; z < to; z += 3.8f)
        {
            Reef.Blossom(piece, side * 4.7f, top(z + 1.5f) - 0.2f, z + 1.5f, carver.Between(0.7f, 1));
            if (carver.Chance(0.7f))
                Reef.Palm(piece, side * 6.8f, top(z), z, 0.75f);
            if (carver.Chance(0.6f))
                Flower(piece, side * 5, top(z - 0.4f) + 0.1f, z - 0.4f, carver.Between(1, 1.4f));
        }
    }

    /// <summary>The open air above the lagoon, with the crowns of palms below.</summary>
    public static void Gulf(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        for (float z = from + 2; z < to; z += 4)
        {
            float x = side * carver.Between(6f, 8.5f),
                top = carver.Between(-6.5f, -5);
            Reef.Rock(piece, x, top, z, 4.4f, sea: Deep);
            Reef.Palm(piece, x, top - 0.3f, z, carver.Between(0.6f, 0.75f));
            if (carver.Chance(0.5f))
                Reef.Rock(piece, side * carver.Between(11f, 13), carver.Between(-4f, -1.5f), z + 1, 4.6f, sea: Deep);
        }
        // The room is of the kind that the sights beside the channel ask for. Its last measure is
        // a metre less than the stretch, so 12 metres offer 11.
        piece.Room(RoomKind.Air, side * 7.4f, 0, (from + to) / 2, 8, to - from - 1);
    }

    /// <summary>Walls of white stone, one above the other, with beds and basins that run over.</summary>
    public static void Terraces(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        string[] caps = ["22A7A8", "FF9A6A", "1F6FC4"];
        for (int i = 0; i < 3; i++)
        {
            // The walls stand 4.4, 7.1 and 9.8 aside with tops near 0.5, 2.4 and 4.3. Being 2.8
            // wide at a spacing of 2.7, they overlap by 0.1 and leave no slit.
            float x = side * (4.4f + i * 2.7f),
                top = 0.5f + i * 1.9f;
            for (float z = from + 2; z < to; z += 4)
            {
                float high = top + carver.Between(-0.3f, 0.3f);
                piece.Add(
                    carver.Slab(2.8f, high - Deep, 3.95f, 0.08f).Paint(carver.Tint(i % 2 == 0 ? Reef.White : Color.Hex("F0D2B0"), 0.04f)),
                    x,
                    Deep,
                    z
                );
                piece.Add(carver.Slab(0.5f, 0.35f, 3.9f, 0.05f).Paint(carver.Tint(caps[i], 0.05f)), x - side * 1.25f, high - 0.05f, z);
                // Each test is reached only if those before it fail. On the middle wall that makes
                // 40% falls, 33% blossoms and 13.5% each of flowers and palms. A fall ends at top
                // - 1.9, the mean height of the wall below, which is 0.5.
                if (i == 1 && carver.Chance(0.4f))
                    Waters.Fall(piece, new(x - side * 1.5f, high, z), side * 90, 1.3f, top - 1.9f);
                else if (carver.Chance(0.55f))
                    Reef.Blossom(piece, x, high, z + 0.6f, carver.Between(0.7f, 1.1f));
                else if (carver.Chance(0.5f))
                    Flower(piece, x, high, z, carver.Between(1, 1.5f));
                else
                    Reef.Palm(piece, x + side * 0.4f, high, z, carver.Between(0.45f, 0.7f));
            }
        }
    }

    /// <summary>Slim stacks of coral that the sea has left standing, each with its own little wood.</summary>
    public static void Stacks(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 4; i++)
        {
            // The remainder scatters the stacks without chance: i * 7 % 9 gives 0, 7, 5, 3, hence
            // 6.4, 12, 10.4 and 8.8 aside.
            float x = side * (6.4f + i * 7 % 9 * 0.8f),
                z = from + 1.6f + i * 2.9f,
                top = carver.Between(-4.5f, 0.4f);
            Reef.Rock(piece, x, top, z, carver.Between(1.9f, 2.8f), sea: Deep);
            piece.Add(carver.Leaves(2.6f, 1.5f, 2.6f, 4, Color.Hex("1F7A3E"), Color.Hex("8FCB44")), x, top - 0.2f, z);
            Reef.Blossom(piece, x - side * 0.8f, top, z - 0.6f, 0.7f);
        }
    }

    /// <summary>A flower as high as a man, open towards the light.</summary>
    public static void Flower(PieceMaker piece, float x, float ground, float z, float size)
    {
        var carver = piece.Carver;
        var (low, high) = carver.Pick(("F2701E", "FFD85A"), ("C81E7A", "FFB0D8"), ("6A3ED8", "D8B8FF"));
        // The same four corners are listed in both orders, so that the thin petal shows from
        // either side.
        var petal = Shape.Of([
            [new(0, 0, 0.1f), new(-0.34f, 0.42f, 0.42f), new(0, 0.62f, 0.95f), new(0.34f, 0.42f, 0.42f)],
            [new(0.34f, 0.42f, 0.42f), new(0, 0.62f, 0.95f), new(-0.34f, 0.42f, 0.42f), new(0, 0, 0.1f)],
        ]);
        var head =
            Shape.Join(Enumerable.Range(0, 6).Select(i => petal.Turn(i * 60))).Paint(Color.Hex(low), Color.Hex(high)).Glow(0.12f)
            + carver.Prism(5, 0.07f, 0.6f, 0.11f).Paint("FFE27A").Glow(0.4f);
        var leaf = Shape.Of([
            [new(0, 0.2f, 0), new(-0.22f, 0.6f, 0.5f), new(0, 0.5f, 1.1f), new(0.22f, 0.6f, 0.5f)],
            [new(0.22f, 0.6f, 0.5f), new(0, 0.5f, 1.1f), new(-0.22f, 0.6f, 0.5f), new(0, 0.2f, 0)],
        ]);
        var plant =
            carver.Limb(new(0, -0.3f, 0), new(0.08f, 1.3f, 0), 0.07f, 0.05f, 5).Paint("3E8A3A")
            + Shape.Join(Enumerable.Range(0, 4).Select(i => leaf.Turn(i * 90 + 30))).Paint("4FA844")
            + head.Turn(0, -22).Move(0.08f, 1.25f, 0);
        // Sway grows with height, so the foot stays still while the head moves. The stem starts
        // 0.3 below the ground, which hides its end where the ground is uneven.
        piece.Add(plant.Scale(size).Sway(p => 0.03f * p.Y), x, ground, z, carver.Between(-40f, 40f));
    }
}
