/*
 * Plays through the shop, character, map, collection and challenge pages and checks what they
 * show, sell and pay out. A test first fills the shared managers with characters, products or
 * challenges, often as lines of promo text, then opens a page through ZPUIManager, presses buttons
 * by the names of their nodes, and reads labels and the player's purse. Open, Tick and Press let
 * frames pass after acting, so that a page has settled before it is read. Managers and
 * configuration are reached through static members, so the order matters: configuration goes in
 * and is rebuilt or finished before the page that reads it opens, unless the test is about a
 * change under an open page.
 */
namespace Zephyrine.Tests;

/// <summary>Buttons of the screens on which players buy, sell and choose, pressed as fingers would.</summary>
public sealed class ShopAndChoicePageTests : BundleKit
{
    readonly ZPUIManager _ui;

    /// <summary>
    /// Looked up anew at each use, so a test does not hold on to an earlier player.
    /// </summary>
    static PlayerStats Player => GameProfile.GetActiveUserData();

    public ShopAndChoicePageTests()
    {
        // xUnit calls the constructor before each test case. The manager needs its node and a
        // first frame before a test can push a menu.
        var node = SceneObject.Create("world");
        node.Add<InputManager>();
        _ui = node.Add<ZPUIManager>();
        Game.Tick();
    }

    void Open(string menu)
    {
        _ui.PushMenu(menu);
        Tick();
    }

    /// <summary>
    /// Passes 30 frames, where Game.Tick passes one. Tests that wait for a page to refresh itself
    /// call this twice, since pages look at changed data at intervals and not in each frame.
    /// </summary>
    void Tick()
    {
        for (int i = 0; i < 30; i++)
            Game.Tick();
    }

    /// <summary>Presses a button of the foremost dialog or menu; false when it is hidden or asleep.</summary>
    bool Press(string name)
    {
        // The menu is searched only if the dialog has no node of that name; a hidden one in the
        // dialog does not lead on to the menu. A name found nowhere also gives false, so a refused
        // press does not prove that the button exists.
        if (
            (_ui.ActiveDialog?.Object.Find(name) ?? _ui.ActiveMenu!.Object.Find(name)) is not { ActiveInHierarchy: true } node
            || node.Get<Button>() is not { IsInteractable: true, Clicked: { } clicked }
        )
            return false;
        // The handler is called directly, so neither the button's place nor anything lying over it
        // matters here.
        clicked();
        Tick();
        return true;
    }

    /// <summary>
    /// Offers four characters that differ in how they are paid: 0 is free, 1 costs 500 coins, 2
    /// costs 3 gems and 3 has no known currency. The tests below rely on these numbers and on the
    /// names C0 to C3.
    /// </summary>
    void OfferCharacters()
    {
        foreach (
            var (id, type, price) in ((int, CostType, int)[])
                [
                    (0, CostType.Free, 0),
                    (1, CostType.Coin, 500),
                    (2, CostType.Special, 3),
                    // In a currency that only a newer game knows.
                    (3, CostType.None, 3),
                ]
        )
        {
            CharacterDataBundleInfo info = new()
            {
                CharacterID = id,
                DisplayName = "C" + id,
                BundleName = "C" + id,
                PurchaseCostType = type,
                Price = price,
                UnlockEnabled = true,
                PortraitURL = "c.png",
                BundleLocation = AssetBundleLocation.Shipped,
                BundleVersion = 1,
            };
            // The bundle's record names the body to show, so a model on a page can be recognised
            // as "body1(Clone)" for character 1.
            var record = new SceneObject(info.BundleName);
            record.Add(new CharacterData { MenuDataPrefab = new("body" + id) });
            Put("shipped", info, Pack(record));
            CharacterManager.SharedInstance.AddOrReplaceBundleInfo(info);
        }
        // The rebuild comes last because it works from the bundle infos and the order set before
        // it. Tests that change a bundle info afterwards mostly rebuild again.
        ConfigData.Latest<CharacterDisplayOrderConfigData>().DisplayOrder = [0, 1, 2, 3];
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
    }

    /// <summary>Another device may send its save, with another runner, while the title is open.</summary>
    [Fact]
    public void The_title_screen_shows_the_character_that_is_chosen_now()
    {
        OfferCharacters();
        ConfigData.Latest<PromoConfigData>().TitleScreenCharacterRTEnabled = true;
        Open("FE_Title");
        Assert.Equal("body0(Clone)", ShownInAWhile());
        // The character is bought and chosen behind the page's back, and the title is not opened
        // again, so it has to notice the change itself.
        Player.CompleteCharacterPurchase(1, inFromChestUnlock: false);
        Player.ChooseCharacter(1);
        Assert.Equal("body1(Clone)", ShownInAWhile());

        string? ShownInAWhile()
        {
            // The body comes from a bundle, so the page gets 90 frames to load it before the name
            // of its model is read.
            for (int i = 0; i < 3; i++)
                Tick();
            return _ui.ActiveMenu!.Object.Find("Player")!.Below<ModelView>()?.Model?.Name;
        }
    }

    /// <summary>
    /// The cases lie close to the price: 499 coins are one short of 500 and 500 are just enough, 2
    /// gems are one short of 3 and 4 leave one over. C3 cannot be paid however much the player
    /// owns.
    /// </summary>
    [Theory]
    [InlineData("C1", 1, 499, 9, false)]
    [InlineData("C1", 1, 500, 0, true)]
    [InlineData("C2", 2, 9999, 2, false)]
    [InlineData("C2", 2, 0, 4, true)]
    [InlineData("C3", 3, 9999, 2, false)]
    public void A_bought_character_is_paid_once_and_chosen_at_once(string card, int id, int coins, int gems, bool canPay)
    {
        OfferCharacters();
        Player.AwardCurrency(RewardType.Coins, coins, "test");
        Player.AwardCurrency(RewardType.Gems, gems, "test");
        Open("FE_CharacterSelect");
        // Touching a card shows the character's page but does not choose him, so the active
        // character is still 0 until the deed is done.
        Assert.True(Press(card));
        Assert.Equal(0, Player.activePlayerCharacter);
        // The press counts even where the money is short: the button stays awake and answers with
        // a dialog instead of a purchase.
        Assert.True(Press("Deed"));
        Assert.Equal(
            (canPay, canPay ? id : 0, !canPay),
            (Player.IsCharacterPurchased(id), Player.activePlayerCharacter, _ui.ActiveDialog is UIDialogWidget)
        );
        // The player hears of the money that is missing.
        if (!canPay)
            Assert.Contains(id == 1 ? "金币" : "钻石", _ui.ActiveDialog!.Object.Find("Title")!.Get<Label>()!.Text);
        // One purchase takes the price from its own currency and leaves the other alone; a refused
        // one takes nothing. For C2 with 4 gems this expects 4 - 3 = 1.
        int paid = canPay ? 1 : 0;
        Assert.Equal(
            (coins - paid * (id == 1 ? 500 : 0), gems - paid * (id == 2 ? 3 : 0)),
            (Player.CoinCount, Player.SpecialCurrencyCount)
        );
    }

    /// <summary>
    /// A player may keep tapping Enter while pages open one after another, and must not land on the
    /// button that pays.
    /// </summary>
    [Fact]
    public void Pressing_Enter_on_the_way_to_a_characters_page_buys_nothing()
    {
        OfferCharacters();
        Player.AwardCurrency(RewardType.Coins, 9999, "test");
        Input.Current.WalksByKeys = true;
        UGUICharacterScreen.Open(1);
        // Each Enter lasts one frame and is followed by 30 more, so the presses are separate and
        // the page can move the choice between them if it wants to.
        for (int i = 0; i < 4; i++)
        {
            Input.Current.Press(Key.Enter);
            Game.Tick();
            Input.Current.Release(Key.Enter);
            Tick();
        }
        // There is money enough for the purchase, so a full purse shows that nothing was pressed
        // that pays. The choice rests on the card.
        Assert.Equal((9999, "C1"), (Player.CoinCount, _ui.Chooser.Chosen?.Object.Name));
    }

    [Fact]
    public void Hurrying_through_a_reward_with_Enter_buys_only_once_in_the_scroll_shop()
    {
        // The shop sells one ware: 5 gems for 20 scrolls. With 100 scrolls a second purchase would
        // be possible, and would show as 60 scrolls and 10 gems.
        Assert.True(new PromoFile().ProcessPromo("""1;Scrolls;{"SEDK":true,"SILK":[{"ITK":"Gem","ICK":20,"IQK":5}]}"""));
        // Called when the promo lines are all in and before a page reads what they describe.
        PromoReaders.Finish();
        Player.AwardCurrency(RewardType.Scroll, 100, "test");
        Input.Current.WalksByKeys = true;
        _ui.PushMenu("FE_Credits");
        Open("UGUIScrollStoreScreen");
        // Down leads to the ware and the first Enter buys it. The other three fall into the time
        // in which the reward is shown, and have to hurry that along without reaching the ware
        // again.
        foreach (var key in (Key[])[Key.Down, Key.Enter, Key.Enter, Key.Enter, Key.Enter])
        {
            Input.Current.Press(key);
            Game.Tick();
            Input.Current.Release(key);
            Tick();
            Tick();
        }
        Assert.Equal((80, 5), (Player.ScrollCount, Player.SpecialCurrencyCount));
    }

    [Fact]
    public void The_open_character_page_shows_a_character_that_was_won_and_chosen_meanwhile()
    {
        OfferCharacters();
        Open("FE_CharacterSelect");
        // The purchase and choice go straight to the player's data while the page is open, as they
        // would from a chest.
        Player.CompleteCharacterPurchase(1, inFromChestUnlock: false);
        Player.ChooseCharacter(1);
        Assert.Equal("C1", Shown());
        // The page decides who runs, even if a choice of another character may still wait.
        Assert.True(Press("C2"));
        Assert.Equal("C2", Shown());
        // C2 is won but not chosen, so the page drops the card that was being looked at and
        // returns to C1, who is the active character.
        Player.CompleteCharacterPurchase(2, inFromChestUnlock: false);
        Assert.Equal(("C1", 1), (Shown(), Player.activePlayerCharacter));

        string Shown()
        {
            Tick();
            // Forces the page's regular refresh at once, so the result does not depend on when the
            // next one would fall.
            EachSecond.TellNow(_ui.ActiveMenu!.Object);
            return _ui.ActiveMenu.Object.Find("Name")!.Get<Label>()!.Text;
        }
    }

    [Fact]
    public void The_character_page_keeps_the_chosen_character_after_a_visit_to_the_store()
    {
        OfferCharacters();
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));
        // The caption of the buying button stands for the character being looked at, since it
        // differs between C1 and the free character who is active.
        string price = Deed();
        Open("FE_Store");
        // Leaving the store uncovers the same page, which still has C1 in view. Closing that page
        // and opening it again starts over from the active character, so the caption differs.
        _ui.PopActive();
        Tick();
        Assert.Equal(price, Deed());
        _ui.PopActive();
        Open("FE_CharacterSelect");
        Assert.NotEqual(price, Deed());

        string Deed() => _ui.ActiveMenu!.Object.Find("Deed")!.Below<Label>()!.Text;
    }

    /// <summary>The first character costs 100 instead of 500 coins, until what this returns is called.</summary>
    Action BeginSale()
    {
        var now = DateTime.UtcNow;
        // The clock reads the local variable each time it is asked, so the returned action can
        // move the game's time by changing that variable. It is set before the sale's dates are
        // taken from it.
        Game.Clock.Calendar = () => now;
        OfferCharacters();
        var price = CharacterManager.GetCharacterDataByCharacterId(1)!.Price!;
        (price.OnSale, price.SaleCost) = (true, 100);
        (price.SaleStartDate, price.SaleEndDate) = (Game.Clock.LocalNow, Game.Clock.LocalNow.AddHours(1));
        // The sale lasts one hour, so two hours later it is over.
        return () => now = now.AddHours(2);
    }

    [Fact]
    public void A_character_whose_sale_ends_while_its_price_is_shown_is_not_sold_at_the_higher_price()
    {
        var endSale = BeginSale();
        // 600 coins cover both the 100 of the sale and the usual 500, so a refusal below cannot
        // come from a lack of money.
        Player.AwardCurrency(RewardType.Coins, 600, "test");
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));

        // No frame passes between the end of the sale and the press, so the page still shows 100
        // when the button is touched.
        endSale();
        Assert.True(Press("Deed"));
        // The first press buys nothing, because the price that was shown is no longer the price.
        // By the second the page has had its frames to show 500, and 600 - 500 = 100 coins remain.
        Assert.Equal((false, 600), (Player.IsCharacterPurchased(1), Player.CoinCount));
        Assert.True(Press("Deed"));
        Assert.Equal((true, 100), (Player.IsCharacterPurchased(1), Player.CoinCount));
    }

    /// <summary>The page tells its cards anew each second, whoever touches one just then.</summary>
    [Fact]
    public void A_pressed_character_card_stays_down_while_its_page_refreshes()
    {
        Resources.Put("Interface/Plates", new SpriteAtlas { Sprites = [new Sprite { Name = "Card_Wood", Left = 1 }] });
        OfferCharacters();
        Open("FE_CharacterSelect");
        var card = _ui.ActiveMenu!.Object.Find("C1")!;
        // The finger is laid down and not lifted, so the card has to remain pressed for as long as
        // the loop runs.
        Input.Current.Touch(0, Screen.Current.ToPixels(card.Area!.WorldBox.Middle));
        for (int i = 0; i < 3; i++)
        {
            Tick();
            // A card that is held is drawn smaller. If a refresh put it back to its full size, the
            // scale would return to 1 and fail here in one of the three rounds.
            Assert.True(card.LocalScale.X < 0.95f);
        }
    }

    [Fact]
    public void A_character_that_is_no_longer_for_sale_cannot_be_bought_and_leaves_the_page()
    {
        OfferCharacters();
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));
        // The offer is withdrawn while C1 is in view. The page needs the rebuild to learn of it,
        // and the frames after it to put its button to sleep.
        CharacterManager.GetCharacterDataByCharacterId(1)!.BundleInfo.UnlockEnabled = false;
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
        Tick();
        Tick();
        Assert.False(Press("Deed"));
        _ui.PopActive();
        Tick();
        Open("FE_CharacterSelect");
        // The card's node still exists on the next visit but is inactive, while the card of C2,
        // who is still for sale, is not affected.
        Assert.Equal((false, true), (_ui.ActiveMenu!.Object.Find("C1")!.Active, _ui.ActiveMenu!.Object.Find("C2")!.Active));
    }

    /// <summary>A character that is usually found by tokens may be for sale for a while.</summary>
    [Fact]
    public void A_sale_of_a_character_may_ask_for_another_currency_than_usual()
    {
        // What this returns is left uncalled, so the sale lasts through the whole test.
        BeginSale();
        CharacterManager.GetCharacterDataByCharacterId(1)!.BundleInfo.PurchaseCostType = CostType.Token;
        Player.AwardCurrency(RewardType.Coins, 99, "test");
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));
        // A price in tokens would be written as owned and needed, like the "0/500" of a character
        // who costs tokens. The plain number shows that the sale asks for coins, though his usual
        // currency is now tokens.
        Assert.Equal("100", _ui.ActiveMenu!.Object.Find("Deed")!.Below<Label>()!.Text);
    }

    /// <summary>
    /// The usual price is 500 coins. A deal at 500 tells only the time left, one at 300 also calls
    /// itself a special offer and names the earlier price, and one at 3 gems names the currency of
    /// that price too.
    /// </summary>
    [Theory]
    [InlineData("500", "还剩", "")]
    [InlineData("300", "特惠还剩", "原价 500")]
    // A price in another currency names it, or it would be read as gems.
    [InlineData("3", "特惠还剩", "原价 500 Coins", "Special")]
    public void A_limited_character_at_his_usual_price_is_not_called_cheaper(
        string price,
        string left,
        string before,
        string money = "Coin"
    )
    {
        OfferCharacters();
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""1;DealData;{"DID":1,"PID":"1","DPT":"Character","DDT":"Limited","IE":true,"CT":"{{money}}","P":"{{price}}","ED":4000000000}"""
            )
        );
        // Called after the deal is read and before the page opens, so that the character's price
        // already reflects it.
        ZPKorvexStoreManager.Instance.FinishConfig();
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));
        var page = _ui.ActiveMenu!.Object;
        Assert.Equal(price, page.Find("Deed")!.Below<Label>()!.Text);
        Assert.StartsWith(left, page.Find("Left")!.Get<Label>()!.Text);
        // A label that is missing or hidden counts as empty, which is what the first case expects.
        Assert.Equal(before, page.Find("Before") is { Active: true } usual ? usual.Get<Label>()!.Text : "");
    }

    /// <summary>The player has no purse for real money: the store takes it, and only where there is a payment service.</summary>
    [Theory]
    [InlineData(true, "¥30")]
    [InlineData(false, "敬请期待")]
    public void A_character_may_be_sold_for_real_money(bool takesMoney, string offer)
    {
        OfferCharacters();
        Assert.True(
            new PromoFile().ProcessPromo("""1;ProductData;{"PID":"game.c1","PT":"Product","IE":true,"T":"C1","CT":"RealMoney","P":"¥30"}""")
        );
        PromoReaders.Finish();
        // The character is tied to the store's product by its id. His own price is 0, so the text
        // on the button has to come from the product, or he would look free.
        var info = CharacterManager.GetCharacterDataByCharacterId(1)!.BundleInfo;
        (info.PurchaseCostType, info.Price, info.ProductID) = (CostType.RealMoney, 0, "game.c1");
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
        // The payment service is the same in both cases; this switch alone decides whether real
        // money is taken.
        FeatureManager.SetFeatureEnabledState("ZPIapStore", takesMoney);
        ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));
        Assert.Equal(offer, _ui.ActiveMenu!.Object.Find("Deed")!.Below<Label>()!.Text);
        // The first press opens a dialog and its right button confirms. Where no money is taken
        // the first press already fails, and the second is not tried.
        Assert.Equal(takesMoney, Press("Deed") && Press("RightButton"));
        Assert.Equal((takesMoney, takesMoney ? 1 : 0), (Player.IsCharacterPurchased(1), Player.activePlayerCharacter));
    }

    /// <summary>
    /// Where a character or an offer names scrolls, but no price in them, the character must not be called free: no press would bring him.
    /// </summary>
    [Theory]
    [InlineData(CostType.Totem, 0, "敬请期待")]
    [InlineData(CostType.Scroll, 20, "0/20")]
    [InlineData(CostType.Coin, 0, "500")]
    // Where there are no scrolls, totems earn some of them.
    [InlineData(CostType.Scroll, 20, "敬请期待", false)]
    [InlineData(CostType.Scroll, 20, "0/500", false, true)]
    public void A_character_is_sold_for_scrolls_only_if_he_has_a_price_in_scrolls(
        CostType usual,
        int scrolls,
        string offer,
        bool hasScrolls = true,
        bool isEarned = false
    )
    {
        OfferCharacters();
        // Two switches decide how scrolls may be had: whether they exist at all, and whether
        // totems earn them for character 1, who is then listed in the priority order.
        ConfigData.Latest<ScrollsConfigdata>().IsEnabled = hasScrolls;
        var totems = ConfigData.Latest<DCCharacterRewardOrderConfigData>();
        (totems.isEnabled, totems.CharacterPriorityOrder) = (isEarned, [1]);
        var character = CharacterManager.GetCharacterDataByCharacterId(1)!;
        (character.BundleInfo.PurchaseCostType, character.BundleInfo.ScrollPrice) = (usual, scrolls);
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
        // The deal names scrolls and a 5, yet that number appears in none of the cases. With a
        // scroll price of 20 the button says "0/20"; without one a coin character keeps his 500
        // and a totem character is announced as still to come. With totems in place of scrolls it
        // counts towards his 500.
        Assert.True(
            new PromoFile().ProcessPromo(
                """1;DealData;{"DID":1,"PID":"1","DPT":"Character","DDT":"Sale","IE":true,"CT":"Scroll","P":"5"}"""
            )
        );
        PromoReaders.Finish();
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));
        Assert.Equal(offer, _ui.ActiveMenu!.Object.Find("Deed")!.Below<Label>()!.Text);
    }

    /// <summary>Nothing else on the page says where tokens come from.</summary>
    [Fact]
    public void The_page_of_a_character_who_costs_tokens_tells_where_they_are_found()
    {
        OfferCharacters();
        // Only the currency changes; the 500 from OfferCharacters stays, which gives the "0/500"
        // below.
        CharacterManager.GetCharacterDataByCharacterId(1)!.BundleInfo.PurchaseCostType = CostType.Token;
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));
        Assert.Equal("0/500", _ui.ActiveMenu!.Object.Find("Deed")!.Below<Label>()!.Text);
        // The button stays awake though the player has no tokens, since pressing it is how he
        // learns that they come from chests.
        Assert.True(Press("Deed"));
        Assert.Contains(_ui.ActiveDialog!.Object.AllBelow<Label>(), static label => label.Text.Contains("宝箱"));
        Assert.False(Player.IsCharacterPurchased(1));
    }

    /// <summary>The map names a region twice: below its coin and on its card.</summary>
    [Fact]
    public void The_map_hides_the_name_of_a_region_that_is_still_to_come()
    {
        RegionCustomer.Connect(GameProfile.SharedInstance);
        // Both records carry the name Peak, and the second adds Somewhere for as long as the
        // region is still to come. If either place on the map read the ordinary name, it would
        // show Peak.
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                1;RegInfo;{"BI":{"ID":7,"PN":"Peak"} }
                2;RegDisplayInfo;{"ID":7,"DN":"Peak","PRC":10,"PCT":"Coin","ICS":true,"CSN":"Somewhere"}
                """
            )
        );
        PromoReaders.Finish();
        // The map is opened with a track system in the scene, and both tests that open it create
        // one first.
        SceneObject.Create("track").Add<TrackSystem>();
        UGUIRegionSelectionScreen.Open(7);
        Tick();
        var map = _ui.ActiveMenu!.Object;
        Assert.Equal(
            ("Somewhere", "Somewhere"),
            (map.Find("Region 7")!.Find("Plate")!.Below<Label>()!.Text, map.Find("Name")!.Get<Label>()!.Text)
        );
    }

    /// <summary>The map has purses for coins, gems and tokens only.</summary>
    [Theory]
    [InlineData(CostType.RealMoney, true, "¥6")]
    [InlineData(CostType.RealMoney, false, "敬请期待")]
    [InlineData(CostType.Scroll, false, "敬请期待")]
    [InlineData(CostType.Coin, true, "10")]
    [InlineData(CostType.Coin, true, "10", true)]
    public void The_map_sells_a_region_only_for_a_currency_that_can_be_paid(
        CostType type,
        bool isInStore,
        string offer,
        bool isOpenByVideo = false
    )
    {
        var regions = ZPWorldInfo.RegionMgr;
        RegionCustomer.Connect(GameProfile.SharedInstance);
        // Region 0 gets the same price and currency as region 1, which is the one that is pressed
        // and bought.
        foreach (int id in (int[])[0, 1])
        {
            regions.ProcessRegionBundleInfo(new() { BundleInfo = new() { RegionID = id } });
            regions.ProcessRegionDisplayInfo(
                new()
                {
                    RegionID = id,
                    PurchaseCostType = type,
                    Price = 10,
                }
            );
        }
        // The order is given once the regions are known, and the deal data is set up last, from
        // all of it.
        regions.ProcessRegionOrder(new() { Order = [0, 1] });
        regions.InitializeRegionDealData();
        if (isInStore)
        {
            // The store sells region 1 within a pack for ¥30, and a deal offers the region alone
            // for ¥6. The map has to show the ¥6 of the deal. The coin cases run with the same
            // store and still show their own 10.
            ZPKorvexStoreManager.Instance.TakeProgress(GameProfile.SharedInstance.ProfileData);
            Assert.True(
                new PromoFile().ProcessPromo(
                    """
                    1;ProductData;{"PID":"map","PT":"ContentPack","IE":true,"CT":"RealMoney","P":"¥30","C":[{"CT":"Region","CV":1}]}
                    2;DealData;{"DID":1,"PID":"1","DPT":"Region","DDT":"Sale","IE":true,"CT":"RealMoney","P":"¥6"}
                    """
                )
            );
            PromoReaders.Finish();
        }
        FeatureManager.SetFeatureEnabledState("ZPIapStore", true);
        ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
        SceneObject.Create("track").Add<TrackSystem>();
        // This is just the price in coins, so a single purchase is possible.
        Player.AwardCurrency(RewardType.Coins, 10, "test");
        // A region opened for some runs by watching a video can be played without being owned. The
        // assertion confirms that state, and the map then still has to offer it for sale.
        if (isOpenByVideo)
        {
            FeatureManager.SetFeatureEnabledState("RewardedAd", true);
            var videos = ConfigData.Latest<RewardedAdConfigData>();
            (videos.GameplayRewardType, videos.RewardedMapID, Player.RewardedAdEndRuns) = (RewardedAdConfigData.GameplayType.Runs, 1, 2);
            Assert.True(regions.IsAvailableToPlay(1));
        }
        Open("FE_RegionSelect");
        Assert.True(Press("Region 1"));
        Assert.Equal(offer, _ui.ActiveMenu!.Object.Find("Deed")!.Below<Label>()!.Text);
        // The results of both presses are left aside: where nothing is offered the button does not
        // answer, and a confirming dialog need not appear. The ownership below decides, and in
        // these cases the regions that can be paid are those with isInStore set.
        Press("Deed");
        Press("RightButton");
        Assert.Equal(isInStore, regions.IsRegionPurchased(1));
    }

    /// <summary>
    /// Closing the maps leaves the one new hat to be counted on the character button. Closing the
    /// characters themselves has to bring that number to 0, though the hat is still new.
    /// </summary>
    [Theory]
    [InlineData(FeatureKnobs.Maps, 1)]
    [InlineData(FeatureKnobs.Character, 0)]
    public void A_menu_button_that_is_still_locked_shows_no_number_of_news(FeatureKnobs shut, int news)
    {
        // The hat is made known and the manager rebuilt before it is unlocked, since hats that the
        // configuration lacks are not counted as news.
        AttachmentManager.SharedInstance.AddOrReplaceBundleInfo(new() { AttachmentId = 1 });
        AttachmentManager.SharedInstance.Rebuild();
        Player.UnlockAttachment(1);
        Onboarding.Begin(Onboarding.Opens(FTUEModule.Perks, 9, shut));
        FTUEManager.VerifyUserCohort();
        Open("FE_Credits");
        // The row of menu buttons is built by hand on the page of an unrelated menu, so its badge
        // is looked at without opening the character page, which would count the news as seen.
        var row = UIMenuDirectoryWidget.Create(_ui.ActiveMenu!.Page, Frame.Fill());
        Tick();
        Assert.Equal(news, row.Object.Find("FE_CharacterSelect")!.Get<MenuButton>()!.News);
    }

    [Fact]
    public void The_open_character_page_shows_usual_prices_when_a_sale_ends()
    {
        // The caption read here is the one on the card, not the one on the buying button. It has
        // to follow the end of the sale with no press or reopening.
        var endSale = BeginSale();
        Open("FE_CharacterSelect");
        Assert.Equal("100", Caption());
        endSale();
        Tick();
        Tick();
        Assert.Equal("500", Caption());

        string Caption() => _ui.ActiveMenu!.Object.Find("C1")!.Below<Label>()!.Text;
    }

    /// <summary>Another device's copy of the save may bring it.</summary>
    [Fact]
    public void The_open_character_page_does_not_sell_a_character_that_another_device_brought()
    {
        OfferCharacters();
        AttachmentManager.SharedInstance.AddOrReplaceBundleInfo(new() { AttachmentId = 1, BundleName = "H1" });
        AttachmentManager.SharedInstance.Rebuild();
        // 600 coins would pay the usual 500, so an unchanged purse shows that the character was
        // not sold a second time.
        Player.AwardCurrency(RewardType.Coins, 600, "test");
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));

        // The character and the hat arrive with no frame before the press, so the button still
        // offers him and answers. It then has to look at the player's data and not at what the
        // page last drew.
        Player.CompleteCharacterPurchase(1, inFromChestUnlock: false);
        Player.UnlockAttachment(1);
        Assert.True(Press("Deed"));
        Assert.Equal(600, Player.CoinCount);
        Tick();
        Tick();
        // After the refresh the button for hats counts the new one as well, so the page took up
        // the whole change and not the character alone.
        Assert.Equal("1", _ui.ActiveMenu!.Object.Find("帽子")!.Find("Count")!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_help_button_still_opens_its_text_when_a_new_configuration_has_none()
    {
        ConfigData.Latest<FTUEConfigData>().IsEnabled = true;
        var explained = ConfigData.Latest<ScreenBasedFTUEConfigData>();
        (explained.IsEnabled, explained.Screens) = (true, [new() { ScreenName = FTUEScreen.Perks, Title = "Potions" }]);
        // Marking the explanation as seen leaves the Help button as the way to it.
        FTUEManager.MarkScreenFTUEComplete(FTUEScreen.Perks);
        UGUIPotionsDialogWidget.Open();
        Tick();
        // The list is emptied after the dialog has opened, so the button is there and its text is
        // not in the configuration any more.
        explained.Screens = [];
        Assert.True(Press("Help"));
        Assert.IsType<UGUIFtueDialogWidget>(_ui.ActiveDialog);
    }

    /// <summary>A letter may lead to a ware long after it was bought.</summary>
    [Fact]
    public void A_product_that_is_sold_once_shows_no_price_afterwards()
    {
        // The first product can be bought once and costs 5 coins; the second is free.
        Assert.True(
            new PromoFile().ProcessPromo(
                """
                3;ProductData;{"PID":"a","PT":"Product","IE":true,"CT":"Coin","P":"5","DOP":true,"Q":{"Special":1}}
                4;ProductData;{"PID":"gift","PT":"Product","IE":true,"CT":"Free","Q":{"Special":1}}
                """
            )
        );
        PromoReaders.Finish();
        var pack = ZPKorvexStoreManager.Instance.StoreItemsDict["a"];
        List<string> told = [];
        // Chooser has a chosen button only while the player walks by keys, and the starting choice
        // is part of what is checked.
        Input.Current.WalksByKeys = true;
        for (int i = 0; i < 2; i++)
        {
            UIStoreProductPreviewWidget.Open(pack, "Mail");
            Tick();
            // Keys begin where nothing is paid.
            Assert.Equal("Close", _ui.Chooser.Chosen?.Object.Name);
            told.Add(_ui.ActiveDialog!.Object.Find("Deed")!.Below<Label>()!.Text);
            _ui.ActiveDialog.Hide();
            // Marks the product as bought, so the second pass opens the same page for something
            // that cannot be had again. Its button then offers the way back instead of the price.
            // The call after the second pass changes nothing that is read later.
            ZPKorvexStoreManager.Instance.DisablePurchasedItem("a");
        }
        Assert.Equal(["5", "返回"], told);

        // A gift can only be taken.
        Tick();
        UIStoreProductPreviewWidget.Open(ZPKorvexStoreManager.Instance.StoreItemsDict["gift"], "Mail");
        Tick();
        // Nothing is paid for a gift, so the keys may begin on the button that takes it.
        Assert.Equal("Deed", _ui.Chooser.Chosen?.Object.Name);
    }

    [Fact]
    public void The_open_page_of_a_product_shows_its_usual_content_when_the_sale_ends()
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                """1;ProductData;{"PID":"a","PT":"Product","IE":true,"T":"x50","CT":"Coin","P":"5","Q":{"Special":50}}"""
            )
        );
        PromoReaders.Finish();
        var pack = ZPKorvexStoreManager.Instance.StoreItemsDict["a"];
        // The deal doubles the 50 gems and changes the title with them, so both labels must follow
        // it together.
        DealData deal = new()
        {
            IsEnabled = true,
            Title = "x100",
            DealQuantities = new() { [CostType.Special] = 100 },
        };
        pack.AddDealData(deal);
        UIStoreProductPreviewWidget.Open(pack, "Test");
        foreach (string gems in (string[])["x100", "x50"])
        {
            Tick();
            EachSecond.TellNow(_ui.ActiveDialog!.Object);
            Assert.Equal(gems, _ui.ActiveDialog.Object.Find("Reward")!.Below<Label>()!.Text);
            Assert.Equal(gems, _ui.ActiveDialog.Object.Find("Title")!.Get<Label>()!.Text);
            // Set at the end of the first pass, this ends the deal while the page stays open. The
            // second pass then expects the usual x50 after the refresh.
            deal.EndDate = Time.LocalNow.AddSeconds(-1);
        }
    }

    [Fact]
    public void A_message_names_the_reward_of_a_video_watched_in_the_store()
    {
        // The video service is replaced before the item is made, so pressing the button plays a
        // video that the test controls.
        PlayerServices.Current.Videos = new Videos();
        var config = ConfigData.Latest<ClipsConfigData>();
        (config.VideoClipRewardType, config.VideoClipRewardAmount) = (RewardType.Coins, 100);
        UIStoreProductPreviewWidget.Open(StoreAdManager.GetStoreVideoAdItem("Deal_Store")!, "Deal_Store");
        Tick();
        Assert.True(Press("Deed"));
        // The amount and the kind come from the clip configuration above, so the message names
        // what that video really pays.
        Assert.Contains(_ui.ActiveDialog!.Object.AllBelow<Label>(), static label => label.Text == "您将获得\n100 金币!");
    }

    /// <summary>Only the store's own video is paid with one.</summary>
    [Theory]
    [InlineData("ContentPack", CostType.RealMoney, true, true)]
    [InlineData("ContentPack", CostType.RealMoney, false, false)]
    [InlineData("ContentPack", CostType.Ad, true, false)]
    [InlineData("Chest", CostType.Ad, true, false)]
    [InlineData("ContentPack", CostType.Special, true, true, "60")]
    [InlineData("ContentPack", CostType.Special, true, false, "60", "Pet")]
    public void A_product_linked_from_a_letter_is_sold_only_if_it_is_whole_and_can_be_paid(
        string type,
        CostType money,
        bool takesMoney,
        bool isSold,
        string price = "¥6",
        string content = "Gems"
    )
    {
        // The cases vary one thing at a time. Five gems for real money are sold if there is a
        // payment service, and for 60 gems as well. Priced with a video they are not, and neither
        // is pet 5, which no configuration here describes.
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""3;ProductData;{"PID":"a","PT":"{{type}}","IE":true,"CT":"{{money}}","P":"{{price}}","C":[{"CT":"{{content}}","CV":5}]}"""
            )
        );
        PromoReaders.Finish();
        FeatureManager.SetFeatureEnabledState("ZPIapStore", takesMoney);
        ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
        UIStoreProductPreviewWidget.Open(ZPKorvexStoreManager.Instance.StoreItemsDict["a"], "Mail");
        Tick();
        // The player owns no gems, yet the 60 gem case passes, because a press tells whether the
        // button is awake and not whether the purchase succeeds.
        Assert.Equal(isSold, Press("Deed"));
    }

    /// <summary>
    /// Priced in gems, the offer comes with the gem's picture on its button. For real money no such
    /// picture is expected, and there is no second button to press.
    /// </summary>
    [Theory]
    [InlineData("Special", "120", "Icon_Gem")]
    [InlineData("RealMoney", "¥18", null)]
    public void The_offer_to_end_advertisements_shows_its_price_and_can_be_paid(string money, string price, string? icon)
    {
        Resources.Put("Interface/Icons", new SpriteAtlas { Sprites = [new() { Name = "Icon_Gem" }, new() { Name = "no_ads_icon" }] });
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;ProductData;{"PID":"{{StorePurchases.AdRemovalProduct}}","PT":"ContentPack","IE":true,"CT":"{{money}}","P":"{{price}}"}
                2;PostGameNoAdsPopup;{"PPU":1}
                """
            )
        );
        PromoReaders.Finish();
        Game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        // Comes after the promo lines and the online setting, and before the offer is looked for.
        SwitchStateContralData.Instance.GoodsControl();
        Tick();
        var walls = ConfigData.Latest<OfferWallConfigData>();
        (walls.IsEnabled, walls.WallsList) = (true, [new() { IsEnabled = true, ProductId = StorePurchases.AdRemovalProduct }]);
        // The offer is asked for as after a run, with the wall listing the product that removes
        // advertisements.
        Interstitials.ShowAfterRun();
        Tick();
        // If no dialog is open the whole chain gives null, which is also the expected value for
        // real money. In the gem case the last picture below the button is the currency's.
        Assert.Equal(icon, _ui.ActiveDialog?.Object.Find("RightButton")!.AllBelow<Picture>().Last().Sprite?.Name);
        // A page that pays with it is another way.
        Assert.Equal(icon is not null, _ui.ActiveDialog is not null && Press("CenterButton"));
    }

    [Fact]
    public void The_page_of_a_chest_shows_what_it_would_hold_for_this_player()
    {
        foreach (int id in (int[])[1, 2])
            AttachmentManager.SharedInstance.AddOrReplaceBundleInfo(new() { AttachmentId = id, DisplayName = "H" + id });
        // Where the player already has hat 1, the chest gives hat 2 in its place.
        RewardData hat = new()
        {
            Type = RewardType.Attachment,
            Value = 1,
            FallbackIds = [2],
        };
        RewardData gems = new() { Type = RewardType.Gems, Value = 7 };
        string chest = new ChestConfigData { ID = "a", PossibleContents = [new() { Weight = 1, Rewards = [hat, gems] }] }.Serialize();
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                {{chest}}
                3;ProductData;{"PID":"a","PT":"Chest","IE":true,"CT":"Coin","P":"5"}
                """
            )
        );
        PromoReaders.Finish();
        List<string> told = [];
        // Attachment 0 is not among the hats, so the first pass shows a player with none and
        // expects H1. Owning 1 turns the cell to H2, and owning both leaves neither hat to give,
        // so an amount of 100 takes its place. The gems stay at x7 throughout.
        for (int owned = 0; owned <= 2; owned++)
        {
            GameProfile.GetActiveUserData().UnlockAttachment(owned);
            UIStoreProductPreviewWidget.Open(ZPKorvexStoreManager.Instance.StoreItemsDict["a"], "Test");
            Tick();
            told.Add(
                string.Join(' ', _ui.ActiveDialog!.Object.AllBelow<RewardCell>().Select(static cell => cell.Object.Below<Label>()!.Text))
            );
            _ui.ActiveDialog.Hide();
            Tick();
        }
        Assert.Equal(["H1 x7", "H2 x7", "x100 x7"], told);
    }

    /// <summary>
    /// A chance is its weight over the sum. One in 400 is 0.25%, which in whole numbers would read
    /// as 0%, so it keeps its decimals, and 99.75% keeps them too. One in three is shown as 33%.
    /// </summary>
    [Theory]
    [InlineData(1, 399, "0.25% 99.75%")]
    [InlineData(1, 2, "33% 67%")]
    public void The_page_of_a_chest_never_rounds_a_chance_down_to_zero(int rare, int common, string told)
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                $$"""
                1;Chest;{"ID":"a","L":[{"W":{{rare}},"R":[{"T":"Gems","V":900}]},{"W":{{common}},"R":[{"T":"Coins","V":9}]}]}
                3;ProductData;{"PID":"a","PT":"Chest","IE":true,"CT":"Coin","P":"5"}
                """
            )
        );
        PromoReaders.Finish();
        UIStoreProductPreviewWidget.Open(ZPKorvexStoreManager.Instance.StoreItemsDict["a"], "Test");
        Tick();
        Assert.Equal(
            told,
            string.Join(
                ' ',
                _ui.ActiveDialog!.Object.AllBelow<RewardCell>().Select(static c => c.Object.Find("Chance")!.Below<Label>()!.Text)
            )
        );
    }

    /// <summary>A lasting right holds no thing that the page could show.</summary>
    [Fact]
    public void The_page_for_freedom_from_advertisements_shows_its_icon()
    {
        // The product has no contents and no quantities, so an empty page would be the result of
        // showing only what it holds.
        Assert.True(
            new PromoFile().ProcessPromo(
                """1;ProductData;{"PID":"product.adremoval","PT":"ContentPack","IE":true,"CT":"Special","P":"5"}"""
            )
        );
        PromoReaders.Finish();
        UIStoreProductPreviewWidget.Open(ZPKorvexStoreManager.Instance.StoreItemsDict["product.adremoval"], "Test");
        Tick();
        Assert.Equal(["Icon"], _ui.ActiveDialog!.Object.Find("Contents")!.Get<ScrollView>()!.Content!.Object.Children.Select(c => c.Name));
    }

    [Fact]
    public void A_hat_is_put_on_only_when_the_choice_is_confirmed()
    {
        OfferCharacters();
        // Two hats are made known, and both get a place on the head of character 0, the one who is
        // active. The player wins only the first.
        foreach (int id in (int[])[1, 2])
            AttachmentManager.SharedInstance.AddOrReplaceBundleInfo(
                new()
                {
                    AttachmentId = id,
                    DisplayName = "H" + id,
                    BundleName = "H" + id,
                    PortraitURL = "h.png",
                }
            );
        Resources.Put(
            AttachmentManager.PlacementResource,
            new TextAsset
            {
                Text = AttachmentManager.WritePlacements(
                    new() { [1] = [new() { CharacterId = 0, Scale = 1 }], [2] = [new() { CharacterId = 0, Scale = 1 }] }
                ),
            }
        );
        // Follows the placements, so that the hats and where they sit are known together.
        AttachmentManager.SharedInstance.Rebuild();
        Player.UnlockAttachment(1);
        Open("FE_CharacterSelect");

        // Trying the hat on and closing the dialog leaves the head bare, for which -1 stands.
        Assert.Equal(-1, Try("Choice 1", "Close"));
        // A player who leaves the page has seen its news.
        Assert.Equal(0, Player.GetBadgeCountForAttachments());
        Assert.Equal(1, Try("Choice 1", "OK"));
        // A hat that is not won yet can be tried on, not kept.
        Assert.Equal(1, Try("Choice 2", "OK"));
        // OK does not answer for a hat that is not won, so the dialog of the last try is still
        // open and has to be closed by hand.
        Assert.True(Press("Close"));
        Assert.Equal(-1, Try("Choice -1", "OK"));

        // Opens the choice of hats unless it is open already, picks one and gives the answer. The
        // result of the last press is ignored because OK may be asleep; the hat worn afterwards
        // tells what came of it.
        int Try(string choice, string answer)
        {
            if (_ui.ActiveDialog is null)
                Assert.True(Press("帽子"));
            Assert.True(Press(choice));
            Press(answer);
            return Player.GetActiveCharacter()!.GetCurrentAttachmentId(CharacterAttachmentLocation.Head);
        }
    }

    [Fact]
    public void Unknown_hats_and_pets_in_the_save_have_no_card_and_are_not_counted_as_new()
    {
        // The number 77 belongs to no configured hat or pet, as when a save comes from a game with
        // more content.
        Player.CharacterAttachments.Add(new() { AttachmentId = 77 });
        Player.CharacterPets.Add(new() { PetId = 77 });
        Assert.Equal((0, 0), (Player.GetBadgeCountForAttachments(), Player.CountNewPets()));
        Look<UIHatSelectionWidget>();
        Look<UIPetSelectionWidget>();

        void Look<T>()
            where T : WornSelectionWidget, new()
        {
            _ui.Show<T>(static dialog => dialog.ShowDialog(static _ => { }));
            Tick();
            // The card for wearing nothing shows that the dialog did build its cards, so the
            // missing card 77 is not due to an empty page.
            Assert.NotNull(_ui.ActiveDialog!.Object.Find("Choice -1"));
            Assert.Null(_ui.ActiveDialog.Object.Find("Choice 77"));
        }
    }

    [Fact]
    public void The_collection_page_sells_each_find_once_and_gives_the_hat_of_a_whole_category()
    {
        // The category holds two finds: 0 pays 50 coins and 1 pays 2 gems. Its hat is 3.
        CollectablesManager.ProcessCollectablesDefinitionText(
            CollectablesManager.Write(
                [
                    new()
                    {
                        Id = 0,
                        RewardType = CollectableRewardType.Coins,
                        RewardAmount = 50,
                    },
                    new()
                    {
                        Id = 1,
                        RewardType = CollectableRewardType.Gems,
                        RewardAmount = 2,
                    },
                ],
                [
                    new()
                    {
                        Id = 0,
                        DisplayName = "Tea",
                        CollectableIdList = [0, 1],
                        AttachmentId = 3,
                    },
                ],
                []
            )
        );
        AttachmentManager.SharedInstance.AddOrReplaceBundleInfo(
            new()
            {
                AttachmentId = 3,
                BundleName = "H3",
                PortraitURL = "h.png",
            }
        );
        AttachmentManager.SharedInstance.Rebuild();
        // Find 0 is picked up three times and paid once, so two are left to sell.
        for (int i = 0; i < 3; i++)
            Player.FoundCollectable(0);
        Player.GetCollectableFoundData(0)!.NumRewarded = 1;

        UGUIArtifactCategoryScreen.Open(CollectablesManager.Categories[0]);
        Tick();
        // Find 1 is still missing, so the category is not whole and its hat is not given yet.
        Assert.False(Press("CollectHat"));
        int sold = 0;
        // Each press sells one find, and the loop ends when the button goes to sleep. Two sales at
        // 50 coins make 100. If selling did not use up the finds, this loop would not end.
        while (Press("Sell"))
            sold++;
        Assert.Equal((2, 100, 0), (sold, Player.CoinCount, Player.GetNumUnRewardedCollectables()));

        // Another device's copy of the save may bring the rest.
        Player.FoundCollectable(1);
        Tick();
        Tick();
        Assert.True(Press("CollectHat"));
        // The second press is refused, so the hat is given once.
        Assert.False(Press("CollectHat"));
        Assert.True(Player.IsAttachmentAvailable(3));
        // Find 1 is marked as paid without a sale on this page, so the button has nothing left to
        // sell after the refresh.
        Player.GetCollectableFoundData(1)!.NumRewarded = 1;
        Tick();
        Tick();
        Assert.False(Press("Sell"));

        // The other one has a hat that only a newer game knows.
        foreach (int hat in (int[])[-1, 99])
        {
            UGUIArtifactCategoryScreen.Open(new() { DisplayName = "without a hat", AttachmentId = hat });
            Tick();
            // Neither -1 nor the unknown 99 leads to a hat, and the page then says nothing about
            // one.
            Assert.Equal("", _ui.ActiveMenu!.Object.Find("State")!.Get<Label>()!.Text);
        }
    }

    [Fact]
    public void The_collection_button_counts_only_new_finds_that_the_collection_still_shows()
    {
        CollectablesManager.ProcessCollectablesDefinitionText(
            CollectablesManager.Write([new() { Id = 0 }], [new() { Id = 0, CollectableIdList = [0] }], [])
        );
        Player.FoundCollectable(0);
        // An earlier configuration had the find.
        Player.FoundCollectable(7);
        Open("UGUIPlayerProfileScreen");
        // Two finds are new in the player's data, but the collection describes only find 0, so the
        // badge reads 1.
        Assert.Equal("1", _ui.ActiveMenu!.Object.Find("收集册")!.Find("Count")!.Get<Label>()!.Text);
    }

    [Fact]
    public void Finds_whose_pictures_cannot_be_loaded_show_a_question_mark()
    {
        Resources.Put("Interface/Icons", new SpriteAtlas { Sprites = [new() { Name = "Question" }] });
        CollectablesCategoryBundleConfigData category = new();
        CollectablesCategoryPageBundleConfigData page = new();
        // Both kinds of picture bundle are announced under a name for which no bundle is put
        // anywhere, so loading them is tried and fails.
        foreach (var lost in (CollectablesBundleInfo[])[category.BundleInfo, page.BundleInfo])
            (lost.ID, lost.BundleName, lost.BundleVersion) = (0, "Lost", 1);
        Assert.True(new PromoFile().ProcessPromo($"{category.Serialize()}\n{page.Serialize()}"));
        CollectablesManager.ProcessCollectablesDefinitionText(
            CollectablesManager.Write(
                [new() { Id = 0 }],
                [new() { Id = 0, CollectableIdList = [0] }],
                [new() { ID = 0, CategoryIds = [0] }]
            )
        );
        Open("UGUIPlayerProfileScreen");
        Assert.True(Press("收集册"));
        Assert.Equal("Question", Shown("Category 0", "Icon"));
        Assert.True(Press("Category 0"));
        Assert.Equal("Question", Shown("Artifact 0", "Icon"));

        string? Shown(string card, string picture)
        {
            // Waits 300 frames, so that a picture still on its way is not mistaken for one that
            // failed.
            for (int i = 0; i < 10; i++)
                Tick();
            return _ui.ActiveMenu!.Object.Find(card)!.Find(picture)!.Get<Picture>()!.Sprite?.Name;
        }
    }

    [Fact]
    public void The_open_page_of_objectives_shows_those_that_another_device_brought()
    {
        Player.objectivesActive.Add(new() { ID = 1, Title = "here" });
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Objectives);
        Tick();
        Assert.Equal("here", Title());
        // The entry is replaced in the list itself while the page is open, as by a save from
        // elsewhere. The page has to compare what it shows with the list again to see it.
        Player.objectivesActive[0] = new() { ID = 2, Title = "there" };
        Tick();
        Tick();
        Assert.Equal("there", Title());

        // Reads the first card that can be seen, since there are hidden cards below the page too.
        string Title() =>
            _ui.ActiveMenu!.Object.AllBelow<GoalCard>()
                .First(static card => card.Object.ActiveInHierarchy)
                .Object.Find("Title")!
                .Get<Label>()!
                .Text;
    }

    /// <summary>The last amount of the table stands for the chest, which then comes each day.</summary>
    [Theory]
    [InlineData(new[] { 100, 150, 900 }, new[] { "100", "150", "", "", "" })]
    [InlineData(new[] { 1, 2, 3, 4, 5, 6, 900 }, new[] { "1", "2", "3", "4", "5" })]
    public void The_challenge_page_promises_for_days_in_a_row_what_they_pay(int[] table, string[] promised)
    {
        ConfigData.Latest<DailyRewardsConfigData>().DailyRewards = [.. table];
        // Any streak up to 9 days leads to the same chest.
        ConfigData.Latest<DailyChallengeStreakChestConfigData>().StreakToChestMap = [new() { UpToValueBoundary = 9, ChestID = "chest" }];
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily);
        Tick();
        // The page has five days. The short table pays 100 and 150, its 900 stands for the chest,
        // and the other days stay empty. The long one pays for six days, of which five are shown.
        Assert.Equal(
            promised,
            Enumerable.Range(0, 5).Select(day => _ui.ActiveMenu!.Object.Find("Day" + day)!.Find("Amount")!.Get<Label>()!.Text)
        );
    }

    [Fact]
    public void A_region_challenge_can_be_started_as_soon_as_its_content_is_downloaded()
    {
        var theme = Hud();
        // The challenge is announced as needing theme 1, and the catalogue knows of that theme,
        // but the server does not hold it yet.
        RegionChallengeDownloadConfigData announced = new();
        announced.DownloadData.ChallengeGuid = 7;
        announced.DownloadData.ChallengeContentRequirements =
        [
            ContentUpdater.GetBundleGuidFromTypeId(ContentUpdater.BundleType.HudTheme, 1),
        ];
        Assert.True(new PromoFile().ProcessPromo(announced.Serialize()));
        ContentUpdater.SharedInstance.SetCatalogue(ContentUpdater.BundleType.HudTheme, _ => theme);
        Game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        RegionChallengeData challenge = new()
        {
            ID = 7,
            StartDate = Time.UtcNow.AddHours(-1),
            EndDate = Time.UtcNow.AddDays(1),
            Scale = [new() { GoalTiers = [new() { TierGoalStatValue = 100 }] }],
            TierRewards = [new(), new()],
        };
        // Reading the challenge back from its own written form leaves it as one that came with a
        // configuration. The other challenges in this class are prepared in the same way.
        challenge.FromDict(challenge.ToDict());
        ZPWorldInfo.RegionMgr.DisplayData[challenge.Region] = new();
        ZPWorldInfo.RegionChallengeMgr.AddRegionChallengeData(challenge);
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Global);
        Tick();
        // The page is searched for among inactive nodes too, and its button is kept, because the
        // wait below watches the same node.
        var start = _ui.ActiveMenu!.Object.AllBelow<UGUIRegionChallengePage>(inactive: true)[0].Object.Find("Play")!;
        Assert.Equal((false, null), (start.ActiveInHierarchy, _ui.ActiveDialog));
        // A theme that could not be fetched is asked for again on the next visit.
        Put("server", theme);
        // Going to another tab and back counts as a new visit, which starts the download again now
        // that the server has the theme.
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily);
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Global);
        // Stops as soon as the button appears; 200 rounds are the limit if it does not.
        for (int i = 0; i < 200 && !start.ActiveInHierarchy; i++)
            Tick();
        Assert.True(start.ActiveInHierarchy);
    }

    [Fact]
    public void A_region_challenge_that_needs_a_newer_game_is_pointed_out_once()
    {
        // One finished run makes the player someone who has already played before the challenge is
        // added.
        Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        ZPWorldInfo.RegionMgr.DisplayData[0] = new();
        RegionChallengeData challenge = new()
        {
            ID = 7,
            StartDate = Time.UtcNow.AddHours(-1),
            EndDate = Time.UtcNow.AddDays(6),
            Scale = [new() { GoalTiers = [new() { TierGoalStatValue = 100 }] }],
            TierRewards = [new(), new()],
            SystemRequirements = new() { MinAppVersion = new(99, 0) },
        };
        challenge.FromDict(challenge.ToDict());
        ZPWorldInfo.RegionChallengeMgr.AddRegionChallengeData(challenge);
        // The quick access button pulses before the page is visited. Opening the page shows a
        // dialog, and once that is answered the pulse has to be gone, though the challenge still
        // needs a newer game.
        Assert.True(Calls());
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Global);
        Tick();
        Assert.True(Press("LeftButton"));
        Assert.False(Calls());

        static bool Calls() => RegionChallengeHelper.DetermineQuickAccessState(out _, out _, out bool pulses) && pulses;
    }

    /// <summary>The challenge's goals have grown above the player's results, and nothing is paid twice.</summary>
    [Fact]
    public void A_paid_tier_of_a_region_challenge_stays_ticked_when_its_goal_has_grown()
    {
        ZPWorldInfo.RegionMgr.DisplayData[0] = new();
        // There is one more entry in TierRewards than there are goals, here three for two, as in
        // the other challenges of this class.
        RegionChallengeData challenge = new()
        {
            ID = 7,
            StartDate = Time.UtcNow.AddDays(-2),
            EndDate = Time.UtcNow.AddDays(2),
            InstantRewards = true,
            Scale = [new() { GoalTiers = [.. new[] { 150, 900 }.Select(goal => new RegionChallengeTier { TierGoalStatValue = goal })] }],
            TierRewards = [new(), new(), new()],
        };
        challenge.FromDict(challenge.ToDict());
        ZPWorldInfo.RegionChallengeMgr.AddRegionChallengeData(challenge);
        // The player has 120, which was enough for tier 1 when it was paid but is below the goal
        // of 150 that it has now.
        var progress = Player.RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge);
        (progress.EarnedStatValue, progress.TotalRuns, progress.LastTierCompleted, progress.PaidTiers) = (120, 1, 1, 2);
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Global);
        Tick();
        var page = _ui.ActiveMenu!.Object.Find("Global")!;
        // The next goal is counted from 120 to 900, which leaves 780. The 150 of the paid tier is
        // passed over; otherwise 30 would be named.
        Assert.Contains("780", page.Find("NextGoal")!.Find("Goal")!.Get<Label>()!.Text);
        Assert.NotNull(page.Find("Card1")!.Find("Mark"));
        // Nor is the player told that he has fallen behind.
        Assert.False(progress.Has(RegionChallengePlayerProgress.Flags.TierFallAlert));
        Assert.Equal(1, progress.LastTierCompleted);

        // In the end the player's runner climbs to the tier that is named.
        _ui.ActiveDialog!.OnBackButtonPressed();
        Tick();
        // The challenge ends two days from now, so three days on it is over and its results are
        // shown.
        Game.Clock.Calendar = static () => DateTime.UtcNow.AddDays(3);
        // Waits for the dialog of the results, at most 20 rounds, and then checks that the tick of
        // the paid tier has outlasted the end.
        for (int i = 0; i < 20 && _ui.ActiveDialog is null; i++)
            Tick();
        Assert.NotNull(_ui.ActiveDialog);
        Assert.NotNull(page.Find("Card1")!.Find("Mark"));
    }

    /// <summary>The next challenge often begins as the last one ends.</summary>
    /// <param name="isShut">A new configuration opens challenges only after more runs than the player has made.</param>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void The_results_of_a_region_challenge_are_shown_before_the_next_one(bool isShut)
    {
        if (isShut)
            Onboarding.Begin(Onboarding.Opens(FTUEModule.GlobalChallenges, 8));
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.NewPlayer;
        ZPWorldInfo.RegionMgr.DisplayData[0] = new();
        // Each challenge lasts two days. The first began three days ago and ended one day ago,
        // which is when the second began, so one has results to show while the other is running.
        foreach (var (id, name, start) in ((long, string, int)[])[(7, "last", -3), (8, "next", -1)])
        {
            RegionChallengeData challenge = new()
            {
                ID = id,
                Title = name,
                StartDate = Time.UtcNow.AddDays(start),
                EndDate = Time.UtcNow.AddDays(start + 2),
                Scale = [new() { GoalTiers = [new() { TierGoalStatValue = 100 }] }],
                TierRewards = [new() { Rewards = [new() { Type = RewardType.Coins, Value = 5 }] }, new()],
            };
            challenge.FromDict(challenge.ToDict());
            ZPWorldInfo.RegionChallengeMgr.AddRegionChallengeData(challenge);
        }
        // The player took part in the first challenge without reaching a goal, so what he is paid
        // is the first entry of its rewards, the 5 coins.
        GameProfile
            .GetActiveUserData()
            .RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(ZPWorldInfo.RegionChallengeMgr.GetChallenge(7)!)
            .Set(RegionChallengePlayerProgress.Flags.Participated, true);
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Global);
        // The reward dialog opens some time after the page. The wait is limited, and the assertion
        // that follows looks at the title behind the dialog.
        for (int i = 0; i < 10 && _ui.ActiveDialog is not UGUIRewardDialogWidget; i++)
            Tick();
        Tick();
        Tick();
        Assert.Equal(("last", true), Title());
        // Closes reward dialogs until none is left, as there may be more than one in a row.
        while (_ui.ActiveDialog is UGUIRewardDialogWidget chest)
        {
            chest.OnBackButtonPressed();
            Tick();
        }
        // With the results dismissed the page moves on to the next challenge. If challenges are
        // shut for this player it does not, and the title keeps its old text but is hidden.
        Assert.Equal((isShut ? "last" : "next", !isShut), Title());

        (string, bool) Title()
        {
            var title = _ui.ActiveMenu!.Object.Find("Global")!.Find("Title")!.Get<Label>()!;
            return (title.Text, title.Object.ActiveInHierarchy);
        }
    }

    /// <summary>Before the totems open, too.</summary>
    [Fact]
    public void A_character_who_costs_scrolls_can_be_bought_with_them()
    {
        OfferCharacters();
        // Totems open after more runs than this player has made, so the price in scrolls has to
        // hold without them.
        Onboarding.Begin(Onboarding.Opens(FTUEModule.DCM, 6));
        FTUEManager.VerifyUserCohort();
        ConfigData.Latest<ScrollsConfigdata>().IsEnabled = true;
        var info = CharacterManager.GetCharacterDataByCharacterId(1)!.BundleInfo;
        (info.PurchaseCostType, info.ScrollPrice) = (CostType.Scroll, 20);
        // The currency and the scroll price were changed on the bundle info, so the character's
        // data is rebuilt before the page reads it.
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
        Player.AwardCurrency(RewardType.Scroll, 100, "test");
        Open("FE_CharacterSelect");
        Assert.True(Press("C1"));
        // The caption gives what is owned before what is needed: 100 scrolls against a price of
        // 20.
        Assert.Equal("100/20", _ui.ActiveMenu!.Object.Find("Deed")!.Below<Label>()!.Text);
        Press("Deed");
        Assert.True(Player.IsCharacterPurchased(1));
    }
}
