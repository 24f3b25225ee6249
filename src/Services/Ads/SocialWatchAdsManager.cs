namespace Zephyrine;

/// <summary>A prize for one video on each day of a stretch of days; missed days can be made up for. It is given on the last day.</summary>
public static class SocialWatchAdsManager
{
    const int AlertID = -8;

    static SocialWatchAdsConfigData Config => ConfigData.Latest<SocialWatchAdsConfigData>();
    static GameProfileData Profile => GameProfile.SharedInstance.ProfileData;

    /// <summary>Without dates in the configuration, the stretch goes from Sunday to Saturday.</summary>
    static bool IsWeekly => Config.RewardList.Count > 0 && !Config.HasDates;

    static int LatestFeatureId => IsWeekly ? ChallengeManager.Week : Config.FeatureIndex;
    static DateTime FeatureStartDate => IsWeekly ? ChallengeManager.StartOfWeek : Config.StartDate;
    public static DateTime FeatureEndDate => IsWeekly ? ChallengeManager.EndOfWeek : Config.EndDate;

    /// <summary>Videos that the prize needs: one for each day.</summary>
    public static int MaxStreakCount => (FeatureEndDate - FeatureStartDate).Days;
    public static int NoOfAdsWatched => (int)Math.Max(0, Profile.NoOfAdsWatched);

    /// <summary>
    /// Videos that the player can still watch now, for today and days before. The morning on which a stretch ends brings no further one.
    /// </summary>
    public static int Open =>
        Math.Max(
            0,
            Math.Min(MaxStreakCount, (int)Math.Ceiling(MaxStreakCount - (FeatureEndDate - Time.Today).TotalDays) + 1) - NoOfAdsWatched
        );

    public static RewardData ActiveWatchAdRewardData => Config.GetWatchAdsRewardData(GameProfile.GetActiveUserData());

    /// <summary>The first prize on the list that the player can use.</summary>
    public static RewardData GetWatchAdsRewardData(this SocialWatchAdsConfigData prizes, PlayerStats player) =>
        prizes.RewardList.Find(reward =>
            (reward.Type != RewardType.Scroll || ScrollsManager.IsScrollsEnabled(CheckFTUE: true))
            && DuplicateItemManager.IsNewTo(player, reward)
        ) ?? RewardData.CreateDefaultCoins();

    /// <summary>Whether the player can work towards the prize now. The first call in a new stretch ends the old one.</summary>
    public static bool CanShow()
    {
        var now = Time.LocalNow;
        bool isRunning = now > FeatureStartDate && now < FeatureEndDate,
            isNew = Profile.WatchAdFeatureId != LatestFeatureId;
        if (!isRunning || isNew)
            ResetFeatureValues();
        if (isRunning && isNew)
            (Profile.WatchAdsRewardDone, Profile.WatchAdFeatureId) = (false, LatestFeatureId);
        // A new player's stretch has the number 0, as the first one may have: look for missing prizes, too, not only for a new number.
        if (isRunning && !Profile.WatchAdsRewardDone && Profile.ExpectedWatchAdsRewards.Count == 0)
        {
            (Profile.PreviousWatchAdEventMaxStreakCount, Profile.ExpectedWatchAdsRewards) = (
                MaxStreakCount,
                [ActiveWatchAdRewardData.Copy()]
            );
            ZPPersistentData.Instance.SetPendingSerialize();
        }
        return isRunning && !Profile.WatchAdsRewardDone;
    }

    /// <summary>Ends the old stretch. A player who had watched all videos but not taken the prize gets it now.</summary>
    static void ResetFeatureValues()
    {
        if (
            Profile.PreviousWatchAdEventMaxStreakCount > 0
            && Profile.PreviousWatchAdEventMaxStreakCount <= NoOfAdsWatched
            && !Profile.WatchAdsRewardDone
        )
        {
            RewardDataManager.AwardRewards(
                Profile.ExpectedWatchAdsRewards,
                GameProfile.GetActiveUserData(),
                "SocialWatchAdsRewards",
                inPostGameReward: true
            );
            Profile.WatchAdsRewardDone = true;
            ZPPersistentData.Instance.SetPendingSerialize();
            if (FTUEManager.HasCompletedAllFTUEModules())
                PlayerServices.Current.Alerts.Inform(
                    AlertID,
                    "NEW REWARDS!",
                    "Rewards from your previous Watch Ads have been added to your Inventory.",
                    "Ok!"
                );
        }
        Profile.NoOfAdsWatched = 0;
        Profile.PreviousWatchAdEventMaxStreakCount = 0;
        Profile.ExpectedWatchAdsRewards = [];
    }

    /// <summary>
    /// Counts a video. If the stretch has ended while it was playing, it still completes that stretch; else it is the first of the next.
    /// </summary>
    public static void CountVideo()
    {
        if (NoOfAdsWatched + 1 < Profile.PreviousWatchAdEventMaxStreakCount)
            CanShow();
        Profile.NoOfAdsWatched = NoOfAdsWatched + 1;
    }

    /// <summary>The prize of this stretch has been given.</summary>
    public static bool IsDone => Profile.WatchAdsRewardDone && Profile.WatchAdFeatureId == LatestFeatureId;

    /// <summary>The prize is given on the last day only. A player who comes later gets it from CanShow.</summary>
    public static bool CanClaim => CanShow() && NoOfAdsWatched >= MaxStreakCount && FeatureEndDate - Time.Today <= TimeSpan.FromDays(1);

    public static void ClaimReward()
    {
        if (!CanClaim)
            return;
        var reward = ActiveWatchAdRewardData;
        Profile.WatchAdsRewardDone = true;
        Profile.NoOfAdsWatched = 0;
        Profile.ExpectedWatchAdsRewards = [];
        RewardDataManager.AwardAndShow(Config.RewardTitle, [reward], "WatchAdsReward");
    }
}
