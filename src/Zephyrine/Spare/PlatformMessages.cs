namespace Zephyrine;

/// <summary>
/// The game services of phones. A device without them answers each question with no and each wish with its failure, before the call
/// returns; whatever a service tells by a message reaches the listeners under the name of its event.
/// </summary>
public static class PlatformMessages
{
    const string LogChannel = "GameServices",
        InvalidPlatform = "Invalid Platform";

    /// <summary>Null for a text that is no answer.</summary>
    delegate object?[]? Reading(string text);

    static readonly PerGame<List<Action<string, object?[]>>> _listeners = new(static () => []);

    /// <summary>What can be wished, and the message that says that it failed.</summary>
    static readonly Dictionary<string, string> _wishes = new()
    {
        ["AuthenticateLocalPlayer"] = "LocalPlayerAuthenticateFailed",
        ["LoadLocalPlayerProfilePhoto"] = "LoadPlayerPhotoFailed",
        ["GetFriendsList"] = "FriendsListFailed",
        ["LoadLeaderboardInfo"] = "LoadLeaderboardInfoFailed",
        ["ReportScore"] = "ReportScoreFailed",
        ["ShowLeaderboard"] = "ShowLeaderboardFailed",
        ["RetrieveScores"] = "RetrieveScoresFailed",
        ["ReportAchievement"] = "ReportAchievementFailed",
        ["LoadAchievements"] = "LoadAchievementsFailed",
        ["LoadAchievementDescriptions"] = "LoadAchievementDescriptionsFailed",
        ["ResetAchievements"] = "ResetAchievementsFailed",
        ["ShowAchievements"] = "ShowAchievementsFailed",
        ["GetChallenges"] = "GetChallengesFailed",
        ["ShowChallenges"] = "ShowChallengesFailed",
    };

    /// <summary>Messages that carry more than a plain text.</summary>
    static readonly Dictionary<string, Reading> _messages = new()
    {
        ["LocalPlayerAuthenticateSuccess"] = One<KorvexGameCenterPlayer>(),
        ["FriendsListReceived"] = Numbered<KorvexGameCenterPlayer>("Friend"),
        ["LoadLeaderboardInfoSucceeded"] = Numbered<KorvexGameCenterLeaderboard>("Leaderboard"),
        ["RetrieveScoresSucceeded"] = Numbered<KorvexGameCenterScore>("Score"),
        ["LoadAchievementsSucceeded"] = Numbered<KorvexGameCenterAchievement>("Achievement"),
        ["LoadAchievementDescriptionsSucceeded"] = Numbered<KorvexGameCenterAchievementDescription>("Description"),
        ["GetChallengesSucceeded"] = Numbered<KorvexGameCenterChallenge>("Challenge"),
        ["LoadPlayerPhotoSucceeded"] = Keys("Player", "PhotoFilename"),
        ["SendFriendsChallengeSucceeded"] = Keys("IssuedChallenge"),
        ["OnSignInSucceeded"] = Keys("playerId"),
        ["OnSignInFailed"] = Keys("errorMessage"),
        ["OnAchievementUnlockSuccess"] = Keys("achievementId", "newUnlock"),
        ["OnAchievementUnlockFailure"] = Keys("achievementId", "errorMessage"),
        ["OnAchievementLoadAllSuccess"] = Listed,
        ["OnAchievementLoadAllFailure"] = Keys("errorMessage"),
        ["OnAchievementLoadAllCompletedSuccess"] = Listed,
        ["OnAchievementLoadAllCompletedFailure"] = Keys("errorMessage"),
        ["OnLeaderboardSubmitScoreSuccess"] = static text =>
            Json.Read(text) is Dict told
                ?
                [
                    told.GetValueOrDefault("leaderboardId"),
                    Make<KorvexGooglePlayServicesScoreSubmissionData>(told.GetValueOrDefault("scoreSubmissionData")),
                ]
                : null,
        ["OnLeaderboardSubmitScoreFailure"] = Keys("leaderboardId", "errorMessage"),
        ["OnSnapshotWriteSuccess"] = Keys("snapshotName"),
        ["OnSnapshotWriteFailure"] = Keys("snapshotName", "errorMessage"),
        ["OnSnapshotReadSuccess"] = One<KorvexGooglePlayServicesSnapshot>(),
        ["OnSnapshotReadFailure"] = Keys("snapshotName", "errorMessage"),
        ["OnSnapshotDeleteSuccess"] = Keys("snapshotName", "foundAndDeleted"),
        ["OnSnapshotDeleteFailure"] = Keys("snapshotName", "errorMessage"),
    };

    /// <summary>Told the name of each event, and what belongs to it.</summary>
    public static event Action<string, object?[]> Told
    {
        add => _listeners.Value.Add(value);
        remove => _listeners.Value.Remove(value);
    }

    /// <summary>No phone, no service.</summary>
    public static bool IsGameCenterAvailable => false;

    /// <summary>False for a wish that no service knows.</summary>
    public static bool Wish(string operation)
    {
        if (!_wishes.TryGetValue(operation, out string? failure))
            return false;
        Receive(failure, InvalidPlatform);
        return true;
    }

    /// <summary>A service has sent a message. One that cannot be read is named in the log, and nobody is told.</summary>
    public static void Receive(string message, string text)
    {
        object?[]? facts = _messages.TryGetValue(message, out var read) ? read(text) : [text];
        if (facts is null)
        {
            KorvexLog.Warn(LogChannel, "{0}: Failed to parse string", message);
            return;
        }
        foreach (var listener in _listeners.Value.ToArray())
            listener(message + "Event", facts);
    }

    internal static T? ReadRecord<T>(string text)
        where T : Record, new() => text.Length == 0 ? null : Make<T>(Json.Read(text));

    static T Make<T>(object? stored)
        where T : Record, new()
    {
        T record = new();
        if (stored is Dict dict)
            record.FromDict(dict);
        return record;
    }

    static Reading Keys(params string[] keys) =>
        text => Json.Read(text) is Dict told ? [.. keys.Select(key => told.GetValueOrDefault(key))] : null;

    static Reading One<T>()
        where T : Record, new() => static text => Json.Read(text) is Dict told ? [Make<T>(told)] : null;

    /// <summary>{"Count":2,"Friend0":"{...}","Friend1":"{...}"}; a number that is missing is passed over.</summary>
    static Reading Numbered<T>(string prefix)
        where T : Record, new() =>
        text =>
            Json.Read(text) is not Dict told
                ? null
                :
                [
                    told.Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal))
                        .Select(static entry => entry.Value)
                        .OfType<string>()
                        .Select(ReadRecord<T>)
                        .OfType<T>()
                        .ToList(),
                ];

    static object?[]? Listed(string text) =>
        Json.Read(text) is not Dict told
            ? null
            :
            [
                (told.GetValueOrDefault("achievementsList") as List<object?> ?? [])
                    .Select(Make<KorvexGooglePlayServicesAchievement>)
                    .ToList(),
            ];
}
