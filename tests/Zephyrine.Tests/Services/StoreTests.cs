namespace Zephyrine.Tests;

public sealed class StoreTests : IDisposable
{
    /// <summary>A chest once a day, a pack that is cheaper for an hour, and goods of all kinds.</summary>
    const string Lines = """
        0;Potions;{"PEDK":true}
        0;CharData;{"CID":2}
        0;CharData;{"CID":4}
        0;AttachmentData;{"CID":2}
        0;PetData;{"CID":2}
        0;PetData;{"CID":3}
        1;Chest;{"ID":"daily","DN":"Chest","CT":"Chest","L":[{"W":1,"R":[{"T":"Coins","V":200}]}]}
        2;ProductData;{"PID":"daily","PT":"Chest","IE":true,"CT":"Free","IDR":true}
        3;ProductData;{"PID":"coins","PT":"Product","IE":true,"CT":"Special","P":"5","Q":{"Coin":1500}}
        4;ProductData;{"PID":"broken","PT":"Product","IE":true,"CT":"Coin","P":"-5","Q":{"Special":1}}
        5;ProductData;{"PID":"gems","PT":"Product","IE":true,"CT":"RealMoney","P":"¥6.00","Q":{"Special":50}}
        6;ProductData;{"PID":"power","PT":"ContentPack","IE":true,"CT":"Coin","P":"500","C":[{"CT":"Power","CV":3}]}
        7;ProductData;{"PID":"pack","PT":"ContentPack","IE":true,"CT":"Special","P":"10","DOP":true,"IDR":true,"C":[{"CT":"Coins","CV":300},{"CT":"Power","CV":3}]}
        8;ProductData;{"PID":"gift","PT":"ContentPack","IE":true,"CT":"RealMoney","P":"6","C":[{"CT":"Power","CV":3},{"CT":"Gems","CV":5}]}
        8;ProductData;{"PID":"future","PT":"Product","IE":true,"CT":"Coin","P":"1","MnAV":"99.0","Q":{"Special":1}}
        9;DealData;{"DID":1,"PID":"daily","DPT":"Free","DDT":"Sale","IE":true,"CT":"Free","DLM":2,"LIMITS":[{"USES":1,"TIMESPAN":86400,"LOCAL":false,"UNAVAILTXT":"{0}"}]}
        9;DealData;{"DID":2,"PID":"pack","DPT":"ContentPack","DDT":"Limited","IE":true,"CT":"Special","P":"4","DU":60,"SP":true,"DOP":true,"DC":[{"T":"R","Mn":3,"Mx":-1}]}
        """;

    readonly World _world = new() { Random = new(1) };
    readonly PlayerStats _player = GameProfile.GetActiveUserData();
    DateTime _now = new(2026, 3, 1, 10, 0, 0, DateTimeKind.Utc);

    static ZPKorvexStoreManager Store => ZPKorvexStoreManager.Instance;
    static ProductData FirstCharge => Store.StoreItemsDict[GiftSystem.FirstCharge].ProductData;
    static ZPKeldaStoreManager Till => ZPKeldaStoreManager.Instance;

    public StoreTests()
    {
        _world.Clock.Calendar = () => _now;
        PowerStore.Powers.Add(new() { PowerID = 3 });
        Configure();
        GameProfile.SharedInstance.Share(Store.TakeProgress, Store.GiveBackProgress);
        // The gift for a first payment comes on top, and has its own test.
        FirstCharge.IsEnabled = false;
    }

    public void Dispose() => _world.Dispose();

    static void Configure()
    {
        Assert.True(new PromoFile().ProcessPromo(Lines));
        PromoReaders.Finish();
    }

    void Earn(int coins, int gems = 0)
    {
        _player.AwardCurrency(RewardType.Coins, coins, "Test");
        _player.AwardCurrency(RewardType.Gems, gems, "Test");
    }

    static void Buy(string id) => Till.PurchaseProduct(Store.StoreItemsDict[id], "Test");

    static void Offer(DealData deal) => Store.StoreItemsDict[deal.ProductId].AddDealData(deal);

    static DealData CheaperCoins() =>
        new()
        {
            DealId = 9,
            ProductId = "coins",
            ProductType = DealProductType.Product,
            DealCostType = CostType.Special,
            IsEnabled = true,
            Price = "2",
        };

    static string Offers() => string.Join(" ", Store.GetDealStoreItems().Select(item => $"{item.ProductId}:{item.Price}"));

    /// <summary>The words of an offer may say anything, such as "20% off", and stand in many places.</summary>
    [Theory]
    [InlineData("", "1,500", "Cheap!", false)]
    [InlineData(""","DQ":{"Coin":3000}""", "3,000", "1,500", true)]
    public void A_cheaper_coin_pack_says_how_many_coins_it_holds(string more, string amount, string above, bool isStruck)
    {
        string offer = """9;DealData;{"DID":9,"PID":"coins","DPT":"Product","CT":"Special","P":"4","DSC":"Cheap!","UST":true,"IE":true""";
        Assert.True(new PromoFile().ProcessPromo($"{Lines}\n{offer}{more}}}"));
        PromoReaders.Finish();
        Assert.Contains(amount, FindCoins<DealPage>("Text").Text);
        Assert.Equal(amount, FindCoins<MoneyPage>("Text").Text);
        var usual = FindCoins<MoneyPage>("Usual");
        Assert.Equal((above, isStruck), (usual.Text, usual.IsStruck));
    }

    static Label FindCoins<T>(string part)
        where T : StorePage, new()
    {
        var page = Canvas.Create("view").Object.Add(new T());
        page.Build(0);
        page.Refresh();
        return page.Object.Find("coins")!.Find(part)!.Get<Label>()!;
    }

    /// <summary>Where the words of the pack are no more than its usual amount, the offer has none. Half off fifty coins tells their price.</summary>
    [Theory]
    [InlineData(3000, "", "3,000 金币")]
    [InlineData(50, "50% off", "50 金币，50% off")]
    public void A_coin_pack_with_another_amount_on_sale_says_that_amount_once(int coins, string words, string text)
    {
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

    /// <summary>The line of a chest needs no number, and with any number brings one draw.</summary>
    [Fact]
    public void A_store_pack_with_two_chests_names_and_opens_both()
    {
        StoreItemInfo pack = new(
            new()
            {
                ProductType = DealProductType.ContentPack,
                DealCostType = CostType.Special,
                Contents =
                [
                    new() { ContentType = RewardType.Chest, ContentChestID = "daily" },
                    new()
                    {
                        ContentType = RewardType.Chest,
                        ContentChestID = "daily",
                        ContentValue = 3,
                    },
                ],
            }
        );
        Assert.Equal(["Chest x1", "Chest x1"], pack.GetRewards(_player).Select(RewardLook.TextOf));
        Till.Grant(pack, "Test");
        Assert.Equal(400, _player.CoinCount);
    }

    [Fact]
    public void The_page_with_real_merchandise_is_offered_from_its_first_day_on()
    {
        List<string> opened = [];
        _world.Browse = page => opened.Add(page.ToString());
        MerchandiseConfigData line = new();
        (line.CurrMerchandiseData.URL, line.CurrMerchandiseData.StartDate) = ("https://example.invalid/shirts", _now.AddDays(1));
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

    [Theory]
    [InlineData("coins", 0, 5, 1500, 0)]
    [InlineData("coins", 0, 4, 0, 4)]
    [InlineData("broken", 9, 0, 9, 0)]
    [InlineData("gems", 9, 9, 9, 9)]
    [InlineData("power", 500, 0, 0, 0, true)]
    [InlineData("power", 499, 0, 499, 0)]
    public void A_purchase_takes_its_price_and_gives_its_goods_once_or_neither(
        string id,
        int coins,
        int gems,
        int coinsAfter,
        int gemsAfter,
        bool hasPower = false
    )
    {
        Earn(coins, gems);
        Buy(id);
        Assert.Equal((coinsAfter, gemsAfter, hasPower), (_player.CoinCount, _player.SpecialCurrencyCount, _player.IsPowerPurchased(3)));
    }

    [Fact]
    public void A_purchase_that_the_player_already_has_costs_nothing()
    {
        Earn(1200, 10);
        Buy("power");
        Buy("power");
        Assert.Equal(700, _player.CoinCount);
        // Nor does the player pay twice for a ware that is sold once.
        Store.StoreItemsDict["coins"].ProductData.DisableOnPurchase = true;
        Buy("coins");
        Buy("coins");
        Assert.Equal(5, _player.SpecialCurrencyCount);
    }

    /// <summary>Money is not paid for nothing: what the player has already turns into something else.</summary>
    [Fact]
    public void Things_in_a_paid_pack_that_the_player_already_has_become_coins()
    {
        _player.powersPurchased.Add(3);
        Assert.True(Till.HandlePurchaseSuccess("gift"));
        Assert.Equal((100, 5), (_player.CoinCount, _player.SpecialCurrencyCount));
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
        Assert.Equal((3000, 6), (_player.CoinCount, _player.SpecialCurrencyCount));
    }

    /// <summary>The player had uses left when the configuration lowered their number: no waiting time had begun that could end.</summary>
    [Fact]
    public void A_lowered_purchase_limit_does_not_lock_a_deal_for_ever()
    {
        Earn(0, 100);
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
        Assert.Equal("daily: pack:4", Offers());
        if (isBought)
        {
            Store.StoreItemsDict["pack"].ProductData.DisableOnPurchase = false;
            Earn(0, 4);
            Buy("pack");
        }
        else
            _now = _now.AddHours(2);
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
        foreach (int gems in (int[])[18, 13, 11, 6])
        {
            Buy("coins");
            Assert.Equal(gems, _player.SpecialCurrencyCount);
            if (gems == 13)
                _now = _now.AddDays(8);
        }
    }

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
    /// One price for players who have paid before and one for all others, or one sale after the other: each line names the same deal.
    /// </summary>
    [Theory]
    [InlineData(""","DC":[{"T":"P","Mn":-1,"Mx":0}]""", ""","DC":[{"T":"P","Mn":1,"Mx":-1}]""")]
    [InlineData(""","ED":1774000000""", ""","SD":1774000000""")]
    public void Of_several_lines_for_one_deal_the_one_for_this_player_counts(string first, string second)
    {
        foreach (bool isTurned in (bool[])[false, true])
        {
            string[] lines = [Line(4, first), Line(3, second)];
            if (isTurned)
                Array.Reverse(lines);
            Assert.Equal("4", Read(lines));
        }
        (_player.iapPurchaseCount, _now) = (1, _now.AddDays(30));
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
        Assert.Equal(0, Store.CountNews());
        var page = Canvas.Create("view").Object.Add(new MoneyPage());
        page.Build(0);
        page.Refresh();
        foreach (string id in (string[])["daily", "pack"])
            page.Object.Find(id)!.Below<DeedButton>()!.Object.Get<Button>()!.Press();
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
        Assert.False(page.Object.Find("宝箱")!.Active);
        pack.ProductData.Contents.RemoveAll(static content => content.ContentType == RewardType.Coins);
        page.Refresh();
        Assert.True(page.Object.Find("宝箱")!.Active);
        Assert.Equal(
            "宝箱Row",
            page.Object.AllBelow<GoodsTile>().Single(static tile => tile.Object.Active && tile.Object.Name == "pack").Object.Parent!.Name
        );
    }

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
        _player.LastPlayedRegion = 7;
        Price(10, 100, 1000);
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        world.Add<ZPUIManager>();
        WorldInfo.UISystemController!.OpenMenu(UIMenuSet.FrontEnd, "FE_RegionSelect");
        _world.Tick();
        foreach (var page in (StorePage[])[new ScrollPage(), new PotionPage()])
        {
            Canvas.Create("view").Object.Add(page).Build(0);
            page.Refresh();
        }
        Price(30, 300, 3000);
        foreach (var (scrolls, coins) in ((int, int)[])[(100, 5000), (70, 1700)])
        {
            foreach (var canvas in Canvas.All.ToArray())
            foreach (var deed in canvas.Object.AllBelow<DeedButton>().Where(static deed => deed.Object.ActiveInHierarchy).ToArray())
                deed.Object.Get<Button>()!.Press();
            Assert.Equal((scrolls, coins), (_player.ScrollCount, _player.CoinCount));
        }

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

    [Fact]
    public void The_featured_pack_shows_only_things_that_its_player_lacks()
    {
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        var page = Canvas.Create("view").Object.Add(new DealPage());
        page.Build(0);
        foreach (int things in (int[])[2, 1])
        {
            page.Refresh();
            Assert.Equal(things, page.Object.Find("Contents")!.Children.Count);
            _player.powersPurchased.Add(3);
        }
    }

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
            page.Refresh();
            Assert.Equal(praise, page.Object.Find("Featured")!.Find("Ribbon")!.Below<Label>()!.Text);
            Buy(next);
        }
    }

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
        Assert.Equal(
            praise,
            best.Active ? string.Join(' ', Text(best.Find("Was")), Text(best.Find("Deed")), Text(best.Find("Ribbon"))) : ""
        );

        static string Text(SceneObject? part) => part!.Below<Label>()!.Text;
    }

    [Fact]
    public void The_featured_pack_for_real_money_is_not_listed_a_second_time()
    {
        TakeMoney();
        string pack = GiftSystem.GetAvailableGifts().First().ProductId;
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""1;DealData;{"DID":1,"PID":"{{pack}}","DPT":"ContentPack","DDT":"Sale","IE":true,"CT":"RealMoney","P":"¥0.5"}"""
            )
        );
        PromoReaders.Finish();
        var page = Canvas.Create("view").Object.Add(new DealPage());
        page.Build(0);
        page.Refresh();
        Assert.Equal((true, false), (page.Object.Find("Featured")!.Active, page.Object.Find(pack) is { Active: true }));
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
        Assert.Equal(
            ("-25%", "6,000", "4,500"),
            (Text<DealPage>("Featured", "Ribbon"), Text<DealPage>("Featured", "Was"), Text<DealPage>("Featured", "Deed"))
        );
        Assert.Equal("-25%", Text<MoneyPage>("bag", "Badge"));

        static string Text<T>(string card, string part)
            where T : StorePage, new()
        {
            var page = Canvas.Create("view").Object.Add(new T());
            page.Build(0);
            page.Refresh();
            return page.Object.Find(card)!.Find(part)!.Below<Label>()!.Text;
        }
    }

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
        Assert.Equal(
            ("Winter Rook", "原价 8,000 Coins", "50", "", ""),
            (Text(page, "Title"), Text(page, "Text"), Text(page, "Deed"), Text(page, "Was"), Text(page, "Ribbon"))
        );

        static string Text(StorePage page, string part) => page.Object.Find("3")!.Find(part)?.Below<Label>()!.Text ?? "";
    }

    [Fact]
    public void A_store_button_under_the_mouse_stays_raised_while_its_page_refreshes()
    {
        Assert.True(new PromoFile().ProcessPromo("""1;Potions;{"PEDK":true,"PLK":[{"PTK":"Mirage","PCT":"Coin","PRC":100}]}"""));
        var page = Canvas.Create("view").Object.Add(new PotionPage());
        page.Build(0);
        page.Refresh();
        _world.Tick();
        var deed = page.Object.AllBelow<DeedButton>().Single(static deed => deed.Object.ActiveInHierarchy).Object;
        // Without its plate there would be nothing to point at.
        Kit.Node(deed, "Plate", Frame.Fill()).Add(new Shade());
        Input.Current.Point(Screen.Current.ToPixels(deed.Area!.WorldBox.Middle));
        for (int tick = 0; tick < 100; tick++)
        {
            _world.Tick();
            Assert.True(tick < 10 || deed.LocalScale.X > 1);
        }
    }

    [Fact]
    public void Potions_that_are_not_for_sale_can_be_packed_for_a_run_in_the_store()
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                """1;Potions;{"PEDK":true,"PLK":[{"PTK":"Mirage","UE":false,"PCT":"Coin","PRC":100},{"PTK":"TimeWarp"}]}"""
            )
        );
        Earn(500);
        _player.potionsAvailable = [new() { ptype = EPotiontype.Mirage, PotionCount = 2 }];
        var page = Canvas.Create("view").Object.Add(new PotionPage());
        page.Build(0);
        page.Refresh();
        page.Object.AllBelow<DeedButton>().Single(static deed => deed.Object.ActiveInHierarchy).Object.Get<Button>()!.Press();
        Assert.Equal((EPotiontype.Mirage, 500), (_player.GetPotionDataForEquipType(PotionEquipType.Primary)?.ptype, _player.CoinCount));
    }

    [Fact]
    public void A_region_with_an_end_date_cannot_be_bought_after_it()
    {
        Earn(5000);
        RegionCustomer.Connect(GameProfile.SharedInstance);
        _player.LastPlayedRegion = 7;
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                2;RegDisplayInfo;{"ID":7,"PRC":1000,"PCT":"Coin"}
                """
            )
        );
        PromoReaders.Finish();
        var region = ZPWorldInfo.RegionMgr.GetRegionDisplayInfoByID(7)!;
        (region.LimitedStartDate, region.LimitedEndDate) = (Time.LocalNow, Time.LocalNow.AddHours(1));
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        ui.PushMenu("FE_RegionSelect");
        _world.Tick();
        var deed = ui.ActiveMenu!.Object.AllBelow<DeedButton>()[0].Object.Get<Button>()!;
        Assert.True(deed.IsInteractable);
        _now = _now.AddHours(2);
        deed.Press();
        Assert.Equal((5000, false), (_player.CoinCount, deed.IsInteractable));
    }

    /// <summary>A player who lacks tokens is not sent to run for coins, and a free region names no price.</summary>
    [Fact]
    public void The_map_says_whether_a_region_costs_coins_or_tokens_or_nothing()
    {
        RegionCustomer.Connect(GameProfile.SharedInstance);
        _player.LastPlayedRegion = 7;
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                1;RegInfo;{"BI":{"ID":8,"PN":"Dale"} }
                2;RegDisplayInfo;{"ID":7,"PRC":9,"PCT":"Token"}
                2;RegDisplayInfo;{"ID":8,"PRC":2500}
                """
            )
        );
        PromoReaders.Finish();
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        _player.GiveTokens(RewardType.TokenRegion, 7, 4, "Test");
        foreach (var (region, terms, isForSale) in ((int, string, bool)[])[(7, "4/9", false), (8, "免费获得", true), (7, "9", true)])
        {
            ui.PushMenu("FE_RegionSelect");
            _world.Tick();
            ui.ActiveMenu!.Object.Find($"Region {region}")!.Get<Button>()!.Press();
            var deed = ui.ActiveMenu.Object.AllBelow<DeedButton>()[0].Object;
            Assert.Equal((terms, isForSale), (deed.Below<Label>()!.Text, deed.Get<Button>()!.IsInteractable));
            ui.PopActive();
            if (region == 8)
                _player.GiveTokens(RewardType.TokenRegion, 7, 5, "Test");
        }
    }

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
            ui.PushMenu("FE_RegionSelect");
            _world.Tick();
            var regions = ZPWorldInfo.RegionMgr;
            Assert.Equal(isOn, money == "Free" ? regions.IsLimitedTimeFree(7) : regions.GetRegionPrice(7) == 50);
            ui.PopActive();
            if (_now.Hour > 10)
                _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, runs);
            _now = _now.AddHours(1.5);
        }
    }

    [Theory]
    [InlineData("\"IE\":true", 50)]
    [InlineData("\"IE\":false", 1000)]
    [InlineData("\"IE\":true,\"DC\":[{\"T\":\"R\",\"Mn\":3,\"Mx\":-1}]", 1000)]
    public void A_character_costs_the_same_on_his_page_as_in_the_store(string terms, int price)
    {
        long later = new DateTimeOffset(_now.AddHours(1)).ToUnixTimeSeconds();
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;CharData;{"CID":3,"PCT":"Coin","PRC":1000}
                2;CharacterDisplayOrder;{"DO":[3]}
                3;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"Sale","CT":"Coin","P":"50",{{terms}}}
                4;DealData;{"DID":2,"PID":"3","DPT":"Character","DDT":"Sale","CT":"Coin","P":"30","SD":{{later}},{{terms}}}
                """
            )
        );
        PromoReaders.Finish();
        var world = SceneObject.Create("world");
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        foreach (int expected in (int[])[price, price == 50 ? 30 : price])
        {
            ui.PushMenu("FE_CharacterSelect");
            _world.Tick();
            Assert.Equal(expected, CharacterManager.GetCharacterDataByCharacterId(3)!.Price!.GetCost());
            Assert.Equal(expected == 1000 ? "" : $"3:{expected}", Offers());
            ui.PopActive();
            _now = _now.AddHours(1.5);
        }
    }

    /// <summary>What has begun for newcomers they keep to its end, although they are none any more when the configuration comes again.</summary>
    [Fact]
    public void A_sale_of_a_character_for_newcomers_lasts_to_its_end_in_the_store_and_on_his_page()
    {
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
            Assert.Equal(($"3:{price}", price), (Offers(), CharacterManager.GetCharacterDataByCharacterId(3)!.Price!.GetCost()));
        }
    }

    /// <summary>The other save may be older than the offer.</summary>
    [Fact]
    public void After_changing_to_another_save_deals_not_bought_in_it_are_on_offer()
    {
        var data = GameProfile.SharedInstance.ProfileData;
        Store.GiveBackProgress(data);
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
        Store.TakeProgress(data);
        Assert.Contains("coins:2", Offers());
    }

    /// <summary>The configuration may still name a later sale that has long ended.</summary>
    [Fact]
    public void A_sale_for_newcomers_ends_for_a_player_with_more_runs()
    {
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
        Assert.Equal((CostType.Coin, 2000, ""), (usual.GetCostType(), usual.GetCost(), Offers()));
    }

    /// <summary>On sale together or one after the other.</summary>
    [Fact]
    public void Sales_of_a_character_and_a_region_with_the_same_number_do_not_mix_up_their_prices()
    {
        const string region = """1;DealData;{"DID":1,"PID":"7","DPT":"Region","DDT":"Sale","IE":true,"CT":"Special","P":"9"}""",
            runner = """1;DealData;{"DID":1,"PID":"7","DPT":"Character","DDT":"Sale","IE":true,"CT":"Coin","P":"50"}""";
        RegionCustomer.Connect(GameProfile.SharedInstance);
        Store.TakeProgress(GameProfile.SharedInstance.ProfileData);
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
        Till.PurchaseProduct(Store.GetDealStoreItems()[1], "Test");
        Assert.Equal((true, "7:50"), (ZPWorldInfo.RegionMgr.IsRegionPurchased(7), Offers()));
    }

    /// <summary>The end of a sale may be a moment, or what the clock shows, wherever the player is.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Restarting_the_game_does_not_prolong_a_sale(bool isClockReading)
    {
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
        afterStart.FromDict(price.ToDict());
        Assert.Equal(50, afterStart.GetCost());
        _now = _now.AddHours(2);
        Assert.Equal(1000, afterStart.GetCost());
    }

    [Theory]
    [InlineData("")]
    [InlineData("""4;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"Sale","CT":"Coin","P":"50","IE":true,"ED":1000000}""")]
    [InlineData("", ",\"ED\":1900000000")]
    public void A_sale_ends_when_the_configuration_takes_it_back(string line, string end = "")
    {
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
        string lines = string.Join('\n', Lines.Split('\n').Where(line => !isLast || !line.Contains("DealData")));
        string deal = "10;DealData;" + $$"""{"DID":7,"PID":"power","DPT":"ContentPack","DDT":"{{kind}}","IE":true,"CT":"Coin","P":"1"}""";
        var power = Store.StoreItemsDict["power"];
        foreach (bool isOn in (bool[])[true, false, true])
        {
            Assert.True(new PromoFile().ProcessPromo(lines + "\n" + (isOn ? deal : "")));
            PromoReaders.Finish();
            Assert.Equal((isOn ? "1" : "500", !isOn), (power.Price, Store.GetBundleStoreItems().Contains(power)));
            Assert.Equal(isOn && kind == "Showcase", Store.GetShowcaseDealStoreItem() == power);
        }
    }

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

    [Fact]
    public void Selling_a_character_or_region_for_real_money_leaves_its_price_in_coins()
    {
        RegionCustomer.Connect(GameProfile.SharedInstance);
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;CharData;{"CID":3,"PCT":"Coin","PRC":1000}
                1;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                2;RegDisplayInfo;{"ID":7,"PRC":2000,"PCT":"Coin"}
                3;DealData;{"DID":1,"PID":"3","DPT":"Character","DDT":"Sale","IE":true,"CT":"RealMoney","P":"6"}
                3;DealData;{"DID":1,"PID":"7","DPT":"Region","DDT":"Sale","IE":true,"CT":"RealMoney","P":"6"}
                4;RegInfo;{"BI":{"ID":8,"PN":"Lake"} }
                4;RegDisplayInfo;{"ID":8,"PRC":2000,"PCT":"Coin"}
                4;DealData;{"DID":1,"PID":"8","DPT":"Region","DDT":"Sale","IE":true,"CT":"Token","P":"6"}
                """
            )
        );
        PromoReaders.Finish();
        // The region takes nothing but tokens.
        Assert.Equal((CostType.Token, 6), ZPWorldInfo.RegionMgr.GetRegionTerms(8));
        var runner = CharacterManager.GetCharacterDataByCharacterId(3)!.Price!;
        Assert.Equal(
            ((CostType.Coin, 1000), (CostType.Coin, 2000)),
            ((runner.GetCostType(), runner.GetCost()), ZPWorldInfo.RegionMgr.GetRegionTerms(7))
        );
    }

    /// <summary>A configuration may change the currency alone, and leave the old price beside it.</summary>
    [Fact]
    public void A_product_that_is_free_shows_no_price()
    {
        RegionCustomer.Connect(GameProfile.SharedInstance);
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;CharData;{"CID":3,"PCT":"Free","PRC":1000}
                1;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                2;RegDisplayInfo;{"ID":7,"DN":"Snow","PRC":1000,"PCT":"Free"}
                3;ProductData;{"PID":"a","PT":"ContentPack","IE":true,"CT":"Coin","P":"5","C":[{"CT":"Coins","CV":5}]}
                3;DealData;{"DID":1,"PID":"a","DPT":"ContentPack","DDT":"Sale","IE":true,"CT":"Free","P":"5"}
                """
            )
        );
        PromoReaders.Finish();
        Assert.Equal(0, CharacterManager.GetCharacterDataByCharacterId(3)!.Price!.GetCost());
        Assert.Equal(0, ZPWorldInfo.RegionMgr.GetRegionTerms(7).Amount);
        var deed = DeedButton.Create(Canvas.Create("view").Object, Frame.Fill(), 20);
        StorePage.Offer(deed, Store.StoreItemsDict["a"], "Test");
        Assert.Equal("免费", deed.Object.Below<Label>()!.Text);
    }

    /// <summary>The shirts behind it have a price.</summary>
    [Fact]
    public void The_store_button_that_leads_to_real_merchandise_is_not_called_free()
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;Merchandise;{"URL":"https://example.invalid/shirts"}
                2;DealData;{"DID":9,"PID":"merchandise","DPT":"Free","DDT":"Sale","IE":true,"CT":"Free"}
                """
            )
        );
        PromoReaders.Finish();
        var page = Canvas.Create("view").Object.Add(new DealPage());
        page.Build(0);
        page.Refresh();
        Assert.Equal("拿下!", page.Object.Find("merchandise")!.Find("Deed")!.Below<Label>()!.Text);
    }

    /// <summary>A region that is free for a while costs nothing, so there is nothing to buy.</summary>
    [Fact]
    public void The_store_button_of_a_temporarily_free_region_leads_to_the_map()
    {
        RegionCustomer.Connect(GameProfile.SharedInstance);
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                2;RegDisplayInfo;{"ID":7,"DN":"Snow","PRC":1000,"PCT":"Coin"}
                3;DealData;{"DID":1,"PID":"7","DPT":"Region","DDT":"Limited","IE":true,"CT":"Free"}
                """
            )
        );
        PromoReaders.Finish();
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        Assert.True(ZPWorldInfo.RegionMgr.IsLimitedTimeFree(7));
        var deed = DeedButton.Create(Canvas.Create("view").Object, Frame.Fill(), 20);
        StorePage.Offer(deed, Store.GetDealStoreItems().Single(), "Test");
        deed.Object.Get<Button>()!.Press();
        _world.Tick();
        Assert.Equal("Snow", Assert.IsType<UGUIRegionSelectionScreen>(ui.ActiveMenu).Object.Find("Name")!.Get<Label>()!.Text);
    }

    /// <summary>
    /// What came into the store with a sale leaves with it: otherwise the title would sell the region for that price for ever.
    /// </summary>
    [Fact]
    public void A_region_on_sale_leaves_the_title_screen_when_its_sale_ends()
    {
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
        Assert.Equal("50", Store.GetTitleScreenItems().Single().Price);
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
        foreach (int offered in (int[])[0, 1, 0])
        {
            Assert.Equal(offered, Store.GetTitleScreenItems().Count());
            _now = _now.AddDays(2);
        }
    }

    [Fact]
    public void Promoted_products_are_those_of_the_newest_configuration_only()
    {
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
        Assert.Equal(isSold, Promotions.GetStoreItem(new() { productId = product }) is not null);
    }

    /// <summary>The deal would show a time to wait that has long passed.</summary>
    [Fact]
    public void A_deal_limited_to_no_purchase_at_all_is_not_on_offer()
    {
        Assert.True(new PromoFile().ProcessPromo(Lines.Replace("\"USES\":1", "\"USES\":0")));
        PromoReaders.Finish();
        Assert.Equal("", Offers());
    }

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

    /// <summary>A pack may be praised before its sale begins, or cost money that nobody takes here.</summary>
    [Fact]
    public void Only_packs_that_the_player_bought_are_labelled_as_bought()
    {
        Assert.Equal(("已售完", "已售完"), (Say("pack"), Say("gift")));
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        Earn(0, 4);
        Buy("pack");
        Assert.Equal("已购买", Say("pack"));

        static string Say(string pack) => Promotions.GetSoldText(new() { productId = pack });
    }

    [Theory]
    [InlineData(RewardType.Gems, 5, "获得 X5 钻石", 0, 5, 0)]
    [InlineData(RewardType.Scroll, 5, "获得 X5 卷轴", 0, 0, 5)]
    [InlineData(RewardType.Pet, 5, null, 0, 0, 0)]
    [InlineData(RewardType.Coins, 0, null, 0, 0, 0)]
    public void A_video_in_the_store_pays_what_its_card_says(RewardType type, int amount, string? says, int coins, int gems, int scrolls)
    {
        PlayerServices.Current.Videos = new Videos();
        var config = ConfigData.Latest<ClipsConfigData>();
        (config.VideoClipRewardType, config.VideoClipRewardAmount) = (type, amount);
        var video = StoreAdManager.GetStoreVideoAdItem("Deal_Store");
        Assert.Equal(says, video?.ProductData.Description);
        video?.UGUICallbackFunction!(video);
        Assert.Equal((coins, gems, scrolls), (_player.CoinCount, _player.SpecialCurrencyCount, _player.ScrollCount));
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
        Assert.Equal("daily: 7:50 power:60", Offers());
        _player.powersPurchased.Add(3);
        ZPWorldInfo.RegionMgr.MarkRegionAsPurchased(7);
        Assert.Equal("daily:", Offers());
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
        Store.GetDealStoreItems().Single().UGUICallbackFunction!(Store.StoreItemsDict["visit"]);
        Assert.Equal((1, 40), (opened.Count, _player.CoinCount));
        Assert.Empty(Store.GetDealStoreItems());
    }

    /// <summary>The question says what the player gets, and has an answer that leads there, whatever the deal says of that.</summary>
    [Theory]
    [InlineData("", "去看看")]
    [InlineData(""","BL":"Go" """, "Go")]
    public void The_question_before_a_rewarded_visit_names_the_reward_and_can_be_agreed_to(string more, string yes)
    {
        _world.Browse = static _ => { };
        const string visit = """1;ProductData;{"PID":"visit","PT":"Free","IE":true,"CT":"Free","Q":{"Scroll":5}}""",
            deal =
                """2;DealData;{"DID":1,"PID":"visit","DPT":"Free","IE":true,"LU":"https://example.invalid/news","SLC":true,"LD":"+{0}" """;
        Assert.True(new PromoFile().ProcessPromo($"{visit}\n{deal}{more}}}"));
        PromoReaders.Finish();
        var node = SceneObject.Create("world");
        node.Add<InputManager>();
        var ui = node.Add<ZPUIManager>();
        Store.StoreItemsDict["visit"].UGUICallbackFunction!(Store.StoreItemsDict["visit"]);
        _world.Tick();
        var question = (UIDialogWidget)ui.ActiveDialog!;
        Assert.Equal(
            ("+5 卷轴", yes),
            (question.Object.Find("Message")!.Get<Label>()!.Text, question.Object.Find("RightButton")!.Below<Label>()!.Text)
        );
        question.ProcessButtonClick(UIDialogWidget.DialogChoice.RightButton);
        Assert.Equal(5, _player.ScrollCount);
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
        data.ProductAndDealsDict = (Dict)
            Json.Read($$"""{"P":[{"PID":"follow_on_twitter","PT":"Free","IE":true,"CT":"Free"}],"D":[{{deal}}]}""")!;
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
        chest.UGUICallbackFunction!(chest);
        Assert.Equal((0, 0), (Store.GetChestStoreItems().Count, _player.CoinCount));
    }

    [Theory]
    [InlineData("full", 1)]
    [InlineData("withdrawn", 0)]
    [InlineData("forgotten", 0)]
    public void A_chest_is_sold_only_if_it_holds_something(string id, int sold)
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;Chest;{"ID":"full","L":[{"W":1,"R":[{"T":"Pet","V":77,"F":[2]}]}]}
                1;Chest;{"ID":"withdrawn","L":[{"W":1,"R":[{"T":"Pet","V":77}]}]}
                2;ProductData;{"PID":"{{id}}","PT":"Chest","IE":true,"CT":"Coin","P":"5"}
                """
            )
        );
        PromoReaders.Finish();
        Assert.Equal(sold, Store.GetChestStoreItems().Count);
    }

    [Fact]
    public void A_chest_promises_only_what_its_player_can_still_get()
    {
        const string chest = """
            1;Chest;{"ID":"hats","L":[{"W":9,"R":[{"T":"Coins","V":5}]},{"W":1,"R":[{"T":"Attachment","V":2}]},{"W":1,"R":[{"T":"Pet","V":2}]}]}
            2;ProductData;{"PID":"hats","PT":"Chest","IE":true,"D":"也许有帽子","CT":"Coin","P":"5"}
            """;
        Assert.True(new PromoFile().ProcessPromo($"{Lines}\n{chest}"));
        PromoReaders.Finish();
        var item = Store.StoreItemsDict["hats"];
        List<string> promises = [item.Description];
        _player.UnlockAttachment(2);
        promises.Add(item.Description);
        _player.UnlockPet(2);
        promises.Add(item.Description);
        Assert.Equal(["也许有帽子", "也许有宠物", "也许有金币"], promises);
    }

    /// <summary>The rest of the pack is gems.</summary>
    [Theory]
    [InlineData("""1;Potions;{"PEDK":false}""", "some")]
    [InlineData("""1;Potions;{"PEDK":true}""", "some potion")]
    [InlineData("""1;CharData;{"CID":5}""", "some potion runner")]
    public void A_pack_with_a_thing_that_the_configuration_has_switched_off_is_not_sold(string line, string sold)
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                {{line}}
                2;ProductData;{"PID":"some","PT":"ContentPack","IE":true,"CT":"Coin","P":"5","C":[{"CT":"Gems","CV":1}]}
                2;ProductData;{"PID":"potion","PT":"ContentPack","IE":true,"CT":"Coin","P":"5","C":[{"CT":"Potion","CV":1,"CSV":1},{"CT":"Gems","CV":1}]}
                2;ProductData;{"PID":"runner","PT":"ContentPack","IE":true,"CT":"Coin","P":"5","C":[{"CT":"Character","CV":5},{"CT":"Gems","CV":1}]}
                """
            )
        );
        PromoReaders.Finish();
        Assert.Equal(sold, string.Join(' ', Store.GetBundleStoreItems().Select(static item => item.ProductId)));
    }

    [Fact]
    public void The_notice_board_announces_a_deal_as_often_as_the_deal_asks()
    {
        var alerts = ZPAlertManager.Current;
        Store.DealDataIdList.Add("coins");
        var deal = CheaperCoins();
        deal.ShouldShowPrompt = true;
        deal.CanShowPromptCount = 2;
        deal.PromptIntervalInSeconds = 3600;
        deal.PromptImageUrl = "coins.png";
        Offer(deal);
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
        var chest = Store.StoreItemsDict["daily"];
        (chest.ItemDeals[0].ShouldShowPrompt, chest.ItemDeals[0].CanShowPromptCount) = (true, 99);
        for (int day = 0; day < 2; day++, _now = _now.AddDays(1.1))
        {
            DealPrompts.ProcessDealAvailablePrompt();
            Assert.Equal(1, Count());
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
        string hidden = isHidden ? "true" : "false";
        string deal =
            $$"""9;DealData;{"DID":5,"PID":"coins","DPT":"Product","DDT":"{{kind}}","IE":true,"CT":"Special","P":"4","SP":true,"DSDS":{{hidden}}}""";
        Assert.True(new PromoFile().ProcessPromo(Lines + "\n" + deal));
        PromoReaders.Finish();
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        DealPrompts.TellOfNewDeals();
        ZPAlertManager.Current.AlertsToShowOnNoticeBoard().Single().OnPositiveButton();
        _world.Tick();
        Assert.Contains(Assert.IsType<UGUIStoreScreen>(ui.ActiveMenu).Object.AllBelow<DeedButton>(), static deed =>
            deed.Object.ActiveInHierarchy && deed.Object.Below<Label>()!.Text == "4"
        );
    }

    /// <summary>Coins fly when no dialog is open any more. A player who sees nothing come until then might pay again.</summary>
    [Theory]
    [InlineData("stays", true)]
    [InlineData("has purses", false)]
    [InlineData("closes", false)]
    public void Coins_bought_in_a_dialog_that_shows_no_purse_are_confirmed_by_a_message(string dialog, bool isTold)
    {
        var world = SceneObject.Create("world");
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        if (dialog == "stays")
            UIPromotionsDialogWidget.Open(DialogTurn.Now);
        else if (dialog == "has purses")
            UGUIPotionsDialogWidget.Open();
        else
            UIStoreProductPreviewWidget.Open(Store.StoreItemsDict["coins"], "Test");
        Assert.NotNull(ui.ActiveDialog);
        Earn(0, 5);
        Buy("coins");
        Assert.Equal((1500, isTold), (_player.CoinCount, ui.ActiveDialog is GainDialog));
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

    /// <summary>Statistics tell what was bought from what was found.</summary>
    [Fact]
    public void A_character_bought_in_the_store_is_not_reported_as_found_in_a_chest()
    {
        CharacterManager.SharedInstance.Put(new() { BundleInfo = { CharacterID = 3 } });
        List<string> told = [];
        Reports.Current.Event += (name, _) => told.Add(name);
        Earn(500);
        Till.PurchaseProduct(
            new(
                new()
                {
                    ProductId = "3",
                    ProductType = DealProductType.Character,
                    DealCostType = CostType.Coin,
                    Price = "500",
                    IsEnabled = true,
                }
            ),
            "Test"
        );
        Assert.Equal((true, 0), (_player.IsCharacterPurchased(3), _player.CoinCount));
        Assert.Equal(["purchaseHero"], told.Where(static name => name is "purchaseHero" or "ChestUnlock" or "CharacterUnlockChest"));
    }

    [Fact]
    public void The_free_chest_of_the_store_opens_once_a_day_also_after_a_restart()
    {
        var data = GameProfile.SharedInstance.ProfileData;
        Open();
        Open();
        Configure();
        Open();
        Store.GiveBackProgress(data);
        data.ProductAndDealsDict = (Dict)Json.Read(Json.Write(data.ProductAndDealsDict))!;
        Store.TakeProgress(data);
        Open();
        Assert.Equal(200, _player.CoinCount);
        _now = _now.AddHours(23);
        Open();
        Assert.Equal(200, _player.CoinCount);
        _now = _now.AddHours(2);
        Open();
        Open();
        Assert.Equal(400, _player.CoinCount);

        static void Open() => Store.StoreItemsDict["daily"].UGUICallbackFunction!(Store.StoreItemsDict["daily"]);
    }

    [Fact]
    public void A_timed_offer_begins_when_it_is_first_seen_and_vanishes_when_bought()
    {
        Assert.Equal("daily:", Offers());
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        Assert.Equal("daily: pack:4", Offers());
        _now = _now.AddMinutes(59);
        Configure();
        Assert.Equal("daily: pack:4", Offers());
        Earn(0, 9);
        Buy("pack");
        Buy("pack");
        Assert.Equal((300, 5, "daily:"), (_player.CoinCount, _player.SpecialCurrencyCount, Offers()));
        Configure();
        Assert.Equal("daily:", Offers());
    }

    [Fact]
    public void The_results_page_shows_the_offer_that_is_configured_for_it_until_it_is_taken()
    {
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        var view = Canvas.Create("view").Object;
        UGUIPostGameStoreButton.Create(view);
        _world.Tick();
        var card = view.Find("Offer")!;
        Assert.Equal(
            (true, "Chest"),
            (card.Active, Store.GetDealStoreItemsForLocation(DealLocation.PostGame).Single().ProductData.ProductType.ToString())
        );
        card.Find("Deed")!.Get<Button>()!.Press();
        for (int i = 0; i < 61; i++)
            _world.Tick();
        Assert.Equal((false, 200), (card.Active, _player.CoinCount));
    }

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

    [Fact]
    public void Purchases_with_real_money_are_handed_over_one_after_the_other()
    {
        List<string> told = [];
        Till.OnPurchaseCompleted += (id, _) =>
        {
            told.Add($"{id} {_player.SpecialCurrencyCount}");
            if (told.Count == 1)
                Assert.True(Till.HandlePurchaseSuccess("gems"));
        };
        Assert.True(Till.HandlePurchaseSuccess("gems"));
        Assert.False(Till.HandlePurchaseSuccess("unknown"));
        Assert.Equal(["gems 50", "gems 100"], told);
    }

    /// <summary>Payment services tell at once what the end of the last game cut off, and a start takes its time.</summary>
    [Fact]
    public void A_purchase_confirmed_while_the_game_starts_is_handed_over_on_the_title_screen()
    {
        using World game = new() { IsLoading = true };
        game.Await([typeof(RecordManager), typeof(GameProfile), typeof(ZPKorvexStoreManager)]);
        foreach (string id in (string[])["gems", "later", "gems"])
        {
            Assert.True(Till.HandlePurchaseSuccess(id));
            // The first start waits for the player's agreement.
            game.IsLoading = false;
        }
        game.Begin(typeof(RecordManager), static () => RecordManager.Instance.ToString());
        game.Begin(typeof(GameProfile), static () => GameProfile.SharedInstance.ToString());
        game.Begin(typeof(ZPKorvexStoreManager), static () => Store.ToString());
        // Where the server answers late, the player chooses between two saves before his region stands.
        game.IsLoading = true;
        Till.HandOverLate();
        game.IsLoading = false;
        Configure();
        FirstCharge.IsEnabled = false;
        for (int i = 0; i < 2; i++)
            Till.HandOverLate();
        Assert.Equal(100, GameProfile.GetActiveUserData().SpecialCurrencyCount);
        // A later configuration brings the product that was not known.
        Assert.True(
            new PromoFile().ProcessPromo("""1;ProductData;{"PID":"later","PT":"Product","IE":true,"CT":"RealMoney","Q":{"Special":7}}""")
        );
        PromoReaders.Finish();
        Till.HandOverLate();
        Assert.Equal(107, GameProfile.GetActiveUserData().SpecialCurrencyCount);
    }

    /// <summary>Nothing that the second window saves will last: the payment service has to tell the first one.</summary>
    [Fact]
    public void A_second_window_of_the_game_refuses_purchases_with_real_money()
    {
        using World second = new() { IsGuest = true };
        foreach (bool isLoading in (bool[])[true, false])
        {
            second.IsLoading = isLoading;
            Assert.False(Till.HandlePurchaseSuccess(DefaultProducts.StarterPack));
        }
    }

    /// <summary>A payment service that answers as it is told.</summary>
    sealed class Cashier : IStorePayment
    {
        public PaymentResult Answer;
        public Action? Paying;
        public List<string> Purchases = [];
        public bool IsAvailable => true;

        public IReadOnlyList<string> GetPurchases() => Purchases;

        public void Purchase(StoreItemInfo item, Action<PaymentResult, string> finished)
        {
            Paying?.Invoke();
            if (Answer == PaymentResult.Paid)
                Purchases.Add(item.ProductId);
            finished(Answer, "");
        }
    }

    static Cashier TakeMoney()
    {
        Cashier cashier = new();
        Till.Payment = cashier;
        FeatureManager.SetFeatureEnabledState("ZPIapStore", true);
        return cashier;
    }

    /// <summary>The payment service takes its time, and an impatient player presses the price again.</summary>
    [Fact]
    public void Pressing_a_price_in_real_money_twice_pays_once()
    {
        int payments = 0;
        TakeMoney().Paying = () =>
        {
            if (++payments == 1)
                Buy("gems");
        };
        Buy("gems");
        Assert.Equal((1, 50), (payments, _player.SpecialCurrencyCount));
    }

    /// <summary>They would be gone with the end of the game, and the payment service has done its part.</summary>
    [Fact]
    public void Goods_that_are_paid_for_while_the_disk_is_full_come_once_it_has_room()
    {
        var folder = Directory.CreateTempSubdirectory();
        string barrier = Path.Combine(folder.FullName, "1_profile.sav.new.part");
        using (World game = new() { DataFolder = folder.FullName })
        {
            Configure();
            FirstCharge.IsEnabled = false;
            var cashier = TakeMoney();
            cashier.Paying = () =>
            {
                Directory.CreateDirectory(barrier);
                Save();
            };
            Buy("gems");
            Assert.False(Till.HandlePurchaseSuccess("gems"));
            Till.HandOverLate();
            Assert.Equal(0, GameProfile.GetActiveUserData().SpecialCurrencyCount);
            Directory.Delete(barrier);
            Save();
            for (int i = 0; i < 2; i++)
                Till.HandOverLate();
            Assert.Equal(50, GameProfile.GetActiveUserData().SpecialCurrencyCount);
            cashier.Paying = null;
            Buy("gems");
            Assert.Equal(100, GameProfile.GetActiveUserData().SpecialCurrencyCount);

            void Save()
            {
                GameProfile.SharedInstance.Serialize();
                game.Tick();
            }
        }
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(PaymentResult.Paid, 50, 1, 0, 0, "IAPPurchaseStart IAPPurchaseComplete IAPFirstPurchase")]
    [InlineData(PaymentResult.Cancelled, 0, 0, 1, 0, "IAPPurchaseStart IAPPurchaseCanceled")]
    [InlineData(PaymentResult.Failed, 0, 0, 0, 1, "IAPPurchaseStart IAPPurchaseFailed")]
    public void A_real_money_purchase_gives_its_goods_only_when_it_was_paid(
        PaymentResult answer,
        int gems,
        int purchases,
        int cancels,
        int failures,
        string events
    )
    {
        List<string> told = [];
        Reports.Current.Event += (name, _) => told.Add(name);
        TakeMoney().Answer = answer;
        Buy("gems");
        var counted = _player.IAPTrackingInfo;
        Assert.Equal(
            (gems, purchases, cancels, failures),
            (_player.SpecialCurrencyCount, counted.PurchaseCount, counted.CancelCount, counted.FailureCount)
        );
        Assert.Equal(events, string.Join(" ", told.Where(name => name.StartsWith("IAP"))));
        Assert.Equal(purchases * 6, _player.iapMoneySpent);
    }

    /// <summary>An offer for those who have never paid ends with the payment itself, and any other may end while the player pays.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void A_player_gets_the_offer_that_he_paid_for_although_it_ended_meanwhile(int minutes)
    {
        Offer(
            new()
            {
                DealId = 9,
                ProductId = "gems",
                IsEnabled = true,
                Price = "3",
                DealQuantities = new() { [CostType.Special] = 200 },
                DealConstraints = [new() { Type = DealConstraintType.P, Max = 0 }],
                EndDate = Time.LocalNow.AddMinutes(5),
            }
        );
        // The next deal has not been used by that.
        DealData next = new()
        {
            DealId = 8,
            ProductId = "gems",
            IsEnabled = true,
            DealLimits = [new() { Uses = 1, TimeSpanInSeconds = 3600 }],
        };
        Offer(next);
        TakeMoney().Paying = () => _now = _now.AddMinutes(minutes);
        Buy("gems");
        Assert.Equal((200, 3, false), (_player.SpecialCurrencyCount, _player.iapMoneySpent, next.ShouldDisableFromLimiter()));
    }

    [Fact]
    public void The_first_purchase_with_real_money_brings_an_extra_pack_once()
    {
        FirstCharge.IsEnabled = true;
        TakeMoney();
        Buy("gems");
        Buy("gems");
        Assert.Equal((120, true), (_player.SpecialCurrencyCount, _player.CoinCount >= 25_000 && _player.CoinCount < 50_000));
    }

    /// <summary>Lasting things come back to a player who begins anew; what was spent does not.</summary>
    [Fact]
    public void Restoring_purchases_returns_lasting_goods_and_no_spent_ones()
    {
        CharacterManager.SharedInstance.Put(new() { BundleInfo = { CharacterID = 3 } });
        // The configuration has taken the other one out of the game.
        foreach (string id in (string[])["3", "77"])
            Store.StoreItemsDict[id] = new(new() { ProductId = id, ProductType = DealProductType.Character });
        // What a pack of collectables holds was drawn once.
        CollectablesManager.Collectables.Add(new() { Id = 1, CategoryId = 5 });
        CollectablesManager.Categories.Add(
            new()
            {
                Id = 5,
                CollectableIdList = [1],
                IsActiveCategory = true,
            }
        );
        foreach (string find in (string[])["ArtifactRandom", "ArtifactUnique"])
            Assert.True(
                new PromoFile().ProcessPromo(
                    $$"""1;ProductData;{"PID":"{{find}}","PT":"ContentPack","IE":true,"CT":"RealMoney","P":"6","C":[{"CT":"{{find}}","CV":5}]}"""
                )
            );
        PromoReaders.Finish();
        List<string> restored = [];
        Till.OnPurchaseCompleted += (_, given) => restored.AddRange(given.Select(static reward => $"{reward.Type} {reward.Value}"));
        TakeMoney().Purchases = ["gift", "gems", "3", "77", StorePurchases.AdRemovalProduct, "unknown", "ArtifactRandom", "ArtifactUnique"];
        for (int i = 0; i < 2; i++)
            Till.RestorePurchases();
        Assert.Equal((true, true, true), (_player.IsPowerPurchased(3), _player.IsCharacterPurchased(3), _player.IsAdRemovalPurchased()));
        Assert.Equal((0, 0), (_player.SpecialCurrencyCount, _player.CoinCount));
        Assert.Equal(["Power 3", "Character 3"], restored);
    }

    /// <summary>
    /// The player may go on with a save of another device, in which the right was not bought, while this device remembers what the store
    /// has sold.
    /// </summary>
    [Fact]
    public void Freedom_from_advertisements_is_for_sale_to_every_player_who_lacks_it()
    {
        const string line =
            """1;ProductData;{"PID":"product.adremoval","PT":"ContentPack","IE":true,"CT":"Special","P":"120","DOP":true}""";
        Store.StoreItemsDict.Remove(StorePurchases.AdRemovalProduct);
        Assert.True(new PromoFile().ProcessPromo(line));
        // Where the publisher shows no advertisements, their removal would bring nothing.
        Assert.False(IsSoldAfterStart());
        SwitchStateContralData.Instance.GoodsControl();
        _world.Tick();
        Assert.True(IsSoldAfterStart());
        Earn(0, 120);
        Buy(StorePurchases.AdRemovalProduct);
        Assert.Equal((true, false), (_player.IsAdRemovalPurchased(), IsSoldAfterStart()));
        _player.RemovePurchasedAdRemoval();
        Assert.True(IsSoldAfterStart());

        static bool IsSoldAfterStart()
        {
            var data = GameProfile.SharedInstance.ProfileData;
            Store.GiveBackProgress(data);
            data.ProductAndDealsDict = (Dict)Json.Read(Json.Write(data.ProductAndDealsDict))!;
            Assert.True(new PromoFile().ProcessPromo(line));
            Store.TakeProgress(data);
            return Store.GetBundleStoreItems().Exists(static item => item.ProductId == StorePurchases.AdRemovalProduct);
        }
    }

    /// <summary>Packs that are sold once drop out of their screen's turns, and the save remembers them.</summary>
    [Fact]
    public void Gift_packs_take_turns_on_their_page_until_they_are_bought()
    {
        Assert.Null(GiftSystem.getNextProduct(GiftSystem.GiftType.MainPage));
        TakeMoney();
        var turns = Take(4);
        Assert.Equal((3, turns[0]), (turns.Distinct().Count(), turns[3]));
        Buy(turns[0]);
        Store.GiveBackProgress(GameProfile.SharedInstance.ProfileData);
        Store.TakeProgress(GameProfile.SharedInstance.ProfileData);
        Assert.DoesNotContain(turns[0], Take(6));

        static List<string> Take(int count) =>
            [.. Enumerable.Range(0, count).Select(_ => GiftSystem.getNextProduct(GiftSystem.GiftType.MainPage)!.ProductId)];
    }

    /// <summary>The save keeps whether a product costs money, and the configuration how much.</summary>
    [Theory]
    [InlineData("RealMoney", "¥8", "¥8")]
    [InlineData("Special", "60", "¥6.00")]
    public void A_product_for_real_money_never_asks_for_its_old_price_in_gems(string money, string price, string asked)
    {
        var data = GameProfile.SharedInstance.ProfileData;
        Store.GiveBackProgress(data);
        data.ProductAndDealsDict = (Dict)Json.Read(Json.Write(data.ProductAndDealsDict))!;
        Assert.True(new PromoFile().ProcessPromo(Lines.Replace("\"RealMoney\",\"P\":\"¥6.00\"", $"\"{money}\",\"P\":\"{price}\"")));
        Store.TakeProgress(data);
        Assert.Equal((CostType.RealMoney, asked), (Store.StoreItemsDict["gems"].CostType, Store.StoreItemsDict["gems"].Price));
    }

    /// <summary>Whatever an older save says, and however many lines there are for the product.</summary>
    [Fact]
    public void A_product_is_sold_only_in_the_game_versions_that_it_names()
    {
        var data = GameProfile.SharedInstance.ProfileData;
        foreach (
            var (first, second, isSold) in ((string, string, bool)[])
                [("1", "1", true), ("99", "99", false), ("99", "1", true), ("1", "99", true)]
        )
        {
            Store.GiveBackProgress(data);
            data.ProductAndDealsDict = (Dict)Json.Read(Json.Write(data.ProductAndDealsDict))!;
            Store.StoreItemsDict.Remove("coins");
            string lines = string.Join(
                '\n',
                ((string[])[first, second]).Select(static version =>
                    $$"""1;ProductData;{"PID":"coins","PT":"Product","IE":true,"CT":"Special","P":"5","Q":{"Coin":1500},"MnAV":"{{version}}.0"}"""
                )
            );
            Assert.True(new PromoFile().ProcessPromo(lines));
            Store.TakeProgress(data);
            Assert.Equal(isSold, Store.GetNormalStoreItems().Count == 1);
        }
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
        foreach (string product in (string[])[map, ""])
        {
            Assert.True(new PromoFile().ProcessPromo($"{Lines}\n{product}"));
            PromoReaders.Finish();
            Assert.Equal(product != "", Store.FindForMoney(RewardType.Region, 7) is not null);
        }
    }

    [Fact]
    public void Store_pages_list_the_products_of_the_configuration_that_can_be_paid()
    {
        // Wares that cannot be paid are not shown.
        Assert.Equal(["coins"], Store.GetNormalStoreItems().Select(item => item.ProductId));
        Assert.Equal(["power"], Store.GetBundleStoreItems().Select(item => item.ProductId));
        Assert.Empty(Store.GetChestStoreItems());
        // What the game brings itself can still be found.
        Assert.NotNull(Store.GetItemInfoByIapId(DefaultProducts.StarterPack));
    }
}
