/*
 * Gathers the recipe of each bundle into one list, with the groups that other classes keep as
 * lists spread into it.
 */
namespace Content;

/// <summary>All bundles of the game.</summary>
public static class AllBundles
{
    /// <summary>
    /// Builder.Build takes such a list as the whole truth: it deletes bundle files whose recipe is
    /// not in it, even when only some are built. A recipe left out here would therefore lose its
    /// file when this list is built.
    /// </summary>
    public static readonly Recipe[] All =
    [
        Splash.Recipe,
        SoundLibrary.Recipe,
        ModelLibrary.Recipe,
        IconLibrary.Recipe,
        Prefabs.Recipe,
        ClassicStage.Recipe,
        ClassicMusic.Recipe,
        ClassicWallpapers.Recipe,
        EffectLibrary.Recipe,
        .. CoinSets.Recipes,
        PotionThings.Recipe,
        Totems.Recipe,
        .. RegionHuds.Recipes,
        TerraceBase.Recipe,
        TerraceGorge.Recipe,
        TerraceMine.Recipe,
        TerraceRegion.Recipe,
        FrostBase.Recipe,
        FrostPiste.Recipe,
        FrostSled.Recipe,
        FrostRegion.Recipe,
        LagoonBase.Recipe,
        LagoonFlume.Recipe,
        LagoonCornice.Recipe,
        LagoonRegion.Recipe,
        ErrorTexts.Recipe,
        .. PictureLibrary.All,
        .. Runners.Recipes,
        .. Hats.Recipes,
        Hats.Placements,
        .. Pets.Recipes,
        FindList.Definitions,
        .. FindList.CategoryPictures,
        .. FindList.PagePictures,
        ShippedConfiguration.Recipe,
    ];
}
