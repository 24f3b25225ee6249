namespace Zephyrine;

/// <summary>The button of the run that a potion lies on.</summary>
public enum PotionEquipType
{
    None,
    Primary,
    Secondary,
}

/// <summary>The player's potions of one kind.</summary>
public sealed class PotionData : Record
{
    [Key("Count", Keep = true)]
    public int PotionCount;

    [Key("Type")]
    public EPotiontype ptype;

    [Key("EquipType")]
    public PotionEquipType pEquipType;

    /// <summary>Adds potions, or takes some away; there are never less than none.</summary>
    public void Add(int change) => PotionCount = (int)Math.Clamp((long)PotionCount + change, 0, int.MaxValue);
}
