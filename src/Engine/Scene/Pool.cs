namespace Engine;

/// <summary>
/// Keeps copies of one template ready, so that nothing is made during play. Preloading makes them for real: their
/// Created hooks run then.
/// </summary>
public sealed class Pool
{
    readonly Queue<SceneObject> _ready = new();
    readonly HashSet<SceneObject> _out = [];
    readonly SceneObject? _parent;

    /// <param name="limit">The most copies there may be at once; 0 is no limit.</param>
    public Pool(SceneObject template, int preload = 0, int limit = 0, SceneObject? parent = null)
    {
        Template = template;
        Limit = limit;
        _parent = parent;
        Preload(limit > 0 ? Math.Min(preload, limit) : preload);
    }

    public SceneObject Template { get; }

    /// <summary>The most copies there may be at once; 0 is no limit.</summary>
    public int Limit { get; }

    /// <summary>All copies ever made.</summary>
    public int MadeCount { get; private set; }
    public IReadOnlyCollection<SceneObject> Ready => _ready;
    public IReadOnlyCollection<SceneObject> Out => _out;

    public void Preload(int count)
    {
        for (int i = 0; i < count; i++)
        {
            var made = Make();
            made.Active = false;
            _ready.Enqueue(made);
        }
    }

    /// <summary>The copy that has rested longest, placed, switched on and told; null when the limit is reached.</summary>
    public SceneObject? Spawn(Vector3? position = null, Quaternion? rotation = null, bool activate = true)
    {
        SceneObject? item = null;
        while (item is null && _ready.TryDequeue(out var rested))
            item = rested.Live();
        if (item is null)
        {
            // Some may have ended together with what carried them.
            _out.RemoveWhere(static one => one.IsDestroyed);
            if (Limit > 0 && _out.Count >= Limit)
                return null;
        }
        item ??= Make();
        item.LocalPosition = position ?? Template.LocalPosition;
        item.LocalRotation = rotation ?? Template.LocalRotation;
        item.LocalScale = Template.LocalScale;
        _out.Add(item);
        if (activate)
            item.Active = true;
        Tell(item, Hooks.Spawned, static c => c.Spawned());
        return item;
    }

    /// <summary>Takes a copy back. A second return, or a stranger, is refused.</summary>
    public bool Despawn(SceneObject item)
    {
        if (!_out.Remove(item))
        {
            Log.Warn(
                $"Tried to return instance to pool:({Template.Name}) which doesn't exist in the in-use list for pool, object is:{item.Name}"
            );
            return false;
        }
        if (item.IsDestroyed)
            return true;
        Tell(item, Hooks.Despawned, static c => c.Despawned());
        item.Active = false;
        if (item.Parent != _parent)
            item.SetParent(_parent, keepWorld: false);
        _ready.Enqueue(item);
        return true;
    }

    /// <summary>Destroys every copy, resting or out.</summary>
    public void Clear()
    {
        foreach (var item in _ready)
            item.Destroy();
        foreach (var item in _out.ToArray())
            item.Destroy();
        _ready.Clear();
        _out.Clear();
    }

    SceneObject Make()
    {
        var made = SceneObject.Instantiate(Template, _parent);
        made.Name = Template.Name;
        MadeCount++;
        return made;
    }

    static void Tell(SceneObject item, Hooks hook, Action<Component> call)
    {
        // Plain loops: these lists would make garbage at every use otherwise.
        for (int i = 0; i < item.Components.Count; i++)
            item.Components[i].Call(hook, call);
        for (int i = 0; i < item.Children.Count; i++)
            Tell(item.Children[i], hook, call);
    }
}
