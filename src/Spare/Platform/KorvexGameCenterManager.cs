/*
 * Turns named messages into events for listeners, and refuses requests by sending itself the
 * message of their failure. A request such as LoadAchievements calls Refuse, which hands the name
 * of the failure to Receive on the shared instance; Receive reads the text as that message needs
 * and calls Tell. Messages that bring lists are looked up in _lists, the others are told apart in
 * a switch. The state kept between messages is _player, which the two authentication messages set
 * and clear. As the refusal comes within the call, listeners must be added before the request is
 * made.
 */
namespace Zephyrine;

/// <summary>
/// The game center of some phones. A device without one answers each question with no, and each wish with its failure before the call
/// returns.
/// </summary>
public sealed class KorvexGameCenterManager : PlatformMessages
{
    const string InvalidPlatform = "Invalid Platform";

    static readonly PerGame<KorvexGameCenterManager> _instance = new(static () => new());

    /// <summary>Messages that bring a list, how it is read, and the one that says that it cannot be.</summary>
    static readonly Dictionary<string, (Func<Dict, object> Read, string Failure)> _lists = new()
    {
        ["FriendsListReceived"] = (List<KorvexGameCenterPlayer>("Friend"), "FriendsListFailed"),
        ["LoadLeaderboardInfoSucceeded"] = (List<KorvexGameCenterLeaderboard>("Leaderboard"), "LoadLeaderboardInfoFailed"),
        ["RetrieveScoresSucceeded"] = (List<KorvexGameCenterScore>("Score"), "RetrieveScoresFailed"),
        ["LoadAchievementsSucceeded"] = (List<KorvexGameCenterAchievement>("Achievement"), "LoadAchievementsFailed"),
        ["LoadAchievementDescriptionsSucceeded"] = (
            List<KorvexGameCenterAchievementDescription>("Description"),
            "LoadAchievementDescriptionsFailed"
        ),
        ["GetChallengesSucceeded"] = (List<KorvexGameCenterChallenge>("Challenge"), "GetChallengesFailed"),
    };

    public static KorvexGameCenterManager GetInstance() => _instance.Value;

    /// <summary>
    /// Null until an authentication succeeds, and again after one fails. Whether it was null
    /// beforehand decides if a message also counts as a change of player or as a logout.
    /// </summary>
    KorvexGameCenterPlayer? _player;

    /// <summary>{"Count":2,"Friend0":"{...}","Friend1":"{...}"}; a number that is missing is passed over.</summary>
    static Func<Dict, object> List<T>(string prefix)
        where T : Record, new() =>
        told =>
            told.Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal) && entry.Value is string)
                .Select(entry =>
                    (Place: uint.TryParse(entry.Key[prefix.Length..], out uint place) ? place : uint.MaxValue, Text: (string)entry.Value!)
                )
                .Where(entry => entry.Place < Stored.Int(told.GetValueOrDefault("Count")))
                .OrderBy(static entry => entry.Place)
                .Select(static entry => Make<T>(Json.Read(entry.Text)))
                .ToList();

    public override void Receive(string message, string text = "")
    {
        // The name of the event is made from that of the message: ShowChallengesFailed is told as
        // ShowChallengesFailedEvent. Renaming a message therefore renames what listeners must wait
        // for.
        string name = message + "Event";
        if (_lists.TryGetValue(message, out var list))
        {
            // Text that is no dictionary goes round again as the failure of the same request. None
            // of the failure names in _lists is a key there, so the second pass ends in the
            // default case. A new entry must keep to this, or Receive could call itself without
            // end.
            if (Json.Read(text) is Dict told)
                Tell(name, list.Read(told));
            else
                Receive(list.Failure, "Failed to parse string: " + text);
            return;
        }
        switch (message)
        {
            case "LocalPlayerAuthenticateSuccess":
                // Taken before _player is overwritten. It asks only whether somebody was signed
                // in, so the same player signing in twice counts as a change, while the first
                // sign-in does not.
                bool isChanged = _player is not null;
                _player = Make<KorvexGameCenterPlayer>(Json.Read(text));
                Tell(name, _player);
                // Comes second, so that listeners hear of the success first; by then
                // GetLocalPlayerInfo already gives the new player.
                if (isChanged)
                    Tell("LocalPlayerChangedEvent");
                break;
            case "LocalPlayerAuthenticateFailed":
                // Remembered before the player is cleared, and cleared before anybody is told: a
                // listener that asks for the local player during the event gets null. A failure
                // with nobody signed in brings no logout event.
                bool isLoggedOut = _player is not null;
                _player = null;
                Tell(name, text);
                if (isLoggedOut)
                    Tell("LocalPlayerLoggedOutEvent");
                break;
            case "LoadPlayerPhotoSucceeded":
                // The player is JSON text inside the JSON, hence the second read below. If either
                // entry is missing or is no text, the whole message becomes a failure.
                if (
                    Json.Read(text) is Dict photo
                    && photo.GetValueOrDefault("Player") is string player
                    && photo.GetValueOrDefault("PhotoFilename") is string file
                )
                    Tell(name, Make<KorvexGameCenterPlayer>(Json.Read(player)), file);
                else
                    Receive("LoadPlayerPhotoFailed", "Failed to parse returned data: " + text);
                break;
            case "SendFriendsChallengeSucceeded":
                // Text that cannot be read counts as false here, and no failure is told.
                Tell(name, Json.Read(text) is Dict dare && Stored.Bool(dare.GetValueOrDefault("IssuedChallenge")));
                break;
            case "ReportScoreFailed":
                // Carries two texts, the second of them empty. After ReportScore the first is
                // "ReportScoreFailed: Invalid Platform".
                Tell(name, "ReportScoreFailed: " + text, "");
                break;
            case "ResetAchievementsSucceeded" or "LocalPlayerDidSelectChallenge":
                Tell(name);
                break;
            default:
                Tell(name, text);
                break;
        }
    }

    // What can be asked

    public static bool IsGameCenterAvailable => false;
    public static bool IsGameCenterChallengeSystemAvailable => false;
    public static bool IsPlayerAuthenticated => false;

    /// <summary>Whether the phone itself shows completed achievements and challenges; here, setting it changes nothing.</summary>
    public static bool ShowAchievementCompletionBanners
    {
        get => false;
        set { }
    }
    public static bool ShowBannerForLocallyReceivedChallenge
    {
        get => false;
        set { }
    }
    public static bool ShowBannerForLocallyCompletedChallenge
    {
        get => false;
        set { }
    }
    public static bool ShowBannerForRemotelyCompletedChallenge
    {
        get => false;
        set { }
    }

    /// <summary>Null while nobody is signed in.</summary>
    public static KorvexGameCenterPlayer? GetLocalPlayerInfo() => GetInstance()._player;

    // What can be wished

    static void Refuse(string failure, string error = InvalidPlatform) => GetInstance().Receive(failure, error);

    /// <summary>
    /// Goes through Receive like a real failure, so it also clears a player who was signed in and
    /// then tells of the logout.
    /// </summary>
    public static void AuthenticateLocalPlayer() => Refuse("LocalPlayerAuthenticateFailed");

    public static void LoadLocalPlayerProfilePhoto(bool inUseLargeImage) => Refuse("LoadPlayerPhotoFailed");

    public static void GetFriendsList(bool inLoadProfileImages, bool inLoadLargeProfileImages) => Refuse("FriendsListFailed");

    public static void LoadLeaderboardInfo() => Refuse("LoadLeaderboardInfoFailed");

    public static void ReportScore(long inScore, string inLeaderboardID, ulong inContext = 0) => Refuse("ReportScoreFailed");

    public static void ShowLeaderboard(string inLeaderboardID, LeaderboardTimeScope inTimeScope) => Refuse("ShowLeaderboardFailed");

    /// <summary>
    /// None of the arguments is looked at, so a range with its ends swapped gets the same refusal
    /// as a proper one.
    /// </summary>
    public static void RetrieveScores(
        string inLeaderboardID,
        bool inFriendsOnly,
        LeaderboardTimeScope inTimeScope,
        uint inRangeLow,
        uint inRangeHigh
    ) => Refuse("RetrieveScoresFailed");

    /// <summary>
    /// Puts the achievement before the reason, so that listeners can tell which one failed: for
    /// "first" they get "first: Invalid Platform".
    /// </summary>
    public static void ReportAchievement(string inAchievementID, float inPercentage) =>
        Refuse("ReportAchievementFailed", $"{inAchievementID}: {InvalidPlatform}");

    public static void LoadAchievements() => Refuse("LoadAchievementsFailed");

    public static void LoadAchievementDescriptions() => Refuse("LoadAchievementDescriptionsFailed");

    public static void ResetAchievements() => Refuse("ResetAchievementsFailed");

    public static void ShowAchievements() => Refuse("ShowAchievementsFailed");

    public static void GetChallenges(bool inScoreChallenges, bool inAchievementChallenges) => Refuse("GetChallengesFailed");

    public static void ShowChallenges() => Refuse("ShowChallengesFailed");

    /// <summary>Does nothing, and calls no listener.</summary>
    public static void ShowFriendsChallengeSendDialogForLeaderboardScore(long inScore, string inLeaderboardId, string inOptionalMsg) { }
}
