namespace Engine;

/// <summary>A finger, or the mouse, that the interface answers to. Places are in units.</summary>
public sealed class Pointer
{
    public int Id { get; internal set; }
    public Vector2 Start { get; internal set; }
    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last tick.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The widget that it went down on.</summary>
    public Widget? Touched { get; internal set; }

    internal Control? Pressed,
        Dragged;
}

/// <summary>Leads fingers to the widgets under them.</summary>
public sealed class Pointers(Screen screen)
{
    /// <summary>Units that a finger may slide and still click.</summary>
    const float Slack = 14;

    /// <summary>In which a second press at the same place belongs to the first, which may have closed what stood there.</summary>
    const float SecondsOfDoubleClick = 0.35f;

    readonly List<Pointer> _down = [];
    readonly List<Control> _hovered = [],
        _leaving = [];
    Vector2 _mouse;
    Control? _selected;
    (object? Deed, Vector2 At, double Until) _clicked;

    /// <summary>Raised for every accepted click of a button, once it has been answered: many an answer ends all sounds.</summary>
    public event Action? Clicked;

    /// <summary>The control that keys go to; it hears when it loses them.</summary>
    public Control? Selected
    {
        get => _selected.Live();
        set
        {
            var old = _selected.Live();
            if (ReferenceEquals(old, value))
                return;
            _selected = value;
            old?.Deselected();
        }
    }

    /// <summary>Keys write a text now: nothing else should answer to them.</summary>
    public bool IsTyping => Selected is TextInput;

    /// <summary>Something was clicked in this tick. It may be on its way out: nothing else is clicked before the next one, whatever other fingers do.</summary>
    public bool HasClicked { get; private set; }

    /// <summary>A finger that went down on something or below it is still there.</summary>
    public bool IsHeld(SceneObject node)
    {
        foreach (var pointer in _down)
            for (var touched = pointer.Touched.Live()?.Object; touched is not null; touched = touched.Parent)
                if (touched == node)
                    return true;
        return false;
    }

    internal void Announce() => Clicked?.Invoke();

    internal void Step()
    {
        HasClicked = false;
        var touches = Input.Touches;
        for (int i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            var at = screen.ToUnits(touch.Position);
            if (touch.Phase == TouchPhase.Began)
            {
                if (screen.At(at) is { } widget)
                    Begin(touch.Id, widget, at);
                else
                    Selected = null;
            }
            else if (_down.Find(p => p.Id == touch.Id) is { } pointer)
            {
                (pointer.Delta, pointer.Position) = (at - pointer.Position, at);
                if (touch.Phase is TouchPhase.Moved or TouchPhase.Ended)
                    Move(pointer);
                if (!touch.IsDown)
                    End(pointer, isLifted: touch.Phase == TouchPhase.Ended);
            }
        }
        if (_mouse != Input.Pointer)
            Hover(_mouse = Input.Pointer);
        if (Input.Wheel != default && screen.At(screen.ToUnits(Input.Pointer)) is { } under)
            Roll(under, Input.Wheel);
    }

    /// <summary>Tells controls that the mouse comes or goes.</summary>
    void Hover(Vector2 mouse)
    {
        _leaving.AddRange(_hovered);
        _hovered.Clear();
        for (var node = screen.At(screen.ToUnits(mouse))?.Object; node is not null; node = node.Parent)
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Control { IsOn: true } control)
                _hovered.Add(control);
        foreach (var control in _leaving)
            if (control.IsAlive() && !_hovered.Contains(control))
                control.Left();
        for (int i = 0; i < _hovered.Count; i++)
            if (!_leaving.Contains(_hovered[i]))
                _hovered[i].Entered();
        _leaving.Clear();
    }

    void Begin(int id, Widget widget, Vector2 at)
    {
        Input.Current.Take(id);
        var pointer = new Pointer
        {
            Id = id,
            Start = at,
            Position = at,
            Touched = widget,
        };
        _down.Add(pointer);
        var control = Above(widget, static c => c.TakesPress);
        Selected = control;
        if (control is not { CanAnswer: true } || IsStray(control, at))
            return;
        pointer.Pressed = control;
        control.Pressed(pointer);
    }

    bool IsStray(Control control, Vector2 at) =>
        Time.RealNow < _clicked.Until && Vector2.Distance(at, _clicked.At) < Slack && !DeedOf(control).Equals(_clicked.Deed);

    /// <summary>Two buttons that do the same may take turns at a place.</summary>
    static object DeedOf(Control control) => control is Button { Clicked: { } clicked } ? clicked : control;

    void Move(Pointer pointer)
    {
        if (pointer.Dragged.Live() is { } dragged)
        {
            dragged.Dragged(pointer);
            return;
        }
        var way = pointer.Position - pointer.Start;
        if (way.Length() < Slack || pointer.Touched.Live() is not { } touched)
            return;
        if (Above(touched, c => c.TakesDrag(way) && c.CanAnswer) is not { } control)
            return;
        LetGo(pointer);
        pointer.Dragged = control;
        control.DragBegan(pointer);
    }

    void End(Pointer pointer, bool isLifted)
    {
        _down.Remove(pointer);
        pointer.Dragged.Live()?.DragEnded(pointer);
        var control = pointer.Pressed.Live();
        LetGo(pointer);
        if (!isLifted || HasClicked || control is not { CanAnswer: true })
            return;
        // A press that ends beside the button is taken back.
        if (screen.At(pointer.Position) is not { } widget || !ReferenceEquals(Above(widget, static c => c.TakesPress), control))
            return;
        HasClicked = true;
        _clicked = (DeedOf(control), pointer.Position, Time.RealNow + SecondsOfDoubleClick);
        control.Click();
    }

    static void LetGo(Pointer pointer)
    {
        pointer.Pressed.Live()?.Released(pointer);
        pointer.Pressed = null;
    }

    static void Roll(Widget widget, Vector2 notches)
    {
        for (var node = widget.Object; node is not null; node = node.Parent)
            if (node.Get<IRolled>() is { } rolled && rolled.Roll(notches))
                return;
    }

    static Control? Above(Widget widget, Predicate<Control> asked)
    {
        for (var node = widget.Object; node is not null; node = node.Parent)
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Control { IsOn: true } control && asked(control))
                return control;
        return null;
    }
}

/// <summary>Answers to the mouse wheel.</summary>
interface IRolled
{
    /// <summary>False leaves the turn to a control above.</summary>
    bool Roll(Vector2 notches);
}
