/*
 * Builds the small objects shown when a run ends, as particle bursts or little solid models.
 * Smoke, Cloud, Twinkle and Leaves each put one Once burst into a Part and an Effect and finish
 * with Passing. Eyes and Trolley add up painted Carver shapes and turn the sum into a model. Stars
 * and Birds hand Circling a function that makes one piece, and Circling sets the pieces in a
 * turning ring. Nothing is kept between calls.
 */
using static Content.EffectMaker;

namespace Content;

/// <summary>Small things that belong to the ends of runs: what is left of the runner, the stars that he sees, what he hangs from.</summary>
static class LastProps
{
    /// <summary>Smoke, which is all that is left of a runner who burnt.</summary>
    public static SceneObject Smoke() =>
        Effect(
                "Smoke",
                Part(
                    Once(
                        22,
                        new()
                        {
                            Mesh = Puff,
                            Colors = [Color.Hex("4A4044"), Color.Hex("6E6264"), Color.Hex("9A8E88")],
                            SizeOverLife = [0.5f, 1, 1, 0.8f, 0],
                            Emitter = Emitter.Ball,
                            EmitterSize = new(0.28f),
                            Life = new(0.7f, 1.3f),
                            StartSpeed = new(0.2f, 1.1f),
                            StartSize = new(0.12f, 0.27f),
                            Drag = 0.8f,
                            Gravity = -0.06f,
                            Spin = new(-60, 60),
                        }
                    ),
                    new(0, 0.65f, 0)
                )
            )
            .Passing();

    /// <summary>The cloud into which a runner has fallen.</summary>
    public static SceneObject Cloud() =>
        Effect(
                "Cloud",
                Part(
                    Once(
                        26,
                        new()
                        {
                            Mesh = Powder,
                            Colors = [Color.White],
                            SizeOverLife = [0.4f, 1, 1, 0.9f, 0.5f, 0],
                            Emitter = Emitter.Ring,
                            EmitterSize = new(0.5f),
                            Life = new(0.7f, 1.2f),
                            StartSpeed = new(0.6f, 3.2f),
                            StartSize = new(0.3f, 0.75f),
                            Drag = 0.85f,
                            Spin = new(-40, 40),
                        }
                    ),
                    default,
                    Up
                )
            )
            .Passing();

    /// <summary>A star that shines where a runner was thrown out of sight.</summary>
    public static SceneObject Twinkle() =>
        Effect(
                "Twinkle",
                Part(
                    Once(
                        2,
                        new()
                        {
                            Spark = Spark.Star,
                            Shines = true,
                            Colors = [Color.White, Color.Hex("FFF0B0")],
                            Life = new(0.45f, 0.6f),
                            StartSpeed = 0,
                            StartSize = new(5, 9),
                            SizeOverLife = [0, 1, 0.7f, 0.2f, 0],
                            Spin = 120,
                        }
                    )
                )
            )
            .Passing();

    /// <summary>Leaves that a tree loses when a runner hits it.</summary>
    public static SceneObject Leaves() =>
        Effect(
                "Leaves",
                Part(
                    Once(
                        34,
                        new()
                        {
                            Mesh = Leaf,
                            Colors = [Color.Hex("8FC32E")],
                            SizeOverLife = [0.8f, 1, 1, 0.9f],
                            Emitter = Emitter.Box,
                            EmitterSize = new(1.5f, 0.9f, 0.8f),
                            Life = new(1.3f, 2.2f),
                            StartSpeed = new(0.4f, 1.6f),
                            StartSize = new(0.06f, 0.13f),
                            Drag = 0.5f,
                            Gravity = 0.14f,
                            Wind = new(0.5f, 0, -0.3f),
                            Spin = new(-400, 400),
                        }
                    ),
                    new(0, 2.6f, 0.2f),
                    new(90, 0, 0)
                )
            )
            .Passing();

    /// <summary>The eyes of a runner in the dark, just before those of his head.</summary>
    public static SceneObject Eyes()
    {
        var carver = new Carver(4) { Unevenness = 0 };
        // The white is 0.05 deep, so its front lies at 0.025. The pupil, 0.02 deep and moved
        // forward by 0.024, reaches from 0.014 to 0.034 and so stands 0.009 out of the white
        // instead of being buried in it.
        var eye =
            carver.Block(0.105f, 0.13f, 0.05f, 0.022f).Centre().Paint("FFFFFF")
            + carver.Block(0.045f, 0.06f, 0.02f, 0).Centre().Move(-0.008f, 0, 0.024f).Paint("1A1210");
        // The move to the side has to come before Twice: without an offset, both eyes would lie in
        // one place. An eye 0.105 wide with its middle at 0.083 leaves a gap of 0.061 between the
        // two.
        return eye.Glow(0.9f).Move(0.083f, 0, 0).Twice().ToModel("Eyes");
    }

    /// <summary>
    /// Even stars are gold and odd ones pale. As five is an odd count, stars 4 and 0, which meet
    /// where the ring closes, share both colour and height.
    /// </summary>
    public static SceneObject Stars()
    {
        var carver = new Carver(5) { Unevenness = 0 };
        // Ten corners, 36 degrees apart, alternate between the radii 0.115 and 0.05, which makes
        // five points. Sine gives x and cosine y, so corner 0 is the upright tip at (0, 0.115) and
        // corner 1 the notch at about (0.029, 0.040).
        return Circling("Stars", 5, i =>
            carver
                .Extrude(
                    0.05f,
                    0.012f,
                    [
                        .. Enumerable
                            .Range(0, 10)
                            .Select(k => (k * MathF.Tau / 10, k % 2 == 0 ? 0.115f : 0.05f))
                            .Select(p => new Vector2(MathF.Sin(p.Item1), MathF.Cos(p.Item1)) * p.Item2),
                    ]
                )
                .Paint(i % 2 == 0 ? "FFD84A" : "FFF3B0")
                .Glow(0.7f)
        );
    }

    public static SceneObject Birds()
    {
        var carver = new Carver(6) { Unevenness = 0 };
        // A bird is built facing +Z, where its head and beak are moved, and Circling's quarter
        // turn relies on that. Twice belongs to the wing alone, as a call binds before +, while
        // Glow takes the whole sum in brackets.
        return Circling("Birds", 4, i =>
            (
                carver.Ball(0.11f, 0.1f, 0.17f, 1, 0).Centre().Paint(i % 2 == 0 ? "FFC93C" : "5AC8F0")
                + carver.Ball(0.085f, 0.085f, 0.085f, 1, 0).Centre().Move(0, 0.055f, 0.085f).Paint(i % 2 == 0 ? "FFD86A" : "8ADCF8")
                + carver.Block(0.025f, 0.02f, 0.05f, 0).Move(0, 0.04f, 0.14f).Paint("F0701E")
                + carver.Block(0.13f, 0.012f, 0.08f, 0).Turn(0, 0, 28).Move(0.08f, 0.02f, 0).Paint(i % 2 == 0 ? "E89A1E" : "2F8FD0").Twice()
            ).Glow(0.35f)
        );
    }

    /// <summary>Metres from the middle of the hands up to the cable.</summary>
    public const float TrolleyHeight = 0.46f;

    /// <summary>A wheel that runs along a cable, and the handle on ropes below it.</summary>
    public static SceneObject Trolley()
    {
        var carver = new Carver(7) { Unevenness = 0 };
        // Turned before it is raised, or the turn would swing it out to the side. Its middle lies
        // at 0.46 + 0.17 = 0.63 and the groove has radius 0.145, so the groove's lowest point is
        // at 0.485, just above the cable's height.
        var wheel = carver
            .Revolve(10, (0.12f, -0.045f), (0.16f, -0.04f), (0.145f, 0), (0.16f, 0.04f), (0.12f, 0.045f))
            .Turn(0, 0, 90)
            .Move(0, TrolleyHeight + 0.17f, 0)
            .Paint("F0B03C");
        // The ropes lean together, from 0.44 apart at the handle to 0.06 at height 0.56, which is
        // also the top of the box, so their ends are hidden inside it.
        var ropes = carver.Limb(new(0.22f, 0, 0), new(0.03f, TrolleyHeight + 0.1f, 0), 0.016f, 0.016f, 4).Twice().Paint("E8D2A0");
        // Centred before the turn, so the bar reaches from -0.3 to 0.3 and the model's origin
        // stays between the hands, from where TrolleyHeight is measured.
        var handle = carver.Prism(6, 0.034f, 0.6f).Centre().Turn(0, 0, 90).Paint("8A5428");
        var box = carver.Block(0.17f, 0.2f, 0.36f, 0.04f).Centre().Move(0, TrolleyHeight, 0).Paint("7A4A2C");
        return (wheel + ropes + handle + box).ToModel("Trolley");
    }

    /// <summary>Small things that fly round and round a dizzy head.</summary>
    static SceneObject Circling(string name, int count, Func<int, Shape> thing)
    {
        // The quarter turn points a piece along the circle, the move takes it 0.36 out, and only
        // then does the last turn carry it to its place; before the move, that turn would merely
        // spin it on the spot. Piece 1 of 5 ends at 72 degrees, raised by 0.05.
        var ring = Shape.Join(
            Enumerable.Range(0, count).Select(i => thing(i).Turn(90).Move(0, 0.05f * (i % 2), 0.36f).Turn(i * 360f / count))
        );
        return Effect(name, Turning(ring.ToModel("ring"), 1.1f));
    }
}
