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

    sealed class Finger
    {
        public Vector2 Start;

        /// <summary>Where the last swipe of this touch went: along one of the two axes, or nowhere yet.</summary>
        public Vector2 Way;
        public float Moved;
        public double EndTime = double.NegativeInfinity;
        public bool IsTouching;
        public int TapCount;
    }

    readonly Finger[] _fingers = [.. Enumerable.Range(0, MaxTouches).Select(_ => new Finger())];
    Action<Vector2>? _swipes,
        _taps,
        _doubleTaps;
    Action? _back;
    bool _isReady;

    public float ScreenDpiPercent { get; private set; }

    public virtual void Initialize()
    {
        ScreenDpiPercent = Input.Dpi / BaseScreenDpi;
        _isReady = true;
    }

    // Listeners

    public void RegisterTap(Action<Vector2> onTap) => _taps += onTap;

    public void UnRegisterTap(Action<Vector2> onTap) => _taps -= onTap;

    public void RegisterDoubleTap(Action<Vector2> onDoubleTap) => _doubleTaps += onDoubleTap;

    /// <summary>Called with the side to which a finger has gone far enough, a step along one axis, and again only when it turns to another.</summary>
    public void RegisterSwipe(Action<Vector2> onSwipe) => _swipes += onSwipe;

    public void UnRegisterSwipe(Action<Vector2> onSwipe) => _swipes -= onSwipe;

    public void RegisterBackButton(Action onBack) => _back += onBack;

    public void RemoveBackButton(Action onBack) => _back -= onBack;

    /// <summary>Forgets all fingers.</summary>
    public void ClearInput()
    {
        foreach (var finger in _fingers)
            (finger.IsTouching, finger.TapCount, finger.EndTime) = (false, 0, double.NegativeInfinity);
    }

    /// <summary>Drops whoever listens to taps and swipes; the back button stays.</summary>
    public virtual void ClearRegisteredInputs() => (_swipes, _taps, _doubleTaps) = (null, null, null);

    protected override void Disabled() => ClearInput();

    protected override void Update()
    {
        if (Input.IsBackPressed && !Screen.Current.Pointers.HasClicked)
            _back?.Invoke();
        if (!_isReady)
            return;
        for (int i = 0; i < Input.Touches.Count; i++)
        {
            var touch = Input.Touches[i];
            // A finger on a button of the run's display belongs to that button until it is lifted.
            if (touch.IsTaken || touch.Id >= MaxTouches)
                continue;
            var finger = _fingers[touch.Id];
            if (touch.Phase == TouchPhase.Began)
                Begin(finger, touch.Position);
            else if (touch.Phase == TouchPhase.Moved)
                Move(finger, touch.Position);
            else if (!touch.IsDown)
                End(finger);
        }
    }

    static void Begin(Finger finger, Vector2 at)
    {
        if (finger.IsTouching)
            return;
        if (Time.Now - finger.EndTime > MaxTimeBetweenMultiTap)
            finger.TapCount = 0;
        (finger.IsTouching, finger.Start, finger.Way, finger.Moved) = (true, at, default, 0);
    }

    void Move(Finger finger, Vector2 to)
    {
        if (!finger.IsTouching)
            return;
        finger.Moved += Time.Delta;
        var way = to - finger.Start;
        if (way.Length() < ScreenDpiPercent * SwipeDistance)
            return;
        way = MathF.Abs(way.Y) <= MathF.Abs(way.X) ? new(MathF.Sign(way.X), 0) : new(0, MathF.Sign(way.Y));
        if (way == finger.Way)
            return;
        finger.Way = way;
        _swipes?.Invoke(way);
    }

    void End(Finger finger)
    {
        if (!finger.IsTouching)
            return;
        (finger.IsTouching, finger.EndTime) = (false, Time.Now);
        // Two quick swipes are no double tap.
        if (finger.Moved >= MaxTapTime || finger.Way != default)
        {
            finger.TapCount = 0;
            return;
        }
        finger.TapCount++;
        if (finger.TapCount == 1)
            _taps?.Invoke(finger.Start);
        else if (finger.TapCount == 2)
            _doubleTaps?.Invoke(finger.Start);
        if (finger.TapCount >= MaxMultiTap)
            finger.TapCount = 0;
    }
}
