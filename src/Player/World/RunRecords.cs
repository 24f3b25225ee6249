namespace Zephyrine;

/// <summary>The offer of a revival after a death.</summary>
[Line("SM", 18, 1230)]
public sealed class SaveMeConfigData : ConfigData
{
    [Key("VS", Always = true)]
    public int VideoSaveMesPresentedPerRun = 1;

    [Key("RAT", Always = true)]
    public string RunAgainText = "Skip";

    [Key("CT", Always = true)]
    public string ContinueText = "Save Me";

    /// <summary>The price of the first revival of a run, in gems.</summary>
    [Key("CAT", Always = true)]
    public int CostPerSaveMe = 1;
}

/// <summary>How the controls treat a swipe where there is no corner.</summary>
[Line("GDC", 20, 1280)]
public sealed class GameplayDesignConfigData : ConfigData
{
    [Key("OTS", Always = true)]
    public bool OnlyTurnSwiping;

    [Key("IS", Always = true)]
    public bool IgnoreStumblesOnSwipe;
}

/// <summary>Candidates for the gem probability; each run draws one.</summary>
[Line("GemProbability", 5, 1229)]
public sealed class GemProbabilityConfigData : ConfigData
{
    [Key("P")]
    public List<int> GemProbabilities = [];
}

/// <summary>How often chests lie on the track.</summary>
[Line("ChestDropRates", 41, 1234)]
public sealed class ChestDropRateConfigData : ConfigData
{
    /// <summary>Seconds of play.</summary>
    [Key("MNTBC")]
    public float MinPlayTimeBetweenChests = 60;

    [Key("MXTBC")]
    public float MaxPlayTimeBetweenChests = 100;

    /// <summary>Weight among the pickups of the track.</summary>
    [Key("CP")]
    public int ChestProbability = 1000;

    /// <summary>Share of collectables, against tokens, in the chests of a run.</summary>
    [Key("EGAVT")]
    public float EndGameChestArtifactVsToken = 0.3f;
}

/// <summary>The share of its coins that the track places.</summary>
[Line("GlobalCoinCurrencyConfigData", 53, 1292)]
public sealed class GlobalCoinCurrencyConfigData : ConfigData
{
    /// <summary>Per cent.</summary>
    [Key("CDP")]
    public float CoinDropPercentage = 100;

    public override bool FromDict(Dict dict)
    {
        bool isRead = base.FromDict(dict);
        if (CoinDropPercentage < 0)
            CoinDropPercentage = 100;
        return isRead;
    }
}

/// <summary>A look of the coins, in a bundle of its own.</summary>
[Line("CoinSetData", 51, 1260)]
public sealed class CoinSetBundleConfigData : BundleConfigData<CoinSetBundleInfo>;

/// <summary>The order in which coin sets are offered.</summary>
[Line("CoinSetsDisplayOrder", 52, 1278)]
public sealed class CoinSetsDisplayOrderConfigData : ConfigData
{
    [Key("DO", Required = true)]
    public List<int> DisplayOrder = [];

    public bool ContainsDuplicates => DisplayOrder.Distinct().Count() < DisplayOrder.Count;
}

/// <summary>A look of the coins that all players see while its requirements hold.</summary>
[Line("FeatureCoinSet", 52, 1261)]
public sealed class FeaturedCoinSetConfigData : ConfigData
{
    [Key("I", Required = true)]
    public int CoinSetId = -1;

    [Key("R", Always = true, Required = true)]
    public KorvexRequirements FeatureRequirements = new();

    public bool IsValid => CoinSetId != -1;
    public bool IsInRange => Audience.Includes(FeatureRequirements, GameProfile.GetLocalServerTime());

    public override bool FromDict(Dict dict) => base.FromDict(dict) && IsValid;
}

/// <summary>The button that sells a consumable during a run.</summary>
[Line("ConsumableOverride", 60, 1282)]
public sealed class ConsumableOverrideConfigData : ConfigData
{
    [Key("ICE")]
    public bool IsConsumableEnabled;

    [Key("ConT")]
    public ConsumableType ConsumableType = ConsumableType.Shield;

    /// <summary>Seconds.</summary>
    [Key("OD")]
    public float OverrideDuration;

    [Key("CosT")]
    public CostType CostType = CostType.Special;

    [Key("C")]
    public int Cost = 1;

    [Key("VP")]
    public VerticalPosition VerticalPositioning = VerticalPosition.Middle;

    /// <summary>In a run, only coins and gems can be paid.</summary>
    bool IsForMoney => CostType is CostType.Coin or CostType.Special;
    public bool IsOffered => IsConsumableEnabled && IsForMoney;

    public override IEnumerable<string> FindIdle(Dict dict) => IsForMoney ? base.FindIdle(dict) : base.FindIdle(dict).Append("CosT");
}

/// <summary>The powers with which a revival may come.</summary>
[Line("Dooberometer", 110, 1239)]
public sealed class DooberometerConfigData : ConfigData
{
    [Key("DEDK")]
    public bool IsEnabled;

    [Key("MRADK")]
    public int MaxResurrectsAllowed;

    [Key("DOMPDK")]
    public List<DooberometerPowerConfigData> DooberometerPowers = [];
}

/// <summary>One power of the dooberometer and its weight in the draw.</summary>
public sealed class DooberometerPowerConfigData : Record
{
    [Key("PIDDK", Always = true)]
    public int PowerId;

    [Key("SWDK")]
    public int SelectionWeightage;
}

/// <summary>Potions for watching videos: a number of them until the next pause, in cycles of rewards.</summary>
[Line("FreePerks", 97, 1239, IsUnread = true)]
public sealed class FreePerksConfigData : ConfigData
{
    [Key("FTK")]
    public bool IsEnabled;

    [Key("DK")]
    public string? Description;

    [Key("CDTK", IsIdle = true)]
    public int CooldonwnTimeInHrs;

    [Key("APCDK", IsIdle = true)]
    public int AdsPerCooldown;

    [Key("RCEK", IsIdle = true)]
    public List<RewardCycleEntry> rewardCycleEntries = [];

    [Key("IABEK", IsIdle = true)]
    public bool IsAdditionaBuyEnabled;

    [Key("SCFPK", IsIdle = true)]
    public int ScrollCountForPurchase;

    [Key("RSDK", IsIdle = true)]
    public int ReminderStartDuration;

    [Key("REDK", IsIdle = true)]
    public int ReminderEndDuration;

    [Key("PEDK", IsIdle = true)]
    public int PurchaseEndDuration;

    [Key("APK", Keep = true, IsIdle = true)]
    public RewardPoolEntry AlternateaPerk = new();

    /// <summary>The pools of one cycle.</summary>
    public sealed class RewardCycleEntry : Record
    {
        [Key("RCE", IsIdle = true)]
        public List<RewardPoolEntries> rewardPoolEntries = [];

        [Key("RCI", IsIdle = true)]
        public int rewardCycleIndex;
    }

    /// <summary>One pool to draw from.</summary>
    public sealed class RewardPoolEntries : Record
    {
        [Key("RPE", IsIdle = true)]
        public List<RewardPoolEntry> rewardPoolEntry = [];
    }

    /// <summary>Some potions of a kind.</summary>
    public sealed class RewardPoolEntry : Record
    {
        [Key("RA", Keep = true, IsIdle = true)]
        public int rewardAmount;

        [Key("RT")]
        public EPotiontype rewardType;
    }
}
