/*
 * Builds small winter scenes out of simple shapes. A scene method takes the carver from its
 * PieceMaker, joins painted shapes with + and hands them to piece.Add with a place and sometimes a
 * turn. What moves goes to a mover from piece.Moving instead, with a swing, a function of time or
 * a list of keys. Steam, Hanging, Fish and Tent are parts that the scenes put in. No state is kept
 * here: still and moving parts fit together just because their numbers agree, so a change to one
 * place often needs the same change in another.
 */
namespace Content;

/// <summary>Who passes the winter below the wall.</summary>
static class Winterers
{
    /// <summary>A ball of snow for snowmen.</summary>
    public static Shape Ball(Carver carver, float size, float y) =>
        carver
            .Ball(size, size * 0.94f, size, 1, 0.03f)
            .Move(0, y, 0)
            .Paint((_, normal, _) => Color.Lerp(Snow.Shade, Snow.White, 0.55f + normal.Y / 2));

    /// <summary>Clouds of steam that rise from a place and are gone, again and again.</summary>
    public static void Steam(PieceMaker piece, Vector3 place, float size, float rise = 2.4f)
    {
        const float seconds = 3.6f;
        var carver = piece.Carver;
        // The rounded place goes into the name so that two steams in one piece differ: the sauna's
        // are "Steam 1 2" and "Steam -2 -1". Places that round to the same X and Z would get the
        // same name.
        var mover = piece.Moving($"Steam {place.X:0} {place.Z:0}", seconds);
        for (int i = 0; i < 2; i++)
        {
            // The second cloud is half a cycle ahead, so it stands at full height while the first
            // is flat and on its way back.
            float late = i * 0.5f;
            // Three balls in a row, 0.55 of the size apart, the middle one raised by 0.3 of it. At
            // size 0.9 they lie at x -0.495, 0 and 0.495.
            var cloud = Shape.Join(
                Enumerable
                    .Range(0, 3)
                    .Select(k => carver.Ball(size, size * 0.75f, size).Move((k - 1) * size * 0.55f, k % 2 * size * 0.3f, k * 0.2f * size))
            );
            mover.Add($"Cloud{i}", cloud.Paint("E9F0FB").Glow(0.45f), place, t =>
            {
                // Wraps at 1, so t and t + 1 give the same age and the cycle closes. With late 0.5
                // and t 0.75 the age is 0.25: the cloud has drifted by 0.1, has risen a quarter of
                // the way and has about 0.71 of its height.
                float age = (t + late) % 1;
                // Flat while it is brought back, so that nobody sees it fall.
                return new(t, new(0.4f * age, rise * age, 0), Height: MathF.Max(0.02f, MathF.Sin(age * MathF.PI)));
            });
        }
    }

    /// <summary>A snowman who wears a runner's cap.</summary>
    public static void Snowman(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Two eyes at y 2.52 and two buttons below them. The buttons lie further out towards -z
        // because the body is wider than the head.
        var coal = Shape
            .Join(
                ((Vector3[])[new(-0.17f, 2.52f, -0.42f), new(0.17f, 2.52f, -0.42f), new(0, 1.72f, -0.66f), new(0, 1.38f, -0.7f)]).Select(
                    p => carver.Block(0.12f, 0.12f, 0.12f, 0).Move(p)
                )
            )
            .Paint("2A2434");
        // The profile reads as radius and height, from 2.74 at the brow to 3.14 at the crown. The
        // peak reaches out towards -z, the side of the eyes.
        var cap =
            carver.Revolve(8, (0.47f, 2.74f), (0.58f, 2.86f), (0.52f, 3.04f), (0.2f, 3.14f)).Paint("A4562C")
            + carver.Slab(0.62f, 0.07f, 0.4f, 0).Move(0, 2.72f, -0.52f).Paint("7A3E20");
        // Just the points below y 1.4 sway. That is the lower end of the hanging piece, which
        // starts at 1.3; its upper end stays fixed at the collar.
        var scarf =
            carver.Prism(8, 0.5f, 0.2f, cut: 0).Move(0, 2.02f, 0).Paint("FFC733")
            + carver.Slab(0.24f, 0.85f, 0.08f, 0).Move(0.26f, 1.3f, -0.62f).Paint("FFC733").Sway(p => p.Y < 1.4f ? 0.05f : 0);
        // The balls are placed closer together than they are high, for example 1.25 apart for a
        // lowest ball about 1.79 high, so they sink into one another and leave no gap. All numbers
        // up to here are those before the scaling by 1.2.
        var man =
            Ball(carver, 1.9f, -0.25f)
            + Ball(carver, 1.35f, 1)
            + Ball(carver, 0.98f, 1.98f)
            + coal
            + cap
            + scarf
            + carver.Revolve(5, (0.08f, 0), (0.01f, 0.5f)).Turn(0, -90).Move(0, 2.38f, -0.44f).Paint("FF8A35");
        piece.Add(man.Scale(1.2f));
        // The arm starts at the origin, which is its shoulder, so that the swing turns it there.
        var arm =
            carver.Tube([default, new(0.5f, 0.5f, 0), new(0.62f, 1.15f, 0)], t => 0.06f - 0.025f * t, 4)
            + carver.Tube([new(0.55f, 0.75f, 0), new(0.9f, 1, 0)], _ => 0.03f, 3);
        // The arm moves and is therefore not part of the scaled body, so it is scaled on its own.
        // Its place is given in scaled numbers: 0.55 and 1.65 on the unscaled body become 0.66 and
        // 1.98.
        piece.Moving("Greeting", 1.6f).Swing("Arm", arm.Scale(1.2f).Paint("5A3A34"), new(0.66f, 1.98f, 0), new(0, 0, 24));
        Tent(piece, -1.2f, 3.4f, -20);
    }

    /// <summary>A ship that the ice has caught under full sail; its lamp still swings.</summary>
    public static void FrozenShip(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(carver.Prism(9, 2.9f, 0.12f, 2.8f, 0).Paint(carver.Tint("A8DDF2")).Glow(0.16f));
        var ship =
            Snow.On(LagoonSides.Hull(Color.Hex("5A3A44"), Color.Hex("8A5C58")), carver, 0.7f)
            + carver.Prism(5, 0.07f, 3, 0.04f, 0).Move(0, 0.3f, 0.1f).Paint("4A3440");
        Vector3[] sail = [new(-0.75f, 1.15f, 0.05f), new(-0.6f, 2.75f, 0.1f), new(0.6f, 2.75f, 0.1f), new(0.75f, 1.15f, 0.05f)];
        // The sail is given a second time with its corners in reverse order, so that it has a face
        // on both sides. Reverse yields a new sequence here and leaves the array as it was.
        ship +=
            Shape.Of([sail, [.. sail.Reverse()]]).Paint("BFE3F6").Glow(0.3f)
            + carver.Block(1.5f, 0.1f, 0.12f, 0).Move(0, 2.7f, 0.1f).Paint(Snow.White)
            + carver.Block(1.7f, 0.08f, 0.1f, 0).Move(0, 1.1f, 0.05f).Paint("4A3440");
        // Hull, mast and sail are joined first so that they double and tilt as one. The head of
        // the sail at 2.75 comes to 5.5 before the tilt.
        piece.Add(ship.Scale(2).Turn(204, 6, 10), 0, 0.1f, 0.6f);
        // The tilt follows from x: -2.2 gives -19.8 degrees and 1.9 gives 17.1, so crystals on
        // opposite sides lean opposite ways. Their profile starts at -0.3, below the ground, so
        // that a leaning foot shows no gap.
        foreach (var (x, z, size) in ((float, float, float)[])[(-2.2f, -2.2f, 1.1f), (1.9f, -2.8f, 0.9f), (-2, 2.6f, 0.8f)])
            piece.Add(
                carver
                    .Revolve(5, (0.7f, -0.3f), (0.5f, 0.8f), (0.04f, 1.6f))
                    .Scale(size)
                    .Turn(0, 14, x * 9)
                    .Paint(Color.Hex("3F8FD0"), Color.Hex("C9F4FF"))
                    .Glow(0.35f),
                x,
                0,
                z
            );
        Hanging(piece, new(-2.4f, 0, -2.6f));
    }

    /// <summary>A lantern that swings on a bent pole.</summary>
    public static void Hanging(PieceMaker piece, Vector3 foot)
    {
        var carver = piece.Carver;
        // Modelled downwards from 0 to -1.1, because the origin is the hook: the swing puts it at
        // the end of the pole and turns the lamp about it.
        var lamp =
            carver.Block(0.05f, 0.6f, 0.05f, 0).Move(0, -0.6f, 0).Paint("3A3444")
            + carver.Revolve(6, (0.1f, -1.1f), (0.27f, -0.95f), (0.24f, -0.68f), (0.06f, -0.5f)).Paint("FFB04A").Glow(0.9f);
        // The hook, from which pole, lamp and halo are reckoned. For the frozen ship's foot at
        // (-2.4, 0, -2.6) it is at (-1.8, 2.8, -2.6).
        Vector3 top = foot + new Vector3(0.6f, 2.8f, 0);
        // The points already contain the foot, so Add gets no place; giving one as well would
        // shift the pole twice.
        piece.Add(carver.Tube([foot, foot + new Vector3(0, 2.5f, 0), top], _ => 0.07f, 4).Paint("4A3440"));
        piece.Moving("Lamp", 2.6f).Swing("Lamp", lamp, top, new(10, 0, 16));
        // 0.8 below the hook is the middle of the lamp's body, which spans -0.5 to -1.1. The halo
        // belongs to the piece and not to the mover.
        piece.Halo(top - new Vector3(0, 0.8f, 0.3f), 0.9f, "FFB04A");
    }

    /// <summary>Somebody fishes through a hole in the ice, and has one on the hook.</summary>
    public static void Fisher(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The middle of the hole. Ice, water, fisher, line and catch are all placed from it and so
        // stay together; the hut has a z of its own.
        const float z = -1.2f;
        // The hole is not cut out: a dark prism 0.14 high stands in ice 0.1 high, and it shows
        // because of the 0.04 that rise above.
        piece.Add(
            carver.Prism(9, 2.5f, 0.1f, 2.4f, 0).Paint("A8DDF2").Glow(0.2f) + carver.Prism(8, 0.8f, 0.14f, 0.8f, 0).Paint("123A5E"),
            0,
            0,
            z
        );
        var fisher =
            Folk.Person(carver, "D2302A", "F4F2FF", 0)
            + Folk.Arm(carver, new(0.12f, 0.62f, -0.42f), "D2302A")
            + carver.Block(0.6f, 0.4f, 0.5f, 0).Move(0, -0.22f, 0.12f).Paint("8A5C38");
        // The rod is joined after the figure has been scaled, so its points keep their size. Its
        // tip comes to y 0.35 + 2.2 = 2.55 and to z + 2.3 - 2.3 = z, right above the hole, where
        // the line begins at 2.5. If one changes, the other has to follow.
        piece.Add(
            fisher.Scale(1.6f)
                + carver
                    .Tube([new(0.2f, 0.95f, -0.65f), new(0.1f, 1.9f, -1.5f), new(0, 2.2f, -2.3f)], t => 0.05f - 0.03f * t, 4)
                    .Paint("C79A63"),
            0,
            0.35f,
            z + 2.3f
        );
        piece.Add(carver.Tube([new(0, 2.5f, z), new(0, 0.1f, z)], _ => 0.015f, 3).Paint("F4F2FF"));
        // The fish caught before lie on their sides through the turn of 90, each 0.1 higher and
        // 0.25 further back than the last, with headings between 60 and 120 degrees.
        for (int i = 0; i < 3; i++)
            piece.Add(Fish(carver, "7FB6D8").Turn(carver.Between(60f, 120f), 0, 90), 1.5f, 0.2f + i * 0.1f, z + 1.5f + i * 0.25f);
        // His hut stands behind him, on runners.
        piece.Add(
            Snow.On(
                carver.Slab(2.2f, 1.9f, 2, 0.06f).Move(0, 0.25f, 0).Paint(carver.Tint("2F8F8A"))
                    + carver.Roof(3, 1, 2.5f, 0.2f).Move(0, 2, 0).Paint("7A4A3A"),
                carver
            )
                + carver.Slab(0.75f, 1.3f, 0.1f, 0).Move(-0.3f, 0.3f, -1.02f).Paint("FFB84A").Glow(0.8f)
                + carver.Tube([new(0.9f, 0.1f, -1.7f), new(0.9f, 0, -1.2f), new(0.9f, 0, 1.2f)], _ => 0.08f, 4).Paint("4A3440").Twice(),
            -1.1f,
            0,
            3.6f,
            14
        );
        // The key times run up to the mover's 1.8, and the offsets add to the place at y 0.4. At
        // -1 the fish is at -0.6, under the ice; at time 0.6 it is at 0.9. The first and last keys
        // are alike, so the loop has no jump, and the turn is back at zero by 1.4, when the fish
        // is under again.
        piece
            .Moving("Catch", 1.8f)
            .Add(
                "Fish",
                Fish(carver, "FF9A4A").Turn(0, 78).Scale(1.7f),
                new(0, 0.4f, z),
                null,
                new(0, new(0, -1, 0)),
                new(0.35f, new(0, 0.35f, 0), new(0, 0, 24)),
                new(0.6f, new(0, 0.5f, 0), new(0, 40, -26)),
                new(0.85f, new(0, 0.4f, 0), new(0, 70, 26)),
                new(1.1f, new(0, 0.1f, 0), new(0, 90, -18)),
                new(1.4f, new(0, -1, 0)),
                new(1.8f, new(0, -1, 0))
            );
    }

    /// <summary>The fish swims towards -z.</summary>
    static Shape Fish(Carver carver, string color) =>
        carver.Ball(0.2f, 0.32f, 0.62f, 0, 0.04f).Centre().Paint((_, normal, _) => normal.Y < -0.3f ? Snow.White : carver.Tint(color))
        + carver.Extrude(0.05f, 0, new(0, 0), new(0.2f, 0.17f), new(0.2f, -0.17f)).Turn(-90).Move(0, 0, 0.24f).Paint(color);

    /// <summary>Round tents about a fire, with light behind the felt.</summary>
    public static void Camp(PieceMaker piece)
    {
        var carver = piece.Carver;
        Tent(piece, -0.9f, 1.2f, 20);
        Tent(piece, 1.1f, 3.6f, -14);
        for (int i = 0; i < 5; i++)
        {
            // Five stones stand 72 degrees apart on a circle of 0.65 about (0.9, -2); the first
            // has sin 0 and cos 1 and so z -1.35. Fire and sound repeat this centre as plain
            // numbers and the halo is set close to it, so moving the fire means changing them all.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            piece.Add(carver.Rock(0.4f, 0.3f, 0.4f, 6).Paint(carver.Tint("5E6888")), 0.9f + 0.65f * sin, 0, -2 + 0.65f * cos);
        }
        piece.Add(Flames.Fire(carver, 0.6f, 0.5f, 1.3f, 5), 0.9f, 0.1f, -2);
        piece.Halo(new(0.9f, 0.8f, -2.4f), 1.1f, "FFA040");
        piece.Add(Folk.Person(carver, "2F7FE0", "F4F2FF", 0).Scale(1.3f), -0.6f, -0.2f, -1.5f, -110);
        piece.Heard("fire", new(0.9f, 0.5f, -2));
    }

    /// <summary>A round tent whose door looks towards -z.</summary>
    static void Tent(PieceMaker piece, float x, float z, float turn)
    {
        var carver = piece.Carver;
        // The wall's colour goes by the height of a face's middle: between 0.9 and 1.5 it is the
        // red of the band, so 1.4 is red and 0.75 is not. The roof starts at 1.45, just under the
        // wall's top at 1.5, and at radius 1.95 against 1.7, which gives eaves without a gap. The
        // door is joined before Add, so it turns with the tent.
        piece.Add(
            carver
                .Prism(9, 1.75f, 1.5f, 1.7f, 0.05f)
                .Paint((middle, _, _) => carver.Tint(MathF.Abs(middle.Y - 1.2f) < 0.3f ? "C8402E" : "D9C7B4"))
                + carver.Revolve(9, (1.95f, 1.45f), (0.5f, 2.5f), (0.4f, 2.65f)).Paint((_, _, _) => carver.Tint(Snow.White, 0.05f))
                + carver.Slab(0.8f, 1.15f, 0.1f, 0.02f).Move(0, 0.1f, -1.72f).Paint("FFA63C").Glow(0.85f),
            x,
            0,
            z,
            turn
        );
    }

    /// <summary>A barrel of wood steams in the snow; one guest cools down in a tub.</summary>
    public static void Sauna(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The barrel is made upright and then laid along z. Paint has to come after the turn, for
        // it measures along z: a middle between 0.9 and 1.1 from the centre, on either side, gets
        // the dark colour.
        var barrel = carver
            .Revolve(12, (1.5f, -2), (1.62f, 0), (1.5f, 2))
            .Turn(0, 90)
            .Paint((middle, _, _) => carver.Tint(MathF.Abs(MathF.Abs(middle.Z) - 1) < 0.1f ? "5A3A34" : "C4824A", 0.1f));
        // The barrel lies about its own middle and is raised by 1.5, the radius of its ends. Door,
        // posts and chimney are measured from that middle, hence the door's foot at -1.
        piece.Add(
            Snow.On(barrel, carver, 0.75f)
                + carver.Slab(1, 1.7f, 0.1f, 0.03f).Move(0, -1, -2.02f).Paint("FFB84A").Glow(0.75f)
                + carver.Block(0.1f, 1.8f, 0.14f, 0).Move(0.55f, -1.05f, -2.05f).Paint("5A3A34").Twice()
                + carver.Prism(6, 0.2f, 1.6f, cut: 0).Move(0.5f, 1.1f, 1).Paint("3A3444"),
            0.9f,
            1.5f,
            1.4f
        );
        // The beams lie 1.4 to either side of the barrel's middle at z 1.4, well within its half
        // length of 2.
        foreach (float z in (float[])[0, 2.8f])
            piece.Add(carver.Slab(2.6f, 0.4f, 0.4f, 0).Paint("5A3A34"), 0.9f, 0, z);
        // The water is a thin disc level with the rim, 0.84 against 0.85, and narrower than it,
        // 0.68 against 0.78, so that it stays inside the staves.
        piece.Add(
            carver.Revolve(9, (0.62f, 0), (0.78f, 0.85f)).Paint((_, _, _) => carver.Tint("A9693A", 0.12f))
                + carver.Prism(9, 0.68f, 0.05f, cut: 0).Move(0, 0.84f, 0).Paint("8FE0F0").Glow(0.3f)
                + Folk.Person(carver, "E8B088", "F4F2FF", 0).Move(0, 0.1f, 0)
                + carver.Limb(new(0.2f, 0.75f, 0), new(0.85f, 1.5f, 0), 0.08f, 0.07f, 4).Paint("E8B088").Twice(),
            -1.7f,
            0,
            -1.6f
        );
        // This is the top of the chimney: the barrel's place (0.9, 1.5, 1.4) plus (0.5, 1.1 + 1.6,
        // 1). It has to be worked out again when either of them moves.
        Steam(piece, new(1.4f, 4.2f, 2.4f), 0.9f);
        Steam(piece, new(-1.6f, 1.2f, -1.2f), 0.5f, 1.2f);
    }

    /// <summary>A child on a sledge comes down a heap of snow, and climbs up again.</summary>
    public static void SledgeHill(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The heights come from Rise, which the sledge's keys use too, so the ride follows the
        // snow; both are shifted by the same 0.4 in z. Points beyond 2.4 in x or 3.7 in z drop to
        // 0, which closes the heap down to the ground.
        piece.Add(
            carver
                .Sheet(5, 7.6f, 4, 6, (x, z) => MathF.Abs(x) > 2.4f || MathF.Abs(z) > 3.7f ? 0 : Rise(z))
                .Paint((_, normal, _) => carver.Tint(Color.Lerp(Snow.Shade, Color.White, normal.Y), 0.04f)),
            0,
            0,
            0.4f
        );
        // Boards and sledges lean in the heap, for whoever comes next.
        string[] colors = ["FFC733", "2FA8A0", "F27BA8"];
        for (int i = 0; i < 3; i++)
            piece.Add(carver.Slab(0.34f, 2, 0.07f, 0.03f).Turn(0, 10, (i - 1) * 9).Paint(colors[i]), 1.8f + i * 0.42f, 0, -2.4f + i * 0.3f);
        piece.Add(
            (Folk.Person(carver, "8A4AA0", "FFC733", 0) + Folk.Arm(carver, new(0.5f, 1.25f, 0), "8A4AA0")).Scale(1.15f),
            -2.2f,
            0,
            -2.4f,
            -20
        );
        var rider =
            carver.Slab(0.7f, 0.12f, 1.5f, 0.03f).Move(0, 0.14f, 0).Paint("E8702A")
            + carver
                .Tube([new(0.3f, 0.05f, 0.7f), new(0.3f, 0.05f, -0.6f), new(0.3f, 0.35f, -0.95f)], _ => 0.05f, 3)
                .Paint(Palette.Gold)
                .Twice()
            + Folk.Person(carver, "2F7FE0", "FFC733", 0).Scale(1.1f).Move(0, 0.15f, 0.2f)
            + carver.Limb(new(0.12f, 0.95f, 0.1f), new(0.6f, 1.45f, 0), 0.08f, 0.06f, 4).Paint("2F7FE0").Twice();
        // Each key stands a little above Rise, by 0.05 to 0.12, to keep the sledge out of the
        // snow. It goes down until 1.3, turns about at the foot and climbs more slowly from 2.2 to
        // 3.9. The last key, at the mover's 4.4, has the place of the first and a heading of 360
        // instead of 0, so the child turns on in one direction and the loop closes.
        piece
            .Moving("Sledge", 4.4f)
            .Add(
                "Sledge",
                rider,
                new(-0.3f, 0, 0.4f),
                null,
                new(0, new(0, Rise(2.4f) + 0.08f, 2.4f), new(0, 0, 0)),
                new(0.4f, new(0, Rise(1.4f) + 0.1f, 1.4f), new(-26, 0, 0)),
                new(0.9f, new(0, Rise(-1.2f) + 0.12f, -1.2f), new(-26, 0, 0)),
                new(1.3f, new(0, Rise(-3) + 0.1f, -3.2f), new(0, 0, 0)),
                new(1.8f, new(0, Rise(-3.6f) + 0.05f, -3.6f), new(0, 90, 0)),
                new(2.2f, new(0, Rise(-3) + 0.1f, -3), new(0, 180, 0)),
                new(3.9f, new(0, Rise(1.6f) + 0.1f, 1.6f), new(20, 180, 0)),
                new(4.4f, new(0, Rise(2.4f) + 0.08f, 2.4f), new(0, 360, 0))
            );

        // Height of the slope: 0 up to z -3.7, 2.3 from z 2.3 on, and hollow in between, about
        // 0.57 at z -1.2. Without the clamp a z below -3.7 would raise a negative number to a
        // broken power, which gives NaN.
        static float Rise(float z) => 2.3f * MathF.Pow(Math.Clamp((z + 3.7f) / 6, 0, 1), 1.6f);
    }

    /// <summary>Two children behind walls of snow, and the ball that flies between them.</summary>
    public static void SnowFort(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            // The middle column has one row and the others two, which leaves a gap to look and
            // throw through. The upper row sits at 0.58 on blocks 0.62 high, so the rows overlap,
            // and is shifted by 0.1.
            for (int i = 0; i < 5; i++)
            for (int row = 0; row < (i == 2 ? 1 : 2); row++)
                piece.Add(
                    carver.Slab(0.72f, 0.62f, 0.6f, 0.08f).Paint(carver.Tint(row == 0 ? Snow.Shade : Snow.White, 0.04f)),
                    (i - 2) * 0.74f + row * 0.1f,
                    row * 0.58f,
                    side * 2.2f
                );
            string coat = side < 0 ? "F08A24" : "2F7FE0";
            // Figures look towards -z, so the child at z -3.1 is turned by 180 and both face the
            // middle.
            piece.Add(
                (Folk.Person(carver, coat, "F4F2FF", 0) + Folk.Arm(carver, new(0.45f, 1.3f, 0), coat)).Scale(1.3f),
                0,
                0.1f,
                side * 3.1f,
                side < 0 ? 180 : 0
            );
            Vector3 a = new(0, 3, 0),
                b = new(0, 2.2f, 0),
                tip = new(1, 2.6f, 0);
            // The cloth is given with both orders of corners, to have a face on either side. Sway
            // finds the free corner by exact equality with tip, so it has to come before anything
            // that moves or scales the cloth.
            piece.Add(
                carver.Prism(5, 0.06f, 3.1f, cut: 0).Paint("4A3440")
                    + Shape
                        .Of([
                            [a, b, tip],
                            [b, a, tip],
                        ])
                        .Paint(coat)
                        .Sway(p => p == tip ? 0.2f : 0),
                -1.6f,
                0,
                side * 2.6f
            );
            // Three balls lie on the ground and the fourth on top of them. The division i / 2 is
            // one of whole numbers: 0 and 1 give z 3, 2 and 3 give 3.4, each times the side.
            for (int i = 0; i < 4; i++)
                piece.Add(Ball(carver, 0.42f, i == 3 ? 0.3f : 0), 1.1f + (i == 3 ? 0.2f : i % 2 * 0.42f), 0, side * (3 + i / 2 * 0.4f));
        }
        const float flight = 0.9f;
        // One point of a throw that starts on the side from; i goes from 0 to 6. The throw from -1
        // fills the first 0.9 and the one from 1 the second. For i 3 and from 1, t is 0.5: time
        // 1.35, height 1.9 at the top of the arc, z 0.
        Mover.Key At(int i, int from)
        {
            float t = i / 6f;
            return new((from < 0 ? t : 1 + t) * flight, new(0, 1.9f * MathF.Sin(t * MathF.PI), from * 2.6f * (1 - 2 * t)));
        }
        // The first throw leaves out its point 6, since it would have the time 0.9 and the place z
        // 2.6 of the second throw's point 0. The second keeps its point 6, which ends at 1.8 where
        // the first began and closes the loop.
        piece
            .Moving("Snowball", flight * 2)
            .Add(
                "Ball",
                Ball(carver, 0.5f, -0.25f),
                new(0.4f, 1.7f, 0),
                null,
                [.. Enumerable.Range(0, 6).Select(i => At(i, -1)), .. Enumerable.Range(0, 7).Select(i => At(i, 1))]
            );
    }
}
