namespace Engine;

/// <summary>
/// Lets the arrow keys and a game controller walk from control to control of a page, and press the one that is marked. Whoever
/// uses keys always sees a mark; the mouse or a finger takes it away. Whoever knows which page is foremost calls <see cref="Step"/>
/// in each tick.
/// </summary>
public sealed class Chooser
{
    /// <summary>Units between a control and the mark around it.</summary>
    internal const float Margin = 9;

    const float StickReach = 0.6f,
        SliderStep = 0.1f,
        BreathSeconds = 1.1f;

    /// <summary>Ticks for which Enter presses nothing: on a new page or once a mark has gone, and when one has come by itself.</summary>
    const int TicksToSettle = 30,
        TicksToSee = 15;

    /// <summary>Ticks after which a mark that has gone is put elsewhere, and in which controls of a new page may still come.</summary>
    const int TicksToMiss = 60,
        TicksToArrive = 120;

    /// <summary>How much of what it shows a list moves on by an arrow and by a key for whole pages.</summary>
    const float ArrowShare = 0.4f,
        PageShare = 0.9f,
        EndShare = 10_000;

    static readonly (Key Key, Key Cross, Vector2 Way)[] _ways =
    [
        (Key.Left, Key.CrossLeft, -Vector2.UnitX),
        (Key.Right, Key.CrossRight, Vector2.UnitX),
        (Key.Up, Key.CrossUp, Vector2.UnitY),
        (Key.Down, Key.CrossDown, -Vector2.UnitY),
    ];

    enum State
    {
        /// <summary>Its player has not used keys on this page yet, or the mouse since.</summary>
        Unmarked,
        Marked,

        /// <summary>What was marked has gone, as when it was sold, or does not answer for a moment.</summary>
        Lost,
    }

    readonly Widget _mark;

    /// <summary>Where each page was left.</summary>
    readonly Dictionary<SceneObject, Control> _left = [];
    SceneObject? _page;
    Control? _chosen;

    /// <summary>Holds what the marked control shows over the mark.</summary>
    Canvas? _front;
    Box _place;
    Vector2 _mouse,
        _window,
        _stick;
    int _steered;

    /// <summary>Ticks until Enter presses what is marked: first its player has to see it.</summary>
    int _unsettled;

    /// <summary>Ticks for which the page has had no mark, or for which there has been no page.</summary>
    int _missing;

    /// <summary>The keys were for the game until now: whoever still hammers on them has not seen the page.</summary>
    bool _isHasty;

    /// <summary>The last key was one that leads out of pages.</summary>
    bool _goesBack;

    public Chooser(Widget mark)
    {
        (_mark, _mouse) = (mark, Input.Pointer);
        (mark.CatchesTouches, mark.Object.Active) = (false, false);
    }

    /// <summary>Its player marked another control, or moved a slider. What a page marks by itself as it opens is no such move.</summary>
    public event Action? Moved;

    /// <summary>Null while nothing is marked: its player has the mouse, or what was marked has gone, as when it was sold.</summary>
    public Control? Chosen => _chosen.Live() is { CanAnswer: true } chosen ? chosen : null;

    State Now =>
        _chosen is null ? State.Unmarked
        : Chosen is null ? State.Lost
        : State.Marked;

    bool IsSettled => _unsettled < 0;

    /// <param name="page">The foremost one; null while the keys are for the game.</param>
    /// <param name="isQuestion">It begins anew each time, and only where it has a single control, Enter presses that at once.</param>
    /// <param name="main">What is marked first, and pressed at once by a player who had the mouse; the largest button is only marked if null.</param>
    /// <param name="proceed">Called by Enter while the page has nothing to mark.</param>
    public void Step(SceneObject? page, bool isQuestion, Control? main = null, Action? proceed = null)
    {
        // In a run the mouse may lean a runner who is steered by keys. A window that changes its size moves below the mouse.
        var window = Screen.Current.Window;
        if (Input.Touches.Count > 0 || page is not null && Input.Pointer != _mouse && window == _window)
        {
            // After a nudge of the mouse the keys go on from the control that was marked.
            Leave(isDone: Input.Touches.Count > 0);
            (_chosen, Input.Current.WalksByKeys) = (null, false);
        }
        else if (Input.IsAnyPressed || Input.Stick.Length() > StickReach)
            Input.Current.WalksByKeys = true;
        (_mouse, _window) = (Input.Pointer, window);
        _unsettled--;
        _goesBack = Input.IsBackPressed || Input.IsPausePressed || _goesBack && !Input.IsAnyPressed;
        if (page != _page)
            Enter(page);
        _isHasty &= !IsSettled;
        if (page is not null && !Screen.Current.Pointers.IsTyping)
            Read(page, isQuestion, main, proceed);
        _missing = Chosen is null ? _missing + 1 : 0;
        // The mark has only just gone: it still shows.
        if (Chosen is null && _mark.Object.Active)
            _unsettled = TicksToSettle;
        Show();
    }

    void Enter(SceneObject? page)
    {
        // After a purchase the mark comes back to the ware, not to its price: a player who hurries through the dialogs would buy it again.
        if (_chosen.Live()?.Object.Parent?.Above<Button>() is { Clicked: not null } ware)
            _chosen = ware;
        // A page that goes no longer answers, but comes back.
        Leave(isDone: _goesBack);
        // Between two pages there may be none for a moment.
        _isHasty |= _page is null && _missing > TicksToArrive && !_goesBack;
        _page = page;
        _chosen = null;
        (_unsettled, _missing) = (TicksToSettle, 0);
        _goesBack = false;
        // A stick that is still held from leaning the runner chooses nothing.
        (_stick, _steered) = (Input.Stick, int.MinValue);
        foreach (var gone in _left.Keys.Where(static page => page.IsDestroyed).ToList())
            _left.Remove(gone);
    }

    /// <param name="isDone">The player is done with the page, and its marks begin anew: none waits on a price that was only looked at.</param>
    void Leave(bool isDone)
    {
        if (_page is null)
            return;
        var left = _chosen.Live();
        if (isDone || left is { IsWayOut: true })
            _left.Remove(_page);
        else if (left is not null)
            _left[_page] = left;
    }

    void Read(SceneObject page, bool isQuestion, Control? main, Action? proceed)
    {
        var way = Way();
        if (_isHasty)
        {
            // A late jump leads to no price. Unlike Enter, arrows do not begin the wait anew: whoever taps them would never get anywhere.
            way = default;
            if (Input.IsEnterPressed)
                _unsettled = TicksToSettle;
        }
        // What a question goes on with takes the place of what is done.
        if (Now == State.Lost && isQuestion && main.Live() is { } next && Neighbours.CanBeChosen(next))
            _chosen = null;
        switch (Now)
        {
            case State.Marked:
                GoOn(page, Chosen!, way);
                break;
            case State.Lost:
                Recover(page, isQuestion, main, way);
                break;
            default:
                Begin(page, isQuestion, main, proceed, way);
                break;
        }
    }

    /// <summary>Leads on from the marked control, or presses it.</summary>
    void GoOn(SceneObject page, Control chosen, Vector2 way)
    {
        if (way != default)
            Walk(page, chosen, way);
        else if (!Input.IsEnterPressed || !IsSettled)
            Leaf(page);
        else if (Neighbours.CanBeChosen(chosen))
            chosen.Click();
        else
            // It was scrolled away: first its player has to see it.
            Choose(chosen);
    }

    /// <summary>Puts the mark elsewhere when a key asks for it, or when it does not come back.</summary>
    void Recover(SceneObject page, bool isQuestion, Control? main, Vector2 way)
    {
        bool isPressed = Input.IsEnterPressed;
        // A key that is pressed again and again was not meant for the control to which the mark has moved by itself.
        if (way != default || isPressed && IsSettled)
            Choose(
                (way != default && _chosen.Live() is { } gone ? Neighbours.Next(page, gone, way) : null) ?? Heir(page, isQuestion, main)
            );
        else if (_missing > TicksToMiss)
            Replace(page, isQuestion, main);
        if (isPressed)
            (_unsettled, _missing) = (TicksToSettle, 0);
    }

    /// <summary>Marks the first control for a player who uses keys, or does what a page without any does.</summary>
    void Begin(SceneObject page, bool isQuestion, Control? main, Action? proceed, Vector2 way)
    {
        bool isPressed = Input.IsEnterPressed;
        // The key that leads back shows the mark on the page below.
        if (Input.Current.WalksByKeys && !Input.IsBackPressed)
            Choose(First(page, isQuestion, main), isMove: way != default);
        if (Chosen is null)
        {
            Leaf(page);
            if (isPressed && IsSettled)
                proceed?.Invoke();
        }
        else if (isPressed && IsSettled && (isQuestion ? Neighbours.IsAlone(page) : Chosen == main && !Chosen.IsWayOut))
            Chosen.Click();
        else if (way == default)
            // Enter presses nothing that has only just been marked.
            _unsettled = Math.Max(_unsettled, isPressed ? TicksToSettle : TicksToSee);
    }

    /// <summary>Nobody has to look for a mark that does not come back: in a list the next row has it, elsewhere what the page is there for.</summary>
    void Replace(SceneObject page, bool isQuestion, Control? main)
    {
        if ((WasListed(page) ? Heir(page, isQuestion, main) : First(page, isQuestion, main)) is not { } next)
            return;
        Choose(next, isMove: false);
        _unsettled = TicksToSee;
    }

    Vector2 Way()
    {
        var before = _stick;
        _stick = Input.Stick;
        _steered++;
        foreach (var (key, cross, way) in _ways)
        {
            bool isSteered = Vector2.Dot(_stick, way) > StickReach;
            if (isSteered && Vector2.Dot(before, way) <= StickReach)
                _steered = 0;
            if (Input.IsRepeated(key) || Input.IsRepeated(cross) || isSteered && Input.Repeats(_steered))
                return way;
        }
        return default;
    }

    void Walk(SceneObject page, Control from, Vector2 way)
    {
        if (from is Slider slider && way.X != 0)
        {
            slider.Value += way.X * SliderStep * (slider.Max - slider.Min);
            slider.Finished?.Invoke();
            Moved?.Invoke();
            return;
        }
        var next = Neighbours.Next(page, from, way);
        if (!Scroll(page, from, next, way))
            Choose(next);
    }

    /// <summary>Before the mark leaves a list, or jumps over one, what there is to read in it goes by.</summary>
    static bool Scroll(SceneObject page, Control from, Control? next, Vector2 way)
    {
        var own = from.Object.Above<ScrollView>();
        var goal = next?.Object.Above<ScrollView>();
        foreach (var list in page.AllBelow<ScrollView>())
        {
            if (list == goal || !list.CanAnswer)
                continue;
            var box = list.View.WorldBox;
            var start = from.Object.Area!.WorldBox.Middle;
            float near = Vector2.Dot(box.Middle - start, way) - Vector2.Dot(box.Max - box.Min, Vector2.Abs(way)) / 2;
            // Below a list, too, the way down can only be meant for it when nothing else lies there.
            bool isBetween = next is null || near > 0 && Vector2.Dot(next.Object.Area!.WorldBox.Middle - start, way) >= near;
            if ((list == own || isBetween) && Neighbours.IsInSight(list.Object, box.Middle) && list.Leaf(way, ArrowShare))
                return true;
        }
        return false;
    }

    /// <summary>The keys for whole pages move the list with the mark, or else the first one that has more to show.</summary>
    void Leaf(SceneObject page)
    {
        float up =
            (Input.IsRepeated(Key.PageUp) ? 1 : 0)
            - (Input.IsRepeated(Key.PageDown) ? 1 : 0)
            + (Input.IsPressed(Key.Home) ? EndShare : 0)
            - (Input.IsPressed(Key.End) ? EndShare : 0);
        if (up == 0)
            return;
        var way = new Vector2(0, MathF.Sign(up));
        if (Chosen?.Object.Above<ScrollView>()?.Leaf(way, MathF.Abs(up) * PageShare) == true)
            return;
        foreach (var list in page.AllBelow<ScrollView>())
            if (list.CanAnswer && Neighbours.IsInSight(list.Object, list.View.WorldBox.Middle) && list.Leaf(way, MathF.Abs(up) * PageShare))
                return;
    }

    /// <summary>Goes on to what comes next on a page, for a player who came here by keys.</summary>
    public void Lead(Control next)
    {
        if (Chosen is not null)
            Choose(next, isMove: false);
    }

    /// <summary>A part of the page was drawn anew over what it was: the mark goes over to what has the name of the marked control.</summary>
    public void Follow(SceneObject part)
    {
        if (Chosen is { } chosen && chosen.Object.IsBelow(part))
            _chosen = part.AllBelow<Control>().FindLast(control => control.Object.Name == chosen.Object.Name);
    }

    void Choose(Control? control, bool isMove = true)
    {
        if (control is null)
            return;
        (_chosen, _place) = (control, control.Object.Area!.WorldBox);
        if (isMove)
            Moved?.Invoke();
        if (control.Object.Above<ScrollView>() is { } list)
            list.Show(Row(control.Object, list) ?? control.Object.Area!);
    }

    /// <summary>The row of a list that something stands in, with all that there is to read about it; null when the list is too small for it.</summary>
    static Area? Row(SceneObject node, ScrollView list)
    {
        while (node.Parent is { } above && above != list.Content?.Object)
            node = above;
        return node.Area is { } row && Vector2.Min(row.Size, list.View.Size) == row.Size ? row : null;
    }

    /// <summary>Where its player was before, or the main control, once it has arrived. A question always begins anew.</summary>
    Control? First(SceneObject page, bool isQuestion, Control? main)
    {
        var left = isQuestion ? null : _left.GetValueOrDefault(page).Live();
        var first =
            IsThere(left) ? left
            : IsThere(main.Live()) ? main
            : Neighbours.Largest(page, IsThere);
        return first is { CanAnswer: true } ? first : null;
    }

    /// <summary>It can be marked, or will be in a moment.</summary>
    bool IsThere(Control? control) =>
        control is not null
        && (
            Neighbours.CanBeChosen(control) || _missing < TicksToArrive && control is { IsOn: true, IsInteractable: true, CanAnswer: false }
        );

    /// <summary>What stands next to the place of a mark that has gone. Beside a list in which nothing is left to press, the page begins anew.</summary>
    Control? Heir(SceneObject page, bool isQuestion, Control? main)
    {
        var nearest = Neighbours.Nearest(page, _place.Middle);
        return nearest?.Object.Above<ScrollView>() is null && WasListed(page) ? First(page, isQuestion, main) : nearest;
    }

    bool WasListed(SceneObject page) => page.AllBelow<ScrollView>().Exists(list => list.View.WorldBox.Holds(_place.Middle));

    void Show()
    {
        _mark.Object.Active = Chosen is not null;
        Raise(Chosen?.Front.Live());
        if (Chosen?.Object.Area is not { } area)
            return;
        var box = _place = area.WorldBox;
        float breath = MathF.Sin((float)(Time.RealNow / BreathSeconds % 1) * MathF.Tau);
        _mark.Object.Position = new(box.Middle, 0);
        _mark.Object.Area!.Size = box.Size + new Vector2(2 * (Margin + 2 * breath));
    }

    /// <summary>The mark lies on the page. A number of news or a knob goes on above it.</summary>
    void Raise(SceneObject? front)
    {
        if (_front.Live()?.Object == front)
            return;
        _front.Live()?.Destroy();
        _front = front?.Add(new Canvas { Order = _mark.Object.Above<Canvas>()?.Order ?? 0 });
    }
}
