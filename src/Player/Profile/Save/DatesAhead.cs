namespace Zephyrine;

/// <summary>
/// A player who once played with a clock years ahead must not wait years for new challenges or gifts. So when a save is read, dates too far
/// in the future become today, for values that never lie far ahead.
/// </summary>
public static class DatesAhead
{
    /// <summary>A clock that shows an earlier day is wrong itself, and no measure for other dates.</summary>
    static readonly DateTime _firstDay = new(2026, 1, 1);

    /// <summary>
    /// No date in the save is really further ahead than this. With a shorter limit, players could gain by turning the clock.
    /// </summary>
    static readonly TimeSpan _longestWait = TimeSpan.FromDays(8);

    /// <summary>A machine with a flat battery begins years before this game was made.</summary>
    public static bool IsClockLost => Time.LocalNow < _firstDay;

    public static void Mend(GameProfileData save)
    {
        if (IsClockLost)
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
            Mend(ref player.WelcomeScreenFirstSeen);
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
