namespace Zephyrine;

/// <summary>A shake that fades evenly until it ends.</summary>
public sealed class CameraShake
{
    /// <summary>Metres at the start.</summary>
    public float Magnitude;
    public float Duration,
        FrequencyMultiplier = 1;
}
