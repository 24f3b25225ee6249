namespace Zephyrine;

/// <summary>One reward: what it gives, how much of it, and how it is shown.</summary>
public sealed class RewardData : Record
{
    public const int InvalidSubValue = -1;

    /// <summary>Why money comes or goes, as the books number it.</summary>
    public enum Reason
    {
        Default,
        Chest,
        Reward,
        Pickup,
        Level,
        Objective,
        Free,
        Challenge,
        CollectableCategoryComplete,
        Mission,
        GlobalChallenge,
        NewChallenge,
        DuplicateItem,
        OfferWall,
        DCMStore,
        WeeklyFeatured,
        upgradePowerUP,
        HeadStart,
        MegaHeadStart,
        ActivateConsumable,
        PurchasingPotion,
        AddScrollsDailyCollectables,
        PurchasedRegion,
        PurchaseProduct,
        SkippingChallenge,
        PowerupBuff,
    }

    [Key("T")]
    public RewardType Type = RewardType.Unknown;

    /// <summary>An amount, or the number of the thing.</summary>
    [Key("V")]
    public int Value;

    [Key("SV")]
    public int SubValue = InvalidSubValue;

    /// <summary>Given instead when the player has the thing, first one first.</summary>
    [Key("F")]
    public List<int> FallbackIds = [];

    [Key("I")]
    public string IconSpriteName = "";

    [Key("CID")]
    public string ChestID = "";

    [Key("RPT")]
    public string RewardPeekTitle = "";

    [Key("RPS")]
    public string RewardPeekSummary = "";

    [Key("WTURL")]
    public string WebTextureURL = "";

    [Key("SWT", IsIdle = true)]
    public bool ShippedWebTexture;

    /// <summary>What for it is given; shown and reported.</summary>
    public Reason AwardedFor = Reason.Reward;

    /// <summary>Told to the player once he has the reward.</summary>
    public string Title = "",
        Note = "",
        SubNote = "";

    /// <summary>How many like things it stands for where rewards are shown together.</summary>
    public int Quantity;

    /// <summary>What the player had already, and gets this for instead.</summary>
    public RewardType ExtraDataType = RewardType.None;
    public int ExtraData;

    /// <summary>
    /// Whether it is an amount below 1: it would give nothing or, with a minus sign, take something away. The numbers of things may be 0.
    /// </summary>
    public bool GivesNothing =>
        Value < 1
        && Type
            is RewardType.Coins
                or RewardType.Gems
                or RewardType.Scroll
                or RewardType.MissionKey
                or RewardType.ChallengeStar
                or RewardType.TokenCharacter
                or RewardType.TokenRegion
                or RewardType.TokenCharacterRandom
                or RewardType.TokenRegionRandom
                or RewardType.Potion
                or RewardType.ClassicItem
                or RewardType.ClassicVIP;

    /// <summary>What a reward becomes that cannot be given.</summary>
    public static RewardData CreateDefaultCoins() =>
        new()
        {
            Type = RewardType.Coins,
            Value = 100,
            IconSpriteName = "store_coins_small",
            AwardedFor = Reason.Free,
            Title = "金币!",
        };

    /// <summary>Granting fills in texts and amounts: it works on copies, and what was configured stays.</summary>
    public RewardData Copy()
    {
        var copy = (RewardData)MemberwiseClone();
        copy.FallbackIds = [.. FallbackIds];
        return copy;
    }

    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        FallbackIds.RemoveAll(id => id <= 0);
        return true;
    }
}
