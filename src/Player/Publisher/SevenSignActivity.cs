namespace Zephyrine;

/// <summary>A sign-in calendar: how long it is open, and the reward of each day.</summary>
public sealed class SevenSignActivity : Record
{
    [Key("sortId")]
    public string SortId = "";

    /// <summary>Seconds since 1970.</summary>
    [Key("startTime")]
    public long StartTime;

    [Key("endTime")]
    public long EndTime;

    [Key("title")]
    public string HolidayTitle = "";

    [Key("content")]
    public string HolidayContent = "";

    [Key("holidayLoginAwardsInfo")]
    public List<SevenSignAward> Awards = [];

    /// <summary>Whether it starts again after the last day.</summary>
    [Key("repeats")]
    public bool Repeats;

    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(dict);
        // The id may be a number or a name.
        SortId = Stored.TextOf(dict.GetValueOrDefault("sortId"));
        return isComplete;
    }

    public bool IsInActivity =>
        SortId.Length > 0 && StartTime <= ServerTimeManager.CurrentTimeStamp && ServerTimeManager.CurrentTimeStamp <= EndTime;
}

/// <summary>The reward of one day of the calendar.</summary>
public sealed class SevenSignAward : Record
{
    /// <summary>A name or a number.</summary>
    [Key("rewardtype")]
    public object? CostType;

    [Key("rewardNum")]
    public int Num;

    [Key("numbers")]
    public int ItemID;

    /// <summary>From 0.</summary>
    [Key("dayNo", Always = true)]
    public int Day;

    public NVX_CostType Kind => Goods.KindOf(Stored.TextOf(CostType));

    /// <summary>Null on a day with goods that this game does not have.</summary>
    public RewardData? Reward => Goods.Read(CostType, Num, ItemID);
}

/// <summary>The player's progress in the calendar.</summary>
public sealed class SevenSignProgress : Record
{
    [Key("signedDayCount", Merge = Merge.Max)]
    public int SignedDayCount;

    /// <summary>When the last day was signed, in seconds since 1970; 0 for never.</summary>
    [Key("tickSignedDay", Merge = Merge.Max)]
    public long TickSignedTS;

    [Key("actId")]
    public string ActId = "";

    /// <summary>How many times the player has completed a calendar that starts again.</summary>
    [Key("round")]
    public int Round;

    /// <summary>
    /// Days of different rounds cannot be combined: the later round counts or, for two calendars, the one that was signed last.
    /// </summary>
    public override void MergeWith(Record other)
    {
        var theirs = (SevenSignProgress)other;
        bool isSame = theirs.ActId == ActId;
        if (isSame && theirs.Round == Round)
            base.MergeWith(other);
        else if (isSame ? theirs.Round > Round : theirs.TickSignedTS > TickSignedTS)
            (SignedDayCount, TickSignedTS, ActId, Round) = (theirs.SignedDayCount, theirs.TickSignedTS, theirs.ActId, theirs.Round);
    }
}
