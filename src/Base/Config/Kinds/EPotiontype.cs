namespace Zephyrine;

/// <summary>The potions. What each is called and does stands in <c>PotionsManager</c>.</summary>
public enum EPotiontype
{
    None,
    Mirage,
    PhoenixWings,
    Multimeter,
    VevizIzodod,
    TimeWarp,
}
