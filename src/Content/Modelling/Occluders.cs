
namespace Content;

/// <summary>Tells what stands near a point of a shape, by rays through a tree of boxes.</summary>
sealed class Occluders
{
    const int LeafSize = 4;

    struct Node
    {
        public Vector3 Min, Max;
        /// <summary>First triangle of a leaf; else the right child, the left one stands next to its parent.</summary>
        public int First;
        public int Count;
    }

    readonly record struct Triangle(Vector3 A, Vector3 AB, Vector3 AC)
    {
        public Vector3 Middle => A + (AB + AC) / 3;
    }

    // A little upward, so that open ground buries what lies below it.
    static readonly Vector3[] _outwards = [Vector3.Normalize(new(0.13f, 0.97f, 0.19f)), Vector3.Normalize(new(0.71f, 0.34f, 0.43f)), Vector3.Normalize(new(-0.57f, 0.41f, -0.67f))];

    readonly Triangle[] _triangles;
    readonly List<Node> _nodes = [];

    public Occluders(Shape shape, Predicate<Shape.Face> counts)
    {
        var triangles = new List<Triangle>(shape.TriangleCount);
        foreach (var face in Array.FindAll(shape.Faces, counts))
            for (int i = 2; i < face.Count; i++)
            {
                var a = shape.Corners[face.First].At;
                triangles.Add(new(a, shape.Corners[face.First + i - 1].At - a, shape.Corners[face.First + i].At - a));
            }
        _triangles = [.. triangles];
        if (_triangles.Length > 0) Split(0, _triangles.Length);
    }

    int Split(int first, int count)
    {
        var node = new Node { Min = new(float.MaxValue), Max = new(float.MinValue), First = first, Count = count };
        var (low, high) = (node.Min, node.Max);
        for (int i = first; i < first + count; i++)
        {
            var t = _triangles[i];
            node.Min = Vector3.Min(node.Min, Vector3.Min(t.A, Vector3.Min(t.A + t.AB, t.A + t.AC)));
            node.Max = Vector3.Max(node.Max, Vector3.Max(t.A, Vector3.Max(t.A + t.AB, t.A + t.AC)));
            (low, high) = (Vector3.Min(low, t.Middle), Vector3.Max(high, t.Middle));
        }
        int place = _nodes.Count;
        _nodes.Add(node);
        if (count <= LeafSize) return place;
        var size = high - low;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        _triangles.AsSpan(first, count).Sort((a, b) => a.Middle[axis].CompareTo(b.Middle[axis]));
        Split(first, count / 2);
        node.First = Split(first + count / 2, count - count / 2);
        node.Count = 0;
        _nodes[place] = node;
        return place;
    }

    /// <summary>Whether the point lies in a solid, or in several.</summary>
    public bool IsInside(Vector3 point)
    {
        int votes = 0;
        foreach (var way in _outwards)
            if (Cast(point, way, float.MaxValue, out _) > 0) votes++;
        return votes >= 2;
    }

    /// <summary>The distance to the first face on the way, or the length when there is none.</summary>
    public float Free(Vector3 from, Vector3 way, float length)
    {
        Cast(from, way, length, out float nearest);
        return nearest;
    }

    /// <summary>How many more solids the ray leaves than it enters.</summary>
    int Cast(Vector3 from, Vector3 way, float length, out float nearest)
    {
        int left = 0;
        nearest = length;
        var per = Vector3.One / way;
        Span<int> waiting = stackalloc int[64];
        int count = _nodes.Count > 0 ? 1 : 0;
        var nodes = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_nodes);
        while (count > 0)
        {
            int place = waiting[--count];
            ref readonly var node = ref nodes[place];
            Vector3 a = (node.Min - from) * per, b = (node.Max - from) * per, near = Vector3.Min(a, b), far = Vector3.Max(a, b);
            float enter = MathF.Max(0, MathF.Max(near.X, MathF.Max(near.Y, near.Z)));
            if (enter > MathF.Min(length, MathF.Min(far.X, MathF.Min(far.Y, far.Z)))) continue;
            if (node.Count == 0)
            {
                waiting[count++] = node.First;
                waiting[count++] = place + 1;
                continue;
            }
            for (int i = node.First; i < node.First + node.Count; i++)
            {
                ref readonly var t = ref _triangles[i];
                var across = Vector3.Cross(way, t.AC);
                float area = Vector3.Dot(t.AB, across);
                if (MathF.Abs(area) < 1e-12f) continue;
                var offset = from - t.A;
                float u = Vector3.Dot(offset, across) / area;
                if (u is < 0 or > 1) continue;
                var turned = Vector3.Cross(offset, t.AB);
                float v = Vector3.Dot(way, turned) / area;
                if (v < 0 || u + v > 1) continue;
                float at = Vector3.Dot(t.AC, turned) / area;
                if (at <= 0 || at >= length) continue;
                nearest = MathF.Min(nearest, at);
                // Faces look towards the cross product of their edges; met against it, the area is positive.
                left += area < 0 ? 1 : -1;
            }
        }
        return left;
    }
}
