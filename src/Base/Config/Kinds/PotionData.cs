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
}
