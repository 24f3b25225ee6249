namespace Zephyrine;

/// <summary>
/// The texts of the questions about privacy. They have a file of their own with a table for each language, and a server may have a newer
/// one, because lawyers change them at any time.
/// </summary>
public sealed class ConsentTexts
{
    public const string FileName = "ConsentText.json",
        VersionKey = "PrivacyFileVersion",
        DefaultLanguage = "eng";
    const string LogChannel = "ConsentTexts";

    /// <summary>The end of keys whose texts replace others in reports to the server.</summary>
    const string ServedEnding = ".served";

    /// <summary>Seconds for which the player waits for newer texts.</summary>
    const float Patience = 10;

    readonly Dict _languages;

    public int Version { get; }

    /// <summary>The device's language, in the form that the file uses, or English if the file lacks it.</summary>
    public string Language { get; }

    ConsentTexts(Dict file, string language)
    {
        Version = Stored.Int(file["consent.version"]);
        _languages = (Dict)file["consent.text"]!;
        Language = Array.Find(IsoCodes.NamesOf(language), _languages.ContainsKey) ?? DefaultLanguage;
    }

    /// <summary>The file's languages, each by its own name for itself, in the order of the file.</summary>
    public List<string> GetNativeLanguageNames() =>
        [.. _languages.Keys.Select(language => Find(language, "consent.language.name")).OfType<string>()];

    /// <summary>The text of a key such as "consent.yes".</summary>
    public string this[string key]
    {
        get
        {
            if (KorvexPrivacyManager.HasServer && Find(Language, key + ServedEnding) is { } served)
                return served;
            if (Find(Language, key) is { } text)
                return text;
            KorvexLog.Warn(LogChannel, "no text for {0} in {1}", key, Language);
            return Find(DefaultLanguage, key) ?? $"Failed To find string data for key: {key}";
        }
    }

    string? Find(string language, string key) => (_languages.GetValueOrDefault(language) as Dict)?.GetValueOrDefault(key) as string;

    /// <summary>Reads a file of texts; null when it is none.</summary>
    public static ConsentTexts? Read(string text, string language) =>
        Json.Read(text) is Dict file && file.ContainsKey("consent.version") && file.GetValueOrDefault("consent.text") is Dict
            ? new(file, language)
            : null;

    /// <summary>Loads the newest texts: from the server, from an earlier download, or those of this version of the game.</summary>
    /// <param name="insists">Only the newest texts will do, because the player may not agree to outdated ones; gives null when they cannot be loaded.</param>
    public static IEnumerator<Wait> Load(string language, bool insists, Action<ConsentTexts?> loaded)
    {
        var shipped = Read(ShippedConfigManager.LoadConfigFile(FileName), language);
        int kept = World.Current.Settings.Int(VersionKey, -1),
            announced = ConfigData.Latest<PrivacyLanguageConfigData>().Version;
        if (announced > Math.Max(kept, shipped?.Version ?? -1))
        {
            ConsentTexts? received = null;
            if (GetLanguageDownloadUrl(announced) is { Length: > 0 } url && KorvexNetworkHelper.CheckNetworkStatus())
            {
                using var job = new WebJob(url, timeout: Patience);
                double end = Time.RealNow + Patience;
                yield return Wait.Until(() => job.IsDone || Time.RealNow > end);
                if (job.IsSuccess && (received = Read(job.Text, language)) is not null)
                    Keep(job.Text, received.Version);
            }
            KorvexLog.WarnIf(received is null, LogChannel, "version {0} cannot be had", announced);
            if (received is not null || insists)
            {
                loaded(received);
                yield break;
            }
        }
        loaded(
            (kept > (shipped?.Version ?? -1) && KorvexFileSystem.ReadIfThere(CachedFilePath) is { } text ? Read(text, language) : null)
                ?? shipped
        );
    }

    static string CachedFilePath =>
        Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), "Consent", KorvexSystemUtilities.Platform, FileName);

    static string GetLanguageDownloadUrl(int version) =>
        PlatformGameSettings.BesideBundles("Consent", $"{KorvexSystemUtilities.Platform}/{version}/{FileName}");

    static void Keep(string text, int version)
    {
        if (KorvexFileSystem.WriteFile(CachedFilePath, text) != KorvexFileSystem.Status.Ok)
            return;
        World.Current.Settings.Set(VersionKey, version);
        World.Current.Settings.Save();
    }
}
