/*
 * Checks what a player owns and spends: currencies, tokens, powers, characters, artifacts, hats,
 * collectables, ranks, streaks and freedom from advertisements. Each test fills the stores and
 * managers it needs, acts on the active player of a new World and reads his state back. The
 * constructor subscribes to the events and money flows of Reports and keeps them as text in _told,
 * so tests can also check what was reported. Own sets the purse and empties _told, and so belongs
 * before the action under test.
 */
namespace Zephyrine.Tests;

public sealed class PurchaseTests : IDisposable
{
    readonly World _world = new();
    readonly PlayerStats _player = GameProfile.GetActiveUserData();
    readonly List<string> _told = [];

    public PurchaseTests()
    {
        // Events and money flows share one list; a flow is told apart by the "MoneyFlow" that
        // begins its text.
        Reports.Current.Event += (name, facts) => _told.Add($"{name} {Json.Write(facts)}");
        Reports.Current.Money += flow => _told.Add(flow.ToString());
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Awards the difference to the present balance, which is negative when the player has too
    /// much. Gems go to 0 unless they are given. Clearing the list keeps these awards out of later
    /// checks on reports.
    /// </summary>
    void Own(int coins, int gems = 0)
    {
        _player.AwardCurrency(RewardType.Coins, coins - _player.CoinCount, "Test");
        _player.AwardCurrency(RewardType.Gems, gems - _player.SpecialCurrencyCount, "Test");
        _told.Clear();
    }

    [Theory]
    [InlineData(100, -300, 0, true)]
    [InlineData(100, -50, 50, true)]
    [InlineData(0, -50, 0, false)]
    [InlineData(100, 50, 150, false)]
    [InlineData(0, 0, 0, false)]
    public void A_purse_never_falls_below_zero(int before, int change, int after, bool isLess)
    {
        // The report carries the amount asked for, not the amount moved: taking 300 from 100
        // reports 300 with a balance of 0. IsLess follows the balance, so taking 50 from an empty
        // purse reports false, and a change of 0 is still reported.
        Own(before);
        if (change < 0)
            _player.RemoveCurrency(CostType.Coin, -change, "Pickup");
        else
            _player.AwardCurrency(RewardType.Coins, change, "Pickup");
        Assert.Equal(after, _player.CoinCount);
        Assert.Contains(_told, t =>
            t.StartsWith($"MoneyFlow {{ Type = Coins, Amount = {Math.Abs(change)}, Balance = {after}, IsLess = {isLess}, Reason = Pickup")
        );
    }

    [Fact]
    public void The_lifetime_total_of_a_currency_counts_only_earnings()
    {
        _player.AwardCurrency(RewardType.Coins, 10, "7");
        // A negative award lowers the coins from 10 to 5 but leaves the lifetime total at 10.
        _player.AwardCurrency(CostType.Coin, -5, "pickup");
        _player.AwardCurrency(RewardType.Scroll, 3, "");
        _player.AwardCurrency(CostType.Scroll, 3, "");
        _player.AwardCurrency(RewardType.TokenRandom, 3, "");
        _player.RemoveCurrency(CostType.Free, 3, "");
        // Two awards of 3 scrolls leave 3, so just one of the two currency types counts for
        // scrolls here. The random token and the free cost move no balance.
        Assert.Equal((5, 10, 3, 0), (_player.CoinCount, _player.LifetimeCoins, _player.ScrollCount, _player.SpecialCurrencyCount));
        // Six calls give three flows. The reason "7" is reported as Challenge, while "pickup" and
        // an empty reason become Default.
        Assert.Equal(
            ["Challenge", "Default", "Default"],
            _told.Where(t => t.StartsWith("MoneyFlow")).Select(t => t.Split("Reason = ")[1].Split(',')[0])
        );
        Assert.Equal(2, _world.Journal.Errors);
    }

    [Theory]
    [InlineData(499, 499, false)]
    [InlineData(1200, 700, true)]
    public void Buying_a_power_takes_its_price_once(int coins, int left, bool isBought)
    {
        PowerStore.Powers.Add(
            new()
            {
                PowerID = 3,
                Cost = 500,
                CostType = CostType.Coin,
            }
        );
        Own(coins);
        // After the first purchase 700 coins are left, enough for a second, so the unchanged
        // balance shows that an owned power is not charged again.
        for (int i = 0; i < 2; i++)
            _player.PurchasePower(3);
        Assert.Equal((left, isBought), (_player.CoinCount, _player.IsPowerPurchased(3)));
    }

    [Fact]
    public void The_lifetime_total_of_tokens_counts_held_and_spent_ones()
    {
        // The handler's result is added to what is given: 10 + 10 / 5 = 12 character tokens.
        // Region tokens do not pass through it and stay at 10.
        _player.OnCharacterTokensAddedEvent += amount => amount / 5;
        Assert.Equal(12, _player.GiveTokens(RewardType.TokenCharacter, 4, 10, "Chest"));
        Assert.Equal(10, _player.GiveTokens(RewardType.TokenRegion, 4, 10, "Chest"));
        _player.RemoveTokens(RewardType.TokenCharacter, 4, 3, "");
        _player.RemoveTokens(RewardType.TokenRegion, 4, 15, "");
        // The lifetime figure is held plus spent: 9 + 3 = 12 for the character. Removing 15 of 10
        // region tokens leaves 0 held but counts 15 as spent.
        Assert.Equal(
            (9, 12, 0, 15),
            (
                _player.GetTokensForCharacter(4),
                _player.GetLifetimeTokensForCharacter(4),
                _player.GetTokensForRegion(4),
                _player.GetLifetimeTokensForRegion(4)
            )
        );
    }

    [Fact]
    public void Buying_a_character_takes_his_price_and_brings_his_pet_hat_and_power()
    {
        CharacterData vale = new()
        {
            BundleInfo =
            {
                CharacterID = 3,
                DisplayName = "Vale",
                PurchaseCostType = CostType.Coin,
                Price = 500,
            },
            DefaultAttachments = [8],
        };
        CharacterData outfit = new()
        {
            BundleInfo =
            {
                CharacterID = 30,
                ParentID = 3,
                PurchaseCostType = CostType.Coin,
                Price = 5,
            },
            UnlockInfos =
            [
                new()
                {
                    // A running sale replaces the bundle's own price and currency: 2 gems in place
                    // of 5 coins. The player has no coins left by then, so the outfit can be had
                    // only through the sale.
                    OnSale = true,
                    SaleCostType = CostType.Special,
                    SaleCost = 2,
                    SaleEndDate = DateTime.MaxValue,
                },
            ],
        };
        CharacterManager.SharedInstance.Put(vale);
        CharacterManager.SharedInstance.Put(outfit);
        PetBundleInfo pet = new() { PetId = 6, CharacterId = 3 };
        PetManager.SharedInstance.AddOrReplaceBundleInfo(pet);
        PetManager.SharedInstance.Put(new() { BundleInfo = pet });
        AttachmentManager.SharedInstance.Put(new() { BundleInfo = { AttachmentId = 8 } });
        // Power 1 belongs to everyone and power 2 comes with character 3, so a 2 on the character
        // shows that the purchase also equipped it.
        PowerStore.Powers.AddRange([
            new() { PowerID = 1, Unlock = UnlockType.Default },
            new()
            {
                PowerID = 2,
                Unlock = UnlockType.Character,
                UnlockValue = 3,
            },
        ]);

        // One coin short of the price, the purchase must change nothing. The gems are there for
        // the outfit bought at the end.
        Own(499, gems: 2);
        _player.PurchaseCharacter(vale);
        Assert.False(_player.IsCharacterPurchased(3));
        Own(500, gems: 2);
        _player.PurchaseCharacter(vale, "Card");
        _player.PurchaseCharacter(vale, "Card");
        Assert.Equal(
            (0, 2, 8),
            (
                _player.CoinCount,
                _player.GetPowerIdOfCharacter(3),
                _player.GetPlayableCharacter(3)!.GetCurrentAttachmentId(CharacterAttachmentLocation.Head)
            )
        );
        Assert.True(_player.IsPetAvailable(6));
        // The second call finds the character owned and reports nothing. Own cleared the list just
        // before, so both calls are covered by the count.
        Assert.Equal(1, _told.Count(t => t.StartsWith("purchaseHero")));

        // The outfit has its own id but takes over the power of its parent: 30 also answers with
        // power 2.
        _player.PurchaseCharacter(outfit);
        Assert.Equal(
            (0, 2, 1),
            (_player.SpecialCurrencyCount, _player.GetPowerIdOfCharacter(30), _player.GetTotalUnlockedOutfitsLifetime())
        );
    }

    /// <summary>
    /// Percentages add up before they are applied: 25.2 is 21 raised by 20 percent, where
    /// compounding would give 25.41. An absolute value replaces what came before it, so 2 and then
    /// 18 gives 18, while 18 and then 2 more gives 20.
    /// </summary>
    [Theory]
    [InlineData(StatValueType.Percent, 0.1, StatValueType.Percent, 0.1, 25.2f)]
    [InlineData(StatValueType.Relative, 2, StatValueType.Absolute, 18, 18)]
    [InlineData(StatValueType.Absolute, 18, StatValueType.Relative, 2, 20)]
    public void Bought_abilities_change_the_speed_of_a_run(
        StatValueType first,
        double value,
        StatValueType second,
        double more,
        float speed
    )
    {
        ArtifactStore.Artifacts.AddRange([
            new()
            {
                id = 1,
                cost = 10,
                statType = StatType.MaxSpeed,
                statValueType = first,
                statValue = value,
                progressionID = 7,
            },
            new()
            {
                id = 2,
                cost = 10,
                statType = StatType.MaxSpeed,
                statValueType = second,
                statValue = more,
                progressionID = 7,
            },
        ]);
        ArtifactStore.Progressions[7] = [1, 2];
        Own(25);
        // Both artifacts are affordable with 25 coins, but they stand in one progression and only
        // the next step counts for the badge.
        Assert.Equal(1, _player.GetBadgeCountForArtifacts());
        // Each id is bought twice. Two prices of 10 leave 5 coins, and the speed checked below
        // shows that the money went to both artifacts and not twice to the first.
        foreach (int id in (int[])[1, 1, 2, 2])
            _player.PurchaseArtifact(id);
        Assert.Equal((5, 0), (_player.CoinCount, _player.GetBadgeCountForArtifacts()));
        Assert.Equal(speed, GameProfile.GetMaxSpeed());
    }

    [Fact]
    public void Bought_improvements_fill_up_to_their_limit_and_are_used_up()
    {
        Buff prototype = new() { usesLeft = 2 };
        // The third purchase is refused because the improvement is full, which the progress of 1
        // confirms.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => _player.CreateBuff(BuffType.Powerup, 4, prototype)));
        Assert.Equal(1, _player.GetBuffProgress(BuffType.Powerup, 4, prototype));
        _player.ConsumeBuffUse(BuffType.Powerup, 4);
        _player.ConsumeBuffUse(BuffType.Powerup, 4);
        // Three uses empty the list, so the two purchases with usesLeft of 2 do not add up to four
        // uses.
        _player.ConsumeBuffUse(BuffType.Powerup, 4);
        Assert.Empty(_player.buffs);
    }

    [Fact]
    public void The_menu_of_hats_steps_through_all_that_a_character_can_wear()
    {
        CharacterManager.SharedInstance.Put(
            new()
            {
                BundleInfo = { CharacterID = 0 },
                PersonalAttachments =
                [
                    new() { BundleInfo = { AttachmentId = 40 } },
                    new() { BundleInfo = { AttachmentId = 41, AttachLocation = CharacterAttachmentLocation.Spine } },
                ],
            }
        );
        // Placements decide who can wear what. For character 0, hats 1 and 3 have an S above 0 and
        // hat 2 has 0; the entry for character 5 does not matter here, and the key "x" is skipped.
        Resources.Put(
            AttachmentManager.PlacementResource,
            new TextAsset
            {
                Text =
                    """{"1":[{"C":0,"S":1}],"2":[{"C":0,"S":0}],"3":[{"C":5,"S":0},{"C":0,"S":0.9,"O":[0,0.1,0]}],"x":[{"C":0,"S":1}]}""",
            }
        );
        for (int id = 1; id <= 3; id++)
            AttachmentManager.SharedInstance.Put(new() { BundleInfo = { AttachmentId = id } });
        // Hat 4 is unlocked without having a definition, and hat 1 is unlocked twice; neither may
        // add an entry to the menu.
        for (int id = 1; id <= 4; id++)
            _player.UnlockAttachment(id);
        _player.UnlockAttachment(1);
        // The menu starts with -1 for no hat, then the character's own hat 40, then the unlocked
        // ones. Hat 41 is missing because it is worn on the spine.
        Assert.Equal([-1, 40, 1, 3], _player.GetAvailableAttachmentList(CharacterAttachmentLocation.Head, 0, true, true));
        // The tuple is evaluated from left to right, so Step has set the out variables before they
        // are read.
        Assert.Equal((40, true, 0, 1), (Step(-1, 1, out bool personal, out int from, out int to), personal, from, to));
        // Stepping wraps round at both ends: forward from 3 leads to -1, and back from -1 leads to
        // 3.
        Assert.Equal(-1, Step(3, 1, out _, out _, out _));
        Assert.Equal(3, Step(-1, -1, out _, out _, out _));
        // Hat 2 is not in the menu, so its position is -1 and one step forward lands on the first
        // entry.
        Assert.Equal((-1, -1), (Step(2, 1, out _, out from, out _), from));
        Assert.Equal((3, 5), (_player.GetBadgeCountForAttachments(), _player.GetNumAttachmentsUnlocked()));

        int Step(int id, int by, out bool personal, out int from, out int to) =>
            _player.GetPrevOrNextAvailableCharacterAttachmentID(
                id,
                CharacterAttachmentLocation.Head,
                0,
                by,
                out personal,
                out from,
                out to,
                out _
            );
    }

    [Fact]
    public void Each_find_of_the_collection_can_be_sold_once()
    {
        CollectablesManager.Collectables.Add(
            new()
            {
                Id = 5,
                CategoryId = 2,
                RewardType = CollectableRewardType.Coins,
                RewardAmount = 10,
            }
        );
        CollectablesManager.Collectables.Add(new() { Id = 6, CategoryId = 2 });
        for (int i = 0; i < 3; i++)
            _player.FoundCollectable(5);
        _player.FoundCollectable(6);
        // Marks one of the three finds of 5 as rewarded, which leaves two. It has to follow the
        // finds, as the record is looked up from them.
        _player.GetCollectableFoundData(5)!.NumRewarded = 1;
        Assert.Equal(
            (1, 2, 2),
            (
                _player.GetNumUnRewardedCollectables(),
                _player.GetNumUnrewardedCollectablesInCategory(2),
                _player.GetNumUnviewedCollectables()
            )
        );
    }

    [Fact]
    public void Higher_ranks_take_more_completed_objectives()
    {
        // The steps to the next rank grow by one: ranks 2, 3 and 4 begin at 2, 5 and 9 objectives.
        Assert.Equal([1, 1, 2, 2, 3, 3, 4, 5, 6], new[] { 0, 1, 2, 4, 5, 8, 9, 14, 20 }.Select(PlayerRank.LevelFromCount));
        // Progress is the share of the present step: 4 objectives are 2 of 3 past rank 2, and 8
        // are 3 of 4 past rank 3. The comparison is exact, and 2 / 3f would differ from 1 - 1 / 3f
        // in the last bit.
        Assert.Equal([0, 0.5f, 0, 1 - 1 / 3f, 0.75f], new[] { 0, 1, 2, 4, 8 }.Select(PlayerRank.GetRankProgressAtObjectiveCount));
        // Three objectives lead to the second rank, and not on towards a third.
        ObjectivesManager.Objectives.AddRange([new() { ID = 1 }, new() { ID = 2 }, new() { ID = 3 }]);
        _player.objectivesEarned = [1];
        Assert.Equal(0.5f, _player.GetCurrentRankProgress());
        // By count alone this would be 1 of 3 towards rank 3. That rank needs 5 objectives and
        // only 3 exist, so the bar shows full.
        _player.objectivesEarned = [1, 2, 3];
        Assert.Equal(1, _player.GetCurrentRankProgress());
    }

    [Theory]
    [InlineData("2025-03-09 23:59", 4, 5)]
    [InlineData("2025-03-10 00:01", 4, 4)]
    [InlineData("2025-03-08 00:30", 4, 1)]
    [InlineData("2025-03-09 12:00", 0, 1)]
    public void The_daily_streak_counts_days_in_a_row(string last, int before, int after)
    {
        // Noon is set in local time and then converted, so the calendar days compared are the same
        // in whatever time zone the test runs.
        _world.Clock.Calendar = () => new DateTime(2025, 3, 10, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();
        (_player.CurrentDailyStreak, _player.LastDailyChallengeCompletionDateLocal) = (before, DateTime.Parse(last));
        _player.UpdateDailyStreak();
        // A second call on the same day must not count again. Days are compared by date, not by
        // hours: 23:59 yesterday extends 4 to 5, 00:01 today leaves 4, and a skipped day starts
        // again at 1.
        _player.UpdateDailyStreak();
        Assert.Equal(after, _player.CurrentDailyStreak);
    }

    [Fact]
    public void Freedom_from_advertisements_lasts_while_a_purchase_or_reward_grants_it()
    {
        bool reward = true;
        // The handler reads the variable at each call, so changing it below ends the reward
        // without a new subscription.
        _player.OnWinbackNoadsActivatedEvent += () => reward;
        Assert.True(_player.IsAdRemovalPurchased());
        reward = false;
        Assert.False(_player.IsAdRemovalPurchased());
        _player.PurchasedAdRemoval();
        _player.SetAdRemovalSupportOverride(true);
        _player.RemovePurchasedAdRemoval();
        // The purchase is gone and the reward is off, so only the support override still grants
        // it.
        Assert.True(_player.IsAdRemovalPurchased());
        Assert.Contains("""RemovePurchasedIAP {"Product":"product.adremoval"}""", _told);
        Assert.Equal([true, false], [_player.ReportIAPPurchase("a", 0), _player.ReportIAPPurchase("a", 5)]);
    }

    [Fact]
    public void A_pack_counts_as_owned_when_the_player_has_everything_in_it()
    {
        _player.FoundCollectable(3);
        // The artifact entry is met by the found collectable 3. The character entry has no value,
        // so it means character 0, whom a new player already has.
        ProductData pack = new()
        {
            ProductType = DealProductType.ContentPack,
            Contents = [new() { ContentType = RewardType.Artifact, ContentValue = 3 }, new() { ContentType = RewardType.Character }],
        };
        Assert.True(_player.IsOwnedByPlayer(pack));
        // Currency is spent and not owned, so a pack with coins in it stays purchasable.
        pack.Contents.Add(new() { ContentType = RewardType.Coins, ContentValue = 5 });
        Assert.False(_player.IsOwnedByPlayer(pack));
        Assert.False(_player.IsOwnedByPlayer(new() { ProductId = "product.adremoval" }));
        Assert.True(_player.IsOwnedByPlayer(new() { ProductType = DealProductType.Region }));
    }

    [Fact]
    public void Tracked_events_remember_the_seconds_between_the_last_ones()
    {
        var now = new DateTime(2025, 3, 10, 12, 0, 0, DateTimeKind.Utc);
        _world.Clock.Calendar = () => now;
        EventTrackingData events = new() { NumberOfEventsToTrack = 3 };
        Assert.Equal(-1, events.SecondsSinceLastEvent);
        foreach (int pause in (int[])[0, 10, 20, 30, 5])
        {
            now = now.AddSeconds(pause);
            events.EventOccurred();
        }
        // The events lie 10, 20, 30 and 5 seconds apart. Three gaps are kept, newest first, so the
        // 10 has dropped out.
        Assert.Equal([5, 30, 20], events.SecondsBetweenEvents);
    }
}
