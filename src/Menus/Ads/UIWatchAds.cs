/*
 * Supplies AdRewardScreen with a streak of daily videos that ends in a prize. Progress, offer and
 * prize come from SocialWatchAdsManager, and Count and Claim go back to it, so nothing is stored
 * here. TimeLeft builds on Progress and gives a countdown only when no video is open or the
 * feature ends by midnight.
 */
namespace Zephyrine;

/// <summary>A video for each day, and a prize on the last one.</summary>
[Menu("UGUIWatchAdsScreen")]
public sealed class UIWatchAds : AdRewardScreen
{
    protected override string Title => "免费奖励";
    protected override string Place => AdManager_Reward.WatchAds;
    /// <summary>
    /// Once done, the streak counts as full with nothing open, whatever number of videos the
    /// manager reports.
    /// </summary>
    protected override (int All, int Done, int Open) Progress =>
        SocialWatchAdsManager.IsDone
            ? (SocialWatchAdsManager.MaxStreakCount, SocialWatchAdsManager.MaxStreakCount, 0)
            : (SocialWatchAdsManager.MaxStreakCount, SocialWatchAdsManager.NoOfAdsWatched, SocialWatchAdsManager.Open);
    protected override bool IsOffered => SocialWatchAdsManager.CanShow();
    protected override bool IsWon => SocialWatchAdsManager.CanClaim;
    protected override RewardData Prize => SocialWatchAdsManager.ActiveWatchAdRewardData;

    protected override string TextOf(int mark) => Strings.Say("Day\n{0}", mark);

    /// <summary>Who has won the prize is shown the next one.</summary>
    protected override string Rule =>
        SocialWatchAdsManager.IsDone ? "这次的奖品已经到手,下次可以赢它。" : "一天一段广告,最后一天领奖。漏掉的可以补看。";

    /// <summary>Until the next video, or to the end on the last day.</summary>
    protected override string TimeLeft
    {
        get
        {
            DateTime end = SocialWatchAdsManager.FeatureEndDate,
                midnight = Time.Today.AddDays(1);
            // Counts to the end if that is still ahead and before midnight, else to midnight. At
            // 15:00 with the end at 18:00 today it gives three hours, even with a video open; with
            // the end days away and none open, nine hours.
            return Progress.Open == 0 || end <= midnight
                ? "超时 "
                    + KorvexDateTimeHelper.GetCountDownString((end > Time.LocalNow && end < midnight ? end : midnight) - Time.LocalNow)
                : "";
        }
    }

    protected override string HeadlineOf(RewardType prize) =>
        prize switch
        {
            RewardType.Coins => "免费金币",
            RewardType.Gems => "免费钻石",
            RewardType.Character => "免费角色!",
            RewardType.Attachment => "免费帽子!",
            RewardType.Pet => "免费宠物",
            RewardType.Potion => "免费道具",
            RewardType.Scroll => "免费卷轴",
            _ => "免费!",
        };

    protected override void Count() => SocialWatchAdsManager.CountVideo();

    protected override void Claim() => SocialWatchAdsManager.ClaimReward();
}
