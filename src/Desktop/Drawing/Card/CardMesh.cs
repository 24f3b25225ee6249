using System.Buffers;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>One corner of a triangle as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex(Vector3 Position, uint Normal, uint Color, Vector2 Extra)
{
    /// <summary>The fourth byte of the normal.</summary>
    public uint Bone
    {
        get => Normal >> 24;
        init => Normal = Normal & 0xFFFFFF | value << 24;
    }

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
    const int Float = 0x1406,
        SignedByte = 0x1400,
        UnsignedByte = 0x1401;

    readonly Vector3 _middle;
    readonly float _radius;

    public CardMesh(Mesh mesh)
    {
        var shape = CardShape.Take(mesh);
        (_middle, _radius) = (shape.Middle, shape.Radius);
        IsSmall = mesh.Bones is null && shape.Corners <= CardTriangles.MostToRepeat;
        // Fresh memory costs more time than all that is written there.
        var room = ArrayPool<Vertex>.Shared.Rent(shape.Corners);
        var corners = room.AsSpan(0, shape.Corners);
        shape.WriteFaces(corners);
        Faces = new(corners, CardTriangles.InOrder(corners.Length));
        if (Gl.IsSoftware)
            Limbs = Limb.Find(corners);
        corners = corners[..shape.Places];
        Outline = new(corners, shape.WriteOutline(corners));
        ArrayPool<Vertex>.Shared.Return(room);
    }

    public CardTriangles Faces { get; }

    /// <summary>They tell which triangles an eye sees; a graphics card finds out itself, and gets none.</summary>
    public Limb[] Limbs { get; } = [];

    /// <summary>So small that several are better drawn at once.</summary>
    public bool IsSmall { get; }

    /// <summary>The ball in the world that holds all of a renderer that shows this mesh.</summary>
    public (Vector3 Middle, float Radius) BallOf(MeshRenderer renderer)
    {
        var scale = Vector3.Abs(renderer.Object.Scale);
        // Corners of a figure stand in the space of their bones.
        if (renderer is SkinnedRenderer figure)
        {
            var root = renderer.Object.Position;
            float reach = 0;
            foreach (var bone in figure.Bones)
                reach = MathF.Max(reach, Vector3.DistanceSquared(root, bone.Position));
            return (root, MathF.Sqrt(reach) + (_middle.Length() + _radius) * scale.Y);
        }
        return (renderer.Object.ToWorld(_middle), _radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }

    /// <summary>The form alone, from far fewer corners.</summary>
    public CardTriangles Outline { get; }

    public void Dispose()
    {
        Faces.Dispose();
        Outline.Dispose();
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
        Attribute(4, 1, UnsignedByte, false, 15);
        Rlgl.DisableVertexArray();
        return (array, buffer);

        static void Attribute(uint place, int parts, int type, bool share, int offset)
        {
            Rlgl.SetVertexAttribute(place, parts, type, share, sizeof(Vertex), offset);
            Rlgl.EnableVertexAttribute(place);
        }
    }
}
