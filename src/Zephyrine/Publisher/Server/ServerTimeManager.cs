namespace Zephyrine;

/// <summary>The publisher's clock. Once the server has told the time, changing the device's clock moves nothing; until then that one serves.</summary>
public sealed class ServerTimeManager
{
    const string KEY_GET_SYSTEM_TIME = "/game/getsystemtime";
    const long const_EightHourSeconds = 28800, const_OneDaySeconds = 86400;

    static readonly PerGame<ServerTimeManager> _instance = new(() => new());

    /// <summary>Seconds between 1970 and the start of the game.</summary>
    double? _start;

    /// <summary>Whole seconds since 1970.</summary>
    public static long CurrentTimeStamp => _instance.Value._start is { } start ? (long)(start + Time.RealNow) : KorvexDateTimeHelper.GetUnixTime();

    /// <summary>The number of a day. Days change at midnight in China, wherever the player is.</summary>
    public static int DayOf(long time) => (int)((time + const_EightHourSeconds) / const_OneDaySeconds);
    public static int Today => DayOf(CurrentTimeStamp);

    public static void ReadServerTime()
    {
        if (!NetRequest.HasServer) return;
        NetRequest.Call(KEY_GET_SYSTEM_TIME, [], data =>
        {
            if (Stored.Int64(data.GetValueOrDefault("curtime")) is > 0 and var now) _instance.Value._start = now - Time.RealNow;
        });
    }
}
