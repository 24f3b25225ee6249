namespace Zephyrine;

/// <summary>
/// Packs that are sold for a short while: a few at a time, one of which makes room for the next every other day. An activity of the
/// publisher has packs and times of its own.
/// </summary>
public static class LimitActivityData
{
    internal const int MaxActiveCount = 3;
    const int DaysEach = 2;

    static readonly PerGame<LimitActivity?> _activity = new();

    /// <summary>Null while the calendar chooses.</summary>
    public static LimitActivity? Activity
    {
        get => _activity.Value;
        set => _activity.Value = value;
    }

    /// <summary>They go on over the months, so that each pack stays as long as it says.</summary>
    static int Turn => (Time.Today - DateTime.MinValue).Days / DaysEach;

    /// <summary>Those on sale today that the player has not bought, and how long each stays.</summary>
    public static IEnumerable<(StoreItemInfo Item, TimeSpan Left)> GetActiveGifts() =>
        from pack in Activity is { IsAvailable: true } activity ? activity.GetActiveGifts() : OfCalendar()
        where GiftSystem.isAvailableGift(pack.Product)
        select (ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(pack.Product)!, pack.Left);

    static IEnumerable<(string Product, TimeSpan Left)> OfCalendar() =>
        from place in Enumerable.Range(0, MaxActiveCount)
        let end = DateTime.MinValue.AddDays((Turn + place + 1) * DaysEach)
        select (ConfigLimitGift.All[(Turn + place) % ConfigLimitGift.All.Length].ProductId, end - Time.LocalNow);
}
