namespace Zephyrine;

/// <summary>
/// Packs that are sold only for some days: a few at a time, of which one is replaced every other day. A limited sale of the publisher has
/// its own packs and times.
/// </summary>
public static class LimitActivityData
{
    internal const int MaxActiveCount = 3;
    const int DaysEach = 2;

    static readonly PerGame<LimitActivity?> _activity = new();

    /// <summary>The publisher's sale; null while the calendar chooses the packs.</summary>
    public static LimitActivity? Activity
    {
        get => _activity.Value;
        set => _activity.Value = value;
    }

    /// <summary>Counted without regard to months, so that each pack is sold for the time that it shows.</summary>
    static int Turn => (Time.Today - DateTime.MinValue).Days / DaysEach;

    /// <summary>Today's packs that the player has not bought, with the time for which each is still sold.</summary>
    public static IEnumerable<(StoreItemInfo Item, TimeSpan Left)> GetActiveGifts() =>
        from pack in Activity is { IsAvailable: true } activity ? activity.GetActiveGifts() : OfCalendar()
        where GiftSystem.isAvailableGift(pack.Product)
        select (ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(pack.Product)!, pack.Left);

    static IEnumerable<(string Product, TimeSpan Left)> OfCalendar() =>
        from place in Enumerable.Range(0, MaxActiveCount)
        let end = DateTime.MinValue.AddDays((Turn + place + 1) * DaysEach)
        select (ConfigLimitGift.All[(Turn + place) % ConfigLimitGift.All.Length].ProductId, end - Time.LocalNow);
}
