namespace Content;

/// <summary>Tells the game which regions and coin sets it has, before any of them is loaded.</summary>
static class BundleLists
{
    public static readonly Recipe Recipe = new("BundleLists", ["Content"], static () => [List<RegionBundleInfo>(GameStart.RegionListPath), List<CoinSetBundleInfo>(CoinSetCatalogue.ListPath)]);

    static (string, Thing) List<T>(string path) where T : KorvexAssetBundleInfo =>
        (path, new TextAsset { Text = Json.Write(JSONTools.ToDictListToObjectList(Recipes.All.Select(recipe => recipe.Info).OfType<T>().ToList())) });
}
