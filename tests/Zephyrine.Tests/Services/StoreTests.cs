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
    public void An_offer_of_coins_says_how_many_there_are(string more, string amount, string above, bool isStruck)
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
    public void An_offer_of_other_coins_says_once_how_many_there_are(int coins, string words, string text)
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
    public void A_pack_names_each_of_its_chests_and_shows_as_many_as_it_opens()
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
    public void The_page_of_real_things_is_offered_from_its_first_day_on()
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
    public void Goods_are_paid_first_and_given_once(string id, int coins, int gems, int coinsAfter, int gemsAfter, bool hasPower = false)
    {
        Earn(coins, gems);
        Buy(id);
        Assert.Equal((coinsAfter, gemsAfter, hasPower), (_player.CoinCount, _player.SpecialCurrencyCount, _player.IsPowerPurchased(3)));
    }

    [Fact]
    public void Nobody_pays_for_what_he_has()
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
    public void A_paid_pack_has_no_empty_places()
    {
        _player.powersPurchased.Add(3);
        Assert.True(Till.HandlePurchaseSuccess("gift"));
        Assert.Equal((100, 5), (_player.CoinCount, _player.SpecialCurrencyCount));
    }

    [Fact]
    public void A_limited_offer_sells_no_more_than_its_stock()
    {
        var deal = CheaperCoins();
        deal.DealLimits = [new() { Uses = 1, TimeSpanInSeconds = 3600 }];
        Offer(deal);
        Earn(0, 10);
        foreach (int hours in (int[])[0, 2, 0])
        {
            _now = _now.AddHours(hours);
            Buy("coins");
        }
        Assert.Equal((3000, 6), (_player.CoinCount, _player.SpecialCurrencyCount));
    }

    /// <summary>The player had uses left when the configuration lowered their number: no waiting time had begun that could end.</summary>
    [Fact]
    public void A_lowered_limit_shuts_nobody_out_for_ever()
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
    public void An_offer_for_money_has_its_limit_too()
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
    public void What_has_ended_or_was_sold_once_stays_so(bool isBought)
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
    public void Whoever_bought_at_one_sale_finds_the_next()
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
    public void What_was_seen_is_no_news(DealDataType kind)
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
    public void Of_lines_for_one_deal_that_for_this_player_counts(string first, string second)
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
    public void An_offer_may_stand_beside_the_money_only()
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
    public void Beside_the_money_each_offer_stands_once()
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
    public void Nobody_pays_more_than_he_was_shown()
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
    public void A_new_price_is_shown_before_it_is_paid()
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
    public void The_best_pack_shows_only_what_its_player_would_get()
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
    public void What_was_just_bought_leaves_the_best_place_to_another_sale()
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
    public void A_sale_for_money_says_how_much_is_saved(string usual, string now, string praise)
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
    public void The_best_pack_for_money_stands_on_its_page_once()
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
    public void The_showcase_has_the_best_place_though_a_pack_saves_more()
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
    public void A_region_on_sale_says_what_it_usually_costs(string money, string text)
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
    public void A_runner_on_sale_again_is_not_cheaper_than_at_his_last_sale()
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
    public void A_button_under_the_mouse_stays_raised_while_its_page_looks_for_news()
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
    public void Potions_that_can_only_be_won_are_packed_in_the_store()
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
    public void A_region_is_sold_no_longer_than_it_is_open()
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
    public void The_map_says_what_a_region_asks_for()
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
    public void An_offer_of_a_region_begins_and_ends_while_the_game_is_open(string money, bool ends, int runs, bool stays)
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
    public void A_runner_costs_the_same_on_his_page_as_in_the_store(string terms, int price)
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
    public void An_offer_that_goes_on_goes_on_everywhere()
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
    public void Who_goes_on_with_another_save_finds_the_offers_that_he_has_not_taken_there()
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
    public void A_runner_is_cheaper_for_newcomers_only()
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
    public void A_sale_without_a_price_leaves_the_usual_one(string price)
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
    public void A_runner_and_a_region_of_the_same_number_have_prices_of_their_own()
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
    public void Who_pays_for_a_region_still_finds_the_runner_of_its_number_in_the_store()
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
    public void A_new_start_does_not_prolong_a_sale(bool isClockReading)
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
    public void A_sale_lasts_as_long_as_the_configuration_says_so(string line, string end = "")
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
    public void Who_is_cheaper_in_the_store_is_cheaper_on_his_page(string kind, string currency, string price, int pays)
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
    public void What_the_store_sells_for_real_money_too_keeps_its_usual_price_elsewhere()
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
    public void What_is_free_shows_no_price()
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
    public void The_way_to_the_page_of_real_things_is_not_called_free()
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
    public void What_is_free_for_a_while_leads_there()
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
    public void A_sale_of_a_region_ends()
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
    public void What_the_configuration_chose_for_the_title_stays_there_while_it_is_on_sale(string product)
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
    public void The_title_sells_nothing_that_was_just_taken_or_is_out_of_season()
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
    public void A_new_configuration_praises_only_what_it_names()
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
    public void What_is_praised_can_be_bought_wherever_the_store_sells_it(string product, bool isShowcase, bool isSold)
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
    public void A_deal_without_a_single_use_is_not_on_offer()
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
    public void A_sale_for_what_nobody_takes_leaves_the_product_at_its_usual_price(CostType money, string price, string pays)
    {
        var deal = CheaperCoins();
        (deal.DealCostType, deal.Price) = (money, price);
        Offer(deal);
        Assert.Equal(pays, Store.GetNormalStoreItems().Single(static item => item.ProductId == "coins").Price);
    }

    /// <summary>A pack may be praised before its sale begins, or cost money that nobody takes here.</summary>
    [Fact]
    public void Only_what_the_player_bought_is_called_bought()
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
    public void Nothing_is_on_sale_for_whoever_got_it_elsewhere(string money)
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
    public void A_visit_to_a_page_pays()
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
    public void Whoever_is_asked_before_a_visit_can_agree(string more, string yes)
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
    public void Thanks_for_a_visit_wait_for_whoever_can_still_go_there(string page, bool wasThere, string offers)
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
    public void Only_a_deal_gives_a_chest_away()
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
    public void A_chest_is_sold_only_with_something_in_it(string id, int sold)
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

    /// <summary>The rest of the pack is gems.</summary>
    [Theory]
    [InlineData("""1;Potions;{"PEDK":false}""", "some")]
    [InlineData("""1;Potions;{"PEDK":true}""", "some potion")]
    [InlineData("""1;CharData;{"CID":5}""", "some potion runner")]
    public void Nobody_pays_for_a_pack_of_which_the_configuration_has_taken_something_out(string line, string sold)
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
    public void A_deal_is_told_of_among_the_messages_as_often_as_it_asks()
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
    public void A_chest_of_the_day_is_told_of_only_while_it_waits()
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
    public void Whoever_has_heard_that_a_character_will_soon_be_gone_is_left_in_peace()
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
    public void Players_hear_of_a_new_deal_whatever_its_kind(string kind)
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
    public void A_deal_that_was_known_before_is_told_of_when_it_has_begun(string kind)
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
    public void The_message_of_a_deal_leads_to_it(string kind, bool isHidden)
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
    public void Coins_from_a_dialog_are_told_of_if_nobody_would_see_them_come(string dialog, bool isTold)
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
    public void What_was_bought_elsewhere_is_no_news_in_the_store()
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
    public void A_runner_from_the_store_comes_out_of_no_chest()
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
    public void A_free_chest_comes_once_a_day_whatever_is_loaded_meanwhile()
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
    public void An_offer_begins_when_it_is_first_seen_and_goes_when_it_was_taken()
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
    public void After_a_run_stands_what_is_meant_for_that_moment_until_it_is_taken()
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
    public void Deals_choose_their_players(string constraints, DealConstraintStatus expected)
    {
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 4);
        DealData deal = new();
        deal.FromDict((Dict)Json.Read($$"""{"DID":1,"PID":"x","DPT":"Free","DDT":"Sale","IE":true,"CT":"Free","DC":{{constraints}}}""")!);
        Assert.Equal(expected, deal.DealConstraintsStatus());
    }

    [Fact]
    public void What_was_paid_for_with_money_is_handed_over_in_turn()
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
    public void What_was_paid_for_before_the_game_stands_is_handed_over_on_the_title()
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
    public void A_second_window_does_not_take_over_what_was_paid_for()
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

    [Theory]
    [InlineData(PaymentResult.Paid, 50, 1, 0, 0, "IAPPurchaseStart IAPPurchaseComplete IAPFirstPurchase")]
    [InlineData(PaymentResult.Cancelled, 0, 0, 1, 0, "IAPPurchaseStart IAPPurchaseCanceled")]
    [InlineData(PaymentResult.Failed, 0, 0, 0, 1, "IAPPurchaseStart IAPPurchaseFailed")]
    public void Only_who_has_paid_gets_the_goods(PaymentResult answer, int gems, int purchases, int cancels, int failures, string events)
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
    public void Who_pays_gets_what_the_offer_promised(int minutes)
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
    public void The_first_payment_brings_a_pack_on_top_once()
    {
        FirstCharge.IsEnabled = true;
        TakeMoney();
        Buy("gems");
        Buy("gems");
        Assert.Equal((120, true), (_player.SpecialCurrencyCount, _player.CoinCount >= 25_000 && _player.CoinCount < 50_000));
    }

    /// <summary>Lasting things come back to a player who begins anew; what was spent does not.</summary>
    [Fact]
    public void Purchases_can_be_restored()
    {
        CharacterManager.SharedInstance.Put(new() { BundleInfo = { CharacterID = 3 } });
        // The configuration has taken the other one out of the game.
        foreach (string id in (string[])["3", "77"])
            Store.StoreItemsDict[id] = new(new() { ProductId = id, ProductType = DealProductType.Character });
        TakeMoney().Purchases = ["gift", "gems", "3", "77", StorePurchases.AdRemovalProduct, "unknown"];
        for (int i = 0; i < 2; i++)
            Till.RestorePurchases();
        Assert.Equal((true, true, true), (_player.IsPowerPurchased(3), _player.IsCharacterPurchased(3), _player.IsAdRemovalPurchased()));
        Assert.Equal((0, 0), (_player.SpecialCurrencyCount, _player.CoinCount));
    }

    /// <summary>
    /// The player may go on with a save of another device, in which the right was not bought, while this device remembers what the store
    /// has sold.
    /// </summary>
    [Fact]
    public void A_lasting_right_is_for_sale_to_whoever_lacks_it()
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
    public void Packs_take_turns_until_they_are_bought()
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
    public void A_price_in_gems_is_never_asked_for_in_money(string money, string price, string asked)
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
    public void A_product_is_sold_in_the_versions_that_it_names()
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
    public void What_is_sold_for_money_leaves_all_pages_with_its_product()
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
    public void Lists_follow_the_configuration()
    {
        // Wares that cannot be paid are not shown.
        Assert.Equal(["coins"], Store.GetNormalStoreItems().Select(item => item.ProductId));
        Assert.Equal(["power"], Store.GetBundleStoreItems().Select(item => item.ProductId));
        Assert.Empty(Store.GetChestStoreItems());
        // What the game brings itself can still be found.
        Assert.NotNull(Store.GetItemInfoByIapId(DefaultProducts.StarterPack));
    }
}
