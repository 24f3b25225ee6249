namespace Zephyrine;

/// <summary>A sign-in calendar: how long it is open, and what each day brings.</summary>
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

    /// <summary>Begins anew on the day after the last one.</summary>
    [Key("repeats")]
    public bool Repeats;

    public override bool FromDict(Dict dict)
    {
        bool isComplete = base.FromDict(dict);
        // Servers number their calendars, or give them names.
        SortId = Stored.TextOf(dict.GetValueOrDefault("sortId"));
        return isComplete;
    }

    public bool IsInActivity =>
        SortId.Length > 0 && StartTime <= ServerTimeManager.CurrentTimeStamp && ServerTimeManager.CurrentTimeStamp <= EndTime;
}

/// <summary>What one day of the calendar brings.</summary>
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

    /// <summary>Null on a day for which this game has nothing to give.</summary>
    public RewardData? Reward => Goods.Read(CostType, Num, ItemID);
}

/// <summary>How far a player has come in it.</summary>
public sealed class SevenSignProgress : Record
{
    [Key("signedDayCount", Merge = Merge.Max)]
    public int SignedDayCount;

    /// <summary>When the last day was signed, in seconds since 1970; 0 for never.</summary>
    [Key("tickSignedDay", Merge = Merge.Max)]
    public long TickSignedTS;

    [Key("actId")]
    public string ActId = "";

    /// <summary>How often he has been through a calendar that begins anew.</summary>
    [Key("round")]
    public int Round;

    /// <summary>The days of one round mean nothing in another one: the later round counts whole, and of two calendars that which was signed last.</summary>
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
