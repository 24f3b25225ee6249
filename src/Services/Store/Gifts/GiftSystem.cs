using static Zephyrine.GiftSystem.GiftShowType;

namespace Zephyrine;

/// <summary>
/// Offers packs for money on the screens of the game: each screen has its own, which take turns, and some are sold only for a few days.
/// </summary>
public static class GiftSystem
{
    /// <summary>Screens that offer packs.</summary>
    public enum GiftType
    {
        None,
        MainPage,
        MainMenuPage,
        PostGamePage,
        MainMenuGift,
        CharacterPage,
        RidePage,
        PetPage,
        MapPage,
        BeforeGame,
        MainFreeVideo,
        MainButtomRightCorner,
        CharacterTopPage,
        PostDoubleCoin,
        PausePage,
        PVPPage,
        PvpEndPage,
        PvpIcon,
        RelicPage,
        ShopHots,
    }

    /// <summary>How a screen chooses its pack: none, the first ones in turn, the first until it is bought, or a random one.</summary>
    public enum GiftShowType
    {
        Close = 1,
        Sequence,
        Polling,
        Random,
    }

    /// <summary>The pack that comes with a player's first purchase.</summary>
    public const string FirstCharge = "Zephyrine2_FirstCharge";

    internal static readonly PerGame<Dictionary<GiftType, GiftDialogData>> Screens = new(static () =>
        new()
        {
            [GiftType.MainPage] = new(
                Sequence,
                "Zephyrine2_Overflow",
                "Zephyrine2_OlympicGift",
                "Zephyrine2_SuperAward",
                "Zephyrine2_AdolesceGift"
            ),
            [GiftType.PostGamePage] = new(
                Sequence,
                "Zephyrine2_1RMB_SaveMe",
                "Zephyrine2_AdolesceGift",
                "Zephyrine2_ExtremeGift",
                "Zephyrine2_SuperAward"
            ),
            [GiftType.CharacterPage] = new(
                GiftShowType.Random,
                "Zephyrine2_LuckGift_6",
                "Zephyrine2_LuckGift_12",
                "Zephyrine2_superStreetGift",
                "Zephyrine2_VIP",
                "Zephyrine2_PetGift",
                "Zephyrine2_RideGift"
            ),
            [GiftType.MapPage] = new(Polling, "Zephyrine2_SpecialGift", "Zephyrine2_OlympicGift"),
        }
    );

    /// <summary>Packs that were added while the game was running.</summary>
    static readonly PerGame<List<GiftData>> _added = new(static () => []);

    internal static IEnumerable<GiftData> Packs => _added.Value.Concat(GiftPacks.All).Union(ConfigLimitGift.All);

    /// <summary>All packs of the game itself as entries of the store.</summary>
    public static IEnumerable<StoreItemInfo> StoreItems =>
        GiftPacks.All.Union(ConfigLimitGift.All).Select(static pack => pack.ToStoreItem());

    public static GiftData? GiftDataByPid(string product)
    {
        foreach (var pack in Packs)
            if (pack.ProductId == product)
                return pack;
        return null;
    }

    /// <summary>The pack with this number in letters, or null.</summary>
    public static GiftData? GiftDataByGiftID(int giftID) => Packs.FirstOrDefault(pack => pack.ItemId == giftID);

    /// <summary>Adds a pack to the store, or replaces the one with its number.</summary>
    public static void addGiftData(GiftData pack)
    {
        _added.Value.RemoveAll(known => known.ProductId == pack.ProductId);
        _added.Value.Add(pack);
        ZPKorvexStoreManager.Instance.StoreItemsDict[pack.ProductId] = pack.ToStoreItem();
    }

    /// <summary>Whether the pack can be bought now. One that is sold only once cannot after that.</summary>
    public static bool isAvailableGift(string product) =>
        ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(product)
            is { ProductData: { IsEnabled: true, IsDealRequired: false } } item
        && item.IsForSale
        && item.IsWorthOffering(GameProfile.GetActiveUserData());

    /// <summary>The packs of a screen; null when it offers none.</summary>
    public static GiftDialogData? getProductByGiftType(GiftType giftType) => Screens.Value.GetValueOrDefault(giftType);

    /// <summary>The next pack for a screen, or null.</summary>
    public static StoreItemInfo? getNextProduct(GiftType giftType) => getProductByGiftType(giftType)?.GetNextProduct();

    /// <summary>All packs that can be bought at any time.</summary>
    public static IEnumerable<StoreItemInfo> GetAvailableGifts() =>
        GiftPacks
            .All.Where(static pack => isAvailableGift(pack.ProductId))
            .Select(static pack => ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(pack.ProductId)!);
}
