namespace Zephyrine;

/// <summary>The goals of a challenge from a certain time after its start.</summary>
public sealed class RegionChallengeScale : Record
{
    /// <summary>Seconds after the start at which the goals have these values; before, they grow towards them.</summary>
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

/// <summary>A tier of a challenge.</summary>
public sealed class RegionChallengeTier : Record
{
    [Key("TGSV", Always = true, Warning = "RegionChallengeTier does NOT contain a goal")]
    public int TierGoalStatValue = 1;

    [Key("TT", Always = true, Warning = "RegionChallengeTier does NOT contain a label")]
    public string TierTitle = "";

    /// <summary>Marks on the bar up to this tier.</summary>
    [Key("TTC", Always = true, Warning = "RegionChallengeTier does NOT contain the tier tick count")]
    public int TierTickCount;

    public string TierDescription => $"{TierGoalStatValue:#,##0}";
}

/// <summary>The rewards of a tier: the player gets the first one that he can use.</summary>
public sealed class RewardSet : Record
{
    [Key("RL", Always = true)]
    public List<RewardData> Rewards = [];

    /// <summary>The first reward that the player lacks; the last one when he has all.</summary>
    public RewardData? GetUnobtainedReward(PlayerStats player) =>
        Rewards.Find(reward => IsOfUse(player, reward)) ?? Rewards.LastOrDefault();

    static bool IsOfUse(PlayerStats player, RewardData reward) =>
        reward.Type switch
        {
            RewardType.TokenRegion => TokenManager.GetRegionTokens(player).Exists(token => token.Id == reward.SubValue),
            RewardType.TokenCharacter => TokenManager.GetCharacterTokens(player).Exists(token => token.Id == reward.SubValue),
            RewardType.Potion => PotionCatalogue.IsPotionsEnabled,
            RewardType.TokenAttachment => false,
            // A collectable can be found again, and counts each time.
            RewardType.Artifact => true,
            _ => DuplicateItemManager.IsNewTo(player, reward),
        };
}
