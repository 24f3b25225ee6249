namespace Zephyrine;

/// <summary>
/// Things for sale, each with a content bundle that is in memory only while it is needed. Until then a placeholder made from the
/// configuration stands for the thing.
/// </summary>
public abstract class BundledCatalogue<TItem, TInfo>
    where TItem : StoreItemData<TInfo>, new()
    where TInfo : KorvexAssetBundleInfo, new()
{
    /// <summary>Larger numbers in a configuration are mistakes.</summary>
    const int HighestId = 9999;

    readonly OrderedDictionary<int, TInfo> _infos = [];
    readonly SortedDictionary<int, TItem> _items = [];
    readonly SceneObject _shelf;
    readonly int _lowestId;

    protected BundledCatalogue(ContentUpdater.BundleType type, int lowestId)
    {
        _lowestId = lowestId;
        _shelf = SceneObject.Create(GetType().Name);
        _shelf.IsKept = true;
        ContentUpdater.SharedInstance.SetCatalogue(type, GetBundleInfo);
    }

    /// <summary>The content of a thing was loaded.</summary>
    public event Action<int>? Loaded;
    public event Action<int>? Failed;

    /// <summary>The share of a thing that is loaded, from 0 to 1.</summary>
    public event Action<int, float>? Progressed;

    protected internal abstract int IdOf(TInfo info);
    string LogChannel => GetType().Name;

    /// <summary>All configured things, in the order of the configuration.</summary>
    public IReadOnlyCollection<TInfo> BundleInfos => _infos.Values;

    public TInfo? GetBundleInfo(int id) => _infos.GetValueOrDefault(id);

    /// <summary>All things, by number.</summary>
    public IReadOnlyCollection<TItem> Items => _items.Values;

    public TItem? GetItem(int id) => _items.GetValueOrDefault(id);

    /// <summary>Adds the bundle of a thing, or replaces it; false when its number is out of range.</summary>
    public bool AddOrReplaceBundleInfo(TInfo info)
    {
        int id = IdOf(info);
        if (id < _lowestId || id > HighestId)
            return false;
        _infos[id] = info;
        return true;
    }

    /// <summary>Updates all things from the configuration. Content that is loaded or loading stays, because something shows it.</summary>
    protected void Refresh()
    {
        foreach (var (id, info) in _infos)
        {
            var item = GetItem(id);
            if (item is { IsLoaded: true })
                item.BundleInfo = info;
            else if (item?.BundleInfo != info)
            {
                bool isAwaited = item is { IsLoading: true };
                PutPlaceholder(info);
                if (isAwaited)
                    Load(id);
            }
        }
    }

    /// <summary>Puts a thing into the catalogue. It takes over the prices of the one that it replaces.</summary>
    public void Put(TItem item)
    {
        int id = IdOf(item.BundleInfo);
        if (item.Object is null)
            SceneObject.Create(item.DisplayName, _shelf).Add(item);
        if (_items.TryGetValue(id, out var before) && before != item)
        {
            if (before.UnlockInfos.Count > 0)
                item.UnlockInfos = before.UnlockInfos;
            before.Object.Destroy();
        }
        _items[id] = item;
        Prepare(item);
    }

    /// <summary>Completes a thing that was just put into the catalogue.</summary>
    protected virtual void Prepare(TItem item) { }

    TItem PutPlaceholder(TInfo info)
    {
        TItem placeholder = new() { BundleInfo = info, IsTemporaryData = true };
        Put(placeholder);
        return placeholder;
    }

    // Content

    /// <summary>
    /// Loads the content of a thing, also if it is loaded already. While it is loading, this can only raise its priority.
    /// </summary>
    protected internal void Load(int id, bool priority = false)
    {
        if (GetItem(id) is { IsLoading: true } awaited)
        {
            if (priority)
                KorvexAssetBundleManager.LoadAssetBundle(awaited.BundleInfo, completed: null, failed: null, priority: true);
            return;
        }
        if (GetBundleInfo(id) is not { } info)
        {
            KorvexLog.Error(LogChannel, "There was no bundle info for Id {0}!", id);
            Failed?.Invoke(id);
            return;
        }
        PutPlaceholder(info).IsLoading = true;
        KorvexAssetBundleManager.LoadAssetBundle(
            info,
            name => OnLoaded(info, name),
            (name, error, url, isShipped) => OnFailed(info, name, error, url, isShipped),
            (_, share) => OnProgress(info, share),
            priority,
            IsContent
        );
    }

    /// <summary>Frees the content of a thing.</summary>
    protected void Unload(int id)
    {
        if (GetBundleInfo(id) is not { } info || GetItem(id) is not { } item || item is { IsTemporaryData: true, IsLoading: false })
            return;
        PutPlaceholder(info);
        KorvexAssetBundleManager.UnloadAssetBundle(info.FileName, unloadAllObjects: true);
    }

    /// <summary>The placeholder that waits for this bundle; null when the content is no longer needed.</summary>
    TItem? Waiting(TInfo info) => GetItem(IdOf(info)) is { IsLoading: true } item && item.BundleInfo == info ? item : null;

    void OnProgress(TInfo info, float share)
    {
        if (Waiting(info) is not { } item)
            return;
        item.LoadingProgress = share;
        Progressed?.Invoke(IdOf(info), share);
    }

    static bool IsContent(Thing thing) => thing is SceneObject template && template.Get<TItem>() is not null;

    void OnLoaded(TInfo info, string name)
    {
        if (Waiting(info) is null)
            return;
        if (KorvexAssetBundleManager.GetAssetBundleObjects(name)?.FirstOrDefault(IsContent) is not SceneObject template)
        {
            OnFailed(
                info,
                name,
                $"it holds no {typeof(TItem).Name}",
                null,
                info.BundleLocation == AssetBundleLocation.Shipped,
                isEmpty: true
            );
            return;
        }
        var item = SceneObject.Instantiate(template, _shelf).Get<TItem>()!;
        (item.BundleInfo, item.LoadingProgress) = (info, 1);
        item.InitializeData();
        Put(item);
        OnLoadCompleted(item);
        Loaded?.Invoke(IdOf(info));
    }

    /// <param name="isEmpty">The bundle was loaded, but does not contain the thing.</param>
    void OnFailed(TInfo info, string name, string error, string? url, bool isShipped, bool isEmpty = false)
    {
        if (Waiting(info) is not { } item)
            return;
        KorvexLog.Warn(
            LogChannel,
            "Bundle Load FAILED: {0} - {1}{2}, IsShippedBundle: {3}",
            name,
            error,
            url is null ? "" : " URL: " + url,
            isShipped
        );
        item.IsLoading = false;
        item.FailedToLoad = true;
        item.LoadingProgress = -1;
        OnLoadFailed(item, error, url, isShipped, isEmpty);
        Failed?.Invoke(IdOf(info));
    }

    protected virtual void OnLoadCompleted(TItem item) { }

    protected virtual void OnLoadFailed(TItem item, string error, string? url, bool isShipped, bool isEmpty) { }
}
