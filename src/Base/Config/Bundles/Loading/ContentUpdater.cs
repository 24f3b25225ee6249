namespace Zephyrine;

/// <summary>
/// Fetches, once the configuration is known, the bundles that it calls for and that are not on this device. An update always
/// ends with <see cref="OnContentUpdateCompletedEvent"/>, however many of its bundles failed.
/// </summary>
public sealed class ContentUpdater
{
    const string LogChannel = "ContentUpdater";
    const float Mebibyte = 1 << 20;

    /// <summary>What a bundle's number says about it. The number of the thing itself is added.</summary>
    public enum BundleType
    {
        TrackRegion = 1_000_000,
        Character = 2_000_000,
        Collectable = 3_000_000,
        Attachment = 4_000_000,
        CoinSet = 5_000_000,
        WebTexture = 6_000_000,
        HudTheme = 7_000_000,
        Pet = 8_000_000,
    }

    static readonly PerGame<ContentUpdater> _shared = new(() => new());

    readonly Dictionary<BundleType, Func<int, KorvexAssetBundleInfo?>> _catalogues = [];
    readonly List<int> _guids = [];

    /// <summary>Told of already: open pages ask each second.</summary>
    readonly HashSet<int> _unknown = [];
    List<KorvexAssetBundleInfo> _bundlesToDownload = [];
    int _completedDownloads,
        _coveredGuids;
    bool _isDownloading,
        _failed;

    public static ContentUpdater SharedInstance => _shared.Value;

    public event Action? OnContentUpdateStartEvent;

    /// <summary>0 to 1 over all bundles.</summary>
    public event Action<float>? OnContentUpdateProgressEvent;
    public event Action? OnContentUpdateCompletedEvent;

    /// <summary>Whether the last update missed something; it tells once.</summary>
    public bool ContentUpdateFailed
    {
        get
        {
            bool failed = _failed;
            _failed = false;
            return failed;
        }
    }

    public static int GetBundleGuidFromTypeId(BundleType type, int id) => (int)type + id;

    public static (BundleType Type, int Id) GetBundleTypeIdFromGuid(int guid)
    {
        int id = guid % (int)BundleType.TrackRegion;
        return ((BundleType)(guid - id), id);
    }

    public static string ConvertBytesToMebibyteString(long bytes) => $"{bytes / Mebibyte:0.000} MiB";

    /// <summary>A feature tells where the records of its bundles are. Types that nobody knows are never fetched.</summary>
    public void SetCatalogue(BundleType type, Func<int, KorvexAssetBundleInfo?> find) => _catalogues[type] = find;

    /// <summary>The next update must have this bundle. The one under way may fetch an older version of it.</summary>
    public void AddGuid(int guid)
    {
        if (_guids.IndexOf(guid, _isDownloading ? _coveredGuids : 0) < 0)
            _guids.Add(guid);
    }

    public bool IsAllContentUpdated(IEnumerable<int> guids) => GetBundleDownloadListFromGuidSet(guids).Count == 0;

    /// <summary>Those of the bundles, and of the zones of regions, that are not on this device.</summary>
    public List<KorvexAssetBundleInfo> GetBundleDownloadListFromGuidSet(IEnumerable<int> guids)
    {
        var missing = new List<KorvexAssetBundleInfo>();
        foreach (int guid in guids)
        {
            var (type, id) = GetBundleTypeIdFromGuid(guid);
            if (!_catalogues.TryGetValue(type, out var find))
                continue;
            var bundle = find(id);
            if (bundle is not null)
                missing.AddRange(bundle is RegionBundleInfo region ? [region, .. region.ZoneBundles] : [bundle]);
            else if (_unknown.Add(guid))
                KorvexAssert.Resource($"Invalid {Name(type)} bundle id: {id}", KorvexAssert.Type.Always);
        }
        missing.RemoveAll(KorvexAssetBundleManager.IsBundleLocal);
        return missing;
    }

    public void StartDownload()
    {
        if (_bundlesToDownload.Count > 0)
        {
            KorvexLog.Warn(LogChannel, "Content Updater already in use");
            // The list of a start without a network is no reason to let the next start wait for ever.
            if (_isDownloading)
                return;
        }
        _bundlesToDownload = GetBundleDownloadListFromGuidSet(_guids);
        _failed = false;
        if (_bundlesToDownload.Count == 0)
        {
            KorvexLog.ForceLog(LogChannel, "No content to update");
            OnContentUpdateCompletedEvent?.Invoke();
            return;
        }
        KorvexLog.ForceLog(
            LogChannel,
            "Content Updater needs to download:{0} bundles, which is:{1} of data: {2}",
            _bundlesToDownload.Count,
            ConvertBytesToMebibyteString(_bundlesToDownload.Sum(bundle => bundle.BundleSize)),
            string.Join(", ", _bundlesToDownload.Select(bundle => bundle.FileName))
        );
        if (!KorvexNetworkHelper.CheckNetworkStatus())
        {
            KorvexLog.Log(LogChannel, "No network connection to download required content");
            _failed = true;
            KorvexNetworkHelper.OnNetworkReachabilityChanged -= TryAgain;
            KorvexNetworkHelper.OnNetworkReachabilityChanged += TryAgain;
            OnContentUpdateCompletedEvent?.Invoke();
            return;
        }
        (_isDownloading, _coveredGuids) = (true, _guids.Count);
        OnContentUpdateStartEvent?.Invoke();
        foreach (var bundle in _bundlesToDownload.ToArray())
            KorvexAssetBundleManager.DownloadAssetBundle(bundle, BundleLoadCompleted, BundleLoadFailed, BundleLoadProgress);
    }

    /// <summary>What a start without a network had to leave comes as soon as there is one.</summary>
    void TryAgain(NetworkReachability before, NetworkReachability now)
    {
        if (now == NetworkReachability.NotReachable)
            return;
        KorvexNetworkHelper.OnNetworkReachabilityChanged -= TryAgain;
        if (!_isDownloading)
            StartDownload();
    }

    void BundleLoadProgress(string name, float progress) =>
        OnContentUpdateProgressEvent?.Invoke((_completedDownloads + progress) / _bundlesToDownload.Count);

    void BundleLoadFailed(string name, string error, string? url, bool isShipped)
    {
        KorvexLog.Log(
            LogChannel,
            "Content Update Failed on bundle {0}: {1}{2}, IsShippedBundle: {3}",
            name,
            error,
            url is null ? "" : " URL: " + url,
            isShipped
        );
        _failed = true;
        BundleLoadCompleted(name);
    }

    void BundleLoadCompleted(string name)
    {
        if (++_completedDownloads < _bundlesToDownload.Count)
        {
            BundleLoadProgress(name, 0);
            return;
        }
        KorvexLog.Log(LogChannel, "Content Update Complete");
        _guids.RemoveRange(0, _coveredGuids);
        _bundlesToDownload = [];
        (_completedDownloads, _isDownloading) = (0, false);
        OnContentUpdateCompletedEvent?.Invoke();
        // What was called for meanwhile.
        if (_guids.Count > 0 && !_isDownloading)
            StartDownload();
    }

    static string Name(BundleType type) =>
        type switch
        {
            BundleType.TrackRegion => "region",
            BundleType.Collectable => "collectables",
            BundleType.HudTheme => "hud",
            _ => type.ToString().ToLowerInvariant(),
        };
}
