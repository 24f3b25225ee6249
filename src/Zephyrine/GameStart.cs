namespace Zephyrine;

/// <summary>Brings the built content into a new game and wakes its world.</summary>
public static class GameStart
{
    const string WorldPrefab = "Prefabs/Base/ZPWorld";

    /// <summary>Told when the start cannot go on. Null in a game that nobody watches.</summary>
    static readonly PerGame<Action<Exception>?> _failed = new();

    /// <summary>A part that lives as long as the game, with the face by which all others ask for it.</summary>
    sealed record Part(Type Kind, Action Ask);

    static Part Of<T>(Func<T> face) => new(typeof(T), () => face());

    // The start from top to bottom. Parts begin in this order and end in reverse; nobody can ask for one before its turn.

    /// <summary>Read the lists that ship with the game.</summary>
    public static readonly Action[] Lists =
    [
        PowerStore.LoadFile,
        static () => ArtifactStore.LoadFile(),
        ObjectivesManager.LoadFile,
        NewDailyChallengeManager.LoadFile,
        ChallengeManager.LoadFile,
        LeaderboardData.LoadFile,
        MissionsManager.LoadFile,
        RegionChallengeCalendar.LoadFile,
    ];

    /// <summary>Reads what ships with the game.</summary>
    static readonly Action[] _steps =
    [
        AccountRemoval.Finish,
        ExceptionHandler.Begin,
        static () => World.Current.Settings.Set(UGUITitleScreen.ActiveSetting, 0),
        KorvexLog.LoadLogChannelConfig,
        PlatformGameSettings.TellMisspelt,
        Strings.LoadFile,
        static () => KorvexLog.Log(nameof(BuildInfo), "Zephyrine 2 {0}", BuildInfo.Instance),
        ErrorHandler.Initialize,
        SettingsCheck.Tell,
        static () => Screen.Current.Pointers.Clicked += static () => AudioManager.Instance?.PlayClick(AudioManager.Effects.buttonClick),
        BetaSettings.DeleteOtherBetas,
        ShippedConfigManager.UnpackConfigFiles,
        ZPAnalytics.Initialize,
        ShippedConfigManager.CheckForErrors,
        static () => Resources.Forget(ShippedConfigManager.ResourcePath),
        .. Lists,
    ];

    /// <summary>Then the account is asked who plays.</summary>
    static readonly Part[] _account =
    [
        Of(KorvexAssetBundleManager.GetAssetBundleManager),
        Of(static () => ContentUpdater.SharedInstance),
        Of(static () => RecordManager.Instance),
    ];

    /// <summary>The player's save is read once the account has answered.</summary>
    static readonly Part[] _save =
    [
        Of(static () => GameProfile.SharedInstance),
        Of(static () => ZPPersistentData.Instance),
        Of(static () => PictureRate.Instance),
    ];

    /// <summary>All that the configuration speaks to stands ready before it comes.</summary>
    static readonly Part[] _configured =
    [
        Of(static () => Promotion.SharedInstance),
        Of(static () => ZPWorldInfo.RegionMgr),
        Of(static () => CoinSetCatalogue.Shared),
        Of(static () => CharacterManager.SharedInstance),
        Of(static () => AttachmentManager.SharedInstance),
        Of(static () => PetManager.SharedInstance),
        Of(static () => ZPKorvexStoreManager.Instance),
        Of(static () => DailyCollectablesManager.Instance),
        Of(static () => PlayerServices.Current),
        Of(static () => ZPWorldInfo.RegionChallengeMgr),
        Of(static () => RegionChallengeDownloadManager.Instance),
    ];

    /// <summary>These need the configuration; the world itself follows them.</summary>
    static readonly Part[] _world =
    [
        Of(static () => RealNameVerificationManager.Instance),
        Of(static () => PerkManager.Instance),
        Of(static () => PotionsManager.Instance),
    ];

    static void Begin(Part[] parts)
    {
        foreach (var part in parts)
            World.Current.Begin(part.Kind, part.Ask);
    }

    /// <summary>Starts the game at once, for programs that show no splash. With a seed every run has the same track.</summary>
    /// <param name="except">The name of a bundle that is there already.</param>
    /// <exception cref="InvalidDataException">The content lacks what no game can do without.</exception>
    public static void Begin(string contentFolder, int? seed = null, string? except = null)
    {
        for (var steps = Steps(contentFolder, new(contentFolder, except), new(null), seed, isWatched: false); steps.MoveNext(); ) { }
        // Programs that start a game like this want to prepare its player before the first tick.
        Begin(_save);
    }

    /// <summary>Starts the game beside its splash, which never stands still for long.</summary>
    /// <param name="failed">Told when the content lacks what no game can do without.</param>
    public static void Begin(StartFiles files, int? seed, Action<Exception> failed)
    {
        World.Current.IsLoading = true;
        _failed.Value = fault =>
        {
            World.Current.IsLoading = false;
            failed(fault);
        };
        SceneObject
            .CreateKept<Starter>()
            .Run(Steps(files.ContentFolder, files.Content, files.First, seed, isWatched: true), nameof(GameStart), _failed.Value);
    }

    /// <summary>Runs a later step of the start. Nobody else would tell of a fault in it, and the splash would stand for ever.</summary>
    static void Go(Action step)
    {
        try
        {
            step();
        }
        catch (Exception fault) when (_failed.Value is { } failed)
        {
            Log.Fault(fault, nameof(GameStart));
            if (!Promotion.SharedInstance.StartAnew())
                failed(fault);
        }
    }

    sealed class Starter : Component;

    /// <summary>
    /// The player's account logs in, the game is configured, then gets the content that the configuration calls for, then its world
    /// wakes. Without a server that takes a few frames.
    /// </summary>
    /// <param name="first">What the region will need.</param>
    /// <param name="isWatched">Somebody sits before the game, and can be asked for his agreement.</param>
    static IEnumerator<Wait> Steps(string contentFolder, FolderOpening content, FirstBundles first, int? seed, bool isWatched)
    {
        ContentFolder.Path = contentFolder;
        yield return Wait.Until(() => content.IsReady);
        content.Mount();
        if (Resources.Load<SceneObject>(WorldPrefab) is not { } template)
            throw new InvalidDataException($"the content in '{contentFolder}' has no '{WorldPrefab}': build it again");
        World.Current.Await([.. _account.Concat(_save).Concat(_configured).Concat(_world).Select(static part => part.Kind)]);
        foreach (var step in _steps)
        {
            yield return Wait.Frame;
            step();
        }
        Begin(_account);
        BundleReports.Begin();
        KorvexAssetBundleManager.GetAssetBundleManager().First = first;
        KorvexAssetBundleManager.ShippedRootPath = Path.Combine(contentFolder, KorvexAssetBundleManager.ShippedFolder);
        KorvexAssetBundleManager.OnlineRootPath = PlatformGameSettings.AssetBundleURL;
        ZPLoadingSplashScreenManager.Instance?.Initialize();
        yield return Wait.Frame;
        if (UserLoginManager.HasLogin || !isWatched)
            LogIn();
        else
        {
            World.Current.IsLoading = false;
            UserLoginUI.Open(LogIn);
        }

        void LogIn()
        {
            World.Current.IsLoading = isWatched;
            RecordManager.Instance.SendUserLogin(() => Go(Configure));
        }

        void Configure()
        {
            Begin(_save);
            Begin(_configured);
            Promotion.OnPromoLoadCompletedEvent += Configured;
            Promotion.SharedInstance.LoadPromo(inForce: true);
        }

        void Configured()
        {
            Promotion.OnPromoLoadCompletedEvent -= Configured;
            // In a tick of its own, or the splash would stand still for too long.
            World.Current.Post(() => Go(FetchContent));
        }

        void FetchContent()
        {
            var updater = ContentUpdater.SharedInstance;
            Patience patience = new();
            updater.OnContentUpdateProgressEvent += Watch;
            updater.OnContentUpdateCompletedEvent += GoOn;
            updater.StartDownload();
            KorvexAssetBundleManager.ReadyToProcess = true;

            void Watch(float share)
            {
                if (patience.IsOver(share))
                    GoOn();
            }

            void GoOn()
            {
                updater.OnContentUpdateProgressEvent -= Watch;
                updater.OnContentUpdateCompletedEvent -= GoOn;
                Go(WakeWorld);
            }
        }

        void WakeWorld()
        {
            Begin(_world);
            SceneObject.Instantiate(template).IsKept = true;
            TrackSystem.Instance!.Seed = seed;
            var game = World.Current;
            TrackSystem.Instance.OnLoadCompleted += (isWhole, _) =>
            {
                if (isWhole)
                    Promotion.SharedInstance.SeeTitle();
                game.IsLoading = false;
                first.End();
                // Now, while the splash still covers the window and the last region has gone.
                game.TidyUp?.Invoke();
            };
            ZPLoadingSplashScreenManager.Instance?.Watch(TrackSystem.Instance);
            CoinSetManager.SharedInstance!.LoadPreferredCoinSetAndMakePrimaryImmediately();
            CollectablesManager.Initialize();
            // In ticks of their own, or the splash would stand still for too long.
            World.Current.Post(static () => Go(Greet));
        }
    }

    /// <summary>Readies the player's save, and asks for his real name, which decides how long he may play.</summary>
    public static void Greet()
    {
        GameProfile.SharedInstance.FinishInitialization();
        RealNameVerificationManager.Instance.Ask();
        World.Current.Post(static () => Go(Enter));
    }

    /// <summary>The last step: runs begin to be possible, in the region of the last one.</summary>
    static void Enter()
    {
        // A region without a runner would end the game: the start waits for the character.
        if (CharacterManager.IsAwaited)
        {
            World.Current.Post(static () => Go(Enter));
            return;
        }
        ZPWorldInfo.Instance!.StartGame();
        bool returns = ClassicScene.TakeReturn();
        if (returns)
        {
            UIWelcomeScreen.Skip();
            ZPAlertManager.Current.NoticeBoardAutoOpenedOnceOnLaunch = true;
        }
        // A save knows regions that the configuration may have forgotten.
        var regions = ZPWorldInfo.RegionMgr;
        if (regions.BundleData.Count > 0 && regions.GetRegionSaveDataByID(RegionManager.DefaultRegionID) is not null)
            ZPWorldInfo.RunnerGame?.Stage.LoadRegion(ChooseRegion(), returns ? RegionLoadType.TitleScreen : RegionLoadType.FullIntro);
        else
        {
            KorvexAssert.Resource("No region info set up in promo", KorvexAssert.Type.Always);
            ErrorHandler.FatalError(ErrorHandler.PromoDataNoRegionDataError);
        }
    }

    static int ChooseRegion() =>
        ZPWorldInfo.RegionMgr.ChooseStart(GameProfile.SharedInstance.Installation.IsNew, TrackSystem.Instance!.IsWithinReach);
}
