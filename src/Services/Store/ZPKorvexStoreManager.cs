namespace Zephyrine;

/// <summary>
/// The catalogue of the store: all products with their deals, and their order in the lists. It starts with the game's own products; the
/// configuration adds others, and the save what the player did with them.
/// </summary>
public sealed class ZPKorvexStoreManager
{
    internal const string LogChannel = nameof(ZPKorvexStoreManager);
    const string ProductsKey = "P",
        DealsKey = "D";

    /// <summary>The products or the deals of the saved catalogue.</summary>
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

    /// <summary>Product and number of deals that are new to the save, until the player was told about them.</summary>
    readonly HashSet<(string Product, int Deal)> _arrived = [];
    Dict? _progress;
    bool _isConfigured;

    /// <summary>In the order in which they were added.</summary>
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
        // Keep what the player did since the last configuration was read.
        if (_progress is not null)
            _progress = GetProductAndDealsData();
        _configuredProducts.Clear();
        _newDeals.Clear();
        // Forget advertised products: the new configuration names its own.
        ConfigData.Keep(new TitleScreenStoreConfigData());
        ConfigData.Keep(new PromotionsConfigData());
        file.AddPromoLineHandler<ProductConfigData>(line =>
        {
            var product = line.ProdData;
            bool isFirst = !_configuredProducts.Contains(product.ProductId);
            // A product may have several lines for different versions of the game: the one for this version counts.
            if (isFirst || product.IsProductAvailableForVersion())
                AddProductData(product, fromSave: false);
            if (isFirst)
                _configuredProducts.Add(product.ProductId);
            WarnOfPrice(product.ProductId, product.DealCostType, product.Price);
        });
        file.AddPromoLineHandler<DealConfigData>(line =>
        {
            var deal = line.DealDataInstance;
            if (deal.IsDealAvailableForVersion())
                _newDeals.Add(deal);
            WarnOfPrice(deal.ProductId, deal.DealCostType, deal.Price);
        });

        // Warns the author of a configuration about a price that cannot be paid, because the store does not show such an entry.
        static void WarnOfPrice(string id, CostType type, string price) =>
            KorvexLog.WarnIf(
                type is CostType.Coin or CostType.Special && price.Length > 0 && DealData.ReadPrice(price) is null,
                LogChannel,
                "{0} is not for sale at \"{1}\", which is no price",
                id,
                price
            );
    }

    /// <summary>The whole configuration is read. If the player's save is not, the deals wait for it.</summary>
    public void FinishConfig()
    {
        _isConfigured = true;
        _characterDeals.Clear();
        _characterDeals.AddRange(_newDeals.Where(static deal => deal.ProductType == DealProductType.Character));
        if (_progress is { } progress)
            Merge(progress);
        CharacterManager.SharedInstance.RefreshPrices();
    }

    /// <summary>The save is read: applies what the player did with products and deals to the configuration.</summary>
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
        // Remove the progress of the player before.
        foreach (var deal in saved.Deals.Concat(_newDeals))
            if (KeyOf(deal.ProductId, deal.ProductType) is var key && StoreItemsDict.TryGetValue(key, out var item))
            {
                item.ItemDeals.Clear();
                DealDataIdList.Remove(key);
            }
        foreach (var deal in saved.Deals)
            AddDealData(deal);

        // A deal may have several lines for different players, such as those who have paid before: the one for this player counts.
        foreach (var lines in _newDeals.GroupBy(static deal => (deal.ProductType, deal.ProductId, deal.DealId)))
        {
            var deal = lines.LastOrDefault(static line => line.IsOffered) ?? lines.Last();
            DealData own = new();
            own.FromDict(deal.ToDict());
            if (AddDealData(own))
                _arrived.Add((deal.ProductId, deal.DealId));
        }
        // Products that the configuration does not name leave the lists, but can still be found by their number.
        if (_configuredProducts.Count > 0)
            ProductDataIdList = [.. _configuredProducts.Where(ProductDataIdList.Contains)];
        if (_newDeals.Count > 0)
            DealDataIdList =
            [
                .. _newDeals.Select(deal => KeyOf(deal.ProductId, deal.ProductType)).Where(DealDataIdList.Contains).Distinct(),
            ];
        if (_isConfigured)
            Withdraw();
        // Rewarded visits leave the list, also those that the save still contains.
        foreach (string visit in StoreFreeStuffManager.PastVisits)
            StoreItemsDict.Remove(visit);
        ProcessRegionDealData();
        StoreFreeStuffManager.ProcessMerchandisePromoData(this);
    }

    /// <summary>Ends deals that the save contains but the configuration has removed: their products have the usual price again.</summary>
    void Withdraw()
    {
        var named = _newDeals.Select(static deal => (deal.ProductType, deal.ProductId, deal.DealId)).ToHashSet();
        // The rewards for visits belong to the game, and need no configuration.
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
            // The save may come from an older version, which had other limits for versions.
            var old = item.ProductData;
            (product.MinApplicationVersion, product.MaxApplicationVersion) = (old.MinApplicationVersion, old.MaxApplicationVersion);
            // Only a price in real money is replaced: the number of a price in gems would be wrong in yuan.
            if ((product.DealCostType, old.DealCostType) is (CostType.RealMoney, CostType.RealMoney))
                product.Price = old.Price;
            if (old.IconName.Length > 0)
                product.IconName = old.IconName;
            if (old.IconImageUrl.Length > 0)
                product.IconImageUrl = old.IconImageUrl;
            // The product may be marked as sold because of another save. If this player does not have its lasting effect, he can buy it.
            if (item.Unlocks is { } right && !GameProfile.GetActiveUserData().HasBought(right))
                product.IsEnabled = old.IsEnabled;
        }
        item.ProductData = product;
        Prepare(item);
        if (!ProductDataIdList.Contains(product.ProductId))
            ProductDataIdList.Add(product.ProductId);
    }

    /// <summary>Readies an entry: a character is sold only while it is available, and free things get their action.</summary>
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

    /// <summary>Adds a deal; true when it is new.</summary>
    bool AddDealData(DealData deal)
    {
        if (!deal.IsDealAvailableForVersion() || GetOrMakeItem(deal) is not { } item || !item.AddDealData(deal))
            return false;
        string key = KeyOf(deal.ProductId, deal.ProductType);
        if (!DealDataIdList.Contains(key))
            DealDataIdList.Add(key);
        return true;
    }

    /// <summary>The key of an entry. If a region and a character have the same number, the second one's key also names its kind.</summary>
    string KeyOf(string id, DealProductType type) =>
        (type, StoreItemsDict.GetValueOrDefault(id)?.ProductData.ProductType)
            is
                (DealProductType.Character, DealProductType.Region)
                or
                (DealProductType.Region, DealProductType.Character)
            ? $"{type} {id}"
            : id;

    /// <summary>Deals that are new to the player. Each is returned once.</summary>
    public IReadOnlyCollection<(string Product, int Deal)> TakeNewDeals()
    {
        (string, int)[] arrived = [.. _arrived];
        _arrived.Clear();
        return arrived;
    }

    /// <summary>The entry for a deal. Characters and regions get one with their first deal; other things must be products.</summary>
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
            // The price belongs to the deal, and ends with it.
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
                // The price of the character without the deal.
                product.Description = character.Price?.UsualPrice ?? "";
                break;
            default:
                // Visits are offered only when the settings contain the address of their page.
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
    /// The deal for a character, or null. One that is offered now comes first, ended ones come last, and then the highest number decides.
    /// </summary>
    public DealData? GetCharacterDealData(int inCharacterId) =>
        _characterDeals
            .Where(deal => deal.ProductId == inCharacterId.ToString())
            .Select(OnShelf)
            .MaxBy(static deal => (deal.IsOffered, !deal.IsDealExpired(), deal.DealId));

    /// <summary>The player's own copy of a deal: one that has begun for him goes on, even if it no longer would.</summary>
    DealData OnShelf(DealData deal) =>
        StoreItemsDict.GetValueOrDefault(KeyOf(deal.ProductId, deal.ProductType))?.ItemDeals.Find(own => own.DealId == deal.DealId) ?? deal;

    static RegionDisplayConfigData? FindRegion(string productId) =>
        int.TryParse(productId, out int id) ? WorldInfo.RegionMgr.GetRegionDisplayInfoByID(id) : null;

    /// <summary>Applies deals that have begun or ended to regions and characters.</summary>
    public void SettleOffers()
    {
        ProcessRegionDealData();
        CharacterManager.SharedInstance.RefreshPrices();
    }

    /// <summary>Sets the sales and the free days of regions from the deals that apply now.</summary>
    public void ProcessRegionDealData()
    {
        foreach (var item in StoreItemsDict.Values)
        {
            if (item.ProductData.ProductType != DealProductType.Region)
                continue;
            if (FindRegion(item.ProductId) is not { RegionID: var id } region)
                continue;
            var sale = WorldInfo.RegionMgr.GetRegionDealDataByID(id);
            // The last deal may have been ended early.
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
            {
                region.FreeStartDate = deal.StartDate;
                region.FreeTimerDate = timer;
                region.FreeEndDate = end;
            }
            // The map shows only prices in coins, gems and tokens; for others, the usual price stays there.
            else if (
                sale is not null
                && deal.DealCostType is CostType.Coin or CostType.Special or CostType.Token
                && DealData.ReadPrice(deal.Price) is { } price
            )
            {
                sale.SaleStartDate = deal.StartDate;
                sale.SaleEndDate = end;
                sale.SalePrice = price;
                sale.SaleCostType = deal.DealCostType;
            }
        }
    }

    // Finding and keeping

    public StoreItemInfo? GetStoreItemInforFromProductID(string productId) => StoreItemsDict.GetValueOrDefault(productId);

    /// <summary>Finds an entry by its own number, or by an id of the payment service.</summary>
    public StoreItemInfo? GetItemInfoByIapId(string id) =>
        GetStoreItemInforFromProductID(id) ?? StoreItemsDict.Values.FirstOrDefault(item => item.ProductData.IapIds.Contains(id));

    /// <summary>
    /// Marks a thing that can be bought once as sold. The coin doubler stays in its place, and a sale that has not begun yet is not
    /// affected.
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

    public static bool IsCoinDoublerPurchased() => GameProfile.GetActiveUserData().HasBought(StorePurchases.CoinDoublerProduct);

    /// <summary>The catalogue in the form for the save.</summary>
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
