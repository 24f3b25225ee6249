/*
 * Answers the challenge button with an error message, a sign-in or a log entry, depending on the
 * status of the game services, and reports whether a challenge was sent or cancelled.
 */
namespace Zephyrine;

/// <summary>Dares to friends by the game services of phones, as buttons for them answer here.</summary>
public static class FriendChallenges
{
    const string LogChannel = "UGUIPostGameStatsView";

    public static void OnChallengeButtonClicked()
    {
        // GetGameChallengesStatus passes on any refusal but turns FeatureAvailable into
        // FeatureNotAvailable, so a signed-in player with working services gets the message that
        // friends are not supported.
        switch (ZPGameServicesHelper.GetGameChallengesStatus())
        {
            case GameServiceFeatureStatus.NoNetwork:
                ErrorHandler.ContinueError(ErrorHandler.NetworkGenericNetworkUnavailableError);
                break;
            case GameServiceFeatureStatus.FeatureNotAvailable:
                ErrorHandler.ContinueError(ErrorHandler.GameServicesFriendsNotSupportedError);
                break;
            case GameServiceFeatureStatus.FeatureNotAvailable_ConsentDenied:
                ErrorHandler.ContinueError(ErrorHandler.GameServicesFriendsNoConsentError);
                break;
            case GameServiceFeatureStatus.NotSignedIn:
                ZPGameServicesHelper.SignIn(ShowGChallangeAfterAuth);
                break;
            default:
                ShowGChallangeAfterAuth();
                break;
        }
    }

    /// <summary>
    /// Handed to SignIn as the callback and also called directly; it opens nothing and only logs.
    /// </summary>
    static void ShowGChallangeAfterAuth() => KorvexLog.Warn(LogChannel, "Trying to show Friend Challenges on unsupported platform");

    /// <param name="inIssuedChallenge">False when the player has thought better of it.</param>
    public static void FriendChallengeSendSuccess(bool inIssuedChallenge)
    {
        // Both outcomes are reported, but only a sent challenge is confirmed on screen, and
        // without a UISystemController that confirmation is dropped.
        Reports.Send("GCChallengeFriend", ("Action", inIssuedChallenge ? "Complete" : "Cancel"));
        if (inIssuedChallenge)
            WorldInfo.UISystemController?.Tell("恭喜您!", "您的挑战已发出.");
    }
}
