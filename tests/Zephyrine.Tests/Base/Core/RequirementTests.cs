/*
 * Checks the conditions that decide whether a piece of configuration applies: dates, versions,
 * memory, places, test groups, number pairs, played runs and cooldowns. Most tests read a record
 * from short JSON and ask it about a given value, and some write it back to compare the text. The
 * tests that count journal lines, change statistics or move the clock create a further world for
 * themselves.
 */
namespace Zephyrine.Tests;

public sealed class RequirementTests : IDisposable
{
    readonly World _game = new();

    public void Dispose() => _game.Dispose();

    static readonly Dictionary<int, int> _noGroups = [];

    static T Read<T>(string json)
        where T : Record, new()
    {
        var record = new T();
        record.FromJSONString(json);
        return record;
    }

    // 2025-06-02 is a Monday.
    [Theory]
    [
        InlineData("OneShot", "2025-06-02 10:00", null, "2030-01-01 00:00", true),
        InlineData("OneShot", "2025-06-02 10:00", null, "2025-06-02 09:59", false)
    ]
    [InlineData("OneShot", null, "2025-06-02 10:00", "2025-06-02 10:00", true)]
    [
        InlineData("Daily", "2025-06-02 08:00", "2025-06-02 20:00", "2031-01-01 20:00", true),
        InlineData("Daily", "2025-06-02 22:00", "2025-06-03 02:00", "2025-06-02 23:00", false)
    ]
    [
        InlineData("Weekly", "2025-06-02 10:00", "2025-06-04 18:00", "2025-06-10 10:00", true),
        InlineData("Weekly", "2025-06-02 10:00", "2025-06-04 18:00", "2025-06-03 08:00", false)
    ]
    [InlineData("Weekly", "2025-06-06 10:00", "2025-06-09 18:00", "2025-06-07 12:00", false)]
    [
        InlineData("Monthly", "2025-01-31 10:00", "2025-02-01 10:00", "2025-02-28 12:00", true),
        InlineData("Monthly", "2025-01-31 10:00", "2025-02-01 10:00", "2025-02-27 12:00", false)
    ]
    [InlineData("Monthly", "2025-01-31 10:00", null, "2025-01-31 12:00", false)]
    [InlineData("Monthly", "2025-01-31 10:00", "9999-12-31 00:00", "2025-02-28 12:00", true)]
    [
        InlineData("Annually", "2025-06-10 10:00", "2030-07-05 18:00", "2026-06-15 08:00", true),
        InlineData("Annually", "2025-06-10 10:00", "2030-07-05 18:00", "2026-06-10 09:59", false)
    ]
    [
        InlineData("Annually", "2025-06-10 10:00", "2030-06-10 18:00", "2026-08-01 12:00", false),
        InlineData("Annually", "2025-06-10 10:00", "2030-06-10 18:00", "2026-06-10 12:00", true)
    ]
    [
        InlineData("Annually", "2025-12-20 00:00", "2030-01-05 00:00", "2027-01-01 12:00", true),
        InlineData("Annually", "2025-12-20 00:00", "2030-01-05 00:00", "2027-02-01 12:00", false)
    ]
    [InlineData("Annually", "2025-12-20 00:00", null, "2027-02-01 12:00", true)]
    [InlineData("Annually", "2025-01-01 00:00", "2030-01-01 00:00", "2027-02-01 12:00", true)]
    public void A_requirement_with_dates_holds_only_between_them(string type, string? start, string? end, string now, bool valid)
    {
        // Daily compares times of day alone, ignores the dates and doesn't run over midnight:
        // 22:00 to 02:00 refuses 23:00. Weekly checks weekday and time separately, so Monday 10:00
        // to Wednesday 18:00 refuses Tuesday 08:00, and Friday to Monday refuses Saturday. Monthly
        // moves day 31 to the last day of a shorter month: a window from January 31 to February 1
        // is open on February 28. Its end may be 9999-12-31, where adding a month would leave the
        // range of DateTime.
        var dates = new KorvexDateRequirements
        {
            DateType = Enum.Parse<DateEventType>(type),
            StartDate = Date(start),
            EndDate = Date(end),
        };
        // Annually may run over New Year: December 20 to January 5 accepts January 1 and refuses
        // February 1. Equal days and times, as January 1 to January 1, cover the whole year, but
        // June 10 from 10:00 to 18:00 is just these hours.
        Assert.Equal(valid, dates.IsValid(Date(now)));
        // The Unix epoch passes in each case, even where the window clearly excludes it, such as a
        // OneShot that starts in 2025.
        Assert.True(dates.IsValid(DateTime.UnixEpoch));

        // A missing bound becomes the default DateTime. OneShot and Annually then have an open
        // side, while Monthly without an end refuses even two hours after its start.
        static DateTime Date(string? text) =>
            text is null ? default : DateTime.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The version asked about is 2.0. A range in AV takes precedence over MinAppVersion: "1.5:"
    /// has no upper bound and passes although the minimum is 9. An AV without a colon is no range
    /// and asks for nothing.
    /// </summary>
    [Theory]
    [
        InlineData("""{}""", true),
        InlineData("""{"AV":"1.5:","MinAppVersion":"9"}""", true),
        InlineData("""{"AV":"2.1:"}""", false),
        InlineData("""{"AV":"9"}""", true)
    ]
    [
        InlineData("""{"MinAppVersion":"2.0","MaxAppVersion":"2.0"}""", true),
        InlineData("""{"MaxAppVersion":"1.9"}""", false),
        InlineData("""{"P":"iOS"}""", false)
    ]
    [
        InlineData("""{"MinKeldaVersion":"2021.3"}""", true),
        InlineData("""{"MinKeldaVersion":"2022.1"}""", false),
        InlineData("""{"MMi":100000000}""", false)
    ]
    public void A_requirement_can_ask_for_the_games_version_and_the_devices_memory(string json, bool valid) =>
        Assert.Equal(valid, Read<KorvexSystemRequirements>(json).IsValid(new(2)));

    [Fact]
    public void Both_bounds_of_a_memory_requirement_belong_to_its_range()
    {
        var memory = Read<KorvexSystemRequirements>("""{"MMi":2048,"MMx":4096}""");
        Assert.Equal([false, true, true, false], new[] { 2047, 2048, 4096, 4097 }.Select(memory.IsValidForMemory));
    }

    /// <summary>
    /// Country codes match in any case, and an entry without fields matches everybody. OL excludes
    /// and outweighs L: a player in CN who is listed there is still refused because of the language
    /// zh. An unknown place is never refused in these cases.
    /// </summary>
    [Theory]
    [InlineData("""{"L":[{"Cc":"cn"}]}""", true), InlineData("""{"L":[{"Cc":"US"}]}""", false), InlineData("""{"L":[{}]}""", true)]
    [
        InlineData("""{"OL":[{"Cc":"CN"}]}""", false),
        InlineData("""{"OL":[{"Cc":"US"}]}""", true),
        InlineData("""{"L":[{"Cc":"CN"}],"OL":[{"La":"zh"}]}""", false)
    ]
    public void A_requirement_can_list_or_exclude_countries_and_languages(string json, bool valid)
    {
        var places = Read<KorvexLocaleRequirements>(json);
        Assert.Equal(valid, places.IsValid(new() { Country = "CN", LanguageCode = "zh" }));
        Assert.True(places.IsValid(null));
    }

    [Fact]
    public void Requirements_log_every_reason_for_a_refusal_and_refuse_nobody_when_empty()
    {
        using var world = new World();
        int lines = 0;
        world.Journal.Written += (_, _) => lines++;
        Assert.False(new KorvexRequirements().HasRequirements);
        Assert.True(new KorvexRequirements().IsValid(null, null, DateTime.Now, _noGroups));

        const string text = """{"SR":{"MinAppVersion":"3.0.0.0"},"DR":{"E":100000},"ABR":{"V":{"12":["1","2"]}}}""";
        var asked = Read<KorvexRequirements>(text);
        Assert.False(asked.IsValid(new(2), null, DateTime.Now, new Dictionary<int, int> { [12] = 3 }));
        // Version, date and test group each refuse and each write a line, so the check must not
        // stop at the first refusal.
        Assert.Equal(3, lines);
        // Group 12 lists the values 1 and 2. The value 3 was refused above, and 2 is accepted
        // here.
        Assert.True(asked.ABTestingRequirements.IsValid(new Dictionary<int, int> { [12] = 2 }));
        Assert.Equal(text, asked.ToJSONString());
    }

    /// <summary>
    /// A bound that equals DV is switched off: with Mn and DV both 0, the value -5 passes. In the
    /// third case no DV is given, and 9 passes in spite of Mx 6.
    /// </summary>
    [Theory]
    [
        InlineData("""{"Mn":5,"DV":-1}""", 4, false),
        InlineData("""{"Mn":5,"DV":-1}""", 5, true),
        InlineData("""{"Mn":5,"Mx":6}""", 9, true),
        InlineData("""{"Mn":0,"Mx":3,"DV":0}""", -5, true)
    ]
    public void A_requirement_has_no_bound_where_its_disabling_value_stands(string json, int value, bool valid)
    {
        var bounds = new KorvexRequirementsMinMaxIntPair();
        bounds.FromJSONString(json);
        Assert.Equal(valid, bounds.IsValid(value));
    }

    /// <summary>
    /// TV widens both bounds: a minimum of 0.5 accepts 0.45 but not 0.35, and a maximum of 2
    /// refuses 2.2, which is beyond 2.1. The JSON must come back unchanged, so a bound that was
    /// absent isn't written.
    /// </summary>
    [Theory]
    [
        InlineData("""{"Mn":0.5,"DV":-1,"TV":0.1}""", 0.45f, true),
        InlineData("""{"Mn":0.5,"DV":-1,"TV":0.1}""", 0.35f, false),
        InlineData("""{"Mx":2,"DV":0,"TV":0.1}""", -9, true)
    ]
    [InlineData("""{"Mx":2,"DV":0,"TV":0.1}""", 2.2f, false)]
    public void Real_bounds_of_a_requirement_allow_for_a_tolerance(string json, float value, bool valid)
    {
        var bounds = new KorvexRequirementsMinMaxFloatPair();
        bounds.FromJSONString(json);
        Assert.Equal((valid, json), (bounds.IsValid(value), bounds.ToJSONString()));
    }

    [Fact]
    public void A_configuration_line_can_wait_for_the_players_tenth_run()
    {
        using var world = new World();
        const string text = """{"RC":{"Mn":10,"DV":-1}}""";
        var asked = Read<GameRequirements>(text);
        var player = GameProfile.GetActiveUserData();
        player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 9);
        Assert.False(asked.IsValid(null, null, DateTime.Now, _noGroups));
        // UpdateStat adds to the total, so this one run turns 9 into 10 and reaches the minimum,
        // which is included.
        player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        Assert.True(asked.IsValid(null, null, DateTime.Now, _noGroups));
        Assert.True(asked.HasRequirements);
        Assert.Equal(text, asked.ToJSONString());
    }

    [Fact]
    public void A_cooldown_is_active_only_between_its_start_and_its_end()
    {
        using var world = new World();
        var now = new DateTime(2025, 6, 2, 0, 0, 0, DateTimeKind.Utc);
        // The clock reads the captured variable, so each assignment to it below moves the world's
        // time.
        world.Clock.Calendar = () => now;
        var cooldown = Read<Cooldown>("""{"T":"Time","L":60}""");
        Assert.False(cooldown.IsCooldownActive());
        cooldown.StartCooldown();
        now = now.AddSeconds(59);
        Assert.True(cooldown.IsCooldownActive());
        // Turning the clock back ends nothing.
        now = now.AddSeconds(-100);
        Assert.True(cooldown.IsCooldownActive());
        now = now.AddSeconds(100);
        // This is second 60 after the start. The end itself no longer belongs to the cooldown,
        // whereas second 59 did.
        now = now.AddSeconds(1);
        Assert.False(cooldown.IsCooldownActive());
        // Without a type the cooldown isn't active, although a length and a start are given.
        Assert.False(Read<Cooldown>("""{"L":60,"S":1}""").IsCooldownActive());
    }
}
