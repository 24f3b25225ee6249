/*
 * Follows an event from Reports to those who receive it: the developer's event file, the analytics
 * server, the listeners within the game and the error file. Each test has its own World, which
 * writes into a temporary folder, and reads the files back from there. Locale and consent have to
 * be arranged before the events are sent, as they decide what is kept. PostBox plays the server
 * with prepared answers, and RunKit supplies events from a real run of the game.
 */
namespace Zephyrine.Tests;

/// <summary>Who learns what the game reports.</summary>
public sealed class AnalyticsTests : IDisposable
{
    readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("analytics");
    readonly World _game;

    public AnalyticsTests() => _game = new() { DataFolder = _folder.FullName };

    /// <summary>
    /// The game goes first, because it may still hold files open in the folder, and some systems
    /// refuse to delete those.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _folder.Delete(recursive: true);
    }

    /// <summary>
    /// A file that was not written reads as empty text, so tests can treat no file and no entry
    /// alike. Sharing for reading and writing lets the file be opened while the game still writes
    /// to it.
    /// </summary>
    string Read(string name)
    {
        string path = Path.Combine(_folder.FullName, name);
        if (!File.Exists(path))
            return "";
        using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return reader.ReadToEnd();
    }

    /// <summary>What a developer's file holds of some events, by where the player is and what the configuration says.</summary>
    [Theory]
    [InlineData(1, "zh_CN", "", "StartOfRun TabClicked StartOfRun")]
    [InlineData(0, "zh_CN", "", "")]
    [InlineData(1, "de_DE", "", "")]
    [InlineData(1, "zh_CN", """4;AnalyticEvents;{"E":["StartOfRun"],"D":["StartOfRun"]}""", "TabClicked")]
    [InlineData(1, "zh_CN", """4;ManifestCapture;{"E":true,"AE":["TabClicked"]}""", "StartOfRun TabClicked Manifest StartOfRun")]
    public void The_developers_event_file_is_written_only_with_the_players_consent(int wanted, string locale, string lines, string written)
    {
        _game.Settings.Set(nameof(PlatformGameSettings.EventLog), wanted);
        KorvexPrivacyManager.GetInstance().Locale = KorvexLocaleInfo.FromSystem(locale);
        GameProfile.SharedInstance.ProfileData.TrackManifestData = true;
        ZPAnalytics.Initialize();
        // The first line gives the promo something to process in the rows that add no lines of
        // their own.
        Assert.True(new PromoFile().ProcessPromo("0;FeatureState;{\"FN\":\"CF\"}\n" + lines));
        Reports.Send("StartOfRun", ("CharacterId", 3));
        Reports.Send("TabClicked", ("Source", "Deals"));
        Reports.Send("SomethingElse");
        Reports.Send("StartOfRun");
        // Split leaves an empty piece behind the last line break. OfType and the check for "e"
        // drop that and entries that are no events, so the index 2 used below counts events alone.
        // "SomethingElse" is sent in each row and expected in none.
        var events = Read(EventLog.FileName).Split('\n').Select(Json.Read).OfType<Dict>().Where(entry => entry.ContainsKey("e")).ToList();
        Assert.Equal(written, string.Join(' ', events.Select(entry => entry["e"])));
        Assert.DoesNotContain(KorvexSystemUtilities.GetVendorID(), Read(EventLog.FileName));
        if (written.Contains("Manifest"))
            Assert.Equal("Deals", ((Dict)events[2]["p"]!)["Source"]);
    }

    [Fact]
    public void The_event_file_begins_and_ends_with_the_players_consent()
    {
        _game.Settings.Set(nameof(PlatformGameSettings.EventLog), 1);
        var privacy = KorvexPrivacyManager.GetInstance();
        privacy.Locale = KorvexLocaleInfo.FromSystem("de_DE");
        ZPAnalytics.Initialize();
        // The order matters: the file has to exist and be in use before the consent ends. Each
        // event carries the answer under which it was sent, so the text of the file shows which
        // one got through.
        foreach (bool isOfAge in (bool[])[true, false])
        {
            privacy.SetMainConsentFlowStates(isOfAge, []);
            Reports.Send("TabClicked", ("Source", isOfAge));
        }
        Assert.Contains("{\"Source\":true}", Read(EventLog.FileName));
        Assert.DoesNotContain("{\"Source\":false}", Read(EventLog.FileName));
    }

    [Fact]
    public void Events_that_the_analytics_server_missed_are_sent_again()
    {
        using var server = new PostBox("500 Busy", "200 OK");
        _game.Settings.Set("AnalyticsURL", $"http://{server.Host}/events");
        KorvexPrivacyManager.GetInstance().Locale = KorvexLocaleInfo.FromSystem("zh_CN");
        ZPAnalytics.Initialize();
        Reports.Send("TabClicked", ("Source", "early"));
        // 900 ticks give the game ample time to send too early. If it did, the first request would
        // hold "early" without "first", and the check of Received[0] would fail.
        for (int i = 0; i < 60 * 15; i++)
            _game.Tick();
        // Until now the player has not agreed to play.
        UserLoginManager.LoginSuccess();
        Reports.Send("TabClicked", ("Source", "first"));
        server.Await(_game, 1);
        Assert.Contains("first", server.Received[0]);
        Reports.Send("TabClicked", ("Source", "second"));
        server.Await(_game, 2);
        // The server answered the first request with an error, so its events must come again
        // together with the new one.
        Assert.Contains("first", server.Received[1]);
        Assert.Contains("second", server.Received[1]);
    }

    [Fact]
    public void Waiting_events_are_not_sent_when_the_player_takes_his_consent_back()
    {
        using var server = new PostBox("200 OK");
        _game.Settings.Set("AnalyticsURL", $"http://{server.Host}/events");
        var privacy = KorvexPrivacyManager.GetInstance();
        privacy.Locale = KorvexLocaleInfo.FromSystem("zh_CN");
        ZPAnalytics.Initialize();
        UserLoginManager.LoginSuccess();
        Reports.Send("TabClicked", ("Source", "before"));
        // No tick runs between the report and this loop, so "before" is still waiting when consent
        // ends. Giving it again lets a request go out at all; without one there would be nothing
        // to check.
        foreach (bool isOfAge in (bool[])[false, true])
            privacy.SetMainConsentFlowStates(isOfAge, []);
        Reports.Send("TabClicked", ("Source", "after"));
        server.Await(_game, 1);
        Assert.DoesNotContain("before", server.Received[0]);
        Assert.Contains("after", server.Received[0]);
    }

    [Fact]
    public void Each_run_reports_events_for_its_start_death_and_end()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1));
        List<(string Name, Dict Facts)> told = [];
        Reports.Current.Event += (name, facts) => told.Add((name, facts));
        kit.Start();
        kit.Until(() => kit.Screens.Open.Contains("IG_SaveMe"));
        string runs = "";
        // Keeps the latest value of LifetimeRuns and passes over other properties. It listens from
        // here on, so the value comes from the end of the run.
        Reports.Current.Property += (name, value) => runs = name == "LifetimeRuns" ? value : runs;
        kit.Game.QuitGame(inSave: true);
        kit.Tick();
        Assert.Equal("1", runs);
        // QuitRun is in the filter so that its absence is checked: a run left from the save screen
        // after a death counts as ended, not as quit.
        var run = told.FindAll(e => e.Name is "StartOfRun" or "RunnerDeath" or "EndOfRun" or "QuitRun");
        Assert.Equal(["StartOfRun", "RunnerDeath", "EndOfRun"], run.Select(e => e.Name));
        Assert.NotEqual("", run[1].Facts["Definition"]);
        Assert.NotEqual("None", run[2].Facts["Cause"]);
        Assert.DoesNotContain("HatSelected", run[2].Facts.Keys);
    }

    [Fact]
    public void Events_of_a_run_name_the_region_that_it_is_in()
    {
        using RunKit kit = new();
        // The player does not own the region, as when a challenge has led him there.
        kit.Travel(static _ => { });
        List<object?> told = [];
        // The events give the region under different keys, as a name or as a number, so the first
        // key that has a value is taken. An event with none of them throws.
        Reports.Current.Event += (name, facts) =>
        {
            if (name is "StartOfRun" or "PlayMode" or "EndOfRun")
                told.Add(facts.GetValueOrDefault("Region") ?? facts.GetValueOrDefault("Map") ?? facts["regionId"]);
        };
        kit.Start();
        kit.Game.QuitGame(inSave: true);
        Assert.Equal(["Second", 4, "Second", 4], told);
    }

    [Fact]
    public void The_error_file_tells_which_events_came_before_an_error()
    {
        Assert.True(new PromoFile().ProcessPromo("""4;CrashlyticEvent;{"AE":["StartOfRun"]}"""));
        ExceptionHandler.Begin();
        // Sends 26 pages, Page0 to Page25, one more than the 25 expected below, so the oldest must
        // fall out.
        for (int i = 0; i <= 25; i++)
            Reports.Send(ZPEventNames.Screen, ("Name", $"Page{i}"));
        Reports.Send("StartOfRun", ("CharacterId", 3));
        Reports.Send("TabClicked", ("Source", "Deals"));
        Log.Error("it broke");
        Log.Error("again");
        var lines = Read(ExceptionHandler.FileName).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(3, lines.Length);
        // StartOfRun is listed because the promo line names it, and it does not push out Page1.
        // TabClicked is not named there and is missing, although it came last.
        Assert.EndsWith("after " + string.Join(", ", Enumerable.Range(1, 25).Select(i => $"Page{i}")) + ", StartOfRun:", lines[0]);
    }

    /// <summary>
    /// A web address without a Bundles folder still gives its host and path, with a fixed text for
    /// the two parts that cannot be found. A local path, which may hold the name of a user, and
    /// null give empty text.
    /// </summary>
    [Theory]
    [InlineData("https://a.org/cdn/Bundles/Android/2019/HD/chars/file", "https://a.org /cdn Bundles/Android/2019/HD chars")]
    [InlineData("https://a.org/else/file", "https://a.org Invalid Bundle Path Invalid Bundle Path /else")]
    [InlineData("/home/somebody/file", "")]
    [InlineData(null, "")]
    public void A_report_on_failed_content_tells_its_address_in_parts(string? url, string parts) =>
        Assert.Equal(parts, string.Join(' ', BundleAddress.Describe(url).Select(part => part.Item2)));
}
