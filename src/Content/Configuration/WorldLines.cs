/*
 * Lists the config records that describe the regions, their offer, their order, their HUDs and the
 * coin sets. All mixes records written by hand with records derived from AllBundles: Bundles picks
 * the bundle infos of one type, and Line turns such an info into a config record by way of its
 * dictionary. The region IDs tie the records together, so a new region needs its display, order
 * and HUD lines to agree.
 */
namespace Content;

/// <summary>Where the game is played, and with what on the road.</summary>
static class WorldLines
{
    /// <summary>From this rank on, players without a second region get one for less.</summary>
    const int OfferRank = 3;

    /// <summary>
    /// Built anew at each read. The coin sets are shown in the order in which AllBundles lists
    /// them, while the regions follow the handwritten Order.
    /// </summary>
    public static IEnumerable<ConfigData> All =>
        [
            .. Bundles<RegionBundleInfo>().Select(region => new RegionBundleConfigData { BundleInfo = region }),
            new RegionDisplayConfigData
            {
                RegionID = 0,
                DisplayName = "梯田古道",
                RegionSelectImage = "terrace.png",
                IconName = "Icon_MapGeneric",
                PurchaseCostType = CostType.Free,
                StorePurchaseDescription = "云雾之间的石板路",
            },
            new RegionDisplayConfigData
            {
                RegionID = FrostRegion.ID,
                DisplayName = "霜岭长垣",
                RegionSelectImage = "frost.png",
                IconName = "Icon_MapGeneric",
                PurchaseCostType = CostType.Coin,
                Price = 6000,
                UnlockEnabled = true,
                StorePurchaseDescription = "雪夜烽火，万里城墙",
            },
            new RegionDisplayConfigData
            {
                RegionID = LagoonRegion.ID,
                DisplayName = "碧海沉庭",
                RegionSelectImage = "lagoon.png",
                IconName = "Icon_MapGeneric",
                PurchaseCostType = CostType.Coin,
                Price = 18000,
                UnlockEnabled = true,
                StorePurchaseDescription = "珊瑚礁间，沉睡的花园",
                HasFreePreview = true,
            },
            new RegionLTOConfigData
            {
                isLTOEnabled = true,
                MapOffersList =
                [
                    new()
                    {
                        // Thirty percent off the 6000 set as this region's Price comes to 4200. As
                        // an upper bound, int.MaxValue shuts out no gem count.
                        RegionId = FrostRegion.ID,
                        RequiredLevel = OfferRank,
                        MaxRequiredGems = int.MaxValue,
                        discountPercent = 30,
                    },
                ],
            },
            .. Bundles<WebTextureBundleInfo>().Select(Line<WebTextureBundleConfigData>),
            new RegionOrderConfigData { Order = [0, FrostRegion.ID, LagoonRegion.ID] },
            .. Bundles<HUDBundleInfo>().Select(Line<HUDBundleConfigData>),
            new HUDRegionOverrideConfigData { RegionId = FrostRegion.ID, HUDId = RegionHuds.Frost },
            new HUDRegionOverrideConfigData { RegionId = LagoonRegion.ID, HUDId = RegionHuds.Lagoon },
            .. Bundles<CoinSetBundleInfo>().Select(Line<CoinSetBundleConfigData>),
            new CoinSetsDisplayOrderConfigData { DisplayOrder = [.. Bundles<CoinSetBundleInfo>().Select(set => set.CoinSetId)] },
            new GlobalCoinCurrencyConfigData(),
        ];

    /// <summary>
    /// OfType drops infos of other types and nulls without an error.
    /// </summary>
    internal static IEnumerable<T> Bundles<T>()
        where T : KorvexAssetBundleInfo => AllBundles.All.Select(recipe => recipe.Info).OfType<T>();

    /// <summary>A line whose whole body is the record.</summary>
    internal static T Line<T>(Record body)
        where T : ConfigData, new()
    {
        T line = new();
        // A value reaches the line only if ToDict writes it and FromDict reads it under the same
        // key.
        line.FromDict(body.ToDict());
        return line;
    }
}
