namespace Zephyrine;

/// <summary>The kinds of play that a zone can ask for.</summary>
public enum ZPGameRunnerGameplay
{
    Invalid = -1,
    Run,
    Ride,
    WaterSlide,
    Luge,
    DownHillSlide,
}
