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

    /// <summary>For triangles that share no corners.</summary>
    static uint[] _inOrder = [];

    readonly uint _array,
        _buffer;
    readonly Vertex[]? _vertices;
    readonly ReadOnlyMemory<uint> _corners;
    CardTriangles? _copies;
    uint _order;
    int _most;

    /// <param name="vertices">Each different corner once.</param>
    /// <param name="order">In which corners they are drawn.</param>
    public CardTriangles(ReadOnlySpan<Vertex> vertices, ReadOnlyMemory<uint> order)
    {
        _corners = order;
        if (order.Length <= MostToRepeat)
            _vertices = vertices.ToArray();
        Corners = vertices.Length;
        (_array, _buffer) = CardMesh.Load(vertices, dynamic: false);
    }

    /// <summary>Different corners; those of the next copy follow them.</summary>
    public int Corners { get; }
    public ReadOnlySpan<uint> Order => _corners.Span;

    /// <summary>The order of so many corners that follow each other.</summary>
    public static ReadOnlyMemory<uint> InOrder(int count)
    {
        if (_inOrder.Length < count)
            _inOrder = [.. Enumerable.Range(0, (int)BitOperations.RoundUpToPowerOf2((uint)count)).Select(static i => (uint)i)];
        return _inOrder.AsMemory(0, count);
    }

    public void Draw(int copies = 1)
    {
        Open(copies).Bind();
        Gl.DrawOrdered(copies * _corners.Length);
    }

    /// <summary>Opens the corners of some copies for an order of the caller's own.</summary>
    public CardTriangles Open(int copies)
    {
        if (copies == 1)
        {
            Rlgl.EnableVertexArray(_array);
            return this;
        }
        if (_most < copies)
        {
            _copies?.Dispose();
            _most = Math.Clamp((int)BitOperations.RoundUpToPowerOf2((uint)copies), FewCopies, Motion.MostBones);
            _copies = Repeat(_vertices!, Order, _most);
        }
        return _copies!.Open(1);
    }

    /// <summary>Most triangles are drawn in other orders, which leave out what is hidden: their own comes to the card when it is needed.</summary>
    void Bind()
    {
        if (_order > 0)
            Rlgl.EnableVertexBufferElement(_order);
        else
            fixed (uint* first = Order)
                _order = Rlgl.LoadVertexBufferElement(first, Order.Length * sizeof(uint), false);
    }

    static CardTriangles Repeat(Vertex[] vertices, ReadOnlySpan<uint> order, int copies)
    {
        var all = new Vertex[vertices.Length * copies];
        var corners = new uint[order.Length * copies];
        for (int i = 0; i < all.Length; i++)
            all[i] = vertices[i % vertices.Length] with { Bone = (uint)(i / vertices.Length) };
        for (int i = 0; i < corners.Length; i++)
            corners[i] = order[i % order.Length] + (uint)(i / order.Length * vertices.Length);
        return new(all, corners);
    }

    public void Dispose()
    {
        _copies?.Dispose();
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_buffer);
        if (_order > 0)
            Rlgl.UnloadVertexBuffer(_order);
    }
}
