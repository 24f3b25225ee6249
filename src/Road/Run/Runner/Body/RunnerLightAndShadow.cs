namespace Zephyrine;

/// <summary>
/// A soft blob on the path below the runner. In the better qualities he casts a real shadow, and the blob only shows where he will land.
/// </summary>
public sealed class RunnerLightAndShadow : Component
{
    const float BlobAboveTrack = 0.075f;

    /// <summary>Metres above the path from which the runner is in the air, and at which the blob has its full size.</summary>
    const float LeavesGround = 0.1f,
        HighUp = 0.7f;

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
        float height = inRunnerVisualPosition.Y - inCurrentPositionOnTrack.Y,
            size = IsBlobWanted ? 1 : Math.Clamp((height - LeavesGround) / (HighUp - LeavesGround), 0, 1);
        BlobShadow.Active =
            inBlobShadowDesiredVisibility && size > 0 && ZPQualitySettingsManager.RunnerAndChaserShadow != ZPQualitySettings.Shadow.None;
        if (!BlobShadow.Active)
            return;
        BlobShadow.LocalScale = new(size);
        BlobShadow.LocalPosition = new(0, BlobAboveTrack - height, 0);
        BlobShadow.Forward = inCurrentPawnDirection;
    }

    public void OnVisualQualityUpdate() => ActivateShadows(true);
}
