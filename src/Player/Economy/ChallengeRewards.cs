namespace Zephyrine;

/// <summary>The number of stars that a day of challenges earned.</summary>
public enum RewardStarType
{
    OneStar = 1,
    TwoStar,
    ThreeStar,
}

/// <summary>The reward for a number of stars.</summary>
public sealed class StarRewardData : Record
{
    [Key("STK")]
    public RewardStarType StarType = RewardStarType.OneStar;

    [Key("RDLK")]
    public List<RewardData> RewardDataList = [];
}

/// <summary>The reward for a step of a streak.</summary>
public sealed class StreakRewardData : Record
{
    [Key("RDLK")]
    public List<RewardData> RewardDataList = [];
}
