/*
 * Covers the picture with a flat net of triangles, drawn by one of two programs that get the
 * camera's eye and light through the shared Vision. Vision.Begin has to run before Draw, since the
 * first use of a program for a camera copies those values.
 */
namespace Desktop;

/// <summary>Paints the sky behind everything.</summary>
public sealed class Sky(Vision vision) : IDisposable
{
    const int Columns = 12,
        Rows = 20;

    /// <summary>
    /// Each is built when first drawn with, so a variant that is not asked for costs nothing.
    /// </summary>
    readonly Lazy<CardProgram> _plain = new(static () => new("Sky")),
        _shining = new(static () => new("Sky", "GLOW"));
    readonly CardMesh _net = Net();

    /// <param name="shines">Shows the sun itself.</param>
    public void Draw(bool shines)
    {
        vision.Use((shines ? _shining : _plain).Value);
        // Stage culls the opposite side for targets; without culling, the net's winding does not
        // matter.
        Rlgl.DisableBackfaceCulling();
        _net.Faces.Draw();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Squares over the whole picture; the sky's colour is found at their corners.</summary>
    static CardMesh Net()
    {
        var corners = new List<Vector3>();
        // Corners run from -1 to 1 both ways: column 11 with x = 1 gives 12 * 2 / 12 - 1 = 1.
        for (int row = 0; row < Rows; row++)
        for (int column = 0; column < Columns; column++)
            foreach (var (x, y) in ((int, int)[])[(0, 0), (1, 0), (1, 1), (0, 0), (1, 1), (0, 1)])
                corners.Add(new((column + x) * 2f / Columns - 1, (row + y) * 2f / Rows - 1, 0));
        return new(
            new Mesh
            {
                Positions = [.. corners],
                Normals = new Vector3[corners.Count],
                Colors = new uint[corners.Count],
            }
        );
    }

    public void Dispose()
    {
        // Asking for Value would build an unused program only to free it.
        foreach (var program in (ReadOnlySpan<Lazy<CardProgram>>)[_plain, _shining])
            if (program.IsValueCreated)
                program.Value.Dispose();
        _net.Dispose();
    }
}
