namespace Zephyrine;

/// <summary>A reward for coming back that the player still has.</summary>
public sealed class WBRewardsData : Record
{
    [Key("RewardType")]
    public WinBackRewardType rewardType;

    [Key("RewarData")]
    public WinBackRewardsConfigData rewardConfigData = new();

    [Key("RewardActivateTime")]
    public DateTime rewardActivatedTime;

    /// <summary>Given at once, not for a time.</summary>
    [Key("FlatRewardKey")]
    public bool isFlatReward;
}
