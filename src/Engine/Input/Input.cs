namespace Engine;

/// <summary>
/// What the player's hands do, tick by tick. The program (or a test) reports events as they come; a key or finger that
/// changes twice within a tick changes in two ticks, so that no tap is lost at a low frame rate.
/// </summary>
public sealed class Input
{
    /// <summary>Dots per inch that swipes are measured against: a desktop's swipe is some 20 pixels long.</summary>
    public const float Dpi = 1280;

    /// <summary>Sideways pull, in g, at which steering is full.</summary>
    const float FullTilt = 0.224f;

    /// <summary>Share of the remaining way that the tilt goes in a tick.</summary>
    const float TiltGlide = 0.25f;
    const int TicksToRepeat = 30,
        TicksBetweenRepeats = 3;
    const float StickRest = 0.2f;

    static readonly PerGame<Input> _current = new(() => new());

    enum Kind
    {
        Press,
        Release,
        Began,
        Moved,
        Ended,
        Cancelled,
    }

    readonly record struct Event(Kind Kind, int Id, Vector2 Position);

    readonly Queue<Event> _events = new();
    readonly List<Touch> _touches = [];
    readonly long[] _pressed = new long[Enum.GetValues<Key>().Length],
        _released = new long[Enum.GetValues<Key>().Length];
    string _typing = "",
        _typed = "";
    float _tilt;
    Vector2 _rolling,
        _wheel,
        _pointer,
        _stick;
    long _tick;

    Input() => World.Current.InputPhase += Step;

    public static Input Current => _current.Value;

    /// <summary>The player goes through pages by keys, not with the mouse or a finger, and goes on so in the scene that comes next.</summary>
    public bool WalksByKeys { get; set; }

    /// <summary>Fingers that are down, or were lifted in this tick.</summary>
    public static IReadOnlyList<Touch> Touches => Current._touches;

    /// <summary>Where the mouse is, its button down or not: pixels from the lower left corner.</summary>
    public static Vector2 Pointer => Current._pointer;

    /// <summary>What was typed in this tick, as the system's input method gave it.</summary>
    public static string Typed => Current._typed;

    /// <summary>Notches that the wheel turned in this tick: away from the player and to the left is positive.</summary>
    public static Vector2 Wheel => Current._wheel;

    /// <summary>The controller's left stick, each axis from -1 to 1, right and up positive.</summary>
    public static Vector2 Stick => Current._stick;

    public static bool IsHeld(Key key) => Current._pressed[(int)key] > Current._released[(int)key];

    public static bool IsPressed(Key key) => IsHeld(key) && Current._pressed[(int)key] == Current._tick;

    /// <summary>Some key went down in this tick. Those that serve the system or change others do not count.</summary>
    public static bool IsAnyPressed
    {
        get
        {
            for (var key = Key.None; (int)key < Current._pressed.Length; key++)
                if (
                    Current._pressed[(int)key] == Current._tick
                    && key is not (>= Key.F1 and <= Key.F12 or Key.Shift or Key.Control or Key.Alt)
                )
                    return true;
            return false;
        }
    }

    /// <summary>Pressed in this tick, or held so long that it counts again and again, as in typing.</summary>
    public static bool IsRepeated(Key key) => IsHeld(key) && Repeats(Current._tick - Current._pressed[(int)key]);

    /// <summary>Whether something counts again that has been held for so many ticks.</summary>
    public static bool Repeats(long held) => held == 0 || held >= TicksToRepeat && (held - TicksToRepeat) % TicksBetweenRepeats == 0;

    /// <summary>A key that presses what is marked, on the keyboard or the controller.</summary>
    public static bool IsEnterPressed => IsPressed(Key.Enter) || IsPressed(Key.Space) || IsPressed(Key.PadDown);

    /// <summary>The key that leads back out of menus, on the keyboard or the controller.</summary>
    public static bool IsBackPressed => IsPressed(Key.Escape) || IsPressed(Key.PadRight);

    /// <summary>The keys that hold a run and let it go on, as in most games; elsewhere they mean nothing.</summary>
    public static bool IsPausePressed => IsPressed(Key.P) || IsPressed(Key.Start);

    /// <summary>Pull of the earth on the device, in g. A desktop has no sensor: keys or the stick lean it.</summary>
    public static Vector3 Tilt => new(Current._tilt, 0, -MathF.Sqrt(1 - Current._tilt * Current._tilt));

    /// <summary>The keys that lean the device.</summary>
    public Key LeanLeft { get; set; } = Key.A;
    public Key LeanRight { get; set; } = Key.D;

    // Reports from the devices

    public void Press(Key key) => _events.Enqueue(new(Kind.Press, (int)key, default));

    public void Release(Key key) => _events.Enqueue(new(Kind.Release, (int)key, default));

    public void Touch(int id, Vector2 at) => _events.Enqueue(new(Kind.Began, id, at));

    public void Drag(int id, Vector2 to) => _events.Enqueue(new(Kind.Moved, id, to));

    public void Lift(int id, Vector2 at) => _events.Enqueue(new(Kind.Ended, id, at));

    public void Type(string text) => _typing += text;

    public void Roll(Vector2 notches) => _rolling += notches;

    public void Point(Vector2 at) => _pointer = at;

    public void MoveStick(Vector2 to) => _stick = to;

    /// <summary>Marks a finger as the interface's own until it is lifted.</summary>
    public void Take(int id)
    {
        for (int i = 0; i < _touches.Count; i++)
            if (_touches[i].Id == id)
                _touches[i] = _touches[i] with { IsTaken = true };
    }

    /// <summary>Ends all that is held, as when the window loses the focus: touches are cancelled, not ended.</summary>
    public void LetGo()
    {
        _events.Clear();
        for (int key = 0; key < _pressed.Length; key++)
            if (IsHeld((Key)key))
                Release((Key)key);
        foreach (var touch in _touches)
            if (touch.IsDown)
                _events.Enqueue(new(Kind.Cancelled, touch.Id, touch.Position));
        _stick = default;
    }

    void Step()
    {
        _tick++;
        (_typed, _typing) = (_typing, "");
        (_wheel, _rolling) = (_rolling, default);
        _touches.RemoveAll(static t => !t.IsDown);
        for (int i = 0; i < _touches.Count; i++)
            _touches[i] = _touches[i] with { Phase = TouchPhase.Stationary, Delta = default };
        while (_events.TryPeek(out var next) && Apply(next))
            _events.Dequeue();

        float lean = (IsHeld(LeanRight) ? 1 : 0) - (IsHeld(LeanLeft) ? 1 : 0);
        if (lean == 0 && MathF.Abs(_stick.X) > StickRest)
            lean = _stick.X;
        _tilt += (lean * FullTilt - _tilt) * TiltGlide;
    }

    /// <summary>False when the event must wait for the next tick, and all later ones with it.</summary>
    bool Apply(Event next)
    {
        if (next.Kind <= Kind.Release)
        {
            if (_tick == Math.Max(_pressed[next.Id], _released[next.Id]))
                return false;
            bool presses = next.Kind == Kind.Press;
            var ticks = presses ? _pressed : _released;
            if (IsHeld((Key)next.Id) != presses)
                ticks[next.Id] = _tick;
            return true;
        }
        int at = _touches.Count - 1;
        while (at >= 0 && _touches[at].Id != next.Id)
            at--;
        if (next.Kind == Kind.Began)
        {
            if (at >= 0)
                return _touches[at].IsDown;
            _touches.Add(new(next.Id, next.Position, TouchPhase.Began, default));
            return true;
        }
        if (at < 0)
            return true;
        var touch = _touches[at];
        if (touch.Phase != TouchPhase.Stationary && (touch.Phase, next.Kind) != (TouchPhase.Moved, Kind.Moved))
            return false;
        // Who flicks may have let go before the next picture: the finger still moves before it ends.
        bool flicks = next.Kind == Kind.Ended && next.Position != touch.Position;
        var phase = next.Kind switch
        {
            Kind.Ended when !flicks => TouchPhase.Ended,
            Kind.Cancelled => TouchPhase.Cancelled,
            _ => TouchPhase.Moved,
        };
        _touches[at] = touch with { Position = next.Position, Phase = phase, Delta = touch.Delta + next.Position - touch.Position };
        return !flicks;
    }
}
