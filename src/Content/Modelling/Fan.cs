using System.Runtime.Intrinsics;

namespace Content;

/// <summary>Ways that are looked along together, each of length 1.</summary>
readonly struct Fan
{
    public const int Count = 16;

    /// <summary>Added to all ways: one exactly parallel to a side of a box would give NaN there.</summary>
    const float Slant = 1e-12f;

    public readonly Vector512<float> X,
        Y,
        Z;

    /// <param name="turn">Brings the ways to where they are needed.</param>
    public Fan(ReadOnlySpan<Vector3> ways, in Matrix4x4 turn)
    {
        Span<float> x = stackalloc float[Count],
            y = stackalloc float[Count],
            z = stackalloc float[Count];
        for (int i = 0; i < Count; i++)
        {
            var way = Vector3.TransformNormal(ways[i], turn);
            (x[i], y[i], z[i]) = (way.X == 0 ? Slant : way.X, way.Y == 0 ? Slant : way.Y, way.Z == 0 ? Slant : way.Z);
        }
        (X, Y, Z) = (Vector512.Create<float>(x), Vector512.Create<float>(y), Vector512.Create<float>(z));
    }
}
