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
