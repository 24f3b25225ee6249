namespace Zephyrine;

/// <summary>Decides whether a piece of configuration is for this device, place, moment and test group. What is not asked for never refuses.</summary>
public class KorvexRequirements : Record
{
    const string LogChannel = "KorvexRequirements";

    [Key("SR")] public KorvexSystemRequirements SystemRequirements = new();
    [Key("LR")] public KorvexLocaleRequirements LocaleRequirements = new();
    [Key("DR")] public KorvexDateRequirements DateRequirements = new();
    [Key("ABR")] public KorvexABTestingRequirements ABTestingRequirements = new();

    public bool HasRequirements => ToDict().Count > 0;

    /// <param name="groups">The player's group in each test.</param>
    public virtual bool IsValid(ApplicationVersionInfo? appVersion, KorvexLocaleInfo? locale, DateTime time, IReadOnlyDictionary<int, int> groups) =>
        // Each refusal is logged, so all are asked.
        Passes(SystemRequirements.IsValid(appVersion), nameof(SystemRequirements), appVersion)
        & Passes(LocaleRequirements.IsValid(locale), nameof(LocaleRequirements), locale?.ToJSONString())
        & Passes(DateRequirements.IsValid(time), nameof(DateRequirements), time)
        & Passes(ABTestingRequirements.IsValid(groups), nameof(ABTestingRequirements), string.Join(", ", groups));

    static bool Passes(bool valid, string gate, object? found)
    {
        KorvexLog.LogIf(!valid, LogChannel, "{0} check failed for: {1}", gate, found);
        return valid;
    }
}
