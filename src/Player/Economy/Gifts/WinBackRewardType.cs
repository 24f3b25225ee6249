namespace Zephyrine;

/// <summary>Rewards for coming back.</summary>
public enum WinBackRewardType
{
    none,
    ScrollMultiplier,
    TokenCollector,
    Potion,
    NoAds,
}
