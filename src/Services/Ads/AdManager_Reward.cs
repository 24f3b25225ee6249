namespace Zephyrine;

/// <summary>
/// The videos that players watch for a reward. A player who has bought freedom from advertisements gets the reward without watching.
/// </summary>
public sealed class AdManager_Reward : IRewardedVideos
{
    /// <summary>Places for videos, as reports and the configuration name them.</summary>
    public const string WatchAds = "UIWatchAds",
        WeeklyRewards = "UGUIWeeklyRewardsAdScreen",
        Boost = "RewardedAd";

    /// <summary>Places where watching is itself the task: there, also players who are free of advertisements watch.</summary>
    static readonly string[] _forEverybody = [WatchAds, WeeklyRewards];

    /// <summary>Videos at these places do not count as a sign of how many the player watches.</summary>
    static readonly string[] _uncounted = [WeeklyRewards, Boost, MailMessage.VideoLocation];

    readonly HashSet<string> _seen = [];
    bool? _wasServed;
    bool _isPlaying;

    static bool IsFree(string location) => GameProfile.GetActiveUserData().IsAdRemovalPurchased() && !_forEverybody.Contains(location);

    /// <summary>
    /// Whether the player gets the reward here without a video. When the publisher's server switches videos off, free rewards go with them.
    /// </summary>
    static bool IsFreeNow(string location) =>
        IsFree(location) && SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.VideoAd);

    /// <summary>The text of an offer that a video pays for: "free" for players who are free of advertisements.</summary>
    public static string Invite(string watch = "观看广告", string free = "免费领取") =>
        GameProfile.GetActiveUserData().IsAdRemovalPurchased() ? free : watch;

    public bool IsAvailable(string location)
    {
        // While a video plays no other can, but the pages behind it must not change for that: keep the last answer.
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

    public void TellFailure(Action? closed = null) =>
        WorldInfo.UISystemController?.Tell(
            "视频广告不可用",
            Strings.Txt(AdManager.LacksNetwork ? "CS_VideoReward_ERROR_1" : "CS_VideoReward_ERROR_2"),
            read: closed
        );
}
