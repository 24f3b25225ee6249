namespace Zephyrine;

/// <summary>What happens when the runner enters a trigger volume.</summary>
public enum TrackTrigger
{
    None,
    CameraTransition,
    Water,
    MissedTurn,
    Obstacle,
    Stumble,
    FallSaver,
    Shadow,
    ZoneStart,
    ZoneStop,
    ZipLineLetGo,
    AnimationStart,
}

/// <summary>Stands beside the box of a trigger volume and says what the volume does.</summary>
public sealed class TrackPieceCollisionInfo : Component
{
    public TrackTrigger Trigger;
    public DeathTypes DeathType = DeathTypes.None;
    public bool ShakeCamera;

    /// <summary>For camera volumes: where the camera goes.</summary>
    public CameraTransition? Transition;

    /// <summary>Whether an animated part with this volume plays as soon as it is shown.</summary>
    public bool PlayAnimationAutomatically() => Trigger is not (TrackTrigger.Stumble or TrackTrigger.AnimationStart);
}
