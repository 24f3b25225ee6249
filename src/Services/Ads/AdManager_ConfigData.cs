namespace Zephyrine;

/// <summary>How often advertisements that nobody has asked for may come, as the configuration says.</summary>
public static class AdManager_ConfigData
{
    static PlayerStats Player => GameProfile.GetActiveUserData();
    static int TotalRuns => Player.GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns);

    /// <summary>Of the four conditions the first that is set decides alone.</summary>
    public static bool CanShowBannerAds()
    {
        var config = ConfigData.Latest<BannerAdConfigData>();
        if (!config.BannerAdsEnabled || Player.IsAdRemovalPurchased())
            return false;
        return config switch
        {
            { NoOfRunsFromInstall: >= 1 } => TotalRuns >= config.NoOfRunsFromInstall,
            { RunInterval: >= 1 } => TotalRuns % config.RunInterval == 0,
            { NoOfRVViews: >= 1 } => Player.TotalRVViewCount >= config.NoOfRVViews,
            { NoOfRunsFromRVView: >= 1 } => Player.RVWatched && Player.RunCountAfterRVWatch >= config.NoOfRunsFromRVView,
            _ => false,
        };
    }

    /// <summary>A card may follow the run that has just ended.</summary>
    public static bool CanShowInterstitialAd()
    {
        int every = ConfigData.Latest<AdsConfigData>().NumRunsBetweenAds;
        return !Player.IsAdRemovalPurchased() && (every <= 0 || TotalRuns % every == 0);
    }

    /// <summary>A card may follow a pause.</summary>
    /// <param name="pauses">How often the player has paused.</param>
    public static bool CanShowPauseAd(int pauses) =>
        !Player.IsAdRemovalPurchased()
        && ConfigData.Latest<AdsPauseGameConfigData>().ShowAdEveryNTimes_PauseGame switch
        {
            < 0 => false,
            0 => true,
            int every => pauses % every == 0,
        };

    public static void TrackRewardedVideoWatchedForBannerAds()
    {
        Player.RVWatched = true;
        Player.TotalRVViewCount++;
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    /// <summary>Counts the runs since the player first watched a video.</summary>
    public static void TrackRun()
    {
        if (!Player.RVWatched)
            return;
        Player.RunCountAfterRVWatch++;
        ZPPersistentData.Instance.SetDelayedSerialize();
    }
}
