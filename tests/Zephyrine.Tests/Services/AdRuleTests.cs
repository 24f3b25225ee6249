/*
 * Checks when advertisements may come and what a watched video pays: banners, configured places,
 * consent, weekly videos, locked regions and coin boosts, and also the hints after a run. A test
 * fills configuration objects or processes promo lines, calls the static managers and reads their
 * answers. Each case has a fresh World whose calendar returns _now, so assigning that field moves
 * time. Both nested network handlers report a video as available at all times, which leaves a
 * refusal to the rules under test. Open pages get some ticks of the world before they are read.
 */
namespace Zephyrine.Tests;

public sealed class AdRuleTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the world exists before the active player is
    /// asked for. Keep the two in this order.
    /// </summary>
    readonly World _world = new() { Random = new(1) };
    readonly PlayerStats _player = GameProfile.GetActiveUserData();

    // A Sunday.
    DateTime _now = new DateTime(2026, 3, 1, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();

    /// <summary>
    /// The lambda reads the field at each call, so a later assignment to _now reaches the game at
    /// once, where a copied value would stand still.
    /// </summary>
    public AdRuleTests() => _world.Clock.Calendar = () => _now;

    public void Dispose() => _world.Dispose();

    /// <summary>Only the first condition that is set counts.</summary>
    [Theory]
    [InlineData("""{"E":true}""", 0, 0, 0, false)]
    [InlineData("""{"E":false,"RIK":1}""", 4, 0, 0, false)]
    [InlineData("""{"E":true,"NORFIK":5,"RIK":2}""", 4, 0, 0, false)]
    [InlineData("""{"E":true,"NORFIK":5,"RIK":2}""", 5, 0, 0, true)]
    [InlineData("""{"E":true,"RIK":3,"NORVVK":1}""", 4, 9, 0, false)]
    [InlineData("""{"E":true,"RIK":3}""", 0, 0, 0, true)]
    [InlineData("""{"E":true,"NORVVK":2}""", 9, 1, 0, false)]
    [InlineData("""{"E":true,"NORVVK":2}""", 9, 2, 0, true)]
    [InlineData("""{"E":true,"NORFRVVK":2}""", 9, 0, 5, false)]
    [InlineData("""{"E":true,"NORFRVVK":2}""", 9, 1, 2, true)]
    public void Banner_advertisements_appear_only_where_the_configuration_says_so(
        string line,
        int runs,
        int videos,
        int runsSince,
        bool shows
    )
    {
        // The rows fix the order of the conditions. With NORFIK 5 and RIK 2, four runs show
        // nothing although 4 is a multiple of 2, so NORFIK decides. With RIK 3 and NORVVK 1, nine
        // videos do not help after four runs, so RIK decides. A line with E alone shows no banner.
        ConfigData.Latest<BannerAdConfigData>().Deserialize(line);
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, runs);
        // Videos are tracked before runs because the rows with NORFRVVK are about runs that follow
        // a video: five runs without a video show nothing, one video and then two runs do.
        for (int i = 0; i < videos; i++)
            AdManager_ConfigData.TrackRewardedVideoWatchedForBannerAds();
        for (int i = 0; i < runsSince; i++)
            AdManager_ConfigData.TrackRun();
        Assert.Equal(shows, AdManager_ConfigData.CanShowBannerAds());
        // Buying the removal overrides the configuration. This tells something new in the four
        // rows that showed a banner; in the others the answer was already no.
        _player.PurchasedAdRemoval();
        Assert.False(AdManager_ConfigData.CanShowBannerAds());
    }

    /// <summary>Every third occasion counts, no two cards come within a minute, and a video here does not keep back one elsewhere.</summary>
    [Fact]
    public void Advertisements_keep_the_configured_distance_in_occasions_and_time()
    {
        Assert.True(
            ConfigData
                .Latest<AdPlacementsConfigData>()
                .Deserialize(
                    """
                    {"GC":{"far":{"T":"TimeSinceLastAd","STR":60}},"P":{"run":{"C":{"third":{"T":"Counter","RV":2}}},"shop":{"T":"Video","C":{"pause":{"T":"TimeSince","STR":60}}},"off":{"E":false}}}
                    """
                )
        );
        // A counter with RV 2 lets the first occasion through and then holds back two, so the
        // fourth is the next to pass. The calendar stands still and nothing is dismissed here, so
        // taking a card does not by itself start the minute of "far".
        Assert.Equal([true, false, false, true, false], Enumerable.Range(0, 5).Select(_ => AdPlacementManager.TryTake("run")));
        Assert.False(AdPlacementManager.TryTake("off") || AdPlacementManager.IsReady("off"));
        AdPlacementManager.OnDismissed("elsewhere");
        // Neither "elsewhere" nor "pause" is a configured place; "pause" is just the name of a
        // condition inside "shop". The dismissal starts the common minute, which stops TryTake,
        // while the video place "shop" stays ready because its own pause has not begun.
        Assert.Equal((true, false), (AdPlacementManager.IsReady("shop"), AdPlacementManager.TryTake("pause")));
        AdPlacementManager.OnDismissed("shop");
        // Now "shop" waits for its own 60 seconds. "save me", which is not configured, is ready
        // within the same minute, so IsReady does not heed the common distance that made TryTake
        // refuse above.
        Assert.Equal((false, true), (AdPlacementManager.IsReady("shop"), AdPlacementManager.IsReady("save me")));
        // The machine may sleep during that minute.
        _now = _now.AddSeconds(61);
        // 61 seconds are past both waits of 60, the one of "shop" and the common one.
        Assert.True(AdPlacementManager.IsReady("shop") && AdPlacementManager.TryTake("pause"));
    }

    /// <summary>Conditions come as texts within the text, a setting of this installation changes them, and what has passed by counts after a new start.</summary>
    [Fact]
    public void Conditions_of_configured_advertisement_places_decide_when_a_card_may_come()
    {
        const string document = """
            {"GC":{"far":"{\"N\":\"far\",\"T\":\"TimeSinceLastAd\",\"STR\":60}","odd":"{\"N\":\"odd\"}"},
             "P":{"run":{"N":"run","T":"Card","AS":"run","E":true,"C":{"third":"{\"T\":2,\"RV\":9}"}},"shop":{"T":"Video","C":{"other":"{\"T\":\"Counter\",\"RV\":1}"}}}}
            """;
        _world.Settings.Set("AP_PC_run_third", """{"RV":2}""");
        var config = ConfigData.Latest<AdPlacementsConfigData>();
        Assert.True(config.Deserialize(document));
        // "odd" names no type and is dropped, while the document as a whole is still accepted.
        Assert.Equal(["far"], config.GlobalConditions.Keys);
        AdPlacementsConfigData copy = new();
        Assert.True(copy.FromDict(config.ToDict()));
        // 60 comes out of the text within the text, and 2 comes from the setting, which beats the
        // 9 of the document. Both survive the way through ToDict and FromDict.
        Assert.Equal((60, 2), (copy.GlobalConditions["far"].SecondsTillReady, copy.Placements["run"].Conditions["third"].ResetValue));
        Assert.Equal([true, false, true], Enumerable.Range(0, 3).Select(_ => AdPlacementManager.TryTake("shop")));
        Assert.True(AdPlacementManager.TryTake("run"));

        using World later = new();
        later.Settings.Set("AdPlacementState", _world.Settings.Text("AdPlacementState"));
        // The new world lacks the setting that changed RV, so the document itself must now say 2.
        // Its only digit 9 is that value, which keeps the replacement harmless to the rest.
        Assert.True(ConfigData.Latest<AdPlacementsConfigData>().Deserialize(document.Replace("9", "2")));
        // "run" was taken once in the first world, so two occasions are still held back here.
        // Without the copied state the first answer would be true.
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ => AdPlacementManager.TryTake("run")));
    }

    /// <summary>A network that ignores the player's consent serves nobody who refused, and no child.</summary>
    [Theory]
    [InlineData("zh_CN", null, true, true)]
    [InlineData("de_DE", null, true, false)]
    [InlineData("zh_CN", true, false, false)]
    [InlineData("zh_CN", false, true, false)]
    public void An_advertising_network_that_ignores_consent_serves_no_child_and_nobody_who_refused(
        string locale,
        bool? isOfAge,
        bool agrees,
        bool serves
    )
    {
        SwitchStateContralData.Instance.GoodsControl();
        _world.Tick();
        ConfigData.Latest<AdServiceConfigData>().AdServiceInfo.ActiveService = AdService.Sigmob;
        var privacy = KorvexPrivacyManager.GetInstance();
        privacy.Locale = KorvexLocaleInfo.FromSystem(locale);
        // A null answer leaves the consent flow untouched, so the first two rows test what the
        // locale alone decides.
        if (isOfAge is { } answer)
            privacy.SetMainConsentFlowStates(
                answer,
                [(KorvexConsentGroup.Ads, agrees ? KorvexConsentState.GivesConsent : KorvexConsentState.NoConsent)]
            );
        AdManager.Use(SceneObject.Create("network").Add<Careless>());
        Assert.Equal(serves, AdManager.IsAdAvailable(AdType.Video));
        // The counterpart within the same row: place, age and answer stay as they are and just the
        // handler changes. That it serves shows that the refusals above come from the handler's
        // missing compliance and not from the setup.
        AdManager.Use(SceneObject.Create("network").Add<Network>());
        Assert.True(AdManager.IsAdAvailable(AdType.Video));
    }

    /// <summary>
    /// Leaves IsPrivacyCompliant as the base class has it; in this the handler differs from
    /// Network, and the consent test depends on that difference.
    /// </summary>
    sealed class Careless : KorvexAdServiceHandler
    {
        public override bool NeedsNetwork => false;

        public override bool IsAdAvailable(AdType type) => true;
    }

    /// <summary>Missed days are made up for, the prize comes on the last day, and whoever forgets it gets it later.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Watching_a_video_each_day_of_the_week_pays_the_weekly_prize_once(bool comesOnTheLastDay)
    {
        var prizes = ConfigData.Latest<SocialWatchAdsConfigData>();
        // The first is a pet of a later version.
        prizes.RewardList = [new() { Type = RewardType.Pet, Value = 999 }, new() { Type = RewardType.Gems, Value = 15 }];
        // An end alone would ask for a video on each day since the first year.
        prizes.EndDate = comesOnTheLastDay ? default : _now.AddYears(1);
        List<int> open = [];
        for (int day = 1; day <= 7; day++, _now = _now.AddDays(1))
        {
            // CanShow is more than a question: after the week has ended, this call pays a prize
            // that was not claimed. So it comes first on each day.
            Assert.True(SocialWatchAdsManager.CanShow());
            open.Add(SocialWatchAdsManager.Open);
            if (day is 2 or 3)
                continue;
            while (SocialWatchAdsManager.Open > 0)
                SocialWatchAdsManager.CountVideo();
            // Claiming is tried on the earlier days too, where it must pay nothing. In the second
            // case it is left out on the seventh day, to leave the prize unclaimed.
            if (day < 7 || comesOnTheLastDay)
                SocialWatchAdsManager.ClaimReward();
            Assert.Equal(day == 7 && comesOnTheLastDay ? 15 : 0, _player.SpecialCurrencyCount);
        }
        // Skipped videos add up. Days 2 and 3 are passed over, so day 3 asks for 2 and day 4 for
        // 3; once those are watched, each day asks for one again.
        Assert.Equal([1, 1, 2, 3, 1, 1, 1], open);
        // It is now the eighth day. The first call may pay the forgotten prize and the second must
        // not pay again, so the balance is 15 in both cases. The new week asks for one video.
        for (int i = 0; i < 2; i++)
            Assert.True(SocialWatchAdsManager.CanShow());
        Assert.Equal((15, 1), (_player.SpecialCurrencyCount, SocialWatchAdsManager.Open));
    }

    /// <summary>
    /// The server's midnight is morning here: the seventh video comes a day before the prize, which no text may promise until then. A
    /// player who misses that morning gets the prize later, also for the first stretch, whose number 0 usually stands for none.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void The_page_of_daily_videos_offers_its_prize_only_on_the_day_on_which_it_can_be_taken(int number)
    {
        // Date cuts off the hours and keeps the UTC kind, so the stretch of seven days begins at
        // midnight UTC.
        _now = _now.Date;
        var prizes = ConfigData.Latest<SocialWatchAdsConfigData>();
        (prizes.RewardList, prizes.FeatureIndex) = ([new() { Type = RewardType.Gems, Value = 15 }], number);
        (prizes.StartDate, prizes.EndDate) = (Time.LocalNow, Time.LocalNow.AddDays(7));
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        // The page is opened once and stays open while the calendar leaps, so it has to notice by
        // itself that the prize has become available.
        ui.PushMenu("UGUIWatchAdsScreen");
        _now = _now.AddDays(6).AddHours(1);
        Assert.True(SocialWatchAdsManager.CanShow());
        while (SocialWatchAdsManager.Open > 0)
            SocialWatchAdsManager.CountVideo();
        Assert.False(Look());
        // 6 days and 1 hour have passed and 16 hours follow, which makes 6 days and 17 hours.
        // Seven hours of the seven days remain, and the label says so.
        _now = _now.AddHours(16);
        Assert.True(Look());
        Assert.Equal((0, "超时 7时0分"), (SocialWatchAdsManager.Open, ui.ActiveMenu!.Object.Find("Time")!.Get<Label>()!.Text));
        // Exactly seven days after the start the stretch is over. The button was never pressed,
        // and yet CanShow, though it answers no, has paid the prize.
        _now = _now.AddHours(7);
        Assert.False(SocialWatchAdsManager.CanShow());
        Assert.Equal(15, _player.SpecialCurrencyCount);

        // The ticks give the open page time to refresh before its button is read. With no video
        // left to watch, an answering button means that the prize can be taken.
        bool Look()
        {
            for (int i = 0; i < 70; i++)
                _world.Tick();
            return ui.ActiveMenu!.Object.Find("Watch")!.Get<Button>()!.IsInteractable;
        }
    }

    /// <summary>Another network than that of the shipped game.</summary>
    sealed class Network : KorvexAdServiceHandler
    {
        public override bool IsPrivacyCompliant => true;
        public override bool NeedsNetwork => false;

        public override bool IsAdAvailable(AdType type) => true;
    }

    /// <summary>
    /// Both properties ask anew at each use, so a tuple of them shows region 1 as it is at that
    /// moment.
    /// </summary>
    static bool CanRun => ZPWorldInfo.RegionMgr.IsAvailableToPlay(1);
    static bool CanWatch => RewardedAdManager.CanWatchForMap(1);

    /// <summary>
    /// Sets up two locked regions and an advertising network that has a video ready. With two
    /// dollar signs just {{type}} is filled in and single braces stay JSON. The space in "} }" must
    /// stay, because two closing braces together would not compile here.
    /// </summary>
    void OpenRegion(RewardedAdConfigData.GameplayType type)
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;RegInfo;{"BI":{"ID":1,"BN":"Frost"} }
                1;RegDisplayInfo;{"ID":1,"DN":"Frost","PCT":"Coin","PRC":9000}
                1;RegInfo;{"BI":{"ID":2,"BN":"Hills"} }
                1;RegDisplayInfo;{"ID":2,"DN":"Hills","PCT":"Coin","PRC":9000}
                1;AdService;{"AS":"Sigmob"}
                1;RA;{"GRK":"{{type}}","RAK":2,"MRMMOIK":2,"MRPK":1,"MRMOIMTK":10}
                """
            )
        );
        FeatureManager.FeatureStatesFullyLoaded = true;
        FeatureManager.SetFeatureEnabledState("RewardedAd", true);
        SwitchStateContralData.Instance.GoodsControl();
        AdManager.Use(SceneObject.Create("network").Add<Network>());
        _world.Tick();
    }

    /// <summary>Two runs for a video, two videos a day, and no more questions once the region is bought.</summary>
    [Fact]
    public void A_video_opens_a_locked_region_for_some_runs()
    {
        OpenRegion(RewardedAdConfigData.GameplayType.Runs);
        var region = ZPWorldInfo.RegionMgr.GetRegionDisplayInfoByID(1)!;
        // Kept so that it can be put back: each obstacle is tried alone and removed before the
        // next, otherwise an earlier one could explain the refusal.
        int memory = region.MemoryRequirement;
        region.MemoryRequirement = int.MaxValue;
        Assert.False(CanWatch);
        (region.MemoryRequirement, region.IsComingSoon) = (memory, true);
        Assert.False(CanWatch);
        (region.IsComingSoon, region.FreeEndDate) = (false, Time.LocalNow.AddDays(1));
        Assert.Equal((true, false), (CanRun, CanWatch));
        (region.FreeEndDate, region.PurchaseCostType) = (default, CostType.Free);
        Assert.False(CanWatch);
        region.PurchaseCostType = CostType.Coin;
        // Runs with more coins, which the configuration offered before, open nothing.
        var config = ConfigData.Latest<RewardedAdConfigData>();
        // The product is positive just when both numbers are, so a zero in either closes the
        // offer. The pair (2, 2) has to come last, because the loops below count on two runs and
        // two videos.
        foreach (var (runs, videos) in ((int, int)[])[(0, 2), (2, 0), (2, 2)])
        {
            (config.RewardedAmtValue, config.MapRewardedMaxMapOptIns) = (runs, videos);
            Assert.Equal(runs * videos > 0, CanWatch);
        }
        // Begin under the Boost reward must not open the region; the first check in the loop below
        // would find it open.
        config.AdRewardType = RewardedAdConfigData.RewardType.Boost;
        RewardedAdManager.Begin();
        config.AdRewardType = RewardedAdConfigData.RewardType.Map;
        // 25 hours lead past midnight whatever the hour, so the second day starts with its two
        // videos unused.
        for (int day = 0; day < 2; day++, _now = _now.AddHours(25))
        for (int video = 0; video < 2; video++)
        {
            Assert.Equal((false, true), (CanRun, CanWatch));
            RewardedAdManager.Begin();
            for (int run = 0; run < 2; run++)
            {
                Assert.Equal((true, false), (CanRun, CanWatch));
                // The call with 0 uses nothing up. If it did, both runs would be gone after the
                // first pass and the check at the start of the second would fail.
                RewardedAdManager.CountRun(0);
                RewardedAdManager.CountRun(1);
            }
            if (video == 1)
                Assert.Equal((false, false), (CanRun, CanWatch));
        }
        // The loop has already moved on to a third day, on which a video would be offered again,
        // so it is the purchase that ends the offer.
        ZPWorldInfo.RegionMgr.MarkRegionAsPurchased(1);
        Assert.Equal((true, false), (CanRun, CanWatch));
    }

    [Fact]
    public void A_video_opens_a_locked_region_for_some_minutes()
    {
        OpenRegion(RewardedAdConfigData.GameplayType.Time);
        RewardedAdManager.Begin();
        Assert.True(CanRun);
        // After three minutes the opened time is over, but the next video is not offered yet. The
        // page below is opened in this gap.
        _now = _now.AddMinutes(3);
        Assert.Equal((false, false), (CanRun, CanWatch));

        // Some players wait on the map for the next video.
        RegionCustomer.Connect(GameProfile.SharedInstance);
        _player.LastPlayedRegion = 1;
        PromoReaders.Finish();
        // Another region is free for some days.
        var other = ZPWorldInfo.RegionMgr.GetRegionDisplayInfoByID(2)!;
        (other.FreeStartDate, other.FreeTimerDate, other.FreeEndDate) = (Time.LocalNow, Time.LocalNow, Time.LocalNow.AddDays(1));
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        ui.PushMenu("FE_RegionSelect");
        _world.Tick();
        var watch = ui.ActiveMenu!.Object.Find("Watch")!;
        Assert.False(watch.Active);
        // Region 1 is pressed last, so the timer has to go from the free region back to the
        // waiting time for a video.
        foreach (int region in (int[])[2, 1])
            ui.ActiveMenu.Object.Find($"Region {region}")!.Get<Button>()!.Press();
        Wait();
        Assert.Contains("视频", watch.Parent!.Find("Timer")!.Below<Label>()!.Text);
        // Eleven minutes after Begin the next video is offered. The region itself stays closed
        // until it is watched.
        _now = _now.AddMinutes(8);
        Wait();
        Assert.Equal((false, true, true), (CanRun, CanWatch, watch.Active));

        void Wait()
        {
            for (int i = 0; i < 70; i++)
                _world.Tick();
        }
    }

    [Fact]
    public void A_coin_boost_from_a_video_multiplies_coins_and_never_takes_any()
    {
        var config = ConfigData.Latest<RewardedAdConfigData>();
        FeatureManager.FeatureStatesFullyLoaded = true;
        FeatureManager.SetFeatureEnabledState("RewardedAd", true);
        (config.AdRewardType, config.GameplayRewardType, config.RewardedMultiplier) = (
            RewardedAdConfigData.RewardType.Boost,
            RewardedAdConfigData.GameplayType.Runs,
            3
        );
        Assert.Equal(2, RewardedAdManager.Boost(2));
        RewardedAdManager.Begin();
        // The results fit an addition of the multiplier less one: 1 + 2 = 3 and 2 + 2 = 4.
        Assert.Equal((3, 4), (RewardedAdManager.Boost(1), RewardedAdManager.Boost(2)));
        config.RewardedMultiplier = 0;
        // By that addition a multiplier of 0 would turn 2 into 1; the value must not fall below
        // what came in.
        Assert.Equal(2, RewardedAdManager.Boost(2));
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        ui.PushMenu("FE_RewardedAd");
        _world.Tick();
        Assert.Equal("Congratulations!", Headline());
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        // The multiplier goes back to 3 first, so that the plain 1 below shows that the boost
        // ended with the run and not that the multiplier was 0.
        config.RewardedMultiplier = 3;
        Assert.Equal(1, RewardedAdManager.Boost(1));
        for (int i = 0; i < 70; i++)
            _world.Tick();
        Assert.Equal("Rewarded Boost!", Headline());
        Assert.True(RewardedAdManager.IsBoostOn);
        // An offer of no runs, or one that multiplies by 1, would give the player nothing, so it
        // counts as off.
        foreach (var (runs, multiplier) in ((int, int)[])[(0, 3), (1, 1)])
        {
            (config.RewardedAmtValue, config.RewardedMultiplier) = (runs, multiplier);
            Assert.False(RewardedAdManager.IsBoostOn);
        }

        string Headline() => ui.ActiveMenu!.Object.Find("Headline")!.Get<Label>()!.Text;
    }

    /// <summary>
    /// With the feature that leaves players in peace nothing comes; without it one hint at a time, and none twice. What stands behind a button
    /// that does not answer yet waits.
    /// </summary>
    [Fact]
    public void Hints_after_a_run_come_one_by_one_and_none_comes_twice()
    {
        FeatureManager.FeatureStatesFullyLoaded = true;
        Onboarding.Begin(Onboarding.Opens(FTUEModule.Perks, 99, FeatureKnobs.Maps));
        FTUEManager.VerifyUserCohort();
        RunScreens screens = new();
        WorldInfo.UISystemController = screens;
        foreach (
            var type in (GameStatsManager.Stats.Type[])
                [GameStatsManager.Stats.Type.TotalRuns, GameStatsManager.Stats.Type.LifetimePlayerV119]
        )
            _player.GameStatsMgr.UpdateStat(0, 0, type, 9);
        _player.AwardCurrency(RewardType.Gems, 3, "test");
        FeatureManager.SetFeatureEnabledState("PostGameCleanUp", true);
        Assert.False(PostGamePrompts.Offer(new()));
        FeatureManager.SetFeatureEnabledState("PostGameCleanUp", false);
        List<string> told = [];
        Listen();
        Assert.Equal(["升级个人能量!"], told);
        // Beginning again without the earlier argument lets the second hint come. The first does
        // not return, though the player's runs and gems are the same.
        Onboarding.Begin();
        Listen();
        Assert.Equal(["升级个人能量!", "提示!"], told);

        // Asks until nothing more is offered and notes each title. The loop ends just because a
        // hint that was shown is not offered again.
        void Listen()
        {
            while (PostGamePrompts.Offer(new()))
                told.Add(screens.Dialog!.TitleText);
        }
    }
}
