namespace Zephyrine;

/// <summary>How a power becomes the player's.</summary>
public enum UnlockType { None, Character, Level, Purchase, Default, FTUEObjective }

/// <summary>What a full meter readies: a power that the player fires.</summary>
public class BasePower : Record
{
    public const int NoCharacter = -1;

    [Key("Title")] public string Title = "Empty";
    [Key("IconName")] public string IconName = "";
    [Key("Description")] public string Description = "Empty";
    [Key("BuffDescription")] public string BuffDescription = "Make better with Gems";
    [Key("Cost")] public int Cost = 1;
    /// <summary>Metres, seconds or a number of things, as the power has it.</summary>
    [Key("Value")] public double Duration = 1;
    [Key("CostType")] public CostType CostType;
    /// <summary>What the player can buy to make it stronger.</summary>
    [Key("ProtoBuff")] public Buff ProtoBuff = new();
    [Key("PID")] public int PowerID;
    [Key("UnlockType")] public UnlockType Unlock;
    /// <summary>The character or the rank that brings it.</summary>
    [Key("UnlockValue")] public int UnlockValue = -1;
    [Key("BoundCharacter")] public int BoundCharacter = NoCharacter;
    /// <summary>Makes the meter longer for a strong power; 0 leaves it to the run.</summary>
    [Key("SlowPowerMeterMultiplier")] public float SlowPowerMeterMultiplier = 1;
    public bool Active;

    public virtual void Activate() => Active = true;
    public virtual void Deactivate() => Active = false;
    /// <summary>Once a frame while it runs; false when it has ended.</summary>
    public virtual bool Update() => Active;
}
