namespace Zephyrine;

/// <summary>A figure that a controller can take over.</summary>
public abstract class Pawn : Component
{
    [Live]
    public Controller? Controller { get; private set; }

    /// <summary>Metres a second of its last own move.</summary>
    [Live]
    public float MovementSpeed { get; private set; } = 1;

    /// <summary>Readies the pawn for a run; <see cref="DestroyPawn"/> ends what began here.</summary>
    public virtual void InitializePawn() { }

    public virtual void DestroyPawn() { }

    public virtual void OnControllerAttach(Controller controller) => Controller = controller;

    public virtual void OnControllerDetach() => Controller = null;

    public virtual void MovePawnInDirection(Vector3 direction, float movementSpeed, float maxDistance)
    {
        MovementSpeed = movementSpeed;
        Object.Position += direction * MathF.Min(MathF.Max(Time.Delta * movementSpeed, 0), maxDistance);
    }

    public virtual void MovePawnToLocation(Vector3 location) => Object.Position = location;

    public void SetPawnRotation(Vector3 direction) => Object.Forward = direction;
}
