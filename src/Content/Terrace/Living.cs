/*
 * Builds the moving scenes of the track: obstacles that fall or swing, birds that take off, a
 * turning mill wheel and jars that scatter. A method shapes its parts with the piece's carver,
 * opens a moving group on the piece and adds the parts with keys of time, offset and rotation, or
 * with a swing or spin. The obstacles also place a trigger of their own, which is separate from
 * the moving shape, so position, crash and trigger must be kept in step by hand. The three public
 * doors share one builder and differ only in the crown on their gate.
 */
namespace Content;

/// <summary>Things that stir as the runner comes by, and some that fall in the way.</summary>
static class Living
{
    /// <summary>
    /// Column and Door take the place of stone, crash and trigger from At, so moving it moves them
    /// together; Log and Jars have places of their own.
    /// </summary>
    const float At = Stretches.FallsAt,
        Start = 2;

    /// <summary>A column topples across the road, to be jumped over. From afar it leans already: upright it would seem harmless.</summary>
    public static void Column(PieceMaker piece)
    {
        var carver = piece.Carver;
        var column =
            carver.Prism(8, 0.42f, 6.6f, 0.38f, 0.05f).Paint(carver.Tint(Danger.White))
            + carver.Slab(1.05f, 0.35f, 0.84f, 0.08f).Paint(Palette.OldStone)
            + carver.Prism(8, 0.45f, 0.3f).Move(0, 3, 0).Paint(Danger.Red)
            + carver.Prism(8, 0.45f, 0.3f).Move(0, 4.6f, 0).Paint(Danger.Red);
        // The shaft turns about its foot at x = 3.5. At 90 degrees its 6.6 of length reaches to x
        // = -3.1, across the road, and the height of 0.42, its own radius, lets it rest on the
        // surface. It hits at 0.85, springs back to 86 and settles at 1.05. The crash has to keep
        // the time of that first 90-degree key, or sound and fall drift apart.
        piece
            .MovingFrom(Start, "Column", 1.1f)
            .Add(
                "Shaft",
                column,
                new(3.5f, 0.42f, At),
                null,
                new(0, default, new(0, 0, 9)),
                new(0.3f, default, new(0, 0, 13)),
                new(0.6f, default, new(0, 0, 38)),
                new(0.85f, default, new(0, 0, 90)),
                new(0.95f, default, new(0, 0, 86)),
                new(1.05f, default, new(0, 0, 90))
            )
            .Sound(0.05f, "trickle")
            .Crash(0.85f, new(0, 0.1f, At), 2.4f);
        // A pillar beside the road, under the column's foot, so that it doesn't stand on air.
        Masonry.Deep(piece, carver.Slab(1.6f, 8, 1.6f, 0.12f), carver.Tint(Palette.OldStone), 3.7f, 0.05f, At);
        // The trigger lies across the road from the start and doesn't wait for the fall.
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0, At), new(6, 0.85f, 0.9f), DeathTypes.SceneryRock, shakes: true);
    }

    public static void GoldenDoor(PieceMaker piece) => Door(piece, Ruins.GoldenRoofs);

    public static void TiledDoor(PieceMaker piece) => Door(piece, Ruins.GreyRoof);

    public static void OvergrownDoor(PieceMaker piece) => Door(piece, Ruins.Garden);

    /// <summary>The stone door of a gate drops and sticks: slide.</summary>
    static void Door(PieceMaker piece, Func<Carver, Shape> crown)
    {
        var carver = piece.Carver;
        Ruins.Gate(piece, At, 5.2f, crown);
        // The block is the door itself, the white strip marks its lower edge and the white lozenge
        // sits on the side that faces -z.
        var door =
            carver.Block(5.6f, 1.7f, 0.5f, 0.12f).Paint(carver.Tint(Danger.Red))
            + carver.Block(5.7f, 0.4f, 0.6f, 0.08f).Paint(Danger.White)
            + carver
                .Extrude(0.3f, 0.05f, new(-0.8f, 1.03f), new(0, 1.5f), new(0.8f, 1.03f), new(0, 0.55f))
                .Move(0, 0, -0.25f)
                .Paint(Danger.White);
        // The stone's resting place is 0.92 above the road, which leaves the gap to slide through,
        // and the offsets are counted from there. It starts 2.9 higher, slips a little by 0.25,
        // lands at 0.65, bounces by 0.14 and lies still at 0.85. The crash shares the landing's
        // time of 0.65, so change both together.
        piece
            .MovingFrom(Start, "Door", 1)
            .Add(
                "Stone",
                door,
                new(0, 0.92f, At),
                null,
                new(0, new(0, 2.9f, 0)),
                new(0.25f, new(0, 2.8f, 0), new(0, 0, 2)),
                new(0.65f),
                new(0.72f, new(0, 0.14f, 0), new(0, 0, -1.5f)),
                new(0.85f)
            )
            .Sound(0.05f, "trickle")
            .Crash(0.65f, new(0, 0.9f, At), 2.4f);
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0.88f, At), new(6, 2.8f, 0.8f), DeathTypes.SceneryRock, shakes: true);
    }

    /// <summary>A tree trunk swings on two ropes.</summary>
    public static void Log(PieceMaker piece)
    {
        // The same two numbers place the gate, the creak and the swing, so the ropes stay hung
        // from the gate.
        const float at = 7,
            height = 5;
        var carver = piece.Carver;
        // Joining no shapes gives an empty crown: this gate is only a frame for the ropes.
        Ruins.Gate(piece, at, height, static _ => Shape.Join());
        // The prism grows upwards from its base, so it is moved down by half of 4.7 before the
        // turn; otherwise the log would lie off to one side.
        var log =
            carver.Prism(8, 0.4f, 4.7f, 0.38f).Move(0, -2.35f, 0).Turn(0, 0, 90).Paint(carver.Tint(Danger.White))
            + carver.Prism(8, 0.44f, 0.35f).Turn(0, 0, 90).Move(1.6f, 0, 0).Paint(Danger.Red).Twice();
        // The ropes run from 0 down to -3.6, and the log is hung at -3.55, so their ends vanish in
        // the wood. Both are modelled below the origin because that is the point they swing about.
        // With the pivot at 5.1 the log's middle hangs 1.55 above the road.
        var ropes = carver.Limb(new(1.6f, -3.6f, 0), new(1.6f, 0, 0), 0.05f, 0.05f, 4).Paint("D8BC84").Twice();
        piece.Warn("creak", new(0, height, at));
        piece.Moving("Log", 2.4f).Swing("Swing", log.Move(0, -3.55f, 0) + ropes, new(0, height + 0.1f, at), new(12, 0, 0));
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0.9f, at), new(6, 2.4f, 2), DeathTypes.SceneryTree, shakes: true);
    }

    /// <summary>Birds that sat on the road's rim fly up and away.</summary>
    public static void Birds(PieceMaker piece)
    {
        var carver = piece.Carver;
        var flock = piece.MovingBefore(5, "Birds", 3).Sound(0.1f, "wings");
        for (int i = 0; i < 7; i++)
        {
            // The wings name this string as their parent, so it has to differ from bird to bird.
            string bird = $"Bird{i}";
            // Even birds sit on the left rim, odd ones on the right; the sign also mirrors their
            // turn and their flight.
            int side = i % 2 == 0 ? -1 : 1;
            var color = carver.Pick(Color.Hex("F4F0E0"), Color.Hex("FFD25A"), Color.Hex("E8603A"));
            var body =
                carver.Ball(0.26f, 0.24f, 0.5f, 0, 0.05f).Centre().Paint(color)
                + carver.Prism(4, 0.05f, 0.14f, 0.01f, 0).Turn(0, 90).Move(0, 0.03f, 0.24f).Paint("E88A1E");
            var wing = Shape
                .Of([
                    [new(0, 0, 0.14f), new(0.55f, 0, -0.06f), new(0, 0, -0.16f)],
                    [new(0, 0, 0.14f), new(0, 0, -0.16f), new(0.55f, 0, -0.06f)],
                ])
                .Paint(color * 0.85f);
            // Late holds back a bird's whole flight by up to 0.35, so the flock doesn't rise as
            // one; away sets how far it veers off.
            float late = carver.Between(0f, 0.35f),
                away = carver.Between(2.5f, 6f);
            // The 0.01 keeps the second key behind the first even when late is 0. That key repeats
            // the sitting pose, so the bird stays still until its turn comes. The last key is at
            // 3, the length given to the group, whatever late is.
            flock.Add(
                bird,
                body,
                new(side * 2.75f, 0.95f, 5 + i * 0.95f),
                null,
                new(0, default, new(0, side * 40, 0)),
                new(late + 0.01f, default, new(0, side * 40, 0)),
                new(late + 0.5f, new(side * 0.4f, 1.5f, 1.6f), new(-35, side * 25, 0)),
                new(late + 1.4f, new(side * away * 0.5f, 4, 6), new(-20, side * 35, 0)),
                new(3, new(side * away * 2, 9, 17), new(-10, side * 30, 0))
            );
            // One wing is modelled and the other mirrored, and half also flips the angles, so both
            // beat together. They are folded at 80 degrees until late, then 24 strokes 0.1 apart
            // go between 50 and 35 the other way. Even with late at 0.35 the last stroke comes at
            // 2.75, before the group ends at 3.
            foreach (int half in (int[])[-1, 1])
                flock.Add(
                    $"{bird}Wing{half}",
                    half > 0 ? wing : wing.Mirror(),
                    new(half * 0.08f, 0.05f, 0),
                    bird,
                    [
                        new(0, default, new(0, 0, half * -80)),
                        new(late, default, new(0, 0, half * -80)),
                        .. Enumerable
                            .Range(1, 24)
                            .Select(k => new Mover.Key(late + k * 0.1f, default, new(0, 0, half * (k % 2 == 0 ? -35 : 50)))),
                    ]
                );
        }
    }

    /// <summary>A mill whose wheel turns over its pond.</summary>
    public static void Mill(PieceMaker piece)
    {
        const float x = 0,
            z = -2.1f;
        var carver = piece.Carver;
        piece.Heard("machine", default);
        Roadsides.Paddy(piece, 0, 0.3f, -2, 6.6f, 2.2f);
        Ruins.Hut(piece, 0, 0, 0.9f, 0);
        // Eight equal sectors, 45 degrees apart. The rim pieces are 1.28 long at 1.42 from the
        // axle, where an eight-sided ring needs sides of about 1.18, so neighbours overlap and the
        // rim closes.
        var wheel = Enumerable
            .Range(0, 8)
            .Select(i =>
                (
                    carver.Slab(0.9f, 0.09f, 0.5f, 0.02f).Move(0, 1.45f, 0).Paint("C4935C")
                    + carver.Slab(0.12f, 1.5f, 0.12f, 0).Paint(Palette.Wood)
                    + carver.Slab(0.1f, 0.16f, 1.28f, 0).Move(0.45f, 1.42f, 0).Paint(Palette.Wood).Twice()
                ).Turn(0, i * 45, 0)
            );
        // The quarter turn brings the wheel's axle in line with z, the axis it spins about and
        // along which the limb below runs. One whole turn in 6 ends as it began, so the loop shows
        // no jump.
        piece.Moving("Wheel", 6).Spin("Wheel", Shape.Join(wheel).Turn(90), new(x, 1.5f, z), new(0, 0, -360));
        piece.Add(carver.Limb(new(x, 1.5f, z - 0.6f), new(x, 1.5f, 0), 0.12f, 0.12f, 6).Paint(Palette.Wood * 0.7f));
    }

    /// <summary>Jars in the middle of the road; they roll away when the runner stumbles on them.</summary>
    public static void Jars(PieceMaker piece)
    {
        const float at = 7;
        var carver = piece.Carver;
        // The jars are added to the group that Stumble returns, so it is the stumble that sets
        // them rolling.
        var heap = piece.Stumble(new(0, 0, at), new(0.9f, 0.35f, 2.6f), "Jars", 1.2f);
        // A dark cloth with a white rim under the jars shows in any light that they stand on the ground.
        piece.Add(
            carver.Slab(1.5f, 0.05f, 3.5f, 0.01f).Paint("7E2420") + carver.Slab(1.7f, 0.035f, 3.7f, 0.01f).Paint(Danger.White),
            0,
            0.01f,
            at,
            4
        );
        for (int i = 0; i < 5; i++)
        {
            var jar = carver
                .Revolve(7, (0.15f, 0), (0.33f, 0.34f), (0.11f, 0.56f), (0.11f, 0.68f), (0.18f, 0.76f))
                .Paint((middle, _, _) => middle.Y is > 0.4f and < 0.6f ? Danger.White : carver.Tint(Danger.Red));
            Vector3 neck = new(0.1f, 0.7f, 0),
                ear = new(0.3f, 0.62f, 0),
                shoulder = new(0.25f, 0.42f, 0);
            // A flat handle from neck to shoulder, given in both corner orders so that it shows
            // from either side.
            jar += Shape
                .Of([
                    [neck, ear, shoulder],
                    [shoulder, ear, neck],
                ])
                .Paint("8E2A1A")
                .Twice();
            // Jars 1 and 3 lie on their side from the start. Their middle is at 0.3, close to the
            // belly's radius of 0.33; a standing jar's is at 0.37, about half its height of 0.76.
            // This works because Centre moves the origin to the jar's middle, which also makes it
            // tumble about that point.
            bool lies = i % 2 == 1;
            // Even jars roll to the right and odd ones to the left, and all of them forward, by 3
            // to 7.
            var way = new Vector3(carver.Between(0.8f, 2f) * (i % 2 == 0 ? 1 : -1), 0, carver.Between(3f, 7));
            // The jar is thrown up by 0.8 on the first half of its way, is down again after 0.8 of
            // it and rolls out the rest by 1.2, the length of the group.
            heap.Add(
                $"Jar{i}",
                jar.Centre(),
                new(carver.Between(-0.25f, 0.25f), lies ? 0.3f : 0.37f, at + (i - 2) * 0.6f),
                null,
                new(0, default, new(0, 0, lies ? 84 : 0)),
                new(0.35f, way * 0.5f + Vector3.UnitY * 0.8f, new(160, 0, 90)),
                new(0.7f, way * 0.8f, new(300, 20, 90)),
                new(1.2f, way, new(390, 30, 90))
            );
        }
    }
}
