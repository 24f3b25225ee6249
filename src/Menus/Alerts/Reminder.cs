namespace Zephyrine;

/// <summary>A message that holds only as long as there is a reason for it.</summary>
public sealed class Reminder(Func<bool> isDue) : AlertMessage
{
    /// <summary>The message of one that tells how much time is left: it may be read hours later.</summary>
    public Func<string>? Text;

    public override string Message => Text?.Invoke() ?? base.Message;

    public override bool IsActiveAndViewable() => isDue();
}
