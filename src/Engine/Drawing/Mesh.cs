namespace Engine;

/// <summary>
/// Triangles with flat colours: three corners each, no shared vertices. The alpha of a colour tells how much light
/// counts: 1 is lit, 0 glows by itself.
/// </summary>
public sealed class Mesh : Asset
{
    public Vector3[] Positions = [];
    public Vector3[] Normals = [];

    /// <summary>As <see cref="Color.Packed"/>, one for each corner.</summary>
    public uint[] Colors = [];

    /// <summary>
    /// Picture coordinates of textured meshes. In others X is how far wind moves the corner, in metres, and Y in a far landscape
    /// the share that the air hides of it.
    /// </summary>
    public Vector2[]? Uvs;

    /// <summary>
    /// For figures: the bone that carries each corner. Its position then stands in the space of that bone, and the corners
    /// of a triangle run clockwise seen from outside.
    /// </summary>
    public byte[]? Bones;

    public Vector3 Min,
        Max;

    public int TriangleCount => Positions.Length / 3;

    /// <summary>Takes over the triangles of another mesh of the same kind.</summary>
    public void Add(Mesh other)
    {
        Uvs =
            Uvs is null && other.Uvs is null
                ? null
                : [.. Uvs ?? new Vector2[Positions.Length], .. other.Uvs ?? new Vector2[other.Positions.Length]];
        Bones = Bones is null ? null : [.. Bones, .. other.Bones ?? new byte[other.Positions.Length]];
        Positions = [.. Positions, .. other.Positions];
        Normals = [.. Normals, .. other.Normals];
        Colors = [.. Colors, .. other.Colors];
        Measure();
    }

    /// <summary>Lets go of the triangles, once whoever draws them has their own copy. The box stays.</summary>
    public void GiveAway()
    {
        Measure();
        Positions = [];
        Normals = [];
        Colors = [];
        Uvs = null;
    }

    internal override string? FindFault() =>
        Positions.Length % 3 == 0
        && Normals.Length == Positions.Length
        && Colors.Length == Positions.Length
        && (Uvs is null || Uvs.Length == Positions.Length)
        && (Bones is null || Bones.Length == Positions.Length)
            ? null
            : "does not tell the same number of corners everywhere";

    public void Measure()
    {
        (Min, Max) = Positions.Length == 0 ? default : (Positions[0], Positions[0]);
        foreach (var position in Positions)
            (Min, Max) = (Vector3.Min(Min, position), Vector3.Max(Max, position));
    }
}
