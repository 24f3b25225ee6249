using static Zephyrine.RewardType;
using Reason = Zephyrine.RewardData.Reason;

namespace Zephyrine;

/// <summary>Rewards that were earned for the same, as they stand together below a heading.</summary>
public sealed record RewardSection(string Heading, List<RewardData> Rewards)
{
    /// <summary>In the order of the screen. What is missing here stands at the end; things of one kind under their own title.</summary>
    static readonly (string Heading, Reason[] Reasons)[] _order =
    [
        ("获得", [Reason.Pickup, Reason.CollectableCategoryComplete]),
        ("任务", [Reason.Objective, Reason.Level]),
        ("每周挑战", [Reason.Challenge]),
        ("任务钥匙", [Reason.Mission]),
        ("每日挑战", [Reason.NewChallenge]),
        ("全球挑战", [Reason.GlobalChallenge]),
        ("重复道具", [Reason.DuplicateItem]),
        ("免费钻石获得", [Reason.OfferWall]),
    ];

    /// <summary>What was found on the road, the rarest first; all else follows.</summary>
    static readonly RewardType[] _findOrder =
    [
        Artifact,
        TokenRegion,
        TokenCharacter,
        Character,
        Pet,
        Coins,
        Gems,
        Totem,
        Scroll,
        Attachment,
        Power,
    ];

    static readonly RewardType[] _starChests = [DCWoodenChest, DCBronzeChest, DCSilverChest, DCGoldChest];

    /// <summary>Marks a chest that only shows what the stars had earned before.</summary>
    const int OnlyCompared = 1;

    /// <summary>False for what only stands beside the rewards, so that the player sees what has become of it.</summary>
    public static bool IsNews(RewardData reward) =>
        reward.Type != DCChestTransition && !(_starChests.Contains(reward.Type) && reward.SubValue == OnlyCompared);

    public static List<RewardSection> Group(List<RewardData> rewards)
    {
        List<RewardSection> sections = [];
        foreach (var (heading, reasons) in _order)
            if (rewards.FindAll(r => reasons.Contains(r.AwardedFor) && !IsLoose(r)) is { Count: > 0 } own)
            {
                var shown =
                    reasons[0] == Reason.Pickup ? Merge(own)
                    : reasons[0] == Reason.NewChallenge ? ShowStars(own)
                    : own;
                sections.Add(new(heading, shown));
            }
        if (rewards.FindAll(IsLoose) is { Count: > 0 } others)
        {
            string title = others.Exists(r => r.Type != others[0].Type) ? "获得" : others[0].Title.TrimEnd('!');
            sections.Add(new(title.Length > 0 ? title : "奖励", others));
        }
        return sections;

        // The hat of a set stays beside the find that completed it.
        bool IsLoose(RewardData reward) =>
            reward.AwardedFor == Reason.CollectableCategoryComplete
                ? !rewards.Exists(static r => r.AwardedFor == Reason.Pickup)
                : !Array.Exists(_order, o => o.Reasons.Contains(reward.AwardedFor));
    }

    /// <summary>Rewards of the same as one, which tells how much they are together.</summary>
    public static RewardData Join(IEnumerable<RewardData> same)
    {
        var one = same.Last().Copy();
        if (RewardLook.IsThing(one.Type))
            one.Quantity = same.Count();
        else
            one.Value = int.CreateSaturating(same.Sum(static r => (long)r.Value));
        return one;
    }

    static List<RewardData> Merge(List<RewardData> finds) =>
        [
            .. finds
                .GroupBy(r => (r.Type, RewardLook.IsThing(r.Type) ? r.Value : r.SubValue))
                .Select(Join)
                .OrderBy(static r => Array.IndexOf(_findOrder, r.Type) is >= 0 and var place ? place : _findOrder.Length),
        ];

    /// <summary>Stars of the day are shown as what they make of the chest that opens tomorrow.</summary>
    static List<RewardData> ShowStars(List<RewardData> rewards)
    {
        if (rewards.FindLast(r => r.Type == ChallengeStar) is not { } star)
            return rewards;
        int before = Math.Clamp(star.SubValue, 0, _starChests.Length - 1),
            now = GameProfile.GetActiveUserData().ChallengeStarCount is > 0 and var count ? count : before + 1;
        var chest = Chest(before);
        chest.SubValue = OnlyCompared;
        return
        [
            chest,
            new() { Type = DCChestTransition },
            Chest(Math.Min(now, _starChests.Length - 1)),
            .. rewards.Where(r => r.Type != ChallengeStar),
        ];

        static RewardData Chest(int stars) =>
            new()
            {
                Type = _starChests[stars],
                Value = stars,
                Note = $"已完成 {stars} 个\"每日挑战\"",
            };
    }
}
