namespace Zephyrine;

/// <summary>Bundles that the configuration advertises for some time.</summary>
public static class Promotions
{
    const string SoldOut = "已售完";

    static PromotionsConfigData Config => ConfigData.Latest<PromotionsConfigData>();

    /// <summary>Today's bundles, the large ones first.</summary>
    public static List<PromotionsBundleConfigData> GetPromotionsBundleList() =>
        !Config.isPromotionsEnabled
            ? []
            :
            [
                .. Config
                    .PromotionsbundleList.Where(static bundle => bundle.startDate <= Time.LocalNow && !bundle.IsBundleExpired)
                    .OrderBy(static bundle => bundle.isSmallBundle)
                    .ThenBy(static bundle => bundle.priorityIndex),
            ];

    /// <summary>The bundle whose time ends first, of those that can be bought now; null when there is none.</summary>
    public static PromotionsBundleConfigData? GetPromotionsBundleWithLeastTimeSpan() =>
        GetPromotionsBundleList()
            .Where(CanBeBought)
            .MinBy(static bundle => KorvexDateTimeHelper.IsDateTimeValid(bundle.endDate) ? bundle.GetRemainingTime() : TimeSpan.MaxValue);

    static bool CanBeBought(PromotionsBundleConfigData bundle) => GetStoreItem(bundle) is { IsResting: false };

    /// <summary>Whether a bundle is advertised that the player has not looked at yet.</summary>
    public static bool HasNews =>
        GetPromotionsBundleList()
            .Exists(static bundle => CanBeBought(bundle) && GetStoreItem(bundle)!.GetActiveDeal() is { HasSeenDeal: false });

    /// <summary>The store's entry for a bundle, wherever the store lists it; null when it is sold out.</summary>
    public static StoreItemInfo? GetStoreItem(PromotionsBundleConfigData bundle) =>
        ZPKorvexStoreManager.Instance.GetAllStoreItems().FirstOrDefault(item => item.ProductId == bundle.productId);

    /// <summary>The text of a bundle's button when the store does not sell it now.</summary>
    public static string GetSoldText(PromotionsBundleConfigData bundle) =>
        ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(bundle.productId) is not { } item ? SoldOut
        : item.ItemDeals.FindLast(static deal => deal.IsBought) is { } deal ? deal.DisableOnPurchaseText
        : item.ProductData is { DisableOnPurchase: true, IsEnabled: false } || item.IsOwned(GameProfile.GetActiveUserData())
            ? item.ProductData.DisableOnPurchaseText
        : SoldOut;
}
