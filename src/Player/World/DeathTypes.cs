namespace Zephyrine;

/// <summary>The ways in which a runner can die.</summary>
public enum DeathTypes
{
    Fall,
    Eaten,
    Fire,
    MineDuck,
    MineLedge,
    Mine,
    Wheel,
    WaterLeft,
    Ledge,
    SceneryTree,
    SceneryRock,
    DeathThrow,
    None,
    WaterRight,
}
