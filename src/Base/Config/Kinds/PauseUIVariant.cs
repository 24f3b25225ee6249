namespace Zephyrine;

/// <summary>Which pages the pause screen shows.</summary>
public enum PauseUIVariant
{
    None,
    All,
}
