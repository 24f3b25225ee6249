using System.Buffers;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>
/// What the graphics card gets of a mesh. Working it out takes a while, so it is done beside the game as soon as a bundle is open. Most
/// shapes of a region wait for long, so they hold each place only once: six faces meet there.
/// </summary>
public sealed class CardShape
{
    /// <summary>Shapes that wait for the first picture with their mesh. An empty place means that it has come.</summary>
    static readonly ConditionalWeakTable<Mesh, StrongBox<CardShape?>> _early = [];

    /// <summary>Where corners meet.</summary>
    readonly record struct Place(Vector3 Position, Vector2 Extra);

    readonly Place[] _places;

    /// <summary>For each corner the number of its place.</summary>
    readonly ushort[] _at;

    /// <summary>With the bone in the fourth byte.</summary>
    readonly uint[] _normals;
    readonly uint[] _colors;

    /// <summary>Corners that share a normal: only figures have rounded triangles.</summary>
    readonly int _alike;

    public CardShape(Mesh mesh)
    {
        _colors = new uint[mesh.Positions.Length];
        _alike = mesh.Bones is null ? 3 : 1;
        _normals = new uint[_colors.Length / _alike];
        for (int i = 0; i < _colors.Length; i++)
            _colors[i] = mesh.Colors[From(mesh, i)];
        for (int i = 0; i < _normals.Length; i++)
            _normals[i] = Vertex.Pack(mesh.Normals[_alike * i]) | (mesh.Bones?[i] ?? 0u) << 24;
        (_places, _at) = FindPlaces(mesh);
        if (_colors.Length == 0)
            return;
        Vector3 low = new(float.MaxValue),
            high = new(float.MinValue);
        foreach (var place in _places)
            (low, high) = (Vector3.Min(low, place.Position), Vector3.Max(high, place.Position));
        (Middle, Radius) = ((low + high) / 2, (high - low).Length() / 2);
    }

    /// <summary>Of the ball that holds all of it.</summary>
    public Vector3 Middle { get; }
    public float Radius { get; }

    /// <summary>Any thread may call this.</summary>
    /// <param name="isOnlyDrawn">Nobody else asks for the triangles, so there is no need for two copies.</param>
    public static void Ready(Mesh mesh, bool isOnlyDrawn)
    {
        // The game may want to draw it at this very moment.
        lock (mesh)
        {
            _early.GetValue(mesh, static m => new(new(m)));
            if (isOnlyDrawn)
                mesh.GiveAway();
        }
    }

    /// <summary>The shape of a mesh, ready or not. It is not kept any longer.</summary>
    public static CardShape Take(Mesh mesh)
    {
        StrongBox<CardShape?> early;
        lock (mesh)
            early = _early.GetValue(mesh, static m => new(Make(m)));
        var shape = early.Value ?? Make(mesh);
        early.Value = null;
        return shape;
    }

    /// <summary>One that is too large stays unseen, and costs nobody the picture.</summary>
    static CardShape Make(Mesh mesh)
    {
        try
        {
            return new(mesh);
        }
        catch (NotSupportedException fault)
        {
            Log.Error(fault.Message);
            return new(new Mesh());
        }
    }

    /// <summary>Corners of all faces. Hardly two are alike there, so each face has its own.</summary>
    public int Corners => _at.Length;

    /// <summary>Places where corners meet.</summary>
    public int Places => _places.Length;

    /// <summary>Writes the corners of all faces with their colours, in the order in which they are drawn.</summary>
    public void WriteFaces(Span<Vertex> to)
    {
        for (int i = 0; i < _at.Length; i++)
        {
            ref readonly var place = ref _places[_at[i]];
            to[i] = new(place.Position, _normals[i / _alike], _colors[i], place.Extra);
        }
    }

    /// <summary>
    /// Writes the form alone, without colours and normals: all triangles that meet in a place share one corner there. Returns the order in
    /// which the corners are drawn.
    /// </summary>
    public uint[] WriteOutline(Span<Vertex> to)
    {
        var order = new uint[_at.Length];
        for (int i = 0; i < order.Length; i++)
        {
            ref readonly var place = ref _places[_at[i]];
            to[_at[i]] = new(place.Position, 0, 0, place.Extra) { Bone = _normals[i / _alike] >> 24 };
            order[i] = _at[i];
        }
        return order;
    }

    static (Place[], ushort[]) FindPlaces(Mesh mesh)
    {
        var at = new ushort[mesh.Positions.Length];
        var corners = new List<Vertex>(at.Length / 4);
        // The number of the place in each room, plus one; colliding places take the next free room.
        uint rooms = BitOperations.RoundUpToPowerOf2((uint)at.Length * 2 + 1);
        ushort[] known = ArrayPool<ushort>.Shared.Rent((int)rooms);
        known.AsSpan(0, (int)rooms).Clear();
        for (int i = 0; i < at.Length; i++)
        {
            int from = From(mesh, i);
            var corner = new Vertex(mesh.Positions[from], 0, 0, mesh.Uvs?[from] ?? default) { Bone = mesh.Bones?[from] ?? 0u };
            uint room = (uint)corner.GetHashCode() & rooms - 1;
            while (known[room] != 0 && corners[known[room] - 1] != corner)
                room = room + 1 & rooms - 1;
            if (known[room] == 0)
            {
                corners.Add(corner);
                known[room] =
                    corners.Count <= ushort.MaxValue
                        ? (ushort)corners.Count
                        : throw new NotSupportedException($"mesh '{mesh.Name}' has more than {ushort.MaxValue} different corners");
            }
            at[i] = (ushort)(known[room] - 1);
        }
        ArrayPool<ushort>.Shared.Return(known);
        return ([.. corners.Select(static corner => new Place(corner.Position, corner.Extra))], at);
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
}
