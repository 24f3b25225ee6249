using System.Buffers;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Triangles that share their corners: each different corner once, and the order in which they are drawn.</summary>
public readonly record struct SharedCorners(Vertex[] Corners, uint[] Order);

/// <summary>
/// What the graphics card gets of a mesh. Working it out takes a while, so it is done beside the game as soon as a bundle is open. Most
/// shapes of a region wait for long, so they hold each place only once: six faces meet there.
/// </summary>
public sealed class CardShape
{
    /// <summary>Shapes that wait for the first picture with their mesh. An empty place means that it has come.</summary>
    static readonly ConditionalWeakTable<Mesh, StrongBox<CardShape?>> _early = [];

    readonly uint[] _colors,
        _normals;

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
            _normals[i] = Vertex.Pack(mesh.Normals[_alike * i]);
        Outline = FindOutline(mesh);
        if (_colors.Length == 0)
            return;
        Vector3 low = new(float.MaxValue),
            high = new(float.MinValue);
        foreach (var corner in Outline.Corners)
            (low, high) = (Vector3.Min(low, corner.Position), Vector3.Max(high, corner.Position));
        (Middle, Radius) = ((low + high) / 2, (high - low).Length() / 2);
    }

    /// <summary>The form alone, without colours and normals: all triangles that meet in a place share one corner there.</summary>
    public SharedCorners Outline { get; }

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
            early = _early.GetValue(mesh, static m => new(new(m)));
        var shape = early.Value ?? new(mesh);
        early.Value = null;
        return shape;
    }

    /// <summary>All faces with their colours. Hardly two corners are alike there, so each has its own.</summary>
    public SharedCorners FindFaces()
    {
        var (places, at) = Outline;
        var corners = new Vertex[at.Length];
        var order = new uint[at.Length];
        for (int i = 0; i < order.Length; i++)
        {
            ref readonly var place = ref places[at[i]];
            corners[i] = new(place.Position, _normals[i / _alike], _colors[i], place.Extra) { Bone = place.Bone };
            order[i] = (uint)i;
        }
        return new(corners, order);
    }

    static SharedCorners FindOutline(Mesh mesh)
    {
        var order = new uint[mesh.Positions.Length];
        var corners = new List<Vertex>(order.Length / 4);
        // The number of the corner at each place, plus one; colliding places take the next free room.
        uint room = BitOperations.RoundUpToPowerOf2((uint)order.Length * 2 + 1);
        uint[] known = ArrayPool<uint>.Shared.Rent((int)room);
        known.AsSpan(0, (int)room).Clear();
        for (int i = 0; i < order.Length; i++)
        {
            int from = From(mesh, i);
            var corner = new Vertex(mesh.Positions[from], 0, 0, mesh.Uvs?[from] ?? default) { Bone = mesh.Bones?[from] ?? 0u };
            uint at = (uint)corner.GetHashCode() & room - 1;
            while (known[at] != 0 && corners[(int)known[at] - 1] != corner)
                at = at + 1 & room - 1;
            if (known[at] == 0)
            {
                corners.Add(corner);
                known[at] = (uint)corners.Count;
            }
            order[i] = known[at] - 1;
        }
        ArrayPool<uint>.Shared.Return(known);
        return new([.. corners], order);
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
