using System.Runtime.InteropServices;

namespace Zephyrine;

/// <summary>Where a device is and what it speaks, or which devices something is for.</summary>
public sealed partial class KorvexLocaleInfo : Record
{
    /// <summary>Two letters.</summary>
    [Key("Cc")]
    public string Country = "";

    /// <summary>Three letters.</summary>
    [Key("Cc3")]
    public string Country_iso3 = "";

    [Key("La")]
    public string LanguageCode = "";

    /// <summary>Such as "America/Los_Angeles".</summary>
    [Key("TZ")]
    public string TimeZone = "";

    /// <summary>Where a device is taken to be that says nothing of itself: open fields would match every list.</summary>
    const string Home = "zh_CN";

    /// <summary>What this device says of itself.</summary>
    public static KorvexLocaleInfo OfDevice { get; } =
        FromSystem(
            Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all
            : OperatingSystem.IsWindows() ? OfWindows()
            : Environment.GetEnvironmentVariable("LANG") ?? ""
        );

    static string OfWindows()
    {
        var name = new char[85];
        int length = GetUserDefaultLocaleName(name, name.Length) - 1;
        // Such as "zh-CN" or "sr-Latn-RS".
        return length > 0 && new string(name, 0, length).Split('-') is [var language, .., var country] ? $"{language}_{country}" : "";
    }

    [LibraryImport("kernel32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetUserDefaultLocaleName([Out] char[] name, int room);

    /// <summary>Windows names time zones in its own way, but brings a library that knows the names of all others.</summary>
    static string ZoneOfWindows()
    {
        string own = TimeZoneInfo.Local.Id;
        try
        {
            var name = new char[64];
            int fault = 0,
                length = FindZone(own, own.Length, 0, name, name.Length, ref fault);
            return fault <= 0 && length > 0 ? new(name, 0, length) : own;
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            return own;
        }
    }

    [LibraryImport("icu", EntryPoint = "ucal_getTimeZoneIDForWindowsID", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int FindZone(string own, int length, nint region, [Out] char[] name, int room, ref int fault);

    /// <param name="name">Such as "de_DE.UTF-8" or "fil_PH".</param>
    public static KorvexLocaleInfo FromSystem(string name)
    {
        const int countryLength = 2;
        if (name.IndexOf('_') is not (2 or 3) || name.Length < name.IndexOf('_') + 1 + countryLength)
            name = Home;
        int end = name.IndexOf('_');
        string country = name.Substring(end + 1, countryLength);
        return new()
        {
            LanguageCode = name[..end],
            Country = country,
            Country_iso3 = IsoCodes.CountryOf(country),
            TimeZone = OperatingSystem.IsWindows() ? ZoneOfWindows() : TimeZoneInfo.Local.Id,
        };
    }

    /// <summary>Whether this entry of a list stands for the device. A field that either side leaves open matches, unless the match is strict.</summary>
    public bool IsValidForDevice(KorvexLocaleInfo? device, bool strict)
    {
        if (device is null)
            return !strict;
        return Matches(Country, device.Country)
            && Matches(Country_iso3, device.Country_iso3)
            && Matches(LanguageCode, device.LanguageCode)
            && Matches(TimeZone, device.TimeZone);

        bool Matches(string wanted, string found) =>
            !strict && (wanted.Length == 0 || found.Length == 0) || wanted.Equals(found, StringComparison.OrdinalIgnoreCase);
    }
}
