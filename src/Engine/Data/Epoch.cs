using System.Globalization;

namespace Engine;

/// <summary>Dates as seconds since the start of 1970, in the three forms that stored texts use.</summary>
public static class Epoch
{
    public static readonly DateTime Start = DateTime.UnixEpoch;

    /// <summary>The true moment; a date of no kind counts as local time.</summary>
    public static double Seconds(DateTime date) => ClockSeconds(date.ToUniversalTime());

    /// <summary>What the clock showed, whatever the time zone.</summary>
    public static double ClockSeconds(DateTime date) => (date.Ticks - Start.Ticks) / (double)TimeSpan.TicksPerSecond;

    /// <summary>The date of that moment in UTC, to the millisecond; seconds beyond the calendar give its first or last day.</summary>
    public static DateTime Date(double seconds)
    {
        double milliseconds = Math.Round(seconds * 1000, MidpointRounding.AwayFromZero);
        if (!(milliseconds > (DateTime.MinValue - Start).TotalMilliseconds))
            return DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);
        if (milliseconds >= (DateTime.MaxValue - Start).TotalMilliseconds)
            return DateTime.SpecifyKind(DateTime.MaxValue, DateTimeKind.Utc);
        return Start.AddTicks((long)milliseconds * TimeSpan.TicksPerMillisecond);
    }

    /// <summary>The date of that moment in local time. The first dates of the calendar and of 1970 mean "never" and are not moved.</summary>
    public static DateTime LocalDate(double seconds)
    {
        var date = Date(seconds);
        return date == DateTime.MinValue || date == Start ? date : date.ToLocalTime();
    }

    /// <summary>Seconds and the letter of the kind: "U" for UTC, "L" for local, "X" for a date of no kind, taken as local.</summary>
    public static string Kinded(DateTime date, DateTimeKind kind)
    {
        if (kind == DateTimeKind.Unspecified)
            kind = date.Kind;
        if (kind == DateTimeKind.Unspecified)
            Log.Warn("Date Kind not specified assuming local");
        return kind == DateTimeKind.Utc
            ? Json.Text(ClockSeconds(date)) + ",U"
            : Json.Text(Seconds(date)) + (kind == DateTimeKind.Local ? ",L" : ",X");
    }

    /// <summary>Reads what <see cref="Kinded"/> wrote; null for any other text and for moments before 1970.</summary>
    public static DateTime? Date(string? kinded)
    {
        if (kinded?.Split(',') is not [var number, [var letter, ..]])
            return null;
        if (!double.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out double seconds) || !(seconds >= 0))
            return null;
        return letter switch
        {
            'U' => Date(seconds),
            'L' or 'X' => LocalDate(seconds),
            _ => null,
        };
    }
}
