namespace Zephyrine;

/// <summary>Some coins or gems for a video, as an entry of the store.</summary>
public static class StoreAdManager
{
    public const string VIDEO_PRODUCT_ID = "video_watch";

    static ClipsConfigData ClipsConfig => ConfigData.Latest<ClipsConfigData>();

    /// <summary>What it pays, as the store counts money.</summary>
    public static CostType Currency =>
        ClipsConfig.VideoClipRewardType switch
        {
            RewardType.Coins => CostType.Coin,
            RewardType.Scroll => CostType.Scroll,
            _ => CostType.Special,
        };

    /// <summary>Null while no video can be watched, or would pay anything.</summary>
    /// <param name="location">The store, or the shop over another page.</param>
    public static StoreItemInfo? GetStoreVideoAdItem(string location)
    {
        if (!ClipsConfig.Pays || !PlayerServices.Current.Videos.IsAvailable(location))
            return null;
        var (type, amount) = (ClipsConfig.VideoClipRewardType, ClipsConfig.VideoClipRewardAmount);
        return new(
            new()
            {
                ProductId = VIDEO_PRODUCT_ID,
                ProductType = DealProductType.Free,
                DealCostType = CostType.Ad,
                IsEnabled = true,
                IconName = type switch
                {
                    RewardType.Coins => "powerup_coin_bonus",
                    RewardType.Gems => "store_gems_small",
                    _ => RewardLook.IconOf(new() { Type = type }),
                },
                Title = AdManager_Reward.Invite("观看视频广告片段", "免费礼物"),
                Description = $"获得 X{amount} {RewardLook.Of(type).Word}",
                Price = AdManager_Reward.Invite(),
                Quantities = new() { [Currency] = amount },
            }
        )
        {
            UGUICallbackFunction = _ => PlayerServices.Current.Videos.WatchForReward(location, () => Give(type, amount)),
        };
    }

    /// <summary>The player gets what he was promised, also when another configuration has come meanwhile.</summary>
    static void Give(RewardType type, int amount)
    {
        GameProfile.GetActiveUserData().AwardCurrency(type, amount, "StoreVideoWatch");
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        // The card that offered it would hide the thanks, and offer another one that does not come yet.
        var ui = WorldInfo.UISystemController;
        ui?.LeaveDialogs(() => ui.Tell("恭喜!", $"您将获得\n{amount} {RewardLook.Of(type).Word}!", rightNow: false));
    }
}
