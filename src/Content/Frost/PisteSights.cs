/*
 * Registers the scenes beside and above the snow slope, and holds the code that builds them. Add
 * gives the zone a name, a kind of room and a building method for each scene, and builds nothing
 * itself. A building method gets a PieceMaker, shapes things with its Carver, hands over what
 * stands still through piece.Add and what moves through piece.Moving. Poses written as functions
 * of t end where they began when t has gone from 0 to 1, and poses written as keys have equal
 * ends, so the motions can repeat without a jump. The scenes share the colors and a few helpers,
 * but no changing state.
 */
namespace Content;

/// <summary>All that one remembers of the long slope: whoever has boards or skis is here.</summary>
static class PisteSights
{
    /// <summary>
    /// Scenes pick from these by index, so the order decides who wears what. SunDeck reads up to
    /// index 5, and Cheers and TallSnowmen wrap at a literal 6: a shorter list would throw, and a
    /// longer one would leave its new colors out of those two.
    /// </summary>
    static readonly string[] _colors = ["FFC733", "5AC0F0", "F27BA8", "FF8A3A", "8A5AD0", "2F7FE0"];

    /// <summary>
    /// The methods are passed on, not called. Where a builder needs more than the piece, a static
    /// lambda fills in the rest; that is how Lift serves both an ordinary scene and a rare one,
    /// with only the guests exchanged.
    /// </summary>
    public static void Add(ZoneMaker zone)
    {
        zone.Sight("SkiSchool", RoomKind.Ground, SkiSchool, turn: 12)
            .Sight("HeadFirst", RoomKind.Ground, HeadFirst, turn: 10)
            .Sight("SunDeck", RoomKind.Ground, SunDeck, turn: 8)
            .Sight("LongJump", RoomKind.Ground, LongJump)
            .Sight("Cheers", RoomKind.Ground, Cheers, turn: 15)
            .Sight("Winners", RoomKind.Ground, Winners, turn: 20)
            .Sight("HatHouse", RoomKind.Ground, HatHouse, turn: 25)
            .Sight("Igloo", RoomKind.Ground, Igloo, turn: 25)
            .Sight("Rescuer", RoomKind.Ground, Rescuer, turn: 20)
            .Sight("HareRace", RoomKind.Ground, HareRace, turn: 12);
        zone.Sight("ChairLift", RoomKind.Air, static piece => Lift(piece, Guests))
            .Sight("Glider", RoomKind.Air, HighAir.Glider, turn: 10)
            .Sight("Cabin", RoomKind.Air, Cabin, turn: 10)
            .Sight("Pennants", RoomKind.Across, static piece => Ruins.Flags(piece, 6, 6.1f))
            .Sight("TallSnowmen", RoomKind.Across, TallSnowmen);
        zone.Sight("BeastOnSkis", RoomKind.Ground, BeastOnSkis, turn: 15, rare: true)
            .Sight("BeastOnLift", RoomKind.Air, static piece => Lift(piece, HeavyGuest), rare: true)
            .Sight("GiantBall", RoomKind.Ground, GiantBall, rare: true);
    }

    /// <summary>
    /// The ski is laid at x = 0.2 and Twice makes the pair. Its tip rises at the end with the
    /// lowest z, so whoever wears it faces towards -z, and callers must build their skiers that way
    /// round. The squeeze to 0.7 flattens the round tube and lowers the tip from 0.28 to about 0.2.
    /// </summary>
    static Shape Skis(Carver carver, string color) =>
        carver
            .Tube([new(0.2f, 0.04f, 1), new(0.2f, 0.04f, -0.9f), new(0.2f, 0.28f, -1.35f)], _ => 0.075f, 4)
            .Scale(1, 0.7f, 1)
            .Paint(color)
            .Twice();

    /// <summary>A bird on skis teaches little ones the first bend.</summary>
    static void SkiSchool(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The bird is lifted by 0.08 to stand on the skis, not in them. The skis take the color
        // after the bird's, so i may be 4 at most; the teacher uses 0 and the pupils 1 to 3.
        Shape Skier(int i) => Fauna.Penguin(carver, _colors[i]).Move(0, 0.08f, 0) + Skis(carver, _colors[i + 1]);
        piece.Add(Skier(0).Scale(2.6f), 1.6f, 0, -0.4f, 40);
        piece.Add(
            carver.Prism(5, 0.05f, 2.6f, cut: 0).Paint("4A3440") + carver.Slab(1.3f, 0.8f, 0.08f, 0.02f).Move(0, 1.9f, 0).Paint("FFC733"),
            2.9f,
            0,
            1.4f
        );
        var mover = piece.Moving("School", 2.4f);
        // The three follow each other through the same bend, 0.12 of a round apart. Sine and
        // cosine keep the body true to the path: in the middle of the bend x changes fastest, and
        // the skier is turned by 30 and upright; a quarter round later x is 0.5, the turn is 0 and
        // the lean is at its full 14.
        for (int i = 0; i < 3; i++)
            mover.Add($"Pupil{i}", Skier(i + 1).Scale(1.65f), new(-1.4f, 0.05f, -1.6f + i * 1.7f), t =>
                new(
                    t,
                    new(0.5f * MathF.Sin((t + i * 0.12f) * MathF.Tau), 0, 0),
                    new(0, -30 * MathF.Cos((t + i * 0.12f) * MathF.Tau), 14 * MathF.Sin((t + i * 0.12f) * MathF.Tau))
                )
            );
    }

    /// <summary>Somebody went too far, and waits in a heap of snow for help, his skis in the air.</summary>
    static void HeadFirst(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(Winterers.Ball(carver, 4.2f, -1.9f).Scale(1, 0.9f, 1), 0, 0, 0.3f);
        // This collar reaches from 1.4 to 2.5 and so surrounds the hinges of the legs at 2.35.
        // Move one and the other must follow, or the joints come into view.
        piece.Add(carver.Revolve(7, (0.55f, -0.3f), (0.62f, 0.5f), (0.5f, 0.8f)).Paint("FF8A3A"), 0, 1.7f, 0);
        var mover = piece.Moving("Legs", 1.3f);
        // Each leg is built upwards from its own origin, which is the point it swings about. The
        // swing has the sign of the side, so that the legs kick against each other and not
        // together.
        foreach (int side in (int[])[-1, 1])
            mover.Swing(
                side < 0 ? "Left" : "Right",
                carver.Limb(default, new(0, 1.4f, 0), 0.24f, 0.2f, 6).Paint("2F7FE0")
                    + carver.Block(0.4f, 0.35f, 0.7f, 0.06f).Move(0, 1.35f, -0.15f).Paint("3A3444")
                    + carver.Slab(0.34f, 0.09f, 3.4f, 0.03f).Move(0, 1.7f, -0.2f).Paint("FFC733"),
                new(side * 0.3f, 2.35f, 0),
                new(side * 20, 0, side * 7)
            );
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Prism(5, 0.06f, 1.9f, cut: 0).Paint("E8E8F4")
                    + carver.Prism(7, 0.26f, 0.06f, cut: 0).Move(0, 0.3f, 0).Paint("2FA8A0"),
                side * 2.1f,
                0,
                -1.4f,
                side * 20
            );
        piece.Add(Fauna.Penguin(carver, "F27BA8").Scale(1.2f), -1.9f, 0, -2.6f, 140);
    }

    /// <summary>A hut where one takes the sun in deck chairs.</summary>
    static void SunDeck(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(carver.Slab(6, 0.35f, 2.8f, 0.05f).Paint(carver.Tint("C4935C")), 0, 0, -1.4f);
        // Five beams, 0.5 high but only 0.48 apart, overlap and leave no slits. Their top is at 4
        // * 0.48 + 0.5 = 2.42, and the roof starts at 2.35, a little way into the last beam.
        var walls = Shape.Join(
            Enumerable.Range(0, 5).Select(i => carver.Slab(4.6f, 0.5f, 3, 0.1f).Paint(carver.Tint("9A5E3A", 0.1f)).Move(0, i * 0.48f, 0))
        );
        piece.Add(
            walls
                + Snow.On(carver.Roof(5, 1.9f, 5.6f, 0.35f).Turn(90).Paint("6A4238"), carver, 0.3f).Move(0, 2.35f, 0)
                + carver.Slab(0.8f, 1.6f, 0.1f, 0.02f).Move(0.2f, 0.3f, -1.55f).Paint("4A2F2A")
                + (carver.Slab(0.85f, 0.7f, 0.1f, 0).Move(-1.3f, 1, -1.55f) + carver.Slab(0.85f, 0.7f, 0.1f, 0).Move(1.5f, 1, -1.55f))
                    .Paint("FFC15A")
                    .Glow(0.75f)
                + carver.Slab(0.6f, 1.8f, 0.6f, 0.04f).Move(1.4f, 2.9f, 0.6f).Paint(carver.Tint("7C88A6")),
            0,
            0,
            1.1f
        );
        // The chairs stand at x = -1.9, -0.2 and 1.5, and at y = 0.35, the thickness of the deck.
        // Chairs take colors 0 to 2 and the first color of the guests is 3 to 5; their second is
        // (i + 1) % 3, thus 1, 2 and 0, which is never that of their own chair.
        for (int i = 0; i < 3; i++)
        {
            float x = (i - 1) * 1.7f - 0.2f;
            piece.Add(
                carver.Slab(0.9f, 0.1f, 1.5f, 0.02f).Turn(0, -24).Move(0, 0.3f, 0).Paint(_colors[i])
                    + carver.Limb(new(0.4f, 0, 0.4f), new(0.4f, 0.85f, 0.75f), 0.05f, 0.05f, 3).Paint("E8D4A0").Twice()
                    + Folk.Person(carver, _colors[i + 3], _colors[(i + 1) % 3], 0).Turn(0, 52).Move(0, 0.45f, -0.4f),
                x,
                0.35f,
                -1.7f
            );
        }
        Winterers.Steam(piece, new(1.4f, 5, 2.2f), 0.6f, 1.6f);
    }

    /// <summary>Birds leap from a ramp, one like the other.</summary>
    static void LongJump(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The outline is drawn in x and y, and the turn by 90 lays it along z, so that x = -3.4,
        // the high end, comes to z = 3.4. Even the steepest part of the run, at 45 degrees, has a
        // normal.Y of about 0.7 and is painted white; the upright sides get the blue.
        piece.Add(
            carver
                .Extrude(2.2f, 0, new(-3.4f, 0), new(-3.4f, 2.9f), new(-2, 1.5f), new(-0.9f, 1.1f), new(0, 1.3f), new(0, 0))
                .Turn(90)
                .Paint((_, normal, _) => carver.Tint(normal.Y > 0.3f ? Color.White : Color.Hex("9AB8E8"), 0.03f)),
            0.2f,
            0,
            0
        );
        foreach (int side in (int[])[-1, 1])
            piece.Add(carver.Limb(new(0, 1.7f, 0), new(0, 3.2f, 3.4f), 0.07f, 0.07f, 4).Paint("2F7FE0"), 0.2f + side * 1.15f, 0, 0);
        var bird = Fauna.Penguin(carver, "FFC733").Scale(1.25f) + Skis(carver, "FF8A3A").Scale(1.2f);
        // The keys must keep to the outline of the ramp: at z = 1.9 the snow is about 1.46 high
        // and the bird at 1.6, at z = 0.8 it is 1.12 and the bird at 1.2. After the landing the
        // bird is shrunk to 0.04, and between 2.1 and 2.2 it is carried back to the top unseen.
        // The turn ends at 360 and not at 0, which looks the same but does not spin the bird
        // backwards. The last key is at 2.6, the length of the whole motion.
        piece
            .Moving("Jump", 2.6f)
            .Add(
                "Bird",
                bird,
                new(0.2f, 0, 0),
                null,
                new(0, new(0, 2.2f, 2.6f), new(-30, 0, 0)),
                new(0.5f, new(0, 1.6f, 1.9f), new(-30, 0, 0)),
                new(0.75f, new(0, 1.2f, 0.8f), new(-4, 0, 0)),
                new(0.95f, new(0, 1.5f, -0.2f), new(14, 0, 0)),
                new(1.3f, new(0, 2.2f, -1.6f), new(0, 160, 0)),
                new(1.65f, new(0, 1.5f, -2), new(-14, 360, 0)),
                new(1.9f, new(0, 0.1f, -2.4f), new(0, 360, 0)),
                new(2.1f, new(0, 0.05f, -2.6f), new(0, 360, 0), 0.04f),
                new(2.2f, new(0, 2.2f, 2.6f), new(-10, 360, 0), 0.04f),
                new(2.6f, new(0, 2.2f, 2.6f), new(-30, 360, 0))
            );
        for (int i = 0; i < 2; i++)
            piece.Add(Fauna.Penguin(carver, _colors[i + 1]).Scale(1.15f), -2, 0, -1.5f - i * 1.3f, -70);
    }

    /// <summary>A crowd behind a rope cheers whoever comes by.</summary>
    static void Cheers(PieceMaker piece)
    {
        var carver = piece.Carver;
        var mover = piece.Moving("Crowd", 0.9f);
        // The crowd is two shapes and not ten, since those of one half hop together. One half is
        // at the top, 0.35 up, when the other is on the ground, and they change places at 0.45,
        // the middle of the 0.9.
        for (int half = 0; half < 2; half++)
        {
            var crowd = Shape.Join(
                Enumerable
                    .Range(0, 5)
                    .Select(i =>
                    {
                        // One half gets the even colors and the other the odd ones, so no coat of
                        // one half is found in the other.
                        string coat = _colors[(i * 2 + half) % 6];
                        // The halves interlock: the first has rows 0, 1, 0, 1, 0 and the second 1,
                        // 0, 1, 0, 1. Whoever is in row 1 stands 0.45 higher and 1.3 further back,
                        // which is where the step of snow added below lies; it is 0.5 high, so the
                        // feet sink in slightly.
                        int row = (i + half) % 2;
                        return (
                            Folk.Person(carver, coat, _colors[(i + half + 3) % 6], 0)
                            + carver.Limb(new(0.15f, 0.7f, 0), new(0.5f, 1.35f, -0.05f), 0.08f, 0.07f, 3).Paint(coat).Twice()
                        )
                            .Scale(1.35f)
                            .Move((i - 2) * 1.25f + half * 0.5f, row * 0.45f, row * 1.3f);
                    })
            );
            mover.Add(
                $"Half{half}",
                crowd,
                new(0, 0, 0.2f),
                null,
                new(0, new(0, half * 0.35f, 0)),
                new(0.45f, new(0, (1 - half) * 0.35f, 0)),
                new(0.9f, new(0, half * 0.35f, 0))
            );
        }
        piece.Add(carver.Slab(6.4f, 0.5f, 1.3f, 0.08f).Paint(Snow.Shade), 0, 0, 1.6f);
        // Posts at x = -3, -1, 1 and 3. The band that follows is 6.2 long and thus reaches just
        // past the outer ones, and its upper edge at 0.95 stays under their tops at 1.
        for (int i = 0; i < 4; i++)
            piece.Add(carver.Prism(5, 0.09f, 1, cut: 0).Paint("2F7FE0"), (i - 1.5f) * 2, 0, -1);
        piece.Add(carver.Block(6.2f, 0.3f, 0.06f, 0).Paint("FFC733"), 0, 0.65f, -1);
        // The cloth is moved before it gets its sway, so X counts from the pole: almost nothing
        // moves at the near edge, 0.05 away, and about 0.17 at the far edge, 1.45 away. The pole
        // is joined on outside that call and stays still. With -side both cloths hang inwards.
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Prism(5, 0.07f, 3.9f, cut: 0).Paint("4A3440")
                    + carver
                        .Slab(1.4f, 0.9f, 0.05f, 0)
                        .Move(-side * 0.75f, 2.9f, 0)
                        .Paint(side < 0 ? "2FA8A0" : "F27BA8")
                        .Sway(p => 0.12f * MathF.Abs(p.X)),
                side * 3,
                0,
                2.6f
            );
    }

    /// <summary>Three snowmen on a podium; the first has a golden cup.</summary>
    static void Winners(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The blocks are 1.8 wide and 1.9 apart, which leaves a narrow gap that their caps of
        // snow, 1.9 wide, just close. The height is used twice, for the block and for the snowman
        // on it, so the two cannot drift apart.
        foreach (var (x, height, scarf) in ((float, float, string)[])[(0, 1.5f, "FFC733"), (-1.9f, 1, "8A5AD0"), (1.9f, 0.65f, "F27BA8")])
        {
            piece.Add(
                carver.Slab(1.8f, height, 1.8f, 0.06f).Paint(carver.Tint("2F7FE0"))
                    + carver.Slab(1.9f, 0.16f, 1.9f, 0.05f).Move(0, height - 0.1f, 0).Paint(Snow.White),
                x,
                0,
                0
            );
            piece.Add(
                Winterers.Ball(carver, 1.4f, -0.1f)
                    + Winterers.Ball(carver, 1, 0.95f)
                    + carver.Prism(8, 0.44f, 0.2f, cut: 0).Move(0, 0.95f, 0).Paint(scarf)
                    + carver.Revolve(5, (0.08f, 0), (0.01f, 0.45f)).Turn(0, -90).Move(0, 1.4f, -0.45f).Paint("FF8A35")
                    + carver.Block(0.11f, 0.11f, 0.08f, 0).Move(0.18f, 1.55f, -0.46f).Paint("2A2434").Twice()
                    + carver.Prism(8, 0.32f, 0.42f, 0.26f, 0).Move(0, 1.82f, 0).Paint(scarf),
                x,
                height,
                0
            );
        }
        var cup =
            carver.Revolve(8, (0.3f, 0), (0.1f, 0.12f), (0.1f, 0.4f), (0.42f, 0.7f), (0.5f, 1.2f)).Paint(Palette.Gold).Glow(0.25f)
            + carver.Tube([new(0.45f, 1.1f, 0), new(0.8f, 0.95f, 0), new(0.4f, 0.65f, 0)], _ => 0.06f, 4).Paint(Palette.Gold).Twice();
        // The winner's hat ends at 1.5 + 1.82 + 0.42 = 3.74, and the cup swings about its foot
        // just above that. This height does not follow the podium: whoever changes the first block
        // must change 3.85 too.
        piece.Moving("Cup", 2).Swing("Cup", cup, new(0, 3.85f, -0.2f), new(0, 0, 12));
    }

    /// <summary>Somebody lives in a woollen hat.</summary>
    static void HatHouse(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The color goes by the height of the middle of each face. Halfway between the rings lie
        // 1.5, 2.75, 3.95 and 4.65, so only the second band is yellow; moving a ring can move a
        // band over a limit. The brim is 14 blocks, each pushed out first and turned about the
        // middle afterwards. Each has 1.1 of the circle to fill and is 1.2 wide, so they overlap.
        piece.Add(
            carver
                .Revolve(14, (2.5f, 0.9f), (2.4f, 2.1f), (1.9f, 3.4f), (0.9f, 4.5f), (0.2f, 4.8f))
                .Paint(
                    (middle, _, _) =>
                        carver.Tint(
                            middle.Y switch
                            {
                                < 1.7f => "8A5AD0",
                                < 3 => "FFC733",
                                _ => "8A5AD0",
                            },
                            0.05f
                        )
                )
                + Shape.Join(
                    Enumerable
                        .Range(0, 14)
                        .Select(i =>
                            carver.Slab(1.2f, 1.05f, 0.5f, 0.16f).Paint(carver.Tint("F4EEF8", 0.04f)).Move(0, 0, -2.45f).Turn(i * 360f / 14)
                        )
                )
                + Winterers.Ball(carver, 1.7f, 4.5f)
                + carver.Revolve(8, (0.62f, 0), (0.62f, 1.1f), (0.35f, 1.5f)).Scale(1, 1, 0.3f).Move(0, 0, -2.75f).Paint("6A3A30")
                + carver.Ball(0.16f, 0.16f, 0.16f).Move(0.3f, 0.7f, -3).Paint(Palette.Gold)
                + carver.Prism(8, 0.42f, 0.2f, cut: 0).Turn(0, -90).Move(1.15f, 2.4f, -1.85f).Paint("FFC15A").Glow(0.85f)
                + carver.Tube([new(-1.3f, 3, 0.6f), new(-1.9f, 4, 0.6f), new(-1.9f, 4.8f, 0.6f)], _ => 0.22f, 6).Paint("5E6888")
        );
        // This is the last point of the stovepipe above; the two must be moved together.
        Winterers.Steam(piece, new(-1.9f, 4.8f, 0.6f), 0.55f, 1.5f);
        piece.Add(Fauna.Penguin(carver, "FF8A3A").Scale(1.2f), 1.7f, 0, -3, 20);
    }

    /// <summary>A round house of snow, and a family that cannot agree who goes in first.</summary>
    static void Igloo(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The rows climb a dome by an angle in radians. Row 0 has radius 2.4 at y = 0, and row 3,
        // at 1.11, has radius 1.07 at y = 2.24. Multiplying by 57 turns the angle roughly into
        // degrees, so that the blocks lean in as the dome does.
        for (int row = 0; row < 4; row++)
        {
            float turn = row * 0.37f,
                radius = 2.4f * MathF.Cos(turn),
                y = 2.5f * MathF.Sin(turn);
            // 11, 9, 7 and 5 blocks. As the radius shrinks with them, a block stays about 1.3 wide
            // from the lowest row to the highest. More than six rows would bring this to zero or
            // below.
            int blocks = 11 - row * 2;
            // The width is a share of the circle less 0.06 for the joint. Odd rows are turned by
            // half a block, so that no joint stands right above another as in a stack. Each block
            // is moved out before it is turned, or it would spin on the spot.
            for (int i = 0; i < blocks; i++)
                piece.Add(
                    carver
                        .Slab(radius * MathF.Tau / blocks - 0.06f, 0.94f, 0.6f, 0.08f)
                        .Turn(0, turn * 57)
                        .Paint(carver.Tint(Color.Lerp(Snow.Shade, Color.White, 0.35f + 0.15f * row), 0.04f))
                        .Move(0, y, -radius)
                        .Turn((i + row % 2 * 0.5f) * 360f / blocks),
                    0,
                    0,
                    1
                );
        }
        // A ball closes the hole that the fourth row leaves at the top.
        piece.Add(Winterers.Ball(carver, 1.9f, 1.5f).Scale(1, 0.9f, 1), 0, 0.2f, 1);
        // The entrance is a whole tube laid on its side. With a radius of 1.1 and its middle at
        // 0.35, the lower part is in the ground and only an arch shows.
        piece.Add(
            carver.Revolve(9, (1.1f, -0.7f), (1.1f, 0.7f)).Turn(0, 90).Paint((_, _, _) => carver.Tint(Snow.White, 0.05f))
                + carver.Prism(9, 0.8f, 0.1f, cut: 0).Turn(0, -90).Move(0, 0, -0.68f).Paint("FFA63C").Glow(0.85f),
            0,
            0.35f,
            -1.7f
        );
        // They grow from 0.8 to 1.1 and 1.4, and stand the nearer to the house the larger they
        // are.
        for (int i = 0; i < 3; i++)
            piece.Add(Fauna.Penguin(carver, _colors[i]).Scale(0.8f + 0.3f * i), -1.9f + i * 0.2f, 0, -3.3f + i * 1.1f, -40);
        piece
            .Moving("Child", 1)
            .Add(
                "Child",
                Fauna.Penguin(carver, "FF8A3A").Scale(0.9f),
                new(1.9f, 0, -2.6f),
                null,
                new(0, default, new(0, 30, -8)),
                new(0.25f, new(0, 0.4f, 0), new(0, 30, 0)),
                new(0.5f, default, new(0, 30, 8)),
                new(0.75f, new(0, 0.4f, 0), new(0, 30, 0)),
                new(1, default, new(0, 30, -8))
            );
    }

    /// <summary>A dog as large as a cart, a little barrel at its neck, looks out for whoever needs it.</summary>
    static void Rescuer(PieceMaker piece)
    {
        var carver = piece.Carver;
        Snow.Drift(piece, 0, 0, 0.8f, 5, 0.7f);
        // The barrel is 1 long and starts at its origin, so after the turn a move by 0.5 centres
        // it on x = 0. Only then is it painted: the test for the hoops, more than 0.3 from the
        // middle, relies on that order. Barrel and collar are joined after the dog was scaled, so
        // their sizes are final ones.
        piece.Add(
            Fauna.Dog(carver, "B8703A").Scale(2.9f)
                + carver
                    .Prism(8, 0.42f, 1, cut: 0.06f)
                    .Turn(0, 0, 90)
                    .Move(0.5f, 1.85f, -1.5f)
                    .Paint((middle, _, _) => carver.Tint(MathF.Abs(middle.X) > 0.3f ? "FFC733" : "8A4A26"))
                + carver.Revolve(8, (0.9f, -0.2f), (0.86f, 0.2f)).Turn(0, -28).Move(0, 2.55f, -0.5f).Paint("2F7FE0"),
            0,
            0.25f,
            0
        );
        // The tail is apart from the dog because it moves. Its tube begins at the origin, so it
        // wags about its root, and thins from 0.34 there to 0.14 at the tip.
        piece
            .Moving("Tail", 0.7f)
            .Swing(
                "Tail",
                carver.Tube([default, new(0.6f, 0.7f, 0), new(0.7f, 1.7f, 0)], t => 0.34f - 0.2f * t, 6).Paint("FFF4E6"),
                new(0.5f, 0.9f, 1.6f),
                new(0, 30, 16)
            );
        piece.Add(
            (Folk.Person(carver, "2FA8A0", "FFC733", 0) + Folk.Arm(carver, new(0.5f, 1.1f, 0), "2FA8A0")).Scale(1.2f),
            -2,
            0,
            -1.2f,
            -60
        );
    }

    /// <summary>Snow hares race each other to the next heap.</summary>
    static void HareRace(PieceMaker piece)
    {
        var carver = piece.Carver;
        Shape Hare(string band) =>
            carver.Ball(0.8f, 0.75f, 1.2f, 0, 0.04f).Move(0, 0.15f, 0.1f).Paint("FFF8F4")
            + carver.Ball(0.56f, 0.54f, 0.6f, 0, 0.04f).Move(0, 0.65f, -0.6f).Paint("FFF8F4")
            + carver.Revolve(4, (0.08f, 0), (0.14f, 0.4f), (0.03f, 0.9f)).Turn(0, 24, -8).Move(0.14f, 1.05f, -0.5f).Paint("F4B8C8").Twice()
            + carver.Ball(0.3f, 0.3f, 0.3f).Move(0, 0.45f, 0.75f).Paint(Color.White)
            + carver.Block(0.08f, 0.12f, 0.08f, 0).Move(0.2f, 0.95f, -0.82f).Paint("3A2430").Twice()
            + carver.Prism(7, 0.36f, 0.14f, cut: 0).Turn(0, -60).Move(0, 0.72f, -0.32f).Paint(band);
        var mover = piece.Moving("Race", 1.5f);
        for (int i = 0; i < 3; i++)
            mover.Add($"Hare{i}", Hare(_colors[i]).Scale(1.5f), new((i - 1) * 1.8f, 0, (i - 1) * 1.2f), t =>
            {
                // Three hops to one round of t, with the hares a third of a hop apart. The height
                // is zero at both ends of a hop, so nothing jumps when the remainder falls from 1
                // to 0. The pitch runs from 18 through 0 at the top to -18, and flips back on the
                // ground. The slower sine along z lets now one, now another take the lead.
                float hop = (t * 3 + i * 0.33f) % 1;
                return new(
                    t,
                    new(0, 0.9f * MathF.Sin(hop * MathF.PI), 0.7f * MathF.Sin((t + i * 0.3f) * MathF.Tau)),
                    new(18 - 36 * hop, 0, 0)
                );
            });
        // The remainder deals the heaps out over three lanes, x = -1.6, 0.3 and 2.2, while z goes
        // on from -3.4 to 3.2.
        for (int i = 0; i < 7; i++)
            Snow.Drift(piece, (i % 3 - 1) * 1.9f + 0.3f, 0, -3.4f + i * 1.1f, 1.1f, 0.2f);
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver.Prism(5, 0.07f, 4, cut: 0).Paint("4A3440") + carver.Ball(0.34f, 0.34f, 0.34f).Move(0, 3.9f, 0).Paint(Palette.Gold),
                side * 2.9f,
                0,
                -3.6f
            );
        // As wide as the posts are apart, 2 * 2.9, so the band ends at their middles.
        piece.Add(carver.Slab(5.8f, 0.6f, 0.06f, 0).Paint("2FA8A0").Sway(0.05f), 0, 3.3f, -3.6f);
    }

    // On ropes, and over the piste

    /// <summary>Two chairs of a lift pass each other on their ropes.</summary>
    static void Lift(PieceMaker piece, Func<Carver, int, Shape> guests)
    {
        // The height of the ropes, and how far a chair travels along them to either side of the
        // mast. The ropes reach to 5, well beyond the 2.7 of the chairs.
        const float reach = 2.7f,
            high = 5.2f;
        var carver = piece.Carver;
        Masonry.Deep(piece, carver.Prism(6, 0.5f, 18, 0.32f), Color.Hex("5E6888"), 0, high + 0.5f, 0);
        piece.Add(
            Snow.On(carver.Block(4.4f, 0.4f, 0.6f, 0.06f).Paint("3F66B8"), carver)
                + carver.Prism(8, 0.42f, 0.2f, cut: 0).Turn(0, 90).Move(1.9f, -0.1f, -0.1f).Paint(Palette.Gold).Twice(),
            0,
            high,
            0
        );
        var mover = piece.Moving("Lift", 9);
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(carver.Limb(new(side * 1.9f, high, -5), new(side * 1.9f, high, 5), 0.035f, 0.035f, 3).Paint("2A2A3E"));
            // The chair is built downwards from its origin, which lies on the rope, so it swings
            // from there. It reaches 1 to either side of a rope at 1.9, which leaves 0.4 to the
            // mast; a roll of 3 degrees takes about 0.15 of that at the height of the seat. The
            // guests are set down at the level of the seat, so a guests function builds them as if
            // sitting at y = 0.
            var chair =
                carver.Tube([default, new(side * 0.5f, -0.5f, 0), new(side * 0.5f, -1.6f, 0.5f)], _ => 0.05f, 4).Paint("3A3444")
                + carver.Slab(2, 0.14f, 0.8f, 0.03f).Move(0, -2.8f, 0).Paint("FFC733")
                + carver.Slab(2, 1.1f, 0.12f, 0.03f).Move(0, -2.7f, 0.42f).Paint("FFC733")
                + carver.Limb(new(0.95f, -1.6f, 0.5f), new(0.95f, -2.7f, 0.4f), 0.05f, 0.05f, 4).Paint("3A3444").Twice()
                + carver.Limb(new(-0.95f, -1.6f, 0.5f), new(0.95f, -1.6f, 0.5f), 0.05f, 0.05f, 4).Paint("3A3444")
                + guests(carver, side).Move(0, -2.7f, 0);
            // The factor side starts the chairs at opposite ends, z = -2.7 and 2.7, and lets them
            // pass at z = 0 when t is 0.25 and 0.75. The swaying runs three and two times as fast;
            // whole numbers are needed here, or the chair would jerk when the round starts again.
            mover.Add(side < 0 ? "Up" : "Down", chair, new(side * 1.9f, high, 0), t =>
                new(
                    t,
                    new(0, 0, side * reach * MathF.Cos(t * MathF.Tau)),
                    new(5 * MathF.Sin(t * 3 * MathF.Tau), 0, 3 * MathF.Sin(t * 2 * MathF.Tau))
                )
            );
        }
    }

    /// <summary>
    /// The guests differ by chair only in one coat. The skis hang at -0.8, below the seat, and one
    /// is tilted by 8 so that they do not look like a single board.
    /// </summary>
    static Shape Guests(Carver carver, int side) =>
        Folk.Person(carver, side < 0 ? "E8702A" : "8A5AD0", "F4F2FF", 0).Scale(1.1f).Move(-0.45f, 0, 0)
        + Fauna.Penguin(carver, "2FA8A0").Move(0.45f, 0, 0)
        + (
            carver.Slab(0.2f, 0.06f, 1.8f, 0.02f).Turn(0, -8).Move(0.3f, -0.8f, -0.7f)
            + carver.Slab(0.2f, 0.06f, 1.8f, 0.02f).Move(0.6f, -0.8f, -0.7f)
        ).Paint("2F7FE0");

    /// <summary>On one chair sits a beast, and on the other nobody dares to.</summary>
    static Shape HeavyGuest(Carver carver, int side) =>
        side < 0
            ? Fauna.Beast(carver, Color.Hex("6A4A8A"), Color.Hex("B08AD0")).Scale(0.85f).Move(0, -0.7f, -0.2f)
                + carver.Slab(0.24f, 0.07f, 2.2f, 0.02f).Move(0.4f, -0.75f, -0.5f).Paint("FF8A3A").Twice()
            : carver.Ball(0.5f, 0.3f, 0.5f).Paint(Snow.White);

    /// <summary>A round cabin sways on its rope; those inside wave.</summary>
    static void Cabin(PieceMaker piece)
    {
        var carver = piece.Carver;
        Masonry.Deep(piece, carver.Prism(6, 0.55f, 18, 0.32f), Color.Hex("5E6888"), -2.2f, 6.6f, 1);
        // The arm goes from x = -2.7 to 0.9 and so spans both the mast at -2.2 and the rope at 0.
        piece.Add(Snow.On(carver.Block(3.6f, 0.4f, 0.6f, 0.06f).Paint("3F66B8"), carver), -0.9f, 6.4f, 1);
        piece.Add(carver.Limb(new(0, 6.3f, -4.8f), new(0, 6.3f, 4.8f), 0.05f, 0.05f, 3).Paint("2A2A3E"));
        // All of it hangs below the origin, which is put on the rope at 6.3; the floor is thus 1.7
        // above the ground. The pitch is greatest in the middle of the way, where the cabin is
        // fastest, and zero at its ends.
        var cabin =
            carver.Prism(8, 1.35f, 1.1f, 1.5f, 0.1f).Move(0, -4.6f, 0).Paint("E8702A")
            + carver.Prism(8, 1.4f, 0.95f, cut: 0).Move(0, -3.5f, 0).Paint("FFE2A0").Glow(0.5f)
            + carver.Revolve(8, (1.65f, -2.6f), (1.5f, -2.2f), (0.4f, -1.8f)).Paint(Snow.White)
            + carver.Limb(new(0, -1.9f, 0), default, 0.08f, 0.08f, 4).Paint("3A3444")
            + Shape.Join(
                Enumerable.Range(0, 8).Select(i => carver.Slab(0.12f, 1, 0.12f, 0).Move(0, -3.55f, -1.5f).Turn(i * 45).Paint("E8702A"))
            )
            + Fauna.Penguin(carver, "2FA8A0").Scale(0.8f).Move(0, -3.7f, -1.25f);
        piece
            .Moving("Cabin", 5)
            .Add("Cabin", cabin, new(0, 6.3f, 0), t =>
                new(t, new(0, 0, 1.4f * MathF.Cos(t * MathF.Tau)), new(7 * MathF.Sin(t * MathF.Tau), 0, 0))
            );
    }

    /// <summary>Two snowmen as tall as houses hold a garland over the way.</summary>
    static void TallSnowmen(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Deep(piece, carver.Prism(8, 1.5f, 10, 1.2f), Snow.Shade, side * 5, 0.2f, 6);
            piece.Add(
                Winterers.Ball(carver, 3, -0.3f)
                    + Winterers.Ball(carver, 2.3f, 1.8f)
                    + Winterers.Ball(carver, 1.7f, 3.6f)
                    + carver.Prism(9, 0.85f, 0.36f, cut: 0).Move(0, 3.55f, 0).Paint(side < 0 ? "2FA8A0" : "8A5AD0")
                    + carver.Revolve(5, (0.15f, 0), (0.02f, 0.9f)).Turn(0, -90).Move(0, 4.35f, -0.75f).Paint("FF8A35")
                    + carver.Block(0.2f, 0.2f, 0.12f, 0).Move(0.34f, 4.65f, -0.75f).Paint("2A2434").Twice()
                    + carver.Revolve(9, (0.75f, 0), (0.6f, 0.7f), (0.1f, 1)).Move(0, 5, 0).Paint(side < 0 ? "FFC733" : "FF8A3A")
                    + carver.Ball(0.5f, 0.5f, 0.5f).Move(0, 5.9f, 0).Paint(Color.White)
                    + carver
                        .Tube([new(-side * 0.9f, 3, 0), new(-side * 1.5f, 4, 0), new(-side * 1.7f, 5.6f, 0)], t => 0.13f - 0.05f * t, 4)
                        .Paint("5A3A34"),
                side * 5,
                0,
                6
            );
        }
        // The numbers repeat where the raised arms end: 5 - 1.7 = 3.3 from the middle, 5.6 high,
        // at z = 6. If the snowmen are moved or their arms changed, the line must be too, or they
        // hold nothing. What comes back is a function that gives the point for a share of the way
        // along the line.
        var on = Ruins.Line(piece, 3.3f, 5.6f, 0.5f, 6, "4A3440");
        for (int i = 0; i < 9; i++)
        {
            // The half keeps the lamps off the hands: the first is at 0.06 of the way and the last
            // at 0.94.
            var at = on((i + 0.5f) / 9);
            piece.Add(carver.Ball(0.36f, 0.4f, 0.36f).Paint(_colors[i % 6]).Glow(0.6f), at.X, at.Y - 0.3f, at.Z);
        }
    }

    // Hardly ever seen

    /// <summary>A beast has put on skis and goes where they go.</summary>
    static void BeastOnSkis(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Kept by name because the arms added below must match the fur of the body.
        Color fur = Color.Hex("6A4A8A"),
            light = Color.Hex("B08AD0");
        var beast =
            Fauna.Beast(carver, fur, light).Move(0, 0.1f, 0)
            + Skis(carver, "FFC733").Scale(2, 1.6f, 1.9f)
            + carver.Limb(new(0.85f, 1.9f, -0.2f), new(1.6f, 1.8f, -0.9f), 0.3f, 0.24f, 6).Paint(fur).Twice()
            + carver.Limb(new(1.6f, 2.1f, -1), new(1.9f, 0.3f, 0.6f), 0.05f, 0.05f, 4).Paint("E8E8F4").Twice()
            + carver.Revolve(8, (0.8f, 0), (0.6f, 0.55f), (0.1f, 0.8f)).Move(0, 3.05f, -0.3f).Paint("FF8A3A")
            + carver.Ball(0.5f, 0.5f, 0.5f).Move(0, 3.7f, -0.3f).Paint("FFF4DE");
        // The same bend as in SkiSchool, but wider: x, turn and lean have to stay in step here
        // too.
        piece
            .Moving("Skier", 3)
            .Add("Beast", beast, new(0, 0.05f, 0), t =>
                new(t, new(0.9f * MathF.Sin(t * MathF.Tau), 0, 0), new(0, -30 * MathF.Cos(t * MathF.Tau), 16 * MathF.Sin(t * MathF.Tau)))
            );
        for (int i = 0; i < 3; i++)
            piece.Add(Fauna.Penguin(carver, _colors[i]).Scale(1.1f), (i - 1) * 1.6f, 0, 3 - i % 2 * 0.4f);
    }

    /// <summary>A ball of snow has grown on its way, and taken along whoever stood there.</summary>
    static void GiantBall(PieceMaker piece)
    {
        const float radius = 2.2f;
        var carver = piece.Carver;
        // Centre puts the middle of the ball at the origin, so that it rolls about itself; the
        // whole is then lifted by the radius to touch the ground.
        var ball = carver
            .Ball(radius * 2, radius * 2, radius * 2, 2, 0.03f)
            .Centre()
            .Paint((_, normal, _) => carver.Tint(Color.Lerp(Snow.White, Color.White, 0.5f), 0.05f));
        // Each is first moved up to just under the surface and then turned, which carries it
        // around the ball and leaves it sticking outwards. Turned first, it would lean at the top.
        // Since ball and riders become one shape, they roll as one.
        var stuck =
            Fauna.Penguin(carver, "FFC733").Scale(1.2f).Move(0, radius - 0.5f, 0)
            + Fauna.Penguin(carver, "F27BA8").Scale(1.2f).Move(0, radius - 0.4f, 0).Turn(0, 115, 14)
            + Folk.Person(carver, "2F7FE0", "FF8A3A", 0).Scale(1.3f).Move(0, radius - 0.5f, 0).Turn(0, -115, 20)
            + carver.Slab(0.3f, 0.08f, 2, 0.02f).Move(0.3f, radius, 0).Turn(0, 60, 50).Paint("2FA8A0")
            + Fauna.BeastHead(carver, Color.Hex("6A4A8A"), Color.Hex("B08AD0")).Move(0, radius - 0.4f, 0).Turn(0, 50, -30);
        // One full roll as t goes from 0 to 1, with four bumps of 0.12, as the absolute value also
        // turns the lower halves of the two waves upwards.
        piece
            .Moving("Ball", 3.2f)
            .Add("Ball", ball + stuck, new(0, radius, 0), t =>
                new(t, new(0, 0.12f * MathF.Abs(MathF.Sin(t * 2 * MathF.Tau)), 0), new(-360 * t, 0, 0))
            );
        piece.Add(carver.Slab(2.2f, 0.07f, 8, 0.03f).Paint(carver.Tint("AFC4EA")));
    }
}
