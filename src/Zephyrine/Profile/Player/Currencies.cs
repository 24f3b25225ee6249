/*
 * Changes one of a player's balances by a signed amount, then marks the save as pending unless the
 * caller passes false for inSerialize.
 */
namespace Zephyrine;

/// <summary>The player's coins, gems and scrolls.</summary>
public static class Currencies
{
    public static void AwardCurrency(this PlayerStats player, RewardType inCurrencyType, int inAmount, string inReason, bool inSerialize = true, bool inPostGameReward = false)
    {
        switch (inCurrencyType)
        {
            case RewardType.Coins:
                player.CoinCount += inAmount;
                // A negative amount lowers the balance but not this total: -50 takes 50 coins
                // above and adds 0 here.
                player.LifetimeCoins += Math.Max(0, inAmount);
                break;
            case RewardType.Gems:
                player.SpecialCurrencyCount += inAmount;
                player.LifetimeGems += Math.Max(0, inAmount);
                break;
            case RewardType.Scroll: player.ScrollCount += inAmount; break;
        }
        if (inSerialize) ZPPersistentData.Instance.SetPendingSerialize();
    }
}
