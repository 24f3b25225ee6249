namespace Zephyrine;

/// <summary>
/// Hats or pets. The content of those that the running character wears is in memory, and that of others while a screen needs them.
/// </summary>
public abstract class WornCatalogue<TItem, TInfo> : BundledCatalogue<TItem, TInfo>
    where TItem : WornData<TInfo>, new()
    where TInfo : WornBundleInfo, new()
{
    protected const int None = -1;

    readonly List<int> _desired = [];

    protected WornCatalogue(ContentUpdater.BundleType type)
        : base(type, lowestId: 1)
    {
        Put(new());
        Failed += id => _desired.Remove(id);
    }

    protected abstract IEnumerable<int> GetWornIds(PlayableCharacter character);

    /// <summary>Updates all from a new configuration. Nothing is unloaded yet, because menus may show it.</summary>
    public void Rebuild()
    {
        Refresh();
        Sync([], inUnloadOld: false);
    }

    /// <summary>Loads what the running character wears, and unloads all else.</summary>
    protected void SyncActive() => Sync([], inUnloadOld: true);

    /// <summary>Loads some more beside what the running character wears.</summary>
    protected internal void Sync(IEnumerable<int> more, bool inUnloadOld)
    {
        _desired.Clear();
        if (GameProfile.GetActiveUserData().GetActiveCharacter() is { } character)
            Want(GetWornIds(character));
        Want(more);
        if (inUnloadOld)
            UnloadOthers();
        LoadMissing(None);
    }

    protected internal void SyncForCharacters(IEnumerable<int> characterIds) =>
        Sync(
            characterIds.Select(GameProfile.GetActiveUserData().GetPlayableCharacter).OfType<PlayableCharacter>().SelectMany(GetWornIds),
            inUnloadOld: false
        );

    /// <summary>Loads one more. Listeners are not told of one that is loaded already.</summary>
    protected void LoadOne(int id, bool inPriority, bool inUnloadOld)
    {
        Want([id]);
        if (inUnloadOld)
            UnloadOthers();
        LoadMissing(inPriority ? id : None);
    }

    protected internal void UnloadAll()
    {
        _desired.Clear();
        UnloadOthers();
    }

    void Want(IEnumerable<int> ids)
    {
        foreach (int id in ids)
            if (GetBundleInfo(id) is not null && !_desired.Contains(id))
                _desired.Add(id);
    }

    void UnloadOthers()
    {
        foreach (var info in BundleInfos)
            if (!_desired.Contains(IdOf(info)))
                Unload(IdOf(info));
    }

    void LoadMissing(int priority)
    {
        foreach (int id in _desired.ToArray())
            if (GetItem(id) is { IsLoaded: false })
                Load(id, id == priority);
    }
}
