namespace Zephyrine;

/// <summary>How often an advertisement follows a run.</summary>
[Line("Ads", 15, 1201)]
public sealed class AdsConfigData : ConfigData
{
    [Key("Runs", Always = true)] public int NumRunsBetweenAds = 2;
    [Key("FBE")] public bool IsForceBypassEnabled;
    [Key("SAOPGPK", Always = true)] public bool ShowAdsOnPostGamePopups;
}

/// <summary>How often an advertisement follows a pause.</summary>
[Line("Ads_PG", 15, 1202)]
public sealed class AdsPauseGameConfigData : ConfigData
{
    /// <summary>0 for every pause, below 0 for none.</summary>
    [Key("PG", Always = true)] public int ShowAdEveryNTimes_PauseGame = -1;
}

/// <summary>Who serves the advertisements.</summary>
[Line("AdService", 23, 1203)]
public sealed class AdServiceConfigData : WrappedConfigData<KorvexAdServiceInfo>
{
    public KorvexAdServiceInfo AdServiceInfo => Body;
}

/// <summary>When a banner may show during a run. Of the four conditions only the first that is set counts.</summary>
[Line("BannerAds", 106, 1268)]
public sealed class BannerAdConfigData : ConfigData
{
    [Key("E")] public bool BannerAdsEnabled;
    [Key("NORFIK")] public int NoOfRunsFromInstall;
    [Key("RIK")] public int RunInterval;
    [Key("NORVVK")] public int NoOfRVViews;
    [Key("NORFRVVK")] public int NoOfRunsFromRVView;
    [Key("BPK")] public BannerPosition bannerPosition = BannerPosition.TopCenter;
}

/// <summary>Gives devices with little memory a lighter set of advertisements.</summary>
[Line("AdsThresholdRAM", 98, 1293)]
public sealed class AdsThresholdRAMConfigData : ConfigData
{
    [Key("E")] public bool AdThresholdCheckEnabled;
    /// <summary>Megabytes.</summary>
    [Key("MR")] public int MinimumRAM;
}

/// <summary>Whether videos charge power-ups.</summary>
[Line("PowerupRewardedAds", 108, 1201)]
public sealed class PowerupChargeRewardedAdConfigData : ConfigData
{
    [Key("E")] public bool IsEnabled;
}

/// <summary>What a video in the store pays.</summary>
[Line("Clips", 1, 1235)]
public sealed class ClipsConfigData : ConfigData
{
    [Key("RT", Always = true)] public RewardType VideoClipRewardType = RewardType.Gems;
    [Key("RA", Always = true)] public int VideoClipRewardAmount = 1;
}

/// <summary>What a video opens for a while: a map that the player has not bought, or more coins.</summary>
[Line("RA", 56, 1268)]
public sealed class RewardedAdConfigData : ConfigData
{
    /// <summary>Whether a video grants runs or minutes.</summary>
    public enum GameplayType { None, Runs, Time }

    public enum RewardType { Boost, Map, Unknown }

    [Key("RAR")] public RewardType AdRewardType = RewardType.Map;
    [Key("GRK")] public GameplayType GameplayRewardType;
    [Key("RMK")] public int RewardedMultiplier = 1;
    /// <summary>Runs or minutes.</summary>
    [Key("RAK")] public int RewardedAmtValue = 1;
    [Key("RSK")] public string? RewardedSpriteName;
    /// <summary>Times a day.</summary>
    [Key("MRMMOIK")] public int MapRewardedMaxMapOptIns = 10;
    /// <summary>Minutes until the next video.</summary>
    [Key("MRMOIMTK")] public int MapRewardedMapOptInMinTime = 10;
    [Key("MRPK")] public int RewardedMapID;
    [Key("MRTBK")] public bool MapRewardedTitleButton;
    [Key("MRPGBK")] public bool MapRewardedPostGameButton;
    [Key("MRMMBK")] public bool MapRewardedMainMenuButton;
    [Key("MRMSTK")] public string? MapRewardedMapScreenText;
    [Key("MRMSNATK")] public string? MapRewardedMapScreenNoAdsText;
}

/// <summary>What keeps advertisements apart, place by place. About a place that is not named there is nothing to say.</summary>
[Line("AdPlacements", 110, 1201)]
public sealed class AdPlacementsConfigData : ConfigData
{
    /// <summary>For all places but those that players ask for.</summary>
    [Key("GC")] public Dictionary<string, AdPlacementCondition> GlobalConditions = [];
    [Key("P")] public Dictionary<string, AdPlacement> Placements = [];
}

/// <summary>A place in the game where one kind of advertisement may appear.</summary>
public sealed class AdPlacement : Record
{
    [Key("T", Default = AdType.Card)] public AdType PlacementAdType = AdType.Card;
    [Key("E")] public bool Enabled = true;
    [Key("C")] public Dictionary<string, AdPlacementCondition> Conditions = [];
}

/// <summary>Time since this place was last used, time since any was, or a number of occasions that pass by.</summary>
public enum AdPlacementConditionType { TimeSince, TimeSinceLastAd, Counter }

/// <summary>One thing that a place waits for.</summary>
public sealed class AdPlacementCondition : Record
{
    [Key("T", Always = true)] public AdPlacementConditionType ConditionType;
    [Key("STR")] public int SecondsTillReady;
    /// <summary>Occasions between two that count.</summary>
    [Key("RV")] public int ResetValue;
}
