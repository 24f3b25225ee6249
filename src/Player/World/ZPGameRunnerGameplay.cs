namespace Zephyrine;

/// <summary>The kinds of movement in zones.</summary>
public enum ZPGameRunnerGameplay
{
    Invalid = -1,
    Run,
    Ride,
    WaterSlide,
    Luge,
    DownHillSlide,
}
