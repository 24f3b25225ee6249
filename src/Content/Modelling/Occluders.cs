/*
 * Cuts the chosen faces of a shape into triangles, sorts them into a binary tree of boxes and
 * follows rays through it. The constructor fills the triangle array, which Split then reorders in
 * place while it appends the nodes; afterwards the queries just read both. Free sends sixteen rays
 * at once and averages how far they get, while IsInside lets Cast follow single rays and weigh the
 * faces they cross. Both walks keep a stack of node indices and pass over a box, with all below
 * it, that the rays miss.
 */
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Content;

/// <summary>Tells what stands near a point of a shape, by rays through a tree of boxes.</summary>
sealed class Occluders
{
    const int LeafSize = 4;

    /// <summary>Room for the nodes that wait to be visited: more than there ever are at once.</summary>
    const int Depth = 64;

    struct Node
    {
        public Vector3 Min,
            Max;

        /// <summary>First triangle of a leaf; else the right child, the left one stands next to its parent.</summary>
        public int First;
        /// <summary>
        /// Triangles in a leaf, 0 in an inner node. Split halves only ranges above LeafSize, so no
        /// leaf is empty and 0 can tell the two apart.
        /// </summary>
        public int Count;
    }

    readonly record struct Triangle(Vector3 A, Vector3 AB, Vector3 AC)
    {
        public Vector3 Middle => A + (AB + AC) / 3;
    }

    // A little upward, so that open ground buries what lies below it.
    static readonly Vector3[] _outwards =
    [
        Vector3.Normalize(new(0.13f, 0.97f, 0.19f)),
        Vector3.Normalize(new(0.71f, 0.34f, 0.43f)),
        Vector3.Normalize(new(-0.57f, 0.41f, -0.67f)),
    ];

    readonly Triangle[] _triangles;
    readonly List<Node> _nodes = [];

    public Occluders(Shape shape, Predicate<Shape.Face> counts)
    {
        var triangles = new List<Triangle>(shape.TriangleCount);
        foreach (var face in Array.FindAll(shape.Faces, counts))
            for (int i = 2; i < face.Count; i++)
            {
                // Fans out from the first corner: five corners give the triangles 0-1-2, 0-2-3 and
                // 0-3-4.
                var a = shape.Corners[face.First].At;
                triangles.Add(new(a, shape.Corners[face.First + i - 1].At - a, shape.Corners[face.First + i].At - a));
            }
        _triangles = [.. triangles];
        if (_triangles.Length > 0)
            Split(0, _triangles.Length);
    }

    /// <summary>
    /// Builds the node for a range of triangles, then those below it, and answers its index. Ten
    /// triangles give nodes of 10, 5, 2, 3, 5, 2 and 3 in this order, so the root's First becomes
    /// 4.
    /// </summary>
    int Split(int first, int count)
    {
        var node = new Node
        {
            Min = new(float.MaxValue),
            Max = new(float.MinValue),
            First = first,
            Count = count,
        };
        var (low, high) = (node.Min, node.Max);
        for (int i = first; i < first + count; i++)
        {
            var t = _triangles[i];
            node.Min = Vector3.Min(node.Min, Vector3.Min(t.A, Vector3.Min(t.A + t.AB, t.A + t.AC)));
            node.Max = Vector3.Max(node.Max, Vector3.Max(t.A, Vector3.Max(t.A + t.AB, t.A + t.AC)));
            (low, high) = (Vector3.Min(low, t.Middle), Vector3.Max(high, t.Middle));
        }
        int place = _nodes.Count;
        // Takes its place before the children do, so that the left one lands at place + 1. The
        // list holds a copy of the struct, hence the write back at the end.
        _nodes.Add(node);
        if (count <= LeafSize)
            return place;
        // The spread of the middles chooses the axis, not the box, which one long triangle could
        // stretch. Halving by count ends even if all middles coincide.
        var size = high - low;
        int axis =
            size.X > size.Y && size.X > size.Z ? 0
            : size.Y > size.Z ? 1
            : 2;
        // Reorders within this node's own range, so the ranges of finished leaves stay valid.
        _triangles.AsSpan(first, count).Sort((a, b) => a.Middle[axis].CompareTo(b.Middle[axis]));
        Split(first, count / 2);
        node.First = Split(first + count / 2, count - count / 2);
        node.Count = 0;
        _nodes[place] = node;
        return place;
    }

    /// <summary>Whether the point lies in a solid, or in several. All ways have to agree: a rock with a hole is worse than a face too many.</summary>
    public bool IsInside(Vector3 point)
    {
        // From within one closed solid a ray leaves once and enters never, which gives 1; from
        // outside, entering and leaving cancel out to 0.
        return Leaves(0) && Leaves(1) && Leaves(2);

        bool Leaves(int way) => Cast(point, _outwards[way]) > 0;
    }

    /// <summary>How far it is from a point to the first face on each way, at most the length; their mean.</summary>
    public float Free(Vector3 from, in Fan ways, float length)
    {
        if (_nodes.Count == 0)
            return length;
        var (x, y, z) = (ways.X, ways.Y, ways.Z);
        Vector512<float> perX = Vector512<float>.One / x,
            perY = Vector512<float>.One / y,
            perZ = Vector512<float>.One / z,
            nearest = Vector512.Create(length);
        // An inner node is replaced by its two children, so the stack grows by one a level at
        // most, and halving keeps the levels few.
        Span<int> waiting = stackalloc int[Depth];
        waiting[0] = 0;
        var nodes = CollectionsMarshal.AsSpan(_nodes);
        for (int count = 1; count > 0; )
        {
            int place = waiting[--count];
            ref readonly var node = ref nodes[place];
            Vector3 low = node.Min - from,
                high = node.Max - from;
            Vector512<float> x1 = perX * low.X,
                x2 = perX * high.X,
                y1 = perY * low.Y,
                y2 = perY * high.Y,
                z1 = perZ * low.Z,
                z2 = perZ * high.Z;
            // Where each ray has entered all three pairs of planes. Min and Max sort each pair, as
            // a negative way swaps near and far; zero cuts off what lies behind the start.
            var enter = Vector512.MaxNative(
                Vector512.MaxNative(Vector512.MinNative(x1, x2), Vector512.MinNative(y1, y2)),
                Vector512.MaxNative(Vector512.MinNative(z1, z2), Vector512<float>.Zero)
            );
            // Bounded by the nearest hit so far, so boxes behind it drop out as the walk goes on.
            var leave = Vector512.MinNative(
                Vector512.MinNative(Vector512.MaxNative(x1, x2), Vector512.MaxNative(y1, y2)),
                Vector512.MinNative(Vector512.MaxNative(z1, z2), nearest)
            );
            // One ray that meets the box is enough to go on; the others do no harm, since the
            // triangle test judges each ray by itself.
            if (!Vector512.LessThanOrEqualAny(enter, leave))
                continue;
            if (node.Count == 0)
            {
                waiting[count++] = node.First;
                waiting[count++] = place + 1;
                continue;
            }
            for (int i = node.First; i < node.First + node.Count; i++)
            {
                ref readonly var t = ref _triangles[i];
                Vector512<float> acrossX = y * t.AC.Z - z * t.AC.Y,
                    acrossY = z * t.AC.X - x * t.AC.Z,
                    acrossZ = x * t.AC.Y - y * t.AC.X;
                var area = acrossX * t.AB.X + acrossY * t.AB.Y + acrossZ * t.AB.Z;
                // All rays start at the same point, so this and the cross product below serve all
                // sixteen.
                var offset = from - t.A;
                var turned = Vector3.Cross(offset, t.AB);
                var u = (acrossX * offset.X + acrossY * offset.Y + acrossZ * offset.Z) / area;
                var v = (x * turned.X + y * turned.Y + z * turned.Z) / area;
                var at = Vector512.Create(Vector3.Dot(t.AC, turned)) / area;
                // A ray parallel to the face gives NaN, for which all comparisons are false.
                var meets =
                    Vector512.GreaterThanOrEqual(u, Vector512<float>.Zero)
                    & Vector512.GreaterThanOrEqual(v, Vector512<float>.Zero)
                    & Vector512.LessThanOrEqual(u + v, Vector512<float>.One)
                    & Vector512.GreaterThan(at, Vector512<float>.Zero)
                    & Vector512.LessThan(at, nearest);
                nearest = Vector512.ConditionalSelect(meets, at, nearest);
            }
        }
        // A ray that met nothing still holds the full length. With length 1.2, eight rays stopped
        // at 0.3 and eight free ones give 0.75.
        return Vector512.Sum(nearest) / Fan.Count;
    }

    /// <summary>How many more solids the ray leaves than it enters.</summary>
    int Cast(Vector3 from, Vector3 way)
    {
        int left = 0;
        var per = Vector3.One / way;
        Span<int> waiting = stackalloc int[Depth];
        int count = _nodes.Count > 0 ? 1 : 0;
        var nodes = CollectionsMarshal.AsSpan(_nodes);
        while (count > 0)
        {
            int place = waiting[--count];
            ref readonly var node = ref nodes[place];
            Vector3 a = (node.Min - from) * per,
                b = (node.Max - from) * per,
                near = Vector3.Min(a, b),
                far = Vector3.Max(a, b);
            // Zero when the ray starts within the box; a box wholly behind it has a negative far
            // side and is skipped.
            float enter = MathF.Max(0, MathF.Max(near.X, MathF.Max(near.Y, near.Z)));
            if (enter > MathF.Min(far.X, MathF.Min(far.Y, far.Z)))
                continue;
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
                // Its sign tells the side: for way (0, 0, 1), AB (1, 0, 0) and AC (0, 1, 0) it is
                // -1, as the face looks along the ray, which therefore leaves. Near zero the ray
                // runs parallel, and the divisions below would be useless.
                float area = Vector3.Dot(t.AB, across);
                if (MathF.Abs(area) < 1e-12f)
                    continue;
                var offset = from - t.A;
                float u = Vector3.Dot(offset, across) / area;
                if (u is < 0 or > 1)
                    continue;
                var turned = Vector3.Cross(offset, t.AB);
                float v = Vector3.Dot(way, turned) / area;
                if (v < 0 || u + v > 1)
                    continue;
                float at = Vector3.Dot(t.AC, turned) / area;
                // Faces behind the start, or exactly at it, do not count.
                if (at <= 0)
                    continue;
                // Faces look towards the cross product of their edges; met against it, the area is positive.
                left += area < 0 ? 1 : -1;
            }
        }
        return left;
    }
}
