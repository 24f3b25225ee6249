namespace Zephyrine;

/// <summary>The span of time that a leaderboard looks back on.</summary>
public enum LeaderboardTimeScope
{
    Today,
    Week,
    AllTime,
}

/// <summary>
/// Leaderboards and achievements, which the game keeps itself, in the player's save. The player is signed in until he signs out. Each
/// request raises one of the events before it returns.
/// </summary>
public sealed class KorvexGameServicesManager : GameServicesNews
{
    const string SignedOut = "the player is signed out";

    static readonly PerGame<KorvexGameServicesManager> _instance = new(static () => new());

    public static KorvexGameServicesManager GetInstance() => _instance.Value;

    internal static GameServicesData Data => GameProfile.SharedInstance.ProfileData.GameServices;

    public static bool IsGameServiceAvailable => FeatureManager.IsFeatureEnabled(ZPGameServicesHelper.ZPGameServices);
    public static bool IsSignedIn => IsGameServiceAvailable && !Data.IsSignedOut;

    /// <param name="isSilent">The player has not asked for it: if he has signed out, he stays so.</param>
    public static void Authenticate(bool isSilent)
    {
        if (!IsGameServiceAvailable || isSilent && Data.IsSignedOut)
        {
            GetInstance().ReportAuthenticationFailed(IsGameServiceAvailable ? SignedOut : "the game services are off");
            return;
        }
        SetSignedOut(false);
        GetInstance().ReportAuthenticationSucceeded(GameProfile.GetActiveUserData().GetHash());
    }

    /// <summary>Nothing new is recorded from now on; earlier results stay.</summary>
    public static void SignOut()
    {
        SetSignedOut(true);
        GetInstance().UserSignedOut();
    }

    static void SetSignedOut(bool isOut)
    {
        if (Data.IsSignedOut == isOut)
            return;
        Data.IsSignedOut = isOut;
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>Records a result if it is the player's best. Without a leaderboard's name it is not recorded.</summary>
    public static void ReportScore(long inScore, string inLeaderboardID)
    {
        if (inLeaderboardID.Length == 0)
            return;
        if (!IsSignedIn)
        {
            GetInstance().ReportScoreFailed(inLeaderboardID, SignedOut);
            return;
        }
        if (inScore > Data.Scores.GetValueOrDefault(inLeaderboardID))
        {
            Data.Scores[inLeaderboardID] = inScore;
            ZPPersistentData.Instance.SetPendingSerialize();
        }
        GetInstance().ReportScoreSucceeded(inLeaderboardID);
    }

    /// <summary>Records an achievement, and shows it to the player the first time. Does nothing while he is signed out.</summary>
    public static void ReportAchievement(Achievement achievement)
    {
        if (!IsSignedIn)
            return;
        bool isNew = Data.Achievements.TryAdd(achievement.Id, Time.LocalNow);
        GetInstance().ReportAchievementSucceeded(achievement.Id, isNew);
        if (!isNew)
            return;
        ZPPersistentData.Instance.SetPendingSerialize();
        ObjectiveProtoData news = new()
        {
            Title = achievement.Title,
            DescriptionEarned = "成就达成！" + achievement.Text,
            StatValue = 1,
            InGameStatValue = 1,
        };
        if (WorldInfo.TheRun is { InProgress: true })
            WorldInfo.UISystemController?.UIHUDController?.DisplayObjective(news);
        else
            WorldInfo.UISystemController?.DisplayObjective(news);
    }

    public static void ShowLeaderboard(string inLeaderboardID, LeaderboardTimeScope inTimeScope)
    {
        GetInstance()
            .KorvexGameServices_LogMessage(
                "KorvexGameServices_ShowLeaderboard: LeaderboardID: {0} --- Time scope: {1}",
                inLeaderboardID,
                inTimeScope
            );
        WorldInfo.UISystemController?.PushMenu("FE_Leaderboard");
        GetInstance().ShowLeaderboardSucceeded(inLeaderboardID);
    }

    public static void ShowAchievements()
    {
        WorldInfo.UISystemController?.PushMenu("FE_Achievements");
        GetInstance().ShowAchievementsSucceeded("");
    }
}
