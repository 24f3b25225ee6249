namespace Content;

/// <summary>What players get for watching a sponsor. The service shows sponsors only when the game asks for them.</summary>
static class AdLines
{
    const int TwoMinutes = 120;

    public static IEnumerable<ConfigData> All =>
        [
            WorldLines.Line<AdServiceConfigData>(new KorvexAdServiceInfo { ActiveService = AdService.Sigmob }),
            new AdsConfigData { NumRunsBetweenAds = 3 },
            new AdsPauseGameConfigData(),
            new BannerAdConfigData(),
            new AdsThresholdRAMConfigData { AdThresholdCheckEnabled = true, MinimumRAM = 1024 },
            // Each place offers a video only some minutes after the last one, so that watching is no way to earn a living. Cards that a
            // server turns on keep their distance, too.
            new AdPlacementsConfigData
            {
                GlobalConditions = new()
                {
                    ["distance"] = new() { ConditionType = AdPlacementConditionType.TimeSinceLastAd, SecondsTillReady = 180 },
                },
                Placements = new()
                {
                    ["Deal_Store"] = Every(TwoMinutes),
                    ["Deal_Title"] = Every(TwoMinutes),
                    ["SettlementFreeCoin"] = Every(TwoMinutes),
                },
            },
            new ClipsConfigData { VideoClipRewardType = RewardType.Coins, VideoClipRewardAmount = 100 },
            new PowerupChargeRewardedAdConfigData { IsEnabled = true },
            new RewardedAdConfigData
            {
                AdRewardType = RewardedAdConfigData.RewardType.Map,
                GameplayRewardType = RewardedAdConfigData.GameplayType.Runs,
                RewardedAmtValue = 3,
                MapRewardedMaxMapOptIns = 3,
                RewardedMapID = FrostRegion.ID,
                MapRewardedPostGameButton = true,
                MapRewardedMainMenuButton = true,
                MapRewardedMapScreenText = "看一段广告，先去跑几局",
                MapRewardedMapScreenNoAdsText = "先去跑几局，不用付钱",
            },
            new SocialWatchAdsConfigData
            {
                RewardTitle = "坚持到底!",
                RewardList = [Thing(RewardType.Pet, 2), Thing(RewardType.Attachment, 11), RewardLines.Gems(15)],
            },
        ];

    /// <summary>How the services begin. Devices with little memory keep no picture ready, and the snowy region has its own sponsor.</summary>
    public static IEnumerable<(string Path, Thing Thing)> Files =>
        [(AdServiceInitInfo.DefaultName, Begin(prefetches: true)), (AdServiceInitInfo.LowEndName, Begin(prefetches: false))];

    static TextAsset Begin(bool prefetches)
    {
        const string snow = RewardedAdManager.MapLocation;
        AdServiceInitializationInfo sponsors = new()
        {
            Service = AdService.Sigmob,
            PrefetchVideo = prefetches,
            InitializationInfo = new() { [snow] = "霜岭地产" },
        };
        return new()
        {
            Text = new AdServiceInitInfo
            {
                AdSpaceNames = [snow],
                PlatformInfo = new() { Sigmob = sponsors },
            }.ToJSONString(),
        };
    }

    static AdPlacement Every(int seconds) =>
        new()
        {
            PlacementAdType = AdType.Video,
            Conditions = new()
            {
                ["pause"] = new() { ConditionType = AdPlacementConditionType.TimeSince, SecondsTillReady = seconds },
            },
        };

    static RewardData Thing(RewardType type, int id) => new() { Type = type, Value = id };
}
