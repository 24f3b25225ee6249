/*
 * Tests the culling of triangles against a slow but simple reckoning of what an eye sees, and the
 * splitting of a figure into limbs. Random triangles go through Facets.Find with a camera or a sun
 * as the eye; the test then works out for each triangle whether it faces the eye and has a corner
 * in view, and compares. Both tests get their vertices from FacesOf, which keeps the order of the
 * mesh's corners, so that indices mean the same on both sides.
 */
using System.Numerics;
using Engine;

namespace Desktop.Tests;

public class FacetsTests
{
    /// <summary>An eye at the origin that looks along z, and the sun above the same land.</summary>
    static readonly Eye _camera =
            new(Vector3.Zero, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 1, 0, 0, -0.2f, 0)),
        _sun = Eye.OfSun(Vector3.Normalize(new(-0.5f, 0.6f, -0.5f)), new(0, 0, 10), 8, 40, 1024);

    [Theory]
    [InlineData(true, float.MaxValue), InlineData(true, 18), InlineData(false, float.MaxValue)]
    public void Culling_keeps_every_triangle_that_the_camera_sees_and_few_others(bool isCamera, float farthest)
    {
        var eye = (isCamera ? _camera : _sun) with { Farthest = farthest };
        Random random = new(7);
        // A random point in a cube around the origin whose side is reach, so each coordinate stays
        // within half of it.
        Vector3 Somewhere(float reach) =>
            new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * reach;
        var mesh = new Mesh
        {
            Positions = new Vector3[3 * 2001],
            Normals = new Vector3[3 * 2001],
            Colors = new uint[3 * 2001],
        };
        for (int i = 0; i < mesh.Positions.Length; i += 3)
        {
            var at = Somewhere(40);
            for (int j = 0; j < 3; j++)
                mesh.Positions[i + j] = at + Somewhere(2);
            // Either way round: the normal tells which side shows.
            var normal =
                Space.Unit(Vector3.Cross(mesh.Positions[i + 1] - mesh.Positions[i], mesh.Positions[i + 2] - mesh.Positions[i]))
                * (random.Next(2) * 2 - 1);
            mesh.Normals.AsSpan(i, 3).Fill(normal);
        }
        var place =
            Matrix4x4.CreateScale(1.5f, 0.5f, 1) * Matrix4x4.CreateFromYawPitchRoll(1, 2, 3) * Matrix4x4.CreateTranslation(1, 2, 12);
        var order = Enumerable.Range(0, mesh.Positions.Length).Select(i => (uint)i).ToArray();
        var found = new uint[order.Length];
        // The 100 is added to each corner index that comes out, which shows that the offset is
        // honoured; the next line takes it off again. Found corners come in threes, so each third
        // one names its triangle by its first corner.
        int count = new Facets(FacesOf(mesh)).Find(place, eye, false, order, 100, found);
        var seen = found[..count].Where((_, i) => i % 3 == 0).Select(corner => (int)corner - 100).ToHashSet();

        Matrix4x4.Invert(place, out var back);
        // The scale differs by axis, so normals turned by the matrix itself would no longer stand
        // upright on their triangles. The transposed inverse keeps them so.
        var normals = Matrix4x4.Transpose(back);
        int shown = 0;
        for (int i = 0; i < mesh.Positions.Length; i += 3)
        {
            var corners = mesh.Positions[i..(i + 3)].Select(p => Vector3.Transform(p, place)).ToArray();
            // A flat eye looks the same way everywhere, so its direction decides; otherwise the
            // line from the triangle to the eye does.
            bool faces =
                Vector3.Dot(Vector3.TransformNormal(mesh.Normals[i], normals), eye.IsFlat ? -eye.Ahead : eye.Place - corners[0]) > 0;
            // One corner in view is enough. For the camera W equals z: at z = 5 a corner with x =
            // 3 is in and one with x = 6 is out. The pattern with var always matches and only
            // names the result.
            bool isIn = corners.Any(p =>
                Vector4.Transform(p, eye.Clip) is var at
                && at.W > 0
                && MathF.Abs(at.X) < at.W
                && MathF.Abs(at.Y) < at.W
                && (p - eye.Place).Length() < farthest
            );
            if (faces && isIn)
                shown++;
            // Triangles that face the eye in view must be found, and those turned away must not.
            // One that faces it with no corner in view may go either way, since culling may be
            // generous there.
            if (faces && isIn || !faces)
                Assert.Equal(faces, seen.Contains(i));
        }
        // Limits that generosity: at most as many needless triangles as shown ones.
        Assert.InRange(seen.Count, shown, shown * 2);
        // Guards against a scene so empty that the checks above would prove little.
        Assert.True(shown > 50);
    }

    [Fact]
    public void Culling_splits_a_figure_into_one_part_for_each_bone_and_leaves_joints_whole()
    {
        byte[] bones = [2, 2, 2, 2, 2, 2, 2, 5, 5, 5, 5, 5];
        var figure = new Mesh
        {
            Positions = [.. bones.Select((_, i) => new Vector3(i % 3, i * i % 5, i))],
            Normals = new Vector3[bones.Length],
            Colors = new uint[bones.Length],
            Bones = bones,
        };
        // Corners 0 to 5 belong to bone 2 and corners 9 to 11 to bone 5. The triangle 6 to 8 has
        // the bones 2, 5 and 5: it becomes a part of its own, listed under bone 0 and without
        // facets to cull by.
        var limbs = Limb.Find(FacesOf(figure));
        Assert.Equal(
            [(2, 0, 6, true), (0, 6, 3, false), (5, 9, 3, true)],
            limbs.Select(l => (l.Bone, l.First, l.Count, l.Facets is not null))
        );
    }

    static Vertex[] FacesOf(Mesh mesh)
    {
        var corners = new Vertex[mesh.Positions.Length];
        new CardShape(mesh).WriteFaces(corners);
        return corners;
    }
}
