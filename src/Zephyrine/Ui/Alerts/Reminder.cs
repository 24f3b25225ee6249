namespace Zephyrine;

/// <summary>A message that holds only as long as there is a reason for it.</summary>
public sealed class Reminder(Func<bool> isDue) : AlertMessage
{
    public override bool IsActiveAndViewable() => isDue();
}
