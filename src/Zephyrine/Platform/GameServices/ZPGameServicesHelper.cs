namespace Zephyrine;

/// <summary>Whether the player can use a part of the game services now.</summary>
public enum GameServiceFeatureStatus
{
    NoNetwork,
    NotSignedIn,
    FeatureNotAvailable,
    FeatureNotAvailable_ConsentDenied,
    FeatureAvailable,
}

/// <summary>Ways to the leaderboards and achievements that say why one is shut, and let the player sign in on the way.</summary>
public static class ZPGameServicesHelper
{
    public const string ZPGameServices = "ZPGameServices";
    const string LogChannel = "ZPGameServicesHelper";

    /// <summary>What the game keeps itself needs no network.</summary>
    public static GameServiceFeatureStatus GetGameServiceStatus()
    {
        var status =
            !KorvexGameServicesManager.IsGameServiceAvailable ? GameServiceFeatureStatus.FeatureNotAvailable
            : KorvexGameServicesManager.IsSignedIn ? GameServiceFeatureStatus.FeatureAvailable
            : GameServiceFeatureStatus.NotSignedIn;
        KorvexLog.Log(LogChannel, "GetGameServiceStatus: {0}", status);
        return status;
    }

    /// <summary>Dares between friends need a service that knows who is whose friend: the game's own does not.</summary>
    public static GameServiceFeatureStatus GetGameChallengesStatus()
    {
        var status = GetGameServiceStatus() is not GameServiceFeatureStatus.FeatureAvailable and var refusal
            ? refusal
            : GameServiceFeatureStatus.FeatureNotAvailable;
        KorvexLog.Log(LogChannel, "Game services challenge status: {0}", status);
        return status;
    }

    public static void OpenLeaderboard() =>
        Open(ErrorHandler.GameServicesLeaderboardNotSupportedError, static () =>
            KorvexGameServicesManager.ShowLeaderboard("", LeaderboardTimeScope.AllTime)
        );

    public static void OpenAchievements() =>
        Open(ErrorHandler.GameServicesAchievementsNotSupportedError, KorvexGameServicesManager.ShowAchievements);

    static void Open(int refusal, Action open)
    {
        var status = GetGameServiceStatus();
        if (status == GameServiceFeatureStatus.FeatureAvailable)
            open();
        else if (status == GameServiceFeatureStatus.FeatureNotAvailable)
            ErrorHandler.ContinueError(refusal);
        else
            WorldInfo.UISystemController?.Ask("尚未登录", "登录后才会记录排行榜成绩和成就。\n现在登录吗?", "否", "是", () =>
                StartSignInProcess(open)
            );
    }

    /// <summary>Signs the player in because he wants something that needs it.</summary>
    public static void StartSignInProcess(Action signedIn)
    {
        var services = KorvexGameServicesManager.GetInstance();
        services.AuthenticationSuccessEvent += Succeeded;
        services.AuthenticationFailureEvent += Failed;
        KorvexGameServicesManager.Authenticate(isSilent: false);

        void Succeeded(string player)
        {
            RemoveSignInCallbacks();
            signedIn();
        }

        void Failed(string error)
        {
            RemoveSignInCallbacks();
            ErrorHandler.ContinueError(ErrorHandler.GameServicesGenericNotSupportedError);
        }

        void RemoveSignInCallbacks()
        {
            services.AuthenticationSuccessEvent -= Succeeded;
            services.AuthenticationFailureEvent -= Failed;
        }
    }
}
