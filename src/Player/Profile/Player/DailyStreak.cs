namespace Zephyrine;

/// <summary>The days in a row on which the player completed the daily challenges.</summary>
public static class DailyStreak
{
    const double HoursOfADay = 24;

    /// <summary>Counts today, once. What a run over midnight has completed counts for the day on which it began if that was still missing.</summary>
    /// <param name="dayOfRun">On which it began.</param>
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
        player.LongestDailyStreak = Math.Max(player.LongestDailyStreak, player.CurrentDailyStreak);
        Reports.SetMetric("LongestDailyStreak", player.LongestDailyStreak);
        Reports.SetMetric("DailyStreak", player.CurrentDailyStreak);
        player.LastDailyChallengeCompletionDateLocal = isLate ? dayOfRun.AddDays(1).AddSeconds(-1) : Time.LocalNow;
    }

    public static bool HasCompletedDailyChallengeToday(this PlayerStats player) => player.HoursFromLastCompletion() <= 0;

    /// <summary>A day was missed.</summary>
    public static void CheckForDailyStreakReset(this PlayerStats player)
    {
        if (player.HoursFromLastCompletion() > HoursOfADay)
            player.CurrentDailyStreak = 0;
    }

    /// <summary>To the start of today: whatever the hour, yesterday is at most a day away.</summary>
    static double HoursFromLastCompletion(this PlayerStats player) =>
        (Time.Today - player.LastDailyChallengeCompletionDateLocal).TotalHours;
}
