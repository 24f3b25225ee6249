namespace Zephyrine;

/// <summary>Gifts for everybody who plays within some days: they lie in the purse or the wardrobe without a word, each number once.</summary>
public static class SilentGiveAway
{
    public static void Grant(PlayerStats player)
    {
        var gift = ConfigData.Latest<CrossPromoConfigData>();
        if (!gift.IsEnabled || player.LastSilentGiveAwayIndex >= gift.featureIndex || !gift.IsForToday)
            return;
        player.LastSilentGiveAwayIndex = gift.featureIndex;
        // Coins that fly would ask for a word on where they come from.
        RewardDataManager.AwardRewards(gift.crossPromoGiveAwayList, player, "SilentGiveAway", inPostGameReward: true);
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
