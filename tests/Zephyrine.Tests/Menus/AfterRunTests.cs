/*
 * Plays runs to their end and checks what the player meets next: the offer of a revival, the
 * results page with its panels, goals and chests, and the ways on to another run or page. Many
 * tests start a RunKit on a track with an obstacle and call Fall, which brings the offer on
 * screen. Press works a button by name, while Tick and Until advance the game, so effects spread
 * over frames need ticks before a check. Player, configuration and input are reached through
 * static members, and tests set them up before the page that reads them opens.
 */
namespace Zephyrine.Tests;

/// <summary>Screens that follow a fall, over a real run.</summary>
public sealed class AfterRunTests
{
    /// <summary>
    /// Until the interface exists, the kit's own list of screens receives the request for
    /// IG_SaveMe. The menu is therefore pushed again once the real manager is there, and the two
    /// ticks let it open. The manager is handed out for tests that follow the player to further
    /// pages.
    /// </summary>
    static UGUISaveMeScreen Fall(RunKit kit, out ZPUIManager ui)
    {
        kit.Until(() => kit.Screens.Open.Contains("IG_SaveMe"));
        ui = SceneObject.Create("interface").Add<ZPUIManager>();
        WorldInfo.UISystemController!.PushMenu("IG_SaveMe");
        kit.Tick(2);
        return (UGUISaveMeScreen)ui.ActiveMenu!;
    }

    /// <summary>
    /// Calls the button itself without a touch, so its place and whatever lies over it play no
    /// part. Tests that depend on those use Input or IsCovered instead.
    /// </summary>
    static void Press(Menu menu, string button) => menu.Object.Find(button)!.Get<Button>()!.Press();

    /// <summary>Two quick taps pay once, and a player who skips after paying still comes back.</summary>
    [Theory]
    [InlineData("PayGems", 5, 4, 0, true)]
    [InlineData("PayGems", 0, 0, 0, false)]
    [InlineData("WatchAd", 5, 5, 1, true, VideoResult.Succeeded)]
    [InlineData("WatchAd", 5, 5, 0, false, VideoResult.Dismissed)]
    [InlineData("WatchAd", 5, 5, 0, false, VideoResult.Failed)]
    public void A_revival_costs_its_price_once(
        string button,
        int gems,
        int left,
        int videos,
        bool returns,
        VideoResult result = VideoResult.Failed
    )
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        PlayerServices.Current.Videos = new Videos(result);
        // The configuration may leave the button without words.
        FeatureManager.SetFeatureEnabledState(GameplayDesignManager.FeatureName_SaveMe_UIChanges, true);
        ConfigData.Latest<SaveMeConfigData>().ContinueText = "";
        var player = GameProfile.GetActiveUserData();
        // The difference may be negative: it brings the purse to exactly the number of the case,
        // whatever the player starts with.
        player.AwardCurrency(RewardType.Gems, gems - player.SpecialCurrencyCount, "test");
        var screen = Fall(kit, out _);
        // The second press comes without a tick between, so the first must block it by itself.
        // With 5 gems, 4 must be left and not 3.
        Press(screen, button);
        Press(screen, button);
        // Whoever has closed the video by mistake does not give up by the next press of Enter.
        if (button == "WatchAd" && !returns)
            Assert.Equal("WatchAd", screen.Main?.Object.Name);
        // The revival is already paid here, and skipping must not cancel it.
        if (returns)
            Press(screen, "Skip");
        // A video costs no gems and is counted in the tally, which a dismissed or failed one is
        // not.
        Assert.Equal((left, videos), (player.SpecialCurrencyCount, kit.Game.Tally.Stats.ResurrectsVideoAdThisRun));
        kit.Tick(5);
        Assert.Equal(returns ? 1 : 0, kit.Game.Tally.Stats.ResurrectsThisRun);
        // An offer that was not paid leaves the game in EndState.
        Assert.Equal(returns, kit.Game.ActiveGameState != kit.Game.EndState);
    }

    /// <summary>Its player may still be steering by the mouse.</summary>
    [Fact]
    public void A_click_that_was_meant_for_the_run_pays_no_revival()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        var player = GameProfile.GetActiveUserData();
        player.AwardCurrency(RewardType.Gems, 5, "test");
        // Read after the award, so any later drop is the price of a revival.
        int gems = player.SpecialCurrencyCount;
        var button = Fall(kit, out _).Object.Find("PayGems")!;
        // Here it has no sprite, which would do so.
        button.Get<Picture>()!.CatchesTouches = true;
        // The first click comes 20 ticks after Fall and must be ignored. The second, 60 ticks
        // after the first, must pay, which shows that the button works and was merely held back.
        foreach (var (wait, isPaid) in ((int, bool)[])[(20, false), (60, true)])
        {
            kit.Tick(wait);
            // Read anew in each round, after the wait, because the button may have moved in
            // between.
            var place = Screen.Current.ToPixels(button.Area!.WorldBox.Middle);
            Input.Current.Touch(0, place);
            kit.Tick();
            Input.Current.Lift(0, place);
            kit.Tick();
            Assert.Equal(isPaid, player.SpecialCurrencyCount < gems);
        }
    }

    /// <summary>
    /// A record of 1 is below the score of this run, so the score takes its place. The record of
    /// 9,999,999 is above it and is shown itself.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(9_999_999)]
    public void The_offer_of_a_revival_shows_no_record_below_the_present_score(int record)
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.HighScore, record);
        var screen = Fall(kit, out _);
        Assert.Equal($"最高分 {Math.Max(record, kit.Game.Tally.Stats.Score):#,##0}", screen.Object.Find("Best")!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_sound_of_a_revival_plays_on_during_the_countdown()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        kit.Listen(AudioManager.Effects.angelWings);
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Gems, 5, "test");
        Press(Fall(kit, out _), "PayGems");
        // The sound starts with the payment, and the offer is gone when the countdown begins. A
        // source that still plays five ticks later shows that closing the page did not cut it off.
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.CountdownState);
        kit.Tick(5);
        Assert.Contains(AudioSource.All, static source => source.IsPlaying);
    }

    [Fact]
    public void Declining_a_revival_is_reported_with_the_region_and_distance()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        // Listening starts before the fall, so a report sent too early or twice would make the
        // list longer than one and fail.
        List<Dict> told = [];
        Reports.Current.Event += (name, facts) =>
        {
            if (name == "SaveMe")
                told.Add(facts);
        };
        // Going back from the offer counts as declining and is reported as Skip.
        Fall(kit, out _).OnBackButtonPressed();
        var facts = Assert.Single(told);
        Assert.Equal((ZPWorldInfo.RegionMgr.GetActiveRegionName(), "Skip", -2), (facts["Map"], facts["Type"], facts["Cost"]));
        Assert.All((string[])["PlayerLevel", "DSI", "Dist", "ResurrectCount", "GCID"], name => Assert.True(facts.ContainsKey(name), name));
    }

    /// <summary>Nobody comes back to a run whose window was closed.</summary>
    [Fact]
    public void Closing_the_window_at_the_offer_of_a_revival_saves_the_run()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        Fall(kit, out _);
        // Set by hand to have a known number. The purse must hold 40 after quitting, although the
        // results page was not reached.
        kit.Game.Tally.Stats.CoinCountTotal = 40;
        kit.World.Quit();
        var player = GameProfile.GetActiveUserData();
        Assert.Equal((1, 40), (player.GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns), player.CoinCount));
    }

    [Fact]
    public void A_newly_unlocked_feature_has_a_button_on_the_results_page()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        ConfigData.Latest<SocialLeaderboardConfigData>().IsEnabled = true;
        // Two features open one after the other: daily challenges, behind the knob for maps, and
        // perks, behind the one for the store.
        var first = Onboarding.Opens(FTUEModule.DailyChallenges, 1, FeatureKnobs.Maps);
        (first.TriggerType, first.ButtonName, first.TooltipMessage) = (PostGameFTUETriggerType.Tooltip, "new", "look");
        Onboarding.Begin(first, Onboarding.Opens(FTUEModule.Perks, 9, FeatureKnobs.Store));
        FTUEManager.VerifyUserCohort();
        // Before the run the first knob is shut and the second is not yet. After the run the two
        // have changed places.
        Assert.Equal((true, false), (FTUEManager.IsShut(FeatureKnobs.Maps), FTUEManager.IsShut(FeatureKnobs.Store)));
        var saveMe = Fall(kit, out var ui);
        Press(saveMe, "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        var results = ui.ActiveMenu!;
        Assert.Equal((false, true), (FTUEManager.IsShut(FeatureKnobs.Maps), FTUEManager.IsShut(FeatureKnobs.Store)));
        // The feature may be switched off nevertheless, and then no run is missing.
        Assert.DoesNotContain("0", FTUEManager.GetLockedTextForFtueModule(FTUEModule.DailyChallenges));
        var next = results.Object.Find("Next")!;
        // The button appears some time after the page. It must then be free at its middle, so that
        // nothing drawn over it takes the player's touch.
        kit.Until(() => next.ActiveInHierarchy);
        Assert.False(Screen.Current.IsCovered(next, next.Area!.WorldBox.Middle));
        // Leads to the page of the feature that was just opened. Going back from there must leave
        // the results in working order, so Play can still start a run without a dialog in between.
        Press(results, "Feature");
        kit.Tick(2);
        Assert.IsType<UGUIChallengeScreen>(ui.ActiveMenu);
        ui.ActiveMenu!.OnBackButtonPressed();
        kit.Tick(2);
        Press(results, "Play");
        kit.Tick(5);
        Assert.Null(ui.ActiveDialog);
        Assert.True(kit.Game.InProgress);
        // A page that is still shut has no button here.
        kit.Game.QuitGame(inSave: true);
        // The results of a second run, with the second feature still shut.
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        Assert.Null(ui.ActiveMenu!.Object.Find("Potions"));
    }

    [Fact]
    public void A_minor_whose_play_time_is_over_is_offered_no_revival()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        // A limit of 0 is used up at once. The run must then end in ReadyState without a request
        // for IG_SaveMe on the way.
        PlayTime.Instance.SetLimit(0, "1234");
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        Assert.DoesNotContain("IG_SaveMe", kit.Screens.Open);
    }

    [Fact]
    public void Play_time_that_ends_at_the_offer_of_a_revival_costs_no_gems_and_no_results()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Gems, 5, "test");
        var screen = Fall(kit, out var ui);
        // The time runs out while the offer is already open, and one tick lets the game notice it.
        // The press that follows comes too late and must leave the 5 gems alone.
        PlayTime.Instance.SetLimit(0, "1234");
        kit.Tick(1);
        Press(screen, "PayGems");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        // A score above 0 shows that the run was closed properly and its numbers kept.
        Assert.Equal((5, true), (GameProfile.GetActiveUserData().SpecialCurrencyCount, kit.Game.Tally.LastGameStats.Score > 0));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Results_follow_a_store_or_dialog_under_which_the_play_time_ended(bool isStore)
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        Fall(kit, out var ui);
        // A menu and a dialog are closed in different ways, so both are tried as the thing that
        // lies over the offer.
        if (isStore)
            ui.PushMenu("InGameStore");
        else
            new UIDialogWidget.UIDialogConfiguration { CenterButtonText = "OK" }.Open(ui);
        kit.Tick(2);
        PlayTime.Instance.SetLimit(0, "1234");
        kit.Tick(2);
        // While something lies over the offer, the game waits in EndState. The results may come
        // once the player has closed it himself, which the lines below do.
        Assert.Equal(kit.Game.EndState, kit.Game.ActiveGameState);
        if (isStore)
            ui.PopActive();
        else
            ((UIDialogWidget)ui.ActiveDialog!).ProcessButtonClick(UIDialogWidget.DialogChoice.CenterButton);
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
    }

    /// <summary>To a region that is free so long.</summary>
    static void TravelForAnHour(RunKit kit, bool isSold) =>
        kit.Travel(region =>
        {
            (region.FreeStartDate, region.FreeEndDate) = (Time.LocalNow, Time.LocalNow.AddHours(1));
            (region.UnlockEnabled, region.PurchaseCostType, region.Price) = (isSold, CostType.Coin, 5000);
        });

    /// <summary>A region that was free for some days is sold afterwards, while it is sold at all.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_region_whose_free_days_are_over_allows_no_further_run(bool isSold)
    {
        using RunKit kit = new();
        // The clock reads this variable through the lambda, so a later assignment moves the time
        // of the game at once, without ticks.
        var now = DateTime.UtcNow;
        kit.World.Clock.Calendar = () => now;
        TravelForAnHour(kit, isSold);
        // Two hours outlast the single free hour.
        now = now.AddHours(2);
        ZPMenu.StartGame();
        kit.Tick(5);
        // Where the region is sold, a dialog offers it for 5,000. Where it is not, the map opens
        // instead, once. Neither way starts a run.
        Assert.Equal(
            (kit.Game.ReadyState, isSold ? "购买 5,000" : null, isSold ? 0 : 1),
            (
                kit.Game.ActiveGameState,
                kit.Screens.Dialog?.CenterButtonText,
                kit.Screens.Open.Count(static menu => menu == "FE_RegionSelect")
            )
        );
        // Region 4 is the one the kit has travelled to. Once it is owned, the same call starts a
        // run, so nothing but the missing ownership stood in the way, also for a region that is
        // not on sale.
        ZPWorldInfo.RegionMgr.MarkRegionAsPurchased(4);
        ZPMenu.StartGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
    }

    /// <summary>The player may have to save for the region, and be of another rank by then.</summary>
    [Fact]
    public void The_discount_on_a_region_whose_free_runs_are_over_stays_until_it_is_bought()
    {
        using RunKit kit = new();
        var now = DateTime.UtcNow;
        kit.World.Clock.Calendar = () => now;
        TravelForAnHour(kit, isSold: true);
        // 30 percent off 5,000 gives the 3,500 expected below.
        DialogOrderTests.LowerPrice(ZPWorldInfo.RegionMgr, 30);
        now = now.AddHours(2);
        // The offer is made twice, first to a player without new gems and then with 10 more. The
        // second dialog shows that the first did not use up the discount.
        foreach (int gems in (int[])[0, 10])
        {
            GameProfile.GetActiveUserData().AwardCurrency(RewardType.Gems, gems, "test");
            Assert.True(RewardedMapDialog.Offer());
            Assert.Equal("购买 3,500", kit.Screens.Dialog?.CenterButtonText);
        }
    }

    /// <summary>
    /// Otherwise each press for a run asks the player again for the region where he stands. If he only looks at the map, he stays.
    /// </summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 4)]
    public void Leaving_the_map_without_a_choice_leads_from_a_closed_region_to_the_first_one(bool isSent, int region)
    {
        using RunKit kit = new();
        var now = DateTime.UtcNow;
        kit.World.Clock.Calendar = () => now;
        TravelForAnHour(kit, isSold: true);
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ui.PushMenu("FE_Title");
        kit.Tick(2);
        now = now.AddHours(2);
        // StartGame asks about the closed region, and the left answer of that dialog leads to the
        // map. In the other case the player opens the map himself, without having asked for a run.
        if (isSent)
        {
            ZPMenu.StartGame();
            ((UIDialogWidget)ui.ActiveDialog!).ProcessButtonClick(UIDialogWidget.DialogChoice.LeftButton);
        }
        else
            ui.PushMenu("FE_RegionSelect");
        kit.Tick(2);
        // Back leaves the map without a choice. The ticks that follow give the change of region
        // time to finish.
        Assert.IsType<UGUIRegionSelectionScreen>(ui.ActiveMenu).OnBackButtonPressed();
        kit.Tick(240);
        // The player who was sent here ends in region 0, since his own is closed to him. The one
        // who merely looked stays in region 4.
        Assert.Equal((region, true), (kit.Game.Stage.GameRegionID, ui.ActiveMenu is not UGUIRegionSelectionScreen));
    }

    /// <summary>The player may press the button behind the coins that still fly: the next results stay until he has seen them.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Buying_a_region_to_run_on_starts_exactly_one_run(bool presses)
    {
        using RunKit kit = new();
        var now = DateTime.UtcNow;
        kit.World.Clock.Calendar = () => now;
        TravelForAnHour(kit, isSold: true);
        // Exactly the price of the region, so the purchase succeeds without a detour.
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 5000, "test");
        // The run begins while the region is still free; the clock passes the free hour during it.
        kit.Start();
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        now = now.AddHours(2);
        End();
        kit.Tick(240);
        // Play cannot start a run in the closed region and raises a dialog. The centre button
        // buys, and the right one answers the dialog that follows the purchase.
        Press(ui.ActiveMenu!, "Play");
        foreach (
            var answer in (UIDialogWidget.DialogChoice[])[UIDialogWidget.DialogChoice.CenterButton, UIDialogWidget.DialogChoice.RightButton]
        )
            ((UIDialogWidget)ui.ActiveDialog!).ProcessButtonClick(answer);
        kit.Tick(5);
        // The purchase has its own start under way, but five ticks later it has not come yet. In
        // this gap an impatient player can press Play again.
        Assert.False(kit.Game.InProgress);
        if (presses)
            Press(ui.ActiveMenu!, "Play");
        kit.Until(() => kit.Game.InProgress);
        // Ends the run that has started. If the purchase and the press had each asked for one, a
        // second would begin within the next 60 ticks, and the game would not be in ReadyState on
        // the results page.
        End();
        kit.Tick(60);
        Assert.Equal((kit.Game.ReadyState, true), (kit.Game.ActiveGameState, ui.ActiveMenu is UGUIPostGameScreen));

        void End()
        {
            // Quitting with inSave set leads to the results page, and the wait makes sure that it
            // is open before a test goes on.
            kit.Game.QuitGame(inSave: true);
            kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        }
    }

    /// <summary>Also from the store that the player has opened over the map, and never to the map over itself.</summary>
    [Theory]
    [InlineData("FE_RegionSelect", "FE_Title,FE_RegionSelect")]
    [InlineData("FE_Store", "FE_Title,FE_RegionSelect,FE_Store,FE_RegionSelect")]
    public void The_question_about_another_video_for_a_region_leads_to_the_map(string from, string way)
    {
        using RunKit kit = new();
        kit.Travel(static _ => { });
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        var videos = ConfigData.Latest<RewardedAdConfigData>();
        (videos.AdRewardType, videos.GameplayRewardType, videos.RewardedMapID) = (
            RewardedAdConfigData.RewardType.Map,
            RewardedAdConfigData.GameplayType.Runs,
            4
        );
        FeatureManager.FeatureStatesFullyLoaded = true;
        FeatureManager.SetFeatureEnabledState("RewardedAd", true);
        // The last entry may repeat the map. IsOpen then skips it, so the stack holds the map once
        // before the question is asked.
        foreach (string menu in (string[])["FE_Title", "FE_RegionSelect", from])
        {
            if (!ui.IsOpen(menu))
                ui.PushMenu(menu);
            kit.Tick(2);
        }
        // A start asks about another video here, and the centre button answers.
        ZPMenu.StartGame();
        ((UIDialogWidget)ui.ActiveDialog!).ProcessButtonClick(UIDialogWidget.DialogChoice.CenterButton);
        kit.Tick(2);
        // With the map on top the stack stays as it was. From the store, the map is put on top of
        // it, although it is also open further down.
        Assert.Equal(way, ui.GetSceneStackAsCSV());
    }

    /// <summary>Each press answers one thing: none of them goes through a dialog into the page behind it.</summary>
    [Fact]
    public void Enter_leads_from_the_results_through_all_dialogs_into_the_next_run()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        Press(Fall(kit, out var ui), "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        // A chest and a notice are put before the results page, so there is something for Enter to
        // work through.
        UGUIRewardDialogWidget.Open("chest", [new() { Type = RewardType.Coins, Value = 5 }]);
        WorldInfo.UISystemController!.Tell("news", "text");
        int presses = 0;
        // The bound of 9 makes the test fail instead of running on when Enter gets stuck.
        for (; !kit.Game.InProgress && presses < 9; presses++)
        {
            kit.Tick(240);
            // Taken before the press, since Enter may close the dialog. A press with something in
            // front must not start a run, and a press on the bare page must.
            bool hasNews = ui.Foremost is not UGUIPostGameScreen;
            Input.Current.Press(Key.Enter);
            kit.Tick(1);
            Input.Current.Release(Key.Enter);
            kit.Tick(5);
            Assert.Equal(!hasNews, kit.Game.InProgress);
        }
        // Three presses go to what lies in front of the page, and the fourth starts the run.
        Assert.Equal(4, presses);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_switched_off_leaderboard_leaves_the_achievements_button_on_its_pages(bool isOn)
    {
        using var kit = new RunKit();
        FeatureManager.SetFeatureEnabledState(ZPGameServicesHelper.ZPGameServices, true);
        var board = ConfigData.Latest<SocialLeaderboardConfigData>();
        (board.IsEnabled, board.DefaultLeaderboardList) = (isOn, [new() { Name = "A", Score = 900 }]);
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ui.PushMenu("FE_Title");
        kit.Tick(30);
        // The two buttons stand in for each other on the title page: Find would return null for
        // the one that is not there, and the press would fail.
        Press(ui.ActiveMenu!, isOn ? "FE_Leaderboard" : "FE_Achievements");
        kit.Tick(30);
        Assert.Equal(isOn, ui.ActiveMenu is UGUILeaderboardScreen);
        Assert.Equal(!isOn, ui.ActiveMenu is UGUIAchievementsScreen);
        kit.Start();
        kit.Game.PauseGameIfPossible(inSystemPause: false);
        kit.Tick(5);
        var pause = Assert.IsType<UGUIPauseScreen>(ui.ActiveMenu).Object;
        // In the pause menu the switch decides on two things: whether the leaderboard part exists,
        // and whether the list of rivals is active.
        Assert.Equal((isOn, isOn), (pause.Find(nameof(UGUIPauseMenuLeaderboard)) is not null, pause.Find("Rivals")!.Active));
    }

    /// <summary>A player without goals sees whom he would pass next, and stands below them himself.</summary>
    [Fact]
    public void The_list_of_rivals_in_the_pause_menu_shows_whole_rows()
    {
        using var kit = new RunKit();
        FeatureManager.SetFeatureEnabledState(ZPGameServicesHelper.ZPGameServices, true);
        // Nine rivals are more than the list has to show, and their 90,000 points keep them above
        // the player.
        var board = ConfigData.Latest<SocialLeaderboardConfigData>();
        (board.IsEnabled, board.DefaultLeaderboardList) = (true, [.. Enumerable.Repeat(new DefaultLeaderboardData { Score = 90000 }, 9)]);
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        kit.Start();
        kit.Game.PauseGameIfPossible(inSystemPause: false);
        kit.Tick(60);
        var pause = ui.ActiveMenu!.Object;
        // The edge of the tabs is the limit for the rows. A row that reaches beyond it would be
        // cut and fails the check.
        float end = pause.Find("Tabs")!.Area!.WorldBox.Min.Y;
        Assert.All(pause.Find("Rivals")!.Children, row => Assert.InRange(row.Area!.WorldBox.Min.Y, end, float.MaxValue));

        ui.ActiveMenu.OnBackButtonPressed();
        kit.Until(() => !kit.Game.IsPaused);
        // The score changes between two pauses, so a list that kept the rows of the first one
        // would show an old number. The player stands last, below the rivals.
        kit.Game.Tally.AddScore(5000);
        kit.Game.PauseGameIfPossible(inSystemPause: false);
        kit.Tick(5);
        string own = pause.Find("Rivals")!.Children[^1].Find("Score")!.Get<Label>()!.Text;
        Assert.Equal($"{kit.Game.Tally.Stats.Score:#,##0}", own);
    }

    /// <summary>Taps lead from panel to panel to the numbers of the run, and no further.</summary>
    [Fact]
    public void Taps_on_the_results_page_lead_through_its_panels_to_the_last_one()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        ConfigData.Latest<SocialLeaderboardConfigData>().IsEnabled = true;
        var saveMe = Fall(kit, out var ui);
        Press(saveMe, "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        var screen = ui.ActiveMenu!;
        int taps = 0;
        // The bound of 20 ends the loop if the last panel does not come; the range below then
        // fails. At least one tap must be needed, and no more than 8.
        for (; taps < 20 && !Shows("UGUIPostGameStatsView"); taps++)
        {
            Press(screen, "Anywhere");
            kit.Tick(30);
        }
        Assert.InRange(taps, 1, 8);
        // Further taps on the last panel must leave it where it is.
        for (int i = 0; i < 3; i++)
        {
            Press(screen, "Anywhere");
            kit.Tick(30);
        }
        Assert.True(Shows("UGUIPostGameStatsView"));
        // These two buttons bring an earlier panel back. One tap then returns straight to the
        // numbers, not through the panels in between.
        foreach (
            var (button, view) in ((string, string)[])[("排行榜", "UGUIPostGameToasterView"), ("等级任务", "UGUIPostGameObjectivesView")]
        )
        {
            Press(screen, button);
            kit.Tick(60);
            Assert.True(Shows(view) && !Shows("UGUIPostGameStatsView"));
            Press(screen, "Anywhere");
            kit.Tick(60);
            Assert.True(Shows("UGUIPostGameStatsView"));
        }

        // A panel may exist without being visible, so finding it is not enough.
        bool Shows(string view) => screen.Object.Find(view) is { ActiveInHierarchy: true };
    }

    /// <summary>A player who taps or turns to another page while the bars move finds them where the run has brought them.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Goal_bars_on_the_results_page_end_at_the_right_place_when_the_player_hurries_on(bool taps)
    {
        using var kit = new RunKit(TrackKit.JumpOver(1));
        // Three goals of 20 metres that add up over several runs, so a short run leaves each of
        // them partly filled.
        var goals = GameProfile.GetActiveUserData().objectivesActive = [
            .. Enumerable
                .Range(1, 3)
                .Select(id => new ObjectiveProtoData
                {
                    ID = id,
                    ObjType = ObjectiveType.Distance,
                    TimeType = ObjectiveTimeType.OverTime,
                    StatValue = 20,
                }),
        ];
        kit.Start();
        Press(Fall(kit, out var ui), "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        var screen = ui.ActiveMenu!;
        // Long enough for the bars to be on their way. The player then taps, or covers the page
        // with another one and returns.
        kit.Tick(24);
        if (taps)
            Press(screen, "Anywhere");
        else
            WorldInfo.UISystemController!.PushMenu("FE_Credits");
        kit.Tick(60);
        if (!taps)
            WorldInfo.UISystemController!.PopMenu();
        kit.Tick(5);
        var bars = screen.Object.Find("UGUIPostGameObjectivesView")!.AllBelow<Slider>().Take(goals.Count).Select(static bar => bar.Value);
        // Guards the comparison below: a goal at 0 or at 20 would let an empty or full bar pass.
        // With 7 of 20 metres, for example, the bar must stand at 0.35.
        Assert.All(goals, static goal => Assert.InRange(goal.EarnedStatValue, 1, 19));
        Assert.Equal(goals.Select(static goal => goal.EarnedStatValue / 20f), bars);
    }

    /// <summary>Of three, the middle one is completed: what comes next takes its place, on the results as in the next pause.</summary>
    [Fact]
    public void Open_goals_keep_their_places_on_the_results_page_when_one_is_completed()
    {
        using RunKit kit = new(TrackKit.JumpOver(1));
        // The pool holds goals 1 to 4 and the player has the first three, so 4 is the one that can
        // follow. Goal 2 needs a single metre and is completed by the run.
        ObjectivesManager.Objectives.AddRange(Enumerable.Range(1, 4).Select(id => Goal(id, 1000)));
        GameProfile.GetActiveUserData().objectivesActive = [Goal(1, 1000), Goal(2, 1), Goal(3, 1000)];
        kit.Start();
        Press(Fall(kit, out var ui), "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        var results = ui.ActiveMenu!;
        Assert.Equal("1 2 3", Titles(results.Object.Find("UGUIPostGameObjectivesView")!));
        // Time for the page to show the completed goal and replace it. The expected 1 4 3 fails
        // both if the new goal is added at the end and if the list is sorted.
        kit.Tick(400);
        Assert.Equal("1 4 3", Titles(results.Object.Find("UGUIPostGameObjectivesView")!));
        Press(results, "Play");
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
        kit.Game.PauseGameIfPossible(inSystemPause: false);
        kit.Tick(5);
        // The pause menu builds its cards separately and must agree with the results page.
        Assert.Equal("1 4 3", Titles(Assert.IsType<UGUIPauseScreen>(ui.ActiveMenu).Object.Find("Goals")!));

        static ObjectiveProtoData Goal(int id, int metres) =>
            new()
            {
                ID = id,
                Title = $"{id}",
                Difficulty = id,
                ObjType = ObjectiveType.Distance,
                TimeType = ObjectiveTimeType.OverTime,
                StatValue = metres,
            };

        // Reads the cards in the order in which they stand in the tree of objects.
        static string Titles(SceneObject list) =>
            string.Join(' ', list.AllBelow<GoalCard>().Select(static card => card.Object.Find("Title")!.Get<Label>()!.Text));
    }

    /// <summary>A goal that each run reaches pays in a chest.</summary>
    static RunKit RunForChest()
    {
        // The goal is set before the start. One metre completes it, so a run is sure to bring a
        // chest with 300 coins.
        RunKit kit = new(TrackKit.JumpOver(1));
        GameProfile.GetActiveUserData().objectivesActive =
        [
            new()
            {
                ID = 1,
                ObjType = ObjectiveType.Distance,
                StatValue = 1,
                ObjectiveRewardData = new() { Type = RewardType.Coins, Value = 300 },
            },
        ];
        return kit.Start();
    }

    /// <summary>First come the coins of the run, and those of the chest when it has been opened.</summary>
    [Fact]
    public void The_purse_on_the_results_page_only_grows_up_to_all_coins_of_the_run()
    {
        using var kit = RunForChest();
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 500, "test");
        var saveMe = Fall(kit, out var ui);
        // Set after the fall, so the run brings exactly 40 coins.
        kit.Game.Tally.Stats.CoinCountTotal = 40;
        Press(saveMe, "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        var screen = (ZPMenu)ui.ActiveMenu!;
        var count = screen.QuickAccessBar!.Coins.Object.Find("Count")!.Get<Label>()!;
        List<int> shown = [];
        Watch(180);
        // The display begins at the old 500 and first rises by the 40 coins of the run. The 300 of
        // the chest must not show yet.
        Assert.Equal((500, 540), (shown[0], shown[^1]));
        // The condition itself presses each time it is asked, and so drives the page through its
        // panels until the chest opens.
        kit.Until(() =>
        {
            Press(screen, "Anywhere");
            return ui.ActiveDialog is UGUIRewardDialogWidget;
        });
        // More than one dialog may follow. Each round closes the one in front, then records 20
        // ticks in which the next can come.
        for (; ui.ActiveDialog is UGUIRewardDialogWidget chest; Watch(20))
            chest.OnBackButtonPressed();
        Watch(180);
        // A sequence that equals its own sorted copy has not fallen anywhere. The end must agree
        // with the real purse and reach at least 500 + 40 + 300 = 840.
        Assert.Equal(shown.Order(), shown);
        Assert.Equal(GameProfile.GetActiveUserData().CoinCount, shown[^1]);
        Assert.True(shown[^1] >= 840);

        void Watch(int ticks)
        {
            // The number is read before the tick, so the first entry is what the page showed when
            // the watch began. Commas between thousands are removed for parsing.
            for (int i = 0; i < ticks; i++, kit.Tick())
                shown.Add(int.Parse(count.Text.Replace(",", "")));
        }
    }

    /// <summary>A player who runs again at once sees no celebration; the results of the next run only show where he stands.</summary>
    [Fact]
    public void A_new_rank_whose_celebration_was_skipped_is_announced_on_the_title_screen()
    {
        using RunKit kit = new(TrackKit.JumpOver(1));
        var player = GameProfile.GetActiveUserData();
        player.objectivesEarned = [11, 12];
        player.objectivesActive =
        [
            new()
            {
                ID = 1,
                ObjType = ObjectiveType.Distance,
                TimeType = ObjectiveTimeType.OverTime,
                StatValue = 1000,
            },
        ];
        // Puts the player by hand where a skipped celebration leaves him: the news of his rank is
        // still due. The goal of 1,000 metres adds up over runs and is not meant to be reached
        // here.
        player.RankNews = player.GetCurrentRank();
        kit.Start();
        Press(Fall(kit, out var ui), "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        Assert.NotNull(ui.ActiveMenu!.Object.Find("UGUIPostGameObjectivesView"));
        // The results page gets time to run its course before the player goes to the title, where
        // the dialog must come.
        kit.Tick(300);
        Homecoming.ToTitle();
        kit.Tick(5);
        Assert.Equal("恭喜您!", ui.ActiveDialog!.Object.Find("Title")!.Get<Label>()!.Text);
    }

    /// <summary>He presses a button of the page in the third of a second in which one panel leaves for the next.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_next_panel_or_chest_after_a_run_waits_for_a_player_who_looks_at_another_page(bool hasChest)
    {
        using var kit = RunForChest();
        var goal = GameProfile.GetActiveUserData().objectivesActive[0];
        // A goal out of reach leaves no chest, so the next panel, with the leaderboard, is what
        // has to wait.
        if (!hasChest)
            (goal.StatValue, goal.TimeType) = (1_000_000, ObjectiveTimeType.OverTime);
        var board = ConfigData.Latest<SocialLeaderboardConfigData>();
        (board.IsEnabled, board.DefaultLeaderboardList) = (true, [new() { Name = "A", Score = 900 }]);
        Press(Fall(kit, out var ui), "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        var screen = ui.ActiveMenu!;
        kit.Tick(400);
        // The tap sends one panel away, and five ticks later its successor has not come yet.
        // Opening the credits at this moment is what the test is about.
        Press(screen, "Anywhere");
        kit.Tick(5);
        ui.PushMenu("FE_Credits");
        kit.Tick(60);
        // 60 ticks are more than the change of panels takes, so a chest that did not wait would
        // now lie over the credits.
        Assert.Null(ui.ActiveDialog);
        ui.PopActive();
        kit.Tick(60);
        // Back on the page, the delayed step goes on: the chest opens, or the leaderboard appears
        // with two rows, though just one rival was configured.
        Assert.Equal(hasChest, ui.ActiveDialog is UGUIRewardDialogWidget);
        Assert.Equal(hasChest ? 0 : 2, screen.Object.AllBelow<LeaderboardRow>().Count);
    }

    /// <summary>The panel before it is still on its way out.</summary>
    [Fact]
    public void A_chest_on_a_results_page_that_was_left_does_not_open_after_the_next_run()
    {
        using var kit = RunForChest();
        Press(Fall(kit, out var ui), "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        var screen = ui.ActiveMenu!;
        kit.Tick(400);
        Press(screen, "Anywhere");
        // Play is pressed while the change to the chest is under way, unlike in the test above,
        // where another page covers the results.
        kit.Tick(16);
        Press(screen, "Play");
        kit.Tick(60);
        Assert.True(kit.Game.InProgress);
        // The second run ends on the same results page. A step left over from the first visit
        // would open the chest within the next ticks.
        kit.Game.QuitGame(inSave: true);
        kit.Tick(20);
        Assert.Null(ui.ActiveDialog);
    }

    /// <summary>A hint at the end of the results doesn't burst into what their player has opened meanwhile.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Hints_after_a_run_wait_until_the_player_is_back_at_the_results_page(bool isPage)
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        var player = GameProfile.GetActiveUserData();
        // Fifty runs and a gem belong to the state in which a hint appears at the end of this
        // test.
        player.GameStatsMgr.UpdateStat(player.activePlayerCharacter, 1, GameStatsManager.Stats.Type.TotalRuns, 50);
        player.AwardCurrency(RewardType.Gems, 1, "test");
        Press(Fall(kit, out var ui), "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        var screen = ui.ActiveMenu!;
        // The numbers of the run are the last panel, and the hint is due after it.
        kit.Until(() => screen.Object.Find("UGUIPostGameStatsView") is { ActiveInHierarchy: true });
        if (isPage)
            WorldInfo.UISystemController!.PushMenu("FE_Credits");
        else
            UGUIPotionsDialogWidget.Open();
        kit.Tick(240);
        // The dialog in front is the potions that the player opened himself, or none over the
        // credits. The hint uses UIDialogWidget, so that one must not be shown yet.
        Assert.Equal(!isPage, ui.ActiveDialog is not null);
        Assert.False(ui.Find<UIDialogWidget>().IsShown);
        if (isPage)
            WorldInfo.UISystemController!.PopMenu();
        else
            ui.ActiveDialog!.Hide();
        kit.Tick(60);
        // Once the player is back, the hint that was held back must still come. Dropping it would
        // fail here.
        Assert.True(ui.Find<UIDialogWidget>().IsShown);
    }

    /// <summary>However quickly its player goes on, a chest is opened once.</summary>
    [Fact]
    public void The_chest_of_a_run_is_opened_once_however_quickly_the_player_goes_on()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1));
        // The challenge of a friend is what brings the chest in this test.
        ChallengeManager.AddFriendChallenge(GameProfile.GetActiveUserData(), "Ana", 1, 5);
        kit.Start();
        Press(Fall(kit, out var ui), "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        HashSet<object> chests = [];
        var screen = ui.ActiveMenu!;
        // Hurries on with a press every few ticks until the last panel is up; the bound of 900
        // rounds ends the loop if it does not come.
        for (int i = 0; i < 900 && screen.Object.Find("UGUIPostGameStatsView") is not { ActiveInHierarchy: true }; i++)
        {
            if (ui.ActiveDialog is UGUIRewardDialogWidget chest)
            {
                // A chest that stays open over several rounds is the same object and counts once.
                // A second dialog would make the set larger than one.
                chests.Add(chest);
                Input.Current.Press(Key.Enter);
                kit.Tick(1);
                // Without the release, the next round would not be a new press of the key.
                Input.Current.Release(Key.Enter);
            }
            else
                Press(screen, "Anywhere");
            kit.Tick(3);
        }
        Assert.Single(chests);
        Assert.True(screen.Object.Find("UGUIPostGameStatsView")!.ActiveInHierarchy);
    }

    [Fact]
    public void A_video_that_ends_after_midnight_still_skips_its_daily_challenge()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1));
        var now = DateTime.UtcNow;
        kit.World.Clock.Calendar = () => now;
        // One challenge of each kind gives the manager enough to replace those that are skipped,
        // and each can be skipped by a video at first.
        foreach (var kind in DailyChallengeTests.Kinds)
            NewDailyChallengeManager.Challenges.Add(
                new()
                {
                    ID = (int)kind,
                    ObjType = kind,
                    StatValue = 1_000_000,
                    SkipCost = new() { Cost = CostType.Ad },
                }
            );
        kit.Start();
        var player = GameProfile.GetActiveUserData();
        Press(Fall(kit, out var ui), "Skip");
        kit.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        // While the video plays, the clock moves on by a day and the game runs for 90 ticks, so it
        // renews the challenges before the video returns.
        PlayerServices.Current.Videos = new Videos(plays: () =>
        {
            now = now.AddDays(1);
            kit.Tick(90);
        });
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily);
        kit.Tick(5);
        var first = player.NewChallengeActive;
        Press(ui.ActiveMenu!, "Skip");
        // The list itself was replaced, so the challenge for which the video was started is gone.
        Assert.NotSame(first, player.NewChallengeActive);
        PlayerServices.Current.Videos = new Videos(VideoResult.Failed);
        // Videos now fail and the player has no gems. That the skip still works shows that the
        // video he has already seen is credited to the new day.
        var free = player.NewChallengeActive[0];
        Press(ui.ActiveMenu!, "Skip");
        Assert.DoesNotContain(free, player.NewChallengeActive);
        // The credit is used up, and the next skip has a price of 2 gems.
        Assert.Equal((0, 2), (player.SpecialCurrencyCount, player.NewChallengeActive[0].SkipCost.Value));
        // From then on skipping costs gems, and that is heard.
        player.AwardCurrency(RewardType.Gems, 2, "test");
        // Listening starts before the press, so the sound of the payment can be caught.
        var audio = kit.Listen(AudioManager.Effects.cashRegister);
        Press(ui.ActiveMenu!, "Skip");
        Assert.Equal((0, true), (player.SpecialCurrencyCount, audio.SoundEffects.IsPlaying));
    }

    /// <summary>Each try to share is told with one outcome, whatever follows.</summary>
    [Theory]
    [InlineData("", "Started Cancelled")]
    [InlineData("yes", "Started Succeeded")]
    [InlineData("no yes", "Started Failed Started Succeeded")]
    [InlineData("no", "Started Failed")]
    public void Each_attempt_to_share_a_score_is_reported_with_one_outcome(string answers, string told)
    {
        using World game = new();
        List<object?> actions = [];
        Reports.Current.Event += (name, facts) =>
        {
            if (name == "ShareScore")
                actions.Add(facts["Action"]);
        };
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        UIShareHelper.Begin();
        // An attempt starts as soon as the card is shown. Without an answer, closing it therefore
        // reports Started and Cancelled.
        ui.Show<ScoreCardDialog>(static card => card.Show(new(), static _ => { }));
        foreach (string answer in answers.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // The answer takes the place of the player's album: done reports at once whether the
            // picture was kept.
            game.Photograph = (_, _, done) => done(answer == "yes");
            Press(ui.ActiveDialog!, "Save");
        }
        // After an outcome, success or failure, closing must add nothing. A new try after a
        // failure reports its own Started first.
        Press(ui.ActiveDialog!, "Close");
        Assert.Equal(told, string.Join(' ', actions));
    }

    /// <summary>
    /// A sponsor service that shows nothing and just notes the moment at which it is asked for a
    /// card.
    /// </summary>
    sealed class Cards : KorvexAdServiceHandler
    {
        /// <summary>
        /// Starts as true, so the test also fails when no card is asked for at all.
        /// </summary>
        public bool WouldWait = true;

        public override bool IsPrivacyCompliant => true;
        public override bool NeedsNetwork => false;

        public override bool IsAdAvailable(AdType type) => true;

        /// <summary>
        /// Without an active menu the pause page is not open yet, and the card would come too
        /// early. The finished callback is not called, since the test ends before it matters.
        /// </summary>
        public override void DisplayAd(AdType type, string adSpace, Action<VideoResult, string> finished) =>
            WouldWait = WorldInfo.UISystemController!.ActiveMenu is null;
    }

    [Fact]
    public void A_sponsor_card_after_a_pause_comes_at_once_or_never()
    {
        using var kit = new RunKit().Start();
        SceneObject.Create("interface").Add<ZPUIManager>();
        ConfigData.Latest<AdServiceConfigData>().AdServiceInfo.ActiveService = AdService.AppLovin;
        ConfigData.Latest<AdsPauseGameConfigData>().ShowAdEveryNTimes_PauseGame = 0;
        var cards = SceneObject.Create("cards").Add<Cards>();
        // The service must be in use before the pause, which asks it for a card.
        AdManager.Use(cards);
        // As by a key, in the middle of a tick.
        cards.Delay(0, () => kit.Game.PauseGameIfPossible(inSystemPause: false));
        kit.Tick(5);
        Assert.False(cards.WouldWait);
    }
}
