namespace Zephyrine;

/// <summary>Offers that come anew each day: for some time from the first look on, and not on a day on which one was bought.</summary>
public static class SpecialMailControl
{
    const string ReadTimeKey = "emRT",
        BoughtKey = "BuyMailSpecial";

    static Settings Settings => World.Current.Settings;

    public static bool CanBuyGiftToday => Settings.Int(BoughtKey + RecordManager.Instance.UserId) != ServerTimeManager.Today;

    public static void BuyGiftMailToday() => Settings.Set(BoughtKey + RecordManager.Instance.UserId, ServerTimeManager.Today);

    /// <summary>When the player could first see a letter today, in seconds since 1970: now, if nobody has asked before.</summary>
    public static long FirstLook(int mail)
    {
        string key = ReadTimeKey + mail + RecordManager.Instance.UserId;
        if (long.TryParse(Settings.Text(key), out long first) && ServerTimeManager.DayOf(first) == ServerTimeManager.Today)
            return first;
        Settings.Set(key, $"{ServerTimeManager.CurrentTimeStamp}");
        return ServerTimeManager.CurrentTimeStamp;
    }
}
