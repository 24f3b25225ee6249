namespace Zephyrine;

/// <summary>Where a region's content lies.</summary>
[Line("RegInfo", 25, 1241)]
public sealed class RegionBundleConfigData : ConfigData
{
    [Key("BI")]
    public RegionBundleInfo? BundleInfo;
}

/// <summary>How a region is shown and sold, and when it may be played.</summary>
[Line("RegDisplayInfo", 25, 1279)]
public sealed class RegionDisplayConfigData : ConfigData
{
    [Key("ID")]
    public int RegionID = -1;

    [Key("DN")]
    public string DisplayName = "Missing Name";

    [Key("RSI")]
    public string RegionSelectImage = "";

    [Key("RSIS", IsIdle = true)]
    public bool IsRegionSelectImageShipped;

    [Key("UE")]
    public bool UnlockEnabled = true;

    [Key("SPD")]
    public string? StorePurchaseDescription;

    [Key("SPDS")]
    public string? StorePurchaseSubDescription;

    [Key("SPBL")]
    public string? StorePurchaseButtonLabel;

    [Key("PCT")]
    public CostType PurchaseCostType = CostType.None;

    [Key("PRC")]
    public int Price;

    /// <summary>Handed to the store screen as it is.</summary>
    [Key("SPSD", IsIdle = true)]
    public Dict StorePurchaseSceneData = [];

    [Key("LATS")]
    public bool LoadAtStartup;

    [Key("ICS")]
    public bool IsComingSoon;

    [Key("CSN")]
    public string ComingSoonName = "";

    /// <summary>All dates of this record are clock readings, the same in every time zone.</summary>
    [Key("ADL")]
    public bool AreDatesLocal;

    [Key("CSD")]
    public DateTime ComingSoonDate;

    [Key("CSTD")]
    public DateTime ComingSoonTimerDate;

    /// <summary>Megabytes; -1 for none.</summary>
    [Key("MR")]
    public int MemoryRequirement = -1;

    [Key("HFP")]
    public bool HasFreePreview;

    [Key("FSD")]
    public DateTime FreeStartDate;

    [Key("FTD")]
    public DateTime FreeTimerDate;

    [Key("FED")]
    public DateTime FreeEndDate;

    /// <summary>Its own free days, whatever the store has made of them since.</summary>
    public (DateTime Start, DateTime Timer, DateTime End)? OwnFreeDays;

    [Key("LSD")]
    public DateTime LimitedStartDate;

    [Key("LTD")]
    public DateTime LimitedTimerDate;

    [Key("LED")]
    public DateTime LimitedEndDate;

    [Key("ICNM")]
    public string IconName = "powerup_question_mark";

    [Key("OSFP")]
    public bool OnlyShowFreePreview;

    [Key("OSP")]
    public bool OnlyShowPurchase;

    [Key("SKK")]
    public List<int> Skins = [];

    protected override bool DatesAreLocal => AreDatesLocal;
}

/// <summary>The order of the regions on their screen.</summary>
[Line("RegOrder", 26, 1242)]
public sealed class RegionOrderConfigData : ConfigData
{
    [Key("RO")]
    public List<int> Order = [];
}

/// <summary>Limited-time offers of regions.</summary>
[Line("LTO", 27, 1279)]
public sealed class RegionLTOConfigData : ConfigData
{
    [Key("LTOE", Warning = "ZPCrossPromo does NOT contain the isltoenabled!!!!")]
    public bool isLTOEnabled;

    [Key("MOL", Warning = "ZPCrossPromo does NOT contain the map offers list!!!!")]
    public List<RegionOfferConfigData> MapOffersList = [];
}

/// <summary>One region offered to players of a rank and a range of gems.</summary>
public sealed class RegionOfferConfigData : Record
{
    [Key("RLK")]
    public int RequiredLevel;

    [Key("RGK")]
    public int MinRequiredGems;

    /// <summary>From this many gems on, the offer no longer applies.</summary>
    [Key("MRGK")]
    public int MaxRequiredGems;

    [Key("RIK")]
    public int RegionId;

    [Key("SDK")]
    public DateTime startDate;

    [Key("EDK")]
    public DateTime endDate;

    [Key("DK")]
    public float discountPercent;

    [Key("HSK", IsIdle = true)]
    public bool hasSeen;

    public bool IsOfferExpired => endDate > Epoch.Start && Time.LocalNow >= endDate;
}
