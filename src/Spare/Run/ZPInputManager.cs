namespace Zephyrine;

/// <summary>An input manager that also tells of axes, of buttons by their names, and of fingers that stay.</summary>
public sealed class ZPInputManager : InputManager
{
    const float HoldThreshold = 0.26f;

    static readonly Dictionary<string, Func<float>> _values = new()
    {
        ["Horizontal"] = static () => Input.Stick.X,
        ["Vertical"] = static () => Input.Stick.Y,
        ["Tilt"] = static () => Input.Tilt.X,
        ["Wheel"] = static () => Input.Wheel.Y,
    };

    readonly Dictionary<string, Action<float>?> _axes = [];
    Action<Vector2, TouchPhase>? _holds;

    public Gamepad TheGamepad { get; } = new();

    public override void Initialize()
    {
        base.Initialize();
        RegisterTouchEvent(HandleTouchEvent);
    }

    Process HandleTouchEvent(int touchID, Vector2 screenPos, TouchPhase phase)
    {
        if (GetTouchData(touchID) is { Duration: > HoldThreshold })
            _holds?.Invoke(screenPos, phase);
        return Process.Continue;
    }

    /// <summary>Hears of a finger that has been moving for a while, where it is and when it is lifted.</summary>
    public void RegisterHold(Action<Vector2, TouchPhase> onHold) => _holds += onHold;

    /// <summary>Called each frame with the value of an axis; an unknown axis stays at 0.</summary>
    public void RegisterAxis(string name, Action<float> onAxis) => _axes[name] = _axes.GetValueOrDefault(name) + onAxis;

    public void UnregisterAxis(string name, Action<float> onAxis)
    {
        if (_axes.TryGetValue(name, out var listeners) && (_axes[name] = listeners - onAxis) is null)
            _axes.Remove(name);
    }

    public void RegisterButton(string name, Action? down = null, Action? up = null, Action? pressed = null) =>
        TheGamepad.RegisterButton(name, down, up, pressed);

    public void UnregisterButton(string name, Action? down = null, Action? up = null, Action? pressed = null) =>
        TheGamepad.UnregisterButton(name, down, up, pressed);

    public override void ClearRegisteredInputs()
    {
        _axes.Clear();
        TheGamepad.ClearRegisteredInput();
        base.ClearRegisteredInputs();
    }

    protected override void Update()
    {
        base.Update();
        if (_axes.Count > 0)
            foreach (var (name, listeners) in _axes.ToArray())
                listeners?.Invoke(_values.GetValueOrDefault(name)?.Invoke() ?? 0);
        TheGamepad.Update();
    }
}

/// <summary>Listeners to buttons. Those of a controller and the keys of a keyboard go by the same names.</summary>
public sealed class Gamepad
{
    sealed class Button(Key key)
    {
        public readonly Key Key = key;
        public Action? Down,
            Up,
            Pressed;
        public bool WasHeld;
    }

    readonly Dictionary<string, Button> _buttons = [];

    /// <summary>A listener has changed the list: the rest of it waits for the next frame.</summary>
    bool _isDirty;

    /// <param name="name">A name of <see cref="Key"/>; a button with any other name is never pressed.</param>
    public void RegisterButton(string name, Action? down, Action? up, Action? pressed)
    {
        if (!_buttons.TryGetValue(name, out var button))
            _buttons[name] = button = new(Enum.TryParse(name, out Key key) ? key : Key.None);
        button.Down += down;
        button.Up += up;
        button.Pressed += pressed;
        _isDirty = true;
    }

    public void UnregisterButton(string name, Action? down, Action? up, Action? pressed)
    {
        if (!_buttons.TryGetValue(name, out var button))
            return;
        button.Down -= down;
        button.Up -= up;
        button.Pressed -= pressed;
        _isDirty = true;
    }

    public void ClearRegisteredInput()
    {
        _buttons.Clear();
        _isDirty = true;
    }

    internal void Update()
    {
        _isDirty = false;
        foreach (var button in _buttons.Values)
        {
            bool isHeld = Input.IsHeld(button.Key),
                wasHeld = button.WasHeld;
            button.WasHeld = isHeld;
            if (isHeld && !wasHeld)
                button.Down?.Invoke();
            if (isHeld && !_isDirty)
                button.Pressed?.Invoke();
            if (!isHeld && wasHeld)
                button.Up?.Invoke();
            if (_isDirty)
                return;
        }
    }
}
