/*
 * Takes the totals of one finished run, books them in the player's statistics, reports them to the
 * leaderboards and pays out coins and bonus gems. The order matters around the high score, whose
 * earlier value is read twice before the new one is booked. At the end the save and the cloud copy
 * are marked as pending.
 */
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>Books what a run brought.</summary>
public static class RunResults
{
    const string Reason = "EndOfRun";

    /// <summary>For a run that was ended with saving. Its gems were the player's at once; the net ones are a bonus on top.</summary>
    /// <param name="run">What else the run has counted.</param>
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
        var stats = player.GameStatsMgr;
        // Needs the best score from before this run, so it stays above the booking of HighScore.
        // An equal score is no record: 500 against 500 gives false.
        profile.IsBestScoreRecord = stats.GetCumulativeStat(Type.HighScore) < inScore;

        Book(Type.TotalRuns, 1);
        Book(Type.LifetimePlayerV119, 1);
        Book(Type.TotalCoinsCollected, inCoins);
        Book(Type.TotalGemsCollected, inGems);
        Book(Type.TotalDistance, inDistance);
        Book(Type.TotalHeadStartsUsed, run.HeadStartsThisRun);
        Book(Type.TotalMegaHeadStartsUsed, run.MegaHeadStartsThisRun);
        Book(Type.TotalStumbles, run.StumblesThisRun);
        // Also passes on the earlier best score, so this too must come before HighScore is booked.
        if (!profile.ProfileData.HasConnectedToFacebook && ConfigData.Latest<SocialPopupConfigData>().AlertData.CanTriggerPopupInPostGame)
            profile.UpdateGamesPlayedCount(inScore, stats.GetCumulativeStat(Type.HighScore));
        Book(Type.HighScore, inScore);
        if (!inUsedResurrection)
            Book(Type.HighScoreNoRessurection, inScore);
        Book(Type.HighCoinCount, inCoins);
        Book(Type.HighGemCount, inGems);
        Book(Type.LongestDistance, inDistance);
        // A negative DistanceForFirstCoin counts the whole run as coinless: with a distance of
        // 900, -1 books 900, while 120 books 120.
        Book(Type.LongestDistanceNoCoins, run.DistanceForFirstCoin < 0 ? inDistance : run.DistanceForFirstCoin);

        LeaderboardData.Configuration.Report(inScore, inDistance, inCoins, inUsedResurrection, inGameRegionID);

        if (inCoins > 0)
            player.AwardCurrency(RewardType.Coins, inCoins, Reason, inPostGameReward: true);
        if (inNetEarnedGems > 0)
            player.AwardCurrency(RewardType.Gems, inNetEarnedGems, Reason, inPostGameReward: true);
        player.gameCenterNeedsUpdate = true;
        ZPPersistentData.Instance.SetPendingSerialize();
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);

        // Books each value for the active character and the region of this run.
        void Book(Type type, int value) => stats.UpdateStat(player.activePlayerCharacter, inGameRegionID, type, value);
    }
}
