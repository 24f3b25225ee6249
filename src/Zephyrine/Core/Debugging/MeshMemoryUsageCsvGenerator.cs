using System.Globalization;
using System.Text;

namespace Zephyrine;

/// <summary>Lists what the meshes of the running game hold, the largest first, as a table for a spreadsheet.</summary>
public static class MeshMemoryUsageCsvGenerator
{
    const string LogChannel = "Mesh Memory Generator";
    const int VectorSize = 12, ColorSize = 4, UvSize = 8, BoneSize = 1;

    public static string GenerateMemoryUsageDumpForMeshes(IEnumerable<Mesh> meshes)
    {
        var text = new StringBuilder("Mesh Name,Vert Count,Verts Size (Kb),Normals Size (Kb),Colors32 Size (Kb),UV Size (Kb),BoneWeights Size (Kb),Total Mesh Size (Kb),\n");
        foreach (var mesh in meshes.OrderByDescending(SizeOf).ThenBy(mesh => mesh.Name, StringComparer.Ordinal))
            text.AppendLine(CultureInfo.InvariantCulture, $"'{mesh.Name}',{mesh.Positions.Length},{Kb(mesh.Positions, VectorSize)},{Kb(mesh.Normals, VectorSize)},{Kb(mesh.Colors, ColorSize)},{Kb(mesh.Uvs, UvSize)},{Kb(mesh.Bones, BoneSize)},{SizeOf(mesh) / 1024f},");
        return text.ToString();
    }

    /// <summary>Writes the table of all that stands in the world, seen or not, into a file among the player's. Gives its path.</summary>
    public static string WriteMeshUsageDump()
    {
        var meshes = World.Current.Roots.SelectMany(root => root.AllBelow<MeshRenderer>(inactive: true)).Select(renderer => renderer.Mesh).OfType<Mesh>().Distinct();
        string path = Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), $"MeshDump_{Time.LocalNow:yyyy_MM_dd-HH_mm_ss}.csv");
        if (KorvexFileSystem.WriteFile(path, GenerateMemoryUsageDumpForMeshes(meshes)) is not KorvexFileSystem.Status.Ok and var status) KorvexLog.Error(LogChannel, "{0} cannot be written: {1}", path, status);
        return path;
    }

    static int SizeOf(Mesh mesh) => mesh.Positions.Length * VectorSize + mesh.Normals.Length * VectorSize + mesh.Colors.Length * ColorSize + (mesh.Uvs?.Length ?? 0) * UvSize + (mesh.Bones?.Length ?? 0) * BoneSize;

    static float Kb(Array? values, int size) => (values?.Length ?? 0) * size / 1024f;
}
