namespace Zephyrine;

/// <summary>The runner hits something hard: his hat flies off and comes down on his face, while he sees stars or the like.</summary>
/// <param name="vision">The effect that circles around his head.</param>
/// <param name="shed">The effect of what falls from the obstacle.</param>
public sealed class Crash(ZPRunnerPawn runner, string vision = "Stars", string? shed = null) : Ending(runner)
{
    const float LiesDown = 0.68f,
        SinksIntoCart = 0.4f,
        AboveFace = 0.42f,
        HatOnFace = 0.34f;

    /// <summary>Metres by which a cart rolls back: bent over its edge, its rider would put his head into the stone.</summary>
    const float RollsBack = 0.6f;

    /// <summary>Share of its way that a body still has before it after a tick.</summary>
    const float DriftLeft = 0.88f;

    readonly Imprint _imprint = new();
    readonly bool _isInCart = runner.PreviousState == ZPRunnerPawn.StateType.Riding;
    SceneObject? _vision;

    /// <summary>How far the body still drifts. A runner who has dived rises to the surface, so that he can be seen.</summary>
    Vector3 _drift;

    /// <summary>The camera looks into a cart from above.</summary>
    public override Shot? Shot => _isInCart ? new(new(1.7f, 3.2f, -2.2f), new(0, 1, 0)) : new(new(2.3f, 1.9f, -3.3f), new(0, 0.75f, -0.4f));

    /// <summary>A runner who crashed in a leap still comes down: the camera follows him.</summary>
    public override Vector3 CameraAim =>
        base.CameraAim + new Vector3(0, _isInCart ? 0 : MathF.Max(0, Runner.Body.FeetPosition.Y - Place.Y), 0);

    public override void Begin()
    {
        if (_isInCart)
            _drift = Vector3.Transform(new(0, 0, -RollsBack), Turn);
        else if (Runner.PreviousState == ZPRunnerPawn.StateType.WaterSlide)
            _drift = new(0, -Runner.Movements.WaterSlide.Depth, 0);
        if (Runner.CurrentTrackPiece is { } piece)
            _imprint.Break(piece, Runner.Object);
        if (_imprint.IsSeen)
            Runner.Audio.Play(Noise.breakThrough);
        if (shed is not null)
            Flourish.Show(shed, Place, Turn);
        _vision = Bring(vision);
        if (_vision is not null)
            _vision.Active = false;
        if (LoseHat() is { } hat)
        {
            hat.Speed = Vector3.Transform(new(0, 4.1f, _isInCart ? -3.6f : -1.5f), Turn);
            hat.Tumble = new(-500, 90, 0);
            hat.Ground = _isInCart ? float.NegativeInfinity : Place.Y + HatOnFace;
        }
    }

    protected override void Advance(SceneObject model)
    {
        model.Position += _drift * (1 - DriftLeft);
        _drift *= DriftLeft;
        // In a cart the runner sinks to its bottom instead of lying down.
        if (SecondsBefore < SinksIntoCart && Seconds >= SinksIntoCart && _isInCart)
            Runner.Body.PlayAnimation(CoreAnims.SlideDuckStart);
        if (Seconds < LiesDown || _vision.Live() is not { } seen || Runner.Body.ModelHead.Live() is not { } head)
            return;
        if (!seen.Active)
            Runner.Audio.Play(vision == "Birds" ? Noise.seesBirds : Noise.seesStars, pitch: 1);
        seen.Active = true;
        seen.Position = head.Position + new Vector3(0, AboveFace, 0);
    }

    public override void End()
    {
        base.End();
        _imprint.Mend();
    }
}
