using System.Runtime.CompilerServices;

namespace Zephyrine;

/// <summary>More ways to set up the gift packs and the screens that offer them.</summary>
public static class SpareGifts
{
    static readonly string[] _dailyPacks =
    [
        "Zephyrine2_4399_daily_00",
        "Zephyrine2_4399_daily_1",
        "Zephyrine2_4399_daily_2",
        "Zephyrine2_4399_daily_5",
        "Zephyrine2_4399_daily_7",
        "Zephyrine2_4399_daily_12",
        "Zephyrine2_4399_daily_20",
    ];

    /// <summary>What the publisher's tools write down about a screen.</summary>
    sealed class Notes
    {
        public int PopNum,
            PopProbailty;
        public bool HotArea,
            ThirdPay;

        /// <summary>Packs that can also be shown apart from the others.</summary>
        public readonly List<string> Featured = [];
    }

    static readonly ConditionalWeakTable<GiftDialogData, Notes> _notes = [];
    static readonly PerGame<Action?> _closed = new();

    /// <summary>Null for a screen that offers no packs.</summary>
    static Notes? NotesOf(GiftSystem.GiftType giftType) =>
        GiftSystem.getProductByGiftType(giftType) is { } screen ? _notes.GetOrCreateValue(screen) : null;

    static GiftDialogData GetOrMake(GiftSystem.GiftType giftType, GiftSystem.GiftShowType showType = GiftSystem.GiftShowType.Sequence) =>
        GiftSystem.getProductByGiftType(giftType) ?? (GiftSystem.Screens.Value[giftType] = new(showType));

    /// <summary>Raised when the player leaves an offer that <c>showGiftByProduct</c> opened.</summary>
    public static event Action onCloseEvent
    {
        add => _closed.Value += value;
        remove => _closed.Value -= value;
    }

    extension(GiftSystem)
    {
        public static bool containsProduct(string product) => GiftSystem.GiftDataByPid(product) is not null;

        /// <summary>A set of packs, each for a day.</summary>
        public static bool hasDaily4399() => Array.TrueForAll(_dailyPacks, GiftSystem.containsProduct);

        /// <summary>Opens the offer; false when the pack cannot be bought.</summary>
        public static bool showGiftByProduct(
            string product,
            GiftSystem.GiftType giftType,
            string overrideTitle = "",
            string overrideDescription = ""
        )
        {
            if (!GiftSystem.isAvailableGift(product))
                return false;
            var item = ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(product)!;
            if (overrideTitle.Length > 0)
                item.ProductData.Title = overrideTitle;
            if (overrideDescription.Length > 0)
                item.ProductData.Description = overrideDescription;
            UIStoreProductPreviewWidget.Open(item, giftType.ToString(), static () => _closed.Value?.Invoke());
            return true;
        }

        // The screens

        /// <summary>"title,product" of the gift pack that the screen shows next.</summary>
        public static string GetGiftTitle(GiftSystem.GiftType giftType) =>
            GiftSystem.getNextProduct(giftType) is { } item ? $"{item.ProductData.Title},{item.ProductId}" : ",";

        public static StoreItemInfo? getPreviousProduct(GiftSystem.GiftType giftType) =>
            GiftSystem.getProductByGiftType(giftType)?.Step(-1);

        /// <summary>Takes the featured pack out of a screen's turns; null when there is none.</summary>
        public static string? dragonProduct(GiftSystem.GiftType giftType)
        {
            if (
                GiftSystem.getProductByGiftType(giftType) is not { ShowType: not GiftSystem.GiftShowType.Close } screen
                || _notes.GetOrCreateValue(screen).Featured is not [.., var product] featured
            )
                return null;
            featured.Remove(product);
            screen.Products.Remove(product);
            return product;
        }

        /// <summary>Packs that the screen could offer now.</summary>
        public static int count(GiftSystem.GiftType giftType) => GiftSystem.getProductByGiftType(giftType)?.Left.Count ?? 0;

        public static GiftSystem.GiftShowType getShowType(GiftSystem.GiftType giftType) =>
            GiftSystem.getProductByGiftType(giftType)?.ShowType ?? GiftSystem.GiftShowType.Close;

        public static void setGiftShowType(GiftSystem.GiftType giftType, GiftSystem.GiftShowType showType) =>
            GetOrMake(giftType).ShowType = showType;

        public static void addProductToGiftDialog(GiftSystem.GiftType giftType, string product, bool hasDragon)
        {
            var screen = GetOrMake(giftType);
            if (!screen.Products.Contains(product))
                screen.Products.Add(product);
            var featured = _notes.GetOrCreateValue(screen).Featured;
            featured.Remove(product);
            if (hasDragon)
                featured.Add(product);
        }

        public static int getGiftPopNum(GiftSystem.GiftType giftType) => NotesOf(giftType)?.PopNum ?? 0;

        public static void setGiftPopNum(GiftSystem.GiftType giftType, int value) => NotesOf(giftType)?.PopNum = value;

        public static int getGiftPopProbailty(GiftSystem.GiftType giftType) => NotesOf(giftType)?.PopProbailty ?? 0;

        public static void setGiftPopProbailty(GiftSystem.GiftType giftType, int value) => NotesOf(giftType)?.PopProbailty = value;

        public static bool getHotArea(GiftSystem.GiftType giftType) => NotesOf(giftType)?.HotArea == true;

        public static void sethotArea(GiftSystem.GiftType giftType, bool value) =>
            _notes.GetOrCreateValue(GetOrMake(giftType, GiftSystem.GiftShowType.Random)).HotArea = value;

        public static bool getThirdPay(GiftSystem.GiftType giftType) => NotesOf(giftType)?.ThirdPay == true;

        public static void setThirdPay(GiftSystem.GiftType giftType, bool value) =>
            _notes.GetOrCreateValue(GetOrMake(giftType, GiftSystem.GiftShowType.Random)).ThirdPay = value;
    }

    extension(LimitActivity activity)
    {
        /// <summary>The time until the first pack ends that the player can still buy; without one, until the activity ends.</summary>
        public string getNextLimitGiftTime()
        {
            var next = activity.GetActiveGifts().FirstOrDefault(static gift => GiftSystem.isAvailableGift(gift.Product)).Left;
            return Timetools.convertTime(0, (next > TimeSpan.Zero ? next : LimitActivity.LeftUntil(activity.EndTime)).Ticks);
        }

        /// <summary>Sets how many of a pack are left. Returns the pack, or null for an unknown product.</summary>
        public LimitGiftData? updateGiftDataNum(string productID, int overplusNum)
        {
            var gift = activity.GiftDatas.Find(known => known.ProductID == productID);
            gift?.OverplusNum = overplusNum;
            return gift;
        }
    }

    extension(ConfigLimitGift)
    {
        public static GiftData? GetByKey(string product) => Array.Find(ConfigLimitGift.All, pack => pack.ProductId == product);

        public static bool containsKey(string product) => ConfigLimitGift.GetByKey(product) is not null;
    }
}
