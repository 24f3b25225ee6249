using System.Globalization;
using System.Text.RegularExpressions;

namespace Zephyrine;

/// <summary>A version of up to four numbers: of the game, its content, the operating system or the engine.</summary>
public sealed partial record ApplicationVersionInfo(int Major, int Minor = 0, int Patch = 0, int Build = 0)
    : IComparable<ApplicationVersionInfo>
{
    const int MostNumbers = 4;

    /// <summary>The version of a text such as "1.2.3" or "2.10.1-beta", or null when it holds none.</summary>
    public static ApplicationVersionInfo? FromString(string? text) => text is not null && Plain().IsMatch(text) ? FromNumbers(text) : null;

    /// <summary>The two bounds of a text such as "1.0:2.0"; a bound that is no version is open.</summary>
    public static (ApplicationVersionInfo? Min, ApplicationVersionInfo? Max) RangeFromOldRangeString(string? text) =>
        text?.Split(':') is [var min, var max] ? (FromString(min), FromString(max)) : (null, null);

    public int CompareTo(ApplicationVersionInfo? other) =>
        other is null ? 1 : (Major, Minor, Patch, Build).CompareTo((other.Major, other.Minor, other.Patch, other.Build));

    public bool GreaterThan(ApplicationVersionInfo? other) => CompareTo(other) > 0;

    public bool LessThan(ApplicationVersionInfo? other) => CompareTo(other) < 0;

    public bool GreaterThanOrEqualTo(ApplicationVersionInfo? other) => CompareTo(other) >= 0;

    public bool LessThanOrEqualTo(ApplicationVersionInfo? other) => CompareTo(other) <= 0;

    /// <summary>Both bounds belong to the range, a missing one is open, and a reversed range holds nothing.</summary>
    public bool IsInRange(ApplicationVersionInfo? min, ApplicationVersionInfo? max) =>
        (min is null || GreaterThanOrEqualTo(min)) && (max is null || LessThanOrEqualTo(max));

    public override string ToString() => $"{Major}.{Minor}.{Patch}.{Build}";

    /// <summary>The version as players know it.</summary>
    public string ToMajorMinorPatchString() => $"{Major}.{Minor}.{Patch}";

    /// <summary>The version of up to four numbers; more are not looked at.</summary>
    public static ApplicationVersionInfo? FromVersionValues(IReadOnlyList<int>? values) =>
        AreValidVersionValues(values) ? new(values![0], At(values, 1), At(values, 2), At(values, 3)) : null;

    /// <summary>No number is negative, and one is more than 0.</summary>
    public static bool AreValidVersionValues(IReadOnlyList<int>? values) =>
        values is not null && values.All(static number => number >= 0) && values.Any(static number => number > 0);

    /// <summary>The numbers of a text such as "2.10.1-beta", at most four; null when one of them is none.</summary>
    public static int[]? GetVersionIntegerValues(string text)
    {
        foreach (char mark in "-_+")
            if (text.IndexOf(mark) is >= 0 and var at)
            {
                text = text[..at];
                break;
            }
        var parts = text.Split('.');
        var numbers = new int[Math.Min(parts.Length, MostNumbers)];
        for (int i = 0; i < numbers.Length; i++)
            // A last part such as "3f1" counts as 0.
            if (!int.TryParse(parts[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out numbers[i]) && i < numbers.Length - 1)
                return null;
        return numbers;
    }

    internal static ApplicationVersionInfo? FromNumbers(string text) => FromVersionValues(GetVersionIntegerValues(text));

    static int At(IReadOnlyList<int> values, int place) => place < values.Count ? values[place] : 0;

    [GeneratedRegex(@"^\d[\da-zA-Z\.\-_]*(?<!\.)$")]
    private static partial Regex Plain();
}
