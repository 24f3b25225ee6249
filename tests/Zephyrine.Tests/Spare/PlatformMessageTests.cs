/*
 * Feeds named messages with JSON text to the game center and play services managers and checks
 * which events come out. Receive turns a message into a Told event with a name and facts, and Hear
 * writes these into _told as one line each, so a test can compare order and content together.
 * Requests made without a platform run the same way and end in failure events. Hear has to be
 * called before the messages that a test wants to see.
 */
namespace Zephyrine.Tests;

public sealed class PlatformMessageTests : IDisposable
{
    readonly World _game = new();
    /// <summary>
    /// xUnit builds a new object for each test, so the list starts empty.
    /// </summary>
    readonly List<string> _told = [];

    public void Dispose() => _game.Dispose();

    /// <summary>"Event: facts", records as their texts.</summary>
    void Hear(PlatformMessages service) =>
        service.Told += (name, facts) =>
            _told.Add(
                $"{name}: {string.Join(", ", facts.Select(static fact => fact is Record or System.Collections.IList ? fact.GetType().Name : Stored.TextOf(fact)))}"
            );

    [Fact]
    public void A_missing_game_center_answers_every_request_with_a_failure()
    {
        // Subscribes first, because the failures are raised inside the request calls; no tick lies
        // between them and the check.
        Hear(KorvexGameCenterManager.GetInstance());
        KorvexGameCenterManager.ReportScore(100, "a");
        KorvexGameCenterManager.ReportAchievement("A", 50);
        KorvexGameCenterManager.ShowChallenges();
        Assert.Equal(
            [
                "ReportScoreFailedEvent: ReportScoreFailed: Invalid Platform, ",
                "ReportAchievementFailedEvent: A: Invalid Platform",
                "ShowChallengesFailedEvent: Invalid Platform",
            ],
            _told
        );
    }

    [Fact]
    public void Messages_of_the_game_center_reach_their_listeners_with_their_data()
    {
        var center = KorvexGameCenterManager.GetInstance();
        List<KorvexGameCenterScore> scores = [];
        // Keeps the former list when the facts are not exactly one list of scores.
        center.Told += (_, facts) => scores = facts is [List<KorvexGameCenterScore> list] ? list : scores;
        // Count 3 covers the indices 0 to 2: Score1 is missing and skipped, Score3 lies beyond the
        // count. The result follows the index, not the order in the text, so Score0 comes first.
        // Each player is JSON text inside JSON text.
        center.Receive(
            "RetrieveScoresSucceeded",
            """{"Score2":"{}","Count":3,"Score0":"{\"Rank\":2,\"Player\":\"{\\\"Alias\\\":\\\"Ann\\\"}\"}","Score3":"{}"}"""
        );
        Assert.Equal((2, 2, "Ann", null), (scores.Count, scores[0].Rank, scores[0].Player?.Alias, scores[1].Player));

        // Subscribing only now keeps the first message out of _told.
        Hear(center);
        center.Receive("RetrieveScoresSucceeded", "x");
        // This text can be parsed but lacks a usable photo, so it fails with another message than
        // the plain "x" before it.
        center.Receive("LoadPlayerPhotoSucceeded", """{"Player":"{}"}""");
        center.Receive("LocalPlayerAuthenticateSuccess", "{}");
        center.Receive("LocalPlayerAuthenticateSuccess", "{}");
        KorvexGameCenterManager.AuthenticateLocalPlayer();
        // The failed sign-in leaves no local player behind.
        Assert.Null(KorvexGameCenterManager.GetLocalPlayerInfo());
        center.Receive("ResetAchievementsSucceeded");
        Assert.Equal(
            [
                "RetrieveScoresFailedEvent: Failed to parse string: x",
                """LoadPlayerPhotoFailedEvent: Failed to parse returned data: {"Player":"{}"}""",
                "LocalPlayerAuthenticateSuccessEvent: KorvexGameCenterPlayer",
                "LocalPlayerAuthenticateSuccessEvent: KorvexGameCenterPlayer",
                "LocalPlayerChangedEvent: ",
                "LocalPlayerAuthenticateFailedEvent: Invalid Platform",
                "LocalPlayerLoggedOutEvent: ",
                "ResetAchievementsSucceededEvent: ",
            ],
            _told
        );
    }

    [Fact]
    public void A_game_center_record_inside_another_is_written_as_text()
    {
        KorvexGameCenterChallenge dare =
                new()
                {
                    State = KorvexGameCenterChallenge.ChallengeState.Declined,
                    Score = new()
                    {
                        Value = 5,
                        Player = new() { Alias = "Ann" },
                    },
                },
            read = new();
        var stored = dare.ToDict();
        // A missing record is stored as empty text and not as null, and the state as its number.
        Assert.Equal(("", 3), (stored["IssuingPlayer"], stored["State"]));
        // Passing through real JSON text shows that the nested score and player survive being
        // written as text, while the achievement that was never set comes back as null.
        read.FromDict((Dict)Json.Read(Json.Write(stored))!);
        Assert.Equal((dare.State, 5L, "Ann", null), (read.State, read.Score?.Value, read.Score?.Player?.Alias, read.Achievement));
    }

    [Fact]
    public void Missing_data_from_play_services_is_told_apart_from_empty_data()
    {
        Assert.False(KorvexGooglePlayServicesScoreSubmissionData.BuildFromDictionary(null, out _));
        // "[1]" is valid JSON but not a map, so the result is a record in its uninitialized state
        // instead of null.
        Assert.Equal(
            KorvexGooglePlayServicesAchievement.AchievementStateEnum.Uninitialized,
            KorvexGooglePlayServicesAchievement.BuildFromJsonStringNoNullReturn("[1]").AchievementState
        );
        // No dictionary at all gives null bytes, whereas an empty one gives an empty array;
        // callers can tell the two apart.
        Assert.Null(KorvexGooglePlayServicesSnapshotContents.BuildFromDictionaryNoNullReturn(null).GetDataContentsAsByteArray());
        Assert.Empty(KorvexGooglePlayServicesSnapshotContents.BuildFromJsonStringNoNullReturn("{}").GetDataContentsAsByteArray()!);
    }

    [Fact]
    public void Events_of_play_services_also_reach_listeners_of_the_games_own_services()
    {
        List<string> completed = [];
        string failed = "";
        // These listeners sit on the general manager, while the messages below go to the play
        // services manager, which has to pass them on.
        KorvexGameServicesManager.GetInstance().GetCompletedAchievementsSucceededEvent += ids => completed = ids;
        KorvexGameServicesManager.GetInstance().ReportAchievementFailureEvent += (id, error) => failed = $"{id} {error}";
        var services = KorvexGooglePlayServicesManager.GetInstance();
        Hear(services);
        services.Receive("OnAchievementLoadAllCompletedSuccess", """{"achievementsList":[{"achievementId":"a"},null]}""");
        services.Receive("OnAchievementUnlockFailure", """{"errorMessage":"e","achievementId":"x"}""");
        services.Receive("OnSignInSucceeded", "{}");
        services.Receive("OnSignInSucceeded", "no answer");
        services.Receive("OnSnapshotReadSuccess", """{"snapshotName":"s"}""");
        services.Receive("OnSnapshotReadSuccess", """{"foundSnapshot":true}""");
        services.Receive("OnSignedOut", "whatever");
        // The null entry is kept as an achievement with an empty id.
        Assert.Equal(["a", ""], completed);
        Assert.Equal("x e", failed);
        // The slice leaves out the two achievement events. The five later messages make four
        // events, since the two sign-ins yield one between them. A snapshot name or found flag
        // that is missing reads as empty or False.
        Assert.Equal(
            [
                "AuthenticationSuccessEvent: ",
                "SnapshotReadSuccessEvent: s, False, ",
                "SnapshotReadSuccessEvent: , True, KorvexGooglePlayServicesSnapshot",
                "UserSignedOutEvent: ",
            ],
            _told[2..]
        );
    }
}
