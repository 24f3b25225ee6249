namespace Zephyrine;

/// <summary>Over the brink: the runner stands in the air until he notices, and his hat falls more slowly than he does.</summary>
public class Fall(ZPRunnerPawn runner) : Ending(runner)
{
    protected const float HangTime = 0.34f,
        FallTime = 0.5f;
    const float StopsWithin = 1.3f,
        StopsAt = 7,
        FromBelow = 0.8f;

    /// <summary>Seconds until the hat flies off: first the runner must have looked up, or it would lie over his face.</summary>
    const float HatStays = HangTime + 0.12f;

    /// <summary>Seconds in which the camera looks up again from where the runner has gone.</summary>
    const float ComesBack = 0.5f;

    /// <summary>
    /// Metres that a runner moves who steps off a narrow path: also ahead, because straight beside him he would hang over the piece that he
    /// has passed.
    /// </summary>
    const float StepsAhead = 1.07f,
        StepsAside = 0.4f;

    /// <summary>Metres from the middle of the road beyond which nothing sticks out from half of it.</summary>
    const float ClearOfPath = 1.25f;

    /// <summary>Metres beyond the runner at which the camera stands: from the road's side, the road would hide where he falls.</summary>
    const float BeyondHim = 0.65f;

    readonly float _side = runner.Dangers.SideOfStep;

    /// <summary>How far the runner gets before he stops in the air, seen from where he was.</summary>
    readonly Vector3 _way = WayOf(runner);

    public override Shot? Shot =>
        _side == 0
            ? new(new(0.4f, 4.3f, _way.Z - 1.7f), new(0, 0.3f, _way.Z))
            : new(new(MathF.Abs(_way.X) + BeyondHim, 4.3f, _way.Z - 1.45f), new(0, 0.3f, _way.Z));
    protected override float Side => _side == 0 ? base.Side : _side;

    /// <summary>The camera follows the runner while he falls, and then turns to what is left of him.</summary>
    public override Vector3 CameraAim =>
        Vector3.Lerp(Runner.Body.FeetPosition, Left, Math.Clamp((Seconds - HangTime - FallTime) / ComesBack, 0, 1))
        + new Vector3(0, Shot!.Value.Aim.Y, 0);
    public override Vector3 Middle => Hat.Live()?.Object.Position ?? base.Middle;

    /// <summary>The point in the air at which the runner stops and falls.</summary>
    protected Vector3 Way => Over(1);
    protected virtual float Depth => 5.5f;

    /// <summary>Where the camera looks when the runner is gone.</summary>
    protected virtual Vector3 Left => Way;

    /// <summary>Degrees by which the runner leans back as he falls, to look up.</summary>
    protected virtual float LeansBack => 65;

    Vector3 Over(float share) => Place + Vector3.Transform(_way * share, Turn);

    static Vector3 WayOf(ZPRunnerPawn runner)
    {
        var dangers = runner.Dangers;
        // On a slope the runner is far out before he falls: stop him at the middle of the gap, or he would fall through its other side.
        if (dangers.SideOfStep == 0)
            return new(0, 0, MathF.Min(StopsWithin, dangers.MetresToGap));
        float aside = Vector3.Dot(runner.Object.Position - runner.CurrentPosition, runner.Object.Right) * dangers.SideOfStep;
        return new(dangers.SideOfStep * MathF.Max(StepsAside, ClearOfPath - aside), 0, StepsAhead);
    }

    protected override void Advance(SceneObject model)
    {
        if (IsGone)
            return;
        float drop = MathF.Max(0, Seconds - HangTime) / FallTime;
        model.Position = Over(1 - MathF.Exp(-StopsAt * Seconds)) - new Vector3(0, Depth * drop * drop, 0);
        // The runner looks round before he falls.
        model.Rotation = Quaternion.Slerp(
            model.Rotation,
            Turn * Space.FromAngles(0, 180, 0) * Space.FromAngles(drop > 0 ? -LeansBack : 0, 0, 0),
            0.2f
        );
        if (SecondsBefore < HatStays && Seconds >= HatStays)
            Notice();
        if (drop >= 1)
            Arrive(model);
    }

    protected virtual void Notice()
    {
        // The hat flies to the side: above the runner it would hide his face from the camera. Not far, so that it stays in the picture and
        // out of the path.
        if (LoseHat() is { } hat)
        {
            hat.Speed = Vector3.Transform(new(_side < 0 ? -2.6f : 2.6f, 0.6f, -1.5f), Turn);
            hat.Tumble = new(30, 140, 50);
            hat.Weight = 0.2f;
            hat.Glide = 0.94f;
        }
    }

    protected virtual void Arrive(SceneObject model)
    {
        Vanish("Cloud", model.Position);
        Runner.Audio.Play(Noise.vanish, FromBelow);
    }
}
