/*
 * Tests the video rewards of the game from the player's side: a sponsor card is asked for, watched
 * or left, and the answer, the profile and the open dialogs or menus are checked. The constructor
 * sets up service, resources and world before each case. After it a test usually calls Paint to
 * deliver pictures, Watch to open a card and AwaitPicture to get past loading; Begin does all
 * three. Time passes only through Game.Tick, so durations are counts of ticks, and answers gather
 * in _results.
 */
namespace Zephyrine.Tests;

public sealed class SponsorCardTests : BundleKit
{
    /// <summary>
    /// 780 ticks, enough for a card to end and close without a press. The cases below bound the
    /// moment of reward more closely: closing after 590 ticks is a dismissal, taking after 610
    /// pays.
    /// </summary>
    const int LongEnough = 13 * 60;

    readonly ZPUIManager _ui;
    /// <summary>
    /// Holds the answers in the order they came. An empty list means that no answer has come yet,
    /// which the tests keep apart from a Failed one.
    /// </summary>
    readonly List<VideoResult> _results = [];

    public SponsorCardTests()
    {
        ConfigData.Latest<AdServiceConfigData>().AdServiceInfo.ActiveService = AdService.Sigmob;
        // Only the place "frost" is named here and given a sponsor. The place "test", used by
        // Watch, is not listed, so it shows what an ordinary place gets.
        Resources.Put(
            AdServiceInitInfo.DefaultName,
            new TextAsset
            {
                Text = """
                {"AdSpaceNames":["frost"],"Android":
                    {"ServicePlatform":"Android","Sigmob":{"Service":"Sigmob","PrefetchVideo":true,"InitializationInfo":{"frost":"霜岭地产"}}}}
                """,
            }
        );
        var node = SceneObject.Create("world");
        node.Add<InputManager>();
        _ui = node.Add<ZPUIManager>();
        // Until the account has logged in, there are no videos.
        Assert.False(PlayerServices.Current.Videos.IsAvailable("test"));
        // From here on videos can be offered. The assertion above has to come first, as it checks
        // the state before this call.
        SwitchStateContralData.Instance.GoodsControl();
        Tick(1);
    }

    /// <summary>Brings all pictures, and lets the first one come.</summary>
    void Paint()
    {
        // Each name yields one bundle: "shampoo" becomes bundle sponsor_shampoo with texture
        // sponsor_shampoo.png. The same records serve twice below, for the announcement and for
        // the packed picture, so the two cannot disagree.
        WebTextureBundleInfo[] images =
        [
            .. ((string[])["shampoo", "noodles", "zipline", "insurance", "houses"]).Select(name => new WebTextureBundleInfo
            {
                BundleName = "sponsor_" + name,
                TextureName = $"sponsor_{name}.png",
                BundleVersion = 1,
                BundleLocation = AssetBundleLocation.Shipped,
            }),
        ];
        // The announcement is one text with a line per picture, each made of a number, a kind and
        // the record as JSON, parted by semicolons.
        Assert.True(new PromoFile().ProcessPromo(string.Join('\n', images.Select(image => $"55;WbTxInfo;{Json.Write(image.ToDict())}"))));
        foreach (var image in images)
            Put("shipped", image, Pack(Picture(image.BundleName)));
    }

    void Watch() => PlayerServices.Current.Videos.Watch("test", _results.Add);

    void Tick(int count)
    {
        for (int i = 0; i < count; i++)
            Game.Tick();
    }

    void Begin()
    {
        Paint();
        Watch();
        AwaitPicture();
    }

    /// <summary>
    /// Needs an open dialog. It ticks until the "Loading" object is missing or inactive; the limit
    /// of 5000 turns a picture that never comes into a failed test instead of an endless loop.
    /// </summary>
    void AwaitPicture()
    {
        for (int i = 0; _ui.ActiveDialog!.Object.Find("Loading") is { ActiveInHierarchy: true }; i++)
        {
            Assert.True(i < 5000, "no picture came");
            Game.Tick();
        }
    }

    /// <summary>
    /// Looks only in the dialog on top and throws if there is none or if it lacks the button, so a
    /// wrong state shows up here at once.
    /// </summary>
    void Press(string button) => _ui.ActiveDialog!.Object.Find(button)!.Get<Button>()!.Press();

    /// <summary>The classic game has a sound of its own, and the same settings.</summary>
    [Fact]
    public void A_sponsor_video_plays_no_music_when_the_player_has_turned_music_off()
    {
        // The volume is set before the card opens, and the sound source is then read from the
        // card's own object.
        ZPPersistentData.SetMusicVolume(0);
        Begin();
        Assert.Equal(0, _ui.ActiveDialog!.Object.Get<AudioSource>()!.Volume);
    }

    [Fact]
    public void A_sponsor_video_silences_the_heartbeat_of_a_fallen_runner()
    {
        Resources.Put("ZP1Sound/heartbeat", new Sound { Samples = new short[Mixer.Rate] });
        var audio = SceneObject.Create("audio").Add<AudioManager>();
        Tick(1);
        audio.PlayHeartbeat(true);
        Begin();
        Assert.False(audio.Heartbeat.IsPlaying);
        Press("Close");
        // No tick lies between the press and this check: closing the card has to bring the
        // heartbeat back at once.
        Assert.True(audio.Heartbeat.IsPlaying);
    }

    /// <summary>Whatever happens, the card gives one answer, in a later tick, and leaves nothing open.</summary>
    [Theory]
    [InlineData("", LongEnough, VideoResult.Succeeded)]
    [InlineData("Take", 610, VideoResult.Succeeded)]
    [InlineData("Close", 590, VideoResult.Dismissed)]
    [InlineData("Close", 0, VideoResult.Dismissed)]
    public void A_sponsor_video_pays_only_when_it_was_watched_to_its_end(string button, int ticks, VideoResult result)
    {
        Begin();
        Tick(ticks);
        // An empty name stands for a player who presses nothing; the 780 ticks of that row must
        // then suffice for the card to pay and close by itself.
        if (button != "")
        {
            // After 610 ticks the reward is earned, yet the card still waits for the press. The
            // second check, after the press, proves that the answer does not come from within it.
            Assert.Empty(_results);
            Press(button);
            Assert.Empty(_results);
            Tick(2);
        }
        Assert.Equal([result], _results);
        Assert.Null(_ui.ActiveDialog);
        Assert.Equal(result == VideoResult.Succeeded ? 1 : 0, GameProfile.GetActiveUserData().TotalRVViewCount);
        // A second card must open after either result, so nothing of the first one may still block
        // the place.
        Watch();
        Assert.NotNull(_ui.ActiveDialog);
    }

    [Theory]
    [InlineData(AdService.Sigmob)]
    [InlineData(AdService.DMAds)]
    public void A_sponsor_video_that_cannot_be_shown_fails_and_leaves_no_dialog_open(AdService service)
    {
        ConfigData.Latest<AdServiceConfigData>().AdServiceInfo.ActiveService = service;
        // Paint is not called, so neither service has a picture to show. The answer must still
        // wait for a later tick, as callers may not expect it from within Watch.
        Watch();
        Assert.Empty(_results);
        Tick(2);
        Assert.Equal([VideoResult.Failed], _results);
        Assert.Null(_ui.ActiveDialog);
    }

    /// <summary>A picture that cannot be had hides the buttons, is asked for again after a while, and does not keep the player waiting when it is there.</summary>
    [Fact]
    public void The_picture_of_the_next_sponsor_video_is_fetched_in_advance()
    {
        Assert.False(PlayerServices.Current.Videos.IsAvailable("test"));
        Paint();
        // The pictures can be had now, but the failed attempt from the question above still counts
        // until the waiting time is over.
        Assert.False(PlayerServices.Current.Videos.IsAvailable("test"));
        Tick(5 * 60);
        for (int i = 0; !PlayerServices.Current.Videos.IsAvailable("test"); i++)
        {
            Assert.True(i < 5000, "no picture came");
            Tick(1);
        }
        // AwaitPicture is left out on purpose: the card must have its picture in the very tick in
        // which it opens.
        Watch();
        Assert.False(_ui.ActiveDialog!.Object.Find("Loading")!.ActiveInHierarchy);
    }

    [Theory]
    [InlineData("test", "长毛香波")]
    [InlineData("frost", "霜岭地产")]
    public void A_sponsor_may_have_a_place_in_the_game_to_himself(string place, string name)
    {
        Paint();
        PlayerServices.Current.Videos.Watch(place, _results.Add);
        AwaitPicture();
        Assert.Equal(name, _ui.ActiveDialog!.Object.Find("Name")!.Get<Label>()!.Text);
    }

    /// <summary>On small devices, the picture is only loaded with its card.</summary>
    [Fact]
    public void Devices_with_little_memory_load_a_sponsor_video_only_when_it_is_shown()
    {
        // The greatest possible minimum puts any device below the limit, so the test does not
        // depend on the memory of the machine it runs on.
        Resources.Put(AdServiceInitInfo.LowEndName, new TextAsset { Text = "{}" });
        var limit = ConfigData.Latest<AdsThresholdRAMConfigData>();
        (limit.AdThresholdCheckEnabled, limit.MinimumRAM) = (true, int.MaxValue);
        // No picture has been delivered yet. With prefetching the same question is answered with
        // false; here the video is offered on trust and loaded by Begin.
        Assert.True(PlayerServices.Current.Videos.IsAvailable("test"));
        Begin();
        Assert.NotNull(_ui.ActiveDialog);
    }

    [Fact]
    public void A_sponsor_video_stands_still_without_the_focus_and_a_second_one_fails_at_once()
    {
        Begin();
        Game.SetFocus(false);
        // These 780 ticks would finish a card that has the focus. The first card must not have
        // answered by then, so the only result is the failure of the second request.
        Tick(LongEnough);
        Watch();
        Tick(2);
        Assert.Equal([VideoResult.Failed], _results);
        Game.SetFocus(true);
        Tick(LongEnough);
        Assert.Equal([VideoResult.Failed, VideoResult.Succeeded], _results);
        Assert.Null(_ui.ActiveDialog);
    }

    [Fact]
    public void A_video_stays_on_offer_while_it_is_watched_and_is_reported_as_offered_once()
    {
        Paint();
        int offers = 0;
        // The listener is attached before the first question for a video, since that question may
        // already report the offer. Three questions follow, and the sum must stay at 1.
        Reports.Current.Event += (_, facts) => offers += facts.ContainsKey("VideoImpression") ? 1 : 0;
        var videos = PlayerServices.Current.Videos;
        Assert.True(videos.IsAvailable("test"));
        Watch();
        AwaitPicture();
        Assert.True(videos.IsAvailable("test"));
        Tick(LongEnough);
        Assert.True(videos.IsAvailable("test"));
        Assert.Equal(1, offers);
    }

    /// <summary>The publisher's server may limit the player's time meanwhile.</summary>
    [Fact]
    public void A_message_that_comes_during_a_video_is_shown_after_it()
    {
        Begin();
        // Hiding all dialogs must not end the running video: its answer below is still Succeeded,
        // and the message takes the card's place only afterwards.
        WorldInfo.UISystemController!.HideAllDialog();
        WorldInfo.UISystemController.Tell("休息一下", "时间到了。");
        Tick(LongEnough);
        Assert.Equal([VideoResult.Succeeded], _results);
        Assert.IsType<UIDialogWidget>(_ui.ActiveDialog);
    }

    /// <summary>There are no later ticks: the reward has to be in the last save.</summary>
    [Theory]
    [InlineData(610, VideoResult.Succeeded)]
    [InlineData(300, VideoResult.Dismissed)]
    public void Closing_the_window_after_a_whole_video_still_pays_its_reward(int ticks, VideoResult result)
    {
        Begin();
        // After 610 ticks the reward is earned though nobody has pressed "Take"; after 300 it is
        // not. Waiting for LongEnough would prove nothing, as the card would have answered before
        // the window closes.
        Tick(ticks);
        Game.Quit();
        Assert.Equal([result], _results);
    }

    [Fact]
    public void The_last_video_of_a_weekly_reward_pays_its_prize_and_closes_its_page()
    {
        Paint();
        var week = ConfigData.Latest<WeeklyRewardsConfigData>();
        (week.IsEnabled, week.FeaturedRewardsList) = (
            true,
            [
                new()
                {
                    FeatureIndex = 1,
                    NoOfAdsRequired = 2,
                    RewardList = [new() { Type = RewardType.Gems, Value = 5 }, new() { Type = RewardType.Coins, Value = 1200 }],
                },
            ]
        );
        // The order matters: the weekly page lies on top of the general one, so closing it after
        // the prize must uncover UIWatchAds.
        foreach (string menu in (string[])["UGUIWatchAdsScreen", "UGUIWeeklyRewardsAdScreen"])
            WorldInfo.UISystemController!.PushMenu(menu);
        Tick(2);
        for (int video = 1; video <= 2; video++)
        {
            var page = Assert.IsType<UGUIWeeklyRewardsAdScreen>(_ui.ActiveMenu);
            Assert.Contains("1,200", page.Object.Find("Rule")!.Get<Label>()!.Text);
            page.Object.Find("Watch")!.Get<Button>()!.Press();
            AwaitPicture();
            Tick(LongEnough);
            // Two videos are required, so the gems stay at 0 after the first and reach 5 after the
            // second.
            Assert.Equal(video == 2 ? 5 : 0, GameProfile.GetActiveUserData().SpecialCurrencyCount);
        }
        Assert.IsType<UIWatchAds>(_ui.ActiveMenu);
        Assert.IsType<UGUIRewardDialogWidget>(_ui.ActiveDialog);
    }

    /// <summary>A new configuration asks for fewer videos than somebody has watched.</summary>
    [Fact]
    public void The_page_of_a_prize_ticks_off_no_more_videos_than_it_shows()
    {
        Paint();
        var prize = ConfigData.Latest<SocialWatchAdsConfigData>();
        (prize.RewardList, prize.StartDate) = ([new() { Type = RewardType.Gems, Value = 15 }], Time.Today.AddDays(-2));
        prize.EndDate = Time.Today.AddDays(5);
        Assert.True(SocialWatchAdsManager.CanShow());
        for (int i = 0; i < 4; i++)
            SocialWatchAdsManager.CountVideo();
        // The period shrinks from seven days to three after four videos were counted, which leaves
        // more videos than the page has room for.
        prize.EndDate = Time.Today.AddDays(1);
        List<string> errors = [];
        // The page is judged by the journal: errors written during its 60 ticks fail the test.
        // Listening starts just before it opens, so earlier entries do not count.
        Game.Journal.Written += (severity, text) =>
        {
            if (severity == Severity.Error)
                errors.Add(text);
        };
        WorldInfo.UISystemController!.PushMenu("UGUIWatchAdsScreen");
        Tick(60);
        Assert.Empty(errors);
    }

    /// <summary>
    /// A player who can get the character for a few videos learns it before he pays, and also sees the character where it is not for sale.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_page_of_a_character_who_can_be_won_by_videos_this_week_leads_to_them(bool isSold)
    {
        Paint();
        foreach (int id in (int[])[0, 1, 2])
            CharacterManager.SharedInstance.AddOrReplaceBundleInfo(
                new()
                {
                    CharacterID = id,
                    DisplayName = "C" + id,
                    PortraitURL = "c.png",
                    UnlockEnabled = id < 2 || isSold,
                }
            );
        ConfigData.Latest<CharacterDisplayOrderConfigData>().DisplayOrder = [0, 1, 2];
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
        OfferThisWeek(RewardType.Character, 2);
        WorldInfo.UISystemController!.PushMenu("FE_CharacterSelect");
        Tick(30);
        var page = _ui.ActiveMenu!.Object;
        // Character 2 is last in the display order, but the offer of this week moves it to the
        // front. "Watch" stays hidden until its card is chosen.
        Assert.Equal("C2", page.AllBelow<PortraitCard>()[0].Object.Name);
        Assert.False(page.Find("Watch")!.Active);
        page.Find("C2")!.Get<Button>()!.Press();
        Tick(30);
        Assert.Equal(isSold, page.Find("Deed")!.Active);
        page.Find("Watch")!.Get<Button>()!.Press();
        Tick(30);
        Assert.IsType<UGUIWeeklyRewardsAdScreen>(_ui.ActiveMenu);
    }

    /// <summary>
    /// Replaces the whole list, so a second call drops the first offer. The id goes into Value,
    /// which is an amount for gems but the number of the character or pet for those types.
    /// </summary>
    static void OfferThisWeek(RewardType type, int id)
    {
        var week = ConfigData.Latest<WeeklyRewardsConfigData>();
        (week.IsEnabled, week.FeaturedRewardsList) = (
            true,
            [
                new()
                {
                    NoOfAdsRequired = 2,
                    DisplayPositon = 1,
                    RewardList = [new() { Type = type, Value = id }],
                },
            ]
        );
    }

    /// <summary>The configuration may leave new players in peace for some runs.</summary>
    [Fact]
    public void The_title_screen_offers_prizes_for_videos_only_after_the_first_runs()
    {
        Paint();
        OfferThisWeek(RewardType.Gems, 5);
        Onboarding.Begin(Onboarding.Opens(FTUEModule.BaseRun, 2));
        FTUEManager.VerifyUserCohort();
        WorldInfo.UISystemController!.PushMenu("FE_Title");
        Assert.Equal([false, false, true], new[] { 0, 1, 2 }.Select(IsOfferedAfter));

        bool IsOfferedAfter(int runs)
        {
            // The stat is given as an increase: 0, 1 and 1 for the three calls, which makes totals
            // of 0, 1 and 2. The calls therefore have to run in this order.
            GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, Math.Min(runs, 1));
            FTUEManager.SetPostGameFTUETrigger();
            Tick(70);
            return _ui.ActiveMenu!.Object.Find("UGUIWeeklyRewardsAdScreen")!.Active;
        }
    }

    [Fact]
    public void A_locked_pet_tells_where_it_can_be_won_or_bought()
    {
        Paint();
        Assert.True(
            new PromoFile().ProcessPromo(
                """1;ProductData;{"PID":"a","PT":"ContentPack","IE":true,"CT":"Special","P":"9","C":[{"CT":"Pet","CV":3},{"CT":"Coins","CV":5}]}"""
            )
        );
        foreach (int id in (int[])[1, 2, 3])
            PetManager.SharedInstance.AddOrReplaceBundleInfo(new() { PetId = id, DisplayName = "P" + id });
        PetManager.SharedInstance.Rebuild();
        OfferThisWeek(RewardType.Pet, 2);
        _ui.Show<UIPetSelectionWidget>(static dialog => dialog.ShowDialog(static _ => { }));
        Tick(30);
        var page = _ui.ActiveDialog!.Object;
        // Each pet has another source: 3 is in the content pack announced above, 2 is this week's
        // offer, and 1 is in neither, which leaves the global challenge.
        Assert.Equal(["完成全球挑战就能赢到", "这周看广告就能得到", "在商店里可以买到"], new[] { 1, 2, 3 }.Select(WayTo));

        string WayTo(int id)
        {
            page.Find($"Choice {id}")!.Get<Button>()!.Press();
            Tick(30);
            return page.Find("OK")!.Below<Label>()!.Text;
        }
    }

    /// <summary>The last video still brings the prize, any other one is the first of the new week.</summary>
    [Theory]
    [InlineData("UGUIWatchAdsScreen", true)]
    [InlineData("UGUIWatchAdsScreen", false)]
    [InlineData("UGUIWeeklyRewardsAdScreen", true)]
    [InlineData("UGUIWeeklyRewardsAdScreen", false)]
    public void A_video_that_ends_after_midnight_still_counts_for_the_weekly_prize(string menu, bool isLast)
    {
        Paint();
        List<RewardData> prize = [new() { Type = RewardType.Gems, Value = 15 }];
        ConfigData.Latest<SocialWatchAdsConfigData>().RewardList = prize;
        var week = ConfigData.Latest<WeeklyRewardsConfigData>();
        (week.IsEnabled, week.FeaturedRewardsList) = (true, [new() { NoOfAdsRequired = 2, RewardList = prize }]);
        // A Saturday.
        var now = new DateTime(2031, 5, 10, 12, 0, 0, DateTimeKind.Utc);
        // The clock reads the variable anew at each call, so changing it later moves the game's
        // date while the video runs.
        Game.Clock.Calendar = () => now;
        Assert.True(SocialWatchAdsManager.CanShow());
        // Counts videos until a single one is open. The weekly prize needs two, so one counted
        // video brings it to the same point.
        while (isLast && SocialWatchAdsManager.Open > 1)
            SocialWatchAdsManager.CountVideo();
        if (isLast)
            WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
        WorldInfo.UISystemController!.PushMenu(menu);
        Tick(2);
        _ui.ActiveMenu!.Object.Find("Watch")!.Get<Button>()!.Press();
        AwaitPicture();
        // The day changes only once the card is showing, so the video begins on Saturday and ends
        // on Sunday, in the new week.
        now = now.AddDays(1);
        Tick(LongEnough + 120);
        Assert.Equal(isLast ? 15 : 0, GameProfile.GetActiveUserData().SpecialCurrencyCount);
        // The video counted for the new week, so the first of its two marks is ticked and the
        // second is not.
        if (!isLast)
            Assert.Equal([true, false], new[] { 1, 2 }.Select(i => _ui.ActiveMenu!.Object.Find($"Mark{i}")!.Find("Tick") is not null));
    }

    /// <summary>The service decides whether cards come at all, the configuration how often.</summary>
    [Theory]
    [InlineData(AdService.Sigmob, 3, 0)]
    [InlineData(AdService.AppLovin, -1, 0)]
    [InlineData(AdService.AppLovin, 3, 2)]
    [InlineData(AdService.AppLovin, 0, 7)]
    public void Sponsor_cards_after_pauses_come_as_often_as_the_configuration_says(AdService service, int every, int cards)
    {
        Paint();
        ConfigData.Latest<AdServiceConfigData>().AdServiceInfo.ActiveService = service;
        // Over seven pauses, 3 gives two cards, 0 gives one at each pause and -1 gives none. With
        // Sigmob even 3 gives none.
        ConfigData.Latest<AdsPauseGameConfigData>().ShowAdEveryNTimes_PauseGame = every;
        int shown = 0;
        for (int pause = 1; pause <= 7; pause++)
        {
            Interstitials.ShowAfterPause(pause);
            if (_ui.ActiveDialog is not SponsorCard card)
                continue;
            shown++;
            // The card has to go before the next pause, or it would still be the active dialog and
            // be counted again.
            card.Hide();
            Tick(1);
        }
        Assert.Equal(cards, shown);
    }

    [Fact]
    public void Buying_freedom_from_advertisements_pays_video_rewards_without_a_video()
    {
        GameProfile.GetActiveUserData().PurchasedAdRemoval();
        Watch();
        Assert.Null(_ui.ActiveDialog);
        Tick(2);
        Assert.Equal([VideoResult.Succeeded], _results);
        // Pictures arrive only now, so the reward above cannot have come from a card. The place
        // WatchAds still opens one after the purchase.
        Paint();
        PlayerServices.Current.Videos.Watch(AdManager_Reward.WatchAds, _results.Add);
        Assert.NotNull(_ui.ActiveDialog);
    }
}
