namespace Zephyrine;

/// <summary>A row of the leaderboard.</summary>
/// <param name="Rank">From 1.</param>
/// <param name="IsRising">He has beaten himself today.</param>
/// <param name="IsRecord">The player's best run, beside the one that he is in.</param>
public readonly record struct LeaderBoardItem(
    string Name,
    long Score,
    int Rank,
    bool IsPlayer,
    bool IsRising = false,
    bool IsRecord = false
);

/// <summary>
/// The leaderboard of this device: the rivals that the configuration names, and the player among them. Those that ship with the game
/// practise: each beats himself every few days, by less and less.
/// </summary>
public static class LocalLeaderboard
{
    /// <summary>The player's name in the list.</summary>
    public const string PlayerName = "You";

    /// <summary>How much better a rival gets at most, and how many days he needs for the greater part of it.</summary>
    const double MostGrowth = 0.6,
        GrowthDays = 90;
    const int ShortestRest = 2,
        RestKinds = 6;

    /// <summary>The server's word counts more than that of the configuration.</summary>
    public static bool IsEnabled => GameServer.GetInstance().IsOn(GameServer.SocialLeaderboardAllTimeKey) ?? Config.IsEnabled;

    static SocialLeaderboardConfigData Config => ConfigData.Latest<SocialLeaderboardConfigData>();
    static List<DefaultLeaderboardData> Rivals => Config.DefaultLeaderboardList;

    /// <summary>By score, equal ones by name.</summary>
    /// <param name="regionId">Where the leaderboard is one of a region.</param>
    public static List<LeaderBoardItem> ReorderItems(LeaderboardKind kind = LeaderboardKind.HighScore, int regionId = 0)
    {
        var rows = Rivals
            .Where(static rival => rival.Name != PlayerName)
            .Select(rival => new LeaderBoardItem(
                rival.Name,
                ScoreOf(rival, kind, regionId),
                0,
                false,
                IsRising: Today > 0 && LastBest(Manner(rival)) == Today
            ))
            .Append(new(PlayerName, LeaderboardData.Configuration.GetBest(kind, regionId), 0, true));
        return
        [
            .. rows.OrderByDescending(row => row.Score)
                .ThenBy(row => row.Name, StringComparer.Ordinal)
                .Select((row, i) => row with { Rank = i + 1 }),
        ];
    }

    /// <summary>The leaderboard as the score of a run changes it.</summary>
    /// <param name="keepsBest">The player's best run stays beside this one.</param>
    public static List<LeaderBoardItem> PlaceRun(long score, bool keepsBest)
    {
        var rows = ReorderItems();
        var best = rows.Find(row => row.IsPlayer);
        if (best.Score == score)
            return rows;
        rows[best.Rank - 1] = best with { IsPlayer = false, IsRecord = true };
        if (!keepsBest || best.Score == 0)
            rows.RemoveAt(best.Rank - 1);
        rows.Insert(rows.Count(row => row.Score > score), best with { Score = score });
        return [.. rows.Select((row, i) => row with { Rank = i + 1 })];
    }

    /// <summary>How many rivals a score leaves behind.</summary>
    public static int CountPassed(long score)
    {
        int passed = 0;
        foreach (var rival in Rivals)
            if (rival.Name != PlayerName && ScoreOf(rival, LeaderboardKind.HighScore, 0) <= score)
                passed++;
        return passed;
    }

    /// <summary>Nobody is first where nobody else runs.</summary>
    public static bool IsFirst(long score)
    {
        foreach (var rival in Rivals)
            if (rival.Name != PlayerName && ScoreOf(rival, LeaderboardKind.HighScore, 0) > score)
                return false;
        return Rivals.Count > 0;
    }

    /// <summary>Days that the player has had the game; 0 where nobody practises.</summary>
    static int Today => !Config.RivalsPractise ? 0 : GameProfile.SharedInstance.ProfileData.DaysSinceInstall;

    /// <summary>A number that makes each rival different, and always the same.</summary>
    public static uint NumberOf(string name)
    {
        uint number = 17;
        foreach (char letter in name)
            number = number * 31 + letter;
        return number;
    }

    static uint Manner(DefaultLeaderboardData rival) => NumberOf(rival.Name);

    /// <summary>The day on which he last beat himself.</summary>
    static int LastBest(uint manner)
    {
        int rest = ShortestRest + (int)(manner % RestKinds);
        return Today / rest * rest;
    }

    /// <summary>What the rival has reached by today. One who scores much also runs far; how much so is his own manner.</summary>
    static long ScoreOf(DefaultLeaderboardData rival, LeaderboardKind kind, int regionId)
    {
        uint manner = Manner(rival);
        double score = rival.Score * (1 + MostGrowth * Share(0) * (1 - Math.Exp(-LastBest(manner) / GrowthDays)));
        return (long)(
            kind switch
            {
                LeaderboardKind.HighScoreNoResurrect => score * (0.5 + 0.4 * Share(1)),
                LeaderboardKind.DistanceRun => Metres(),
                LeaderboardKind.CoinsCollected => Metres() * (0.06 + 0.08 * Share(2)),
                LeaderboardKind.RegionHighScore => score * (0.15 + 0.8 * Share(3 + regionId)),
                _ => score,
            }
        );

        double Metres() => 2.2 * Math.Pow(score, 0.58) * (0.85 + 0.3 * Share(1));
        // Fixed for each rival and use, as if drawn.
        double Share(int use) => (manner + (uint)use * 2654435761u) % 1009 / 1009.0;
    }
}
