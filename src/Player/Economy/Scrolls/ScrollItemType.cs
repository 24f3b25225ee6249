namespace Zephyrine;

/// <summary>What can be bought with scrolls.</summary>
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
