/*
 * Registers the sights of the gorge with a zone and builds them. Add gives the zone a name, a kind
 * of room and a builder method for each; the builder is handed over, not called, and later fills
 * the piece it receives. Still parts go straight onto the piece, while moving ones are joined into
 * one shape and given to a named motion with a period. Keys of a motion hold a time, an offset
 * from the resting place and a turn, and a cycle that should close has to end as it began. The
 * front of a sight looks towards negative z.
 */
namespace Content;

/// <summary>What one remembers of the gorge: it stands in the river, or swims there. The origin lies on the water.</summary>
static class OnTheRiver
{
    public static void Add(ZoneMaker zone)
    {
        // Sights for RoomKind.Water have their zero on the water, in rooms such as
        // GorgeSides.Reach makes. The two for RoomKind.Across below span the road and measure
        // height from it instead.
        zone.Sight("Stilts", RoomKind.Water, Stilts, turn: 80)
            .Sight("Raft", RoomKind.Water, Raft, turn: 30)
            .Sight("Lilies", RoomKind.Water, Lilies)
            .Sight("Carp", RoomKind.Water, Carp, turn: 20)
            .Sight("Noria", RoomKind.Water, Noria, turn: 40)
            .Sight("SunkenGiant", RoomKind.Water, SunkenGiant, turn: 30)
            .Sight("FloatingLights", RoomKind.Water, FloatingLights)
            .Sight("Angler", RoomKind.Water, Angler, turn: 40)
            .Sight("BrokenArch", RoomKind.Water, BrokenArch)
            .Sight("DragonBoat", RoomKind.Water, DragonBoat)
            .Sight("Otters", RoomKind.Water, Otters, turn: 30)
            .Sight("Serpent", RoomKind.Water, Serpent, rare: true);
        zone.Sight("LampLines", RoomKind.Across, LampLines).Sight("RopeBridge", RoomKind.Across, RopeBridge);
    }

    /// <summary>A hut on stilts, with its nets.</summary>
    static void Stilts(PieceMaker piece)
    {
        // Posts, platform, hut and net all hang on this height. The posts begin 1 below the water
        // and are 4.2 long, so they end exactly under the platform, and the hut starts 0.2 higher,
        // on top of the boards.
        const float floor = 3.2f;
        var carver = piece.Carver;
        foreach (var (x, z) in ((float, float)[])[(-1.7f, -1.5f), (1.7f, -1.5f), (-1.7f, 1.5f), (1.7f, 1.5f)])
            piece.AddInWater(carver.Prism(5, 0.16f, floor + 1).Paint(Palette.Wood), 0, x, -1, z);
        piece.Add(carver.Slab(4.3f, 0.2f, 4.2f, 0.04f).Paint("A97C4C"), 0, floor, 0);
        Ruins.Hut(piece, 0, floor + 0.2f, 0.4f, 0);
        // Only points lower than -1 sway. That is the tip of the hanging triangle, so the net
        // moves while its upper edge stays fastened to the platform.
        piece.Add(
            carver.Extrude(0.04f, 0, new(-1.4f, 0), new(0, -1.5f), new(1.4f, 0)).Paint("E6CF9A").Sway(p => p.Y < -1 ? 0.1f : 0),
            -0.3f,
            floor,
            -2.1f
        );
    }

    /// <summary>A fisherman on his raft, with birds that dive for him.</summary>
    static void Raft(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Everything aboard is joined into one shape, so man, lantern and birds rock together with
        // the logs. The logs lie 0.36 apart, twice their thickness value of 0.18, and so touch.
        // Only the man with his arm is scaled, because the brackets close before Scale.
        var raft =
            Shape.Join(
                Enumerable
                    .Range(0, 6)
                    .Select(i =>
                        carver
                            .Limb(new((i - 2.5f) * 0.36f, 0.12f, -2.6f), new((i - 2.5f) * 0.36f, 0.12f, 2.2f), 0.18f, 0.18f, 6)
                            .Paint(carver.Tint("C8B45A"))
                    )
            )
            + (Folk.Person(carver, "2E6FA8", "E8CC8A", 0.6f) + Folk.Arm(carver, new(0.35f, 0.9f, -0.2f), "2E6FA8"))
                .Scale(1.35f)
                .Move(0, 0.25f, 0.9f)
            + carver.Limb(new(0.7f, -1, 0.3f), new(0.4f, 3.4f, 0.7f), 0.04f, 0.04f, 4).Paint("B8A04A")
            + carver.Limb(new(-0.5f, 0.2f, -1.9f), new(-0.5f, 2, -2.1f), 0.05f, 0.04f, 4).Paint(Palette.Wood)
            + carver.Ball(0.5f, 0.6f, 0.5f, 0, 0).Move(-0.5f, 1.5f, -2.2f).Paint("FFC15A").Glow()
            + Shape.Join(
                Enumerable
                    .Range(0, 3)
                    .Select(i =>
                        (
                            carver.Ball(0.36f, 0.6f, 0.4f, 0, 0.04f).Paint("2A3040")
                            + carver
                                .Tube([new(0, 0.5f, 0), new(0, 0.85f, -0.1f), new(0, 0.9f, -0.4f)], t => 0.08f - 0.05f * t, 4)
                                .Paint("FFB02E")
                        ).Move(0.6f * (i - 1), 0.3f, -1.1f - i % 2 * 0.5f)
                    )
            );
        piece.Moving("Raft", 5).Swing("Raft", raft, new(0, 0.05f, 0), new(2, 4, 3));
        // The halo belongs to the piece and does not rock with the raft. It fits the lantern only
        // as long as the swing stays small, and it must be moved by hand if the lantern is.
        piece.Halo(new(-0.5f, 1.8f, -2.5f), 1, "FFC15A");
    }

    /// <summary>Water lilies as large as tables; a frog jumps from one to another.</summary>
    static void Lilies(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 9; i++)
        {
            // Nine pads in three rows and columns: pad 5 is in the last column and the middle row,
            // at x 1.9 and z 0 before the random shift. That shift is at most about 0.58, less
            // than the smallest pad size of 0.9, so the places between which the frog jumps stay
            // covered.
            float size = carver.Between(0.9f, 1.6f),
                x = (i % 3 - 1) * 1.9f + carver.Between(-0.3f, 0.3f),
                z = (i / 3 - 1) * 2.9f + carver.Between(-0.5f, 0.5f);
            piece.Add(
                carver
                    .Revolve(9, (size * 0.92f, 0.03f), (size, 0.22f), (size * 0.9f, 0.12f))
                    .Paint(Color.Hex("3F8A3A"), Color.Hex("9CD04A")),
                x,
                0,
                z
            );
            // Even numbers are the four corners and the middle. Seven petals at steps of 51
            // degrees nearly close the circle, as the eighth would stand at 357.
            if (i % 2 == 0)
                for (int k = 0; k < 7; k++)
                    piece.Add(
                        carver
                            .Revolve(4, (0.05f, 0), (0.22f, 0.45f), (0.02f, 0.95f))
                            .Turn(k * 51, 38)
                            .Paint(Color.Hex("F06AA0"), Color.Hex("FFE0EA")),
                        x,
                        0.15f,
                        z
                    );
        }
        var frog =
            carver.Ball(0.7f, 0.5f, 0.75f, 0, 0.04f).Paint("5AC83A")
            + carver.Ball(0.22f, 0.22f, 0.2f, 0, 0).Move(0.2f, 0.4f, -0.2f).Paint("FFE04A").Twice()
            + carver.Block(0.2f, 0.14f, 0.5f, 0.04f).Move(0.36f, 0, 0.1f).Paint("3F9A2E").Twice();
        // The frog waits until 1.5, lands one row farther on at 2.1, and turns about within 0.01,
        // which looks like a jerk and not a slow spin. It jumps back from 3.4 to 4. The second
        // turn lies between the last key and the first, which share the same place.
        piece
            .Moving("Frog", 4)
            .Add(
                "Frog",
                frog,
                new(0, 0.2f, -2.9f),
                null,
                new(0),
                new(1.5f),
                new(1.8f, new(0, 1.5f, 1.4f), new(-25, 0, 0)),
                new(2.1f, new(0, 0, 2.9f)),
                new(2.11f, new(0, 0, 2.9f), new(0, 180, 0)),
                new(3.4f, new(0, 0, 2.9f), new(0, 180, 0)),
                new(3.7f, new(0, 1.5f, 1.4f), new(-25, 180, 0)),
                new(4, default, new(0, 180, 0))
            );
    }

    /// <summary>A carp as large as a man leaps against the current.</summary>
    static void Carp(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The sine makes the body thickest near the head, about 0.6 at t 0.19. Min holds its angle
        // at half a turn from t 0.58 onwards, leaving a slim tail; without it the thickness at the
        // end would come out near -0.3. The stripes change colour every 0.59 along the body.
        var carp =
            carver
                .Tube(
                    [new(0, 0, -1.3f), new(0, 0.05f, -0.7f), new(0, 0.1f, 0.2f), new(0, 0, 1.1f)],
                    t => 0.2f + 0.42f * MathF.Sin(MathF.Min(t * 1.3f + 0.25f, 1) * MathF.PI) - 0.08f * t,
                    7
                )
                .Paint((middle, _, _) => Color.Hex((int)MathF.Floor(middle.Z * 1.7f + 9) % 2 == 0 ? "FF8A2E" : "FFF0DC"))
            + carver
                .Extrude(0.08f, 0, new(0, 0), new(0.9f, 0.75f), new(0.65f, 0), new(0.9f, -0.75f))
                .Turn(-90)
                .Move(0, 0, 1)
                .Paint("FFB45A")
            + carver.Ball(0.2f, 0.24f, 0.24f, 0, 0).Move(0.4f, 0.1f, -0.85f).Paint("2A2430").Twice()
            + carver.Extrude(0.06f, 0, new(-0.5f, 0), new(0.1f, 0.5f), new(0.5f, 0)).Turn(90).Move(0, 0.45f, 0).Paint("FFB45A");
        // The delay shifts all keys but the first and the last, so both fish keep a cycle of 3.2.
        // It must stay below 1.35, or the key at 1.85 would come after the end: with 1.3 it falls
        // at 3.15. Both ends of the path lie under water, so the return to the start isn't seen.
        // At its highest the carp is 3.1 above the water.
        foreach (var (name, x, late) in ((string, float, float)[])[("First", -0.9f, 0), ("Second", 1.1f, 1.3f)])
            piece
                .Moving(name, 3.2f)
                .Add(
                    "Carp",
                    carp,
                    new(x, -1.6f, 2),
                    null,
                    [
                        new(0, default, new(-60, 0, 0)),
                        new(0.4f + late, default, new(-60, 0, 0)),
                        new(0.8f + late, new(0, 3.8f, -1.6f), new(-40, 0, 0)),
                        new(1.15f + late, new(0, 4.7f, -3), new(0, 0, 0)),
                        new(1.5f + late, new(0, 3.4f, -4.2f), new(45, 0, 0)),
                        new(1.85f + late, new(0, 0, -5), new(70, 0, 0)),
                        new(3.2f, new(0, -0.4f, -5), new(70, 0, 0)),
                    ]
                );
        // The rings mark where the fish leave the water and where they fall back: x is -0.9 or 1.1
        // like theirs, z is 2 for the first pair and -3, which is 5 farther on, for the second.
        for (int i = 0; i < 4; i++)
            piece.Foam(Waters.Ring(carver, 0.9f).Move(i % 2 * 2 - 0.9f, 0, i / 2 * -5 + 2));
    }

    /// <summary>A tall wheel of bamboo lifts water to the fields above.</summary>
    static void Noria(PieceMaker piece)
    {
        // Height of the hub. The legs meet there and the wheel turns about it, so both follow this
        // value; the trough at 6 does not, and was placed near the wheel's upper rim.
        const float high = 3.2f;
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            // Two legs on each side form a frame that leans together towards the hub. At the top
            // the frames stand 0.6 from the middle, which leaves room for the wheel and its
            // buckets between them.
            piece.AddInWater(
                carver.Limb(new(-1.4f, -1, side * 0.8f), new(0, high, side * 0.6f), 0.14f, 0.12f, 5).Paint(Palette.Wood),
                0,
                0,
                0,
                0
            );
            piece.AddInWater(
                carver.Limb(new(1.4f, -1, side * 0.8f), new(0, high, side * 0.6f), 0.14f, 0.12f, 5).Paint(Palette.Wood),
                0,
                0,
                0,
                0
            );
        }
        // One spoke with its paddle and bucket is built upright and then turned, twelve times by
        // 30 degrees, about the hub at zero.
        var wheel = Shape.Join(
            Enumerable
                .Range(0, 12)
                .Select(i =>
                    (
                        carver.Block(0.08f, 2.9f, 0.08f, 0).Paint("C8B45A")
                        + carver.Block(1.55f, 0.1f, 0.5f, 0).Move(0, 2.75f, 0).Paint("9A7A3A")
                        + carver.Prism(5, 0.17f, 0.8f, cut: 0).Turn(0, 90).Move(0.3f, 2.95f, -0.4f).Paint("8AB83E")
                    ).Turn(0, 0, i * 30)
                )
        );
        // A whole turn per cycle brings the wheel back to where it began. Since its spokes repeat
        // every 30 degrees, an angle that is no multiple of 30 would make it jump at the end.
        piece.Moving("Wheel", 9).Spin("Wheel", wheel, new(0, high, 0), new(0, 0, 360));
        piece.Add(carver.Block(0.7f, 0.2f, 3.4f, 0.03f).Paint("B8844A"), -0.6f, 6, 2);
        piece.Heard("machine", new(0, 2, 0), 0.4f);
    }

    /// <summary>The head of a giant whom the river has almost taken; water runs from his mouth.</summary>
    static void SunkenGiant(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color stone = Color.Hex("8A9A98");
        // The head reaches from -1.2 to 4, so its lower part stays in the river. Brackets around
        // all stone parts let one paint rule serve them: faces that look nearly straight up get
        // moss, the others stone.
        piece.AddInWater(
            (
                carver.Block(3.6f, 5.2f, 3.2f, 0.6f).Move(0, -1.2f, 0)
                + carver.Block(0.7f, 1.6f, 0.6f, 0.14f).Move(0, 1.7f, -1.7f)
                + carver.Block(3, 0.4f, 0.5f, 0.1f).Move(0, 3.1f, -1.55f)
                + carver.Block(0.5f, 1.4f, 0.9f, 0.12f).Move(1.9f, 1.6f, 0).Twice()
            ).Paint((_, normal, _) => carver.Tint(normal.Y > 0.8f ? Palette.Moss : stone, 0.06f)),
            0,
            0,
            0,
            0.8f
        );
        // The stone is moved back by 0.8 and is 3.2 deep, so its face lies at -0.8. Eyes and mouth
        // sit at -0.85 to show in front of it; when the head moves, they have to move too.
        piece.Add(carver.Block(0.7f, 0.3f, 0.1f, 0).Move(0.8f, 2.7f, 0).Paint(Palette.Magic).Glow().Twice(), 0, 0, -0.85f);
        piece.Add(carver.Block(1.1f, 0.5f, 0.2f, 0).Paint("3A4A52"), 0, 1, -0.85f);
        // The stream leaves the mouth at -0.8, widens on its way and ends below the water at z -2,
        // where the ring of foam lies.
        piece.Add(
            carver
                .Tube([new(0, 1.2f, -0.8f), new(0, 1, -1.5f), new(0, 0.3f, -1.9f), new(0, -0.3f, -2)], t => 0.34f + 0.1f * t, 6)
                .Paint(Color.Hex("D8FFFA"))
                .Glow(0.4f)
        );
        piece.Foam(Waters.Ring(carver, 1.1f).Move(0, 0, -2));
        piece.Add(carver.Leaves(3, 1.1f, 2.6f, 4, Color.Hex("3F7A24"), Color.Hex("8FC22F")), 0, 3.8f, 0.8f);
    }

    /// <summary>Small lights that somebody has sent down the river.</summary>
    static void FloatingLights(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] papers = ["F2902A", "EE5A8A", "F0B43A", "2EB8A8"];
        for (int i = 0; i < 16; i++)
        {
            // Sixteen lights from z -4.6 to 4.4. Only the sideways place is random, so they drift
            // in a loose line and never pile up lengthwise.
            float x = carver.Between(-2.9f, 2.9f),
                z = -4.6f + i * 0.6f;
            piece.Add(
                carver.Prism(7, 0.42f, 0.1f, cut: 0).Paint("5A9A4A")
                    + carver.Block(0.42f, 0.55f, 0.42f, 0.04f).Move(0, 0.08f, 0).PaintLantern(Color.Hex(papers[i % papers.Length]))
                    + carver.Block(0.48f, 0.08f, 0.48f, 0).Move(0, 0.6f, 0).Paint(Palette.Wood),
                x,
                0.03f,
                z,
                carver.Between(0f, 90)
            );
            // Lights 1, 5, 9 and 13 get a halo, which keeps their number small. As there are four
            // papers too, each of these has the colour at index 1; another number of papers would
            // mix them.
            if (i % 4 == 1)
                piece.Halo(new(x, 0.5f, z - 0.4f), 1.2f, papers[i % papers.Length]);
        }
    }

    /// <summary>An old man fishes from a needle of rock; how he came there is his secret.</summary>
    static void Angler(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The needle narrows to 1 above the water, widens again and ends at 3.7. The man is set at
        // 3.65, slightly sunk in, so that his feet don't hover.
        piece.AddInWater(
            carver
                .Revolve(7, (1.5f, -1.5f), (1, 1.4f), (1.2f, 3), (0.9f, 3.7f))
                .Paint((_, normal, _) => carver.Tint(normal.Y > 0.7f ? "8FA85A" : "66788A", 0.07f)),
            0,
            0,
            0,
            0.5f
        );
        piece.Add(Folk.Person(carver, "6A5A8A", "E8CC8A", 0.62f).Scale(1.3f), 0, 3.65f, 0.3f);
        // The tip of the rod at (0.6, 5.9, -2.9) is also the upper end of the line, and the fish
        // hangs on that line at z -3. The three are placed separately, so a change to the rod must
        // be carried over to the others.
        piece.Add(
            carver.Tube([new(0.2f, 4.5f, 0), new(0.5f, 5.7f, -1.4f), new(0.6f, 5.9f, -2.9f)], t => 0.05f - 0.035f * t, 4).Paint("B8A04A")
        );
        piece.Add(carver.Limb(new(0.6f, 5.9f, -2.9f), new(0.6f, 0, -3), 0.012f, 0.012f, 3).Paint("FFFFFF"));
        var fish =
            carver.Ball(0.3f, 0.7f, 0.16f, 0, 0.03f).Paint("FFB02E")
            + carver.Block(0.3f, 0.2f, 0.05f, 0).Move(0, -0.15f, 0).Paint("FF8A2E");
        // A period of 0.7 against the 5 of the slow sights makes the fish wriggle.
        piece.Moving("Fish", 0.7f).Swing("Fish", fish, new(0.6f, 0.5f, -3), new(0, 30, 26));
        piece.Add(carver.Leaves(1.6f, 1, 1.4f, 3, Color.Hex("1F5230"), Color.Hex("6FA83A")), -0.7f, 3.6f, 1);
    }

    /// <summary>What is left of a bridge across the river.</summary>
    static void BrokenArch(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Each stone is first lifted by the radius and then turned about the origin, which puts it
        // on the arc and tilts it to fit. Turning first would only tilt it. The tint is drawn anew
        // with each call, so no two stones need look alike.
        Shape Stone(float turn, float radius) =>
            carver.Block(1.2f, 0.95f, 2, 0.1f).Move(0, radius, 0).Turn(0, 0, turn).Paint(carver.Tint("9A9C92", 0.08f));
        // The stones stand at -80, -59 and so on up to 46 degrees, with 0 at the crown. A full
        // arch would go on to about 80, so the missing part is the gap. At a radius of 2.6 a step
        // of 21 degrees is about 0.95, less than the stone's width of 1.2, and the joints stay
        // closed.
        for (int i = 0; i < 7; i++)
            piece.Add(Stone(-80 + i * 21, 2.6f), 0, 0.3f, 0.5f);
        piece.AddInWater(carver.Slab(1.7f, 5.8f, 2.3f, 0.14f).Paint(carver.Tint("8A8C84")), 0, 2.5f, -2, 0.5f);
        // The broken pier ends at 1.5, far below the 3.8 of the whole one, and Cut slants its top.
        piece.AddInWater(
            carver.Slab(1.5f, 3, 2.1f, 0.14f).Cut(new(0, 2.6f, 0), new(0.4f, 1, 0.2f)).Paint(carver.Tint("8A8C84")),
            0,
            -2.5f,
            -1.5f,
            0.5f
        );
        piece.Add(carver.Leaves(2.2f, 1.1f, 2.2f, 4, Color.Hex("3F7A24"), Color.Hex("8FC22F")), 2.2f, 3.6f, 0.5f);
        for (int i = 0; i < 3; i++)
            piece.Add(carver.Ball(0.35f, 1.2f, 0.25f).Paint(carver.Tint("6FA82E")).Sway(0.06f), -0.4f + i * 0.9f, 2.1f - i * 0.25f, -0.6f);
    }

    /// <summary>Rowers in a long boat with a dragon's head; they will win, they say.</summary>
    static void DragonBoat(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] shirts = ["FFC733", "2FA8A0"];
        // The hull is flattened to 0.7 of its height before it is painted, so the paint rule sees
        // the final faces: those looking up become deck, the sides get bands that change every
        // 0.71 along z. Head, tail and rowers are joined to it and rock with it. Rowers alternate
        // from side to side and shirts alternate with them, so each side has its own colour.
        var boat =
            carver
                .Limb(new(0, 0.2f, -3.4f), new(0, 0.2f, 3.2f), 0.62f, 0.5f, 8)
                .Scale(1, 0.7f, 1)
                .Paint(
                    (middle, normal, _) =>
                        Color.Hex(
                            normal.Y > 0.5f ? "C8904A"
                            : (int)MathF.Floor(middle.Z * 1.4f + 20) % 2 == 0 ? "1E8A7A"
                            : "2FA86A"
                        )
                )
            + carver.Tube([new(0, 0.3f, -3.2f), new(0, 1.1f, -3.9f), new(0, 1.7f, -3.7f)], t => 0.32f - 0.06f * t, 6).Paint("2FA86A")
            + carver.Block(0.6f, 0.5f, 0.9f, 0.1f).Move(0, 1.5f, -4).Paint("2FA86A")
            + carver.Ball(0.22f, 0.22f, 0.2f, 0, 0).Move(0.22f, 1.9f, -4.1f).Paint("FFF4E4").Twice()
            + carver
                .Tube([new(0.15f, 1.9f, -3.7f), new(0.35f, 2.3f, -3.5f), new(0.3f, 2.5f, -3.2f)], t => 0.08f - 0.07f * t, 4)
                .Paint("FFC733")
                .Twice()
            + carver.Tube([new(0, 0.3f, 3), new(0, 0.9f, 3.7f), new(0, 1.5f, 3.8f)], t => 0.24f - 0.18f * t, 5).Paint("FFC733")
            + Shape.Join(
                Enumerable
                    .Range(0, 6)
                    .Select(i => Folk.Person(carver, shirts[i % 2], "3A2A24", 0).Move(i % 2 * 0.5f - 0.25f, 0.35f, -2.4f + i * 0.9f))
            );
        piece.Moving("Boat", 1.6f).Swing("Boat", boat, new(0, 0.1f, 0), new(2, 0, 2.5f));
        // Oars move apart from the boat, in one motion for each side, so the side is part of the
        // name. Their period of 1.6 is the same as the boat's, which keeps stroke and rocking in
        // step.
        for (int side = -1; side < 2; side += 2)
        {
            var oars = Shape
                .Join(
                    Enumerable
                        .Range(0, 3)
                        .Select(i =>
                            (
                                carver.Limb(new(0, 0.4f, 0), new(1.5f, -0.9f, 0), 0.04f, 0.04f, 4)
                                + carver.Block(0.4f, 0.08f, 0.3f, 0).Move(1.5f, -0.95f, 0)
                            ).Move(0, 0, i * 1.7f - 1.7f)
                        )
                )
                .Paint("E8C88A");
            // At rest the blades lie 0.05 under the water. The stroke starts lifted and forward,
            // dips by 0.5, pulls back until 1.1 and rises again to the first pose. Mirror turns
            // the oars to the other side, and the sign of the tilt has to change with it.
            piece
                .Moving("Oars" + side, 1.6f)
                .Add(
                    "Oars",
                    side > 0 ? oars : oars.Mirror(),
                    new(side * 0.45f, 0.9f, 0),
                    null,
                    new(0, new(0, 0.3f, -0.35f), new(0, 0, side * 14)),
                    new(0.5f, new(0, 0, -0.35f)),
                    new(1.1f, new(0, 0, 0.5f)),
                    new(1.6f, new(0, 0.3f, -0.35f), new(0, 0, side * 14))
                );
        }
    }

    /// <summary>Otters slide down a wet rock.</summary>
    static void Otters(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.AddInWater(
            carver.Rock(4.2f, 2.9f, 4.4f, 9).Paint((_, normal, _) => carver.Tint(normal.Y > 0.5f ? "9AA8A0" : "66727A", 0.06f)),
            0,
            0,
            -0.8f,
            0.8f
        );
        // They sit upright, with a pale chest: lying, they would look like something else from the road.
        Shape Otter() =>
            carver
                .Revolve(8, (0.36f, 0), (0.42f, 0.25f), (0.3f, 0.8f), (0.2f, 1.1f))
                .Paint((_, normal, _) => carver.Tint(normal.Z < -0.6f ? "F4E2C8" : "7C7F8E", 0.04f))
            + carver.Ball(0.66f, 0.56f, 0.6f, 1, 0.02f).Move(0, 0.98f, -0.04f).Paint("8A8D9C")
            + carver.Ball(0.42f, 0.27f, 0.26f, 1, 0).Move(0, 1.03f, -0.31f).Paint("F4E2C8")
            + carver.Block(0.13f, 0.09f, 0.07f, 0).Move(0, 1.2f, -0.44f).Paint("2A2430")
            + (
                carver.Block(0.09f, 0.12f, 0.05f, 0).Move(0.17f, 1.28f, -0.33f).Paint("2A2430")
                + carver.Ball(0.16f, 0.16f, 0.1f, 0, 0).Move(0.28f, 1.38f, 0.02f).Paint("5E6172")
                + carver.Limb(new(0.28f, 0.78f, -0.1f), new(0.14f, 0.5f, -0.42f), 0.1f, 0.08f, 5).Paint("5E6172")
                + carver.Block(0.22f, 0.1f, 0.36f, 0.02f).Move(0.22f, 0, -0.4f).Paint("5E6172")
            ).Twice()
            + carver
                .Tube([new(0, 0.14f, 0.3f), new(0.1f, 0.1f, 0.8f), new(0.35f, 0.12f, 1.15f)], t => 0.17f - 0.11f * t, 5)
                .Paint("5E6172");
        // Every call of Otter builds a new figure with its own tints. Both sitting ones start at
        // height 2, below the top of the rock, which is 2.9 high, so that they rest in it.
        piece.Add(Otter().Scale(1.5f), 1.1f, 2, -0.6f, 24);
        piece.Add(Otter(), 0.2f, 2, 0.3f, -20);
        // The otter sits until 1, slides down the front and is 2 below the water at 2.2. From
        // there it goes back at that depth and rises during the last 0.3 at the place of the rock,
        // which covers much of the way, to sit again as in the first key.
        piece
            .Moving("Otter", 4)
            .Add(
                "Slides",
                Otter().Scale(1.4f),
                new(-0.8f, 2, -1.2f),
                null,
                new(0),
                new(1, default),
                new(1.5f, new(0, 0, -1.5f), new(-15, 0, 0)),
                new(1.9f, new(0, -1.4f, -2.5f), new(25, 0, 0)),
                new(2.2f, new(0, -4, -2.8f), new(25, 0, 0)),
                new(3.7f, new(0, -4, 0)),
                new(4)
            );
    }

    /// <summary>Something long lives in the gorge. Most who tell of it are not believed.</summary>
    static void Serpent(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color dark = Color.Hex("1E7A8A"),
            light = Color.Hex("5AE0C8");
        // Half a ring whose two ends lie 0.4 below the water, so each loop seems to be part of one
        // long body. The fins use the same angles as the body but leave out both ends. They start
        // at most 0.3 of the size above the body's middle line, less than its thickness value of
        // 0.34, and so stay rooted in it.
        Shape Loop(float size) =>
            carver
                .Tube(
                    [
                        .. Enumerable
                            .Range(0, 8)
                            .Select(i => i / 7f * MathF.PI)
                            .Select(a => new Vector3(0, MathF.Sin(a) * size * 1.2f - 0.4f, -MathF.Cos(a) * size)),
                    ],
                    t => size * 0.34f,
                    7
                )
                .Paint(dark, light)
            + Shape
                .Join(
                    Enumerable
                        .Range(1, 6)
                        .Select(i => i / 7f * MathF.PI)
                        .Select(a =>
                            carver
                                .Revolve(4, (size * 0.14f, 0), (0.01f, size * 0.5f))
                                .Move(0, MathF.Sin(a) * size * 1.5f - 0.4f, -MathF.Cos(a) * size)
                        )
                )
                .Paint("FFC733");
        for (int i = 0; i < 3; i++)
        {
            // The loops shrink towards the tail: 1.35, 1.07 and 0.79. Each lags 0.7 radians, about
            // a ninth of a wave, behind the one before, so the movement runs along the body. The
            // delay is declared inside the loop because the function given to Add captures it, and
            // each loop needs its own.
            float late = i * 0.7f,
                size = 1.35f - i * 0.28f;
            piece
                .Moving("Loop" + i, 5)
                .Add("Loop", Loop(size), new(0.5f * MathF.Sin(i * 2f), 0, -0.9f + i * 2.1f), t =>
                    new(t, new(0, 0.35f * MathF.Sin(t * MathF.Tau - late), 0))
                );
        }
        // The neck begins 1.5 below the water, so its lower end stays hidden while the head sways.
        // Its period is 5 like that of the loops, which keeps the whole animal in one rhythm.
        var head =
            carver
                .Tube([new(0, -1.5f, 0.5f), new(0, 1.5f, 0.3f), new(0, 3.2f, 0), new(0, 3.9f, -0.6f)], t => 0.5f - 0.1f * t, 7)
                .Paint(dark, light)
            + carver.Block(1, 0.75f, 1.5f, 0.18f).Move(0, 3.6f, -1.1f).Paint(light)
            + carver.Ball(0.32f, 0.32f, 0.3f, 0, 0).Move(0.38f, 4.15f, -1.2f).Paint("FFF0A0").Glow().Twice()
            + carver
                .Tube([new(0.3f, 4.2f, -0.6f), new(0.55f, 4.9f, 0), new(0.5f, 5.2f, 0.5f)], t => 0.12f - 0.1f * t, 4)
                .Paint("FFC733")
                .Twice();
        piece.Moving("Head", 5).Swing("Head", head, new(0, 0, -3), new(5, 28, 0));
    }

    /// <summary>Lamps on lines between tall poles.</summary>
    static void LampLines(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int row = 0; row < 2; row++)
        {
            // Two rows, at z 3 and 9. The poles go down to -4.8, under the river at -3.4, and up
            // to 6.7, just above the line that is tied at 6.5.
            float z = 3 + row * 6;
            foreach (int side in (int[])[-1, 1])
                piece.Add(carver.Prism(5, 0.12f, 11.5f, 0.08f).Paint("7A4C2C"), side * 3.4f, -4.8f, z);
            // Returns a function that gives the point on the line for a share from 0 to 1. The
            // lamps take 0.1, 0.3, 0.5, 0.7 and 0.9 and hang 0.75 below it, so they follow the
            // line when its height or sag changes.
            var on = Ruins.Line(piece, 3.4f, 6.5f, 0.6f, z, "E6CF9A");
            for (int i = 0; i < 5; i++)
                piece.Add(
                    carver.Ball(0.5f, 0.62f, 0.5f, 0, 0).PaintLantern(Color.Hex(i % 2 == 0 ? "F47A2A" : "F4B83A")),
                    on((i + 0.5f) / 5).X,
                    on((i + 0.5f) / 5).Y - 0.75f,
                    z
                );
        }
    }

    /// <summary>High over the way somebody carries his bundle across a bridge of ropes.</summary>
    static void RopeBridge(PieceMaker piece)
    {
        var carver = piece.Carver;
        const float z = 6;
        // The curve that planks and hand ropes share: 6.2 in the middle, which is the least room
        // over the road, and about 7.17 at 4.4, near the tops of the rocks at 7.2.
        Vector3 On(float x) => new(x, 6.2f + 0.05f * x * x, z);
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(
                carver
                    .Revolve(7, (1.3f, -5), (0.95f, 2), (1.15f, 7.2f))
                    .Paint((_, normal, _) => carver.Tint(normal.Y > 0.7f ? "8FB04A" : "5A6E80", 0.06f)),
                side * 4.9f,
                0,
                z
            );
            foreach (float aside in (float[])[-0.45f, 0.45f])
                piece.Add(carver.Prism(5, 0.1f, 1.2f, 0.04f).Paint("8A5C38"), side * 4.4f, 7, z + aside);
        }
        // Seven points from -4.4 to 4.4, each 0.85 above the curve. The ropes end at about 8,
        // within the posts, which reach from 7 to 8.2 at the same x.
        foreach (float aside in (float[])[-0.45f, 0.45f])
            piece.Add(
                carver
                    .Tube([.. Enumerable.Range(0, 7).Select(i => On((i / 3f - 1) * 4.4f) + new Vector3(0, 0.85f, aside))], _ => 0.035f, 3)
                    .Paint("E6CF9A")
            );
        // Seventeen planks from -4 to 4; the limit of 4.1 lets the last one in.
        for (float x = -4; x < 4.1f; x += 0.5f)
            piece.Add(carver.Block(0.38f, 0.07f, 1, 0).Paint(carver.Tint("BE8A55")), x, On(x).Y, z);
        var walker =
            Folk.Person(carver, "E8902C", "F2D08A", 0.46f).Turn(90) + carver.Ball(0.7f, 0.6f, 0.7f).Move(0.35f, 0.6f, 0).Paint("8A6A48");
        // The heights in the keys are the curve of On worked out by hand and rounded: 0.05 times
        // 3.6 squared is 0.65, written as 0.6. They don't follow by themselves, so a change to the
        // curve needs new keys, or the walker floats or sinks. The resting height of 6.28 is the
        // lowest point plus the thickness of a plank.
        piece
            .Moving("Walker", 8)
            .Add(
                "Walker",
                walker,
                new(0, 6.28f, z),
                null,
                new(0, new(3.6f, 0.6f, 0)),
                new(2, new(1.6f, 0.1f, 0)),
                new(4, new(-0.4f, 0, 0)),
                new(6, new(-2.2f, 0.2f, 0)),
                new(8, new(-3.6f, 0.6f, 0))
            );
    }
}
