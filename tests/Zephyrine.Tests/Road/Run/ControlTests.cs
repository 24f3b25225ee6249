/*
 * Steers a runner through the same input that a player uses: touches, keys, the mouse pointer and
 * motion from headphones. A test changes the input, ticks the kit so that the game sees the
 * change, and reads the result from the runner or the tally of the run. Stroke does this for
 * touches, with a tick after each change.
 */
namespace Zephyrine.Tests;

public sealed class ControlTests
{
    /// <summary>
    /// Lies below the 500 at which Menu begins to block.
    /// </summary>
    static readonly Vector2 _start = new(300, 400);

    /// <summary>Draws a finger over the screen, a step in each tick.</summary>
    static void Stroke(RunKit kit, Vector2 step, int ticks)
    {
        // With 0 ticks the finger goes down and up in one place, which makes a tap.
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
    public void A_long_swipe_makes_the_runner_jump_once()
    {
        using var kit = new RunKit().Start();
        // One touch that travels 400 in all, far more than a swipe needs, and still counts as one
        // jump.
        Stroke(kit, new(0, 4), 100);
        kit.Tick(30);
        Assert.Equal(1, kit.Game.Tally.Stats.JumpsThisRun);
    }

    [Fact]
    public void A_swipe_right_behind_a_corner_turns_the_runner_at_the_next_one()
    {
        using var kit = new RunKit(TrackKit.Left(2), TrackKit.Right(3)).Start();
        kit.Until(() => kit.Runner.CurrentTrackPiece!.Definition.IsTurnLeft);
        kit.Press(Key.Left);
        // The runner is past the first segment but still on the left corner, so the key pressed
        // now has to be kept for the next corner.
        kit.Until(() => kit.Runner.CurrentTrackPiece!.CurrentSegment > 0);
        kit.Press(Key.Right);
        kit.Until(() => kit.Runner.CurrentTrackPiece!.Definition.IsTurnRight);
        // Death ends the wait too, so that a failure shows in the check below.
        kit.Until(() => !kit.Runner.CurrentTrackPiece!.Definition.IsTurn || kit.Runner.IsDead);
        Assert.False(kit.Runner.IsDead || kit.Runner.OffTrack);
    }

    [Fact]
    public void Two_quick_taps_use_the_runners_power_and_two_quick_swipes_do_not()
    {
        using var kit = new RunKit().Start();
        // A full meter leaves only the gesture to decide.
        kit.Runner.Meter.SetPowerPointsToMax();
        for (int i = 0; i < 2; i++)
            Stroke(kit, new(0, 30), 2);
        // Checked before the taps, because they do switch the power on.
        Assert.False(kit.Runner.Powers.IsPowerActive());
        for (int i = 0; i < 2; i++)
            Stroke(kit, default, 0);
        Assert.True(kit.Runner.Powers.IsPowerActive());
    }

    [Fact]
    public void Fingers_on_a_button_do_not_steer_the_runner()
    {
        using var kit = new RunKit().Start();
        kit.Runner.Meter.SetPowerPointsToMax();
        int clicks = 0;
        // The button is placed in the units of the canvas, the touch in those of the screen.
        var at = Screen.Current.ToUnits(_start);
        var button = Kit.Node(Canvas.Create("display").Object, "button", Frame.At(Frame.Middle, at.X, at.Y, 100, 100));
        button.Add(new Shade());
        button.Add(new Button { Clicked = () => clicks++, Shrinks = false });
        for (int i = 0; i < 2; i++)
            Stroke(kit, default, 0);
        // This swipe begins on the button; it is neither a jump nor a third click.
        Stroke(kit, new(0, 8), 6);
        Assert.Equal((2, 0), (clicks, kit.Game.Tally.Stats.JumpsThisRun));
        Assert.False(kit.Runner.Powers.IsPowerActive());
    }

    sealed class Menu : InputBlocker
    {
        /// <summary>
        /// The swipe begins outside at 400, and its first step of 101 takes it to 501, inside.
        /// </summary>
        public bool IsPointBlocked(Vector2 point) => point.Y > 500;
    }

    /// <summary>What becomes of a swipe upwards, which begins at 400.</summary>
    [Theory]
    [InlineData(null, false, 1)]
    [InlineData(InputManager.Process.Continue, false, 1)]
    [InlineData(InputManager.Process.Skip, false, 0)]
    [InlineData(InputManager.Process.Stop, false, 0)]
    [InlineData(null, true, 0)]
    public void A_listener_or_an_open_menu_can_take_a_touch_from_the_runner(InputManager.Process? answer, bool opensMenu, int jumps)
    {
        using var kit = new RunKit().Start();
        var input = ZPWorldInfo.InputManager!;
        // The answer is given for the beginning and the movement of the touch; its end is passed
        // on in every case. Null means no listener.
        if (answer is { } given)
            input.RegisterTouchEvent((_, _, phase) => phase == TouchPhase.Ended ? InputManager.Process.Continue : given);
        if (opensMenu)
            input.Blocked.AddInputBlocker(new Menu());
        Stroke(kit, new(0, opensMenu ? 101 : 8), 6);
        Assert.Equal(jumps, kit.Game.Tally.Stats.JumpsThisRun);
        // A touch that was taken away must not be left over after the finger is gone.
        Assert.Equal(0, input.GetActiveTouches([]));
    }

    [Fact]
    public void A_key_listener_that_removes_itself_is_called_once()
    {
        using var kit = new RunKit();
        var input = SceneObject.Create("input").Add<ZPInputManager>();
        input.Initialize();
        List<string> heard = [];
        void Down()
        {
            heard.Add("down");
            // Removes the handler from within its own call. The one for the release stays, which
            // is why "up" is heard twice.
            input.UnregisterButton("PadUp", down: Down);
        }
        input.RegisterButton("PadUp", Down, () => heard.Add("up"));
        for (int i = 0; i < 2; i++)
        {
            kit.Press(Key.PadUp);
            kit.Tick(2);
        }
        Assert.Equal(["down", "up", "up"], heard);
    }

    /// <summary>
    /// Stands in for the device: it claims to feel motion, and the tests plug it in and send
    /// samples by hand.
    /// </summary>
    sealed class Headphones : HeadphoneInput
    {
        public override bool IsDeviceMotionAvailable() => true;

        public override bool EnableHeadphoneInput() => true;

        public void PlugIn(bool on)
        {
            if (on)
                Connected();
            else
                Disconnected();
        }

        public void Feel(float rise = 0, float turn = 0, float lean = 0) =>
            OnMotionDataUpdate(new(new(0, lean, 0), new(0, 0, turn), new(0, rise, 0)));
    }

    [Fact]
    public void Restarting_a_run_without_the_steering_headphones_asks_for_them_on_the_title()
    {
        using var kit = new RunKit().Start();
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        // Set only after the run has begun, since with this setting a start would wait for
        // headphones.
        ZPPersistentData.SetExerciseControlsEnabled(true);
        kit.Game.RestartGame();
        kit.Tick(10);
        Assert.True(ui is { ActiveMenu: UGUITitleScreen, ActiveDialog: not null });
    }

    [Fact]
    public void A_click_on_the_runner_of_the_title_screen_opens_the_characters()
    {
        using var kit = new RunKit();
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ui.PushMenu("FE_Title");
        // The same click does nothing after 30 ticks and opens the characters after 60 more.
        Assert.IsType<UGUITitleScreen>(MenuAfterPress(30));
        Assert.IsType<UGUICharacterScreen>(MenuAfterPress(60));

        object? MenuAfterPress(int ticks)
        {
            kit.Tick(ticks);
            var middle = Screen.Current.Window / 2;
            Input.Current.Touch(0, middle);
            kit.Tick();
            Input.Current.Lift(0, middle);
            kit.Tick(10);
            return ui.ActiveMenu;
        }
    }

    [Fact]
    public void Headphones_that_feel_movement_make_the_runner_jump_slide_and_lean()
    {
        using var kit = new RunKit();
        Headphones worn = new();
        HeadphoneInput.Instance = worn;
        ZPPersistentData.SetExerciseControlsEnabled(true);
        // The kit is not started yet: without headphones the game must stop in its ready state,
        // and plugging them in lets it go on.
        kit.Game.StartGame();
        Assert.Equal(kit.Game.ReadyState, kit.Game.ActiveGameState);
        worn.PlugIn(true);
        kit.Start();

        // The newest sample counts two thirds.
        worn.Feel(rise: 0.6f);
        worn.Feel(rise: 0.6f);
        // A drop after a rise is a jump, and must not count as a slide as well. The same drop
        // alone, further down, is a slide.
        worn.Feel(rise: -2);
        kit.Until(() => kit.Game.Tally.Stats.JumpsThisRun == 1, 0.1f);
        kit.Until(() => !kit.Runner.Actions.IsJumping);
        Assert.Equal(0, kit.Game.Tally.Stats.DucksThisRun);
        kit.Tick(30);
        worn.Feel(rise: -2);
        kit.Tick();
        Assert.True(kit.Runner.Actions.IsDucking);

        for (int i = 0; i < 60; i++)
        {
            worn.Feel(lean: 1);
            kit.Tick();
        }
        Assert.Equal(1, kit.Runner.PlayerXOffset, 0.01f);
        kit.Runner.Meter.SetPowerPointsToMax();
        // No tap comes before this: under headphone control a full meter is enough.
        Assert.True(kit.Runner.Powers.IsPowerActive());
        // Pulling them out is a pause of the player's own.
        worn.PlugIn(false);
        Assert.Equal((true, 1), (kit.Game.IsPaused, kit.Game.PauseCount));
    }

    [Fact]
    public void The_runner_leans_towards_the_mouse_pointer_until_a_key_leans_him()
    {
        using var kit = new RunKit().Start();
        // The right edge of the window stands for a full lean of 1.
        Input.Current.Point(new(Screen.Current.Window.X, 300));
        kit.Tick(90);
        Assert.Equal(1, kit.Runner.PlayerXOffset, 0.01f);
        Input.Current.Press(Key.A);
        kit.Tick(90);
        Assert.Equal(-1, kit.Runner.PlayerXOffset, 0.01f);
        Input.Current.Release(Key.A);
        kit.Tick(90);
        // The pointer is still at the right edge, but once a key has leaned the runner it no
        // longer draws him there.
        Assert.Equal(0, kit.Runner.PlayerXOffset, 0.01f);
    }

    [Fact]
    public void A_slide_asked_for_during_a_jump_begins_at_the_landing()
    {
        using var kit = new RunKit().Start();
        kit.Press(Key.Up);
        // Long enough to be in the air when the slide is asked for.
        kit.Tick(5);
        kit.Press(Key.Down);
        kit.Until(() => !kit.Runner.Actions.IsJumping, 2);
        // One tick after the landing must do, with no further key.
        kit.Tick();
        Assert.True(kit.Runner.Actions.IsDucking);
    }
}
