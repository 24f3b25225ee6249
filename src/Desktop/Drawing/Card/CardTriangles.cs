namespace Desktop;

/// <summary>
/// Triangles on the graphics card that share their corners, so that each is worked out once. Small ones can be drawn many times
/// at once, each copy on a bone of its own: handing over each by itself costs more than drawing it.
/// </summary>
public sealed unsafe class CardTriangles : IDisposable
{
    /// <summary>Corners that are kept in mind to be copied.</summary>
    public const int MostToRepeat = 1200;

    const int FewCopies = 8;

    readonly uint _array,
        _buffer,
        _order;
    readonly int _count;
    readonly Vertex[]? _vertices;
    readonly uint[] _corners;
    CardTriangles? _copies;
    int _most;

    public CardTriangles(SharedCorners shared)
    {
        var (vertices, order) = shared;
        (_count, _corners) = (order.Length, order);
        if (_count <= MostToRepeat)
            _vertices = vertices;
        Corners = vertices.Length;
        (_array, _buffer) = CardMesh.Load(vertices, dynamic: false);
        Rlgl.EnableVertexArray(_array);
        fixed (uint* first = order)
            _order = Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(uint), false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Different corners; those of the next copy follow them.</summary>
    public int Corners { get; }
    public ReadOnlySpan<uint> Order => _corners;

    public void Draw(int copies = 1)
    {
        Open(copies);
        Gl.DrawOrdered(copies * _count);
    }

    public void Open(int copies)
    {
        if (copies == 1)
        {
            Rlgl.EnableVertexArray(_array);
            return;
        }
        if (_most < copies)
        {
            _copies?.Dispose();
            _most = Math.Clamp((int)BitOperations.RoundUpToPowerOf2((uint)copies), FewCopies, Motion.MostBones);
            _copies = Repeat(_vertices!, _corners, _most);
        }
        _copies!.Open(1);
    }

    static CardTriangles Repeat(Vertex[] vertices, uint[] order, int copies)
    {
        var all = new Vertex[vertices.Length * copies];
        var corners = new uint[order.Length * copies];
        for (int i = 0; i < all.Length; i++)
            all[i] = vertices[i % vertices.Length] with { Bone = (uint)(i / vertices.Length) };
        for (int i = 0; i < corners.Length; i++)
            corners[i] = order[i % order.Length] + (uint)(i / order.Length * vertices.Length);
        return new(new(all, corners));
    }

    public void Dispose()
    {
        _copies?.Dispose();
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_buffer);
        Rlgl.UnloadVertexBuffer(_order);
    }
}
