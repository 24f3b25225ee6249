namespace Zephyrine;

/// <summary>The world of this game, which starts its game mode.</summary>
public sealed class ZPWorldInfo : WorldInfo
{
    /// <summary>Where the template of the game mode's controller is found.</summary>
    const string GameControllerPrefabName = "Prefabs/Base/ZPGameRunner";

    public static new ZPWorldInfo? Instance => WorldInfo.Instance as ZPWorldInfo;

    /// <summary>The state machine of the runs.</summary>
    public static ZPGameRunner? RunnerGame
    {
        get => Played as ZPGameRunner;
        set => Played = value;
    }

    public static InputManager? InputManager => Instance?.Object.Get<InputManager>();

    [Live]
    public GameController? GameController { get; private set; }

    /// <summary>Starts the game mode, after the end of one that runs.</summary>
    public void StartGame()
    {
        if (GameController.IsAlive())
            DestroyGame();
        GameController = Resources.Load<SceneObject>(GameControllerPrefabName) is { } template
            ? SceneObject.Instantiate(template).Get<GameController>()
            : null;
        if (GameController is null)
            KorvexLog.Error(
                GameController.LogChannel,
                "WorldInfo::CreateGameController: Failed to create GameControler from prefab {0}",
                GameControllerPrefabName
            );
        else
            GameController.InitializingGame();
    }

    public void DestroyGame()
    {
        GameController.Live()?.DestroyingGame();
        GameController.Live()?.Object.DestroyNow();
        GameController = null;
    }

    protected override void Started()
    {
        KorvexAssert.Resource(
            InputManager is not null,
            "ZPWorld prefab must contain a valid ZPInputManager component",
            KorvexAssert.Type.Always
        );
        KorvexAssert.RegisterAssertCallbacks(OnAssertOpening, OnAssertClosed);
        _bundles = KorvexAssetBundleManager.GetAssetBundleManager();
        _bundles.OnBundleLoadFailedEvent += OnBundleLoadFailed;
    }

    KorvexAssetBundleManager? _bundles;

    protected override void Destroyed()
    {
        if (_bundles is not null)
            _bundles.OnBundleLoadFailedEvent -= OnBundleLoadFailed;
    }

    bool _hasToldOfPictures;

    /// <summary>Tells the player of errors that he can mend. The code that asked for the bundle handles the rest.</summary>
    void OnBundleLoadFailed(string name, string error, string? url, bool isShipped)
    {
        KorvexLog.Error(
            GameController.LogChannel,
            "OnBundleLoadFailed: {0} for bundle {1}{2}, IsShippedBundle: {3}",
            error,
            name,
            url is null ? "" : " URL: " + url,
            isShipped
        );
        switch (KorvexAssetBundleManager.BundleErrorToType(error))
        {
            case BundleLoadErrorType.NotEnoughSpace:
                ErrorHandler.ContinueError(ErrorHandler.BundleGenericNotEnoughSpaceError);
                break;
            // A hotel's login page answers every download, also those of the pictures that many pages show: one message is enough.
            case BundleLoadErrorType.DownloadCorrupt when KorvexWebTextureManager.GetBundleInfoForBundleName(name) is not null:
                if (!_hasToldOfPictures)
                    ErrorHandler.ContinueError(ErrorHandler.BundleGenericDownloadCorruptError);
                _hasToldOfPictures = true;
                break;
            case BundleLoadErrorType.DownloadCorrupt:
                ErrorHandler.ContinueError(ErrorHandler.BundleGenericDownloadCorruptError);
                break;
            case BundleLoadErrorType.ShippedCorrupt:
                ErrorHandler.FatalError(ErrorHandler.BundleGenericShippedCorruptError, name, error, url, isShipped);
                break;
        }
    }

    /// <summary>Frees what only menus needed.</summary>
    public static void UnloadAssets()
    {
        AttachmentManager.SharedInstance.SyncActiveAttachments();
        PetManager.SharedInstance.SyncActivePets();
        CharacterManager.SharedInstance.UnloadAllInactiveCharacterDatas();
        CoinSetManager.SharedInstance?.UnloadAllNonPooledCoinSets();
        GarbageCollect();
    }

    // A report over the picture holds the run until it is dismissed.

    bool _assertionPausedGame;

    void OnAssertOpening()
    {
        UISystemController?.ShowFullScreenBlocker(true);
        if (RunnerGame is not { InProgress: true, IsPaused: false } game)
            return;
        game.PauseGame();
        _assertionPausedGame = true;
    }

    void OnAssertClosed()
    {
        if (RunnerGame is { InProgress: true } game && _assertionPausedGame)
            game.ResumeGame();
        _assertionPausedGame = false;
        UISystemController?.ShowFullScreenBlocker(false);
    }
}
