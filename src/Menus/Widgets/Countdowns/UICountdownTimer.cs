namespace Zephyrine;

/// <summary>Counts down to a date every second of real time, and tells once that it has come.</summary>
public abstract class UICountdownTimer : Component
{
    const float SecondsBetween = 1;

    Action? _ended;
    DateTime? _end;
    bool _isLocal;
    float _since;

    /// <summary>Counts to a date by the device's clock, in place of any earlier one.</summary>
    public void StartCountdownTimer(
        DateTime inCountToTime,
        DateTimeKind inDateTimeKind = DateTimeKind.Utc,
        Action? onCountdownHasEnded = null
    )
    {
        // A page that is told anew each second begins with the next date before the last one is seen to be over.
        if (_end is not null && Left <= TimeSpan.Zero)
            Expire();
        (_end, _isLocal, _ended, _since) = (inCountToTime, inDateTimeKind == DateTimeKind.Local, onCountdownHasEnded, SecondsBetween);
        OnCountdownUpdate(Left > TimeSpan.Zero ? Left : TimeSpan.Zero);
    }

    TimeSpan Left => _end is { } end ? end - (_isLocal ? Time.UtcNow.ToLocalTime() : Time.UtcNow) : default;

    protected abstract void OnCountdownUpdate(TimeSpan left);
    protected abstract void OnCountdownExpire();

    /// <summary>What is left besides whole days: "hours : minutes : seconds".</summary>
    public string GetCurrentTimerTime() => $"{Left.Hours} : {Left.Minutes} : {Left.Seconds}";

    protected override void Update()
    {
        if (_end is null)
            return;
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
        Expire();
    }

    void Expire()
    {
        var ended = _ended;
        (_end, _ended) = (null, null);
        OnCountdownExpire();
        ended?.Invoke();
    }
}
