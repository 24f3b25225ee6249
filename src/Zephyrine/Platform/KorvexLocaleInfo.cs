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
