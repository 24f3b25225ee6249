namespace Zephyrine;

/// <summary>Turns touches and keys into the few things that the game listens to: taps, double taps, swipes and the way back.</summary>
[Order(-20)]
public class InputManager : Component
{
    /// <summary>Pixels of a swipe on a screen of the base density.</summary>
    const float SwipeDistance = 25,
        BaseScreenDpi = 1600;
    const int MaxTouches = 5,
        MaxMultiTap = 4;
    const float MaxTapTime = 0.25f,
        MaxTimeBetweenMultiTap = 0.2f;

    /// <summary>What happens to a touch after a handler has seen it.</summary>
    public enum Process
    {
        /// <summary>The handler keeps the touch until it ends.</summary>
        Stop,
        Continue,

        /// <summary>No other handler hears of this event, but the touch goes on.</summary>
        Skip,
    }

    public delegate Process OnTouchEvent(int touchID, Vector2 screenPos, TouchPhase phase);

    readonly TouchData[] _touches = [.. Enumerable.Range(0, MaxTouches).Select(static id => new TouchData(id))];
    readonly List<OnTouchEvent> _handlers = [];
    Action<Vector2>? _swipes,
        _taps,
        _doubleTaps;
    Action<TouchData>? _allTaps;
    Action? _back;
    bool _isReady;

    public float ScreenDpiPercent { get; private set; }

    /// <summary>Tells where touches do not reach the game.</summary>
    public Predicate<Vector2>? IsBlocked;

    public virtual void Initialize()
    {
        ScreenDpiPercent = Input.Dpi / BaseScreenDpi;
        _isReady = true;
    }

    // Listeners

    public void RegisterTap(Action<Vector2> onTap) => _taps += onTap;

    public void UnRegisterTap(Action<Vector2> onTap) => _taps -= onTap;

    /// <summary>Hears of every tap, however many there were before it.</summary>
    public void RegisterAllTap(Action<TouchData> onTap) => _allTaps += onTap;

    public void UnRegisterAllTap(Action<TouchData> onTap) => _allTaps -= onTap;

    /// <summary>Asked before anything is made of a touch, in the order of their coming. False when it was there already.</summary>
    public bool RegisterTouchEvent(OnTouchEvent handler)
    {
        if (_handlers.Contains(handler))
            return false;
        _handlers.Add(handler);
        return true;
    }

    public bool RemoveTouchEvent(OnTouchEvent handler) => _handlers.Remove(handler);

    public void RegisterDoubleTap(Action<Vector2> onDoubleTap) => _doubleTaps += onDoubleTap;

    /// <summary>Called with the side to which a finger has gone far enough, a step along one axis, and again only when it turns to another.</summary>
    public void RegisterSwipe(Action<Vector2> onSwipe) => _swipes += onSwipe;

    public void UnRegisterSwipe(Action<Vector2> onSwipe) => _swipes -= onSwipe;

    public void RegisterBackButton(Action onBack) => _back += onBack;

    public void RemoveBackButton(Action onBack) => _back -= onBack;

    /// <summary>Forgets all fingers.</summary>
    public void ClearInput()
    {
        foreach (var touch in _touches)
            touch.Reset();
    }

    /// <summary>Null when more fingers are down than the game follows.</summary>
    public TouchData? GetTouchData(int touchId) => _touches.ElementAtOrDefault(touchId);

    /// <summary>Removes the listeners to taps and swipes; the back button stays.</summary>
    public virtual void ClearRegisteredInputs() => (_swipes, _taps, _doubleTaps) = (null, null, null);

    protected override void Disabled() => ClearInput();

    protected override void Update()
    {
        bool isBack = Input.IsBackPressed || Input.IsPausePressed && ZPWorldInfo.RunnerGame is { InProgress: true };
        if (isBack && !Screen.Current.Pointers.HasClicked)
            _back?.Invoke();
        if (!_isReady)
            return;
        for (int i = 0; i < Input.Touches.Count; i++)
        {
            var touch = Input.Touches[i];
            // A finger on a button of the run's display belongs to that button until it is lifted.
            if (touch.IsTaken || touch.Id >= MaxTouches)
                continue;
            var finger = _touches[touch.Id];
            bool isBlocked = IsBlocked?.Invoke(touch.Position) == true;
            if (touch.Phase == TouchPhase.Began)
            {
                if (!isBlocked)
                    Begin(finger, touch.Position);
            }
            else if (isBlocked || !touch.IsDown)
                End(finger, touch.Position);
            else if (touch.Phase == TouchPhase.Moved)
                Move(finger, touch.Position);
        }
    }

    Process Ask(TouchData finger, TouchPhase phase)
    {
        var answer = Process.Continue;
        for (int i = 0; i < _handlers.Count && answer == Process.Continue; i++)
            answer = _handlers[i](finger.TouchId, finger.End, phase);
        finger.WasProcessed |= answer == Process.Stop;
        return answer;
    }

    void Begin(TouchData finger, Vector2 at)
    {
        if (finger.IsTouching)
            return;
        if (Time.Now - finger.EndTime > MaxTimeBetweenMultiTap)
            finger.TapCount = 0;
        finger.Start = at;
        finger.End = at;
        finger.StartTime = Time.Now;
        finger.IsTouching = true;
        finger.WasProcessed = false;
        finger.Way = default;
        finger.Duration = 0;
        Ask(finger, TouchPhase.Began);
    }

    void Move(TouchData finger, Vector2 to)
    {
        if (!finger.IsTouching || finger.WasProcessed)
            return;
        finger.End = to;
        finger.Duration += Time.Delta;
        if (Ask(finger, TouchPhase.Moved) != Process.Continue)
            return;
        var way = to - finger.Start;
        if (way.Length() < ScreenDpiPercent * SwipeDistance)
            return;
        way = MathF.Abs(way.Y) <= MathF.Abs(way.X) ? new(MathF.Sign(way.X), 0) : new(0, MathF.Sign(way.Y));
        if (way == finger.Way)
            return;
        finger.Way = way;
        _swipes?.Invoke(way);
    }

    void End(TouchData finger, Vector2 at)
    {
        if (!finger.IsTouching)
            return;
        finger.IsTouching = false;
        finger.End = at;
        finger.EndTime = Time.Now;
        bool isFree = Ask(finger, TouchPhase.Ended) == Process.Continue && !finger.WasProcessed;
        // Two quick swipes are no double tap.
        if (!isFree || finger.Duration >= MaxTapTime || finger.Type == TouchData.TouchType.Swipe)
        {
            finger.TapCount = 0;
            return;
        }
        finger.TapCount++;
        if (finger.TapCount == 1)
            _taps?.Invoke(finger.Start);
        else if (finger.TapCount == 2)
            _doubleTaps?.Invoke(finger.Start);
        _allTaps?.Invoke(finger);
        if (finger.TapCount >= MaxMultiTap)
            finger.TapCount = 0;
    }
}
