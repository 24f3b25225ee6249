namespace Engine;

/// <summary>Where a ray met something.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>The small physics of the game: spheres that enter boxes, and rays that see everything as it stands now.</summary>
public sealed class Physics
{
    static readonly PerGame<Physics> _current = new(() => new());

    Physics() => World.Current.ContactPhase += Meet;

    internal static Physics Current => _current.Value;
    internal List<Collider> Colliders { get; } = [];
    internal List<SphereCollider> Movers { get; } = [];

    /// <summary>The nearest collider on the given layers (a bit for each) that the ray meets.</summary>
    /// <param name="alsoInactive">One collider that is asked although its object is switched off.</param>
    public static bool Ray(Vector3 from, Vector3 direction, float length, int layers, out RayHit hit, Collider? alsoInactive = null)
    {
        hit = default;
        direction = Space.Unit(direction);
        float nearest = length;
        bool found = false;
        foreach (var collider in Current.Colliders)
            if ((layers & 1 << collider.Object.Layer) != 0)
                found |= Try(collider, ref hit);
        if (alsoInactive.IsAlive() && !alsoInactive.IsOn)
            found |= Try(alsoInactive, ref hit);
        return found;

        bool Try(Collider collider, ref RayHit hit)
        {
            if (!collider.Ray(from, direction, nearest, out float distance, out var normal))
                return false;
            nearest = distance;
            hit = new(collider, from + direction * distance, normal, distance);
            return true;
        }
    }

    internal void Forget(Collider collider)
    {
        Colliders.Remove(collider);
        if (collider is not BoxCollider box)
            return;
        foreach (var mover in Movers)
            mover.Forget(box);
    }

    void Meet()
    {
        for (int i = 0; i < Movers.Count; i++)
            Movers[i].Meet(Colliders);
    }
}
