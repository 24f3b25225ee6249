/*
 * Projects a point beside the path into the picture and back, for two upright windows and a wide
 * one.
 */
using System.Numerics;

namespace Engine.Tests;

public class CameraTests
{
    [Theory]
    [InlineData(320 / 1400f)]
    [InlineData(9 / 16f)]
    [InlineData(16 / 9f)]
    public void The_camera_shows_the_side_of_the_path_in_windows_of_every_shape(float aspect)
    {
        using var world = new World();
        var camera = SceneObject.Create("camera").Add<Camera>();
        camera.Object.Place(new(3, 4, -5), Space.FromAngles(20, 90, 0));
        var beside = camera.Object.ToWorld(new(1.4f, -1, 6));
        var seen = camera.ToPicture(beside, aspect);
        // Right of and below the camera's axis means X above and Y under 0.5, so Y grows upwards.
        Assert.InRange(seen.X, 0.5f, 1);
        Assert.InRange(seen.Y, 0, 0.5f);
        Assert.True(Vector3.Distance(beside, camera.FromPicture(seen, aspect)) < 1e-4f);
    }
}
