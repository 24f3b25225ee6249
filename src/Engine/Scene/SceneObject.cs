namespace Engine;

/// <summary>
/// A node of the scene: a name, a place, children and components. It lives in a <see cref="World"/>, or outside any as
/// a template that is only read and copied.
/// </summary>
public sealed partial class SceneObject : Thing
{
    readonly List<SceneObject> _children = [];
    readonly List<Component> _components = [];
    bool _active = true;

    /// <summary>Makes a template node, outside any world; <see cref="Create"/> makes a living one.</summary>
    public SceneObject(string name) => Name = name;

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public int Layer { get; set; }
    public World? World { get; private set; }
    public SceneObject? Parent { get; private set; }
    public SceneObject Root => Parent is null ? this : Parent.Root;
    public IReadOnlyList<SceneObject> Children => _children;
    public IReadOnlyList<Component> Components => _components;

    /// <summary>Its rectangle, when it stands in the interface.</summary>
    public Area? Area { get; private set; }

    /// <summary>Survives the loading of another scene. Only roots can.</summary>
    public bool IsKept { get; set; }

    /// <summary>The object's own switch; <see cref="ActiveInHierarchy"/> also asks all parents.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value)
                return;
            _active = value;
            Refresh();
        }
    }

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Makes a living object in the running game.</summary>
    public static SceneObject Create(string name, SceneObject? parent = null)
    {
        var made = new SceneObject(name);
        made.Enter(parent, keepWorld: false);
        return made;
    }

    /// <summary>Makes a component on an object of its own that survives the loading of another scene.</summary>
    public static T CreateKept<T>(string name)
        where T : Component, new()
    {
        var carrier = Create(name);
        carrier.IsKept = true;
        return carrier.Add<T>();
    }

    public static T CreateKept<T>()
        where T : Component, new() => CreateKept<T>(typeof(T).Name);

    /// <summary>
    /// Copies an object with all below it into the running game. Plain records are copied deeply, assets are shared;
    /// Created and Enabled run before this returns.
    /// </summary>
    public static SceneObject Instantiate(SceneObject template, SceneObject? parent = null)
    {
        var copy = Copier.Copy(template);
        copy.Name = template.Name + "(Clone)";
        copy.Enter(parent, keepWorld: false);
        return copy;
    }

    public static SceneObject Instantiate(SceneObject template, Vector3 position, Quaternion rotation)
    {
        var copy = Copier.Copy(template);
        copy.Name = template.Name + "(Clone)";
        (copy.LocalPosition, copy.LocalRotation) = (position, rotation);
        copy.Enter();
        return copy;
    }

    /// <summary>Puts a tree made outside into the running game (or under a template, when the parent is one).</summary>
    public void Enter(SceneObject? parent = null, bool keepWorld = false)
    {
        if (parent is null)
            SetWorld(World.Current);
        SetParent(parent, keepWorld);
        Refresh();
    }

    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        parent = parent.Live();
        if (IsDestroyed || parent == this || parent is not null && parent.IsBelow(this))
            return;
        if (parent == Parent && (parent is not null || World is null || World.Roots.Contains(this)))
            return;
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, Scale) : default;
        Leave();
        Parent = parent;
        if (parent is not null)
        {
            parent._children.Add(this);
            if (parent.World != World)
                SetWorld(parent.World);
        }
        else
            World?.Roots.Add(this);
        Touch();
        Area?.Place();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            var above = parent?.Scale ?? Vector3.One;
            LocalScale = new(Divide(scale.X, above.X), Divide(scale.Y, above.Y), Divide(scale.Z, above.Z));
        }
        Refresh();
    }

    /// <summary>Place among the siblings; later ones are drawn in front in the interface.</summary>
    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? World?.Roots.IndexOf(this) ?? 0;
        set
        {
            var siblings = Parent?._children ?? World?.Roots;
            if (siblings is null || !siblings.Remove(this))
                return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    public void SetLayerBelow(int layer)
    {
        Layer = layer;
        foreach (var child in _children)
            child.SetLayerBelow(layer);
    }

    public bool IsBelow(SceneObject other)
    {
        for (var node = Parent; node is not null; node = node.Parent)
            if (ReferenceEquals(node, other))
                return true;
        return false;
    }

    // Components

    public T Add<T>()
        where T : Component, new() => Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    public T Add<T>(T component)
        where T : Component
    {
        component.Object = this;
        _components.Add(component);
        if (component is Area area)
        {
            Area = area;
            area.Place();
        }
        if (World is not null)
            component.Serial = World.NextSerial();
        if (ActiveInHierarchy)
            component.Refresh();
        return component;
    }

    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
            if (component is T found)
                return found;
        return null;
    }

    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first one on this object or below it, depth first.</summary>
    public T? Below<T>(bool inactive = false)
        where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in _children)
            if ((inactive || child._active) && child.Below<T>(inactive) is { } found)
                return found;
        return null;
    }

    /// <summary>All on this object and below it, depth first.</summary>
    public List<T> AllBelow<T>(bool inactive = false)
        where T : class
    {
        var found = new List<T>();
        Collect(found, inactive);
        return found;
    }

    public void Collect<T>(List<T> into, bool inactive = false)
        where T : class
    {
        foreach (var component in _components)
            if (component is T found)
                into.Add(found);
        foreach (var child in _children)
            if (inactive || child._active)
                child.Collect(into, inactive);
    }

    /// <summary>The nearest one on this object or its parents.</summary>
    public T? Above<T>()
        where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>A child by name or by a path "a/b": direct children first, then depth first below each.</summary>
    public SceneObject? Find(string name)
    {
        var node = this;
        foreach (var part in name.Split('/'))
        {
            node = node._children.Find(c => c.Name == part);
            if (node is null)
                break;
        }
        if (node is not null)
            return node;
        foreach (var child in _children)
            if (child.Find(name) is { } found)
                return found;
        return null;
    }

    // Ending

    /// <summary>
    /// Ends this object and all below it: at once gone for everybody who holds or lists it; the Destroyed hooks run at
    /// the end of the tick.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        var world = World;
        if (world is null)
        {
            MarkDestroyed(null);
            Leave();
            return;
        }
        Active = false;
        MarkDestroyed(world.Graves);
        Leave();
        Parent = null;
    }

    /// <summary>As <see cref="Destroy"/>, with the Destroyed hooks run before this returns.</summary>
    public void DestroyNow()
    {
        var world = World;
        Destroy();
        world?.EmptyGraves(this);
    }

    /// <summary>Ends all below this object in the same way.</summary>
    public void DestroyChildrenNow()
    {
        // Those of an object that is gone went with it, and stay listed.
        while (!IsDestroyed && _children.Count > 0)
            _children[0].DestroyNow();
    }

    internal void Forget(Component component)
    {
        _components.Remove(component);
        if (ReferenceEquals(component, Area))
            Area = null;
    }

    void MarkDestroyed(List<Component>? graves)
    {
        IsDestroyed = true;
        foreach (var component in _components)
        {
            component.IsDestroyed = true;
            if (component.IsCreated)
                graves?.Add(component);
        }
        foreach (var child in _children)
            child.MarkDestroyed(graves);
    }

    void Leave()
    {
        if (Parent is not null)
            Parent._children.Remove(this);
        else
            World?.Roots.Remove(this);
    }

    void SetWorld(World? world)
    {
        World = world;
        if (world is not null)
            foreach (var component in _components)
                component.Serial = world.NextSerial();
        foreach (var child in _children)
            child.SetWorld(world);
    }

    /// <summary>Brings the branch in line after a switch or a parent changed: all flags first, then the hooks.</summary>
    void Refresh()
    {
        bool now = _active && World is not null && !IsDestroyed && (Parent is null || Parent.ActiveInHierarchy);
        if (now == ActiveInHierarchy)
            return;
        var world = World!;
        var changed = world.Borrow();
        Mark(now, changed);
        if (now)
        {
            foreach (var component in changed)
                if (!component.IsDestroyed)
                    component.Refresh();
        }
        else
        {
            foreach (var component in changed)
            {
                component.Refresh();
                world.Routines.Stop(component, null);
            }
        }
        world.Return(changed);
    }

    void Mark(bool now, List<Component> changed)
    {
        ActiveInHierarchy = now;
        changed.AddRange(_components);
        foreach (var child in _children)
            if (child._active)
                child.Mark(now, changed);
    }

    static float Divide(float a, float b) => b == 0 ? 0 : a / b;

    public override string ToString() => Name;
}
