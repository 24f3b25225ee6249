using static Zephyrine.CoinSetCatalogue;

namespace Zephyrine;

/// <summary>
/// Loads coin sets, and keeps the coins of one of them, the primary set, ready for the track. Pages that show a set count as its users; a
/// set without users is freed, unless it is the primary one.
/// </summary>
public sealed class CoinSetManager : Component
{
    const string LogChannel = nameof(CoinSetManager);

    /// <summary>Coins of each value that are made ahead.</summary>
    const int DefaultCoinsToPool = 90;

    /// <summary>A set that is loaded, or being loaded.</summary>
    sealed class Entry
    {
        public required CoinSetBundleInfo Info;
        public int Users;

        /// <summary>Null while the set is being loaded.</summary>
        public CoinSet? Set;
    }

    static readonly PerGame<CoinSetManager?> _instance = new();

    readonly Dictionary<int, Entry> _entries = [];
    readonly Pool?[] _pools = new Pool?[3];
    int _wanted = INVALID_COIN_SET_ID;

    public static CoinSetManager? SharedInstance => _instance.Value;

    /// <summary>Per cent of the places for coins that get one.</summary>
    public static float GlobalCoinDropPercentage => ConfigData.Latest<GlobalCoinCurrencyConfigData>().CoinDropPercentage;

    public int PrimaryPooledCoinSetId { get; private set; } = INVALID_COIN_SET_ID;

    public event Action<CoinSet>? CoinSetBundleLoadCompletedEvent;

    /// <summary>Tells the set, and whether it failed only because it has no users any more.</summary>
    public event Action<int, bool>? CoinSetBundleLoadFailedEvent;
    public event Action<int, float>? CoinSetBundleLoadProgressEvent;
    public event Action<int>? CoinSetWillBeUnloadedEvent;

    /// <summary>Tells the set before, or -1, and the new one.</summary>
    public event Action<int, int>? PrimaryPooledCoinSetChangedEvent;

    protected override void Created() => _instance.Value = this;

    /// <summary>The pool of a kind of coin, or null.</summary>
    public Pool? RequestCoinPoolFromPrimaryCoinSet(BonusItemType type) => BonusItem.IsCoin(type) ? _pools[(int)type] : null;

    // The primary set

    /// <summary>
    /// Brings the player's set onto the track, or the default one when his is not on this device and there is no network.
    /// </summary>
    public void LoadPreferredCoinSetAndMakePrimaryImmediately()
    {
        if (Shared.GetBundleInfoForCoinSetId(DEFAULT_SHIPPED_COIN_SET_ID) is null)
        {
            KorvexAssert.Resource("No default coin set data found", KorvexAssert.Type.Always);
            ErrorHandler.FatalError(ErrorHandler.PromoDataNoCoinSetDataError);
            return;
        }
        var preferred = Shared.GetPlayerPreferredSet()!;
        LoadAndMakePrimaryPooledCoinSetById(IsWithinReach(preferred) ? preferred.CoinSetId : DEFAULT_SHIPPED_COIN_SET_ID);
    }

    /// <summary>False when the set is unknown, or when it is not on this device and there is no network.</summary>
    public bool LoadCoinSetByIdAndMakePrimaryImmediately(int id)
    {
        if (id == PrimaryPooledCoinSetId && id != INVALID_COIN_SET_ID)
        {
            // Another set may still be loading: it must not take the place of this one.
            _wanted = INVALID_COIN_SET_ID;
            return true;
        }
        var info = Shared.GetBundleInfoForCoinSetId(id);
        KorvexAssert.Resource(
            info is not null,
            $"LoadCoinSetAndMakeActiveImmediately called with unrecognized coin set:{id}, are bundles up to date?",
            KorvexAssert.Type.Always
        );
        if (info is null)
            return false;
        if (!IsWithinReach(info))
        {
            KorvexLog.Error(
                LogChannel,
                "LoadCoinSetAndMakeActiveImmediately failed because coin set:{0} is not local and no network connection exists",
                id
            );
            return false;
        }
        LoadAndMakePrimaryPooledCoinSetById(id);
        return true;
    }

    static bool IsWithinReach(CoinSetBundleInfo info) =>
        KorvexAssetBundleManager.IsAnyVersionLocal(info) || KorvexNetworkHelper.CheckNetworkStatus();

    /// <summary>The set that was asked for last wins, whichever is loaded first.</summary>
    void LoadAndMakePrimaryPooledCoinSetById(int id, bool priority = false)
    {
        if (id == _wanted)
            return;
        if (id == PrimaryPooledCoinSetId)
        {
            _wanted = INVALID_COIN_SET_ID;
            return;
        }
        _wanted = id;
        var entry = Load(Shared.GetBundleInfoForCoinSetId(id)!, priority);
        if (entry.Set is { } set)
            MakeLoadedCoinSetNewPrimaryPooled(set);
    }

    /// <summary>From now on the track takes its coins from this set, also those that lie there already.</summary>
    public void MakeLoadedCoinSetNewPrimaryPooled(CoinSet set)
    {
        if (set.CoinSetId == PrimaryPooledCoinSetId)
            return;
        var old = (Pool?[])_pools.Clone();
        int before = PrimaryPooledCoinSetId;
        for (int i = 0; i < _pools.Length; i++)
            _pools[i] = set.Coins[i] is { } coin ? new(coin, DefaultCoinsToPool, parent: Object) : null;
        (PrimaryPooledCoinSetId, _wanted) = (set.CoinSetId, INVALID_COIN_SET_ID);
        if (before != INVALID_COIN_SET_ID)
        {
            CoinManager.Instance?.ReplaceAllActiveCoinsWithNewPrimaryPooledCoin();
            foreach (var pool in old)
                pool?.Clear();
            LetGo(before);
            Reports.Send("CoinSetChange", ("FromCoinSetId", before), ("ToCoinSetId", set.CoinSetId));
        }
        PrimaryPooledCoinSetChangedEvent?.Invoke(before, set.CoinSetId);
    }

    // Loading

    /// <summary>Asks for a set on behalf of one user. A set that is here is announced at once.</summary>
    public void LoadCoinSetBundle(CoinSetBundleInfo info)
    {
        var entry = Load(info, priority: false);
        entry.Users++;
        if (entry.Set is not { } set)
            return;
        CoinSetBundleLoadProgressEvent?.Invoke(info.CoinSetId, 1);
        CoinSetBundleLoadCompletedEvent?.Invoke(set);
    }

    Entry Load(CoinSetBundleInfo info, bool priority)
    {
        if (_entries.TryGetValue(info.CoinSetId, out var entry))
            return entry;
        _entries[info.CoinSetId] = entry = new() { Info = info };
        KorvexAssetBundleManager.LoadAssetBundle(
            info,
            name => OnCoinSetLoadCompleted(entry, name),
            (_, error, _, _) => OnCoinSetLoadFailed(entry, error),
            (_, share) => CoinSetBundleLoadProgressEvent?.Invoke(info.CoinSetId, share),
            priority,
            static thing => thing is SceneObject template && template.Get<CoinSet>() is not null
        );
        return entry;
    }

    void OnCoinSetLoadCompleted(Entry entry, string name)
    {
        int id = entry.Info.CoinSetId;
        entry.Set = (
            (KorvexAssetBundleManager.GetAssetBundleMainAsset(name) as SceneObject)?.Get<CoinSet>()
            ?? KorvexAssetBundleManager
                .GetAssetBundleObjects(name)
                ?.OfType<SceneObject>()
                .Select(o => o.Get<CoinSet>())
                .FirstOrDefault(s => s is not null)
        ).Live();
        if (entry.Set is null)
        {
            KorvexAssert.Resource($"Failed to find CoinSet component on main asset:{name}", KorvexAssert.Type.Always);
            OnCoinSetLoadFailed(entry, "no coin set");
            return;
        }
        if (id == _wanted)
            MakeLoadedCoinSetNewPrimaryPooled(entry.Set);
        CoinSetBundleLoadCompletedEvent?.Invoke(entry.Set);
        LetGo(id);
    }

    void OnCoinSetLoadFailed(Entry entry, string error)
    {
        int id = entry.Info.CoinSetId;
        bool nobodyWantsIt = error == BundleErrors.Unloaded;
        KorvexLog.Warn(LogChannel, "Bundle Load FAILED: {0} CoinSetId:{1} - Error:({2})", entry.Info.FileName, id, error);
        if (_entries.GetValueOrDefault(id) == entry)
            _entries.Remove(id);
        CoinSetBundleLoadFailedEvent?.Invoke(id, nobodyWantsIt);
        if (id == DEFAULT_SHIPPED_COIN_SET_ID && !nobodyWantsIt)
            ErrorHandler.FatalError(ErrorHandler.BundleCoinSetDefaultFailedToLoad);
        if (id != _wanted)
            return;
        _wanted = INVALID_COIN_SET_ID;
        KorvexLog.Error(LogChannel, "coin set {0} cannot be loaded: the track keeps set {1}", id, PrimaryPooledCoinSetId);
        if (PrimaryPooledCoinSetId == INVALID_COIN_SET_ID && id != DEFAULT_SHIPPED_COIN_SET_ID)
            LoadAndMakePrimaryPooledCoinSetById(DEFAULT_SHIPPED_COIN_SET_ID, priority: true);
    }

    /// <summary>Takes one user from a set. True when that was the last one and the set was freed.</summary>
    public bool UnloadCoinSetBundle(int id)
    {
        if (!_entries.TryGetValue(id, out var entry))
            return false;
        entry.Users--;
        return LetGo(id);
    }

    /// <summary>Frees every set but the primary one, also those that still have users.</summary>
    public void UnloadAllNonPooledCoinSets()
    {
        foreach (int id in _entries.Keys.ToArray())
        {
            if (id == PrimaryPooledCoinSetId || id == _wanted)
                continue;
            KorvexLog.Warn(LogChannel, "bundle to FORCE REMOVE:{0}", _entries[id].Info.FileName);
            Free(id);
        }
    }

    bool LetGo(int id)
    {
        if (id == PrimaryPooledCoinSetId || id == _wanted || _entries.GetValueOrDefault(id) is not { Users: < 1 })
            return false;
        Free(id);
        return true;
    }

    void Free(int id)
    {
        CoinSetWillBeUnloadedEvent?.Invoke(id);
        if (_entries.Remove(id, out var entry))
            KorvexAssetBundleManager.UnloadAssetBundle(entry.Info.FileName, unloadAllObjects: true);
    }
}
