/*
 * Translates messages of the play services into events, and repeats those about sign-in,
 * achievements and scores to KorvexGameServicesManager. Receive looks a message up in _messages,
 * which gives the name of the event and a reader that turns the JSON into an array of facts, and
 * calls Tell with both. PassOn, attached to Told by the constructor, then picks the matching call
 * by the event's name and by the number and types of its facts. So the order of facts in the table
 * and the patterns in PassOn must be changed together. The static requests are empty and send no
 * message.
 */
namespace Zephyrine;

/// <summary>
/// The play services of other phones. A device without them does nothing that they are told; what they tell of players, scores and
/// achievements reaches the listeners of the game's own services, too.
/// </summary>
public sealed class KorvexGooglePlayServicesManager : PlatformMessages
{
    const string LogChannel = "GooglePlayServices";

    /// <summary>Which of two saved games counts when both have changed.</summary>
    public enum SnapshotConflictResolutionPolicy
    {
        /// <summary>
        /// The numbers are set by hand: -1 here, then 1 to 4 for the others, as the last three
        /// count on from LongestPlayTime. 0 has no name, so a variable left at its default holds
        /// none of these policies.
        /// </summary>
        Manual = -1,
        LongestPlayTime = 1,
        LastKnownGood,
        MostRecentlyModified,
        HighestProgress,
    }

    static readonly PerGame<KorvexGooglePlayServicesManager> _instance = new(static () => new());

    /// <summary>Each message, the event that it becomes, and what belongs to it; null for nothing.</summary>
    static readonly Dictionary<string, (string Event, Func<Dict, object?[]>? Read)> _messages = new()
    {
        ["OnSignInSucceeded"] = ("AuthenticationSuccessEvent", Texts("playerId")),
        ["OnSignInFailed"] = ("AuthenticationFailureEvent", Texts("errorMessage")),
        ["OnSignedOut"] = ("UserSignedOutEvent", null),
        ["OnAchievementUnlockSuccess"] = ("AchievementUnlockSuccessEvent", TextAndFlag("achievementId", "newUnlock")),
        ["OnAchievementUnlockFailure"] = ("AchievementUnlockFailureEvent", Texts("achievementId", "errorMessage")),
        ["OnAchievementLoadAllSuccess"] = ("AchievementLoadAllSuccessEvent", Achievements),
        ["OnAchievementLoadAllFailure"] = ("AchievementLoadAllFailureEvent", Texts("errorMessage")),
        ["OnAchievementLoadAllCompletedSuccess"] = ("AchievementLoadAllCompletedSuccessEvent", Achievements),
        ["OnAchievementLoadAllCompletedFailure"] = ("AchievementLoadAllCompletedFailureEvent", Texts("errorMessage")),
        ["OnLeaderboardSubmitScoreSuccess"] = ("LeaderboardSubmitScoreSuccessEvent", static told =>
            [
                Text(told, "leaderboardId"),
                KorvexGooglePlayServicesScoreSubmissionData.BuildFromDictionaryNoNullReturn(
                    told.GetValueOrDefault("scoreSubmissionData") as Dict
                ),
            ]
        ),
        ["OnLeaderboardSubmitScoreFailure"] = ("LeaderboardSubmitScoreFailureEvent", Texts("leaderboardId", "errorMessage")),
        ["OnSnapshotListSelectedSnapshot"] = ("SnapshotListSelectedSnapshotEvent", static told =>
            [KorvexGooglePlayServicesSnapshotMetadata.BuildFromDictionaryNoNullReturn(told)]
        ),
        ["OnSnapshotListCreateNewSnapshot"] = ("SnapshotListCreateNewSnapshotEvent", null),
        ["OnSnapshotListCanceled"] = ("SnapshotListCanceledEvent", null),
        ["OnSnapshotWriteSuccess"] = ("SnapshotWriteSuccessEvent", Texts("snapshotName")),
        ["OnSnapshotWriteFailure"] = ("SnapshotWriteFailureEvent", Texts("snapshotName", "errorMessage")),
        ["OnSnapshotReadSuccess"] = ("SnapshotReadSuccessEvent", static told =>
        {
            // Listeners get three facts either way. When nothing was found the last one is null,
            // so they must look at the flag before they use the snapshot.
            bool isFound = Stored.Bool(told.GetValueOrDefault("foundSnapshot"));
            return
            [
                Text(told, "snapshotName"),
                isFound,
                isFound ? KorvexGooglePlayServicesSnapshot.BuildFromDictionaryNoNullReturn(told) : null,
            ];
        }),
        ["OnSnapshotReadFailure"] = ("SnapshotReadFailureEvent", Texts("snapshotName", "errorMessage")),
        ["OnSnapshotDeleteSuccess"] = ("SnapshotDeleteSuccessEvent", TextAndFlag("snapshotName", "foundAndDeleted")),
        ["OnSnapshotDeleteFailure"] = ("SnapshotDeleteFailureEvent", Texts("snapshotName", "errorMessage")),
    };

    /// <summary>
    /// Private, so that instances come from the factory of _instance. Attaching PassOn here means
    /// that it is in place before the first message can arrive.
    /// </summary>
    KorvexGooglePlayServicesManager() => Told += PassOn;

    public static KorvexGooglePlayServicesManager GetInstance() => _instance.Value;

    /// <summary>
    /// Makes a reader that gives one fact for each key, in the order of the keys. With
    /// "leaderboardId" and "errorMessage", the facts are the board first and the error second,
    /// whatever their order in the JSON; PassOn relies on these places.
    /// </summary>
    static Func<Dict, object?[]> Texts(params string[] keys) => told => [.. keys.Select(key => Text(told, key))];

    /// <summary>
    /// Gives exactly two facts, the text and then a real bool, which the pattern for an unlocked
    /// achievement in PassOn needs.
    /// </summary>
    static Func<Dict, object?[]> TextAndFlag(string text, string flag) =>
        told => [Text(told, text), Stored.Bool(told.GetValueOrDefault(flag))];

    /// <summary>
    /// Gives the whole list as a single fact, not one fact for each achievement. An entry that is
    /// missing or is no list counts as an empty one, so listeners still hear of the success.
    /// </summary>
    static object?[] Achievements(Dict told) =>
        [
            KorvexGooglePlayServicesAchievement.BuildAchievementListFromList(
                told.GetValueOrDefault("achievementsList") as List<object?> ?? []
            ),
        ];

    /// <summary>A message that is unknown or cannot be read is named in the log, and nobody is told.</summary>
    public override void Receive(string message, string text = "")
    {
        // An event without a reader is told without looking at the text, so even unreadable text
        // does no harm there. For an unknown message, known is left at its default with a null
        // Read; the lookup's own result keeps it out of this branch, and it falls through to the
        // log.
        if (_messages.TryGetValue(message, out var known) && known.Read is null)
            Tell(known.Event);
        else if (known.Read is { } read && Json.Read(text) is Dict told)
            Tell(known.Event, read(told));
        else
            KorvexLog.Warn(LogChannel, "{0}: Failed to parse string: {1}", message, text);
    }

    /// <summary>Those who listen to the game's own services hear of players, scores and achievements there.</summary>
    static void PassOn(string name, object?[] facts)
    {
        var services = KorvexGameServicesManager.GetInstance();
        // A case applies only when name, number and types all fit, and a string pattern does not
        // match null. Whatever fits none, such as the snapshot events, is passed over without a
        // word, so a changed reader can silently cut off the game's own services.
        switch (name, facts)
        {
            case ("AuthenticationSuccessEvent", [string player]):
                services.ReportAuthenticationSucceeded(player);
                break;
            case ("AuthenticationFailureEvent", [string error]):
                services.ReportAuthenticationFailed(error);
                break;
            case ("UserSignedOutEvent", _):
                services.UserSignedOut();
                break;
            case ("AchievementUnlockSuccessEvent", [string id, bool isNew]):
                services.ReportAchievementSucceeded(id, isNew);
                break;
            case ("AchievementUnlockFailureEvent", [string id, string error]):
                // The order turns round: the facts have the achievement first, but this call takes
                // the error first. Both are strings, so the compiler would not notice a swap.
                // ReportScoreFailed below takes its board first.
                services.ReportAchievementFailed(error, id);
                break;
            case ("AchievementLoadAllSuccessEvent", [List<KorvexGooglePlayServicesAchievement> all]):
                services.GetAllAchievementsSucceeded(IdsOf(all));
                break;
            case ("AchievementLoadAllFailureEvent", [string error]):
                services.GetAllAchievementsFailed(error);
                break;
            case ("AchievementLoadAllCompletedSuccessEvent", [List<KorvexGooglePlayServicesAchievement> completed]):
                services.GetAllCompletedAchievementsSucceeded(IdsOf(completed));
                break;
            case ("AchievementLoadAllCompletedFailureEvent", [string error]):
                services.GetAllCompletedAchievementsFailed(error);
                break;
            // The second fact, the data of the submission, is dropped here; only those who listen
            // to this manager's own event get it.
            case ("LeaderboardSubmitScoreSuccessEvent", [string board, _]):
                services.ReportScoreSucceeded(board);
                break;
            case ("LeaderboardSubmitScoreFailureEvent", [string board, string error]):
                services.ReportScoreFailed(board, error);
                break;
        }

        // Only the ids go on, in the order of the list, so the game's own services need not know
        // the achievement records of this one.
        static List<string> IdsOf(List<KorvexGooglePlayServicesAchievement> achievements) =>
            achievements.ConvertAll(static achievement => achievement.AchievementId);
    }

    // What can be asked

    public static bool IsSignedIn => false;
    public static bool IsGooglePlayServicesAvailable => false;

    /// <summary>
    /// A new record without values at each call, not null as in KorvexGameCenterManager when nobody
    /// is signed in. Callers cannot use a null check to find out whether there is a player.
    /// </summary>
    public static KorvexGooglePlayServicesPlayer GetLocalPlayerInfo() => new();

    // What can be told to the services: nothing happens here.

    public static void Init(bool autoAuthenticate) { }

    public static void AttemptAutomaticAuthentication() { }

    /// <summary>
    /// Tells neither success nor failure, unlike AuthenticateLocalPlayer of
    /// KorvexGameCenterManager, so nothing may wait for an answer to it.
    /// </summary>
    public static void Authenticate() { }

    public static void SignOut() { }

    public static void OnPause(bool paused) { }

    public static void ShowAchievements() { }

    public static void UnlockAchievement(string achievementId) { }

    public static void LoadAllAchievements(bool forceReloadFromServer, bool onlyCompleted) { }

    public static void ShowLeaderboards() { }

    public static void UnleaseSendMessages() { }

    public static void SubmitScore(string leaderboardId, long newScore) { }

    public static void SnapshotListShow(bool allowAddButton, bool allowDeleteButton, int maxSnapshotsToShow) { }

    /// <summary>
    /// The data is not kept, and neither SnapshotWriteSuccessEvent nor SnapshotWriteFailureEvent
    /// follows.
    /// </summary>
    public static void SnapshotWrite(
        string snapshotName,
        bool createIfNotFound,
        string description,
        byte[] data,
        SnapshotConflictResolutionPolicy resolutionPolicy
    ) { }

    /// <summary>
    /// No event follows, not even one that says that no snapshot was found; code that goes on only
    /// in a listener would stop here.
    /// </summary>
    public static void SnapshotRead(string snapshotName, SnapshotConflictResolutionPolicy resolutionPolicy) { }

    public static void SnapshotDelete(string snapshotName) { }
}
