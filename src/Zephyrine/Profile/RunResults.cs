using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>Books what a run brought.</summary>
public static class RunResults
{
    const string Reason = "EndOfRun";

    /// <summary>Gives the player all that the run has brought.</summary>
    public static void CreditRun(this ZPGameRunner game)
    {
        var (run, region) = (game.Tally.Stats, game.Stage.GameRegionID);
        RewardedAdManager.CountRun(region);
        GameProfile.SharedInstance.UpdateStatsForSession(run.Score, run.CoinCountTotal, run.GemCountTotal, 0, (int)run.DistanceTraveled, run.ResurrectsThisRun > 0, region);
        PostGameInfo.Settle(GameProfile.GetActiveUserData(), region);
    }

    /// <summary>For a run that was ended with saving. Its gems were the player's at once; the net ones are a bonus on top.</summary>
    public static void UpdateStatsForSession(this GameProfile profile, int inScore, int inCoins, int inGems, int inNetEarnedGems, int inDistance, bool inUsedResurrection, int inGameRegionID)
    {
        var player = profile.GetUserData();
        var stats = player.GameStatsMgr;
        var run = ZPWorldInfo.RunnerGame?.Tally.Stats ?? new();
        profile.IsBestScoreRecord = stats.GetCumulativeStat(Type.HighScore) < inScore;

        Book(Type.TotalRuns, 1);
        Book(Type.LifetimePlayerV119, 1);
        Book(Type.TotalCoinsCollected, inCoins);
        Book(Type.TotalGemsCollected, inGems);
        Book(Type.TotalDistance, inDistance);
        Book(Type.TotalHeadStartsUsed, run.HeadStartsThisRun);
        Book(Type.TotalMegaHeadStartsUsed, run.MegaHeadStartsThisRun);
        Book(Type.TotalStumbles, run.StumblesThisRun);
        if (!profile.ProfileData.HasConnectedToFacebook && ConfigData.Latest<SocialPopupConfigData>().AlertData.CanTriggerPopupInPostGame)
            profile.UpdateGamesPlayedCount(inScore, stats.GetCumulativeStat(Type.HighScore));
        Book(Type.HighScore, inScore);
        if (!inUsedResurrection) Book(Type.HighScoreNoRessurection, inScore);
        Book(Type.HighCoinCount, inCoins);
        Book(Type.HighGemCount, inGems);
        Book(Type.LongestDistance, inDistance);
        Book(Type.LongestDistanceNoCoins, run.DistanceForFirstCoin < 0 ? inDistance : run.DistanceForFirstCoin);

        LeaderboardData.Configuration.Report(inScore, inDistance, inCoins, inUsedResurrection, inGameRegionID);

        if (inCoins > 0) player.AwardCurrency(RewardType.Coins, inCoins, Reason, inPostGameReward: true);
        if (inNetEarnedGems > 0) player.AwardCurrency(RewardType.Gems, inNetEarnedGems, Reason, inPostGameReward: true);
        player.gameCenterNeedsUpdate = true;
        ZPPersistentData.Instance.SetPendingSerialize();
        ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);

        void Book(Type type, int value) => stats.UpdateStat(player.activePlayerCharacter, inGameRegionID, type, value);
    }
}
