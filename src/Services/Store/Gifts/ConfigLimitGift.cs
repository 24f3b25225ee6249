using static Zephyrine.GiftPacks;

namespace Zephyrine;

/// <summary>Packs that are sold only for some days: a character with hat and pet.</summary>
public static class ConfigLimitGift
{
    public static readonly GiftData[] All =
    [
        Trio("KungFuGift", "功夫礼包", 2, 2, 2),
        Trio("GrandmasterGift", "宗师礼包", 3, 6, 4),
        Trio("GongerGift", "铜锣礼包", 4, 5, 1),
        Trio("MagicalPetGift_1", "灵宠礼包 一", 5, 4, 8),
        Trio("MagicalPetGift_2", "灵宠礼包 二", 6, 3, 7),
        Trio("MagicalPetGift_3", "灵宠礼包 三", 20, 6, 6),
        Trio("MagicalPetGift_4", "灵宠礼包 四", 2, 5, 5),
        Trio("MagicalPetGift_5", "灵宠礼包 五", 3, 4, 3),
        Trio("MagicalPetGift_6", "灵宠礼包 六", 4, 2, 2),
        Trio("AboriginalsGift_1", "山民礼包 一", 5, 7, 2),
        Trio("AboriginalsGift_2", "山民礼包 二", 6, 9, 4),
        Trio("FavourableGift", "惠民礼包", 20, 10, 8, Of(RewardType.Region, 2)),
        Array.Find(GiftPacks.All, static pack => pack.ProductId == Prefix + "SpecialGift")!,
    ];

    static GiftData Trio(string id, string title, int character, int hat, int pet, params ContentPackData[] more) =>
        new(
            Prefix + id,
            title,
            "角色、帽子和宠物",
            28,
            [Of(RewardType.Character, character), Of(RewardType.Attachment, hat), Of(RewardType.Pet, pet), .. more]
        );
}
