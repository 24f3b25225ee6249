namespace Zephyrine;

/// <summary>
/// Covers the window from the first picture until a region stands, and tells on one bar how the start gets on: the
/// configuration, the content that it calls for, the region.
/// </summary>
public sealed class ZPLoadingSplashScreenManager : Component
{
    const string LogChannel = "LoadingScreen";

    /// <summary>Share of the bar for the configuration, and share of the rest for the content.</summary>
    const float PromoShare = 0.2f,
        ContentShare = 0.5f;

    static readonly PerGame<ZPLoadingSplashScreenManager?> _instance = new();

    /// <summary>Null in a game that began without a splash.</summary>
    public static ZPLoadingSplashScreenManager? Instance => _instance.Value.Live();

    [Live]
    ZPLoadingSplashScreen? _screen;

    [Live]
    TrackSystem? _track;

    /// <summary>Null until its turn in the start. A player may close the window before.</summary>
    ContentUpdater? _updater;
    float _lastStageProgress,
        _currentStageProgressRange;

    /// <summary>Gives the player something to look at, before the rest takes its time.</summary>
    public static void Show(FolderOpening? splash)
    {
        if (splash?.TakeSingle() is { } pictures)
            CreateAndShowLoadingSplashScreen(pictures);
    }

    /// <summary>Covers the window until the region that is about to be loaded stands.</summary>
    public static void CoverRegionLoad()
    {
        Show(ContentFolder.OpenSplash());
        Instance?.Cover(TrackSystem.Instance!);
    }

    /// <param name="pictures">What the splash shows.</param>
    public static void CreateAndShowLoadingSplashScreen(Bundle pictures)
    {
        var made = _instance.Value = SceneObject.CreateKept<ZPLoadingSplashScreenManager>();
        made._screen = ZPLoadingSplashScreen.Create(pictures);
    }

    /// <summary>Listens to the start from here on.</summary>
    public void Initialize()
    {
        _screen?.ShowProgress();
        Promotion.OnPromoLoadStartEvent += OnPromoLoadStart;
        Promotion.OnPromoLoadProgressEvent += OnLoadStageProgress;
        Promotion.OnPromoLoadCompletedEvent += OnLoadStageComplete;
        _updater = ContentUpdater.SharedInstance;
        _updater.OnContentUpdateStartEvent += OnContentUpdateStart;
        _updater.OnContentUpdateProgressEvent += OnLoadStageProgress;
        _updater.OnContentUpdateCompletedEvent += OnLoadStageComplete;
    }

    /// <summary>Listens to the regions, too, now that there is a track.</summary>
    public void Watch(TrackSystem track)
    {
        _track = track;
        // What has not come by now comes beside the menus.
        LeaveUpdater();
        OnLoadStageComplete();
        _screen?.ShowProgress();
        track.OnLoadStarted += OnRegionLoadStart;
        track.OnLoadProgress += OnLoadStageProgress;
        track.OnLoadCompleted += OnRegionLoadComplete;
    }

    /// <summary>Stands in for the game until another region does: its menus would lie over the picture.</summary>
    public void Cover(TrackSystem track)
    {
        Watch(track);
        WorldInfo.UISystemController?.VeilMenus(true);
    }

    protected override void Destroyed()
    {
        Promotion.OnPromoLoadStartEvent -= OnPromoLoadStart;
        Promotion.OnPromoLoadProgressEvent -= OnLoadStageProgress;
        Promotion.OnPromoLoadCompletedEvent -= OnLoadStageComplete;
        LeaveUpdater();
        if (_track.Live() is not { } track)
            return;
        track.OnLoadStarted -= OnRegionLoadStart;
        track.OnLoadProgress -= OnLoadStageProgress;
        track.OnLoadCompleted -= OnRegionLoadComplete;
    }

    void LeaveUpdater()
    {
        if (_updater is null)
            return;
        _updater.OnContentUpdateStartEvent -= OnContentUpdateStart;
        _updater.OnContentUpdateProgressEvent -= OnLoadStageProgress;
        _updater.OnContentUpdateCompletedEvent -= OnLoadStageComplete;
    }

    UILoadingProgressWidget? Bar => _screen.Live()?.LoadingProgressBar;

    public void OnPromoLoadStart() => Begin(PromoShare, "下载配置中...");

    public void OnContentUpdateStart() => Begin((1 - _lastStageProgress) * ContentShare, "下载内容中...");

    public void OnRegionLoadStart(bool inDownloading) => Begin(1 - _lastStageProgress, inDownloading ? "下载中..." : "加载中...");

    void Begin(float range, string text)
    {
        _currentStageProgressRange = range;
        Bar?.UpdateProgressBarText(text);
        OnLoadStageProgress(0);
    }

    public void OnLoadStageProgress(float inProgress) =>
        Bar?.UpdateProgressBarValue(_lastStageProgress + _currentStageProgressRange * inProgress);

    public void OnLoadStageComplete()
    {
        _lastStageProgress += _currentStageProgressRange;
        // A stage that had nothing to do ends without having begun.
        _currentStageProgressRange = 0;
        OnLoadStageProgress(0);
    }

    public void OnRegionLoadComplete(bool inSuccess, BundleLoadErrorType inError)
    {
        KorvexLog.Log(LogChannel, "OnTrackSystemRegionChangeCompleted inSuccess:{0}, will close splash screen", inSuccess);
        WorldInfo.UISystemController?.VeilMenus(false);
        if (_screen.Live() is not { } screen)
            return;
        if (!inSuccess)
        {
            Bar?.UpdateProgressBarText("加载地图中...");
            Bar?.UpdateProgressBarValue(_lastStageProgress);
            return;
        }
        DeviceConfigManager.DefineSafeArea();
        screen.SplashScreenDestroyed += OnSplashScreenDestroyed;
        screen.FadeOutAndHide();
        // What fails after the start keeps nobody waiting.
        if (_updater?.ContentUpdateFailed == true)
            ErrorHandler.ContinueError(ErrorHandler.BundleContentUpdateDownloadFailedError);
    }

    void OnSplashScreenDestroyed(ZPLoadingSplashScreen screen) => Object.Destroy();

    /// <summary>Ends the splash at once, for a player who wants to see what is behind.</summary>
    public void HideAndCleanupCurrentSplashScreenImmediate()
    {
        DeviceConfigManager.DefineSafeArea();
        _screen.Live()?.Hide();
    }
}
