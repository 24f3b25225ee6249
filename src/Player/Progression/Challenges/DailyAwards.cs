namespace Zephyrine;

/// <summary>What the first challenge completed on a day adds for the days in a row: rising amounts at first, and then a chest each day.</summary>
public static class DailyAwards
{
    public static DailyRewardsConfigData Config => ConfigData.Latest<DailyRewardsConfigData>();

    /// <summary>The last amount of the table stands for the chest, and is never paid.</summary>
    static int ChestDay => Config.DailyRewards.Count;

    /// <param name="day">In a row, from 1.</param>
    /// <returns>Null where nothing is configured.</returns>
    public static RewardData? GiveDailyAwardForDay(int day)
    {
        if (day < 1 || ChestDay == 0)
            return null;
        if (day < ChestDay)
            return new() { Type = Config.DailyRewardType, Value = Config.DailyRewards[day - 1] };
        return GetDailyStreakChestBasedOnLength(day) is { } chest ? new() { Type = RewardType.Chest, ChestID = chest } : null;
    }

    /// <summary>The chest of the first boundary that holds so many days, or the last one.</summary>
    public static string? GetDailyStreakChestBasedOnLength(int streakDays)
    {
        var chests = ConfigData.Latest<DailyChallengeStreakChestConfigData>().StreakToChestMap;
        return (chests.Find(c => c.UpToValueBoundary >= streakDays) ?? chests.LastOrDefault())?.ChestID;
    }
}
