/*
 * Holds the settings for privacy consent: which groups need it, of what kind, in which countries
 * and for how long. PrivacyConfigData only wraps KorvexPrivacyConfigInfo, where most defaults and
 * the one custom reading step live. That step lets the base class fill the keyed fields first,
 * then narrows the consent kinds and the main flow to what players are really asked.
 * ListGdprLocales unpacks a country table into locale entries for both the privacy body and
 * CMPConfigData. The other records are plain keyed values.
 */
using static Zephyrine.KorvexConsentGroup;

namespace Zephyrine;

/// <summary>What players may be asked to agree to.</summary>
public enum KorvexConsentGroup
{
    /// <summary>
    /// Zero is no named group, so an unset value matches none of them. Numbers after Age follow
    /// from position, up to IAP = 8, and a member inserted in the middle would shift those behind
    /// it.
    /// </summary>
    Unknown = -1,
    Age = 1,
    GameServices,
    Analytics,
    Ads,
    Support,
    Cloud,
    Social,
    IAP,
}

/// <summary>Whether players are asked, only told, or neither.</summary>
public enum KorvexConsentType
{
    /// <summary>
    /// None comes right after -1 and so is 0, the value of an unset field; Inform is 1 and Consent
    /// 2.
    /// </summary>
    Unknown = -1,
    None,
    Inform,
    Consent,
}

/// <summary>Which agreements the game needs, where, and how long they last.</summary>
[Line("PrivacyConfig", 0, 1271)]
public sealed class PrivacyConfigData : WrappedConfigData<KorvexPrivacyConfigInfo>
{
    public KorvexPrivacyConfigInfo PrivacyConfigInfo => Body;
}

/// <summary>How the questions about privacy are put.</summary>
[Line("PrivacyConfigFlow", 0, 1271)]
public sealed class PrivacyFlowConfigData : ConfigData
{
    [Key("RC")]
    public bool InformReconsentEnabled;

    [Key("SCA")]
    public bool SystemConfirmAll;

    [Key("FS")]
    public bool ForceSystemDialogue;

    [Key("UAI")]
    public bool ShowUnderAgeInfo;

    [Key("TAP", IsIdle = true)]
    public bool ShowTrackingAuthorizationPrompt;
}

/// <summary>The version of the privacy texts that the server has.</summary>
[Line("PrivacyLanguage", 0, 1271)]
public sealed class PrivacyLanguageConfigData : ConfigData
{
    [Key("V")]
    public int Version;
}

/// <summary>Where players choose among advertisers.</summary>
[Line("CMP", 1, 1239)]
public sealed class CMPConfigData : ConfigData
{
    [Key("E", Always = true, Warning = "CMP does not say whether it is enabled")]
    public bool IsEnabled;

    [Key("PhiDs", IsIdle = true)]
    public List<string> DefaultPhoneIDs = [];

    /// <summary>
    /// ListGdprLocales builds new objects on each call, so editing this list leaves
    /// GDPRConsentLocales alone, although both use the key GDPRL.
    /// </summary>
    [Key("GDPRL", Keep = true)]
    public KorvexLocaleRequirements CMPLocales = KorvexPrivacyConfigInfo.ListGdprLocales();
}

/// <summary>The body of <see cref="PrivacyConfigData"/>.</summary>
public sealed class KorvexPrivacyConfigInfo : Record
{
    // Country in two letters and in three.
    const string GdprCountries = """
        AW/ABW AI/AIA AX/ALA AN/ANT AT/AUT BE/BEL BQ/BES BG/BGR CH/CHE CW/CUW KY/CYM CY/CYP CZ/CZE DE/DEU DK/DNK ES/ESP EE/EST FI/FIN FK/FLK FR/FRA FX/FRA GB/GBR
        GG/GGY GI/GIB GP/GLP GR/GRC GL/GRL GF/GUF HR/HRV HU/HUN IM/IMN IE/IRL IS/ISL IT/ITA JE/JEY LI/LIE LT/LTU LU/LUX LV/LVA MF/MAF MT/MLT MS/MSR MQ/MTQ YT/MYT
        NC/NCL NL/NLD NO/NOR PN/PCN PL/POL PT/PRT PF/PYF RE/REU RO/ROU GS/SGS AC/SHN HL/SHN SH/SHN TA/SHN PM/SPM SK/SVK SI/SVN SE/SWE SX/SXM TC/TCA VG/VGB WF/WLF
        """;

    [Key("AC", Always = true)]
    public int AgeOfConsent = 16;

    [Key("MxR", Always = true)]
    public int MaxRetryCount = 3;

    /// <summary>Seconds.</summary>
    [Key("RD", Always = true)]
    public float RetryDelay = 1;

    /// <summary>Days until players are asked again, -1 for never.</summary>
    [Key("CD", Always = true)]
    public int ReConsentRequiredDuration = 365;

    [Key("CCPACD", Always = true)]
    public int CCPAReConsentRequiredDuration = -1;

    /// <summary>Players who agreed before this day are asked again.</summary>
    [Key("GRC", Keep = true)]
    public DateTime GlobalReconsentDate;

    [Key("HS", Always = true)]
    public string HttpScheme = "https";

    /// <summary>The server that is told; none by default.</summary>
    [Key("PD", Always = true)]
    public string PrivacyDomain = "";

    [Key("CRP", Always = true)]
    public string ConsentRelativePath = "privacy/consent";

    [Key("PPU", Always = true)]
    public string PrivacyPolicyURL = "";

    [Key("CFV", Always = true)]
    public int ConsentFlowVersion;

    /// <summary>The place of each group in the privacy policy.</summary>
    [Key("CGU", Always = true, Keep = true)]
    public Dictionary<KorvexConsentGroup, string> ConsentGroupURLs = new()
    {
        [Age] = "#8-Children",
        [GameServices] = "#3-How-We-Use-Your-Information",
        [Ads] = "#C-Ad-Serving-Technologies",
        [Analytics] = "#B-Analytics-Technologies",
        [Support] = "#A-Customer-Support",
        [Cloud] = "#3-How-We-Use-Your-Information",
        [Social] = "#5-Information-We-Share-with-Third-Parties",
        [IAP] = "#B-Other-Information-We-Collect-When-You-Use-Our-Products",
    };

    [Key("CGCT", Always = true, Keep = true)]
    public Dictionary<KorvexConsentGroup, KorvexConsentType> ConsentGroupConsentTypes = new()
    {
        [Age] = KorvexConsentType.Consent,
        [GameServices] = KorvexConsentType.Consent,
        [Ads] = KorvexConsentType.Consent,
        [Analytics] = KorvexConsentType.None,
        [Support] = KorvexConsentType.Consent,
        [Cloud] = KorvexConsentType.Consent,
        [Social] = KorvexConsentType.Consent,
        [IAP] = KorvexConsentType.Inform,
    };

    /// <summary>
    /// Names all eight groups only until FromDict runs, which cuts the list down in place.
    /// </summary>
    [Key("MCG", Always = true, Keep = true)]
    public List<KorvexConsentGroup> MainConsentFlowGroups = [Age, GameServices, Ads, Analytics, Support, Cloud, Social, IAP];

    [Key("GDPRL", Keep = true)]
    public KorvexLocaleRequirements GDPRConsentLocales = ListGdprLocales();

    /// <summary>
    /// The single entry sets a time zone beside its country codes; the GDPR entries set codes
    /// alone.
    /// </summary>
    [Key("CCPAL", Keep = true)]
    public KorvexLocaleRequirements CCPAConsentLocales = new()
    {
        Locales =
        [
            new()
            {
                Country = "US",
                Country_iso3 = "USA",
                TimeZone = "America/Los_Angeles",
            },
        ],
    };

    /// <summary>Whatever the text asks for, players answer for themselves on their age, the game services and advertisements only.</summary>
    public override bool FromDict(Dict dict)
    {
        // Has to come first, because the steps below narrow the collections that it fills.
        base.FromDict(dict);
        // Narrowing applies only when the text brings its own kinds. With GameServices = Consent,
        // Ads = Inform and Support = Consent, the result is Inform, Inform and None. Groups
        // missing from the dictionary are not added. ToArray takes a snapshot, so the loop can
        // write to the dictionary that it walks through.
        if (dict.ContainsKey("CGCT"))
            foreach (var (group, type) in ConsentGroupConsentTypes.ToArray())
                ConsentGroupConsentTypes[group] = group switch
                {
                    Age => KorvexConsentType.Consent,
                    Ads => type,
                    GameServices => type == KorvexConsentType.Consent ? KorvexConsentType.Inform : type,
                    _ => KorvexConsentType.None,
                };
        // Runs with or without a list in the text and keeps the order of what remains: the default
        // eight become Age, GameServices, Ads.
        MainConsentFlowGroups.RemoveAll(group => group is not (Age or GameServices or Ads));
        // Reports success whatever the base call returned.
        return true;
    }

    /// <summary>
    /// Splitting on a null separator means any white space, so the table's line breaks part the
    /// pairs too. Each pair is then cut by position: "AW/ABW" gives "AW" from the first two
    /// characters and "ABW" from index 3 on. An entry must therefore keep two letters and a slash
    /// in front. Three-letter codes repeat, as in FR/FRA and FX/FRA, so they cannot serve as unique
    /// keys.
    /// </summary>
    internal static KorvexLocaleRequirements ListGdprLocales() =>
        new()
        {
            Locales =
            [
                .. GdprCountries
                    .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
                    .Select(pair => new KorvexLocaleInfo { Country = pair[..2], Country_iso3 = pair[3..] }),
            ],
        };
}
