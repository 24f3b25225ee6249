/*
 * Builds a flat square of two triangles around the origin, 2 * radius wide and facing up.
 */
namespace Content;

static class SoftShadow
{
    /// <summary>A flat square for the soft shadow under a figure.</summary>
    public static Mesh Of(float radius)
    {
        // They double as Uvs, which thus run from -1 to 1.
        Vector2[] corners = [new(-1, -1), new(-1, 1), new(1, 1), new(-1, -1), new(1, 1), new(1, -1)];
        var mesh = new Mesh
        {
            Name = "blob",
            Positions = [.. corners.Select(c => new Vector3(c.X, 0, c.Y) * radius)],
            Normals = [.. Enumerable.Repeat(Vector3.UnitY, 6)],
            Colors = new uint[6],
            Uvs = corners,
        };
        mesh.Measure();
        return mesh;
    }
}
