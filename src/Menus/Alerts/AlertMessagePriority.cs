namespace Zephyrine;

/// <summary>Which alert goes first.</summary>
public enum AlertMessagePriority
{
    Critical,
    High,
    Normal,
    Medium,
    Low,
}
