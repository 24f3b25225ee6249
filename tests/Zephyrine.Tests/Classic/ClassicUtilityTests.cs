/*
 * Pins down how the classic library reads version texts, version ranges, repeated periods, system
 * requirements and countdowns. The cases build a value from text and ask it one question. Range
 * and Version are aliases for the classic types and win over those of System. xUnit creates the
 * class anew for each case, so a case has its own World, which Dispose ends.
 */
using ZP1_KorvexUtilities;
using Range = ZP1_KorvexUtilities.ApplicationVersionInfoRange;
using Version = ZP1_KorvexUtilities.ApplicationVersionInfo;

namespace Zephyrine.Tests;

/// <summary>Where the classic game's own library answers otherwise than the newer one.</summary>
public sealed class ClassicUtilityTests : IDisposable
{
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Missing parts become 0 and a suffix after an underscore is dropped. Five parts give four
    /// zeros, while a part that is no number leaves a version that is written as an empty text.
    /// </summary>
    [Theory]
    [InlineData("1.2", "1.2.0.0")]
    [InlineData("3.1_beta", "3.1.0.0")]
    [InlineData("1.2.3.4.5", "0.0.0.0")]
    [InlineData("1.x", "")]
    [InlineData("", "")]
    public void A_version_in_classic_news_is_read_as_four_numbers_or_none(string text, string read) =>
        Assert.Equal(read, new Version(text).ToString());

    /// <summary>
    /// Parts compare as numbers, so 1.10 is above 1.9, and the upper end belongs to the range. A
    /// range without ends admits 7 but not an empty version.
    /// </summary>
    [Theory]
    [InlineData("1.0:", "5.0", true)]
    [InlineData("1.0:", "0.9", false)]
    [InlineData(":2.0", "2.0.1", false)]
    [InlineData("1.9:1.10", "1.10", true)]
    [InlineData("", "7", true)]
    [InlineData("", "", false)]
    public void A_version_range_in_classic_news_without_an_end_is_open(string range, string version, bool holds) =>
        Assert.Equal(holds, new Range(range).IsInRange(new(version)));

    /// <summary>
    /// The weekly window is one stretch from Monday 10:00 to Friday 18:00: Wednesday 08:00 is
    /// inside, Monday 09:00 and Saturday are not. Annual periods ignore the year. A daily window
    /// from 22:00 to 02:00 does not wrap round midnight, so 23:00 is outside.
    /// </summary>
    [Theory]
    [InlineData(DateEventType.Weekly, "2026-03-02 10:00", "2026-03-06 18:00", "2026-05-06 08:00", true)]
    [InlineData(DateEventType.Weekly, "2026-03-02 10:00", "2026-03-06 18:00", "2026-05-04 09:00", false)]
    [InlineData(DateEventType.Weekly, "2026-03-02 10:00", "2026-03-06 18:00", "2026-05-09 12:00", false)]
    [InlineData(DateEventType.Monthly, "2026-02-01", "2026-02-28", "2026-03-30", false)]
    [InlineData(DateEventType.Annually, "2026-03-15", "2026-10-20", "2030-04-10", true)]
    [InlineData(DateEventType.Annually, "2026-03-15", "2026-10-20", "2030-10-21", false)]
    [InlineData(DateEventType.Daily, "2026-03-15 22:00", "2026-03-15 02:00", "2026-03-15 23:00", false)]
    public void A_repeated_period_in_classic_news_counts_between_its_days_and_hours(
        DateEventType type,
        string start,
        string end,
        string time,
        bool isOpen
    ) =>
        Assert.Equal(
            isOpen,
            new ZP1_KorvexDateRequirements
            {
                DateType = type,
                StartDate = DateTime.Parse(start),
                EndDate = DateTime.Parse(end),
            }.IsValid(DateTime.Parse(time))
        );

    [Fact]
    public void Requirements_of_classic_news_are_written_as_they_were_read()
    {
        var said = (Dict)Json.Read("""{"AV":"2.0.0.0:","D":["phone"],"MMx":1}""")!;
        ZP1_KorvexSystemRequirements asked = new();
        // Requirements that were not filled write no keys and admit the version.
        Assert.Empty(asked.ToDict());
        Assert.True(asked.IsValid(new("1.9")));
        asked.FromDict(said);
        Assert.Equal(Json.Write(said), Json.Write(asked.ToDict()));
        // The dictionary need not have been a text.
        ZP1_KorvexSystemRequirements copy = new();
        copy.FromDict(asked.ToDict());
        Assert.Equal(["phone"], copy.Devices);
        asked.Memory_Max = -1;
        Assert.Equal((false, true), (asked.IsValid(new("1.9")), asked.IsValid(new("2.0"))));
    }

    /// <summary>
    /// At 48 hours the form changes to whole days and takes up the given word. Below that, leading
    /// units that are zero are left out, and a negative time keeps its sign.
    /// </summary>
    [Theory]
    [InlineData(47 * 3600, "47h 0m 0s")]
    [InlineData(48 * 3600, "2 days left")]
    [InlineData(90, "1m 30s")]
    [InlineData(-30, "-30s")]
    public void The_classic_game_tells_times_below_two_days_to_the_second(int seconds, string told) =>
        Assert.Equal(told, ZP1_KorvexUtilities.KorvexDateTimeHelper.getCountDownString(TimeSpan.FromSeconds(seconds), "left"));
}
