namespace Zephyrine;

/// <summary>
/// What the player reads when he is asked about his privacy. The words have a file of their own with a table for each
/// language, and a server may have a newer one than the game: lawyers work at their own pace.
/// </summary>
public sealed class ConsentTexts
{
    public const string FileName = "ConsentText.json",
        VersionKey = "PrivacyFileVersion",
        DefaultLanguage = "eng";
    const string LogChannel = "ConsentTexts";

    /// <summary>Ends the keys of words that stand in for others where a server is told of the answers.</summary>
    const string ServedEnding = ".served";

    /// <summary>Seconds that a player waits for newer words.</summary>
    const float Patience = 10;

    readonly Dict _languages;

    public int Version { get; }

    /// <summary>That of the device by whichever standard the file has it, or English where it has not.</summary>
    public string Language { get; }

    ConsentTexts(Dict file, string language)
    {
        Version = Stored.Int(file["consent.version"]);
        _languages = (Dict)file["consent.text"]!;
        Language = Array.Find(IsoCodes.NamesOf(language), _languages.ContainsKey) ?? DefaultLanguage;
    }

    /// <summary>What each language of the file calls itself, in the file's order.</summary>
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

    /// <summary>Null when the text is no such file.</summary>
    public static ConsentTexts? Read(string text, string language) =>
        Json.Read(text) is Dict file && file.ContainsKey("consent.version") && file.GetValueOrDefault("consent.text") is Dict
            ? new(file, language)
            : null;

    /// <summary>Finds the newest words: the server's, those kept from there, or those of this version of the game.</summary>
    /// <param name="insists">Nobody may agree to words that are out of date: when newer ones cannot be had, there are none.</param>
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
