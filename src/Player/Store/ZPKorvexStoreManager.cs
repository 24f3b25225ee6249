namespace Zephyrine;

/// <summary>
/// The catalogue of the store: every product with its deals, and the orders in which the lists show them. It begins with what the
/// game itself brings; the configuration adds to that, and the save what the player did with it.
/// </summary>
public sealed class ZPKorvexStoreManager
{
    internal const string LogChannel = nameof(ZPKorvexStoreManager);
    const string ProductsKey = "P",
        DealsKey = "D";

    /// <summary>One half of the saved catalogue.</summary>
    sealed class Saved : Record
    {
        [Key(ProductsKey)]
        public List<ProductData> Products = [];

        [Key(DealsKey)]
        public List<DealData> Deals = [];
    }

    static readonly PerGame<ZPKorvexStoreManager> _instance = new(() => new());
    public static ZPKorvexStoreManager Instance => _instance.Value;

    readonly List<string> _configuredProducts = [];
    readonly List<DealData> _newDeals = [],
        _characterDeals = [];

    /// <summary>Product and number of deals that no save knew, until the player was told.</summary>
    readonly HashSet<(string Product, int Deal)> _arrived = [];
    Dict? _progress;
    bool _isConfigured;

    /// <summary>In the order in which they came.</summary>
    public OrderedDictionary<string, StoreItemInfo> StoreItemsDict { get; } = [];
    public List<string> ProductDataIdList { get; private set; } = [];
    public List<string> DealDataIdList { get; private set; } = [];

    ZPKorvexStoreManager()
    {
        foreach (var free in StoreFreeStuffManager.GetFreeStoreItems())
            Add(free, DealDataIdList);
        foreach (var product in DefaultProducts.All)
            Add(product, ProductDataIdList);
    }

    void Add(StoreItemInfo item, List<string> order)
    {
        StoreItemsDict[item.ProductId] = item;
        if (!order.Contains(item.ProductId))
            order.Add(item.ProductId);
    }

    // Configuration

    public static void InitializeConfig(PromoFile file) => Instance.Read(file);

    void Read(PromoFile file)
    {
        // What the player did since the last text must outlive the new one.
        if (_progress is not null)
            _progress = GetProductAndDealsData();
        _configuredProducts.Clear();
        _newDeals.Clear();
        // Nothing is praised longer than the configuration says so.
        ConfigData.Keep(new TitleScreenStoreConfigData());
        ConfigData.Keep(new PromotionsConfigData());
        file.AddPromoLineHandler<ProductConfigData>(line =>
        {
            var product = line.ProdData;
            bool isFirst = !_configuredProducts.Contains(product.ProductId);
            // Of several lines, each for other versions, the one for this version counts.
            if (isFirst || product.IsProductAvailableForVersion())
                AddProductData(product, fromSave: false);
            if (isFirst)
                _configuredProducts.Add(product.ProductId);
            WarnOfPrice(product.ProductId, product.DealCostType, product.Price);
            return true;
        });
        file.AddPromoLineHandler<DealConfigData>(line =>
        {
            var deal = line.DealDataInstance;
            if (deal.IsDealAvailableForVersion())
                _newDeals.Add(deal);
            WarnOfPrice(deal.ProductId, deal.DealCostType, deal.Price);
            return true;
        });

        // What nobody can pay stays off the shelves, and its author would not know why.
        static void WarnOfPrice(string id, CostType type, string price) =>
            KorvexLog.WarnIf(
                type is CostType.Coin or CostType.Special && price.Length > 0 && StoreItemInfo.ReadPrice(price) is null,
                LogChannel,
                "{0} is not for sale at \"{1}\", which is no price",
                id,
                price
            );
    }

    /// <summary>A whole text has been read. Before the player is known, the deals wait for him.</summary>
    public void FinishConfig()
    {
        _isConfigured = true;
        _characterDeals.Clear();
        _characterDeals.AddRange(_newDeals.Where(static deal => deal.ProductType == DealProductType.Character));
        if (_progress is { } progress)
            Merge(progress);
        CharacterManager.SharedInstance.RefreshPrices();
    }

    /// <summary>The save has been read: what the player did with products and deals goes over the configuration.</summary>
    public void TakeProgress(GameProfileData data)
    {
        _progress = data.ProductAndDealsDict;
        List<string>? order = null;
        if (DictionaryHelper.ReadStringList(data.ProductAndDealsOrderDict, DealsKey, ref order) && order is { Count: > 0 })
            DealDataIdList = order;
        Merge(_progress);
    }

    public void GiveBackProgress(GameProfileData data)
    {
        data.ProductAndDealsDict = GetProductAndDealsData();
        data.ProductAndDealsOrderDict = new()
        {
            [ProductsKey] = ProductDataIdList.ToList<object?>(),
            [DealsKey] = DealDataIdList.ToList<object?>(),
        };
    }

    void Merge(Dict progress)
    {
        Saved saved = new();
        saved.FromDict(progress);
        foreach (var product in saved.Products)
            AddProductData(product, fromSave: true);
        // Nothing stays of what another player did with them before.
        foreach (var deal in saved.Deals.Concat(_newDeals))
            if (KeyOf(deal.ProductId, deal.ProductType) is var key && StoreItemsDict.TryGetValue(key, out var item))
            {
                item.ItemDeals.Clear();
                DealDataIdList.Remove(key);
            }
        foreach (var deal in saved.Deals)
            AddDealData(deal);

        // Several lines may be for one deal, such as with a price for those who have paid before: the one for this player counts.
        foreach (var lines in _newDeals.GroupBy(static deal => (deal.ProductType, deal.ProductId, deal.DealId)))
        {
            var deal = lines.LastOrDefault(static line => line.IsOffered) ?? lines.Last();
            DealData own = new();
            own.FromDict(deal.ToDict());
            if (AddDealData(own))
                _arrived.Add((deal.ProductId, deal.DealId));
        }
        // What the configuration does not name drops out of the lists, and can still be found by its number.
        if (_configuredProducts.Count > 0)
            ProductDataIdList = [.. _configuredProducts.Where(ProductDataIdList.Contains)];
        if (_newDeals.Count > 0)
            DealDataIdList =
            [
                .. _newDeals.Select(deal => KeyOf(deal.ProductId, deal.ProductType)).Where(DealDataIdList.Contains).Distinct(),
            ];
        if (_isConfigured)
            Withdraw();
        // The save may know them still.
        foreach (string visit in StoreFreeStuffManager.PastVisits)
            StoreItemsDict.Remove(visit);
        ProcessRegionDealData();
        StoreFreeStuffManager.ProcessMerchandisePromoData(this);
    }

    /// <summary>The save remembers deals that the configuration has taken back: their products have the usual price again.</summary>
    void Withdraw()
    {
        var named = _newDeals.Select(static deal => (deal.ProductType, deal.ProductId, deal.DealId)).ToHashSet();
        // The game's own thanks need no configuration.
        foreach (var item in StoreItemsDict.Values.Where(static item => !StoreFreeStuffManager.IsVisit(item.ProductId)))
        foreach (var deal in item.ItemDeals)
            deal.IsWithdrawn = !named.Contains((deal.ProductType, deal.ProductId, deal.DealId));
    }

    void AddProductData(ProductData product, bool fromSave)
    {
        if (product.ProductType == DealProductType.Unknown)
            return;
        string key = KeyOf(product.ProductId, product.ProductType);
        var item = StoreItemsDict.GetValueOrDefault(key);
        if (item is null)
            StoreItemsDict[key] = item = new(product);
        else if (fromSave)
        {
            // An older game may have saved it, or one for which it was not meant.
            var old = item.ProductData;
            (product.MinApplicationVersion, product.MaxApplicationVersion) = (old.MinApplicationVersion, old.MaxApplicationVersion);
            // The number of a price in gems is none in yuan.
            if ((product.DealCostType, old.DealCostType) is (CostType.RealMoney, CostType.RealMoney))
                product.Price = old.Price;
            if (old.IconName.Length > 0)
                product.IconName = old.IconName;
            if (old.IconImageUrl.Length > 0)
                product.IconImageUrl = old.IconImageUrl;
            // A lasting right may be missing although this device has sold it: the player goes on with a save of another one.
            if (item.Unlocks is { } right && !GameProfile.GetActiveUserData().HasBought(right))
                product.IsEnabled = old.IsEnabled;
        }
        item.ProductData = product;
        Prepare(item);
        if (!ProductDataIdList.Contains(product.ProductId))
            ProductDataIdList.Add(product.ProductId);
    }

    /// <summary>A character is sold while he is to be had, and what costs nothing answers a press by itself.</summary>
    internal static void Prepare(StoreItemInfo item)
    {
        var product = item.ProductData;
        if (
            product.ProductType == DealProductType.Character
            && int.TryParse(product.ProductId, out int id)
            && CharacterManager.GetCharacterDataByCharacterId(id) is { } character
        )
        {
            product.IsEnabled = character.IsAvailable;
        }
        if (product.ProductType == DealProductType.Chest)
            item.UGUICallbackFunction = StoreFreeStuffManager.OnFreeChest;
        else if (product.ProductType == DealProductType.Free)
            item.UGUICallbackFunction ??= StoreFreeStuffManager.OnLinkAction;
    }

    // Deals

    /// <summary>True when it is new here.</summary>
    bool AddDealData(DealData deal)
    {
        if (!deal.IsDealAvailableForVersion() || GetOrMakeItem(deal) is not { } item || !item.AddDealData(deal))
            return false;
        string key = KeyOf(deal.ProductId, deal.ProductType);
        if (!DealDataIdList.Contains(key))
            DealDataIdList.Add(key);
        return true;
    }

    /// <summary>A region and a character may have the same number: whichever comes second is found under its kind.</summary>
    string KeyOf(string id, DealProductType type) =>
        (type, StoreItemsDict.GetValueOrDefault(id)?.ProductData.ProductType)
            is
                (DealProductType.Character, DealProductType.Region)
                or
                (DealProductType.Region, DealProductType.Character)
            ? $"{type} {id}"
            : id;

    /// <summary>Each is told of once.</summary>
    public IReadOnlyCollection<(string Product, int Deal)> TakeNewDeals()
    {
        (string, int)[] arrived = [.. _arrived];
        _arrived.Clear();
        return arrived;
    }

    /// <summary>Characters and regions come into the store with their first deal; everything else has to be a product.</summary>
    StoreItemInfo? GetOrMakeItem(DealData deal)
    {
        if (deal.ProductType is DealProductType.Chest or DealProductType.Potion or DealProductType.Unknown)
            return null;
        string key = KeyOf(deal.ProductId, deal.ProductType);
        if (StoreItemsDict.TryGetValue(key, out var known))
            return known;
        ProductData product = new()
        {
            ProductId = deal.ProductId,
            ProductType = deal.ProductType,
            IsEnabled = true,
            DealCostType = deal.DealCostType,
            Price = deal.Price,
            IconName = deal.IconName,
            DisableOnPurchase = true,
            // The price is that of the deal, and ends with it.
            IsDealRequired = true,
        };
        switch (deal.ProductType)
        {
            case DealProductType.Region when FindRegion(deal.ProductId) is { } region:
                (product.Title, product.IconName) = (region.DisplayName, deal.IconName.Length > 0 ? deal.IconName : region.IconName);
                break;
            case DealProductType.Character
                when int.TryParse(deal.ProductId, out int id) && CharacterManager.GetCharacterDataByCharacterId(id) is { } character:
                (product.Title, product.IsEnabled) = (character.Label, character.IsAvailable);
                if (deal.IconName.Length == 0)
                    product.IconImageUrl = character.BuildPortraitURL();
                // What he costs without the deal.
                product.Description = character.Price?.UsualPrice ?? "";
                break;
            default:
                // Thanks for visits are there only with the address of a page.
                KorvexLog.WarnIf(
                    deal.ProductType != DealProductType.Free,
                    LogChannel,
                    "Missing Product Info for DealData. ProductId={0}",
                    deal.ProductId
                );
                return null;
        }
        return StoreItemsDict[key] = new(product);
    }

    /// <summary>
    /// The offer for a character with the highest number, or null. What the store offers now comes before all others, and what has ended last.
    /// </summary>
    public DealData? GetCharacterDealData(int inCharacterId) =>
        _characterDeals
            .Where(deal => deal.ProductId == inCharacterId.ToString())
            .Select(OnShelf)
            .MaxBy(static deal => (deal.IsOffered, !deal.IsDealExpired(), deal.DealId));

    /// <summary>As the player has it: one that has begun for him goes on, although it would not begin any more.</summary>
    DealData OnShelf(DealData deal) =>
        StoreItemsDict.GetValueOrDefault(KeyOf(deal.ProductId, deal.ProductType))?.ItemDeals.Find(own => own.DealId == deal.DealId) ?? deal;

    static RegionDisplayConfigData? FindRegion(string productId) =>
        int.TryParse(productId, out int id) ? WorldInfo.RegionMgr.GetRegionDisplayInfoByID(id) : null;

    /// <summary>Offers have begun and ended since: regions and characters follow them.</summary>
    public void SettleOffers()
    {
        ProcessRegionDealData();
        CharacterManager.SharedInstance.RefreshPrices();
    }

    /// <summary>Tells the regions of their sales and of the days on which they are free, as far as these have begun.</summary>
    public void ProcessRegionDealData()
    {
        foreach (var item in StoreItemsDict.Values)
        {
            if (item.ProductData.ProductType != DealProductType.Region)
                continue;
            if (FindRegion(item.ProductId) is not { RegionID: var id } region)
                continue;
            var sale = WorldInfo.RegionMgr.GetRegionDealDataByID(id);
            // The last offer may have ended before its time.
            if (sale is not null)
                sale.SalePrice = 0;
            (region.FreeStartDate, region.FreeTimerDate, region.FreeEndDate) = region.OwnFreeDays ??= (
                region.FreeStartDate,
                region.FreeTimerDate,
                region.FreeEndDate
            );
            if (item.GetActiveDeal() is not { } deal)
                continue;
            region.AreDatesLocal = deal.AreDatesLocal;
            var (timer, end) = deal.EndDates;
            if (deal.DealCostType == CostType.Free)
                (region.FreeStartDate, region.FreeTimerDate, region.FreeEndDate) = (deal.StartDate, timer, end);
            // For all else, such as real money, the usual price stays on the map.
            else if (
                sale is not null
                && deal.DealCostType is CostType.Coin or CostType.Special or CostType.Token
                && StoreItemInfo.ReadPrice(deal.Price) is { } price
            )
                (sale.SaleStartDate, sale.SaleEndDate, sale.SalePrice, sale.SaleCostType) = (deal.StartDate, end, price, deal.DealCostType);
        }
    }

    // Finding and keeping

    /// <summary>A question has been answered with yes: the player wants to buy coins or gems.</summary>
    public event Action? OnNeedMoreCurrencyEvent;

    public void OnNeedMoreCurrencyYes() => OnNeedMoreCurrencyEvent?.Invoke();

    public StoreItemInfo? GetStoreItemInforFromProductID(string productId) => StoreItemsDict.GetValueOrDefault(productId);

    /// <summary>By its own number, or by one under which the payment service sells it.</summary>
    public StoreItemInfo? GetItemInfoByIapId(string id) =>
        GetStoreItemInforFromProductID(id) ?? StoreItemsDict.Values.FirstOrDefault(item => item.ProductData.IapIds.Contains(id));

    /// <summary>
    /// Takes what can be had only once off the shelves. Doubled coins keep their own place, and a sale that has not begun yet is another one.
    /// </summary>
    public void DisablePurchasedItem(string id)
    {
        if (GetItemInfoByIapId(id) is { } item)
            Disable(item);
    }

    internal static void Disable(StoreItemInfo item)
    {
        bool isDoubler = item.ProductId == StorePurchases.CoinDoublerProduct;
        foreach (var deal in item.ItemDeals)
            if (deal.DisableOnPurchase && (isDoubler ? deal.DealType != DealDataType.Normal : Time.LocalNow >= deal.StartDate))
                (deal.IsEnabled, deal.IsBought) = (false, true);
        if (item.ProductData.DisableOnPurchase && !isDoubler)
            item.ProductData.IsEnabled = false;
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    public static bool IsCoinDoublerPurchased() =>
        GameProfile.GetActiveUserData() is var player
        && (
            player.CoinDoublerPurchasedSupportOverride
            || ArtifactStore.GetArtifactProtoDataFromStatType(StatType.CoinMultiplier) is { } doubler
                && player.IsArtifactPurchased(doubler.id)
        );

    /// <summary>What the save keeps.</summary>
    public Dict GetProductAndDealsData()
    {
        Saved saved = new();
        bool hasDoubler = IsCoinDoublerPurchased();
        foreach (var item in StoreItemsDict.Values)
        {
            saved.Products.Add(item.ProductData);
            saved.Deals.AddRange(
                item.ItemDeals.Where(deal =>
                    !deal.IsForgettable
                    && !(hasDoubler && item.ProductId == StorePurchases.CoinDoublerProduct && deal.DealType != DealDataType.Normal)
                )
            );
        }
        return saved.ToDict();
    }
}
