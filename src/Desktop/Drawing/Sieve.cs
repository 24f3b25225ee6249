namespace Desktop;

/// <summary>
/// Lists the triangles that an eye can see. Without a graphics card every corner is worked out on the thread that draws, and three
/// triangles in four lie outside the picture or show their back.
/// </summary>
public sealed unsafe class Sieve : IDisposable
{
    /// <summary>After so many corners the painting of points begins, while the next corners are worked out.</summary>
    const int CornersBetweenFlushes = 12_000;

    readonly List<(int First, int Count)> _parts = [];
    uint[] _corners = new uint[1 << 16];
    uint _buffer;
    int _count,
        _room,
        _next,
        _waiting;

    public void Clear()
    {
        _parts.Clear();
        _count = _next = 0;
    }

    /// <summary>Adds what is seen of a mesh. A mesh without facets is taken whole.</summary>
    /// <param name="shift">Added to each corner.</param>
    public void Add(Facets? facets, ReadOnlySpan<uint> order, uint shift, in Matrix4x4 place, in Eye eye, bool bothSides)
    {
        if (_count + order.Length > _corners.Length)
            Array.Resize(ref _corners, Math.Max(_count + order.Length, _corners.Length * 2));
        var to = _corners.AsSpan(_count);
        if (facets is not null)
            _count += facets.Find(place, eye, bothSides, order, shift, to);
        else
        {
            order.CopyTo(to);
            _count += order.Length;
        }
    }

    /// <summary>What was added since the last part is drawn at once.</summary>
    public void EndPart()
    {
        int first = _parts.Count == 0 ? 0 : _parts[^1].First + _parts[^1].Count;
        _parts.Add((first, _count - first));
    }

    /// <summary>Hands all parts to the card, to be drawn in their order.</summary>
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
            else if (_count > 0)
                Rlgl.UpdateVertexBufferElements(_buffer, first, _count * sizeof(uint), 0);
        }
    }

    /// <summary>Whether anything is seen of the next part; if not, it is passed over.</summary>
    public bool HasNext()
    {
        if (_parts[_next].Count > 0)
            return true;
        _next++;
        return false;
    }

    /// <summary>Draws the next part with an open array of corners.</summary>
    public void DrawNext()
    {
        var (first, count) = _parts[_next++];
        Rlgl.EnableVertexBufferElement(_buffer);
        Gl.DrawOrdered(count, first);
        if ((_waiting += count) < CornersBetweenFlushes)
            return;
        _waiting = 0;
        Gl.Flush();
    }

    /// <summary>The part that was drawn or passed over last comes once more.</summary>
    public void GoBack() => _next--;

    public void Dispose()
    {
        if (_room > 0)
            Rlgl.UnloadVertexBuffer(_buffer);
        _room = 0;
    }
}
