namespace Zephyrine;

/// <summary>A region challenge that can be downloaded.</summary>
[Line("RegionChallengeGuid", 38, 1240)]
public sealed class RegionChallengeDownloadConfigData : WrappedConfigData<RegionChallengeDownloadData>
{
    public RegionChallengeDownloadData DownloadData => Body;
}

/// <summary>The size and prices of the weekly missions. No line changes them.</summary>
public sealed class MissionsConfigData
{
    public int MaxMissionCount = 6;
    public int KeysRequiredToUnlockChest = 3;
}

/// <summary>The size and prices of the daily challenges. No line changes them.</summary>
public sealed class NewDailyChallegeConfigData
{
    public int MaxChallengesCount = 3;
    public int StarRequiredToUnlockChest = 3;
    /// <summary>Each skip costs this many times the last one.</summary>
    public int SkipMultiplier = 2;
    public int MaxAdLimitForSkip_OneDay = 6;
    public int MinStarCountToOpenChest = 1;
    public int MaxAllowedStarsCount = 3;
    public int DefaultStreakDiffVal = 5;
    public int StreakIncrementValue = 1;
}
