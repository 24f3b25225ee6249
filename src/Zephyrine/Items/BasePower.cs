namespace Zephyrine;

/// <summary>What a full meter readies: a power that the player fires.</summary>
public class BasePower : Record
{
    public int PowerID;
    public string IconName = "";
    /// <summary>Makes the meter longer for a strong power; 0 leaves it to the run.</summary>
    public float SlowPowerMeterMultiplier;
    public bool Active;

    public virtual void Activate() => Active = true;
    public virtual void Deactivate() => Active = false;
    /// <summary>Once a frame while it runs; false when it has ended.</summary>
    public virtual bool Update() => Active;
}
