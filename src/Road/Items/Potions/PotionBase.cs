namespace Zephyrine;

/// <summary>What one kind of potion does to a run while it works.</summary>
public abstract class PotionBase
{
    protected ZPRunnerPawn Runner { get; private set; } = null!;
    protected ZPGameRunner Game => Runner.TheGame;
    protected PotionSetConfigData Config { get; private set; } = null!;

    /// <summary>A dead runner that comes back still has it.</summary>
    public virtual bool OutlivesDeath => true;

    /// <summary>It may still be drunk by a dead runner, until it is decided whether he comes back.</summary>
    public virtual bool HelpsTheDead => false;

    /// <summary>It is heard instead of the chime of a drink, and of a runner's leaps.</summary>
    public virtual bool HasOwnVoice => false;

    /// <summary>The track lays barrels for it in place of coins.</summary>
    public virtual bool WantsBarrels => false;

    /// <summary>It may be drunk, and goes on working, in a zone; while it works, the track leads into no other.</summary>
    public virtual bool WorksIn(RegionZoneInfo? zone) => true;

    public void Activate(ZPRunnerPawn runner, PotionSetConfigData config)
    {
        (Runner, Config) = (runner, config);
        OnActivate();
    }

    protected abstract void OnActivate();
    public abstract void OnDeActivate();

    /// <summary>Its time is up. False when something else follows, and the potion ends by itself after that.</summary>
    public virtual bool OnEffectEnded() => true;

    /// <summary>Once a frame while the run goes on.</summary>
    public virtual void Update() { }
}
