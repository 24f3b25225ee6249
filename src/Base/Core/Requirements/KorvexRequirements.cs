namespace Zephyrine;

/// <summary>Decides whether a piece of configuration is for this device, place, moment and test group. What is not asked for never refuses.</summary>
public class KorvexRequirements : Record
{
    const string LogChannel = "KorvexRequirements";

    [Key("SR")]
    public KorvexSystemRequirements SystemRequirements = new();

    [Key("LR")]
    public KorvexLocaleRequirements LocaleRequirements = new();

    [Key("DR")]
    public KorvexDateRequirements DateRequirements = new();

    [Key("ABR")]
    public KorvexABTestingRequirements ABTestingRequirements = new();

    public bool HasRequirements => ToDict().Count > 0;

    /// <param name="groups">The player's group in each test.</param>
    public virtual bool IsValid(
        ApplicationVersionInfo? appVersion,
        KorvexLocaleInfo? locale,
        DateTime time,
        IReadOnlyDictionary<int, int> groups
    ) =>
        // Each refusal is logged, so all are asked.
        Passes(SystemRequirements.IsValid(appVersion), SystemRequirements, "SystemRequirements", "AppVersion", appVersion)
        & Passes(LocaleRequirements.IsValid(locale), LocaleRequirements, "LocaleRequirements", "Locale", locale?.ToJSONString())
        & Passes(DateRequirements.IsValid(time), DateRequirements, "DateRequirements", "DateTime", time)
        & Passes(
            ABTestingRequirements.IsValid(groups),
            ABTestingRequirements,
            "ABTestingRequirements",
            "ABTestGroups",
            string.Join(", ", groups)
        );

    static bool Passes(bool valid, Record asked, string gate, string kind, object? found)
    {
        if (!valid)
            KorvexLog.Log(LogChannel, "{0} check failed: {0}: {1}. {2}: {3}", gate, asked.ToJSONString(), kind, found);
        return valid;
    }
}
