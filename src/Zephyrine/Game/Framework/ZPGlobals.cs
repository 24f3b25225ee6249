namespace Zephyrine;

/// <summary>Small things that many places need: names of store pictures, and Chinese words for rewards.</summary>
public static class ZPGlobals
{
    static readonly (int Below, string Size)[] _sizes = [(100, "small"), (1000, "medium"), (10000, "large"), (int.MaxValue, "huge")];

    static readonly Dictionary<RewardType, string> _words = new()
    {
        [RewardType.Coins] = "金币", [RewardType.Gems] = "钻石", [RewardType.Artifact] = "艺术品", [RewardType.Region] = "地图",
        [RewardType.Character] = "角色", [RewardType.Attachment] = "服装", [RewardType.Chest] = "宝箱", [RewardType.Power] = "技能",
        [RewardType.Totem] = "图腾", [RewardType.Potion] = "药剂", [RewardType.Scroll] = "卷轴",
    };

    public static string GetCoinsSpriteName(int coins) => "store_coins_" + SizeOf(coins);
    public static string GetGemsSpriteName(int gems) => "store_gems_" + SizeOf(gems);
    static string SizeOf(int amount) => _sizes.First(s => amount < s.Below).Size;

    /// <summary>The Chinese word for a kind of reward, or the kind's own name.</summary>
    public static string GetZhtFromRewardType(RewardType type) => _words.GetValueOrDefault(type, type.ToString());
}
