/*
 * Feeds PlatformMessages with answers of phone services and checks which events it tells and what
 * they carry.
 */
namespace Zephyrine.Tests;

public sealed class PlatformMessageTests
{
    [Fact]
    public void Services_of_phones_are_understood_and_never_missed()
    {
        using World game = new();
        List<(string Event, object?[] Facts)> told = [];
        PlatformMessages.Told += (name, facts) => told.Add((name, facts));

        // The wish is accepted and answered at once with a failure, so its event comes first.
        Assert.True(PlatformMessages.Wish("ReportScore"));
        PlatformMessages.Receive(
            "RetrieveScoresSucceeded",
            """{"Count":3,"Score0":"{\"Rank\":2,\"Player\":\"{\\\"Alias\\\":\\\"Ann\\\"}\"}","Score2":"{}"}"""
        );
        PlatformMessages.Receive("OnAchievementLoadAllSuccess", """{"achievementsList":[{"achievementId":"a"},null]}""");
        // An answer that is not JSON tells no event, which leaves three.
        PlatformMessages.Receive("OnSignInSucceeded", "no answer");

        Assert.Equal(
            ["ReportScoreFailedEvent", "RetrieveScoresSucceededEvent", "OnAchievementLoadAllSuccessEvent"],
            told.Select(static t => t.Event)
        );
        var scores = (List<KorvexGameCenterScore>)told[1].Facts[0]!;
        // Count says 3, but Score1 is missing and is skipped.
        Assert.Equal((2, 2, "Ann", null), (scores.Count, scores[0].Rank, scores[0].Player?.Alias, scores[1].Player));
        // A null entry still yields an achievement, with an empty id and state -1.
        Assert.Equal(
            [("a", -1), ("", -1)],
            ((List<KorvexGooglePlayServicesAchievement>)told[2].Facts[0]!).Select(static a => (a.AchievementId, a.AchievementState))
        );
    }
}
