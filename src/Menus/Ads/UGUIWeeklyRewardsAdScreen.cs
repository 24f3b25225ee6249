/*
 * Supplies AdRewardScreen with the weekly reward. Progress, offer, prize and deadline are read
 * from WeeklyFeaturedRewardManager at each call, and Count and Claim hand straight on to it, so
 * the screen keeps no state of its own. Required ties the parts together: it bounds Progress,
 * helps to decide IsOffered and stands in the Rule text.
 */
namespace Zephyrine;

/// <summary>So many videos before the week ends, for the reward of the week.</summary>
[Menu("UGUIWeeklyRewardsAdScreen")]
public sealed class UGUIWeeklyRewardsAdScreen : AdRewardScreen
{
    /// <summary>
    /// Zero while there is no reward data, which makes IsOffered false.
    /// </summary>
    static int Required => WeeklyFeaturedRewardManager.CurrentRewardData?.NoOfAdsRequired ?? 0;

    protected override string Title => "本周好礼";
    protected override string Place => AdManager_Reward.WeeklyRewards;

    protected override (int All, int Done, int Open) Progress
    {
        get
        {
            // Capped, so that surplus videos cannot make the open count below negative: 7 seen of
            // 5 gives (5, 5, 0).
            int seen = Math.Min(WeeklyFeaturedRewardManager.Progress.NumberOfAdsSeenForCurrentFeature, Required);
            // All missing videos are open at once: 2 seen of 5 leaves 3, or 0 while the reward is
            // unavailable.
            return (Required, seen, WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable ? Required - seen : 0);
        }
    }

    protected override bool IsOffered => Required > 0 && !WeeklyFeaturedRewardManager.Progress.IsPaid;
    protected override RewardData? Prize => WeeklyFeaturedRewardManager.GetFeaturedRewardData();
    protected override int FirstCount => 1;

    protected override string TextOf(int mark) => Strings.Say("Ad\n{0}", mark);

    /// <summary>Names all things of the reward: only the first has a picture, and an outfit may come with its character.</summary>
    protected override string Rule
    {
        get
        {
            string others = string.Join(
                '、',
                WeeklyFeaturedRewardManager.GetFeaturedWeeklyRewardsToAward().Skip(1).Select(RewardLook.TextOf)
            );
            return $"这周看满{Required}段广告，它就是你的{(others == "" ? "" : $"，还有{others}")}。";
        }
    }

    /// <summary>
    /// Empty once the week has ended, so a negative countdown is never shown.
    /// </summary>
    protected override string TimeLeft =>
        WeeklyFeaturedRewardManager.Progress.WeekEndDate - Time.LocalNow is { Ticks: > 0 } left
            ? $"{Strings.Say("EXPIRES IN")} {KorvexDateTimeHelper.GetCountDownString(left)}"
            : "";

    protected override string HeadlineOf(RewardType prize) =>
        prize switch
        {
            RewardType.Coins => "免费金币!",
            RewardType.Gems => "免费钻石!",
            RewardType.Character => "免费角色",
            RewardType.Attachment => "免费帽子",
            RewardType.Pet => "免费宠物",
            RewardType.Potion => "观看广告",
            RewardType.Scroll => "免费卷轴",
            _ => "免费!",
        };

    protected override void Count() => WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();

    protected override void Claim() => WeeklyFeaturedRewardManager.ClaimRewards();
}
