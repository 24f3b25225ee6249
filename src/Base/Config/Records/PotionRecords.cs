namespace Zephyrine;

/// <summary>The potions on sale.</summary>
[Line("Potions", 90, 1239)]
public sealed class PotionsConfigData : ConfigData
{
    [Key("PEDK")]
    public bool IsEnabled;

    /// <summary>Rank from which their page is open.</summary>
    [Key("TUK")]
    public int TabUnlockLevel;

    [Key("PUIVK")]
    public PauseUIVariant PauseUIVariantType;

    [Key("PLK", Always = true, Warning = "ZPCrossPromo does NOT contain the potions list!!!!")]
    public List<PotionSetConfigData> potionsList = [];

    /// <summary>Keeps one set for each kind that this game knows: a newer one may have more of them.</summary>
    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        potionsList = [.. potionsList.Where(static set => set._PotionType != EPotiontype.None).DistinctBy(static set => set._PotionType)];
        return true;
    }
}

/// <summary>One kind of potion.</summary>
public sealed class PotionSetConfigData : Record
{
    [Key("PTK")]
    public EPotiontype _PotionType;

    [Key("PID", IsIdle = true)]
    public int _Id;

    [Key("PTTK")]
    public string _PotionTitle = "";

    [Key("PDK")]
    public string _PotionDescription = "";

    /// <summary>Seconds.</summary>
    [Key("PTDK")]
    public double _PotionDuration;

    [Key("UE")]
    public bool _UnlockEnabled = true;

    [Key("PCT")]
    public CostType _PurchaseCostType = CostType.None;

    [Key("PRC")]
    public int _Price;

    [Key("PrID")]
    public string _ProductID = "";

    /// <summary>Settings that only the mirage and the multimeter have.</summary>
    public PotionSetConfigAdditionalData? _PotionAdditionalData;

    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        // The usual settings stand in for single missing ones, not for all of them.
        _PotionAdditionalData = _PotionType switch
        {
            EPotiontype.Mirage => new PotionSetConfigAdditionalData_Mirage { MirageFarerDistance = 0 },
            EPotiontype.Multimeter => new PotionSetConfigAdditionalData_Multimeter { _MaxPowerCount = 0 },
            _ => null,
        };
        if (dict.GetValueOrDefault("PADK") is Dict settings)
            _PotionAdditionalData?.FromDict(settings);
        return true;
    }

    public override Dict ToDict()
    {
        var dict = base.ToDict();
        if (_PotionAdditionalData?.ToDict() is { Count: > 0 } settings)
            dict["PADK"] = settings;
        return dict;
    }
}

/// <summary>Settings of one kind of potion alone.</summary>
public abstract class PotionSetConfigAdditionalData : Record;

/// <summary>How far behind the mirage runs.</summary>
public sealed class PotionSetConfigAdditionalData_Mirage : PotionSetConfigAdditionalData
{
    [Key("MDIK")]
    public List<PotionSetConfigAdditionalData_Mirage_DistanceInfo> _Mirage_DistanceInfo = [];

    [Key("MFDK", Always = true)]
    public float MirageFarerDistance = 0.8f;
}

/// <summary>Zones in which the mirage runs closer.</summary>
public sealed class PotionSetConfigAdditionalData_Mirage_DistanceInfo : PotionSetConfigAdditionalData
{
    [Key("MRIK")]
    public int _RegionID;

    [Key("MZIK")]
    public List<int> _ZoneIds = [];

    [Key("MSDK", Always = true)]
    public float _Distance = 0.3f;
}

/// <summary>How many powers the multimeter stores, and its colours.</summary>
public sealed class PotionSetConfigAdditionalData_Multimeter : PotionSetConfigAdditionalData
{
    [Key("MMPCK")]
    public int _MaxPowerCount = 3;

    /// <summary>One for each step of the meter.</summary>
    [Key("MCK")]
    public List<PotionSetConfigAdditionalData_Multimeter_ColourInfo> _MultimeterColoursList = [];
}

/// <summary>The colours of one step of the multimeter.</summary>
public sealed class PotionSetConfigAdditionalData_Multimeter_ColourInfo : Record
{
    [Key("MFCK")]
    public string _MultimeterFillColor = "#FFFFFF";

    [Key("MGCK")]
    public string _MultimeterGlowColor = "#FFFFFF";
}

/// <summary>Potions given at the first launch.</summary>
[Line("PotionsGiveAway", 91, 1239)]
public sealed class PotionsGiveAwayConfigData : ConfigData
{
    [Key("PGAEDK")]
    public bool IsEnabled;

    [Key("PGALK", Always = true, Warning = "ZPCrossPromo does NOT contain the potions give away list!!!!")]
    public List<PotionsSetGiveAwayConfigData> potionsGiveAwayList = [];
}

/// <summary>A number of potions of one kind.</summary>
public sealed class PotionsSetGiveAwayConfigData : Record
{
    [Key("PGATK")]
    public EPotiontype _PotionType = EPotiontype.Mirage;

    [Key("PVK")]
    public int _Value;
}

/// <summary>Potions won by watching a video.</summary>
[Line("PotionsReward", 92, 1239)]
public sealed class PotionsWatchAdsRewardConfigData : ConfigData
{
    [Key("REK")]
    public bool IsEnabled;

    [Key("CTK")]
    public float CooldownTimeInMins;

    [Key("RADK")]
    public List<PotionsRewardAmountData> RewardsAmountData = [];
}

/// <summary>One prize of a video.</summary>
public sealed class PotionsRewardAmountData : Record
{
    [Key("PTGK")]
    public EPotiontype potionToGive;

    /// <summary>Tenths of the chance.</summary>
    [Key("DPK")]
    public int dropProbability;

    [Key("MDAK")]
    public int minDropAmount;

    [Key("MADAK")]
    public int maxDropAmount;
}
