namespace Zephyrine;

/// <summary>An item that a piece of the track wants to have, and where: the item itself is made in a later frame.</summary>
/// <param name="TimeWhenQueuedToAdd">In game seconds since the start.</param>
public readonly record struct BonusItemDeferredSetupData(
    Vector3 StartPosition,
    Quaternion StartRotation,
    BonusItemType ItemType,
    TrackPiece Owner,
    float HeightAboveGround,
    double TimeWhenQueuedToAdd
);
