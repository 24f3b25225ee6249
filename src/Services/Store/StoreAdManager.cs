namespace Zephyrine;

/// <summary>An entry of the store that gives coins or gems for a video.</summary>
public static class StoreAdManager
{
    public const string VIDEO_PRODUCT_ID = "video_watch";

    static ClipsConfigData ClipsConfig => ConfigData.Latest<ClipsConfigData>();

    /// <summary>The currency that the video pays.</summary>
    public static CostType Currency =>
        ClipsConfig.VideoClipRewardType switch
        {
            RewardType.Coins => CostType.Coin,
            RewardType.Scroll => CostType.Scroll,
            _ => CostType.Special,
        };

    /// <summary>The entry; null when no video can be watched, or when it would pay nothing.</summary>
    /// <param name="location">The store, or the small shop over another page.</param>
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

    /// <summary>Gives the amount that was shown, even if the configuration has changed during the video.</summary>
    static void Give(RewardType type, int amount)
    {
        GameProfile.GetActiveUserData().AwardCurrency(type, amount, "StoreVideoWatch");
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        // Close the small shop first: it would hide the message, and still show the offer, which is not available again yet.
        var ui = WorldInfo.UISystemController;
        ui?.LeaveDialogs(() => ui.Tell("恭喜!", $"您将获得\n{amount} {RewardLook.Of(type).Word}!", rightNow: false));
    }
}
