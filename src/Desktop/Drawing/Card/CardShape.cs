using System.Buffers;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Triangles that share their corners: each different corner once, and the order in which they are drawn.</summary>
public readonly record struct SharedCorners(Vertex[] Corners, uint[] Order);

/// <summary>What the graphics card gets of a mesh. Working it out takes a while, so it is done beside the game as soon as a bundle is open.</summary>
public sealed class CardShape
{
    /// <summary>Corners among which an equal one is looked for: triangles of one face follow each other.</summary>
    const int Nearby = 8;

    /// <summary>Shapes that wait for the first picture with their mesh. An empty place means that it has come.</summary>
    static readonly ConditionalWeakTable<Mesh, StrongBox<CardShape?>> _early = [];

    public CardShape(Mesh mesh)
    {
        var order = new uint[mesh.Positions.Length];
        Faces = new(FindFaces(mesh, order), order);
        _outline = FindOutline(mesh, order);
        if (order.Length == 0)
            return;
        Vector3 low = new(float.MaxValue),
            high = new(float.MinValue);
        foreach (var position in mesh.Positions)
            (low, high) = (Vector3.Min(low, position), Vector3.Max(high, position));
        (Middle, Radius) = ((low + high) / 2, (high - low).Length() / 2);
    }

    public SharedCorners Faces { get; }

    /// <summary>For each corner in its turn, the first of those that stand at the same place.</summary>
    readonly uint[] _outline;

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

    /// <summary>The form alone, without colours and normals: all triangles that meet in a place share one corner there.</summary>
    public SharedCorners FindOutline()
    {
        var order = new uint[_outline.Length];
        // The new number of each corner, plus one.
        uint[] numbers = ArrayPool<uint>.Shared.Rent(Faces.Corners.Length);
        numbers.AsSpan(0, Faces.Corners.Length).Clear();
        uint count = 0;
        for (int i = 0; i < order.Length; i++)
        {
            ref uint number = ref numbers[_outline[i]];
            if (number == 0)
                number = ++count;
            order[i] = number - 1;
        }
        ArrayPool<uint>.Shared.Return(numbers);
        var corners = new Vertex[count];
        for (int i = 0; i < order.Length; i++)
            corners[order[i]] = Faces.Corners[_outline[i]];
        return new(corners, order);
    }

    static Vertex[] FindFaces(Mesh mesh, uint[] order)
    {
        Span<Vertex> near = stackalloc Vertex[Nearby];
        int count = 0;
        for (int i = 0; i < order.Length; i++)
        {
            var corner = CornerOf(mesh, From(mesh, i));
            int at = count - 1,
                last = Math.Max(0, count - Nearby);
            while (at >= last && near[at % Nearby] != corner)
                at--;
            if (at < last)
                near[(at = count++) % Nearby] = corner;
            order[i] = (uint)at;
        }
        var corners = new Vertex[count];
        for (int i = 0; i < order.Length; i++)
            corners[order[i]] = CornerOf(mesh, From(mesh, i));
        return corners;
    }

    static Vertex CornerOf(Mesh mesh, int i) =>
        new(mesh.Positions[i], Vertex.Pack(mesh.Normals[i]), mesh.Colors[i], mesh.Uvs?[i] ?? default) { Bone = mesh.Bones?[i] ?? 0u };

    static uint[] FindOutline(Mesh mesh, uint[] faces)
    {
        var order = new uint[faces.Length];
        // For each place the first corner that stands there, plus one; colliding ones take the next free room.
        uint room = BitOperations.RoundUpToPowerOf2((uint)order.Length * 2 + 1);
        int[] known = ArrayPool<int>.Shared.Rent((int)room);
        known.AsSpan(0, (int)room).Clear();
        for (int i = 0; i < order.Length; i++)
        {
            var place = PlaceOf(mesh, From(mesh, i));
            uint at = (uint)place.GetHashCode() & room - 1;
            while (known[at] != 0 && PlaceOf(mesh, From(mesh, known[at] - 1)) != place)
                at = at + 1 & room - 1;
            if (known[at] == 0)
                known[at] = i + 1;
            order[i] = faces[known[at] - 1];
        }
        ArrayPool<int>.Shared.Return(known);
        return order;
    }

    static (Vector3, Vector2, byte) PlaceOf(Mesh mesh, int i) => (mesh.Positions[i], mesh.Uvs?[i] ?? default, mesh.Bones?[i] ?? 0);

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
