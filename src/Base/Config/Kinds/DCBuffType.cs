namespace Zephyrine;

/// <summary>The buff of a group of totems.</summary>
public enum DCBuffType
{
    PowerUp,
    ScoreMultiplier,
    Headstart,
    Stumble,
}
