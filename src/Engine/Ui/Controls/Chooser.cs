namespace Engine;

/// <summary>
/// Lets the arrow keys and a game controller walk from control to control of a page, and press the one that is marked. The
/// mouse or a finger takes the mark away. Whoever knows which page is foremost calls <see cref="Step"/> in each tick.
/// </summary>
public sealed class Chooser(Widget mark)
{
    /// <summary>Units between a control and the mark around it.</summary>
    const float Margin = 9;

    /// <summary>What a unit aside costs against a unit ahead, and how steeply aside a neighbour may lie.</summary>
    const float Aside = 2.2f,
        Steepest = 2.5f;
    const float StickReach = 0.6f,
        SliderStep = 0.1f,
        BreathSeconds = 1.1f;
    const int TicksToSettle = 30;

    static readonly (Key Key, Key Cross, Vector2 Way)[] _ways =
    [
        (Key.Left, Key.CrossLeft, -Vector2.UnitX),
        (Key.Right, Key.CrossRight, Vector2.UnitX),
        (Key.Up, Key.CrossUp, Vector2.UnitY),
        (Key.Down, Key.CrossDown, -Vector2.UnitY),
    ];

    SceneObject? _page;
    Control? _chosen;
    Vector2 _mouse,
        _stick;
    int _ticks;
    bool _walks;

    /// <summary>Another control is marked, or a slider moved.</summary>
    public event Action? Moved;

    /// <summary>Null while nothing is marked.</summary>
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
            (_page, _chosen, _ticks) = (page, null, 0);
        if (page is not null && !Screen.Current.Pointers.IsTyping)
            Read(page, answers, goOn);
        Show();
    }

    void Forget() => (_chosen, _walks) = (null, false);

    void Read(SceneObject page, bool answers, Func<bool>? goOn)
    {
        var way = Way();
        bool isPressed = IsConfirmed;
        // Who came here by keys goes on with them.
        bool begins = Chosen is null && (_walks || way != default || isPressed && answers);
        TakesKeys = way != default || Chosen is not null || isPressed && answers;
        if (way != default)
            _walks = true;
        else if (isPressed && Chosen is null && goOn?.Invoke() == true)
            return;
        if (begins)
        {
            Choose(Main(page));
            // There is nothing to choose: the key is the answer.
            if (way == default && isPressed && IsAlone(page))
                Chosen?.Click();
        }
        else if (Chosen is { } chosen && way != default)
            Walk(page, chosen, way);
        else if (isPressed)
            Chosen?.Click();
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
        var box = from.Object.Area!.WorldBox;
        Control? best = null;
        float least = float.MaxValue;
        foreach (var control in page.AllBelow<Control>())
        {
            if (control == from || !CanBeChosen(control, from))
                continue;
            var other = control.Object.Area!.WorldBox;
            var to = other.Middle - box.Middle;
            float ahead = Vector2.Dot(to, way);
            // Controls that face each other do not lie aside, however long they are.
            float aside =
                way.X == 0
                    ? MathF.Max(0, MathF.Abs(to.X) - (box.Width + other.Width) / 4)
                    : MathF.Max(0, MathF.Abs(to.Y) - (box.Height + other.Height) / 4);
            if (ahead < 1 || aside > ahead * Steepest || ahead + aside * Aside >= least)
                continue;
            (best, least) = (control, ahead + aside * Aside);
        }
        Choose(best);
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
        _chosen = control;
        Moved?.Invoke();
        control.Object.Above<ScrollView>()?.Show(control.Object.Area!);
    }

    /// <summary>The largest one: that is what a page is there for. Of equal ones the first, which changes nothing in a question.</summary>
    static Control? Main(SceneObject page)
    {
        Control? main = null;
        float largest = 0;
        foreach (var control in page.AllBelow<Control>())
        {
            if (control is not Button || !CanBeChosen(control) || control.Object.Area!.Size is var size && size.X * size.Y <= largest)
                continue;
            (main, largest) = (control, size.X * size.Y);
        }
        return main;
    }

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
        for (var node = control.Object; node is not null; node = node.Parent)
            if (
                node.Get<Mask>() is not null
                && !(node.Get<ScrollView>() is { } list && from?.Object.Above<ScrollView>() == list)
                && !node.Area!.Holds(area.WorldBox.Middle)
            )
                return false;
        return true;
    }

    void Show()
    {
        mark.Object.Active = Chosen is not null;
        if (Chosen?.Object.Area is not { } area)
            return;
        var box = area.WorldBox;
        float breath = MathF.Sin((float)(Time.RealNow / BreathSeconds % 1) * MathF.Tau);
        mark.Object.Position = new(box.Middle, 0);
        mark.Object.Area!.Size = box.Size + new Vector2(2 * (Margin + 2 * breath));
    }
}
