using System.Globalization;
using Zephyrine;

namespace ZP1_KorvexUtilities;

// The classic game has a utility library of its own. Where it answers like the newer one, that is called; the rest stands here.

public static class DictionaryHelper
{
    /// <summary>The fallback is for a missing key only; a value that is no number gives 0.</summary>
    public static double ReadDouble(Dict dict, string key, double fallback = 0) =>
        dict.TryGetValue(key, out object? value) ? JSONTools.ReadDouble(value) : fallback;
}

public static class JSONTools
{
    public static double ReadDouble(object? value) =>
        value switch
        {
            long whole => whole,
            double number => number,
            string text when double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double read) => read,
            _ => 0,
        };
}

public static class KorvexDateTimeHelper
{
    /// <summary>How long something still takes.</summary>
    /// <param name="dayStyle">Stands behind the days.</param>
    public static string getCountDownString(TimeSpan left, string dayStyle) =>
        left.TotalDays >= 2 ? $"{left.Days} days {dayStyle}"
        : left.TotalHours >= 1 ? $"{(int)left.TotalHours}h {left.Minutes}m {left.Seconds}s"
        : left.TotalMinutes >= 1 ? $"{left.Minutes}m {left.Seconds}s"
        : $"{left.Seconds}s";

    public static string GetCustomizedCountDownString(TimeSpan left, string before, string after, string dayStyle) =>
        before + getCountDownString(left, dayStyle) + after;
}

public static class ZP1_KorvexFileSystem
{
    /// <summary>The folder of the copy is made first, also when there is nothing to copy.</summary>
    public static KorvexFileSystem.Status CopyFile(string destination, string source) =>
        KorvexFileSystem.CreateDirectoryForFile(destination) is not KorvexFileSystem.Status.Ok and var failure
            ? failure
            : KorvexFileSystem.CopyFile(destination, source);
}
