/*
 * Tells listeners how requests about sign-in, scores and achievements ended. Each reporting method
 * works the same way: it writes a log message, then raises its event on the caller's thread before
 * it returns. C# lets only the declaring class raise an event, so derived classes and other code
 * must go through these methods. The logging flag affects the log alone; listeners are called
 * either way.
 */
namespace Zephyrine;

/// <summary>
/// The events of leaderboards and achievements. Code that has answered a request reports the result here, and all listeners hear of it.
/// Failures are always logged, all else only with <see cref="KorvexGameServices_VerboseLogging"/>.
/// </summary>
public abstract class GameServicesNews
{
    const string LogChannel = "GameServices";

    /// <summary>
    /// Read anew for each message, so a change takes effect at once. It is off by default.
    /// </summary>
    public bool KorvexGameServices_VerboseLogging;

    /// <summary>Gives the name of the player who has signed in.</summary>
    public event Action<string>? AuthenticationSuccessEvent;
    /// <summary>
    /// Gives the error text.
    /// </summary>
    public event Action<string>? AuthenticationFailureEvent;
    public event Action? SignedOutEvent;

    /// <summary>Gives the leaderboard, and after a failure the reason.</summary>
    public event Action<string>? ReportScoreSucceededEvent;
    public event Action<string, string>? ReportScoreFailedEvent;
    /// <summary>
    /// The failures give only the error text, not the leaderboard concerned.
    /// </summary>
    public event Action<string>? ShowLeaderboardSucceededEvent,
        ShowLeaderboardFailedEvent,
        RetrieveFriendScoresFailedEvent;

    /// <summary>Gives the achievement, and whether it is new.</summary>
    public event Action<string, bool>? ReportAchievementSuccessEvent;
    public event Action<string, string>? ReportAchievementFailureEvent;
    public event Action<string>? ShowAchievementsSucceededEvent,
        ShowAchievementsFailedEvent;

    /// <summary>Gives the names of the achievements.</summary>
    public event Action<List<string>>? GetAllAchievementsSucceededEvent,
        GetCompletedAchievementsSucceededEvent;
    /// <summary>
    /// Both give the error text.
    /// </summary>
    public event Action<string>? GetAllAchievementsFailedEvent,
        GetCompletedAchievementsFailedEvent;

    /// <summary>
    /// Callers build the argument array even while the flag is off; only the call to the log is
    /// saved.
    /// </summary>
    public void KorvexGameServices_LogMessage(string inMessage, params object?[] paramList)
    {
        if (KorvexGameServices_VerboseLogging)
            KorvexLog.Log(LogChannel, inMessage, paramList);
    }

    /// <summary>
    /// Static because it does not consult the flag, so failures can be logged without an instance.
    /// </summary>
    public static void KorvexGameServices_LogMessageForced(string inMessage, params object?[] paramList) =>
        KorvexLog.ForceLog(LogChannel, inMessage, paramList);

    public void ReportAuthenticationSucceeded(string inString)
    {
        KorvexGameServices_LogMessage("KorvexGameServicesManager: ReportAuthenticationSucceeded: --- PlayerID: {0}", inString);
        // An event without listeners is null, and the ?. then skips the call; the other methods
        // rely on this too. A listener that throws keeps the later ones from being called, and its
        // exception reaches whoever reported the result.
        AuthenticationSuccessEvent?.Invoke(inString);
    }

    public void ReportAuthenticationFailed(string inError)
    {
        KorvexGameServices_LogMessageForced("KorvexGameServicesManager: ReportAuthenticationFailed: {0}", inError);
        AuthenticationFailureEvent?.Invoke(inError);
    }

    /// <summary>
    /// Carries no player, so a listener that needs to know who left must have kept the name from
    /// the sign-in.
    /// </summary>
    public void UserSignedOut()
    {
        KorvexGameServices_LogMessage("KorvexGameServicesManager: User Signed Out");
        SignedOutEvent?.Invoke();
    }

    /// <summary>
    /// The string is the leaderboard; the score itself is not passed on.
    /// </summary>
    public void ReportScoreSucceeded(string inString)
    {
        KorvexGameServices_LogMessage("KorvexGameServicesManager: Reporting Score Succeeded: {0} ", inString);
        ReportScoreSucceededEvent?.Invoke(inString);
    }

    public void ReportScoreFailed(string inLeaderboardID, string inError)
    {
        KorvexGameServices_LogMessageForced(
            "KorvexGameServicesManager: ReportScoreFailed: LeaderboardID: {0} --- {1}",
            inLeaderboardID,
            inError
        );
        ReportScoreFailedEvent?.Invoke(inLeaderboardID, inError);
    }

    public void ShowLeaderboardSucceeded(string inMessage)
    {
        KorvexGameServices_LogMessage("KorvexGameServicesManager: Showing Leaderboard Succeeded: {0} ", inMessage);
        ShowLeaderboardSucceededEvent?.Invoke(inMessage);
    }

    public void ShowLeaderboardFailed(string inError)
    {
        KorvexGameServices_LogMessageForced("KorvexGameServicesManager: Showing Leaderboard Failed: {0} ", inError);
        ShowLeaderboardFailedEvent?.Invoke(inError);
    }

    /// <summary>
    /// Despite the first word of its name, this concerns fetching scores, not showing them. The
    /// class has no matching event for success.
    /// </summary>
    public void ShowRetrieveFriendScoresFailed(string inError)
    {
        KorvexGameServices_LogMessageForced("KorvexGameServicesManager: Retrieving friend scores Failed: {0} ", inError);
        RetrieveFriendScoresFailedEvent?.Invoke(inError);
    }

    /// <summary>
    /// Whether the achievement is new is the caller's decision: nothing here remembers earlier
    /// reports.
    /// </summary>
    public void ReportAchievementSucceeded(string inString, bool isNewAchievement)
    {
        KorvexGameServices_LogMessage(
            "KorvexGameServicesManager: ReportAchievementSucceeded: {0} --- Is new achievement?: {1}",
            inString,
            isNewAchievement
        );
        ReportAchievementSuccessEvent?.Invoke(inString, isNewAchievement);
    }

    /// <summary>
    /// Takes the error first, but logs and raises the event with the achievement first. Both are
    /// strings, so the compiler would not notice a swap: ReportAchievementFailed("offline",
    /// "runs1") reaches listeners as ("runs1", "offline").
    /// </summary>
    public void ReportAchievementFailed(string inError, string inAchievementID)
    {
        KorvexGameServices_LogMessageForced("KorvexGameServicesManager: ReportAchievementFailed: {0} --- {1}", inAchievementID, inError);
        ReportAchievementFailureEvent?.Invoke(inAchievementID, inError);
    }

    public void ShowAchievementsSucceeded(string inString)
    {
        KorvexGameServices_LogMessage("KorvexGameServicesManager: Show Achievements Succeeded: {0}", inString);
        ShowAchievementsSucceededEvent?.Invoke(inString);
    }

    public void ShowAchievementsFailed(string inError)
    {
        KorvexGameServices_LogMessageForced("KorvexGameServicesManager: Show Achievements Failed: {0}", inError);
        ShowAchievementsFailedEvent?.Invoke(inError);
    }

    /// <summary>
    /// Listeners all get the caller's own list, not a copy, so one that changes it changes it for
    /// the others. The log mentions neither the names nor their number.
    /// </summary>
    public void GetAllAchievementsSucceeded(List<string> inStringList)
    {
        KorvexGameServices_LogMessage("KorvexGameServicesManager: Get All Achievements Succeeded");
        GetAllAchievementsSucceededEvent?.Invoke(inStringList);
    }

    public void GetAllAchievementsFailed(string inError)
    {
        KorvexGameServices_LogMessageForced("KorvexGameServicesManager: Get All Achievements Failed: {0}", inError);
        GetAllAchievementsFailedEvent?.Invoke(inError);
    }

    /// <summary>
    /// Raises the event whose name lacks the "All"; the one for the full list is separate, and a
    /// listener for one does not hear the other. The list is shared here as well.
    /// </summary>
    public void GetAllCompletedAchievementsSucceeded(List<string> inStringList)
    {
        KorvexGameServices_LogMessage("KorvexGameServicesManager: Get All Completed Achievements Succeeded");
        GetCompletedAchievementsSucceededEvent?.Invoke(inStringList);
    }

    public void GetAllCompletedAchievementsFailed(string inError)
    {
        KorvexGameServices_LogMessageForced("KorvexGameServicesManager: Get All Completed Achievements Failed: {0}", inError);
        GetCompletedAchievementsFailedEvent?.Invoke(inError);
    }
}
