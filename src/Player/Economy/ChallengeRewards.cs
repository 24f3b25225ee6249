namespace Zephyrine;

/// <summary>The number of stars that a day of challenges earned.</summary>
public enum RewardStarType
{
    OneStar = 1,
    TwoStar,
    ThreeStar,
}

/// <summary>What a number of stars pays.</summary>
public sealed class StarRewardData : Record
{
    [Key("STK")]
    public RewardStarType StarType = RewardStarType.OneStar;

    [Key("RDLK")]
    public List<RewardData> RewardDataList = [];
}

/// <summary>What a step of a streak pays.</summary>
public sealed class StreakRewardData : Record
{
    [Key("RDLK")]
    public List<RewardData> RewardDataList = [];
}
