using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>Riding something that glides: the body keeps its balance by itself, and leaps with what it rides.</summary>
public abstract class Sledding(ZPRunnerPawn runner, StateType state) : SpecialMovement(runner, state)
{
    /// <summary>Take-off shares: on the level, and on the steepest way down. Each metre a second downwards costs a part.</summary>
    const float JumpOnLevel = 0.75f,
        JumpOnSteep = 0.3f,
        FallThatCostsAll = 14;

    /// <summary>Metres by which the glow of powers goes aside with a runner who leans fully.</summary>
    protected abstract float EffectsAside { get; }

    /// <summary>Metres by which the glow of powers sinks with a runner who bends down.</summary>
    protected virtual float EffectsWhenBent => 0;

    /// <summary>Whether the runner comes back to a calm stance between other idle clips, as on a board.</summary>
    protected virtual bool RestsBetweenPlay => false;

    public override bool Start(StartStateType how)
    {
        if (IsBusy)
            return false;
        Runner.Actions.StopDucking();
        Runner.SetState(State);
        int zone = Runner.CurrentTrackPiece!.GetZoneID();
        Body.SetCurrentAnimMap(zone);
        if (Movements.SetActiveVehicle(zone) is { } sled)
        {
            if (how == StartStateType.Normal)
                sled.PlayAnimation(VehicleAnims.Enter);
            sled.PlayAnimation(VehicleAnims.Default, queue: how == StartStateType.Normal, blend: how == StartStateType.Normal);
        }
        Runner.Animator.StartActivity(Runner.ModelAnimComp, Body, how, RestsBetweenPlay);
        StartTrail();
        return true;
    }

    /// <summary>What it leaves behind; nothing while it flies.</summary>
    protected SceneObject? Trail { get; private set; }

    void StartTrail() =>
        Trail = Runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.Constant, on: Movements.ActiveVehicle?.EffectsAttachment);

    public override void Move(float dt)
    {
        float aside = Runner.Actions is { IsJumping: false, IsDucking: false } ? Runner.PlayerXOffset * EffectsAside : 0;
        Runner.VFX.SetAllPowerEffectOffset(aside, Runner.Actions.IsDucking ? EffectsWhenBent : 0, 0);
    }

    public override float JumpShare =>
        Runner.CurrentDirection.Y >= 0
            ? JumpOnLevel
            : MathF.Max(JumpOnSteep, JumpOnLevel - MathF.Abs(Runner.CurrentDirection.Y) * Runner.CurrentSpeed / FallThatCostsAll);

    public override void PlayJump(CoreAnims clip)
    {
        Runner.VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.Constant);
        Runner.Animator.PlayAction(clip);
    }

    public override void Land()
    {
        Runner.Animator.StopAction();
        Body.GiveWay();
        Runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.Land, 1, autoDespawn: true);
        StartTrail();
    }

    protected override void End(StartStateType how)
    {
        Runner.Animator.Stop();
        Runner.VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.Constant);
        Movements.Rise();
        bool flies = Runner.Actions.IsJumping;
        if (how == StartStateType.Normal && !flies)
            Body.PlayAnimation(CoreAnims.Exit);
        Body.SetAnimMap();
        // A runner who leaves the sled in the air shows a jump; running begins with the landing.
        if (how == StartStateType.Normal)
            Body.PlayAnimation(flies ? CoreAnims.Jump : CoreAnims.Default, queued: !flies);
    }
}

/// <summary>Lying on a sled in an icy channel.</summary>
public sealed class Luge(ZPRunnerPawn runner) : Sledding(runner, StateType.Luge)
{
    public override float LaneWidth => HollowLaneWidth;
    protected override float EffectsAside => 0.2f;

    public override void Move(float dt)
    {
        base.Move(dt);
        ClingToGround(dt);
    }

    public override float SlideLength => 1;

    public override void StartSlide() => Runner.Animator.PlayAction(CoreAnims.SlideDuckStart);

    public override void EndSlide() => Runner.Animator.StopAction();
}

/// <summary>Standing on a board, down an open slope.</summary>
public sealed class DownHillSlide(ZPRunnerPawn runner) : Sledding(runner, StateType.DownHillSlide)
{
    /// <summary>Degrees of lean to the left and to the right, and metres by which the leaning board digs in.</summary>
    const float MostLeft = 21.5f,
        MostRight = 27,
        DigsIn = 0.1f;
    const float LeansASecond = 3;

    /// <summary>A boost hardly lets the board leave the ground.</summary>
    const float JumpWhileBoosted = 0.001f;

    float _roll;

    protected override float EffectsAside => -0.27f;
    protected override float EffectsWhenBent => RunnerActions.BentEffects;
    protected override bool RestsBetweenPlay => true;

    public override bool Start(StartStateType how)
    {
        _roll = 0;
        return base.Start(how);
    }

    public override void Move(float dt)
    {
        base.Move(dt);
        if (Model is not { } model)
            return;
        float aside = Runner.PlayerXOffset;
        if (Runner.Actions.IsJumping)
            _roll = 0;
        else
        {
            _roll += (-aside * (aside < 0 ? MostLeft : MostRight) - _roll) * MathF.Min(1, dt * LeansASecond);
            float deep = aside * aside * DigsIn;
            model.LocalPosition = new(0, -deep, 0);
            // The board digs in, but its trail must stay on the snow to be seen.
            if (Trail.Live() is { } trail)
                trail.LocalPosition = new(0, deep, 0);
        }
        model.LocalRotation = Space.FromAngles(0, 0, _roll);
    }

    public override float JumpShare =>
        Runner.Powers.GetSpeedBoostState() == RunnerPowers.SpeedBoostState.Active ? JumpWhileBoosted : base.JumpShare;

    public override float SlideLength => 0.75f;

    public override void StartSlide()
    {
        Runner.Audio.PlaySlide();
        Runner.Animator.PlayActionQueue(CoreAnims.SlideDuckStart, CoreAnims.SlideDuckIdle);
        Runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.SlideDuck);
    }

    public override void EndSlide()
    {
        Runner.Animator.StopAction();
        Runner.VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.SlideDuck);
    }
}
