namespace Zephyrine;

/// <summary>Raises dust wherever a clip says that a foot or a paw comes down.</summary>
public sealed class Footsteps : Component
{
    public ParticleSystem? Dust;
    public int PuffsPerStep = 2;

    protected override void ClipEvent(string name, int value)
    {
        if (name is "FootDown" or "HandHitGroundEvent" or "FeetHitGroundEvent") Dust.Live()?.Burst(PuffsPerStep);
    }
}
