namespace Zephyrine;

/// <summary>
/// The bonus for the first challenge that is completed on a day, by the number of days in a row: rising amounts at first, and then a chest
/// each day.
/// </summary>
public static class DailyAwards
{
    public static DailyRewardsConfigData Config => ConfigData.Latest<DailyRewardsConfigData>();

    /// <summary>The last amount of the table only marks the day of the first chest.</summary>
    static int ChestDay => Config.DailyRewards.Count;

    /// <param name="day">The day in the row, from 1.</param>
    /// <returns>Null where nothing is configured.</returns>
    public static RewardData? GiveDailyAwardForDay(int day)
    {
        if (day < 1 || ChestDay == 0)
            return null;
        if (day < ChestDay)
            return new() { Type = Config.DailyRewardType, Value = Config.DailyRewards[day - 1] };
        return GetDailyStreakChestBasedOnLength(day) is { } chest ? new() { Type = RewardType.Chest, ChestID = chest } : null;
    }

    /// <summary>The chest for a streak: that of the first boundary with at least so many days, or the last one.</summary>
    public static string? GetDailyStreakChestBasedOnLength(int streakDays)
    {
        var chests = ConfigData.Latest<DailyChallengeStreakChestConfigData>().StreakToChestMap;
        return (chests.Find(c => c.UpToValueBoundary >= streakDays) ?? chests.LastOrDefault())?.ChestID;
    }
}
