using Zephyrine;

namespace ZP1_KorvexUtilities;

/// <summary>The classic game's windows of time, once or again every day, week, month or year. Both ends belong to them.</summary>
public sealed class ZP1_KorvexDateRequirements : Record
{
    [Key("T", Always = true)]
    public DateEventType DateType = DateEventType.OneShot;

    /// <summary>The dates are what the clock shows, in whatever time zone the player is.</summary>
    [Key("L", Always = true)]
    public bool AreDatesLocal;

    [Key("S", Always = true)]
    public DateTime StartDate;

    [Key("E", Always = true)]
    public DateTime EndDate;

    protected override bool DatesAreLocal => AreDatesLocal;

    public bool IsValid(DateTime time) =>
        time == default
        || (StartDate == default || Compare(time, StartDate) is >= 0) && (EndDate == default || Compare(time, EndDate) is <= 0);

    /// <summary>Whether a moment comes before an end of the window or after it; null where the month of that end lacks such a day.</summary>
    int? Compare(DateTime time, DateTime end)
    {
        if (DateType == DateEventType.OneShot)
            return time.CompareTo(end);
        if (DateType == DateEventType.Daily)
            return time.TimeOfDay.CompareTo(end.TimeOfDay);
        int month = DateType == DateEventType.Annually ? time.Month : end.Month;
        DateTime? day =
            DateType == DateEventType.Weekly ? end.Date.AddDays(time.DayOfWeek - end.DayOfWeek)
            : time.Day <= DateTime.DaysInMonth(end.Year, month) ? new DateTime(end.Year, month, time.Day)
            : null;
        return day is { } same ? ToSecond(same + time.TimeOfDay).CompareTo(ToSecond(end)) : null;
    }

    static DateTime ToSecond(DateTime date) => new(date.Ticks - date.Ticks % TimeSpan.TicksPerSecond);
}

/// <summary>What the classic game asks of a device: versions of the game, the system and the engine, and memory.</summary>
public sealed class ZP1_KorvexSystemRequirements : IParsableJSONListElement
{
    const int Any = -1;

    public readonly ApplicationVersionInfoRange AppVersionRange = new(""),
        OSVersionRange = new(""),
        KeldaVersionRange = new("");

    /// <summary>Kinds of device are carried along; this platform has only one kind.</summary>
    public List<string> Devices = [],
        OmitDevices = [];

    /// <summary>Megabytes.</summary>
    public int Memory_Min = Any,
        Memory_Max = Any;

    IEnumerable<(string Key, ApplicationVersionInfoRange Range)> Ranges =>
        [("AV", AppVersionRange), ("OV", OSVersionRange), ("UV", KeldaVersionRange)];

    public bool FromDict(Dict dict)
    {
        foreach (var (key, range) in Ranges)
            range.FromString(dict.GetValueOrDefault(key) as string ?? "");
        Devices = Texts("D");
        OmitDevices = Texts("OD");
        Memory_Min = Zephyrine.DictionaryHelper.ReadInt(dict, "MMi", Any);
        Memory_Max = Zephyrine.DictionaryHelper.ReadInt(dict, "MMx", Any);
        return true;

        List<string> Texts(string key) => [.. (dict.GetValueOrDefault(key) as IEnumerable<object?> ?? []).Select(Stored.TextOf)];
    }

    public Dict ToDict()
    {
        Dict dict = [];
        foreach (var (key, range) in Ranges)
            if (range.IsValid())
                dict[key] = range.ToString();
        foreach (var (key, devices) in ((string, List<string>)[])[("D", Devices), ("OD", OmitDevices)])
            if (devices.Count > 0)
                dict[key] = devices;
        foreach (var (key, memory) in ((string, int)[])[("MMi", Memory_Min), ("MMx", Memory_Max)])
            if (memory != Any)
                dict[key] = memory;
        return dict;
    }

    public bool IsValid(ApplicationVersionInfo appVersion) =>
        Holds(AppVersionRange, appVersion)
        && Holds(OSVersionRange, new(KorvexSystemUtilities.GetOSVersionNumber().ToString()))
        && Holds(KeldaVersionRange, new(KorvexSystemUtilities.KeldaVersion.ToString()))
        && KorvexSystemUtilities.GetHardwareMemorySize() is var memory
        && (Memory_Min == Any || memory >= Memory_Min)
        && (Memory_Max == Any || memory <= Memory_Max);

    static bool Holds(ApplicationVersionInfoRange range, ApplicationVersionInfo version) => !range.IsValid() || range.IsInRange(version);
}
