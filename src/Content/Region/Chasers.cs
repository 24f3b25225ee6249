/*
 * Assembles the pack as one object: the chase model hangs below a root that carries the pawn and
 * two sound sources. The formation sits on the model and is handed those sources, so they must be
 * made first.
 */
namespace Content;

/// <summary>The beasts that chase the runner, ready for the track.</summary>
static class Chasers
{
    const float ShadowHeight = 0.06f;

    public static SceneObject Pack()
    {
        var pack = new SceneObject("Izodods");
        var model = Izodod.MakePack();
        model.SetParent(pack, keepWorld: false);
        pack.Add(new ZPChaserPawn { ChaseModel = model });
        // First throws if no sound bears this name, so renaming one stops the build of the pack
        // here; the breath below depends on its name likewise.
        var step = pack.Add(new AudioSource { Clip = SoundLibrary.Make(RunSounds.All.First(s => s.Name == "izododStep")) });
        var breath = pack.Add(
            new AudioSource { Clip = SoundLibrary.Make(VoiceSounds.All.First(s => s.Name == "izododBreath")), Loop = true }
        );
        model.Add(
            new PackFormation
            {
                NearPlaces = [new(0.95f, 0, 0), new(-1.15f, 0, -0.2f), new(0.1f, 0, -2.6f)],
                CatchHeadings = [180, 165, -160],
                Step = step,
                Breath = breath,
            }
        );
        // The shadow is a child of its beast, as members of the pack are hidden at low quality.
        foreach (var member in model.Children)
        {
            // Children without a skinned body get no shadow. Inactive objects are searched too, so
            // a hidden member still gets its own.
            if (member.Below<SkinnedRenderer>(inactive: true) is null)
                continue;
            var shadow = new SceneObject("Shadow") { LocalPosition = new(0, ShadowHeight, 0) };
            shadow.SetParent(member, keepWorld: false);
            shadow.Add(
                new MeshRenderer
                {
                    Mesh = SoftShadow.Of(1),
                    SharedMaterial = Materials.Blob,
                    CastsShadow = false,
                }
            );
        }
        return pack;
    }
}
