namespace Zephyrine;

/// <summary>What a serialized deal is for: a configuration line, or the save with all that the player did.</summary>
public enum KorvexSerializationMode
{
    Everything,
    Editor,
}

/// <summary>What else the store, its products and its deals can be asked.</summary>
public static class SpareStore
{
    /// <summary>Keys that only a save needs.</summary>
    static readonly string[] _progressOfDeal = ["DUS", "HSPC", "PSAT", "HSD", "BOUGHT"],
        _progressOfLimiter = ["USEDCOUNT", "RESETTIME"];

    static readonly PerGame<Action?> _needsMoney = new();
    static readonly PerGame<OrderedDictionary<string, StoreItemInfo>> _miniStore = new(static () => []);
    static readonly PerGame<Dictionary<string, bool>> _boughtPacks = new(static () => []);

    /// <summary>The player has agreed to buy coins or gems.</summary>
    public static event Action OnNeedMoreCurrencyEvent
    {
        add => _needsMoney.Value += value;
        remove => _needsMoney.Value -= value;
    }

    extension(ZPKorvexStoreManager store)
    {
        /// <summary>For the button of a question about more money. An open store shows what there is of it.</summary>
        public void OnNeedMoreCurrencyYes()
        {
            _needsMoney.Value?.Invoke();
            (WorldInfo.UISystemController?.ActiveMenu as UGUIStoreScreen)?.Open(UGUITabType.Currency);
        }

        public ProductData? FindProductData(string id) => store.GetItemInfoByIapId(id)?.ProductData;

        public Dictionary<CostType, int> GetQuantitiesFromProductIdentifier(string id) =>
            store.GetItemInfoByIapId(id)?.GetQuantities() ?? [];

        public List<ContentPackData> GetContentsFromProductIdentifier(string id) => store.GetItemInfoByIapId(id)?.GetContents() ?? [];

        public int GetEstimatedRetailPriceFromProductIdentifier(string id) => store.GetItemInfoByIapId(id)?.EstimatedRetailPrice ?? 0;

        /// <summary>Whether the product can be bought again and again.</summary>
        public bool IsProductIdConsumable(string id) =>
            store.FindProductData(id)
                is not (
                    { ProductType: DealProductType.ContentPack }
                    or { ProductId: StorePurchases.CoinDoublerProduct or StorePurchases.AdRemovalProduct }
                )
            && CharacterManager.GetCharacterDataByProductId(id) is null;

        /// <summary>Products whose prices the payment service is asked for.</summary>
        public List<string> RetrieveStoreScreenProductList() =>
            [
                .. store
                    .StoreItemsDict.Values.Where(static item => item.ProductData.DealCostType == CostType.RealMoney)
                    .SelectMany(static item => item.ProductData.IapIds is { Count: > 0 } ids ? ids : [item.ProductId]),
            ];

        /// <summary>A catalogue beside the store's own.</summary>
        public OrderedDictionary<string, StoreItemInfo> MiniStoreItemsDict => _miniStore.Value;

        public void AddMiniProductData(ProductData? product)
        {
            if (product is null or { ProductType: DealProductType.Unknown })
                return;
            var known = _miniStore.Value.GetValueOrDefault(product.ProductId);
            if (!product.IsProductAvailableForVersion())
            {
                known?.ProductData.IsEnabled = false;
                return;
            }
            if (known is null)
                _miniStore.Value[product.ProductId] = known = new(product);
            else
                known.ProductData = product;
            ZPKorvexStoreManager.Prepare(known);
            if (!store.ProductDataIdList.Contains(product.ProductId))
                store.ProductDataIdList.Add(product.ProductId);
        }

        /// <summary>The map under a key, or the one that the text there says; empty when there is none.</summary>
        public static Dict ReadDictionary(Dict map, string key) =>
            map.GetValueOrDefault(key) switch
            {
                Dict found => found,
                string text => Json.Read(text) as Dict ?? [],
                _ => [],
            };

        /// <summary>Products with potions that are on sale, also those whose time has passed.</summary>
        public List<StoreItemInfo> GetPerksStoreItems() =>
            store.Take(
                store.ProductDataIdList,
                DealProductType.Potion,
                static item => StoreLists.NeedsNoSale(item) && Time.LocalNow >= item.ProductData.StartDate,
                inSeasonOnly: false
            );

        // Which gift packs were bought, as long as the game runs

        public Dictionary<string, bool> GetStoreADBuyStatusDic() => _boughtPacks.Value;

        public bool GetBuyStatus(string productID) => _boughtPacks.Value.GetValueOrDefault(productID);

        public void SetStoreADBuyStatusBuyProductID(string productID, bool isBuy) => _boughtPacks.Value[productID] = isBuy;

        /// <summary>Whether the pack was bought; false for packs that are sold more than once.</summary>
        public bool GetStoreADBuyStatusBuyProductID(string productID) =>
            GiftSystem.GiftDataByPid(productID) is { CanRepeatBuy: false } && store.GetBuyStatus(productID);
    }

    extension(Promotions)
    {
        /// <summary>Adds promotions of gems for a season that has passed, in both sizes, if there are no others.</summary>
        public static void CreateDefaultPromotions()
        {
            var config = ConfigData.Latest<PromotionsConfigData>();
            config.isPromotionsEnabled = true;
            if (config.PromotionsbundleList.Count == 0)
                config.PromotionsbundleList.AddRange([Gems(isSmall: false, 1), Gems(isSmall: true, 2)]);
            config.PromotionsbundleList.RemoveAll(static bundle => bundle.IsBundleExpired);

            static PromotionsBundleConfigData Gems(bool isSmall, int priority) =>
                new()
                {
                    isSmallBundle = isSmall,
                    priorityIndex = priority,
                    title = "钻石",
                    description = "收集钻石",
                    purchaseCost = "10",
                    discountPercent = "5",
                    iconName = "Icon_Gem",
                    productId = DefaultProducts.StarterPack,
                    startDate = Time.Today,
                    endDate = new(2021, 7, 31, 4, 0, 0),
                };
        }
    }

    extension(StoreItemInfo item)
    {
        /// <summary>
        /// The time until the active deal ends, if it is of this kind; it does not matter whether the deal shows its end.
        /// </summary>
        public TimeSpan GetTimeRemainingOnItem(DealDataType type) =>
            item.GetActiveDeal() is { } deal && deal.DealType == type && Time.LocalNow <= deal.EndDate
                ? deal.EndDate - Time.LocalNow
                : TimeSpan.Zero;

        public TimeSpan GetSaleTimeRemainingOnItem() => item.GetTimeRemainingOnItem(DealDataType.Sale);

        public TimeSpan GetLimitedTimeRemainingOnItem() => item.GetTimeRemainingOnItem(DealDataType.Limited);

        public TimeSpan GetShowcaseDealTimeRemainingOnItem() => item.GetTimeRemainingOnItem(DealDataType.Showcase);

        public int GetCharacterIdFromProductId() =>
            item.ProductData.ProductType == DealProductType.Character && int.TryParse(item.ProductId, out int id)
                ? id
                : CharacterData.InvalidID;
    }

    extension(ProductData product)
    {
        /// <summary>Whether the product has this number, here or at the payment service.</summary>
        public bool ContainsProductID(string id) => product.ProductId == id || product.IapIds.Contains(id);
    }

    extension(DealData deal)
    {
        public Dict ToDict(KorvexSerializationMode mode)
        {
            var dict = deal.ToDict();
            if (mode == KorvexSerializationMode.Everything)
                return dict;
            foreach (string key in _progressOfDeal)
                dict.Remove(key);
            if (deal.DealLimits.Count > 0)
                dict["LIMITS"] = deal.DealLimits.ConvertAll(limiter => (object?)limiter.ToDict(mode));
            return dict;
        }

        /// <summary>When the deal can be used again; the earliest date for a deal without a limit.</summary>
        public DateTime GetLimiterResetTime() => deal.DealLimits.FirstOrDefault()?.ResetTime ?? default;

        /// <summary>The message for players when the deal can be used again.</summary>
        public string GetLimiterResetMessage(string inDealTitle) =>
            (deal.LocNotMsgWhenLimitsReset is { Length: > 0 } own ? own : "{0} is available now!").Replace("{0}", inDealTitle);
    }

    extension(Limiter limiter)
    {
        public Dict ToDict(KorvexSerializationMode mode)
        {
            var dict = limiter.ToDict();
            if (mode == KorvexSerializationMode.Editor)
                foreach (string key in _progressOfLimiter)
                    dict.Remove(key);
            return dict;
        }

        /// <param name="inTimetoNextOnly">Without the words around it.</param>
        public string GetTextTillNextAvailable(bool inTimetoNextOnly) =>
            inTimetoNextOnly
                ? KorvexDateTimeHelper.GetCountDownString(limiter.ResetTime - Time.LocalNow)
                : limiter.GetTextTillNextAvailable();
    }

    extension(EventTrackingData events)
    {
        public int SecondsSinceLastEvent => events.GetSecondsSinceLastEvent(Time.LocalNow);

        /// <summary>-1 before the first event.</summary>
        public int GetSecondsSinceLastEvent(DateTime now) =>
            KorvexDateTimeHelper.IsDateTimeValid(events.LastEventDate)
                ? EventTrackingData.ConvertDoubleToInt((now - events.LastEventDate).TotalSeconds, -1)
                : -1;
    }
}
