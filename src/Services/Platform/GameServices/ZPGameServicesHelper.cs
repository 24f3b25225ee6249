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

/// <summary>How a wish to sign in begins. The game's own services need no network.</summary>
public enum SignInStatus
{
    NoNetwork,
    FeatureNotAvailable,
    FeatureNotAvailable_ConsentDenied,
    InProgress,
    SignedIn,
}

/// <summary>Opens leaderboards and achievements. If one cannot be used it says why, and lets the player sign in first.</summary>
public static class ZPGameServicesHelper
{
    public const string ZPGameServices = "ZPGameServices";
    const string LogChannel = "ZPGameServicesHelper";

    /// <summary>The services are on this device, and need no network.</summary>
    public static GameServiceFeatureStatus GetGameServiceStatus()
    {
        var status =
            !KorvexGameServicesManager.IsGameServiceAvailable ? GameServiceFeatureStatus.FeatureNotAvailable
            : KorvexGameServicesManager.IsSignedIn ? GameServiceFeatureStatus.FeatureAvailable
            : GameServiceFeatureStatus.NotSignedIn;
        KorvexLog.Log(LogChannel, "GetGameServiceStatus: {0}", status);
        return status;
    }

    /// <summary>The leaderboard's rivals need no services, so it always opens.</summary>
    public static void OpenLeaderboard()
    {
        Open(Show, shut: Show);

        static void Show() => KorvexGameServicesManager.ShowLeaderboard("", LeaderboardTimeScope.AllTime);
    }

    public static void OpenAchievements() =>
        Open(KorvexGameServicesManager.ShowAchievements, shut: static () =>
            ErrorHandler.ContinueError(ErrorHandler.GameServicesAchievementsNotSupportedError)
        );

    static void Open(Action open, Action shut)
    {
        var status = GetGameServiceStatus();
        if (status == GameServiceFeatureStatus.FeatureAvailable)
            open();
        else if (status == GameServiceFeatureStatus.FeatureNotAvailable)
            shut();
        else
            WorldInfo.UISystemController?.Ask("尚未登录", "登录后才会记录排行榜成绩和成就。\n现在登录吗?", "否", "是", () => SignIn(open));
    }

    /// <summary>Signs the player in, then does what he wanted to be signed in for.</summary>
    public static void SignIn(Action signedIn)
    {
        if (StartSignInProcess(Succeeded, Failed) == SignInStatus.SignedIn)
            signedIn();

        void Succeeded(string player)
        {
            RemoveSignInCallbacks(Succeeded, Failed);
            signedIn();
        }

        void Failed(string error)
        {
            RemoveSignInCallbacks(Succeeded, Failed);
            ErrorHandler.ContinueError(ErrorHandler.GameServicesGenericNotSupportedError);
        }
    }

    /// <summary>
    /// Starts to sign in. The callbacks are used only when the result is InProgress, until <see cref="RemoveSignInCallbacks"/>. The player
    /// is told when it is impossible.
    /// </summary>
    public static SignInStatus StartSignInProcess(Action<string> inOnAuthenticateSucceeded, Action<string> inOnAuthenticateFailed)
    {
        KorvexLog.ForceLog("UISystem", "Attempting Sign In...");
        if (!KorvexGameServicesManager.IsGameServiceAvailable)
        {
            ErrorHandler.ContinueError(ErrorHandler.GameServicesGenericNotSupportedError);
            KorvexLog.Log(LogChannel, "Networked features not supported");
            return SignInStatus.FeatureNotAvailable;
        }
        if (KorvexGameServicesManager.IsSignedIn)
            return SignInStatus.SignedIn;
        KorvexLog.Log(LogChannel, "Not signed in, authenticating...");
        var services = KorvexGameServicesManager.GetInstance();
        services.AuthenticationSuccessEvent += inOnAuthenticateSucceeded;
        services.AuthenticationFailureEvent += inOnAuthenticateFailed;
        KorvexGameServicesManager.Authenticate(isSilent: false);
        return SignInStatus.InProgress;
    }

    public static void RemoveSignInCallbacks(Action<string> inOnAuthenticateSucceeded, Action<string> inOnAuthenticateFailed)
    {
        var services = KorvexGameServicesManager.GetInstance();
        services.AuthenticationSuccessEvent -= inOnAuthenticateSucceeded;
        services.AuthenticationFailureEvent -= inOnAuthenticateFailed;
    }
}
