namespace Zephyrine;

/// <summary>One line of what a product of the store contains.</summary>
public sealed class ContentPackData : Record
{
    [Key("CT")] public RewardType ContentType = RewardType.Unknown;
    [Key("CV")] public int ContentValue;
    [Key("CSV")] public int ContentSubValue = -1;
    [Key("CCID")] public string ContentChestID = "";
}
