namespace Engine;

/// <summary>
/// Base of everything that can be destroyed while others still hold it. A destroyed thing equals null from that
/// moment on; its fields stay readable. <c>is null</c>, <c>?.</c> and <c>??</c> see only the reference: chain through
/// <see cref="Things.Live"/> where the thing may be gone.
/// </summary>
public abstract class Thing
{
    [Live]
    public bool IsDestroyed { get; internal set; }

    /// <summary>Why nobody can use what was read from a file, such as "has no corners"; null when it is sound.</summary>
    internal virtual string? FindFault() => null;

    public static bool operator ==(Thing? a, Thing? b)
    {
        bool aMissing = a is null || a.IsDestroyed,
            bMissing = b is null || b.IsDestroyed;
        return aMissing || bMissing ? aMissing && bMissing : ReferenceEquals(a, b);
    }

    public static bool operator !=(Thing? a, Thing? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}

/// <summary>Questions about things that may be gone.</summary>
public static class Things
{
    /// <summary>The thing itself, or null when it is missing or destroyed.</summary>
    public static T? Live<T>(this T? thing)
        where T : Thing => thing is { IsDestroyed: false } ? thing : null;

    public static bool IsAlive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Thing? thing) => thing is { IsDestroyed: false };
}
