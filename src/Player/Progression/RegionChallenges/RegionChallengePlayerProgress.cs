namespace Zephyrine;

/// <summary>What the player has done in one region challenge.</summary>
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

    /// <summary>The player's multiplier when he first met the challenge: its goals stay as they were for him. 0 in older saves, whose goals did not grow.</summary>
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

    /// <summary>How many tiers were paid after single runs. Goals may rise above a value that had reached them, and are not paid twice.</summary>
    [Key(PaidTiersKey, Always = true, Merge = Merge.Max)]
    public int PaidTiers;

    /// <summary>Which reward of its set each of them was, the last one paid at the end; older saves do not tell of all.</summary>
    [Key("RCPR")]
    public List<int> PaidRewards = [];

    /// <summary>When the player may be invited again; once he has run for it, when he last did or was last reminded.</summary>
    [Key("NT", Always = true, Date = DateForm.LocalSeconds)]
    public DateTime NagTime;

    [Key("F", Always = true)]
    public int Marks;

    [Key("SR", Always = true)]
    public KorvexSystemRequirements SystemRequirements = new();

    public bool Has(Flags flag) => ((Flags)Marks & flag) != 0;

    /// <summary>He has run for it, here or on another device, whose mark does not come along with its runs.</summary>
    public bool HasTakenPart => Has(Flags.Participated) || TotalRuns > 0;

    public void Set(Flags flag, bool on) => Marks = (int)(on ? (Flags)Marks | flag : (Flags)Marks & ~flag);

    /// <summary>Whoever has fallen behind is to be told, unless he catches up before.</summary>
    public void SetTier(int tier)
    {
        if (tier != LastTierCompleted)
            Set(Flags.TierFallAlert, tier < LastTierCompleted);
        LastTierCompleted = tier;
    }

    /// <summary>The place in its set of the reward that a tier has paid; null when it was not paid yet.</summary>
    public int? GetPaidReward(int tier) =>
        tier < PaidTiers && PaidTiers - tier <= PaidRewards.Count ? PaidRewards[^(PaidTiers - tier)] : null;

    public override bool FromDict(Dict dict)
    {
        bool isWhole = base.FromDict(dict);
        // The earlier edition paid each tier after the run that reached it, and kept no count.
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
