using System.Diagnostics;
using System.Globalization;

namespace Studio;

/// <summary>
/// How fast a machine draws, whatever the game does, as shares of the one for which the budgets were set: 8 cores, and no graphics card.
/// Budgets of drawing are as much wider or narrower.
/// </summary>
/// <param name="Triangles">How often a second the plain drawing library shows one mesh of 82,000 triangles, lit at their corners.</param>
/// <param name="Points">How often it works out each point of the window from many points of a picture, as high quality does.</param>
readonly record struct DrawingSpeed(double Triangles, double Points)
{
    /// <summary>With a graphics card the budgets stay: it has time to spare.</summary>
    public static readonly DrawingSpeed Usual = new(1, 1);

    public override string ToString() => FormattableString.Invariant($"{Triangles:0.000},{Points:0.000}");

    public static bool TryParse(string text, out DrawingSpeed speed)
    {
        speed = Usual;
        if (
            text.Split(',') is not [var triangles, var points]
            || !double.TryParse(triangles, CultureInfo.InvariantCulture, out double first)
            || !double.TryParse(points, CultureInfo.InvariantCulture, out double second)
        )
            return false;
        speed = new(first, second);
        return first > 0 && second > 0;
    }
}

/// <summary>Measures how fast this machine draws, by two pictures that never change.</summary>
static class Yardstick
{
    /// <summary>Pictures a second on the machine for which the budgets were set.</summary>
    const double TrianglesThere = 100,
        PointsThere = 64.4;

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
    const string ManyLooks = """
        #version 330
        in vec2 fragTexCoord;
        uniform sampler2D texture0;
        out vec4 pixel;
        void main() {
            vec3 seen = vec3(0.0);
            for (int i = 0; i < 32; i++) {
                float turn = float(i) * 2.4;
                vec3 look = texture(texture0, fragTexCoord + 0.002 * float(i) * vec2(cos(turn), sin(turn))).rgb;
                seen += look * smoothstep(0.2, 0.8, look.g);
            }
            pixel = vec4(sqrt(seen / 32.0), 1.0);
        }
        """;

    public static DrawingSpeed Measure(Window window)
    {
        // The driver's memory is kept as in a run: fetched anew for each picture, it would cost more than all else.
        using var game = window.Open(new World());
        game.TidyUp!();
        Raylib.SetTargetFPS(0);
        return Window.HasCard ? DrawingSpeed.Usual : new(DrawTriangles() / TrianglesThere, DrawPoints() / PointsThere);
    }

    static double DrawTriangles()
    {
        var mesh = Hills();
        var material = Raylib.LoadMaterialDefault();
        material.Shader = Raylib.LoadShaderFromMemory(Corners, Points);
        var camera = new Camera3D(new(0, 6, -10), new(0, 0, 4), Vector3.UnitY, 60, CameraProjection.Perspective);
        double best = CountPictures(() =>
        {
            Raylib.BeginMode3D(camera);
            Raylib.DrawMesh(mesh, material, Matrix4x4.Identity);
            Raylib.EndMode3D();
        });
        Raylib.UnloadMaterial(material);
        Raylib.UnloadMesh(mesh);
        return best;
    }

    static double DrawPoints()
    {
        var clouds = Raylib.GenImagePerlinNoise(512, 512, 0, 0, 8);
        var picture = Raylib.LoadTextureFromImage(clouds);
        Raylib.UnloadImage(clouds);
        Raylib.SetTextureFilter(picture, TextureFilter.Bilinear);
        var shader = Raylib.LoadShaderFromMemory(null, ManyLooks);
        Rectangle whole = new(0, 0, picture.Width, picture.Height),
            window = new(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        double best = CountPictures(() =>
        {
            Raylib.BeginShaderMode(shader);
            Raylib.DrawTexturePro(picture, whole, window, Vector2.Zero, 0, Raylib_cs.Color.White);
            Raylib.EndShaderMode();
        });
        Raylib.UnloadShader(shader);
        Raylib.UnloadTexture(picture);
        return best;
    }

    /// <summary>Pictures a second. Other programs slow single moments down, so the best round counts.</summary>
    static double CountPictures(Action draw)
    {
        double best = 0;
        for (int round = 0; round < Rounds; round++)
        {
            var watch = Stopwatch.StartNew();
            for (int i = 0; i < PicturesOfRound; i++)
            {
                Raylib.BeginDrawing();
                Raylib.ClearBackground(new(120, 180, 220, 255));
                draw();
                Raylib.EndDrawing();
            }
            best = Math.Max(best, PicturesOfRound / watch.Elapsed.TotalSeconds);
        }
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
