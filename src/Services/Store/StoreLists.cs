namespace Zephyrine;

/// <summary>The lists of the store's pages, made anew for each call.</summary>
public static class StoreLists
{
    /// <summary>Currencies and single things, without those that are sold only in a sale.</summary>
    public static List<StoreItemInfo> GetNormalStoreItems(this ZPKorvexStoreManager store) =>
        store.Take(store.ProductDataIdList, DealProductType.Product, NeedsNoSale);

    /// <summary>Packs at their usual price. Packs on sale are in the list of deals.</summary>
    public static List<StoreItemInfo> GetBundleStoreItems(this ZPKorvexStoreManager store) =>
        store.Take(store.ProductDataIdList, DealProductType.ContentPack, static item =>
            IsAtUsualPrice(item) && !item.IsOwned(GameProfile.GetActiveUserData())
        );

    /// <param name="inForStoreScreen">Other pages show only entries with one kind of potion.</param>
    public static List<StoreItemInfo> GetPotionStoreItems(this ZPKorvexStoreManager store, bool inForStoreScreen = true) =>
        store.Take(store.ProductDataIdList, DealProductType.Potion, item =>
            IsAtUsualPrice(item) && (inForStoreScreen || item.GetContents().Count == 1)
        );

    public static List<StoreItemInfo> GetChestStoreItems(this ZPKorvexStoreManager store) =>
        store.Take(store.ProductDataIdList, DealProductType.Chest, IsAtUsualPrice);

    /// <summary>The few packs that are offered to a player who has too little money, in any season.</summary>
    public static List<StoreItemInfo> GetMiniShopStoreItems(this ZPKorvexStoreManager store) =>
        store.Take(
            ConfigData.Latest<MiniShopProductConfigData>().ProductIdListForMiniStore,
            DealProductType.Product,
            static _ => true,
            inSeasonOnly: false
        );

    internal static bool NeedsNoSale(StoreItemInfo item) =>
        !item.ProductData.IsDealRequired || item.GetActiveDeal() is { DealType: DealDataType.Normal };

    static bool IsAtUsualPrice(StoreItemInfo item) =>
        item.GetActiveDeal() is { } deal ? deal.DealType == DealDataType.Normal : !item.ProductData.IsDealRequired;

    internal static List<StoreItemInfo> Take(
        this ZPKorvexStoreManager store,
        List<string> order,
        DealProductType type,
        Func<StoreItemInfo, bool> rule,
        bool inSeasonOnly = true
    ) =>
        [
            .. from id in order
            let item = store.GetStoreItemInforFromProductID(id)
            where
                item is { ProductData.IsEnabled: true, IsForSale: true }
                && item.ProductData.ProductType == type
                && rule(item)
                && (!inSeasonOnly || item.ProductData.IsInSeason)
            select item,
        ];

    /// <summary>All offers of the day, with free things.</summary>
    /// <param name="inOnlyGetNewDeal">Leaves out deals that the player has seen.</param>
    /// <param name="inIncludeNormal">Adds products at their usual price.</param>
    public static List<StoreItemInfo> GetDealStoreItems(
        this ZPKorvexStoreManager store,
        bool inOnlyGetNewDeal = false,
        bool inIncludeNormal = false
    ) =>
        [
            .. from id in store.DealDataIdList.Distinct()
            let item = store.GetStoreItemInforFromProductID(id)
            where
                item is not null
                && IsDealStoreItemInfoValid(item) is { } deal
                && (inIncludeNormal || deal.DealType != DealDataType.Normal)
                && !(inOnlyGetNewDeal && deal.HasSeenDeal)
            select item,
        ];

    /// <summary>The offers on the page of deals, below the highlighted one.</summary>
    public static IEnumerable<StoreItemInfo> GetDealPageItems(this ZPKorvexStoreManager store) =>
        store.GetDealStoreItems().Where(static item => item.GetActiveDeal() is not { DontShowOnDealScreen: true });

    /// <summary>
    /// The highlighted offer, which has a picture of its own; null when there is none, or when the player already has it.
    /// </summary>
    public static StoreItemInfo? GetShowcaseDealStoreItem(this ZPKorvexStoreManager store, bool inOnlyGetNewDeal = false) =>
        store.StoreItemsDict.Values.FirstOrDefault(item =>
            item is { ProductData.IsEnabled: true, IsForSale: true }
            && item.GetActiveDeal() is { DealType: DealDataType.Showcase } deal
            && !(inOnlyGetNewDeal && deal.HasSeenDeal)
            && item.IsWorthOffering(GameProfile.GetActiveUserData())
        );

    /// <summary>An entry that sells only this thing, for real money; null when there is none. One on sale comes first.</summary>
    public static StoreItemInfo? FindForMoney(this ZPKorvexStoreManager store, RewardType type, int id) =>
        store
            .StoreItemsDict.Values.Where(item =>
                item is { ProductData: { IsEnabled: true, IsInSeason: true }, CostType: CostType.RealMoney, IsForSale: true }
                // The save may still contain products that the configuration has removed.
                && (
                    item.GetActiveDeal() is not null || !item.ProductData.IsDealRequired && store.ProductDataIdList.Contains(item.ProductId)
                )
                && item.GetRewards(GameProfile.GetActiveUserData()) is [var only]
                && (only.Type, only.Value) == (type, id)
            )
            .MaxBy(static item => item.GetActiveDeal() is not null);

    /// <summary>Everything that can be bought now. An entry may be in the list twice.</summary>
    public static IEnumerable<StoreItemInfo> GetAllStoreItems(this ZPKorvexStoreManager store) =>
        [
            .. store.GetShowcaseDealStoreItem() is { } showcase ? [showcase] : (StoreItemInfo[])[],
            .. store.GetDealStoreItems(),
            .. store.GetBundleStoreItems(),
            .. store.GetNormalStoreItems(),
            .. store.GetPotionStoreItems(),
            .. store.GetChestStoreItems(),
            .. GiftSystem.GetAvailableGifts(),
            .. LimitActivityData.GetActiveGifts().Select(static gift => gift.Item),
        ];

    /// <summary>The entries on the title: first those that the configuration has chosen, then offers that are shown there.</summary>
    public static IEnumerable<StoreItemInfo> GetTitleScreenItems(this ZPKorvexStoreManager store) =>
        ConfigData
            .Latest<TitleScreenStoreConfigData>()
            .ProductIdOrder.Select(store.GetStoreItemInforFromProductID)
            .OfType<StoreItemInfo>()
            .Where(static item =>
                item is { ProductData: { IsEnabled: true, IsInSeason: true }, IsForSale: true, IsResting: false }
                && (item.GetActiveDeal() is not null || !item.ProductData.IsDealRequired)
                && !item.IsOwned(GameProfile.GetActiveUserData())
            )
            .Concat(store.GetDealStoreItemsForLocation(DealLocation.Title));

    /// <summary>Offers that a place outside the store shows, and that can be bought now.</summary>
    /// <param name="inIncludeNormal">Adds products at their usual price.</param>
    public static IEnumerable<StoreItemInfo> GetDealStoreItemsForLocation(
        this ZPKorvexStoreManager store,
        DealLocation location,
        bool inIncludeNormal = false
    ) =>
        store
            .GetDealStoreItems(inIncludeNormal: inIncludeNormal)
            .Where(item => !item.IsResting && item.GetActiveDeal() is { } deal && (deal.DisplayLocationMask & (int)location) != 0);

    /// <summary>
    /// The number on the store's button: offers that the player has not seen, free things, and rewards from partners' pages.
    /// </summary>
    public static int CountNews(this ZPKorvexStoreManager store) =>
        store.GetDealPageItems().Append(store.GetShowcaseDealStoreItem()).OfType<StoreItemInfo>().Distinct().Count(IsNews)
        + (OfferWallManager.Instance.IsOfferWallRewardsPending ? 1 : 0);

    /// <summary>A deal that other places also show does not count as news of the store.</summary>
    static bool IsNews(StoreItemInfo item) =>
        item.ProductId == StoreFreeStuffManager.MerchandiseProduct ? Merchandise.IsDisplayingMerchandisePromotionAsNew
        : item.GetActiveDeal() is not { DisplayLocationMask: 0 } deal ? false
        : item.CostType == CostType.Free && deal.DealLimits.Count > 0 ? !deal.ShouldDisableFromLimiter()
        : !deal.HasSeenDeal;

    /// <summary>The deal that can be offered now, or null. Things that the player already has are not offered.</summary>
    /// <param name="inIgnoreShowcaseCheck">Includes the highlighted deal.</param>
    public static DealData? IsDealStoreItemInfoValid(StoreItemInfo item, bool inIgnoreShowcaseCheck = false)
    {
        if (!item.ProductData.IsEnabled || !item.IsForSale || item.GetActiveDeal() is not { } deal)
            return null;
        var player = GameProfile.GetActiveUserData();
        bool isOwned = item.ProductData.ProductType switch
        {
            DealProductType.Character => !int.TryParse(item.ProductId, out int id) || player.IsCharacterPurchased(id),
            DealProductType.Region or DealProductType.ContentPack => item.IsOwned(player),
            _ => false,
        };
        if (isOwned)
            return null;
        return inIgnoreShowcaseCheck || deal.DealType != DealDataType.Showcase || item.ProductData.ProductType == DealProductType.Free
            ? deal
            : null;
    }
}
