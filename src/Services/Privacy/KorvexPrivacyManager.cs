using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using static Zephyrine.KorvexConsentGroup;

namespace Zephyrine;

/// <summary>
/// Keeps what the player has agreed to. Code that needs consent asks <see cref="HasConsent"/> each time; <see cref="PrivacyManager"/> puts
/// the questions to the player.
/// </summary>
public sealed class KorvexPrivacyManager : Component
{
    /// <summary>The feature that allows the game to ask.</summary>
    public const string FeatureName = "CF";
    public const string SaveFileName = "pc.txt";
    const string LogChannel = "KorvexPrivacyManager",
        PolicyPage = "privacy-policy-app.html";

    /// <summary>The numbers of this game and its platform on the privacy server.</summary>
    const int AppID = 2,
        PlatformID = 2;
    const int NoReConsentRequiredDuration = -1;

    /// <summary>A number of days that means "for ever", but is small enough to be added to a date.</summary>
    const int LongestDuration = 1_000_000;

    static readonly PerGame<KorvexPrivacyManager> _instance = new(SceneObject.CreateKept<KorvexPrivacyManager>);

    public static KorvexPrivacyManager GetInstance() => _instance.Value;

    public ConsentFile File { get; } = new();

    /// <summary>Where the player is.</summary>
    public KorvexLocaleInfo Locale { get; set; } = KorvexLocaleInfo.OfDevice;

    /// <summary>The player has changed his answers: something may be forbidden now.</summary>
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

    /// <summary>Call it when the configuration is complete, because that says which law protects the player.</summary>
    public void Initialize()
    {
        if (GetRegulationType() is not KorvexRegulationType.Unknown and var regulation)
            Info.Regulation = regulation;
        // The last change has not reached the server: send it again.
        if (File.LastChangePostedTimestamp < Info.Timestamp)
            PostConsentStateChange();
    }

    // Where the player is

    public bool IsGDPR => Config.GDPRConsentLocales.IsValid(Locale);
    public bool IsCCPA => Config.CCPAConsentLocales.IsValid(Locale);
    public bool IsConsentRequiredForCountry => IsGDPR || IsCCPA;

    /// <summary>
    /// Whether the player would have to choose single advertisers. The game has no form for that, so none may learn about him.
    /// </summary>
    public bool IsCMPRequired => ConfigData.Latest<CMPConfigData>() is { IsEnabled: true } form && form.CMPLocales.IsValid(Locale);

    public KorvexRegulationType GetRegulationType() =>
        Info.Regulation != KorvexRegulationType.Unknown ? Info.Regulation
        : IsCCPA ? KorvexRegulationType.CCPA
        : IsGDPR ? KorvexRegulationType.GDPR
        : KorvexRegulationType.Unknown;

    // What the player agreed to

    public static KorvexConsentType GetConsentType(KorvexConsentGroup group) =>
        Config.ConsentGroupConsentTypes.GetValueOrDefault(group, KorvexConsentType.Unknown);

    public bool HasConsent(KorvexConsentGroup group)
    {
        var state = Info.GetConsentState(group);
        // A refusal counts, also in places where no question is needed.
        if (state == KorvexConsentState.NoConsent)
            return false;
        if (GetConsentType(group) is not (KorvexConsentType.Inform or KorvexConsentType.Consent))
            return true;
        if (!File.HasFinishedConsentFlow)
            return !IsConsentRequiredForCountry;
        // A question that was never asked is not refused: it is enough that the player is old enough to answer.
        return Info.GetConsentState(Age) == KorvexConsentState.GivesConsent;
    }

    public bool IsOfAgeToConsent => HasConsent(Age);

    /// <summary>
    /// Whether the game may report what the player does. False before he has been asked, and for children, whatever the configuration says.
    /// </summary>
    public bool MayTellOfPlayer => HasConsent(Analytics) && IsOfAgeToConsent;

    /// <summary>Whether the player must be asked before he plays. If so, his earlier answers no longer count.</summary>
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

    /// <summary>Players who agreed before a certain day are asked again.</summary>
    bool IsGlobalReConsentRequired =>
        Info.Regulation == KorvexRegulationType.GDPR
        && IsPast(Config.GlobalReconsentDate)
        && Info.Timestamp <= (long)Epoch.Seconds(Config.GlobalReconsentDate);

    static bool IsPast(DateTime date) => date > default(DateTime) && date.ToUniversalTime() <= Time.UtcNow;

    /// <summary>Saves the answers to the questions at the start. A child's answers count as refusals.</summary>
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

    /// <summary>Saves single answers, as from the settings.</summary>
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

    /// <summary>
    /// The address of the page about privacy in the player's language, with the section for a group; empty when there is none.
    /// </summary>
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

    /// <summary>Sends the answers to the server, if there is one. An older change that is still being sent is not stopped.</summary>
    void PostConsentStateChange()
    {
        if (!HasServer)
            return;
        long posted = Info.Timestamp;
        // Tells the server which build is sending. It is no protection.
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
        // Advertisers get no number of this device, because it has none.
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
