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
