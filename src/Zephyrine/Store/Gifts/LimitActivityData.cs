namespace Zephyrine;

/// <summary>Packs that are sold for a short while: a few at a time, one of which makes room for the next every other day, each month anew.</summary>
public static class LimitActivityData
{
    const int MaxActiveCount = 3,
        DaysEach = 2;

    static DateTime Month => Time.Today.AddDays(1 - Time.Today.Day);
    static int Turn => (Time.Today.Day - 1) / DaysEach;

    /// <summary>Until the first of them leaves.</summary>
    public static DateTime EndOfTurn =>
        Month.AddDays((Turn + 1) * DaysEach) is var end && end < Month.AddMonths(1) ? end : Month.AddMonths(1);

    /// <summary>Those on sale today that the player has not bought, and how long each stays.</summary>
    public static IEnumerable<(StoreItemInfo Item, TimeSpan Left)> GetActiveGifts()
    {
        for (int i = 0; i < MaxActiveCount; i++)
        {
            string product = ConfigLimitGift.All[(Turn + i) % ConfigLimitGift.All.Length].ProductId;
            if (GiftSystem.isAvailableGift(product))
                yield return (
                    ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(product)!,
                    EndOfTurn.AddDays(i * DaysEach) - Time.LocalNow
                );
        }
    }
}
