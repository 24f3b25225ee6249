namespace Zephyrine;

/// <summary>How many videos the player has watched for the reward of the week.</summary>
public sealed class WeeklyFeaturedRewardData : Record
{
    [Key("WED")]
    public DateTime WeekEndDate;

    [Key("NOASFCF")]
    public int NumberOfAdsSeenForCurrentFeature;

    [Key("CFID")]
    public int CurrentFeatureId = -1;
}
