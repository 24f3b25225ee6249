namespace Zephyrine;

/// <summary>Writes on the label of its object every second of real time how long is left until a date, and tells once that it has come.</summary>
public sealed class UGUIDigitalCountdownTimer : Component
{
    const float SecondsBetween = 1;

    public string TimerLeadInText = "", TimerLeadOutText = "", ExpiredText = "0 Min";

    Action? _ended;
    DateTime _end;
    bool _isLocal;
    float _since;

    /// <summary>Counts to a date by the device's clock, in place of any earlier one.</summary>
    public void StartCountdownTimer(DateTime inCountToTime, DateTimeKind inDateTimeKind = DateTimeKind.Utc, Action? onCountdownHasEnded = null)
    {
        (_end, _isLocal, _ended, _since) = (inCountToTime, inDateTimeKind == DateTimeKind.Local, onCountdownHasEnded, SecondsBetween);
        IsEnabled = true;
        Show(Left > TimeSpan.Zero ? Left : TimeSpan.Zero);
    }

    TimeSpan Left => _end - (_isLocal ? Time.UtcNow.ToLocalTime() : Time.UtcNow);

    protected override void Created() => IsEnabled = false;

    protected override void Update()
    {
        _since += Clock.Step;
        if (_since <= SecondsBetween) return;
        var left = Left;
        if (left > TimeSpan.Zero)
        {
            _since -= SecondsBetween;
            Show(left);
            return;
        }
        IsEnabled = false;
        Write(ExpiredText);
        var ended = _ended;
        _ended = null;
        ended?.Invoke();
    }

    void Show(TimeSpan left) => Write(KorvexDateTimeHelper.GetCustomizedCountDownString(left, TimerLeadInText, TimerLeadOutText));

    void Write(string text)
    {
        if (Object.Get<Label>() is { } label) label.Text = text;
    }
}
