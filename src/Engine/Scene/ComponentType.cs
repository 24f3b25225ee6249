using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The hooks a component type overrides; empty ones are never called.</summary>
[Flags]
public enum Hooks
{
    Created = 1,
    Enabled = 2,
    Started = 4,
    Update = 8,
    LateUpdate = 16,
    Disabled = 32,
    Destroyed = 64,
    FocusChanged = 128,
    PauseChanged = 256,
    Quitting = 512,
    Spawned = 1024,
    Despawned = 2048,
    TriggerEntered = 4096,
    TriggerLeft = 8192,
    ClipEvent = 16384,
}

/// <summary>What the engine knows of a component type: its hooks, its place in a tick and its name.</summary>
public sealed class ComponentType
{
    static readonly ConcurrentDictionary<Type, ComponentType> _known = new();

    public Hooks Hooks { get; }
    public int Order { get; }

    ComponentType(Type type)
    {
        foreach (var hook in Enum.GetValues<Hooks>())
        {
            var method = type.GetMethod(hook.ToString(), BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
            if (method?.DeclaringType != typeof(Component))
                Hooks |= hook;
        }
        Order = type.GetCustomAttribute<OrderAttribute>()?.Order ?? 0;
    }

    public static ComponentType Of(Type type) => _known.GetOrAdd(type, static t => new(t));
}
