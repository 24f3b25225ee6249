namespace Zephyrine;

/// <summary>Where a device is and what it speaks, or which devices something is for.</summary>
public sealed class KorvexLocaleInfo : Record
{
    /// <summary>Two letters.</summary>
    [Key("Cc")] public string Country = "";
    /// <summary>Three letters.</summary>
    [Key("Cc3")] public string Country_iso3 = "";
    [Key("La")] public string LanguageCode = "";
    /// <summary>Such as "America/Los_Angeles".</summary>
    [Key("TZ")] public string TimeZone = "";

    /// <summary>What this device says of itself. Country and language stay open where the system names none.</summary>
    public static KorvexLocaleInfo OfDevice { get; } = Read(Environment.GetEnvironmentVariable("LC_ALL") ?? Environment.GetEnvironmentVariable("LANG") ?? "");

    /// <param name="name">Such as "zh_CN.UTF-8".</param>
    static KorvexLocaleInfo Read(string name)
    {
        bool isWhole = name.Length >= 5 && name[2] == '_';
        return new() { LanguageCode = isWhole ? name[..2] : "", Country = isWhole ? name[3..5] : "", TimeZone = TimeZoneInfo.Local.Id };
    }

    /// <summary>Whether this entry of a list stands for the device. A field that either side leaves open matches, unless the match is strict.</summary>
    public bool IsValidForDevice(KorvexLocaleInfo? device, bool strict)
    {
        if (device is null) return !strict;
        return Matches(Country, device.Country) && Matches(Country_iso3, device.Country_iso3)
            && Matches(LanguageCode, device.LanguageCode) && Matches(TimeZone, device.TimeZone);

        bool Matches(string wanted, string found) =>
            !strict && (wanted.Length == 0 || found.Length == 0) || wanted.Equals(found, StringComparison.OrdinalIgnoreCase);
    }
}
