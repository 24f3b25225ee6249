/*
 * Registers the sights of the mine and builds them. Add gives the zone a name, a RoomKind and a
 * builder method for each sight; a builder then receives a PieceMaker, fetches its Carver and
 * fills the piece with still shapes, halos, sounds and, in some sights, one moving part. Geode,
 * Driller and Golem stand on the rock that Table makes, while others bring their own posts from
 * far below the rails. The builders share only the three colours and keep no state, so their order
 * does not matter to them.
 */
namespace Content;

/// <summary>What one remembers of the mine: it stands in the open pit, or hangs there. The origin is as high as the rails.</summary>
static class Diggings
{
    /// <summary>
    /// Multiplying a colour darkens it: beams and braces use _timber * 0.8f or 0.85f to stand out
    /// from the posts. _rock is both the Geode's shell and the upper end of the shading in Table.
    /// </summary>
    static readonly Color _timber = Color.Hex("C07A3A"),
        _iron = Color.Hex("6A7290"),
        _rock = Color.Hex("4A5A8A");

    public static void Add(ZoneMaker zone)
    {
        // The builders are passed as methods, not called here, so each must keep the form of a
        // single PieceMaker parameter. Golem alone is marked rare.
        zone.Sight("Headframe", RoomKind.Air, Headframe)
            .Sight("Crane", RoomKind.Air, Crane, turn: 30)
            .Sight("Geode", RoomKind.Air, Geode, turn: 40)
            .Sight("Mushrooms", RoomKind.Air, Mushrooms)
            .Sight("Lift", RoomKind.Air, Lift, turn: 20)
            .Sight("Crucible", RoomKind.Air, Crucible, turn: 20)
            .Sight("Driller", RoomKind.Air, Driller, turn: 40)
            .Sight("Canteen", RoomKind.Air, Canteen, turn: 50)
            .Sight("Golem", RoomKind.Air, Golem, turn: 25, rare: true);
        // These two stand on both sides of the rails and reach over them, so unlike the sights
        // above they must leave the way free in the middle.
        zone.Sight("Buckets", RoomKind.Across, Buckets).Sight("CrystalArch", RoomKind.Across, CrystalArch);
    }

    /// <summary>A table of rock that rises from the pit.</summary>
    static void Table(PieceMaker piece, float width, float top = 0)
    {
        var carver = piece.Carver;
        // The profile pairs are radius and height, so width is the diameter of the table's top.
        // Faces that look up get the light colour; the sides fade from _rock at y = 0 to dark blue
        // at -13. The shading is worked out before top shifts the table, so it counts from the
        // table's own surface. Whatever stands on it must be placed at the same top.
        piece.Add(
            carver
                .Revolve(7, (width * 0.62f, -RoadKit.Depth), (width * 0.5f, -5), (width * 0.56f, -0.6f), (width * 0.5f, 0))
                .Paint(
                    (middle, normal, _) =>
                        carver.Tint(
                            normal.Y > 0.7f ? Color.Hex("7C92BE") : Color.Lerp(Color.Hex("1E2A52"), _rock, (middle.Y + 13) / 13),
                            0.07f
                        )
                ),
            0,
            top,
            0
        );
    }

    /// <summary>A headframe whose wheel turns above a shaft.</summary>
    static void Headframe(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Each leg leans inwards, from x and z of 1.95 at y = -9 to 0.78 at y = 5.
        foreach (var (x, z) in ((float, float)[])[(-1.3f, -1.3f), (1.3f, -1.3f), (-1.3f, 1.3f), (1.3f, 1.3f)])
            piece.Add(carver.Limb(new(x * 1.5f, -9, z * 1.5f), new(x * 0.6f, 5, z * 0.6f), 0.2f, 0.16f, 5).Paint(carver.Tint(_timber)));
        // The frames at y = -1, 1.4 and 3.8 are 2.6, 2.2 and 1.8 wide, which follows the lean of
        // the legs: at 3.8 these stand about 1.76 apart. Change the legs and the step of 0.4 has
        // to change too.
        for (int i = 0; i < 3; i++)
            piece.Add(carver.Block(2.6f - i * 0.4f, 0.2f, 2.6f - i * 0.4f, 0.04f).Paint(_timber * 0.8f), 0, -1 + i * 2.4f, 0);
        piece.Add(carver.Slab(2.6f, 0.16f, 2.6f, 0.04f).Paint("B8432C"), 0, 6.2f, 0);
        // Eight spokes stand 45 degrees apart, each with a piece of rim at its end. An octagon of
        // radius 1 has sides of about 0.83, so rim pieces 0.86 long just meet.
        var wheel = Shape.Join(
            Enumerable
                .Range(0, 8)
                .Select(i =>
                    (
                        carver.Slab(0.12f, 1.05f, 0.1f, 0).Paint("E2B14A")
                        + carver.Slab(0.2f, 0.14f, 0.86f, 0.02f).Move(0, 1, 0).Paint("C8402E")
                    ).Turn(0, i * 45, 0)
                )
        );
        // The second angle of Turn tips about the x axis, as the first component does here, so the
        // wheel spins in its own plane. A whole 360 in 4 seconds ends where it began.
        piece.Moving("Wheel", 4).Spin("Wheel", wheel, new(0, 5.1f, 0), new(360, 0, 0));
        piece.Heard("machine", new(0, 3, 0));
    }

    /// <summary>A crane swings a cart full of crystals.</summary>
    static void Crane(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(carver.Limb(new(1.6f, -RoadKit.Depth, 0.6f), new(1.6f, 6.4f, 0.6f), 0.3f, 0.2f, 6).Paint(carver.Tint(_timber)));
        // The jib passes the post and ends at y = 5.2 behind it, where the top of the iron
        // counterweight below meets it.
        piece.Add(carver.Limb(new(2.4f, 5.2f, 0.6f), new(-1.9f, 7, -0.4f), 0.17f, 0.13f, 5).Paint(_timber));
        // The strut ends at x = -0.4, where the jib is about 6.37 high, and so carries it from
        // just below.
        piece.Add(carver.Limb(new(1.6f, 3, 0.6f), new(-0.4f, 6.3f, 0), 0.12f, 0.1f, 5).Paint(_timber * 0.85f));
        piece.Add(carver.Block(1, 0.9f, 0.9f, 0.12f).Paint(_iron), 2.3f, 4.3f, 0.6f);
        // Everything hangs down from the origin, which is the point the cart swings about. The
        // crystals stand in two rows of three: i % 3 picks the column, and i / 3 is whole-number
        // division, giving 0 or 1 for the row. At -2.85 their feet are sunk below the cart's upper
        // edge at -2.7.
        var cart =
            carver.Limb(default, new(0, -2.6f, 0), 0.04f, 0.04f, 4).Paint("C8D0E8")
            + carver.Slab(1.8f, 1, 1.5f, 0.12f).Move(0, -3.7f, 0).Paint(carver.Tint(_iron))
            + Shape
                .Join(
                    Enumerable
                        .Range(0, 6)
                        .Select(i =>
                            carver
                                .Revolve(5, (0.16f, 0), (0.2f, 0.4f), (0.02f, 0.9f))
                                .Turn(i * 60, 24)
                                .Move((i % 3 - 1) * 0.45f, -2.85f, i / 3 * 0.5f - 0.25f)
                        )
                )
                .Paint(Color.Hex("C42A86"), Color.Hex("FFB6DC"))
                .Glow(0.8f);
        // The pivot is a point on the jib close to its tip; if the jib moves, this has to move
        // with it.
        piece.Moving("Crane", 3.6f).Swing("Cart", cart, new(-1.7f, 6.9f, -0.35f), new(7, 0, 12));
        // The halo belongs to the piece and not to the moving cart, so it stays where the crystals
        // hang at rest, near 6.9 - 2.85.
        piece.Halo(new(-1.7f, 4, -1.4f), 1.3f, "FF5CB4");
    }

    /// <summary>A great stone, split open: all of its inside shines.</summary>
    static void Geode(PieceMaker piece)
    {
        var carver = piece.Carver;
        Table(piece, 4.4f, -0.4f);
        var shell = carver.Ball(4.6f, 4.4f, 4.2f, 1, 0.05f).Paint((_, _, _) => carver.Tint(_rock, 0.08f));
        // The cutting plane faces negative z and a little upwards, which opens the stone to that
        // side.
        piece.Add(shell.Cut(new(0, 0, -0.5f), new(0, 0.15f, -1)), 0, -0.5f, 0.4f);
        // The glowing disc closes the cut. Its centre at 1.7 is that of the shell: half of 4.4,
        // less the 0.5 it is sunk.
        piece.Add(carver.Prism(10, 1.75f, 0.1f, cut: 0).Turn(0, 90).Paint("6A34D8").Glow(0.6f), 0, 1.7f, -0.2f);
        for (int i = 0; i < 14; i++)
        {
            // A step of 2.4 radians is close to the golden angle, and the square root spreads the
            // crystals evenly over the disc instead of crowding its edge. The last one lies at 0.4
            // * sqrt(13), about 1.44, inside the disc's radius of 1.75.
            float turn = i * 2.4f,
                far = 0.4f * MathF.Sqrt(i);
            // A pitch of -90 points a crystal straight out to negative z. The added term lets
            // those above the middle lean up and those below lean down, by at most 23 degrees, so
            // that they fan out.
            piece.Add(
                carver
                    .Revolve(5, (0.22f, 0), (0.26f, 0.5f), (0.02f, carver.Between(0.9f, 1.4f)))
                    .Turn(0, -90 + MathF.Sin(turn) * far * 16)
                    .Paint(Color.Hex("7A3CE8"), Color.Hex("F0C8FF"))
                    .Glow(0.85f),
                MathF.Cos(turn) * far,
                1.7f + MathF.Sin(turn) * far,
                -0.2f
            );
        }
        piece.Halo(new(0, 1.8f, -1.8f), 2.2f, "A66CFF");
    }

    /// <summary>Mushrooms as tall as trees light the pit.</summary>
    static void Mushrooms(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (
            var (x, z, size, top) in ((float, float, float, float)[])
                [(-1.2f, 0.8f, 1.5f, 4.4f), (1.4f, -1, 1.2f, 2.7f), (0.4f, 2.9f, 1, 3.4f), (-1.7f, -2.6f, 0.9f, 1.4f)]
        )
        {
            // The stem starts at half its x and bends outwards on the way up, ending exactly under
            // the cap at x, top, z.
            piece.Add(
                carver
                    .Tube([new(x * 0.5f, -8, z), new(x * 0.8f, -2, z), new(x, top, z)], t => size * (0.34f - 0.12f * t), 6)
                    .Paint(Color.Hex("5A6AA8"), Color.Hex("E0ECFF"))
                    .Glow(0.2f)
            );
            piece.Add(
                carver
                    .Revolve(9, (size * 0.4f, -0.1f), (size * 1.15f, 0), (size * 0.95f, size * 0.5f), (size * 0.3f, size * 0.85f))
                    .Paint(Color.Hex("1596B4"), Color.Hex("7AFFEA"))
                    .Glow(0.6f),
                x,
                top,
                z
            );
            // Five steps of 1.26 radians make almost exactly one circle. At 0.6 of the size from
            // the middle the cap is about 0.69 high, and the spots reach from 0.56 to 0.72, so
            // just their tips show. All of it scales with size.
            for (int i = 0; i < 5; i++)
                piece.Add(
                    carver.Ball(0.3f * size, 0.16f * size, 0.3f * size, 0, 0).Paint("F4FFF0").Glow(0.9f),
                    x + MathF.Sin(i * 1.26f) * size * 0.6f,
                    top + size * 0.56f,
                    z + MathF.Cos(i * 1.26f) * size * 0.6f
                );
            piece.Halo(new(x, top, z - size), size * 1.5f, "4AF0E0");
        }
    }

    /// <summary>A cage takes a miner up and down, as it has done all day.</summary>
    static void Lift(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            piece.Add(carver.Limb(new(side * 1.15f, -RoadKit.Depth, 0), new(side * 1.15f, 6.6f, 0), 0.14f, 0.14f, 4).Paint(_timber));
        // The bars are as long as the posts are apart, 2.3, and climb from -4.4 to 6.4 in steps of
        // 2.7.
        for (int i = 0; i < 5; i++)
            piece.Add(carver.Block(2.3f, 0.14f, 0.14f, 0).Paint(_timber * 0.8f), 0, -4.4f + i * 2.7f, 0.2f);
        // The origin is the underside of the floor; the miner stands at 0.14, the floor's
        // thickness. The roof, 2 wide, barely passes between the posts, which leave 2.02. The rope
        // is part of the cage and travels with it.
        var cage =
            carver.Slab(1.9f, 0.14f, 1.5f, 0.02f).Paint(_iron)
            + carver.Slab(2, 0.2f, 1.6f, 0.05f).Move(0, 2.3f, 0).Paint("FFC733")
            + (carver.Block(0.08f, 2.3f, 0.08f, 0).Move(0.9f, 0, -0.7f) + carver.Block(0.08f, 2.3f, 0.08f, 0).Move(0.9f, 0, 0.7f))
                .Twice()
                .Paint(_iron)
            + Folk.Person(carver, "E8702E", "FFC733", 0.34f).Scale(1.2f).Move(-0.2f, 0.14f, 0)
            + carver.Ball(0.36f, 0.42f, 0.36f, 0, 0).Move(0.45f, 1.7f, -0.5f).Paint("FFD06A").Glow()
            + carver.Limb(new(0, 2.4f, 0), new(0, 8, 0), 0.04f, 0.04f, 3).Paint("C8D0E8").Trim(new(0, 5.6f, 0), Vector3.UnitY);
        // The cage waits 0.6 seconds below, rises by 4.8, waits one second and sinks again. The
        // last key repeats the first, so the loop does not jump.
        piece
            .Moving("Lift", 7)
            .Add(
                "Cage",
                cage,
                new(0, 0.4f, -0.5f),
                null,
                new(0, new(0, -3.6f, 0)),
                new(0.6f, new(0, -3.6f, 0)),
                new(3.2f, new(0, 1.2f, 0)),
                new(4.2f, new(0, 1.2f, 0)),
                new(7, new(0, -3.6f, 0))
            );
    }

    /// <summary>A pot as large as a house pours molten gold.</summary>
    static void Crucible(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            piece.Add(carver.Limb(new(side * 2.3f, -RoadKit.Depth, 0.5f), new(side * 1.9f, 3.9f, 0.5f), 0.28f, 0.2f, 6).Paint(_iron));
        // The molten surface is joined to the pot before the tilt, so both tip together by 24
        // degrees towards negative z. Only the narrow uppermost band has its middle above 1.7 and
        // turns gold.
        piece.Add(
            (
                carver
                    .Revolve(9, (0.9f, 0), (1.6f, 0.7f), (1.7f, 2), (1.5f, 2.15f))
                    .Paint((middle, _, _) => carver.Tint(middle.Y > 1.7f ? Color.Hex("FFC733") : _iron))
                + carver.Prism(9, 1.42f, 0.1f, cut: 0).Move(0, 2.1f, 0).Paint("FFB02E").Glow()
            )
                .Turn(0, 0, 0)
                .Turn(0, -24),
            0,
            2.4f,
            0.5f
        );
        // The tilted lip comes to about y = 3.75, z = -1.75, and the stream starts inside the pot
        // and falls past it. These points are not derived from the tilt, so a new angle or place
        // for the pot needs new points here.
        piece.Add(
            carver
                .Tube([new(0, 3.9f, -1), new(0, 3.3f, -1.7f), new(0, 0, -2), new(0, -7, -2)], t => 0.26f + 0.1f * t, 6)
                .Paint(Color.Hex("FF7A1E"), Color.Hex("FFE06A"))
                .Glow()
        );
        piece.Halo(new(0, 3.6f, -1.8f), 1.8f, "FF9A3A");
        piece.Halo(new(0, -1, -2.4f), 1.6f, "FF9A3A");
        piece.Heard("fire", new(0, 2, 0), 0.35f);
    }

    /// <summary>A machine with a drill for a nose eats its way into the rock.</summary>
    static void Driller(PieceMaker piece)
    {
        var carver = piece.Carver;
        Table(piece, 5.2f, -0.3f);
        // Each Twice, Paint and Glow acts on its own term of the sum. The tracks and lamps are
        // therefore doubled, while the exhaust stays on one side.
        piece.Add(
            carver.Block(2, 1.7f, 2.7f, 0.24f).Move(0, 0.6f, 0.5f).Paint("FFC733")
                + carver.Block(1.4f, 1, 1.1f, 0.14f).Move(0, 2.2f, 0.9f).Paint("E8902C")
                + carver.Block(1, 0.5f, 0.1f, 0).Move(0, 2.45f, 0.3f).Paint("9AF0FF").Glow(0.6f)
                + carver.Block(0.6f, 0.9f, 3.3f, 0.3f).Move(1.1f, 0, 0.5f).Paint("3A4058").Twice()
                + carver.Prism(6, 0.17f, 1, cut: 0).Move(0.6f, 2.3f, 1.7f).Paint("3A4058")
                + carver.Ball(0.3f, 0.3f, 0.2f, 0, 0).Move(0.7f, 1.9f, -0.9f).Paint("FFF0B0").Glow().Twice(),
            0,
            -0.3f,
            0
        );
        // Each section is 0.19 thinner than the one before and turned 24 degrees further, which
        // gives the look of a thread. They are 0.42 long but only 0.4 apart, so no gap shows. The
        // fifth ends at 0.04; a sixth would fall below zero. The stack is built upwards and only
        // then laid towards negative z.
        var drill = Shape
            .Join(
                Enumerable
                    .Range(0, 5)
                    .Select(i =>
                        carver
                            .Prism(6, 0.95f - i * 0.19f, 0.42f, 0.8f - i * 0.19f, 0)
                            .Turn(i * 24)
                            .Move(0, i * 0.4f, 0)
                            .Paint(i % 2 == 0 ? "D8DCE8" : "8A92AC")
                    )
            )
            .Turn(0, -90);
        // The drill lies along z, so it turns by the third angle. Equal quarter turns in equal
        // times keep the speed even, and 360 looks the same as 0, so the loop has no seam.
        piece
            .Moving("Drill", 1)
            .Add(
                "Drill",
                drill,
                new(0, 1.1f, -0.9f),
                null,
                new(0),
                new(0.25f, default, new(0, 0, 90)),
                new(0.5f, default, new(0, 0, 180)),
                new(0.75f, default, new(0, 0, 270)),
                new(1, default, new(0, 0, 360))
            );
        piece.Heard("machine", new(0, 1, 0), 0.5f);
    }

    /// <summary>Soup for the night shift, on a platform above the abyss.</summary>
    static void Canteen(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The same posts carry the platform and the roof: they end at 3, just inside the roof that
        // sits at 2.9.
        foreach (var (x, z) in ((float, float)[])[(-1.9f, -1.6f), (1.9f, -1.6f), (-1.9f, 1.6f), (1.9f, 1.6f)])
            piece.Add(carver.Limb(new(x, -RoadKit.Depth, z), new(x, 3, z), 0.16f, 0.13f, 5).Paint(_timber));
        // With its base at -0.1 and a thickness of 0.2, the floor's surface is at 0.1, the height
        // at which counter and people are placed.
        piece.Add(carver.Slab(4.6f, 0.2f, 4.1f, 0.03f).Paint(carver.Tint("A97C4C")), 0, -0.1f, 0);
        piece.Add(carver.Roof(4.4f, 1.2f, 5.2f, 0.18f).Turn(90).Paint(Color.Hex("7A3A5A"), Color.Hex("C8688A")), 0, 2.9f, 0);
        // The counter's top lies at 0.1 + 0.75 = 0.85, where the pot stands.
        piece.Add(carver.Slab(2.8f, 0.75f, 0.8f, 0.05f).Paint(_timber), 0, 0.1f, -0.7f);
        piece.Add(
            carver.Revolve(8, (0.4f, 0), (0.55f, 0.5f), (0.5f, 0.55f)).Paint("3A4058")
                + carver.Prism(8, 0.46f, 0.06f, cut: 0).Move(0, 0.5f, 0).Paint("FF9A4A").Glow(0.5f),
            0.6f,
            0.85f,
            -0.7f
        );
        piece.Add(Folk.Person(carver, "F4F0E0", "F4F0E0", 0.2f).Scale(1.3f), 0.3f, 0.1f, 0.3f);
        // People look to negative z unless turned. The cook behind the counter needs no turn,
        // while the two guests in front of it are turned by about half a circle to face him.
        piece.Add(Folk.Person(carver, "E8702E", "FFC733", 0.34f).Scale(1.15f), -1, 0.1f, -1.6f, 170);
        piece.Add(Folk.Person(carver, "2FA8A0", "FFC733", 0.34f).Scale(1.15f), 1.2f, 0.1f, -1.7f, 200);
        piece.Add(carver.Ball(0.5f, 0.6f, 0.5f, 0, 0).Paint("FFC15A").Glow(), 0, 2.2f, -1.4f);
        piece.Halo(new(0, 2.4f, -2), 1.7f, "FFB85A");
    }

    /// <summary>A golem of crystal sits there and thinks. It has time.</summary>
    static void Golem(PieceMaker piece)
    {
        var carver = piece.Carver;
        Table(piece, 4.6f, -0.4f);
        Color deep = Color.Hex("1E6AB8"),
            light = Color.Hex("B4FFF0");
        // The legs are doubled, but the arms are written out one by one because their poses
        // differ. One reaches down to the knee; the other bends at (-1.3, 1.3, -1), where upper
        // and lower arm share point and radius, and ends just under the chin.
        piece.Add(
            (
                carver.Block(2.4f, 2.4f, 1.7f, 0.4f).Move(0, 0.6f, 0.4f)
                + carver.Block(0.9f, 0.9f, 2, 0.2f).Move(0.8f, 0, -0.8f).Twice()
                + carver.Block(0.8f, 1.6f, 0.8f, 0.2f).Move(0.8f, -0.9f, -1.6f).Twice()
                + carver.Limb(new(1.4f, 2.6f, 0.3f), new(1.6f, 1.1f, -0.7f), 0.42f, 0.36f, 5)
                + carver.Limb(new(-1.4f, 2.6f, 0.3f), new(-1.3f, 1.3f, -1), 0.42f, 0.36f, 5)
                + carver.Limb(new(-1.3f, 1.3f, -1), new(-0.4f, 2.9f, -0.9f), 0.36f, 0.3f, 5)
            )
                .Paint(deep, light)
                .Glow(0.45f),
            0,
            -0.4f,
            0.5f
        );
        // The head is built around the neck, the point it swings about. The crown's crystals lean
        // by -33, -11, 11 and 33 degrees. A positive roll leans towards negative x, so the minus
        // sign in Move is what makes them spread apart instead of crossing.
        var head =
            carver.Block(1.4f, 1.3f, 1.2f, 0.3f).Move(0, -0.2f, 0).Paint(Color.Hex("2E8AC8"), light).Glow(0.5f)
            + carver.Block(0.3f, 0.16f, 0.1f, 0).Move(0.32f, 0.45f, -0.6f).Paint("FFF4B0").Glow().Twice()
            + Shape
                .Join(
                    Enumerable
                        .Range(0, 4)
                        .Select(i =>
                            carver
                                .Revolve(5, (0.14f, 0), (0.18f, 0.4f), (0.02f, 1))
                                .Turn(0, 0, (i - 1.5f) * 22)
                                .Move((i - 1.5f) * -0.25f, 1, 0)
                        )
                )
                .Paint(Color.Hex("A66CFF"), Color.Hex("FFE0FF"))
                .Glow(0.8f);
        piece.Moving("Golem", 6).Swing("Head", head, new(0, 2.9f, 0.3f), new(5, 18, 0));
        piece.Halo(new(0, 2.6f, -1.2f), 2.4f, "5AE0FF");
    }

    /// <summary>Buckets of ore travel on a rope over the rails.</summary>
    static void Buckets(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Posts, pulleys, rope and buckets all take their place from z and high, so the whole
        // ropeway can be moved here.
        const float z = 6,
            high = 7.2f;
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(carver.Limb(new(side * 4.8f, -RoadKit.Depth, z), new(side * 4.4f, high + 0.4f, z), 0.28f, 0.18f, 5).Paint(_timber));
            piece.Add(carver.Prism(8, 0.5f, 0.2f, cut: 0).Turn(0, 90).Paint("FFC733"), side * 4.4f, high, z - 0.2f);
        }
        piece.Add(carver.Limb(new(-4.4f, high, z), new(4.4f, high, z), 0.04f, 0.04f, 4).Paint("C8D0E8"));
        // Each bucket hangs from y = 0, the height of the rope, and reaches down to -1.5, which
        // leaves its bottom at 5.7 above the rails.
        var buckets = Shape.Join(
            Enumerable
                .Range(0, 3)
                .Select(i =>
                    (
                        carver.Limb(default, new(0, -0.8f, 0), 0.03f, 0.03f, 3).Paint("C8D0E8")
                        + carver.Revolve(7, (0.34f, -1.5f), (0.46f, -0.8f)).Paint(_iron)
                        + carver.Ball(0.7f, 0.5f, 0.7f).Move(0, -0.95f, 0).Paint(i % 2 == 0 ? "4AF0E0" : "FF5CB4").Glow(0.8f)
                    ).Move((i - 1) * 2.4f, 0, 0)
                )
        );
        // The outer buckets stay between x = -3 and 3 and so keep clear of the posts at 4.4.
        piece.Moving("Buckets", 4).Add("Buckets", buckets, new(-0.6f, high, z), null, new(0), new(4, new(1.2f, 0, 0)));
    }

    /// <summary>Two crystals from the depth touch over the rails.</summary>
    static void CrystalArch(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            // Each further crystal is thinner, shorter and farther back, and its tip stays farther
            // out. The first sets the clearance: at rail height its axis is about 3 from the
            // middle, and its tip ends at 1.6, which leaves 3.2 between the two sides at y = 7.6.
            for (int i = 0; i < 3; i++)
                piece.Add(
                    carver
                        .Limb(
                            new(side * (5 - i * 0.2f), -11, 5 + i * 1.3f),
                            new(side * (1.6f + i * 0.9f), 7.6f - i * 1.6f, 6 + i * 0.4f),
                            0.95f - i * 0.2f,
                            0.1f,
                            5
                        )
                        .Paint(side > 0 ? Color.Hex("C42A86") : Color.Hex("1596B4"), side > 0 ? Color.Hex("FFB6DC") : Color.Hex("B4FFF0"))
                        .Glow(0.6f)
                );
            piece.Halo(new(side * 3, 4.8f, 5), 2, side > 0 ? "FF5CB4" : "4AF0E0");
        }
    }
}
