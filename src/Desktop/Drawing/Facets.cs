using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Desktop;

/// <summary>The planes and places of triangles that move as one, in groups of eight, to find those that an eye can see.</summary>
public sealed class Facets
{
    const int Group = 8,
        Rows = 8;

    /// <summary>How far the wind carries a corner for each part of its sway, and the waves of water, in metres.</summary>
    const float Sway = 1.75f,
        Waves = 0.1f;

    /// <summary>For each group: the three parts of the normal, the plane's distance, the three parts of the middle, the radius.</summary>
    readonly Vector256<float>[] _rows;
    readonly int _count;

    /// <param name="corners">They run round each triangle the way in which its face shows.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Facets(ReadOnlySpan<Vertex> corners)
    {
        _count = corners.Length / 3;
        _rows = new Vector256<float>[(_count + Group - 1) / Group * Rows];
        var to = MemoryMarshal.Cast<Vector256<float>, float>(_rows.AsSpan());
        for (int i = 0; i < _count; i++)
        {
            ref readonly Vertex first = ref corners[3 * i],
                second = ref corners[3 * i + 1],
                third = ref corners[3 * i + 2];
            Vector3 a = first.Position,
                b = second.Position,
                c = third.Position,
                middle = (a + b + c) / 3,
                normal = Space.Unit(Vector3.Cross(b - a, c - a));
            float slack = Sway * MathF.Max(MathF.Abs(first.Extra.X), MathF.Max(MathF.Abs(second.Extra.X), MathF.Abs(third.Extra.X)));
            float reach = MathF.Sqrt(
                MathF.Max((a - middle).LengthSquared(), MathF.Max((b - middle).LengthSquared(), (c - middle).LengthSquared()))
            );
            ReadOnlySpan<float> values =
            [
                normal.X,
                normal.Y,
                normal.Z,
                Vector3.Dot(normal, middle) - slack,
                middle.X,
                middle.Y,
                middle.Z,
                reach + slack + Waves,
            ];
            for (int row = 0; row < Rows; row++)
                to[(i / Group * Rows + row) * Group + i % Group] = values[row];
        }
    }

    /// <summary>Writes the corners of the triangles that an eye sees, and returns how many they are.</summary>
    /// <param name="place">Where the triangles stand.</param>
    /// <param name="order">All corners of the triangles, and what to add to each.</param>
    /// <param name="to">Room for all of them.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public int Find(in Matrix4x4 place, in Eye eye, bool bothSides, ReadOnlySpan<uint> order, uint shift, Span<uint> to)
    {
        if (!Matrix4x4.Invert(place, out var back))
            return 0;
        var from = Vector4.Transform(eye.IsFlat ? new(-eye.Ahead, 0) : new Vector4(eye.Place, 1), back);
        var m = place * eye.Clip;
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41),
            y = new(m.M12, m.M22, m.M32, m.M42),
            w = new(m.M14, m.M24, m.M34, m.M44);
        Side left = new(w + x),
            right = new(w - x),
            below = new(w + y),
            above = new(w - y),
            ahead = new(w);
        // Distances are measured along the way to the mesh.
        var way = Space.Unit(place.Translation - eye.Place);
        Side within = new(Vector4.Transform(new Vector4(-way, Vector3.Dot(way, eye.Place) + eye.Farthest), Matrix4x4.Transpose(place)));
        Vector256<float> fromX = Vector256.Create(from.X),
            fromY = Vector256.Create(from.Y),
            fromZ = Vector256.Create(from.Z),
            fromW = Vector256.Create(from.W);
        var least = Vector256.Create(bothSides ? float.NegativeInfinity : 0);
        int found = 0;
        for (int group = 0; group < _rows.Length; group += Rows)
        {
            var rows = _rows.AsSpan(group, Rows);
            var seen = Vector256.GreaterThan(rows[0] * fromX + rows[1] * fromY + rows[2] * fromZ - rows[3] * fromW, least);
            if (seen == default)
                continue;
            seen &= left.Holds(rows) & right.Holds(rows) & below.Holds(rows) & above.Holds(rows) & ahead.Holds(rows) & within.Holds(rows);
            for (uint bits = seen.ExtractMostSignificantBits(); bits != 0; bits &= bits - 1)
            {
                int corner = 3 * (group / Rows * Group + BitOperations.TrailingZeroCount(bits));
                // The last group may be only partly filled.
                if (corner >= order.Length)
                    break;
                to[found] = order[corner] + shift;
                to[found + 1] = order[corner + 1] + shift;
                to[found + 2] = order[corner + 2] + shift;
                found += 3;
            }
        }
        return found;
    }

    /// <summary>One side of what the eye sees, in the space of the mesh.</summary>
    readonly struct Side
    {
        readonly Vector256<float> _x,
            _y,
            _z,
            _off;

        public Side(Vector4 plane)
        {
            float length = new Vector3(plane.X, plane.Y, plane.Z).Length();
            if (length > 0)
                plane /= length;
            (_x, _y, _z, _off) = (
                Vector256.Create(plane.X),
                Vector256.Create(plane.Y),
                Vector256.Create(plane.Z),
                Vector256.Create(plane.W)
            );
        }

        public Vector256<float> Holds(ReadOnlySpan<Vector256<float>> rows) =>
            Vector256.GreaterThan(rows[4] * _x + rows[5] * _y + rows[6] * _z + _off, -rows[7]);
    }
}
