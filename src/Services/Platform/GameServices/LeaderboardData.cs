/*
 * Maps each kind of leaderboard to the name under which its scores are kept, and passes run
 * results and best scores through those names. LoadFile fills the shared Configuration from the
 * shipped JSON, and it has to run before Report or GetBest can use a name. Report then sends a
 * finished run to KorvexGameServicesManager, which keeps the best score for each name. GetBest
 * goes the other way: it looks up the recorded score and compares it with the player's statistics.
 * An empty name means that there is no such leaderboard, and both directions skip it.
 */
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>What a leaderboard compares.</summary>
public enum LeaderboardKind
{
    HighScore,
    HighScoreNoResurrect,
    DistanceRun,
    CoinsCollected,
    /// <summary>
    /// Only this kind depends on a region id; the others ignore the one they are given.
    /// </summary>
    RegionHighScore,
}

/// <summary>The names of the leaderboards, from a shipped file. Each is an object with one name for each kind of device.</summary>
public sealed class LeaderboardData
{
    public const string FileName = "LeaderBoards.json",
        DeviceKey = "AND";
    const string LogChannel = "Leaderboard Data";

    /// <summary>The leaderboards of one region.</summary>
    public readonly record struct RegionLeaderBoardConfig(int RegionId, string HighScoreId, string HighScoreNoResurrectId);

    static readonly PerGame<LeaderboardData> _configuration = new(static () => new());

    public static LeaderboardData Configuration => _configuration.Value;

    public string HighScoreId = "",
        HighScoreNoResurrectId = "",
        DistanceRunId = "",
        CoinsCollectedId = "";
    /// <summary>
    /// FromDict appends here without clearing, and both lookups take the first entry with a
    /// matching id, so earlier entries win over later ones.
    /// </summary>
    public List<RegionLeaderBoardConfig> RegionLeaderBoards = [];

    public static void LoadFile()
    {
        string text = ShippedConfigManager.LoadConfigFile(FileName);
        // Text whose top level is not an object becomes an empty Dict, so FromDict returns false
        // and the assertion reports it.
        if (text.Length == 0)
            KorvexLog.Error(LogChannel, "No LeaderBoards.json exists");
        else if (!Configuration.FromDict(Json.Read(text) as Dict ?? []))
            KorvexAssert.Code("Leaderboards should always be loaded!", KorvexAssert.Type.Always);
    }

    /// <summary>Reads the names. After the first missing one, only those of regions are read. False when anything was missing.</summary>
    public bool FromDict(Dict dict)
    {
        bool isComplete =
            Take(dict, "HS", ref HighScoreId)
            && Take(dict, "HSNR", ref HighScoreNoResurrectId)
            && Take(dict, "DR", ref DistanceRunId)
            && Take(dict, "CC", ref CoinsCollectedId);
        // Without this list the result is false even if all four names were found, but those names
        // stay in use.
        if (dict.GetValueOrDefault("RS") is not List<object?> regions)
            return false;
        foreach (var region in regions.OfType<Dict>())
        {
            // A region without "ID" or "HS" is still added, with empty names, and does not make
            // the result false. "HSNR" is read only after "HS" was found.
            string score = "",
                oneLife = "";
            if (region.ContainsKey("ID") && Take(region, "HS", ref score))
                Take(region, "HSNR", ref oneLife);
            RegionLeaderBoards.Add(new(Stored.Int(region.GetValueOrDefault("ID")), score, oneLife));
        }
        return isComplete;

        static bool Take(Dict from, string key, ref string name)
        {
            if (from.GetValueOrDefault(key) is not Dict devices)
                return false;
            // An object that lacks the device's key still counts as present: the name becomes
            // empty and Take returns true.
            name = devices.GetValueOrDefault(DeviceKey) as string ?? "";
            return true;
        }
    }

    public RegionLeaderBoardConfig? GetRegionLeaderBoardConfig(int inRegionId)
    {
        foreach (var region in RegionLeaderBoards)
            if (region.RegionId == inRegionId)
                return region;
        // With no regions loaded at all, the error is not logged again after each run.
        if (RegionLeaderBoards.Count > 0)
            KorvexLog.Error(LogChannel, "Region Id {0} does NOT have associated leader board IDs!", inRegionId);
        return null;
    }

    /// <summary>Records the results of a finished run.</summary>
    public void Report(int score, int distance, int coins, bool usedResurrection, int regionId)
    {
        // An unlisted region gets empty names, which ReportScore ignores, so the run still counts
        // on the leaderboards for all regions.
        var region = GetRegionLeaderBoardConfig(regionId) ?? new(regionId, "", "");
        if (!usedResurrection)
        {
            KorvexGameServicesManager.ReportScore(score, HighScoreNoResurrectId);
            KorvexGameServicesManager.ReportScore(score, region.HighScoreNoResurrectId);
        }
        KorvexGameServicesManager.ReportScore(score, region.HighScoreId);
        KorvexGameServicesManager.ReportScore(score, HighScoreId);
        KorvexGameServicesManager.ReportScore(distance, DistanceRunId);
        KorvexGameServicesManager.ReportScore(coins, CoinsCollectedId);
    }

    /// <summary>
    /// RegionLeaderBoardConfig is a struct, so Find gives a default one when nothing matches; its
    /// HighScoreId is null and becomes an empty name.
    /// </summary>
    string NameOf(LeaderboardKind kind, int regionId) =>
        kind switch
        {
            LeaderboardKind.HighScore => HighScoreId,
            LeaderboardKind.HighScoreNoResurrect => HighScoreNoResurrectId,
            LeaderboardKind.DistanceRun => DistanceRunId,
            LeaderboardKind.CoinsCollected => CoinsCollectedId,
            // A region that came later has no leaderboard. It is logged after a run, not each time that somebody looks at the page.
            _ => RegionLeaderBoards.Find(region => region.RegionId == regionId).HighScoreId ?? "",
        };

    /// <summary>The same result in the player's statistics.</summary>
    static long StatisticOf(LeaderboardKind kind, int regionId)
    {
        var stats = GameProfile.GetActiveUserData().GameStatsMgr;
        // A region's best is the highest among all characters. DefaultIfEmpty makes it 0 when
        // there are none, where Max alone would throw.
        return kind switch
        {
            LeaderboardKind.HighScore => stats.GetCumulativeStat(Type.HighScore),
            LeaderboardKind.HighScoreNoResurrect => stats.GetCumulativeStat(Type.HighScoreNoRessurection),
            LeaderboardKind.DistanceRun => stats.GetCumulativeStat(Type.LongestDistance),
            LeaderboardKind.CoinsCollected => stats.GetCumulativeStat(Type.HighCoinCount),
            _ => stats.CharacterIds.Select(runner => stats.GetStat(runner, regionId, Type.HighScore)).DefaultIfEmpty().Max(),
        };
    }

    /// <summary>The player's best result, also from runs that no leaderboard has recorded.</summary>
    public long GetBest(LeaderboardKind kind, int regionId)
    {
        long best = StatisticOf(kind, regionId);
        // Asks whether the services are available, not whether the player is signed in, so results
        // recorded before he signed out still count. With 900 recorded and 1200 in the statistics,
        // the answer is 1200; a name without a record counts as 0.
        return KorvexGameServicesManager.IsGameServiceAvailable && NameOf(kind, regionId) is { Length: > 0 } name
            ? Math.Max(KorvexGameServicesManager.Data.Scores.GetValueOrDefault(name), best)
            : best;
    }
}
