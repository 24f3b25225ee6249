namespace Zephyrine;

/// <summary>
/// Reports a broken expectation without stopping the caller: an error line, and in development builds a text over the
/// picture that a tap dismisses. Blue reports are faults of the code, red ones of the content.
/// </summary>
public static class KorvexAssert
{
    const string LogChannel = "KorvexAssert",
        ContinueText = "Tap to continue.";
    static readonly Color _codeColor = new(0, 0, 1),
        _resourceColor = new(1, 0, 0);

    /// <summary>Whether a text is shown the first time only or every time. It is logged every time.</summary>
    public enum Type
    {
        Once,
        Always,
    }

    sealed class State
    {
#if DEBUG
        public bool IsDrawn = true;
#else
        public bool IsDrawn;
#endif
        public readonly HashSet<string> ShownOnce = [];
        public readonly Queue<string> Code = new(),
            Resource = new();
        public Action? Opening,
            Closed;
        public bool Showing,
            Waiting;
    }

    static readonly PerGame<State> _state = new(() => new());

    public static bool Showing => _state.Value.Showing;

    /// <summary>Players are not stopped by what they cannot mend: by default only development builds draw the reports.</summary>
    public static bool IsDrawn
    {
        get => _state.Value.IsDrawn;
        set => _state.Value.IsDrawn = value;
    }

    public static void Code(string text, Type type)
    {
        if (IsDue(text, type))
            _state.Value.Code.Enqueue($"{text}\n\n{Environment.StackTrace}");
        KorvexLog.Error(LogChannel, "Code: {0}", text);
    }

    public static void Code(bool condition, string text, Type type)
    {
        if (!condition)
            Code(text, type);
    }

    public static void Resource(string text, Type type)
    {
        if (IsDue(text, type))
            _state.Value.Resource.Enqueue(text);
        KorvexLog.Error(LogChannel, "Resource: {0}", text);
    }

    public static void Resource(bool condition, string text, Type type)
    {
        if (!condition)
            Resource(text, type);
    }

    /// <summary>Called when a report opens after none was showing, and when the last one has been dismissed.</summary>
    public static void RegisterAssertCallbacks(Action? opening, Action? closed)
    {
        _state.Value.Opening += opening;
        _state.Value.Closed += closed;
    }

    public static void UnregisterAssertCallbacks(Action? opening, Action? closed)
    {
        _state.Value.Opening -= opening;
        _state.Value.Closed -= closed;
    }

    static bool IsDue(string text, Type type)
    {
        var state = _state.Value;
        if (!state.IsDrawn || state.ShownOnce.Contains(text))
            return false;
        if (type == Type.Once)
            state.ShownOnce.Add(text);
        if (state.Showing || state.Waiting)
            return true;
        // The listeners pause the game, which must not happen in the middle of whatever failed.
        World.Current.Post(Open);
        state.Waiting = true;
        return true;
    }

    static void Open()
    {
        _state.Value.Waiting = false;
        _state.Value.Showing = true;
        _state.Value.Opening?.Invoke();
        ShowNext();
    }

    static void ShowNext()
    {
        var (code, resource) = (_state.Value.Code, _state.Value.Resource);
        if (code.TryDequeue(out string? text))
            World.Current.Show(new(text, _codeColor, ContinueText, ShowNext));
        else if (resource.TryDequeue(out text))
            World.Current.Show(new(text, _resourceColor, ContinueText, ShowNext));
        else
        {
            _state.Value.Showing = false;
            _state.Value.Closed?.Invoke();
        }
    }
}
