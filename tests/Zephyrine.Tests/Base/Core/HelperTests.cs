/*
 * Gathers checks for small helpers that do not depend on each other: splines, tweens, number and
 * text functions, network state, web addresses and scene objects. Each test runs in a World of its
 * own, disposed afterwards. The World's journal counts complaints, and its Tick drives whatever
 * reacts over time, so tests of such behaviour must tick before they look.
 */
namespace Zephyrine.Tests;

public sealed class HelperTests : IDisposable
{
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_spline_runs_from_its_second_point_to_the_last_but_one()
    {
        // The first and last points only shape the curve. Parameters 0, 0.5 and 1 fall on the
        // three points between them.
        var spline = new CRSpline(new(-1, 0, 0), new(0, 0, 0), new(1, 0, 0), new(2, 1, 0), new(9, 9, 9));
        Assert.Equal([new(0, 0, 0), new(1, 0, 0), new(2, 1, 0)], new[] { 0, 0.5f, 1 }.Select(spline.Interp));
    }

    [Theory]
    [InlineData(MonoTweenSingle.PlaybackType.OneShot, 0.75f, "1.5 2 2"), InlineData(MonoTweenSingle.PlaybackType.Loop, 0.75f, "1.5 1 0.5")]
    [InlineData(MonoTweenSingle.PlaybackType.PingPong, 0.75f, "1.5 1 0.5 2")]
    public void A_single_value_tween_ends_repeats_or_turns_round_by_its_playback_type(
        MonoTweenSingle.PlaybackType playback,
        float step,
        string values
    )
    {
        // The value climbs from 0 to 2 in one second, so a step of 0.75 adds 1.5. The second step
        // reaches time 1.5: OneShot stops at 2, Loop starts over and gives 1, and PingPong is on
        // its way back, also at 1.
        var tween = SceneObject.Create("tween").Add<MonoTweenSingle>();
        (tween.To, tween.Duration, tween.Playback) = (2, 1, playback);
        tween.StartTween();
        // The number of expected values sets the number of updates.
        Assert.Equal(values, string.Join(' ', values.Split(' ').Select(_ => tween.UpdateTween(step))));
        Assert.Equal(playback == MonoTweenSingle.PlaybackType.OneShot, tween.HasElapsed);
        tween.StopTween();
        _world.Tick();
        Assert.Equal((0, true), (tween.Value, tween.IsStopped));
    }

    /// <summary>
    /// Both ends belong to the range, so 0 to 9 has ten values: 11 becomes 1, and -11 becomes 9
    /// after two turns.
    /// </summary>
    [Theory]
    [InlineData(11, 0, 9, 1), InlineData(-1, 0, 9, 9), InlineData(-11, 0, 9, 9), InlineData(5, 5, 6, 5), InlineData(7, 5, 6, 5)]
    public void Numbers_wrap_into_their_range(int value, int min, int max, int wrapped) => Assert.Equal(wrapped, value.Wrap(min, max));

    [Fact]
    public void Comparisons_of_real_numbers_allow_for_the_tolerance()
    {
        // The difference of 0.05 is within the tolerance of 0.1, so the numbers count as equal.
        Assert.False(1.05.GreaterThan(1.0, 0.1));
        Assert.True(1.05.GreaterThanOrEqual(1.0, 0.1));
        // 12.5 lies midway between 10 and 15 and goes down.
        Assert.Equal((5, 10), (7f.MRound(5), 12.5f.MRound(5)));
    }

    /// <summary>
    /// 11, 12 and 13 take "th" in spite of their last digit, and a minus sign is ignored.
    /// </summary>
    [Fact]
    public void English_ordinal_numbers_have_the_right_endings() =>
        Assert.Equal(
            "st nd rd th th th th st nd",
            string.Join(' ', new[] { 1, -2, 3, 4, 11, 12, 13, 21, 102 }.Select(KorvexStringHelper.GetOrdinalSuffix))
        );

    /// <summary>
    /// Digits are counted from the end, and hyphens are skipped silently. Another character is
    /// skipped with an error, and a text without any digit gives -1.
    /// </summary>
    [Theory]
    [InlineData("ab-12", 6, 0xAB12, 0), InlineData("ab-12", 2, 0x12, 0), InlineData("-", 6, -1, 1), InlineData("aXb", 6, 0xAB, 1)]
    public void The_last_hexadecimal_digits_of_an_identifier_give_a_number(string text, int digits, int number, int complaints)
    {
        Assert.Equal(number, KorvexEncodingHelper.ConvertHexStringToInt(text, digits));
        Assert.Equal(complaints, _world.Journal.Errors);
    }

    [Fact]
    public void Listeners_hear_when_the_network_comes_and_goes()
    {
        var heard = new List<NetworkReachability>();
        // Set before subscribing, so that the first 0 is a change from online.
        _world.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        KorvexNetworkHelper.OnNetworkReachabilityChanged += Hear;
        // The repeated 0 is no change, so three values lead to two calls. Ticking 70 times gives
        // the helper time to notice each one.
        foreach (int online in new[] { 0, 0, 1 })
        {
            _world.Settings.Set(KorvexNetworkHelper.OnlineSetting, online);
            for (int i = 0; i < 70; i++)
                _world.Tick();
        }
        Assert.Equal([NetworkReachability.NotReachable, NetworkReachability.ReachableViaLocalAreaNetwork], heard);
        KorvexNetworkHelper.OnNetworkReachabilityChanged -= Hear;
        _world.Settings.Set(KorvexNetworkHelper.OnlineSetting, 0);
        for (int i = 0; i < 70; i++)
            _world.Tick();
        // The network went down again after Hear was removed, so the count must not grow.
        Assert.Equal(2, heard.Count);

        void Hear(NetworkReachability before, NetworkReachability now) => heard.Add(now);
    }

    [Fact]
    public void A_web_address_escapes_the_parameters_that_are_added()
    {
        Assert.Equal("http://a", new UrlBuilder("http://a").ToString());
        Assert.Equal("http://a?b=1&c=2", new UrlBuilder("http://a?b=1").AddGETParameter("c", "2").ToString());
        // The fragment has to stay last, so the query is inserted before it.
        Assert.Equal("http://a/news?c=2#today", new UrlBuilder("http://a/news#today").AddGETParameter("c", "2").ToString());
        // Names are compared without case, so the second "Maps" joins the first with a plain
        // comma. The & and = inside a value are escaped, or they would read as separators.
        Assert.Equal(
            "http://a?maps=1,2&name=%E5%B2%A9%26x%3D1",
            new UrlBuilder("http://a")
                .AddGETParameter("maps", "1")
                .AddGETParameter("name", "岩&x=1")
                .AddGETParameter("Maps", "2")
                .ToString()
        );
    }

    [Fact]
    public void An_object_is_copied_from_its_template_and_a_missing_template_is_reported()
    {
        Assert.Null(GameObjectHelper.CreateObjectFromPrefab("No/Where"));
        Assert.Equal(1, _world.Journal.Errors);
        var template = new SceneObject("lamp");
        Resources.Put("Things/Lamp", template);
        // A backslash in the path finds the resource stored with a slash.
        var made = GameObjectHelper.CreateObjectFromPrefab(@"Things\Lamp")!;
        Assert.NotSame(template, made);
        Assert.Same(_world, made.World);
        // The template exists but carries no Camera, so the typed call returns null.
        Assert.Null(GameObjectHelper.CreateObjectFromPrefab<Camera>("Things/Lamp"));
    }

    [Fact]
    public void An_attached_object_takes_the_place_size_and_layer_of_its_parent()
    {
        var root = SceneObject.Create("Root");
        var mid = SceneObject.Create("Mid", root);
        (root.Position, mid.Layer) = (new(1, 2, 3), 4);
        var leaf = SceneObject.Create("Leaf");
        (leaf.Position, leaf.LocalScale) = (new(9, 9, 9), new(2));
        GameObjectHelper.AddChild(mid, leaf);
        // Mid was never moved itself; it follows Root, and Leaf takes the resulting position, a
        // scale of one and layer 4.
        Assert.Equal((root.Position, Vector3.One, 4), (leaf.Position, leaf.LocalScale, leaf.Layer));
        Assert.Equal("Mid/Leaf", leaf.GetHierarchyPath("/", 1));
        leaf.Detach();
        // Detaching keeps the place in the world.
        Assert.Equal((root.Position, null), (leaf.Position, leaf.Parent));
    }

    [Fact]
    public void The_debug_drawing_of_an_objects_path_vanishes_with_that_object()
    {
        // Drawings hang under the visualizer and not under the runner, so destroying the runner
        // does not take them along by itself; the following Tick has to clear them.
        var shapes = DebugVisualizer.Instance.Object;
        var runner = SceneObject.Create("Runner");
        runner.Add<PathRecorder>();
        _world.Tick();
        Assert.Single(shapes.Children);
        runner.Destroy();
        _world.Tick();
        Assert.Empty(shapes.Children);
    }
}
