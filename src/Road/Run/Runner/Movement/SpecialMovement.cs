using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>How a special movement begins: by its entrance, or at once, as after a revival.</summary>
public enum StartStateType
{
    Normal,
    Immediate,
}

/// <summary>
/// A way of getting along other than on one's feet. The runner's node follows the track as ever; a movement decides how the
/// body sits, hangs or glides above it.
/// </summary>
public abstract class SpecialMovement(ZPRunnerPawn runner, StateType state)
{
    /// <summary>Metres above the path from which the ground of a channel is looked for.</summary>
    const float EyeHeight = 4.48f;
    const float LongestLook = 20,
        TurnsASecond = 3;

    /// <summary>In a channel there is more room aside.</summary>
    protected const float HollowLaneWidth = 1.15f;

    protected ZPRunnerPawn Runner => runner;
    protected RunnerBody Body => runner.Body;
    protected SceneObject? Model => runner.ModelObject.Live();
    protected RunnerMovements Movements => runner.Movements;

    public StateType State => state;
    protected bool IsActive => runner.CurrentState == state;

    /// <summary>Metres aside when the runner leans fully.</summary>
    public virtual float LaneWidth => ZPRunnerPawn.LaneWidth;

    /// <summary>False when the runner cannot begin now; then nothing has changed.</summary>
    public abstract bool Start(StartStateType how);

    /// <param name="how">Immediate leaves out the exit, when another movement takes over.</param>
    public void Stop(StartStateType how = StartStateType.Normal)
    {
        if (!IsActive)
            KorvexLog.Warn(LogChannel, $"{GetType().Name} ends while the runner is {runner.CurrentState}");
        else
            runner.Actions.StopDucking();
        End(how);
        runner.SetState(StateType.Running);
    }

    protected abstract void End(StartStateType how);

    /// <summary>Moves the body, once a frame.</summary>
    public virtual void Move(float dt) { }

    // What the movement makes of the player's wishes to jump and to slide. Some know neither.

    /// <summary>The wish to jump was used up without a jump.</summary>
    public virtual bool TakesJump() => false;

    /// <summary>Share of a runner's take-off speed; at 0 there is no jump.</summary>
    public virtual float JumpShare => 0;

    public virtual void PlayJump(CoreAnims clip) => Body.PlayAnimation(clip, blend: false);

    public virtual void Land() { }

    /// <summary>Seconds of a slide; at 0 there is none.</summary>
    public virtual float SlideLength => 0;
    public virtual float SlideHeight => RunnerActions.Bent;

    public virtual void StartSlide() { }

    public virtual void EndSlide() { }

    /// <summary>The runner is in the air, or falls, or is dead.</summary>
    protected bool IsBusy => runner.CurrentState is StateType.Dead or StateType.ZipLine or StateType.Falling || runner.Actions.IsJumping;

    /// <summary>In a channel the body lies on the ground wherever the runner leans, or leaps from there, and some metres deeper.</summary>
    protected void ClingToGround(float dt, float deeper = 0)
    {
        if (Model is not { } model || runner.CurrentTrackPiece is not { TieToGroundCollider: { } ground } piece)
            return;
        float leap = runner.Object.Position.Y - runner.CurrentPosition.Y;
        var eye = runner.CurrentPosition + new Vector3(0, EyeHeight, 0);
        if (
            !Physics.Ray(
                eye,
                runner.Object.Position with { Y = runner.CurrentPosition.Y } - eye,
                LongestLook,
                1 << ground.Object.Layer,
                out var hit
            )
        )
            KorvexLog.Error(LogChannel, $"no ground below the runner on {piece.Object.Name}");
        else if (hit.Collider == ground)
        {
            model.Rotation = Quaternion.Slerp(
                model.Rotation,
                Space.Look(runner.Object.Forward, hit.Normal),
                MathF.Min(1, dt * TurnsASecond)
            );
            model.Position = hit.Point + new Vector3(0, leap + deeper, 0);
        }
    }
}
