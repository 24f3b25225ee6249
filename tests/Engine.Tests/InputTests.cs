/*
 * Feeds raw input events to the world and checks what the game sees tick by tick. Events that
 * arrive between two ticks show at the next one, and those of a short touch are spread over
 * several, so that no phase is lost.
 */
using System.Numerics;

namespace Engine.Tests;

public class InputTests
{
    readonly World _world = new();
    /// <summary>
    /// Read after the world is created, since initialisers run in the order of their lines.
    /// </summary>
    readonly Input _input = Input.Current;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_touch_that_begins_and_ends_within_one_tick_is_reported_in_all_its_phases(bool isWatched)
    {
        // With or without drags, the way from (10, 20) to (40, 25) is a single Moved by (30, 5),
        // as Lift brings a position too.
        _input.Touch(0, new(10, 20));
        if (isWatched)
        {
            _input.Drag(0, new(30, 20));
            _input.Drag(0, new(40, 25));
        }
        _input.Lift(0, new(40, 25));
        _input.Touch(0, new(1, 1));
        // The second touch has the same number, so it waits until the first has shown Began, Moved
        // and Ended, one a tick. The fifth tick finds it resting.
        var seen = new List<(TouchPhase, Vector2, Vector2)>();
        for (int i = 0; i < 5; i++)
        {
            _world.Tick();
            foreach (var touch in Input.Touches)
                seen.Add((touch.Phase, touch.Position, touch.Delta));
        }
        Assert.Equal(
            [
                (TouchPhase.Began, new(10, 20), default),
                (TouchPhase.Moved, new(40, 25), new(30, 5)),
                (TouchPhase.Ended, new(40, 25), default),
                (TouchPhase.Began, new(1, 1), default),
                (TouchPhase.Stationary, new(1, 1), default),
            ],
            seen
        );
    }

    [Fact]
    public void A_key_pressed_and_released_within_one_tick_is_reported_as_pressed_first()
    {
        _input.Press(Key.Up);
        _input.Release(Key.Up);
        _world.Tick();
        Assert.True(Input.IsPressed(Key.Up) && Input.IsHeld(Key.Up));
        _world.Tick();
        Assert.True(!Input.IsPressed(Key.Up) && !Input.IsHeld(Key.Up));
    }

    [Fact]
    public void A_window_that_loses_the_focus_cancels_touches_and_releases_keys()
    {
        _input.Press(Key.D);
        _input.Touch(0, default);
        _world.Tick();
        _input.LetGo();
        _world.Tick();
        // Cancelled is reported for one tick before the touch disappears.
        Assert.Equal(TouchPhase.Cancelled, Assert.Single(Input.Touches).Phase);
        Assert.False(Input.IsHeld(Key.D));
        _world.Tick();
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void A_key_for_leaning_steers_smoothly_to_the_side_and_back()
    {
        _input.Press(Key.A);
        float before = 0;
        for (int i = 0; i < 30; i++)
        {
            _world.Tick();
            // Each tick may lean further left by at most 0.06, and never back.
            Assert.InRange(before - Input.Tilt.X, 0, 0.06f);
            before = Input.Tilt.X;
        }
        Assert.Equal(-0.224f, Input.Tilt.X, 3);
        // The tilt stays a unit vector, so its other parts must shrink as X grows.
        Assert.Equal(1, Input.Tilt.Length(), 4);
        _input.Release(Key.A);
        for (int i = 0; i < 30; i++)
            _world.Tick();
        Assert.Equal(0, Input.Tilt.X, 3);
    }
}
