namespace Zephyrine;

/// <summary>Everything that can lie on the track to be picked up.</summary>
public enum BonusItemType
{
    Default = -2,
    None,
    Coin,
    CoinDouble,
    CoinTriple,
    Vacuum,
    Boost,
    Gem,
    MegaCoin,
    Shield,
    Bolt,
    Collectable,
    ScoreBonus,
    Totem,
    TokenCharacter,
    TokenRegion,
    TokenAttachment,
    YellowBarrelPortion,
    GoldBarrelPortion,
}
