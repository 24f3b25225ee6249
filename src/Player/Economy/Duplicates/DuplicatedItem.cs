namespace Zephyrine;

/// <summary>A bought thing that the player already had, kept until he gets its replacement.</summary>
public sealed class DuplicatedItem : Record
{
    [Key("PIDK")]
    public string? ProductId;

    [Key("ITDK")]
    public RewardType ItemType = RewardType.None;

    [Key("IIDK")]
    public int ItemId;
}
