/*
 * Builds the scenery beside the road, one method for each landscape, plus the houses, boats and
 * fish that can also be used elsewhere. A landscape fills one side of a piece: side is -1 or 1 and
 * mirrors every x, while from and to bound it along the road. Apart from Ledges, each landscape
 * first lays its water with Reef.Water, and many then measure heights from the level that this
 * returns. Shapes are built around their own origin and placed when they are added to the piece.
 * Much of the spacing is in fixed metres from one end, so a much shorter or longer stretch would
 * crowd or leave gaps.
 */
namespace Content;

/// <summary>The landscapes of the lagoon: open water, drowned gardens, coral cliffs and a white village.</summary>
static class LagoonSides
{
    /// <summary>
    /// How far from the middle of the road open water goes. Cliff and Village pass 6 instead, since
    /// their rocks cover what lies beyond.
    /// </summary>
    const float Reach = 17;

    /// <summary>Open water with coral just below and above it.</summary>
    public static void Lagoon(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float level = Reef.Water(piece, side, from, to, Reach);
        // The uneven step keeps the rocks from forming a row. A stretch of 12 gets three to five
        // of them.
        for (float z = from + 1.5f; z < to; z += carver.Between(2.6f, 4.2f))
        {
            float x = side * carver.Between(4.6f, 9.5f);
            Reef.Rock(piece, x, Reef.Sea + carver.Between(0.15f, 0.7f), z, carver.Between(1, 2), grows: false);
            // Coral less than 7 from the middle of the road is shown at each level of detail, the
            // rest from Medium on. The distance is that of the rock, before the small shift of the
            // coral.
            if (carver.Chance(0.75f))
                Reef.Branches(
                    piece,
                    x + carver.Between(-0.4f, 0.4f),
                    level + 0.1f,
                    z,
                    carver.Between(0.8f, 1.5f),
                    MathF.Abs(x) < 7 ? Detail.Always : Detail.Medium
                );
        }
        // Beyond 9.5, the furthest a rock of the loop can stand, so the islet does not grow into
        // one.
        if (carver.Chance(0.6f))
            Islet(piece, side * carver.Between(11.5f, 13.5f), (from + to) / 2 + carver.Between(-2f, 2));
    }

    /// <summary>Still water with room for something to see, and rocks far behind it.</summary>
    public static void Bay(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Reef.Water(piece, side, from, to, Reach);
        for (int i = 0; i < 2; i++)
            Reef.Rock(
                piece,
                side * carver.Between(14.5f, 16),
                Reef.Sea + carver.Between(0.6f, 3.2f),
                from + 3 + i * 6,
                carver.Between(2, 3.2f)
            );
        // The room is 9 wide around 8.1, so from 3.6 to 12.6, and ends half a metre before either
        // end of the stretch. The rocks keep to 14.5 and more; anything new must stay out of this
        // space too.
        piece.Room(RoomKind.Water, side * 8.1f, Reef.Sea, (from + to) / 2, 9, to - from - 1);
    }

    /// <summary>Still water on the outside of a bend, where all that stands in it is seen from afar.</summary>
    public static void Cove(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float level = Reef.Water(piece, side, from, to, Reach),
            middle = (from + to) / 2;
        foreach (int end in (int[])[-1, 1])
        {
            // Rocks stand 7.2 before and behind the middle, while the room below takes 4.5 each
            // way, so the view into it stays open.
            float x = side * carver.Between(6f, 8),
                z = middle + end * 7.2f;
            Reef.Rock(piece, x, level + carver.Between(0.2f, 0.6f), z, carver.Between(1.2f, 2), grows: false);
            Reef.Branches(piece, x, level + 0.1f, z, carver.Between(0.9f, 1.5f));
        }
        piece.Room(RoomKind.Water, side * 9.2f, level, middle, 8.8f, 9);
    }

    /// <summary>A bank of sand with a few palms, which the tide has left between two pools.</summary>
    public static void Shoal(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float level = Reef.Water(piece, side, from, to, Reach);
        for (int i = 0; i < 2; i++)
        {
            // The first bank lies 6.5 to 7.5 out, the second anywhere from 6.5 to 10.5.
            float x = side * carver.Between(6.5f, 7.5f + i * 3),
                z = from + 3 + i * 6;
            // Centred, the ball has half of its 1.5 height above its place, so the sand rises
            // about 0.6 out of the water. The palm at 0.4 and the shell at 0.5 above the level are
            // set into it.
            piece.AddInWater(
                carver
                    .Ball(carver.Between(4.5f, 6), 1.5f, carver.Between(4.5f, 6.5f), 0, 0.1f)
                    .Centre()
                    .Paint(carver.Tint(Reef.Sand, 0.03f)),
                level,
                x,
                level - 0.15f,
                z
            );
            Reef.Palm(piece, x + side * 0.8f, level + 0.4f, z + 0.6f, carver.Between(0.6f, 1.05f));
            if (carver.Chance(0.5f))
                piece.Add(Reef.Shell(carver, 0.55f, "FF9A7A"), x - side * 1.2f, level + 0.5f, z - 1, carver.Between(-40f, 40f));
        }
        Reef.Branches(piece, side * 12.5f, level - 0.1f, (from + to) / 2, 1.5f, Detail.Medium);
    }

    /// <summary>Trees that stand in the water on their roots.</summary>
    public static void Mangroves(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float level = Reef.Water(piece, side, from, to, Reach);
        for (int i = 0; i < 4; i++)
        {
            // Even trees stand near 5.8 and odd ones near 9.2, a zigzag that leaves each crown
            // some room.
            float x = side * (5.8f + i % 2 * 3.4f + carver.Between(-0.5f, 0.5f)),
                z = from + 1.7f + i * 2.9f,
                height = carver.Between(2.1f, 3.1f);
            for (int root = 0; root < 4; root++)
            {
                // 1.57 is a quarter turn in radians. The random part stays below 0.8, so two roots
                // of a tree cannot fall together.
                var (sin, cos) = MathF.SinCos(root * 1.57f + carver.Between(0f, 0.8f));
                Vector3 foot = new(cos * 1.1f, -0.4f, sin * 1.1f);
                // Each root starts 0.4 under water, arches outward through a point 0.6 above it
                // and meets the others at 1.3 over the middle. The trunk starts at 1.2 and so
                // hides the joint.
                piece.Add(
                    carver.Tube([foot, foot * 0.75f + new Vector3(0, 0.9f, 0), new(0, 1.3f, 0)], _ => 0.09f, 4).Paint("7A5A44"),
                    x,
                    level,
                    z
                );
            }
            piece.Add(carver.Prism(5, 0.17f, height, 0.12f).Paint(carver.Tint("8A684C")), x, level + 1.2f, z);
            // Half a metre below the top of the trunk, which ends at level + 1.2 + height, so that
            // the crown encloses it.
            piece.Add(
                carver.Leaves(3, 1.7f, 3, 4, Color.Hex("1F6A44"), carver.Chance(0.5f) ? Color.Hex("6FB844") : Color.Hex("4FA860")),
                x,
                level + 0.7f + height,
                z
            );
        }
        Islet(piece, side * 13.5f, (from + to) / 2);
    }

    /// <summary>Slender rocks that the sea has hollowed at their feet.</summary>
    public static void Needles(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float level = Reef.Water(piece, side, from, to, Reach);
        for (int i = 0; i < 4; i++)
        {
            // The remainder scatters the needles without chance: i * 7 % 9 gives 0, 7, 5, 3, so
            // they stand at from + 2, 9, 7 and 5 while x moves steadily outward. The nearest is
            // kept low, at 0.4, so that it does not hide the others.
            float x = side * (5.4f + i * 2.7f),
                z = from + 2 + i * 7 % 9,
                top = i == 0 ? 0.4f : carver.Between(1.5f, 4.5f);
            // Pairs of radius and height above the water; the narrow 0.62 at 0.3 is the hollowed
            // foot. The last height is top - level, so that the tip ends at top. The profile rises
            // throughout as long as top - level is more than 1.7, so take care when lowering a
            // needle.
            piece.AddInWater(
                carver
                    .Revolve(7, (0.8f, -0.6f), (0.62f, 0.3f), (1.25f, 1.2f), (1.1f, top - level - 0.5f), (0.5f, top - level))
                    .Paint(
                        (middle, normal, _) =>
                            carver.Tint(
                                normal.Y > 0.55f ? Color.Hex("63B548") : Color.Lerp(Color.Hex("A85A58"), Color.Hex("F5B490"), middle.Y / 6)
                            )
                    ),
                level,
                x,
                level,
                z
            );
            // Leaves out the first needle, whose top is 0.4.
            if (top > 1.5f)
                Reef.Blossom(piece, x, top - 0.2f, z, 0.8f, Detail.Medium);
        }
        Reef.Branches(piece, side * 4.9f, level - 0.1f, to - 2, 1.1f);
    }

    /// <summary>
    /// The palm and the blossom are set 0.2 and 0.1 below the top of the rock, so that they do not
    /// float over its uneven surface.
    /// </summary>
    static void Islet(PieceMaker piece, float x, float z)
    {
        Reef.Rock(piece, x, Reef.Sea + 1, z, 4);
        Reef.Palm(piece, x, Reef.Sea + 0.8f, z, 0.85f);
        Reef.Blossom(piece, x + 1, Reef.Sea + 0.9f, z - 1, 0.6f, Detail.Medium);
    }

    /// <summary>Cliffs of old coral with palms and flowers on their ledges.</summary>
    public static void Cliff(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Reef.Water(piece, side, from, to, 6);
        // Line builds a wall and returns a function that gives its height at a z. The plants below
        // ask it, because the ledges vary in height.
        var lower = Reef.Cliff.Line(piece, side, from, to, 3.7f, 0.2f, 1.8f, Reef.Sea - 0.5f, water: Reef.Sea);
        var upper = Reef.Cliff.Line(piece, side, from, to, 6.9f, 3.6f, 6, Reef.Sea - 0.5f);
        // Starts half a step in, so each plant group has 3.8 metres to itself: at 1.9, 5.7 and 9.5
        // in a stretch of 12.
        for (float z = from + 1.9f; z < to; z += 3.8f)
        {
            float low = lower(z),
                high = upper(z);
            // Either a palm or a blossom, so the lower ledge is never bare at a step. It stands
            // between the lower wall at 3.7 and the upper one at 6.9.
            if (carver.Chance(0.65f))
                Reef.Palm(piece, side * 6.2f, low, z, 0.72f);
            else
                Reef.Blossom(piece, side * 5, low, z, 0.8f);
            if (carver.Chance(0.6f))
                Reef.Palm(piece, side * 9.6f, high, z, 0.85f, Detail.Medium);
            Reef.Blossom(piece, side * 8.2f, high, z + 1.2f, 0.9f, Detail.Medium);
        }
    }

    /// <summary>Metres by which the road climbs to the height of the cliffs.</summary>
    public const float Climb = 3.4f;

    /// <summary>Ledges of a cliff that rise and fall with the road, each full of flowers.</summary>
    public static void Ledges(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // There is no water here to hide the foot of the walls, so both go down to Deep.
        var lower = Reef.Cliff.Line(piece, side, from, to, 3.4f, -0.9f, 0.1f, Deep);
        var upper = Reef.Cliff.Line(piece, side, from, to, 6.8f, 1.8f, 4, Deep);
        for (float z = from + 1.9f; z < to; z += 3.8f)
        {
            // Each plant asks for the height at its own z, not at that of the step. In a stretch
            // of 12 the furthest question is 9.5 + 1.6 = 11.1, still inside the walls.
            Reef.Palm(piece, side * carver.Between(5.6f, 6.4f), lower(z), z, 0.7f);
            Reef.Blossom(piece, side * 4.8f, lower(z + 1.6f), z + 1.6f, 0.8f);
            Reef.Blossom(piece, side * 8.2f, upper(z + 0.8f), z + 0.8f, 1, Detail.Medium);
        }
    }

    /// <summary>
    /// The bottom of the walls in Ledges, far below the road so that no lower edge shows as it
    /// climbs.
    /// </summary>
    const float Deep = -9;

    /// <summary>From the height of the cliffs, down on palms and on the lagoon.</summary>
    public static void Lookout(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // Heights are measured from the road, which here is up by Climb, so the sea lies lower by
        // the same amount. The rocks are told this level too.
        float level = Reef.Water(piece, side, from, to, Reach, Reef.Sea - Climb);
        for (float z = from + 2; z < to; z += 4)
        {
            // With tops from -3.6 to -2.6 the rocks and the feet of their palms stay below the
            // road, and one looks down on them.
            float x = side * carver.Between(5.4f, 6.6f),
                top = carver.Between(-3.6f, -2.6f);
            Reef.Rock(piece, x, top, z, 4.2f, sea: level);
            if (carver.Chance(0.7f))
                Reef.Palm(piece, x + side, top - 0.3f, z, 0.8f);
            else
                Reef.Blossom(piece, x, top, z, 1);
            Reef.Branches(piece, side * carver.Between(9.5f, 12), level - 0.2f, z + 1, 1.6f, Detail.Medium);
        }
    }

    /// <summary>Basins of a garden that the sea has taken back.</summary>
    public static void Garden(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float level = Reef.Water(piece, side, from, to, Reach),
            x = side * 6.4f;
        // Two basins, centred 3 and 9 metres in. With its walls each is about 5.5 long, which
        // leaves half a metre between them.
        for (int i = 0; i < 2; i++)
        {
            float z = from + 3 + i * 6;
            foreach (int edge in (int[])[-1, 1])
            {
                // The walls across are 5.6 long and those along the road stand 2.6 from the
                // middle, so they overlap at the corners and close the basin. From 0.7 under the
                // water they rise to 0.7 above it.
                piece.AddInWater(
                    carver.Slab(5.6f, 1.4f, 0.5f, 0.07f).Paint(carver.Tint(Reef.White, 0.04f)),
                    level,
                    x,
                    level - 0.7f,
                    z + edge * 2.5f
                );
                piece.AddInWater(
                    carver.Slab(0.5f, 1.4f, 5.4f, 0.07f).Paint(carver.Tint(Reef.White, 0.04f)),
                    level,
                    x + edge * 2.6f,
                    level - 0.7f,
                    z
                );
            }
            Reef.Lilies(piece, x, level, z, 1.9f, 8);
            Reef.Blossom(piece, x + side * 2.6f, level + 0.6f, z - 2.4f, 0.7f);
        }
        // Each rock carries one of the palms below, which is set 0.2 lower than its top and half a
        // metre nearer to the road.
        Reef.Rock(piece, side * 11.5f, 0.4f, from + 3, 5);
        Reef.Rock(piece, side * 12.5f, -0.6f, to - 3, 5);
        Reef.Palm(piece, side * 11, 0.2f, from + 3, 0.9f);
        Reef.Palm(piece, side * 12, -0.8f, to - 3, 0.9f, Detail.Medium);
    }

    /// <summary>Columns of a drowned hall.</summary>
    public static void Columns(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float level = Reef.Water(piece, side, from, to, Reach);
        for (int row = 0; row < 2; row++)
        for (int i = 0; i < 3; i++)
        {
            // Only the middle column of the near row is broken, between 0.3 and 1.2; the other
            // five reach 3.9.
            float z = from + 2 + i * 4,
                x = side * (4.6f + row * 4.2f),
                top = i == 1 && row == 0 ? carver.Between(0.3f, 1.2f) : 3.9f;
            // Half a metre longer than from water to top, because it is added at level - 0.5 and
            // so has its foot under water.
            var shaft = carver.Prism(9, 0.5f, top - level + 0.5f, 0.42f, 0.04f);
            // The plane crosses the axis half a metre below the end of the shaft. At its steepest
            // it rises about 0.3 to the edge, so the slanted break runs clean through and no part
            // of the flat top is left.
            if (top < 3)
                shaft = shaft.Cut(new(0, top - level, 0), new(carver.Between(-0.5f, 0.5f), 1, carver.Between(-0.5f, 0.5f)));
            piece.Add(
                shaft.Paint((middle, _, _) => carver.Tint(middle.Y < 1.1f ? Color.Hex("7FB0A8") : Reef.White, 0.04f)),
                x,
                level - 0.5f,
                z
            );
            piece.AddInWater(carver.Slab(1.5f, 0.5f, 1.5f, 0.1f).Paint(carver.Tint(Reef.Shade)), level, x, level - 0.15f, z);
            if (top > 3)
                piece.Add(carver.Slab(1.25f, 0.35f, 1.25f, 0.08f).Paint(Reef.Blue), x, top - 0.02f, z);
        }
        // The beam lies on the far row, where all three columns are whole. At 9.4 long around from
        // + 6 it covers them from + 2 to + 10, and at 4.2 it sinks slightly into the capitals,
        // which end at 4.23.
        piece.Add(
            carver.Block(1.1f, 0.7f, 9.4f, 0.1f).Paint(carver.Tint(Reef.White))
                + carver.Block(1.4f, 0.25f, 9.8f, 0.06f).Move(0, 0.7f, 0).Paint(Reef.Coral),
            side * 8.8f,
            4.2f,
            from + 6
        );
        Reef.Blossom(piece, side * 8.6f, 4.8f, from + 4, 1);
        Reef.Branches(piece, side * 6.6f, level - 0.2f, from + 6, 1.5f);
    }

    /// <summary>White houses under blue domes.</summary>
    public static void Village(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Reef.Water(piece, side, from, to, 6);
        // Low rocks are the ground of the village. Their tops vary from -0.4 to 0.1, which the
        // foundations of the houses make up for.
        for (float z = from + 2; z < to; z += 4)
            Reef.Rock(piece, side * 8, carver.Between(-0.4f, 0.1f), z, 6.2f, grows: false);
        House(piece, side, side * 6.4f, 0, from + 2.9f, 3, dome: true);
        House(piece, side, side * 9.2f, 0.4f, from + 6, 4.6f, dome: false);
        House(piece, side, side * 6.8f, -0.1f, to - 2.6f, 2.5f, dome: false);
        Reef.Blossom(piece, side * 4.7f, -0.1f, from + 5.6f, 0.8f);
        Reef.Palm(piece, side * 5.6f, -0.2f, from + 6.6f, 0.75f);
    }

    /// <summary>
    /// Sets a house down with its turn mirrored by side, so that both sides of the road look alike.
    /// </summary>
    static void House(PieceMaker piece, int side, float x, float ground, float z, float height, bool dome) =>
        piece.Add(House(piece.Carver, height, dome), x, ground, z, side * 62);

    /// <summary>A white house, its door towards the coming runner.</summary>
    public static Shape House(Carver carver, float height, bool dome)
    {
        // The walls go one metre below the origin, so height counts from the ground and the house
        // still reaches into uneven rock. The teal base is 0.05 wider than the walls on each side,
        // and the door is thick enough to stand out 0.03 before it.
        var house =
            carver.Slab(3, height + 1, 3, 0.12f).Move(0, -1, 0).Paint(carver.Tint(Reef.White, 0.03f))
            + carver.Slab(3.1f, 1.45f, 3.1f, 0.05f).Move(0, -1, 0).Paint(carver.Tint(Reef.Teal))
            + carver.Slab(0.9f, 1.6f, 0.16f, 0.04f).Move(0, 0, -1.5f).Paint(Reef.Blue)
            + (
                carver.Slab(0.5f, 0.6f, 0.1f, 0.02f).Paint("FFC86A").Glow(0.6f)
                + carver.Slab(0.24f, 0.66f, 0.14f, 0.02f).Move(0.38f, -0.03f, 0).Twice().Paint(Reef.Teal)
            ).Move(0, height - 1, -1.5f);
        // The dome starts 0.05 inside the roof and ends at height + 1.4, and its golden tip starts
        // 0.05 below that, so no gap opens. A flat roof gets a coral edge at front and back
        // instead.
        if (dome)
            house +=
                carver
                    .Revolve(9, (1.3f, 0), (1.24f, 0.6f), (0.85f, 1.15f), (0.1f, 1.45f))
                    .Move(0, height - 0.05f, 0)
                    .Paint((_, _, _) => carver.Tint(Reef.Blue, 0.05f))
                + carver.Prism(5, 0.07f, 0.6f).Move(0, height + 1.35f, 0).Paint(Palette.Gold);
        else
            house += (carver.Slab(3.1f, 0.35f, 0.25f, 0.04f).Move(0, 0, 1.45f) + carver.Slab(3.1f, 0.35f, 0.25f, 0.04f).Move(0, 0, -1.45f))
                .Move(0, height - 0.02f, 0)
                .Paint(Reef.Coral);
        return house;
    }

    /// <summary>A jetty where boats rock at their ropes.</summary>
    public static void Harbour(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        float level = Reef.Water(piece, side, from, to, Reach),
            z = (from + to) / 2;
        // Nine planks, each 0.85 wide at steps of 0.9, leave gaps of 0.05 and lead from 3.6 to
        // 10.8.
        for (int i = 0; i < 9; i++)
            piece.Add(carver.Slab(0.85f, 0.14f, 1.5f, 0.03f).Paint(carver.Tint("C79A63", 0.08f)), side * (3.6f + i * 0.9f), -0.9f, z);
        // The posts stand 0.8 from the middle line, just past the planks, which end at 0.75.
        for (int i = 0; i < 3; i++)
            foreach (int edge in (int[])[-1, 1])
                piece.Add(
                    carver.Prism(6, 0.14f, 3).Paint(carver.Tint("8A6240"))
                        + carver.Prism(6, 0.17f, 0.2f).Move(0, 2.95f, 0).Paint(Reef.Coral),
                    side * (5 + i * 3.2f),
                    level - 0.9f,
                    z + edge * 0.8f
                );
        // One boat on each side of the jetty, three metres from it, with headings of 20 and 60
        // degrees so that they do not lie parallel.
        for (int i = 0; i < 2; i++)
            Moored(piece, i, new(side * (6.4f + i * 1.8f), level, z + (i == 0 ? -3 : 3)), side * (20 + i * 40));
        Reef.Branches(piece, side * 12.5f, level - 0.2f, from + 2, 1.4f);
    }

    /// <summary>One of two little boats that rock beside each other.</summary>
    public static void Moored(PieceMaker piece, int which, Vector3 place, float heading)
    {
        // Shifts the second boat by 0.8 radians, so the two do not rock in step. Since which also
        // makes the name, two boats in one piece need different numbers.
        float phase = which * 0.8f;
        // The waves make one whole turn while t goes from 0 to 1, so the last pose equals the
        // first and the loop has no jerk. Boat 0 starts at height 0, tipped by 3 degrees and
        // without roll; a quarter later it is 0.07 up and rolled by 6.
        piece
            .Moving("Boat" + which, 3.2f)
            .Add("Hull", Boat(piece.Carver, which == 0 ? Reef.Coral : Reef.Teal), place, t =>
                new(
                    t,
                    new(0, 0.07f * MathF.Sin(t * MathF.Tau + phase), 0),
                    new(3 * MathF.Cos(t * MathF.Tau + phase), heading, 6 * MathF.Sin(t * MathF.Tau + phase))
                )
            );
    }

    /// <summary>A little boat with its sail half up, on the water at the origin.</summary>
    public static Shape Boat(Carver carver, Color color)
    {
        Vector3 foot = new(0, 0.9f, 0.05f),
            peak = new(0, 3.5f, 0.05f),
            back = new(0.25f, 1.1f, -1.7f);
        // The same triangle twice, in opposite order, makes the sail visible from both sides. Sway
        // finds the loose corner by comparing exactly with back, so the sail must not be moved or
        // scaled before it; foot and peak stay at the mast.
        var sail = Shape
            .Of([
                [foot, peak, back],
                [back, peak, foot],
            ])
            .Paint(Color.Lerp(color, Color.White, 0.25f))
            .Sway(p => p == back ? 0.08f : 0);
        return Hull(color, Color.White) + carver.Prism(5, 0.06f, 3.4f, 0.04f).Move(0, 0.3f, 0.15f).Paint("B98A54") + sail;
    }

    /// <summary>The body of a boat, its bow ahead.</summary>
    public static Shape Hull(Color color, Color rail)
    {
        // The outline from above, from the bow down one side, around the stern and up the other.
        // Rings joins points of equal place, so all rings must come from this one list.
        Vector2[] plan =
        [
            new(0, 1.9f),
            new(0.62f, 0.9f),
            new(0.7f, -0.8f),
            new(0.45f, -1.6f),
            new(-0.45f, -1.6f),
            new(-0.7f, -0.8f),
            new(-0.62f, 0.9f),
        ];
        // Width shrinks fully with share but length by only a fifth as much: at 0.5 the hull is
        // half as wide and still 0.9 as long. The bow is the one point beyond 1 and is raised, in
        // the top ring from 0.5 to 0.72.
        Vector3[] Ring(float y, float share) =>
            [.. plan.Select(p => new Vector3(p.X * share, y + (p.Y > 1 ? 0.22f * share : 0), p.Y * (0.8f + 0.2f * share)))];
        // Faces that look up are the deck and are tested first, as they also lie above 0.25. Of
        // the sides, the upper band has its middles above that and becomes the rail, the lower
        // band takes the boat's colour.
        return Carver
            .Rings([Ring(-0.3f, 0.5f), Ring(0.15f, 0.9f), Ring(0.5f, 1)])
            .Paint(
                (middle, normal, _) =>
                    normal.Y > 0.7f ? Color.Hex("8A5C38")
                    : middle.Y > 0.25f ? rail
                    : color
            );
    }

    /// <summary>Water that falls from a high garden into the lagoon.</summary>
    public static void Falls(PieceMaker piece, int side, float from, float to)
    {
        // One metre past the true middle; the high rocks and the fall are placed from it, the
        // lower rocks from the ends.
        float level = Reef.Water(piece, side, from, to, Reach),
            middle = (from + to) / 2 + 1;
        Reef.Rock(piece, side * 8.8f, 6.4f, middle + 2.7f, 6.4f);
        Reef.Rock(piece, side * 6.4f, 1.8f, to - 1, 3.8f);
        Reef.Rock(piece, side * 12.4f, 8.4f, middle + 1, 6.2f);
        Reef.Rock(piece, side * 11, 2.4f, from + 1.4f, 4.6f);
        Reef.Palm(piece, side * 9.4f, 6.1f, middle + 2.8f, 0.75f);
        Reef.Palm(piece, side * 11, 2.2f, from + 1.4f, 0.8f, Detail.Medium);
        // The water starts at 5.4, a metre below the top of the rock behind it, and is given the
        // level at which it has to end.
        Waters.Fall(piece, new(side * 7.3f, 5.4f, middle - 0.8f), side * 32, 2.9f, level);
        Reef.Blossom(piece, side * 6.2f, 5, middle + 0.2f, 1);
        Reef.Branches(piece, side * 5, level - 0.1f, from + 2.5f, 1.2f);
    }

    /// <summary>A carved fish that stands on its belly with its tail up.</summary>
    public static Shape Fish(Carver carver)
    {
        // The path leads from the head along the ground and then up to the tail. The radius falls
        // from about 0.6 to 0.1 and never reaches zero, so there is something for the tail to
        // join.
        var body = carver.Tube(
            [new(0, 0.5f, -0.75f), new(0, 0.55f, -0.2f), new(0, 0.6f, 0.4f), new(0, 1.3f, 0.75f), new(0, 2f, 0.45f)],
            t => 0.5f * (1.05f - t) + 0.08f,
            7
        );
        // Set at 1.9, while the body ends at 2, so that the two overlap.
        var tail = carver.Extrude(0.14f, 0.03f, new(0, 0), new(0.65f, 0.75f), new(0, 0.4f), new(-0.65f, 0.75f)).Move(0, 1.9f, 0.45f);
        // Built on one side and doubled by Twice, as is the eye.
        var fin = carver.Extrude(0.1f, 0.02f, new(0, 0), new(0.75f, 0.3f), new(0.4f, -0.3f)).Move(0.35f, 0.6f, 0).Twice();
        var eye = carver.Ball(0.2f, 0.2f, 0.2f).Centre().Move(0.42f, 0.78f, -0.62f).Paint(Palette.Gold).Twice();
        // The belly below 0.4 is white. Tail and fin are painted together before they join the
        // rest, so the gold of the eye and the mouth is not painted over.
        return body.Paint((middle, _, _) => carver.Tint(middle.Y < 0.4f ? Reef.White : Reef.Teal, 0.06f))
            + (tail + fin).Paint(Reef.Coral)
            + eye
            + carver.Prism(7, 0.28f, 0.16f).Turn(0, 90).Move(0, 0.5f, -1.25f).Paint(Palette.Gold);
    }
}
