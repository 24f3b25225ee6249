namespace Content;

/// <summary>The landscapes of the mountain. Each comes up from the haze, so that none has an edge in the air.</summary>
static class Roadsides
{
    /// <summary>Where a field or wood may begin, seen from the middle of the road.</summary>
    const float Near = 3.15f;

    /// <summary>Metres of the water in a field above its ground: its waves must never bare the grass.</summary>
    const float FieldWater = 0.26f;

    static readonly Strata _rock = new(
        Foot: Color.Hex("3E3A38"),
        Low: Color.Hex("705D4A"),
        High: Color.Hex("A8895F"),
        Ledge: Color.Hex("8C9646"),
        Lip: Color.Hex("7DA03A")
    )
    {
        FootHeight = 9,
        StepBack = 0.3f,
    };

    /// <summary>Rock under fields, which bring their own grass.</summary>
    static readonly Strata _bare = _rock with { Lip = null };

    /// <summary>Walled fields that climb away from the road.</summary>
    public static void Fields(PieceMaker piece, int side, float from, float to) => Steps(piece, side, from, to, 0.15f, 1.5f, 3, 0.55f);

    /// <summary>Fields without trees, where the camera swings over them.</summary>
    public static void Meadows(PieceMaker piece, int side, float from, float to) => Steps(piece, side, from, to, 0.15f, 1.2f, 3, 0);

    /// <summary>A walled field at the height of the road, with room for something to see.</summary>
    public static void Plot(PieceMaker piece, int side, float from, float to)
    {
        const float width = 8,
            middle = Near + width / 2;
        // Behind the field the land goes on.
        for (float z = from + 2; z < to; z += piece.Carver.Between(3.5f, 5))
            Greenery.Tree(piece, side * piece.Carver.Between(14.7f, 15.7f), -2.5f, z, 1, Detail.Medium, roots: 9);
        Carry(piece, side * middle, width, from, to, 0.05f);
        Grass(piece, side * middle, width - 0.1f, from, to, 0.15f);
        Mow(piece, side * middle, width, from, to, 0.31f);
        piece.Room(RoomKind.Ground, side * middle, 0.18f, (from + to) / 2, width - 0.4f, to - from - 0.6f);
    }

    /// <summary>Darker and lighter places in a meadow, flat enough for anything to stand on.</summary>
    static void Mow(PieceMaker piece, float middle, float width, float from, float to, float height)
    {
        const float reach = 2.5f;
        var carver = piece.Carver;
        for (int i = 0; i < 6; i++)
        {
            Vector3 Edge(int number)
            {
                var (sin, cos) = MathF.SinCos(number * MathF.Tau / 6);
                return new Vector3(cos * 1.8f, 0, sin * reach) * carver.Between(0.55f, 1);
            }
            piece.Add(
                Shape
                    .Of([
                        [.. Enumerable.Range(0, 6).Select(Edge).Reverse()],
                    ])
                    .Paint(carver.Tint(i % 2 == 0 ? "96B646" : "729739", 0.04f)),
                middle + (i % 2 - 0.5f) * width * 0.45f,
                // Where two of them overlap, one lies on top.
                height + i * 0.004f,
                float.Lerp(from + reach, to - reach, (i + carver.Between(0f, 1)) / 6)
            );
        }
    }

    /// <summary>Fields that fall away, with the open valley behind.</summary>
    public static void Valley(PieceMaker piece, int side, float from, float to)
    {
        Steps(piece, side, from, to, -2f, -2.4f, 2, 0);
        piece.Room(RoomKind.Air, side * 7.3f, 0, (from + to) / 2, 7.6f, to - from - 1);
    }

    /// <summary>What lies below the broad court of a temple.</summary>
    public static void Foothill(PieceMaker piece, int side, float from, float to) =>
        Steps(piece, side, from, to, -0.9f, -1.8f, 2, 0.6f, near: 6.3f);

    public static void Village(PieceMaker piece, int side, float from, float to)
    {
        Steps(piece, side, from, to, 0.15f, 1.3f, 3, 0.15f);
        Ruins.Hut(piece, side * 6, 0.1f, (from + to) / 2 - 1, side * 68);
        Ruins.Lantern(piece, side * 4f, 0.1f, from + 1.5f);
        Ruins.Lantern(piece, side * 4f, 0.1f, to - 2);
    }

    /// <summary>A wood that stands far below; the road passes through its crowns.</summary>
    public static void Woods(PieceMaker piece, int side, float from, float to)
    {
        piece.Flurry(new(side * 3, 6, from + 6), Greenery.Leaves, chance: 0.4f);
        for (float z = from + piece.Carver.Between(1f, 2); z < to; z += piece.Carver.Between(3.4f, 4.6f))
        {
            Greenery.Tree(
                piece,
                side * piece.Carver.Between(7f, 8.7f),
                piece.Carver.Between(-5.5f, -3.7f),
                z,
                piece.Carver.Between(1.05f, 1.4f),
                roots: 9
            );
            Greenery.Tree(
                piece,
                side * piece.Carver.Between(11f, 14),
                -3,
                z + piece.Carver.Between(-1f, 2),
                1.4f,
                z < from + 4 ? Detail.Always : Detail.Medium,
                roots: 9
            );
        }
    }

    public static void Posts(PieceMaker piece, int side, float from, float to)
    {
        Masonry.Posts(piece, side, from + 1.5f, to);
        Woods(piece, side, from, to);
    }

    /// <summary>The front of a fallen temple.</summary>
    public static void Columns(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Steps(piece, side, from, to, -0.3f, -1.6f, 2, 0.3f);
        for (float z = from + 1.5f; z < to; z += 3)
            Ruins.Column(piece, side * 4.3f, z < from + 8 ? 4.4f : carver.Between(1.8f, 3), z, broken: z > from + 8);
        piece.Add(carver.Block(1.2f, 0.7f, 7.6f, 0.1f).Paint(carver.Tint("A08D70")), side * 4.3f, 4.76f, from + 4.5f);
        piece.Add(carver.Block(1.5f, 0.35f, 8f, 0.08f).Paint(carver.Tint(Palette.OldStone)), side * 4.3f, 5.4f, from + 4.5f);
        for (int i = 0; i < 3; i++)
            Greenery.Vine(piece, side * 3.7f, 4.8f, from + 2.6f + i * 2.4f, carver.Between(0.8f, 1.7f));
    }

    /// <summary>The bare rock of the mountain.</summary>
    public static void Cliff(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        for (int row = 0; row < 3; row++)
        {
            float near = Near + 0.4f + row * 2.4f;
            // All rows come up from the depth: in a wide window one sees under them.
            var top = _rock.Line(piece, side, from, to, near, row * 3.2f + 1.2f, row * 3.2f + 3, -Masonry.Depth);
            for (float z = from + 1.5f; z < to; z += 3)
                if (carver.Chance(0.3f))
                    Greenery.Cypress(piece, side * (near + 1.8f), top(z), z, 0.7f, Detail.Medium);
        }
    }

    /// <summary>A low plot in the crook of a corner; nothing there hides the way.</summary>
    public static void Garden(PieceMaker piece, int side, float from, float to, float reach)
    {
        var carver = piece.Carver;
        float width = reach - Near,
            middle = side * (Near + width / 2);
        Carry(piece, middle, width, from, to, 0);
        Grass(piece, middle, width, from, to, 0);
        for (int i = 0; i < 5; i++)
            Greenery.Bush(
                piece,
                middle + carver.Between(-0.4f, 0.4f) * width,
                0.1f,
                carver.Between(from + 0.6f, to - 0.6f),
                carver.Between(0.3f, 0.5f)
            );
        for (int i = 0; i < 6; i++)
            Greenery.Tuft(piece, middle + carver.Between(-0.45f, 0.45f) * width, 0.12f, carver.Between(from, to), 0.4f);
    }

    /// <summary>A field under water, in which young rice stands.</summary>
    public static void Paddy(PieceMaker piece, float x, float height, float z, float width, float length)
    {
        piece.Water(x - width / 2, x + width / 2, height, z - length / 2, z + length / 2);
        piece.Foam(Waters.Rim(width, length, 0.2f).Move(x, height, z));
        for (int i = 0; i < 6; i++)
            Greenery.Tuft(piece, x + ((i % 3 + 0.5f) / 3 - 0.5f) * width, height - 0.1f, z + (i < 3 ? -0.25f : 0.25f) * length, 0.35f);
    }

    /// <summary>Rows of something ripe.</summary>
    static void Rows(PieceMaker piece, float x, float ground, float z, float width, float length)
    {
        string crop = piece.Carver.Pick("D8B23A", "4E8A2C", "C8702E");
        for (int i = 0; i < 4; i++)
            piece.Add(
                piece.Carver.Slab(0.42f, 0.4f, length, 0.14f).Paint(piece.Carver.Tint(crop, 0.1f)).Sway(p => p.Y * 0.06f),
                x + (i - 1.5f) * width / 4,
                ground,
                z,
                0,
                Detail.Medium
            );
    }

    /// <summary>Something low on a field.</summary>
    static void Patch(PieceMaker piece, float x, float ground, float z)
    {
        var carver = piece.Carver;
        switch (carver.Between(0, 5))
        {
            case 0:
                Greenery.Stones(piece, x, ground, z);
                break;
            case 1:
                Greenery.Flowers(piece, x, ground, z, 2.2f, 2.6f);
                break;
            case 2:
                Stack(piece, x, ground, z);
                break;
            default:
                Greenery.Bush(piece, x, ground, z, carver.Between(0.35f, 0.65f));
                break;
        }
    }

    /// <summary>Hay, or wood for the winter.</summary>
    static void Stack(PieceMaker piece, float x, float ground, float z)
    {
        var carver = piece.Carver;
        if (carver.Chance(0.5f))
            piece.Add(
                carver.Revolve(7, (0.7f, 0), (0.65f, 0.6f), (0.06f, 1.3f)).Paint(Color.Hex("C8902C"), Color.Hex("F6D468")),
                x,
                ground,
                z
            );
        else
            for (int i = 0; i < 6; i++)
                piece.Add(
                    carver.Limb(new(-0.7f, 0, 0), new(0.7f, 0, 0), 0.17f, 0.17f, 5).Paint(carver.Tint("B8844E")),
                    x,
                    ground + 0.12f + i / 3 * 0.3f,
                    z + (i % 3 - 1) * 0.34f + i / 3 * 0.15f,
                    0,
                    i < 3 ? Detail.Always : Detail.Medium
                );
    }

    /// <summary>The rock that carries fields, as high as they are.</summary>
    public static void Carry(PieceMaker piece, float middle, float width, float from, float to, float height)
    {
        const float inward = 0.35f;
        var wall = _bare.Wall(piece.Carver, width - inward, height + Masonry.Depth, to - from).Move(inward - width / 2, 0, 0);
        piece.Add(middle < 0 ? wall.Mirror() : wall, middle, -Masonry.Depth, from);
    }

    /// <summary>What grows on a field, hanging over its rock.</summary>
    public static void Grass(PieceMaker piece, float middle, float width, float from, float to, float height) =>
        piece.Add(
            Strata.Turf(
                piece.Carver,
                width + 0.1f,
                to - from - 0.06f,
                piece.Carver.Tint(piece.Carver.Pick("7DA03A", "8FAE3E", "6F9636"), 0.08f)
            ),
            middle,
            height + 0.03f,
            (from + to) / 2
        );

    /// <summary>Walled fields in steps. A rise above 0 climbs, one below falls.</summary>
    static void Steps(PieceMaker piece, int side, float from, float to, float top, float rise, int steps, float trees, float near = Near)
    {
        var carver = piece.Carver;
        for (int step = 0; step < steps; step++)
        {
            float width = carver.Between(3f, 4.2f),
                middle = near + width / 2 + 0.1f;
            Carry(piece, side * middle, width + 0.3f, from, to, top - 0.12f);
            for (float z = from; z < to - 0.01f; )
            {
                float length = carver.Between(3.5f, 6.5f);
                if (z + length > to - 2.5f)
                    length = to - z;
                float height = top + carver.Between(-0.1f, 0.15f);
                Grass(piece, side * middle, width, z, z + length, height);
                float along = z + length * carver.Between(0.25f, 0.75f);
                if (step > 0 || rise < 0)
                {
                    if (carver.Chance(0.45f))
                    {
                        Paddy(piece, side * middle, height + FieldWater, z + length / 2, width - 0.5f, length - 0.7f);
                        z += length;
                        continue;
                    }
                    if (carver.Chance(0.4f))
                        Rows(piece, side * middle, height + 0.1f, z + length / 2, width - 0.6f, length - 0.9f);
                }
                if (carver.Chance(trees))
                    Greenery.Tree(
                        piece,
                        side * (middle + (step == 0 ? 1.2f : 0) + carver.Between(-0.2f, 0.6f)),
                        height,
                        along,
                        step == 0 ? 0.75f : 1,
                        blooms: carver.Chance(0.15f)
                    );
                else
                    Patch(piece, side * (middle + carver.Between(-0.8f, 0.8f)), height + 0.1f, along);
                for (int i = 0; i < 3; i++)
                    Greenery.Tuft(
                        piece,
                        side * (middle + carver.Between(-0.45f, 0.45f) * width),
                        height + 0.12f,
                        z + length * carver.Between(0.05f, 0.95f),
                        0.4f
                    );
                z += length;
            }
            near += width;
            top += rise * carver.Between(0.8f, 1.2f);
        }
    }
}
