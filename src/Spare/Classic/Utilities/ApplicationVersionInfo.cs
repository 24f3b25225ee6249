/*
 * Parses version texts into four numbers, compares them, and tests whether a version lies between
 * two others. Texts go through SetFromString, which fills the array that the comparisons read;
 * these all rest on Differs, which orders two arrays and tells whether both are complete. A
 * version with a negative number makes every comparison true, and the range class builds on that:
 * an end left empty becomes such a version and so sets no limit. Parsing reports bad input through
 * the log and a fallback value instead of throwing.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Zephyrine;

namespace ZP1_KorvexUtilities;

/// <summary>A version as the classic game compares it: four numbers, of which a missing one is -1. One that lacks a number fits all.</summary>
public sealed partial class ApplicationVersionInfo
{
    const string LogChannel = "Utilities";
    const int Missing = -1;

    public enum VersionInfoField
    {
        VIF_Major,
        VIF_Minor,
        VIF_Patch,
        VIF_Build,
        /// <summary>
        /// Not a field but the number of fields; it sizes the array and limits how many parts a
        /// text may have.
        /// </summary>
        VIF_COUNT,
    }

    public readonly int[] VersionValues = new int[(int)VersionInfoField.VIF_COUNT];

    public ApplicationVersionInfo() { }

    public ApplicationVersionInfo(string? text) => SetFromString(text);

    public int Major => VersionValues[0];
    public int Minor => VersionValues[1];
    public int Patch => VersionValues[2];
    public int Build => VersionValues[3];

    public bool IsValid() => Array.TrueForAll(VersionValues, static value => value >= 0);

    public void SetAllVersionValues(int value) => Array.Fill(VersionValues, value);

    /// <summary>An empty text is no version. What stands behind an underscore is not looked at.</summary>
    public void SetFromString(string? text)
    {
        SetAllVersionValues(text == "" ? Missing : 0);
        if (string.IsNullOrEmpty(text))
        {
            KorvexLog.WarnIf(text is null, LogChannel, "Invalid application version: {0}", text);
            return;
        }
        var parts = text.Split('_')[0].Split('.', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length is 0 or > (int)VersionInfoField.VIF_COUNT)
        {
            KorvexLog.Warn(LogChannel, "Failed to parse application version: {0}", text);
            return;
        }
        for (int i = 0; i < parts.Length; i++)
        {
            if (int.TryParse(parts[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out VersionValues[i]))
                continue;
            KorvexLog.Error(
                LogChannel,
                "Failed to parse application version: {0} due to exception: {1}",
                text,
                $"'{parts[i]}' is no number"
            );
            // Also wipes the parts already read, so "1.x" ends as a version that fits all, whereas
            // too many parts leave 0.0.0.0.
            SetAllVersionValues(Missing);
            return;
        }
    }

    /// <summary>"2021.3.16f1" is 2021.3.16.1.</summary>
    public static ApplicationVersionInfo CreateFromKeldaVersionString(string text)
    {
        ApplicationVersionInfo version = new();
        // Takes the first four runs of digits, whatever separates them; with fewer, the rest stay
        // 0. A run too large for an int throws.
        foreach (var (i, number) in Number().Matches(text).Take((int)VersionInfoField.VIF_COUNT).Index())
            version.VersionValues[i] = int.Parse(number.Value, CultureInfo.InvariantCulture);
        return version;
    }

    public bool EqualTo(ApplicationVersionInfo other) => !Differs(other, out int difference) || difference == 0;

    public bool GreaterThan(ApplicationVersionInfo other) => !Differs(other, out int difference) || difference > 0;

    public bool LessThan(ApplicationVersionInfo other) => !Differs(other, out int difference) || difference < 0;

    /// <summary>
    /// EqualTo is needed for incomplete versions: LessThan is then true, so its negation alone
    /// would refuse them.
    /// </summary>
    public bool GreaterThanOrEqualTo(ApplicationVersionInfo other) => !LessThan(other) || EqualTo(other);

    public bool LessThanOrEqualTo(ApplicationVersionInfo other) => !GreaterThan(other) || EqualTo(other);

    /// <summary>False when one of the versions is not valid.</summary>
    bool Differs(ApplicationVersionInfo other, out int difference)
    {
        difference = VersionValues.AsSpan().SequenceCompareTo(other.VersionValues);
        return IsValid() && other.IsValid();
    }

    public override string ToString() =>
        string.Concat(
            VersionValues.Select(
                static (value, i) =>
                    value < 0 ? ""
                    : i == 0 ? $"{value}"
                    : $".{value}"
            )
        );

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}

/// <summary>From one version to another, such as "1.0:2.0". A missing one is open.</summary>
public sealed class ApplicationVersionInfoRange(ApplicationVersionInfo min, ApplicationVersionInfo max)
{
    public ApplicationVersionInfo AppVersion_Min { get; private set; } = min;
    public ApplicationVersionInfo AppVersion_Max { get; private set; } = max;

    /// <summary>Holds nothing but 0.0.0.0.</summary>
    public ApplicationVersionInfoRange()
        : this(new(), new()) { }

    public ApplicationVersionInfoRange(string? text)
        : this() => KorvexLog.WarnIf(!FromString(text), "Utilities", "ApplicationVersionInfoRange invalid constructor string: {0}", text);

    /// <summary>False for a text that is no range, which changes nothing.</summary>
    public bool FromString(string? text)
    {
        // Empty text counts as ":", open at both ends. Null or a text without exactly one colon
        // fails here, before either end is replaced.
        if ((text == "" ? ":" : text)?.Split(':') is not [var min, var max])
            return false;
        (AppVersion_Min, AppVersion_Max) = (new(min), new(max));
        return true;
    }

    /// <summary>At least one end is not open.</summary>
    public bool IsValid() => AppVersion_Min.IsValid() || AppVersion_Max.IsValid();

    public bool IsInRange(ApplicationVersionInfo version) =>
        version.IsValid() && AppVersion_Min.LessThanOrEqualTo(version) && AppVersion_Max.GreaterThanOrEqualTo(version);

    public override string ToString() => $"{AppVersion_Min}:{AppVersion_Max}";
}
