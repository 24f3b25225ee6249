namespace Zephyrine;

/// <summary>The replacement for one thing that the player already has.</summary>
public sealed class DuplicateItemRewardData : Record
{
    [Key("IRTDK", Always = true)]
    public RewardType ItemType = RewardType.None;

    [Key("IVDK", Always = true)]
    public int ItemValue;

    [Key("ISVSK", Always = true, IsIdle = true)]
    public int ItemSubValue = -1;

    [Key("DIRLDK", Always = true)]
    public List<RewardData> DuplicateItemRewardList = [];

    [Key("DSIRLDK", Always = true, IsIdle = true)]
    public List<RewardData> DuplicateSubItemRewardList = [];

    /// <summary>A thing that a player may have more than once needs no replacement.</summary>
    public override Dict ToDict() => DuplicateItemManager.IsUnique(ItemType) ? base.ToDict() : [];
}
