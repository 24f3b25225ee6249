namespace Zephyrine;

/// <summary>Something that can be found on the track.</summary>
public sealed class CollectableData : Record
{
    [Key("Id", Default = 0)]
    public int Id = -1;

    /// <summary>The category that lists it; the category sets it.</summary>
    public int CategoryId = -1;

    [Key("RewardType")]
    public CollectableRewardType RewardType;

    [Key("RewardAmount")]
    public int RewardAmount;

    [Key("Title")]
    public string? Title;

    [Key("Description")]
    public string? Description;

    [Key("IconName")]
    public string? IconName;

    /// <summary>Weights in a draw: usually, and while something of the season is missing.</summary>
    [Key("RarityChance", Default = 0)]
    public int RarityChance = 100;

    [Key("RarityChanceSpecial", Default = 0)]
    public int RarityChanceSpecial = 100;

    /// <summary>The region where the collectable lies; -1 for any.</summary>
    [Key("CollectableRegionId")]
    public int CollectableRegionId = -1;

    public bool HasReward => RewardType != CollectableRewardType.None && RewardAmount > 0;
}
