namespace Zephyrine;

/// <summary>The videos behind all buttons that promise something for one. Who has bought the freedom from advertisements gets it without watching.</summary>
public sealed class AdManager_Reward : IRewardedVideos
{
    /// <summary>Where watching is the point, so that nobody is free of it.</summary>
    static readonly string[] _forEverybody = [UIWatchAds.Location, UGUIWeeklyRewardsAdScreen.Location];

    readonly HashSet<string> _seen = [];

    static bool IsFree(string location) => GameProfile.GetActiveUserData().IsAdRemovalPurchased() && !_forEverybody.Contains(location);

    public bool IsAvailable(string location)
    {
        bool isAvailable = AdPlacementManager.IsReady(location) && (IsFree(location) || AdManager.IsAdAvailable(AdType.Video));
        if (isAvailable && _seen.Add(location)) Reports.Send("Advertisement", ("VideoImpression", location));
        return isAvailable;
    }

    public void Watch(string location, Action<VideoResult> finished)
    {
        KorvexLog.Log(nameof(AdManager_Reward), "WatchVideoIfAvailable: Called from {0}", location);
        Reports.Send("Advertisement", ("ClickVideo", location));
        if (IsFree(location))
        {
            AdPlacementManager.OnDismissed(location);
            World.Current.Post(() => finished(VideoResult.Succeeded));
        }
        else AdManager.DisplayAd(AdType.Video, result =>
        {
            Reports.Send(result switch { VideoResult.Succeeded => "VideoAdComplete", VideoResult.Dismissed => "VideoAdDismiss", _ => "VideoAdFailed" }, ("Location", location));
            if (result == VideoResult.Succeeded)
            {
                AdPlacementManager.OnDismissed(location);
                Reports.Send("Advertisement", ("VideoGetReward", location));
                AdManager_ConfigData.TrackRewardedVideoWatchedForBannerAds();
            }
            finished(result);
        });
    }

    /// <summary>What a screen tells when the video that it asked for could not be shown.</summary>
    public static void TellFailure(Action? closed = null) => WorldInfo.UISystemController?.Tell("视频广告不可用", "稍后再试!", read: closed);
}
