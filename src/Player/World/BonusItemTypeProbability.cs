namespace Zephyrine;

/// <summary>The weight of a kind of item in the draw for the track.</summary>
public sealed class BonusItemTypeProbability : Record
{
    [Key("IT", Always = true, Warning = "BonusItemTypeProbability does NOT contain ItemType")]
    public BonusItemType ItemType = BonusItemType.None;

    /// <summary>0 means never.</summary>
    [Key("IP", Always = true, Required = true, Warning = "BonusItemTypeProbability does NOT contain ItemProbability")]
    public int ItemProbability;

    /// <summary>The most that may be collected in a run; -1 for no limit.</summary>
    public int MaxAllowed = -1;
}
