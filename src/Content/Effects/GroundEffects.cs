/*
 * Builds the particle effects for the ground under the runner, as small trees of scene objects.
 * Most methods describe particle systems, wrap each in Part with a place and a direction, and join
 * them with Effect under a named root; EffectLibrary then files the result by that name or ties it
 * to a runner event. Once makes a system a single burst, and it overwrites Loops, Rate, Duration,
 * Most and Bursts, so setting these in the initializer inside it has no effect. Effects that end
 * in Passing carry a Flourish, which returns them to their pool. The dust effects share the
 * colours and the size curve below.
 */
using static Content.EffectMaker;

namespace Content;

/// <summary>What the runner stirs up from the ground, in the colours of the old road.</summary>
static class GroundEffects
{
    /// <summary>
    /// Nearly white, so that the paint of the mesh decides the hue: the same pair serves the sandy
    /// Puff in Stumble and the bluish white Powder in Plume. The last colour still has an alpha of
    /// 0.2, so colour alone does not make a cloudlet vanish; the size curve that goes with it has
    /// to end at 0. A change here shows in all effects that use the pair, from footsteps to
    /// crashes.
    /// </summary>
    static readonly Color[] _dust = [Color.White.Fade(0.7f), new(0.95f, 0.92f, 0.88f, 0.2f)];
    /// <summary>
    /// Factors on the start size over a particle's life. A cloudlet that starts with 0.2 begins at
    /// 0.1, swells to 0.2, holds 0.19, shrinks to 0.12 and ends at 0. The closing 0 matters: the
    /// dust colours do not fade out fully, and the drops in Dive do not fade at all, so with a
    /// larger last value they would blink out at full view.
    /// </summary>
    static readonly float[] _swell = [0.5f, 1, 0.95f, 0.6f, 0];

    /// <summary>Dust flies along with the runner, or a fast one would have left it behind before it is seen.</summary>
    static readonly Vector3 _after = new(-16, 0, 0);

    /// <summary>The soft shadow under a figure in a menu. The camera there sees it almost from the side, so it is darker than on the road.</summary>
    public static SceneObject Shade()
    {
        // A plain mesh, not a particle system, so it is put together without Effect and Part. It
        // borrows the shader of Materials.Blob but gets a material of its own, because a colour
        // set on the Blob material itself would change whatever else is drawn with it. It casts no
        // shadow, since it already stands for one. The root's name is also its path in
        // EffectLibrary.
        var shade = new SceneObject("Shade");
        shade.Add(
            new MeshRenderer
            {
                Mesh = SoftShadow.Of(0.58f),
                SharedMaterial = new()
                {
                    Name = "Shade",
                    Shader = Materials.Blob.Shader,
                    Color = Color.White.Fade(1.7f),
                },
                CastsShadow = false,
            }
        );
        // Handed back without Passing, unlike the other effects that EffectLibrary.Recipe takes
        // from this class. A burst is over after a moment and can go back to its pool, but this
        // shadow has to lie there for as long as the figure stands on it, so it must not get a
        // Flourish.
        return shade;
    }

    /// <summary>For a figure whose clips tell when a foot comes down.</summary>
    public static SceneObject Steps(float size, float width = 0.1f) =>
        Part(
            new()
            {
                PlaysOnStart = false,
                Rate = 0,
                Most = 24,
                Mesh = Puff,
                Colors = _dust,
                SizeOverLife = _swell,
                Emitter = Emitter.Box,
                EmitterSize = new(width, 0.02f, 0.02f),
                Life = new(0.3f, 0.5f),
                StartSpeed = new(5, 8.5f),
                StartSize = new(0.05f * size, 0.11f * size),
                Gravity = 0.12f,
                Drag = 0.6f,
                Spin = new(-120, 120),
            },
            new(0, 0.05f, 0),
            _after
        );

    /// <param name="cloud">What the ground is made of; dust when nothing is said.</param>
    public static SceneObject Land(Mesh? cloud = null) =>
        Effect(
            "Land",
            Part(
                Once(
                    18,
                    new()
                    {
                        Emitter = Emitter.Ring,
                        EmitterSize = new(0.28f),
                        Mesh = cloud ?? Puff,
                        Colors = _dust,
                        SizeOverLife = _swell,
                        Life = new(0.35f, 0.5f),
                        // Slow and large enough to stay one ring, not crumbs.
                        StartSpeed = new(2.3f, 2.7f),
                        StartSize = new(0.15f, 0.25f),
                        Gravity = -0.05f,
                        Drag = 0.89f,
                        Spin = new(-90, 90),
                        StaysBehind = false,
                    }
                ),
                new(0, 0.06f, 0),
                Up
            ),
            Part(
                Once(
                    6,
                    new()
                    {
                        Mesh = Pebble,
                        Life = new(0.4f, 0.6f),
                        StartSpeed = new(2, 3.6f),
                        StartSize = new(0.02f, 0.045f),
                        Spread = 55,
                        Gravity = 1,
                        Spin = new(-600, 600),
                        SizeOverLife = [1, 1, 0.6f],
                        StaysBehind = false,
                    }
                ),
                new(0, 0.05f, 0),
                Up
            )
        );

    /// <summary>Soles that brake in a corner: dust and grit fly on where the runner came from.</summary>
    public static SceneObject Skid(Mesh? cloud = null) =>
        Effect(
            "Turn",
            Part(
                Once(
                    12,
                    new()
                    {
                        Mesh = cloud ?? Puff,
                        Colors = _dust,
                        SizeOverLife = _swell,
                        Emitter = Emitter.Box,
                        EmitterSize = new(0.25f, 0.02f, 0.3f),
                        Spread = 35,
                        Life = new(0.35f, 0.65f),
                        StartSpeed = new(2.5f, 5),
                        StartSize = new(0.08f, 0.2f),
                        Drag = 0.85f,
                        Gravity = 0.05f,
                        Spin = new(-120, 120),
                    }
                ),
                new(0, 0.06f, 0),
                new(-20, 180, 0)
            ),
            Part(
                Once(
                    9,
                    new()
                    {
                        Mesh = Pebble,
                        Spread = 40,
                        Life = new(0.4f, 0.7f),
                        StartSpeed = new(4, 8),
                        StartSize = new(0.02f, 0.05f),
                        Gravity = 1,
                        Spin = new(-600, 600),
                        SizeOverLife = [1, 1, 0.6f],
                    }
                ),
                new(0, 0.06f, 0),
                new(-25, 180, 0)
            )
        );

    /// <summary>A long spray of dust and grit for as long as the slide lasts.</summary>
    public static SceneObject Slide(Mesh? cloud = null) =>
        Effect(
            "SlideDuck",
            Part(
                new()
                {
                    Rate = 46,
                    Most = 50,
                    Mesh = cloud ?? Puff,
                    Colors = _dust,
                    SizeOverLife = _swell,
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.16f, 0.02f, 0.1f),
                    Life = new(0.35f, 0.75f),
                    StartSpeed = new(4, 9),
                    StartSize = new(0.07f, 0.19f),
                    Gravity = 0.1f,
                    Drag = 0.6f,
                    Spin = new(-120, 120),
                },
                new(0, 0.06f, 0.3f),
                _after
            ),
            Part(
                new()
                {
                    Rate = 60,
                    Most = 40,
                    Colors = [Color.Hex("FFE9A8"), Color.Hex("FF9A3C"), Color.Hex("FF5A2000")],
                    Shines = true,
                    Stretch = 0.03f,
                    Spread = 28,
                    Life = new(0.15f, 0.4f),
                    StartSpeed = new(2.5f, 6),
                    StartSize = new(0.012f, 0.025f),
                    Gravity = 0.8f,
                    StaysBehind = false,
                },
                new(0, 0.05f, 0.35f),
                new(-28, 180, 0)
            )
        );

    /// <summary>
    /// Three layers that end by themselves: sparks that fall back, flames that rise with the
    /// runner, and smoke that starts 0.15 seconds late. Rate times Duration stays below Most in
    /// each, so the cap cuts nothing: 42 × 0.8 is about 34 of 40 sparks, 46 × 0.7 about 32 of 60
    /// flames, 18 × 0.8 about 14 of 24 puffs of smoke. Whoever raises a rate should check this
    /// again. The smoke's first and last colours have an alpha of 0, so it neither pops in nor
    /// breaks off. Ground uses this effect for each surface it maps.
    /// </summary>
    public static SceneObject Fire() =>
        Effect(
            "DeathByFire",
            Part(
                new()
                {
                    Loops = false,
                    Duration = 0.8f,
                    Rate = 42,
                    Most = 40,
                    Shines = true,
                    Stretch = 0.03f,
                    Colors = [Color.Hex("FFF6C8"), Color.Hex("FFB83A"), Color.Hex("F0401800")],
                    Spread = 45,
                    Life = new(0.4f, 0.8f),
                    StartSpeed = new(2, 4.5f),
                    StartSize = new(0.014f, 0.028f),
                    Gravity = 0.35f,
                },
                new(0, 0.2f, 0),
                Up
            ),
            Part(
                new()
                {
                    Loops = false,
                    Duration = 0.7f,
                    Rate = 46,
                    Most = 60,
                    Colors = [Color.Hex("FFF2B0"), Color.Hex("FFB02E"), Color.Hex("F0501E"), Color.Hex("7A201800")],
                    Shines = true,
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.25f, 0.25f, 0.05f),
                    Life = new(0.35f, 0.7f),
                    StartSpeed = new(0.4f, 1.2f),
                    StartSize = new(0.14f, 0.34f),
                    SizeOverLife = [0.5f, 1, 0.7f, 0.1f],
                    Gravity = -0.2f,
                    // They stay at the trousers, wherever these go.
                    StaysBehind = false,
                },
                new(0, 0.1f, 0),
                Up
            ),
            Part(
                new()
                {
                    StartDelay = 0.15f,
                    Loops = false,
                    Duration = 0.8f,
                    Rate = 18,
                    Most = 24,
                    Colors = [Color.Hex("7A4A3000"), Color.Hex("7A4A3060"), Color.Hex("7A625AA0"), Color.Hex("9A847800")],
                    SizeOverLife = [0.5f, 0.8f, 1, 1.1f],
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.2f, 0.2f, 0.3f),
                    Life = new(0.6f, 1),
                    StartSpeed = new(1, 2.2f),
                    StartSize = new(0.3f, 0.5f),
                    Gravity = -0.12f,
                    Drag = 0.4f,
                },
                new(0, 0.5f, 0),
                Up
            )
        );

    /// <summary>Into water: a crown of drops, and rings that run away over it.</summary>
    public static SceneObject Splash(string name) =>
        Effect(
            name,
            Part(
                Once(
                    30,
                    new()
                    {
                        Colors = [Color.Hex("FFFFFFE0"), Color.Hex("BFF2F0C0"), Color.Hex("8FE0E000")],
                        Emitter = Emitter.Ring,
                        EmitterSize = new(0.22f),
                        Stretch = 0.03f,
                        Life = new(0.5f, 0.9f),
                        StartSpeed = new(0.5f, 1.4f),
                        StartSize = new(0.03f, 0.07f),
                        Wind = new(0, 2.6f, 0),
                        Gravity = 0.9f,
                    }
                ),
                new(0, 0.05f, 0),
                Up
            ),
            Part(
                Once(
                    18,
                    new()
                    {
                        Mesh = Drop,
                        Colors = [Color.White],
                        Spread = 35,
                        Life = new(0.35f, 0.6f),
                        StartSpeed = new(2, 4),
                        StartSize = new(0.03f, 0.075f),
                        Gravity = 0.9f,
                        SizeOverLife = [0.6f, 1, 0.7f, 0],
                    }
                ),
                default,
                Up
            )
        );

    /// <summary>Somebody has fallen into deep water: a crown goes up and comes down again, and two rings run away over the surface.</summary>
    public static SceneObject Plunge() =>
        Effect(
                "Splash",
                Part(
                    Once(
                        64,
                        new()
                        {
                            Colors = [Color.Hex("FFFFFF"), Color.Hex("D8FFFF"), Color.Hex("8FE8E800")],
                            Emitter = Emitter.Ring,
                            EmitterSize = new(0.4f),
                            Stretch = 0.07f,
                            Life = new(0.55f, 0.95f),
                            StartSpeed = new(1.1f, 2.1f),
                            StartSize = new(0.05f, 0.1f),
                            Wind = new(0, 5.2f, 0),
                            Gravity = 1.35f,
                        }
                    ),
                    default,
                    Up
                ),
                Part(
                    Once(
                        22,
                        new()
                        {
                            Mesh = Drop,
                            Colors = [Color.White, Color.Hex("D8FFFB")],
                            SizeOverLife = [0.8f, 1, 0.7f, 0],
                            Emitter = Emitter.Ring,
                            EmitterSize = new(0.3f),
                            Spread = 14,
                            Life = new(0.45f, 0.85f),
                            StartSpeed = new(0.4f, 1.3f),
                            StartSize = new(0.04f, 0.09f),
                            Wind = new(0, 5.4f, 0),
                            Gravity = 1.5f,
                        }
                    ),
                    default,
                    Up
                ),
                Ripple(1.1f, 2.6f),
                Ripple(1.5f, 1.7f)
            )
            .Passing();

    /// <summary>A ring of foam that runs outwards over still water.</summary>
    static SceneObject Ripple(float seconds, float radius)
    {
        // The path is a circle of radius 1, so that the scale set by the animation below is at
        // once the ring's radius. It takes 25 points for 24 steps, because the last has to fall on
        // the first to close the ring: i = 0 gives (0, 0, 1), i = 6 gives (1, 0, 0), and i = 24
        // comes round to (0, 0, 1) again. The divisor must stay a float, or integer division would
        // put the first 24 points on one spot. Scaling the height by 0.4 flattens the tube, from
        // 0.045 to 0.018 on either side of its middle, and leaves the radius alone.
        var ring = new Carver(9) { Unevenness = 0 }
            .Tube(
                [.. Enumerable.Range(0, 25).Select(i => i / 24f * MathF.Tau).Select(a => new Vector3(MathF.Sin(a), 0, MathF.Cos(a)))],
                _ => 0.045f,
                4
            )
            .Scale(1, 0.4f, 1)
            .Paint("E8FFFC")
            .Glow(0.55f)
            .ToModel("ripple");
        // Lifts the ring clear of the effect's origin: with 0.018 of tube below its middle, its
        // underside lies at about 0.042. The animation drives only the scale, so this height holds
        // while the ring grows.
        ring.LocalPosition = new(0, 0.06f, 0);
        // Relies on ToModel having put a MeshRenderer on the object; without one this line would
        // throw. With shadows on, a dark ring would run over the water along with the foam.
        ring.Get<MeshRenderer>()!.CastsShadow = false;
        // Times and Values pair up one to one, so a key added to one needs its partner in the
        // other. Ripple(1.1f, 2.6f) has the radii 0.15, 1.43, 2.21 and 2.6 at 0, 0.385, 0.77 and
        // 1.1 seconds: it shoots out and then slows down, as a wave does. The height falls to 0 at
        // the end, which makes the ring vanish without any fading of its colour. The first 0.15
        // does not depend on radius, so a radius below about 0.27 would make the ring shrink
        // before it grows. Scale has three axes; the fourth number is only there to fill the
        // vector.
        var grow = new Track
        {
            Channel = Channel.Scale,
            Times = [0, seconds * 0.35f, seconds * 0.7f, seconds],
            Values =
            [
                new(0.15f, 1, 0.15f, 0),
                new(radius * 0.55f, 1, radius * 0.55f, 0),
                new(radius * 0.85f, 0.6f, radius * 0.85f, 0),
                new(radius, 0, radius, 0),
            ],
        };
        // The player sits on the ring itself, so the track scales the ring and not the whole
        // splash. It has to start on its own, because nothing here calls it: without
        // PlayAutomatically the ring would just lie there at radius 1.
        ring.Add(
            new AnimationPlayer
            {
                PlayAutomatically = true,
                Clips =
                [
                    new()
                    {
                        // Length equals the time of the last key. A shorter clip would stop before
                        // the height reaches 0 and leave a visible ring. Wrap is not set, whereas
                        // Turning in EffectMaker sets Wrap.Loop; looped, the ring would jump back
                        // to 0.15 and run out again.
                        Name = "Grow",
                        Length = seconds,
                        Tracks = [grow],
                    },
                ],
            }
        );
        // Carries no Flourish of its own, as Plunge puts one on the root that holds both rings.
        // Called there with 1.1 and 2.6, then with 1.5 and 1.7, it gives a fast wide ring and a
        // slow narrow one. They start together and draw apart: when the first reaches 2.6 after
        // 1.1 seconds, the second is only a little past 1.4.
        return ring;
    }

    /// <summary>The constant spray beside a runner who glides through water.</summary>
    public static SceneObject Spray() =>
        Effect(
            "Constant",
            Part(
                new()
                {
                    Rate = 50,
                    Most = 50,
                    Colors = [Color.Hex("FFFFFFD0"), Color.Hex("BFF2F000")],
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.3f, 0.02f, 0.05f),
                    Stretch = 0.02f,
                    Life = new(0.3f, 0.6f),
                    StartSpeed = new(1.5f, 3.5f),
                    StartSize = new(0.03f, 0.08f),
                    Gravity = 0.9f,
                },
                new(0, 0.05f, 0.2f),
                new(-45, 180, 0)
            )
        );

    /// <summary>Two wings of water beside a runner who shoots down a channel, and two waves that part behind him.</summary>
    public static SceneObject Wake()
    {
        // Side is -1 or 1 and mirrors both the place and the direction; 0 would put the wing in
        // the middle, facing forward. A turn of 118 degrees goes past square, so the water flies
        // outwards and somewhat back: with the tilt of 48 degrees, a drop's direction is about
        // 0.74 up, 0.59 to the side and 0.31 backwards. At most 60 × 0.55 = 33 drops live at once,
        // below the cap of 50. StaysBehind is off, so the wings keep to the runner instead of
        // trailing off.
        static SceneObject Wing(int side) =>
            Part(
                new()
                {
                    Rate = 60,
                    Most = 50,
                    Colors = [Color.Hex("FFFFFFF0"), Color.Hex("CFFBFAD0"), Color.Hex("9FEFF000")],
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.06f, 0.02f, 0.35f),
                    Stretch = 0.025f,
                    Spread = 12,
                    Life = new(0.3f, 0.55f),
                    StartSpeed = new(2.6f, 4.4f),
                    StartSize = new(0.035f, 0.09f),
                    Gravity = 0.9f,
                    StaysBehind = false,
                },
                new(side * 0.3f, 0.08f, 0.25f),
                new(-48, side * 118, 0)
            );
        // The wings have a steady rate and no Flourish, so they last until whoever shows the
        // effect stops it. The root bears the name of the event it serves, as do those of Spray,
        // Scratch and Plume. That does no harm in the mappings, but in EffectLibrary.Recipe these
        // four would all claim "Effects/Constant".
        return Effect("Constant", Wing(-1), Wing(1), Traces.Foam());
    }

    /// <summary>A diving runner leaves the two waves behind him, and bubbles burst over him.</summary>
    public static SceneObject Dive()
    {
        // The same waves that Wake uses, so the trail goes on when the runner ducks from one
        // effect into the other. Wake passes them straight to Effect; here they are held in a
        // local first, because their position has to be set.
        var waves = Traces.Foam();
        // Replaces the whole position that Traces.Foam() gave, not just the height. It can be set
        // before the waves have a parent, since Effect attaches parts with keepWorld: false and
        // local values then count from the effect's root.
        waves.LocalPosition = new(0, 0.25f, 0);
        // The bubbles come from a box 0.7 wide and 0.9 long, set 0.4 up, so they rise over the
        // whole diver and not from one point. At most 90 × 0.5 = 45 live at once, below the cap of
        // 60. Their colours stay solid, and it is the last 0 of the size curve that makes them
        // burst. The root has the same name as that of Slide, which serves the same event on other
        // ground.
        return Effect(
            "SlideDuck",
            Part(
                new()
                {
                    Rate = 90,
                    Most = 60,
                    Mesh = Drop,
                    Colors = [Color.White, Color.Hex("D8FFFF")],
                    SizeOverLife = _swell,
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.7f, 0.02f, 0.9f),
                    Life = new(0.25f, 0.5f),
                    StartSpeed = new(0.5f, 1.4f),
                    StartSize = new(0.025f, 0.06f),
                    Gravity = 0.3f,
                    Spread = 30,
                },
                new(0, 0.4f, 0.2f),
                Up
            ),
            waves
        );
    }

    /// <summary>What a sled does to ice: two scratches, a fine spray, and in bends a fan.</summary>
    public static SceneObject Scratch()
    {
        // One side's spray, with side as -1 or 1. The sign mirrors the place and the turn, so both
        // fans come from one description and cannot drift apart when the numbers are tuned.
        static SceneObject Fan(int side)
        {
            // Turned by 128 degrees, it throws further back than the wings in Wake, which turn by
            // 118. The rate and the cap nearly meet: 190 a second with a mean life of 0.45 seconds
            // keeps about 86 particles alive, and only if all lived the full 0.6 would the 114
            // exceed the cap of 110. A longer life or a higher rate therefore needs a higher Most,
            // or the fan will show gaps.
            var fan = Part(
                new()
                {
                    Rate = 190,
                    Most = 110,
                    Colors = [Color.White, Color.Hex("F0FCFF"), Color.Hex("BFEAFA00")],
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.03f, 0.02f, 0.4f),
                    Stretch = 0.045f,
                    Life = new(0.3f, 0.6f),
                    StartSpeed = new(3, 9),
                    StartSize = new(0.05f, 0.13f),
                    Gravity = 1,
                    StaysBehind = false,
                },
                new(side * 0.24f, 0.04f, -0.1f),
                new(-46, side * 128, 0)
            );
            // Sits on the same object as the particle system that Part added, not on the root, so
            // each fan has its own. Side must be the sign used for the placing above: it is the
            // only thing that tells this component which of two otherwise equal fans it belongs
            // to.
            fan.Add(new BendSpray { Side = side });
            return fan;
        }
        // This is the one entry in EffectLibrary.Icy, so whatever the runner stirs up on ice has
        // to be a part of it. Between the two fans lies a thin spray for straight runs, set 0.4
        // behind the origin and pointing back; at most 46 × 0.4, about 18 particles, live at once,
        // below its cap of 30. It has no BendSpray and so does not depend on bends. The scratches
        // come from Traces, and no Flourish is added, as the effect lasts for as long as the ride.
        return Effect(
            "Constant",
            Fan(-1),
            Fan(1),
            Part(
                new()
                {
                    Rate = 46,
                    Most = 30,
                    Colors = [Color.Hex("FFFFFFE0"), Color.Hex("CFF2FF00")],
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.22f, 0.01f, 0.05f),
                    Stretch = 0.03f,
                    Life = new(0.2f, 0.4f),
                    StartSpeed = new(2, 5),
                    StartSize = new(0.02f, 0.05f),
                    Gravity = 0.7f,
                },
                new(0, 0.04f, -0.4f),
                new(-24, 180, 0)
            ),
            Traces.Scratched()
        );
    }

    /// <summary>What a board does to deep snow: a plume, and a groove that stays.</summary>
    public static SceneObject Plume() =>
        Effect(
            "Constant",
            Part(
                new()
                {
                    Rate = 44,
                    Most = 24,
                    Mesh = Powder,
                    Colors = _dust,
                    SizeOverLife = [0.3f, 0.9f, 1, 0.6f, 0],
                    Emitter = Emitter.Box,
                    EmitterSize = new(0.2f, 0.02f, 0.1f),
                    Life = new(0.25f, 0.45f),
                    StartSpeed = new(3, 7),
                    StartSize = new(0.07f, 0.17f),
                    Gravity = 0.4f,
                    Spin = new(-120, 120),
                    // One body of snow that goes along: left behind, it would be a string of pearls.
                    StaysBehind = false,
                },
                new(0, 0.04f, -0.35f),
                new(-24, 180, 0)
            ),
            Traces.Carved()
        );

    /// <summary>Dust and stones where the runner trips.</summary>
    public static SceneObject Stumble() =>
        Effect(
                "Stumble",
                Part(
                    Once(
                        9,
                        new()
                        {
                            Mesh = Puff,
                            Colors = _dust,
                            SizeOverLife = _swell,
                            Spread = 45,
                            Life = new(0.4f, 0.7f),
                            StartSpeed = new(5, 10),
                            StartSize = new(0.08f, 0.2f),
                            Drag = 0.75f,
                            Gravity = 0.1f,
                        }
                    ),
                    new(0, 0.1f, 0),
                    _after
                ),
                Part(
                    Once(
                        10,
                        new()
                        {
                            Mesh = Pebble,
                            Spread = 35,
                            Life = new(0.5f, 0.8f),
                            StartSpeed = new(8, 14),
                            StartSize = new(0.03f, 0.08f),
                            Gravity = 1,
                            Spin = new(-700, 700),
                            SizeOverLife = [1, 1, 1, 0.5f],
                        }
                    ),
                    new(0, 0.1f, 0),
                    _after * 1.8f
                )
            )
            .Passing();

    /// <summary>Somebody ran into a wall: stones come down from it.</summary>
    public static SceneObject Crash() =>
        Effect(
                "Crash",
                Part(
                    Once(
                        9,
                        new()
                        {
                            Mesh = Pebble,
                            Emitter = Emitter.Box,
                            EmitterSize = new(1.2f, 0.6f, 0.2f),
                            Life = new(0.9f, 1.3f),
                            StartSpeed = new(0, 1.5f),
                            StartSize = new(0.08f, 0.24f),
                            Gravity = 1,
                            Spin = new(-300, 300),
                        }
                    ),
                    new(0, 3.2f, 0.5f),
                    new(90, 0, 0)
                ),
                Part(
                    Once(
                        12,
                        new()
                        {
                            StartDelay = 0.62f,
                            Mesh = Puff,
                            Colors = _dust,
                            SizeOverLife = _swell,
                            Emitter = Emitter.Ring,
                            EmitterSize = new(0.8f),
                            Life = new(0.35f, 0.6f),
                            StartSpeed = new(1.6f, 2.8f),
                            StartSize = new(0.07f, 0.15f),
                            Drag = 0.8f,
                        }
                    ),
                    new(0, 0.05f, -0.8f),
                    Up
                )
            )
            .Passing();

    /// <summary>What an obstacle drops when the runner has just slipped past it.</summary>
    public static SceneObject Shed() =>
        Effect(
                "Shed",
                Part(
                    Once(
                        14,
                        new()
                        {
                            Mesh = Puff,
                            Colors = _dust,
                            SizeOverLife = _swell,
                            Emitter = Emitter.Box,
                            EmitterSize = new(2, 0.3f, 0.1f),
                            Life = new(0.35f, 0.65f),
                            StartSpeed = new(0.2f, 0.9f),
                            StartSize = new(0.05f, 0.12f),
                            Gravity = 0.25f,
                            Spin = new(-90, 90),
                        }
                    ),
                    default,
                    new(90, 0, 0)
                ),
                Part(
                    Once(
                        12,
                        new()
                        {
                            Mesh = Pebble,
                            Emitter = Emitter.Box,
                            EmitterSize = new(1.8f, 0.3f, 0.1f),
                            Life = new(0.4f, 0.7f),
                            StartSpeed = new(0, 1),
                            StartSize = new(0.02f, 0.05f),
                            Gravity = 1,
                            Spin = new(-500, 500),
                            SizeOverLife = [1, 1, 0.6f],
                        }
                    ),
                    default,
                    new(90, 0, 0)
                )
            )
            .Passing();

    /// <summary>The same from an obstacle in running water: drops and fine spray.</summary>
    public static SceneObject Drip() =>
        Effect(
                "Drip",
                Part(
                    Once(
                        14,
                        new()
                        {
                            Mesh = Drop,
                            Colors = [Color.White, Color.Hex("D8FFFF")],
                            SizeOverLife = [0.6f, 1, 0.7f, 0],
                            Emitter = Emitter.Box,
                            EmitterSize = new(1.8f, 0.3f, 0.1f),
                            Life = new(0.4f, 0.7f),
                            StartSpeed = new(0, 1),
                            StartSize = new(0.02f, 0.05f),
                            Gravity = 1,
                        }
                    ),
                    default,
                    new(90, 0, 0)
                ),
                Part(
                    Once(
                        12,
                        new()
                        {
                            Colors = [Color.Hex("FFFFFFE0"), Color.Hex("BFF2F000")],
                            Emitter = Emitter.Box,
                            EmitterSize = new(2, 0.3f, 0.1f),
                            Stretch = 0.05f,
                            Life = new(0.35f, 0.65f),
                            StartSpeed = new(0.5f, 2),
                            StartSize = new(0.02f, 0.04f),
                            Gravity = 0.9f,
                        }
                    ),
                    default,
                    new(90, 0, 0)
                )
            )
            .Passing();

    /// <summary>A puff where something vanishes.</summary>
    public static SceneObject Poof() =>
        Effect(
                "Poof",
                Part(
                    Once(
                        14,
                        new()
                        {
                            Mesh = Puff,
                            Colors = [Color.White],
                            SizeOverLife = [0.85f, 1, 0.8f, 0.4f, 0],
                            Emitter = Emitter.Ball,
                            EmitterSize = new(0.3f),
                            Life = new(0.35f, 0.6f),
                            StartSpeed = new(1, 2.6f),
                            StartSize = new(0.14f, 0.28f),
                            Drag = 0.9f,
                            Gravity = -0.05f,
                            StaysBehind = false,
                        }
                    ),
                    new(0, 0.6f, 0)
                ),
                Part(
                    Once(
                        8,
                        new()
                        {
                            Colors = [Color.Hex("FFF3C4")],
                            Spark = Spark.Star,
                            Shines = true,
                            Emitter = Emitter.Ball,
                            EmitterSize = new(0.4f),
                            Life = new(0.3f, 0.6f),
                            StartSpeed = new(1.5f, 3),
                            StartSize = new(0.1f, 0.22f),
                            SizeOverLife = [0, 1, 0],
                            Drag = 0.7f,
                            StaysBehind = false,
                        }
                    ),
                    new(0, 0.6f, 0)
                )
            )
            .Passing();
}
