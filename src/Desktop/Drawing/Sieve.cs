namespace Desktop;

/// <summary>
/// Lists the triangles that an eye can see. Without a graphics card every corner is worked out on the thread that draws, and three
/// triangles in four lie outside the picture or show their back.
/// </summary>
public sealed unsafe class Sieve : IDisposable
{
    /// <summary>After so many corners the painting of points begins, while the next corners are worked out.</summary>
    const int CornersBetweenFlushes = 12_000;

    uint[] _corners = new uint[1 << 16];
    uint _buffer;
    int _room,
        _waiting;

    /// <summary>Corners that were listed so far.</summary>
    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <summary>Adds what is seen of some triangles. Without facets they are taken whole.</summary>
    /// <param name="shift">Added to each corner.</param>
    public void Add(Facets? facets, ReadOnlySpan<uint> order, uint shift, in Matrix4x4 place, in Eye eye, bool bothSides)
    {
        if (Count + order.Length > _corners.Length)
            Array.Resize(ref _corners, Math.Max(Count + order.Length, _corners.Length * 2));
        var to = _corners.AsSpan(Count);
        if (facets is not null)
            Count += facets.Find(place, eye, bothSides, order, shift, to);
        else
        {
            order.CopyTo(to);
            Count += order.Length;
        }
    }

    /// <summary>Hands the list to the card.</summary>
    public void Load()
    {
        // An open array of corners would take the new buffer for its own.
        Rlgl.DisableVertexArray();
        fixed (uint* first = _corners)
        {
            if (_room < _corners.Length)
            {
                if (_room > 0)
                    Rlgl.UnloadVertexBuffer(_buffer);
                _room = _corners.Length;
                _buffer = Rlgl.LoadVertexBufferElement(first, _room * sizeof(uint), true);
            }
            else if (Count > 0)
                Rlgl.UpdateVertexBufferElements(_buffer, first, Count * sizeof(uint), 0);
        }
    }

    /// <summary>Draws a part of the list with an open array of corners.</summary>
    public void Draw(int first, int count)
    {
        Rlgl.EnableVertexBufferElement(_buffer);
        Gl.DrawOrdered(count, first);
        if ((_waiting += count) < CornersBetweenFlushes)
            return;
        _waiting = 0;
        Gl.Flush();
    }

    public void Dispose()
    {
        if (_room > 0)
            Rlgl.UnloadVertexBuffer(_buffer);
        _room = 0;
    }
}
