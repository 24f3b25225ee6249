/*
 * Builds the game's base objects in code and gives each the path under which it is stored. Make
 * yields the pairs of path and object; Object puts components on a new SceneObject, and World and
 * Runner add children to what it returns. Movement fills the runner's table of clips, one entry
 * for each value of CoreAnims.
 */
namespace Content;

/// <summary>The objects that the game itself is put together from: world, track, camera and runner.</summary>
public static class Prefabs
{
    public static readonly Recipe Recipe = new("Prefabs", Make);

    /// <summary>
    /// An iterator: each object is made only when the enumeration reaches it, and a second
    /// enumeration makes new ones.
    /// </summary>
    static IEnumerable<(string, Thing)> Make()
    {
        yield return ("Prefabs/Base/ZPWorld", World());
        // CameraPrefabName repeats the path of the camera yielded next; change both together.
        yield return (
            "Prefabs/Base/ZPGameRunner",
            Object("ZPGameRunner", new ZPGameRunner { CameraPrefabName = "Prefabs/Base/ZPCamera", RelicPrefab = Pickups.Relic() })
        );
        yield return (
            "Prefabs/Base/ZPCamera",
            Object(
                "ZPCamera",
                new Camera
                {
                    FieldOfView = 62,
                    Background = Color.Black,
                    Far = 300,
                },
                new AnimationPlayer(),
                new ZPCameraController()
            )
        );
        yield return ("Prefabs/Pawn/ZPRunnerPawn", Runner());
        yield return ("Prefabs/Pawn/VevizIzododChaser", Chasers.Pack());
        yield return ("Track/ZPPacing", Object("ZPPacing", new TrackPacing()));
    }

    static SceneObject Object(string name, params Component[] components)
    {
        var made = new SceneObject(name);
        foreach (var component in components)
            made.Add(component);
        return made;
    }

    static SceneObject World()
    {
        var world = Object("ZPWorld", new ZPWorldInfo(), new InputManager(), new AudioManager(), new AudioListener(), new ZPUIManager());
        Object("Track", new TrackSystem()).SetParent(world, keepWorld: false);
        ItemTemplates.Managers().SetParent(world, keepWorld: false);
        return world;
    }

    /// <summary>
    /// The runner's listener starts disabled, while the world has one that is not switched off
    /// here.
    /// </summary>
    static SceneObject Runner()
    {
        var runner = Object(
            "ZPRunnerPawn",
            new ZPRunnerPawn(),
            new AudioListener { IsEnabled = false },
            new RunnerEffects { PowerEffects = PowerEffects.All },
            new RunnerAnimations { ZPAnimationClips = [.. Enum.GetValues<CoreAnims>().Select(Movement)] }
        );
        // Spans heights from 0.2 to 1.0 above the runner's origin.
        runner.Add(new SphereCollider { Center = new(0, 0.6f, 0), Radius = 0.4f });
        // Made before RunnerLightAndShadow, which is handed this very object as its shadow.
        var blob = Object(
            "Blob",
            new MeshRenderer
            {
                Mesh = SoftShadow.Of(0.5f),
                SharedMaterial = Materials.Blob,
                CastsShadow = false,
            }
        );
        blob.SetParent(runner, keepWorld: false);
        runner.Add(new RunnerLightAndShadow { BlobShadow = blob });
        return runner;
    }

    /// <summary>The clips of hats and pets have the same names as those of runners.</summary>
    static ZPAnimationClip Movement(CoreAnims movement)
    {
        // Clip names follow the enum's member names, so renaming a member renames its clip.
        // JumpAlt plays "JumpAlt" on runner and hat but "Jump" on the pet; Default becomes "Run"
        // for all three.
        string name = movement == CoreAnims.Default ? "Run" : movement.ToString();
        return new()
        {
            CoreAnim = movement,
            Name = name,
            AttachmentName = name,
            PetName = movement switch
            {
                CoreAnims.JumpAlt or CoreAnims.JumpAlt1 => nameof(CoreAnims.Jump),
                // On a zip line, a pet that cannot fly clings to its runner.
                CoreAnims.ZiplineIdle => "Ride",
                _ => name,
            },
        };
    }
}
