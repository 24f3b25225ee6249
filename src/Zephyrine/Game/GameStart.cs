namespace Zephyrine;

/// <summary>Brings the built content into a new game and wakes its world.</summary>
public static class GameStart
{
    /// <summary>The bundle with the first picture, apart from all others.</summary>
    public const string SplashBundle = "Start/Splash";
    const string World = "Prefabs/Base/ZPWorld", BundleEnding = ".kelda3d";

    static readonly PerGame<string?> _contentFolder = new();

    /// <summary>Makes findable what lies in a folder below the content.</summary>
    public static void MountFolder(string name) => Mount(Path.Combine(_contentFolder.Value ?? "", name));

    /// <summary>Makes findable what the game always needs; a damaged bundle is named and left out. The folders below hold what it loads when needed.</summary>
    /// <param name="except">The name of a bundle that is there already.</param>
    public static void Mount(string contentFolder, string? except = null)
    {
        if (!Directory.Exists(contentFolder)) return;
        foreach (string file in Directory.EnumerateFiles(contentFolder, "*" + BundleEnding).Order(StringComparer.Ordinal))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            if (name == except) continue;
            if (Open(name, file) is { } bundle) Resources.Mount(bundle);
        }
    }

    static Bundle? Open(string name, string file)
    {
        string? fault;
        try
        {
            if (Bundle.Open(name, File.ReadAllBytes(file), null, out fault) is { } bundle) return bundle;
        }
        catch (Exception unreadable) when (unreadable is IOException or UnauthorizedAccessException) { fault = unreadable.Message; }
        KorvexLog.Error(GameController.LogChannel, "bundle {0} is left out: {1}", name, fault);
        return null;
    }

    /// <summary>Gives the player something to look at, before <see cref="Begin"/> takes its time.</summary>
    public static void ShowSplash(string contentFolder)
    {
        if (Open(SplashBundle, Path.Combine(contentFolder, SplashBundle + BundleEnding)) is { } pictures) ZPLoadingSplashScreenManager.CreateAndShowLoadingSplashScreen(pictures);
    }

    /// <summary>Covers the window until the region that is about to be loaded stands.</summary>
    public static void CoverRegionLoad()
    {
        if (_contentFolder.Value is not { } folder) return;
        ShowSplash(folder);
        ZPLoadingSplashScreenManager.Instance?.Watch(TrackSystem.Instance!);
    }

    /// <summary>
    /// Starts the game: the player's account logs in, the game is configured, then gets the content that the configuration calls for,
    /// then its world wakes. Without a server that takes a few frames. With a seed every run has the same track.
    /// </summary>
    /// <exception cref="InvalidDataException">The content lacks what no game can do without.</exception>
    public static void Begin(string contentFolder, int? seed = null, string? except = null)
    {
        _contentFolder.Value = contentFolder;
        Mount(contentFolder, except);
        if (Resources.Load<SceneObject>(World) is not { } template) throw new InvalidDataException($"the content in '{contentFolder}' has no '{World}': build it again");
#if DEBUG
        ExceptionHandler.Begin();
#endif
        KorvexLog.LoadLogChannelConfig();
        Strings.LoadFile();
        KorvexLog.Log(nameof(BuildInfo), "Zephyrine 2 {0}", BuildInfo.Instance);
        ErrorHandler.Initialize();
        Screen.Current.Pointers.Clicked += static () => AudioManager.Instance?.PlayFX(AudioManager.Effects.buttonClick);
        BetaSettings.DeleteOtherBetas();
        ShippedConfigManager.UnpackConfigFiles();
        ShippedConfigManager.CheckForErrors();
        ZPAnalytics.Initialize();
        PowerStore.LoadFile();
        ArtifactStore.LoadFile();
        ObjectivesManager.LoadFile();
        NewDailyChallengeManager.LoadFile();
        ChallengeManager.LoadFile();
        LeaderboardData.LoadFile();
        MissionsManager.LoadFile();
        RegionChallengeCalendar.LoadFile();
        KorvexAssetBundleManager.ShippedRootPath = Path.Combine(contentFolder, KorvexAssetBundleManager.ShippedFolder);
        KorvexAssetBundleManager.OnlineRootPath = PlatformGameSettings.AssetBundleURL;
        ZPLoadingSplashScreenManager.Instance?.Initialize();
        RecordManager.Instance.SendUserLogin(Configure);

        void Configure()
        {
            // The account has answered, so now the save is read; all that follows asks for it.
            _ = GameProfile.SharedInstance;
            // The save belongs to the account that has just answered, and the configuration asks who plays.
            _ = GameProfile.SharedInstance;
            Promotion.OnPromoLoadCompletedEvent += FetchContent;
            Promotion.SharedInstance.LoadPromo(inForce: true);
        }

        void FetchContent()
        {
            Promotion.OnPromoLoadCompletedEvent -= FetchContent;
            ContentUpdater.SharedInstance.OnContentUpdateCompletedEvent += WakeWorld;
            ContentUpdater.SharedInstance.StartDownload();
            KorvexAssetBundleManager.ReadyToProcess = true;
        }

        void WakeWorld()
        {
            ContentUpdater.SharedInstance.OnContentUpdateCompletedEvent -= WakeWorld;
            SceneObject.Instantiate(template).IsKept = true;
            TrackSystem.Instance!.Seed = seed;
            ZPLoadingSplashScreenManager.Instance?.Watch(TrackSystem.Instance);
            CoinSetManager.SharedInstance!.LoadPreferredCoinSetAndMakePrimaryImmediately();
            CollectablesManager.Initialize();
        }
    }
}
