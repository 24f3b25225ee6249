/*
 * Moves a board through a world tick by tick and checks where the bones of the strip behind it end
 * up. The single test rounds a corner, then withdraws the trail and switches it off, so later
 * steps build on earlier positions.
 */
namespace Zephyrine.Tests;

public sealed class TraceTests : IDisposable
{
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_trail_of_a_snowboard_follows_corners_and_stays_on_the_ground_during_jumps()
    {
        var strip = new SceneObject("strip");
        var skin = new SkinnedRenderer();
        // Nine bones over a length of 4 leave eight gaps of 0.5 m, so bone 2 lies 1 m behind the
        // board and bone 8 lies 4 m behind.
        for (int i = 0; i < 9; i++)
        {
            var bone = new SceneObject("bone");
            bone.SetParent(strip);
            skin.Bones.Add(bone);
        }
        strip.Add(skin);
        var board = SceneObject.Create("board");
        var trail = SceneObject.Create("trail", board);
        trail.Add(new Trace { Strip = strip, Length = 4 });
        // Takes metres per second at 60 ticks a second: 12 moves the board 0.2 m a tick.
        void Glide(Vector3 way, int ticks)
        {
            for (int i = 0; i < ticks; i++)
            {
                board.Position += way / 60;
                _world.Tick();
            }
        }

        Glide(new(0, 0, 12), 60);
        Glide(new(12, 0, 0), 10);
        var bones = _world.Find<SkinnedRenderer>()!.Bones;
        // Two metres after the corner at (0, 0, 12), two before it.
        Assert.True(Vector3.Distance(bones[2].Position, new(1, 0, 12)) < 0.2f, $"{bones[2].Position}");
        Assert.True(Vector3.Distance(bones[8].Position, new(0, 0, 10)) < 0.3f, $"{bones[8].Position}");
        Assert.True(Vector3.Dot(bones[8].Forward, Vector3.UnitZ) > 0.9f, $"{bones[8].Forward}");

        trail.Get<Trace>()!.Withdraw(1);
        var left = bones[0].Position;
        Assert.True(Vector3.Distance(left, new(1, 0, 12)) < 0.2f, $"{left}");
        // Once switched off, the strip keeps its place while the board climbs away: it still shows
        // after 30 ticks and is hidden by 90.
        trail.Active = false;
        Glide(new(12, 3, 0), 30);
        Assert.Equal(left, bones[0].Position);
        Assert.True(bones[0].ActiveInHierarchy);
        Glide(new(12, 0, 0), 60);
        Assert.False(bones[0].ActiveInHierarchy);
    }
}
