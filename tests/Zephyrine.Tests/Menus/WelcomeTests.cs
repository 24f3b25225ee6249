/*
 * Checks what may greet a player on the title: the welcome screen, gifts for those who were away,
 * the notice board, silent gifts and offers of a potion for a video. Configure sends a record
 * through PromoFile as text, TakeWelcomeScreens keeps a welcome in the player's save, and Offer
 * decides whether it comes. The tests share the active profile and the calendar, which stands
 * still at `_now` until a test moves it. Dialogs open only as the World ticks, so a test ticks
 * before it looks for one.
 */
namespace Zephyrine.Tests;

/// <summary>What greets a player on the title.</summary>
public sealed class WelcomeTests : IDisposable
{
    readonly World _world = new();
    /// <summary>
    /// Noon on the 6th of May; the day numbers in the cases are to be read against this date.
    /// </summary>
    DateTime _now = new(2031, 5, 6, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Looked up at each use, because a test may start another World with another profile.
    /// </summary>
    static PlayerStats Player => GameProfile.GetActiveUserData();

    public WelcomeTests()
    {
        // The function reads the field at each call, so a test moves time by assigning `_now`.
        _world.Clock.Calendar = () => _now;
        // One run is already counted when a test begins; whoever needs more adds only the rest.
        Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The record takes the way of a real configuration, as text through the parser, and a refused
    /// one fails the test here and not later.
    /// </summary>
    static void Configure(ConfigData record) => Assert.True(new PromoFile().ProcessPromo(record.Serialize()));

    /// <summary>
    /// Both numbers are days of May 2031. The text of the single button tells one version of a
    /// welcome from another.
    /// </summary>
    static WelcomeScreenConfigData Welcome(int from, int to, string text = "A") =>
        new()
        {
            StartDate = new(2031, 5, from),
            ExpirationDate = new(2031, 5, to),
            ButtonInfos = [new() { ScreenName = "FE_Settings", FallbackText = text }],
        };

    [Fact]
    public void The_welcome_screen_comes_once_and_not_for_a_day_when_it_was_ticked_off()
    {
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        Configure(Welcome(1, 20));
        // Somebody in a hurry has run before it could come.
        ui.PushMenu("FE_PostGame");
        _world.Tick();
        Assert.True(UIWelcomeScreen.Offer());
        // The offer of this start has been taken up, so a second one is refused although nothing
        // has been shown yet.
        Assert.False(UIWelcomeScreen.Offer());
        for (int i = 0; i < 3; i++)
            _world.Tick();
        // The accepted welcome waits as long as another menu than the title is open.
        Assert.Null(ui.ActiveDialog);
        ui.PushMenu("FE_Title");
        for (int i = 0; i < 3; i++)
            _world.Tick();
        // The tick alone is not looked at here; the test leaves through the button, which must
        // both store the date and open the settings.
        ui.ActiveDialog!.Object.Below<Toggle>()!.Value = true;
        ui.ActiveDialog.Object.Find("FE_Settings")!.Get<Button>()!.Press();
        for (int i = 0; i < 3; i++)
            _world.Tick();
        Assert.IsType<UGUISettingsScreen>(ui.ActiveMenu);
        // Exact equality holds because ticks do not move the calendar.
        Assert.Equal(Time.LocalNow, Player.WelcomeScreenDontShowAgainDateLocal);
    }

    [Theory]
    [InlineData(1, 20, 0, true)]
    [InlineData(1, 20, 23, false)]
    [InlineData(1, 20, 25, true)]
    [InlineData(7, 20, 0, false)]
    [InlineData(1, 5, 0, false)]
    // Only a newer version of the game has that page.
    [InlineData(1, 20, 0, false, "FE_Later")]
    public void The_welcome_screen_comes_only_between_its_dates(
        int from,
        int to,
        int hoursSinceTicked,
        bool comes,
        string way = "FE_Settings"
    )
    {
        var welcome = Welcome(from, to);
        welcome.ButtonInfos[0].ScreenName = way;
        Configure(welcome);
        // Taken before the date below is set, because taking a new welcome clears that date and
        // would undo the case.
        ZPAlertManager.Current.TakeWelcomeScreens(Player);
        // 0 stands for a player who has not ticked it off. A tick 23 hours ago still holds the
        // welcome back, one 25 hours ago no longer does.
        if (hoursSinceTicked > 0)
            Player.WelcomeScreenDontShowAgainDateLocal = Time.LocalNow.AddHours(-hoursSinceTicked);
        Assert.Equal(comes, UIWelcomeScreen.Offer());
    }

    /// <summary>Each start shows it again, but not until its last day in months.</summary>
    [Fact]
    public void The_welcome_screen_comes_no_more_some_days_after_the_first_time()
    {
        // The starts share this folder, so each World finds the save of the one before.
        string folder = Directory.CreateTempSubdirectory().FullName;
        List<bool> came = [];
        // Days since the first start. The welcome runs until the 30th, so it is not its end that
        // stops it on day 3, the 9th of May, but the time since it was first shown.
        foreach (int day in (int[])[0, 0, 2, 3, 9])
        {
            using World start = new() { DataFolder = folder };
            start.Clock.Calendar = () => _now.AddDays(day);
            Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
            Configure(Welcome(1, 30));
            came.Add(UIWelcomeScreen.Offer());
            // The save has to be finished before the World is disposed, or the next start would
            // not know when the welcome first came.
            GameProfile.SharedInstance.Serialize();
            GameProfile.SharedInstance.Keeper!.Finish();
        }
        Directory.Delete(folder, recursive: true);
        Assert.Equal([true, true, true, false, false], came);
    }

    /// <summary>Whoever owns the region, or has done the challenges, is not invited to them.</summary>
    [Theory]
    [InlineData("FE_RegionSelect", false)]
    [InlineData("FE_RegionSelect", true)]
    [InlineData("FE_Challenges", false)]
    [InlineData("FE_Challenges", true)]
    public void The_welcome_screen_invites_no_player_to_what_he_has_or_has_done(string way, bool isDone)
    {
        // Region and challenge are both set up in each case, but only the one that `way` leads to
        // is asked about.
        ZPWorldInfo.RegionMgr.AddRegion(new() { RegionID = 7, Purchased = isDone });
        // The goal is 1, so one earned point completes the challenge and 0 leaves it open.
        Player.NewChallengeActive = [new() { StatValue = 1, EarnedStatValue = isDone ? 1 : 0 }];
        Dict data = way == "FE_Challenges" ? new() { ["ChallengesTabType"] = "Daily" } : new() { ["RegionId"] = 7 };
        Assert.Equal(isDone, MenuWays.IsDone(Player, way, data));
    }

    /// <summary>One greeting is enough for a start, and the notice board does not take its place.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_follows_the_greeting_of_a_player_who_was_away(bool wasAway)
    {
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        // Another menu stands first, so that the title is entered only after the greetings have
        // been prepared.
        ui.PushMenu("FE_Credits");
        _world.Tick();
        // The board is switched on and has news, so it would have a reason to open if the greeting
        // did not hold it back.
        ConfigData.Latest<PromoConfigData>().NoticeBoardSystemEnabled = true;
        ZPAlertManager.Current.AddAlert(new(5, default, "news", "n", "yes"));
        Configure(Welcome(1, 20));
        Player.ShowWBRewardsOnLaunch = wasAway;
        // The gift is there in both cases; the flag above alone decides whether the player is
        // greeted with it.
        Player.WBRewardsAvailable = [new() { rewardType = WinBackRewardType.Potion, isFlatReward = true }];
        Homecoming.ToTitle();
        ui.PushMenu("FE_Title");
        List<Type> came = [];
        for (int i = 0; i < 120; i++)
        {
            _world.Tick();
            if (ui.ActiveDialog is not { } dialog)
                continue;
            came.Add(dialog.GetType());
            // Closing each dialog at once lets a waiting one come up, and keeps the same one from
            // being noted at each tick.
            dialog.OnBackButtonPressed();
        }
        Assert.Equal(wasAway ? [typeof(UGUIWinBackDialogWidget)] : [typeof(UIWelcomeScreen)], came);
    }

    /// <summary>Scrolls may have been switched off since the player got more of them.</summary>
    [Fact]
    public void A_player_who_was_away_is_greeted_only_with_gifts_that_he_can_use()
    {
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ui.PushMenu("FE_Title");
        Player.ShowWBRewardsOnLaunch = true;
        // The list of gifts is not empty, but its only gift multiplies scrolls, which this test
        // does not switch on.
        Player.WBRewardsAvailable = [new() { rewardType = WinBackRewardType.ScrollMultiplier, rewardActivatedTime = Time.LocalNow }];
        UGUIWinBackDialogWidget.Greet();
        for (int i = 0; i < 5; i++)
            _world.Tick();
        Assert.Null(ui.ActiveDialog);
    }

    /// <summary>A video for a potion waits there all day long.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_notice_board_opens_by_itself_only_for_news(bool hasNews)
    {
        ConfigData.Latest<PromoConfigData>().NoticeBoardSystemEnabled = true;
        // The two introductions would count as news as well and spoil the numbers below.
        GameProfile.SharedInstance.ProfileData.RemovePotionsFTUEFromNB = GameProfile.SharedInstance.ProfileData.RemoveDCMFTUEFromNB = true;
        // A quiet alert is counted in News but is no reason to open the board: alone it gives 1
        // and false.
        ZPAlertManager.Current.AddAlert(new(-9, default, "video", "v", "yes") { IsQuiet = true });
        if (hasNews)
            ZPAlertManager.Current.AddAlert(new(5, default, "news", "n", "yes"));
        Assert.Equal(hasNews ? 2 : 1, UINoticeBoardWidget.News);
        Assert.Equal(hasNews, UINoticeBoardWidget.IsWorthOpening);
    }

    [Theory]
    [InlineData(UserCohort.NewPlayer, 1, false)]
    [InlineData(UserCohort.NewPlayer, 3, true)]
    [InlineData(UserCohort.Beginner, 1, true)]
    public void The_notice_board_appears_only_after_a_new_players_first_runs(UserCohort cohort, int runs, bool isThere)
    {
        ConfigData.Latest<PromoConfigData>().NoticeBoardSystemEnabled = true;
        // The numbers are runs. A new player with one run has not reached the last step at 3,
        // while a beginner does not have to wait for it.
        Onboarding.Begin(Onboarding.Opens(FTUEModule.Perks, 1), Onboarding.Opens(FTUEModule.DCM, 3));
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = cohort;
        // The constructor has counted one run, so 3 runs need 2 more here.
        Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, runs - 1);
        // Called after cohort and runs are set, as the outcome depends on both.
        FTUEManager.SetPostGameFTUETrigger();
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ui.PushMenu("FE_Title");
        _world.Tick();
        // The board's object is found in either case; only its active state differs.
        Assert.Equal(isThere, ui.ActiveMenu!.Object.Find("NoticeBoard")!.Active);
    }

    /// <summary>The steps of a newcomer may still name what the configuration has switched off.</summary>
    [Theory]
    [InlineData(true, FTUEModule.Perks)]
    [InlineData(false, FTUEModule.Undefined)]
    public void A_new_player_is_told_only_of_features_that_are_switched_on(bool hasPotions, FTUEModule announced)
    {
        ConfigData.Latest<PotionsConfigData>().IsEnabled = hasPotions;
        Onboarding.Begin(Onboarding.Opens(FTUEModule.Perks, 2));
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.NewPlayer;
        // After one run the step at 2 is still ahead. A feature that is switched on has a text of
        // its own for that, one that is off gets the general one.
        Assert.Equal(hasPotions, FTUEManager.GetLockedTextForFtueModule(FTUEModule.Perks) != "Module Locked!");
        // This is the second run, which reaches the step, so only the switch can keep the trigger
        // Undefined.
        Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        FTUEManager.SetPostGameFTUETrigger();
        Assert.Equal(announced, FTUEManager.ActiveFTUEModuleTrigger);
    }

    /// <summary>
    /// A welcome that is over, or that another one follows early, makes room, and a corrected one is no reason to ask again.
    /// </summary>
    [Theory]
    [InlineData(7, 10)]
    [InlineData(10, 8)]
    public void The_next_welcome_screen_waits_until_the_present_one_is_over(int end, int next)
    {
        Take(Welcome(1, end));
        Player.WelcomeScreenDontShowAgainDateLocal = Time.LocalNow;
        Take(Welcome(1, end, "B"));
        // The words are replaced, but the date of the tick stays, because this is still the
        // welcome that began on the 1st.
        Assert.Equal(("B", Time.LocalNow), (Kept, Player.WelcomeScreenDontShowAgainDateLocal));
        Take(Welcome(next, 20, "C"));
        // On the 6th the present welcome still runs and the next has not begun, so the save keeps
        // the old one.
        Assert.Equal("B", Kept);
        // Now it is the 8th. With (7, 10) the present welcome is over, and the next is kept
        // although it begins only on the 10th. With (10, 8) the next one has begun and takes over
        // two days before the present one ends.
        _now = _now.AddDays(2);
        Take(Welcome(next, 20, "C"));
        // A really new welcome clears the tick, so the player is asked again.
        Assert.Equal(("C", default), (Kept, Player.WelcomeScreenDontShowAgainDateLocal));

        static void Take(WelcomeScreenConfigData screen)
        {
            Configure(screen);
            ZPAlertManager.Current.TakeWelcomeScreens(Player);
        }
    }

    /// <summary>The save still knows the welcome.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("ended")]
    public void A_welcome_screen_that_the_configuration_takes_back_does_not_come(string how)
    {
        SceneObject.Create("interface").Add<ZPUIManager>();
        Configure(Welcome(1, 20));
        ZPAlertManager.Current.TakeWelcomeScreens(Player);
        // One case sends a configuration without a welcome, the other the same welcome with its
        // end moved to the 5th, which is past.
        Configure(how == "" ? new AdsConfigData() : Welcome(1, 5));
        Assert.False(UIWelcomeScreen.Offer());
    }

    static string Kept
    {
        get
        {
            // Read back from the save and not from the configuration, so it shows what the player
            // would still have at the next start.
            WelcomeScreenConfigData kept = new();
            kept.FromDict(Player.WelcomeScreenConfig);
            return kept.ButtonInfos[0].FallbackText;
        }
    }

    [Fact]
    public void A_silent_gift_is_given_once_for_each_number_and_only_between_its_dates()
    {
        CrossPromoConfigData gift = new()
        {
            featureIndex = 1,
            IsEnabled = true,
            crossPromoGiveAwayList = [new() { Type = RewardType.Coins, Value = 70 }],
            StartDate = new(2031, 5, 7),
            EndDate = new(2031, 5, 9),
        };
        bool flies = false;
        // Notes whether a change was announced as an award, which a silent gift must not do.
        GameProfile.SharedInstance.CurrencyChanged += change => flies |= change.Reason == UICurrencyChangeReason.Awarded;
        // The 6th is a day too early. Two days later the gift is given, and the second call adds
        // nothing as its number is known.
        Assert.Equal(0, Grant());
        _now = _now.AddDays(2);
        Assert.Equal(70, Grant());
        Assert.Equal(70, Grant());
        // The same record with a new number counts as a new gift: 70 + 70 = 140.
        gift.featureIndex = 2;
        Assert.Equal(140, Grant());
        // A gift without an end date never ends.
        (gift.featureIndex, gift.EndDate) = (3, default);
        _now = _now.AddDays(200);
        Assert.Equal(210, Grant());
        Assert.False(flies);

        // Returns the whole purse and not what was added, so the expected values build up from 0.
        int Grant()
        {
            Configure(gift);
            SilentGiveAway.Grant(Player);
            return Player.CoinCount;
        }
    }

    [Fact]
    public void The_next_free_potion_takes_no_longer_when_the_clock_was_set_back()
    {
        ConfigData.Latest<PotionsWatchAdsRewardConfigData>().CooldownTimeInMins = 60;
        // A last video eight hours ahead is what a clock set back leaves behind. Simply adding the
        // hour would make the player wait nine.
        Player.PotionsWatchAdLastWatchTime = Time.LocalNow.AddHours(8);
        Assert.InRange(PotionGift.Left.TotalMinutes, 59, 60);
    }

    /// <summary>A player who declines is asked again at the next full turn, however late he came.</summary>
    [Theory]
    [InlineData(60, null, 60)]
    [InlineData(60, 130, 50)]
    [InlineData(0.5f, 10, 1)]
    [InlineData(-1, 10, 1)]
    public void A_declined_offer_of_a_potion_comes_again_after_its_interval(float cooldown, int? minutesLate, int minutes)
    {
        ConfigData.Latest<PotionsWatchAdsRewardConfigData>().CooldownTimeInMins = cooldown;
        if (minutesLate is { } late)
            Player.NextPotionAdPopupTime = Time.LocalNow.AddMinutes(-late);
        // With an hour's interval and 130 minutes of delay, two full turns have passed and the
        // third is due at 180, so 50 minutes are left. Intervals below a minute, even negative
        // ones, count as one minute.
        PotionGift.Decline();
        Assert.Equal(minutes, (Player.NextPotionAdPopupTime - Time.LocalNow).TotalMinutes);
        // Declining moves only the next question; the potion itself can still be had at once.
        Assert.True(PotionGift.Left < TimeSpan.Zero);
    }

    [Theory]
    [InlineData(EPotiontype.Mirage, 10, 1, true)]
    [InlineData(EPotiontype.Mirage, 0, 1, false)]
    [InlineData(EPotiontype.Mirage, 10, 0, false)]
    [InlineData((EPotiontype)99, 10, 1, false)]
    public void A_video_for_a_potion_is_offered_only_if_there_is_a_potion_to_win(EPotiontype kind, int tenths, int most, bool isOffered)
    {
        // Without a source of videos the cases could not differ by the potion alone.
        PlayerServices.Current.Videos = new Videos();
        var config = ConfigData.Latest<PotionsWatchAdsRewardConfigData>();
        (config.IsEnabled, config.RewardsAmountData) = (
            true,
            [
                new()
                {
                    // Each refused case spoils one thing only: the chance, the greatest amount or
                    // the kind, 99 being none of the game's potions.
                    potionToGive = kind,
                    dropProbability = tenths,
                    maxDropAmount = most,
                },
            ]
        );
        Assert.Equal(isOffered, PotionGift.IsOffered);
    }
}
