using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using static Zephyrine.KorvexConsentGroup;

namespace Zephyrine;

/// <summary>
/// Keeps what the player agreed to. Whoever wants to do something that needs consent asks <see cref="HasConsent"/> each time;
/// <see cref="PrivacyManager"/> asks the player.
/// </summary>
public sealed class KorvexPrivacyManager : Component
{
    /// <summary>The feature that lets the game ask at all.</summary>
    public const string FeatureName = "CF";
    public const string SaveFileName = "pc.txt";
    const string LogChannel = "KorvexPrivacyManager",
        PolicyPage = "privacy-policy-app.html";

    /// <summary>How the privacy server knows this game and its platform.</summary>
    const int AppID = 2,
        PlatformID = 2;
    const int NoReConsentRequiredDuration = -1;

    /// <summary>Days that nobody lives to see, and few enough for a date.</summary>
    const int LongestDuration = 1_000_000;

    static readonly PerGame<KorvexPrivacyManager> _instance = new(SceneObject.CreateKept<KorvexPrivacyManager>);

    public static KorvexPrivacyManager GetInstance() => _instance.Value;

    public ConsentFile File { get; } = new();

    /// <summary>Where the player is.</summary>
    public KorvexLocaleInfo Locale { get; set; } = KorvexLocaleInfo.OfDevice;

    /// <summary>The player has answered: what was allowed may be forbidden now.</summary>
    public event Action? Changed;

    KorvexPrivacyInfo Info => File.PrivacyInfo;
    static KorvexPrivacyConfigInfo Config => ConfigData.Latest<PrivacyConfigData>().PrivacyConfigInfo;
    static string FilePath => Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), SaveFileName);

    protected override void Created()
    {
        if (KorvexFileSystem.ReadIfThere(FilePath) is not { } text)
            return;
        if (Json.Read(text) is Dict dict)
            File.FromDict(dict);
        else
            KorvexLog.Warn(LogChannel, "{0} cannot be read: the player is asked anew", SaveFileName);
    }

    /// <summary>The configuration is in force: from now on it is known which law protects the player.</summary>
    public void Initialize()
    {
        if (GetRegulationType() is not KorvexRegulationType.Unknown and var regulation)
            Info.Regulation = regulation;
        // A change that never reached the server goes out again.
        if (File.LastChangePostedTimestamp < Info.Timestamp)
            PostConsentStateChange();
    }

    // Where the player is

    public bool IsGDPR => Config.GDPRConsentLocales.IsValid(Locale);
    public bool IsCCPA => Config.CCPAConsentLocales.IsValid(Locale);
    public bool IsConsentRequiredForCountry => IsGDPR || IsCCPA;

    /// <summary>Players must choose among advertisers before any may know them. The game has no such form, so none may.</summary>
    public bool IsCMPRequired => ConfigData.Latest<CMPConfigData>() is { IsEnabled: true } form && form.CMPLocales.IsValid(Locale);

    public KorvexRegulationType GetRegulationType() =>
        Info.Regulation != KorvexRegulationType.Unknown ? Info.Regulation
        : IsCCPA ? KorvexRegulationType.CCPA
        : IsGDPR ? KorvexRegulationType.GDPR
        : KorvexRegulationType.Unknown;

    // What he agreed to

    public static KorvexConsentType GetConsentType(KorvexConsentGroup group) =>
        Config.ConsentGroupConsentTypes.GetValueOrDefault(group, KorvexConsentType.Unknown);

    public bool HasConsent(KorvexConsentGroup group)
    {
        var state = Info.GetConsentState(group);
        // A refusal counts, even where nobody had to ask.
        if (state == KorvexConsentState.NoConsent)
            return false;
        if (GetConsentType(group) is not (KorvexConsentType.Inform or KorvexConsentType.Consent))
            return true;
        if (!File.HasFinishedConsentFlow)
            return !IsConsentRequiredForCountry;
        // What the player was never asked, he has not refused.
        return Info.GetConsentState(Age) == KorvexConsentState.GivesConsent;
    }

    public bool IsOfAgeToConsent => HasConsent(Age);

    /// <summary>
    /// Others may learn what the player does. Whoever has not been asked yet, or is under age, is left alone whatever the configuration says.
    /// </summary>
    public bool MayTellOfPlayer => HasConsent(Analytics) && IsOfAgeToConsent;

    /// <summary>Whether the player must be asked before he plays. What he said before is void then.</summary>
    public bool ShouldShowConsentFlow()
    {
        if (!File.HasFinishedConsentFlow)
            return IsConsentRequiredForCountry;
        bool isDue =
            IsGlobalReConsentRequired || IsPast(File.ReConsentRequiredDateTime) || File.ConsentFlowVersion < Config.ConsentFlowVersion;
        if (isDue)
            Info.ConsentStates.Clear();
        return isDue;
    }

    /// <summary>Whoever agreed before a certain day is asked again.</summary>
    bool IsGlobalReConsentRequired =>
        Info.Regulation == KorvexRegulationType.GDPR
        && IsPast(Config.GlobalReconsentDate)
        && Info.Timestamp <= (long)Epoch.Seconds(Config.GlobalReconsentDate);

    static bool IsPast(DateTime date) => date > default(DateTime) && date.ToUniversalTime() <= Time.UtcNow;

    /// <summary>Takes the answers. Whoever is under age agrees to nothing.</summary>
    public void SetMainConsentFlowStates(bool inIsOverAgeCheck, IEnumerable<(KorvexConsentGroup Group, KorvexConsentState State)> answers)
    {
        Info.SetConsentState(Age, inIsOverAgeCheck ? KorvexConsentState.GivesConsent : KorvexConsentState.NoConsent);
        foreach (var (group, state) in answers)
            Info.SetConsentState(group, inIsOverAgeCheck ? state : KorvexConsentState.NoConsent);
        File.ConsentFlowVersion = Math.Max(File.ConsentFlowVersion, Config.ConsentFlowVersion);
        int days = Info.Regulation switch
        {
            KorvexRegulationType.GDPR => Config.ReConsentRequiredDuration,
            KorvexRegulationType.CCPA => Config.CCPAReConsentRequiredDuration,
            _ => NoReConsentRequiredDuration,
        };
        File.ReConsentRequiredDateTime = days is NoReConsentRequiredDuration or > LongestDuration ? default : Time.UtcNow.AddDays(days);
        (File.HasFinishedConsentFlow, File.ConsentCountryCode) = (true, Locale.Country_iso3);
        TellChange();
    }

    /// <summary>Takes single answers, apart from the questions at the start.</summary>
    public void SetConsentStates(IEnumerable<(KorvexConsentGroup Group, KorvexConsentState State)> answers)
    {
        bool hasChanged = false;
        foreach (var (group, state) in answers)
        {
            hasChanged |= Info.GetConsentState(group) != state;
            Info.SetConsentState(group, state);
        }
        if (hasChanged)
            TellChange();
    }

    void TellChange()
    {
        Save();
        PostConsentStateChange();
        Changed?.Invoke();
    }

    void Save()
    {
        File.AppVersion = GameProfile.BuildVersion;
        KorvexFileSystem.WriteFile(FilePath, Json.Write(File.ToDict()));
    }

    /// <summary>The page about privacy in the player's language, at the place that tells of a group; empty when there is none.</summary>
    public static string GetPrivacyPolicyURL(string language, string country, KorvexConsentGroup group)
    {
        string url = Config.PrivacyPolicyURL;
        if (url.Length == 0)
            return "";
        if (language.Length > 0 && country.Length > 0)
            url = $"{url.Replace(PolicyPage, "").TrimEnd('/')}/{language.ToLowerInvariant()}/{country.ToUpperInvariant()}/{PolicyPage}";
        return url + Config.ConsentGroupURLs.GetValueOrDefault(group, "");
    }

    // The privacy server

    public static bool HasServer => Config.PrivacyDomain.Length > 0;

    /// <summary>Tells the server, if there is one. A newer change does not stop an older one that is on its way.</summary>
    void PostConsentStateChange()
    {
        if (!HasServer)
            return;
        long posted = Info.Timestamp;
        // The server's way to see which build speaks; it proves nothing.
        string sender = string.Create(CultureInfo.InvariantCulture, $"{GameProfile.BuildVersion}{AppID}{PlatformID}");
        string build = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(sender)));
        var request = KorvexWebRequest.Create();
        request.RequestURL = $"{Config.HttpScheme}://{Config.PrivacyDomain}/{Config.ConsentRelativePath}";
        (request.RequestHeaders["Authorization"], request.Fields, request.IsRepeatable) = (build, Form(), true);
        request.WantedCode = 200;
        (request.MaxRetryCount, request.RetryDelay) = (Config.MaxRetryCount - 1, Config.RetryDelay);
        request.Send(
            (isPosted, _, _) =>
            {
                if (!isPosted || File.LastChangePostedTimestamp >= posted)
                    return;
                File.LastChangePostedTimestamp = posted;
                Save();
            }
        );
    }

    KeyValuePair<string, string>[] Form()
    {
        List<(string Name, object Value)> form =
        [
            ("a", AppID),
            ("p", PlatformID),
            ("av", GameProfile.BuildVersion),
            ("idfv", KorvexSystemUtilities.GetVendorID()),
        ];
        // This device has no number for advertisers.
        if (Info.GetConsentState(Ads) is KorvexConsentState.GivesConsent or KorvexConsentState.Informed)
            form.Add(("idfa", ""));
        form.AddRange([
            ("ab_id", GameProfile.GetActiveUserData().GetABGroupID()),
            ("cl", File.ConsentLanguage),
            ("ctv", File.ConsentTextVersion),
            ("cfv", File.ConsentFlowVersion),
            ("cc", File.ConsentCountryCode),
            ("ts", Info.Timestamp),
            ("v", Info.Version),
            ("r", (int)Info.Regulation),
        ]);
        foreach (var (name, group) in _fields)
            form.Add((name, (int)Info.GetConsentState(group)));
        return [.. form.Select(field => new KeyValuePair<string, string>(field.Name, Stored.TextOf(field.Value)))];
    }

    static readonly (string Name, KorvexConsentGroup Group)[] _fields =
    [
        ("ag", Age),
        ("an", Analytics),
        ("ad", Ads),
        ("gs", GameServices),
        ("c", Cloud),
        ("s", Support),
        ("so", Social),
        ("iap", IAP),
    ];
}
