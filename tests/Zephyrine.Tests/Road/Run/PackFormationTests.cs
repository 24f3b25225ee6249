/*
 * Checks where a PackFormation puts the beasts below its node while the runner is ahead, caught,
 * at the edge of a narrow road or on a slope. Each test builds a pack, calls Arrange once per
 * frame with a fixed time step and reads the local positions of the children. Many small steps are
 * needed, since the beasts run to their places instead of jumping there.
 */
namespace Zephyrine.Tests;

public class PackFormationTests
{
    const float Frame = 1 / 60f;

    static SceneObject Pack(int beasts)
    {
        var pack = SceneObject.Create("pack");
        for (int i = 0; i < beasts; i++)
        {
            var beast = new SceneObject("beast");
            beast.Add(new SkinnedRenderer());
            beast.SetParent(pack, keepWorld: false);
        }
        return pack;
    }

    [Fact]
    public void The_pack_runs_up_beside_the_runner_and_turns_to_him_when_it_catches_him()
    {
        using var world = new World();
        var pack = Pack(2);
        // The first place has x = 1, yet with a lean of 1 the beast is expected between -1.2 and
        // -0.5, so the lean mirrors the places.
        var formation = pack.Add(new PackFormation { NearPlaces = [new(1, 0, 0), new(-1, 0, 0)], CatchHeadings = [180, 180] });
        var first = pack.Children[0];

        formation.Arrange(default, 10, 10, 0, isNarrow: false, hasCaught: false, Frame);
        Assert.Equal(0, formation.Nearness);
        // The node of the pack is there in a moment; the beasts that are seen run up to it.
        float last = -10;
        for (int i = 0; i < 90; i++)
        {
            formation.Arrange(default, 2.5f, 2.5f, 1, isNarrow: false, hasCaught: false, Frame);
            // Taking off the 2.5 by which the node trails gives the beast's place relative to the
            // runner. A beast still 10 behind him has a local Z of -7.5, and -7.5 - 2.5 = -10,
            // where last begins.
            float seen = first.LocalPosition.Z - 2.5f;
            Assert.InRange(seen - last, 0, 1.2f);
            last = seen;
        }
        Assert.Equal(1, formation.Nearness);
        // A runner who leans to the right has the first beast on his left.
        Assert.InRange(first.LocalPosition.X, -1.2f, -0.5f);

        for (int i = 0; i < 6; i++)
        {
            var place = first.LocalPosition;
            formation.Arrange(default, 2.5f, 0, 1, isNarrow: false, hasCaught: true, Frame);
            // From about (-0.85, 0, 0) to (0.85, 0, 2.5) is some 3 units, so six even steps are
            // 0.5 each. The bounds forbid both a standstill and a leap.
            Assert.InRange(Vector3.Distance(first.LocalPosition, place), 0.1f, 0.8f);
        }
        // On his side of the road, where the camera looks.
        Assert.Equal(0, Vector3.Distance(new(0.85f, 0, 2.5f), first.LocalPosition), 1e-4f);
        for (int i = 0; i < 60; i++)
            formation.Arrange(default, 2.5f, 2.5f, 1, isNarrow: false, hasCaught: true, Frame);
        Assert.True(Vector3.Dot(first.Forward, pack.Forward) < -0.99f);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void On_a_half_missing_road_the_beasts_of_the_pack_stay_on_the_road_and_apart(float side)
    {
        using var world = new World();
        var pack = Pack(2);
        var formation = pack.Add(new PackFormation { NearPlaces = [new(0.95f, 0, 0), new(-1.15f, 0, -0.2f)] });
        var (first, second) = (pack.Children[0], pack.Children[1]);

        for (int i = 0; i < 240; i++)
        {
            // Half way the runner changes to the other edge.
            float lean = i < 120 ? side : -side;
            formation.Arrange(default, 2.5f, 2.5f, lean, isNarrow: true, hasCaught: false, Frame);
            Assert.True(Vector3.Distance(first.LocalPosition, second.LocalPosition) > 0.9f, $"one in the other after {i} frames");
            // The places are checked only at frames 119 and 239, when the beasts have had two
            // seconds to settle. The gap between them is checked in each frame, also while they
            // change sides.
            if (i % 120 != 119)
                continue;
            foreach (var beast in pack.Children)
                Assert.InRange(beast.LocalPosition.X * lean, 0.3f, 2.1f);
        }
    }

    [Fact]
    public void Each_beast_of_the_pack_runs_on_the_height_of_the_stairs_below_it()
    {
        using var world = new World();
        var pack = Pack(1);
        var formation = pack.Add(new PackFormation { NearPlaces = [default] });
        // Up a slope of one in two.
        for (float way = 0; way < 12; way += 0.2f)
            formation.Arrange(new(0, way / 2, -way), 3, 3, 0, isNarrow: false, hasCaught: false, Frame);
        // Three units back on this slope is 1.5 lower. The beast may lag by up to 0.3 above that.
        Assert.InRange(pack.Children[0].LocalPosition.Y, -1.5f, -1.2f);
    }
}
