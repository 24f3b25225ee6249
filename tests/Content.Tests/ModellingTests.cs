/*
 * Checks the meshes that ToMesh makes from carved shapes, reading them as plain lists of triangles
 * with three corners each. One test takes each solid from Made and proves by its edges and volume
 * that it is closed and faces outwards. The others check which faces are dropped where solids meet
 * and how baked light changes the colours. Unevenness is set to 0 where positions are compared
 * with exact numbers.
 */
namespace Content.Tests;

public sealed class ModellingTests
{
    public static TheoryData<string> Solids => [.. Made(new Carver(5)).Select(s => s.Name)];

    static IEnumerable<(string Name, Shape Shape)> Made(Carver carver) =>
        [
            ("block", carver.Block(2, 1, 3)),
            ("slab", carver.Slab(2, 0.3f, 1)),
            ("rock", carver.Rock(1, 2, 1, 14)),
            ("prism", carver.Prism(7, 0.5f, 2, 0.2f)),
            ("limb", carver.Limb(new(1, 2, 3), new(-1, 1, 0), 0.3f, 0.1f)),
            ("level limb", carver.Limb(default, Vector3.UnitX, 0.3f, 0.1f)),
            ("tube", carver.Tube([default, Vector3.UnitY, new(1, 2, 0), new(2, 2, 1)], t => 0.3f - 0.2f * t)),
            ("ball", carver.Ball(1, 2, 1, 1)),
            (
                "hollow outline",
                carver.Extrude(1, 0.1f, new(-2, 0), new(-2, 3), new(2, 3), new(2, 0), new(1, 0), new(1, 2), new(-1, 2), new(-1, 0))
            ),
            ("roof", carver.Roof(3, 1, 2, 0.2f)),
            ("mirrored block", carver.Block(2, 1, 3).Move(4, 0, 0).Mirror()),
            ("cut block", carver.Block(2, 2, 2).Cut(new(0, 1, 0), new(1, 2, 0.5f))),
        ];

    /// <summary>A hole or a face turned inwards shows as a gap in the picture.</summary>
    [Theory, MemberData(nameof(Solids))]
    public void Carved_solids_have_no_holes_and_no_faces_turned_inwards(string name)
    {
        // Rounding to a millimetre lets corners of neighbouring triangles serve as equal keys in
        // spite of small float differences.
        var corners = Made(new Carver(5)).Single(s => s.Name == name).Shape.ToMesh(name).Positions.Select(Rounded).ToList();
        // Counts how often each edge is run through in its direction, less the times in the
        // opposite one. Two neighbours that face the same way run through their common edge in
        // opposite directions, +1 and -1, which leaves 0. At a hole 1 or -1 remains, beside a
        // turned face 2 or -2.
        var edges = new Dictionary<(Vector3, Vector3), int>();
        float volume = 0;
        for (int i = 0; i < corners.Count; i += 3)
        {
            // Adds up to six times the signed volume, of which only the sign is needed. A solid
            // with all its faces turned inwards passes the edge count and is caught only here, by
            // a negative sum.
            volume += Vector3.Dot(corners[i], Vector3.Cross(corners[i + 1], corners[i + 2]));
            for (int k = 0; k < 3; k++)
            {
                var (a, b) = (corners[i + k], corners[i + (k + 1) % 3]);
                edges[(a, b)] = edges.GetValueOrDefault((a, b)) + 1;
                edges[(b, a)] = edges.GetValueOrDefault((b, a)) - 1;
            }
        }
        Assert.All(edges.Values, count => Assert.Equal(0, count));
        Assert.True(volume > 0, "it is inside out");

        static Vector3 Rounded(Vector3 p) => new(MathF.Round(p.X, 3), MathF.Round(p.Y, 3), MathF.Round(p.Z, 3));
    }

    [Fact]
    public void Faces_buried_inside_a_model_are_left_out_of_its_mesh()
    {
        var carver = new Carver(1) { Unevenness = 0 };
        var stone = carver.Block(1, 1, 1, cut: 0);
        // An uncut block has 12 triangles. Of 36 in all, the 12 of the small stone go, and 2 from
        // each of the two touching sides, which leaves 20, or 60 corners.
        var pair = (stone + stone.Scale(0.5f).Move(0, 0.2f, 0) + stone.Move(1, 0, 0)).ToMesh("pair");
        // The small stone is buried, and where the large ones touch both lose a side.
        Assert.Equal(20, pair.TriangleCount);
        Assert.DoesNotContain(Enumerable.Range(0, 60), i =>
            MathF.Abs(pair.Positions[i].X - 0.5f) < 0.01f && MathF.Abs(pair.Normals[i].X) > 0.9f
        );
    }

    [Fact]
    public void Baked_light_darkens_corners_of_a_model_and_leaves_glowing_faces_as_they_are()
    {
        var carver = new Carver(1) { Unevenness = 0 };
        var floor = carver.Block(4, 0.1f, 4, cut: 0).Paint(Color.White);
        var wall = carver.Block(4, 2, 0.2f, cut: 0).Move(0, 0.1f, 0).Paint(Color.White);
        var lamp = carver.Ball(0.2f, 0.2f, 0.2f).Move(0, 0.1f, -0.5f).Paint(new Color(1, 0.5f, 0)).Glow();
        var mesh = (floor + wall + lamp).ToMesh("corner");
        // Averages the low colour byte over the wall's front at one height: 0.1 is its foot on the
        // floor, 2.1 its top. The limit on Z keeps out the floor's edge at -2 and the lamp.
        double Brightness(float y) =>
            Enumerable
                .Range(0, mesh.Positions.Length)
                .Where(i => mesh.Normals[i].Z < -0.9f && MathF.Abs(mesh.Positions[i].Y - y) < 0.01f && mesh.Positions[i].Z > -0.2f)
                .Average(i => mesh.Colors[i] & 255);
        Assert.True(Brightness(0.1f) < 0.85f * Brightness(2.1f));
        // Glowing corners carry 0 as their fourth component and keep the painted colour exactly.
        Assert.Equal(60, mesh.Colors.Count(c => c == new Color(1, 0.5f, 0, 0).Packed));
    }

    [Fact]
    public void A_bent_face_of_a_model_is_neither_left_out_nor_darkened_by_itself()
    {
        // The heights alternate between 0.1 and 0 round the square, so its two triangles lie in
        // different planes and one could be taken to cover or shade the other.
        Vector3[] roof = [new(0, 0.1f, 0), new(0, 0, 1), new(1, 0.1f, 1), new(1, 0, 0)];
        var mesh = Shape.Of([roof]).Paint(Color.White).ToMesh("roof");
        Assert.Equal(2, mesh.TriangleCount);
        Assert.All(mesh.Colors, color => Assert.True((color & 255) > 230, $"{color & 255} of 255 are left"));
    }
}
