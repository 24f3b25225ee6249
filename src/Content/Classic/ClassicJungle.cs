namespace Content;

/// <summary>What stands in the river beside the classic road. Its foot is under water; height 0 is that of the road.</summary>
static class ClassicJungle
{
    const float Water = -3.6f;

    static readonly Color _bark = Color.Hex("5A3E34"), _dark = Color.Hex("1E4638"), _light = Color.Hex("5E8A3C"), _gold = Color.Hex("B08A34"), _rock = Color.Hex("6A5658");

    public static IEnumerable<(string Name, SceneObject Model)> All()
    {
        for (int i = 1; i <= 4; i++) yield return Thing(i == 1 ? "treeAlone" : "treeAlone" + i, SceneryType.kSceneryTypeTree, Tree(new(i + 10), 4.2f + i * 0.8f, i % 2 == 0 ? _gold : _light));
        for (int i = 1; i <= 3; i++) yield return Thing(i == 1 ? "rock" : "rock" + i, SceneryType.kSceneryTypeRock, Rock(new(i + 20), 1.6f + i * 0.5f));
        for (int i = 1; i <= 3; i++) yield return Thing(i == 1 ? "cliff" : "cliff" + i, SceneryType.kSceneryTypeCliff, Cliff(new(i + 30), 4.5f + i * 1.4f));
        yield return Thing("overgrowthTrees", SceneryType.kSceneryTypeTree, Tree(new(41), 4.4f, _light).Scale(0.9f).Move(-1.1f, -0.3f, 0.6f) + Tree(new(42), 6, _light).Scale(0.8f).Move(1.2f, -0.4f, -0.7f));
        var carver = new Carver(50);
        yield return Thing("sanctorHead", SceneryType.kSceneryTypeSanctorHead, ClassicRoad.Idol(carver).Scale(2.1f).Turn(20, 0, 6).Move(0, Water - 0.5f, 0));
        yield return Thing("groundPatchSanctor", SceneryType.kSceneryTypeGroundPatch, Patch(new(60)));
    }

    static (string, SceneObject) Thing(string name, SceneryType type, Shape body)
    {
        var model = body.ToModel(name, 2);
        model.Add(new ZP1_SceneryElement { Type = type });
        return ("Trees/" + name, model);
    }

    /// <summary>A tree on stilts, with a flat crown.</summary>
    static Shape Tree(Carver carver, float height, Color light)
    {
        float lean = carver.Between(-0.5f, 0.5f), top = Water + height;
        var trunk = carver.Limb(new(0, Water + 1, 0), new(lean, top, lean * 0.6f), 0.34f, 0.2f, 5);
        var stilts = Shape.Join(Enumerable.Range(0, 4).Select(i => i * MathF.PI / 2 + 0.5f).Select(a => carver.Limb(new(MathF.Cos(a) * 0.9f, Water - 0.3f, MathF.Sin(a) * 0.9f), new(0, Water + 1.3f, 0), 0.1f, 0.16f, 4)));
        var crown = carver.Leaves(3.8f, 1.5f, 3.8f, 5, _dark, light).Move(lean, top - 0.4f, lean * 0.6f) + carver.Leaves(2.2f, 1, 2.2f, 3, _dark, light).Move(lean + 0.3f, top + 0.7f, lean * 0.6f);
        return (trunk + stilts).Paint((_, _, _) => carver.Tint(_bark, 0.1f)) + crown;
    }

    static Shape Rock(Carver carver, float size) =>
        carver.Rock(size * 1.2f, size * 1.5f, size, 8).Paint((_, normal, _) => normal.Y > 0.6f ? Color.Hex("5E7A3A") : carver.Tint(_rock, 0.1f)).Move(0, Water - 0.3f, 0)
        + carver.Rock(size * 0.6f, size * 0.6f, size * 0.6f, 6).Paint(carver.Tint(_rock, 0.1f)).Move(size * 0.8f, Water - 0.2f, 0.3f);

    static Shape Cliff(Carver carver, float height)
    {
        var pillar = carver.Weather(carver.Prism(7, 1.7f, height, 1.25f), new(0.25f, 0.1f, 0.25f)).Paint((_, normal, _) => carver.Tint(_rock, 0.14f)).Move(0, Water - 0.2f, 0);
        return pillar + carver.Leaves(3, 1.1f, 3, 5, _dark, _light).Move(0, Water + height - 0.7f, 0);
    }

    static Shape Patch(Carver carver) =>
        carver.Prism(7, 1.9f, 0.7f, 1.5f).Paint((_, normal, _) => normal.Y > 0.7f ? Color.Hex("6E8A3E") : carver.Tint(_rock, 0.1f)).Move(0, Water - 0.2f, 0)
        + carver.Block(0.5f, 1.6f, 0.5f, 0.06f).Turn(15, 0, 7).Paint("8E7660").Move(0.5f, Water + 0.3f, 0.2f) + carver.Leaves(1.1f, 0.7f, 1.1f, 3, _dark, _gold).Move(-0.6f, Water + 0.4f, -0.3f);
}
