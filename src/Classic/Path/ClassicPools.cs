namespace Zephyrine;

/// <summary>Copies of the classic game's models, taken back and handed out again.</summary>
public sealed class ClassicPools : Component
{
    static readonly PerGame<ClassicPools?> _current = new();

    readonly Dictionary<string, Pool> _pools = [];
    readonly Dictionary<SceneObject, Pool> _homes = [];

    protected override void Created() => _current.Value = this;

    /// <summary>The template of a classic thing by its short name, or null with an error.</summary>
    public static SceneObject? Template(string name)
    {
        var template = Resources.Load<SceneObject>($"Prefabs/Sanctor/{name}_prefab");
        if (template is null)
            Log.Error($"Could not load prefab: {name}");
        return template;
    }

    public static SceneObject? Spawn(string name, SceneObject parent)
    {
        if (_current.Value is not { } pools)
            return null;
        if (!pools._pools.TryGetValue(name, out var pool))
        {
            if (Template(name) is not { } template)
                return null;
            pools._pools[name] = pool = new(template, parent: pools.Object);
        }
        var made = pool.Spawn()!;
        pools._homes[made] = pool;
        made.SetParent(parent, keepWorld: false);
        return made;
    }

    /// <summary>Takes a copy back; any other object is destroyed.</summary>
    public static void Return(SceneObject thing)
    {
        if (_current.Value is { } pools && pools._homes.TryGetValue(thing, out var pool))
            pool.Despawn(thing);
        else
            thing.Destroy();
    }
}
