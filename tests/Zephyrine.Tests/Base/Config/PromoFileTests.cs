/*
 * Feeds configuration text to PromoFile.ProcessPromo and checks what comes into force, what is
 * complained of and what is logged. A line reads number;header;JSON, and the header is a keyword
 * that may carry a :version and #requirements. Many tests follow one path: build a text, process
 * it, then read the newest AdsConfigData, where the key Runs shows up as NumRunsBetweenAds. The
 * World is made before a test body runs, and its journal carries the log texts that two of the
 * tests read.
 */
namespace Zephyrine.Tests;

public sealed class PromoFileTests : IDisposable
{
    /// <summary>
    /// The 7 differs from the 2 that is seen when no Ads line counts, so reading 7 shows that this
    /// line was taken.
    /// </summary>
    const string Good = """15;Ads;{"Runs":7}""";

    readonly World _game = new();
    readonly PromoFile _file = new();
    readonly List<string> _complaints = [];

    /// <summary>
    /// Field initialisers run before this body, so the World already stands when the handler is
    /// attached. A complaint is noted as keyword, space, error code, and a line without a keyword
    /// therefore gives " 0".
    /// </summary>
    public PromoFileTests() =>
        Reports.Current.Event += (name, facts) =>
        {
            if (name == "ConfigParseError")
                _complaints.Add($"{facts["Keyword"]} {facts["ErrorCode"]}");
        };

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("", "")]
    [InlineData("// a remark", "")]
    [InlineData("   ", "")]
    [InlineData("1;Wall;{}", "")]
    [InlineData("no line at all", " 0")]
    [InlineData("15;Ads_PG;{\"Words\":\"one\u2028two\"}", "")]
    [InlineData("15;Ads:0.2#{};{\"Runs\":2}", "")]
    [InlineData("15;Ads;{\\n\"Runs\":7\\n}", "")]
    [InlineData("15;Ads", "Ads 1201")]
    [InlineData("15;Ads;", "Ads 1201")]
    [InlineData("15;Ads;[1]", "Ads 1201")]
    [InlineData("15;Ads;{\"Runs\":7", "Ads 1201")]
    [InlineData("15;Ads;{\"Runs\":7};", "Ads 1201")]
    [InlineData("95;OfferWall;{}", "OfferWall 1239")]
    public void A_broken_configuration_line_leaves_all_others_in_force(string bad, string complaint)
    {
        // The bad line stands both before and after the good one, so it can neither stop the
        // reading early nor override the 7 as the later line. The mixed \n and \r\n endings must
        // both separate lines.
        Assert.True(_file.ProcessPromo($"{bad}\n{Good}\r\n{bad}"));
        Assert.Equal(7, ConfigData.Latest<AdsConfigData>().NumRunsBetweenAds);
        Assert.All(_complaints, c => Assert.Equal(complaint, c));
        // Assert.All passes on an empty list, so the count is needed too: two complaints for the
        // two copies of a faulty line, none for a line that is passed over quietly.
        Assert.Equal(complaint.Length > 0 ? 2 : 0, _complaints.Count);
    }

    /// <summary>
    /// Blank lines and remarks ask for nothing and are accepted. A text that has other lines, none
    /// of them usable, is refused, as with an error page sent in place of the configuration.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("\n\n// nothing\n", true)]
    [InlineData("<html><body>404</body></html>", false)]
    [InlineData("{\"error\":\"no such file\"}", false)]
    public void A_configuration_without_a_single_usable_line_is_refused(string text, bool isTaken) =>
        Assert.Equal(isTaken, _file.ProcessPromo(text));

    /// <summary>The author of a configuration learns what he misspelt, however deep it stands, and is left in peace otherwise.</summary>
    [Theory]
    [InlineData("""UISystemToggle;{"NUISE":true}""", "")]
    [InlineData("""UISystemToggle;{"NUISE":false}""", "NUISE")]
    [InlineData("""Ads;{"Runz":7}""", "Runz")]
    [InlineData("""Ads;{"Runs":"two"}""", "Runs")]
    [InlineData("""Ads;{"FBE":1}""", "FBE")]
    [InlineData("""Ads;{"Runs":"0","FBE":false}""", "")]
    [InlineData("""Chest;{"ID":"a","L":[{"W":1,"R":[{"T":"Coin","V":100}]}]}""", "T")]
    [InlineData("""Potions;{"PLK":[{"PTK":"Mirage","PADK":{"MFDK":0.9}},{"PTK":"Mirrage"}]}""", "PLK")]
    [InlineData("""SOCIAL_WATCH_ADS;{"RL":[],"SD":"2026-12-24","ED":0}""", "SD")]
    [InlineData("""Ads#{"RC":{"Mn":3}};{"Runs":7}""", "Mn")]
    [InlineData("""Ads#{"RC":{"Mn":3};{"Runs":7}""", "{\"RC\":{\"Mn\":3}")]
    [InlineData("""Ads#{"SR":{"AV":"0.1:","OV":":99"}};{"Runs":7}""", "")]
    [InlineData("""Ads#{"SR":{"AV":"0.1"}};{"Runs":7}""", "AV")]
    [InlineData("""Ads:v2;{"Runs":7}""", "v2")]
    [InlineData("""Ads:0.2;{"Runs":7}""", "")]
    public void The_log_names_misspelt_keys_of_a_configuration_line(string line, string idle)
    {
        // Collects warnings only, because the assertion below compares the whole list and other
        // severities would disturb it.
        List<string> warnings = [];
        _game.Journal.Written += (severity, text) =>
        {
            if (severity == Severity.Warning)
                warnings.Add(text);
        };
        Assert.True(_file.ProcessPromo("// a remark\n0;" + line));
        // An empty idle means no warning at all, otherwise exactly one. The name in it may be a
        // key deep inside the JSON, a version such as v2, or the whole requirement text when its
        // braces do not close, as in {"RC":{"Mn":3}.
        Assert.Equal(
            idle == ""
                ? []
                :
                [
                    $"[PromoFile]-WARN-Line 2: \"{idle}\" of {PromoFile.GetPromoLineKeyword(line.Split(';')[0])} without effect in this game",
                ],
            warnings
        );
    }

    [Fact]
    public void A_configuration_line_is_written_with_its_requirements()
    {
        GameRequirements runners = new();
        runners.RunCount.Min = 3;
        AdsConfigData[] lines =
        [
            new() { NumRunsBetweenAds = 5, MinAppVersion = "99.1.0" },
            new() { NumRunsBetweenAds = 6, Requirements = runners },
            new() { NumRunsBetweenAds = 4 },
        ];
        // The version 99.1.0 is written after the keyword as 99.1, without its last zero.
        Assert.StartsWith("15;Ads:99.1;", lines[0].Serialize());
        // The first line wants version 99.1 and the second wants 3 runs. The player meets neither,
        // so only the third counts and gives 4.
        Assert.True(_file.ProcessPromo(string.Join('\n', lines.Select(static line => line.Serialize()))));
        Assert.Equal(4, ConfigData.Latest<AdsConfigData>().NumRunsBetweenAds);
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        // With 3 runs the player now meets the second line. It is put last because the later of
        // two matching lines wins, so 6 can only come from it.
        Assert.True(_file.ProcessPromo(lines[2].Serialize() + "\n" + lines[1].Serialize()));
        Assert.Equal(6, ConfigData.Latest<AdsConfigData>().NumRunsBetweenAds);
    }

    [Theory]
    [InlineData("Ads:0.5", 7)]
    [InlineData("Ads:99", 2)]
    [InlineData("Ads:none", 7)]
    [InlineData("Ads#", 7)]
    [InlineData("""Ads#{"RC":{"Mn":3,"DV":-1}}""", 2)]
    [InlineData("""Ads#{"RC":{"Mx":3,"DV":-1}}""", 7)]
    [InlineData("""Ads#{"SR":{"AV":"99:99"}}""", 2)]
    public void A_configuration_line_counts_only_for_players_who_meet_its_requirements(string header, int runs)
    {
        // A result of 7 means that the line counted, and 2 is what remains when its requirements
        // are not met.
        Assert.True(_file.ProcessPromo($$"""15;{{header}};{"Runs":7}"""));
        Assert.Equal(runs, ConfigData.Latest<AdsConfigData>().NumRunsBetweenAds);
        // An unmet requirement is an ordinary case and must not be reported as a parse error.
        Assert.Empty(_complaints);
    }

    [Fact]
    public void Players_belong_to_a_configured_test_group_only_while_such_tests_are_on()
    {
        // Defines test 4 with a group 2 that lists the player's own group ID, read at run time so
        // that he surely belongs to it.
        string test =
            $$"""0;ABTest;{"ID":4,"E":true,"D":"","G":[{"ID":2,"D":"","U":["{{GameProfile.GetActiveUserData().GetABGroupID()}}"]}]}""";
        // The requirement names the same pair, test 4 and group 2, so the line counts only while
        // the player is in that group.
        string line = """15;Ads#{"ABR":{"V":{"4":[2]}}};{"Runs":7}""";
        Assert.True(_file.ProcessPromo($"{test}\n{line}"));
        Assert.Equal(2, ConfigData.Latest<AdsConfigData>().NumRunsBetweenAds);
        // Only the added ABTestsConfig line differs from the text above, so the change from 2 to 7
        // is its doing.
        Assert.True(_file.ProcessPromo($"0;ABTestsConfig;{{\"E\":true}}\n{test}\n{line}"));
        Assert.Equal(7, ConfigData.Latest<AdsConfigData>().NumRunsBetweenAds);
        // A later line that does not name the player takes him out of the test.
        Assert.True(_file.ProcessPromo($"0;ABTestsConfig;{{\"E\":true}}\n{test}\n0;ABTest;{{\"ID\":4}}\n15;Ads;{{}}\n{line}"));
        Assert.Equal(2, ConfigData.Latest<AdsConfigData>().NumRunsBetweenAds);
    }

    [Fact]
    public void The_save_remembers_the_highest_number_of_an_accepted_configuration_line()
    {
        _file.ProcessPromo("15;Ads;{}\n40;Ads_PG;{}\n90;OfferWall;{}\nx;RegOrder;{}");
        // 90 is the highest number in the text, but an OfferWall line with empty braces is
        // refused, and x is no number. That leaves 40 from the Ads_PG line.
        Assert.Equal(40, GameProfile.SharedInstance.ProfileData.LastPromoNumber);
    }

    [Fact]
    public void Every_kind_of_configuration_line_is_understood()
    {
        var lines = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "Base/Config/lines.txt"));
        List<string> unknown = [];
        // Errors are gathered along with unknown keywords. An error text lacks the phrase split on
        // below, so its own first word joins the list and breaks the comparison.
        _game.Journal.Written += (severity, text) =>
        {
            if (text.Contains("Unknown keyword") || severity == Severity.Error)
                unknown.Add(text);
        };
        Assert.True(_file.ProcessPromo(string.Join('\n', [.. lines, "1001;PROMO_1.29;{}"])));
        // These the game writes but does not use.
        Assert.Equal(
            ["NewDailyChallegeConfig", "FreePerks", "SafeArea", "CharacterPriorityDownloadOrder", "FTUE_Curated_Values", "SOCIAL_EVENT"],
            unknown.Select(text => text.Split("Unknown keyword ").Last().Split(' ')[0])
        );
        // Looks for concrete ConfigData types whose keyword has no line in lines.txt, so a new
        // type fails here until a line is added. The second field of a line is taken unchecked, so
        // a blank line or a remark in that file would throw.
        string unseen = string.Join(
            ' ',
            GameTypes
                .All.Where(static type => type.IsSubclassOf(typeof(ConfigData)) && !type.IsAbstract)
                .Select(static type => LineAttribute.Of(type).Keyword)
                .Except(lines.Select(static line => line.Split(';')[1]))
        );
        Assert.True(unseen == "", $"Add a line of each of these kinds to Config/lines.txt: {unseen}");
        Assert.Equal(3, ConfigData.Latest<PrivacyLanguageConfigData>().Version);
    }

    /// <summary>The margins of this device's layout count, and only while the feature is on.</summary>
    [Theory]
    [InlineData("Deck", true, true)]
    [InlineData("Other", true, false)]
    [InlineData("Deck", false, false)]
    public void A_configured_device_layout_keeps_menus_from_the_edges_of_the_screen(string layout, bool isOn, bool isClear)
    {
        Screen.Current.Fit(720, 1280);
        // Maps the model of the device that runs the test to the layout Deck, so a layout named
        // Other does not concern it.
        string map = Json.Write(new Dict { [DeviceConfigManager.DeviceModel] = "Deck" });
        FeatureManager.SetFeatureEnabledState("DeviceConfig", isOn);
        FeatureManager.FeatureStatesFullyLoaded = true;
        Assert.True(
            new PromoFile().ProcessPromo($"28;DeviceMap;{map}\n29;DeviceConfig;" + """{"CN":"%","SA":{"T":80}}""".Replace("%", layout))
        );
        DeviceConfigManager.LoadConfigFile();
        // Loading the layout must not move anything yet; the margin takes effect only with
        // DefineSafeArea.
        Assert.Equal(0, Screen.Current.Middle.Y);
        DeviceConfigManager.DefineSafeArea();
        // A margin of 80 on one edge shifts the middle of the remaining area by half of it, hence
        // 40. The tolerance absorbs rounding in the scale.
        Assert.Equal(isClear ? -40 : 0, Screen.Current.Middle.Y * Screen.Current.Scale, 0.01);
    }
}
