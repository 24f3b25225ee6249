namespace Zephyrine;

/// <summary>
/// Moves one number from a value to another, for code that reads it each frame: once, again and again, or there and back.
/// </summary>
public sealed class MonoTweenSingle : Component
{
    public enum TweeningMethod
    {
        Lerp,
        Curve,
    }

    public enum PlaybackType
    {
        OneShot,
        Loop,
        PingPong,
    }

    enum PlayState
    {
        Playing,
        Paused,
        Stopped,
    }

    public bool PlayOnStart;
    public float From,
        To;

    /// <summary>Seconds of game time for one way.</summary>
    public float Duration;
    public TweeningMethod TweenMethod;
    public PlaybackType Playback;

    /// <summary>The share of the way at each share of the time, for the method of that name.</summary>
    public Curve? Curve;

    PlayState _state = PlayState.Stopped;
    float _passed;
    bool _isBackward;

    /// <summary>A single way has been gone to its end.</summary>
    public bool HasElapsed => Playback == PlaybackType.OneShot && _passed >= Duration;
    public bool IsPlaying => _state == PlayState.Playing && !HasElapsed;
    public bool IsPaused => _state == PlayState.Paused && !HasElapsed;
    public bool IsStopped => _state == PlayState.Stopped || HasElapsed;
    public float Value => SampleNormalized(Duration == 0 ? 1 : _passed / Duration);

    public float SampleNormalized(float share)
    {
        share = Math.Clamp(share, 0, 1);
        if (TweenMethod == TweeningMethod.Curve)
            share = Math.Clamp(Curve?.At(share) ?? 0, 0, 1);
        return From + share * (To - From);
    }

    /// <summary>Begins anew, unless it is on its way.</summary>
    public void StartTween()
    {
        if (IsPlaying)
            return;
        ResetTween();
        _state = PlayState.Playing;
    }

    public void PauseTween(bool pause)
    {
        if (!IsStopped)
            _state = pause ? PlayState.Paused : PlayState.Playing;
    }

    public void StopTween()
    {
        _state = PlayState.Stopped;
        ResetTween();
    }

    public void ResetTween() => (_passed, _isBackward) = (0, false);

    /// <summary>Goes on by some seconds and tells the new value.</summary>
    public float UpdateTween(float seconds)
    {
        _passed += _isBackward ? -seconds : seconds;
        if (Playback == PlaybackType.OneShot)
            _passed = MathF.Min(_passed, Duration);
        else if (Duration <= 0)
            _passed = 0;
        else if (Playback == PlaybackType.Loop)
            _passed %= Duration;
        else
        {
            if (_passed >= Duration)
                (_passed, _isBackward) = (2 * Duration - _passed, true);
            else if (_passed <= 0 && _isBackward)
                (_passed, _isBackward) = (-_passed, false);
            _passed = Math.Clamp(_passed, 0, Duration);
        }
        return Value;
    }

    protected override void Started()
    {
        if (PlayOnStart)
            StartTween();
    }

    protected override void Update()
    {
        if (IsPlaying)
            UpdateTween(Time.Delta);
    }
}
