namespace Zephyrine;

/// <summary>Gifts for all who play between two dates. They are given without a message, each number once.</summary>
public static class SilentGiveAway
{
    public static void Grant(PlayerStats player)
    {
        var gift = ConfigData.Latest<CrossPromoConfigData>();
        if (!gift.IsEnabled || player.LastSilentGiveAwayIndex >= gift.featureIndex || !gift.IsForToday)
            return;
        player.LastSilentGiveAwayIndex = gift.featureIndex;
        // Without flying coins, which would need an explanation.
        RewardDataManager.AwardRewards(gift.crossPromoGiveAwayList, player, "SilentGiveAway", inPostGameReward: true);
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
