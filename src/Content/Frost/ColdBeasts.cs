/*
 * Furnishes winter scenes with animals, one scene to a public method. A method takes the carver
 * from the piece it is given, joins painted solids and ready-made animals into shapes, and hands
 * these back to the piece: still ones through Add, moving ones through Moving, with a length and
 * poses over time. Faces look towards negative z, so what should be seen in front has the smaller
 * z. Shape.Turn takes the angle around the upright axis first, while the turn in a key is a vector
 * with that angle second.
 */
namespace Content;

/// <summary>Who likes the winter below the wall: birds, bears and beasts.</summary>
static class ColdBeasts
{
    /// <summary>
    /// BeastOnIce gives both to Fauna.Beast and paints the raised arms with _winterCoat, so that
    /// they match the body. Peeper has a shade of its own with the same value as _frost, which does
    /// not follow a change made here.
    /// </summary>
    static readonly Color _winterCoat = Color.Hex("4E5E9A"),
        _frost = Color.Hex("A9BCE6");

    /// <summary>Birds in tails march past with a drum, in step.</summary>
    public static void Parade(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] scarves = ["FFC733", "2FA8A0", "F27BA8", "FF8A3A"];
        var leader =
            Fauna.Penguin(carver, "FFC733").Scale(1.7f)
            + carver.Prism(8, 0.34f, 0.5f, 0.38f, 0).Move(0, 2.05f, 0).Paint("8A4AA0")
            + carver.Prism(5, 0.05f, 1.9f, cut: 0).Move(0.85f, 0.7f, -0.2f).Paint("6A4030")
            + carver.Ball(0.4f, 0.4f, 0.4f).Move(0.85f, 2.5f, -0.2f).Paint(Palette.Gold);
        // Two birds side by side at x -1 and 1. The 8 keeps the index from going negative for z
        // down to -4, since a negative remainder would fall outside the array. For z 1.2 the sum
        // is 10.4, cut to 10, which picks scarves 2 and 3.
        Shape Row(float z) =>
            Shape.Join(
                Enumerable
                    .Range(0, 2)
                    .Select(i => Fauna.Penguin(carver, scarves[((int)(z * 2 + 8) + i) % 4]).Scale(1.4f).Move((i - 0.5f) * 2, 0, z))
            );
        // The normal tells the skin from the sides: only a face that looks upwards gets the pale
        // colour. The drum stands at x 1, in front of the right-hand bird of Row(1.2f), and is
        // added to the same moving part so that it hops along with that bird.
        var drum = carver
            .Prism(8, 0.4f, 0.5f, cut: 0)
            .Move(1, 0.35f, 0.95f)
            .Paint((_, normal, _) => Color.Hex(normal.Y > 0.5f ? "FFF4DE" : "2FA8A0"));
        // Makes the pose for a time t. The absolute value gives two hops while t grows by one and
        // never goes below the ground, while the roll keeps its sign and so leans left and right
        // in turn. At t 0.25 with late 0 the bird is 0.2 up and leans by 9; with late 0.5 it is
        // down and upright.
        Func<float, Mover.Key> Steps(float late) =>
            t =>
                new(
                    t,
                    new(0, 0.2f * MathF.Abs(MathF.Sin((t * 2 + late) * MathF.PI)), 0),
                    new(0, 0, 9 * MathF.Sin((t * 2 + late) * MathF.PI))
                );
        // Alternate rows go into two parts half a hop apart, so that one group lands as the other
        // is highest. The leader belongs to the first.
        piece
            .Moving("Parade", 1.2f)
            .Add("First", leader.Move(0, 0, -3.2f) + Row(1.2f) + drum.Move(0, 0, -0.5f), new(0, 0.05f, 0), Steps(0))
            .Add("Second", Row(-0.8f) + Row(3.2f), new(0, 0.05f, 0), Steps(0.5f));
        // The way that they have trodden.
        piece.Add(carver.Slab(3.4f, 0.08f, 9, 0.03f).Paint(carver.Tint("B4C6E8")), 0, 0, 0);
    }

    /// <summary>The last mammoth wears a scarf that somebody has knitted for it, and a bird on its back.</summary>
    public static void Mammoth(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color dark = Color.Hex("5A3428"),
            light = Color.Hex("A8683E");
        // Darker below, lighter above: the mix is 0 up to height 0.6, one half at 2.1 and 1 from
        // 3.6 upwards. It reads the height from the shape as it stands, so parts must be moved
        // into place before they come here.
        Shape Wool(Shape part) =>
            part.Paint((middle, _, _) => carver.Tint(Color.Lerp(dark, light, Math.Clamp((middle.Y - 0.6f) / 3, 0, 1)), 0.06f));
        var legs =
            carver.Revolve(7, (0.5f, 0), (0.44f, 0.5f), (0.6f, 1.7f)).Move(0.72f, 0, -0.9f)
            + carver.Revolve(7, (0.5f, 0), (0.44f, 0.5f), (0.6f, 1.7f)).Move(0.72f, 0, 1.7f);
        var head =
            carver.Ball(1.7f, 1.9f, 1.6f, 1, 0.04f).Move(0, 2.2f, -2)
            + carver.Ball(1.15f, 0.9f, 1.1f, 1, 0.04f).Move(0, 3.65f, -1.9f)
            + carver.Ball(0.25f, 1, 0.8f, 1, 0).Turn(0, 20, 14).Move(1, 2.5f, -1.6f).Twice()
            + carver.Tube(
                [new(0, 2.9f, -2.6f), new(0, 2, -3.1f), new(0, 1.1f, -3.15f), new(0.1f, 0.5f, -3.5f), new(0.25f, 0.75f, -4)],
                t => 0.42f - 0.26f * t,
                7
            );
        // Kept apart from the head because Wool would paint over their colour. They thin from 0.2
        // at the root to 0.05 at the tip.
        var tusks = carver
            .Tube(
                [new(0.48f, 2.5f, -2.7f), new(0.95f, 1.6f, -3.2f), new(1.1f, 1.3f, -3.9f), new(0.85f, 1.8f, -4.5f)],
                t => 0.2f - 0.15f * t,
                6
            )
            .Paint("FFF0CC")
            .Twice();
        // Only the woolly body goes through Snow.On; tusks, eyes and scarf are added afterwards
        // and stay bare. The pupils lie 0.1 further forward than the whites. The loose end of the
        // scarf sways by its distance from height 2.9, so about 0.04 at its top and 0.19 at its
        // lower edge, as if it hung from the neck.
        piece.Add(
            Snow.On(Wool(carver.Ball(2.5f, 2.4f, 4.3f, 1, 0.05f).Move(0, 1.15f, 0.5f) + legs.Twice() + head), carver, 0.8f)
                + tusks
                + carver.Ball(0.3f, 0.34f, 0.2f, 0, 0).Move(0.5f, 3.05f, -2.72f).Paint("FFFFFF").Twice()
                + carver.Ball(0.17f, 0.2f, 0.12f, 0, 0).Move(0.5f, 3.1f, -2.82f).Paint("241A20").Twice()
                + carver.Revolve(8, (1.05f, -0.2f), (1.15f, 0.1f), (1.02f, 0.35f)).Turn(0, -60).Move(0, 2.5f, -1.25f).Paint("2FA8A0")
                + carver.Slab(0.5f, 1.5f, 0.12f, 0.02f).Move(1.1f, 1, -1.7f).Paint("2FA8A0").Sway(p => 0.1f * (2.9f - p.Y)),
            0,
            0,
            1
        );
        // Placed by hand on the back, which tops out at 1.15 + 2.4 = 3.55. The mammoth itself was
        // added at z 1, so z 1.6 here is 0.6 in its own measure, near the middle of the body.
        // Whoever moves or resizes the mammoth must move the bird too.
        piece.Add(Fauna.Penguin(carver, "FF8A3A"), 0, 3.45f, 1.6f, 20);
        for (int i = 0; i < 3; i++)
            Snow.Drift(piece, (i - 1) * 1.2f, 0, 0.6f + i % 2 * 2, 1.9f, 0.4f);
    }

    /// <summary>A bear has gone to bed below a frozen waterfall. He breathes, and his nightcap keeps him warm.</summary>
    public static void BearAsleep(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (var (x, height, size) in ((float, float, float)[])[(-1.7f, 4.2f, 2.4f), (1.8f, 3.4f, 2.2f), (0, 5.2f, 2.8f)])
            piece.Add(Snow.Cliff.Pillar(carver, size, height, size), x, -0.2f, 2.9f);
        for (int i = 0; i < 8; i++)
        {
            // The lip is highest in the middle, 4.775 for i 3 and 4, and sinks to 4.025 at both
            // ends. Even columns are 0.2 longer than the lip is high, so they reach below the
            // ground and have a broad foot. Odd ones are icicles that end in a point at 0.3 to 0.6
            // of that length.
            float x = (i - 3.5f) * 0.44f,
                lip = 4.9f - MathF.Abs(i - 3.5f) * 0.25f,
                height = i % 2 == 0 ? lip + 0.2f : lip * carver.Between(0.3f, 0.6f);
            // The height of the foot is the lip less the length, so that long and short ones alike
            // end at the lip on top. For an even column this gives -0.2.
            piece.Add(
                carver
                    .Revolve(6, (i % 2 == 0 ? 0.5f : 0.02f, 0), (0.28f, height * 0.4f), (0.44f, height * 0.94f), (0.26f, height))
                    .Paint(Color.Hex("3F8FD0"), Color.Hex("BDEBFF"))
                    .Glow(0.25f),
                x,
                lip - height,
                1.8f
            );
        }
        // One breath: 1.5 seconds in, 0.4 held, 1.5 out. The last key falls on the full 3.4
        // seconds and equals the first, so that the breathing can repeat without a jerk.
        piece
            .Moving("Bear", 3.4f)
            .Add("Body", Fauna.Bear(carver), new(0.2f, 0, -1), null, new(0), new(1.5f, Height: 1.1f), new(1.9f, Height: 1.1f), new(3.4f));
        // The head is added as a still piece and so does not stretch with the breathing body. The
        // Turn belongs to the head alone; cap and bobble are placed to suit it and need new
        // numbers if the head is turned otherwise.
        piece.Add(
            Fauna.BearHead(carver).Turn(8, 0, 10)
                + carver
                    .Tube(
                        [new(0, 0.85f, 0.1f), new(0.1f, 1.5f, 0.2f), new(0.75f, 1.65f, 0), new(1.15f, 1.15f, -0.1f)],
                        t => 0.5f - 0.42f * t,
                        7
                    )
                    .Paint("3F66D8")
                + carver.Ball(0.36f, 0.36f, 0.36f).Move(1.2f, 0.85f, -0.12f).Paint("FFF4DE"),
            0.1f,
            0.05f,
            -3.1f
        );
        Winterers.Steam(piece, new(-0.4f, 0.5f, -4), 0.28f, 0.9f);
    }

    /// <summary>A warm spring between snowy rocks, and who sits in it with towels on their heads.</summary>
    public static void HotSpring(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(carver.Prism(10, 2.2f, 0.16f, cut: 0).Paint("4FD2D8").Glow(0.3f), 0, 0.05f, 0);
        for (int i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11);
            // The rocks at the back, where z is above about 1, are 1.6 times as large, from 1.44
            // to 2.08. Those in front and at the sides stay between about 0.77 and 1.1, so that
            // they do not hide the bathers.
            float size = carver.Between(0.9f, 1.3f) * (cos > 0.4f ? 1.6f : 0.85f);
            piece.Add(
                Snow.On(carver.Rock(size, size * 0.75f, size, 8).Paint(carver.Tint("5E6888")), carver, 0.6f),
                sin * 2.5f,
                -0.1f,
                cos * 2.6f
            );
        }
        // The bathers start at height 0.1, below the water's surface at 0.05 + 0.16 = 0.21, so
        // that they sit in it and not on it.
        piece.Add(Fauna.Monkey(carver, "F27BA8").Scale(1.25f), 0.95f, 0.1f, 0.7f, -20);
        piece.Add(Fauna.Monkey(carver, "FFC733").Scale(0.85f), 0.2f, 0.1f, -1.5f, -35);
        // This one sinks by 0.25, looks to the other side while it is down, and comes up again.
        // The first and last keys are alike, and the last stands at the full 4 seconds.
        piece
            .Moving("Bather", 4)
            .Add(
                "Monkey",
                Fauna.Monkey(carver, "F4F2FF").Scale(1.3f),
                new(-0.9f, 0.1f, 0.3f),
                null,
                new(0, default, new(0, 20, 0)),
                new(1.2f, new(0, -0.25f, 0), new(0, 24, 6)),
                new(2, new(0, -0.25f, 0), new(0, -30, -6)),
                new(3, new(0, 0.05f, 0), new(0, -30, 0)),
                new(4, default, new(0, 20, 0))
            );
        Winterers.Steam(piece, new(0.2f, 0.9f, 1.4f), 0.8f, 2);
    }

    /// <summary>The post has come: a sledge full of parcels, and the dogs that have drawn it.</summary>
    public static void Mail(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] furs = ["59637F", "8A6A5A", "4A5070", "7A8098"];
        // Two pairs: i % 2 picks the side, and the whole-number division i / 2 picks the row,
        // which gives z -3.4 twice and then -1.5 twice. Multiplying by 1.9 before dividing would
        // put the dogs of a pair out of line.
        for (int i = 0; i < 4; i++)
            piece.Add(Fauna.Dog(carver, furs[i]).Scale(1.25f), i % 2 * 1.5f - 0.75f, 0.02f, -3.4f + i / 2 * 1.9f, i * 9 - 12);
        // The line runs between the two columns of dogs and ends at z 0.8, just before the front
        // of the sledge at 2.4 - 1.5 = 0.9.
        piece.Add(carver.Limb(new(0, 0.6f, -3.4f), new(0, 0.4f, 0.8f), 0.04f, 0.04f, 3).Paint("A4562C"));
        piece.Add(
            carver.Slab(1.7f, 0.18f, 3, 0.04f).Move(0, 0.4f, 0).Paint("3F66D8")
                + carver.Slab(1.7f, 1, 0.16f, 0.04f).Move(0, 0.5f, 1.45f).Paint("3F66D8")
                + carver
                    .Tube([new(0.75f, 0.8f, -2), new(0.75f, 0.1f, -1.8f), new(0.75f, 0.06f, 1.8f)], _ => 0.08f, 4)
                    .Paint(Palette.Gold)
                    .Twice(),
            0,
            0,
            2.4f
        );
        string[] papers = ["E8A23A", "F27BA8", "2FA8A0", "F4EAD0", "8A4AA0", "F08A24"];
        for (int i = 0; i < 6; i++)
        {
            float size = carver.Between(0.6f, 0.85f);
            // Four parcels lie two by two on the deck, whose top is at 0.4 + 0.18 = 0.58. The last
            // two lie 0.6 higher at z 2, between the lower rows at 1.6 and 2.45. The ribbon is a
            // little larger than its parcel, or it would vanish inside.
            piece.Add(
                carver.Slab(size, size * 0.8f, size, 0.03f).Paint(papers[i])
                    + carver.Slab(size * 1.03f, size * 0.83f, 0.12f, 0).Paint(Palette.Gold),
                (i % 2 - 0.5f) * 0.75f,
                0.58f + (i < 4 ? 0 : 0.6f),
                1.6f + i % 4 / 2 * 0.85f + (i < 4 ? 0 : 0.4f),
                carver.Between(-14f, 14)
            );
        }
        piece.Add(Folk.Person(carver, "3F66D8", "FFC733", 0.4f).Scale(1.45f), -1.9f, 0, 1.5f, 16);
        // The arm starts at the origin, so the swing turns it around the shoulder. Its colour
        // repeats the first one given to Folk.Person, and its place is set separately from the
        // person's, so both must be changed together.
        var letter =
            carver.Limb(default, new(-0.35f, 0.8f, -0.1f), 0.12f, 0.09f, 4).Paint("3F66D8")
            + carver.Slab(0.62f, 0.42f, 0.05f, 0).Move(-0.4f, 0.75f, -0.15f).Paint("FFF8EC")
            + carver.Block(0.14f, 0.14f, 0.07f, 0).Move(-0.4f, 0.88f, -0.16f).Paint("E8452E");
        piece.Moving("Letter", 1.4f).Swing("Arm", letter, new(-2.05f, 1.05f, 1.45f), new(0, 0, 26));
    }

    /// <summary>A whale has broken through the ice to see who runs there.</summary>
    public static void Whale(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color back = Color.Hex("3E5CA8"),
            belly = Color.Hex("E4ECF8");
        // The dark water is 0.14 high and the ice 0.1, so the smaller disc shows on top of the
        // larger one and looks like a hole.
        piece.Add(
            carver.Prism(11, 2.9f, 0.1f, 2.8f, 0).Paint(carver.Tint("B4E2F4")).Glow(0.15f)
                + carver.Prism(9, 2.1f, 0.14f, cut: 0).Paint("1E5A92").Glow(0.1f)
        );
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            // Nine broken floes around the hole. SinCos takes radians and Turn takes degrees, but
            // both steps are 40 degrees, so each floe tilts in line with its own place on the
            // ring. Another number of floes must change both.
            piece.Add(
                carver.Slab(1.3f, 0.26f, 1.1f, 0.05f).Turn(i * 40, -carver.Between(14f, 42)).Paint(carver.Tint("D4F2FC")).Glow(0.2f),
                sin * 2.2f,
                0.15f,
                cos * 2.2f
            );
        }
        // Broad, with tail and fountain: a slim one that rose and sank in its hole looked indecent.
        var whale =
            carver
                .Ball(3.5f, 3.1f, 3.7f, 1, 0.02f)
                .Move(0, -1.1f, 0)
                .Paint((middle, normal, _) => normal.Z < -0.2f && middle.Y < 0.7f ? carver.Tint(belly, 0.03f) : carver.Tint(back, 0.05f))
            + carver
                .Tube(
                    [new(-1.2f, 0.95f, -1.4f), new(-0.65f, 0.6f, -1.78f), new(0.65f, 0.6f, -1.78f), new(1.2f, 0.95f, -1.4f)],
                    _ => 0.07f,
                    4
                )
                .Paint("2A3A6A")
            + carver.Tube([new(0, 0.2f, 1.2f), new(0, 1, 1.9f), new(0, 1.9f, 1.9f)], t => 0.7f - 0.5f * t, 6).Paint(back)
            + carver
                .Tube([new(0, 1.8f, 0), new(0.25f, 2.7f, 0), new(0.8f, 3, 0), new(1.2f, 2.5f, 0)], t => 0.16f - 0.1f * t, 5)
                .Paint("D8F4FF")
                .Glow(0.3f)
                .Twice()
            + (
                carver.Slab(1.3f, 0.2f, 0.8f, 0.06f).Turn(-20, 0, 24).Move(0.6f, 1.8f, 1.9f).Paint(back)
                + carver.Slab(0.75f, 0.22f, 1.5f, 0.08f).Turn(0, 0, -30).Move(1.85f, 0.4f, -0.2f).Paint(back)
                + carver.Ball(0.55f, 0.6f, 0.36f, 0, 0.03f).Move(0.9f, 1.1f, -1.42f).Paint(Color.White)
                + carver.Ball(0.3f, 0.34f, 0.24f, 0, 0.03f).Move(0.87f, 1.22f, -1.62f).Paint("1E2444")
            ).Twice();
        // The body only bobs by 0.2 and rolls from side to side, so the hole stays filled. The
        // poses at 0 and 5 seconds are the same to close the loop.
        piece
            .Moving("Whale", 5)
            .Add(
                "Whale",
                whale,
                new(0, 0, 0),
                null,
                new(0, new(0, -0.2f, 0), new(4, -10, 0)),
                new(1.4f, default, new(-3, 0, 4)),
                new(2.8f, default, new(-3, 10, -4)),
                new(4, new(0, -0.15f, 0), new(3, 4, 0)),
                new(5, new(0, -0.2f, 0), new(4, -10, 0))
            );
    }

    /// <summary>Nobody was to see it: a beast turns pirouettes on a frozen pond.</summary>
    public static void BeastOnIce(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(
            carver.Prism(12, 2.9f, 0.1f, 2.8f, 0).Paint(carver.Tint("9ADCF4")).Glow(0.25f)
                + Waters.Rim(3.2f, 3.2f, 0.08f).Move(0, 0.12f, 0).Paint("F0FAFF").Turn(24)
        );
        // The beast is lifted by 0.1 while the blades begin at 0, so that it stands on its skates.
        // The blades are 0.16 high and therefore reach a little into the feet. The skirt's tint is
        // asked for inside a function, so its faces can differ in shade.
        var beast =
            Fauna.Beast(carver, _winterCoat, _frost).Move(0, 0.1f, 0)
            + carver.Revolve(11, (1.75f, 0.95f), (1.05f, 1.35f), (0.95f, 1.45f)).Paint((middle, _, _) => carver.Tint("FF9AC4", 0.08f))
            + carver.Limb(new(0.8f, 2, 0), new(1.9f, 2.9f, 0), 0.3f, 0.22f, 6).Paint(_winterCoat).Twice()
            + carver.Slab(0.07f, 0.16f, 0.8f, 0).Move(0.42f, 0, -0.05f).Paint("E8F4FF").Glow(0.3f).Twice();
        // While t grows by one, the beast glides once around an oval of 0.4 by 0.6 and spins 1080
        // degrees, three whole turns. Anything but a multiple of 360 would make it jump to another
        // direction when the dance begins again.
        piece
            .Moving("Pirouette", 4)
            .Add("Beast", beast, new(0, 0.1f, 0), t =>
                new(t, new(0.4f * MathF.Sin(t * MathF.Tau), 0, 0.6f * MathF.Cos(t * MathF.Tau)), new(0, t * 1080, 5))
            );
        // Three judges.
        for (int i = 0; i < 3; i++)
        {
            // The birds stand behind the bench, which is added below at z 3.3. Each score board is
            // 0.5 to the side of its judge and further forward, so that it does not cover the
            // face.
            piece.Add(Fauna.Penguin(carver, "FFC733").Scale(1.2f), (i - 1) * 1.2f, 0.5f, 3.7f);
            piece.Add(
                carver.Slab(0.75f, 0.65f, 0.06f, 0).Paint("FFF8EC") + carver.Slab(0.14f, 0.4f, 0.08f, 0).Move(0, 0.12f, 0).Paint("2F7FE0"),
                (i - 1) * 1.2f + 0.5f,
                1.5f,
                3.3f
            );
        }
        piece.Add(carver.Slab(4, 0.9f, 0.7f, 0.05f).Paint(carver.Tint("8A5C38")), 0, 0, 3.3f);
    }

    /// <summary>Somebody large and white, whom nobody has ever photographed, looks out from behind his rock.</summary>
    public static void Peeper(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color shade = Color.Hex("A9BCE6"),
            white = Color.Hex("FBFCFF"),
            skin = Color.Hex("4E86D0");
        // The mix follows the slope of a face: 0 for one that looks down, one half for one that
        // stands upright, 1 for one that looks up. So the fur seems lit from above.
        Color Fur(Vector3 _, Vector3 normal, Color __) => carver.Tint(Color.Lerp(shade, white, 0.5f + normal.Y / 2), 0.05f);
        piece.Add(Snow.Cliff.Pillar(carver, 3, 3.9f, 2.4f), 0.9f, -0.2f, -0.4f);
        Snow.Fir(piece, 2, 0, -1.6f, 0.4f);
        // The raised arm and its hand are on the left only, without Twice, because that is the
        // side on which he comes out from behind the pillar.
        var yeti =
            carver.Ball(2.8f, 3.6f, 2.2f, 1, 0.09f).Paint(Fur)
            + carver.Ball(2, 1.8f, 1.7f, 1, 0.08f).Move(0, 2.8f, -0.2f).Paint(Fur)
            + carver.Ball(1.15f, 0.95f, 0.5f, 1, 0.03f).Move(0, 3.1f, -0.95f).Paint(skin)
            + carver.Ball(0.3f, 0.34f, 0.16f).Move(0.27f, 3.55f, -1.18f).Paint(Color.White).Twice()
            + carver.Ball(0.15f, 0.18f, 0.12f).Move(0.24f, 3.62f, -1.25f).Paint("1E2444").Twice()
            + carver.Slab(0.5f, 0.12f, 0.1f, 0).Move(0, 3.28f, -1.2f).Paint(Color.White)
            + carver.Limb(new(-1.1f, 2.4f, 0), new(-2, 3.7f, -0.3f), 0.4f, 0.3f, 6).Paint(carver.Tint(white))
            + carver.Ball(0.75f, 0.75f, 0.5f).Move(-2.1f, 3.6f, -0.35f).Paint(skin);
        // He starts behind the pillar, slips 1.5 to the left within 0.4 seconds and rocks between
        // 4 and 12 degrees as if waving. At 2.9 he is back, and the equal key at 4 keeps him
        // hidden until the next round.
        piece
            .Moving("Peeper", 4)
            .Add(
                "Yeti",
                yeti,
                new(0.7f, 0, 1.8f),
                null,
                new(0),
                new(0.4f, new(-1.5f, 0, 0), new(0, 0, 10)),
                new(0.9f, new(-1.5f, 0, 0), new(0, 0, 4)),
                new(1.4f, new(-1.5f, 0, 0), new(0, 0, 12)),
                new(2, new(-1.5f, 0, 0), new(0, 0, 4)),
                new(2.5f, new(-1.5f, 0, 0), new(0, 0, 12)),
                new(2.9f),
                new(4)
            );
    }

    /// <summary>A white stag with antlers of light looks down from a rock.</summary>
    public static void Stag(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color coat = Color.Hex("F2F4FF");
        piece.Add(Snow.On(carver.Rock(4.6f, 2, 5, 10).Paint(carver.Tint("5E6888")), carver, 0.6f), 0, -0.3f, 0.3f);
        // One antler, doubled only when it is added. The branches begin on or close to the points
        // of the main stem, such as (1.15, 6.5, -1.8), so a change to the stem must be carried
        // over to them.
        var antler =
            carver.Tube(
                [new(0.16f, 4.9f, -1.9f), new(0.8f, 5.5f, -1.7f), new(1.15f, 6.5f, -1.8f), new(0.9f, 7.3f, -2.1f)],
                t => 0.13f - 0.1f * t,
                5
            )
            + carver.Tube([new(0.75f, 5.4f, -1.7f), new(0.8f, 5.9f, -2.4f)], t => 0.09f - 0.07f * t, 4)
            + carver.Tube([new(1.05f, 6, -1.75f), new(1.75f, 6.7f, -1.9f)], t => 0.09f - 0.07f * t, 4)
            + carver.Tube([new(1.15f, 6.5f, -1.8f), new(1.5f, 7.4f, -1.7f)], t => 0.08f - 0.06f * t, 4);
        // Head, trunk and legs are given in the heights of the finished scene. The hooves end at
        // 1.4, below the rock's top at about 2 - 0.3 = 1.7, so that they do not float over its
        // uneven surface.
        var stag =
            carver.Limb(new(0, 3.1f, -0.7f), new(0, 3, 1.2f), 0.62f, 0.56f, 8)
            + carver.Limb(new(0, 3.2f, -0.8f), new(0, 4.5f, -1.7f), 0.46f, 0.26f, 7)
            + carver.Block(0.5f, 0.5f, 0.95f, 0.12f).Turn(0, -14).Move(0, 4.35f, -2.1f)
            + carver.Ball(0.3f, 0.5f, 0.3f).Move(0, 3.05f, 1.55f)
            + (
                carver.Tube([new(0.34f, 2.9f, -0.7f), new(0.36f, 2.2f, -0.85f), new(0.36f, 1.4f, -0.7f)], t => 0.2f - 0.09f * t, 5)
                + carver.Tube([new(0.34f, 2.8f, 1.1f), new(0.38f, 2.1f, 1.35f), new(0.36f, 1.4f, 1.1f)], t => 0.24f - 0.13f * t, 5)
                + carver.Revolve(4, (0.1f, 0), (0.02f, 0.4f)).Turn(0, 0, -60).Move(0.24f, 4.8f, -1.7f)
            ).Twice();
        // The coat is painted over the whole animal before antlers and eyes are joined to it;
        // later it would cover their colours too.
        piece.Add(
            stag.Paint((_, normal, _) => carver.Tint(Color.Lerp(Color.Hex("B4C4EA"), coat, 0.6f + normal.Y / 2), 0.03f)).Glow(0.2f)
                + antler.Twice().Paint("9AF4FF").Glow(0.95f)
                + carver.Block(0.08f, 0.1f, 0.12f, 0).Move(0.26f, 4.75f, -2.15f).Paint("1E2444").Twice()
        );
        piece.Halo(new(0, 6.2f, -2.4f), 2.2f, "8FF0FF");
        // A rising spiral: each spark is 0.45 higher and 2.4 radians, about 137.5 degrees, further
        // round than the one before. As that is no simple part of a circle, the nine do not stand
        // above one another.
        var sparks = Shape.Join(
            Enumerable
                .Range(0, 9)
                .Select(i => carver.Ball(0.14f, 0.2f, 0.14f).Move(2 * MathF.Sin(i * 2.4f), i * 0.45f, 1.6f * MathF.Cos(i * 2.4f)))
        );
        piece
            .Moving("Sparks", 8)
            .Add("Sparks", sparks.Paint("B8FFF4").Glow(), new(0, 2.4f, -0.4f), t =>
                new(t, new(0, 0.3f * MathF.Sin(t * MathF.Tau), 0), new(0, t * 360, 0))
            );
    }

    /// <summary>A snowy owl as large as a house sits on a rock out of the depth and turns its head after whoever passes.</summary>
    public static void Owl(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color white = Color.Hex("FFF8F0"),
            speck = Color.Hex("9A9CB8");
        Snow.Crag(piece, 0, -1.2f, 0.2f, 4.4f);
        // The speckled band is the middle section of the body, from 1.2 to 2.6, and only where it
        // faces forward. These heights are the body's own, before it is lowered by 1.3.
        piece.Add(
            carver
                .Revolve(9, (1.15f, 0), (1.65f, 1.2f), (1.5f, 2.6f), (1, 3.5f))
                .Paint(
                    (middle, normal, _) =>
                        normal.Z < -0.5f
                            ? carver.Tint(middle.Y is > 1.2f and < 2.6f ? Color.Lerp(white, speck, 0.3f) : white, 0.02f)
                            : carver.Tint(white, 0.05f)
                )
                + carver
                    .Slab(0.5f, 2.5f, 1.7f, 0.2f)
                    .Turn(0, 0, -8)
                    .Move(1.55f, 0.5f, 0.2f)
                    .Paint((_, _, _) => carver.Tint(speck, 0.06f))
                    .Twice()
                + carver.Block(0.5f, 0.22f, 0.7f, 0.05f).Move(0.5f, -0.05f, -1.2f).Paint("E8A23A").Twice(),
            0,
            -1.3f,
            0
        );
        // A part of its own with the neck at the origin, so that it can turn while the body sits
        // still. The discs of the eyes are made lying flat and turned by 90 to look forward, and
        // the pupils reach further out than the yellow.
        var head =
            carver.Ball(2.7f, 2.1f, 2.2f, 1, 0.02f).Paint((_, _, _) => carver.Tint(white, 0.03f))
            + (
                carver.Prism(9, 0.56f, 0.16f, cut: 0).Turn(0, -90).Move(0.55f, 1.1f, -0.98f).Paint("FFC733").Glow(0.5f)
                + carver.Prism(8, 0.28f, 0.2f, cut: 0).Turn(0, -90).Move(0.55f, 1.1f, -1).Paint("1E1A34")
                + carver.Revolve(4, (0.3f, 0), (0.02f, 0.8f)).Turn(0, 0, -16).Move(0.8f, 1.8f, -0.1f).Paint(speck)
            ).Twice()
            + carver.Revolve(4, (0.18f, 0), (0.02f, 0.5f)).Turn(0, -150).Move(0, 1, -1.1f).Paint("E8902C");
        // Two equal keys in a row make a pause. The head waits, tilts by 22 and holds it from 2 to
        // 3 seconds, then goes straight over into a turn of 60, held from 3.6 to 4.6, and returns.
        piece
            .Moving("Owl", 6)
            .Add(
                "Head",
                head,
                new(0, 1.75f, 0),
                null,
                new(0, default, new(0, 0, 0)),
                new(1.6f, default, new(0, 0, 0)),
                new(2, default, new(0, 0, 22)),
                new(3, default, new(0, 0, 22)),
                new(3.6f, default, new(0, 60, 0)),
                new(4.6f, default, new(0, 60, 0)),
                new(5.2f, default, new(0, 0, 0)),
                new(6, default, new(0, 0, 0))
            );
    }

    /// <summary>A balloon with the face of a panda, for those who want to see the wall from above.</summary>
    public static void PandaBalloon(PieceMaker piece)
    {
        const string white = "FFFDF6",
            black = "3A3448";
        var carver = piece.Carver;
        // Basket, ropes, passenger and fire are joined into the one shape, so that they all ride
        // with the balloon. The ropes run from 0.6 to 2.3 and so reach into both the basket, which
        // ends at 0.7, and the envelope, which begins at 2.1.
        var balloon =
            carver
                .Revolve(11, (0.5f, 2.1f), (1.5f, 3.2f), (2, 4.6f), (1.75f, 5.9f), (0.8f, 6.8f), (0.1f, 7))
                .Paint((_, _, _) => carver.Tint("F4F0F4", 0.04f))
            + carver.Ball(1.2f, 1.2f, 0.6f).Move(1.35f, 5.95f, 0).Paint(black).Twice()
            + carver.Ball(1.4f, 1.05f, 0.8f, 1, 0.03f).Move(0, 3.75f, -1.75f).Paint(white)
            + carver.Block(0.55f, 0.34f, 0.2f, 0.05f).Move(0, 4.4f, -2.15f).Paint(black)
            + (
                carver.Ball(0.8f, 1.1f, 0.3f, 1, 0.02f).Turn(0, 0, 24).Move(0.98f, 4.65f, -1.76f).Paint(black)
                + carver.Ball(0.3f, 0.36f, 0.2f).Move(0.74f, 5.1f, -2).Paint(white)
            ).Twice()
            + carver.Revolve(6, (0.55f, 0), (0.68f, 0.7f)).Paint("A9743E")
            + carver.Limb(new(0.5f, 0.6f, 0), new(0.5f, 2.3f, 0), 0.03f, 0.03f, 3).Paint("5A4630").Twice()
            + Fauna.Penguin(carver, "2FA8A0").Scale(1.1f).Move(0, 0.35f, 0)
            + Flames.Fire(carver, 0.2f, 0.1f, 0.6f, 2).Move(0, 1.9f, 0);
        // Sideways drift and height share one sine, so the balloon goes up and down a slanting
        // line. The roll uses the cosine: it is 3 as the balloon passes the middle and 0 at the
        // highest and lowest points.
        piece
            .Moving("Balloon", 8)
            .Add("Balloon", balloon, new(0, 0.4f, 0), t =>
                new(
                    t,
                    new(0.3f * MathF.Sin(t * MathF.Tau), 0.9f * MathF.Sin(t * MathF.Tau), 0),
                    new(0, 14 * MathF.Sin(t * MathF.Tau), 3 * MathF.Cos(t * MathF.Tau))
                )
            );
    }

    /// <summary>A whale of the northern lights swims through the air.</summary>
    public static void SkyWhale(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color low = Color.Hex("2FD8B8"),
            high = Color.Hex("7A6AF0");
        // The radius has three cases: 0.5 for the blunt snout, 1.15 just behind it, then a back
        // that falls from about 1.52 at t 0.2 to 0.16 at the tail. The power needs t to be no more
        // than 1, for a negative base would give NaN.
        var body = carver
            .Tube(
                [new(0, 0, -3.4f), new(0, 0.1f, -2.8f), new(0, 0.25f, -1.2f), new(0, 0.3f, 0.6f), new(0, 0.35f, 2.2f), new(0, 0.7f, 3.3f)],
                t =>
                    t < 0.05f ? 0.5f
                    : t < 0.2f ? 1.15f
                    : 1.55f * MathF.Pow(1 - t, 0.6f) + 0.16f,
                9
            )
            .Paint((middle, normal, _) => normal.Y < -0.5f ? Color.Hex("D8FFF4") : Color.Lerp(low, high, 0.5f + normal.Y / 2));
        // Just before the snout, which is a cone with a flat end.
        Vector3 OnFace(float x, float y) => new(x, y, -3.46f + 0.92f * MathF.Max(0, new Vector2(x, y).Length() - 0.5f));
        // The pupils are drawn 0.16 forward so that they show before the whites. The mouth takes
        // seven points from x -0.85 to 0.85, lowest at -0.42 in the middle and -0.12 at the
        // corners, and sends each through OnFace so that the smile bends with the snout.
        var parts =
            body
            + carver.Slab(2.4f, 0.16f, 1, 0.05f).Turn(22, 0, -18).Move(2.1f, -0.5f, -1).Paint(high).Twice()
            + carver.Slab(1.7f, 0.14f, 0.8f, 0.05f).Turn(-28, 0, 14).Move(0.8f, 0.75f, 3.7f).Paint(low).Twice()
            + carver.Ball(0.52f, 0.6f, 0.4f).Centre().Move(OnFace(0.72f, 0.42f)).Paint("FFFFFF").Twice()
            + carver.Ball(0.3f, 0.36f, 0.26f).Centre().Move(OnFace(0.7f, 0.42f) - 0.16f * Vector3.UnitZ).Paint("1E2466").Twice()
            + carver
                .Tube([.. Enumerable.Range(-3, 7).Select(i => i / 3f).Select(x => OnFace(x * 0.85f, 0.3f * x * x - 0.42f))], _ => 0.06f, 4)
                .Paint("1E2466");
        // The numbers above are scaled by 0.74 here, while the place and the motion are not. The
        // pitch follows the cosine and the height the sine, so the whale is tilted most where it
        // rises or sinks fastest and level at the top and bottom.
        piece
            .Moving("Whale", 7)
            .Add("Whale", parts.Scale(0.74f).Glow(0.6f), new(0, 2.2f, 0), t =>
                new(t, new(0, 1.1f * MathF.Sin(t * MathF.Tau), 0), new(14 * MathF.Cos(t * MathF.Tau), 0, 6 * MathF.Sin(t * MathF.Tau)))
            );
        piece.Halo(new(0, 2.8f, -3.4f), 3, "4FE8D0");
    }
}
