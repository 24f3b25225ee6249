/*
 * Makes the contents of one bundle: two models, two particle effects and a material. Wings carves
 * and rigs its figure here, with a looping beat that starts by itself. Mount takes a ready beast
 * from Izodod, adds three motions for the cable and hangs four power lights on it, which begin
 * switched off. TimeBubble and Rebirth are put together from particle parts by the helpers of
 * EffectMaker.
 */
using static Content.EffectMaker;

namespace Content;

/// <summary>What potions bring into the world: wings, a slowed bubble, ghosts and a tame izodod.</summary>
static class PotionThings
{
    /// <summary>
    /// Prefix for the wings, the bubble and the mount only: the material and the rebirth have paths
    /// of their own.
    /// </summary>
    const string Folder = "Art/Consumables/";

    /// <summary>
    /// Nothing is built until the delegate runs, and each run calls the makers again. The text of
    /// each pair is the path that belongs to the thing beside it.
    /// </summary>
    public static readonly Recipe Recipe = new("Potions", () => [
            (Folder + "Phoenix_Wings/Consumable_Phoenix_Wings", Wings()),
            (Folder + "effect_timewarp_shield_prefab", TimeBubble()),
            (Folder + "VevizIzodod", Mount()),
            (
                "Materials/Mirage",
                new Material
                {
                    Name = "Mirage",
                    Shader = "Light",
                    Color = Color.Hex("0048A0"),
                }
            ),
            ("Effects/Phoenix", Rebirth()),
        ]);

    /// <summary>Two wings of fire, hung on the back.</summary>
    static SceneObject Wings()
    {
        // The carver is shared by all feathers of the wing below.
        var carver = new Carver(5) { Unevenness = 0.01f };
        // The function hands back each joint name as it gets it, so bones keep the names given
        // here.
        var wings = new Figure("Consumable_Phoenix_Wings", joint => joint);
        wings.Bone("Root", null, 0, 0, 0);
        // Each bone names its parent, so parents are declared first: Root, then Pelvis, then the
        // wings.
        wings.Bone("Pelvis", "Root", 0, 0.12f, -0.2f);
        // One call covers both sides. Beat then turns them as "R Wing" and "L Wing", so a new name
        // here has to be changed there, too, and in PutBoth.
        wings.Pair("Wing", "Pelvis", 0.06f, 0, 0);
        // Feathers fan out from the shoulder, the upper ones longest.
        string[] colors = ["FFF0A0", "FFD24A", "FFA02E", "F2701E", "D8381C"];
        // One feather for each colour, from pale yellow at the top to red at the bottom. Another
        // colour means another feather, which is also shorter and turned further.
        var wing = Shape.Join(
            colors.Select(
                (color, i) =>
                {
                    // Gives 0.86, 0.75, 0.64, 0.53 and 0.42 for the five colours. With eight
                    // colours the last would be only 0.09 long.
                    float length = 0.86f - i * 0.11f,
                        width = 0.085f;
                    // The outline begins at x = 0, so every feather turns about its root. The
                    // angles are 38, 12, -14, -40 and -66 degrees. Each feather also lies 0.014
                    // behind the one before, which keeps overlapping ones out of the same plane.
                    return carver
                        .Extrude(
                            0.035f,
                            0.01f,
                            new(0, -width * 0.5f),
                            new(length * 0.7f, -width),
                            new(length, 0.03f),
                            new(length * 0.7f, width),
                            new(0, width * 0.6f)
                        )
                        .Turn(0, 0, 38 - i * 26)
                        .Move(0, 0, -0.014f * i)
                        .Paint(color)
                        .Glow(0.55f);
                }
            )
        );
        // Only one wing is carved, and it serves for both sides.
        wings.PutBoth("Wing", wing);
        // The order matters: the figure is built, then gets its motion, and only then is told to
        // play, because PlayingByItself needs an AnimationPlayer on the model.
        return wings
            .Build()
            .Animate([new Motion("Beat", 0.9f, Wrap.Loop).Key(0, Beat(-22)).Key(0.35f, Beat(26)).Key(0.7f, Beat(-8)).Free()])
            .PlayingByItself();
    }

    /// <summary>
    /// The left side gets the negated angles of the right, so the wings beat as mirror images.
    /// Beat(26) turns the right by 26 and 13, and the left by -26 and -13.
    /// </summary>
    static Pose Beat(float back) => Pose.Standing.Turn("R Wing", 0, back, back * 0.5f).Turn("L Wing", 0, -back, -back * 0.5f);

    /// <summary>
    /// Returns the model that it was given, to end a chain of calls. A model without an
    /// AnimationPlayer fails here with a null reference.
    /// </summary>
    static SceneObject PlayingByItself(this SceneObject model)
    {
        model.Get<AnimationPlayer>()!.PlayAutomatically = true;
        return model;
    }

    /// <summary>Rings like those of a dial that turn slowly about the runner.</summary>
    static SceneObject TimeBubble() =>
        Effect(
            "effect_timewarp_shield_prefab",
            Part(
                new()
                {
                    Rate = 1.6f,
                    Most = 4,
                    Spark = Spark.Ring,
                    Shines = true,
                    Colors = [Color.Hex("FFD87A00"), Color.Hex("FFD87AA0"), Color.Hex("FFB04A00")],
                    Life = 1.6f,
                    StartSpeed = 0,
                    StartSize = 2,
                    SizeOverLife = [0.55f, 1],
                    StaysBehind = false,
                },
                new(0, 0.65f, 0)
            ),
            Part(
                new()
                {
                    Rate = 3,
                    Most = 4,
                    Shines = true,
                    Colors = [Color.Hex("FFC84A00"), Color.Hex("FFC84A50"), Color.Hex("FFC84A00")],
                    Life = 0.9f,
                    StartSpeed = 0,
                    StartSize = 1.9f,
                    StaysBehind = false,
                },
                new(0, 0.65f, 0)
            ),
            Turning(
                Part(
                    new()
                    {
                        Rate = 12,
                        Most = 16,
                        Spark = Spark.Star,
                        Shines = true,
                        Colors = [Color.Hex("FFF6D0")],
                        Emitter = Emitter.Ring,
                        EmitterSize = new(0.95f),
                        Life = 1,
                        StartSpeed = 0,
                        StartSize = new(0.08f, 0.16f),
                        SizeOverLife = [0, 1, 0],
                        StaysBehind = false,
                    },
                    new(0, 0.65f, 0),
                    Up
                ),
                5
            )
        );

    /// <summary>A burst around a runner who rises from the ashes.</summary>
    static SceneObject Rebirth() =>
        Effect(
                "Phoenix",
                Part(
                    Once(
                        26,
                        new()
                        {
                            Shines = true,
                            Stretch = 0.05f,
                            Colors = [Color.Hex("FFF0A0"), Color.Hex("FF9A2E"), Color.Hex("D8381C00")],
                            Emitter = Emitter.Ring,
                            EmitterSize = new(0.5f),
                            Life = new(0.5f, 1),
                            StartSpeed = new(1.5f, 4),
                            StartSize = new(0.1f, 0.24f),
                            SizeOverLife = [0.7f, 1, 0],
                            Gravity = -0.3f,
                            StaysBehind = false,
                        }
                    ),
                    default,
                    Up
                ),
                Part(
                    Once(
                        10,
                        new()
                        {
                            Mesh = Puff,
                            Colors = [Color.Hex("6A5A58")],
                            SizeOverLife = [0.4f, 1, 0.7f, 0],
                            Emitter = Emitter.Ring,
                            EmitterSize = new(0.4f),
                            Life = new(0.6f, 1),
                            StartSpeed = new(0.6f, 1.6f),
                            StartSize = new(0.2f, 0.36f),
                            Drag = 0.8f,
                            Gravity = -0.1f,
                        }
                    ),
                    default,
                    Up
                )
            )
            .Passing();

    /// <summary>The beast hangs from a cable and kicks its legs.</summary>
    static Motion Hang =>
        new Motion("ZipLineIdle01_New", 0.8f, Wrap.Loop)
            .Key(
                0,
                Pose.Standing.Hips(8).Back(-6).Head(10, 12).Turn("Jaw", 20).Arms(176, 10, 6).Leg(Side.Left, 40, 50).Leg(Side.Right, -14, 40)
            )
            .Key(
                0.5f,
                Pose.Standing.Hips(8)
                    .Back(-6)
                    .Head(10, -12)
                    .Turn("Jaw", 32)
                    .Arms(176, 10, 6)
                    .Leg(Side.Left, -14, 40)
                    .Leg(Side.Right, 40, 50)
            )
            .Free();

    // The beast grasps the cable: paws up, and then one pull.
    static Motion Grasp =>
        new Motion("ZipLineEnter01_New", 0.24f)
            .Key(0, Pose.Standing.Hips(30).Back(-10).Head(-20).Turn("Jaw", 10).Arms(120, 24, 20).Legs(20, 40, 0, 12))
            .Key(1, Pose.Standing.Hips(8).Back(-6).Head(10).Turn("Jaw", 34).Arms(176, 10, 2).Legs(-14, 30, 0, 10))
            .Free();

    // The beast lets go of the cable, and reaches for the ground.
    static Motion LetGo =>
        new Motion("ZipLineExit01_New", 0.24f)
            .Key(0, Pose.Standing.Hips(8).Back(-6).Head(10).Turn("Jaw", 20).Arms(176, 10, 6).Legs(10, 50, 0, 10))
            .Key(1, Pose.Standing.Hips(50).Back(14).Head(-52).Turn("Jaw", 30).Arms(110, 20, 16).Legs(40, 70, 20, 12))
            .Free();

    /// <summary>The light of a power about the beast, which is larger than a runner.</summary>
    static SceneObject Light(SceneObject beast, PowerEffectType power)
    {
        // The number of the power is the index, so PowerEffects.All has to keep the order of
        // PowerEffectType.
        var light = PowerEffects.All[(int)power];
        // The light becomes part of the beast, 1.35 times as large and inactive, so it stays dark
        // until something switches it on. The shift for shield and magnet is made on the children,
        // within the light's own scale, so on the beast it amounts to 1.35 times Middle. Boost and
        // bolt are not shifted.
        light.SetParent(beast, keepWorld: false);
        (light.LocalScale, light.Active) = (new(1.35f), false);
        // The beast's lights hang at its middle, but shield and magnet are made around a middle above the feet.
        if (power is PowerEffectType.Shield or PowerEffectType.CoinMagnet)
            foreach (var part in light.Children)
                part.LocalPosition -= PowerEffects.Middle;
        // The caller needs the reference to fill the fields of RunnerVevizIzodod.
        return light;
    }

    /// <summary>The tame izodod: like those of the pack, in its own colours.</summary>
    static SceneObject Mount()
    {
        // Build returns more than a scene object: the thing to hang parts on, and to return in the
        // end, is its Model.
        var beast = Izodod.Build(new("VevizIzodod", 14, 1, default, "5A2A78", "C07AE0", 1.1f));
        // The cable motions join the usual ones in a single call. Grasp ends, Hang stays and LetGo
        // begins with hips at 8, back at -6 and arms at 176, so one passes into the next without a
        // jump. Change these values in all three together.
        beast.Animate([.. IzododMotions.All, Grasp, Hang, LetGo]);
        Figure.RaiseDust(beast.Model, 1.8f, 0.5f, 4);
        // The scale is set on the object that GiveWeight returns, so the two belong together.
        beast.GiveWeight().LocalScale = new(0.85f);
        // Each call of Light does two things: it hangs the light below the model and yields the
        // reference for the field. All four run before the component itself is added.
        beast.Model.Add(
            new RunnerVevizIzodod
            {
                shiledVFX = Light(beast.Model, PowerEffectType.Shield),
                magnetVFX = Light(beast.Model, PowerEffectType.CoinMagnet),
                boostVFX = Light(beast.Model, PowerEffectType.Boost),
                boltVFX = Light(beast.Model, PowerEffectType.Bolt),
            }
        );
        // The lights and the component sit on this object, so they come along with it.
        return beast.Model;
    }
}
