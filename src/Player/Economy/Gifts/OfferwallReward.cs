namespace Zephyrine;

/// <summary>How an offer wall pays.</summary>
public enum OfferwallReward
{
    Unknown,
    InGameDefaultReward,
    IAP_Reward,
    CustomItemUnlock,
}
