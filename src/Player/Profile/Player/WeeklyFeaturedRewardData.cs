namespace Zephyrine;

/// <summary>How many videos the player has watched for the reward of the week.</summary>
public sealed class WeeklyFeaturedRewardData : Record
{
    /// <summary>Marks a reward as paid, even if it needs more videos later.</summary>
    const int Paid = int.MaxValue;

    [Key("WED")]
    public DateTime WeekEndDate;

    [Key("NOASFCF")]
    public int NumberOfAdsSeenForCurrentFeature;

    [Key("CFID", Default = 0, Omit = 0)]
    public int CurrentFeatureId = -1;

    public bool IsPaid => NumberOfAdsSeenForCurrentFeature == Paid;

    public void MarkPaid() => NumberOfAdsSeenForCurrentFeature = Paid;
}
