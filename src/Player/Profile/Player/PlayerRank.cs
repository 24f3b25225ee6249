namespace Zephyrine;

/// <summary>The player's rank grows with completed objectives: each rank needs one more than the last.</summary>
public static class PlayerRank
{
    public static int GetCurrentRank(this PlayerStats player) => LevelFromCount(player.objectivesEarned.Count);

    public static int GetMaxRank() => LevelFromCount(ObjectivesManager.Objectives.Count);

    public static bool HasMaxRank(this PlayerStats player) => player.GetCurrentRank() >= GetMaxRank();

    /// <summary>The progress towards the next rank; 1 at the highest.</summary>
    public static float GetCurrentRankProgress(this PlayerStats player) =>
        player.HasMaxRank() ? 1 : GetRankProgressAtObjectiveCount(player.objectivesEarned.Count);

    public static int LevelFromCount(int count)
    {
        int rank = 1;
        while (FirstCountOf(rank + 1) <= count)
            rank++;
        return rank;
    }

    /// <summary>The progress after so many objectives: 0 at the start of a rank, and below 1 until the next.</summary>
    public static float GetRankProgressAtObjectiveCount(int inCount)
    {
        int rank = LevelFromCount(inCount);
        return 1 - (FirstCountOf(rank + 1) - inCount) / (float)(rank + 1);
    }

    static int FirstCountOf(int rank) => rank * (rank + 1) / 2 - 1;

    /// <summary>Whether the last run completed an objective or, when progress counts too, came closer to one.</summary>
    public static bool MadeProgressTowardsObjectivesThisRun(this PlayerStats player, bool inCompletedOnly = false) =>
        player.objectivesActive.Exists(o =>
            o.IsComplete
            || !inCompletedOnly && o.TimeType != ObjectiveTimeType.PerRun && o.DisplayProgression && o.StartRunStatValue < o.EarnedStatValue
        );
}
