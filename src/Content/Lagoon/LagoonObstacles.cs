/*
 * Builds the obstacles of the causeway, each by one method that fills a PieceMaker. A method
 * carves its shapes with the piece's carver, adds them fixed or as moving parts with timed keys,
 * and registers separately what the runner can hit: through Stop, Hang or Either, through a
 * trigger of its own, or through Stumble, which also returns the mover for the parts. What is seen
 * and what is hit are thus independent, and a change to one must be carried over to the other.
 * Arms and Gate only build shapes and register no hit, so their callers have to.
 */
using static Content.InTheWay;

namespace Content;

/// <summary>What the sea and its people have left on the causeway.</summary>
static class LagoonObstacles
{
    static readonly Color _dark = Color.Hex("2A4660"),
        _rope = Color.Hex("D8B070"),
        _timber = Color.Hex("6E4630");

    // To jump over

    /// <summary>A hedge of living coral has grown out of the joints.</summary>
    public static void CoralHedge(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Nine bushes from x -2.3 to 2.3, set 0.15 before and behind the line in turn and each
        // turned 40 degrees further, so the row looks grown and not planted. They start slightly
        // below the road, as does the slab that joins them.
        for (int i = 0; i < 9; i++)
            piece.Add(
                Reef.Branches(carver, carver.Between(0.8f, 1), Danger.Of(i)).Glow(0.2f),
                -2.3f + i * 0.575f,
                -0.04f,
                At + (i % 2 - 0.5f) * 0.3f,
                i * 40
            );
        piece.Add(carver.Slab(5.1f, 0.2f, 0.8f, 0.08f).Paint(carver.Tint("8A3A4A")), 0, -0.04f, At);
        Stop(piece, 0.85f, 0.9f, DeathTypes.SceneryRock);
    }

    /// <summary>Jars of oil and a crate that never got to their ship.</summary>
    public static void Cargo(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 6; i++)
        {
            float x = -2.1f + i * 0.84f;
            // The two middle places, at x -0.42 and 0.42, stay empty for the crate, which reaches
            // 0.75 to each side.
            if (i is 2 or 3)
                continue;
            piece.Add(
                carver
                    .Revolve(8, (0.16f, 0), (0.37f, 0.3f), (0.32f, 0.58f), (0.15f, 0.7f), (0.22f, 0.86f))
                    .Paint((middle, _, _) => middle.Y is > 0.3f and < 0.5f ? Danger.White : carver.Tint(Danger.Red)),
                x,
                0,
                At + carver.Between(-0.1f, 0.1f)
            );
        }
        // The battens are a little higher and deeper than the box, 0.84 against 0.78 and 0.92
        // against 0.85, so they stand out from its faces. The slanting one is centred before it is
        // turned, which makes it tilt about its own middle and not about an end.
        piece.Add(
            carver.Slab(1.5f, 0.78f, 0.85f, 0.03f).Paint(carver.Tint(Danger.White))
                // The crate's frame of battens, one of them aslant.
                + (
                    carver.Slab(0.2f, 0.84f, 0.92f, 0.02f).Move(0.68f, 0, 0).Twice()
                    + carver.Slab(1.5f, 0.16f, 0.92f, 0.02f)
                    + carver.Slab(1.5f, 0.16f, 0.92f, 0.02f).Move(0, 0.68f, 0)
                    + carver.Block(1.36f, 0.16f, 0.9f, 0).Centre().Turn(0, 0, 24).Move(0, 0.42f, 0)
                ).Paint(Danger.Red),
            0,
            0,
            At
        );
        Stop(piece, 0.85f, 0.9f, DeathTypes.SceneryTree);
    }

    /// <summary>An anchor that tore itself out of the parapet, on its chain.</summary>
    public static void Anchor(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(Danger.Pole(carver, new(-2, 0.45f, 0), new(1.6f, 0.5f, 0), 0.19f, 0.17f, bands: 7), 0, 0, At);
        // The arms curve round the left end of the shank, at x -2. They are 0.2 thick in the
        // middle and thin to 0.13 at both tips.
        piece.Add(
            carver
                .Tube(
                    [new(-1, 0.1f, 0.9f), new(-1.8f, 0.3f, 0.55f), new(-2.1f, 0.45f, 0), new(-1.8f, 0.3f, -0.55f), new(-1, 0.1f, -0.9f)],
                    t => 0.2f - 0.14f * MathF.Abs(t - 0.5f),
                    6
                )
                .Paint(Danger.Red),
            0,
            0,
            At
        );
        piece.Add(carver.Limb(new(1.1f, 0.48f, -0.65f), new(1.1f, 0.48f, 0.65f), 0.12f, 0.12f, 6).Paint(Danger.Red), 0, 0, At);
        // Nine points at steps of an eighth turn make one link; the ninth falls on the first and
        // closes it. Every second link is turned by 90 degrees, so that they seem to hook into
        // each other, and the chain climbs by 0.12 per link.
        for (int i = 0; i < 4; i++)
            piece.Add(
                carver
                    .Tube(
                        [
                            .. Enumerable
                                .Range(0, 9)
                                .Select(k => k * MathF.Tau / 8)
                                .Select(a => new Vector3(MathF.Cos(a) * 0.27f, MathF.Sin(a) * 0.17f, 0)),
                        ],
                        _ => 0.065f,
                        4
                    )
                    .Turn(0, i % 2 * 90)
                    .Paint(carver.Tint(Danger.Of(i))),
                1.75f + i * 0.4f,
                0.45f + i * 0.12f,
                At
            );
        Stop(piece, 0.8f, 1.2f, DeathTypes.SceneryRock);
    }

    /// <summary>A turtle as wide as the road has come up to sleep; it breathes and blinks.</summary>
    public static void Turtle(PieceMaker piece)
    {
        var carver = piece.Carver;
        var shell = carver
            .Revolve(9, (1.5f, 0), (1.62f, 0.16f), (1.15f, 0.55f), (0.4f, 0.8f))
            .Paint((middle, normal, _) => carver.Tint(middle.Y < 0.2f || normal.Y > 0.93f ? Danger.White : Danger.Red, 0.08f));
        var skin = Color.Hex("3E9A6A");
        // Twice applies only to the eye with its pupil, which is carved on one side and so doubled
        // to the other. The head itself is added once.
        var head =
            carver.Ball(0.62f, 0.5f, 0.6f, 1, 0.04f).Centre().Paint(carver.Tint(skin))
            + (
                carver.Ball(0.13f, 0.15f, 0.13f).Centre().Paint("FFF6DA")
                + carver.Ball(0.07f, 0.09f, 0.07f).Centre().Move(0, 0, -0.05f).Paint("1E2A30")
            )
                .Move(0.19f, 0.08f, -0.24f)
                .Twice();
        // Makes the motion for one part: a rise of 0.035, a shift along x and a turn about the
        // resting angle given by from, all on one sine. The parts therefore breathe in step, and
        // since the sine is zero at t 0 and at t 1, the pose is the same at both.
        Func<float, Mover.Key> Breath(float x, float turn, float from = 0) =>
            t => new(t, new Vector3(x, 0.035f, 0) * MathF.Sin(t * MathF.Tau), new(0, from + turn * MathF.Sin(t * MathF.Tau), 0));
        var turtle = piece
            .Moving("Turtle", 2.4f)
            .Add("Shell", shell, new(0.15f, 0, At), Breath(0, 0))
            .Add("Head", head, new(-1.85f, 0.42f, At), Breath(0.1f, 18));
        // Each fin is pushed out by 0.5 before it is placed, so it paddles about its root and not
        // its middle. The rounded coordinates in the name still tell the four apart: Fin-1-1,
        // Fin-11, Fin2-1 and Fin21. Another fin must not round to one of these.
        foreach (
            var (x, z, turn) in ((float, float, float)[])[(-1.1f, -0.9f, -150), (-1.1f, 0.9f, -30), (1.5f, -0.8f, 130), (1.5f, 0.8f, 50)]
        )
            turtle.Add(
                $"Fin{x:0}{z:0}",
                carver.Ball(0.55f, 0.16f, 1.3f, 0, 0.06f).Move(0, 0, 0.5f).Paint(skin),
                new(x, 0.04f, At + z),
                Breath(0, 8, turn)
            );
        Stop(piece, 0.85f, 1.7f, DeathTypes.SceneryRock);
    }

    /// <summary>A fish of stone topples off its pillar and comes to lie across the way.</summary>
    public static void Idol(PieceMaker piece)
    {
        const float at = Stretches.FallsAt;
        var carver = piece.Carver;
        var column =
            carver.Prism(8, 0.42f, 5.4f, 0.36f, 0.05f).Paint(carver.Tint(Danger.White))
            + carver.Prism(8, 0.47f, 0.3f).Move(0, 1.5f, 0).Paint(Danger.Red)
            + carver.Prism(8, 0.45f, 0.3f).Move(0, 3.4f, 0).Paint(Danger.Red)
            + LagoonSides.Fish(carver).Scale(0.58f).Move(0, 5.3f, 0);
        // The shaft turns about its foot at x 3.5. That point is 0.42 high, the same as the
        // column's radius, so at 90 degrees the column lies on the road. It leans slowly, falls by
        // 0.85, springs back to 86 degrees and settles. The crash has the time of the 90 degree
        // key, and both must change together.
        piece
            .MovingFrom(2, "Idol", 1.1f)
            .Add(
                "Shaft",
                column,
                new(3.5f, 0.42f, at),
                null,
                new(0, default, new(0, 0, 3)),
                new(0.3f, default, new(0, 0, 9)),
                new(0.6f, default, new(0, 0, 38)),
                new(0.85f, default, new(0, 0, 90)),
                new(0.95f, default, new(0, 0, 86)),
                new(1.05f, default, new(0, 0, 90))
            )
            .Sound(0.05f, "trickle")
            .Crash(0.85f, new(0, 0.1f, at), 2.4f);
        piece.Add(carver.Slab(1.6f, 5, 1.6f, 0.12f).Paint(carver.Tint(Reef.Shade)), 3.7f, -4.95f, at);
        // The trigger lies across the way where the column comes down. It is given its own place
        // and size and takes nothing from the moving shaft.
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0, at), new(6, 0.85f, 0.9f), DeathTypes.SceneryRock, shakes: true);
    }

    // To slide under

    /// <summary>Arms of something that lives below reach over the way.</summary>
    public static void Kraken(PieceMaker piece)
    {
        Arms(piece);
        Hang(piece, 1, DeathTypes.DeathThrow);
    }

    /// <summary>
    /// Builds two mirrored arms without anything to hit. A positive lower sets both down by that
    /// much; Kraken leaves it at zero and adds the hit itself through Hang.
    /// </summary>
    public static void Arms(PieceMaker piece, float lower = 0)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            // Up from the water, over the parapet, low across the way, and curled at the tip.
            (float X, float Y)[] bends =
            [
                (3.9f, -2.6f),
                (3.75f, -0.6f),
                (3.4f, 0.9f),
                (2.8f, 1.65f),
                (2.05f, 1.65f),
                (1.3f, 1.32f),
                (0.45f, 1.15f),
                (-0.3f, 1.22f),
                (-0.85f, 1.6f),
                (-0.95f, 2.05f),
                (-0.62f, 2.32f),
                (-0.28f, 2.12f),
            ];
            // Side also sets the sign of z, so one arm runs before the line and the other behind
            // it, at least 0.64 apart along their middles. They can both reach past the centre of
            // the road without meeting. The thickness falls from 0.46 to 0.13 at the tip.
            var limb = Danger.Pole(
                carver,
                [.. bends.Select((p, i) => new Vector3(p.X * side, p.Y, side * (0.32f + 0.05f * i)))],
                t => 0.46f - 0.33f * t,
                8
            );
            // The lift swings between 0 and 0.1, so an arm never sinks below its resting height.
            // Adding side to the angle puts the two arms out of step.
            piece
                .Moving("Arm" + side, 2.2f)
                .Add("Arm", limb, new(0, -lower, At), t => new(t, new(0, 0.05f + 0.05f * MathF.Sin(t * MathF.Tau + side), 0)));
        }
    }

    /// <summary>The mast of a wreck, with its sail in rags.</summary>
    public static void Mast(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(Danger.Pole(carver, new(-4.5f, 0.7f, 0), new(4.7f, 2.9f, 0), 0.27f, 0.18f, bands: 9), 0, 0.35f, At);
        // The right pier is taller, 6.4 against 5, because the mast climbs from left to right.
        foreach (int side in (int[])[-1, 1])
            piece.Add(Reef.Pier(carver, 1.1f, side < 0 ? 5 : 6.4f, 1.3f), side * 3.9f, -4, At);
        for (int i = 0; i < 5; i++)
        {
            // Top follows the underside of the mast, which rises by about 0.24 per metre: at x 0
            // its middle is about 2.13 high and its radius about 0.22, which gives 1.9. If the
            // mast is moved or tilted, this line must follow, or the rags come loose from it.
            float x = -1.95f + i * 0.97f,
                top = 1.9f + x * 0.24f,
                low = carver.Between(0.86f, 1);
            // The height in Sway is measured from the rag's own lower edge. Only points below 0.2
            // move, so the upper edge stays fast to the mast.
            piece.Add(carver.Slab(0.9f, top - low, 0.07f, 0.01f).Paint(Danger.Of(i)).Sway(p => p.Y < 0.2f ? 0.07f : 0), x, low, At);
        }
        Hang(piece, 0.9f, DeathTypes.SceneryTree);
    }

    /// <summary>Nets that hang out to dry, with floats of red glass.</summary>
    public static void Nets(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Prism(6, 0.17f, 7, 0.13f).Paint(carver.Tint(_timber))
                    + carver.Prism(6, 0.2f, 0.3f).Move(0, 6.9f, 0).Paint(Danger.Red),
                side * 2.95f,
                -3.8f,
                At
            );
        piece.Add(carver.Limb(new(-3, 3, 0), new(3, 3, 0), 0.07f, 0.07f, 5).Paint(_rope), 0, 0, At);
        // From each of 11 points on the rope one strand leans left and one right, and their
        // crossings make the mesh. The clamp keeps the lower ends inside the posts: the last
        // strand to the right would end at 3.6 and stops at 2.7. The sway grows from zero at the
        // rope, at height 3, to 0.054 at the lower ends.
        for (int i = 0; i < 11; i++)
            foreach (int lean in (int[])[-1, 1])
                piece.Add(
                    carver
                        .Limb(
                            new(-2.5f + i * 0.5f, 3, 0),
                            new(Math.Clamp(-2.5f + i * 0.5f + lean * 1.1f, -2.7f, 2.7f), 1.2f, 0),
                            0.025f,
                            0.025f,
                            3
                        )
                        .Paint(_dark)
                        .Sway(p => 0.03f * (3 - p.Y)),
                    0,
                    0,
                    At
                );
        for (int i = 0; i < 8; i++)
            piece.Add(carver.Ball(0.48f, 0.48f, 0.48f, 1, 0.02f).Paint(Danger.Of(i)).Glow(0.25f).Sway(0.05f), -2.2f + i * 0.63f, 0.87f, At);
        Hang(piece, 0.7f, DeathTypes.SceneryTree);
    }

    /// <summary>A trident as wide as the gate falls between its pillars.</summary>
    public static void Trident(PieceMaker piece)
    {
        const float at = Stretches.FallsAt;
        var carver = piece.Carver;
        Gate(piece, at, 5.2f);
        var bar =
            carver.Block(5.5f, 0.6f, 0.5f, 0.1f).Paint(carver.Tint(Danger.White))
            + carver.Block(5.6f, 0.2f, 0.56f, 0.05f).Paint(Danger.Red)
            + Shape
                .Join(
                    Enumerable
                        .Range(0, 5)
                        .Select(i =>
                            (
                                carver.Prism(5, 0.12f, 1.4f) + carver.Revolve(4, (0.02f, 0), (0.28f, 0.1f), (0.01f, 0.7f)).Move(0, 1.3f, 0)
                            ).Move((i - 2) * 1.1f, 0.5f, 0)
                        )
                )
                .Paint(Danger.Red);
        // Offsets count from the resting place at 0.92. The bar waits 2.5 above it, trembles until
        // 0.25, lands at 0.65, bounces by 0.14 and is still at 0.85. The crash is set to the
        // landing key, so the two times belong together.
        piece
            .MovingFrom(2, "Trident", 1)
            .Add(
                "Bar",
                bar,
                new(0, 0.92f, at),
                null,
                new(0, new(0, 2.5f, 0)),
                new(0.25f, new(0, 2.4f, 0), new(0, 0, 2)),
                new(0.65f),
                new(0.72f, new(0, 0.14f, 0), new(0, 0, -1.5f)),
                new(0.85f)
            )
            .Crash(0.65f, new(0, 0.9f, at), 2.4f, "ironFall");
        // Placed at 0.88, just under the bar's resting height of 0.92, and independent of the
        // fall. If the bar is to rest elsewhere, this height has to change with it.
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0.88f, at), new(6, 2.8f, 0.8f), DeathTypes.SceneryRock, shakes: true);
    }

    /// <summary>A rope with little flags, tight across the way: over it or under it.</summary>
    public static void Rope(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Prism(7, 0.26f, 1.5f, 0.22f).Paint(carver.Tint(_dark))
                    + carver.Prism(7, 0.32f, 0.24f).Move(0, 1.4f, 0).Paint(Danger.Red),
                side * 2.25f,
                0,
                At
            );
        piece.Add(carver.Limb(new(-2.2f, 0.98f, 0), new(2.2f, 0.98f, 0), 0.1f, 0.1f, 6).Paint(Danger.Red), 0, 0, At);
        for (int i = 0; i < 7; i++)
            piece.Add(carver.Prism(7, 0.16f, 0.34f, 0.16f, 0.02f).Turn(0, 0, 90).Paint(Danger.Of(i)), -1.7f + i * 0.58f, 0.98f, At);
        // The only obstacle here that can be passed both ways, so it registers with Either where
        // the others use Stop or Hang. The rope and its flags share the height of 0.98.
        Either(piece);
    }

    // To stumble on

    /// <summary>Crabs that cross the road run for their lives.</summary>
    public static void Crabs(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Stumble comes first, as it returns the mover to which the crabs are added. The last key
        // of each crab, at 1.3, matches the length given here.
        var crowd = piece.Stumble(new(0, 0, At), new(4.8f, 0.35f, 2), "Crabs", 1.3f);
        for (int i = 0; i < 7; i++)
        {
            // Even crabs flee to the left and odd ones to the right, in three rows 0.6 apart. The
            // heading is drawn once and used in all the keys, so a crab doesn't spin between them.
            // The first one starts at x -2, hops twice and ends at -6.4, about 2.6 below the road.
            int side = i % 2 == 0 ? -1 : 1;
            float x = -2 + i * 0.67f,
                z = At + (i % 3 - 1) * 0.6f,
                turn = carver.Between(-40f, 40);
            crowd.Add(
                "Crab" + i,
                Crab(carver),
                new(x, 0.02f, z),
                null,
                new(0, default, new(0, turn, 0)),
                new(0.25f, new(side * 0.5f, 0.7f, 0.8f), new(-30, turn, side * 20)),
                new(0.5f, new(side * 1.1f, 0, 1.6f), new(0, turn, 0)),
                new(0.9f, new(side * 2.4f, 0.5f, 2.4f), new(0, turn + 30, 0)),
                new(1.3f, new(side * 4.4f, -2.6f, 3), new(160, turn, 0))
            );
        }
    }

    static Shape Crab(Carver carver)
    {
        var leg = carver.Limb(new(0.2f, 0.14f, 0), new(0.46f, 0, 0), 0.035f, 0.02f, 4);
        var arm = carver.Limb(new(0.16f, 0.16f, -0.14f), new(0.34f, 0.26f, -0.34f), 0.045f, 0.04f, 4);
        var claw = carver.Ball(0.24f, 0.2f, 0.3f).Move(0.34f, 0.2f, -0.42f).Paint(Danger.White);
        var eye =
            carver.Limb(new(0.08f, 0.24f, -0.12f), new(0.09f, 0.36f, -0.16f), 0.02f, 0.02f, 3).Paint(Danger.Red)
            + carver.Ball(0.08f, 0.08f, 0.08f).Move(0.09f, 0.36f, -0.16f).Paint("1E2A30");
        // Limbs, claw and eye are carved for one side and doubled, while the body is added once.
        // The red paint covers all that is joined before it, so the white claws and dark eyes have
        // to be added afterwards to keep their colours.
        return (carver.Ball(0.52f, 0.26f, 0.4f, 0, 0.05f).Move(0, 0.06f, 0) + (arm + leg + leg.Turn(28) + leg.Turn(-28)).Twice()).Paint(
                (_, _, _) => carver.Tint(Danger.Red)
            ) + (claw + eye).Twice();
    }

    /// <summary>Coconuts that roll away underfoot.</summary>
    public static void Coconuts(PieceMaker piece)
    {
        var carver = piece.Carver;
        var heap = piece.Stumble(new(0, 0, At), new(4.6f, 0.35f, 2), "Coconuts", 1.1f);
        for (int i = 0; i < 8; i++)
        {
            // The whole way a nut will roll, up to 2.2 sideways and 2.5 to 7 along z. The keys
            // take 40, 80 and 100 percent of it, with a hop of 0.8 at the first, so the nut slows
            // down towards the end. The last key is at 1.1, the length given to Stumble.
            var way = new Vector3(carver.Between(-2.2f, 2.2f), 0, carver.Between(2.5f, 7));
            heap.Add(
                "Nut" + i,
                // None is all white: it would vanish on the pale slabs.
                carver
                    .Ball(0.5f, 0.5f, 0.54f, 0, 0.06f)
                    .Centre()
                    .Paint((_, normal, _) => carver.Tint(normal.Y > 0.5f ? Danger.White : Danger.Red, 0.1f)),
                new(-2 + i * 0.57f, 0.23f, At + (i % 2 - 0.5f) * 0.9f),
                null,
                new(0, default, new(0, i * 50, 0)),
                new(0.35f, way * 0.4f + Vector3.UnitY * 0.8f, new(170, i * 50, 30)),
                new(0.75f, way * 0.8f, new(330, i * 50, 10)),
                new(1.1f, way, new(430, i * 50, 0))
            );
        }
    }

    /// <summary>Two white pillars that carry a blue beam and a golden sun.</summary>
    public static void Gate(PieceMaker piece, float z, float height = 5)
    {
        // Everything is measured from height, so a caller can raise the gate as a whole, as
        // Trident does with 5.2. Piers start at -4 and are height + 4 tall, which brings their
        // tops to height; the caps add 0.4, and the beam rests on those.
        var carver = piece.Carver;
        piece.Shade(z - 1, z + 1);
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(Reef.Pier(carver, 1.15f, height + 4, 1.2f), side * 3.75f, -4, z);
            piece.Add(carver.Slab(1.5f, 0.4f, 1.5f, 0.1f).Paint(Reef.Coral), side * 3.75f, height, z);
            Reef.Blossom(piece, side * 3.75f, height + 1.3f, z, 0.7f);
        }
        piece.Add(
            carver.Block(9.6f, 0.8f, 1.1f, 0.1f).Paint(carver.Tint(Reef.Blue))
                + carver.Block(10, 0.25f, 1.4f, 0.06f).Move(0, 0.8f, 0).Paint(Reef.White),
            0,
            height + 0.4f,
            z
        );
        // The disc is turned to face along z and set near the front of the beam. Its centre line
        // at height + 0.8 is the middle of the beam, which spans height + 0.4 to height + 1.2.
        piece.Add(carver.Prism(12, 0.62f, 0.3f).Turn(0, 90).Paint(Palette.Gold).Glow(0.3f), 0, height + 0.8f, z - 0.5f);
    }
}
