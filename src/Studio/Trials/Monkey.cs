using Zephyrine;

namespace Studio;

/// <summary>
/// Plays with everything within reach, as a small child does with its parents' phone: presses what a finger can press, types,
/// drags and goes back. Runs it often leaves to the stranger.
/// </summary>
sealed class Monkey(Random random)
{
    const int DeedsToTell = 16,
        LongestRest = 50,
        LongestRestInRun = 2500,
        LongPress = 500;
    static readonly string[] _letters = ["跑", "a", "9", "-", "'", ".", "\n", "😀", " "];
    static readonly Key[] _keys = [.. Enum.GetValues<Key>().Where(static key => key != Key.None)];

    readonly Queue<string> _deeds = new();
    readonly Dictionary<string, int> _pressed = [];

    /// <summary>Where each finger is down.</summary>
    readonly List<Vector2> _fingers = [];
    int _rest;
    bool _isPatient,
        _isHasty;

    /// <summary>What it did last, to find the cause of a fault.</summary>
    public string Deeds => string.Join(", ", _deeds);
    public int Count { get; private set; }

    public static bool IsRunning =>
        ZPWorldInfo.RunnerGame is { InProgress: true, IsPaused: false }
        || ZP1_GameController.SharedInstance is { IsGameStarted: true, IsGameOver: false, IsPaused: false };

    /// <summary>Called before each tick.</summary>
    public void Play()
    {
        if (!IsRunning)
            (_isPatient, _rest) = (random.Next(4) != 0, Math.Min(_rest, LongPress));
        else if (_isPatient)
            return;
        if (_rest-- > 0)
            return;
        if (_fingers.Count > 0)
        {
            for (int i = 0; i < _fingers.Count; i++)
                Input.Current.Lift(i, _fingers[i]);
            _fingers.Clear();
            // At times the monkey presses faster than anything can move.
            if (random.Next(100) == 0)
                _isHasty = !_isHasty;
            _rest = _isHasty || random.Next(8) == 0 ? random.Next(2) : random.Next(LongestRest);
            return;
        }
        _rest = random.Next(1, IsRunning ? LongestRestInRun : 4);
        if (random.Next(200) == 0)
            _rest = LongPress;
        switch (random.Next(20))
        {
            case 0:
                Hit(Key.Escape);
                break;
            case 1:
                Hit(_keys[random.Next(_keys.Length)]);
                break;
            case 2:
                Drag();
                break;
            default:
                Press();
                break;
        }
        for (int i = Screen.Current.Pointers.IsTyping ? random.Next(6) : 0; i > 0; i--)
            Input.Current.Type(_letters[random.Next(_letters.Length)]);
    }

    /// <summary>Remembers something that it did, or that happened to it.</summary>
    public void Tell(string deed)
    {
        Count++;
        _deeds.Enqueue(deed);
        if (_deeds.Count > DeedsToTell)
            _deeds.Dequeue();
    }

    void Hit(Key key)
    {
        Tell(key.ToString());
        Input.Current.Press(key);
        Input.Current.Release(key);
    }

    void Drag()
    {
        var window = Screen.Current.Window;
        var to = window * new Vector2(random.NextSingle(), random.NextSingle());
        Tell("drag");
        Touch(window * new Vector2(random.NextSingle(), random.NextSingle()));
        Input.Current.Drag(0, _fingers[0] = to);
    }

    /// <summary>Presses a control, rather one that it has not often pressed before; sometimes with two fingers.</summary>
    void Press()
    {
        var within = Reachable()
            .Select(r => (Name: Name(r.Control), r.At))
            .OrderBy(r => (1 + _pressed.GetValueOrDefault(r.Name)) * random.NextDouble())
            .ToList();
        foreach (var (name, at) in within.Take(random.Next(8) == 0 ? 2 : 1))
        {
            _pressed[name] = _pressed.GetValueOrDefault(name) + 1;
            Tell(name);
            Touch(at);
        }
    }

    void Touch(Vector2 at)
    {
        Input.Current.Touch(_fingers.Count, at);
        _fingers.Add(at);
    }

    /// <summary>Everything that answers to a finger now, and the pixel of the window where the finger meets it.</summary>
    public static IEnumerable<(Control Control, Vector2 At)> Reachable()
    {
        var screen = Screen.Current;
        foreach (var canvas in Canvas.All.ToArray())
        foreach (var control in canvas.Object.AllBelow<Control>())
        {
            if (!control.TakesPress || !control.CanAnswer || control.Object.Area is not { } area)
                continue;
            var (middle, pixel) = (area.WorldBox.Middle, screen.ToPixels(area.WorldBox.Middle));
            if (new Box(Vector2.Zero, screen.Window).Holds(pixel) && Above(screen.At(middle)?.Object) == control)
                yield return (control, pixel);
        }
    }

    static Control? Above(SceneObject? node)
    {
        for (; node is not null; node = node.Parent)
            foreach (var component in node.Components)
                if (component is Control { IsOn: true, TakesPress: true } control)
                    return control;
        return null;
    }

    /// <summary>The name of a control and of the screen that it is on.</summary>
    static string Name(Control control)
    {
        for (var node = control.Object.Parent; node is not null; node = node.Parent)
            if (node.Get<Menu>() is not null)
                return $"{node.Name}/{control.Object.Name}";
        return control.Object.Name;
    }
}
