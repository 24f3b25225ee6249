namespace Zephyrine;

/// <summary>What the button during a run sells.</summary>
public enum ConsumableType
{
    Shield = 0,
    Boost = 2,
    Magnet = 4,
    Bolt = 6,
}
