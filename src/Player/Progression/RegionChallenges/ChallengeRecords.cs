/*
 * Holds tunable values for region challenge downloads, missions and daily challenges as config
 * records that carry data and no logic. The two mission-style records use the same key strings for
 * matching settings, so a key only has meaning together with the record that it is read into.
 */
namespace Zephyrine;

/// <summary>A region challenge that can be downloaded.</summary>
[Line("RegionChallengeGuid", 38, 1240)]
public sealed class RegionChallengeDownloadConfigData : WrappedConfigData<RegionChallengeDownloadData>
{
    /// <summary>
    /// Reads the inherited Body at each access, so it keeps no second reference that could go
    /// stale.
    /// </summary>
    public RegionChallengeDownloadData DownloadData => Body;
}

/// <summary>How the price for replacing a task grows.</summary>
public enum ScalingType
{
    /// <summary>
    /// As the zero value, this is what a field without an initializer would hold; both records
    /// below start from Geometric instead.
    /// </summary>
    Linear,
    Geometric,
}

/// <summary>The number and the prices of missions.</summary>
[Line("MissionsConfig", 53, 1211)]
public sealed class MissionsConfigData : ConfigData
{
    [Key("MMC")]
    public int MaxMissionCount = 6;

    [Key("KRTUC")]
    public int KeysRequiredToUnlockChest = 3;

    [Key("RST", IsIdle = true)]
    public ScalingType MissionReplaceScalingType = ScalingType.Geometric;

    [Key("RCT", IsIdle = true)]
    public CostType MissionReplaceCostType = CostType.Special;

    [Key("RBC", IsIdle = true)]
    public int MissionReplaceBaseCost = 1;

    [Key("RCM", IsIdle = true)]
    public int MissionReplaceCostModifier = 2;
}

/// <summary>The number and the prices of daily challenges.</summary>
[Line("NewDailyChallegeConfig", 54, 1211, IsUnread = true)]
public sealed class NewDailyChallegeConfigData : ConfigData
{
    /// <summary>
    /// Same key as the mission limit, but this record starts at 3 where that one starts at 6.
    /// </summary>
    [Key("MMC")]
    public int MaxChallengesCount = 3;

    [Key("KRTUC", IsIdle = true)]
    public int StarRequiredToUnlockChest = 3;

    [Key("RST")]
    public ScalingType MissionReplaceScalingType = ScalingType.Geometric;

    [Key("RCT")]
    public CostType MissionReplaceCostType = CostType.Special;

    [Key("RBC")]
    public int MissionReplaceBaseCost = 1;

    [Key("RCM")]
    public int MissionReplaceCostModifier = 2;
}
