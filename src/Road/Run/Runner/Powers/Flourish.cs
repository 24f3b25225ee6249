namespace Zephyrine;

/// <summary>
/// A short effect that happens at some place and is over: the sparkle of a coin, the dust of a fall. It goes back to its
/// pool by itself.
/// </summary>
public sealed class Flourish : Component
{
    const string Folder = "Effects/";
    const int Preload = 2;

    static readonly PerGame<Dictionary<string, Pool?>> _pools = new(() => []);

    List<ParticleSystem> _systems = [];
    Pool? _home;

    /// <summary>Shows one of the effects of the content; a missing one shows nothing.</summary>
    /// <param name="carrier">Takes it along on its way.</param>
    public static void Show(string name, Vector3 place, Quaternion? rotation = null, SceneObject? carrier = null)
    {
        if (!_pools.Value.TryGetValue(name, out var pool))
            _pools.Value[name] = pool = Resources.Load<SceneObject>(Folder + name) is { } template ? new(template, Preload) : null;
        if (pool?.Spawn(place, rotation) is not { } shown)
            return;
        shown.Get<Flourish>()!._home = pool;
        if (carrier is not null)
            shown.SetParent(carrier);
    }

    protected override void Created() => _systems = Object.AllBelow<ParticleSystem>(inactive: true);

    protected override void Update()
    {
        foreach (var system in _systems)
            if (system.IsPlaying || system.IsPaused)
                return;
        _home?.Despawn(Object);
    }
}
