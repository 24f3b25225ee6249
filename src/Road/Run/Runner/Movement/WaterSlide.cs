/*
 * Rides the runner down a channel of water, with a slide as a dive and a jump as the way back up.
 * Start sets the state, clip, collision and trail; from then on Move advances one of two clocks
 * each frame. Depth turns that clock into a height, which ClingToGround adds to the ground it
 * finds. StartSlide and EndSlide flip IsUnderWater and swap the surface trail for the diving
 * effect, and End clears both.
 */
using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>Shooting down a channel of water. A slide dives, a jump comes up again.</summary>
public sealed class WaterSlide(ZPRunnerPawn runner) : SpecialMovement(runner, StateType.WaterSlide)
{
    const float UnderWaterDuration = 1,
        TimeToDive = 0.25f,
        TimeToSurface = 0.5f,
        TimeToSurfaceByWish = 0.25f;

    /// <summary>Metres.</summary>
    const float UnderWaterYOffset = -0.3f;
    const float TimeToFirstSplash = 0.25f;
    const float SwimmingHeight = 0.05f;

    /// <summary>In the space of the body, which lies on its back.</summary>
    static readonly Vector3 WaterSlideTrailOffset = new(0, 0, 0.6f);

    public override float LaneWidth => HollowLaneWidth;

    /// <summary>
    /// Seconds since the dive began and since surfacing began. A dive 0.1 s old gives a Depth of
    /// -0.3 * 0.4 = -0.12; surfacing by wish for 0.1 s gives -0.3 * 0.6 = -0.18. Start sets the
    /// surface clock to 0.5, so that Depth is 0 whichever surfacing time the last ride left.
    /// </summary>
    float _diveTime,
        _surfaceTime,
        _timeToSurface = TimeToSurface;

    public bool IsUnderWater { get; private set; }

    /// <summary>Metres by which the body is below the surface, as a negative number.</summary>
    public float Depth =>
        UnderWaterYOffset * (IsUnderWater ? MathF.Min(1, _diveTime / TimeToDive) : MathF.Max(0, 1 - _surfaceTime / _timeToSurface));

    public override bool Start(StartStateType how)
    {
        if (IsBusy)
            return false;
        Runner.Actions.StopDucking();
        Runner.SetState(State);
        (IsUnderWater, _surfaceTime) = (false, TimeToSurface);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.slide);
        if (how == StartStateType.Normal)
            Body.PlayAnimation(CoreAnims.Enter);
        // After an entrance the idle clip waits its turn; an immediate start cuts straight to it.
        Body.PlayAnimation(CoreAnims.Default, queued: how == StartStateType.Normal, blend: how == StartStateType.Normal);
        Runner.Collision.Center = new(0, RunnerActions.Bent, 0);
        StartTrail();
        // The dust of the last steps on stone would drift over the water.
        Model?.Below<Footsteps>()?.Dust.Live()?.Clear();
        AudioManager.Instance?.PlayAmbientWater(Runner.Object, play: true, 1, 1, 0);
        Runner.Delay(TimeToFirstSplash, () =>
        {
            // The ride may have ended within the quarter second.
            if (!IsActive)
                return;
            Runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.Enter, 1, autoDespawn: true);
            Splash(1, 1);
        });
        return true;
    }

    public override void Move(float dt)
    {
        if (IsUnderWater)
            _diveTime += dt;
        else
            _surfaceTime += dt;
        ClingToGround(dt, Depth);
        // Repeated each frame, because a power effect that starts during the ride is placed at the
        // body's origin.
        Runner.VFX.SetAllPowerEffectOffset(0, RunnerActions.BentEffects, 0);
    }

    void StartTrail()
    {
        // Each start puts the effect back at the origin, so the offset has to follow it; null
        // means that there is no effect to move.
        if (Runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.Constant) is { } trail)
            trail.LocalPosition = WaterSlideTrailOffset;
    }

    // Diving

    public override float SlideLength => UnderWaterDuration;
    public override float SlideHeight => SwimmingHeight;

    public override void StartSlide()
    {
        (IsUnderWater, _diveTime) = (true, 0);
        Splash(0.5f, 0.8f);
        Body.PlayAnimation(CoreAnims.SlideDuckStart);
        Body.PlayAnimation(CoreAnims.SlideDuckIdle, queued: true);
        Runner.VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.Constant);
        Runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.SlideDuck);
    }

    public override void EndSlide()
    {
        // At the surface, going on would set the clock to 0 and drop the body to -0.3 at once.
        if (!IsUnderWater)
            return;
        IsUnderWater = false;
        _surfaceTime = 0;
        _timeToSurface = TimeToSurface;
        Runner.Collision.Center = new(0, RunnerActions.Bent, 0);
        Body.PlayAnimation(CoreAnims.Default);
        Splash(0.5f, 0.7f);
        Runner.VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.SlideDuck);
        StartTrail();
    }

    public override bool TakesJump()
    {
        if (!IsUnderWater)
            return true;
        Runner.Actions.StopDucking();
        // Set after the slide is stopped, since EndSlide puts the slower 0.5 s back.
        _timeToSurface = TimeToSurfaceByWish;
        return true;
    }

    protected override void End(StartStateType how)
    {
        IsUnderWater = false;
        Movements.Rise();
        Body.SetAnimMap();
        Body.PlayAnimation(CoreAnims.Default);
        Runner.VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.Constant);
        Runner.VFX.ResetEnvironmentEffect(PawnEnvironmentEffectType.SlideDuck);
        Splash(1, 0.8f);
        AudioManager.Instance?.PlayAmbientWater(Runner.Object, play: false, 1, 1, 0);
    }

    static void Splash(float volume, float pitch) => AudioManager.Instance?.PlayFX(AudioManager.Effects.splashEntry, volume, pitch);
}
