namespace Zephyrine;

/// <summary>Something that a piece of the track has asked for. Whoever makes it later goes by this.</summary>
/// <param name="TimeWhenQueuedToAdd">In game seconds since the start.</param>
public readonly record struct BonusItemDeferredSetupData(
    Vector3 StartPosition,
    Quaternion StartRotation,
    BonusItemType ItemType,
    TrackPiece Owner,
    float HeightAboveGround,
    double TimeWhenQueuedToAdd
);
