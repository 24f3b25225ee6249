namespace Zephyrine;

/// <summary>What scrolls buy.</summary>
public enum ScrollItemType
{
    None,
    Character,
    Hat,
    Pet,
    Potion,
    Coin,
    Gem,
}
