namespace Zephyrine;

/// <summary>A window of time, once or again every day, week, month or year. Both ends belong to it.</summary>
public sealed class KorvexDateRequirements : Record
{
    [Key("T")]
    public DateEventType DateType = DateEventType.OneShot;

    /// <summary>The dates are what the clock shows, in whatever time zone the player is.</summary>
    [Key("L")]
    public bool AreDatesLocal;

    [Key("S")]
    public DateTime StartDate;

    [Key("E")]
    public DateTime EndDate;

    protected override bool DatesAreLocal => AreDatesLocal;

    bool HasStart => KorvexDateTimeHelper.IsDateTimeValid(StartDate);
    bool HasEnd => KorvexDateTimeHelper.IsDateTimeValid(EndDate);

    public bool IsValid(DateTime time)
    {
        if (!KorvexDateTimeHelper.IsDateTimeValid(time))
            return true;
        if (DateType == DateEventType.OneShot)
            return (!HasStart || StartDate <= time) && (!HasEnd || time <= EndDate);
        if (DateType == DateEventType.Daily)
            return (!HasStart || StartDate.TimeOfDay <= time.TimeOfDay) && (!HasEnd || time.TimeOfDay <= EndDate.TimeOfDay);
        time = ToSecond(time);
        var (start, end) = (ToSecond(StartDate), ToSecond(EndDate));
        return DateType switch
        {
            // The same hours on every day from the first weekday to the last.
            DateEventType.Weekly => (!HasStart || time.DayOfWeek >= start.DayOfWeek && time.TimeOfDay >= start.TimeOfDay)
                && (!HasEnd || time.DayOfWeek <= end.DayOfWeek && time.TimeOfDay <= end.TimeOfDay),
            DateEventType.Monthly => HasStart && HasEnd && IsInMonth(time, start, EndDate - StartDate),
            DateEventType.Annually => !HasStart || !HasEnd || IsInYear(time, start, end),
            _ => true,
        };
    }

    /// <summary>The window opens on the start's day of each month, or on the last day of a shorter one.</summary>
    static bool IsInMonth(DateTime time, DateTime start, TimeSpan length)
    {
        int day = Math.Min(start.Day, DateTime.DaysInMonth(time.Year, time.Month));
        var opening = new DateTime(time.Year, time.Month, day) + start.TimeOfDay;
        return opening <= time && time - opening <= length;
    }

    static bool IsInYear(DateTime time, DateTime start, DateTime end)
    {
        if (time.Year < start.Year || time.Year > end.Year)
            return false;
        var (from, now, to) = (InYear(start), InYear(time), InYear(end));
        // From one moment to the same one of a later year is always.
        return from.CompareTo(to) < 0
            ? from.CompareTo(now) <= 0 && now.CompareTo(to) <= 0
            : from.CompareTo(now) <= 0 || now.CompareTo(to) <= 0;

        static (int, int, TimeSpan) InYear(DateTime date) => (date.Month, date.Day, date.TimeOfDay);
    }

    static DateTime ToSecond(DateTime date) => date.AddTicks(-(date.Ticks % TimeSpan.TicksPerSecond));
}
