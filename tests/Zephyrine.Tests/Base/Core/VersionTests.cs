/*
 * Checks how version texts are read, compared and turned into ranges, and how a countdown is
 * worded. Unreadable texts are expected to give null rather than an exception.
 */
namespace Zephyrine.Tests;

public class VersionTests
{
    [Theory]
    [
        InlineData("1.2.3", "1.2.3.0"),
        InlineData("1.2.3.4.5", "1.2.3.4"),
        InlineData("2.10.1-beta", "2.10.1.0"),
        InlineData("1.2.3f1", "1.2.0.0")
    ]
    [
        InlineData("5", "5.0.0.0"),
        InlineData("0.0.0", null),
        InlineData("1..2", null),
        InlineData("1.2.", null),
        InlineData("", null),
        InlineData(null, null)
    ]
    public void A_version_is_read_from_texts_of_many_forms(string? text, string? version) =>
        Assert.Equal(version, ApplicationVersionInfo.FromString(text)?.ToString());

    /// <summary>Servers send version texts, too.</summary>
    [Fact(Timeout = 5000)]
    public Task A_version_text_of_any_length_is_read_at_once() =>
        Task.Run(static () => Assert.Null(ApplicationVersionInfo.FromString(new string('1', 100_000) + "!")));

    [Theory]
    [InlineData("1.2.3-beta.1+77", "1.2.3"), InlineData("1.2", null), InlineData("01.2.3", null), InlineData("1.2.3-", null)]
    public void A_semantic_version_is_read_only_in_its_strict_form(string text, string? version) =>
        Assert.Equal(version, ApplicationVersionInfo.FromSemVerString(text)?.ToMajorMinorPatchString());

    [Fact]
    public void A_version_range_includes_its_bounds()
    {
        var two = ApplicationVersionInfo.FromString("2.0")!;
        Assert.True(two.IsInRange(two, two) && two.IsInRange(null, null) && two.GreaterThan(null));
        // A range whose bounds are reversed, 3 to 1, contains nothing, and a null bound is open.
        Assert.False(two.IsInRange(new(3), new(1)) || two.IsInRange(new(2, 0, 0, 1), null) || two.LessThan(null));
        Assert.Equal((new ApplicationVersionInfo(1), two), ApplicationVersionInfo.RangeFromOldRangeString("1.0:2.0"));
        Assert.Equal((null, null), ApplicationVersionInfo.RangeFromOldRangeString("1.0"));
        // This reader keeps the number after the letter as the fourth part, unlike FromString.
        Assert.Equal(new(2021, 3, 5, 1), ApplicationVersionInfo.FromKeldaVersionString("2021.3.5f1"));
    }

    /// <summary>
    /// Hours aren't turned into days at 47, and the suffix appears only with days. Negative spans
    /// are given in seconds.
    /// </summary>
    [Theory]
    [
        InlineData(2 * 86400 + 5 * 3600, "2 日 left"),
        InlineData(47 * 3600 + 300, "47时5分"),
        InlineData(3600, "1时0分"),
        InlineData(60, "1分0秒"),
        InlineData(59, "59秒"),
        InlineData(-5, "-5秒")
    ]
    public void A_countdown_names_its_two_largest_units_of_time(int seconds, string text) =>
        Assert.Equal(text, KorvexDateTimeHelper.GetCountDownString(TimeSpan.FromSeconds(seconds), " left"));
}
