/*
 * Builds a scene in code alone: a paved road with walls, lamp columns, trees and turning coins
 * before a fixed camera. Build makes a few meshes first, then Put places them many times, all with
 * one material, as the colours lie in the vertices. Block, Leaves and Coin each pass their corners
 * to a Faces, which turns them into separate triangles with a normal and a shade. Layout and
 * shades draw from one random sequence, so the order of the calls decides how everything looks.
 */
namespace Desktop;

/// <summary>A stretch of road with all that the drawing can do, until the game's own places stand.</summary>
static class Trial
{
    /// <summary>
    /// The fixed seed repeats the same road in each new process. Any draw added or removed, even by
    /// one more face in a mesh, shifts all that come later.
    /// </summary>
    static readonly Random _chance = new(7);
    static readonly Material _solid = new() { Name = "Solid" };

    /// <summary>
    /// As an iterator it builds nothing until its first step is asked for.
    /// </summary>
    public static IEnumerator<Wait> Show()
    {
        Build();
        yield return Wait.Seconds(1);
    }

    public static void Build()
    {
        var eye = SceneObject.Create("camera").Add(new Camera { Background = Color.Black, Far = 300 });
        eye.Object.Position = new(0, 4.4f, -6.2f);
        eye.Object.LocalAngles = new(17, 0, 0);

        var stones = new[] { Block(new(1.5f, 0.6f, 2.4f), 0.07f, "BDA885"), Block(new(1.5f, 0.6f, 2.4f), 0.07f, "B09C7C"), Block(new(1.5f, 0.6f, 2.4f), 0.07f, "C4B08C") };
        var wall = new[] { Block(new(0.7f, 0.8f, 1.2f), 0.08f, "8E6A4C"), Block(new(0.7f, 0.7f, 1.0f), 0.08f, "75614F") };
        var column = Block(new(0.9f, 4.2f, 0.9f), 0.12f, "A08D70");
        var head = Block(new(1.2f, 0.4f, 1.2f), 0.08f, "75614F");
        var lamp = Block(new(0.6f, 0.5f, 0.6f), 0.12f, "FFC733");
        var trunk = Block(new(0.7f, 9, 0.7f), 0.2f, "80522F");
        var trees = new[] { Leaves("7F9C2A"), Leaves("4F7F2B"), Leaves("246B2E") };
        // Rows lie 2.42 apart for stones 2.4 long, which leaves a joint of 0.02. They run from
        // -7.26, behind the camera at -6.2, to 94.38, well within its far limit of 300.
        for (int z = -3; z < 40; z++)
        {
            // A stone is 0.6 high around its middle, so its top lies between 0 and 0.06: slightly
            // uneven paving.
            for (int x = -1; x <= 1; x++) Put(stones[_chance.Next(3)], new(x * 1.52f, -0.3f + _chance.NextSingle() * 0.06f, z * 2.42f), 0);
            for (int side = -1; side <= 1; side += 2)
            {
                // Two wall pieces share a row, so they stand half of 2.42 apart.
                for (int part = 0; part < 2; part++) Put(wall[_chance.Next(2)], new(side * (2.9f + _chance.NextSingle() * 0.1f), 0.2f, z * 2.42f + part * 1.21f), _chance.Next(-4, 4));
                if (z % 4 == 0)
                {
                    // The three heights must fit together: the column ends at 0.4 + 2.1 = 2.5, the
                    // head fills 2.5 to 2.9 and the lamp 2.9 to 3.4. A change to one block's
                    // height moves the places of those above it.
                    Put(column, new(side * 4.2f, 0.4f, z * 2.42f), 0);
                    Put(head, new(side * 4.2f, 2.7f, z * 2.42f), 0);
                    Put(lamp, new(side * 4.2f, 3.15f, z * 2.42f), 0);
                }
                if (z % 3 == 0)
                {
                    float far = 7 + _chance.NextSingle() * 5;
                    // The trunk reaches from -5.5 to 3.5; the crown's middle, at 4.5 to 6.5, uses
                    // the same distance to stay above it.
                    Put(trunk, new(side * far, -1, z * 2.42f), _chance.Next(90));
                    Put(trees[_chance.Next(3)], new(side * far, 4.5f + _chance.NextSingle() * 2, z * 2.42f), _chance.Next(360));
                }
            }
        }
        var coin = Coin();
        for (int i = 0; i < 9; i++) Put(coin, new(0, 0.9f, 5 + i * 2.2f), i * 25).Object.Add<Spin>();
    }

    static MeshRenderer Put(Mesh mesh, Vector3 place, float yaw)
    {
        var thing = SceneObject.Create(mesh.Name);
        thing.Place(place, Space.FromAngles(0, yaw, 0));
        return thing.Add(new MeshRenderer { Mesh = mesh, SharedMaterial = _solid });
    }

    /// <summary>A block with cut edges, around its middle.</summary>
    static Mesh Block(Vector3 size, float cut, string color)
    {
        var faces = new Faces(Color.Hex(color));
        Vector3 half = size / 2, inner = half - new Vector3(cut);
        // The coordinate named by axis reaches the full half size, the other two stop short by the
        // cut. So each corner of the box becomes three points: for size (1.5, 0.6, 2.4) and cut
        // 0.07, At(1, 1, 1, 0) is (0.75, 0.23, 1.13). The cut has to stay below half the shortest
        // side, or the points cross over.
        Vector3 At(int x, int y, int z, int axis) => new Vector3(x, y, z) * new Vector3(axis == 0 ? half.X : inner.X, axis == 1 ? half.Y : inner.Y, axis == 2 ? half.Z : inner.Z);
        int[] sides = [-1, 1];
        foreach (int a in sides)
        {
            faces.Add(At(a, -1, -1, 0), At(a, 1, -1, 0), At(a, 1, 1, 0), At(a, -1, 1, 0));
            faces.Add(At(-1, a, -1, 1), At(1, a, -1, 1), At(1, a, 1, 1), At(-1, a, 1, 1));
            faces.Add(At(-1, -1, a, 2), At(1, -1, a, 2), At(1, 1, a, 2), At(-1, 1, a, 2));
            foreach (int b in sides)
            {
                // For each pair of signs, a strip along one edge joins two neighbouring sides; the
                // triangle below closes the corner where three strips meet. That makes 6 sides, 12
                // strips and 8 corners.
                faces.Add(At(a, b, -1, 0), At(a, b, 1, 0), At(a, b, 1, 1), At(a, b, -1, 1));
                faces.Add(At(a, -1, b, 0), At(a, 1, b, 0), At(a, 1, b, 2), At(a, -1, b, 2));
                faces.Add(At(-1, a, b, 1), At(1, a, b, 1), At(1, a, b, 2), At(-1, a, b, 2));
                foreach (int c in sides) faces.Add(At(a, b, c, 0), At(a, b, c, 1), At(a, b, c, 2));
            }
        }
        return faces.Mesh("block");
    }

    static Mesh Leaves(string color)
    {
        var faces = new Faces(Color.Hex(color));
        for (int heap = 0; heap < 7; heap++)
        {
            var middle = new Vector3(_chance.NextSingle() - 0.5f, (_chance.NextSingle() - 0.3f) * 0.6f, _chance.NextSingle() - 0.5f) * 4.5f;
            float size = 1.2f + _chance.NextSingle();
            // Each heap is a ball of its own, so the normals have to be judged from its middle and
            // not from the crown's.
            faces.Middle = middle;
            const int rows = 4, columns = 7;
            Vector3 At(int row, int column)
            {
                // Rows go from the top pole to the bottom one. Odd rows are turned by half a
                // column, and the remainder makes column 7 meet column 0 exactly.
                float up = MathF.PI * row / rows, turn = MathF.Tau * (column % columns + 0.5f * (row % 2)) / columns;
                return middle + size * new Vector3(MathF.Sin(up) * MathF.Cos(turn), MathF.Cos(up) * 0.85f, MathF.Sin(up) * MathF.Sin(turn));
            }
            for (int row = 0; row < rows; row++)
                for (int column = 0; column < columns; column++)
                {
                    int next = column + (row % 2 == 0 ? 0 : 1);
                    // On row 0 both points of this edge fall on the pole, and the triangle would
                    // have no area to take a normal from. The last row leaves out the other
                    // triangle for the same reason.
                    if (row > 0) faces.Add(At(row, column), At(row, column + 1), At(row + 1, next));
                    if (row < rows - 1) faces.Add(At(row + 1, column), At(row + 1, column + 1), At(row, column + 1 - (row % 2 == 0 ? 0 : 0)));
                }
        }
        faces.Sway = 0.04f;
        return faces.Mesh("leaves");
    }

    static Mesh Coin()
    {
        var faces = new Faces(Color.Hex("FFC733"));
        for (int i = 0; i < 12; i++)
        {
            Vector3 At(float radius, float z, int step) => new(radius * MathF.Cos(step * MathF.Tau / 12), radius * MathF.Sin(step * MathF.Tau / 12), z);
            // Each side gets a sunken disc at 0.036, a slope up to the raised ring at 0.06 and a
            // bevel down to the rim at 0, where both sides meet.
            foreach (float z in (float[])[-0.06f, 0.06f])
            {
                faces.Add(At(0.22f, z * 0.6f, i), At(0.22f, z * 0.6f, i + 1), new(0, 0, z * 0.6f));
                faces.Add(At(0.22f, z * 0.6f, i), At(0.22f, z * 0.6f, i + 1), At(0.28f, z, i + 1), At(0.28f, z, i));
                faces.Add(At(0.28f, z, i), At(0.28f, z, i + 1), At(0.35f, 0, i + 1), At(0.35f, 0, i));
            }
        }
        return faces.Mesh("coin");
    }

    sealed class Spin : Component
    {
        protected override void Update() => Object.Turn(Vector3.UnitY, -300 * Time.Delta);
    }

    /// <summary>Collects flat faces around a middle, each of a slightly other shade.</summary>
    sealed class Faces(Color color)
    {
        readonly List<Vector3> _positions = [], _normals = [];
        readonly List<uint> _colors = [];
        public Vector3 Middle;
        public float Sway;

        /// <summary>
        /// Takes three or more corners of a flat, convex face, in order around it. The normal comes
        /// from the first three, which must not lie on one line.
        /// </summary>
        public void Add(params ReadOnlySpan<Vector3> corners)
        {
            var normal = Space.Unit(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
            // Callers need not care about the winding: the normal is turned away from Middle,
            // judged at the first corner. The order of the corners stays as given.
            if (Vector3.Dot(normal, corners[0] - Middle) < 0) normal = -normal;
            // One factor for the whole face, from 0.90 to just under 1.08; faces that look up are
            // lighter.
            uint shade = (color * (0.95f + 0.08f * _chance.NextSingle() + 0.05f * normal.Y)).Packed;
            // Fans out from corner 0: four corners give the triangles 0, 1, 2 and 0, 2, 3.
            // Vertices are repeated instead of shared, so each face keeps its own normal and
            // shade.
            for (int i = 2; i < corners.Length; i++)
                foreach (int at in (int[])[0, i - 1, i])
                {
                    _positions.Add(corners[at]);
                    _normals.Add(normal);
                    _colors.Add(shade | 0xFF000000);
                }
        }

        /// <summary>
        /// Copies what was collected so far, so Sway and all faces have to be set before. Without
        /// sway there are no texture coordinates; otherwise each vertex carries the sway as its
        /// first one.
        /// </summary>
        public Mesh Mesh(string name) => new()
        {
            Name = name, Positions = [.. _positions], Normals = [.. _normals], Colors = [.. _colors],
            Uvs = Sway > 0 ? [.. _positions.Select(_ => new Vector2(Sway, 0))] : null,
        };
    }
}
