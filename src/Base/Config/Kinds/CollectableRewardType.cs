namespace Zephyrine;

/// <summary>What selling a collectable pays.</summary>
public enum CollectableRewardType
{
    None,
    Coins,
    Gems,
}
