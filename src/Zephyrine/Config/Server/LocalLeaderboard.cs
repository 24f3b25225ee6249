using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>A row of the leaderboard.</summary>
/// <param name="Rank">From 1.</param>
public readonly record struct LeaderBoardItem(string Name, long Score, int Rank, bool IsPlayer);

/// <summary>The leaderboard of this device: the rivals that the configuration names, and the player among them.</summary>
public static class LocalLeaderboard
{
    /// <summary>The player's name in the list.</summary>
    public const string PlayerName = "You";

    /// <summary>By score, equal ones by name.</summary>
    public static List<LeaderBoardItem> ReorderItems()
    {
        long score = GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(Type.HighScore);
        var rivals = ConfigData.Latest<SocialLeaderboardConfigData>().DefaultLeaderboardList.Where(rival => rival.Name != PlayerName).Select(rival => (rival.Name, rival.Score));
        return [.. rivals.Append((Name: PlayerName, Score: score)).OrderByDescending(row => row.Score).ThenBy(row => row.Name, StringComparer.Ordinal)
            .Select((row, i) => new LeaderBoardItem(row.Name, row.Score, i + 1, row.Name == PlayerName))];
    }

    /// <summary>The leaderboard as the score of a run changes it.</summary>
    /// <param name="keepsBest">The player's best run stays beside this one.</param>
    public static List<LeaderBoardItem> PlaceRun(long score, bool keepsBest)
    {
        var rows = ReorderItems();
        var best = rows.Find(row => row.IsPlayer);
        if (best.Score == score) return rows;
        rows[best.Rank - 1] = best with { IsPlayer = false };
        if (!keepsBest || best.Score == 0) rows.RemoveAt(best.Rank - 1);
        rows.Insert(rows.Count(row => row.Score > score), best with { Score = score });
        return [.. rows.Select((row, i) => row with { Rank = i + 1 })];
    }

    /// <summary>The player's place.</summary>
    public static int CurrentUserRank => ReorderItems().Find(row => row.IsPlayer).Rank;
}
