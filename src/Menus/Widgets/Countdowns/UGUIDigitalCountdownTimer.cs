namespace Zephyrine;

/// <summary>Writes on the label of its object how long is left.</summary>
public sealed class UGUIDigitalCountdownTimer : UICountdownTimer
{
    public string TimerLeadInText = "",
        TimerLeadOutText = "",
        ExpiredText = "0 Min";

    protected override void OnCountdownUpdate(TimeSpan left) =>
        Write(KorvexDateTimeHelper.GetCustomizedCountDownString(left, TimerLeadInText, TimerLeadOutText));

    protected override void OnCountdownExpire() => Write(ExpiredText);

    void Write(string text)
    {
        if (Object.Get<Label>() is { } label)
            label.Text = text;
    }
}

public static class Countdown
{
    /// <summary>Lets a text say how long is left until a date.</summary>
    /// <param name="before">Stands before the time.</param>
    /// <param name="over">Takes its place in the end.</param>
    public static void CountTo(
        this Label label,
        DateTime end,
        string before = "",
        string over = "0 Min",
        DateTimeKind kind = DateTimeKind.Local
    )
    {
        var timer = label.Object.GetOrAdd<UGUIDigitalCountdownTimer>();
        (timer.TimerLeadInText, timer.ExpiredText) = (before, over);
        timer.StartCountdownTimer(end, kind);
    }
}
