namespace Zephyrine;

/// <summary>Asks for one of the listed places and languages, and refuses the omitted ones.</summary>
public sealed class KorvexLocaleRequirements : Record
{
    [Key("L")] public List<KorvexLocaleInfo> Locales = [];
    [Key("OL")] public List<KorvexLocaleInfo> OmitLocales = [];

    public bool IsValid(KorvexLocaleInfo? locale, bool strict = false) =>
        locale is null
        || (Locales.Count == 0 || Locales.Exists(listed => listed.IsValidForDevice(locale, strict)))
        && !OmitLocales.Exists(listed => listed.IsValidForDevice(locale, strict));
}
