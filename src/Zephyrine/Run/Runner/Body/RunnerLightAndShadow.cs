namespace Zephyrine;

/// <summary>
/// The runner's shadow where the quality asks for a soft blob that stays on the path below it. The better qualities let it cast
/// a real one, as all else does.
/// </summary>
public sealed class RunnerLightAndShadow : Component
{
    const float BlobAboveTrack = 0.075f;

    /// <summary>The blob, a child of the runner.</summary>
    public SceneObject? BlobShadow;

    static bool IsBlobWanted => ZPQualitySettingsManager.RunnerAndChaserShadow == ZPQualitySettings.Shadow.Blob;

    public void SetLightParent(SceneObject parent)
    {
        if (!BlobShadow.IsAlive())
            return;
        BlobShadow.SetParent(parent, keepWorld: false);
        (BlobShadow.LocalPosition, BlobShadow.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    public void ActivateShadows(bool on)
    {
        if (BlobShadow.IsAlive())
            BlobShadow.Active = on && IsBlobWanted;
    }

    /// <summary>Keeps the blob on the path under a jumping runner.</summary>
    public void UpdateBlobShadowPositionAndDesiredVisibility(
        bool inBlobShadowDesiredVisibility,
        Vector3 inCurrentPositionOnTrack,
        Vector3 inRunnerVisualPosition,
        Vector3 inCurrentPawnDirection
    )
    {
        if (!BlobShadow.IsAlive())
            return;
        ActivateShadows(inBlobShadowDesiredVisibility);
        if (!BlobShadow.Active)
            return;
        BlobShadow.LocalPosition = new(0, inCurrentPositionOnTrack.Y - inRunnerVisualPosition.Y + BlobAboveTrack, 0);
        BlobShadow.Forward = inCurrentPawnDirection;
    }

    public void OnVisualQualityUpdate() => ActivateShadows(true);
}
