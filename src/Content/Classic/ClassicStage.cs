namespace Content;

/// <summary>All that the classic game needs for itself.</summary>
public static class ClassicStage
{
    public static readonly Recipe Recipe = new("Classic/GamePlay",
        ["Content/Classic", "Content/Modelling", "Content/Figures", "Content/Props", "Content/Runners/Person.cs", "Content/Effects", "Engine/Animation", "Zephyrine/Classic/Path", "Zephyrine/Classic/Movers", "Zephyrine/Runner"], Make);

    static IEnumerable<(string, Thing)> Make()
    {
        (string, Thing) Prefab(string name, SceneObject model) => ($"Prefabs/Sanctor/{name}_prefab", model);
        foreach (var (name, model) in ClassicRoad.All().Concat(ClassicJungle.All())) yield return Prefab(name, model);
        foreach (var (name, model) in Items()) yield return Prefab("Pickups/" + name, model);
        foreach (var (path, model) in ClassicFigures.Runners()) yield return (path, model);
        yield return Prefab("Enemy", ClassicFigures.Enemy());
        var tile = new SceneObject("PathElement");
        tile.Add(new ZP1_PathElement());
        yield return Prefab("Path/PathElement", tile);
        yield return Prefab("Path/safetyNet", Net());
        var shadow = new SceneObject("Shadow");
        shadow.Add(new MeshRenderer { Mesh = Prefabs.Blob(0.5f), SharedMaterial = Materials.Blob, CastsShadow = false });
        yield return Prefab("Shadow", shadow);
        yield return (ClassicScene.WaterPath, River());
    }

    static IEnumerable<(string, SceneObject)> Items()
    {
        (string Name, ClassicItem Type, SceneObject Model)[] all =
        [
            ("coinYellow", ClassicItem.kBonusItemCoin, Coins.Make(1)), ("coinRed", ClassicItem.kBonusItemCoinDouble, Coins.Make(2)), ("coinBlue", ClassicItem.kBonusItemCoinTriple, Coins.Make(3)),
            ("pickupCoinBonus", ClassicItem.kBonusItemCoinBonus, Pickups.CoinBonus()), ("pickupInvincibility", ClassicItem.kBonusItemInvincibility, Pickups.Shield()),
            ("pickupVacuum", ClassicItem.kBonusItemVacuum, Pickups.Magnet()), ("pickupBoost", ClassicItem.kBonusItemBoost, Pickups.Boost()),
        ];
        foreach (var (name, type, model) in all)
        {
            model.Add(new ZP1_BonusItem { BonusType = type });
            yield return (name, model);
        }
    }

    /// <summary>Ropes of light that carry the invincible over every gap.</summary>
    static SceneObject Net()
    {
        const float half = 1.1f, length = 6, step = 0.55f;
        var ropes = new List<Vector3[]>();
        void Rope(Vector2 from, Vector2 to)
        {
            var side = Vector2.Normalize(new(to.Y - from.Y, from.X - to.X)) * 0.035f;
            ropes.Add([new(from.X - side.X, 0, from.Y - side.Y), new(to.X - side.X, 0, to.Y - side.Y), new(to.X + side.X, 0, to.Y + side.Y), new(from.X + side.X, 0, from.Y + side.Y)]);
        }
        for (float x = -half; x <= half + 0.01f; x += step) Rope(new(x, -length / 2), new(x, length / 2));
        for (float z = -length / 2; z <= length / 2; z += step) Rope(new(-half, z), new(half, z));
        var net = new SceneObject("safetyNet");
        net.Add(new MeshRenderer { Mesh = Shape.Of(ropes).Paint("FFD86AC0").ToMesh("net"), SharedMaterial = Materials.Light, CastsShadow = false });
        return net;
    }

    static SceneObject River()
    {
        var river = new SceneObject("River");
        river.Add(new MeshRenderer { Mesh = new Carver(5).Sheet(130, 130, 44, 44, static (_, _) => 0).Paint("1E5A56").ToMesh("river"), SharedMaterial = Materials.Water, CastsShadow = false });
        return river;
    }
}
