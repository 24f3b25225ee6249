namespace Zephyrine;

/// <summary>How often a kind of thing lies on the track, against the others.</summary>
public sealed class BonusItemTypeProbability : Record
{
    [Key("IT", Always = true, Warning = "BonusItemTypeProbability does NOT contain ItemType")]
    public BonusItemType ItemType = BonusItemType.None;

    /// <summary>0 is never.</summary>
    [Key("IP", Always = true, Required = true, Warning = "BonusItemTypeProbability does NOT contain ItemProbability")]
    public int ItemProbability;

    /// <summary>As many may be collected in a run; -1 sets no limit.</summary>
    public int MaxAllowed = -1;
}
