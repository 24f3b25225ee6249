using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>
/// What the graphics card holds of the game's assets. A copy is made when its asset is first drawn, and freed once the
/// asset was unloaded or nobody holds it any more.
/// </summary>
public sealed class CardStore<TAsset, TCopy>(Func<TAsset, TCopy> load) : IDisposable
    where TAsset : Asset
    where TCopy : class, IDisposable
{
    readonly ConditionalWeakTable<TAsset, TCopy> _copies = [];
    readonly List<(WeakReference<TAsset> Asset, TCopy Copy)> _loaded = [];

    public int Count => _loaded.Count;

    public TCopy Of(TAsset asset)
    {
        if (_copies.TryGetValue(asset, out var copy))
            return copy;
        copy = load(asset);
        _copies.Add(asset, copy);
        _loaded.Add((new(asset), copy));
        return copy;
    }

    /// <summary>Frees the copies whose assets are gone.</summary>
    public void Sweep()
    {
        for (int i = _loaded.Count - 1; i >= 0; i--)
        {
            var (held, copy) = _loaded[i];
            bool lives = held.TryGetTarget(out var asset);
            if (lives && !asset!.IsDestroyed)
                continue;
            if (lives)
                _copies.Remove(asset!);
            copy.Dispose();
            _loaded[i] = _loaded[^1];
            _loaded.RemoveAt(_loaded.Count - 1);
        }
    }

    public void Dispose()
    {
        foreach (var (_, copy) in _loaded)
            copy.Dispose();
        _loaded.Clear();
        _copies.Clear();
    }
}
