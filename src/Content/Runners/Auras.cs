/*
 * Hangs particle effects on the chest bone of a finished character model, chosen by the
 * character's name. Give is the way in: it finds the bone, and the effect makers below it return
 * particle objects that are not yet part of the model. Effects for cheering go through Cheer,
 * which hides them and lists them in an AnimEffect on the model. Glitter and Wind are hung up
 * directly and stay active. A name without a case leaves the model as it was.
 */
using static Content.EffectMaker;

namespace Content;

/// <summary>What some characters have about them that no clothes could show.</summary>
static class Auras
{
    /// <summary>Gives a finished model its own effects, if it has any.</summary>
    public static void Give(string name, SceneObject model)
    {
        // The cases below hang their effects on this bone, so a model of those names must have one
        // called exactly this. The exclamation mark checks nothing when the program runs.
        var chest = model.Find("Bone Spine1")!;
        switch (name)
        {
            case "Clank":
                Cheer(model, chest, Steam(1), Steam(-1));
                break;
            case "Festive":
                Cheer(model, chest, Fireworks());
                break;
            case "Gilded":
                // Without world placement kept, the effect's own offset counts from the chest, so
                // it follows the body.
                Glitter().SetParent(chest, keepWorld: false);
                break;
            case "Yun":
                // The side is used as a factor for x, so -1 and 1 give two threads at x -0.26 and
                // 0.26.
                foreach (int side in (int[])[-1, 1])
                    Wind(side).SetParent(chest, keepWorld: false);
                break;
        }
    }

    /// <summary>
    /// Both lists of the AnimEffect hold the same objects, not copies: switching an effect through
    /// one of them is seen through the other.
    /// </summary>
    static void Cheer(SceneObject model, SceneObject chest, params SceneObject[] effects)
    {
        foreach (var effect in effects)
        {
            effect.SetParent(chest, keepWorld: false);
            // Hidden until something else sets it active, as nothing here does. The effects that
            // come this way also have PlaysOnStart and Loops off.
            effect.Active = false;
        }
        model.Add(new AnimEffect { EffectGos = [.. effects], EffectGosMenu = [.. effects] });
    }

    /// <summary>Steam that a machine lets off when it is glad.</summary>
    static SceneObject Steam(int side) =>
        Part(
            new()
            {
                Loops = false,
                PlaysOnStart = false,
                Duration = 1.2f,
                Rate = 26,
                Most = 30,
                Mesh = Puff,
                Colors = [Color.White],
                SizeOverLife = [0.4f, 1, 0.9f, 0],
                Spread = 12,
                Life = new(0.35f, 0.6f),
                StartSpeed = new(1.8f, 3),
                StartSize = new(0.05f, 0.11f),
                Drag = 0.85f,
                Gravity = -0.15f,
                StaysBehind = false,
            },
            new(side * 0.2f, 0.25f, 0),
            new(-35, side * 90, 0)
        );

    /// <summary>
    /// With a Rate of 0 the stars come from the bursts alone: three times 20 makes the 60 that Most
    /// allows. Raise both together, since stars of the first burst can live 0.8 and so still be
    /// there when the last one starts at 0.7.
    /// </summary>
    static SceneObject Fireworks() =>
        Part(
            new()
            {
                Loops = false,
                PlaysOnStart = false,
                Duration = 1.2f,
                Rate = 0,
                Most = 60,
                Bursts = [new(0, 20), new(0.35f, 20), new(0.7f, 20)],
                Spark = Spark.Star,
                Shines = true,
                Colors = [Color.Hex("FFF6C0"), Color.Hex("FFB02E"), Color.Hex("F03A5A00")],
                Emitter = Emitter.Ball,
                EmitterSize = new(0.2f),
                Life = new(0.4f, 0.8f),
                StartSpeed = new(1.4f, 3.2f),
                StartSize = new(0.06f, 0.16f),
                SizeOverLife = [0, 1, 0.5f, 0],
                Drag = 0.7f,
                Gravity = 0.12f,
                StaysBehind = false,
            },
            new(0, 0.9f, 0)
        );

    /// <summary>Gold that flakes off at each step.</summary>
    static SceneObject Glitter() =>
        Part(
            new()
            {
                Rate = 14,
                Most = 24,
                Spark = Spark.Star,
                Shines = true,
                Colors = [Color.Hex("FFF6C0"), Color.Hex("FFC23C"), Color.Hex("F08A1E00")],
                Emitter = Emitter.Ball,
                EmitterSize = new(0.45f),
                Life = new(0.5f, 1),
                StartSpeed = 0.1f,
                StartSize = new(0.05f, 0.14f),
                SizeOverLife = [0, 1, 0.4f, 0],
                Gravity = 0.06f,
            }
        );

    /// <summary>A thread of air that tears off the tip of a sail.</summary>
    static SceneObject Wind(int side)
    {
        var part = Part(
            new()
            {
                Rate = 22,
                Most = 14,
                Shines = true,
                Stretch = 0.04f,
                Colors = [Color.Hex("FFFFFF00"), Color.Hex("FFE6F2A0"), Color.Hex("FFB8D800")],
                Emitter = Emitter.Box,
                EmitterSize = new(0.03f, 0.08f, 0.02f),
                Life = new(0.3f, 0.5f),
                StartSpeed = 0,
                StartSize = new(0.012f, 0.024f),
                StaysBehind = false,
            },
            new(side * 0.26f, -0.3f, -0.2f)
        );
        // StartSpeed is 0, so the emitter gives no push of its own; drift is left to this
        // component, which therefore belongs to the effect as much as the settings above.
        part.Add(new SetParticleZVelo { SpeedMultiplier = 0.35f });
        return part;
    }
}
