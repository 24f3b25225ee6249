/*
 * Describes the light around the runner as particle systems, which Part places and Effect gathers
 * under a name. All builds six new objects each time it is read; these do without Passing, with
 * which Farewell, Coin, CloseCall and Revival end. Colours are hex with an optional alpha pair at
 * the end, so helpers that append such a pair need six bare digits. In the looping systems Most
 * lies above Rate times the longest Life, so change these together. Middle must stay declared
 * above _centre, because static fields are set in the order of the text and _centre is computed
 * from it.
 */
using static Content.EffectMaker;

namespace Content;

/// <summary>The light of powers and finds around the runner.</summary>
public static class PowerEffects
{
    /// <summary>Where the middle of a runner is.</summary>
    public static readonly Vector3 Middle = new(0, 0.62f, 0);

    /// <summary>The centre of what surrounds a runner: as a head with its hat is as large as the rest, it lies above his middle.</summary>
    static readonly Vector3 _centre = Middle + new Vector3(0, 0.17f, 0);
    /// <summary>
    /// Size over life for the stars of Grab, Shield and Coin: they open from nothing to full size,
    /// shrink to 0.6 and close again, so none pops in or out. The three share this one array, so
    /// treat it as read-only; a new curve for one of them needs its own array.
    /// </summary>
    static readonly float[] _flare = [0, 1, 0.6f, 0];

    /// <summary>In the order in which the game counts its power effects.</summary>
    public static List<SceneObject> All => [Grab(), Activate(), Magnet(), Boost(), Shield(), Bolt()];

    /// <summary>Something good was picked up: a ring runs out, stars fly up.</summary>
    static SceneObject Grab() =>
        Effect(
            "ObjectGrab",
            Part(
                Once(
                    1,
                    new()
                    {
                        Spark = Spark.Ring,
                        Shines = true,
                        Colors = [Color.Hex("FFF0A0"), Color.Hex("FFC23C80"), Color.Hex("FFA02000")],
                        Life = 0.45f,
                        StartSpeed = 0,
                        StartSize = 1.5f,
                        SizeOverLife = [0.1f, 0.7f, 0.92f, 1],
                        StaysBehind = false,
                    }
                ),
                Middle
            ),
            Part(
                Once(
                    1,
                    new()
                    {
                        Shines = true,
                        Colors = [Color.Hex("FFE9A0C0"), Color.Hex("FFC23C00")],
                        Life = 0.3f,
                        StartSpeed = 0,
                        StartSize = 1,
                        SizeOverLife = [0.6f, 1],
                        StaysBehind = false,
                    }
                ),
                Middle
            ),
            Part(
                Once(
                    16,
                    new()
                    {
                        Spark = Spark.Star,
                        Shines = true,
                        Colors = [Color.Hex("FFF8D0"), Color.Hex("FFD24A")],
                        Emitter = Emitter.Ball,
                        EmitterSize = new(0.3f),
                        Life = new(0.45f, 0.9f),
                        StartSpeed = new(1.6f, 3.4f),
                        StartSize = new(0.08f, 0.2f),
                        SizeOverLife = _flare,
                        Drag = 0.8f,
                        Gravity = -0.1f,
                        Spin = new(-200, 200),
                        StaysBehind = false,
                    }
                ),
                Middle
            )
        );

    /// <summary>A soft glow and slowly rising motes for as long as any power is on.</summary>
    static SceneObject Activate() =>
        Effect(
            "Activate",
            Part(
                new()
                {
                    Rate = 9,
                    Most = 14,
                    Shines = true,
                    Colors = [Color.Hex("FFE9A000"), Color.Hex("FFE9A0"), Color.Hex("FFD24A00")],
                    Emitter = Emitter.Ring,
                    EmitterSize = new(0.4f),
                    Life = new(0.7f, 1.1f),
                    StartSpeed = 0.05f,
                    StartSize = new(0.03f, 0.06f),
                    Gravity = -0.12f,
                    StaysBehind = false,
                },
                new(0, 0.1f, 0),
                Up
            )
        );

    /// <summary>Sparks that spiral inwards, red from one side and blue from the other.</summary>
    static SceneObject Magnet()
    {
        // One stream of sparks. The alpha pair "00" is appended to light, so it must be six
        // digits: "FF6A4A" becomes "FF6A4A00" and the spark fades in from nothing. The end colour
        // is used as it comes, so a spark is still bright when its life is over. At a speed of 2
        // to 2.8 for 0.4 to 0.6 seconds it covers 0.8 to 1.68, which is about the 1.3 from its
        // source to the middle.
        ParticleSystem Pull(string light, string end) =>
            new()
            {
                Rate = 15,
                Most = 14,
                Shines = true,
                Stretch = 0.05f,
                Colors = [Color.Hex(light + "00"), Color.Hex(light), Color.Hex(end)],
                Spread = 30,
                Life = new(0.4f, 0.6f),
                StartSpeed = new(2, 2.8f),
                StartSize = new(0.025f, 0.045f),
                StaysBehind = false,
            };
        // Straight at the middle would be -90 degrees from the right and 90 from the left. The
        // angles -70 and 110 are both 20 degrees off and exactly opposite to each other, so the
        // streams pass the middle on opposite sides, by about 1.3 * sin(20) = 0.44, and seem to
        // spiral once they turn. The inner Effect makes one object of both streams for Turning;
        // the ring stays outside it, as it needs no turning. That ring shrinks from 1.4 to 1.4 *
        // 0.65 = 0.91.
        return Effect(
            "CoinMagnet",
            Turning(
                Effect(
                    "pull",
                    Part(Pull("FF6A4A", "FFD0A0"), new(1.3f, 0, 0), new(0, -70, 0)),
                    Part(Pull("5AB8FF", "D0F0FF"), new(-1.3f, 0, 0), new(0, 110, 0))
                ),
                1.1f
            ),
            Part(
                new()
                {
                    Rate = 2.5f,
                    Most = 4,
                    Spark = Spark.Ring,
                    Shines = true,
                    // Gone before the runner's head would stick out of it.
                    Colors = [Color.Hex("FF9A6A00"), Color.Hex("FF9A6AA0"), Color.Hex("FFC0A000")],
                    Life = 0.7f,
                    StartSpeed = 0,
                    StartSize = 1.4f,
                    SizeOverLife = [1, 0.65f],
                    StaysBehind = false,
                },
                _centre
            )
        );
    }

    /// <summary>Flames at the heels, and the wind that a dash leaves.</summary>
    static SceneObject Boost() => Dash("Boost", "FFF0A0", "FF9A2E", "F0401E");

    /// <summary>
    /// The same dash as Boost in cold colours. Both come from Dash, so a change of rate, speed or
    /// place there alters the two alike; only name and colours can differ here.
    /// </summary>
    static SceneObject Bolt() => Dash("Bolt", "E8FFFF", "4AE0F0", "2A70F0");

    /// <summary>
    /// Flames, wind and a ring, for Boost and Bolt. A flame goes from hot through warm to cool,
    /// thins to alpha 90 hex, about 56 percent, and then to nothing. Since alpha pairs are appended
    /// to warm and cool, those must have six digits. The wind starts around 8 ahead and flies back
    /// 20 * 0.25 = 5 to 32 * 0.4 = 12.8, so a line born at z = 8 ends between 3 and -4.8, and many
    /// pass the runner. A ring comes each quarter of a second and lives 0.45, so one starts before
    /// the last has gone.
    /// </summary>
    static SceneObject Dash(string name, string hot, string warm, string cool) =>
        Effect(
            name,
            Part(
                new()
                {
                    Rate = 80,
                    Most = 50,
                    Shines = true,
                    Stretch = 0.06f,
                    Colors = [Color.Hex(hot), Color.Hex(warm), Color.Hex(cool + "90"), Color.Hex(cool + "00")],
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.22f, 0.34f, 0.05f),
                    Life = new(0.3f, 0.6f),
                    StartSpeed = new(4, 9),
                    StartSize = new(0.12f, 0.32f),
                    SizeOverLife = [0.7f, 1, 0.3f],
                    StaysBehind = false,
                },
                new(0, 0.55f, -0.1f),
                Back
            ),
            // Lines of wind all around, in front of the camera too.
            Part(
                new()
                {
                    Rate = 110,
                    Most = 70,
                    Colors = [Color.Hex("FFFFFF00"), Color.Hex("FFFFFF"), Color.Hex("FFFFFF00")],
                    Shines = true,
                    Stretch = 0.07f,
                    Emitter = Emitter.Box,
                    EmitterSize = new(3, 2, 5),
                    Life = new(0.25f, 0.4f),
                    StartSpeed = new(20, 32),
                    StartSize = new(0.018f, 0.045f),
                    StaysBehind = false,
                },
                new(0, 1.9f, 8),
                Back
            ),
            Part(
                new()
                {
                    Rate = 4,
                    Most = 4,
                    Spark = Spark.Ring,
                    Shines = true,
                    Colors = [Color.Hex(warm + "00"), Color.Hex(warm + "B0"), Color.Hex(cool + "00")],
                    Life = 0.45f,
                    StartSpeed = 0,
                    StartSize = 1,
                    SizeOverLife = [0.9f, 1.25f],
                    StaysBehind = false,
                },
                _centre
            )
        );

    /// <summary>A bubble. The game sets the size of its first system, so each layer lives only shortly.</summary>
    static SceneObject Shield()
    {
        // One layer of the bubble, made of flashes that stand still. A new one comes every 1 / 8 =
        // 0.125 seconds and lives 0.25, so two overlap: while one is at its brightest, the other
        // is just fading in or out, and the glow holds steady. A lower Rate or a shorter Life
        // would make the bubble blink. The colour needs six digits, as alpha is appended.
        ParticleSystem Layer(Spark form, string color) =>
            new()
            {
                Rate = 8,
                Most = 4,
                Spark = form,
                Shines = true,
                Colors = [Color.Hex(color + "00"), Color.Hex(color), Color.Hex(color + "00")],
                Life = 0.25f,
                StartSpeed = 0,
                StartSize = 0.6f,
                StaysBehind = false,
            };
        // The ring has to stay the first part, because the game resizes the first system and would
        // otherwise change another layer. Both layers start from the same StartSize of 0.6, and
        // the last argument of Part sets them apart, 1.55 against 1.7. The default before it only
        // fills the place of the rotation. The stars have no speed of their own: Turning alone
        // carries them round, and being a single part they need no inner Effect, as the two
        // streams of Magnet do.
        return Effect(
            "Shield",
            Part(Layer(Spark.Ring, "6AD0FF"), _centre, default, 1.55f),
            // Faint: the runner keeps his colours on a bright road, too.
            Part(Layer(Spark.Soft, "0E2C50"), _centre, default, 1.7f),
            Turning(
                Part(
                    new()
                    {
                        Rate = 9,
                        Most = 8,
                        Spark = Spark.Star,
                        Shines = true,
                        Colors = [Color.Hex("D8F6FF")],
                        Emitter = Emitter.Ring,
                        EmitterSize = new(0.85f),
                        Life = 0.7f,
                        StartSpeed = 0,
                        StartSize = new(0.08f, 0.16f),
                        SizeOverLife = _flare,
                        StaysBehind = false,
                    },
                    _centre,
                    Up
                ),
                2
            )
        );
    }

    /// <summary>A last ring and drops of light, when a bubble or magnet ends.</summary>
    public static SceneObject Farewell(string name, string color) =>
        Effect(
                name,
                Part(
                    Once(
                        1,
                        new()
                        {
                            Spark = Spark.Ring,
                            Shines = true,
                            Colors = [Color.Hex("FFFFFF"), Color.Hex(color + "A0"), Color.Hex(color + "00")],
                            Life = 0.35f,
                            StartSpeed = 0,
                            StartSize = 1.5f,
                            SizeOverLife = [0.25f, 0.8f, 1],
                            StaysBehind = false,
                        }
                    ),
                    Middle
                ),
                Part(
                    Once(
                        12,
                        new()
                        {
                            Shines = true,
                            Colors = [Color.Hex("FFFFFF"), Color.Hex(color), Color.Hex(color + "00")],
                            Emitter = Emitter.Ball,
                            EmitterSize = new(0.35f),
                            Life = new(0.3f, 0.55f),
                            StartSpeed = new(1.2f, 2.6f),
                            StartSize = new(0.05f, 0.12f),
                            Gravity = 0.5f,
                            StaysBehind = false,
                        }
                    ),
                    Middle
                )
            )
            .Passing();

    /// <summary>A coin goes into the purse.</summary>
    public static SceneObject Coin() =>
        Effect(
                "Coin",
                Part(
                    Once(
                        1,
                        new()
                        {
                            Shines = true,
                            Colors = [Color.Hex("FFE08AC0"), Color.Hex("FFC23C00")],
                            Life = 0.18f,
                            StartSpeed = 0,
                            StartSize = 0.45f,
                            SizeOverLife = [0.5f, 1],
                            StaysBehind = false,
                        }
                    )
                ),
                Part(
                    Once(
                        4,
                        new()
                        {
                            Spark = Spark.Star,
                            Shines = true,
                            Colors = [Color.Hex("FFF8D8"), Color.Hex("FFD24A")],
                            Emitter = Emitter.Ball,
                            EmitterSize = new(0.15f),
                            Life = new(0.2f, 0.4f),
                            StartSpeed = new(1, 2.4f),
                            StartSize = new(0.06f, 0.15f),
                            SizeOverLife = _flare,
                            Drag = 0.7f,
                            StaysBehind = false,
                        }
                    )
                )
            )
            .Passing();

    /// <summary>The gust from an obstacle that has just missed the runner.</summary>
    public static SceneObject CloseCall() =>
        Effect(
                "CloseCall",
                Part(
                    Once(
                        26,
                        new()
                        {
                            Colors = [Color.Hex("FFFFFF00"), Color.Hex("FFFFFFD0"), Color.Hex("FFFFFF00")],
                            Shines = true,
                            Stretch = 0.06f,
                            Emitter = Emitter.Box,
                            EmitterSize = new(1.6f, 1, 3),
                            Life = new(0.2f, 0.35f),
                            StartSpeed = new(16, 26),
                            StartSize = new(0.014f, 0.028f),
                            StaysBehind = false,
                        }
                    ),
                    new(0, 1, 4),
                    Back
                )
            )
            .Passing();

    /// <summary>Before a fast camera: the air itself, and petals that it carries.</summary>
    public static SceneObject Slipstream()
    {
        // Streaks along one edge of the view. The side is -1 or 1 and only sets the sign of x, so
        // the streaks lie 1.6 to the left or right and leave the middle free; 0 would put them
        // right in front. They fly back 17 * 0.22 = 3.7 to 26 * 0.34 = 8.8 from about z = 7, so
        // some vanish ahead and the longest fly past the origin.
        static SceneObject Edge(int side) =>
            Part(
                new()
                {
                    Rate = 15,
                    Most = 8,
                    Shines = true,
                    Stretch = 0.06f,
                    Colors = [Color.Hex("FFFFFF00"), Color.Hex("FFFFFF90"), Color.Hex("FFFFFF00")],
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.3f, 1.9f, 1.2f),
                    Life = new(0.22f, 0.34f),
                    StartSpeed = new(17, 26),
                    StartSize = new(0.008f, 0.016f),
                    StaysBehind = false,
                },
                new(side * 1.6f, 0, 7),
                Back
            );
        // The two edges run with the petals as three systems of one effect. A petal comes only
        // every 1 / 1.6 = 0.625 seconds and lives at most 1.1, so seldom more than two are in
        // sight. It flies slower than the streaks but lives longer, covering 9 * 0.7 = 6.3 to 14 *
        // 1.1 = 15.4. None of the systems is set to stop, so there is no Passing here.
        return Effect(
            "Slipstream",
            Edge(-1),
            Edge(1),
            Part(
                new()
                {
                    Rate = 1.6f,
                    Most = 5,
                    Mesh = Leaf,
                    Colors = [Color.Hex("FFE3A0")],
                    Emitter = Emitter.Box,
                    EmitterSize = new(1.5f, 1.6f, 0.5f),
                    Spread = 12,
                    Life = new(0.7f, 1.1f),
                    StartSpeed = new(9, 14),
                    StartSize = new(0.035f, 0.06f),
                    Spin = new(-500, 500),
                    StaysBehind = false,
                },
                new(0.4f, 0.5f, 9),
                Back
            )
        );
    }

    /// <summary>Sun on the ground around a waiting runner, and dust that dances in it.</summary>
    public static SceneObject SunPool()
    {
        // The number of rings sets the brightness as well as the softness, since each disc adds
        // its own light: with more rings, the alpha in the paint below must go down to keep the
        // same middle. The sides only make the rim rounder.
        const int rings = 18,
            sides = 24;
        // Reach of the largest disc, in the same units as the box of motes below. The others are
        // fractions of it, so the pool grows as a whole when this changes.
        const float radius = 1.2f;
        // Each disc adds a little light: together they have a soft edge.
        var discs = Shape.Join(
            Enumerable
                .Range(0, rings)
                .Select(ring =>
                    Shape.Of([.. Enumerable.Range(0, sides).Select(i => (Vector3[])[Rim(ring, i), Vector3.Zero, Rim(ring, i + 1)])])
                )
        );
        // Raised a little, because a pool level with the ground would compete with it for the same
        // pixels and flicker. The discs themselves all lie at height 0 within this object.
        var pool = new SceneObject("pool") { LocalPosition = new(0, 0.035f, 0) };
        // The alpha 08 is 8 of 255, about 3 percent for one disc. All 18 overlap at the middle and
        // add up to 144 of 255; halfway out, just beyond 0.6, nine are left with 72, and at the
        // rim a single one with 8. A shadow would darken the very ground that the pool should
        // light, so it casts none. The material is shared: changing its settings here would reach
        // whatever else uses it.
        pool.Add(
            new MeshRenderer
            {
                Mesh = discs.Paint("FFC46A08").ToMesh("pool"),
                SharedMaterial = Materials.Light,
                CastsShadow = false,
            }
        );
        // The pool is a plain object beside the particle part, and Effect takes both as children.
        // Motes drift in all directions at no more than 0.1, and the slightly negative gravity
        // lets them rise. They fade in and out through alpha 00, so none appears suddenly. With 5
        // a second and lives up to 4.5, about 22 can be alive, close under the limit of 24: a
        // longer life needs a higher Most.
        return Effect(
            "SunPool",
            pool,
            Part(
                new()
                {
                    Rate = 5,
                    Most = 24,
                    Shines = true,
                    Colors = [Color.Hex("FFE9A000"), Color.Hex("FFE9A0C0"), Color.Hex("FFE9A000")],
                    Emitter = Emitter.Box,
                    EmitterSize = new(1.1f, 0.6f, 0.8f),
                    Spread = 180,
                    Life = new(2.5f, 4.5f),
                    StartSpeed = new(0.02f, 0.1f),
                    StartSize = new(0.012f, 0.026f),
                    Gravity = -0.003f,
                },
                new(0, 0.9f, 0)
            )
        );

        // Corner of a disc, with ring from 0 to 17 and side from 0 to 24. Each triangle asks for
        // its side and the next one, so the last asks for side 24, which falls on side 0 again,
        // but for rounding, and closes the disc.
        static Vector3 Rim(int ring, int side)
        {
            // Side 0 points along +Z and each further side adds 360 / 24 = 15 degrees. The product
            // with Tau comes first, so the division is done in floats.
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            // With ring + 1 the smallest disc has radius 1.2 * 1 / 18 = 0.067 instead of 0, and
            // the largest has exactly 1.2. The float radius must stay first in the product: (ring
            // + 1) / rings alone is an integer division and would give 0 for all rings but the
            // last.
            return new Vector3(sin, 0, cos) * (radius * (ring + 1) / rings);
        }
    }

    /// <summary>Back to life in a pillar of light.</summary>
    public static SceneObject Revival() =>
        Effect(
                "Revival",
                Part(
                    Once(
                        3,
                        new()
                        {
                            Spark = Spark.Ring,
                            Shines = true,
                            Colors = [Color.Hex("D8FFF0"), Color.Hex("33D9BF80"), Color.Hex("33D9BF00")],
                            Life = new(0.5f, 1.1f),
                            StartSpeed = new(0.2f, 1.4f),
                            StartSize = new(1.2f, 2),
                            SizeOverLife = [0.1f, 0.8f, 1],
                        }
                    ),
                    new(0, 0.4f, 0),
                    Up
                ),
                Part(
                    new()
                    {
                        Loops = false,
                        Duration = 0.8f,
                        Rate = 70,
                        Most = 70,
                        Shines = true,
                        Stretch = 0.09f,
                        Colors = [Color.Hex("FFFFFF00"), Color.Hex("E8FFF4"), Color.Hex("FFE9A000")],
                        Emitter = Emitter.Ring,
                        EmitterSize = new(0.7f),
                        Life = new(0.5f, 1),
                        StartSpeed = 0.05f,
                        Wind = new(0, 4.5f, 0),
                        StartSize = new(0.02f, 0.05f),
                    },
                    default,
                    Up
                ),
                Part(
                    Once(
                        1,
                        new()
                        {
                            Shines = true,
                            Colors = [Color.Hex("FFF3C4"), Color.Hex("FFD24A00")],
                            Life = 0.7f,
                            StartSpeed = 0,
                            StartSize = 2.4f,
                            SizeOverLife = [0.5f, 1],
                        }
                    ),
                    Middle
                )
            )
            .Passing();
}
