namespace Zephyrine;

/// <summary>Over the brink into deep water. Where nothing stands around, the camera watches from over the water.</summary>
public sealed class Plunge(ZPRunnerPawn runner) : Fall(runner)
{
    /// <summary>Metres by which the camera swings up on its way, over what stands at the brink.</summary>
    const float Swing = 5;

    /// <summary>Nothing stands beside the runner. Where the road forks, one of its arms does.</summary>
    readonly bool _isInTheOpen = runner is { CurrentTrackPiece.Definition: { IsTurn: true, IsYJunction: false }, Dangers.SideOfStep: 0 };

    public override Shot? Shot =>
        _isInTheOpen ? new(new(5, 3.3f + Swing * MathF.Max(0, 1 - Seconds / HangTime), 1.6f), new(0, 0.3f, 1.2f)) : base.Shot;
    public override Vector3 Middle => Way with { Y = Water };
    protected override Vector3 Left => Middle;
    protected override float Level => _isInTheOpen ? Water : base.Level;
    protected override float Depth => Place.Y - Water + Under;
    protected override float LeansBack => 0;

    protected override void Advance(SceneObject model)
    {
        base.Advance(model);
        if (IsGone)
            RaiseHat(Middle, HangTime + FallTime + HatRises);
    }

    /// <summary>The hat stays on until the runner is under water.</summary>
    protected override void Notice() { }

    protected override void Arrive(SceneObject model) => GoUnder(Middle);
}
