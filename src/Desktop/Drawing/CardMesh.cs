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
    const int Float = 0x1406, SignedByte = 0x1400, UnsignedByte = 0x1401;
    readonly uint _array, _buffer;

    public CardMesh(Mesh mesh)
    {
        var vertices = new Vertex[mesh.Positions.Length];
        for (int i = 0; i < vertices.Length; i++)
            vertices[i] = new(mesh.Positions[i], Vertex.Pack(mesh.Normals[i]), mesh.Colors[i], mesh.Uvs?[i] ?? default, mesh.Bones?[i] ?? 0u);
        // Whichever way round a triangle was written, its normal tells which side shows. The corners of a figure stand in
        // several spaces, so only their own order can tell.
        for (int i = 0; i + 2 < vertices.Length && mesh.Bones is null; i += 3)
        {
            var across = Vector3.Cross(mesh.Positions[i + 1] - mesh.Positions[i], mesh.Positions[i + 2] - mesh.Positions[i]);
            if (Vector3.Dot(across, mesh.Normals[i]) < 0) (vertices[i + 1], vertices[i + 2]) = (vertices[i + 2], vertices[i + 1]);
        }
        Count = vertices.Length;
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var position in mesh.Positions) (low, high) = (Vector3.Min(low, position), Vector3.Max(high, position));
        if (Count > 0) (Middle, Radius) = ((low + high) / 2, (high - low).Length() / 2);
        (_array, _buffer) = Load(vertices, dynamic: false);
    }

    public int Count { get; }
    Vector3 Middle { get; }
    float Radius { get; }

    /// <summary>The ball in the world that holds all of a renderer that shows this mesh.</summary>
    public (Vector3 Middle, float Radius) BallOf(MeshRenderer renderer)
    {
        // Corners of a figure stand in the space of their bones: take a generous ball around its root.
        if (renderer is SkinnedRenderer) return (renderer.Object.Position, FigureSize * renderer.Object.Scale.Y);
        var scale = Vector3.Abs(renderer.Object.Scale);
        return (renderer.Object.ToWorld(Middle), Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, Count);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_buffer);
    }

    /// <summary>Puts vertices on the card and tells it how to read them.</summary>
    public static (uint Array, uint Buffer) Load(ReadOnlySpan<Vertex> vertices, bool dynamic)
    {
        uint array = Rlgl.LoadVertexArray(), buffer;
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* first = vertices) buffer = Rlgl.LoadVertexBuffer(first, vertices.Length * sizeof(Vertex), dynamic);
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
