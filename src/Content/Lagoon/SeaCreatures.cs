/*
 * Builds the creatures that decorate the lagoon from simple solids and hands them to a PieceMaker.
 * A scene method takes the Carver from its piece, makes solids around the origin, scales, turns,
 * moves and paints them, and joins them with +. What stands still goes to the piece through Add or
 * AddInWater; what moves goes to a named mover from piece.Moving, whose number is the length of
 * one round in seconds. Helpers such as Eyes, Flamingo, Seal and Duck return a shape and place
 * nothing. No state is kept here: y = 0 is the water, faces look towards -z, and the order of a
 * chain counts, because a Scale after a Move would stretch the distance as well.
 */
namespace Content;

/// <summary>Creatures of the lagoon that one tells others about. The origin lies on the water; they look at the coming runner.</summary>
static class SeaCreatures
{
    /// <summary>Two round eyes that look at whoever comes.</summary>
    public static Shape Eyes(Carver carver, float apart, float size, float y, float z) =>
        (
            carver.Ball(size, size * 1.1f, size * 0.7f, 0, 0.03f).Centre().Paint("FFFDF4")
            + carver.Ball(size * 0.55f, size * 0.65f, size * 0.4f, 0, 0.03f).Centre().Move(-0.06f * size, 0, -0.3f * size).Paint("16202E")
        )
            .Move(apart, y, z)
            .Twice();

    /// <summary>A turtle so old that people have built a village on its back.</summary>
    public static void TurtleVillage(PieceMaker piece)
    {
        // Turtle, houses and plants are summed into one shape so that they rock as one body. The
        // flippers are modelled on the +x side, one in front and one behind, and Twice supplies
        // the other side. Shell faces whose middle lies below 0.5 get the pale belly colour.
        var carver = piece.Carver;
        Color skin = Color.Hex("5FB36A");
        var turtle =
            carver
                .Revolve(10, (2.5f, -0.6f), (3, 0.2f), (2.75f, 0.8f), (1.9f, 1.5f), (0.7f, 1.8f))
                .Scale(1, 1, 1.15f)
                .Paint((middle, _, _) => carver.Tint(middle.Y < 0.5f ? "F4D9A0" : "2F8A6A", 0.12f))
            + carver.Tube([new(0, 0, -2.8f), new(0, 0.6f, -3.6f), new(0, 1.3f, -4)], t => 0.65f - 0.15f * t, 7).Paint(skin)
            + carver.Ball(1.5f, 1.3f, 1.6f, 1, 0.03f).Move(0, 1, -4.2f).Paint(carver.Tint(skin))
            + Eyes(carver, 0.55f, 0.42f, 1.85f, -4.75f)
            + (
                carver.Ball(2, 0.3f, 1.2f, 0, 0.05f).Turn(-35).Move(3.2f, -0.1f, -2)
                + carver.Ball(1.4f, 0.3f, 0.9f, 0, 0.05f).Turn(35).Move(2.6f, -0.1f, 2.6f)
            )
                .Twice()
                .Paint(skin);
        // The feet of the houses are sunk into the shell. Its outline falls from 1.8 at radius 0.7
        // to 1.5 at radius 1.9, so the first house, about 1.7 from the axis, starts at 1.1 under a
        // surface near 1.55. A Y above that surface would leave a gap.
        ReadOnlySpan<(float X, float Y, float Z, float Height, bool Dome)> houses =
        [
            (-1.3f, 1.1f, -1.2f, 2.4f, true),
            (1.25f, 1.1f, -0.9f, 3.2f, false),
            (0, 1.7f, 0.4f, 4.2f, true),
            (-1.5f, 1, 1.3f, 2.6f, false),
        ];
        // Scale comes before Move, so the house shrinks but its place stays in the measure of the
        // turtle: a height of 4.2 becomes 4.2 * 0.46 = 1.93.
        foreach (var (x, y, z, height, dome) in houses)
            turtle += LagoonSides.House(carver, height, dome).Scale(0.46f).Move(x, y, z);
        // The plants run slantwise over the back between the houses: x and z are (-0.3, -1.9),
        // then (0.6, -0.5), then (1.5, 0.9).
        for (int i = 0; i < 3; i++)
            turtle += carver.Leaves(1, 0.9f, 1, 2, Color.Hex("2A7A36"), Color.Hex("8FCB4A")).Move(i * 0.9f - 0.3f, 1.55f, -1.9f + i * 1.4f);
        piece.Foam(Waters.Ring(carver, 3.4f));
        piece.Moving("Turtle", 6).Afloat("Turtle", turtle, default, 0.16f, 2);
    }

    /// <summary>A crab that has found a treasure, and shows it to everybody.</summary>
    public static void Crab(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color shell = Color.Hex("7A55C8"),
            claw = Color.Hex("FFB23A");
        // The sand is 1.1 high and centred at -0.05, so its top reaches 0.5, and the crab is put
        // at 0.55 to stand on it. The first number after the shape is the water level, 0 in this
        // frame; the place follows.
        piece.AddInWater(carver.Ball(6, 1.1f, 5, 0, 0.08f).Centre().Paint(Reef.Sand), 0, 0, -0.05f, 0);
        // Faces below 0.6 take the pale colour of the belly. Above that the shell is multiplied by
        // 1 + 0.25 * normal.Y, so a face looking straight up is a quarter brighter than an upright
        // one. The legs spread as i grows: the feet stand at z = -1, 0.1 and 1.2, while the hips
        // are just 0.6 apart. The eyes sit at 2.35 so that they swallow the ends of their stalks
        // at 2.2.
        piece.Add(
            carver
                .Ball(3.3f, 1.9f, 2.3f, 1, 0.03f)
                .Paint((middle, normal, _) => carver.Tint(middle.Y < 0.6f ? Color.Hex("E8C8F0") : shell * (1 + 0.25f * normal.Y), 0.05f))
                + Shape
                    .Join(
                        Enumerable
                            .Range(0, 3)
                            .Select(i =>
                                carver.Tube(
                                    [new(1.1f, 0.8f, i * 0.6f - 0.5f), new(2.2f, 1.4f, i * 0.9f - 0.8f), new(2.7f, 0, i * 1.1f - 1)],
                                    t => 0.2f - 0.1f * t,
                                    5
                                )
                            )
                    )
                    .Twice()
                    .Paint(shell)
                + carver.Limb(new(0.5f, 1.4f, -0.8f), new(0.6f, 2.2f, -1), 0.09f, 0.09f, 4).Twice().Paint(shell)
                + Eyes(carver, 0.6f, 0.55f, 2.35f, -1)
                + carver.Tube([new(-0.4f, 0.95f, -1.1f), new(0, 0.75f, -1.2f), new(0.4f, 0.95f, -1.1f)], _ => 0.07f, 4).Paint("3A2468"),
            0,
            0.55f,
            0
        );
        // The gold bands are 0.04 higher and 0.08 deeper than the box, so their faces stand clear
        // of the wood instead of lying in the same plane. The lid is an upright prism 2.4 long:
        // the turn by 90 lays it from x = -2.4 to 0, and Move(1.2) centres it. It is flattened
        // after that turn, when y is its thickness; earlier, the same Scale would shorten it. The
        // tilt of 50 comes last and leaves it open at the back.
        var chest =
            carver.Slab(2.4f, 1, 1.3f, 0.05f).Paint("A9643A")
            + (
                carver.Slab(0.26f, 1.04f, 1.38f, 0.03f).Move(0.8f, 0, 0).Twice()
                + carver.Block(0.4f, 0.45f, 0.2f, 0.04f).Move(0, 0.5f, -0.66f)
            ).Paint(Palette.Gold)
            + carver.Leaves(2, 0.8f, 1, 3, Palette.Gold, Color.Hex("FFF0A0"), 0, 0).Move(0, 0.75f, 0).Glow(0.5f)
            + carver
                .Prism(8, 0.66f, 2.4f, cut: 0)
                .Turn(0, 0, 90)
                .Move(1.2f, 0, 0)
                .Scale(1, 0.6f, 1)
                .Turn(0, 50)
                .Move(0, 1.5f, 0.75f)
                .Paint("8A4E30")
            + (
                carver.Tube([new(1.5f, -2.2f, 0.1f), new(2.4f, -1.3f, 0), new(1.7f, -0.3f, 0)], t => 0.24f + 0.08f * t, 6).Paint(shell)
                + carver.Ball(0.9f, 1.2f, 0.8f, 0, 0.04f).Move(1.5f, -0.5f, -0.1f).Paint(claw)
                + carver.Revolve(5, (0.32f, 0), (0.3f, 0.5f), (0.02f, 1)).Turn(0, 0, 14).Move(1.7f, 0.35f, -0.2f).Paint(claw)
            ).Twice();
        // The arms and claws belong to the treasure and not to the crab, so the grip holds while
        // the chest bobs. They begin at 3.6 - 2.2 = 1.4, inside the body of the crab, which hides
        // the joint. Change the height here and the shoulders move with it.
        piece.Moving("Treasure", 2.4f).Afloat("Treasure", chest, new(0, 3.6f, 0), 0.22f, 5);
    }

    /// <summary>A giant clam opens and shows its pearl.</summary>
    public static void Clam(PieceMaker piece)
    {
        var carver = piece.Carver;
        Reef.Rock(piece, 0, 0.5f, 0.4f, 4.6f, grows: false, sea: 0);
        Reef.Branches(piece, -2.4f, 0, -1.4f, 1.5f);
        Reef.Branches(piece, 2.3f, 0, 0.8f, 2);
        // This is the lower half: Reef.Shell stands upright, and the tilt of -80 lays it almost
        // flat towards the runner. The lid further down is the same kind of shell, left upright
        // and tilted by its keys.
        piece.Add(Reef.Shell(carver, 2.9f, "3E8FD0").Turn(180).Turn(0, -80), 0, 0.5f, 1);
        piece.Add(carver.Ball(1.3f, 1.3f, 1.3f, 1, 0).Paint(Color.Hex("F8D8EE"), Color.Hex("FFFFFF")).Glow(0.6f), 0, 1, -0.3f);
        piece.Halo(new(0, 1.5f, -0.9f), 1.6f, "FFD8F4");
        // A key holds a time, a shift and a turn in degrees. The lid turns about its foot behind
        // the pearl: it leans 36 forward at the start, is 14 back by 1.2 seconds, sinks slowly to
        // 10 by 4.2 and snaps forward again by 4.6. The last key repeats the first and its time
        // equals the length of the round, so the motion joins up without a jump.
        piece
            .Moving("Clam", 5)
            .Add(
                "Lid",
                Reef.Shell(carver, 3, "8A5AD0"),
                new(0, 0.7f, 1.3f),
                null,
                new(0, default, new(-36, 0, 0)),
                new(1.2f, default, new(14, 0, 0)),
                new(4.2f, default, new(10, 0, 0)),
                new(4.6f, default, new(-36, 0, 0)),
                new(5, default, new(-36, 0, 0))
            );
    }

    /// <summary>An octopus plays on six drums at once, and a little crowd of fish listens.</summary>
    public static void Drummer(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color skin = Color.Hex("C8509E"),
            light = Color.Hex("FF9AC8");
        piece.Heard("knocking", new(0, 2, 0), 0.5f);
        // The raft is 0.7 high from -0.2, so its top lies at 0.5. The octopus and the drums are
        // put at 0.45, a little way into the wood, so that no gap shows below them.
        piece.AddInWater(carver.Prism(9, 3.3f, 0.7f, 3.2f, 0.08f).Paint(carver.Tint("C79A63")), 0, 0, -0.2f, 0);
        piece.Add(
            carver.Ball(3.3f, 3, 3, 1, 0.02f).Move(0, 1.1f, 0).Paint(skin, light).Glow(0.1f)
                + carver.Revolve(9, (1.5f, 0), (0.95f, 1), (1.1f, 1.7f)).Paint(skin, light)
                + Eyes(carver, 0.6f, 0.85f, 2.4f, -1.4f)
                + carver.Ball(0.5f, 0.4f, 0.3f, 0, 0).Centre().Move(0, 1.6f, -1.3f).Paint("7A2450")
                + carver.Revolve(8, (1.35f, 0), (1.2f, 0.5f), (0.5f, 0.7f)).Move(0, 3.55f, 0).Paint("FFC733")
                + carver.Ball(0.5f, 0.5f, 0.5f, 0, 0).Move(0, 4.15f, 0).Paint("22A7A8"),
            0,
            0.45f,
            0.5f
        );
        string[] drums = ["2E6FA8", "7A4AA0", "2FA86A", "E85A9A"];
        for (int i = 0; i < 4; i++)
        {
            // The drums stand in a bow in front of the player: x is -2.025, -0.675, 0.675 and
            // 2.025, and the distance from the middle pushes the outer ones back to z = -1.15,
            // against -1.65 for the inner ones.
            float x = (i - 1.5f) * 1.35f,
                z = -1.9f + MathF.Abs(i - 1.5f) * 0.5f;
            piece.Add(
                carver.Prism(8, 0.55f, 0.9f, 0.62f, 0).Paint(drums[i])
                    + carver.Prism(8, 0.66f, 0.14f, 0.64f, 0.03f).Move(0, 0.88f, 0).Paint("FFF2D0"),
                x,
                0.45f,
                z
            );
        }
        // The two sides are separate movers instead of a Twice, because they beat at different
        // moments. i = 0 gives side -1 and i = 1 gives side 1; the names carry i to stay distinct.
        for (int i = 0; i < 2; i++)
        {
            int side = i * 2 - 1;
            // An arm starts at the origin, which is the shoulder, so the turn of the mover swings
            // it from there. It rises to 1.1, comes down at reach and deep, and thins from 0.28 to
            // 0.15; the pale ball marks the tip.
            Shape Arm(float reach, float deep) =>
                carver
                    .Tube([default, new(side * reach * 0.6f, 1.1f, -0.5f), new(side * reach, 0.5f, deep)], t => 0.28f - 0.13f * t, 5)
                    .Paint(skin, light) + carver.Ball(0.36f, 0.36f, 0.36f, 0, 0).Centre().Move(side * reach, 0.3f, deep).Paint("FFFDF0");
            // A turn of 22 lifts the arms and 0 brings them down. The left side is up at 0.2 and
            // down from 0.6; the right side is up at 0, down by 0.4 and up again by 0.6. In both,
            // the first and last keys agree, so the rhythm repeats smoothly. The inner tips end at
            // x = 0.6 + 0.1 = 0.7, beside the inner drums at 0.675.
            piece
                .Moving("Arms" + i, 0.8f)
                .Add(
                    "Arms",
                    Arm(0.1f, -2) + Arm(1.5f, -1.6f),
                    new(side * 0.6f, 1.6f, 0.1f),
                    null,
                    new(0, default, new(i * 22, 0, 0)),
                    new(0.2f, default, new(i == 0 ? 22 : 4, 0, 0)),
                    new(0.4f, default, new(i == 0 ? 4 : 0, 0, 0)),
                    new(0.6f, default, new(i * 22, 0, 0)),
                    new(0.8f, default, new(i * 22, 0, 0))
                );
        }
    }

    /// <summary>A sea serpent that would rather be petted than feared.</summary>
    public static void Serpent(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color back = Color.Hex("2FA88A"),
            belly = Color.Hex("FFE08A");
        // Faces that look downwards by more than 0.25 take the belly colour, so the colour follows
        // the bend of the body and not its height.
        Shape Painted(Shape body) => body.Paint((_, normal, _) => carver.Tint(normal.Y < -0.25f ? belly : back));
        // The hump is half an oval from angle 0 to pi, with both ends at -0.6 under the water; for
        // size 1.25 the middle of the body peaks at 1.25 * 1.5 - 0.6 = 1.275. The spikes sit at a
        // quarter, a half and three quarters of the way. Their turn of a - 90 degrees points them
        // outwards: at 45 degrees the spike leans 45 forward, at 90 it stands upright. Their foot
        // factor of 1.9 lies just inside the skin, which reaches 1.5 + 0.48 = 1.98.
        Shape Hump(float size) =>
            Painted(
                carver.Tube(
                    [
                        .. Enumerable
                            .Range(0, 7)
                            .Select(i => i / 6f * MathF.PI)
                            .Select(a => new Vector3(0, size * 1.5f * MathF.Sin(a) - 0.6f, -size * MathF.Cos(a))),
                    ],
                    _ => 0.48f * size,
                    7
                )
            )
            + Shape
                .Join(
                    Enumerable
                        .Range(1, 3)
                        .Select(i => i / 4f * MathF.PI)
                        .Select(a =>
                            carver
                                .Revolve(4, (0.2f, 0), (0.02f, 0.65f))
                                .Scale(size)
                                .Turn(0, -90 + a * 180 / MathF.PI)
                                .Move(0, size * 1.9f * MathF.Sin(a) - 0.6f, -size * 1.35f * MathF.Cos(a))
                        )
                )
                .Paint("FF8A4E");
        var head =
            Painted(
                carver.Tube([new(0, -0.6f, 0.7f), new(0, 1.2f, 0.55f), new(0, 2.6f, 0.1f), new(0, 3.3f, -0.5f)], t => 0.62f - 0.14f * t, 7)
            )
            + carver.Ball(1.35f, 1.05f, 1.9f, 1, 0.03f).Centre().Move(0, 3.5f, -0.9f).Paint(carver.Tint(back))
            + carver.Tube([new(-0.5f, 3.25f, -1.5f), new(0, 3.1f, -1.85f), new(0.5f, 3.25f, -1.5f)], _ => 0.06f, 4).Paint("16504A")
            + Eyes(carver, 0.45f, 0.5f, 3.95f, -1.2f)
            + carver
                .Extrude(0.12f, 0.02f, new(0, -0.3f), new(1.1f, 0.2f), new(0.7f, 0.4f), new(0.9f, 0.9f), new(0, 0.4f))
                .Move(0.5f, 3.4f, -0.2f)
                .Twice()
                .Paint("FF8A4E");
        // Neck, hump and tail are separate parts of one mover, so they can rise and sink at
        // different moments. Nothing joins them above the water; the eye completes the body below
        // it.
        var body = piece.Moving("Serpent", 3.2f);
        body.Afloat("Head", head, new(0, 0, -2.9f), 0.25f, 6);
        body.Afloat("Hump", Hump(1.25f), new(0.3f, 0, 0.1f), 0.3f, 3, 0.75f);
        body.Afloat("Tail", Hump(0.95f), new(-0.1f, 0, 3), 0.3f, 3, 0.5f);
        // The rings lie where the body breaks the surface, and the numbers follow from the parts
        // above: the hump at 0.1 with a half length of 1.25 meets the water near -1.15 and 1.35,
        // the tail at 3 with 0.95 near 2.05 and 3.95. Move or resize a part and these must follow.
        foreach (float z in (float[])[-2.4f, -1.2f, 1.4f, 2.1f, 4])
            piece.Foam(Waters.Ring(carver, 0.9f).Move(0, 0, z));
    }

    /// <summary>An elephant in a swimming ring, and the bird that steers it.</summary>
    public static void Elephant(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color skin = Color.Hex("8C9CC0");
        // Fifteen points make fourteen sections, since the last angle is a full turn and closes
        // the tube on its first point. The stripes use the same fourteen sections: the angle
        // divided by Tau lies between -0.5 and 0.5, and adding 1 keeps it positive, so that %
        // gives no negative rest. At angle 0.234 the sum is 1.037, times 14 is 14.5, floor 14,
        // rest 2: blue.
        var ring = carver
            .Tube(
                [
                    .. Enumerable
                        .Range(0, 15)
                        .Select(i => i / 14f * MathF.Tau)
                        .Select(a => new Vector3(2.2f * MathF.Sin(a), 0.35f, 2.2f * MathF.Cos(a))),
                ],
                _ => 0.62f,
                7
            )
            .Paint(
                (middle, _, _) =>
                    Color.Hex((int)MathF.Floor((MathF.Atan2(middle.X, middle.Z) / MathF.Tau + 1) * 14) % 4 < 2 ? "FFC733" : "22A7A8")
            );
        // The water from the trunk is four thin tubes about a quarter turn apart. They begin at
        // 3.5, just inside the trunk that ends at 3.6, climb to 4.7 and fall outwards, growing
        // thicker on the way. Move the tip of the trunk and their three points must move too. The
        // bird is sunk 0.1 into the top of the head.
        var elephant =
            carver.Ball(3.5f, 3, 3.7f, 1, 0.03f).Move(0, -0.5f, 0.2f).Paint(carver.Tint(skin, 0.04f))
            + carver.Ball(2.3f, 2.2f, 2, 1, 0.03f).Move(0, 1.5f, -1.7f).Paint(carver.Tint(skin * 1.08f, 0.04f))
            + (
                carver.Ball(1.7f, 2, 0.3f, 0, 0.04f).Paint(skin * 0.95f)
                + carver.Ball(1.2f, 1.4f, 0.3f, 0, 0.04f).Move(0, 0.2f, -0.08f).Paint("F2A0B0")
            )
                .Turn(20)
                .Move(1.75f, 1.6f, -1.3f)
                .Twice()
            + Eyes(carver, 0.6f, 0.36f, 2.85f, -2.55f)
            + carver.Revolve(5, (0.16f, 0), (0.02f, 0.8f)).Turn(0, -60).Move(0.6f, 1.95f, -2.5f).Twice().Paint("FFF8E8")
            + carver
                .Tube([new(0, 2.4f, -2.5f), new(0, 1.8f, -3.4f), new(0, 2.4f, -4), new(0, 3.6f, -3.9f)], t => 0.4f - 0.17f * t, 7)
                .Paint(skin)
            + Shape
                .Join(
                    Enumerable
                        .Range(0, 4)
                        .Select(i => i * 1.57f + 0.4f)
                        .Select(a =>
                            carver.Tube(
                                [
                                    new(0, 3.5f, -3.9f),
                                    new(0.5f * MathF.Sin(a), 4.7f, -3.9f + 0.5f * MathF.Cos(a)),
                                    new(1.1f * MathF.Sin(a), 4, -3.9f + 1.1f * MathF.Cos(a)),
                                ],
                                t => 0.06f + 0.1f * t,
                                4
                            )
                        )
                )
                .Paint(Color.Hex("9FEAF0"), Color.Hex("FAFFFF"))
                .Glow(0.4f)
            + carver.Ball(0.6f, 0.6f, 0.9f, 0, 0.03f).Move(0, 3.6f, -1.6f).Paint("FFD02E")
            + carver.Ball(0.45f, 0.45f, 0.45f, 0, 0.03f).Move(0, 4.05f, -1.9f).Paint("FFD02E")
            + carver.Revolve(4, (0.1f, 0), (0.01f, 0.3f)).Turn(0, -90).Move(0, 4.25f, -2.1f).Paint("F0742E");
        // The swimming ring reaches 2.2 + 0.62 = 2.82 from the middle, so foam at 3.1 shows
        // outside it.
        piece.Foam(Waters.Ring(carver, 3.1f));
        piece.Rushing(new(0, 2, -3), 0.3f);
        piece.Moving("Elephant", 4).Afloat("Elephant", ring + elephant, default, 0.16f, 5);
    }

    /// <summary>Flamingos look for their breakfast.</summary>
    public static void Flamingos(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The sand rises to 0.2 in the middle. The birds stand at 0.1, so their legs go into it
        // and do not hover.
        piece.AddInWater(carver.Ball(6.5f, 0.8f, 7, 0, 0.08f).Centre().Paint(Reef.Sand), 0, 0, -0.2f, 0);
        ReadOnlySpan<(float X, float Z, float Turn, float Size)> all =
        [
            (-1.6f, -1.8f, 70, 1.6f),
            (1.5f, -0.6f, -50, 1.9f),
            (-1.2f, 1.4f, 110, 1.75f),
            (1.2f, 2.4f, 30, 1.5f),
        ];
        foreach (var (x, z, turn, size) in all)
            piece.Add(Flamingo(carver, false).Scale(size), x, 0.1f, z, turn);
        // The moving bird turns about its feet, which are the origin of the shape. It rocks
        // sideways between 7 and -4 degrees and turns by 20 on the way. Keys with a time alone are
        // the pose of rest, used at 0 and at 4 so that the round closes.
        piece
            .Moving("Flamingo", 4)
            .Add(
                "Bird",
                Flamingo(carver, true).Scale(1.9f).Turn(-70),
                new(0.2f, 0.1f, -2.7f),
                null,
                new(0),
                new(1.2f, default, new(0, 0, 7)),
                new(2, default, new(0, 20, -4)),
                new(3, default, new(0, 20, 5)),
                new(4)
            );
    }

    /// <summary>
    /// Makes one bird of about natural proportions with its feet at the origin; the caller sets
    /// size, heading and place. The flag chooses between a lifted neck and one bent down to feed.
    /// </summary>
    static Shape Flamingo(Carver carver, bool eats)
    {
        Color low = Color.Hex("F0508A"),
            high = Color.Hex("FF9EBE");
        // The last point of the neck is also the place of head and beak, which are set with
        // neck[^1]. A changed curve therefore carries the head along, and both variants need at
        // least one point.
        Vector3[] neck = eats
            ? [new(0, 1.5f, -0.35f), new(0, 1.65f, -0.8f), new(0, 1, -1), new(0, 0.35f, -0.85f)]
            : [new(0, 1.45f, -0.35f), new(0, 1.5f, -0.75f), new(0, 1.95f, -0.5f), new(0, 2.4f, -0.6f)];
        // The beak is an upright prism tipped forward: -90 would be level, so -115 droops by 25
        // degrees and -150, for the feeding bird, points steeply down. One leg is straight and 1.3
        // long; the other is a bent tube that ends at 0.8, tucked up under the body, which is why
        // Twice is not used here.
        return carver.Ball(0.7f, 0.62f, 1.15f, 0, 0.04f).Move(0, 1.15f, 0).Paint(low, high)
            + carver.Tube(neck, t => 0.13f - 0.03f * t, 5).Paint(high)
            + carver.Ball(0.28f, 0.28f, 0.36f, 0, 0.03f).Centre().Move(neck[^1]).Paint(high)
            + carver.Prism(4, 0.08f, 0.3f, 0.02f, 0).Turn(0, eats ? -150 : -115).Move(neck[^1] + new Vector3(0, 0, -0.12f)).Paint("2A2430")
            + carver.Prism(4, 0.045f, 1.3f, cut: 0).Move(0.08f, 0, 0.05f).Paint("E8407A")
            + carver.Tube([new(-0.1f, 1.2f, 0.1f), new(-0.1f, 0.75f, -0.2f), new(-0.1f, 0.8f, 0.25f)], _ => 0.045f, 4).Paint("E8407A");
    }

    /// <summary>Seals have found a ball.</summary>
    public static void Seals(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The first height is that of the rock. The seals are put 0.1 lower, 0.8 on a rock of 0.9
        // and 0.5 on one of 0.6, so that they lie firmly on the stone.
        Reef.Rock(piece, -1.2f, 0.9f, 0, 3.2f, grows: false, sea: 0);
        Reef.Rock(piece, 1.8f, 0.6f, 1.2f, 2.8f, grows: false, sea: 0);
        piece.Add(Seal(carver, "4A6488").Scale(1.45f), -1.1f, 0.8f, 0.2f, 12);
        piece.Add(Seal(carver, "3E7A8A").Scale(1.2f), 1.8f, 0.5f, 1, -30);
        string[] colors = ["FFC733", "22A7A8", "F27BA8"];
        // The angle around the ball is cut into six slices and the three colours go round twice;
        // the + 1 keeps the index from turning negative. For a face towards +x the sum is 1.25,
        // times 6 is 7.5, cut to 7, rest 1. The flight is a parabola: 6 * t * (1 - t) is 0 at both
        // ends and 1.5 at t = 0.5, and the spin is one full turn, so the end matches the start.
        piece
            .Moving("Ball", 1.6f)
            .Add(
                "Ball",
                carver
                    .Ball(1.4f, 1.4f, 1.4f, 1, 0)
                    .Centre()
                    .Paint((middle, _, _) => Color.Hex(colors[(int)((MathF.Atan2(middle.X, middle.Z) / MathF.Tau + 1) * 6) % 3])),
                new(-1.25f, 4.9f, -0.7f),
                t => new(t, new(0, 6 * t * (1 - t), 0), new(0, t * 360, 0))
            );
    }

    static Shape Seal(Carver carver, string color)
    {
        var skin = Color.Hex(color);
        // The thickness starts at 0.2 for the tail, swells to about 0.56 near the middle and falls
        // to about 0.3 at the head. Min stops the sine at t = 2/3, so from there the last factor
        // alone makes the neck slimmer. Faces looking forward are half as bright again, which
        // gives the light breast.
        return carver
                .Tube(
                    [new(0, 0.35f, 1.5f), new(0, 0.45f, 0.6f), new(0, 0.7f, -0.2f), new(0, 1.5f, -0.5f), new(0, 2, -0.5f)],
                    t => (0.2f + 0.42f * MathF.Sin(MathF.Min(1, t * 1.5f) * 2.2f)) * (1 - 0.45f * t * t),
                    7
                )
                .Paint((_, normal, _) => carver.Tint(normal.Z < -0.6f ? skin * 1.5f : skin, 0.05f))
            + carver.Ball(0.8f, 0.75f, 0.95f, 0, 0.03f).Move(0, 1.8f, -0.6f).Paint(skin)
            + Eyes(carver, 0.25f, 0.2f, 2.3f, -0.93f)
            + carver.Ball(0.2f, 0.16f, 0.16f, 0, 0).Move(0, 2.1f, -1.1f).Paint("1A1A26")
            + carver.Ball(1.1f, 0.14f, 0.55f, 0, 0.04f).Turn(-20, 0, 32).Move(0.85f, 0.75f, -0.45f).Twice().Paint(skin * 0.85f)
            + carver.Ball(0.5f, 0.12f, 0.8f, 0, 0.04f).Turn(30).Move(0.25f, 0.2f, 1.8f).Twice().Paint(skin * 0.85f);
    }

    /// <summary>A duck as large as a ship, with its children behind it.</summary>
    public static void Ducks(PieceMaker piece)
    {
        var carver = piece.Carver;
        var family = piece.Moving("Ducks", 3.6f);
        family.Afloat("Mother", Duck(carver).Scale(2.5f), new(0, 0, -1.6f), 0.14f, 5);
        // The same places serve the ducklings and their foam, so both stay together when one is
        // changed. The ducklings are joined into one shape and bob as a group, apart from the
        // mother.
        Vector3[] places = [new(-0.7f, 0, 2), new(1.2f, 0, 2.9f), new(-0.2f, 0, 4)];
        family.Afloat("Children", Shape.Join(places.Select(place => Duck(carver).Scale(0.8f).Move(place))), default, 0.12f, 2, 0.4f);
        piece.Foam(Waters.Ring(carver, 2.6f).Move(0, 0, -1.6f));
        foreach (var place in places)
            piece.Foam(Waters.Ring(carver, 0.9f).Move(place));
    }

    /// <summary>
    /// The origin is the waterline: the body starts at -0.25, so part of it lies below the surface.
    /// This scales with the duck, to 0.625 for the mother at 2.5 and 0.2 for a child at 0.8.
    /// </summary>
    static Shape Duck(Carver carver) =>
        carver.Ball(1.5f, 1.1f, 1.9f, 1, 0.02f).Move(0, -0.25f, 0).Paint(Color.Hex("F5B81E"), Color.Hex("FFE04A"))
        + carver.Revolve(5, (0.35f, 0), (0.04f, 0.7f)).Turn(0, 50).Move(0, 0.5f, 0.6f).Paint("FFD83A")
        + carver.Ball(1.05f, 1, 1, 1, 0.02f).Move(0, 0.7f, -0.5f).Paint(Color.Hex("FFCB2E"), Color.Hex("FFE65A"))
        + carver.Ball(0.55f, 0.2f, 0.6f, 0, 0.02f).Move(0, 0.98f, -1.1f).Paint("FF7A2E")
        + Eyes(carver, 0.27f, 0.2f, 1.38f, -0.9f)
        + carver.Ball(0.3f, 0.6f, 1.1f, 0, 0.04f).Move(0.7f, 0.05f, 0.15f).Twice().Paint("F5AE1E");

    /// <summary>A fat cat fishes from its own rock, and has been lucky.</summary>
    public static void Cat(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color fur = Color.Hex("F0963A"),
            light = Color.Hex("FFE6BC");
        Reef.Rock(piece, 0.3f, 0.9f, 0.8f, 3.6f, sea: 0);
        // The front of the belly is light; the rest has stripes 0.25 high, from the whole part of
        // middle.Y * 4. At 0.3 that is 1, odd, and the fur is darkened; at 0.6 it is 2, even, and
        // it stays plain. The rod is a limb in the frame of the cat, and its tip at (-1.2, 3.9,
        // -3) becomes (-1, 4.7, -2.4) in the piece.
        piece.Add(
            carver
                .Ball(2.2f, 2.2f, 2, 1, 0.03f)
                .Paint(
                    (middle, normal, _) => normal.Z < -0.6f ? light : carver.Tint((int)(middle.Y * 4) % 2 == 0 ? fur : fur * 0.8f, 0.03f)
                )
                + carver.Ball(1.7f, 1.45f, 1.4f, 1, 0.03f).Move(0, 1.9f, -0.1f).Paint(carver.Tint(fur, 0.03f))
                + carver.Revolve(4, (0.34f, 0), (0.02f, 0.6f)).Move(0.5f, 3, -0.1f).Twice().Paint(fur * 0.85f)
                + Eyes(carver, 0.36f, 0.4f, 2.75f, -0.72f)
                + carver.Ball(0.7f, 0.4f, 0.35f, 0, 0.02f).Move(0, 2.1f, -0.8f).Paint(light)
                + carver.Ball(0.18f, 0.14f, 0.12f, 0, 0).Move(0, 2.4f, -0.98f).Paint("D8506A")
                + carver.Revolve(9, (1.25f, 3.15f), (0.5f, 3.4f), (0.05f, 3.95f)).Paint(Color.Hex("C8963A"), Color.Hex("F6DC8A"))
                + carver
                    .Tube(
                        [new(0.7f, 0.3f, 0.7f), new(1.7f, 0.3f, 0.9f), new(2, 1.2f, 0.7f), new(1.7f, 1.7f, 0.6f)],
                        t => 0.2f - 0.05f * t,
                        6
                    )
                    .Paint(fur * 0.85f)
                + carver.Limb(new(-0.8f, 1.4f, -0.4f), new(-0.7f, 1.2f, -1.2f), 0.26f, 0.22f, 6).Paint(fur)
                + carver.Limb(new(-0.7f, 0.7f, -1), new(-1.2f, 3.9f, -3), 0.07f, 0.03f, 4).Paint("8A5C38"),
            0.2f,
            0.8f,
            0.6f
        );
        // The origin of this part is the tip of the rod, (-1, 4.7, -2.4), so line and fish hang
        // from there and tilt about it. Move the cat or its rod and this place has to be worked
        // out again.
        piece
            .Moving("Fish", 2)
            .Afloat(
                "Fish",
                carver.Limb(new(0, -2.5f, 0), new(0, 0, 0), 0.025f, 0.025f, 3).Paint("FFFFFF")
                    + LagoonSides.Fish(carver).Scale(0.62f).Turn(0, 90).Move(0, -3.1f, -0.8f),
                new(-1, 4.7f, -2.4f),
                0.1f,
                14
            );
        piece.Add(carver.Revolve(8, (0.4f, 0), (0.5f, 0.7f)).Paint("2FA8A0"), 1.7f, 0.85f, -0.3f);
    }

    /// <summary>One of the beasts that chase people, on holiday.</summary>
    public static void BeastOnHoliday(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color fur = Color.Hex("6A4A8A"),
            light = Color.Hex("9A74B8");
        // Each tube is a prism 3.4 long, laid on its side by the turn of 90 and centred by
        // Move(1.7). Their spacing of 0.78 is slightly less than twice the radius of 0.4, so
        // neighbours touch and no water shows between them.
        var mattress = Shape.Join(
            Enumerable
                .Range(0, 6)
                .Select(i =>
                    carver
                        .Prism(7, 0.4f, 3.4f, cut: 0.1f)
                        .Turn(0, 0, 90)
                        .Move(1.7f, 0.15f, (i - 2.5f) * 0.78f)
                        .Paint(i % 2 == 0 ? "FFC733" : "22A7A8")
                )
        );
        // The right arm with its drink is made once, without Twice, since the other hand is empty.
        // Lenses and bar are joined before Paint, so a single colour covers the whole pair of
        // glasses.
        var beast =
            carver.Leaves(2.5f, 1.7f, 2.9f, 7, fur, light, 0, 0.02f).Move(0, 0.35f, 0.5f)
            + carver.Leaves(1.8f, 1.6f, 1.5f, 5, fur, light, 0, 0.02f).Move(0, 1.1f, -1.1f)
            + carver.Block(1, 0.5f, 0.5f, 0.1f).Move(0, 1.25f, -1.95f).Paint("C8A0C8")
            + (
                carver.Block(0.62f, 0.42f, 0.14f, 0.05f).Move(0.4f, 1.9f, -1.88f).Twice()
                + carver.Block(1.9f, 0.1f, 0.12f, 0).Move(0, 2.2f, -1.82f)
            ).Paint("1E2A3A")
            + carver
                .Tube([new(0.6f, 2.3f, -1), new(1.25f, 2.5f, -1), new(1.4f, 3.1f, -1.1f)], t => 0.22f - 0.18f * t, 5)
                .Paint("EAD9AE")
                .Twice()
            + carver.Limb(new(1, 1, -0.6f), new(1.6f, 1.1f, -1.5f), 0.3f, 0.24f, 6).Paint(fur)
            + carver.Ball(0.8f, 0.8f, 0.8f, 0, 0.04f).Move(1.7f, 1, -1.8f).Paint("8A5C38")
            + carver.Limb(new(1.7f, 1.6f, -1.8f), new(1.5f, 2.2f, -1.9f), 0.05f, 0.05f, 4).Paint("F27BA8")
            + carver.Revolve(7, (0.5f, 2.1f), (0.03f, 2.4f)).Move(1.9f, 0, -1.7f).Paint("FF7AB4")
            + (
                carver.Limb(new(0.6f, 0.6f, 1.6f), new(0.7f, 0.9f, 2.5f), 0.34f, 0.3f, 6).Paint(fur)
                + carver.Ball(0.6f, 0.7f, 0.3f, 0, 0.03f).Move(0.7f, 0.7f, 2.7f).Paint("C8A0C8")
            ).Twice();
        piece.Foam(Waters.Ring(carver, 3));
        piece.Moving("Beast", 5).Afloat("Beast", mattress + beast.Move(0, 0.1f, 0), default, 0.14f, 4);
    }
}
