namespace Zephyrine;

/// <summary>One thing that a figure does by itself, such as waiting or hunting.</summary>
public abstract class Behavior : Component
{
    [Live]
    public AIController? AIControl { get; private set; }

    [Live]
    public Pawn? ControlledPawn { get; private set; }

    public virtual void SetController(AIController controller) => AIControl = controller;

    public virtual void SetPawn(Pawn? pawn) => ControlledPawn = pawn;

    public virtual bool CanStartBehavior() => true;

    public virtual bool BehaviorStarted() => true;

    /// <summary>Called when the behaviour has reached its aim.</summary>
    public virtual void BehaviorFinished() { }

    /// <summary>Called when another behaviour takes its place for good.</summary>
    public virtual void BehaviorStopped() { }

    /// <summary>Called when another behaviour comes first for a while.</summary>
    public virtual void BehaviorPaused() { }

    public virtual void BehaviorUnPaused() { }

    /// <summary>Called in each frame while the behaviour is on top; true when it is done.</summary>
    public virtual bool UpdateBehavior() => false;
}

/// <summary>Steers its pawn by a stack of behaviours: the one on top acts, those below wait until it is done.</summary>
public abstract class BehaviorController : AIController
{
    readonly List<Behavior> _stack = [];

    public List<Behavior> BehaviorList { get; } = [];
    public Behavior? CurrBehavior => _stack.Count > 0 ? _stack[^1] : null;

    /// <summary>The types of all behaviours that the figure can have.</summary>
    protected virtual Type[] GetBehaviorList() => [];

    /// <summary>The behaviour with which an idle figure begins; null leaves it idle.</summary>
    protected virtual Behavior? DetermineNextBehavior() => null;

    public virtual void InitializeController()
    {
        foreach (var type in GetBehaviorList())
        {
            if (Object.Add(type) is not Behavior made)
                continue;
            made.SetController(this);
            made.SetPawn(ControlledPawn);
            BehaviorList.Add(made);
        }
    }

    public override void AttachToPawn(Pawn? newControlledPawn)
    {
        base.AttachToPawn(newControlledPawn);
        SetControlledPawnOnBehaviors(ControlledPawn);
    }

    public override void DetachFromPawn()
    {
        PopAllBehaviors();
        base.DetachFromPawn();
        SetControlledPawnOnBehaviors(null);
    }

    public void SetControlledPawnOnBehaviors(Pawn? pawn)
    {
        foreach (var behavior in BehaviorList)
            behavior.SetPawn(pawn);
    }

    /// <summary>False when the behaviour cannot begin now; then the present one goes on.</summary>
    public bool StartBehavior(Behavior? behavior, bool clearBehaviors = false)
    {
        if (behavior is null || !behavior.CanStartBehavior())
            return false;
        PushBehavior(behavior, clearBehaviors);
        return true;
    }

    /// <param name="clearBehaviors">Ends all present behaviours, instead of continuing them afterwards.</param>
    public void PushBehavior(Behavior start, bool clearBehaviors = false)
    {
        if (clearBehaviors)
            PopAllBehaviors();
        else if (CurrBehavior == start)
            PopBehavior(finishedBehavior: false);
        else
            CurrBehavior?.BehaviorPaused();
        _stack.Add(start);
        start.BehaviorStarted();
    }

    public void PopBehavior(bool finishedBehavior)
    {
        if (CurrBehavior is not { } ending)
            return;
        if (finishedBehavior)
            ending.BehaviorFinished();
        else
            ending.BehaviorStopped();
        _stack.RemoveAt(_stack.Count - 1);
        CurrBehavior?.BehaviorUnPaused();
    }

    public void PopAllBehaviors()
    {
        while (_stack.Count > 0)
            PopBehavior(finishedBehavior: false);
    }

    protected override void Update()
    {
        if (CurrBehavior is { } acting && acting.UpdateBehavior())
            PopBehavior(finishedBehavior: true);
        if (CurrBehavior is null)
            StartBehavior(DetermineNextBehavior());
    }
}

/// <summary>Keeps the actions of one figure apart from one another.</summary>
public class ActionManager : Component
{
    /// <summary>In seconds of the game.</summary>
    public double LastActionStopTime { get; private set; }

    public double GetTimeSinceLastActionStop() => Time.Now - LastActionStopTime;

    public virtual void FinishAction() => LastActionStopTime = Time.Now;

    public virtual void StopAction(PawnAction? stoppingAction)
    {
        if (stoppingAction is not null)
            FinishAction();
    }
}

/// <summary>An action that a figure can only repeat after a while. Code that ends the action has to tell its manager, too.</summary>
public class PawnAction : Component
{
    public ActionManager? ActionMgr;

    /// <summary>Seconds since any action of the manager, and since this one.</summary>
    public float GlobalCooldownTime,
        RepeatCooldownTime;

    public bool InProgress { get; private set; }
    public double ActionStartTime { get; private set; }
    public double ActionEndTime { get; private set; }

    public virtual bool CanStartAction() =>
        ActionMgr.Live() is { } manager
        && manager.GetTimeSinceLastActionStop() > GlobalCooldownTime
        && Time.Now - ActionEndTime > RepeatCooldownTime;

    public virtual bool ActionStarted()
    {
        (InProgress, ActionStartTime) = (true, Time.Now);
        return true;
    }

    public virtual void ActionFinished() => (InProgress, ActionEndTime) = (false, Time.Now);

    public virtual void ActionStopped() => ActionFinished();

    public virtual bool UpdateAction() => true;
}
