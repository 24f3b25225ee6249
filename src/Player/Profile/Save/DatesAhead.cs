namespace Zephyrine;

/// <summary>
/// Whoever plays one day with a clock that is years ahead must not wait for years afterwards: for new challenges, for the next gift. So
/// dates that never lie far ahead are taken for today when a save is read.
/// </summary>
public static class DatesAhead
{
    /// <summary>A clock that shows less is wrong itself, and says nothing about dates.</summary>
    static readonly DateTime _firstDay = new(2026, 1, 1);

    /// <summary>Nothing in the save has to wait for longer. With less, turning the clock would pay.</summary>
    static readonly TimeSpan _longestWait = TimeSpan.FromDays(8);

    public static void Mend(GameProfileData save)
    {
        if (Time.LocalNow < _firstDay)
            return;
        Mend(ref save.InstallDate);
        Mend(ref save.LastDayPlayed);
        Mend(ref save.LastOfferWallLaunchTime);
        Mend(ref save.LastOfferWallRewardReceivedTime);
        foreach (var player in save.Players)
        {
            Mend(ref player.LastMissionUpdateDateLocal);
            Mend(ref player.LastNewChallengeUpdateDateLocal);
            Mend(ref player.LastDailyChallengeCompletionDateLocal);
            Mend(ref player.LastLaunchTime);
            Mend(ref player.WelcomeScreenDontShowAgainDateLocal);
            Mend(ref player.PotionsWatchAdLastWatchTime);
            Mend(ref player.NextPotionAdPopupTime);
            Mend(ref player.RewardedAdEndTime);
            Mend(ref player.RewardedAdNextVideoAvailableTime);
            Mend(ref player.RewardedAdNextVideoWatchTime);
            Mend(ref player.weeklyFeaturedRewardData.WeekEndDate);
            foreach (var challenge in player.RegionChallengePlayerDataMgr.PlayerProgressData)
                Mend(ref challenge.NagTime);
        }
    }

    static void Mend(ref DateTime date)
    {
        var now = date.Kind == DateTimeKind.Utc ? Time.UtcNow : Time.LocalNow;
        if (date > now + _longestWait)
            date = now;
    }
}
