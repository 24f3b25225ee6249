/*
 * Checks what the store announces outside its own goods list: the count of new deals, the title
 * screen, the notice board and the card after a run. A test usually appends promo lines to Lines
 * or changes a deal, calls PromoReaders.Finish and reads the result, then may move _now to let a
 * deal begin, end or recover. For the notice board, a pass of DealPrompts files alerts with
 * ZPAlertManager, and AlertsToShowOnNoticeBoard returns them. A test dismisses them with
 * OnNegativeButton when it wants to see whether a later pass tells the same thing again.
 */
namespace Zephyrine.Tests;

/// <summary>Where else the store announces what it sells: the notice board, the title screen, the results.</summary>
public sealed class StoreNewsTests : StoreKit
{
    /// <summary>A badge leads to something new, and goes out once it was seen.</summary>
    [Theory]
    [InlineData(DealDataType.Sale)]
    [InlineData(DealDataType.Showcase)]
    public void A_deal_that_was_looked_at_is_no_longer_counted_as_new(DealDataType kind)
    {
        var deal = Store.StoreItemsDict["daily"].ItemDeals[0];
        // The deal that stands above all others has its own place.
        (deal.DealType, deal.DontShowOnDealScreen) = (kind, kind == DealDataType.Showcase);
        // A deal that shows itself elsewhere needs no badge.
        Assert.Equal(0, Store.CountNews());
        // The configured deal carries DLM 2. With an empty mask it is shown nowhere else, so the
        // count goes from 0 to 1.
        deal.DisplayLocationMask = 0;
        Assert.Equal(1, Store.CountNews());
        Store.StoreItemsDict["daily"].UGUICallbackFunction!(Store.StoreItemsDict["daily"]);
        Assert.Equal(0, Store.CountNews());
        MerchandiseConfigData line = new();
        (line.CurrMerchandiseData.URL, line.CurrMerchandiseData.NewItemDate) = ("https://example.invalid/shirts", _now);
        Assert.True(
            new PromoFile().ProcessPromo(
                line.Serialize() + "\n10;DealData;" + """{"DID":9,"PID":"merchandise","DPT":"Free","DDT":"Sale","IE":true,"CT":"Free"}"""
            )
        );
        PromoReaders.Finish();
        Assert.Equal(1, Store.CountNews());
        Store.StoreItemsDict["merchandise"].ProcessHasSeenDeal();
        Assert.Equal(0, Store.CountNews());
    }

    /// <summary>
    /// What came into the store with a sale leaves with it: otherwise the title would sell the region for that price for ever.
    /// </summary>
    [Fact]
    public void A_region_on_sale_leaves_the_title_screen_when_its_sale_ends()
    {
        // Deals hold their dates in Unix seconds. This one lasts a day, and the clock later jumps
        // two.
        long end = new DateTimeOffset(_now.AddDays(1)).ToUnixTimeSeconds();
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;TitleScreenStore;{"O":["2"]}
                2;RegDisplayInfo;{"ID":2,"DN":"Snow"}
                3;DealData;{"DID":1,"PID":"2","DPT":"Region","DDT":"Normal","IE":true,"CT":"Coin","P":"50","ED":{{end}}}
                """
            )
        );
        PromoReaders.Finish();
        // Region 2 has no ProductData line, so its place in the store and its price of 50 come
        // from the deal.
        Assert.Equal("50", Store.GetTitleScreenItems().Single().Price);
        // No configuration is read again: the passing of time alone has to take the region away.
        _now = _now.AddDays(2);
        Assert.Empty(Store.GetTitleScreenItems());
    }

    /// <summary>One of the chosen products comes only with its sale.</summary>
    [Theory]
    [InlineData("coins")]
    [InlineData("pack")]
    public void A_product_chosen_for_the_title_screen_stays_there_during_its_sale(string product)
    {
        string more = $$"""
            10;TitleScreenStore;{"O":["{{product}}"]}
            11;DealData;{"DID":9,"PID":"{{product}}","DPT":"ContentPack","DDT":"Sale","IE":true,"CT":"Special","P":"4"}
            """;
        Assert.True(new PromoFile().ProcessPromo(Lines + "\n" + more));
        PromoReaders.Finish();
        // On their own coins cost 5 and pack 10, so a price of 4 shows a deal at work.
        Assert.Equal("4", Store.GetTitleScreenItems().Single().Price);
    }

    [Fact]
    public void The_title_screen_offers_no_product_that_was_just_bought_or_whose_sale_is_over()
    {
        Earn(0, 4);
        long end = new DateTimeOffset(_now.AddDays(3)).ToUnixTimeSeconds();
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;TitleScreenStore;{"O":["a"]}
                2;ProductData;{"PID":"a","PT":"ContentPack","IE":true,"CT":"Special","P":"4","ED":{{end}},"C":[{"CT":"Coins","CV":5}]}
                3;DealData;{"DID":1,"PID":"a","DPT":"ContentPack","DDT":"Normal","IE":true,"LIMITS":[{"USES":1,"TIMESPAN":86400}]}
                """
            )
        );
        PromoReaders.Finish();
        Assert.Single(Store.GetTitleScreenItems());
        Buy("a");
        // Right after the purchase the one use per 86400 seconds is spent: 0. Two days later the
        // limit has run out while the product still has a day to go: 1. After four days its end
        // date, three days ahead, has passed: 0.
        foreach (int offered in (int[])[0, 1, 0])
        {
            Assert.Equal(offered, Store.GetTitleScreenItems().Count());
            _now = _now.AddDays(2);
        }
    }

    [Fact]
    public void Promoted_products_are_those_of_the_newest_configuration_only()
    {
        // The order matters: the second configuration lacks both promotion lines and has to clear
        // what the first one set. The product power itself is in both, so its absence cannot
        // explain an empty title screen.
        foreach (bool isPraised in (bool[])[true, false])
        {
            string praise = """
                10;TitleScreenStore;{"O":["power"]}
                11;Promotions;{"PE":true,"PBL":[{"TK":"Power!","PIK":"power"}]}
                """;
            Assert.True(new PromoFile().ProcessPromo(Lines + "\n" + (isPraised ? praise : "")));
            PromoReaders.Finish();
            Assert.Equal((isPraised, isPraised), (Store.GetTitleScreenItems().Any(), Promotions.GetPromotionsBundleList().Count > 0));
        }
    }

    [Theory]
    [InlineData("power", false, true)]
    [InlineData("power", true, true)]
    [InlineData("coins", false, true)]
    [InlineData("pack", false, false)]
    [InlineData("Zephyrine2_PetGift", false, true)]
    // Each of these is sold for some days only.
    [InlineData("Zephyrine2_KungFuGift", false, true)]
    [InlineData("Zephyrine2_MagicalPetGift_2", false, false)]
    public void A_promoted_product_can_be_bought_on_whatever_store_page_it_stands(string product, bool isShowcase, bool isSold)
    {
        TakeMoney();
        if (isShowcase)
            Offer(
                new()
                {
                    DealId = 9,
                    ProductId = product,
                    ProductType = DealProductType.ContentPack,
                    DealType = DealDataType.Showcase,
                    DealCostType = CostType.Coin,
                    IsEnabled = true,
                    Price = "1",
                }
            );
        // GetStoreItem gives null for what is not on sale now. The packs sold for some days are
        // judged at the kit's date of 1 March.
        Assert.Equal(isSold, Promotions.GetStoreItem(new() { productId = product }) is not null);
    }

    [Fact]
    public void The_notice_board_announces_a_deal_as_often_as_the_deal_asks()
    {
        var alerts = ZPAlertManager.Current;
        // Offer touches only the item, so the product is entered by hand in the store's list of
        // products with deals.
        Store.DealDataIdList.Add("coins");
        var deal = CheaperCoins();
        deal.ShouldShowPrompt = true;
        deal.CanShowPromptCount = 2;
        deal.PromptIntervalInSeconds = 3600;
        deal.PromptImageUrl = "coins.png";
        Offer(deal);
        // The first pass tells. The second falls within the 3600 seconds and stays silent, after
        // which two hours go by. The third tells for the second and last time, and the fourth is
        // silent again.
        foreach (int told in (int[])[1, 0, 1, 0])
        {
            DealPrompts.ProcessDealAvailablePrompt();
            Assert.Equal(
                told,
                alerts.AlertsToShowOnNoticeBoard().Count(static a => a is { Type: AlertMessageType.NewDeal, ImageURL: "coins.png" })
            );
            foreach (var alert in alerts.AlertsToShowOnNoticeBoard())
                alert.OnNegativeButton();
            if (told == 0)
                _now = _now.AddHours(2);
        }
    }

    [Fact]
    public void The_notice_board_announces_the_daily_chest_only_while_it_can_be_opened()
    {
        // Up to 99 prompts are allowed, so only the opened chest, and not a used-up count, can
        // silence the notice.
        var chest = Store.StoreItemsDict["daily"];
        (chest.ItemDeals[0].ShouldShowPrompt, chest.ItemDeals[0].CanShowPromptCount) = (true, 99);
        // 1.1 days are 26.4 hours, more than the 86400 seconds after which the chest's single use
        // comes back.
        for (int day = 0; day < 2; day++, _now = _now.AddDays(1.1))
        {
            DealPrompts.ProcessDealAvailablePrompt();
            Assert.Equal(1, Count());
            // Opening it takes the waiting alert off the board although nobody dismissed it.
            chest.UGUICallbackFunction!(chest);
            Assert.Equal(0, Count());
            // After the next run, too.
            DealPrompts.ProcessDealAvailablePrompt();
            Assert.Equal(0, Count());
        }

        static int Count() => ZPAlertManager.Current.AlertsToShowOnNoticeBoard().Count(static a => a.Type == AlertMessageType.NewDeal);
    }

    [Fact]
    public void The_notice_board_announces_the_last_days_of_a_limited_character_once()
    {
        for (int id = 5; id <= 6; id++)
            CharacterManager.SharedInstance.Put(
                new()
                {
                    BundleInfo = { CharacterID = id },
                    UnlockInfos =
                    [
                        new()
                        {
                            // It began a day ago and ends in 5 or 6 hours, within the 9 hours of
                            // notice, so both characters are due from the first pass.
                            IsAvailable = true,
                            IsLimited = true,
                            LimitedStartDate = Time.LocalNow.AddDays(-1),
                            LimitedEndDate = Time.LocalNow.AddHours(id),
                            NumHoursExipireNotification = 9,
                        },
                    ],
                }
            );
        var alerts = ZPAlertManager.Current;
        List<string> told = [];
        for (int i = 0; i < 3; i++)
        {
            DealPrompts.TellOfLastChance();
            foreach (var alert in alerts.AlertsToShowOnNoticeBoard())
            {
                told.Add(alert.Message);
                alert.OnNegativeButton();
            }
        }
        // Two different messages among two in all: each character was told of, and none twice.
        Assert.Equal(2, told.Distinct().Count());
        Assert.Equal(2, told.Count);
    }

    [Theory]
    [InlineData("Normal")]
    [InlineData("Showcase")]
    public void The_notice_board_announces_new_deals_of_every_kind_once(string kind)
    {
        string deal =
            $$"""9;DealData;{"DID":5,"PID":"coins","DPT":"Product","DDT":"{{kind}}","IE":true,"CT":"Special","P":"4","SP":true}""";
        Assert.True(new PromoFile().ProcessPromo(Lines + "\n" + deal));
        PromoReaders.Finish();
        // The save may be joined with the server's copy at any time in the menus.
        GameProfile.SharedInstance.JoinWithCloud(new());
        DealPrompts.TellOfNewDeals();
        GameProfile.SharedInstance.JoinWithCloud(new());
        var told = Assert.Single(ZPAlertManager.Current.AlertsToShowOnNoticeBoard());
        GameProfile.SharedInstance.JoinWithCloud(new());
        // The alert was fetched before the last join. Its dismissal must still reach the save that
        // is in use, or the next pass would tell of the deal again.
        told.OnNegativeButton();
        DealPrompts.ProcessDealAvailablePrompt();
        Assert.Empty(ZPAlertManager.Current.AlertsToShowOnNoticeBoard());
    }

    [Theory]
    [InlineData("Sale")]
    [InlineData("Showcase")]
    public void The_notice_board_announces_a_deal_only_when_it_has_begun(string kind)
    {
        long start = new DateTimeOffset(_now.AddDays(1)).ToUnixTimeSeconds();
        string deal =
            $$"""9;DealData;{"DID":5,"PID":"coins","DPT":"Product","DDT":"{{kind}}","IE":true,"CT":"Special","P":"4","SP":true,"SD":{{start}}}""";
        Assert.True(new PromoFile().ProcessPromo(Lines + "\n" + deal));
        PromoReaders.Finish();
        // Called a day too early, this must neither announce the deal nor mark it as told, or the
        // second round below would find nothing.
        DealPrompts.TellOfNewDeals();
        foreach (int told in (int[])[0, 1])
        {
            DealPrompts.ProcessDealAvailablePrompt();
            Assert.Equal(told, ZPAlertManager.Current.AlertsToShowOnNoticeBoard().Count);
            _now = _now.AddDays(2);
        }
    }

    [Theory]
    [InlineData("Sale", false)]
    [InlineData("Sale", true)]
    [InlineData("Showcase", true)]
    [InlineData("Normal", false)]
    public void The_notice_of_a_deal_leads_to_its_page_in_the_store(string kind, bool isHidden)
    {
        // A bool in an interpolated string becomes True or False, which JSON does not accept.
        string hidden = isHidden ? "true" : "false";
        string deal =
            $$"""9;DealData;{"DID":5,"PID":"coins","DPT":"Product","DDT":"{{kind}}","IE":true,"CT":"Special","P":"4","SP":true,"DSDS":{{hidden}}}""";
        Assert.True(new PromoFile().ProcessPromo(Lines + "\n" + deal));
        PromoReaders.Finish();
        // The positive button opens the store through the menu manager, so a scene with one has to
        // stand first.
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        DealPrompts.TellOfNewDeals();
        ZPAlertManager.Current.AlertsToShowOnNoticeBoard().Single().OnPositiveButton();
        _world.Tick();
        // The deal costs 4 and the product 5. Only buttons active in the hierarchy count, so the
        // page with the deal must be the open one.
        Assert.Contains(Assert.IsType<UGUIStoreScreen>(ui.ActiveMenu).Object.AllBelow<DeedButton>(), static deed =>
            deed.Object.ActiveInHierarchy && deed.Object.Below<Label>()!.Text == "4"
        );
    }

    [Fact]
    public void A_deal_that_was_bought_elsewhere_is_not_counted_as_new_in_the_store()
    {
        Earn(0, 4);
        Offer(CheaperCoins());
        Store.DealDataIdList.Add("coins");
        int before = Store.CountNews();
        Buy("coins");
        Assert.Equal(before - 1, Store.CountNews());
    }

    [Fact]
    public void The_results_page_shows_the_offer_that_is_configured_for_it_until_it_is_taken()
    {
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        var view = Canvas.Create("view").Object;
        UGUIPostGameStoreButton.Create(view);
        _world.Tick();
        var card = view.Find("Offer")!;
        // Of the deals in Lines only that of daily names a location, so the chest is the single
        // offer here.
        Assert.Equal(
            (true, "Chest"),
            (card.Active, Store.GetDealStoreItemsForLocation(DealLocation.PostGame).Single().ProductData.ProductType.ToString())
        );
        card.Find("Deed")!.Get<Button>()!.Press();
        for (int i = 0; i < 61; i++)
            _world.Tick();
        // The chest has a single prize of 200 coins, so no draw can change the sum.
        Assert.Equal((false, 200), (card.Active, _player.CoinCount));
    }

    /// <summary>Payment services tell at once what the end of the last game cut off, and a start takes its time.</summary>
    [Fact]
    public void A_purchase_confirmed_while_the_game_starts_is_handed_over_on_the_title_screen()
    {
        using World game = new() { IsLoading = true };
        game.Await([typeof(RecordManager), typeof(GameProfile), typeof(ZPKorvexStoreManager)]);
        foreach (string id in (string[])["gems", "later", "gems"])
        {
            // True means the purchase is kept, even for later, which the store does not know yet.
            // In a running game an unknown product is refused.
            Assert.True(Till.HandlePurchaseSuccess(id));
            // The first start waits for the player's agreement.
            game.IsLoading = false;
        }
        game.Begin(typeof(RecordManager), static () => RecordManager.Instance.ToString());
        game.Begin(typeof(GameProfile), static () => GameProfile.SharedInstance.ToString());
        game.Begin(typeof(ZPKorvexStoreManager), static () => Store.ToString());
        // Where the server answers late, the player chooses between two saves before his region stands.
        game.IsLoading = true;
        // Called while loading, this must leave the purchases waiting.
        Till.HandOverLate();
        game.IsLoading = false;
        Configure();
        FirstCharge.IsEnabled = false;
        // The second call must find nothing left of the two gems purchases: twice 50 is 100, not
        // 200.
        for (int i = 0; i < 2; i++)
            Till.HandOverLate();
        // Asked of the profile, since _player belongs to the kit's own world.
        Assert.Equal(100, GameProfile.GetActiveUserData().SpecialCurrencyCount);
        // A later configuration brings the product that was not known.
        Assert.True(
            new PromoFile().ProcessPromo("""1;ProductData;{"PID":"later","PT":"Product","IE":true,"CT":"RealMoney","Q":{"Special":7}}""")
        );
        PromoReaders.Finish();
        Till.HandOverLate();
        // The kept purchase of later adds its 7 once, and the gems are not given again.
        Assert.Equal(107, GameProfile.GetActiveUserData().SpecialCurrencyCount);
    }
}
