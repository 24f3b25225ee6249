using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>Adds what a run brought to the player's record.</summary>
public static class RunResults
{
    const string Reason = "EndOfRun";

    /// <param name="Best">The player's best score before the run.</param>
    public readonly record struct Result(int Score, int Best, int Distance, int Coins, bool UsedRevival, int Region);

    /// <summary>Called for each finished run; set by the start of the game.</summary>
    public static Action<Result>? Counted { private get; set; }

    /// <summary>Adds a finished run. Its gems were already given during the run; the net ones are a bonus.</summary>
    /// <param name="run">All other counts of the run.</param>
    public static void UpdateStatsForSession(
        this GameProfile profile,
        int inScore,
        int inCoins,
        int inGems,
        int inNetEarnedGems,
        int inDistance,
        bool inUsedResurrection,
        int inGameRegionID,
        GameStats? run = null
    )
    {
        run ??= new();
        var player = profile.GetUserData();
        int best = player.GameStatsMgr.GetCumulativeStat(Type.HighScore);
        profile.IsBestScoreRecord = best < inScore;
        player.Count(inGameRegionID, inScore, inCoins, inGems, inDistance, inUsedResurrection, run);
        player.Pace.Count(inDistance, inCoins, inGems);

        Counted?.Invoke(new(inScore, best, inDistance, inCoins, inUsedResurrection, inGameRegionID));

        if (inCoins > 0)
            player.AwardCurrency(RewardType.Coins, inCoins, Reason, inPostGameReward: true);
        if (inNetEarnedGems > 0)
            player.AwardCurrency(RewardType.Gems, inNetEarnedGems, Reason, inPostGameReward: true);
        player.gameCenterNeedsUpdate = true;
        ZPPersistentData.Instance.SetPendingSerialize();
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
    }

    /// <summary>
    /// Counts a run that may still go on, while a save is written: if the player never returns to it, he has its coins, records and
    /// finds. The returned action takes all of it back.
    /// </summary>
    public static Action CountForNow(this PlayerStats player, GameStats run, int region)
    {
        var (coins, lifetime, buffStart) = (player.CoinCount, player.LifetimeCoins, player.DCTotemBuffActivatedTime);
        var forget = player.GameStatsMgr.Remember(player.activePlayerCharacter, region);
        player.Count(region, run.Score, run.CoinCountTotal, run.GemCountTotal, (int)run.DistanceTraveled, run.ResurrectsThisRun > 0, run);
        player.CoinCount = int.CreateSaturating((long)coins + run.CoinCountTotal);
        player.LifetimeCoins = int.CreateSaturating((long)lifetime + run.CoinCountTotal);
        player.OpenFinds = RunFinds.Of(run, region);
        player.DCTotemBuffActivatedTime = DailyCollectablesManager.Instance.BuffStart;
        return () =>
        {
            (player.CoinCount, player.LifetimeCoins, player.DCTotemBuffActivatedTime) = (coins, lifetime, buffStart);
            player.OpenFinds = new();
            forget();
        };
    }

    static void Count(
        this PlayerStats player,
        int region,
        int score,
        int coins,
        int gems,
        int distance,
        bool usedResurrection,
        GameStats run
    )
    {
        Book(Type.TotalRuns, 1);
        Book(Type.LifetimePlayerV119, 1);
        Book(Type.TotalCoinsCollected, coins);
        Book(Type.TotalGemsCollected, gems);
        Book(Type.TotalDistance, distance);
        Book(Type.TotalHeadStartsUsed, run.HeadStartsThisRun);
        Book(Type.TotalMegaHeadStartsUsed, run.MegaHeadStartsThisRun);
        Book(Type.TotalStumbles, run.StumblesThisRun);
        Book(Type.HighScore, score);
        if (!usedResurrection)
            Book(Type.HighScoreNoRessurection, score);
        Book(Type.HighCoinCount, coins);
        Book(Type.HighGemCount, gems);
        Book(Type.LongestDistance, distance);
        Book(Type.LongestDistanceNoCoins, run.DistanceForFirstCoin < 0 ? distance : run.DistanceForFirstCoin);

        void Book(Type type, int value) => player.GameStatsMgr.UpdateStat(player.activePlayerCharacter, region, type, value);
    }
}
