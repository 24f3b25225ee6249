namespace Engine;

/// <summary>
/// One ability of a scene object. Hooks run in this order: Created (once, at the first activation), Enabled, Started
/// (once, before the first Update), Update and LateUpdate every tick, Disabled, Destroyed.
/// </summary>
public abstract class Component : Thing
{
    internal Hooks Listed;
    internal bool IsCreated,
        IsAwake,
        HasStarted;
    internal int Serial;
    internal ComponentType Kind => _kind ??= ComponentType.Of(GetType());
    ComponentType? _kind;
    bool _enabled = true;

    /// <summary>The object that carries this component; null while the component stands free.</summary>
    [Live]
    public SceneObject Object { get; internal set; } = null!;

    /// <summary>The component's own switch; a disabled one misses only Update and LateUpdate.</summary>
    [Authored]
    public bool IsEnabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            if (Object is { ActiveInHierarchy: true })
                Refresh();
        }
    }

    /// <summary>Enabled, on an object that is active in the hierarchy.</summary>
    public bool IsOn => _enabled && !IsDestroyed && Object is { ActiveInHierarchy: true };

    protected internal virtual void Created() { }

    protected internal virtual void Enabled() { }

    protected internal virtual void Started() { }

    protected internal virtual void Update() { }

    protected internal virtual void LateUpdate() { }

    protected internal virtual void Disabled() { }

    protected internal virtual void Destroyed() { }

    /// <summary>Handed out by a pool, before the caller gets it.</summary>
    protected internal virtual void Spawned() { }

    /// <summary>Taken back by a pool.</summary>
    protected internal virtual void Despawned() { }

    protected internal virtual void FocusChanged(bool hasFocus) { }

    protected internal virtual void PauseChanged(bool paused) { }

    protected internal virtual void Quitting() { }

    protected internal virtual void TriggerEntered(Collider other) { }

    protected internal virtual void TriggerLeft(Collider other) { }

    /// <summary>An animation clip on this object passed one of its events.</summary>
    protected internal virtual void ClipEvent(string name, int value) { }

    /// <summary>
    /// Starts a cooperative routine, which runs at once up to its first wait. It ends for good when this object is
    /// deactivated or destroyed. Null when the object is inactive.
    /// </summary>
    public Steps? Run(IEnumerator<Wait> body, string? name = null, Action<Exception>? failed = null)
    {
        if (Object is not { ActiveInHierarchy: true } || IsDestroyed)
        {
            Log.Info($"{GetType().Name} on '{Object?.Name}' is inactive: its routine {name ?? body.GetType().Name} does not start");
            return null;
        }
        return Object.World!.Routines.Start(this, body, name, failed);
    }

    public void StopSteps(string? name = null) => Object?.World?.Routines.Stop(this, name);

    /// <summary>Calls back after some seconds of game time, even if the object is inactive by then.</summary>
    public void Delay(float seconds, Action call, string? name = null) => Object.World!.Delays.Add(this, seconds, 0, call, name);

    public void Repeat(float first, float every, Action call, string? name = null) =>
        Object.World!.Delays.Add(this, first, every, call, name);

    /// <summary>Drops this component's pending delayed calls of that name, or all of them.</summary>
    public void CancelDelay(string? name = null) => Object?.World?.Delays.Cancel(this, name);

    /// <summary>Takes this component off its object.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        if (IsAwake)
            Sleep();
        Object?.Forget(this);
        if (Object?.World is { } world && IsCreated)
            world.Bury(this);
    }

    internal void Refresh()
    {
        if (IsOn == IsAwake)
            return;
        if (IsOn)
            Wake();
        else
            Sleep();
    }

    internal void Wake()
    {
        if (!IsCreated)
        {
            IsCreated = true;
            Call(Hooks.Created, static c => c.Created());
        }
        // The Created hook may have switched this off or destroyed it, or woken it already.
        if (!IsOn || IsAwake)
            return;
        IsAwake = true;
        Object.World!.Join(this);
        Call(Hooks.Enabled, static c => c.Enabled());
    }

    internal void Sleep()
    {
        if (!IsAwake)
            return;
        IsAwake = false;
        Call(Hooks.Disabled, static c => c.Disabled());
    }

    internal void Call(Hooks hook, Action<Component> call)
    {
        if (hook != 0 && (Kind.Hooks & hook) == 0)
            return;
        try
        {
            call(this);
        }
        catch (Exception error)
        {
            Log.Fault(error, $"{GetType().Name}.{hook} on '{Object?.Name}'");
        }
    }
}
