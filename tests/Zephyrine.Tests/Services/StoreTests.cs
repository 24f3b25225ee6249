/*
 * Checks what the store lists, charges and hands out by feeding it lines of configuration and
 * comparing the player's balances, the text on buttons and the reported events. Tests that bring
 * their own lines pass them to `ProcessPromo`, and where later readers are involved call
 * `PromoReaders.Finish` before any page or price is looked at. Pages are then built, refreshed and
 * searched by node name, or `Store` and `Till` are called directly. The player, the clock `_now`
 * and the ticking `_world` come from the kit, and the static `Store.StoreItemsDict` is shared by
 * whatever a test calls, so the order of steps inside a test matters.
 */
namespace Zephyrine.Tests;

/// <summary>What the store sells, for what, and to whom.</summary>
public sealed class StoreTests : StoreKit
{
    /// <summary>The words of an offer may say anything, such as "20% off", and stand in many places.</summary>
    [Theory]
    [InlineData("", "1,500", "Cheap!", false)]
    [InlineData(""","DQ":{"Coin":3000}""", "3,000", "1,500", true)]
    public void A_cheaper_coin_pack_says_how_many_coins_it_holds(string more, string amount, string above, bool isStruck)
    {
        // The closing brace of the JSON is left off on purpose, so that `more` can add fields. In
        // the interpolated string below, the last two braces stand for one, which ends the object:
        // the second case ends in `"DQ":{"Coin":3000}}`.
        string offer = """9;DealData;{"DID":9,"PID":"coins","DPT":"Product","CT":"Special","P":"4","DSC":"Cheap!","UST":true,"IE":true""";
        Assert.True(new PromoFile().ProcessPromo($"{Lines}\n{offer}{more}}}"));
        PromoReaders.Finish();
        // The deal page may set words around the amount, hence `Contains`, while the money page
        // must show the bare number.
        Assert.Contains(amount, FindCoins<DealPage>("Text").Text);
        Assert.Equal(amount, FindCoins<MoneyPage>("Text").Text);
        // One label serves two purposes. Without `DQ` the pack holds its usual 1,500 coins and the
        // label carries the words of the offer, unstruck. With `DQ` the pack holds 3,000, and the
        // label shows the usual 1,500 struck through.
        var usual = FindCoins<MoneyPage>("Usual");
        Assert.Equal((above, isStruck), (usual.Text, usual.IsStruck));
    }

    /// <summary>The line of a chest needs no number, and with any number brings one draw.</summary>
    [Fact]
    public void A_store_pack_with_two_chests_names_and_opens_both()
    {
        // The pack is built by hand so that one chest can leave `ContentValue` unset while the
        // other says 3, with nothing else differing between them.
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
        // Both chests must read "x1", the one with the value 3 too.
        Assert.Equal(["Chest x1", "Chest x1"], pack.GetRewards(_player).Select(RewardLook.TextOf));
        Till.Grant(pack, "Test");
        // One draw from the chest "daily" pays 200 coins, so two chests make 400. If the value 3
        // were taken as a count of draws, the sum would be higher.
        Assert.Equal(400, _player.CoinCount);
    }

    /// <summary>
    /// The numbers are coins and gems before, then coins and gems after. The pack "coins" costs 5
    /// gems and brings 1500 coins, and "power" costs 500 coins; each is tried with the exact price
    /// and with one less, where nothing may change. "broken" and "gems" leave both balances as they
    /// were.
    /// </summary>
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
        // Price and goods are compared in one tuple, so a purchase that takes the money without
        // giving the ware, or the reverse, fails here.
        Assert.Equal((coinsAfter, gemsAfter, hasPower), (_player.CoinCount, _player.SpecialCurrencyCount, _player.IsPowerPurchased(3)));
    }

    /// <summary>
    /// Power is refused the second time because the player owns it, the coin pack because
    /// `DisableOnPurchase` is set on it. Neither refusal may touch a balance.
    /// </summary>
    [Fact]
    public void A_purchase_that_the_player_already_has_costs_nothing()
    {
        // Both balances are enough for two purchases of each ware (1200 against 2 x 500, 10
        // against 2 x 5). A second purchase is therefore never refused just for lack of money.
        Earn(1200, 10);
        Buy("power");
        Buy("power");
        // 1200 - 500 = 700, which would still pay for the power again.
        Assert.Equal(700, _player.CoinCount);
        // Nor does the player pay twice for a ware that is sold once.
        Store.StoreItemsDict["coins"].ProductData.DisableOnPurchase = true;
        // The flag is set on the live item in the dictionary, so it must be set before this first
        // purchase, which still goes through.
        Buy("coins");
        Buy("coins");
        // 10 - 5 = 5: the gems for a second pack are there and must stay there.
        Assert.Equal(5, _player.SpecialCurrencyCount);
    }

    /// <summary>Money is not paid for nothing: what the player has already turns into something else.</summary>
    [Fact]
    public void Things_in_a_paid_pack_that_the_player_already_has_become_coins()
    {
        // The power has to be owned before the pack is granted, since what is already there is
        // judged at that moment.
        _player.powersPurchased.Add(3);
        // `HandlePurchaseSuccess` is the step after a payment, so no price is taken here and the
        // balances show nothing but the goods. The 100 coins come in place of the power that the
        // player has.
        Assert.True(Till.HandlePurchaseSuccess("gift"));
        Assert.Equal((100, 5), (_player.CoinCount, _player.SpecialCurrencyCount));
    }

    /// <summary>
    /// The same page object is refreshed twice while the player gains a power in between, so the
    /// number of things shown has to follow the player and not the state at the time of `Build`.
    /// </summary>
    [Fact]
    public void The_featured_pack_shows_only_things_that_its_player_lacks()
    {
        // Three runs are put on record before the page is built. The pack "pack" needs the same
        // step before it can be bought, as the test of the sold labels shows.
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        var page = Canvas.Create("view").Object.Add(new DealPage());
        page.Build(0);
        foreach (int things in (int[])[2, 1])
        {
            // The first pass sees both things of the pack. The power is added after the check, so
            // the second pass must find one thing left.
            page.Refresh();
            Assert.Equal(things, page.Object.Find("Contents")!.Children.Count);
            _player.powersPurchased.Add(3);
        }
    }

    /// <summary>
    /// The deal line puts a gift pack in the featured place for real money. The pack would also
    /// qualify for the list below it, where it must not appear again.
    /// </summary>
    [Fact]
    public void The_featured_pack_for_real_money_is_not_listed_a_second_time()
    {
        // Real money has to be accepted before the gifts are asked for, because wares that cannot
        // be paid are not shown.
        TakeMoney();
        // The id is taken from the gifts on offer at this moment, so the test does not depend on
        // the name of any one pack. `First` throws if there is none.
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
        // The pattern accepts both outcomes for the listed pack: a node that does not exist and a
        // node that exists but is hidden.
        Assert.Equal((true, false), (page.Object.Find("Featured")!.Active, page.Object.Find(pack) is { Active: true }));
    }

    /// <summary>
    /// A button grows while the pointer is on it. The page goes on refreshing by itself during the
    /// ticks, and a refresh that rebuilt the button or reset its scale would make it shrink under a
    /// mouse that has not moved.
    /// </summary>
    [Fact]
    public void A_store_button_under_the_mouse_stays_raised_while_its_page_refreshes()
    {
        Assert.True(new PromoFile().ProcessPromo("""1;Potions;{"PEDK":true,"PLK":[{"PTK":"Mirage","PCT":"Coin","PRC":100}]}"""));
        var page = Canvas.Create("view").Object.Add(new PotionPage());
        page.Build(0);
        page.Refresh();
        _world.Tick();
        // `Single` demands exactly one active button, which is why the configuration above sells
        // one potion only. The tick before it gives the page a chance to settle.
        var deed = page.Object.AllBelow<DeedButton>().Single(static deed => deed.Object.ActiveInHierarchy).Object;
        // Without its plate there would be nothing to point at.
        Kit.Node(deed, "Plate", Frame.Fill()).Add(new Shade());
        // The pointer works in pixels and the button knows its box in world units, so the middle
        // of the box is converted first.
        Input.Current.Point(Screen.Current.ToPixels(deed.Area!.WorldBox.Middle));
        for (int tick = 0; tick < 100; tick++)
        {
            _world.Tick();
            // The first ten ticks are left for the button to grow. From then on each tick is
            // checked, because a short drop between two refreshes would escape a single look at
            // the end.
            Assert.True(tick < 10 || deed.LocalScale.X > 1);
        }
    }

    /// <summary>
    /// `UE` is false for Mirage, so it cannot be bought, yet the player owns two of them. The
    /// button that remains must put one into the primary slot instead of selling it.
    /// </summary>
    [Fact]
    public void Potions_that_are_not_for_sale_can_be_packed_for_a_run_in_the_store()
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                """1;Potions;{"PEDK":true,"PLK":[{"PTK":"Mirage","UE":false,"PCT":"Coin","PRC":100},{"PTK":"TimeWarp"}]}"""
            )
        );
        // The 500 coins would cover the price of 100. That they are all still there at the end
        // proves that the press packed the potion and did not buy one.
        Earn(500);
        _player.potionsAvailable = [new() { ptype = EPotiontype.Mirage, PotionCount = 2 }];
        var page = Canvas.Create("view").Object.Add(new PotionPage());
        page.Build(0);
        page.Refresh();
        // One active button for two configured potions: `Single` throws if the other potion shows
        // one as well.
        page.Object.AllBelow<DeedButton>().Single(static deed => deed.Object.ActiveInHierarchy).Object.Get<Button>()!.Press();
        Assert.Equal((EPotiontype.Mirage, 500), (_player.GetPotionDataForEquipType(PotionEquipType.Primary)?.ptype, _player.CoinCount));
    }

    /// <summary>
    /// The menu is opened while the sale runs and the button is pressed after it has ended, so the
    /// date has to be checked at the press as well as when the menu is drawn.
    /// </summary>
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
        // The dates are written into the object that the region manager itself hands out. This
        // works only after `Finish`, since the region cannot be looked up before its lines are
        // read.
        var region = ZPWorldInfo.RegionMgr.GetRegionDisplayInfoByID(7)!;
        (region.LimitedStartDate, region.LimitedEndDate) = (Time.LocalNow, Time.LocalNow.AddHours(1));
        var world = SceneObject.Create("world");
        world.Add<TrackSystem>();
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        ui.PushMenu("FE_RegionSelect");
        // A pushed menu is given one tick before its buttons are searched. The other tests that
        // open menus keep the same order.
        _world.Tick();
        var deed = ui.ActiveMenu!.Object.AllBelow<DeedButton>()[0].Object.Get<Button>()!;
        Assert.True(deed.IsInteractable);
        // Two hours pass while the window lasts one. No tick is run before the press, so the
        // button is still in its old state when it is pressed.
        _now = _now.AddHours(2);
        deed.Press();
        // All 5000 coins are kept although the price is 1000, and the refused press also leaves
        // the button disabled.
        Assert.Equal((5000, false), (_player.CoinCount, deed.IsInteractable));
    }

    /// <summary>A player who lacks tokens is not sent to run for coins, and a free region names no price.</summary>
    [Fact]
    public void The_map_says_whether_a_region_costs_coins_or_tokens_or_nothing()
    {
        RegionCustomer.Connect(GameProfile.SharedInstance);
        _player.LastPlayedRegion = 7;
        // Region 7 costs 9 tokens. Region 8 has an amount of 2500 but no `PCT`, and without a
        // currency it counts as free.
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
        // 4 of the 9 tokens, so region 7 begins one step short of being for sale, with its
        // progress on the button.
        _player.GiveTokens(RewardType.TokenRegion, 7, 4, "Test");
        // The order of the rows is part of the test. Region 7 is seen with 4 tokens, then region
        // 8, after which 5 more tokens are given, and then region 7 again with 4 + 5 = 9, where
        // the label drops the progress and shows the plain price.
        foreach (var (region, terms, isForSale) in ((int, string, bool)[])[(7, "4/9", false), (8, "免费获得", true), (7, "9", true)])
        {
            ui.PushMenu("FE_RegionSelect");
            _world.Tick();
            // The region's own button on the map is pressed first, because the deed button shows
            // the terms of the region that is chosen.
            ui.ActiveMenu!.Object.Find($"Region {region}")!.Get<Button>()!.Press();
            var deed = ui.ActiveMenu.Object.AllBelow<DeedButton>()[0].Object;
            Assert.Equal((terms, isForSale), (deed.Below<Label>()!.Text, deed.Get<Button>()!.IsInteractable));
            // Closing the menu makes the next turn open it afresh, so that the new number of
            // tokens is read.
            ui.PopActive();
            if (region == 8)
                _player.GiveTokens(RewardType.TokenRegion, 7, 5, "Test");
        }
    }

    /// <summary>
    /// Both deals get the same terms. Enabled, they lower the price from 1000 to 50; disabled, or
    /// with a condition in `DC` that this player does not meet, they leave it at 1000 on both
    /// sides.
    /// </summary>
    [Theory]
    [InlineData("\"IE\":true", 50)]
    [InlineData("\"IE\":false", 1000)]
    [InlineData("\"IE\":true,\"DC\":[{\"T\":\"R\",\"Mn\":3,\"Mx\":-1}]", 1000)]
    public void A_character_costs_the_same_on_his_page_as_in_the_store(string terms, int price)
    {
        // The start of the second deal is written in Unix seconds, one hour after the present time
        // of the test.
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
        // The first pass lies before the start of the second deal and sees 50. The clock then
        // moves by 1.5 hours, past the start at one hour, and the second pass sees 30. Deals that
        // do not apply leave 1000 in both passes.
        foreach (int expected in (int[])[price, price == 50 ? 30 : price])
        {
            ui.PushMenu("FE_CharacterSelect");
            _world.Tick();
            Assert.Equal(expected, CharacterManager.GetCharacterDataByCharacterId(3)!.Price!.GetCost());
            // The store lists the offer as id and price, such as "3:50", and lists nothing at the
            // full price. Together with the line above, this holds the character's page and the
            // store to one number.
            Assert.Equal(expected == 1000 ? "" : $"3:{expected}", Offers());
            ui.PopActive();
            _now = _now.AddHours(1.5);
        }
    }

    /// <summary>
    /// A deal in real money has a price of 6 that must not be read as 6 coins. Region 8 is the
    /// counterpart: its deal is in tokens and does replace the terms, so the unchanged prices are
    /// not due to deals being ignored.
    /// </summary>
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
        // The character and region 7 keep both currency and amount from their own lines, 1000 and
        // 2000 coins.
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
        // The old amount stands beside the currency "Free" in three places: the character, the
        // region and the deal for a pack. In each the currency decides, and the amount of 1000 or
        // 5 must not show through.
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
        // The button is made on its own and filled by `StorePage.Offer`, so its text can be read
        // without building a whole store page.
        var deed = DeedButton.Create(Canvas.Create("view").Object, Frame.Fill(), 20);
        StorePage.Offer(deed, Store.StoreItemsDict["a"], "Test");
        Assert.Equal("免费", deed.Object.Below<Label>()!.Text);
    }

    /// <summary>The shirts behind it have a price.</summary>
    [Fact]
    public void The_store_button_that_leads_to_real_merchandise_is_not_called_free()
    {
        // The deal is of type "Free" and costs "Free", so by its fields alone the button would be
        // labelled as free. The product id "merchandise" has to make the difference.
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
        // Checked first, so that a deal which did not take effect fails here and not as a puzzling
        // wrong screen further down.
        Assert.True(ZPWorldInfo.RegionMgr.IsLimitedTimeFree(7));
        var deed = DeedButton.Create(Canvas.Create("view").Object, Frame.Fill(), 20);
        // The one deal in the lines is the region, and `Single` fails if the store offers none or
        // more.
        StorePage.Offer(deed, Store.GetDealStoreItems().Single(), "Test");
        deed.Object.Get<Button>()!.Press();
        // The press only asks for the map; the tick lets it become the active menu.
        _world.Tick();
        // The screen must stand on the region of the deal, shown by its display name "Snow" from
        // `DN`, not by "Peak" from `PN`.
        Assert.Equal("Snow", Assert.IsType<UGUIRegionSelectionScreen>(ui.ActiveMenu).Object.Find("Name")!.Get<Label>()!.Text);
    }

    /// <summary>A pack may be praised before its sale begins, or cost money that nobody takes here.</summary>
    [Fact]
    public void Only_packs_that_the_player_bought_are_labelled_as_bought()
    {
        // Neither pack can be had yet and neither was bought, so both are called sold out. The
        // label for a bought pack would be untrue here.
        Assert.Equal(("已售完", "已售完"), (Say("pack"), Say("gift")));
        // The runs open the sale of "pack" and the 4 gems pay for it. After the purchase the label
        // has to change.
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 3);
        Earn(0, 4);
        Buy("pack");
        Assert.Equal("已购买", Say("pack"));

        static string Say(string pack) => Promotions.GetSoldText(new() { productId = pack });
    }

    /// <summary>
    /// The last three numbers are the coins, gems and scrolls expected afterwards. A pet, or an
    /// amount of zero, is nothing that a video can pay, so no card is offered at all and `says` is
    /// null.
    /// </summary>
    [Theory]
    [InlineData(RewardType.Gems, 5, "获得 X5 钻石", 0, 5, 0)]
    [InlineData(RewardType.Scroll, 5, "获得 X5 卷轴", 0, 0, 5)]
    [InlineData(RewardType.Pet, 5, null, 0, 0, 0)]
    [InlineData(RewardType.Coins, 0, null, 0, 0, 0)]
    public void A_video_in_the_store_pays_what_its_card_says(RewardType type, int amount, string? says, int coins, int gems, int scrolls)
    {
        PlayerServices.Current.Videos = new Videos();
        // The reward is changed on the configuration object in use, before the card is asked for,
        // because the card takes its text and its reward from there.
        var config = ConfigData.Latest<ClipsConfigData>();
        (config.VideoClipRewardType, config.VideoClipRewardAmount) = (type, amount);
        var video = StoreAdManager.GetStoreVideoAdItem("Deal_Store");
        Assert.Equal(says, video?.ProductData.Description);
        // Without a card the call is skipped, and all three balances must still be zero.
        video?.UGUICallbackFunction!(video);
        Assert.Equal((coins, gems, scrolls), (_player.CoinCount, _player.SpecialCurrencyCount, _player.ScrollCount));
    }

    /// <summary>The question says what the player gets, and has an answer that leads there, whatever the deal says of that.</summary>
    [Theory]
    [InlineData("", "去看看")]
    [InlineData(""","BL":"Go" """, "Go")]
    public void The_question_before_a_rewarded_visit_names_the_reward_and_can_be_agreed_to(string more, string yes)
    {
        // Agreeing to the visit opens its address. An empty handler keeps the test from starting a
        // browser.
        _world.Browse = static _ => { };
        // The reward is written in the product and the text in the deal, where `{0}` is the place
        // for the reward: "+{0}" becomes "+5 卷轴". The blank before the closing quotes is needed
        // because a raw string on one line cannot end in a quotation mark, and JSON ignores it.
        const string visit = """1;ProductData;{"PID":"visit","PT":"Free","IE":true,"CT":"Free","Q":{"Scroll":5}}""",
            deal =
                """2;DealData;{"DID":1,"PID":"visit","DPT":"Free","IE":true,"LU":"https://example.invalid/news","SLC":true,"LD":"+{0}" """;
        Assert.True(new PromoFile().ProcessPromo($"{visit}\n{deal}{more}}}"));
        PromoReaders.Finish();
        var node = SceneObject.Create("world");
        node.Add<InputManager>();
        var ui = node.Add<ZPUIManager>();
        // The callback of the item is what a press in the store runs. It brings up the question,
        // which is the active dialog only after a tick.
        Store.StoreItemsDict["visit"].UGUICallbackFunction!(Store.StoreItemsDict["visit"]);
        _world.Tick();
        var question = (UIDialogWidget)ui.ActiveDialog!;
        Assert.Equal(
            ("+5 卷轴", yes),
            (question.Object.Find("Message")!.Get<Label>()!.Text, question.Object.Find("RightButton")!.Below<Label>()!.Text)
        );
        // The scrolls are counted after the right button is clicked, which is the answer that
        // leads to the visit.
        question.ProcessButtonClick(UIDialogWidget.DialogChoice.RightButton);
        Assert.Equal(5, _player.ScrollCount);
    }

    /// <summary>
    /// "full" and "withdrawn" differ only by `"F":[2]` in their single reward, which is enough to
    /// make the first worth selling. For "forgotten" there is a product but no line of a chest.
    /// </summary>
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

    /// <summary>
    /// The description is worked out each time it is read: one item is read three times while the
    /// player's belongings change. The hat is promised first, then the pet, and coins, which have
    /// by far the greatest weight, only when nothing else is left.
    /// </summary>
    [Fact]
    public void A_chest_promises_only_what_its_player_can_still_get()
    {
        const string chest = """
            1;Chest;{"ID":"hats","L":[{"W":9,"R":[{"T":"Coins","V":5}]},{"W":1,"R":[{"T":"Attachment","V":2}]},{"W":1,"R":[{"T":"Pet","V":2}]}]}
            2;ProductData;{"PID":"hats","PT":"Chest","IE":true,"D":"也许有帽子","CT":"Coin","P":"5"}
            """;
        // The kit's own lines are given again in front of the new ones, so the rest of the
        // configuration stays as it was.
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
        // The character of the pack "runner" is known only in the third case, so the pack is
        // missing from the first two. Without a line about potions, potions count as switched on.
        // The kit's own pack "power" is not expected, since this file does not name it.
        Assert.Equal(sold, string.Join(' ', Store.GetBundleStoreItems().Select(static item => item.ProductId)));
    }

    /// <summary>Coins fly when no dialog is open any more. A player who sees nothing come until then might pay again.</summary>
    [Theory]
    [InlineData("stays", true)]
    [InlineData("has purses", false)]
    [InlineData("closes", false)]
    public void Coins_bought_in_a_dialog_that_shows_no_purse_are_confirmed_by_a_message(string dialog, bool isTold)
    {
        // The three dialogs cover the three ways a purchase can look to the player: one stays open
        // and hides the coins, one shows the balance itself, and one closes after the purchase so
        // that the coins can fly.
        var world = SceneObject.Create("world");
        world.Add<InputManager>();
        var ui = world.Add<ZPUIManager>();
        if (dialog == "stays")
            UIPromotionsDialogWidget.Open(DialogTurn.Now);
        else if (dialog == "has purses")
            UGUIPotionsDialogWidget.Open();
        else
            UIStoreProductPreviewWidget.Open(Store.StoreItemsDict["coins"], "Test");
        // A dialog must really be open before the purchase. Otherwise the two cases that expect no
        // message would pass without trying anything.
        Assert.NotNull(ui.ActiveDialog);
        Earn(0, 5);
        Buy("coins");
        Assert.Equal((1500, isTold), (_player.CoinCount, ui.ActiveDialog is GainDialog));
    }

    /// <summary>Statistics tell what was bought from what was found.</summary>
    [Fact]
    public void A_character_bought_in_the_store_is_not_reported_as_found_in_a_chest()
    {
        // The character has to be known to the manager before it can be bought by its id.
        CharacterManager.SharedInstance.Put(new() { BundleInfo = { CharacterID = 3 } });
        List<string> told = [];
        // The listener is attached before the purchase, as events raised earlier would be missed.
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
        // Other events may be raised too, so the list is cut down to the three names that matter.
        // Only the one for a purchase may remain, and only once.
        Assert.Equal(["purchaseHero"], told.Where(static name => name is "purchaseHero" or "ChestUnlock" or "CharacterUnlockChest"));
    }

    /// <summary>
    /// One opening pays 200 coins, so the balance counts the openings. Opening again, a new reading
    /// of the configuration, and a save that is written and loaded must each leave it at 200.
    /// </summary>
    [Fact]
    public void The_free_chest_of_the_store_opens_once_a_day_also_after_a_restart()
    {
        var data = GameProfile.SharedInstance.ProfileData;
        Open();
        Open();
        Configure();
        Open();
        // A restart is played in three steps: the store writes its progress into the save, the
        // save goes through JSON text and back, and the store reads it again. The trip through
        // text matters, as it loses whatever JSON cannot hold.
        Store.GiveBackProgress(data);
        data.ProductAndDealsDict = (Dict)Json.Read(Json.Write(data.ProductAndDealsDict))!;
        Store.TakeProgress(data);
        Open();
        Assert.Equal(200, _player.CoinCount);
        // 23 hours are still too few. The 2 hours added below make 25, and then exactly one of the
        // two openings pays, giving 400.
        _now = _now.AddHours(23);
        Open();
        Assert.Equal(200, _player.CoinCount);
        _now = _now.AddHours(2);
        Open();
        Open();
        Assert.Equal(400, _player.CoinCount);

        // The item is looked up anew at each call, so the one opened is whatever the dictionary
        // holds at that moment, also after `Configure` or `TakeProgress`.
        static void Open() => Store.StoreItemsDict["daily"].UGUICallbackFunction!(Store.StoreItemsDict["daily"]);
    }

    /// <summary>The save keeps whether a product costs money, and the configuration how much.</summary>
    [Theory]
    [InlineData("RealMoney", "¥8", "¥8")]
    [InlineData("Special", "60", "¥6.00")]
    public void A_product_for_real_money_never_asks_for_its_old_price_in_gems(string money, string price, string asked)
    {
        // The save is made while the kit's lines ask real money for the product, and is read back
        // after the new lines. If these keep real money, their price of ¥8 counts. If they turn to
        // "Special", the 60 must not become a price in money, and the old ¥6.00 stays.
        var data = GameProfile.SharedInstance.ProfileData;
        Store.GiveBackProgress(data);
        data.ProductAndDealsDict = (Dict)Json.Read(Json.Write(data.ProductAndDealsDict))!;
        // The replaced text must match the kit's lines to the letter, or nothing is changed and
        // the first case still finds ¥6.00.
        Assert.True(new PromoFile().ProcessPromo(Lines.Replace("\"RealMoney\",\"P\":\"¥6.00\"", $"\"{money}\",\"P\":\"{price}\"")));
        Store.TakeProgress(data);
        Assert.Equal((CostType.RealMoney, asked), (Store.StoreItemsDict["gems"].CostType, Store.StoreItemsDict["gems"].Price));
    }

    /// <summary>Whatever an older save says, and however many lines there are for the product.</summary>
    [Fact]
    public void A_product_is_sold_only_in_the_game_versions_that_it_names()
    {
        // Two lines describe the same product, and it is sold if at least one of them allows this
        // version, whichever comes first. Each turn carries the save of the turn before, so the
        // third must sell the product although the second had withdrawn it.
        var data = GameProfile.SharedInstance.ProfileData;
        foreach (
            var (first, second, isSold) in ((string, string, bool)[])
                [("1", "1", true), ("99", "99", false), ("99", "1", true), ("1", "99", true)]
        )
        {
            Store.GiveBackProgress(data);
            data.ProductAndDealsDict = (Dict)Json.Read(Json.Write(data.ProductAndDealsDict))!;
            // The item is removed after the save was taken and before the lines are read, so it
            // has to come from the new lines while the save still knows it.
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

    /// <summary>
    /// This looks at the kit's configuration as it stands, with no real money accepted, so "gems"
    /// is absent from the first list.
    /// </summary>
    [Fact]
    public void Store_pages_list_the_products_of_the_configuration_that_can_be_paid()
    {
        // Wares that cannot be paid are not shown.
        Assert.Equal(["coins"], Store.GetNormalStoreItems().Select(item => item.ProductId));
        // Only "power" is listed, as "pack" waits for its sale to begin and "gift" costs real
        // money.
        Assert.Equal(["power"], Store.GetBundleStoreItems().Select(item => item.ProductId));
        // The free chest "daily" exists, as other tests open it, but it is not listed among the
        // chests for sale.
        Assert.Empty(Store.GetChestStoreItems());
        // What the game brings itself can still be found.
        Assert.NotNull(Store.GetItemInfoByIapId(DefaultProducts.StarterPack));
    }
}
