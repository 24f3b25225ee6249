namespace Zephyrine;

/// <summary>What a partner's page pays with.</summary>
public enum OfferwallReward
{
    Unknown,
    InGameDefaultReward,
    IAP_Reward,
    CustomItemUnlock,
}
