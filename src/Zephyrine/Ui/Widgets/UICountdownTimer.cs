namespace Zephyrine;

/// <summary>Counts down to a date every second of real time, and tells once that it has come.</summary>
public abstract class UICountdownTimer : Component
{
    const float SecondsBetween = 1;

    Action? _ended;
    DateTime _end;
    bool _isLocal;
    float _since;

    /// <summary>Counts to a date by the device's clock, in place of any earlier one.</summary>
    public void StartCountdownTimer(
        DateTime inCountToTime,
        DateTimeKind inDateTimeKind = DateTimeKind.Utc,
        Action? onCountdownHasEnded = null
    )
    {
        (_end, _isLocal, _ended, _since) = (inCountToTime, inDateTimeKind == DateTimeKind.Local, onCountdownHasEnded, SecondsBetween);
        IsEnabled = true;
        OnCountdownUpdate(Left > TimeSpan.Zero ? Left : TimeSpan.Zero);
    }

    TimeSpan Left => _end - (_isLocal ? Time.UtcNow.ToLocalTime() : Time.UtcNow);

    protected abstract void OnCountdownUpdate(TimeSpan left);
    protected abstract void OnCountdownExpire();

    protected override void Created() => IsEnabled = false;

    protected override void Update()
    {
        _since += Clock.Step;
        if (_since <= SecondsBetween)
            return;
        var left = Left;
        if (left > TimeSpan.Zero)
        {
            _since -= SecondsBetween;
            OnCountdownUpdate(left);
            return;
        }
        IsEnabled = false;
        OnCountdownExpire();
        var ended = _ended;
        _ended = null;
        ended?.Invoke();
    }
}
