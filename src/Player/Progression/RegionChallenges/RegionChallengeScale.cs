namespace Zephyrine;

/// <summary>The goals of a challenge from some time after its start on.</summary>
public sealed class RegionChallengeScale : Record
{
    /// <summary>From here on the goals stand as they are written; until then they grow towards it.</summary>
    [Key("CTIS", Always = true, Warning = "RegionChallengeScale does NOT contain a Time Passed")]
    public int ChallengeTimeInSeconds;

    /// <summary>The lowest first.</summary>
    [Key("GT", Always = true)]
    public List<RegionChallengeTier> GoalTiers = [];

    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        GoalTiers = [.. GoalTiers.OrderBy(tier => tier.TierGoalStatValue)];
        return true;
    }
}

/// <summary>A step of a challenge.</summary>
public sealed class RegionChallengeTier : Record
{
    [Key("TGSV", Always = true, Warning = "RegionChallengeTier does NOT contain a goal")]
    public int TierGoalStatValue = 1;

    [Key("TT", Always = true, Warning = "RegionChallengeTier does NOT contain a label")]
    public string TierTitle = "";

    /// <summary>Marks on the way up to it.</summary>
    [Key("TTC", Always = true, Warning = "RegionChallengeTier does NOT contain the tier tick count")]
    public int TierTickCount;

    public string TierDescription => $"{TierGoalStatValue:#,##0}";
}

/// <summary>What a tier pays: the first of its rewards that the player has use for.</summary>
public sealed class RewardSet : Record
{
    [Key("RL", Always = true)]
    public List<RewardData> Rewards = [];

    /// <summary>The last one stands for all when the player has everything.</summary>
    public RewardData? GetUnobtainedReward(PlayerStats player) =>
        Rewards.Find(reward => IsOfUse(player, reward)) ?? Rewards.LastOrDefault();

    static bool IsOfUse(PlayerStats player, RewardData reward) =>
        reward.Type switch
        {
            RewardType.TokenRegion => TokenManager.GetRegionTokens(player).Exists(token => token.Id == reward.SubValue),
            RewardType.TokenCharacter => TokenManager.GetCharacterTokens(player).Exists(token => token.Id == reward.SubValue),
            RewardType.Potion => PotionCatalogue.IsPotionsEnabled,
            RewardType.TokenAttachment => false,
            // What is found twice still counts for its set.
            RewardType.Artifact => true,
            _ => DuplicateItemManager.IsNewTo(player, reward),
        };
}
