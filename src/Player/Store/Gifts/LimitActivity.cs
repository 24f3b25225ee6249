namespace Zephyrine;

/// <summary>A pack that an activity sells: one follows the other.</summary>
public sealed class LimitGiftData
{
    public string ProductID = "";

    /// <summary>Its place in the row.</summary>
    public int Index;

    /// <summary>Seconds that it stays.</summary>
    public long LimitTime;

    /// <summary>When it left, in seconds since 1970; 0 while it has not.</summary>
    public long EndTime;

    /// <summary>How many are left.</summary>
    public int OverplusNum;
}

/// <summary>Packs that the publisher sells within some days. Times are seconds since 1970.</summary>
public sealed class LimitActivity
{
    /// <summary>When the last pack of any activity left: the next one begins there.</summary>
    static readonly PerGame<long> _lastEnd = new(static () => 0);

    public long StartTime,
        EndTime;
    public List<LimitGiftData> GiftDatas = [];

    public bool IsAvailable => EndTime > StartTime;

    long EndOf(LimitGiftData gift) => Math.Max(_lastEnd.Value, StartTime) + gift.LimitTime;

    internal static TimeSpan LeftUntil(long end) => TimeSpan.FromSeconds(Math.Max(0, end - ServerTimeManager.CurrentTimeStamp));

    /// <summary>Those that can be bought now; when there is none, the first ones of the row as they are.</summary>
    public List<LimitGiftData> updateActiveGifts()
    {
        List<LimitGiftData> row = [.. GiftDatas.OrderBy(static gift => gift.Index)],
            active = [];
        foreach (var gift in row)
        {
            if (gift.EndTime > 0)
                _lastEnd.Value = Math.Max(_lastEnd.Value, gift.EndTime);
            else if (gift.OverplusNum > 0 && EndOf(gift) > ServerTimeManager.CurrentTimeStamp)
                active.Add(gift);
            if (active.Count == LimitActivityData.MaxActiveCount)
                break;
        }
        return active.Count > 0 ? active : [.. row.Take(LimitActivityData.MaxActiveCount)];
    }

    public IEnumerable<(string Product, TimeSpan Left)> GetActiveGifts() =>
        updateActiveGifts().Select(gift => (gift.ProductID, LeftUntil(EndOf(gift))));
}
