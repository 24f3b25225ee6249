namespace Zephyrine;

/// <summary>The bundles that the configuration praises for a season.</summary>
public static class Promotions
{
    const string SoldOut = "已售完";

    static PromotionsConfigData Config => ConfigData.Latest<PromotionsConfigData>();

    /// <summary>Those of today, the big ones first.</summary>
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

    /// <summary>The one for which it is time to hurry, of those that can be bought now; null when there is none.</summary>
    public static PromotionsBundleConfigData? GetPromotionsBundleWithLeastTimeSpan() =>
        GetPromotionsBundleList()
            .Where(CanBeBought)
            .MinBy(static bundle => KorvexDateTimeHelper.IsDateTimeValid(bundle.endDate) ? bundle.GetRemainingTime() : TimeSpan.MaxValue);

    static bool CanBeBought(PromotionsBundleConfigData bundle) => GetStoreItem(bundle) is { IsResting: false };

    /// <summary>Something is praised that the player has not looked at yet.</summary>
    public static bool HasNews =>
        GetPromotionsBundleList()
            .Exists(static bundle => CanBeBought(bundle) && GetStoreItem(bundle)!.GetActiveDeal() is { HasSeenDeal: false });

    /// <summary>What the store sells for it, wherever it stands there; null when it is sold out.</summary>
    public static StoreItemInfo? GetStoreItem(PromotionsBundleConfigData bundle) =>
        ZPKorvexStoreManager.Instance.GetAllStoreItems().FirstOrDefault(item => item.ProductId == bundle.productId);

    /// <summary>What its button says when the store does not sell it now.</summary>
    public static string GetSoldText(PromotionsBundleConfigData bundle) =>
        ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(bundle.productId) is not { } item ? SoldOut
        : item.ItemDeals.FindLast(static deal => deal.IsBought) is { } deal ? deal.DisableOnPurchaseText
        : item.ProductData is { DisableOnPurchase: true, IsEnabled: false } || item.IsOwned(GameProfile.GetActiveUserData())
            ? item.ProductData.DisableOnPurchaseText
        : SoldOut;
}
