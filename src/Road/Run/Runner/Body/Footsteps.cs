namespace Zephyrine;

/// <summary>Raises dust wherever a clip says that a foot or a paw comes down; that of the runner is also heard, and leaves a print.</summary>
public sealed class Footsteps : Component
{
    public ParticleSystem? Dust;
    public int PuffsPerStep = 2;

    MeshRenderer? _skin;
    SceneObject? _left,
        _right;

    protected override void Created() =>
        (_skin, _left, _right) = (Object.Below<SkinnedRenderer>(inactive: true), Object.Find("Bone L Foot"), Object.Find("Bone R Foot"));

    protected override void ClipEvent(string name, int value)
    {
        // A hidden figure raises no dust.
        if (_skin is { IsEnabled: false })
            return;
        if (name is not ("FootDown" or "HandHitGroundEvent" or "FeetHitGroundEvent"))
            return;
        if (Dust.Live() is { } dust)
        {
            dust.Mesh = TrackSystem.Instance?.Creator.Info?.Object.Get<RunnerEffectsMapping>()?.Cloud ?? dust.Mesh;
            dust.Burst(PuffsPerStep);
        }
        Object.Above<ZPPawnAudio>()?.PlayStep();
        if (_left is not null && _right is not null && Object.Above<RunnerEffects>() is { } ground)
            ground.Press((_left.Position.Y < _right.Position.Y ? _left : _right).Position with { Y = Object.Position.Y }, Object.Rotation);
    }
}
