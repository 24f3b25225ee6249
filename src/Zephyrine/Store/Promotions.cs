namespace Zephyrine;

/// <summary>The bundles that the configuration praises for a season.</summary>
public static class Promotions
{
    static PromotionsConfigData Config => ConfigData.Latest<PromotionsConfigData>();

    /// <summary>Those whose end has not come, the big ones first.</summary>
    public static List<PromotionsBundleConfigData> GetPromotionsBundleList() => !Config.isPromotionsEnabled ? []
        : [.. Config.PromotionsbundleList.Where(static bundle => !bundle.IsBundleExpired).OrderBy(static bundle => bundle.isSmallBundle).ThenBy(static bundle => bundle.priorityIndex)];

    /// <summary>What the store sells for it; null when it is sold out.</summary>
    public static StoreItemInfo? GetStoreItem(PromotionsBundleConfigData bundle) =>
        ZPKorvexStoreManager.Instance.GetDealStoreItems().Concat(ZPKorvexStoreManager.Instance.GetBundleStoreItems()).FirstOrDefault(item => item.ProductId == bundle.productId);
}
