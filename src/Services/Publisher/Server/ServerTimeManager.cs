namespace Zephyrine;

/// <summary>
/// The server's time. Once the server has told it, changing the device's clock has no effect; until then the device's clock is used. The
/// game counts on from there by its own clock, which stands still while the device sleeps or the game is in the background: then the server
/// is asked again.
/// </summary>
public sealed class ServerTimeManager
{
    const string LogChannel = "ServerTimeManager",
        KEY_GET_SYSTEM_TIME = "/game/getsystemtime";

    /// <summary>The year 9000: later times could leave the calendar when days are added.</summary>
    const long LatestTime = 221845392000;
    const long const_EightHourSeconds = 28800,
        const_OneDaySeconds = 86400;

    static readonly PerGame<ServerTimeManager> _instance = new(() => new());

    /// <summary>
    /// Seconds by which the device's clock may differ from the game's before the server is asked again, and seconds between two such
    /// requests.
    /// </summary>
    const double Slack = 60;

    /// <summary>The start of the game in seconds since 1970, by the server's clock and by the device's.</summary>
    double? _start;
    double _deviceStart,
        _asked;
    string _area = "";
    Action? _loaded,
        _checked;

    /// <summary>The server has told the time.</summary>
    public static event Action OnServerTimeLoad
    {
        add => _instance.Value._loaded += value;
        remove => _instance.Value._loaded -= value;
    }

    /// <summary>The server has answered, whether or not its time was accepted.</summary>
    public static event Action ServerTimeCheckEvent
    {
        add => _instance.Value._checked += value;
        remove => _instance.Value._checked -= value;
    }

    public static bool Syned => _instance.Value._start is not null;

    static double DeviceStart => KorvexDateTimeHelper.GetUnixTime() - Time.RealNow;

    /// <summary>Whole seconds since 1970.</summary>
    public static long CurrentTimeStamp
    {
        get
        {
            var clock = _instance.Value;
            if (clock._start is not { } start)
                return KorvexDateTimeHelper.GetUnixTime();
            if (Math.Abs(DeviceStart - clock._deviceStart) > Slack && Time.RealNow > clock._asked + Slack)
                ReadServerTime();
            return (long)(start + Time.RealNow);
        }
    }

    /// <summary>The same as a date of this device.</summary>
    public static DateTime RealServerTime => Epoch.LocalDate(CurrentTimeStamp);

    /// <summary>The number of a day. Days begin at midnight in China, wherever the player is.</summary>
    public static int DayOf(long time) => (int)((time + const_EightHourSeconds) / const_OneDaySeconds);

    public static int Today => DayOf(CurrentTimeStamp);

    /// <summary>The first second of a day.</summary>
    public static long StartOf(int day) => day * const_OneDaySeconds - const_EightHourSeconds;

    /// <summary>The player's region, as the server sees it.</summary>
    public static string AreaName
    {
        get => _instance.Value._area;
        private set => _instance.Value._area = value;
    }

    public static void ReadServerTime()
    {
        if (!NetRequest.HasServer)
            return;
        _instance.Value._asked = Time.RealNow;
        NetRequest.Call(KEY_GET_SYSTEM_TIME, [], data =>
        {
            string time = Stored.TextOf(data.GetValueOrDefault("curtime") ?? "");
            string seal = RecordManager.getCheckSum(time + RecordManager.Number);
            // A signed answer needs no check value.
            if (!PlatformGameSettings.PublisherStrict && data.GetValueOrDefault("checksum") as string != seal)
                KorvexLog.Warn(LogChannel, "the time of the server does not pass its check, and is left alone");
            else if (long.TryParse(time, out long now) && now is > 0 and < LatestTime)
            {
                (_instance.Value._start, _instance.Value._deviceStart) = (now - Time.RealNow, DeviceStart);
                GameProfile.LocalServerTime = RealServerTime;
                AreaName = Stored.TextOf(data.GetValueOrDefault("area") ?? "");
                KorvexLog.Log(LogChannel, "the server says {0} in {1}", time, AreaName);
                _instance.Value._loaded?.Invoke();
            }
            _instance.Value._checked?.Invoke();
        });
    }
}
