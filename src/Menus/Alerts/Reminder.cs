namespace Zephyrine;

/// <summary>A message that holds only as long as there is a reason for it.</summary>
public sealed class Reminder : AlertMessage
{
    readonly Func<string> _text;
    readonly Func<bool> _isDue;

    /// <param name="text">Asked whenever somebody reads it, which may be hours later.</param>
    /// <param name="go">Where the first button leads.</param>
    /// <param name="answered">Called with either answer.</param>
    public Reminder(int id, string title, Func<string> text, string yes, Func<bool> isDue, Action go, Action? answered = null)
        : base(id, AlertMessageType.Information, title, yes: yes, no: "关闭") =>
        (_text, _isDue, Accepted, Declined) = (text, isDue, answered + go, answered);

    public override string Message => _text();

    public override bool IsActiveAndViewable() => _isDue();
}
