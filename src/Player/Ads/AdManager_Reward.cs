namespace Zephyrine;

/// <summary>The videos behind all buttons that promise something for one. Who has bought the freedom from advertisements gets it without watching.</summary>
public sealed class AdManager_Reward : IRewardedVideos
{
    /// <summary>Places for videos, as reports and the configuration name them.</summary>
    public const string WatchAds = "UIWatchAds",
        WeeklyRewards = "UGUIWeeklyRewardsAdScreen",
        Boost = "RewardedAd";

    /// <summary>Where watching is the point, so that nobody is free of it.</summary>
    static readonly string[] _forEverybody = [WatchAds, WeeklyRewards];

    /// <summary>Videos there say nothing of how many the player is used to.</summary>
    static readonly string[] _uncounted = [WeeklyRewards, Boost, MailMessage.VideoLocation];

    readonly HashSet<string> _seen = [];
    bool? _wasServed;
    bool _isPlaying;

    static bool IsFree(string location) => GameProfile.GetActiveUserData().IsAdRemovalPurchased() && !_forEverybody.Contains(location);

    /// <summary>Where the publisher keeps the videos back, what stands in their place is gone, too.</summary>
    static bool IsFreeNow(string location) =>
        IsFree(location) && SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.VideoAd);

    /// <summary>How an offer reads that a video pays for. Whoever is free of them gets it for nothing, and need not fear one.</summary>
    public static string Invite(string watch = "观看广告", string free = "免费领取") =>
        GameProfile.GetActiveUserData().IsAdRemovalPurchased() ? free : watch;

    public bool IsAvailable(string location)
    {
        // While one plays there is no other, but the pages behind it need not close up for that.
        bool isServed = _isPlaying ? _wasServed ?? true : AdManager.IsAdAvailable(AdType.Video);
        if (isServed != _wasServed)
            AdManager.Report(AdType.Video, isServed ? "Available" : "UnAvailable", "");
        _wasServed = isServed;
        bool isAvailable = AdPlacementManager.IsReady(location) && (isServed || IsFreeNow(location));
        if (!isAvailable)
            _seen.Remove(location);
        else if (_seen.Add(location))
            Reports.Send("Advertisement", ("VideoImpression", location));
        return isAvailable;
    }

    public void Watch(string location, Action<VideoResult> finished)
    {
        KorvexLog.Log(nameof(AdManager_Reward), "WatchVideoIfAvailable: Called from {0}", location);
        Reports.Send("Advertisement", ("ClickVideo", location));
        if (!AdPlacementManager.TryTake(location, AdType.Video))
            World.Current.Post(() => finished(VideoResult.Failed));
        else if (IsFree(location))
        {
            AdPlacementManager.OnDismissed(location);
            World.Current.Post(() => finished(VideoResult.Succeeded));
        }
        else
        {
            _isPlaying = true;
            AdManager.DisplayAd(AdType.Video, location, "RewardedAdWatchSuccessful", result =>
            {
                if (result != VideoResult.Failed)
                    AdPlacementManager.OnDismissed(location, isWhole: result == VideoResult.Succeeded);
                if (result == VideoResult.Succeeded)
                {
                    Reports.Send("Advertisement", ("VideoGetReward", location));
                    if (!_uncounted.Contains(location))
                        AdManager_ConfigData.TrackRewardedVideoWatchedForBannerAds();
                }
                (_wasServed, _isPlaying) = (null, false);
                finished(result);
            });
        }
    }

    /// <summary>What a screen tells when the video that it asked for could not be shown.</summary>
    public static void TellFailure(Action? closed = null) =>
        WorldInfo.UISystemController?.Tell(
            "视频广告不可用",
            Strings.Txt(AdManager.LacksNetwork ? "CS_VideoReward_ERROR_1" : "CS_VideoReward_ERROR_2"),
            read: closed
        );
}
