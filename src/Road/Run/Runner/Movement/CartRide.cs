using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>Sitting in a mine cart, which tilts on one of its wheels as the runner leans.</summary>
public sealed class CartRide(ZPRunnerPawn runner) : SpecialMovement(runner, StateType.Riding)
{
    sealed class Listeners
    {
        public Action? Start,
            Stop;
    }

    static readonly PerGame<Listeners> _listeners = new(static () => new());

    /// <summary>The runner has sat down in a cart, or got out of it.</summary>
    public static event Action OnRidingStart
    {
        add => _listeners.Value.Start += value;
        remove => _listeners.Value.Start -= value;
    }
    public static event Action OnRidingStop
    {
        add => _listeners.Value.Stop += value;
        remove => _listeners.Value.Stop -= value;
    }

    public override float SlideLength => 1;

    public override bool Start(StartStateType how)
    {
        var cart = Movements.SetActiveVehicle(Runner.CurrentTrackPiece!.GetZoneID());
        if (Model is { } model)
            cart?.AttachTo(model);
        // A runner who is in the air sits down when he lands; until then the cart rolls below him.
        if (Runner.Actions.IsJumping)
            return true;
        Runner.Actions.StopDucking();
        Runner.SetState(State);
        _listeners.Value.Start?.Invoke();
        if (how == StartStateType.Normal)
        {
            cart?.PlayAnimation(VehicleAnims.Enter, blend: false);
            Body.PlayAnimation(CoreAnims.Enter);
        }
        cart?.PlayAnimation(VehicleAnims.Default, queue: how == StartStateType.Normal, blend: how == StartStateType.Normal);
        Body.PlayAnimation(CoreAnims.Default, queued: how == StartStateType.Normal, blend: how == StartStateType.Normal);
        return true;
    }

    public override void Move(float dt)
    {
        if (Model is { } model)
            Movements.RollVehicle(model);
    }

    public override void StartSlide() => Body.PlayAnimation(CoreAnims.SlideDuckStart);

    public override void EndSlide() => Body.PlayAnimation(CoreAnims.Default);

    protected override void End(StartStateType how)
    {
        _listeners.Value.Stop?.Invoke();
        Movements.Rise();
        // A cart runs in the middle of the road however far the runner leaned, so he sets out from there.
        Runner.PlayerXOffset = 0;
        Body.PlayAnimation(CoreAnims.Exit);
        Body.SetAnimMap();
        Body.PlayAnimation(CoreAnims.Default, queued: true);
    }
}
