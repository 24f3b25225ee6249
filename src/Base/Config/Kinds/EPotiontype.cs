namespace Zephyrine;

/// <summary>The potions. What each is called stands in <c>PotionCatalogue</c>, what it does in <c>PotionsManager</c>.</summary>
public enum EPotiontype
{
    None,
    Mirage,
    PhoenixWings,
    Multimeter,
    VevizIzodod,
    TimeWarp,
}
