namespace Zephyrine;

/// <summary>Replacements for things that the player already has.</summary>
[Line("DuplicateItemsRewardsConfig", 89, 1239)]
public sealed class DuplicateItemsRewardConfigData : ConfigData
{
    [Key("DILDK")]
    public List<DuplicateItemRewardData> DuplicateItemsList = [];
}

/// <summary>The shop that takes scrolls.</summary>
[Line("Scrolls", 96, 1239)]
public sealed class ScrollsConfigdata : ConfigData
{
    [Key("SEDK")]
    public bool IsEnabled;

    [Key("SILK", Always = true, Warning = "ZPCrossPromo does NOT contain the Scrollitems list!!!!")]
    public List<ScrollItemConfigData> ScrollItemsList = [];

    /// <summary>Given once, at the first launch.</summary>
    [Key("SGAK")]
    public int ScrollsGiveAway;
}

/// <summary>One thing that scrolls buy.</summary>
public sealed class ScrollItemConfigData : Record
{
    [Key("ITK")]
    public ScrollItemType ItemType;

    [Key("ITTK")]
    public string Title = "";

    [Key("IDK")]
    public string Description = "";

    [Key("ICK")]
    public double Cost;

    [Key("IQK")]
    public double Quantity;

    [Key("IIK")]
    public int ItemId;

    /// <summary>The item to which this one belongs; the shop sets it.</summary>
    public int ParentId = -1;
}

/// <summary>Rewards for players who come back after days away.</summary>
[Line("WinBackExperience", 105, 1239)]
public sealed class WinbackConfigData : ConfigData
{
    [Key("WBEDK")]
    public bool IsEnabled;

    /// <summary>Launches that the save counts down from; each reward starts the count again.</summary>
    [Key("WBACCK")]
    public int ACCounter;

    [Key("WBRLK", Always = true, Warning = "WinBackExperience does not contain the list of days")]
    public List<WinBackDayRewardsConfigData> WinBackDayRewardslist = [];
}

/// <summary>The rewards for an absence of some days.</summary>
public sealed class WinBackDayRewardsConfigData : Record
{
    [Key("WBDK")]
    public int days;

    [Key("WBRLK")]
    public List<WinBackRewardsConfigData> WinBackrewardsList = [];
}

/// <summary>A reward for coming back. The player's record holds those that still run.</summary>
public sealed class WinBackRewardsConfigData : Record
{
    [Key("WBRTK")]
    public WinBackRewardType rewardType;

    [Key("WBIK")]
    public int increment;

    [Key("WBRVK")]
    public int rewardValue;

    [Key("WBRDUK")]
    public double rewardDuration;

    [Key("WBRDK")]
    public string rewardDescription = "";

    [Key("WBPIK")]
    public int potionId;
}

/// <summary>A reward for each week, opened by watching videos.</summary>
[Line("WeeklyRewards", 109, 1239)]
public sealed class WeeklyRewardsConfigData : ConfigData
{
    [Key("FEK")]
    public bool IsEnabled;

    /// <summary>Hours before the end of the week from which its buttons warn.</summary>
    [Key("FENK")]
    public float ExpiryNotificationThresholdInHours;

    [Key("FRLK")]
    public List<FeaturedRewardConfigData> FeaturedRewardsList = [];
}

/// <summary>The reward of one week. Rewards without dates take turns, a week each.</summary>
public sealed class FeaturedRewardConfigData : Record
{
    [Key("FI", Always = true)]
    public int FeatureIndex = -1;

    [Key("FRT")]
    public string FeaturedRewardTitle = "";

    [Key("NOAR")]
    public int NoOfAdsRequired;

    [Key("FDPK", Always = true)]
    public int DisplayPositon = -1;

    [Key("FRL")]
    public List<RewardData> RewardList = [];

    /// <summary>For players who already have the usual rewards.</summary>
    [Key("FARL")]
    public List<RewardData> AlternateRewardList = [];

    [Key("FWDR")]
    public KorvexDateRequirements DateRequirements = new();
}

/// <summary>Rewards that are given without a message, each number once, between two dates.</summary>
[Line("SilentGiveAway", 103, 1215)]
public sealed class CrossPromoConfigData : ConfigData
{
    [Key("CPFIK")]
    public int featureIndex;

    [Key("CPGAEDK")]
    public bool IsEnabled;

    [Key("CPGALK", Always = true, Warning = "ZPCrossPromo does NOT contain the potions give away list!!!!")]
    public List<RewardData> crossPromoGiveAwayList = [];

    [Key("CPGSD")]
    public DateTime StartDate;

    [Key("CPGED")]
    public DateTime EndDate;

    internal override bool IsForToday =>
        Time.LocalNow >= StartDate && (!KorvexDateTimeHelper.IsDateTimeValid(EndDate) || Time.LocalNow <= EndDate);
}

/// <summary>Pages outside the game on which players earn rewards.</summary>
[Line("OfferWall", 95, 1239)]
public sealed class OfferWallConfigData : ConfigData
{
    [Key("OWEDK")]
    public bool IsEnabled;

    /// <summary>Days after the last reward at which the count of visits starts again.</summary>
    [Key("LCRGPDK")]
    public int LaunchCountResetGracePeriod = 2;

    /// <summary>The preferred ones first.</summary>
    [Key("WLDK", Always = true, Required = true)]
    public List<WallConfigData> WallsList = [];
}

/// <summary>One page of a partner on which players earn rewards.</summary>
public sealed class WallConfigData : Record
{
    /// <summary>Whether the icon ships with the game or is a remote image.</summary>
    public enum IconType
    {
        Sprite,
        WebTexture,
    }

    [Key("WEDK")]
    public bool IsEnabled;

    [Key("WIDK", Always = true)]
    public int Id;

    [Key("WNDK")]
    public string? Name;

    [Key("WICTK", Always = true)]
    public IconType Icontype;

    [Key("WICNK")]
    public string? IconName;

    [Key("WICNDK", IsIdle = true)]
    public bool IsDownlodable;

    [Key("WUDK")]
    public string? AndroidUrl;

    [Key("WiOSUDK", IsIdle = true)]
    public string? iOSUrl;

    [Key("WRPIK")]
    public string? ProductId;

    [Key("WRPPK")]
    public string? Price;

    [Key("WORTK", Always = true)]
    public OfferwallReward OfferwallRewardType;

    [Key("WRDK", Always = true)]
    public RewardType OfferReward = RewardType.Unknown;

    [Key("WDTK")]
    public string? DisplayTitle;

    [Key("WDK")]
    public string? Description;

    [Key("WORDDK")]
    public List<RewardData> OfferRewardsList = [];

    public string? GetUrl() => AndroidUrl;

    /// <summary>The rewards for a product that the page unlocks, or null.</summary>
    public List<RewardData>? GetRewardsForCustomProductId(string productId) =>
        OfferwallRewardType == OfferwallReward.CustomItemUnlock && ProductId == productId && OfferRewardsList.Count > 0
            ? [.. OfferRewardsList]
            : null;
}
