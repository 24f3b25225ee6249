namespace Zephyrine;

/// <summary>The camera of a zone.</summary>
public sealed class CameraSettings : Component
{
    public CameraTransition Transition = new();
}
