using System.Globalization;

namespace Zephyrine;

/// <summary>Moments as seconds since 1970, as dates, and as the texts that the publisher's tools know.</summary>
public static class Timetools
{
    const long TicksPerSecond = TimeSpan.TicksPerSecond;
    const int SecondsPerDay = 86400;

    /// <summary>The date of this device.</summary>
    /// <param name="timeStamp">Seconds since 1970; an empty text is their beginning.</param>
    public static DateTime GetNoralTime(string timeStamp) =>
        Epoch.Start.AddTicks(long.Parse(timeStamp + "0000000", CultureInfo.InvariantCulture)).ToLocalTime();

    /// <summary>20240612 for the 12th of June 2024.</summary>
    public static int GetDayByTime(DateTime day) => day.Year * 10000 + day.Month * 100 + day.Day;

    public static string GetNowTimeStamp() => GetTimeStamp(Time.LocalNow);

    public static string GetTimeStamp(DateTime time) => ((long)Epoch.Seconds(time)).ToString(CultureInfo.InvariantCulture);

    /// <summary>The seconds to what a clock shows, whatever its time zone.</summary>
    public static long GetTimeStamp_long(DateTime time) => (long)Epoch.ClockSeconds(time);

    public static long ConverDateTimeToJavaMilliSecond(DateTime time) =>
        (time.ToUniversalTime() - Epoch.Start).Ticks / TimeSpan.TicksPerMillisecond;

    /// <summary>Whether the moment lies ahead.</summary>
    public static bool TimeMaxThanNow(string compareTime) =>
        KorvexDateTimeHelper.GetUnixTime() < int.Parse(compareTime, CultureInfo.InvariantCulture);

    public static string GetNowTimeNormal() => Time.LocalNow.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);

    // Lengths of time

    /// <summary>Whole days, or else hours, minutes and seconds; empty when nothing lies between.</summary>
    public static string convertTime(long startTime, long endTime)
    {
        var left = new TimeSpan(endTime - startTime);
        return left.Ticks < 1 ? ""
            : left.Days >= 1 ? string.Format(Strings.Txt("UI_time_day"), left.Days)
            : $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}";
    }

    public static string convertTime(long ticks, string hourTips, string minutesTips, string secondsTips)
    {
        long seconds = ticks / TicksPerSecond;
        string hours = seconds >= 3600 ? seconds / 3600 + hourTips : "";
        return $"{hours}{seconds / 60 % 60}{minutesTips}{seconds % 60}{secondsTips}";
    }

    public static string ConvertSecondToString(int second) => $"{second / 60}分{second % 60}秒";

    public static string ConvertSecondToMS(int second) => $"{second / 60}m {second % 60}s";

    /// <summary>A day and an hour are 25 hours.</summary>
    public static string convertTimeToDay(long seconds, string hourTips, string minutesTips, string secondsTips) =>
        $"{seconds / 3600:D2}{hourTips}{seconds / 60 % 60:D2}{minutesTips}{seconds % 60:D2}{secondsTips}";

    public static string convertTimeToHour(long seconds, string hourTips, string minutesTips, string secondsTips) =>
        convertTimeToDay(seconds, hourTips, minutesTips, secondsTips);

    public static string convertTimeToDayStr(long seconds, string dayTips, string hourTips) =>
        $"{seconds / SecondsPerDay:D2}{dayTips}{seconds / 3600 % 24:D2}{hourTips}";

    // Dates, from seconds since 1970

    public static string ConvertTimeToYearMouthDay(string seconds) => Write(seconds, "yyyy年M月d日");

    public static string ConvertTimeToMouthDay(string seconds) => Write(seconds, "M月d日");

    public static string ConvertTimeToYearMouthDayDot(string seconds) => Write(seconds, "yyyy.M.d");

    public static string ConvertTimeToMouthDayHourMinSecondsDot(string seconds) => Write(seconds, "M.d  H:m:s");

    public static string ConvertTimeToYearMouthDayToCrossbar(string seconds) => Write(seconds, "yyyy-M-d");

    public static string ConvertTimeToYearMouthDayHMSDot(string seconds) => Write(seconds, "yyyy.MM.dd  HH:mm:ss");

    static string Write(string seconds, string form) => GetNoralTime(seconds).ToString(form, CultureInfo.InvariantCulture);
}
