namespace Zephyrine;

/// <summary>Which dates count as set, and how long a countdown says that something still takes.</summary>
public static class KorvexDateTimeHelper
{
    /// <summary>Stands for "no date".</summary>
    public static readonly DateTime KorvexMinDateTime = Epoch.Start.AddYears(-1);

    public static bool IsDateTimeValid(DateTime date) => date > Epoch.Start;

    /// <summary>The date of a number that holds ticks and kind, as older saves kept them; the first day for any other number.</summary>
    public static DateTime Unpack(long packed)
    {
        try
        {
            return DateTime.FromBinary(packed);
        }
        catch (ArgumentException)
        {
            return default;
        }
    }

    /// <summary>Whole seconds since 1970.</summary>
    public static long GetUnixTime() => (Time.UtcNow - Epoch.Start).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>A countdown with some words before and behind it.</summary>
    public static string GetCustomizedCountDownString(TimeSpan left, string before, string behind = "", string dayStyle = "") =>
        before + GetCountDownString(left, dayStyle) + behind;

    /// <param name="dayStyle">Stands behind a number of days only.</param>
    public static string GetCountDownString(TimeSpan left, string dayStyle = "") =>
        left switch
        {
            { TotalDays: >= 2 } => $"{left.Days} 日{dayStyle}",
            { TotalHours: >= 1 } => $"{(int)left.TotalHours}时{left.Minutes}分",
            { TotalMinutes: >= 1 } => $"{left.Minutes}分{left.Seconds}秒",
            _ => $"{left.Seconds}秒",
        };
}
