namespace Zephyrine;

/// <summary>Where a camera value of a transition comes from.</summary>
public enum CameraSettingsType
{
    /// <summary>The region's usual value.</summary>
    Default,

    /// <summary>Stays as it is.</summary>
    Inherit,

    /// <summary>The transition's own value.</summary>
    Custom,
}

/// <summary>Where the camera goes relative to the runner. Angles in degrees, distances in metres.</summary>
public sealed class CameraTransition
{
    /// <summary>Turns the camera in its own frame after it has aimed.</summary>
    public Vector3 CameraFixedRotation;

    /// <summary>Turns the camera around the point it looks at.</summary>
    public Vector3 CameraFocusRotation;
    public Vector3 CameraFollowOffset;
    public Vector3 CameraFocusOffset;
    public float CameraFollowDistance;
    public float CameraFocusDistance;
    public float CameraPitchHeight;

    /// <summary>Share of the way that is made each frame.</summary>
    public float CameraChangeRate;

    public CameraSettingsType FocusRotationSettings,
        FixedRotationSettings,
        FollowOffsetSettings,
        FocusOffsetSettings,
        FollowDistanceSettings,
        FocusDistanceSettings,
        PitchHeightSettings,
        ChangeRateSettings;
}
