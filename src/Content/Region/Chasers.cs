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
        // Beside real shadows these are not drawn.
        foreach (var member in model.Children)
        {
            if (member.Below<SkinnedRenderer>(inactive: true) is null) continue;
            var shadow = new SceneObject("Shadow") { LocalPosition = member.LocalPosition + new Vector3(0, ShadowHeight, 0) };
            shadow.SetParent(pack, keepWorld: false);
            shadow.Add(new MeshRenderer { Mesh = Prefabs.Blob(member.LocalScale.X), SharedMaterial = Materials.Blob, CastsShadow = false });
        }
        return pack;
    }
}
