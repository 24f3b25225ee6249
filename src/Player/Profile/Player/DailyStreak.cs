namespace Zephyrine;

/// <summary>The days in a row on which the player completed the daily challenges.</summary>
public static class DailyStreak
{
    const double HoursOfADay = 24;

    /// <summary>
    /// Counts today, once. If a run over midnight has completed the challenges, it counts for the day on which it began, if that one was
    /// still missing.
    /// </summary>
    /// <param name="dayOfRun">The day on which the run began.</param>
    public static void UpdateDailyStreak(this PlayerStats player, DateTime dayOfRun = default)
    {
        double hours = player.HoursFromLastCompletion();
        if (hours <= 0)
            return;
        double late = (Time.Today - dayOfRun).TotalHours;
        bool isLate = hours > HoursOfADay && late > 0 && hours > late;
        if (isLate)
            hours -= late;
        player.CurrentDailyStreak = player.CurrentDailyStreak == 0 || hours > HoursOfADay ? 1 : player.CurrentDailyStreak + 1;
        player.EndedDailyStreak = 0;
        player.LongestDailyStreak = Math.Max(player.LongestDailyStreak, player.CurrentDailyStreak);
        Reports.SetMetric("LongestDailyStreak", player.LongestDailyStreak);
        Reports.SetMetric("DailyStreak", player.CurrentDailyStreak);
        player.LastDailyChallengeCompletionDateLocal = isLate ? dayOfRun.AddDays(1).AddSeconds(-1) : Time.LocalNow;
    }

    public static bool HasCompletedDailyChallengeToday(this PlayerStats player) => player.HoursFromLastCompletion() <= 0;

    /// <summary>Ends the streak when the player has missed a day, and takes that back when the clock shows an earlier day again.</summary>
    public static void CheckForDailyStreakReset(this PlayerStats player)
    {
        bool isOver = player.HoursFromLastCompletion() > HoursOfADay;
        if (isOver && player.CurrentDailyStreak > 0)
            (player.CurrentDailyStreak, player.EndedDailyStreak) = (0, player.CurrentDailyStreak);
        else if (!isOver && player.CurrentDailyStreak == 0)
            (player.CurrentDailyStreak, player.EndedDailyStreak) = (player.EndedDailyStreak, 0);
    }

    /// <summary>Counts to the start of today, so that yesterday is at most a day away at any hour.</summary>
    static double HoursFromLastCompletion(this PlayerStats player) =>
        (Time.Today - player.LastDailyChallengeCompletionDateLocal).TotalHours;
}
