namespace Zephyrine;

/// <summary>
/// Brings content bundles, one after the other: from the player's cache or the game's own files, and beside them from the server.
/// Every request ends in one answer, completed or failed, unless its bundle is unloaded while it still waits. Users of a
/// bundle count themselves; the manager lets it go at the first word.
/// </summary>
public sealed partial class KorvexAssetBundleManager : Component
{
    /// <summary>One error costs nobody else anything. After so many in a row, those who wait do not wait for a silent server again, for so many seconds.</summary>
    const int ErrorsOfSilence = 2;
    const double SilencePause = 5;

    internal const string LogChannel = "AssetBundle";

    /// <summary>The folder of the bundles in the game's own content.</summary>
    public const string ShippedFolder = "Bundles";

    static readonly PerGame<KorvexAssetBundleManager> _instance = new(static () =>
        SceneObject.CreateKept<KorvexAssetBundleManager>("AssetBundleManager")
    );

    readonly BundleFolders _folders = new();
    readonly List<AssetBundleTrackingInfo> _pending = [],
        _underWay = [];
    readonly Dictionary<string, AssetBundleTrackingInfo> _loaded = [];

    /// <summary>Where the server has something else than the record tells of. It will hardly have the right file a moment later.</summary>
    readonly HashSet<string> _wrong = [];
    bool _downloadEnabled = true;

    public static KorvexAssetBundleManager GetAssetBundleManager() => _instance.Value;

    internal static BundleFolders Folders => _instance.Value._folders;
    internal static IReadOnlyDictionary<string, AssetBundleTrackingInfo> Loaded => _instance.Value._loaded;

    public static string LocalRootPath
    {
        get => Folders.Local;
        set => Folders.Local = value;
    }
    public static string ShippedRootPath
    {
        get => Folders.Shipped;
        set => Folders.Shipped = value;
    }
    public static string OnlineRootPath
    {
        get => Folders.Online;
        set => Folders.Online = value;
    }

    /// <summary>Where a bundle that ships with the game must lie below <see cref="ShippedRootPath"/>.</summary>
    public static string ShippedPath(KorvexAssetBundleInfo bundleInfo) => BundleFolders.ShippedPath(bundleInfo);

    int _errorsInRow;
    double _lastError;

    /// <summary>Until it is set, requests only wait.</summary>
    [Live]
    public bool IsReady { get; set; }
    public static bool ReadyToProcess
    {
        get => _instance.Value.IsReady;
        set => _instance.Value.IsReady = value;
    }

    /// <summary>Opens the files, from the moment in which the program began.</summary>
    [Live]
    public FirstBundles First { get; set; } = new(null);

    /// <summary>Seconds without a sign of life after which a server is given up.</summary>
    [Live]
    public float NetworkTimeoutLength { get; set; } = 20;

    /// <summary>Told of every bundle, after those who asked for it.</summary>
    public event Action<string>? OnBundleLoadStartEvent;
    public event AssetBundleDelegate_LoadProgress? OnBundleLoadProgressEvent;
    public event AssetBundleDelegate_LoadCompleted? OnBundleLoadCompletedEvent;
    public event AssetBundleDelegate_LoadFailed? OnBundleLoadFailedEvent;

    /// <summary>Given each thing of a bundle that has just come, before anybody else has it.</summary>
    public event Action<Thing>? OnFixupNewlyLoadedObject;

    public static BundleLoadErrorType BundleErrorToType(string? error) => BundleErrors.TypeOf(error);

    /// <summary>Asks for a bundle and its objects. One that is loaded already is answered within this call.</summary>
    /// <param name="priority">Goes before all that wait.</param>
    /// <param name="content">Finds what the caller wants of it. A file without that counts as damaged, and another version takes its place.</param>
    public static void LoadAssetBundle(
        KorvexAssetBundleInfo bundleInfo,
        AssetBundleDelegate_LoadCompleted? completed,
        AssetBundleDelegate_LoadFailed? failed,
        AssetBundleDelegate_LoadProgress? progress = null,
        bool priority = false,
        Predicate<Thing>? content = null
    ) => _instance.Value.Request(bundleInfo, false, priority, completed, failed, progress, content);

    /// <summary>Fetches a bundle from the server into the cache without loading it.</summary>
    public static void DownloadAssetBundle(
        KorvexAssetBundleInfo bundleInfo,
        AssetBundleDelegate_LoadCompleted? completed,
        AssetBundleDelegate_LoadFailed? failed,
        AssetBundleDelegate_LoadProgress? progress = null,
        bool priority = false
    ) => _instance.Value.Request(bundleInfo, true, priority, completed, failed, progress, null);

    /// <summary>The bundle can be loaded without the server: a newer game may bring what older ones have to fetch.</summary>
    public static bool IsBundleLocal(KorvexAssetBundleInfo bundleInfo) =>
        bundleInfo.BundleLocation == AssetBundleLocation.Shipped || _instance.Value.Files(bundleInfo).Any();

    /// <summary>The bundle can be loaded without the server, be it in another version.</summary>
    public static bool IsAnyVersionLocal(KorvexAssetBundleInfo bundleInfo) =>
        IsBundleLocal(bundleInfo) || Folders.OtherFiles(bundleInfo).Any();

    /// <summary>
    /// Tells of a region and its zones as they are here in place of the versions that are wanted. They fit together where one version of
    /// the region is whole.
    /// </summary>
    public static RegionBundleInfo FindOtherVersion(RegionBundleInfo region)
    {
        var manager = _instance.Value;
        RegionBundleInfo other = new();
        other.FromDict(region.ToDict());
        other.BundleVersion = manager
            .Versions(region)
            .Select(static here => here.Own)
            .OrderByDescending(version => region.ZoneBundles.TrueForAll(zone => manager.Versions(zone).Any(here => here.Parent == version)))
            .FirstOrDefault(region.BundleVersion);
        foreach (var zone in other.ZoneBundles)
            (zone.ParentVersion, zone.BundleVersion) = manager
                .Versions(zone)
                .OrderByDescending(here => here.Parent == other.BundleVersion)
                .FirstOrDefault((zone.ParentVersion, zone.BundleVersion));
        return other;
    }

    /// <summary>Those in which a bundle is here, the wanted one first.</summary>
    IEnumerable<(int Parent, int Own)> Versions(TrackBundleInfo bundle) =>
        Files(bundle)
            .Select(static wanted => wanted.File)
            .Concat(_folders.OtherFiles(bundle).Select(static other => other.File))
            .Select(static file => BundleFolders.VersionOf(new(file)));

    /// <summary>Deletes every downloaded bundle.</summary>
    public static void ClearLocalCache()
    {
        KorvexLog.ForceWarn(LogChannel, "Clearing local bundle cache!!!!\n\tPath = {0}", LocalRootPath);
        KorvexFileSystem.DeleteDirectory(LocalRootPath);
    }

    /// <summary>What a loaded bundle is about, and all that it holds; null when it is not loaded.</summary>
    public static Thing? GetAssetBundleMainAsset(string name) => Loaded.GetValueOrDefault(name)?.Bundle?.Main.Live();

    public static IReadOnlyCollection<Thing>? GetAssetBundleObjects(string name) => Loaded.GetValueOrDefault(name)?.Bundle?.Things.Values;

    /// <summary>Writes into the log which bundles are loaded, and which wait.</summary>
    public static void DumpLoadedBundles()
    {
        var manager = _instance.Value;
        KorvexLog.ForceLog(
            LogChannel,
            "Loaded: {0} --- CurrentlyLoading: {1} --- Pending: {2}",
            string.Join(", ", manager._loaded.Keys),
            manager._underWay.Count == 0 ? "NULL" : string.Join(", ", manager._underWay.Select(static coming => coming.Name)),
            string.Join(", ", manager._pending.Select(static waiting => waiting.Name))
        );
    }

    /// <summary>Lets a bundle go. One that still waits is forgotten without an answer; one that is on its way fails at its end.</summary>
    /// <param name="unloadAllObjects">False keeps its objects alive and the bundle known, so that the next request is answered at once.</param>
    public static void UnloadAssetBundle(string name, bool unloadAllObjects) => _instance.Value.Unload(name, unloadAllObjects);

    void Request(
        KorvexAssetBundleInfo info,
        bool downloadOnly,
        bool priority,
        AssetBundleDelegate_LoadCompleted? completed,
        AssetBundleDelegate_LoadFailed? failed,
        AssetBundleDelegate_LoadProgress? progress,
        Predicate<Thing>? content
    )
    {
        string name = info.FileName;
        // A request that only fetches a bundle stands apart from those that want to use it: these may be taken back, or be content with an
        // older version.
        var request = _pending.Find(waiting => waiting.Name == name && waiting.DownloadOnly == downloadOnly);
        if (request is null && !downloadOnly && _loaded.ContainsKey(name))
        {
            progress?.Invoke(name, 1);
            completed?.Invoke(name);
            return;
        }
        if (request is null && !downloadOnly && FindUnderWay(name) is { } current)
        {
            current.UnloadOnLoadCompletion = false;
            current.Join(completed, failed, progress, content);
            return;
        }
        if (request is null || priority)
        {
            if (request is not null)
                _pending.Remove(request);
            request ??= new(info, downloadOnly);
            _pending.Insert(priority ? 0 : _pending.Count, request);
        }
        request.Join(completed, failed, progress, content);
    }

    AssetBundleTrackingInfo? FindUnderWay(string name) => _underWay.Find(coming => coming.Name == name && !coming.DownloadOnly);

    void Unload(string name, bool unloadAllObjects)
    {
        if (_loaded.TryGetValue(name, out var bundle))
        {
            if (!unloadAllObjects)
                return;
            _loaded.Remove(name);
            Free(bundle);
            return;
        }
        _pending.RemoveAll(waiting => waiting.Name == name && !waiting.DownloadOnly);
        if (FindUnderWay(name) is { } current)
            current.UnloadOnLoadCompletion = true;
    }

    static void Free(AssetBundleTrackingInfo bundle)
    {
        if (bundle.Bundle is null)
            return;
        foreach (var thing in bundle.Bundle.Things.Values)
        {
            if (thing is SceneObject template)
                template.Destroy();
            else if (thing is Asset asset)
                asset.Unload();
        }
        bundle.Bundle = null;
    }
}
