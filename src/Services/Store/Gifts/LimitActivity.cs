namespace Zephyrine;

/// <summary>A pack in a limited sale, in which one follows the other.</summary>
public sealed class LimitGiftData
{
    public string ProductID = "";

    /// <summary>The place in the order.</summary>
    public int Index;

    /// <summary>Seconds for which the pack is sold.</summary>
    public long LimitTime;

    /// <summary>When its sale ended, in seconds since 1970; 0 before that.</summary>
    public long EndTime;

    /// <summary>The number of packs that are left.</summary>
    public int OverplusNum;
}

/// <summary>A limited sale of the publisher. Times are seconds since 1970.</summary>
public sealed class LimitActivity
{
    /// <summary>The last end of any pack's sale, at which the next one begins.</summary>
    static readonly PerGame<long> _lastEnd = new(static () => 0);

    public long StartTime,
        EndTime;
    public List<LimitGiftData> GiftDatas = [];

    public bool IsAvailable => EndTime > StartTime;

    long EndOf(LimitGiftData gift) => Math.Max(_lastEnd.Value, StartTime) + gift.LimitTime;

    internal static TimeSpan LeftUntil(long end) => TimeSpan.FromSeconds(Math.Max(0, end - ServerTimeManager.CurrentTimeStamp));

    /// <summary>The packs that can be bought now; if there are none, the first ones of the order.</summary>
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
