namespace Zephyrine;

/// <summary>One line of what a product of the store contains.</summary>
public sealed class ContentPackData : Record
{
    [Key("CT")] public RewardType ContentType = RewardType.Unknown;
    [Key("CV")] public int ContentValue;
    [Key("CSV")] public int ContentSubValue = -1;
    [Key("CCID")] public string ContentChestID = "";

    /// <summary>The player has it; of what is used up he never has enough.</summary>
    public bool IsAlreadyRewarded(PlayerStats player) => ContentType switch
    {
        RewardType.Artifact => player.GetCollectableFoundData(ContentValue) is not null,
        RewardType.Region => ZPWorldInfo.RegionMgr.IsRegionPurchased(ContentValue),
        RewardType.Character => player.IsCharacterPurchased(ContentValue),
        RewardType.Attachment => player.IsAttachmentAvailable(ContentValue),
        RewardType.Power => player.IsPowerPurchased(ContentValue),
        RewardType.Pet => player.IsPetAvailable(ContentValue),
        _ => false,
    };
}
