/*
 * Checks that money and goods match one for one when a product costs real money. Till passes the
 * purchase to the Cashier, which answers before it returns, and its Paying hook lets a test change
 * the world in the middle of a payment. A payment service may also confirm on its own through
 * HandlePurchaseSuccess, where true means the purchase is taken over and false that it stays with
 * the service. What is taken over but cannot be given yet waits for HandOverLate. The product
 * gems, 50 for a price of 6, serves as the measure.
 */
namespace Zephyrine.Tests;

/// <summary>Purchases with real money.</summary>
public sealed class StorePaymentTests : StoreKit
{
    [Fact]
    public void Purchases_with_real_money_are_handed_over_one_after_the_other()
    {
        List<string> told = [];
        // The handler confirms a second purchase from inside the first one's completion, and the
        // count stops it from going on for ever. The balance is read when the event comes, so 50
        // and then 100 shows that goods are credited before they are reported.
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

    /// <summary>Nothing that the second window saves will last: the payment service has to tell the first one.</summary>
    [Fact]
    public void A_second_window_of_the_game_refuses_purchases_with_real_money()
    {
        using World second = new() { IsGuest = true };
        // A guest has to refuse while loading as well, when the game would otherwise keep a
        // purchase for later.
        foreach (bool isLoading in (bool[])[true, false])
        {
            second.IsLoading = isLoading;
            Assert.False(Till.HandlePurchaseSuccess(DefaultProducts.StarterPack));
        }
    }

    /// <summary>The payment service takes its time, and an impatient player presses the price again.</summary>
    [Fact]
    public void Pressing_a_price_in_real_money_twice_pays_once()
    {
        int payments = 0;
        // The second press comes while the first payment is open. Were it let through, payments
        // would reach 2; the condition keeps that from recursing.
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
        // A folder under the name of the save's temporary file keeps that file from being written,
        // which stands in for a full disk.
        string barrier = Path.Combine(folder.FullName, "1_profile.sav.new.part");
        using (World game = new() { DataFolder = folder.FullName })
        {
            Configure();
            FirstCharge.IsEnabled = false;
            var cashier = TakeMoney();
            // The failed save falls between the press and the payment's answer, so Till takes the
            // money with a disk it cannot write to.
            cashier.Paying = () =>
            {
                Directory.CreateDirectory(barrier);
                Save();
            };
            Buy("gems");
            // Refused while nothing can be saved, so this confirmation is not kept; only the one
            // from Buy is.
            Assert.False(Till.HandlePurchaseSuccess("gems"));
            Till.HandOverLate();
            Assert.Equal(0, GameProfile.GetActiveUserData().SpecialCurrencyCount);
            Directory.Delete(barrier);
            Save();
            // The waiting purchase is given once: 50 after two calls, neither 0 nor 100.
            for (int i = 0; i < 2; i++)
                Till.HandOverLate();
            Assert.Equal(50, GameProfile.GetActiveUserData().SpecialCurrencyCount);
            // Otherwise the next purchase would put the barrier up again.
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
        // Each paid purchase adds the 6 of the price text ¥6.00, and an unpaid one adds nothing.
        Assert.Equal(purchases * 6, _player.iapMoneySpent);
    }

    /// <summary>An offer for those who have never paid ends with the payment itself, and any other may end while the player pays.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void A_player_gets_the_offer_that_he_paid_for_although_it_ended_meanwhile(int minutes)
    {
        // Gives 200 for 3 instead of 50 for 6. With 0 minutes only the payment ends it, through
        // the constraint; with 10 the end date, 5 minutes ahead, passes as well.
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
        // Once the first deal has ended this is the one left on the item, so a purchase booked by
        // looking again would use up its single use.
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
        // Two purchases give 100, and the extra pack the other 20. It holds at least 25,000 coins,
        // so a second pack would bring 50,000 or more.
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
        // An active category with a member gives the two drawing packs something to give, so their
        // absence below is no accident.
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
        // The product gift mixes a lasting power with gems; 3 is a known character and 77 one that
        // the game lacks.
        TakeMoney().Purchases = ["gift", "gems", "3", "77", StorePurchases.AdRemovalProduct, "unknown", "ArtifactRandom", "ArtifactUnique"];
        for (int i = 0; i < 2; i++)
            Till.RestorePurchases();
        Assert.Equal((true, true, true), (_player.IsPowerPurchased(3), _player.IsCharacterPurchased(3), _player.IsAdRemovalPurchased()));
        Assert.Equal((0, 0), (_player.SpecialCurrencyCount, _player.CoinCount));
        // The right to play without advertisements returns too, but is not among the rewards
        // reported.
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
        // Leaves the store's own memory of the sale in place, as when a save without the right is
        // loaded.
        _player.RemovePurchasedAdRemoval();
        Assert.True(IsSoldAfterStart());

        static bool IsSoldAfterStart()
        {
            var data = GameProfile.SharedInstance.ProfileData;
            Store.GiveBackProgress(data);
            // Writing and reading the JSON gives the values the types they have after a real load.
            data.ProductAndDealsDict = (Dict)Json.Read(Json.Write(data.ProductAndDealsDict))!;
            // The goods have to be there before TakeProgress applies what is remembered of them.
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
        // Four draws from three packs come round to the first.
        Assert.Equal((3, turns[0]), (turns.Distinct().Count(), turns[3]));
        Buy(turns[0]);
        Store.GiveBackProgress(GameProfile.SharedInstance.ProfileData);
        Store.TakeProgress(GameProfile.SharedInstance.ProfileData);
        // Six draws are three rounds of the two packs left.
        Assert.DoesNotContain(turns[0], Take(6));

        static List<string> Take(int count) =>
            [.. Enumerable.Range(0, count).Select(_ => GiftSystem.getNextProduct(GiftSystem.GiftType.MainPage)!.ProductId)];
    }
}
