using System.Diagnostics;

namespace Studio;

/// <summary>
/// Tells how fast this machine draws, whatever the game does: how often a second the plain drawing library shows one mesh of 82,000
/// triangles, lit at their corners. Budgets of drawing are as much wider or narrower.
/// </summary>
static class Yardstick
{
    /// <summary>Pictures a second on the machine for which the budgets were set: 8 cores, and no graphics card.</summary>
    const double Reference = 100;

    const int Columns = 200,
        Rows = 205;
    const int Rounds = 8,
        PicturesOfRound = 25;

    const string Corners = """
        #version 330
        in vec3 vertexPosition;
        in vec3 vertexNormal;
        uniform mat4 mvp;
        out vec3 color;
        void main() {
            gl_Position = mvp * vec4(vertexPosition, 1.0);
            color = vec3(0.3, 0.4, 0.5) + vec3(0.6, 0.5, 0.3) * max(dot(vertexNormal, vec3(-0.55, 0.62, 0.56)), 0.0);
        }
        """;
    const string Points = """
        #version 330
        in vec3 color;
        out vec4 pixel;
        void main() { pixel = vec4(color, 1.0); }
        """;

    /// <summary>This machine's speed as a share of the other one's. With a graphics card the budgets stay: it has time to spare.</summary>
    public static double Measure(Window window)
    {
        // The driver's memory is kept as in a run: fetched anew for each picture, it would cost more than all else.
        using var game = window.Open(new World());
        game.TidyUp!();
        Raylib.SetTargetFPS(0);
        return Window.HasCard ? 1 : Draw() / Reference;
    }

    /// <summary>Pictures a second. Other programs slow single moments down, so the best round counts.</summary>
    static double Draw()
    {
        var mesh = Hills();
        var material = Raylib.LoadMaterialDefault();
        material.Shader = Raylib.LoadShaderFromMemory(Corners, Points);
        var camera = new Camera3D(new(0, 6, -10), new(0, 0, 4), Vector3.UnitY, 60, CameraProjection.Perspective);
        double best = 0;
        for (int round = 0; round < Rounds; round++)
        {
            var watch = Stopwatch.StartNew();
            for (int i = 0; i < PicturesOfRound; i++)
            {
                Raylib.BeginDrawing();
                Raylib.ClearBackground(new(120, 180, 220, 255));
                Raylib.BeginMode3D(camera);
                Raylib.DrawMesh(mesh, material, Matrix4x4.Identity);
                Raylib.EndMode3D();
                Raylib.EndDrawing();
            }
            best = Math.Max(best, PicturesOfRound / watch.Elapsed.TotalSeconds);
        }
        Raylib.UnloadMaterial(material);
        Raylib.UnloadMesh(mesh);
        return best;
    }

    /// <summary>Land that fills the picture. As in the game, each face has its own corners.</summary>
    static Raylib_cs.Mesh Hills()
    {
        var mesh = new Raylib_cs.Mesh(Columns * Rows * 6, Columns * Rows * 2);
        mesh.AllocVertices();
        mesh.AllocNormals();
        var corners = mesh.VerticesAs<Vector3>();
        var normals = mesh.NormalsAs<Vector3>();
        int at = 0;
        for (int row = 0; row < Rows; row++)
        for (int column = 0; column < Columns; column++)
        {
            Vector3 near = Place(column, row),
                far = Place(column + 1, row + 1);
            foreach (var (second, third) in ((Vector3, Vector3)[])[(Place(column, row + 1), far), (far, Place(column + 1, row))])
            {
                normals.Slice(at, 3).Fill(Vector3.Normalize(Vector3.Cross(second - near, third - near)));
                (corners[at], corners[at + 1], corners[at + 2]) = (near, second, third);
                at += 3;
            }
        }
        Raylib.UploadMesh(ref mesh, false);
        return mesh;

        static Vector3 Place(int column, int row)
        {
            float x = (column - Columns / 2) * 0.12f,
                z = row * 0.16f - 8;
            return new(x, 0.7f * MathF.Sin(x * 1.3f) * MathF.Cos(z * 0.9f), z);
        }
    }
}
