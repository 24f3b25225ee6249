/*
 * Builds the obstacles of the road: each public method takes a PieceMaker, carves shapes with its
 * Carver, colours them and adds them around the common distance At. Its last call settles how the
 * obstacle meets a runner: Stop for what is jumped, Hang for what is slid under, Trip for what he
 * stumbles on, Either where both ways past are open. At and these four come through the static
 * import. Shapes and closing numbers are not derived from each other, so a change to the look of
 * an obstacle means checking both.
 */
using static Content.InTheWay;

namespace Content;

/// <summary>What lies, hangs and grows across the road.</summary>
static class Obstacles
{
    static readonly Color _bark = Color.Hex("5A3520"),
        _pale = Color.Hex("A4704A"),
        _cut = Color.Hex("E0B070"),
        _dark = Color.Hex("4E4038");

    // To jump over: at most 0.9 high

    public static void Trunk(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(Danger.Pole(carver, new(-4.1f, 0.42f, 0.25f), new(4.1f, 0.36f, -0.2f), 0.44f, 0.35f, bands: 9, sides: 8), 0, 0, At);
        // The trunk lies askew, from z 0.25 at its left end to -0.2 at its right, so each cut face
        // is shifted by side * -0.2 to stay on its end.
        foreach (int side in (int[])[-1, 1])
            piece.Add(carver.Prism(8, 0.3f, 0.12f).Turn(0, 0, 90).Paint(_cut), side * 4.15f, 0.4f, At + side * -0.2f);
        piece.Add(
            carver.Limb(new(-1.4f, 0.5f, 0), new(-1.7f, 0.95f, -0.3f), 0.12f, 0.07f, 5).Paint(Danger.White)
                + carver.Limb(new(1.9f, 0.4f, 0), new(2.2f, 0.85f, 0.2f), 0.1f, 0.05f, 5).Paint(Danger.Red),
            0,
            0,
            At
        );
        // The places are 0.85 apart and stray by at most 0.2 each, so two neighbours keep at least
        // 0.45 between them. Height 0.74 lies a little inside the top of the trunk, so that no
        // mushroom hovers where the trunk gets thinner.
        for (int i = 0; i < 5; i++)
            Mushroom(piece, (i - 2) * 0.85f + carver.Between(-0.2f, 0.2f), 0.74f, At - 0.1f + carver.Between(-0.08f, 0.08f));
        Greenery.Bush(piece, 3.3f, 0.3f, At + 0.3f, 0.6f, Detail.Always);
        // In the five obstacles of this group the first number given to Stop runs from 0.7 to
        // 0.85, within the 0.9 that the heading above allows.
        Stop(piece, 0.8f, 0.9f, DeathTypes.SceneryTree);
    }

    public static void Wall(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 6; i++)
        {
            // Six columns around the middle of the road: 0 - 2.5 gives x -2.1 and 5 - 2.5 gives
            // 2.1. The step of 0.84 is slightly more than the 0.82 of a stone, which leaves a thin
            // joint.
            float x = (i - 2.5f) * 0.84f;
            piece.Add(carver.Block(0.82f, 0.5f, 0.8f, 0.07f).Paint(carver.Tint(Danger.Of(i + 1))), x, -0.05f, At);
            // The upper stone starts at 0.43 although the lower one ends at 0.45, so no gap shows
            // between them. Its colour index is one behind that of the stone below, which shifts
            // the pattern from row to row.
            piece.Add(
                carver.Slab(0.8f, 0.38f, 0.7f, 0.08f).Paint(carver.Tint(Danger.Of(i))),
                x + carver.Between(-0.03f, 0.03f),
                0.43f,
                At,
                carver.Between(-4f, 4)
            );
        }
        Stop(piece, 0.85f, 0.8f, DeathTypes.SceneryRock);
    }

    public static void Stakes(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(Danger.Pole(carver, new(-2.7f, 0.3f, 0), new(2.7f, 0.3f, 0), 0.14f, 0.14f, bands: 9, sides: 5), 0, 0, At);
        // Eight stakes, from -2.15 to 2.12. The limit of 2.2 lies well clear of the last value, so
        // rounding in the repeated sum cannot drop a stake or add one.
        for (float x = -2.15f; x <= 2.2f; x += 0.61f)
        {
            // The colour goes by the height of the middle of a face: the shaft has its middle near
            // 0.2 and turns red, the point has it above 0.8 and turns white. Paint has to come
            // before Turn, since these are heights on the upright stake.
            var stake = carver
                .Revolve(5, (0.17f, -0.3f), (0.17f, 0.7f), (0.01f, 1.15f))
                .Paint((middle, _, _) => carver.Tint(middle.Y > 0.7f ? Danger.White : Danger.Red));
            // The turn of -38 degrees leans the point towards smaller z and lowers it from 1.15 to
            // about 0.91. At height 0.3 the stake has moved back by about 0.23, which cancels the
            // offset of 0.2 and lets it cross the pole.
            piece.Add(stake.Turn(0, -38, carver.Between(-5f, 5)), x, 0, At + 0.2f);
        }
        Stop(piece, 0.85f, 1f, DeathTypes.SceneryTree);
    }

    public static void Embers(PieceMaker piece)
    {
        Flames.Trench(piece, At);
        Stop(piece, 0.7f, 1.5f, DeathTypes.Fire);
    }

    /// <summary>Wheels of carts on one shaft; they roll to and fro across the whole way.</summary>
    public static void Wheels(PieceMaker piece)
    {
        const float radius = 0.43f,
            way = 0.3f,
            seconds = 2.4f;
        var carver = piece.Carver;
        // Thirteen points for twelve sections: the last, at a full turn, falls on the first and
        // closes the ring. The line runs 0.07 inside the radius because the thickness of 0.08
        // brings the tread back out to it.
        var rim = Danger
            .Pole(
                carver,
                [
                    .. Enumerable
                        .Range(0, 13)
                        .Select(i => i * MathF.Tau / 12)
                        .Select(a => new Vector3(MathF.Cos(a), MathF.Sin(a), 0) * (radius - 0.07f)),
                ],
                _ => 0.08f,
                5
            )
            .Scale(1, 1, 1.7f);
        // Three bars through the hub, 60 degrees apart, look like six spokes. Centre puts the
        // middle of each bar at the origin, about which the wheel later turns.
        var wheel =
            rim
            + Shape
                .Join(Enumerable.Range(0, 3).Select(i => carver.Block(0.1f, radius * 1.7f, 0.12f, 0.02f).Centre().Turn(0, 0, i * 60)))
                .Paint(Danger.White);
        // Makes the motion for one part: a slide along x by a sine, and a turn about z of so many
        // degrees for each unit of way. Between t 0 and 1 the sine runs through one whole cycle,
        // so a repeat joins without a jump.
        Func<float, Mover.Key> Rolling(float turn) =>
            t => new(t, new(way * MathF.Sin(t * MathF.Tau), 0, 0), new(0, 0, way * MathF.Sin(t * MathF.Tau) * turn));
        var row = piece
            .Moving("Wheels", seconds)
            .Add(
                "Shaft",
                carver.Limb(new(-2.6f, 0, 0), new(2.6f, 0, 0), 0.12f, 0.12f, 6).Paint(_bark),
                new(0, radius, At - 0.16f),
                Rolling(0)
            );
        // A wheel that rolls without slipping turns by way / radius: 1 / 0.43 is about 133 degrees
        // for each unit, so 40 degrees at the far point of 0.3. The minus sign is needed because
        // rolling towards positive x is a clockwise turn. The shaft was given 0 and only slides.
        // Since the wheels move alike, the gaps in their spacing of 0.96 stay open.
        for (int i = 0; i < 5; i++)
            row.Add("Wheel" + i, wheel, new((i - 2) * 0.96f, radius, At), Rolling(-float.RadiansToDegrees(1 / radius)));
        // What is left of the cart lies on the rim.
        piece.Add(
            carver.Slab(1.3f, 0.12f, 1.9f, 0.03f).Turn(0, 0, -34).Paint(carver.Tint(_pale))
                + carver.Block(0.12f, 0.5f, 1.9f, 0.03f).Turn(0, 0, -34).Move(0.5f, 0.3f, 0).Paint(carver.Tint(_bark)),
            3.1f,
            0.55f,
            At + 0.3f
        );
        Stop(piece, 0.85f, 0.6f, DeathTypes.Wheel);
    }

    static void Mushroom(PieceMaker piece, float x, float ground, float z) =>
        piece.Add(
            piece.Carver.Prism(4, 0.05f, 0.1f).Paint("E8D8B4")
                + piece.Carver.Prism(6, 0.17f, 0.12f, 0.06f, 0).Move(0, 0.08f, 0).Paint("FFF8E6"),
            x,
            ground,
            z,
            0,
            Detail.Medium
        );

    // To slide under: from 0.85 up, too high for any jump, yet low enough that the camera soon sees the runner again

    /// <summary>A shield of planks between two posts, with red rags at its lower edge.</summary>
    public static void Barrier(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            Masonry.Deep(piece, carver.Slab(0.6f, 6, 0.6f, 0.08f), _bark, side * 2.9f, 2.75f, At);
        // The planks are 0.58 high and 0.62 apart, so they cover 1.2 to 1.78 and 1.82 to 2.4.
        for (int i = 0; i < 2; i++)
            piece.Add(carver.Block(5.9f, 0.58f, 0.22f, 0.05f).Paint(carver.Tint(Danger.Of(i + 1))), 0, 1.2f + i * 0.62f, At);
        piece.Add(
            carver.Extrude(0.14f, 0.03f, new(-0.9f, 0), new(0, 0.55f), new(0.9f, 0), new(0, -0.55f)).Paint(Danger.White),
            0,
            1.82f,
            At - 0.18f
        );
        for (float x = -2.4f; x < 2.4f; x += 0.4f)
        {
            // The upper edge of the rag at 1.24 is tucked behind the lower edge of the plank at
            // 1.2, and the tip at 0.86 keeps just above the 0.85 of the heading.
            Vector3 a = new(x, 1.24f, 0),
                b = new(x + 0.4f, 1.24f, 0),
                tip = new(x + 0.2f, 0.86f, 0);
            // The same triangle is given in both windings, so that it can be seen from either
            // side. Only the tip sways. It is found by exact comparison, which works as long as
            // nothing moves the points before Sway.
            piece.Add(
                Shape
                    .Of([
                        [a, b, tip],
                        [b, a, tip],
                    ])
                    .Paint(carver.Tint(Danger.Red))
                    .Sway(p => p == tip ? 0.1f : 0),
                0,
                0,
                At - 0.05f
            );
        }
        Hang(piece, 0.9f, DeathTypes.SceneryTree);
    }

    /// <summary>The head of a great guardian; the road leads through its mouth.</summary>
    public static void Mouth(PieceMaker piece)
    {
        // Nothing of the face stands out before the place where it stops a runner: his head would stick in it.
        const float face = At - 0.35f;
        var carver = piece.Carver;
        var stone = Color.Hex("7D6E5C");
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Deep(piece, carver.Slab(1.3f, 5, 1.6f, 0.14f), stone, side * 3.2f, 1.4f, At);
            piece.Add(
                carver.Slab(0.9f, 0.5f, 0.24f, 0.05f).Paint("1E2A2E")
                    + carver.Slab(0.6f, 0.3f, 0.3f, 0.04f).Move(0, 0.1f, 0).Paint(Danger.Red).Glow(),
                side * 1.4f,
                1.75f,
                face - 0.05f
            );
            piece.Add(carver.Block(1.4f, 0.3f, 0.6f, 0.08f).Turn(0, 0, side * 14).Paint(Danger.Red), side * 1.4f, 2.25f, face);
            piece.Add(carver.Slab(0.9f, 1.2f, 1.1f, 0.14f).Paint(stone), side * 3.6f, 1.7f, At);
        }
        // The block is 1.2 deep, so placing its middle 0.6 behind face brings its front level with
        // face.
        piece.Add(
            carver.Block(6.6f, 1.5f, 1.2f, 0.2f).Paint((_, normal, _) => normal.Y > 0.8f ? Palette.Moss : carver.Tint(stone, 0.03f)),
            0,
            1.15f,
            face + 0.6f
        );
        piece.Add(carver.Block(1f, 0.6f, 0.6f, 0.12f).Paint(stone * 0.85f), 0, 1.35f, face - 0.05f);
        piece.Add(Danger.Pole(carver, new(-2.7f, 1.24f, 0), new(2.7f, 1.24f, 0), 0.2f, 0.2f, bands: 9, sides: 4), 0, 0, face);
        // The teeth widen from 0.05 below to 0.26 above, so they point downwards. They reach from
        // 0.86 up to 1.22, where the red and white lip hides their roots.
        for (int i = 0; i < 6; i++)
            piece.Add(carver.Prism(4, 0.05f, 0.36f, 0.26f, 0).Paint(Danger.White), -2.1f + i * 0.84f, 0.86f, face + 0.25f);
        Hang(piece, 1.4f, DeathTypes.SceneryRock);
    }

    /// <summary>A tree that has grown across the road.</summary>
    public static void Bough(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(
            carver
                .Tube(
                    [
                        new(-4.2f, -2, 0.3f),
                        new(-3.8f, 0.8f, 0.2f),
                        new(-2.6f, 1.6f, 0),
                        new(0, 1.55f, 0),
                        new(2.6f, 1.7f, 0.1f),
                        new(4, 2.6f, 0.2f),
                    ],
                    t => 0.5f - 0.22f * t,
                    7
                )
                .Paint((_, normal, _) => normal.Y > 0.7f ? Palette.Moss : carver.Tint(_bark)),
            0,
            0,
            At
        );
        for (int i = 0; i < 4; i++)
            piece.Add(
                carver.Leaves(2.3f, 1.5f, 1.8f, 3, Danger.Of(i) * 0.7f, Danger.Of(i), 0, 0.05f),
                -2.4f + i * 1.7f,
                1.75f + carver.Between(0f, 0.4f),
                At + carver.Between(-0.2f, 0.2f)
            );
        // These hang from 0.9 to 1.05 at their lower ends and are 0.5 high, so their tops always
        // reach into the bough, whose underside is near 1.2.
        for (int i = 0; i < 7; i++)
            piece.Add(
                carver.Ball(0.3f, 0.5f, 0.26f).Paint(carver.Tint(Danger.Of(i + 1))).Sway(0.06f),
                -2.2f + i * 0.74f,
                0.9f + carver.Between(0f, 0.15f),
                At
            );
        Hang(piece, 1.2f, DeathTypes.SceneryTree);
    }

    // To stumble on: low enough to be stepped over in a jump, or passed at the side

    public static void Roots(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The roots come from both sides, so that they do not look like a trunk.
        for (int i = 0; i < 5; i++)
        {
            // Even roots come from the left and odd ones from the right, in rows 0.62 apart from
            // -1.24 to 1.24 around At. The random value ahead bends the thin end forwards or back.
            float side = i % 2 == 0 ? -1 : 1,
                z = At + (i - 2) * 0.62f,
                ahead = carver.Between(-0.5f, 0.5f);
            Vector3[] line =
            [
                new(3f, 0.7f, z),
                new(2.3f, 0.12f, z),
                new(1.4f, 0.2f, z + ahead * 0.4f),
                new(0.4f, 0.05f, z + ahead * 0.2f),
                new(-0.7f, 0.17f, z + ahead),
                new(-1.7f, -0.1f, z + ahead * 1.6f),
            ];
            // The line is laid out for the right side, and multiplying X by side mirrors it for
            // the left. At is already part of z, so no place is given to Add; giving one would
            // count the distance twice.
            piece.Add(Danger.Pole(carver, [.. line.Select(p => p with { X = p.X * side })], t => 0.24f - 0.17f * t, 5));
            // The place repeats the third point of the line, and 0.36 is about the top of the root
            // there. Change the two together.
            if (i % 2 == 0)
                Mushroom(piece, side * 1.4f, 0.36f, z + ahead * 0.4f);
        }
        Trip(piece, 0, 5.4f, 2.4f);
    }

    /// <summary>A bar that may be jumped as well as slid under.</summary>
    public static void Bar(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Slab(0.6f, 1.5f, 0.6f, 0.1f).Paint(_dark)
                    + carver.Block(0.7f, 0.28f, 0.7f, 0.06f).Move(0, 1.1f, 0).Paint(Danger.Red)
                    + carver.Block(0.42f, 0.34f, 0.42f, 0.08f).Move(0, 1.46f, 0).Paint(Danger.White),
                side * 2.25f,
                0,
                At
            );
        // After the turn a section stretches to the left of its place by its length of 0.62. The
        // added 0.31 makes up for that: the first covers -2.17 to -1.55, the last 1.55 to 2.17, so
        // the bar is centred between the posts.
        for (int i = 0; i < 7; i++)
            piece.Add(
                carver.Prism(8, 0.14f, 0.62f, 0.14f, 0.01f).Turn(0, 0, 90).Paint(Danger.Of(i)),
                -1.86f + i * 0.62f + 0.31f,
                0.98f,
                At
            );
        Either(piece);
    }
}
