namespace Content;

/// <summary>Tells the game which regions it has, before any of them is loaded.</summary>
static class RegionList
{
    public static readonly Recipe Recipe = new("Regions", ["Content"], static () => [(GameStart.RegionListPath, new TextAsset
    {
        Text = Json.Write(JSONTools.ToDictListToObjectList(Recipes.All.Select(recipe => recipe.Info).OfType<RegionBundleInfo>().ToList())),
    })]);
}
