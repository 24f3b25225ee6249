/*
 * Checks the maths of directions and angles, the places of objects under parents, and the
 * colliders with their triggers and rays. SpaceTests compares rotated vectors and world positions
 * within a small tolerance. PhysicsTests moves objects, ticks the world so that triggers are
 * noticed, and counts the visits with a small component; its rays are cast directly, without a
 * tick. A world has to be made before the first scene object.
 */
using System.Numerics;

namespace Engine.Tests;

public class SpaceTests
{
    /// <summary>
    /// Rotations are computed in floats, so points count as equal when they are less than a
    /// thousandth apart.
    /// </summary>
    static void Near(Vector3 expected, Vector3 actual) => Assert.True((expected - actual).Length() < 1e-3f, $"{expected} != {actual}");

    /// <summary>
    /// Forward is plus Z and right is plus X, so a positive yaw turns from Z towards X.
    /// </summary>
    [Fact]
    public void A_right_turn_is_plus_ninety_degrees()
    {
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Space.FromAngles(0, 90, 0)));
        Near(-Vector3.UnitX, Vector3.Transform(-Vector3.UnitZ, Space.FromAngles(0, 90, 0)));
        Assert.Equal(90, Space.SignedAngle(Vector3.UnitZ, Vector3.UnitX), 3);
    }

    /// <summary>
    /// Angles come back from 0 up to 360, as 350 and not as -10, since the numbers themselves are
    /// compared. At a pitch of 90 yaw and roll turn about the same axis; the whole turn is then
    /// expected as yaw, with a roll of 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 200, 10)]
    [InlineData(350, 5, 300)]
    [InlineData(90, 40, 0)]
    public void A_rotation_gives_back_the_angles_that_it_was_made_from(float pitch, float yaw, float roll) =>
        Near(new(pitch, yaw, roll), Space.ToAngles(Space.FromAngles(pitch, yaw, roll)));

    [Fact]
    public void A_rotation_that_looks_along_a_direction_points_forward_to_it()
    {
        // The directions need not have length 1. Straight back and straight up are included as the
        // cases where a rotation built from a direction and an up vector easily breaks down.
        foreach (var way in new Vector3[] { new(1, 2, 3), new(0, 0, -1), Vector3.UnitY, new(-4, 0.1f, 0) })
            Near(Vector3.Normalize(way), Vector3.Transform(Vector3.UnitZ, Space.Look(way)));
    }

    [Fact]
    public void An_object_that_changes_its_parent_keeps_its_place_in_the_world()
    {
        _ = new World();
        var parent = SceneObject.Create("p");
        parent.Place(new(5, 1, 2), Space.FromAngles(0, 90, 0));
        parent.LocalScale = new(2, 2, 2);
        var child = SceneObject.Create("c");
        child.Position = new(1, 2, 3);
        // The child keeps its world position and a world scale of 1, although its new parent is
        // turned, moved and twice as large.
        child.SetParent(parent);
        Near(new(1, 2, 3), child.Position);
        Near(Vector3.One, child.Scale);
        parent.Position += Vector3.UnitY;
        Near(new(1, 3, 3), child.Position);
        // The pivot is (1, 3, 4), so the child lies at -Z from it. A right turn of 90 degrees
        // takes -Z to -X, which gives (0, 3, 4).
        child.RotateAround(child.Position + Vector3.UnitZ, Vector3.UnitY, 90);
        Near(new(0, 3, 4), child.Position);
    }
}

public class PhysicsTests
{
    /// <summary>
    /// Counts the visits that triggers report to the object it sits on.
    /// </summary>
    class Toucher : Component
    {
        public int In,
            Out;

        protected override void TriggerEntered(Collider other) => In++;

        protected override void TriggerLeft(Collider other) => Out++;
    }

    [Fact]
    public void A_fast_sphere_does_not_pass_through_a_thin_wall()
    {
        var world = new World();
        var wall = SceneObject.Create("wall").Add(new BoxCollider { Size = new(4, 4, 0.1f) });
        wall.Object.Position = new(0, 0, 10);
        var runner = SceneObject.Create("runner");
        runner.Add(new SphereCollider { Radius = 0.3f });
        var toucher = runner.Add<Toucher>();
        // The first tick fixes where the runner starts. The jump from 0 to 20 in the next one must
        // be noticed as a path through the wall at 10, and the leaving is reported one tick later.
        world.Tick();
        runner.Position = new(0, 0, 20);
        world.Tick();
        Assert.Equal((1, 0), (toucher.In, toucher.Out));
        world.Tick();
        Assert.Equal((1, 1), (toucher.In, toucher.Out));
        // Teleport is called before the new position is set, and the way back through the wall
        // then counts as no visit.
        runner.Get<SphereCollider>()!.Teleport();
        runner.Position = Vector3.Zero;
        world.Tick();
        Assert.Equal(1, toucher.In);
        // A thing that is put from one end of a box to the other enters it anew, and has not left it.
        runner.Position = new(-1, 0, 10);
        world.Tick();
        runner.Get<SphereCollider>()!.Teleport();
        runner.Position = new(1, 0, 10);
        world.Tick();
        Assert.Equal((3, 1), (toucher.In, toucher.Out));
    }

    [Fact]
    public void Walking_through_a_trigger_box_is_reported_as_one_visit()
    {
        var world = new World();
        SceneObject.Create("box").Add(new BoxCollider());
        var walker = SceneObject.Create("walker");
        walker.Add(new SphereCollider { Radius = 0.4f });
        var toucher = walker.Add<Toucher>();
        // The 14 steps run from -2 to 1.9, and several of them end inside the box. They must count
        // as a single visit.
        for (float z = -2; z < 2; z += 0.3f)
        {
            walker.Position = new(0, 0, z);
            world.Tick();
        }
        Assert.Equal((1, 1), (toucher.In, toucher.Out));
    }

    [Fact]
    public void Rays_hit_objects_that_were_moved_in_the_same_tick()
    {
        _ = new World();
        var box = SceneObject.Create("box").Add(new BoxCollider { Size = new(2, 2, 2) });
        // No tick follows the move, so the ray itself has to see the new place. The top of the box
        // is then at 5 + 1 = 6.
        box.Object.Position = new(0, 5, 0);
        Assert.True(Physics.Ray(new(0, 10, 0), -Vector3.UnitY, 100, ~0, out var hit));
        Near(new(0, 6, 0), hit.Point);
        Near(Vector3.UnitY, hit.Normal);
        box.Object.Active = false;
        Assert.False(Physics.Ray(new(0, 10, 0), -Vector3.UnitY, 100, ~0, out _));
        // The same ray finds the box when it is named as the last argument, although its object is
        // switched off.
        Assert.True(Physics.Ray(new(0, 10, 0), -Vector3.UnitY, 100, ~0, out _, box));
        var floor = SceneObject
            .Create("floor")
            .Add(new MeshCollider { Mesh = new Mesh { Positions = [new(-5, 0, -5), new(5, 0, -5), new(0, 0, 5)] } });
        // The ray comes from below, and the normal points back to the side that it came from.
        Assert.True(Physics.Ray(new(0, -3, 0), Vector3.UnitY, 100, ~0, out hit));
        Near(-Vector3.UnitY, hit.Normal);
        Assert.Same(floor, hit.Collider);

        static void Near(Vector3 a, Vector3 b) => Assert.True((a - b).Length() < 1e-3f, $"{a} != {b}");
    }

    [Fact]
    public void No_ray_slips_between_two_triangles()
    {
        _ = new World();
        // The fixed seed makes a failing try repeatable. The rays aim exactly at the edge that
        // both triangles share, and the ground is moved and turned each time so that rounding
        // falls differently.
        var random = new Random(1);
        Vector3 near = new(0, 0.2f, 0.1f),
            far = new(0, -0.1f, 9.3f);
        var ground = SceneObject.Create("ground");
        ground.Add(new MeshCollider { Mesh = new Mesh { Positions = [new(-3, 0, 0.7f), near, far, new(3, 0.1f, 0.3f), far, near] } });
        for (int i = 0; i < 2000; i++)
        {
            ground.Place(new(random.Next(-500, 500), 0, random.Next(-500, 500)), Space.FromAngles(0, random.Next(360), 0));
            var eye = ground.ToWorld(new(0, 4, 1 + 8 * random.NextSingle()));
            var foot = ground.ToWorld(Vector3.Lerp(near, far, random.NextSingle()));
            Assert.True(Physics.Ray(eye, foot - eye, 20, ~0, out _), $"try {i}");
        }
    }
}
