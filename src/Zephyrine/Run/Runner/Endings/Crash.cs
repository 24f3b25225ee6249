namespace Zephyrine;

/// <summary>
/// Against something hard, which keeps his shape: the hat flies off and comes down on its owner's face, who sees things by then.
/// </summary>
/// <param name="vision">What he sees.</param>
/// <param name="shed">What comes down from the thing.</param>
public sealed class Crash(ZPRunnerPawn runner, string vision = "Stars", string? shed = null) : Ending(runner)
{
    const float LiesDown = 0.68f,
        AboveFace = 0.42f,
        HatOnFace = 0.34f;

    readonly Imprint _imprint = new();
    SceneObject? _vision;

    public override Shot? Shot => new(new(2.3f, 1.9f, -3.3f), new(0, 0.75f, -0.4f));

    public override void Begin()
    {
        if (Runner.CurrentTrackPiece is { } piece)
            _imprint.Break(piece, Runner.Object);
        if (shed is not null)
            Flourish.Show(shed, Place, Turn);
        _vision = Bring(vision);
        if (_vision is not null)
            _vision.Active = false;
        if (LoseHat() is { } hat)
            (hat.Speed, hat.Tumble, hat.Ground) = (Vector3.Transform(new(0, 4.1f, -1.5f), Turn), new(-500, 90, 0), Place.Y + HatOnFace);
    }

    protected override void Advance(SceneObject model)
    {
        if (Seconds < LiesDown || _vision.Live() is not { } seen || Runner.Body.ModelHead.Live() is not { } head)
            return;
        seen.Active = true;
        seen.Position = head.Position + new Vector3(0, AboveFace, 0);
    }

    public override void End()
    {
        base.End();
        _imprint.Mend();
    }
}
