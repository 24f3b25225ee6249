/*
 * Numbers the potions by position, from None 0 to TimeWarp 5.
 */
namespace Zephyrine;

/// <summary>The potions.</summary>
public enum EPotiontype
{
    None,
    Mirage,
    PhoenixWings,
    Multimeter,
    VevizIzodod,
    TimeWarp,
}
