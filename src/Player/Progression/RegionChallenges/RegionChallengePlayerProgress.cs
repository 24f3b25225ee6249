namespace Zephyrine;

/// <summary>The player's progress in one region challenge.</summary>
public sealed class RegionChallengePlayerProgress : Record
{
    [Flags]
    public enum Flags
    {
        None = 0,
        Viewed = 1 << 1,
        IntroSeen = 1 << 2,
        Participated = 1 << 3,
        TierFallAlert = 1 << 4,
        Rewarded = 1 << 5,
        ForceRemove = 1 << 6,
    }

    const string PaidTiersKey = "RCPT";
    const Flags Merging = Flags.Viewed | Flags.IntroSeen | Flags.TierFallAlert | Flags.Rewarded;

    [Key("RCID", Always = true)]
    public long RegionChallengeId = -1;

    [Key("RCED", Always = true, Date = DateForm.LocalSeconds)]
    public DateTime RegionChallengeEndDate;

    [Key("RCESV", Always = true, Merge = Merge.Max)]
    public int EarnedStatValue;

    /// <summary>
    /// The player's multiplier when he first saw the challenge, with which its goals have grown for him. 0 in older saves, whose goals did
    /// not grow.
    /// </summary>
    [Key("RCSM")]
    public int ScoreMultiplier;

    /// <summary>-1 for none.</summary>
    [Key("RCLTC", Always = true, Merge = Merge.Max)]
    public int LastTierCompleted = -1;

    [Key("RCTC", Always = true, Default = -1, Merge = Merge.Max)]
    public int TotalCoins;

    [Key("RCTG", Always = true, Default = -1, Merge = Merge.Max)]
    public int TotalGems;

    [Key("RCTS", Always = true, Default = -1, Merge = Merge.Max)]
    public int TotalScore;

    [Key("RCTM", Always = true, Default = -1, Merge = Merge.Max)]
    public float TotalMeters;

    [Key("RCTR", Always = true, Default = -1, Merge = Merge.Max)]
    public int TotalRuns;

    /// <summary>Tiers that were paid after runs. If a goal later rises above the player's value, its tier is not paid again.</summary>
    [Key(PaidTiersKey, Always = true, Merge = Merge.Max)]
    public int PaidTiers;

    /// <summary>
    /// For each paid tier, which reward of its set was given; the last entry belongs to the last tier. Older saves lack some.
    /// </summary>
    [Key("RCPR")]
    public List<int> PaidRewards = [];

    /// <summary>
    /// When the player may be invited again; after his first run for the challenge, the time of his last run or reminder.
    /// </summary>
    [Key("NT", Always = true, Date = DateForm.LocalSeconds)]
    public DateTime NagTime;

    [Key("F", Always = true)]
    public int Marks;

    [Key("SR", Always = true)]
    public KorvexSystemRequirements SystemRequirements = new();

    public bool Has(Flags flag) => ((Flags)Marks & flag) != 0;

    /// <summary>Whether the player has run for the challenge. Merged saves bring the runs of another device, but not its mark.</summary>
    public bool HasTakenPart => Has(Flags.Participated) || TotalRuns > 0;

    public void Set(Flags flag, bool on) => Marks = (int)(on ? (Flags)Marks | flag : (Flags)Marks & ~flag);

    /// <summary>Sets the tier. If it has fallen, the player is told, unless he reaches the old one before.</summary>
    public void SetTier(int tier)
    {
        if (tier != LastTierCompleted)
            Set(Flags.TierFallAlert, tier < LastTierCompleted);
        LastTierCompleted = tier;
    }

    /// <summary>Which reward of its set was given for a tier; null when it was not paid yet.</summary>
    public int? GetPaidReward(int tier) =>
        tier < PaidTiers && PaidTiers - tier <= PaidRewards.Count ? PaidRewards[^(PaidTiers - tier)] : null;

    public override bool FromDict(Dict dict)
    {
        bool isWhole = base.FromDict(dict);
        // The earlier edition paid each tier after its run, but did not count them.
        if (!dict.ContainsKey(PaidTiersKey))
            PaidTiers = LastTierCompleted + 1;
        return isWhole;
    }

    public override void MergeWith(Record other)
    {
        var theirs = (RegionChallengePlayerProgress)other;
        if (theirs.PaidTiers > PaidTiers)
            PaidRewards = [.. theirs.PaidRewards];
        base.MergeWith(other);
        Marks |= theirs.Marks & (int)Merging;
        if (SystemRequirements.MinAppVersion is not { } mine || !mine.GreaterThan(theirs.SystemRequirements.MinAppVersion))
            SystemRequirements = theirs.SystemRequirements;
    }
}
