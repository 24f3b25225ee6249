namespace Desktop;

/// <summary>Reports keyboard, mouse and game controller to the game. The mouse is the first finger.</summary>
static class Devices
{
    static readonly Dictionary<KeyboardKey, Key> _keys = MakeKeys();

    static readonly (GamepadButton Button, Key Key)[] _buttons =
    [
        (GamepadButton.RightFaceDown, Key.PadDown),
        (GamepadButton.RightFaceRight, Key.PadRight),
        (GamepadButton.RightFaceLeft, Key.PadLeft),
        (GamepadButton.RightFaceUp, Key.PadUp),
        (GamepadButton.LeftFaceDown, Key.CrossDown),
        (GamepadButton.LeftFaceRight, Key.CrossRight),
        (GamepadButton.LeftFaceLeft, Key.CrossLeft),
        (GamepadButton.LeftFaceUp, Key.CrossUp),
        (GamepadButton.LeftTrigger1, Key.LeftShoulder),
        (GamepadButton.RightTrigger1, Key.RightShoulder),
        (GamepadButton.MiddleLeft, Key.Select),
        (GamepadButton.MiddleRight, Key.Start),
    ];

    /// <summary>The drawing library knows no more controllers.</summary>
    const int MostControllers = 4;

    static Vector2 _mouse;
    static bool _hasController;

    /// <summary>The one whose button was pressed last: the first may be a wheel, or somebody else's.</summary>
    static int _controller;

    /// <summary>The player steers by controller: its buttons were pressed after the last key or click.</summary>
    static bool _isSteering;

    /// <summary>The controller by which the player steers has gone, and he has touched nothing since.</summary>
    public static bool HasLostController { get; private set; }

    /// <summary>Called once for each picture, after the window has heard its events.</summary>
    public static void Report(Input input)
    {
        for (int code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())
        {
            if (code == (int)KeyboardKey.F11 || code == (int)KeyboardKey.Enter && Raylib.IsKeyDown(KeyboardKey.LeftAlt))
            {
                Raylib.ToggleBorderlessWindowed();
                continue;
            }
            if (code == (int)KeyboardKey.V && (Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.LeftSuper)))
            {
                input.Type(Raylib.GetClipboardText_());
                continue;
            }
            if (!_keys.TryGetValue((KeyboardKey)code, out var pressed))
                continue;
            _isSteering = false;
            // A key that was up for less than a picture still counts as down, and is released first.
            input.Release(pressed);
            input.Press(pressed);
            // A key that is up again already gets no release report.
            if (Raylib.IsKeyUp((KeyboardKey)code))
                input.Release(pressed);
        }
        foreach (var (code, key) in _keys)
            if (Raylib.IsKeyReleased(code))
                input.Release(key);
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            input.Type(char.ConvertFromUtf32(letter));

        var at = FromBelow(Raylib.GetMousePosition());
        if (ClickLog.IsOpen)
        {
            while (ClickLog.TryTake(out var click))
            {
                // A short one is over before the button is asked below.
                _isSteering = false;
                if (click.IsDown)
                    input.Touch(0, FromBelow(click.Position));
                else
                    input.Lift(0, FromBelow(click.Position));
            }
        }
        else if (Raylib.IsMouseButtonPressed(MouseButton.Left))
            input.Touch(0, at);
        else if (Raylib.IsMouseButtonReleased(MouseButton.Left))
            input.Lift(0, at);
        if (Raylib.IsMouseButtonDown(MouseButton.Left) && at != _mouse)
            input.Drag(0, at);
        input.Point(_mouse = at);
        _isSteering &= !Raylib.IsMouseButtonDown(MouseButton.Left);
        // Two fingers on a touchpad never move quite upright: what they do sideways is for lists that go sideways.
        var wheel = Raylib.GetMouseWheelMoveV();
        if (ClickLog.TakeNotches() is { } notches)
            wheel.Y = notches;
        if (wheel != default)
            input.Roll(wheel);

        // A controller is also heard while another window is in front, where it plays something else: then it does not count.
        int before = _hasController ? _controller : -1;
        _controller = FindController();
        HasLostController = _isSteering && !Raylib.IsGamepadAvailable(_controller);
        _hasController = Raylib.IsGamepadAvailable(_controller) && Raylib.IsWindowFocused();
        // A controller that is unplugged or laid aside with its stick to one side would lean the runner for ever.
        if (before >= 0 && (!_hasController || _controller != before))
            input.LetGo();
        if (!_hasController)
            return;
        foreach (var (button, key) in _buttons)
        {
            if (Raylib.IsGamepadButtonPressed(_controller, button))
            {
                input.Press(key);
                _isSteering = true;
            }
            if (Raylib.IsGamepadButtonReleased(_controller, button))
                input.Release(key);
        }
        input.MoveStick(
            new(
                Raylib.GetGamepadAxisMovement(_controller, GamepadAxis.LeftX),
                -Raylib.GetGamepadAxisMovement(_controller, GamepadAxis.LeftY)
            )
        );
    }

    static int FindController()
    {
        for (int controller = 0; controller < MostControllers; controller++)
            foreach (var (button, _) in _buttons)
                if (Raylib.IsGamepadButtonPressed(controller, button))
                    return controller;
        return _controller;
    }

    /// <summary>The game counts from the lower left corner.</summary>
    static Vector2 FromBelow(Vector2 at) => at with { Y = Raylib.GetRenderHeight() - at.Y };

    static Dictionary<KeyboardKey, Key> MakeKeys()
    {
        var keys = new Dictionary<KeyboardKey, Key>
        {
            [KeyboardKey.KpEnter] = Key.Enter,
            [KeyboardKey.LeftShift] = Key.Shift,
            [KeyboardKey.RightShift] = Key.Shift,
            [KeyboardKey.LeftControl] = Key.Control,
            [KeyboardKey.RightControl] = Key.Control,
            [KeyboardKey.LeftAlt] = Key.Alt,
            [KeyboardKey.RightAlt] = Key.Alt,
        };
        for (int digit = 0; digit < 10; digit++)
            keys[KeyboardKey.Zero + digit] = Key.Digit0 + digit;
        foreach (var key in Enum.GetValues<Key>())
            if (key is not (Key.None or Key.Select or Key.Start) && Enum.TryParse(key.ToString(), out KeyboardKey code))
                keys.TryAdd(code, key);
        return keys;
    }
}
