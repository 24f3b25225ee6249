using System.Globalization;

namespace Zephyrine;

/// <summary>Lists what the meshes of the running game hold, as a table for a spreadsheet.</summary>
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

    /// <summary>The whole table from left to right: what each column is called, and what stands there for a mesh.</summary>
    static IEnumerable<(string Head, Func<Mesh, string> Entry)> Table()
    {
        yield return ("Mesh Name", static mesh => $"'{mesh.Name}'");
        foreach (var column in _columns)
        {
            yield return (column.Count, mesh => column.Length(mesh).ToString());
            yield return (column.Size, mesh => Kb(column.Length(mesh) * column.Bytes));
            if (column.Count == "UV4")
                yield return ("All UV's Size (Kb)", static mesh => Kb(SizeOf(mesh, static part => part.StartsWith("UV"))));
        }
        yield return ("BlendShapes", static _ => "0");
        yield return ("Guestimated Runtime Size (Kb)", static mesh =>
            Kb(SizeOf(mesh, part => part != "Tangents" && (part != "Normals" || NeedsNormals(mesh))))
        );
        yield return ("Total Mesh Size (Kb)", static mesh => Kb(SizeOf(mesh)));
        yield return ("Guestimated Runtime Size Includes Normals", static mesh => NeedsNormals(mesh).ToString());
    }

    /// <summary>What mirrors its surroundings has to know where it faces.</summary>
    static bool NeedsNormals(Mesh mesh) => mesh.Name.Contains("Reflection", StringComparison.OrdinalIgnoreCase);

    public static string GenerateMemoryUsageDumpForMeshes(IEnumerable<Mesh> meshes)
    {
        var table = Table().ToList();
        var lines = meshes.Select(mesh => table.Select(column => column.Entry(mesh)));
        return string.Concat(
            lines
                .Prepend(table.Select(static column => column.Head))
                .Select(static line => string.Concat(line.Select(static entry => entry + ",")) + "\n")
        );
    }

    /// <summary>All that stands in the world, seen or not, the largest first.</summary>
    internal static IEnumerable<Mesh> Loaded =>
        World
            .Current.Roots.SelectMany(static root => root.AllBelow<MeshRenderer>(inactive: true))
            .Select(static renderer => renderer.Mesh)
            .OfType<Mesh>()
            .Distinct()
            .OrderByDescending(static mesh => SizeOf(mesh))
            .ThenBy(static mesh => mesh.Name, StringComparer.Ordinal);

    /// <summary>Writes the table into a file among the player's. Gives its path.</summary>
    public static string WriteMeshUsageDump()
    {
        string path = Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), $"MeshDump_{Time.LocalNow:yyyy_MM_dd-HH_mm_ss}.csv");
        if (KorvexFileSystem.WriteFile(path, GenerateMemoryUsageDumpForMeshes(Loaded)) is not KorvexFileSystem.Status.Ok and var status)
            KorvexLog.Error(LogChannel, "{0} cannot be written: {1}", path, status);
        return path;
    }

    /// <param name="counts">Which kinds of data; null for all.</param>
    static int SizeOf(Mesh mesh, Func<string, bool>? counts = null) =>
        _columns.Where(column => counts?.Invoke(column.Count) != false).Sum(column => column.Length(mesh) * column.Bytes);

    static string Kb(int bytes) => (bytes / 1024f).ToString(CultureInfo.InvariantCulture);
}
