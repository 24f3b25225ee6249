namespace Zephyrine;

/// <summary>
/// Daily offers: each is open for some time after the player could first see it, and disappears for the day when he buys one.
/// </summary>
public static class SpecialMailControl
{
    const string ReadTimeKey = "emRT",
        BoughtKey = "BuyMailSpecial";

    static Settings Settings => World.Current.Settings;

    public static bool CanBuyGiftToday => Settings.Int(BoughtKey + RecordManager.Instance.UserId) != ServerTimeManager.Today;

    public static void BuyGiftMailToday() => Settings.Set(BoughtKey + RecordManager.Instance.UserId, ServerTimeManager.Today);

    /// <summary>When the player could first see a letter today, in seconds since 1970. The first call of the day sets it to now.</summary>
    public static long FirstLook(int mail)
    {
        string key = ReadTimeKey + mail + RecordManager.Instance.UserId;
        if (long.TryParse(Settings.Text(key), out long first) && ServerTimeManager.DayOf(first) == ServerTimeManager.Today)
            return first;
        Settings.Set(key, $"{ServerTimeManager.CurrentTimeStamp}");
        return ServerTimeManager.CurrentTimeStamp;
    }
}
