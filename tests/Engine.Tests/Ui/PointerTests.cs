/*
 * Drives buttons, touches and error notices with simulated input and checks which of them react.
 * The test framework builds a new instance for each case, so the world and the click count start
 * fresh. Input only takes effect when the world ticks, so tests queue a touch, key or pointer
 * change and then tick. Buttons from Make add to the shared count unless a test replaces their
 * listener.
 */
using System.Numerics;

namespace Engine.Tests;

public class PointerTests
{
    readonly World _world = new();
    int _clicks;

    /// <summary>
    /// The button is 200 by 100 units around x, y, measured from the middle of its parent, so one
    /// at 0, 0 is hit from -100 to 100 across and -50 to 50 up and down.
    /// </summary>
    Button Make(SceneObject parent, float x, float y)
    {
        var node = SceneObject.Create("button", parent);
        node.Add(new Area { Frame = Frame.At(Frame.Middle, x, y, 200, 100) });
        node.Add(new Shade());
        return node.Add(new Button { Clicked = () => _clicks++ });
    }

    /// <summary>Puts a finger down at one place and lifts it at another, both in units.</summary>
    void Stroke(Vector2 from, Vector2 to)
    {
        var screen = Screen.Current;
        // A tick after each step lets the world see press, move and release separately.
        Input.Current.Touch(0, screen.ToPixels(from));
        _world.Tick();
        Input.Current.Drag(0, screen.ToPixels(to));
        _world.Tick();
        Input.Current.Lift(0, screen.ToPixels(to));
        _world.Tick();
    }

    [Fact]
    public void A_click_needs_press_and_release_on_the_same_button()
    {
        var canvas = Canvas.Create("canvas").Object;
        var button = Make(canvas, 0, 0);
        Make(canvas, 0, 300);
        Stroke(new(20, 20), new(22, 18));
        Assert.Equal(1, _clicks);
        // Pressing on the first button and releasing on the second clicks neither, and nor does a
        // press at x = 400, outside both, that ends on the first.
        Stroke(new(20, 20), new(20, 300));
        Stroke(new(400, 20), new(20, 20));
        Assert.Equal(1, _clicks);
        button.IsInteractable = false;
        Stroke(default, default);
        button.IsInteractable = true;
        // The button is enabled again here, so only the group on its parent can hold the click
        // back.
        canvas.Add(new Group { IsInteractable = false });
        Stroke(default, default);
        Assert.Equal(1, _clicks);
    }

    /// <summary>Many click twice where once is enough.</summary>
    [Fact]
    public void A_double_click_does_not_press_the_button_that_its_first_click_uncovered()
    {
        var canvas = Canvas.Create("canvas").Object;
        Make(canvas, 0, 0);
        var card = Make(canvas, 0, 0);
        // The card is made last and lies on top. Its listener is replaced, so the count shows only
        // clicks that reach the button beneath.
        card.Clicked = () => card.Object.Active = false;
        Stroke(default, default);
        Stroke(new(3, 0), new(3, 0));
        Assert.Equal((false, 0), (card.Object.Active, _clicks));
        // The guard against double clicks must run out, or the uncovered button would stay dead to
        // a deliberate click.
        for (int i = 0; i < 20; i++)
            _world.Tick();
        Stroke(default, default);
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void Two_fingers_at_once_click_only_one_button()
    {
        var canvas = Canvas.Create("canvas").Object;
        Make(canvas, 0, 0);
        Make(canvas, 0, 300);
        // Both fingers go down before one tick and lift before another, so the two clicks compete
        // within the same tick.
        for (int finger = 0; finger < 2; finger++)
            Input.Current.Touch(finger, Screen.Current.ToPixels(new(20, 300 * finger)));
        _world.Tick();
        for (int finger = 0; finger < 2; finger++)
            Input.Current.Lift(finger, Screen.Current.ToPixels(new(20, 300 * finger)));
        _world.Tick();
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void A_touch_on_a_widget_does_not_steer_the_game_behind_it()
    {
        var under = Canvas.Create("under", order: 1).Object;
        Make(under, 0, 0);
        var over = Canvas.Create("over", order: 2).Object;
        var blocker = SceneObject.Create("blocker", over);
        blocker.Add(new Area { Frame = Frame.Fill() });
        // A fully transparent shade still catches touches, which keeps them from the canvas of
        // lower order.
        blocker.Add(new Shade { Tint = Color.Clear });
        Stroke(default, default);
        Assert.Equal(0, _clicks);

        Input.Current.Touch(1, Screen.Current.ToPixels(default));
        _world.Tick();
        // The index counts the touches present, not the finger's number: finger 1 is alone, so it
        // stands at 0.
        Assert.True(Input.Touches[0].IsTaken);
        Input.Current.Drag(1, new(5, 5));
        _world.Tick();
        // A touch stays taken for as long as it lasts, even while it is dragged.
        Assert.True(Input.Touches[0].IsTaken);
        Input.Current.Lift(1, new(5, 5));
        _world.Tick();

        blocker.Active = false;
        // With the blocker gone, this point is still well above the button below, so no widget
        // claims the touch.
        Input.Current.Touch(1, Screen.Current.ToPixels(new(0, 400)));
        _world.Tick();
        Assert.False(Input.Touches[0].IsTaken);
    }

    [Fact]
    public void An_error_in_one_click_listener_of_a_button_does_not_stop_the_others()
    {
        var button = Make(Canvas.Create("canvas").Object, 0, 0);
        button.Clicked = null;
        button.Clicked += () => throw new InvalidOperationException("broken");
        button.Clicked += () =>
        {
            _clicks++;
            button.Object.Destroy();
        };
        // The second listener destroys the button, yet the third must still run. That makes two
        // from the first stroke, and the second stroke finds no button.
        button.Clicked += () => _clicks++;
        Stroke(default, default);
        Stroke(default, default);
        Assert.Equal(2, _clicks);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_error_notice_covers_everything_until_its_button_is_pressed(bool byKey)
    {
        Make(Canvas.Create("canvas", order: 1000).Object, 0, 0);
        int answers = 0;
        // Notices queue: the second appears only once the first is answered. Both must cover even
        // a canvas of order 1000.
        _world.Show(new("Fault 404", Color.Black, "OK", () => answers++));
        _world.Show(new("No way on", Color.Black));
        _world.Tick();
        Stroke(default, default);
        Assert.Equal((0, 0), (_clicks, answers));
        if (byKey)
            foreach (int ticks in (int[])[1, 60])
            {
                // On the second pass this proves that Enter, pressed soon after the notice
                // appeared, was ignored. After 60 more ticks the same key answers it.
                Assert.Equal(0, answers);
                for (int i = 0; i < ticks; i++)
                    _world.Tick();
                Input.Current.Press(Key.Enter);
                Input.Current.Release(Key.Enter);
                _world.Tick();
                _world.Tick();
            }
        else
            Stroke(new(0, -600), new(0, -600));
        Assert.Equal((1, "No way on"), (answers, _world.Notice!.Text));
        _world.Clear();
        Stroke(new(0, -600), new(0, -600));
        // The last notice has no button, so neither clearing the world nor a press where the
        // button used to be removes it.
        Assert.Equal("No way on", _world.Notice!.Text);
    }

    [Fact]
    public void A_button_returns_to_its_own_size_after_a_click()
    {
        var button = Make(Canvas.Create("canvas").Object, 0, 0);
        // A scale other than 1 shows that the button returns to its own size and not to a fixed
        // one.
        button.Object.LocalScale = new(2);
        for (int i = 0; i < 4; i++)
        {
            Input.Current.Point(Screen.Current.ToPixels(default));
            Stroke(default, default);
            Assert.NotEqual(2, button.Object.LocalScale.X);
            // Killing the tweens leaves the scale stuck partway. The button must still find its
            // way back to 2, and the fourth round checks that it has not taken the stuck size for
            // its own.
            if (i == 2)
                _world.Tweens.Kill();
            Input.Current.Point(Screen.Current.ToPixels(new(300, 300)));
            for (int tick = 0; tick < 30; tick++)
                _world.Tick();
            Assert.Equal(new Vector3(2), button.Object.LocalScale);
        }
    }
}
