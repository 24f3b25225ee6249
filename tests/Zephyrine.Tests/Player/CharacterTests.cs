/*
 * Checks which characters are listed, loaded, run and sold, using bundles that the tests build
 * themselves. A test that needs content puts it in place with Ship, registers characters and their
 * order with Configure, and lets Until tick the game until loading has got far enough. Content
 * goes in before the Configure call that asks for it, or the load could miss it. Manager and
 * Player reach shared state, so purchases and the chosen character are set before Configure where
 * the rebuild has to take them into account.
 */
namespace Zephyrine.Tests;

public sealed class CharacterTests : BundleKit
{
    static CharacterManager Manager => CharacterManager.SharedInstance;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>
    /// A parent of -1 makes a character of its own, another number an outfit of that character. The
    /// bundle name follows from the id, so two separate offers with the same id, one given to Ship
    /// and one to Configure, mean the same bundle.
    /// </summary>
    static CharacterDataBundleInfo Offer(int id, int parent = -1, bool unlocks = true) =>
        new()
        {
            CharacterID = id,
            ParentID = parent,
            UnlockEnabled = unlocks,
            BundleName = "Char" + id,
            BundleLocation = AssetBundleLocation.Shipped,
            BundleVersion = 1,
            EditorResourceFolderName = "C" + id,
        };

    /// <summary>
    /// Each number is an id, the first one too: Configure(0, 1) registers characters 0 and 1 with a
    /// limit of 10. The other overload needs an array as its second argument.
    /// </summary>
    static void Configure(params int[] order) => Configure(10, order, [.. order.Select(id => Offer(id))]);

    /// <summary>
    /// The rebuild comes last because it works from the limit, the order and the offers registered
    /// before it. An offer may be left out of the order, which registers a character that the
    /// display order does not name.
    /// </summary>
    static void Configure(int most, int[] order, params CharacterDataBundleInfo[] characters)
    {
        ConfigData.Latest<DynamicCharactersConfigData>().NumberOfLoadedCharactersInMenus = most;
        ConfigData.Latest<CharacterDisplayOrderConfigData>().DisplayOrder = [.. order];
        foreach (var character in characters)
            Assert.True(Manager.AddOrReplaceBundleInfo(character));
        Manager.RebuildCharacterDataWithPromoOverrides();
    }

    /// <summary>
    /// The prefab name carries the id and the multiplier is 1.5, so a test can tell that the values
    /// it reads came out of this bundle.
    /// </summary>
    void Ship(CharacterDataBundleInfo info)
    {
        var record = new SceneObject(info.BundleName);
        record.Add(new CharacterData { GameDataPrefab = new("body " + info.CharacterID), SoundFrequencyMult = 1.5f });
        Put("shipped", info, Pack(record));
    }

    /// <summary>
    /// The condition is tested before each tick, so one that already holds costs no tick. After
    /// 5000 ticks without success the test fails instead of hanging.
    /// </summary>
    void Until(Func<bool> condition)
    {
        for (int i = 0; !condition(); i++)
        {
            Assert.True(i < 5000, "it never came");
            Game.Tick();
        }
    }

    /// <summary>
    /// The window starts with the shown character and then takes neighbours by turns, the next
    /// before the previous: from 3 with a limit of 4 come 3, 4, 2, 5. Where one side has run out,
    /// the other fills the window, as for 0 and 5. Character 9 is registered but not in the display
    /// order, so the list goes on from the start of the order: 9, 0, 1.
    /// </summary>
    [Theory]
    [InlineData(3, 4, new[] { 3, 4, 2, 5 })]
    [InlineData(0, 3, new[] { 0, 1, 2 })]
    [InlineData(5, 9, new[] { 5, 4, 3, 2, 1, 0 })]
    [InlineData(9, 3, new[] { 9, 0, 1 })]
    public void A_menu_loads_the_characters_beside_the_shown_one(int shown, int most, int[] window)
    {
        Configure(most, [0, 1, 2, 3, 4, 5], [.. Enumerable.Range(0, 6).Append(9).Select(id => Offer(id))]);
        Assert.Equal(window, Manager.DetermineLoadedCharacterList(shown));
    }

    /// <summary>
    /// The region may stand before the chosen character has come from a slow server: a start without any runner would fail.
    /// </summary>
    [Fact]
    public void The_first_character_runs_while_the_chosen_one_is_still_downloading()
    {
        using System.Net.Sockets.TcpListener silent = new(System.Net.IPAddress.Loopback, 0);
        // The listener never accepts or answers, so the download stays pending instead of failing
        // at once. Port 0 lets the system pick a free port, which LocalEndpoint can tell only
        // after Start.
        silent.Start();
        KorvexAssetBundleManager.OnlineRootPath = $"http://{silent.LocalEndpoint}";
        Ship(Offer(0));
        var far = Offer(2);
        far.BundleLocation = AssetBundleLocation.Downloadable;
        // Both the purchase and the choice precede Configure, so that the rebuild already finds 2
        // as the chosen character. Only 0 has been shipped.
        Player.CompleteCharacterPurchase(2, inFromChestUnlock: false);
        Player.activePlayerCharacter = 2;
        Configure(10, [0, 2], Offer(0), far);
        Assert.True(CharacterManager.IsAwaited);
        Until(static () => !CharacterManager.IsAwaited);
        // Waiting has ended although 2 has not come: 0 runs in its place, while 2 stays the active
        // character and is not given up.
        Assert.Equal((0, 2), (CharacterManager.RunningCharacterData?.CharacterId, CharacterManager.ActiveCharacterData?.CharacterId));
    }

    /// <summary>The character was chosen in a newer game, on another device.</summary>
    [Fact]
    public void A_hat_can_be_put_on_the_character_that_replaces_an_unknown_one()
    {
        Configure(0, 1);
        // The player owns 99, but no offer was registered for it, so there is no character data to
        // show.
        Player.Characters.AddRange([new() { CharacterId = 1 }, new() { CharacterId = 99 }]);
        Player.ChooseCharacter(1);
        Assert.Equal(1, Player.GetActiveCharacter()!.CharacterId);
        Player.ChooseCharacter(99);
        Player.EquipAttachment(5);
        int shown = CharacterManager.ActiveCharacterData!.CharacterId;
        // The saved choice stays 99 while 1 is shown. The hat must therefore go to the character
        // that is shown, not to the one the save names.
        Assert.Equal((1, 99), (shown, Player.activePlayerCharacter));
        Assert.Equal(5, Player.GetPlayableCharacter(shown)!.GetCurrentAttachmentId(CharacterAttachmentLocation.Head));
    }

    [Fact]
    public void Outfits_are_listed_with_their_character_in_the_configured_order()
    {
        var three = Offer(3);
        // The order is given on the parent and includes the parent itself. It names 32 too, which
        // is not unlockable and so has to be skipped until the player owns it.
        three.CostumeOrder = [3, 31, 30, 32];
        Configure(
            10,
            [0, 3, 1],
            Offer(0),
            Offer(1),
            three,
            Offer(30, 3),
            Offer(31, 3),
            Offer(32, 3, unlocks: false),
            Offer(40, 1, unlocks: false)
        );
        Assert.Equal(
            (true, false, false),
            (Manager.IsCharacterAvailable(31), Manager.IsCharacterAvailable(32), Manager.IsCharacterAvailable(40))
        );
        // With outfits placed behind their parent the row is 0, 3, 31, 30, 1. From 31 the window
        // takes 30, 3, 1 and 0 by turns; 32 and 40 are missing because they are not available.
        Assert.Equal([31, 30, 3, 1, 0], Manager.DetermineLoadedCharacterList(31));
        var outfits = Manager.Costumes;
        // The same id is passed each time, so the position is remembered between calls: each call
        // moves one outfit on, and the third wraps round to 3 without stopping at 32.
        Assert.Equal(
            (31, 30, 3),
            (outfits.GetNextCharacterCostume(3, true), outfits.GetNextCharacterCostume(3, true), outfits.GetNextCharacterCostume(3, true))
        );
        // Character 1 counts as having no costumes because its one outfit, 40, is not available.
        // Asking by an outfit's id, as with 30, works as well as by the parent's. The current
        // costume is 3 again after the full round above.
        Assert.Equal(
            (false, true, 3, 3),
            (
                outfits.CharacterHasCostumes(1),
                outfits.CharacterHasCostumes(30),
                outfits.GetCostumeRootID(31),
                outfits.GetCurrentCharacterCostume(3)
            )
        );

        // An outfit that is no longer sold stays with the players who have it.
        Player.CompleteCharacterPurchase(32, inFromChestUnlock: false);
        Assert.Equal([3, 31, 30, 32], outfits.GetCharacterCostumeIDs(3));
    }

    /// <summary>Also when it is no longer sold.</summary>
    [Fact]
    public void An_outfit_bought_on_another_device_can_be_worn_although_no_longer_sold()
    {
        Configure(10, [0], Offer(0), Offer(30, parent: 0, unlocks: false));
        GameProfile.SharedInstance.FinishInitialization();
        // The copy has the same playerId as the local player, so that the join finds the matching
        // player and brings outfit 30 over from it.
        GameProfileData copy = new();
        copy.Players.Add(new() { playerId = Player.playerId, Characters = [new() { CharacterId = 30 }] });
        GameProfile.SharedInstance.JoinWithCloud(copy);
        Assert.True(Manager.IsCharacterAvailable(30));
    }

    [Fact]
    public void The_number_of_characters_to_unlock_counts_only_those_that_menus_show()
    {
        // Outfit 20 belongs to 2, and whether it is counted depends on its parent being in the
        // display order.
        var gifts = Array.ConvertAll([0, 1, 2, 20], static id => Offer(id, parent: id == 20 ? 2 : -1));
        foreach (var gift in gifts)
            gift.PurchaseCostType = CostType.Free;
        Configure(10, [0, 1], gifts);
        // All three counts look at limited, available prices, so each character gets one with an
        // end that is never reached.
        foreach (var character in CharacterManager.GetCharacterDataList())
            (character.Price!.IsAvailable, character.Price.IsLimited, character.Price.LimitedEndDate) = (true, true, DateTime.MaxValue);
        Assert.Equal(
            (1, 1, 1),
            (Player.GetNumCharactersCanUnlock(), Manager.GetNumUnpurchasedSpecialCharacters(), Player.CountCharacterCalls())
        );
        // Putting 2 into the order raises each count from 1 to 3, because its outfit 20 comes in
        // with it.
        Configure(10, [0, 1, 2], gifts);
        Assert.Equal(
            (3, 3, 3),
            (Player.GetNumCharactersCanUnlock(), Manager.GetNumUnpurchasedSpecialCharacters(), Player.CountCharacterCalls())
        );
    }

    [Fact]
    public void Only_characters_that_are_shown_are_in_memory()
    {
        foreach (int id in (int[])[0, 1, 2])
            Ship(Offer(id));
        Configure(0, 1, 2);
        Until(() => CharacterManager.ActiveCharacterData is { IsLoaded: true });
        Assert.Equal(
            ("body 0", 1.5f),
            (CharacterManager.ActiveCharacterData!.GameDataPrefab!.Name, CharacterManager.ActiveCharacterData.SoundFrequencyMult)
        );
        // Configure alone loads just the active character, even though the limit of 10 would have
        // room for all three.
        Assert.Equal([true, false, false], CharacterManager.GetCharacterDataList().Select(c => c.IsLoaded));

        // Without unloading others, the request for 1 brings its neighbours in beside the active
        // 0. The unloading that follows spares the active character.
        Manager.LoadRequiredCharacters(1, inUnloadOthers: false);
        Until(() => CharacterManager.GetCharacterDataList().All(c => c.IsLoaded));
        Manager.UnloadAllInactiveCharacterDatas();
        Assert.Equal([true, false, false], CharacterManager.GetCharacterDataList().Select(c => c.IsLoaded));

        // Until the new character has come, the old one can still run.
        Player.CompleteCharacterPurchase(2, inFromChestUnlock: false);
        // Character 2 was unloaded above, so the choice starts a load. RunningCharacterData stays
        // at 0 until that load is done, and no tick lies between the choice and the check.
        Player.ChooseCharacter(2);
        Assert.Equal(0, CharacterManager.RunningCharacterData!.CharacterId);
        Until(() => CharacterManager.RunningCharacterData.CharacterId == 2);
    }

    [Fact]
    public void The_character_that_the_player_looks_at_loads_before_all_others()
    {
        int[] all = [0, 1, 2, 3, 4];
        foreach (int id in all)
            Ship(Offer(id));
        Configure(all);
        // Holding the queue lets both requests pile up before anything is processed. Otherwise 0
        // could be finished before 3 is asked for, and the order would prove nothing.
        KorvexAssetBundleManager.ReadyToProcess = false;
        List<int> came = [];
        Manager.Loaded += came.Add;
        Manager.LoadRequiredCharacters(0, inUnloadOthers: false);
        Manager.LoadRequiredCharacters(3, inUnloadOthers: false);
        KorvexAssetBundleManager.ReadyToProcess = true;
        Until(() => came.Count == all.Length);
        // Only the character last looked at moves to the front. The others keep the order of the
        // first request, 0, 1, 2, 4, and are not arranged anew around 3.
        Assert.Equal([3, 0, 1, 2, 4], came);
    }

    [Fact]
    public void A_runner_whose_content_is_missing_is_replaced_by_another()
    {
        Ship(Offer(0));
        // Nothing is shipped for 4, so its load fails. Unlike a character without any offer, it is
        // then replaced in the saved choice too, and its data is marked as failed.
        Player.Characters.Add(new() { CharacterId = 4 });
        Player.activePlayerCharacter = 4;
        Configure(0, 4);
        Until(() => CharacterManager.ActiveCharacterData is { IsLoaded: true });
        Assert.Equal((0, true), (Player.activePlayerCharacter, CharacterManager.GetCharacterDataByCharacterId(4)!.FailedToLoad));

        // A later configuration may name content that does not exist, or is long in coming.
        Ship(Offer(5));
        Configure(0, 5);
        Player.CompleteCharacterPurchase(5, inFromChestUnlock: false);
        Player.ChooseCharacter(5);
        Until(() => CharacterManager.RunningCharacterData is { CharacterId: 5 });
        var renamed = Offer(5);
        // The offer keeps its id but names a bundle that does not exist. The check follows
        // Configure without a tick, so 5 has to go on running from what is already loaded.
        renamed.BundleName = "Nowhere";
        Configure(10, [0, 5], Offer(0), renamed);
        Assert.Equal(5, CharacterManager.RunningCharacterData?.CharacterId);
    }

    /// <summary>
    /// With nothing shipped, the first character is missing. With 0 in place, the damaged shared
    /// bundle is what fails, so the two codes can be told apart.
    /// </summary>
    [Theory]
    [InlineData(false, ErrorHandler.BundleDefaultCharacterError)]
    [InlineData(true, ErrorHandler.BundleCharacterSharedError)]
    public void A_missing_first_character_or_shared_character_bundle_stops_the_game_with_its_error(bool isThere, int expected)
    {
        if (isThere)
        {
            Ship(Offer(0));
            CharacterDataBundleInfo shared = new() { BundleName = "_CharacterData_Shared", BundleVersion = -1 };
            Put("shipped", shared, damaged: true);
        }
        int code = 0;
        // The handler is attached before Configure so that no early report is lost. Other reports
        // leave the code as it is, and 0 means that no fatal error has come yet.
        Reports.Current.Event += (name, values) => code = name == "FatalError" ? (int)values["Code"]! : code;
        Configure(0);
        Until(() => code != 0);
        Assert.Equal(expected, code);
    }

    [Fact]
    public void A_characters_price_can_be_changed_by_a_line_of_words()
    {
        Configure(0);
        var item = CharacterManager.GetCharacterDataByCharacterId(0)!;
        // The fifth word is the kind of price, read without regard to case, and the sixth is the
        // amount. A line that ends there leaves the item off sale.
        item.SetItemInfo(["", "", "0", "0", "special", "70"]);
        Assert.Equal((CostType.Special, 70, false), (item.Price!.CostType, item.Price.Cost, item.Price.OnSale));
        // The weekday is wrong, and one date is none.
        item.SetItemInfo(["", "", "0", "0", "Gold", "80", "True", "9", "Thu, 18 Dec 2026", "soon", "Sun, 20 Dec 2026", "false"]);
        // "Gold" is no known kind, so Special stays while the amount still changes to 80. A wrong
        // weekday does not spoil a date, and a text that is no date gives the default value.
        Assert.Equal(
            (CostType.Special, 80, 9, new DateTime(2026, 12, 18), default, new DateTime(2026, 12, 20)),
            (
                item.Price.CostType,
                item.Price.Cost,
                item.Price.SaleCost,
                item.Price.SaleStartDate,
                item.Price.SaleTimerDate,
                item.Price.SaleEndDate
            )
        );
        // The huge fourth word must not make the list of prices grow; there is still the one
        // entry.
        item.SetItemInfo(["", "", "0", "999999999", "Coin", "1"]);
        Assert.Single(item.UnlockInfos);
    }

    /// <summary>A negative price keeps a character from sale; reports name the price that it always has.</summary>
    [Theory]
    [InlineData(50, true)]
    [InlineData(-1, false)]
    public void A_sale_makes_a_character_cheaper_but_does_not_bring_it_into_the_shop(int cost, bool isSold)
    {
        Configure(0, 3);
        var character = CharacterManager.GetCharacterDataByCharacterId(3)!;
        character.UnlockInfos =
        [
            new()
            {
                CostType = CostType.Coin,
                Cost = cost,
                OnSale = true,
                SaleCostType = CostType.Coin,
                SaleCost = 20,
                SaleStartDate = Time.LocalNow.AddDays(-1),
                SaleEndDate = Time.LocalNow.AddDays(1),
            },
        ];
        // 30 coins lie between the sale price of 20 and the full price of 50, so the purchase
        // succeeds only if the sale counts. It leaves 10 coins, while the report says "50".
        Player.AwardCurrency(RewardType.Coins, 30, "Test");
        object? told = null;
        Reports.Current.Event += (name, facts) => told = name == "AcquireRunner" ? facts["Cost"] : told;
        Assert.Equal(isSold, Player.CanAffordCharacter(character));
        Player.PurchaseCharacter(character);
        Assert.Equal((isSold ? 10 : 30, isSold ? "50" : null), (Player.CoinCount, told));
    }

    /// <summary>
    /// Both ends of the period belong to it: a start or an end at this very moment still counts.
    /// With inForce false the item is available whatever its dates say, but it is not treated as
    /// limited.
    /// </summary>
    [Theory]
    [InlineData(-1, -1, false, true, false, 0)]
    [InlineData(0, 2, true, true, true, 1)]
    [InlineData(-2, 0, true, true, true, 0)]
    [InlineData(1, 2, true, false, false, 1)]
    [InlineData(-3, -1, true, false, false, 0)]
    [InlineData(-3, -1, false, true, false, 0)]
    public void Limited_characters_and_pets_are_on_sale_only_between_their_dates(
        int fromDays,
        int toDays,
        bool inForce,
        bool isAvailable,
        bool isLimited,
        int daysLeftAfterTimer
    )
    {
        var now = new DateTime(2025, 3, 10, 12, 0, 0, DateTimeKind.Utc);
        Game.Clock.Calendar = () => now;
        var local = Game.Clock.LocalNow;
        ItemUnlockInfo price = new()
        {
            IsAvailable = inForce,
            IsLimited = true,
            LimitedStartDate = local.AddDays(fromDays),
            LimitedEndDate = local.AddDays(toDays),
            LimitedTimerDate = local.AddDays(1).AddSeconds(-1),
            Cost = 50,
            OnSale = true,
            SaleCost = 20,
            SaleStartDate = local.AddDays(fromDays),
            SaleEndDate = local.AddDays(toDays),
        };
        CharacterPetData pet = new() { UnlockInfos = [price] };
        Assert.Equal((isAvailable, isLimited, isLimited), (pet.IsAvailable, pet.IsLimited, pet.IsOnSale));
        // The lower price counts even when the sale is not announced.
        Assert.Equal(fromDays <= 0 && toDays >= 0 ? 20 : 50, price.GetCost());
        // The timer date is one second short of a day ahead, so the timer shows nothing yet. A day
        // later it has passed, and the time to the end is given: an end 2 days off leaves 1 day,
        // one already past gives zero and no negative time.
        Assert.Equal(TimeSpan.Zero, pet.GetLimitedTimeRemainingOnItem(isTimerCheck: true));
        now = now.AddDays(1);
        Assert.Equal(TimeSpan.FromDays(daysLeftAfterTimer), pet.GetLimitedTimeRemainingOnItem(isTimerCheck: true));
    }
}
