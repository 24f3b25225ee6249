/*
 * Checks how touches and keys become moves of the runner. Stroke sends one finger through the
 * shared Input while RunKit advances the game, and the tests then read the tally, the powers or
 * the runner's actions.
 */
namespace Zephyrine.Tests;

public sealed class ControlTests
{
    static readonly Vector2 _start = new(300, 400);

    /// <summary>Draws a finger over the screen, a step in each tick.</summary>
    static void Stroke(RunKit kit, Vector2 step, int ticks)
    {
        // Each change of the finger gets its own tick, so the game sees it. With no ticks the
        // finger goes down and up in one place, which is a tap.
        Input.Current.Touch(0, _start);
        kit.Tick();
        for (int i = 1; i <= ticks; i++)
        {
            Input.Current.Drag(0, _start + step * i);
            kit.Tick();
        }
        Input.Current.Lift(0, _start + step * ticks);
        kit.Tick();
    }

    [Fact]
    public void A_long_swipe_asks_for_one_jump()
    {
        using var kit = new RunKit().Start();
        // The finger travels 400 pixels in one stroke, and the further ticks leave time for a
        // second jump to show.
        Stroke(kit, new(0, 4), 100);
        kit.Tick(30);
        Assert.Equal(1, kit.Game.Tally.Stats.JumpsThisRun);
    }

    [Fact]
    public void Quick_swipes_do_not_fire_the_power_but_quick_taps_do()
    {
        using var kit = new RunKit().Start();
        kit.Runner.Meter.SetPowerPointsToMax();
        for (int i = 0; i < 2; i++) Stroke(kit, new(0, 30), 2);
        Assert.False(kit.Runner.Powers.IsPowerActive());
        // The meter is still full, since the swipes fired nothing; the same two quick touches
        // without movement now do.
        for (int i = 0; i < 2; i++) Stroke(kit, default, 0);
        Assert.True(kit.Runner.Powers.IsPowerActive());
    }

    [Fact]
    public void Fingers_on_a_button_do_not_steer_the_runner()
    {
        using var kit = new RunKit().Start();
        kit.Runner.Meter.SetPowerPointsToMax();
        int clicks = 0;
        // The finger works in pixels and the frame in units, so the button is placed under the
        // finger by conversion.
        var at = Screen.Current.ToUnits(_start);
        var button = Kit.Node(Canvas.Create("display").Object, "button", Frame.At(Frame.Middle, at.X, at.Y, 100, 100));
        button.Add(new Shade());
        button.Add(new Button { Clicked = () => clicks++ });
        for (int i = 0; i < 2; i++) Stroke(kit, default, 0);
        // This swipe starts on the button too, yet it may neither click nor make the runner jump.
        Stroke(kit, new(0, 8), 6);
        Assert.Equal((2, 0), (clicks, kit.Game.Tally.Stats.JumpsThisRun));
        Assert.False(kit.Runner.Powers.IsPowerActive());
    }

    [Fact]
    public void A_slide_asked_for_at_the_start_of_a_jump_follows_the_landing()
    {
        using var kit = new RunKit().Start();
        // The slide is asked for five ticks into the jump and must be kept until the landing; the
        // tick after it lets the slide begin.
        kit.Press(Key.Up);
        kit.Tick(5);
        kit.Press(Key.Down);
        kit.Until(() => !kit.Runner.Actions.IsJumping, 2);
        kit.Tick();
        Assert.True(kit.Runner.Actions.IsDucking);
    }
}
