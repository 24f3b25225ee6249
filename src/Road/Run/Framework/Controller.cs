namespace Zephyrine;

/// <summary>Steers at most one pawn at a time and hangs below it meanwhile.</summary>
public abstract class Controller : Component
{
    [Live]
    public Pawn? ControlledPawn { get; private set; }

    public virtual void Initialize() { }

    public virtual void DestroyController() => DetachFromPawn();

    public virtual void AttachToPawn(Pawn? newControlledPawn)
    {
        if (newControlledPawn.Live()?.Controller.Live() is { } other && other != this)
            other.DetachFromPawn();
        if (ControlledPawn.IsAlive())
        {
            if (ControlledPawn == newControlledPawn)
                return;
            DetachFromPawn();
        }
        if (newControlledPawn == null)
            return;
        ControlledPawn = newControlledPawn;
        Object.SetParent(newControlledPawn.Object);
        newControlledPawn.OnControllerAttach(this);
    }

    public virtual void DetachFromPawn()
    {
        if (ControlledPawn is null)
            return;
        ControlledPawn.OnControllerDetach();
        Object.SetParent(null);
        ControlledPawn = null;
    }
}

/// <summary>Steers a pawn by the player's hands.</summary>
public abstract class PlayerController : Controller;

/// <summary>Steers a pawn by itself. It rests while it has none.</summary>
public abstract class AIController : Controller
{
    public override void AttachToPawn(Pawn? newControlledPawn)
    {
        base.AttachToPawn(newControlledPawn);
        if (ControlledPawn is not null)
            Object.Active = true;
    }

    public override void DetachFromPawn()
    {
        base.DetachFromPawn();
        Object.Active = false;
    }
}
