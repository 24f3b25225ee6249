namespace Zephyrine;

/// <summary>What one kind of potion does to a run while it works.</summary>
public abstract class PotionBase
{
    protected ZPRunnerPawn Runner { get; private set; } = null!;
    protected ZPGameRunner Game => Runner.TheGame;
    protected PotionSetConfigData Config { get; private set; } = null!;

    /// <summary>Whether a runner who is revived still has the potion.</summary>
    public virtual bool OutlivesDeath => true;

    /// <summary>Whether a dead runner may still drink it, until it is decided whether he comes back.</summary>
    public virtual bool HelpsTheDead => false;

    /// <summary>Whether the potion has a sound of its own, which replaces the chime of a drink and the runner's voice in leaps.</summary>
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

    /// <summary>The time of the potion is up. False when something else follows: the potion then ends itself later.</summary>
    public virtual bool OnEffectEnded() => true;

    /// <summary>Once a frame while the run goes on.</summary>
    public virtual void Update() { }
}
