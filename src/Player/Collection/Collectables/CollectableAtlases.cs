namespace Zephyrine;

/// <summary>The pictures of collectable categories and of their pages, in memory while a screen shows them. Each load wants one unload.</summary>
public sealed class CollectableAtlases
{
    sealed class Entry
    {
        public int Users;
        public SpriteAtlas? Atlas;
    }

    static readonly PerGame<CollectableAtlases> _shared = new(static () => new());

    readonly Dictionary<string, Entry> _entries = [];

    public static CollectableAtlases SharedInstance => _shared.Value;

    /// <summary>Tells the number of a category or page, and whether it is a page.</summary>
    public event Action<int, bool>? OnLoadingCompleted,
        OnLoadingFailed;
    public event Action<int, bool, float>? OnLoadingProgressChanged;

    /// <summary>The pictures of a bundle, or null while they are not loaded.</summary>
    public SpriteAtlas? GetAtlas(CollectablesBundleInfo? info) =>
        info is null ? null : _entries.GetValueOrDefault(info.FileName)?.Atlas.Live();

    /// <summary>Loads the pictures of a bundle. If they are in memory, listeners are told within this call.</summary>
    public void LoadAtlas(CollectablesBundleInfo? info, bool inIsPage = false)
    {
        if (info is null)
            return;
        if (_entries.TryGetValue(info.FileName, out var known))
        {
            known.Users++;
            if (known.Atlas is null)
                return;
            OnLoadingProgressChanged?.Invoke(info.ID, inIsPage, 1);
            OnLoadingCompleted?.Invoke(info.ID, inIsPage);
            return;
        }
        Entry entry = _entries[info.FileName] = new() { Users = 1 };
        KorvexAssetBundleManager.LoadAssetBundle(info, OnLoaded, OnFailed, OnProgress, content: static thing => thing is SpriteAtlas);

        bool IsWanted() => _entries.GetValueOrDefault(info.FileName) == entry;

        void OnProgress(string name, float share)
        {
            if (IsWanted())
                OnLoadingProgressChanged?.Invoke(info.ID, inIsPage, share);
        }

        void OnLoaded(string name)
        {
            if (!IsWanted())
                return;
            entry.Atlas = KorvexAssetBundleManager.GetAssetBundleObjects(name)?.OfType<SpriteAtlas>().FirstOrDefault();
            if (entry.Atlas is null)
                OnFailed(name, "it holds no sprite atlas", null, false);
            else
                OnLoadingCompleted?.Invoke(info.ID, inIsPage);
        }

        void OnFailed(string name, string error, string? url, bool isShipped)
        {
            if (!IsWanted())
                return;
            KorvexLog.Warn(
                nameof(CollectablesManager),
                "Bundle Load FAILED: {0} - {1}{2}, IsShippedBundle: {3}",
                name,
                error,
                url is null ? "" : " URL: " + url,
                isShipped
            );
            _entries.Remove(info.FileName);
            OnLoadingFailed?.Invoke(info.ID, inIsPage);
        }
    }

    public void UnloadAtlas(CollectablesBundleInfo? info)
    {
        if (info is null || !_entries.TryGetValue(info.FileName, out var entry) || --entry.Users > 0)
            return;
        _entries.Remove(info.FileName);
        KorvexAssetBundleManager.UnloadAssetBundle(info.FileName, unloadAllObjects: true);
    }
}
