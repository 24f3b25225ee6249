/*
 * Adds the profile's discount to a fixed coin price and checks the result against the player's
 * coins.
 */
namespace Zephyrine;

/// <summary>The prices of dashes at the start of a run.</summary>
public static class HeadStarts
{
    public const int HeadStartCost = 2500,
        MegaHeadStartCost = 10000;

    /// <summary>
    /// The discount is added, so it must be negative to lower the price: -500 gives 2000.
    /// </summary>
    public static int GetHeadStartCost(this PlayerStats _) => HeadStartCost + GameProfile.GetHeadStartDiscount();

    public static int GetMegaHeadStartCost(this PlayerStats _) => MegaHeadStartCost + GameProfile.GetMegaHeadStartDiscount();

    public static bool CanAffordHeadStart(this PlayerStats player, bool mega) =>
        player.CanPay(CostType.Coin, mega ? player.GetMegaHeadStartCost() : player.GetHeadStartCost());
}
