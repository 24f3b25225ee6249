namespace Zephyrine;

/// <summary>Whether the camera glides to its new place or is there at once.</summary>
public enum CameraTransitionHandleType
{
    Normal,
    Immediate,
}

/// <summary>Moves the eye of a game mode.</summary>
public abstract class CameraController : Component
{
    public virtual void InitializingGame() { }

    public virtual void DestroyingGame() { }

    public virtual void HandleCameraTransition(CameraTransition inTransition, CameraTransitionHandleType inCameraTransitionHandle) { }

    public virtual void ApplyCurrentTransition() { }
}
