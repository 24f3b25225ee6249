using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>One corner of a triangle as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex(Vector3 Position, uint Normal, uint Color, Vector2 Extra, uint Bone)
{
    /// <summary>Three signed bytes are exact enough for flat faces.</summary>
    public static uint Pack(Vector3 normal)
    {
        return Byte(normal.X) | Byte(normal.Y) << 8 | Byte(normal.Z) << 16;
        static uint Byte(float share) => (byte)(sbyte)MathF.Round(Math.Clamp(share, -1, 1) * 127);
    }
}

/// <summary>A mesh on the graphics card, with the ball that holds it.</summary>
public sealed unsafe class CardMesh : IDisposable
{
    const float FigureSize = 5;
    const int Float = 0x1406,
        SignedByte = 0x1400,
        UnsignedByte = 0x1401;

    /// <summary>Corners among which an equal one is looked for: triangles of one face follow each other.</summary>
    const int Nearby = 8;

    CardTriangles? _outline;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public CardMesh(Mesh mesh)
    {
        var vertices = new Vertex[mesh.Positions.Length];
        for (int i = 0; i < vertices.Length; i++)
            vertices[i] = new(
                mesh.Positions[i],
                Vertex.Pack(mesh.Normals[i]),
                mesh.Colors[i],
                mesh.Uvs?[i] ?? default,
                mesh.Bones?[i] ?? 0u
            );
        Vector3 low = new(float.MaxValue),
            high = new(float.MinValue);
        foreach (var position in mesh.Positions)
            (low, high) = (Vector3.Min(low, position), Vector3.Max(high, position));
        if (vertices.Length > 0)
            (Middle, Radius) = ((low + high) / 2, (high - low).Length() / 2);

        var kept = new List<Vertex>(vertices.Length);
        var order = new uint[vertices.Length];
        for (int i = 0; i < order.Length; i++)
        {
            var corner = vertices[From(mesh, i)];
            int at = kept.Count - 1,
                last = Math.Max(0, kept.Count - Nearby);
            while (at >= last && kept[at] != corner)
                at--;
            if (at < last)
            {
                at = kept.Count;
                kept.Add(corner);
            }
            order[i] = (uint)at;
        }
        Faces = new(CollectionsMarshal.AsSpan(kept), order);
        if (Gl.IsSoftware && mesh.Bones is null)
            Facets = new(mesh);
        IsSmall = mesh.Bones is null && order.Length <= CardTriangles.MostToRepeat;
    }

    public CardTriangles Faces { get; }

    /// <summary>Tells which triangles an eye sees; null for figures, which are taken whole, and where a graphics card finds out itself.</summary>
    public Facets? Facets { get; }

    /// <summary>So small that several are better drawn at once.</summary>
    public bool IsSmall { get; }
    Vector3 Middle { get; }
    float Radius { get; }

    /// <summary>The ball in the world that holds all of a renderer that shows this mesh.</summary>
    public (Vector3 Middle, float Radius) BallOf(MeshRenderer renderer)
    {
        // Corners of a figure stand in the space of their bones: take a generous ball around its root.
        if (renderer is SkinnedRenderer)
            return (renderer.Object.Position, FigureSize * renderer.Object.Scale.Y);
        var scale = Vector3.Abs(renderer.Object.Scale);
        return (renderer.Object.ToWorld(Middle), Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }

    /// <summary>The form alone.</summary>
    public CardTriangles OutlineOf(Mesh mesh) => _outline ??= Outline(mesh);

    public void Dispose()
    {
        Faces.Dispose();
        _outline?.Dispose();
    }

    /// <summary>The corner of a mesh that stands at a place of its order on the card.</summary>
    static int From(Mesh mesh, int i)
    {
        // Whichever way round a triangle was written, its normal tells which side shows. The corners of a figure stand in
        // several spaces, so only their own order can tell.
        int first = i - i % 3;
        if (i == first || mesh.Bones is not null)
            return i;
        var at = mesh.Positions;
        var across = Vector3.Cross(at[first + 1] - at[first], at[first + 2] - at[first]);
        return Vector3.Dot(across, mesh.Normals[first]) < 0 ? 2 * first + 3 - i : i;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static CardTriangles Outline(Mesh mesh)
    {
        var places = new Dictionary<(Vector3 Position, Vector2 Extra, byte Bone), uint>(mesh.Positions.Length);
        var kept = new List<Vertex>();
        var order = new uint[mesh.Positions.Length];
        for (int i = 0; i < order.Length; i++)
        {
            int from = From(mesh, i);
            var place = (mesh.Positions[from], mesh.Uvs?[from] ?? default, mesh.Bones?[from] ?? 0);
            if (!places.TryGetValue(place, out order[i]))
            {
                places[place] = order[i] = (uint)kept.Count;
                kept.Add(new(place.Item1, 0, 0, place.Item2, place.Item3));
            }
        }
        return new(CollectionsMarshal.AsSpan(kept), order);
    }

    /// <summary>Puts vertices on the card and tells it how to read them.</summary>
    public static (uint Array, uint Buffer) Load(ReadOnlySpan<Vertex> vertices, bool dynamic)
    {
        uint array = Rlgl.LoadVertexArray(),
            buffer;
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* first = vertices)
            buffer = Rlgl.LoadVertexBuffer(first, vertices.Length * sizeof(Vertex), dynamic);
        Attribute(0, 3, Float, false, 0);
        Attribute(1, 3, SignedByte, true, 12);
        Attribute(2, 4, UnsignedByte, true, 16);
        Attribute(3, 2, Float, false, 20);
        Attribute(4, 1, UnsignedByte, false, 28);
        Rlgl.DisableVertexArray();
        return (array, buffer);

        static void Attribute(uint place, int parts, int type, bool share, int offset)
        {
            Rlgl.SetVertexAttribute(place, parts, type, share, sizeof(Vertex), offset);
            Rlgl.EnableVertexAttribute(place);
        }
    }
}
