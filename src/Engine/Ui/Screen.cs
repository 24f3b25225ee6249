namespace Engine;

/// <summary>
/// The interface of the running game: an upright sheet in the middle of the window, 720 units wide and at least 1280
/// high, with its origin in the middle. Objects stand in these units, y up.
/// </summary>
public sealed class Screen
{
    public const float Width = 720,
        LeastHeight = 1280;

    static readonly PerGame<Screen> _current = new(() => new());
    static readonly Comparison<Layer> _byOrder = static (a, b) =>
        a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Serial.CompareTo(b.Serial);

    readonly List<Layer> _layers = [];
    readonly List<Shown> _shown = [];
    readonly Sheet _sheet = new();
    Box _margins;

    record struct Layer(int Order, int Serial, SceneObject Node, Context Context, int First, int Count);

    readonly record struct Context(Box Clip, float Alpha, bool CatchesTouches, Sheet.Fade Fade = default);

    readonly record struct Shown(Widget Widget, Context Context);

    Screen()
    {
        // Fingers are read after the input has taken in its reports.
        _ = Input.Current;
        Pointers = new(this);
        World.Current.InputPhase += Pointers.Step;
        World.Current.LayoutPhase += new NoticeBoard().Step;
    }

    public static Screen Current => _current.Value;

    /// <summary>Pixels of the window.</summary>
    public Vector2 Window { get; private set; } = new(540, 960);

    /// <summary>Pixels for each unit.</summary>
    public float Scale { get; private set; } = 0.75f;

    /// <summary>The sheet in units; a wide window shows more of the world beside it.</summary>
    public Vector2 Size { get; private set; } = new(Width, LeastHeight);

    /// <summary>Where its middle stands, seen from the window's.</summary>
    public Vector2 Middle { get; private set; }

    /// <summary>As much of the window as can be seen well, in units.</summary>
    public Vector2 Room { get; private set; } = new(Width, LeastHeight);

    /// <summary>The whole window in units.</summary>
    public Vector2 Whole => Window / Scale;

    public Pointers Pointers { get; }

    /// <summary>Measures and draws letters; the program puts in its own.</summary>
    public ILetters Letters { get; set; } = new PlainLetters();

    /// <summary>Somebody plays without touching keyboard or mouse: the screen must not go dark.</summary>
    public bool StaysOn { get; set; }

    /// <summary>Stands beside the window's name, and for the game among the programs of the desktop.</summary>
    public Texture? Icon { get; set; }

    /// <summary>Puts a text into the player's language, just before its letters are drawn.</summary>
    public Func<string, string>? Translate { get; set; }

    /// <summary>Lays everything out for a window of this size.</summary>
    public void Fit(float width, float height)
    {
        if (Window == new Vector2(width, height) || width < 1 || height < 1)
            return;
        Window = new(width, height);
        Fit();
    }

    /// <summary>Keeps the interface from edges of the window that cannot be seen well, given in pixels.</summary>
    public void KeepClear(float left, float bottom, float right, float top)
    {
        _margins = new(new(left, bottom), new(right, top));
        Fit();
    }

    void Fit()
    {
        var (low, high) = _margins;
        var room = Window - low - high;
        // Margins that leave next to nothing were meant for another screen.
        if (room.X < Window.X / 2 || room.Y < Window.Y / 2)
        {
            low = default;
            high = default;
            room = Window;
        }
        Scale = MathF.Min(room.X / Width, room.Y / LeastHeight);
        (Room, Middle) = (room / Scale, (low - high) / 2 / Scale);
        Size = new(Width, MathF.Max(LeastHeight, Room.Y));
        foreach (var canvas in Canvas.All)
            canvas.Fit();
    }

    /// <summary>From pixels, counted from the window's lower left corner, to units.</summary>
    public Vector2 ToUnits(Vector2 pixels) => (pixels - Window / 2) / Scale;

    public Vector2 ToPixels(Vector2 units) => units * Scale + Window / 2;

    /// <summary>Everything that is to be seen now, as triangles from back to front.</summary>
    public Sheet Paint()
    {
        _sheet.Clear();
        Collect();
        foreach (var layer in _layers)
            for (int i = layer.First; i < layer.First + layer.Count; i++)
            {
                var (widget, context) = _shown[i];
                if (context.Alpha <= 0 || context.Clip.IsEmpty)
                    continue;
                _sheet.Begin(widget.Object.Matrix, context.Clip, context.Alpha, context.Fade);
                widget.Paint(_sheet);
            }
        return _sheet;
    }

    /// <summary>The foremost widget that stops a touch there, or null.</summary>
    public Widget? At(Vector2 units) => Foremost(units, null);

    /// <summary>Something else stops the touches there that are meant for an object.</summary>
    public bool IsCovered(SceneObject node, Vector2 units) => Foremost(units, node) is { } widget && !IsPartOf(node, widget);

    static bool IsPartOf(SceneObject node, Widget widget) => widget.Object == node || widget.Object.IsBelow(node);

    /// <param name="until">Nothing is looked for behind it.</param>
    Widget? Foremost(Vector2 units, SceneObject? until)
    {
        Collect();
        for (int layer = _layers.Count - 1; layer >= 0; layer--)
        for (int i = _layers[layer].First + _layers[layer].Count - 1; i >= _layers[layer].First; i--)
        {
            var (widget, context) = _shown[i];
            if (until is not null && IsPartOf(until, widget))
                return widget;
            if (
                widget.CatchesTouches
                && context.CatchesTouches
                && context.Clip.Holds(units)
                && widget.Object.Area is { } area
                && area.Holds(units)
            )
                return widget;
        }
        return null;
    }

    /// <summary>Every text that is to be seen now, in the player's language.</summary>
    public IEnumerable<string> Read()
    {
        Collect();
        foreach (var (widget, context) in _shown)
            if (widget is Label { Tint.A: > 0 } label && context is { Alpha: > 0, Clip.IsEmpty: false })
                yield return label.Shown.ToString();
    }

    /// <summary>Lists the widgets in the order in which they draw.</summary>
    void Collect()
    {
        _layers.Clear();
        _shown.Clear();
        foreach (var canvas in Canvas.All)
            if (canvas.IsRoot)
                _layers.Add(new(canvas.Order, _layers.Count, canvas.Object, new(Box.Everywhere, 1, true), 0, 0));
        // Canvases inside others join the list while it is walked.
        for (int i = 0; i < _layers.Count; i++)
        {
            var layer = _layers[i];
            int first = _shown.Count;
            Visit(layer.Node, layer.Context, isStart: true);
            _layers[i] = layer with { First = first, Count = _shown.Count - first };
        }
        _layers.Sort(_byOrder);
    }

    void Visit(SceneObject node, Context context, bool isStart)
    {
        Mask? mask = null;
        int widgets = _shown.Count;
        for (int i = 0; i < node.Components.Count; i++)
        {
            var component = node.Components[i];
            if (!component.IsEnabled)
            {
                // A canvas that is off hides all that it holds.
                if (component is not Canvas)
                    continue;
                _shown.RemoveRange(widgets, _shown.Count - widgets);
                return;
            }
            switch (component)
            {
                case Widget widget:
                    _shown.Add(new(widget, context));
                    break;
                case Mask found:
                    mask = found;
                    break;
                case Group group:
                    context = context with
                    {
                        Alpha = context.Alpha * group.Alpha,
                        CatchesTouches = context.CatchesTouches && group.CatchesTouches,
                    };
                    break;
                case Canvas canvas when !isStart:
                    _shown.RemoveRange(widgets, _shown.Count - widgets);
                    _layers.Add(new(canvas.Order, _layers.Count, node, context, 0, 0));
                    return;
            }
        }
        // A group counts for its own object too, wherever it stands among the components.
        for (int i = widgets; i < _shown.Count; i++)
            _shown[i] = _shown[i] with { Context = context };
        if (mask is not null)
            context = context with { Clip = mask.Cut(context.Clip), Fade = mask.Fade is var fade && fade != default ? fade : context.Fade };
        for (int i = 0; i < node.Children.Count; i++)
            if (node.Children[i].Active)
                Visit(node.Children[i], context, isStart: false);
    }
}
