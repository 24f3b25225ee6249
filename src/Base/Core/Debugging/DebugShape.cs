/*
 * Gathers triangles in one list of corners and turns them into a mesh. Line, Arrow and Ball append
 * to that list and return the same shape, so calls can be chained; every three corners in a row
 * are one triangle. ToMesh copies what was gathered up to then.
 */
namespace Zephyrine;

/// <summary>Puts a shape together from thin bars and balls that shine by themselves.</summary>
sealed class DebugShape(Color color)
{
    /// <summary>Metres from the middle of a line to its edges.</summary>
    const float Thickness = 0.015f;

    static readonly Vector3[] _ends = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];

    readonly List<Vector3> _corners = [];

    public DebugShape Line(Vector3 from, Vector3 to)
    {
        var way = to - from;
        // Without a direction the normalized cross products below would be NaN.
        if (way.Length() < 1e-5f)
            return this;
        // Crossing with a parallel axis gives zero, so a line within about 26 degrees of the
        // vertical takes X instead of Y.
        var side =
            Vector3.Normalize(Vector3.Cross(way, MathF.Abs(way.Y) > 0.9f * way.Length() ? Vector3.UnitX : Vector3.UnitY)) * Thickness;
        var up = Vector3.Normalize(Vector3.Cross(way, side)) * Thickness;
        // Two crossed bands are seen from everywhere.
        foreach (var half in (ReadOnlySpan<Vector3>)[side, up])
            _corners.AddRange([from - half, from + half, to + half, from - half, to + half, to - half]);
        return this;
    }

    /// <param name="angle">Degrees between the arrow and each half of its head.</param>
    public DebugShape Arrow(Vector3 from, Vector3 way, float headLength, float angle)
    {
        // A way of zero length would give a head of NaN corners, so Ray tests the direction
        // before.
        var tip = from + way;
        Line(from, tip);
        foreach (float turn in (ReadOnlySpan<float>)[angle, -angle])
            Line(
                tip,
                tip
                    - Vector3.Transform(Vector3.Normalize(way), Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turn)))
                        * headLength
            );
        return this;
    }

    public DebugShape Ball(Vector3 middle, float radius)
    {
        for (int octant = 0; octant < 8; octant++)
        {
            // Bits 1, 2 and 4 choose the sides of X, Y and Z: octant 5 gives (1, -1, 1).
            Vector3 sign = new((octant & 1) * 2 - 1, (octant & 2) - 1, (octant & 4) / 2 - 1);
            Vector3 x = _ends[0] * sign,
                y = _ends[1] * sign,
                z = _ends[2] * sign;
            Vector3 xy = Vector3.Normalize(x + y),
                yz = Vector3.Normalize(y + z),
                zx = Vector3.Normalize(z + x);
            // One triangle at each axis end and one between the midpoints. Mirrored octants wind
            // the other way, so the material must be double-sided.
            foreach (var corner in (ReadOnlySpan<Vector3>)[x, xy, zx, y, yz, xy, z, zx, yz, xy, yz, zx])
                _corners.Add(middle + corner * radius);
        }
        return this;
    }

    public Mesh ToMesh()
    {
        var mesh = new Mesh
        {
            Positions = [.. _corners],
            Normals = new Vector3[_corners.Count],
            Colors = new uint[_corners.Count],
        };
        Array.Fill(mesh.Normals, Vector3.UnitY);
        Array.Fill(mesh.Colors, color.Fade(0).Packed);
        mesh.Measure();
        return mesh;
    }
}
