/*
 * Holds a fixed table of packs, each with a product id, two texts, a price and the rewards it
 * contains. GiftSystem joins this table with the packs added at run time and those of
 * ConfigLimitGift, searches the result by product id, and turns the entries into store items. The
 * two Of helpers build the reward entries, so the table and its other users fill the fields of
 * ContentPackData in the same way.
 */
namespace Zephyrine;

/// <summary>The contents and prices of the game's own packs.</summary>
public static class GiftPacks
{
    /// <summary>
    /// GiftSystem writes the full ids as literals, in FirstCharge and in the lists of its screens,
    /// so this text must change together with them. For example, Prefix + "Overflow" gives
    /// "Zephyrine2_Overflow", which the main page lists; with another prefix, GiftDataByPid would
    /// return null for that id.
    /// </summary>
    internal const string Prefix = "Zephyrine2_";

    /// <summary>
    /// Ids should be unique: GiftDataByPid returns the first match, so a later duplicate would not
    /// be found. An added pack comes before this table and hides an entry with the same id.
    /// GetAvailableGifts keeps the order used here. A pack may have Unlocks as well as contents
    /// (LifelongCard also holds 600 gems) or instead of them (ExtremeGift). NewMonthCard writes one
    /// reward out in full because it needs a ContentSubValue, which Of(RewardType, int) does not
    /// set.
    /// </summary>
    public static readonly GiftData[] All =
    [
        new(
            GiftSystem.FirstCharge,
            "首充礼包",
            "第一次付款时附送",
            0,
            Of(RewardType.Character, 2),
            Of(RewardType.Coins, 25_000),
            Of(RewardType.Gems, 20)
        ),
        new(
            Prefix + "1RMB_SaveMe",
            "救急礼包",
            "再跑一程的本钱",
            1,
            Of(RewardType.Gems, 20),
            Of(RewardType.Coins, 20_000),
            Of(EPotiontype.PhoenixWings, 1)
        ),
        new(
            Prefix + "NewMonthCard",
            "月卡",
            "经典模式里每天都有份",
            25,
            Of(RewardType.Gems, 300),
            new()
            {
                ContentType = RewardType.ClassicVIP,
                ContentValue = 1,
                ContentSubValue = 30,
            }
        ),
        new(Prefix + "LifelongCard", "终身卡", "复活、试跑，都不用看广告", 60, Of(RewardType.Gems, 600))
        {
            Unlocks = StorePurchases.AdRemovalProduct,
            IconName = "no_ads_icon",
        },
        new(Prefix + "ExtremeGift", "至尊礼包", "奔跑时金币永远双倍", 25)
        {
            Unlocks = StorePurchases.CoinDoublerProduct,
            IconName = "store_coin_doubler",
        },
        new(
            Prefix + "OlympicGift",
            "赶集礼包",
            "包婆婆带着盘缠来了",
            10,
            Of(RewardType.Character, 4),
            Of(RewardType.Gems, 20),
            Of(RewardType.Coins, 50_000)
        ),
        new(Prefix + "AdolesceGift", "成长礼包", "把能力都学起来", 20, Of(RewardType.Gems, 20), Of(RewardType.Coins, 100_000)),
        new(
            Prefix + "superStreetGift",
            "双雄礼包",
            "铁丁和云岚一起上路",
            50,
            Of(RewardType.Character, 5),
            Of(RewardType.Character, 6),
            Of(RewardType.Coins, 20_000)
        ),
        new(Prefix + "RideGift", "龙角礼包", "戴上它，跳着跳着就飞奔", 20, Of(RewardType.Attachment, 11), Of(RewardType.Gems, 20)),
        new(Prefix + "PetGift", "宠物礼包", "领一只小异兽回家", 15, Of(RewardType.Pet, 3), Of(RewardType.Gems, 20)),
        new(Prefix + "VIP", "贵宾礼包", "洛克的冬装，配海盗帽", 20, Of(RewardType.Character, 20), Of(RewardType.Attachment, 8)),
        new(Prefix + "Overflow", "见面礼", "只要一块钱", 1, Of(RewardType.Gems, 3), Of(RewardType.Coins, 1000)),
        new(
            Prefix + "SpecialGift",
            "远行礼包",
            "新的地图，新的伙伴",
            28,
            Of(RewardType.Character, 3),
            Of(RewardType.Region, 2),
            Of(RewardType.Attachment, 12),
            Of(RewardType.Pet, 7)
        ),
        new(
            Prefix + "SuperAward",
            "超级奖励",
            "可以多次购买",
            3,
            Of(RewardType.Coins, 20_000),
            Of(RewardType.Gems, 20),
            Of(EPotiontype.Mirage, 1)
        )
        {
            CanRepeatBuy = true,
        },
        new(
            Prefix + "LuckGift_12",
            "鸿运礼包",
            "两位角色和一箱钻石",
            12,
            Of(RewardType.Character, 2),
            Of(RewardType.Character, 3),
            Of(RewardType.Gems, 128)
        ),
        new(
            Prefix + "LuckGift_6",
            "好运礼包",
            "布朗挖到了宝",
            6,
            Of(RewardType.Character, 2),
            Of(RewardType.Gems, 118),
            Of(RewardType.Coins, 88_888)
        ),
        new(
            Prefix + "TELECOM_Monthly_Diamond_NEW",
            "电信包月钻石",
            "电信用户专享",
            18,
            Of(RewardType.Gems, 850),
            Of(RewardType.Coins, 66_666)
        )
        {
            IsTiedToContract = true,
        },
        new(
            Prefix + "UNICOM_Monthly_Diamond_NEW",
            "联通包月钻石",
            "联通用户专享",
            25,
            Of(RewardType.Gems, 850),
            Of(RewardType.Coins, 88_888)
        )
        {
            IsTiedToContract = true,
        },
    ];

    /// <summary>
    /// The type decides how the value is read. For coins and gems it is an amount, but for a
    /// character it says which one: Character 5 and Character 6 in superStreetGift are two runners,
    /// not eleven.
    /// </summary>
    internal static ContentPackData Of(RewardType type, int value) => new() { ContentType = type, ContentValue = value };

    /// <summary>
    /// All potions share RewardType.Potion, so the kind goes into ContentSubValue and the count
    /// into ContentValue.
    /// </summary>
    internal static ContentPackData Of(EPotiontype potion, int count) =>
        new()
        {
            ContentType = RewardType.Potion,
            ContentValue = count,
            ContentSubValue = (int)potion,
        };
}
