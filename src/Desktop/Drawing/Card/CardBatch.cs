namespace Desktop;

/// <summary>Triangles that are made anew for each picture and drawn at once.</summary>
public sealed unsafe class CardBatch : IDisposable
{
    Vertex[] _corners = new Vertex[3 * 256];
    uint _array,
        _buffer;
    int _room;

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <summary>Room for some more corners, to be written before the next call.</summary>
    public Span<Vertex> Add(int corners)
    {
        if (Count + corners > _corners.Length)
            Array.Resize(ref _corners, Math.Max(Count + corners, _corners.Length * 2));
        Count += corners;
        return _corners.AsSpan(Count - corners, corners);
    }

    public void Draw()
    {
        if (Count == 0)
            return;
        Load();
        Draw(0, Count);
    }

    /// <summary>Hands the corners to the card, to be drawn in parts.</summary>
    public void Load()
    {
        if (_room < Count)
        {
            Dispose();
            _room = _corners.Length;
            (_array, _buffer) = CardMesh.Load(_corners, dynamic: true);
        }
        else
            fixed (Vertex* first = _corners)
                Rlgl.UpdateVertexBuffer(_buffer, first, Count * sizeof(Vertex), 0);
        Rlgl.EnableVertexArray(_array);
    }

    public static void Draw(int first, int count) => Rlgl.DrawVertexArray(first, count);

    public void Dispose()
    {
        if (_room == 0)
            return;
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_buffer);
        _room = 0;
    }
}
