namespace Zephyrine;

/// <summary>Over the brink: he stands in the air until he notices, and only the hat takes its time on the way down.</summary>
public class Fall(ZPRunnerPawn runner) : Ending(runner)
{
    protected const float HangTime = 0.34f,
        FallTime = 0.5f;
    const float StopsWithin = 1.3f,
        StopsAt = 7,
        FromBelow = 0.8f;

    /// <summary>Seconds in which the view comes back up from where he has gone.</summary>
    const float ComesBack = 0.5f;

    /// <summary>Degrees. Straight aside he would still hang over what lies behind him.</summary>
    const float AsideFromPath = 35;

    /// <summary>Down a slope he is far out before he notices, and must not fall through the other side. Who steps off aside may have left a gap behind.</summary>
    readonly float _stop = runner.Dangers.HasSteppedOff ? StopsWithin : MathF.Min(StopsWithin, runner.Dangers.MetresToGap);
    readonly Quaternion _over = Space.FromAngles(0, AsideFromPath * runner.Dangers.SideOfStep, 0);

    public override Shot? Shot => new(new(0.4f, 4.3f, _stop - 1.7f), new(0, 0.3f, _stop));

    /// <summary>Looks after him as long as he is there, and then for what he has left.</summary>
    public override Vector3 CameraAim =>
        Vector3.Lerp(Runner.Body.FeetPosition, Left, Math.Clamp((Seconds - HangTime - FallTime) / ComesBack, 0, 1))
        + new Vector3(0, Shot!.Value.Aim.Y, 0);
    public override Vector3 Middle => Hat.Live()?.Object.Position ?? base.Middle;

    /// <summary>Below the brink.</summary>
    protected Vector3 Way => Over(_stop);
    protected virtual float Depth => 5.5f;

    /// <summary>Where something is still to be seen of him.</summary>
    protected virtual Vector3 Left => Way;

    /// <summary>Degrees by which he leans back on his way down, to look up.</summary>
    protected virtual float LeansBack => 65;

    Vector3 Over(float metres) => Place + Vector3.Transform(new(0, 0, metres), Turn * _over);

    protected override void Advance(SceneObject model)
    {
        if (IsGone)
            return;
        float drop = MathF.Max(0, Seconds - HangTime) / FallTime;
        model.Position = Over(_stop * (1 - MathF.Exp(-StopsAt * Seconds))) - new Vector3(0, Depth * drop * drop, 0);
        // First he looks round.
        model.Rotation = Quaternion.Slerp(
            model.Rotation,
            Turn * Space.FromAngles(0, 180, 0) * Space.FromAngles(drop > 0 ? -LeansBack : 0, 0, 0),
            0.2f
        );
        if (SecondsBefore < HangTime && drop > 0)
            Notice();
        if (drop >= 1)
            Arrive(model);
    }

    protected virtual void Notice()
    {
        // Aside, or it would hide his face from whoever looks down on him; but not out of the picture, which closes in on it.
        if (LoseHat() is { } hat)
            (hat.Speed, hat.Tumble, hat.Weight, hat.Glide) = (Vector3.Transform(new(2.6f, 0.6f, 0), Turn), new(30, 140, 50), 0.2f, 0.94f);
    }

    protected virtual void Arrive(SceneObject model)
    {
        Vanish("Cloud", model.Position);
        Runner.Audio.Play(Noise.vanish, FromBelow);
    }
}
