namespace Zephyrine;

/// <summary>What perks count in a run: times, or metres.</summary>
public enum PerkCount
{
    Jumps,
    SlidedUnderObstacle,
    StumbleAvoided,
    DistanceTravelled,
    DistanceNoCoinCollected,
    DistanceWithTilt,
    DistanceWithoutTilt,
}
