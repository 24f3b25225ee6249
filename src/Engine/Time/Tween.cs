namespace Engine;

public enum Ease
{
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InSine,
    OutSine,
    InOutSine,
    OutCubic,
    InCubic,
    OutBack,
    InBack,
    InOutBack,
    OutElastic,
    OutBounce,
    InBounce,
}

public enum Loop
{
    Restart,
    BackAndForth,
    Incremental,
}

/// <summary>
/// A value on its way from one place to another over some seconds of real time. It outlives the deactivation of its
/// owner and ends silently with its destruction. Set the options in the call that makes it.
/// </summary>
public sealed class Tween
{
    readonly Thing? _owner;
    readonly Action<float> _set;
    readonly float _seconds;
    Func<float, float> _curve = Easing.Of(Ease.OutQuad);
    Loop _loop;
    int _times = 1;
    float _delay,
        _at;
    bool _gameTime,
        _started;
    Action? _onStart,
        _onDone;

    Tween(Thing? owner, float seconds, Action<float> set) => (_owner, _seconds, _set) = (owner, Math.Max(0, seconds), set);

    public bool IsLive { get; private set; } = true;
    public float Speed { get; set; } = 1;

    /// <summary>Calls back with the eased share of the way, 0 to 1, once a frame from the next tween pass on.</summary>
    public static Tween Run(Thing? owner, float seconds, Action<float> set)
    {
        var tween = new Tween(owner, seconds, set);
        World.Current.Tweens.Add(tween);
        return tween;
    }

    public static Tween To(Thing? owner, float from, float to, float seconds, Action<float> set) =>
        Run(owner, seconds, t => set(from + (to - from) * t));

    public static Tween To(Thing? owner, Vector3 from, Vector3 to, float seconds, Action<Vector3> set) =>
        Run(owner, seconds, t => set(from + (to - from) * t));

    public Tween With(Ease ease)
    {
        _curve = Easing.Of(ease);
        return this;
    }

    public Tween After(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>Repeats the way; a count below 1 never ends.</summary>
    public Tween Repeat(int times, Loop loop = Loop.Restart)
    {
        _times = times;
        _loop = loop;
        return this;
    }

    public Tween OnGameTime()
    {
        _gameTime = true;
        return this;
    }

    /// <summary>Called at the first step, never inside the call that makes the tween.</summary>
    public Tween OnStart(Action call)
    {
        _onStart += call;
        return this;
    }

    public Tween OnDone(Action call)
    {
        _onDone += call;
        return this;
    }

    /// <summary>Ends the tween where it is, without its completion call.</summary>
    public void Kill() => IsLive = false;

    /// <summary>Puts the end value in place and completes.</summary>
    public void Finish()
    {
        if (!IsLive)
            return;
        IsLive = false;
        _set(At(_times));
        _onDone?.Invoke();
    }

    internal bool IsOf(Thing owner) => ReferenceEquals(_owner, owner);

    internal void Advance(Clock clock)
    {
        if (_owner is { IsDestroyed: true })
        {
            IsLive = false;
            return;
        }
        float step = (_gameTime ? clock.Delta : Clock.Step) * Speed;
        if (_delay > 0)
        {
            _delay -= step;
            if (_delay > 1e-5f)
                return;
            // A delay of whole ticks may end a hair early; a step back would wrap round to the end.
            step = MathF.Max(0, -_delay);
        }
        if (!_started)
        {
            _started = true;
            _onStart?.Invoke();
            if (!IsLive)
                return;
        }
        _at = _seconds <= 0 ? Math.Max(1, _times) : _at + step / _seconds;
        if (_times > 0 && _at >= _times - 1e-5f)
            Finish();
        else
            _set(At(_at));
    }

    float At(float position)
    {
        float round = MathF.Floor(position),
            share = position - round;
        if (_times > 0 && position >= _times)
            (round, share) = (_times - 1, 1);
        return _loop switch
        {
            Loop.BackAndForth => _curve((int)round % 2 == 0 ? share : 1 - share),
            Loop.Incremental => round + _curve(share),
            _ => _curve(share),
        };
    }
}

/// <summary>All running tweens of a game.</summary>
public sealed class Tweens
{
    readonly List<Tween> _tweens = [];

    internal void Add(Tween tween) => _tweens.Add(tween);

    /// <summary>Stops every tween of an owner, or all of them, without completing them.</summary>
    public void Kill(Thing? owner = null)
    {
        for (int i = 0; i < _tweens.Count; i++)
            if (owner is null || _tweens[i].IsOf(owner))
                _tweens[i].Kill();
    }

    internal void Run(Clock clock)
    {
        int count = _tweens.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            if (!tween.IsLive)
                continue;
            try
            {
                tween.Advance(clock);
            }
            catch (Exception error)
            {
                Log.Fault(error, "a tween");
                tween.Kill();
            }
        }
        _tweens.RemoveAll(static t => !t.IsLive);
    }
}

/// <summary>The shapes of movement that tweens follow.</summary>
public static class Easing
{
    const float Overshoot = 1.70158f;
    static readonly Func<float, float>[] _curves = [.. Enum.GetValues<Ease>().Select(Make)];

    public static Func<float, float> Of(Ease ease) => _curves[(int)ease];

    static Func<float, float> Make(Ease ease) =>
        ease switch
        {
            Ease.InQuad => t => t * t,
            Ease.OutQuad => t => t * (2 - t),
            Ease.InOutQuad => t => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
            Ease.InSine => t => 1 - MathF.Cos(t * MathF.PI / 2),
            Ease.OutSine => t => MathF.Sin(t * MathF.PI / 2),
            Ease.InOutSine => t => (1 - MathF.Cos(t * MathF.PI)) / 2,
            Ease.InCubic => t => t * t * t,
            Ease.OutCubic => t => 1 - (1 - t) * (1 - t) * (1 - t),
            Ease.InBack => InBack,
            Ease.OutBack => t => 1 - InBack(1 - t),
            Ease.InOutBack => t => t < 0.5f ? InBack(2 * t) / 2 : 1 - InBack(2 - 2 * t) / 2,
            Ease.OutElastic => t =>
                t is <= 0 or >= 1 ? Math.Clamp(t, 0, 1) : MathF.Pow(2, -10 * t) * MathF.Sin((t - 0.075f) * MathF.Tau / 0.3f) + 1,
            Ease.OutBounce => Bounce,
            Ease.InBounce => t => 1 - Bounce(1 - t),
            _ => t => t,
        };

    static float InBack(float t) => t * t * ((Overshoot + 1) * t - Overshoot);

    static float Bounce(float t) =>
        t switch
        {
            < 1 / 2.75f => 7.5625f * t * t,
            < 2 / 2.75f => 7.5625f * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
            < 2.5f / 2.75f => 7.5625f * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
            _ => 7.5625f * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
        };
}
