namespace Zephyrine;

/// <summary>Decides when the game suggests leaderboards and connecting with friends.</summary>
public static class SocialNags
{
    const int RunsForGameServices = 6;

    extension(GameProfile profile)
    {
        public bool CanShowPlayGameServicesNag =>
            !profile.ProfileData.HasSeenPlayGameNag
            && profile.GetUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns) >= RunsForGameServices
            && KorvexGameServicesManager.IsGameServiceAvailable
            && !KorvexGameServicesManager.IsSignedIn;

        /// <summary>After some runs, a score near the player's best one is the moment for the suggestion.</summary>
        public void UpdateGamesPlayedCount(int newScore, int prevHighScore)
        {
            var alert = ConfigData.Latest<SocialPopupConfigData>().AlertData;
            if (++profile.ProfileData.NoOfGamesPlayedSinceReset < alert.NoOfGamesFlag)
                return;
            profile.ProfileData.ShowFBPopupOnResult =
                prevHighScore >= 1 && newScore * 100L / prevHighScore >= alert.PercentageOfPlayerHighScore;
        }
    }

    /// <summary>Called for each finished run.</summary>
    /// <param name="best">The player's best score before the run.</param>
    public static void OnRunCounted(GameProfile profile, int score, int best)
    {
        if (!profile.ProfileData.HasConnectedToFacebook && ConfigData.Latest<SocialPopupConfigData>().AlertData.CanTriggerPopupInPostGame)
            profile.UpdateGamesPlayedCount(score, best);
    }
}
