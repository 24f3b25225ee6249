namespace Zephyrine;

/// <summary>How often an advertisement follows a run.</summary>
[Line("Ads", 15, 1201)]
public sealed class AdsConfigData : ConfigData
{
    [Key("Runs", Always = true)]
    public int NumRunsBetweenAds = 2;

    [Key("FBE")]
    public bool IsForceBypassEnabled;

    [Key("SAOPGPK", Always = true)]
    public bool ShowAdsOnPostGamePopups;
}

/// <summary>How often an advertisement follows a pause.</summary>
[Line("Ads_PG", 15, 1202)]
public sealed class AdsPauseGameConfigData : ConfigData
{
    /// <summary>0 for every pause, below 0 for none.</summary>
    [Key("PG", Always = true)]
    public int ShowAdEveryNTimes_PauseGame = -1;
}

/// <summary>Which service shows the advertisements.</summary>
[Line("AdService", 23, 1203)]
public sealed class AdServiceConfigData : WrappedConfigData<KorvexAdServiceInfo>
{
    public KorvexAdServiceInfo AdServiceInfo => Body;
}

/// <summary>When a banner may show during a run. Of the four conditions only the first that is set counts.</summary>
[Line("BannerAds", 106, 1268)]
public sealed class BannerAdConfigData : ConfigData
{
    [Key("E")]
    public bool BannerAdsEnabled;

    [Key("NORFIK")]
    public int NoOfRunsFromInstall;

    [Key("RIK")]
    public int RunInterval;

    [Key("NORVVK")]
    public int NoOfRVViews;

    [Key("NORFRVVK")]
    public int NoOfRunsFromRVView;

    [Key("BPK")]
    public BannerPosition bannerPosition = BannerPosition.TopCenter;
}

/// <summary>Gives devices with little memory a lighter set of advertisements.</summary>
[Line("AdsThresholdRAM", 98, 1293)]
public sealed class AdsThresholdRAMConfigData : ConfigData
{
    [Key("E")]
    public bool AdThresholdCheckEnabled;

    /// <summary>Megabytes.</summary>
    [Key("MR")]
    public int MinimumRAM;
}

/// <summary>Whether videos charge power-ups.</summary>
[Line("PowerupRewardedAds", 108, 1201)]
public sealed class PowerupChargeRewardedAdConfigData : ConfigData
{
    [Key("E")]
    public bool IsEnabled;
}

/// <summary>What a video in the store pays.</summary>
[Line("Clips", 1, 1235)]
public sealed class ClipsConfigData : ConfigData
{
    [Key("RT", Always = true)]
    public RewardType VideoClipRewardType = RewardType.Gems;

    [Key("RA", Always = true)]
    public int VideoClipRewardAmount = 1;

    /// <summary>Only currencies can be paid here, not things.</summary>
    bool IsMoney => VideoClipRewardType is RewardType.Coins or RewardType.Gems or RewardType.Scroll;
    public bool Pays => IsMoney && VideoClipRewardAmount > 0;

    public override IEnumerable<string> FindIdle(Dict dict) => IsMoney ? base.FindIdle(dict) : base.FindIdle(dict).Append("RT");
}

/// <summary>What a video opens for a while: a map that the player has not bought, or more coins.</summary>
[Line("RA", 56, 1268)]
public sealed class RewardedAdConfigData : ConfigData
{
    /// <summary>Whether a video grants runs or minutes.</summary>
    public enum GameplayType
    {
        None,
        Runs,
        Time,
    }

    public enum RewardType
    {
        Boost,
        Map,
        Unknown,
    }

    [Key("RAR")]
    public RewardType AdRewardType = RewardType.Map;

    [Key("GRK")]
    public GameplayType GameplayRewardType;

    [Key("RMK")]
    public int RewardedMultiplier = 1;

    /// <summary>Runs or minutes.</summary>
    [Key("RAK")]
    public int RewardedAmtValue = 1;

    [Key("RSK", IsIdle = true)]
    public string? RewardedSpriteName;

    /// <summary>Times a day.</summary>
    [Key("MRMMOIK")]
    public int MapRewardedMaxMapOptIns = 10;

    /// <summary>Minutes until the next video.</summary>
    [Key("MRMOIMTK")]
    public int MapRewardedMapOptInMinTime = 10;

    [Key("MRPK")]
    public int RewardedMapID;

    [Key("MRTBK", IsIdle = true)]
    public bool MapRewardedTitleButton;

    [Key("MRPGBK")]
    public bool MapRewardedPostGameButton;

    [Key("MRMMBK")]
    public bool MapRewardedMainMenuButton;

    [Key("MRMSTK")]
    public string? MapRewardedMapScreenText;

    [Key("MRMSNATK")]
    public string? MapRewardedMapScreenNoAdsText;

    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(dict);
        KorvexAssert.Resource(
            AdRewardType != RewardType.Boost || RewardedMultiplier > 0,
            $"RewardedAdConfigData.FromDict(): The RewardedMultiplier {RewardedMultiplier} is <= 0!",
            KorvexAssert.Type.Always
        );
        KorvexAssert.Resource(
            AdRewardType != RewardType.Map || RewardedMapID > 0,
            $"RewardedAdConfigData.FromDict(): The RewardedMapID {RewardedMapID} is not valid!",
            KorvexAssert.Type.Always
        );
        return isComplete;
    }
}

/// <summary>
/// The conditions between advertisements, place by place. A place that is not named has none. A setting of the installation can override a
/// condition or a place; its name begins with "AP_".
/// </summary>
[Line("AdPlacements", 110, 1201)]
public sealed class AdPlacementsConfigData : ConfigData
{
    /// <summary>For all places but those where players ask for a video.</summary>
    [Key("GC")]
    public Dictionary<string, AdPlacementCondition> GlobalConditions = [];

    [Key("P")]
    public Dictionary<string, AdPlacement> Placements = [];

    public override Dict ToDict() => AdPlacementCondition.Pack(base.ToDict(), "GC");

    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(AdPlacementCondition.Unpack(dict, "GC"));
        foreach (var (name, condition) in GlobalConditions)
            condition.Override(Setting("AP_GC_" + name));
        foreach (var (place, placement) in Placements)
        {
            placement.Override(Setting("AP_P_" + place));
            foreach (var (name, condition) in placement.Conditions)
                condition.Override(Setting($"AP_PC_{place}_{name}"));
        }
        return isComplete;

        static Dict? Setting(string name) => Json.Read(World.Current.Settings.Text(name)) as Dict;
    }
}

/// <summary>A place in the game where one kind of advertisement may appear.</summary>
public sealed class AdPlacement : Record
{
    [Key("N", Always = true)]
    public string Name = "";

    [Key("T", Always = true)]
    public AdType PlacementAdType = AdType.Card;

    /// <summary>The name under which the service knows the place; empty for the game's own.</summary>
    [Key("AS", Always = true)]
    public string AdSpaceName = "";

    /// <summary>Where a banner stands; null takes the position for all of them.</summary>
    [Key("BP")]
    public BannerPosition? BannerPosition;

    [Key("E", Always = true)]
    public bool Enabled = true;

    [Key("C")]
    public Dictionary<string, AdPlacementCondition> Conditions = [];

    public override Dict ToDict() => AdPlacementCondition.Pack(base.ToDict(), "C");

    public override bool FromDict(Dict dict) => base.FromDict(AdPlacementCondition.Unpack(dict, "C"));

    /// <summary>Only the name and the switch of a place can be overridden.</summary>
    internal void Override(Dict? changes)
    {
        if (changes is not null)
            (Name, Enabled) = (Stored.TextOf(changes.GetValueOrDefault("N", "")), Stored.Bool(changes.GetValueOrDefault("E", true)));
    }
}

/// <summary>Time since this place was last used, time since any was, or a number of occasions that pass by.</summary>
public enum AdPlacementConditionType
{
    TimeSince,
    TimeSinceLastAd,
    Counter,
}

/// <summary>One condition that a place has to meet.</summary>
public sealed class AdPlacementCondition : Record
{
    [Key("N", Always = true)]
    public string Name = "";

    [Key("T", Always = true)]
    public AdPlacementConditionType ConditionType;

    [Key("STR")]
    public int SecondsTillReady;

    /// <summary>Occasions that pass between two advertisements.</summary>
    [Key("RV")]
    public int ResetValue;

    /// <summary>The number that belongs to the condition's kind is written even when it is 0.</summary>
    public override Dict ToDict()
    {
        var dict = base.ToDict();
        dict.TryAdd(ConditionType == AdPlacementConditionType.Counter ? "RV" : "STR", 0);
        return dict;
    }

    /// <summary>Everything but the kind can be overridden.</summary>
    internal void Override(Dict? changes)
    {
        if (changes is null)
            return;
        changes["T"] = ConditionType.ToString();
        FromDict(changes);
    }

    /// <summary>Writes each condition as a text within the text, which is the form that servers use.</summary>
    internal static Dict Pack(Dict dict, string key)
    {
        if (dict.GetValueOrDefault(key) is Dict conditions)
            dict[key] = Change(conditions, static condition => condition is Dict ? Json.Write(condition) : condition);
        return dict;
    }

    /// <summary>Reads conditions as texts or as plain objects; one without a kind is left out.</summary>
    internal static Dict Unpack(Dict dict, string key)
    {
        if (dict.GetValueOrDefault(key) is not Dict conditions)
            return dict;
        var read = Change(conditions, static condition => condition is string text ? Json.Read(text) : condition);
        foreach (string name in conditions.Keys)
        {
            if (read[name] is Dict condition && condition.ContainsKey("T"))
                continue;
            KorvexAssert.Resource($"AdPlacementCondition config data has no type key: {name}", KorvexAssert.Type.Always);
            read.Remove(name);
        }
        return Change(dict, static value => value, key, read);
    }

    static Dict Change(Dict dict, Func<object?, object?> change, string? replaced = null, object? by = null)
    {
        Dict changed = [];
        foreach (var (name, value) in dict)
            changed[name] = name == replaced ? by : change(value);
        return changed;
    }
}
