/*
 * Checks a locale against an admitting and a refusing list; a place found in both is refused.
 */
namespace Zephyrine;

/// <summary>Asks for one of the listed places and languages, and refuses the omitted ones.</summary>
public sealed class KorvexLocaleRequirements : Record
{
    const string LogChannel = "Locales";

    [Key("L")]
    public List<KorvexLocaleInfo> Locales = [];

    [Key("OL")]
    public List<KorvexLocaleInfo> OmitLocales = [];

    /// <summary>
    /// An unknown locale passes. The single &amp; asks the second list even after the first has
    /// refused, so that both results are logged.
    /// </summary>
    public bool IsValid(KorvexLocaleInfo? locale, bool strict = false) =>
        locale is null
        || (Locales.Count == 0 || IsIn(Locales, nameof(Locales), locale, strict)) & !IsIn(OmitLocales, nameof(OmitLocales), locale, strict);

    static bool IsIn(List<KorvexLocaleInfo> list, string name, KorvexLocaleInfo locale, bool strict)
    {
        if (list.Count == 0)
            return false;
        bool isIn = list.Exists(listed => listed.IsValidForDevice(locale, strict));
        // Being found approves in Locales but rejects in OmitLocales, hence the comparison of the
        // two conditions.
        KorvexLog.Log(
            LogChannel,
            "{0} {1}found in {2} list... {3}!",
            locale.Country_iso3,
            isIn ? "" : "not ",
            name,
            isIn == (name == nameof(Locales)) ? "approved" : "rejecting"
        );
        return isIn;
    }
}
