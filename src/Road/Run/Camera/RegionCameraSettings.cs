namespace Zephyrine;

/// <summary>How far the camera sees in a region, where it usually stands, and its flights there.</summary>
public sealed class RegionCameraSettings : Component
{
    public float NearClipPlane = 0.5f,
        FarClipPlane = 77;
    public Color BackgroundColor = new(0.76f, 0.68f, 1);

    /// <summary>The region's usual camera values; null keeps those of the game.</summary>
    public CameraTransition? Override;

    /// <summary>The flight over the region, then that at the start of a run.</summary>
    public List<Clip?> CameraClips = [];

    (float Near, float Far, Color? Background)? _before;

    public void ApplyCameraOverrides(ZPCameraController? camera)
    {
        if (camera is not { Eye: { } eye })
            return;
        _before ??= (eye.Near, eye.Far, eye.Background);
        eye.Near = NearClipPlane;
        eye.Far = FarClipPlane;
        eye.Background = BackgroundColor;
        camera.DefaultFarClip = FarClipPlane;
        if (Override is not null)
            camera.ApplyRegionDefaultTransitionOverrides(Override);
    }

    public void CleanupCameraOverrides(ZPCameraController? camera)
    {
        if (_before is not { } before || camera is not { Eye: { } eye })
            return;
        (eye.Near, eye.Far, eye.Background) = before;
        camera.DefaultFarClip = before.Far;
        _before = null;
    }
}
