/*
 * Checks the widgets and the keyboard chooser by playing the user: the tests feed touches, keys
 * and mouse positions into the input, tick the world and look at what was clicked, marked or
 * scrolled. Node builds a widget, List a scrolling list with clickable rows, Drag a finger and
 * Walk a player at the keys. The chooser is no part of the world's tick: a test steps it after
 * each tick with the page in front, and it then moves its mark or presses the marked button. Many
 * tests turn on how many ticks lie between two keys, so those counts must not be changed lightly.
 */
using System.Numerics;

namespace Engine.Tests;

public class ControlTests
{
    readonly World _world = new();
    readonly SceneObject _canvas = Canvas.Create("canvas").Object;

    static SceneObject Node(SceneObject parent, Frame frame)
    {
        var node = SceneObject.Create("node", parent);
        node.Add(new Area { Frame = frame });
        return node;
    }

    /// <summary>
    /// Makes a view 200 wide and 300 high around the middle of the canvas, with rows 90 high and
    /// gaps of 10. The column widens the rows to the view and stretches the content to hold them:
    /// ten rows take 10 * 90 + 9 * 10 = 990. The tick lets the layout place them before the scroll
    /// view is added and the caller reads their boxes.
    /// </summary>
    ScrollView List(int rows, out List<Area> children)
    {
        var view = Node(_canvas, Frame.Sized(200, 300));
        view.Add(new Shade());
        view.Add(new Mask());
        var content = Node(view, new(Frame.TopLeft, Frame.TopRight, Frame.Top, default, default));
        content.Add(Layout.Column(10, widens: true, fits: true));
        children = [];
        for (int i = 0; i < rows; i++)
        {
            var row = Node(content, Frame.Sized(50, 90));
            row.Add(new Shade());
            row.Add(new Button { Clicked = () => _clicks++ });
            children.Add(row.Area!);
        }
        _world.Tick();
        return view.Add(new ScrollView { Content = content.Area });
    }

    /// <summary>
    /// Counts the clicks on rows; some tests add other buttons to it, with 10 a click where they
    /// must be told apart.
    /// </summary>
    int _clicks;

    /// <summary>
    /// Touches, moves in equal steps and lifts, with a tick after each so that the widgets see
    /// every stage. Places are in canvas units and become pixels here. A way of zero makes it a
    /// tap, and fewer ticks make the same way a faster swipe.
    /// </summary>
    void Drag(Vector2 from, Vector2 way, int ticks = 10)
    {
        Input.Current.Touch(0, Screen.Current.ToPixels(from));
        _world.Tick();
        for (int i = 1; i <= ticks; i++)
        {
            Input.Current.Drag(0, Screen.Current.ToPixels(from + way * i / ticks));
            _world.Tick();
        }
        Input.Current.Lift(0, Screen.Current.ToPixels(from + way));
        _world.Tick();
    }

    /// <summary>
    /// Lets gliding and springing back come to rest; the default is long enough for a list that was
    /// thrown.
    /// </summary>
    void Wait(int ticks = 240)
    {
        for (int i = 0; i < ticks; i++)
            _world.Tick();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scroll_list_fades_only_at_the_edge_where_it_goes_on(bool isSideways)
    {
        var view = Node(_canvas, Frame.Sized(200));
        view.Add(new Mask());
        // The content is twice as long as the view in one direction and stands at its beginning.
        // So the top left corner is drawn fully, and the corner towards the hidden half has an
        // opacity of 0.
        var size = isSideways ? new Vector2(400, 200) : new(200, 400);
        var content = Node(view, Frame.At(Frame.TopLeft, 0, 0, size.X, size.Y));
        content.Add(new Shade { Tint = Color.White });
        view.Add(
            new ScrollView
            {
                Content = content.Area,
                IsHorizontal = isSideways,
                IsVertical = !isSideways,
            }
        );
        _world.Tick();
        Assert.Equal(1, OpacityAt(new(-100, 100)));
        Assert.Equal(0, OpacityAt(isSideways ? new(100, 100) : new(-100, -100)));

        // Looks for a painted corner at exactly this place, so the mask has to cut the content
        // there; otherwise First throws.
        static float OpacityAt(Vector2 place) => Screen.Current.Paint().Corners.ToArray().First(corner => corner.Position == place).Color.W;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.5f)]
    public void A_list_that_is_drawn_smaller_still_shows_the_row_that_is_asked_for_and_follows_the_finger(float scale)
    {
        var list = List(10, out var rows);
        list.Object.LocalScale = new(scale);
        // The last row ends at the lower edge of the view, which is at -150 * scale.
        list.Show(rows[9], now: true);
        Assert.Equal(-150 * scale, rows[9].WorldBox.Min.Y, 0.01f);
        list.Centre(rows[4], now: true);
        Assert.Equal(0, rows[4].WorldBox.Middle.Y, 0.01f);
        // The finger goes 40 units in the canvas, and the row must follow by about as much there,
        // whether the list is drawn smaller or not.
        Drag(default, new(0, 40));
        Assert.InRange(rows[4].WorldBox.Middle.Y, 25, 45);
    }

    [Fact]
    public void A_scroll_list_stops_at_its_ends_and_clicks_nothing_while_dragged()
    {
        var list = List(10, out var rows);
        Assert.Equal(990, list.Content!.Size.Y, 0.01f);
        Assert.Equal(new Box(-100, 60, 100, 150), rows[0].WorldBox);
        // The finger moves up, so the list scrolls on: the top of the first row goes from 150 to
        // about 350. The touch began on a row, but the drag must not click it.
        Drag(new(0, -50), new(0, 200));
        Assert.InRange(rows[0].WorldBox.Max.Y, 250, 400);
        Assert.Equal(0, _clicks);
        // This pulls far beyond the beginning, and after the wait the list has sprung back to it.
        // A share of 1 is the top and 0 the bottom.
        Drag(new(0, 0), new(0, -2000));
        Wait();
        Assert.Equal(150, rows[0].WorldBox.Max.Y, 0.5f);
        Assert.Equal(1, list.Share.Y, 0.01f);
        list.Share = Vector2.Zero;
        Assert.Equal(-150, rows[9].WorldBox.Min.Y, 0.01f);
        // The list stands at its end, so the row comes in from above and stops 24 below the upper
        // edge at 150.
        list.Show(rows[4], now: true);
        // The row stands below the part of the list that fades at the edge.
        Assert.Equal(126, rows[4].WorldBox.Max.Y, 0.01f);
        list.Centre(rows[5]);
        Wait();
        Assert.Equal(0, rows[5].WorldBox.Middle.Y, 1f);

        // What is scrolled out of sight cannot be touched.
        Drag(new(0, 200), default);
        Assert.Equal(0, _clicks);
        Drag(new(0, 0), default);
        Assert.Equal(1, _clicks);
    }

    /// <summary>
    /// Places are the middles of the children, measured from 5 below the holder's top. With 0
    /// columns all stand in one row: 30 + 10 + 30 + 10 + 50 = 130 wide, so it begins at -65 and the
    /// middles are -50, -10 and 40. With 2 columns and cells of 30 a row is 70 wide, and the third
    /// child stands alone in the middle of the next, 20 + 10 lower.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, "0,-5 0,-35 0,-65")]
    [InlineData(0, 0, 0, "-50,-5 -10,-5 40,-5")]
    [InlineData(2, 30, 0, "-20,-5 20,-5 0,-35")]
    public void A_layout_places_its_children_in_rows(int columns, float cell, float left, string expected)
    {
        // Of three children, 30, 30 and 50 wide, a hidden one takes no place.
        var holder = Node(_canvas, Frame.At(Frame.Top, 0, 0, 300, 400));
        holder.Add(
            new Layout
            {
                Columns = columns,
                Cell = new(cell, 0),
                Gap = new(10, 10),
                Left = left,
            }
        );
        foreach (int width in (int[])[30, 99, 30, 50])
        {
            var child = Node(holder, Frame.Sized(width, 20));
            child.Active = width != 99;
        }
        // Arranges at once, so no tick is needed before the places are read.
        Arranger.ArrangeBelow(_canvas);
        var top = new Vector2(0, holder.Area!.WorldBox.Max.Y - 5);
        var places = holder.Children.Where(c => c.Active).Select(c => c.Area!.WorldBox.Middle - top);
        Assert.Equal(expected, string.Join(' ', places.Select(p => $"{p.X:0},{p.Y:0}")));
    }

    [Fact]
    public void A_slider_reports_only_values_that_changed()
    {
        var heard = new List<float>();
        var way = Node(_canvas, Frame.Sized(200, 40));
        way.Add(new Shade());
        var slider = way.Add(
            new Slider
            {
                Max = 10,
                IsWhole = true,
                Changed = heard.Add,
            }
        );
        // Only 4 and 10 are reported from these lines: 4.2 is rounded to the 4 that it already
        // has, 6 was set quietly before, and 99 is cut to the maximum.
        slider.Value = 4;
        slider.Value = 4.2f;
        slider.SetQuietly(6);
        slider.Value = 6;
        slider.Value = 99;
        // The slider reaches from -100 to 100. The touch at -60 gives 2, the half way at -10 gives
        // 4.5 and is reported as 4, and the end at 40 gives 7.
        Drag(new(-60, 0), new(100, 0), 2);
        Assert.Equal([4, 10, 2, 4, 7], heard);
        // With a maximum of 0 there is no range to divide by, and the share is 0.
        var empty = way.Add(new Slider { Max = 0 });
        Assert.Equal(0, empty.Share);
    }

    [Fact]
    public void A_swipe_turns_a_pager_by_one_page()
    {
        var view = Node(_canvas, Frame.Sized(400, 300));
        view.Add(new Shade());
        var pager = view.Add(new Pager { Content = Node(view, Frame.Fill()).Area });
        var template = new SceneObject("page");
        template.Add(new Area());
        for (int i = 0; i < 3; i++)
            SceneObject.Instantiate(template, pager.Content!.Object);
        var heard = new List<string>();
        // The handlers are set before Begin, since that already reports the first page.
        pager.Selecting = page => heard.Add("to " + page);
        pager.Selected = page => heard.Add("at " + page);
        pager.Begin();
        // A quick swipe of 120 turns the page, though it is less than half of the 400 that a page
        // is wide. The slow one of 30 falls back to its page, which is reported as selected again
        // without a change being announced.
        Drag(default, new(-120, 0), 4);
        Wait();
        Drag(default, new(-30, 0), 30);
        Wait();
        Drag(default, new(120, 0), 4);
        Wait();
        Assert.Equal(["to 0", "at 0", "to 1", "at 1", "at 1", "to 0", "at 0"], heard);
        Assert.Equal(0, pager.Content!.Object.Children[pager.Current].Area!.WorldBox.Middle.X, 0.01f);
    }

    [Fact]
    public void Typing_edits_a_text_field_at_the_caret()
    {
        var box = Node(_canvas, Frame.Sized(400, 60));
        box.Add(new Shade());
        string? submitted = null;
        var input = box.Add(
            new TextInput
            {
                Label = Node(box, Frame.Fill()).Add(new Label()),
                Typing = Typing.Name,
                Limit = 5,
                Submitted = t => submitted = t,
            }
        );
        // The field has no focus yet, so this text is lost. The tap after it gives the focus.
        Type("lost");
        Drag(default, default, 1);
        // The digit is not allowed in a name and is left out. The last character takes two chars
        // in a string; the caret and Backspace must treat it as one, or half of it would be left
        // behind.
        Type("洛克7𠀀");
        Assert.Equal("洛克𠀀", input.Text);
        Press(Key.Left);
        Press(Key.Backspace);
        Type("an");
        Assert.Equal("洛an𠀀", input.Text);
        Press(Key.End);
        Press(Key.Backspace);
        // Enter hands in the text and ends the typing, so the x after it changes nothing.
        Press(Key.Enter);
        Assert.Equal("洛an", submitted);
        Type("x");
        Assert.Equal("洛an", input.Label!.Text);

        void Type(string text)
        {
            Input.Current.Type(text);
            _world.Tick();
        }
        void Press(Key key)
        {
            Input.Current.Press(key);
            _world.Tick();
            Input.Current.Release(key);
            _world.Tick();
        }
    }

    [Fact]
    public void Enter_presses_the_only_button_of_a_question()
    {
        int answers = 0;
        var page = Node(Canvas.Create("page").Object, Frame.Sized(200, 80));
        page.Add(new Button { Clicked = () => answers++ });
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        // The page has to stand for a while before Enter counts on it; 40 ticks are enough.
        for (int i = 0; i < 40; i++)
            Step();
        Input.Current.Press(Key.Enter);
        Step();
        Assert.Equal(1, answers);

        // The chooser comes after the tick, when the world has taken in the keys.
        void Step()
        {
            _world.Tick();
            chooser.Step(page, isQuestion: true);
        }
    }

    /// <summary>The keys were for a runner until the page came. Whoever still hammers on them has not read it.</summary>
    [Theory]
    [InlineData(8, 0)]
    [InlineData(25, 0)]
    [InlineData(40, 1)]
    public void Enter_presses_nothing_on_a_new_page_while_its_player_hammers_on_it(int ticksBetween, int expected)
    {
        int answers = 0;
        Node(_canvas, Frame.Sized(200, 80)).Add(new Button { Clicked = () => answers++ });
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        // The chooser first runs for a long time without a page, as during a game.
        for (int i = 0; i < 200; i++)
            chooser.Step(null, isQuestion: false);
        // The first three presses fall before the page, the other nine on it. With 25 ticks
        // between them the page stands for 9 * 25 = 225 ticks and is still not answered, so its
        // age alone is not enough: the player must also have paused. With 40 ticks one press
        // counts, and the loop ends there.
        for (int press = 0; press < 12 && answers == 0; press++)
        {
            Input.Current.Press(Key.Space);
            for (int i = 0; i < ticksBetween; i++)
            {
                _world.Tick();
                Input.Current.Release(Key.Space);
                chooser.Step(press < 3 ? null : _canvas, isQuestion: true);
            }
        }
        Assert.Equal(expected, answers);
    }

    /// <summary>
    /// Both cases press Up soon after the page has opened and then Enter. If Up was also the last
    /// key before the page, it is taken for a late jump and the mark stays on the main button. If
    /// that key was P, Up is taken as an arrow and leads to the price above.
    /// </summary>
    [Theory]
    [InlineData(Key.Up, "main ")]
    [InlineData(Key.P, "price ")]
    public void A_jump_that_comes_too_late_leads_to_no_price_but_an_arrow_leads_on_at_once_after_a_pause(Key last, string expected)
    {
        string pressed = "";
        var main = Node(_canvas, Frame.Sized(200, 80)).Add(new Button { Clicked = () => pressed += "main " });
        Node(_canvas, Frame.At(Frame.Middle, 0, 200, 300, 80)).Add(new Button { Clicked = () => pressed += "price " });
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        Press(last, 200, null);
        Press(Key.F1, 10, _canvas);
        Press(Key.Up, 60, _canvas);
        Press(Key.Enter, 60, _canvas);
        Assert.Equal(expected, pressed);

        // The key is down for one tick only; the rest of the ticks are waiting time, in which the
        // chooser is stepped with the given page.
        void Press(Key key, int ticks, SceneObject? page)
        {
            Input.Current.Press(key);
            for (int i = 0; i < ticks; i++)
            {
                _world.Tick();
                Input.Current.Release(key);
                chooser.Step(page, isQuestion: true, main);
            }
        }
    }

    /// <summary>Enter comes some ticks after a page has opened with its main button, or after that came late or was used up, or while it stays away.</summary>
    [Theory]
    [InlineData("opened", 25, "")]
    [InlineData("opened", 35, "main ")]
    [InlineData("came late", 10, "")]
    [InlineData("came late", 20, "main ")]
    [InlineData("stays away", 80, "")]
    [InlineData("stays away", 90, "other ")]
    [InlineData("used up", 70, "main ")]
    [InlineData("used up", 85, "main other ")]
    public void Enter_presses_only_what_its_player_has_seen_marked(string main, int ticks, string expected)
    {
        string pressed = "";
        var button = Node(_canvas, Frame.Sized(200, 80)).Add(new Button());
        // Pressing the main button locks it, so that a second Enter can only reach the other one.
        button.Clicked = () => (button.IsInteractable, pressed) = (false, pressed + "main ");
        Node(_canvas, Frame.At(Frame.Middle, 0, 200, 100, 80)).Add(new Button { Clicked = () => pressed += "other " });
        // The group locks the main button from outside until it is to come; the button's own state
        // stays as it was.
        var group = button.Object.Add(new Group { IsInteractable = main is "opened" or "used up" });
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        Input.Current.WalksByKeys = true;
        if (main != "opened")
            Wait(50);
        if (main == "came late")
            group.IsInteractable = true;
        if (main == "used up")
            Press();
        Wait(ticks);
        Press();
        Assert.Equal(expected, pressed);

        void Press()
        {
            Input.Current.Press(Key.Enter);
            Wait(1);
            Input.Current.Release(Key.Enter);
        }
        // Replaces the Wait of the class within this test, because the chooser has to be stepped
        // with each tick.
        void Wait(int ticks)
        {
            for (int i = 0; i < ticks; i++)
            {
                _world.Tick();
                chooser.Step(_canvas, isQuestion: false, button);
            }
        }
    }

    /// <summary>
    /// In all three cases the first Enter puts the mark on the main button. Only where that is
    /// neither an answer nor the way out does the same key press it as well.
    /// </summary>
    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(false, true, 0)]
    [InlineData(true, false, 0)]
    public void The_first_Enter_after_the_mouse_was_used_presses_the_main_button_but_answers_no_question_and_leaves_no_page(
        bool isQuestion,
        bool isWayOut,
        int expected
    )
    {
        int presses = 0;
        var main = Node(_canvas, Frame.Sized(200, 80)).Add(new Button { Clicked = () => presses++, IsWayOut = isWayOut });
        // A click here adds 10, so that pressing the wrong button cannot pass for the right count.
        Node(_canvas, Frame.At(Frame.Middle, 0, 200, 300, 80)).Add(new Button { Clicked = () => presses += 10 });
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        // The mouse moves in every tick and so counts as in use up to the moment of Enter.
        for (int i = 0; i < 60; i++)
        {
            Input.Current.Point(new(i, 0));
            Step();
        }
        Input.Current.Press(Key.Enter);
        Step();
        Assert.Equal((expected, main), (presses, chooser.Chosen));

        void Step()
        {
            _world.Tick();
            chooser.Step(_canvas, isQuestion, main);
        }
    }

    [Fact]
    public void A_first_key_that_closes_a_page_marks_no_button_on_it()
    {
        Node(_canvas, Frame.Sized(200, 80)).Add(new Button { Clicked = () => { } });
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        // Escape may be about to close the page, so no mark appears in its step. When the page is
        // still there in the next one, the mark comes.
        Input.Current.Press(Key.Escape);
        _world.Tick();
        chooser.Step(_canvas, isQuestion: false);
        Assert.Null(chooser.Chosen);
        // The key led nowhere.
        _world.Tick();
        chooser.Step(_canvas, isQuestion: false);
        Assert.NotNull(chooser.Chosen);
    }

    [Fact]
    public void Arrow_keys_scroll_a_text_list_while_the_button_below_it_stays_marked()
    {
        var list = List(10, out var rows);
        // Rows without an action cannot be marked, which turns the list into mere text to be
        // scrolled.
        foreach (var row in rows)
            row.Object.Get<Button>()!.Clicked = null;
        var back = Node(_canvas, Frame.At(Frame.Middle, 0, -250, 200, 80));
        back.Add(new Button { Clicked = () => { } });
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        // The content moves up when the list is scrolled down, so a larger Y means further down.
        // The first Down only brings the mark, the second scrolls, and Up scrolls back to the top.
        float top = list.Content!.Object.LocalPosition.Y;
        foreach (var (key, isLower) in ((Key, bool)[])[(Key.Down, false), (Key.Down, true), (Key.Up, false)])
        {
            Input.Current.Press(key);
            _world.Tick();
            chooser.Step(_canvas, isQuestion: false);
            Input.Current.Release(key);
            Wait(60);
            Assert.Same(back, chooser.Chosen!.Object);
            Assert.Equal(isLower, list.Content.Object.LocalPosition.Y > top + 1);
        }
    }

    [Fact]
    public void Arrow_keys_mark_the_buttons_of_a_page_and_Enter_presses_the_marked_one()
    {
        List<string> pressed = [];
        Add("play", 0, -400, 300);
        Add("left", -200, 300, 100);
        Add("right", 200, 310, 100);
        var list = List(10, out var rows);
        var mark = Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade());
        Chooser chooser = new(mark);
        int moves = 0;
        chooser.Moved += () => moves++;

        // Enter follows the first mark too soon to press anything. The mouse then takes the mark
        // away.
        Press(Key.Down, Key.Enter);
        Assert.Empty(pressed);
        Input.Current.Point(new(1, 1));
        // F1 has no meaning to the chooser and only lets time pass, two ticks for each press.
        for (int i = 0; i < 40; i++)
            Press(Key.F1);
        Assert.False(mark.Object.Active);
        Press(Key.Enter, Key.Enter);
        Assert.True(mark.Object.Active);
        // A mark that comes by itself is no move.
        Assert.Equal(1, moves);
        Assert.Empty(pressed);
        // By now the mark has been seen for long enough, so the next Enter counts.
        for (int i = 0; i < 20; i++)
            Press(Key.F1);
        // Enter presses play at the bottom. Up marks row 2, the lowest one fully in sight, the
        // cross of the gamepad leads on to row 1, and the pad's button clicks that.
        Press(Key.Enter, Key.Up, Key.CrossUp, Key.PadDown);
        Assert.Equal(["play"], pressed);
        Assert.Equal(1, _clicks);
        Assert.Same(rows[1].Object, chooser.Chosen!.Object);
        // The mark pulls along what it stands on.
        for (int i = 0; i < 7; i++)
            Press(Key.Down);
        Assert.Same(rows[8].Object, chooser.Chosen!.Object);
        Wait(60);
        Assert.True(list.View.WorldBox.Holds(rows[8].WorldBox.Middle));
        // Eight steps lead from row 8 to row 0, and the ninth leaves the list for one of the two
        // buttons above it. Which of them is nearer does not matter here.
        for (int i = 0; i < 9; i++)
            Press(Key.Up);
        string side = chooser.Chosen!.Object.Name;
        // From either side, Left and then Right end on the right button, and one more Right finds
        // nothing beyond it.
        Press(Key.Enter, Key.Left, Key.Right, Key.Right, Key.Enter);
        Assert.Equal("right", pressed[^1]);
        Assert.Contains(side, (string[])["left", "right"]);

        // The window grows over a mouse that lies still.
        Screen.Current.Fit(1000, 1000);
        // The mouse position changes together with the window's size, which must not count as a
        // hand on the mouse. The next change, with the window as it was, does and takes the mark
        // away.
        Input.Current.Point(new(1, 41));
        Press(Key.F1);
        Assert.NotNull(chooser.Chosen);
        Input.Current.Point(new(5, 5));
        Press(Key.F1);
        Assert.Null(chooser.Chosen);
        // The stick is held down for 80 ticks, which brings the mark back and leaves it on the
        // lowest button.
        Input.Current.MoveStick(-Vector2.UnitY);
        for (int i = 0; i < 40; i++)
            Press(Key.F1);
        Assert.Equal("play", chooser.Chosen?.Object.Name);

        void Add(string name, float x, float y, float width)
        {
            var node = Node(_canvas, Frame.At(Frame.Middle, x, y, width, 80));
            node.Name = name;
            node.Add(new Shade());
            node.Add(new Button { Clicked = () => pressed.Add(name) });
        }
        void Press(params Key[] keys) => Walk(chooser, keys);
    }

    /// <summary>A row of buttons, a wide offer with its price, a small button over the corner of the next row, and settings.</summary>
    [Theory]
    [InlineData("left", Key.Right, "right")]
    [InlineData("left", Key.Down, "offer")]
    [InlineData("corner", Key.Left, "play")]
    [InlineData("corner", Key.Up, "small")]
    [InlineData("small", Key.Left, "small")]
    [InlineData("level", Key.Down, "switch")]
    [InlineData("price", Key.Left, "offer")]
    [InlineData("price", Key.Down, "small")]
    public void An_arrow_key_marks_the_nearest_button_in_its_direction(string from, Key key, string to)
    {
        foreach (
            var (name, x, y, width, height) in ((string, int, int, int, int)[])
                [
                    ("left", -82, 160, 154, 126),
                    ("right", 246, 160, 154, 126),
                    ("offer", 0, 6, 656, 158),
                    ("price", 222, 4, 176, 90),
                    ("small", 246, -120, 132, 64),
                    ("play", 0, -240, 400, 126),
                    ("corner", 282, -242, 116, 116),
                    ("level", -28, -330, 37, 27),
                    ("switch", 225, -388, 118, 62),
                ]
        )
        {
            var node = Node(_canvas, Frame.At(Frame.Middle, x, y, width, height));
            node.Name = name;
            node.Add(new Shade());
            node.Add(new Button { Clicked = () => { } });
        }
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        // The first key only makes a mark appear. Lead then puts it on the button that the case
        // starts from, so the result does not depend on which one was marked first.
        Walk(chooser, Key.Enter);
        chooser.Lead(_canvas.Find(from)!.Get<Button>()!);
        Walk(chooser, key);
        Assert.Equal(to, chooser.Chosen!.Object.Name);
    }

    [Fact]
    public void The_mark_of_a_chosen_button_does_not_cover_its_number_of_news()
    {
        var buttons = new List<Button>();
        foreach (string count in (string[])["10", "4"])
        {
            var node = Node(_canvas, Frame.At(Frame.Middle, 0, 100 * buttons.Count, 200, 80));
            var badge = Node(node, Frame.Fill());
            badge.Add(new Label { Text = count });
            // Front names the part of a button that is to be drawn above the mark.
            buttons.Add(node.Add(new Button { Clicked = () => { }, Front = badge }));
        }
        var mark = Node(Canvas.Create("marks", 1).Object, Frame.Fill());
        Chooser chooser = new(mark.Add(new Label { Text = "mark" }));
        Step(Key.Down);
        string first = chooser.Chosen == buttons[0] ? "10" : "4",
            second = first == "10" ? "4" : "10";
        // Read gives the texts in the order of painting. The number of the chosen button comes
        // after the mark, the other one before it.
        Assert.Equal([second, "mark", first], Screen.Current.Read());
        // The button with 4 stands above the one with 10, so the key depends on where the mark is.
        // After the move the first number must have gone back below the mark.
        Step(first == "10" ? Key.Up : Key.Down);
        Assert.Equal([first, "mark", second], Screen.Current.Read());

        void Step(Key key)
        {
            Input.Current.Press(key);
            _world.Tick();
            chooser.Step(_canvas, isQuestion: false);
            Input.Current.Release(key);
            // A second tick follows the chooser's step, so that its change of order is carried out
            // before the texts are read.
            _world.Tick();
        }
    }

    [Fact]
    public void Enter_never_presses_a_button_that_was_sold_hidden_or_covered_meanwhile()
    {
        List<string> pressed = [];
        var sold = Add("drum", 200);
        Add("flute", 100);
        var hidden = Add("hidden", -300);
        // The handler is added behind the one that notes the name, so the press is recorded before
        // the button is gone.
        sold.Clicked += sold.Object.Destroy;
        // The cover is created after the button at the same place and lies over it.
        var cover = Node(_canvas, Frame.At(Frame.Middle, 0, -300, 400, 200));
        cover.Add(new Shade());
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));

        for (int i = 0; i < 40; i++)
            Press(Key.F1);
        Press(Key.Up);
        // The first Enter sells the drum. The two that follow at once find no mark, so the flute
        // is not pressed by a hurried hand.
        Press(Key.Enter);
        Press(Key.Enter);
        Press(Key.Enter);
        Assert.Equal(["drum"], pressed);
        Assert.Null(chooser.Chosen);
        Press(Key.Down);
        Assert.Equal("flute", chooser.Chosen!.Object.Name);
        // The only button further down is covered, so the mark stays where it is until the cover
        // is gone.
        Press(Key.Down);
        Assert.Equal("flute", chooser.Chosen!.Object.Name);
        cover.Destroy();
        Press(Key.Down);
        Assert.Same(hidden, chooser.Chosen);
        // A control that has gone for good leaves its mark to another, which no key has pressed by accident.
        hidden.IsInteractable = false;
        // While Enter is hammered, no other button gets the mark. It passes to the flute only
        // after keys that press nothing.
        for (int i = 0; i < 40; i++)
            Press(Key.Enter);
        Assert.Null(chooser.Chosen);
        for (int i = 0; i < 40; i++)
            Press(Key.F1);
        Assert.Equal("flute", chooser.Chosen!.Object.Name);
        Assert.Equal(["drum"], pressed);

        Button Add(string name, float y)
        {
            var node = Node(_canvas, Frame.At(Frame.Middle, 0, y, name == "drum" ? 200 : 100, 80));
            node.Name = name;
            node.Add(new Shade());
            return node.Add(new Button { Clicked = () => pressed.Add(name) });
        }
        void Press(Key key) => Walk(chooser, key);
    }

    [Fact]
    public void A_page_that_is_returned_to_by_keys_marks_the_same_button_as_before()
    {
        var page = Node(_canvas, Frame.Fill());
        Add(200, 300);
        var small = Add(-200, 100);
        var other = Node(_canvas, Frame.Fill());
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        Press(Key.Down);
        Press(Key.Down);
        Assert.Same(small, chooser.Chosen);
        Step(other);
        // The remembered button is locked when the player comes back. The chooser waits for it
        // with no mark, rather than taking the other button, and marks it as soon as it opens.
        var late = small.Object.Add(new Group { IsInteractable = false });
        for (int i = 0; i < 40; i++)
            Step(page);
        Assert.Null(chooser.Chosen);
        late.IsInteractable = true;
        Step(page);
        Assert.Same(small, chooser.Chosen);

        // After a nudge of the mouse, too, the next page has no mark.
        Input.Current.Point(new(3, 3));
        Step(page);
        Assert.Null(chooser.Chosen);
        Press(Key.Down);
        Assert.Same(small, chooser.Chosen);

        // The key leads from a price back to the ware that it belongs to.
        var price = Node(small.Object, Frame.At(Frame.Right, 0, 0, 30, 30));
        price.Add(new Shade());
        price.Add(new Button { Clicked = () => { } });
        Press(Key.Right);
        Assert.Same(price, chooser.Chosen?.Object);
        Input.Current.Point(new(5, 5));
        Step(page);
        Press(Key.Down);
        Assert.Same(price, chooser.Chosen?.Object);
        Step(other);
        Step(page);
        Assert.Same(small, chooser.Chosen);
        // A button that does nothing gets no mark, also when it had one before.
        Press(Key.Right);
        var look = small.Clicked;
        // Without an action the small button cannot be marked, so on the return the mark stays on
        // the price. The action is kept and put back, as the rest of the test needs it.
        small.Clicked = null;
        Step(other);
        Step(page);
        Assert.Same(price, chooser.Chosen?.Object);
        small.Clicked = look;
        Press(Key.Left);
        price.Destroy();

        // A player who has left a page begins anew on the next visit.
        foreach (var leave in (Action[])[() => Press(Key.Escape), () => Press(Key.P), () => small.IsWayOut = true])
        {
            leave();
            Step(other);
            Step(page);
            Assert.NotSame(small, chooser.Chosen);
            Assert.NotNull(chooser.Chosen);
            Press(Key.Down);
            Assert.Same(small, chooser.Chosen);
        }

        // The next scene has a chooser of its own.
        chooser = new(Node(Canvas.Create("next marks", 1).Object, Frame.Fill()).Add(new Shade()));
        Step(page);
        Assert.NotNull(chooser.Chosen);

        Button Add(float y, float width)
        {
            var node = Node(page, Frame.At(Frame.Middle, 0, y, width, 80));
            node.Add(new Shade());
            return node.Add(new Button { Clicked = () => { } });
        }
        // Steps with either page, which lets a test leave the page and come back.
        void Step(SceneObject on)
        {
            _world.Tick();
            chooser.Step(on, isQuestion: false);
        }
        void Press(Key key)
        {
            Input.Current.Press(key);
            Step(page);
            Input.Current.Release(key);
            Step(page);
        }
    }

    [Fact]
    public void Arrow_keys_scroll_to_the_end_of_a_text_before_they_mark_the_next_button()
    {
        var text = List(10, out var rows);
        // With the buttons gone from its rows, the list is a text with nothing to mark.
        foreach (var row in rows)
            row.Object.Get<Button>()!.Destroy();
        foreach (int y in (int[])[-300, 300])
        {
            var button = Node(_canvas, Frame.At(Frame.Middle, 0, y, 100, 80));
            button.Add(new Shade());
            button.Add(new Button { Clicked = () => _clicks++ });
        }
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        // The first key only brings the mark to the lower button and leaves the text at its
        // beginning.
        Press(Key.Down);
        var below = chooser.Chosen;
        Assert.Equal(1, text.Share.Y);
        int presses = 0;
        // The text is already at its top, so a single Up leads past it to the upper button.
        for (; chooser.Chosen == below; presses++)
            Press(Key.Up);
        Assert.Equal((1, 1), (presses, text.Share.Y));
        // On the way down the 990 - 300 = 690 hidden units are scrolled first. Four to eight
        // presses, the last of which moves the mark, show that each scrolls a good part of the
        // view.
        for (presses = 0; chooser.Chosen != below; presses++)
            Press(Key.Down);
        Assert.Equal(0, text.Share.Y);
        Assert.InRange(presses, 4, 8);
        // A page of about 300 units is 0.43 of the 690 that can be scrolled.
        Press(Key.PageUp);
        Assert.InRange(text.Share.Y, 0.3f, 0.5f);

        void Press(Key key)
        {
            Input.Current.Press(key);
            _world.Tick();
            chooser.Step(_canvas, isQuestion: false);
            Input.Current.Release(key);
            Wait(60);
            // The wait lets the text stop gliding; the chooser then takes another step with the
            // list at rest.
            chooser.Step(_canvas, isQuestion: false);
        }
    }

    [Fact]
    public void Arrow_keys_go_through_a_list_row_by_row_before_they_leave_it()
    {
        List(6, out var rows);
        // The view ends at 150 above and below, and these buttons begin at 155, close to its
        // edges.
        foreach (int y in (int[])[-175, 175])
        {
            // The button is nearer to the last row in sight than the next row.
            var button = Node(_canvas, Frame.At(Frame.Middle, 0, y, 300, 40));
            button.Add(new Shade());
            button.Add(new Button { Clicked = () => { } });
        }
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        Walk(chooser, Key.Enter);
        chooser.Lead(rows[0].Object.Get<Button>()!);
        // Down visits rows 1 to 5, then Up rows 4 to 0. The wait before each key lets the list
        // finish scrolling to the marked row.
        foreach (var (key, way) in ((Key, IEnumerable<Area>)[])[(Key.Down, rows.Skip(1)), (Key.Up, rows.SkipLast(1).Reverse())])
        foreach (var row in way)
        {
            Wait(60);
            Walk(chooser, key);
            Assert.Same(row.Object, chooser.Chosen!.Object);
        }
        Wait(60);
        Walk(chooser, Key.Up);
        Assert.DoesNotContain(chooser.Chosen!.Object.Area, rows);
    }

    /// <summary>Pages draw parts of themselves anew at any time.</summary>
    [Fact]
    public void A_button_that_begins_locked_never_looks_open()
    {
        var face = _canvas.Add(new Shade());
        // The button is added and locked in the same call, in the middle of a tick. The loop stops
        // after that very tick, so the face must have its locked colour without another one.
        face.Delay(0.1f, () => _canvas.Add(new Button { Face = face }).IsInteractable = false);
        while (_canvas.Get<Button>() is null)
            _world.Tick();
        Assert.Equal(_canvas.Get<Button>()!.DisabledTint, face.Tint);
    }

    /// <summary>
    /// The other button, at 60, is nearer to the gift than the main one at -200, so marking by
    /// distance would fail here. The second case adds an Enter after the gift is locked, and the
    /// count of 1 shows that it presses nothing.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Keys_mark_the_main_button_again_when_the_last_thing_of_a_list_was_taken(int hurriedPresses)
    {
        List(1, out var rows);
        var gift = rows[0].Object.Get<Button>()!;
        gift.Clicked += () => gift.IsInteractable = false;
        Button[] above = [.. new[] { -200, 60 }.Select(x => Node(_canvas, Frame.At(Frame.Middle, x, 190, 60, 40)).Add(new Button()))];
        foreach (var button in above)
        {
            button.Object.Add(new Shade());
            button.Clicked = () => _clicks += 10;
        }
        Chooser chooser = new(Node(Canvas.Create("marks", 1).Object, Frame.Fill()).Add(new Shade()));
        Press(Key.Up);
        chooser.Lead(gift);
        Press(Key.Enter);
        for (int i = 0; i < hurriedPresses; i++)
            Press(Key.Enter);
        Press(Key.F1);
        Assert.Equal((1, above[0]), (_clicks, chooser.Chosen));

        void Press(Key key)
        {
            // The key is down for one tick, and the 70 ticks make the mark old enough for the next
            // key.
            Input.Current.Press(key);
            for (int i = 0; i < 70; i++)
            {
                _world.Tick();
                chooser.Step(_canvas, isQuestion: false, main: above[0]);
                Input.Current.Release(key);
            }
        }
    }

    /// <summary>Presses the keys one after the other, as a player without a mouse does.</summary>
    void Walk(Chooser chooser, params Key[] keys)
    {
        foreach (var key in keys)
        {
            Input.Current.Press(key);
            _world.Tick();
            chooser.Step(_canvas, isQuestion: false);
            Input.Current.Release(key);
            _world.Tick();
            chooser.Step(_canvas, isQuestion: false);
        }
    }
}
