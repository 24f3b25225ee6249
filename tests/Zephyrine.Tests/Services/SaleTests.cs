/*
 * Checks what deals do to prices, labels and purchases, from their start until they run out, are
 * used up or are taken back. A test either hands a DealData to Offer, or feeds configuration lines
 * of the form number;kind;JSON to PromoFile and calls PromoReaders.Finish before it looks at the
 * outcome. The outcome is read from the store's items, from the character's or region's own price,
 * or from the labels of a page. Time passes by moving _now, and tests with regions connect
 * RegionCustomer before they read a configuration.
 */
namespace Zephyrine.Tests;

/// <summary>What a sale changes about prices, and how long.</summary>
public sealed class SaleTests : StoreKit
{
    /// <summary>Where the words of the pack are no more than its usual amount, the offer has none. Half off fifty coins tells their price.</summary>
    [Theory]
    [InlineData(3000, "", "3,000 金币")]
    [InlineData(50, "50% off", "50 金币，50% off")]
    public void A_coin_pack_with_another_amount_on_sale_says_that_amount_once(int coins, string words, string text)
    {
        // The usual amount must not show up in the text. 3000 coins without words give the amount
        // alone, and 50 coins with "50% off" give the amount, then the words.
        Store.StoreItemsDict["coins"].ProductData.Description = "1,500";
        Offer(
            new()
            {
                DealId = 9,
                ProductId = "coins",
                IsEnabled = true,
                Description = words,
                DealQuantities = new() { [CostType.Coin] = coins },
            }
        );
        Store.DealDataIdList.Add("coins");
        Assert.Equal(text, FindCoins<DealPage>("Text").Text);
    }

    /// <summary>One configuration may bring the sales of several weeks, each of them for everybody once.</summary>
    [Fact]
    public void A_player_who_bought_at_one_sale_is_offered_the_next()
    {
        foreach (int week in (int[])[0, 1])
        {
            var deal = CheaperCoins();
            (deal.DealId, deal.DisableOnPurchase) = (10 + week, true);
            (deal.StartDate, deal.EndDate) = (Time.LocalNow.AddDays(7 * week), Time.LocalNow.AddDays(7 * week + 2));
            Offer(deal);
        }
        Earn(0, 20);
        // From 20 gems the first sale takes 2, and the usual price, due once the deal is used,
        // takes 5. Eight days later the second sale, which runs from day 7 to day 9, takes 2
        // again, then 5.
        foreach (int gems in (int[])[18, 13, 11, 6])
        {
            Buy("coins");
            Assert.Equal(gems, _player.SpecialCurrencyCount);
            if (gems == 13)
                _now = _now.AddDays(8);
        }
    }

    /// <summary>
    /// Money may only be taken at the price the button shows. At the first press the sale holds and
    /// 10 gems become 8. Two hours later the deal is over, and the press takes nothing. The press
    /// after that pays the usual 5 and leaves 3.
    /// </summary>
    [Fact]
    public void A_deal_that_ends_while_its_price_is_shown_takes_no_money_at_the_higher_price()
    {
        var coins = Store.StoreItemsDict["coins"];
        var deal = CheaperCoins();
        deal.EndDate = Time.LocalNow.AddHours(1);
        Offer(deal);
        Earn(0, 10);
        var deed = DeedButton.Create(Canvas.Create("view").Object, Frame.Fill(), 40);
        deed.Object.Parent!.Add(new EachSecond(() => StorePage.Offer(deed, coins, "Test")));
        StorePage.Offer(deed, coins, "Test");
        foreach (var (hours, gems) in ((int, int)[])[(0, 8), (2, 8), (0, 3)])
        {
            // No tick passes between the new time and the press, so the button is pressed before
            // the world has had a chance to refresh it.
            _now = _now.AddHours(hours);
            deed.Object.Get<Button>()!.Press();
            Assert.Equal(gems, _player.SpecialCurrencyCount);
        }
    }

    /// <summary>A server's configuration may come while somebody stands before the shelf or the map.</summary>
    [Fact]
    public void A_price_changed_by_a_new_configuration_is_shown_before_it_is_paid()
    {
        _player.AwardCurrency(RewardType.Scroll, 100, "Test");
        Earn(5000);
        RegionCustomer.Connect(GameProfile.SharedInstance);
        // Makes region 7 the one the map turns to, whose price the configuration below sets.
        _player.LastPlayedRegion = 7;
        Price(10, 100, 1000);
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        world.Add<ZPUIManager>();
        WorldInfo.UISystemController!.OpenMenu(UIMenuSet.FrontEnd, "FE_RegionSelect");
        _world.Tick();
        // The pages are built and refreshed with the first prices, so their buttons are out of
        // date once the second configuration has come.
        foreach (var page in (StorePage[])[new ScrollPage(), new PotionPage()])
        {
            Canvas.Create("view").Object.Add(page).Build(0);
            page.Refresh();
        }
        Price(30, 300, 3000);
        // The first round of presses must cost nothing, as the old prices are still shown. The
        // second pays the new ones: 30 of 100 scrolls, and 300 for the potion and 3000 for the
        // region out of 5000 coins, which leaves 1700.
        foreach (var (scrolls, coins) in ((int, int)[])[(100, 5000), (70, 1700)])
        {
            // Both lists are copied first, since a press may open or change views while they are
            // walked through.
            foreach (var canvas in Canvas.All.ToArray())
            foreach (var deed in canvas.Object.AllBelow<DeedButton>().Where(static deed => deed.Object.ActiveInHierarchy).ToArray())
                deed.Object.Get<Button>()!.Press();
            Assert.Equal((scrolls, coins), (_player.ScrollCount, _player.CoinCount));
        }

        // Sets three prices at once: gems for scrolls, a potion for coins, and region 7 on the
        // map.
        static void Price(int scrolls, int coins, int region)
        {
            Assert.True(
                new PromoFile().ProcessPromo(
                    $$"""
                    1;Scrolls;{"SEDK":true,"SILK":[{"ITK":"Gem","ICK":{{scrolls}},"IQK":5}]}
                    2;Potions;{"PEDK":true,"PLK":[{"PTK":"Mirage","PCT":"Coin","PRC":{{coins}} }]}
                    3;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                    4;RegDisplayInfo;{"ID":7,"PRC":{{region}},"PCT":"Coin"}
                    """
                )
            );
            PromoReaders.Finish();
        }
    }

    /// <summary>
    /// The larger saving is featured first: 8 down to 2 is -75%, 6 down to 4 is -33%. Each deal has
    /// one use within its timespan, so buying one brings up the other, and when both are bought the
    /// first is shown again.
    /// </summary>
    [Fact]
    public void A_bought_pack_leaves_the_featured_place_to_the_next_sale()
    {
        Earn(0, 20);
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;ProductData;{"PID":"a","PT":"ContentPack","IE":true,"CT":"Special","P":"8","C":[{"CT":"Coins","CV":5}]}
                1;ProductData;{"PID":"b","PT":"ContentPack","IE":true,"CT":"Special","P":"6","C":[{"CT":"Coins","CV":5}]}
                2;DealData;{"DID":1,"PID":"a","DPT":"ContentPack","DDT":"Sale","IE":true,"CT":"Special","P":"2","LIMITS":[{"USES":1,"TIMESPAN":86400}]}
                2;DealData;{"DID":2,"PID":"b","DPT":"ContentPack","DDT":"Sale","IE":true,"CT":"Special","P":"4","LIMITS":[{"USES":1,"TIMESPAN":86400}]}
                """
            )
        );
        PromoReaders.Finish();
        var page = Canvas.Create("view").Object.Add(new DealPage());
        page.Build(0);
        foreach (var (praise, next) in ((string, string)[])[("-75%", "a"), ("-33%", "b"), ("-75%", "a")])
        {
            // The page is only refreshed, not built again, so the same parts must take on the next
            // deal.
            page.Refresh();
            Assert.Equal(praise, page.Object.Find("Featured")!.Find("Ribbon")!.Below<Label>()!.Text);
            Buy(next);
        }
    }

    /// <summary>
    /// The saving is worked out from the price texts: 9.9 of 30 leaves -67%, and 15 of 30 leaves
    /// -50%. Both forms of the yen sign are understood, and the button shows the narrow one. A
    /// price in dollars, or a sale dearer than the usual price, leaves the featured place empty.
    /// </summary>
    [Theory]
    [InlineData("¥30", "¥9.9", "¥30 ¥9.9 -67%")]
    [InlineData("￥30", "￥15.00", "￥30 ¥15.00 -50%")]
    [InlineData("$6", "$3", "")]
    [InlineData("¥3", "¥30", "")]
    public void A_sale_for_real_money_says_how_much_is_saved(string usual, string now, string praise)
    {
        TakeMoney();
        Till.Payment = new SandboxPayment();
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;ProductData;{"PID":"gift","PT":"ContentPack","IE":true,"CT":"RealMoney","P":"{{usual}}","C":[{"CT":"Gems","CV":5}]}
                2;DealData;{"DID":9,"PID":"gift","DPT":"ContentPack","DDT":"Sale","IE":true,"CT":"RealMoney","P":"{{now}}","UST":true}
                """
            )
        );
        PromoReaders.Finish();
        var page = Canvas.Create("view").Object.Add(new DealPage());
        page.Build(0);
        page.Refresh();
        var best = page.Object.Find("Featured")!;
        // An inactive place counts as empty text, so its old labels are not read.
        Assert.Equal(
            praise,
            best.Active ? string.Join(' ', Text(best.Find("Was")), Text(best.Find("Deed")), Text(best.Find("Ribbon"))) : ""
        );

        static string Text(SceneObject? part) => part!.Below<Label>()!.Text;
    }

    /// <summary>
    /// The store's item for a region is found by the region's number as text. Its description names
    /// the usual 18,000 coins and not the 12,000 of the sale, and a free region says that it is
    /// open for a limited time.
    /// </summary>
    [Theory]
    [InlineData("Coin", "原价 18,000 Coins")]
    [InlineData("Free", "限时免费开放")]
    public void A_region_on_sale_in_the_store_says_its_usual_price(string money, string text)
    {
        RegionCustomer.Connect(GameProfile.SharedInstance);
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                2;RegDisplayInfo;{"ID":7,"PRC":18000,"PCT":"Coin"}
                3;DealData;{"DID":1,"PID":"7","DPT":"Region","DDT":"Sale","IE":true,"CT":"{{money}}","P":"12000"}
                """
            )
        );
        PromoReaders.Finish();
        Assert.Equal(text, Store.StoreItemsDict["7"].Description);
    }

    /// <summary>The name of a character tells the outfit, too: the player may have it already.</summary>
    [Fact]
    public void The_usual_price_of_a_character_on_sale_is_not_that_of_his_last_sale()
    {
        // The usual price is put in directly, 8000 coins. Neither deal may overwrite it, or the
        // page would call 60, the price of the first deal, the usual one.
        CharacterManager.SharedInstance.Put(
            new()
            {
                BundleInfo =
                {
                    CharacterID = 3,
                    ParentID = 2,
                    DisplayName = "Rook",
                    CostumeName = "Winter",
                    PurchaseCostType = CostType.Coin,
                    Price = 8000,
                },
            }
        );
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"Sale","IE":true,"CT":"Special","P":"60","UST":true,"ED":1700000000}
                2;DealData;{"DID":2,"PID":"3","DPT":"Character","DDT":"Sale","IE":true,"CT":"Special","P":"50","UST":true}
                """
            )
        );
        PromoReaders.Finish();
        var page = Canvas.Create("view").Object.Add(new DealPage());
        page.Build(0);
        page.Refresh();
        // The button shows the 50 of the second deal. The old price is told in the text, while Was
        // and Ribbon stay empty, the two prices being in different currencies.
        Assert.Equal(
            ("Winter Rook", "原价 8,000 Coins", "50", "", ""),
            (Text(page, "Title"), Text(page, "Text"), Text(page, "Deed"), Text(page, "Was"), Text(page, "Ribbon"))
        );

        // A part that does not exist counts as empty, like one without words.
        static string Text(StorePage page, string part) => page.Object.Find("3")!.Find(part)?.Below<Label>()!.Text ?? "";
    }

    /// <summary>
    /// The configuration is read once, and the rest is left to the clock and the number of runs.
    /// The rounds fall at 0, 1.5 and 3 hours. The sale starts after one hour and, if it ends, does
    /// so after two, so the three rounds find it closed, open and over. An ED of 0 sets no end.
    /// </summary>
    [Theory]
    [InlineData("Coin", true, 0, false)]
    [InlineData("Coin", false, 0, true)]
    [InlineData("Coin", false, 9, false)]
    [InlineData("Free", false, 9, false)]
    public void A_sale_of_a_region_begins_and_ends_while_the_game_is_open(string money, bool ends, int runs, bool stays)
    {
        RegionCustomer.Connect(GameProfile.SharedInstance);
        _player.LastPlayedRegion = 7;
        long start = new DateTimeOffset(_now.AddHours(1)).ToUnixTimeSeconds();
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                2;RegDisplayInfo;{"ID":7,"PRC":1000,"PCT":"Coin"}
                3;DealData;{"DID":1,"PID":"7","DPT":"Region","DDT":"Sale","IE":true,"CT":"{{money}}","P":"50","DC":[{"T":"R","Mn":0,"Mx":8}],"SD":{{start}},"ED":{{(
                    ends ? start + 3600 : 0
                )}}}
                """
            )
        );
        PromoReaders.Finish();
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        foreach (bool isOn in (bool[])[false, true, stays])
        {
            // The map is opened anew in each round and gets a tick before the price is read.
            ui.PushMenu("FE_RegionSelect");
            _world.Tick();
            var regions = ZPWorldInfo.RegionMgr;
            // A free region is asked for its flag, one for coins must cost exactly the 50 of the
            // deal and not the usual 1000.
            Assert.Equal(isOn, money == "Free" ? regions.IsLimitedTimeFree(7) : regions.GetRegionPrice(7) == 50);
            ui.PopActive();
            // Nine runs exceed the upper limit of 8 in the deal's condition, which ends the sale
            // for this player even without an end in time.
            if (_now.Hour > 10)
                _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, runs);
            _now = _now.AddHours(1.5);
        }
    }

    /// <summary>What has begun for newcomers they keep to its end, although they are none any more when the configuration comes again.</summary>
    [Fact]
    public void A_sale_of_a_character_for_newcomers_lasts_to_its_end_in_the_store_and_on_his_page()
    {
        // The same deal comes three times. With 9 runs the player is past the limit of 5, yet
        // keeps the 50 he was offered before. The third round shows that a sale under way still
        // takes over a new price, 40.
        foreach (var (runs, price) in ((int, int)[])[(0, 50), (9, 50), (0, 40)])
        {
            _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, runs);
            Assert.True(
                new PromoFile().ProcessPromo(
                    $$"""
                    1;CharData;{"CID":3,"PCT":"Coin","PRC":1000}
                    2;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"Sale","IE":true,"CT":"Coin","P":"{{price}}","DU":60,"DC":[{"T":"R","Mn":-1,"Mx":5}]}
                    """
                )
            );
            PromoReaders.Finish();
            // The store's offer and the character's own price are compared together, as they must
            // not drift apart.
            Assert.Equal(($"3:{price}", price), (Offers(), CharacterManager.GetCharacterDataByCharacterId(3)!.Price!.GetCost()));
        }
    }

    /// <summary>The configuration may still name a later sale that has long ended.</summary>
    [Fact]
    public void A_sale_for_newcomers_ends_for_a_player_with_more_runs()
    {
        // The first deal sets an end, not a duration as the deal of the test above does. The
        // second, at 30, has an end that has passed and must not win over the first, nor serve as
        // the usual price.
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;CharData;{"CID":3,"PCT":"Coin","PRC":1000}
                2;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"Sale","IE":true,"CT":"Coin","P":"50","ED":1780000000,"DC":[{"T":"R","Mn":-1,"Mx":5}]}
                3;DealData;{"DID":2,"PID":"3","DPT":"Character","DDT":"Sale","IE":true,"CT":"Coin","P":"30","ED":1700000000}
                """
            )
        );
        PromoReaders.Finish();
        foreach (var (runs, price) in ((int, int)[])[(0, 50), (9, 1000)])
        {
            _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, runs);
            // No configuration is read again here. SettleOffers alone has to notice that 9 runs
            // are more than 5 and bring back the 1000.
            Store.SettleOffers();
            Assert.Equal(price, CharacterManager.GetCharacterDataByCharacterId(3)!.Price!.GetCost());
        }
    }

    /// <summary>A price in coins must not be taken for one in gems.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("-3")]
    [InlineData("1,000")]
    public void A_sale_without_a_readable_price_leaves_the_usual_one(string price)
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;CharData;{"CID":3,"PCT":"Coin","PRC":2000}
                2;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"Sale","IE":true,"CT":"Special","P":"{{price}}"}
                """
            )
        );
        PromoReaders.Finish();
        var usual = CharacterManager.GetCharacterDataByCharacterId(3)!.Price!;
        // The currency is checked along with the number: taking over only the deal's currency
        // would turn 2000 coins into 2000 gems. No offer may be left in the store either.
        Assert.Equal((CostType.Coin, 2000, ""), (usual.GetCostType(), usual.GetCost(), Offers()));
    }

    /// <summary>On sale together or one after the other.</summary>
    [Fact]
    public void Sales_of_a_character_and_a_region_with_the_same_number_do_not_mix_up_their_prices()
    {
        // Both deals also have the same deal number, so only the product type can tell them apart.
        const string region = """1;DealData;{"DID":1,"PID":"7","DPT":"Region","DDT":"Sale","IE":true,"CT":"Special","P":"9"}""",
            runner = """1;DealData;{"DID":1,"PID":"7","DPT":"Character","DDT":"Sale","IE":true,"CT":"Coin","P":"50"}""";
        RegionCustomer.Connect(GameProfile.SharedInstance);
        Store.TakeProgress(GameProfile.SharedInstance.ProfileData);
        // Each round brings a configuration without the deal of the round before, or with both. In
        // the second the region must be back at 2000 while the character falls to 50, and in the
        // third both sales hold side by side.
        foreach (
            var (deals, offers, runnerCosts, regionCosts) in ((string, string, int, int)[])
                [
                    (region, "Region 9", 1000, 9),
                    (runner, "Character 50", 50, 2000),
                    (region + "\n" + runner, "Region 9, Character 50", 50, 9),
                ]
        )
        {
            Assert.True(
                new PromoFile().ProcessPromo(
                    $$"""
                    1;CharData;{"CID":7,"PCT":"Coin","PRC":1000}
                    2;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                    3;RegDisplayInfo;{"ID":7,"PRC":2000,"PCT":"Coin"}
                    {{deals}}
                    """
                )
            );
            PromoReaders.Finish();
            Assert.Equal(
                (offers, runnerCosts, regionCosts),
                (
                    string.Join(", ", Store.GetDealStoreItems().Select(static item => $"{item.ProductData.ProductType} {item.Price}")),
                    CharacterManager.GetCharacterDataByCharacterId(7)!.Price!.GetCost(),
                    ZPWorldInfo.RegionMgr.GetRegionPrice(7)
                )
            );
        }
    }

    /// <summary>
    /// The character and the region are both number 7 and both on sale. The region is bought for
    /// real money, and the deal for the character must still stand at 50 afterwards.
    /// </summary>
    [Fact]
    public void Buying_a_region_leaves_the_character_with_the_same_number_on_sale()
    {
        RegionCustomer.Connect(GameProfile.SharedInstance);
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;CharData;{"CID":7,"PCT":"Coin","PRC":1000}
                2;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                3;RegDisplayInfo;{"ID":7,"DN":"Peak"}
                4;DealData;{"DID":1,"PID":"7","DPT":"Character","DDT":"Sale","IE":true,"CT":"Coin","P":"50","DOP":true}
                5;DealData;{"DID":2,"PID":"7","DPT":"Region","DDT":"Sale","IE":true,"CT":"RealMoney","P":"6"}
                """
            )
        );
        PromoReaders.Finish();
        TakeMoney();
        // The second offer is the region's, as the deals keep the order of the configuration here.
        Till.PurchaseProduct(Store.GetDealStoreItems()[1], "Test");
        Assert.Equal((true, "7:50"), (ZPWorldInfo.RegionMgr.IsRegionPurchased(7), Offers()));
    }

    /// <summary>The end of a sale may be a moment, or what the clock shows, wherever the player is.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Restarting_the_game_does_not_prolong_a_sale(bool isClockReading)
    {
        // The sale has one hour left. ADL chooses how the end is written: as a reading of the
        // clock, or as a moment in time.
        var end = Time.LocalNow.AddHours(1);
        DealData deal = new();
        deal.FromDict(
            new()
            {
                ["IE"] = true,
                ["CT"] = "Coin",
                ["P"] = "50",
                ["ADL"] = isClockReading,
                ["ED"] = isClockReading ? Epoch.ClockSeconds(end) : Epoch.Seconds(end),
            }
        );
        ItemUnlockInfo price = new() { Cost = 1000 },
            afterStart = new();
        price.Take(deal);
        // Writing the price out and reading it into a new object stands for a restart. The end of
        // the sale and the usual price must both be in there, or the 1000 could not return two
        // hours later.
        afterStart.FromDict(price.ToDict());
        Assert.Equal(50, afterStart.GetCost());
        _now = _now.AddHours(2);
        Assert.Equal(1000, afterStart.GetCost());
    }

    /// <summary>
    /// The sale is taken back in three ways: its line is missing, its line comes with an end long
    /// past, or its line is missing although its own end lay far ahead.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("""4;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"Sale","CT":"Coin","P":"50","IE":true,"ED":1000000}""")]
    [InlineData("", ",\"ED\":1900000000")]
    public void A_sale_ends_when_the_configuration_takes_it_back(string line, string end = "")
    {
        // The blank line at the end leaves a line break, so the deal can be appended as a line of
        // its own. Character 5 has a deal but no data, and so never shows up among the offers.
        const string common = """
            1;CharData;{"CID":3,"PCT":"Coin","PRC":1000}
            2;CharacterDisplayOrder;{"DO":[3]}
            3;DealData;{"DID":1,"PID":"5","DPT":"Character","DDT":"Sale","CT":"Coin","P":"50","IE":true}

            """;
        Store.TakeProgress(GameProfile.SharedInstance.ProfileData);
        foreach (
            var (deal, price, offers) in ((string, int, string)[])
                [
                    (
                        $$"""4;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"Sale","CT":"Coin","P":"50","IE":true{{end}}}""",
                        50,
                        "3:50"
                    ),
                    (line, 1000, ""),
                ]
        )
        {
            Assert.True(new PromoFile().ProcessPromo(common + deal));
            PromoReaders.Finish();
            Assert.Equal((price, offers), (CharacterManager.GetCharacterDataByCharacterId(3)!.Price!.GetCost(), Offers()));
        }
    }

    /// <summary>Neither a pack that is gone nor a price that stays for ever: each save remembers the deal.</summary>
    [Theory]
    [InlineData("Sale")]
    [InlineData("Showcase")]
    [InlineData("Sale", true)]
    public void A_product_has_its_usual_price_again_when_its_deal_is_taken_back(string kind, bool isLast = false)
    {
        // With isLast the other deals are taken out as well, so that the configuration without
        // this one holds no deal at all. Reading none must also clear the old one.
        string lines = string.Join('\n', Lines.Split('\n').Where(line => !isLast || !line.Contains("DealData")));
        string deal = "10;DealData;" + $$"""{"DID":7,"PID":"power","DPT":"ContentPack","DDT":"{{kind}}","IE":true,"CT":"Coin","P":"1"}""";
        var power = Store.StoreItemsDict["power"];
        // On, off and on again, so a deal that was taken back can also return.
        foreach (bool isOn in (bool[])[true, false, true])
        {
            Assert.True(new PromoFile().ProcessPromo(lines + "\n" + (isOn ? deal : "")));
            PromoReaders.Finish();
            // While its deal lasts the pack costs 1 and is missing from the bundles. Afterwards it
            // costs 500 and is among them again.
            Assert.Equal((isOn ? "1" : "500", !isOn), (power.Price, Store.GetBundleStoreItems().Contains(power)));
            Assert.Equal(isOn && kind == "Showcase", Store.GetShowcaseDealStoreItem() == power);
        }
    }

    /// <summary>
    /// A free deal needs no price and costs 0. The others replace both the currency and the amount
    /// of the usual 1000 coins.
    /// </summary>
    [Theory]
    [InlineData("Sale", "Free", "", 0)]
    [InlineData("Limited", "Special", "7", 7)]
    [InlineData("Showcase", "Coin", "70", 70)]
    public void Every_kind_of_deal_for_a_character_also_changes_the_price_on_his_page(string kind, string currency, string price, int pays)
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;CharData;{"CID":3,"PCT":"Coin","PRC":1000}
                2;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"{{kind}}","CT":"{{currency}}","P":"{{price}}","IE":true}
                """
            )
        );
        PromoReaders.Finish();
        var own = CharacterManager.GetCharacterDataByCharacterId(3)!.Price!;
        Assert.Equal((currency, pays), (own.GetCostType().ToString(), own.GetCost()));
    }

    /// <summary>
    /// Only a plain number in coins is taken. Words after the number make it unreadable, and real
    /// money and ads are not accepted here, so the usual 5 stays. Unlike other tests, this one does
    /// not call TakeMoney.
    /// </summary>
    [Theory]
    [InlineData(CostType.Coin, "3", "3")]
    [InlineData(CostType.Coin, "3 coins", "5")]
    [InlineData(CostType.RealMoney, "¥3", "5")]
    [InlineData(CostType.Ad, "1", "5")]
    public void A_sale_in_a_currency_that_is_not_accepted_leaves_the_usual_price(CostType money, string price, string pays)
    {
        var deal = CheaperCoins();
        (deal.DealCostType, deal.Price) = (money, price);
        Offer(deal);
        Assert.Equal(pays, Store.GetNormalStoreItems().Single(static item => item.ProductId == "coins").Price);
    }

    /// <summary>A region comes from the map, too, and a power from a new rank. One that does not exist is never sold.</summary>
    [Theory]
    [InlineData("Coin")]
    [InlineData("RealMoney")]
    public void A_power_or_region_that_the_player_got_elsewhere_is_no_longer_on_sale(string money)
    {
        TakeMoney();
        Assert.True(
            new PromoFile().ProcessPromo(
                Lines
                    + "\n"
                    + $$"""
                    10;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                    11;RegDisplayInfo;{"ID":7,"DN":"Peak"}
                    12;DealData;{"DID":5,"PID":"7","DPT":"Region","DDT":"Sale","IE":true,"CT":"{{money}}","P":"50","DLM":1}
                    13;DealData;{"DID":7,"PID":"99","DPT":"Region","DDT":"Sale","IE":true,"CT":"{{money}}","P":"50","DLM":1}
                    14;DealData;{"DID":6,"PID":"power","DPT":"ContentPack","DDT":"Sale","IE":true,"CT":"{{money}}","P":"60","DLM":1}
                    """
            )
        );
        PromoReaders.Finish();
        // Region 99 has a deal but no data of its own, so it is missing from the offers from the
        // start.
        Assert.Equal("daily: 7:50 power:60", Offers());
        // Both are acquired without the store, and no configuration is read afterwards. The offers
        // must leave out by themselves what the player already has.
        _player.powersPurchased.Add(3);
        ZPWorldInfo.RegionMgr.MarkRegionAsPurchased(7);
        Assert.Equal("daily:", Offers());
    }
}
