namespace Engine;

/// <summary>
/// Lets the arrow keys and a game controller walk from control to control of a page, and press the one that is marked. The
/// mouse or a finger takes the mark away. Whoever knows which page is foremost calls <see cref="Step"/> in each tick.
/// </summary>
public sealed class Chooser
{
    /// <summary>Units between a control and the mark around it.</summary>
    const float Margin = 9;

    /// <summary>What a unit aside costs against a unit ahead, and how steeply aside a neighbour may lie.</summary>
    const float Aside = 2.2f,
        Steepest = 2.5f;
    const float StickReach = 0.6f,
        SliderStep = 0.1f,
        BreathSeconds = 1.1f;
    const int TicksToSettle = 30,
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

    readonly Widget _mark;

    /// <summary>Where each page was left.</summary>
    readonly Dictionary<SceneObject, Control> _left = [];
    SceneObject? _page;
    Control? _chosen;

    /// <summary>Holds what the marked control shows over the mark.</summary>
    Canvas? _front;
    Box _place;
    Vector2 _mouse,
        _stick;
    int _ticks;
    bool _walks;

    public Chooser(Widget mark) => (_mark = mark).CatchesTouches = false;

    /// <summary>Another control is marked, or a slider moved.</summary>
    public event Action? Moved;

    /// <summary>Null while nothing is marked: nothing was yet, or what was has gone, as when it was sold.</summary>
    public Control? Chosen => _chosen.Live() is { CanAnswer: true } chosen ? chosen : null;

    /// <summary>Keys belong to the mark in this tick, not to the page.</summary>
    public bool TakesKeys { get; private set; }

    /// <summary>The page has been there for a moment: what is pressed now is not meant for what was there before.</summary>
    public bool IsSettled => _ticks > TicksToSettle;

    /// <summary>The key that presses what is marked, or answers for the page, goes down.</summary>
    public bool IsConfirmed => IsSettled && (Input.IsPressed(Key.Enter) || Input.IsPressed(Key.Space) || Input.IsPressed(Key.PadDown));

    /// <param name="page">The foremost one; null while the keys are for the game.</param>
    /// <param name="answers">Enter marks its main control when nothing is marked, and presses it if there is no other.</param>
    /// <param name="goOn">Asked before that: true when the page has taken the key for itself.</param>
    public void Step(SceneObject? page, bool answers, Func<bool>? goOn = null)
    {
        TakesKeys = false;
        if (Input.Touches.Count > 0 || Input.Pointer != _mouse)
            Forget();
        _mouse = Input.Pointer;
        _ticks++;
        if (page != _page)
            Enter(page);
        if (page is not null && !Screen.Current.Pointers.IsTyping)
            Read(page, answers, goOn);
        Show();
    }

    void Forget() => (_chosen, _walks) = (null, false);

    void Enter(SceneObject? page)
    {
        // A page that goes no longer answers, but comes back.
        if (_page is not null && _chosen.Live() is { } left)
            _left[_page] = left;
        (_page, _chosen, _ticks) = (page, null, 0);
        foreach (var gone in _left.Keys.Where(static page => page.IsDestroyed).ToList())
            _left.Remove(gone);
    }

    void Read(SceneObject page, bool answers, Func<bool>? goOn)
    {
        var way = Way();
        bool isPressed = IsConfirmed,
            isAwaited = _walks && _chosen is null && !answers && IsArriving(page);
        TakesKeys = way != default || _chosen is not null || isPressed && (answers || isAwaited);
        if (Chosen is { } chosen)
        {
            if (way != default)
                Walk(page, chosen, way);
            else if (isPressed && CanBeChosen(chosen))
                chosen.Click();
            else if (isPressed)
                // It was scrolled away: first its player has to see it.
                Choose(chosen);
            else
                Leaf(page);
            return;
        }
        if (way == default && isPressed && goOn?.Invoke() == true)
            return;
        bool isNew = _chosen is null;
        if (way != default)
            _walks = true;
        // Who came here by keys goes on with them. Where the mark has gone, the next press is not meant for what stands there now.
        if (way != default || isNew && _walks && !isAwaited || isPressed && answers)
            Choose(isNew ? First(page, answers) : Nearest(page));
        else
            Leaf(page);
        if (way != default || !isPressed || !answers)
            return;
        // There is nothing to choose: the key is the answer.
        if (isNew && IsAlone(page))
            Chosen?.Click();
        else
            _ticks = 0;
    }

    Vector2 Way()
    {
        var before = _stick;
        _stick = Input.Stick;
        foreach (var (key, cross, way) in _ways)
            if (
                Input.IsRepeated(key)
                || Input.IsRepeated(cross)
                || Vector2.Dot(_stick, way) > StickReach && Vector2.Dot(before, way) <= StickReach
            )
                return way;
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
        var next = Next(page, from, way);
        if (!Scroll(page, from, next, way))
            Choose(next);
    }

    static Control? Next(SceneObject page, Control from, Vector2 way)
    {
        var box = from.Object.Area!.WorldBox;
        Control? best = null;
        float least = float.MaxValue;
        foreach (var control in page.AllBelow<Control>())
        {
            if (control == from || control.Object.Area is not { } area)
                continue;
            var other = area.WorldBox;
            var to = other.Middle - box.Middle;
            float ahead = Vector2.Dot(to, way);
            // Controls that face each other do not lie aside, however long they are.
            float aside =
                way.X == 0
                    ? MathF.Max(0, MathF.Abs(to.X) - (box.Width + other.Width) / 4)
                    : MathF.Max(0, MathF.Abs(to.Y) - (box.Height + other.Height) / 4);
            if (ahead < 1 || aside > ahead * Steepest || ahead + aside * Aside >= least || !CanBeChosen(control, from))
                continue;
            (best, least) = (control, ahead + aside * Aside);
        }
        return best;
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
            if ((list == own || isBetween) && IsInSight(list.Object, box.Middle) && list.Leaf(way, ArrowShare))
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
        TakesKeys = true;
        var way = new Vector2(0, MathF.Sign(up));
        if (Chosen?.Object.Above<ScrollView>()?.Leaf(way, MathF.Abs(up) * PageShare) == true)
            return;
        foreach (var list in page.AllBelow<ScrollView>())
            if (list.CanAnswer && IsInSight(list.Object, list.View.WorldBox.Middle) && list.Leaf(way, MathF.Abs(up) * PageShare))
                return;
    }

    /// <summary>Goes on to what comes next on a page, for a player who came here by keys.</summary>
    public void Lead(Control next)
    {
        if (Chosen is not null)
            Choose(next);
    }

    void Choose(Control? control)
    {
        if (control is null)
            return;
        (_chosen, _place) = (control, control.Object.Area!.WorldBox);
        Moved?.Invoke();
        control.Object.Above<ScrollView>()?.Show(control.Object.Area!);
    }

    /// <summary>Where its player was before, or the main control. A question always begins anew.</summary>
    Control? First(SceneObject page, bool answers) =>
        !answers && _left.GetValueOrDefault(page).Live() is { } left && CanBeChosen(left) ? left : Main(page);

    /// <summary>What its player left marked is still on its way onto the page, and answers nobody yet.</summary>
    bool IsArriving(SceneObject page) =>
        _ticks < TicksToArrive && _left.GetValueOrDefault(page).Live() is { IsOn: true, IsInteractable: true, CanAnswer: false };

    /// <summary>The largest one: that is what a page is there for. Of equal ones the first, which changes nothing in a question.</summary>
    static Control? Main(SceneObject page)
    {
        Control? main = null;
        float largest = 0;
        foreach (var control in page.AllBelow<Control>())
        {
            if (
                control is not Button
                || control.Object.Area is not { Size: var size }
                || size.X * size.Y <= largest
                || !CanBeChosen(control)
            )
                continue;
            (main, largest) = (control, size.X * size.Y);
        }
        return main;
    }

    /// <summary>What stands next to the place of a mark that has gone.</summary>
    Control? Nearest(SceneObject page) =>
        page.AllBelow<Control>()
            .Where(static control => CanBeChosen(control))
            .MinBy(control => Vector2.DistanceSquared(control.Object.Area!.WorldBox.Middle, _place.Middle));

    static bool IsAlone(SceneObject page) => page.AllBelow<Control>().Count(static control => CanBeChosen(control)) == 1;

    /// <param name="from">A list is entered where it can be seen; from within it all of it can be reached.</param>
    static bool CanBeChosen(Control control, Control? from = null)
    {
        // A button that stays as it is when it is pressed is no button to the eye.
        if (
            control is not (Button { Shrinks: true, Clicked: not null } or Toggle or Slider or TextInput)
            || !control.CanAnswer
            || control.Object.Area is not { } area
        )
            return false;
        var middle = area.WorldBox.Middle;
        return IsInSight(control.Object, middle, from?.Object.Above<ScrollView>(), out bool isScrolledAway)
            && (isScrolledAway || !Screen.Current.IsCovered(control.Object, middle));
    }

    static bool IsInSight(SceneObject node, Vector2 at) => IsInSight(node, at, null, out _) && !Screen.Current.IsCovered(node, at);

    /// <param name="within">A list that may still have to be scrolled there.</param>
    static bool IsInSight(SceneObject node, Vector2 at, ScrollView? within, out bool isScrolledAway)
    {
        isScrolledAway = false;
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Get<Mask>() is not { } mask || mask.Cut(Box.Everywhere).Holds(at))
                continue;
            if (within is null || above.Get<ScrollView>() != within)
                return false;
            isScrolledAway = true;
        }
        return true;
    }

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
