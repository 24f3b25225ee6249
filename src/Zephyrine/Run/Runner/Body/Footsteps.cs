namespace Zephyrine;

/// <summary>Raises dust wherever a clip says that a foot or a paw comes down; that of the runner is also heard.</summary>
public sealed class Footsteps : Component
{
    public ParticleSystem? Dust;
    public int PuffsPerStep = 2;

    MeshRenderer? _skin;

    protected override void Created() => _skin = Object.Below<SkinnedRenderer>(inactive: true);

    protected override void ClipEvent(string name, int value)
    {
        // Who waits unseen stirs up nothing.
        if (_skin is { IsEnabled: false })
            return;
        if (name is not ("FootDown" or "HandHitGroundEvent" or "FeetHitGroundEvent"))
            return;
        Dust.Live()?.Burst(PuffsPerStep);
        Object.Above<ZPPawnAudio>()?.PlayStep();
    }
}
