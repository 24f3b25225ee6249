/*
 * Puts products and deals into the store through configuration lines, then buys, moves the clock
 * or restarts, and checks what is on offer and what the player owns. The StoreKit base supplies
 * the player, the clock _now, the basic configuration Lines and helpers such as Earn, Buy and
 * Offers. New lines go through ProcessPromo and then PromoReaders.Finish before the store is
 * looked at. Offers gives the deals as text, such as "daily: pack:4", product before price. Many
 * expected sums rest on fixed prices: the pack costs 4 of the special currency and brings 300
 * coins.
 */
namespace Zephyrine.Tests;

/// <summary>Which deals are on offer, and how often.</summary>
public sealed class DealTests : StoreKit
{
    [Fact]
    public void The_page_with_real_merchandise_is_offered_from_its_first_day_on()
    {
        List<string> opened = [];
        _world.Browse = page => opened.Add(page.ToString());
        MerchandiseConfigData line = new();
        (line.CurrMerchandiseData.URL, line.CurrMerchandiseData.StartDate) = ("https://example.invalid/shirts", _now.AddDays(1));
        // Serialised once, before the loop, so the start date stays one day after the first pass
        // while the loop moves the clock by two. The page is therefore still closed when day is 0,
        // with nothing opened, and open when day is 1, with one page opened.
        string text =
            line.Serialize() + "\n10;DealData;" + """{"DID":9,"PID":"merchandise","DPT":"Free","DDT":"Sale","IE":true,"CT":"Free"}""";
        for (int day = 0; day < 2; day++, _now = _now.AddDays(2))
        {
            Assert.True(new PromoFile().ProcessPromo(text));
            PromoReaders.Finish();
            foreach (var item in Store.GetDealStoreItems())
                item.UGUICallbackFunction!(item);
            Assert.Equal(day, opened.Count);
            // A player who has opened the store has seen the ware, though the configuration names no day on which it is new.
            Assert.Equal(0, Store.CountNews());
        }
    }

    [Fact]
    public void A_deal_with_a_purchase_limit_sells_no_more_than_that()
    {
        var deal = CheaperCoins();
        deal.DealLimits = [new() { Uses = 1, TimeSpanInSeconds = 3600 }];
        Offer(deal);
        Earn(0, 10);
        // The last time, the clock was set back.
        foreach (double hours in (double[])[0, 2, 0, -0.01])
        {
            _now = _now.AddHours(hours);
            Buy("coins");
        }
        // The clock stood at 0, 2, 2 and 1.99 hours. The first two purchases go through, as the
        // limit's hour passed between them; the third finds the limit used up, and the fourth must
        // too, although time has run backwards. That makes 2 × 1500 = 3000 coins and leaves 10 − 2
        // × 2 = 6 of the special currency.
        Assert.Equal((3000, 6), (_player.CoinCount, _player.SpecialCurrencyCount));
    }

    /// <summary>The player had uses left when the configuration lowered their number: no waiting time had begun that could end.</summary>
    [Fact]
    public void A_lowered_purchase_limit_does_not_lock_a_deal_for_ever()
    {
        Earn(0, 100);
        // With 3 uses both purchases succeed, which gives 3000 coins and leaves one use. With the
        // limit lowered to 1 that use is still good, so one more purchase succeeds and the other
        // is refused: 4500. The refusal must come with a waiting time that ends, or the purchase
        // two hours later would fail.
        foreach (int uses in (int[])[3, 1])
        {
            var deal = CheaperCoins();
            deal.DealLimits = [new() { Uses = uses, TimeSpanInSeconds = 3600 }];
            Offer(deal);
            Buy("coins");
            Buy("coins");
        }
        Assert.Equal(4500, _player.CoinCount);
        _now = _now.AddHours(2);
        Buy("coins");
        Assert.Equal(6000, _player.CoinCount);
    }

    /// <summary>Money that comes without being asked for is honoured, and counts.</summary>
    [Fact]
    public void A_deal_for_real_money_keeps_its_purchase_limit()
    {
        Offer(
            new()
            {
                DealId = 9,
                ProductId = "gems",
                ProductType = DealProductType.Product,
                IsEnabled = true,
                DealLimits = [new() { Uses = 2, TimeSpanInSeconds = 3600 }],
            }
        );
        TakeMoney();
        Buy("gems");
        // A success that no Buy asked for. It pays out and takes the second of the two uses, so
        // the Buy after it is refused: 2 × 50 = 100 of the special currency, for 2 × 6 = 12 in
        // money.
        Till.HandlePurchaseSuccess("gems");
        Buy("gems");
        Assert.Equal((100, 12f), (_player.SpecialCurrencyCount, GameProfile.SharedInstance.ProfileData.allRmb));
        _now = _now.AddHours(2);
        Buy("gems");
        Assert.Equal(150, _player.SpecialCurrencyCount);
    }

    /// <summary>Neither a new start nor a new configuration gives an hour back, or a second chance.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_ended_or_sold_out_deal_does_not_come_back_after_a_new_start(bool isBought)
    {
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        // Looking at the offers also starts the pack's limited time, so the two hours added below
        // are enough to end it.
        Assert.Equal("daily: pack:4", Offers());
        if (isBought)
        {
            // Keeps the sale from switching off the product itself, so that the deal's own record
            // has to hold it back afterwards.
            Store.StoreItemsDict["pack"].ProductData.DisableOnPurchase = false;
            Earn(0, 4);
            Buy("pack");
        }
        else
            _now = _now.AddHours(2);
        // Each round writes the progress out, sends it through JSON as a save would be, empties
        // the deals, configures anew and reads the progress back. The second round shows that a
        // state which was itself restored is written out again without loss.
        for (int start = 0; start < 2; start++)
        {
            var data = GameProfile.SharedInstance.ProfileData;
            Store.GiveBackProgress(data);
            data.ProductAndDealsDict = (Dict)Json.Read(Json.Write(data.ProductAndDealsDict))!;
            foreach (var item in Store.StoreItemsDict.Values)
                item.ItemDeals.Clear();
            Configure();
            Store.TakeProgress(data);
            Assert.Equal("daily:", Offers());
        }
    }

    /// <summary>
    /// One price for players who have paid before and one for all others, or one sale after the other: each line names the same deal.
    /// </summary>
    [Theory]
    [InlineData(""","DC":[{"T":"P","Mn":-1,"Mx":0}]""", ""","DC":[{"T":"P","Mn":1,"Mx":-1}]""")]
    [InlineData(""","ED":1774000000""", ""","SD":1774000000""")]
    public void Of_several_lines_for_one_deal_the_one_for_this_player_counts(string first, string second)
    {
        // Both orders are read so that the position of a line cannot decide. The player has not
        // paid yet and the first sale is still running, so price 4 has to win in both rows.
        foreach (bool isTurned in (bool[])[false, true])
        {
            string[] lines = [Line(4, first), Line(3, second)];
            if (isTurned)
                Array.Reverse(lines);
            Assert.Equal("4", Read(lines));
        }
        (_player.iapPurchaseCount, _now) = (1, _now.AddDays(30));
        // The payment matters to the row with conditions, the thirty days to the row with dates;
        // both are set together so that one check serves either. Price 3 must now win in both
        // orders.
        Assert.Equal(("3", "3"), (Read(Line(4, first), Line(3, second)), Read(Line(3, second), Line(4, first))));

        static string Line(int price, string terms) =>
            $$"""9;DealData;{"DID":9,"PID":"coins","DPT":"Product","DDT":"Sale","IE":true,"CT":"Special","P":"{{price}}"{{terms}}}""";

        static string? Read(params string[] lines)
        {
            Assert.True(new PromoFile().ProcessPromo(Lines + "\n" + string.Join('\n', lines)));
            PromoReaders.Finish();
            return Store.StoreItemsDict["coins"].GetActiveDeal()?.Price;
        }
    }

    /// <summary>A chest and a pack as well as coins. No badge leads to the other page for them.</summary>
    [Fact]
    public void An_offer_for_the_coin_page_only_can_be_bought_there()
    {
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        Earn(0, 4);
        foreach (string id in (string[])["daily", "pack"])
        foreach (var deal in Store.StoreItemsDict[id].ItemDeals)
            deal.ShouldShowOnCurrencyScreen = deal.DontShowOnDealScreen = true;
        // The flags just set take both offers off the deal page, so they must not be counted as
        // news there either.
        Assert.Equal(0, Store.CountNews());
        var page = Canvas.Create("view").Object.Add(new MoneyPage());
        page.Build(0);
        page.Refresh();
        foreach (string id in (string[])["daily", "pack"])
            page.Object.Find(id)!.Below<DeedButton>()!.Object.Get<Button>()!.Press();
        // The pack brings 300 coins for the 4 that were earned, and the free chest the other 200.
        Assert.Equal((500, 0), (_player.CoinCount, _player.SpecialCurrencyCount));
    }

    /// <summary>An offer with a chest and coins, and then without the coins.</summary>
    [Fact]
    public void The_coin_page_of_the_store_shows_each_offer_once()
    {
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        var pack = Store.StoreItemsDict["pack"];
        pack.ItemDeals[0].ShouldShowOnCurrencyScreen = true;
        pack.ProductData.Contents.Add(new() { ContentType = RewardType.Chest, ContentChestID = "daily" });
        var page = Canvas.Create("view").Object.Add(new MoneyPage());
        page.Build(0);
        page.Refresh();
        // The pack now holds coins and a chest but is placed by its coins, so the heading of the
        // chest section stays hidden.
        Assert.False(page.Object.Find("宝箱")!.Active);
        // Without coins the pack has to move to the chest row of the same page. Single also fails
        // if a second tile for it is still showing elsewhere.
        pack.ProductData.Contents.RemoveAll(static content => content.ContentType == RewardType.Coins);
        page.Refresh();
        Assert.True(page.Object.Find("宝箱")!.Active);
        Assert.Equal(
            "宝箱Row",
            page.Object.AllBelow<GoodsTile>().Single(static tile => tile.Object.Active && tile.Object.Name == "pack").Object.Parent!.Name
        );
    }

    [Fact]
    public void A_showcase_deal_takes_the_featured_place_before_a_pack_that_saves_more()
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;ProductData;{"PID":"bag","PT":"Product","IE":true,"CT":"Coin","P":"6000","Q":{"Special":9}}
                1;ProductData;{"PID":"a","PT":"ContentPack","IE":true,"CT":"Special","P":"8","C":[{"CT":"Coins","CV":5}]}
                2;DealData;{"DID":1,"PID":"a","DPT":"ContentPack","DDT":"Sale","IE":true,"CT":"Special","P":"2"}
                2;DealData;{"DID":2,"PID":"bag","DPT":"Product","DDT":"Showcase","IE":true,"CT":"Coin","P":"4500","UST":true}
                """
            )
        );
        PromoReaders.Finish();
        // Pack a falls from 8 to 2, a saving of 75%, and the bag from 6000 to 4500, which is 1500
        // / 6000 = 25%. The bag is featured all the same, because its deal is of the type
        // Showcase.
        Assert.Equal(
            ("-25%", "6,000", "4,500"),
            (Text<DealPage>("Featured", "Ribbon"), Text<DealPage>("Featured", "Was"), Text<DealPage>("Featured", "Deed"))
        );
        Assert.Equal("-25%", Text<MoneyPage>("bag", "Badge"));

        // Builds a page of its own for each text and looks for the part below the named card, so
        // one helper serves both the deal page and the coin page.
        static string Text<T>(string card, string part)
            where T : StorePage, new()
        {
            var page = Canvas.Create("view").Object.Add(new T());
            page.Build(0);
            page.Refresh();
            return page.Object.Find(card)!.Find(part)!.Below<Label>()!.Text;
        }
    }

    /// <summary>The other save may be older than the offer.</summary>
    [Fact]
    public void After_changing_to_another_save_deals_not_bought_in_it_are_on_offer()
    {
        var data = GameProfile.SharedInstance.ProfileData;
        Store.GiveBackProgress(data);
        // Kept as text and taken before the deal is configured: the purchase below cannot change
        // it, and it holds no record of the deal.
        var (other, order) = (Json.Write(data.ProductAndDealsDict), Json.Write(data.ProductAndDealsOrderDict));
        const string deal =
            """10;DealData;{"DID":7,"PID":"coins","DPT":"Product","DDT":"Sale","IE":true,"CT":"Special","P":"2","DOP":true}""";
        Assert.True(new PromoFile().ProcessPromo(Lines + "\n" + deal));
        PromoReaders.Finish();
        Earn(0, 2);
        Assert.Contains("coins:2", Offers());
        Buy("coins");
        Assert.DoesNotContain("coins", Offers());
        (data.ProductAndDealsDict, data.ProductAndDealsOrderDict) = ((Dict)Json.Read(other)!, (Dict)Json.Read(order)!);
        // Here the older progress replaces that of the player who bought. Its silence about the
        // deal must be read as not bought, so the offer returns at its price of 2.
        Store.TakeProgress(data);
        Assert.Contains("coins:2", Offers());
    }

    /// <summary>The deal would show a time to wait that has long passed.</summary>
    [Fact]
    public void A_deal_limited_to_no_purchase_at_all_is_not_on_offer()
    {
        // The use taken away here is that of the daily chest. The player lacks the runs that the
        // pack asks for, so nothing is left to offer.
        Assert.True(new PromoFile().ProcessPromo(Lines.Replace("\"USES\":1", "\"USES\":0")));
        PromoReaders.Finish();
        Assert.Equal("", Offers());
    }

    /// <summary>A deal that says nothing of money leaves its product as free as it was.</summary>
    [Fact]
    public void A_store_deal_that_rewards_a_visit_to_a_web_page_pays_once()
    {
        List<string> opened = [];
        _world.Browse = page => opened.Add(page.ToString());
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;ProductData;{"PID":"visit","PT":"Free","IE":true,"CT":"Free","Q":{"Coin":40}}
                2;DealData;{"DID":1,"PID":"visit","DPT":"Free","DDT":"Sale","IE":true,"LU":"https://example.invalid/news","DOP":true}
                """
            )
        );
        PromoReaders.Finish();
        // Single demands that exactly one deal is on offer. Its callback opens the page and pays
        // the 40 coins, after which the deal has to be gone so that the reward cannot be fetched
        // twice.
        Store.GetDealStoreItems().Single().UGUICallbackFunction!(Store.StoreItemsDict["visit"]);
        Assert.Equal((1, 40), (opened.Count, _player.CoinCount));
        Assert.Empty(Store.GetDealStoreItems());
    }

    /// <summary>Whatever an older save says. These deals need no line in the configuration.</summary>
    [Theory]
    [InlineData("https://example.invalid/game", false, "follow_on_twitter:")]
    [InlineData("https://example.invalid/game", true, "")]
    [InlineData("", false, "")]
    public void A_reward_for_visiting_a_page_is_offered_only_while_its_address_is_configured(string page, bool wasThere, string offers)
    {
        const string deal = """{"DID":0,"PID":"follow_on_twitter","DPT":"Free","DDT":"Sale","IE":true,"CT":"Free"}""";
        _world.Settings.Set("TwitterURL", page);
        var data = GameProfile.SharedInstance.ProfileData;
        data.HasLikedOnTwitter = wasThere;
        // The save holds both product and deal as enabled. In the rows that expect no offer, it is
        // the earlier visit or the empty address that has to hold the deal back.
        data.ProductAndDealsDict = (Dict)
            Json.Read($$"""{"P":[{"PID":"follow_on_twitter","PT":"Free","IE":true,"CT":"Free"}],"D":[{{deal}}]}""")!;
        // The first configuration has no line for the deal; the second names it with id 4 instead
        // of 0. What is offered must be the same in both, whatever the progress taken over
        // afterwards says.
        foreach (string line in (string[])["1;Scrolls;{}", "1;DealData;" + deal.Replace(":0", ":4")])
        {
            Assert.True(new PromoFile().ProcessPromo(line));
            PromoReaders.Finish();
            Store.TakeProgress(data);
            Assert.Equal(offers, Offers());
        }
    }

    /// <summary>A chest that is free without a deal could be opened without end.</summary>
    [Fact]
    public void A_chest_is_free_only_through_a_deal()
    {
        var chest = Store.StoreItemsDict["daily"];
        chest.ProductData.IsDealRequired = false;
        chest.ItemDeals.Clear();
        // Called directly, past any page, because the callback has to refuse by itself; being
        // missing from the list of chests would not be enough.
        chest.UGUICallbackFunction!(chest);
        Assert.Equal((0, 0), (Store.GetChestStoreItems().Count, _player.CoinCount));
    }

    [Fact]
    public void A_timed_offer_begins_when_it_is_first_seen_and_vanishes_when_bought()
    {
        Assert.Equal("daily:", Offers());
        // Three runs meet the pack's condition. Before them the daily chest is the sole offer.
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        Assert.Equal("daily: pack:4", Offers());
        // This is still inside the pack's limited time, and reading the configuration again must
        // not drop the running offer.
        _now = _now.AddMinutes(59);
        Configure();
        Assert.Equal("daily: pack:4", Offers());
        Earn(0, 9);
        // The first purchase takes 4 of the 9 and brings 300 coins. The second finds no deal any
        // more and must take nothing, so 5 remain.
        Buy("pack");
        Buy("pack");
        Assert.Equal((300, 5, "daily:"), (_player.CoinCount, _player.SpecialCurrencyCount, Offers()));
        Configure();
        Assert.Equal("daily:", Offers());
    }

    /// <summary>
    /// The player has four runs. Both bounds include their own value, so 4 to 4 succeeds, and -1
    /// leaves a side open. Leaving Mx out is not the same as -1: four runs are then too many. In
    /// the fourth row the exceeded maximum of 3 decides the result although it stands second. An
    /// empty list sets no condition.
    /// </summary>
    [Theory]
    [InlineData("""[{"T":"R","Mn":5,"Mx":-1}]""", DealConstraintStatus.Failed)]
    [InlineData("""[{"T":"R","Mn":4,"Mx":4}]""", DealConstraintStatus.Success)]
    [InlineData("""[{"T":"R","Mn":4}]""", DealConstraintStatus.FailedMax)]
    [InlineData("""[{"T":"C","Mn":1000,"Mx":-1},{"T":"R","Mn":-1,"Mx":3}]""", DealConstraintStatus.FailedMax)]
    [InlineData("[]", DealConstraintStatus.Success)]
    public void A_deal_is_offered_only_to_players_who_meet_its_conditions(string constraints, DealConstraintStatus expected)
    {
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 4);
        DealData deal = new();
        deal.FromDict((Dict)Json.Read($$"""{"DID":1,"PID":"x","DPT":"Free","DDT":"Sale","IE":true,"CT":"Free","DC":{{constraints}}}""")!);
        Assert.Equal(expected, deal.DealConstraintsStatus());
    }

    /// <summary>A region on the map, or a runner on his page.</summary>
    [Fact]
    public void A_region_is_no_longer_offered_for_real_money_when_its_product_is_gone()
    {
        TakeMoney();
        const string map = """
            1;RegDisplayInfo;{"ID":7}
            9;ProductData;{"PID":"map","PT":"ContentPack","IE":true,"CT":"RealMoney","P":"¥30","C":[{"CT":"Region","CV":7}]}
            """;
        // The second pass reads the basic lines without the map. The product known from the first
        // pass has to go, so that FindForMoney gives null for region 7 instead of the earlier
        // offer.
        foreach (string product in (string[])[map, ""])
        {
            Assert.True(new PromoFile().ProcessPromo($"{Lines}\n{product}"));
            PromoReaders.Finish();
            Assert.Equal(product != "", Store.FindForMoney(RewardType.Region, 7) is not null);
        }
    }
}
