/*
 * Checks leaderboards and achievements: reading board names, keeping the best results, signing out
 * of game services, merging saves, the growth of rivals' scores and the display of the gap during
 * a run. Many tests first call Configure, which feeds a list of rivals through PromoFile, then
 * change stats or reports and read the outcome from the static classes. These work on the state of
 * the current World, which is made anew for each test case and disposed after it.
 */
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine.Tests;

public sealed class LeaderboardTests : IDisposable
{
    /// <summary>
    /// The names under AND are the ones expected. The regions hold an entry that is no object, and
    /// region 2 twice, where the first entry has to win.
    /// </summary>
    const string Names =
        """{"HS":{"IOS":"x","AND":"score"},"HSNR":{"AND":"life"},"DR":{"AND":"far"},"CC":{"AND":"coins"},"RS":[{"ID":2,"HS":{"AND":"score2"},"HSNR":{"AND":"life2"}},5,{"ID":2,"HS":{"AND":"other"}}]}""";

    readonly World _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The rivals are pasted bare into the JSON array, so an empty string gives an empty list.
    /// Holes have doubled braces here, which leaves the single ones to the JSON. The assertion
    /// makes a test stop at a promo text that was not accepted.
    /// </summary>
    static void Configure(string rivals, bool practise = false) =>
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""1;SOCIAL_LEADERBOARD;{"E":true,"DE":false,"RP":{{(practise ? "true" : "false")}},"DLL":[{{rivals}}]}"""
                    + "\n0;FeatureState;{\"FN\":\"ZPGameServices\"}"
            )
        );

    [Fact]
    public void A_missing_leaderboard_name_leaves_out_the_general_ones_after_it()
    {
        LeaderboardData whole = new(),
            part = new();
        Assert.True(whole.FromDict((Dict)Json.Read(Names)!));
        Assert.Equal(
            ("score", "life", "far", "coins", "score2"),
            (
                whole.HighScoreId,
                whole.HighScoreNoResurrectId,
                whole.DistanceRunId,
                whole.CoinsCollectedId,
                whole.GetRegionLeaderBoardConfig(2)!.Value.HighScoreId
            )
        );
        // Without HSNR the reading of general names stops there: the distance name stays empty
        // although DR is given, and the result is false. The regions are read nevertheless. Both
        // entries for region 2 count, the bare 5 does not.
        Assert.False(part.FromDict((Dict)Json.Read(Names.Replace("\"HSNR\":{\"AND\":\"life\"},", ""))!));
        Assert.Equal(
            ("score", "", "", 2),
            (part.HighScoreId, part.HighScoreNoResurrectId, part.DistanceRunId, part.RegionLeaderBoards.Count)
        );
    }

    /// <summary>
    /// A name without a translation comes back unchanged.
    /// </summary>
    [Theory]
    [InlineData("P. O", "包婆婆"), InlineData("ROOK", "洛克"), InlineData("St. Nobody", "St. Nobody")]
    public void Rivals_on_the_leaderboard_have_Chinese_names(string name, string shown) =>
        Assert.Equal(shown, ZPGlobals.GetZhsFromEnglish(name));

    [Fact]
    public void Every_leaderboard_keeps_the_best_run_that_counts_for_it()
    {
        Configure("");
        var boards = LeaderboardData.Configuration;
        boards.FromDict((Dict)Json.Read(Names)!);
        // The first run has the better score and coins but used a resurrection, the second went
        // farther without one. So the boards take their bests from different runs: 900 overall,
        // 500 without resurrection, distance 90, 12 coins and 900 in the region.
        boards.Report(900, 80, 12, usedResurrection: true, regionId: 2);
        boards.Report(500, 90, 7, usedResurrection: false, regionId: 2);
        Assert.Equal("900 500 90 12 900", string.Join(' ', Enum.GetValues<LeaderboardKind>().Select(kind => boards.GetBest(kind, 2))));
        // A region nobody has reported for has a best of 0.
        Assert.Equal(0, boards.GetBest(LeaderboardKind.RegionHighScore, 7));

        // A save joins that has never heard of leaderboards.
        var stats = GameProfile.GetActiveUserData().GameStatsMgr;
        // Nothing is reported to the boards here. GetBest has to take the stats into account as
        // well, where 950 beats the reported 900, for the region too.
        stats.UpdateStat(3, 2, Type.HighScore, 950);
        Assert.Equal((950, 950), (boards.GetBest(LeaderboardKind.HighScore, 2), boards.GetBest(LeaderboardKind.RegionHighScore, 2)));

        // A player who has signed out keeps his place on the game's own boards.
        KorvexGameServicesManager.SignOut();
        stats.UpdateStat(0, 2, Type.HighScore, 5000);
        Assert.Equal((5000, 5000), (boards.GetBest(LeaderboardKind.HighScore, 2), boards.GetBest(LeaderboardKind.RegionHighScore, 2)));
    }

    [Fact]
    public void The_leaderboard_of_rivals_works_without_game_services()
    {
        Configure("""{"NK":"Ann","SK":10000}""");
        // The list of rivals must not depend on this feature; only the button for achievements
        // goes away with it.
        FeatureManager.SetFeatureEnabledState(ZPGameServicesHelper.ZPGameServices, false);
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ZPGameServicesHelper.OpenLeaderboard();
        // The screen is looked for only after a tick has passed since the request to open it.
        _game.Tick();
        Assert.IsType<UGUILeaderboardScreen>(ui.ActiveMenu);
        Assert.False(ui.ActiveMenu.Object.Find("FE_Achievements")!.Active);
    }

    [Fact]
    public void A_player_who_signed_out_of_game_services_stays_out_until_he_signs_in()
    {
        Configure("");
        KorvexGameServicesManager.ReportScore(10, "a");
        KorvexGameServicesManager.SignOut();
        // A silent sign-in, unlike one the player asks for, must not undo his signing out. The 20
        // reported next would beat the 10, so finding 10 proves that it was turned away.
        KorvexGameServicesManager.Authenticate(isSilent: true);
        KorvexGameServicesManager.ReportScore(20, "a");
        KorvexGameServicesManager.ReportAchievement(Achievement.All[0]);
        Assert.Equal(
            (10L, 0),
            (
                GameProfile.SharedInstance.ProfileData.GameServices.Scores["a"],
                GameProfile.SharedInstance.ProfileData.GameServices.Achievements.Count
            )
        );
        KorvexGameServicesManager.Authenticate(isSilent: false);
        KorvexGameServicesManager.ReportScore(30, "a");
        Assert.Equal(30, GameProfile.SharedInstance.ProfileData.GameServices.Scores["a"]);
    }

    /// <summary>Whichever copy of a save joins the other, the better results and the earlier days stay.</summary>
    [Fact]
    public void Merging_two_saves_keeps_the_best_scores_and_earliest_achievements()
    {
        DateTime early = new(2026, 5, 1),
            late = new(2026, 6, 1);
        // Both copies share the score "a" and the achievement "x", and each has one entry of its
        // own under the given key. A merge that loses nothing therefore has three of both: the
        // shared one, "m" and "t".
        GameProfileData Copy(long score, DateTime day, string own) =>
            new()
            {
                GameServices = new() { Scores = { ["a"] = score, [own] = 1 }, Achievements = { ["x"] = day, [own] = late } },
            };
        // Runs the merge both ways, with the better values once in the joining copy and once in
        // the one that is joined.
        foreach (
            var (mine, theirs) in ((GameProfileData, GameProfileData)[])
                [(Copy(5, late, "m"), Copy(9, early, "t")), (Copy(9, early, "m"), Copy(5, late, "t"))]
        )
        {
            GameProfileData stored = new();
            // Goes through JSON and back, so the merge sees what a stored save yields, and the
            // scores and days must survive writing and reading too.
            stored.FromDict((Dict)Json.Read(Json.Write(theirs.ToDict()))!);
            mine.ResolveConflicts(stored, inFileLocation: false);
            Assert.Equal(
                (9L, early, 3, 3),
                (
                    mine.GameServices.Scores["a"],
                    mine.GameServices.Achievements["x"],
                    mine.GameServices.Scores.Count,
                    mine.GameServices.Achievements.Count
                )
            );
        }
    }

    [Fact]
    public void Scores_of_rivals_grow_slowly_and_never_fall()
    {
        Configure("""{"NK":"Ann","SK":10000},{"NK":"Ben","SK":500}""");
        GameProfile.SharedInstance.ProfileData.DaysSinceInstall = 300;
        // Without practise a rival has just the configured score, even after 300 days.
        Assert.Equal(10000, LocalLeaderboard.ReorderItems().Find(row => row.Name == "Ann").Score);
        Configure("""{"NK":"Ann","SK":10000},{"NK":"Ben","SK":500}""", practise: true);
        var data = GameProfile.SharedInstance.ProfileData;
        foreach (var kind in Enum.GetValues<LeaderboardKind>())
        {
            long first = 0,
                last = 0;
            // The profile's own day counter is the loop variable, because the scores of practising
            // rivals depend on it.
            for (data.DaysSinceInstall = 0; data.DaysSinceInstall < 800; data.DaysSinceInstall++)
            {
                long now = LocalLeaderboard.ReorderItems(kind).Find(row => row.Name == "Ann").Score;
                // From one day to the next a score may stay or rise by at most 6 percent, so 10000
                // may become 10600 but not 10601. The first day has nothing to compare with, hence
                // the exception for 0.
                Assert.True(now >= last && (last == 0 || now <= last * 1.06));
                if (first == 0)
                    first = now;
                last = now;
            }
            // Over 800 days a score must have grown at all, but no more than doubled.
            Assert.InRange(last, first + 1, first * 2);
        }
    }

    [Fact]
    public void The_display_of_a_run_tells_the_points_up_to_the_next_rival()
    {
        Configure("""{"NK":"Ann","SK":1000},{"NK":"Ben","SK":500},{"NK":"Cat","SK":100}""");
        // The player's own best of 700 is no target: at 610 the gap is 390, counted up to Ann's
        // 1000.
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, Type.HighScore, 700);
        var sheet = Canvas.Create("hud").Object;
        var rivals = LeaderboardSwapper.Create(sheet);
        rivals.Begin();
        var seen = new List<string>();
        // An equal result is passed; the next one comes only after a moment, and none of those left behind.
        foreach (int score in (int[])[40, 100, 120, 600, 610, 1000, 1300])
        {
            rivals.UpdateDeltaScore(score);
            seen.Add(sheet.Find("Gap")!.Get<Label>()!.Text);
            // No time passes after 100, so 120 still meets Cat, just overtaken, and shows 0. After
            // the other scores 120 ticks let the next rival come up. At 600 that is Ben, already
            // beaten, so 0 again; 1300 is 300 beyond Ann, with nobody left ahead.
            if (score != 100)
                for (int i = 0; i < 120; i++)
                    _game.Tick();
        }
        Assert.Equal(["60", "0", "0", "0", "390", "0", "+300"], seen);
    }

    [Fact]
    public void An_achievement_is_reached_once()
    {
        Configure("");
        Achievement far = Achievement.All[0];
        // Watch is called as often as there are achievements, so the test also holds if one call
        // looks at only one of them. One short of the goal must not be enough.
        for (int i = 0; i < Achievement.All.Length; i++)
            Achievement.Watch(new() { DistanceTraveled = far.Goal - 1 });
        Assert.Null(far.Reached);
        for (int i = 0; i < Achievement.All.Length; i++)
            Achievement.Watch(new() { DistanceTraveled = far.Goal });
        var day = far.Reached;
        Assert.NotNull(day);
        // Twice the goal changes nothing any more: the day stays the first one, and the progress
        // stops at the goal.
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, Type.LongestDistance, far.Goal * 2);
        Achievement.CheckAll();
        Assert.Equal((day, far.Goal), (far.Reached, far.Progress));
        // Reached achievements are stored under their ids, so two with the same id would share one
        // entry.
        Assert.Equal(Achievement.All.Length, Achievement.All.DistinctBy(a => a.Id).Count());
    }

    /// <summary>
    /// An empty value stands for a setting left unset, which gives the built-in text. A pattern
    /// that asks for a second value can't be filled from the score alone and gives an empty text
    /// instead of an exception.
    /// </summary>
    [Theory]
    [InlineData("", "我在《Zephyrine 2》里跑出了12,345分，你能超过我吗？")]
    [InlineData("{0}!", "12,345!")]
    [InlineData("{0} {1}", "")]
    public void A_shared_score_has_a_text(string set, string text)
    {
        if (set != "")
            _game.Settings.Set("TwitterMessage", set);
        Assert.Equal(text, UIShareHelper.GetFormattedMessage(12_345));
    }
}
