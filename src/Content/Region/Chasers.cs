namespace Content;

/// <summary>The beasts that chase the runner, ready for the track.</summary>
static class Chasers
{
    public static SceneObject Pack()
    {
        var pack = new SceneObject("Izodods");
        var model = Izodod.MakePack();
        model.SetParent(pack, keepWorld: false);
        pack.Add(new ZPChaserPawn { ChaseModel = model });
        return pack;
    }
}
