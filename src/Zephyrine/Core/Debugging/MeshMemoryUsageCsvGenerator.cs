using System.Globalization;

namespace Zephyrine;

/// <summary>Lists what the meshes of the running game hold, the largest first, as a table for a spreadsheet.</summary>
public static class MeshMemoryUsageCsvGenerator
{
    const string LogChannel = "Mesh Memory Generator";
    const int Vector3ByteSize = 12,
        Vector2ByteSize = 8,
        Color32ByteSize = 4,
        BoneByteSize = 1;

    /// <summary>Each kind of data has a column for its count and one for its size. Meshes have neither shared corners nor second pictures.</summary>
    static readonly (string Count, string Size, Func<Mesh, int> Length, int Bytes)[] _columns =
    [
        ("Vert Count", "Verts Size (Kb)", static m => m.Positions.Length, Vector3ByteSize),
        ("Triangles Array Count", "Triangles Size (Kb)", static _ => 0, 2),
        ("Normals", "Normals Size (Kb)", static m => m.Normals.Length, Vector3ByteSize),
        ("Tangents", "Tangents Size (Kb)", static _ => 0, 16),
        ("UV", "UV Size (Kb)", static m => m.Uvs?.Length ?? 0, Vector2ByteSize),
        ("UV2", "UV2 Size (Kb)", static _ => 0, Vector2ByteSize),
        ("UV3", "UV3 Size (Kb)", static _ => 0, Vector2ByteSize),
        ("UV4", "UV4 Size (Kb)", static _ => 0, Vector2ByteSize),
        ("BoneWeights", "BoneWeights Size (Kb)", static m => m.Bones?.Length ?? 0, BoneByteSize),
        ("Colors32", "Colors32 Size (Kb)", static m => m.Colors.Length, Color32ByteSize),
        ("BindPoses", "BindPoses Size (Kb)", static _ => 0, 64),
    ];

    public static string GenerateMemoryUsageDumpForMeshes(IEnumerable<Mesh> meshes)
    {
        string[] head = ["Mesh Name", .. _columns.SelectMany(static c => new[] { c.Count, c.Size }), "Total Mesh Size (Kb)"];
        var lines = meshes
            .OrderByDescending(SizeOf)
            .ThenBy(static mesh => mesh.Name, StringComparer.Ordinal)
            .Select(static mesh =>
                (string[])
                    [
                        $"'{mesh.Name}'",
                        .. _columns.SelectMany(c => new[] { c.Length(mesh).ToString(), Kb(c.Length(mesh) * c.Bytes) }),
                        Kb(SizeOf(mesh)),
                    ]
            );
        return string.Concat(lines.Prepend(head).Select(static line => string.Concat(line.Select(static entry => entry + ",")) + "\n"));
    }

    /// <summary>Writes the table of all that stands in the world, seen or not, into a file among the player's. Gives its path.</summary>
    public static string WriteMeshUsageDump()
    {
        var meshes = World
            .Current.Roots.SelectMany(root => root.AllBelow<MeshRenderer>(inactive: true))
            .Select(renderer => renderer.Mesh)
            .OfType<Mesh>()
            .Distinct();
        string path = Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), $"MeshDump_{Time.LocalNow:yyyy_MM_dd-HH_mm_ss}.csv");
        if (KorvexFileSystem.WriteFile(path, GenerateMemoryUsageDumpForMeshes(meshes)) is not KorvexFileSystem.Status.Ok and var status)
            KorvexLog.Error(LogChannel, "{0} cannot be written: {1}", path, status);
        return path;
    }

    static int SizeOf(Mesh mesh) => _columns.Sum(column => column.Length(mesh) * column.Bytes);

    static string Kb(int bytes) => (bytes / 1024f).ToString(CultureInfo.InvariantCulture);
}
