namespace Zephyrine;

/// <summary>The player's answer to a question about privacy.</summary>
public enum KorvexConsentState
{
    Unknown = -1,
    NoConsent,
    GivesConsent,
    Informed,
}

/// <summary>The law that protects the player.</summary>
public enum KorvexRegulationType
{
    Unknown = -1,
    GDPR,
    CCPA,
}

/// <summary>What the player agreed to, and when he last changed it.</summary>
public sealed class KorvexPrivacyInfo : Record
{
    [Key("v", Always = true)]
    public int Version = 1;

    /// <summary>Seconds since 1970.</summary>
    [Key("ts", Always = true)]
    public long Timestamp;

    /// <summary>Once known, the law stays the same, wherever the player travels.</summary>
    [Key("r", Always = true)]
    public KorvexRegulationType Regulation = KorvexRegulationType.Unknown;

    [Key("c", Always = true)]
    public Dictionary<KorvexConsentGroup, KorvexConsentState> ConsentStates = [];

    public KorvexConsentState GetConsentState(KorvexConsentGroup group) =>
        ConsentStates.GetValueOrDefault(group, KorvexConsentState.Unknown);

    public void SetConsentState(KorvexConsentGroup group, KorvexConsentState state)
    {
        if (GetConsentState(group) == state)
            return;
        ConsentStates[group] = state;
        Timestamp = KorvexDateTimeHelper.GetUnixTime();
    }
}

/// <summary>The file with the player's consent. It belongs to this device, not to the save, which may come from another one.</summary>
public sealed class ConsentFile : Record
{
    /// <summary>For people who read the file; the game does not use it.</summary>
    [Key("av", Always = true)]
    public string AppVersion = GameProfile.BuildVersion;

    /// <summary>The <see cref="KorvexPrivacyInfo.Timestamp"/> that the privacy server last accepted.</summary>
    [Key("lcp", Always = true)]
    public long LastChangePostedTimestamp;

    [Key("hfcf", Always = true)]
    public bool HasFinishedConsentFlow;

    /// <summary>From this time on, the player is asked again.</summary>
    [Key("rcrt", Always = true, Date = DateForm.KindedUtc)]
    public DateTime ReConsentRequiredDateTime;

    [Key("cl", Always = true)]
    public string ConsentLanguage = "Unknown";

    [Key("cc", Always = true)]
    public string ConsentCountryCode = "Unknown";

    [Key("ctv", Always = true)]
    public string ConsentTextVersion = "1";

    [Key("cfv", Always = true)]
    public int ConsentFlowVersion = -1;

    [Key("gdpr", Always = true, Keep = true)]
    public KorvexPrivacyInfo PrivacyInfo = new();
}
