/*
 * A fixed table of gift packs, built once when the class is first used. Pack gives its entries one
 * shared description and a price of 28, and Character, Hat and Pet turn a number into a piece of
 * content through Of. The last entry is not made here but looked up in GiftPacks.All, so its price
 * and contents are decided there.
 */
using static Zephyrine.GiftPacks;

namespace Zephyrine;

/// <summary>Packs that are sold only for some days: a character with hat and pet. The card of each shows its first thing.</summary>
public static class ConfigLimitGift
{
    /// <summary>
    /// The id of the last entry must exist in GiftPacks.All: Find returns null without a match, and
    /// the "!" only quiets the compiler.
    /// </summary>
    public static readonly GiftData[] All =
    [
        Pack("KungFuGift", "矿工礼包", Character(2), Hat(2), Pet(2)),
        Pack("GrandmasterGift", "灵狐礼包", Character(3), Hat(6), Pet(4)),
        Pack("GongerGift", "婆婆礼包", Character(4), Hat(5), Pet(1)),
        Pack("MagicalPetGift_1", "石灵礼包", Pet(8), Character(5), Hat(4)),
        Pack("MagicalPetGift_2", "金龙礼包", Pet(7), Character(6), Hat(3)),
        Pack("MagicalPetGift_3", "松鼠礼包", Pet(6), Character(20), Hat(6)),
        Pack("MagicalPetGift_4", "萤火礼包", Pet(5), Character(2), Hat(5)),
        Pack("MagicalPetGift_5", "异兽礼包", Pet(3), Character(3), Hat(4)),
        Pack("MagicalPetGift_6", "跳蛙礼包", Pet(2), Character(4), Hat(2)),
        Pack("AboriginalsGift_1", "发条礼包", Character(5), Hat(7), Pet(2)),
        Pack("AboriginalsGift_2", "乘风礼包", Character(6), Hat(9), Pet(4)),
        Pack("FavourableGift", "惠民礼包", Character(20), Hat(10), Pet(8), Of(RewardType.Region, 2)),
        Array.Find(GiftPacks.All, static pack => pack.ProductId == Prefix + "SpecialGift")!,
    ];

    /// <summary>
    /// CanRepeatBuy stays false, so ToStoreItem marks these packs to be disabled once bought.
    /// </summary>
    static GiftData Pack(string id, string title, params List<ContentPackData> things) =>
        new(Prefix + id, title, "角色、帽子和宠物", 28, things);

    static ContentPackData Character(int id) => Of(RewardType.Character, id);

    /// <summary>
    /// Hats are of the type Attachment, so Hat(2) and Character(2) are different things despite the
    /// same number.
    /// </summary>
    static ContentPackData Hat(int id) => Of(RewardType.Attachment, id);

    static ContentPackData Pet(int id) => Of(RewardType.Pet, id);
}
