namespace Zephyrine;

/// <summary>
/// The one door to leaderboards and achievements. On this machine the game keeps them itself: whoever plays is signed in, and
/// what he reaches is saved with his progress.
/// </summary>
public static class KorvexGameServicesManager
{
    const string Feature = "ZPGameServices";

    public static bool IsSignedIn => FeatureManager.IsFeatureEnabled(Feature);

    internal static GameServicesData Data => GameProfile.SharedInstance.ProfileData.GameServices;

    /// <summary>Keeps the result if it is the player's best. A leaderboard without a name keeps none.</summary>
    public static void ReportScore(long inScore, string inLeaderboardID)
    {
        if (!IsSignedIn || inLeaderboardID.Length == 0 || inScore <= Data.Scores.GetValueOrDefault(inLeaderboardID)) return;
        Data.Scores[inLeaderboardID] = inScore;
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>The player has reached it; he is told the first time.</summary>
    public static void ReportAchievement(Achievement achievement)
    {
        if (!IsSignedIn || !Data.Achievements.TryAdd(achievement.Id, Time.LocalNow)) return;
        ZPPersistentData.Instance.SetPendingSerialize();
        ObjectiveProtoData news = new() { Title = achievement.Title, DescriptionEarned = "成就达成！" + achievement.Text, StatValue = 1, InGameStatValue = 1 };
        if (ZPWorldInfo.RunnerGame is { InProgress: true } game) game.HUDController?.DisplayObjective(news);
        else WorldInfo.UISystemController?.DisplayObjective(news);
    }
}
