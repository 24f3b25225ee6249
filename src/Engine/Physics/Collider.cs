namespace Engine;

/// <summary>A shape that rays hit and that moving spheres enter.</summary>
public abstract class Collider : Component
{
    protected internal override void Enabled() => Physics.Current.Colliders.Add(this);

    protected internal override void Disabled() => Physics.Current.Forget(this);

    internal abstract bool Ray(Vector3 from, Vector3 direction, float length, out float distance, out Vector3 normal);
}

/// <summary>A box, turned and scaled with its object.</summary>
public class BoxCollider : Collider
{
    public Vector3 Center;
    public Vector3 Size = Vector3.One;

    internal override bool Ray(Vector3 from, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, default);
        var start = Object.ToLocal(from) - Center;
        var way = Object.ToLocal(from + direction) - Center - start;
        var half = Size / 2;
        float enter = 0,
            leave = length;
        int side = -1;
        for (int i = 0; i < 3; i++)
        {
            if (MathF.Abs(way[i]) < 1e-8f)
            {
                if (MathF.Abs(start[i]) > half[i])
                    return false;
                continue;
            }
            float a = (-half[i] - start[i]) / way[i],
                b = (half[i] - start[i]) / way[i];
            if (a > b)
                (a, b) = (b, a);
            if (a > enter)
                (enter, side) = (a, i);
            leave = MathF.Min(leave, b);
            if (enter > leave)
                return false;
        }
        distance = enter;
        var local = Vector3.Zero;
        if (side >= 0)
            local[side] = -MathF.Sign(way[side]);
        normal = side < 0 ? -direction : Space.Unit(Vector3.TransformNormal(local, Object.Matrix));
        return true;
    }

    /// <summary>Whether a sphere on its way from one place to another touches the box.</summary>
    internal bool Sweep(Vector3 from, Vector3 to, float radius)
    {
        var scale = Object.Scale;
        Vector3 a = (Object.ToLocal(from) - Center) * scale,
            b = (Object.ToLocal(to) - Center) * scale;
        var half = Vector3.Abs(Size * scale) / 2;
        // The distance to a box along a line has one lowest place: close in on it.
        float low = 0,
            high = 1;
        for (int i = 0; i < 14; i++)
        {
            float left = low + (high - low) / 3,
                right = high - (high - low) / 3;
            if (Apart(Vector3.Lerp(a, b, left), half) <= Apart(Vector3.Lerp(a, b, right), half))
                high = right;
            else
                low = left;
        }
        return MathF.Min(Apart(Vector3.Lerp(a, b, (low + high) / 2), half), MathF.Min(Apart(a, half), Apart(b, half))) <= radius * radius;
    }

    static float Apart(Vector3 point, Vector3 half) => Vector3.Max(Vector3.Abs(point) - half, Vector3.Zero).LengthSquared();
}

/// <summary>A mesh that rays hit from both sides.</summary>
public sealed class MeshCollider : Collider
{
    /// <summary>Triangles reach so much beyond their edges: rounding must leave no gap between neighbours.</summary>
    const float Seam = 1e-4f;

    public Mesh? Mesh;

    internal override bool Ray(Vector3 from, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        (distance, normal) = (length, default);
        if (Mesh is null)
            return false;
        var start = Object.ToLocal(from);
        var way = Object.ToLocal(from + direction) - start;
        bool found = false;
        var points = Mesh.Positions;
        for (int i = 0; i + 2 < points.Length; i += 3)
        {
            Vector3 a = points[i],
                ab = points[i + 1] - a,
                ac = points[i + 2] - a;
            var across = Vector3.Cross(way, ac);
            float area = Vector3.Dot(ab, across);
            if (MathF.Abs(area) < 1e-9f)
                continue;
            var offset = start - a;
            float u = Vector3.Dot(offset, across) / area;
            if (u is < -Seam or > 1 + Seam)
                continue;
            var turn = Vector3.Cross(offset, ab);
            float v = Vector3.Dot(way, turn) / area;
            if (v < -Seam || u + v > 1 + Seam)
                continue;
            float t = Vector3.Dot(ac, turn) / area;
            if (t < 0 || t > distance)
                continue;
            (found, distance, normal) = (true, t, Vector3.Cross(ab, ac));
        }
        if (!found)
            return false;
        normal = Space.Unit(Vector3.TransformNormal(normal, Object.Matrix));
        if (Vector3.Dot(normal, direction) > 0)
            normal = -normal;
        return true;
    }
}

/// <summary>
/// The sphere of something that moves through the boxes. Its object and theirs are told when it enters and leaves one;
/// between two ticks it is swept, so no speed passes through.
/// </summary>
public sealed class SphereCollider : Component
{
    readonly List<BoxCollider> _inside = [];
    Vector3? _before;

    public Vector3 Center;
    public float Radius = 0.5f;

    /// <summary>Forgets the way here, so that a jump across the world touches nothing in between, and leaves nothing: it enters anew what is around it.</summary>
    public void Teleport()
    {
        _before = null;
        _inside.Clear();
    }

    protected internal override void Enabled()
    {
        _before = null;
        Physics.Current.Movers.Add(this);
    }

    protected internal override void Disabled()
    {
        _inside.Clear();
        Physics.Current.Movers.Remove(this);
    }

    internal void Forget(BoxCollider box) => _inside.Remove(box);

    internal void Meet(List<Collider> colliders)
    {
        var now = Object.ToWorld(Center);
        var before = _before ?? now;
        _before = now;
        float reach = (now - before).Length() + Radius;
        int known = _inside.Count;
        for (int i = 0; i < colliders.Count; i++)
        {
            if (colliders[i] is not BoxCollider box || ReferenceEquals(box.Object, Object))
                continue;
            float size = (box.Size * box.Object.Scale).Length() / 2 + box.Center.Length() * box.Object.Scale.X + reach;
            if ((box.Object.Position - now).LengthSquared() > size * size || _inside.Contains(box))
                continue;
            if (!box.Sweep(before, now, Radius))
                continue;
            _inside.Add(box);
            Tell(box, Hooks.TriggerEntered);
        }
        // Only now: the last step out of a box still touches it on its way, and must not count as another visit.
        for (int i = known - 1; i >= 0; i--)
        {
            if (i >= _inside.Count)
                continue;
            var box = _inside[i];
            if (box.Sweep(now, now, Radius))
                continue;
            _inside.RemoveAt(i);
            Tell(box, Hooks.TriggerLeft);
        }
    }

    void Tell(BoxCollider box, Hooks hook)
    {
        var components = Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (hook == Hooks.TriggerEntered)
                components[i].Call(hook, c => c.TriggerEntered(box));
            else
                components[i].Call(hook, c => c.TriggerLeft(box));
        }
    }
}
