/*
 * Builds the built-in catalogue of the store as a list of StoreItemInfo. Reading All runs the
 * whole list: single offers go straight to Make, while the Coins and Gems helpers first work out
 * id, text and icon and then call Make as well. The rows of CoinPacks are turned into entries by
 * the same method, and the packs of GiftSystem are appended at the end. No state is kept between
 * reads.
 */
namespace Zephyrine;

/// <summary>The products of the store when no configuration names any.</summary>
public static class DefaultProducts
{
    /// <summary>
    /// Coins and Gems put this before the short id they are given, but Make does not. The ids in
    /// CoinPacks are therefore used exactly as written, and changing this constant renames only the
    /// products built from it.
    /// </summary>
    internal const string Prefix = "com.korvex.zephyrine2.";
    public const string StarterPack = Prefix + "starterpacka";

    /// <summary>Packs of coins, with the publisher's numbers for them.</summary>
    public static readonly (string Id, string Name, int Coins, int Yuan)[] CoinPacks =
    [
        ("Zephyrine_Coins_1000", "一把金币", 1000, 1),
        ("Zephyrine_Coins_3500", "一捧金币", 3500, 3),
        ("Zephyrine_Coins_8000", "一兜金币", 8000, 6),
        ("Zephyrine_Coins_50000", "一箱金币", 50_000, 30),
        ("Zephyrine_Coins_150000", "一车金币", 150_000, 68),
        ("Zephyrine_Coins_400000", "一屋金币", 400_000, 128),
    ];

    /// <summary>
    /// The entries made here are new objects on each read, so a change to one of them is not seen
    /// by the next reader. A row of CoinPacks supplies both numbers and texts: the last gives
    /// 400000 coins, the description "400,000" where the culture groups with commas, and the price
    /// "¥128".
    /// </summary>
    public static IEnumerable<StoreItemInfo> All =>
        [
            Make(
                StarterPack,
                "Starter Pack",
                "5,000 金币 / 5 钻石",
                "store_starterpack",
                5,
                new() { [CostType.Coin] = 5000, [CostType.Special] = 5 },
                "购买",
                isOnce: true,
                isDealRequired: true
            ),
            Make(StorePurchases.CoinDoublerProduct, "Coin Doubler", "奔跑时金币双倍", "store_coin_doubler", 5, [], "25", isOnce: true),
            Coins("coinpacka", "Handful of Coins", 5000, "small", 1),
            Coins("coinpackb", "Bag of Coins", 50000, "medium", 5),
            Coins("coinpackd", "Pile of Coins", 240000, "large", 20),
            Coins("coinpacke", "Mountain of Coins", 650000, "huge", 50),
            Gems("gempacka", "Handful of Gems", 5, "small", 1),
            Gems("gempackb", "Bag of Gems", 50, "medium", 5),
            Gems("gempackc", "Chest of Gems", 110, "large", 10),
            Gems("gempackd", "Pile of Gems", 240, "huge", 20),
            .. CoinPacks.Select(static pack =>
                Make(
                    pack.Id,
                    pack.Name,
                    pack.Coins.ToString("#,##0"),
                    ZPGlobals.GetCoinsSpriteName(pack.Coins),
                    pack.Yuan,
                    new() { [CostType.Coin] = pack.Coins },
                    $"¥{pack.Yuan}"
                )
            ),
            Make(
                StorePurchases.AdRemovalProduct,
                "去除广告",
                "不看广告也能复活、试跑、领药水",
                "no_ads_icon",
                6,
                [],
                "¥6",
                isOnce: true,
                type: DealProductType.ContentPack
            ),
            .. GiftSystem.StoreItems,
        ];

    /// <summary>
    /// The amount goes into both the description and the quantities, so the two cannot drift apart.
    /// "coinpacka" with 5000 and "small" gets the icon "store_coins_small" and keeps the default
    /// price text "Buy!".
    /// </summary>
    static StoreItemInfo Coins(string id, string title, int amount, string size, int retail) =>
        Make(Prefix + id, title, Strings.Say("{0} Coins", amount), "store_coins_" + size, retail, new() { [CostType.Coin] = amount });

    /// <summary>
    /// Gems are counted as CostType.Special, the same kind that the starter pack uses for its 5
    /// gems.
    /// </summary>
    static StoreItemInfo Gems(string id, string title, int amount, string size, int retail) =>
        Make(Prefix + id, title, Strings.Say("{0} Gems", amount), "store_gems_" + size, retail, new() { [CostType.Special] = amount });

    /// <summary>
    /// The id must be complete when it arrives here. The price text and the retail number are
    /// independent, so a new price has to be changed in both, as with "¥6" and 6 for the removal of
    /// advertisements.
    /// </summary>
    static StoreItemInfo Make(
        string id,
        string title,
        string description,
        string icon,
        int retail,
        Dictionary<CostType, int> quantities,
        string price = "Buy!",
        bool isOnce = false,
        bool isDealRequired = false,
        DealProductType type = DealProductType.Product
    ) =>
        new(
            new()
            {
                ProductId = id,
                ProductType = type,
                IsEnabled = true,
                Title = title,
                Description = description,
                IconName = icon,
                Price = price,
                Quantities = quantities,
                DisableOnPurchase = isOnce,
                IsDealRequired = isDealRequired,
            }
        )
        {
            EstimatedRetailPrice = retail,
        };
}
