namespace Zephyrine;

/// <summary>
/// The leaderboard of this device: rivals from the configuration, and the player among them. Rivals that practise beat their own best every
/// few days, by less and less.
/// </summary>
public static class LocalLeaderboard
{
    /// <summary>The player's name in the list.</summary>
    public const string PlayerName = "You";

    /// <summary>The share by which a rival improves at most, and days in which he makes the greater part of it.</summary>
    const double MostGrowth = 0.6,
        GrowthDays = 90;
    const int ShortestRest = 2,
        RestKinds = 6;

    /// <summary>Whether there is a leaderboard. The server's answer goes before the configuration.</summary>
    public static bool IsEnabled => GameServer.GetInstance().IsOn(GameServer.SocialLeaderboardAllTimeKey) ?? Config.IsEnabled;

    static SocialLeaderboardConfigData Config => ConfigData.Latest<SocialLeaderboardConfigData>();
    static List<DefaultLeaderboardData> Rivals => Config.DefaultLeaderboardList;

    /// <summary>The list by score; equal ones by name.</summary>
    /// <param name="regionId">The region, for its own leaderboard.</param>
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

    /// <summary>The list as it would be with the score of a run.</summary>
    /// <param name="keepsBest">Shows the player's best run beside this one.</param>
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

    /// <summary>How many rivals do not have more points than a score.</summary>
    public static int CountPassed(long score)
    {
        int passed = 0;
        foreach (var rival in Rivals)
            if (rival.Name != PlayerName && ScoreOf(rival, LeaderboardKind.HighScore, 0) <= score)
                passed++;
        return passed;
    }

    /// <summary>Whether a score is the best; false without rivals.</summary>
    public static bool IsFirst(long score)
    {
        foreach (var rival in Rivals)
            if (rival.Name != PlayerName && ScoreOf(rival, LeaderboardKind.HighScore, 0) > score)
                return false;
        return Rivals.Count > 0;
    }

    /// <summary>Days since the player installed the game; 0 when rivals do not practise.</summary>
    static int Today => !Config.RivalsPractise ? 0 : GameProfile.SharedInstance.ProfileData.DaysSinceInstall;

    static uint Manner(DefaultLeaderboardData rival) => LeaderBoardItem.NumberOf(rival.Name);

    /// <summary>The day on which the rival last beat his own best.</summary>
    static int LastBest(uint manner)
    {
        int rest = ShortestRest + (int)(manner % RestKinds);
        return Today / rest * rest;
    }

    /// <summary>The rival's result by today. A rival with many points also runs far, each in his own proportion.</summary>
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
        // A number from 0 to 1 that looks random, but is always the same for a rival and a use.
        double Share(int use) => (manner + (uint)use * 2654435761u) % 1009 / 1009.0;
    }
}
