namespace Zephyrine;

/// <summary>Writes the time that is left on the label of its object.</summary>
public sealed class UGUIDigitalCountdownTimer : UICountdownTimer
{
    const string ExpiredText = "0 Min";

    public string TimerLeadInText = "";

    protected override void OnCountdownUpdate(TimeSpan left) => Write(KorvexDateTimeHelper.GetCustomizedCountDownString(left, TimerLeadInText, ""));
    protected override void OnCountdownExpire() => Write(ExpiredText);

    void Write(string text)
    {
        if (Object.Get<Label>() is { } label) label.Text = text;
    }
}
