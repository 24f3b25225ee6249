/*
 * Describes the store as two static tables, products and the deals on them, which All turns into
 * configuration lines. Small factories fill the fields that rows of one kind share: Money for
 * currency, Chest for chests, Pack for bundles of contents and Visit for free deals. The tables
 * are tied together by product ids only, so an id in a deal or a promotion has to match its
 * product's exactly. All adds what the daily chest holds, the promotions and the list for the mini
 * store. Several titles, counts and prices are repeated in texts for players and have to change
 * together.
 */
namespace Content;

/// <summary>What the store sells and gives away. The save of a player keeps the price of a product: a new price needs a deal or a new number.</summary>
static class StoreLines
{
    /// <summary>
    /// The first four are each used in more than one place: as the id of a product, and again in a
    /// deal, a promotion or the contents of a chest. Prefix belongs to the three gem packs here;
    /// the packs from DefaultProducts bring their whole ids.
    /// </summary>
    const string DailyChest = "dailychest",
        StarterPack = "starterpack",
        WeekPack = "weekpack",
        PotionPack = "potionpack",
        Prefix = "com.korvex.zephyrine2.";
    /// <summary>
    /// Mind the units: Day and TwentyHours are seconds (20 × 3600 = 72000) for TimeSpanInSeconds,
    /// while TwoDaysInMinutes (48 × 60 = 2880) goes into Duration. The coin amounts are constants
    /// because the contents of a pack and the texts that praise it both use them.
    /// </summary>
    const int Day = 86400,
        TwentyHours = 72000,
        TwoDaysInMinutes = 2880,
        StarterCoins = 3000,
        WeekCoins = 2500;

    /// <summary>
    /// Larger coin packs give more for a gem: 1500 for 5 is 300 each, 9000 for 25 is 360, 45000 for
    /// 100 is 450. For the packs from DefaultProducts the sprite name loses its "store_coins_",
    /// since Money puts that in front again; a name shorter than this prefix would throw. "Three
    /// potions" in the texts of the starter and week packs is written by hand and must equal the
    /// counts in their contents, 2 + 1 and 1 + 2. The potion pack follows PotionsManager.Kinds, so
    /// a new kind joins it by itself.
    /// </summary>
    static readonly ProductData[] _products =
    [
        Money("coins_small", "一袋金币", "small", CostType.Coin, 1500, CostType.Special, "5"),
        Money("coins_medium", "一堆金币", "big", CostType.Coin, 9000, CostType.Special, "25"),
        Money("coins_large", "金山", "huge", CostType.Coin, 45000, CostType.Special, "100"),
        .. DefaultProducts.CoinPacks.Select(pack =>
            Money(
                pack.Id,
                pack.Name,
                ZPGlobals.GetCoinsSpriteName(pack.Coins)["store_coins_".Length..],
                CostType.Coin,
                pack.Coins,
                CostType.RealMoney,
                $"¥{pack.Yuan}"
            )
        ),
        Chest(RewardLines.BronzeChest, "青铜宝箱", "金币或钻石", "Chest_Bronze", CostType.Coin, "400"),
        Chest(RewardLines.SilverChest, "白银宝箱", "也许有帽子", "Chest_Silver", CostType.Coin, "1500"),
        Chest(RewardLines.GoldChest, "黄金宝箱", "也许有宠物", "Chest_Gold", CostType.Special, "20"),
        Money(Prefix + "gempackb", "一袋钻石", "medium", CostType.Special, 50, CostType.RealMoney, "¥30"),
        Money(Prefix + "gempackc", "一箱钻石", "big", CostType.Special, 110, CostType.RealMoney, "¥60"),
        Money(Prefix + "gempackd", "一堆钻石", "huge", CostType.Special, 240, CostType.RealMoney, "¥128"),
        Chest(DailyChest, "每日宝箱", "每天一个，白送", "Icon_ChestFree", CostType.Free, "", isDealRequired: true),
        Pack(
            StarterPack,
            "新手礼包",
            $"{StarterCoins:#,0} 金币和三瓶药水，只卖一次",
            "store_starterpack",
            "10",
            isOnce: true,
            Of(RewardType.Coins, StarterCoins),
            Of(EPotiontype.Mirage, 2),
            Of(EPotiontype.PhoenixWings, 1)
        ),
        Pack(
            WeekPack,
            "每周限量包",
            $"{WeekCoins:#,0} 金币、三瓶药水，限一份",
            "Gift",
            "15",
            isOnce: false,
            Of(RewardType.Coins, WeekCoins),
            Of(EPotiontype.TimeWarp, 1),
            Of(EPotiontype.PhoenixWings, 2)
        ),
        Pack(
            PotionPack,
            "药水礼包",
            "每种药水，各一瓶",
            "store_potions",
            "6",
            isOnce: false,
            [.. PotionsManager.Kinds.Select(potion => Of(potion, 1))]
        ),
        // Something to save for when everything else is bought.
        new()
        {
            ProductId = StorePurchases.AdRemovalProduct,
            ProductType = DealProductType.ContentPack,
            IsEnabled = true,
            Title = "去除广告",
            Description = "不看广告也能复活、试跑、领药水",
            IconName = "no_ads_icon",
            DealCostType = CostType.Special,
            Price = "120",
            DisableOnPurchase = true,
        },
    ];

    /// <summary>
    /// A deal carries its own price beside that of its product: the starter pack costs 10 and its
    /// deal 5, which the prompt calls half price, and the week pack costs 15 and its deal 8. Each
    /// deal needs IsEnabled and a cost other than RealMoney, or ServerConfiguration.FindUnseen
    /// reports that nobody can buy it. Of the three visits only the merchandise one is not disabled
    /// once taken.
    /// </summary>
    static readonly DealData[] _deals =
    [
        new()
        {
            // The product of this chest is marked as requiring a deal, so it depends on this
            // entry; the starter pack depends on the next one in the same way.
            DealId = 1,
            ProductId = DailyChest,
            ProductType = DealProductType.Free,
            DealCostType = CostType.Free,
            IsEnabled = true,
            // Twenty hours, not a day: a player who comes at the same hour each day finds the deal open again.
            DealLimits = [new() { Uses = 1, TimeSpanInSeconds = TwentyHours }],
            DisplayLocationMask = (int)DealLocation.PostGame,
        },
        new()
        {
            DealId = 2,
            ProductId = StarterPack,
            ProductType = DealProductType.ContentPack,
            DealType = DealDataType.Limited,
            DealCostType = CostType.Special,
            IsEnabled = true,
            Price = "5",
            UseStrikethrough = true,
            DisableOnPurchase = true,
            Duration = TwoDaysInMinutes,
            DisplayLocationMask = (int)(DealLocation.PostGame | DealLocation.Title),
            DealConstraints = [new() { Type = DealConstraintType.R, Min = 3 }],
            ShouldShowPrompt = true,
            PromptTitle = "新手礼包!",
            PromptDescription = $"{StarterCoins:#,0} 金币和三瓶药水，限时半价。",
            PromptNegativeButton = "以后",
            PromptPositiveButton = "去看看",
        },
        new()
        {
            DealId = 3,
            ProductId = WeekPack,
            ProductType = DealProductType.ContentPack,
            DealType = DealDataType.Limited,
            DealCostType = CostType.Special,
            IsEnabled = true,
            Price = "8",
            UseStrikethrough = true,
            DealLimits = [new() { Uses = 1, TimeSpanInSeconds = 7 * Day }],
        },
        Visit(4, StoreFreeStuffManager.TwitterProduct),
        Visit(5, StoreFreeStuffManager.FacebookProduct),
        Visit(6, StoreFreeStuffManager.MerchandiseProduct),
    ];

    /// <summary>
    /// The chest line shares its id with the daily chest product, which is how the product finds
    /// its contents; its three leading numbers add up to 100. The mini store takes the rows of type
    /// Product, which are those made by Money, so a new Money row appears there too, while chests,
    /// packs and the removal of ads stay out.
    /// </summary>
    public static IEnumerable<ConfigData> All =>
        [
            RewardLines.Chest(
                DailyChest,
                "每日宝箱",
                ContainerType.Chest,
                (60, RewardLines.Gold(150)),
                (30, RewardLines.Gold(300)),
                (10, RewardLines.Gems(1))
            ),
            .. _products.Select(WorldLines.Line<ProductConfigData>),
            .. _deals.Select(WorldLines.Line<DealConfigData>),
            new PromotionsConfigData
            {
                isPromotionsEnabled = true,
                PromotionsbundleList =
                [
                    new()
                    {
                        // Title, text and icon repeat those of the product by hand. The 47 below
                        // comes from the prices: (15 − 8) / 15 is 46.7 percent, rounded up, so a
                        // new price for the pack or its deal needs a new figure.
                        title = "每周限量包",
                        description = $"{WeekCoins:#,0} 金币、三瓶药水，限一份",
                        productId = WeekPack,
                        iconName = "Gift",
                        discountPercent = "47",
                        isDiscount = true,
                    },
                    new()
                    {
                        title = "药水礼包",
                        description = "每种药水，各一瓶",
                        productId = PotionPack,
                        iconName = "store_potions",
                        isSmallBundle = true,
                    },
                ],
            },
            new MiniShopProductConfigData
            {
                ProductIdListForMiniStore =
                [
                    .. _products.Where(product => product.ProductType == DealProductType.Product).Select(product => product.ProductId),
                ],
            },
        ];

    /// <summary>
    /// The player gets amount of type and pays price in cost. For coins_medium that means
    /// Quantities of 9000 coins, "9,000" as description, a price of 25 gems and the icon
    /// "store_coins_big". Any type but Coin gets a gem icon, so a third currency would need a case
    /// of its own.
    /// </summary>
    static ProductData Money(string id, string title, string size, CostType type, int amount, CostType cost, string price) =>
        new()
        {
            ProductId = id,
            ProductType = DealProductType.Product,
            IsEnabled = true,
            Title = title,
            Description = amount.ToString("#,##0"),
            Quantities = new() { [type] = amount },
            DealCostType = cost,
            Price = price,
            IconName = type == CostType.Coin ? "store_coins_" + size : "store_gems_" + size,
        };

    /// <param name="id">Of the chest that opens.</param>
    static ProductData Chest(
        string id,
        string title,
        string description,
        string icon,
        CostType cost,
        string price,
        bool isDealRequired = false
    ) =>
        new()
        {
            ProductId = id,
            ProductType = DealProductType.Chest,
            IsEnabled = true,
            Title = title,
            Description = description,
            IconName = icon,
            DealCostType = cost,
            Price = price,
            IsDealRequired = isDealRequired,
        };

    /// <param name="price">In gems.</param>
    /// <param name="isOnce">Comes with its deal, and goes when it is bought.</param>
    static ProductData Pack(
        string id,
        string title,
        string description,
        string icon,
        string price,
        bool isOnce,
        params List<ContentPackData> contents
    ) =>
        new()
        {
            ProductId = id,
            ProductType = DealProductType.ContentPack,
            IsEnabled = true,
            Title = title,
            Description = description,
            IconName = icon,
            DealCostType = CostType.Special,
            Price = price,
            Contents = contents,
            DisableOnPurchase = isOnce,
            IsDealRequired = isOnce,
        };

    /// <summary>A free product for a visit to a page, on every page that shows deals.</summary>
    static DealData Visit(int id, string product) =>
        new()
        {
            DealId = id,
            ProductId = product,
            ProductType = DealProductType.Free,
            DealCostType = CostType.Free,
            IsEnabled = true,
            DisableOnPurchase = product != StoreFreeStuffManager.MerchandiseProduct,
        };

    /// <summary>
    /// For rewards that their type describes fully, such as coins; ContentSubValue stays unset.
    /// </summary>
    static ContentPackData Of(RewardType type, int amount) => new() { ContentType = type, ContentValue = amount };

    /// <summary>
    /// The type says only that it is a potion, so ContentSubValue has to tell which:
    /// Of(EPotiontype.PhoenixWings, 2) is two bottles of that kind.
    /// </summary>
    static ContentPackData Of(EPotiontype potion, int count) =>
        new()
        {
            ContentType = RewardType.Potion,
            ContentValue = count,
            ContentSubValue = (int)potion,
        };
}
