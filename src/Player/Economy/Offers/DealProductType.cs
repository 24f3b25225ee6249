namespace Zephyrine;

/// <summary>The kind of a product or deal.</summary>
public enum DealProductType
{
    Product,
    Character,
    Free,
    Region,
    Chest,
    Unknown,
    ContentPack,
    Potion,
}
