namespace Zephyrine;

/// <summary>What one kind of potion does to a run while it works.</summary>
public abstract class PotionBase
{
    protected ZPRunnerPawn Runner { get; private set; } = null!;
    protected ZPGameRunner Game => Runner.TheGame;
    protected PotionSetConfigData Config { get; private set; } = null!;

    /// <summary>A dead runner that comes back still has it.</summary>
    public virtual bool OutlivesDeath => true;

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
