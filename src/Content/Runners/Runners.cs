namespace Content;

/// <summary>All characters that can run, each in a bundle of its own.</summary>
public static class Runners
{
    static readonly string[] _sources =
        ["Content/Runners", "Content/Figures", "Content/Modelling", "Content/Effects", "Engine/Animation", "Zephyrine/Collection", "Zephyrine/Config/Bundles", "Zephyrine/Runner"];

    public static readonly Recipe[] Recipes =
    [
        Runner(new() { CharacterID = 0, DisplayName = "洛克", DisplayDescription = "跑得越远，能量槽越快充满", PurchaseCostType = CostType.Free, BundleName = "Char_Rook" }, Rook.Make),
    ];

    static Recipe Runner(CharacterDataBundleInfo info, Func<SceneObject> make, CharacterData? voice = null)
    {
        string name = info.BundleName.Replace("Char_", "");
        (info.EditorResourceFolderName, info.PortraitURL, info.BundleLocation, info.BundleVersion) = (name, name.ToLowerInvariant() + ".png", AssetBundleLocation.Shipped, 1);
        return new(info, _sources, () =>
        {
            var (model, record) = (make(), new SceneObject(name));
            var data = record.Add(voice ?? new CharacterData());
            data.GameDataPrefab = data.MenuDataPrefab = model;
            return [("Characters/" + name, record), ("Models/" + name, model)];
        });
    }
}
