/*
 * Checks how rewards reach the player, what replaces those that cannot be given, and how reward
 * texts and rows describe them. Most cases fill the shared managers or the latest configuration,
 * call RewardDataManager.AwardRewards for the active player and compare both the returned list and
 * the player's state. The returned list holds what was really given, so a chest appears as its
 * contents and an impossible reward as coins. Those managers are global, so a World is created
 * before anything else and disposed of after each case.
 */
namespace Zephyrine.Tests;

public sealed class RewardTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the world must stand above the player that is
    /// read from the active profile. The seed makes the weighted draws repeat.
    /// </summary>
    readonly World _world = new() { Random = new(1) };
    readonly PlayerStats _player = GameProfile.GetActiveUserData();
    readonly List<string> _told = [];

    /// <summary>
    /// Keeps each report as its name followed by its facts in JSON, so that a test can search it as
    /// plain text.
    /// </summary>
    public RewardTests() => Reports.Current.Event += (name, facts) => _told.Add($"{name} {Json.Write(facts)}");

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Sends the objects through their serialised form and the promo parser, one line each, so a
    /// test also covers reading them. A line that fails to parse stops the test here and not later
    /// at a puzzling result.
    /// </summary>
    static void Configure(params ConfigData[] lines) =>
        Assert.True(new PromoFile().ProcessPromo(string.Join('\n', lines.Select(l => l.Serialize()))));

    /// <summary>
    /// Builds a chest in which each possible content holds exactly one reward, which keeps a draw
    /// visible as a single entry.
    /// </summary>
    static ChestConfigData Chest(string id, params (int Weight, RewardData Reward)[] contents) =>
        new() { ID = id, PossibleContents = [.. contents.Select(c => new ChestContent { Weight = c.Weight, Rewards = [c.Reward] })] };

    [Fact]
    public void A_chest_draws_its_content_by_weight_and_an_unknown_chest_is_the_plain_one()
    {
        RewardData gem = new() { Type = RewardType.Gems, Value = 2 };
        // The content with weight 0 can never be drawn, so the rare chest must give the 2 gems and
        // not the 9999 coins.
        Configure(
            Chest("rare", (0, new() { Type = RewardType.Coins, Value = 9999 }), (3, gem)),
            Chest(ChestManager.DefaultRewardFallbackKey, (1, new() { Type = RewardType.Coins, Value = 7 }))
        );
        var given = RewardDataManager.AwardRewards(
            [
                new() { Type = RewardType.Chest, ChestID = "rare" },
                new() { Type = RewardType.Coins, Value = 50 },
                new() { Type = RewardType.Chest, ChestID = "gone" },
            ],
            _player,
            "Test"
        );
        // Chest contents take the place of their chest in the order of the request. The chest
        // called gone is unknown and gives the fallback's 7 coins, which with the 50 make 57.
        Assert.Equal(
            [(RewardType.Gems, 2, "钻石!"), (RewardType.Coins, 50, "金币!"), (RewardType.Coins, 7, "金币!")],
            given.Select(r => (r.Type, r.Value, r.Title))
        );
        Assert.Equal((57, 2), (_player.CoinCount, _player.SpecialCurrencyCount));
        Assert.Equal("", gem.Title);
    }

    [Theory]
    [InlineData(int.MaxValue)]
    [InlineData(-9)]
    public void A_chest_with_impossible_weights_is_still_drawn_from(int weight)
    {
        RewardData gem = new() { Type = RewardType.Gems, Value = 2 };
        // Two weights of int.MaxValue and a 3 add up to 4,294,967,297, beyond an int, and two of
        // -9 with the 3 make -15. The same gem lies in all three places, so any draw gives 2.
        Configure(Chest("odd", (weight, gem), (weight, gem), (3, gem)));
        Assert.Equal(2, ChestManager.GetChestResultsFromID("odd")?.Rewards[0].Value);
        DooberometerPowerConfigData power = new() { PowerId = 2, SelectionWeightage = weight };
        ConfigData.Latest<DooberometerConfigData>().DooberometerPowers = [power, power];
        // The powers are drawn by weight as well. There is no result to compare: the case passes
        // if the call returns without throwing.
        DooberometerManager.Instance.SelectPowerForCurrentResurrection();
    }

    [Theory]
    [InlineData(RewardType.Coins)]
    [InlineData(RewardType.Gems)]
    [InlineData(RewardType.Scroll)]
    [InlineData(RewardType.Character)]
    [InlineData(RewardType.Attachment)]
    [InlineData(RewardType.Pet)]
    [InlineData(RewardType.Power)]
    [InlineData(RewardType.Artifact)]
    [InlineData(RewardType.TokenCharacter)]
    [InlineData(RewardType.TokenRegion)]
    [InlineData(RewardType.MissionKey)]
    [InlineData(RewardType.ChallengeStar)]
    [InlineData(RewardType.Potion)]
    [InlineData(RewardType.ClassicItem)]
    [InlineData(RewardType.ClassicVIP)]
    public void Every_kind_of_reward_reaches_the_player(RewardType type)
    {
        // One number serves as id, as sub-id and as amount, because the kinds of reward read Value
        // and SubValue differently.
        const int thing = 3;
        // These entries make id 3 a known character, attachment, pet and power. Without them such
        // a reward would turn into coins, and the comparison of types below would fail.
        CharacterManager.SharedInstance.Put(new() { BundleInfo = { CharacterID = thing } });
        AttachmentManager.SharedInstance.AddOrReplaceBundleInfo(new() { AttachmentId = thing });
        AttachmentManager.SharedInstance.Rebuild();
        PetManager.SharedInstance.AddOrReplaceBundleInfo(new() { PetId = thing });
        PowerStore.Powers.Add(new() { PowerID = thing });
        // The state has to be read before the award. For classic rewards Read looks at the classic
        // game's own data, for the rest at the saved form of the player.
        string before = Read();
        var given = RewardDataManager
            .AwardRewards(
                [
                    new()
                    {
                        Type = type,
                        Value = thing,
                        SubValue = thing,
                    },
                ],
                _player,
                "Test"
            )
            .Single();
        Assert.Equal(type, given.Type);
        Assert.NotEqual(before, Read());

        // Days as VIP bring coins, too, which belong to the main game.
        string Read() =>
            type is RewardType.ClassicItem or RewardType.ClassicVIP
                ? GameProfile.SharedInstance.ProfileData.ZP1Data ?? ""
                : Json.Write(_player.ToDict());
    }

    [Fact]
    public void Each_reward_that_cannot_be_given_becomes_coins()
    {
        // Five ways to be useless: a character and a pet that are not registered, a potion and a
        // classic item whose SubValue names no known one, and a kind that AwardRewards does not
        // hand out as it stands.
        List<RewardData> useless =
        [
            new() { Type = RewardType.Character },
            new() { Type = RewardType.Pet, Value = 99 },
            new()
            {
                Type = RewardType.Potion,
                SubValue = 9,
                Value = 1,
            },
            new() { Type = RewardType.TokenRandom },
            new()
            {
                Type = RewardType.ClassicItem,
                SubValue = (int)StoreItemType.kStoreItemCount,
                Value = 1,
            },
        ];
        var given = RewardDataManager.AwardRewards(useless, _player, "Test");
        // Each one is replaced by 100 coins whatever its own Value was, so five of them bring 500.
        Assert.All(given, r => Assert.Equal((RewardType.Coins, 100), (r.Type, r.Value)));
        Assert.Equal(500, _player.CoinCount);
    }

    [Fact]
    public void A_pack_with_an_outfit_or_pet_names_the_character_that_it_needs()
    {
        // Character 7 is a base character with no parent, and 8 is an outfit that hangs on 7.
        foreach (var (id, parent, name) in ((int, int, string)[])[(7, -1, "Ada"), (8, 7, "Ada in rain")])
            CharacterManager.SharedInstance.Put(
                new()
                {
                    BundleInfo =
                    {
                        CharacterID = id,
                        ParentID = parent,
                        DisplayName = name,
                    },
                }
            );
        // Pet 1 belongs to nobody (-1) and pet 2 to character 7; the two behave differently below.
        foreach (var (id, character) in ((int, int)[])[(1, -1), (2, 7)])
            PetManager.SharedInstance.AddOrReplaceBundleInfo(
                new()
                {
                    PetId = id,
                    CharacterId = character,
                    DisplayName = "Fox",
                }
            );
        PetManager.SharedInstance.Rebuild();
        ContentPackData outfit = new() { ContentType = RewardType.Character, ContentValue = 8 },
            pet = new() { ContentType = RewardType.Pet, ContentValue = 1 };
        string told = "";
        // The text is passed by reference and both calls add to it, so the expected message holds
        // two sentences. No list and an empty list both count as nothing beside the reward.
        Assert.Equal((false, false), (outfit.IsValidReward(_player, ref told, null), pet.IsValidReward(_player, ref told, [])));
        Assert.Equal(
            "Rewards character costume Ada in rain, but the base character Ada has not been rewarded yet!\n Rewards pet Fox",
            told
        );
        // The same pack now also holds the base character and the pet, so neither check has
        // anything left to miss.
        List<RewardData> beside = [new() { Type = RewardType.Character, Value = 7 }, new() { Type = RewardType.Pet, Value = 1 }];
        Assert.True(outfit.IsValidReward(_player, ref told, beside) && pet.IsValidReward(_player, ref told, beside));
        pet.ContentValue = 2;
        // Pet 2 passes with nothing beside it, because it has a character of its own, whereas pet
        // 1 did not.
        Assert.True(pet.IsValidReward(_player, ref told, null));
    }

    /// <summary>A pet that is gone, or that belongs to a character, stands in nobody's way.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_pet_that_cannot_be_given_is_replaced_by_the_first_one_that_can(int promised)
    {
        // Of the fallbacks 2, 3 and 4, the first is not registered and the second belongs to
        // character 5, so 4 is the first that can be given.
        foreach (var (id, character) in (ReadOnlySpan<(int, int)>)[(1, -1), (3, 5), (4, -1)])
            PetManager.SharedInstance.AddOrReplaceBundleInfo(new() { PetId = id, CharacterId = character });
        // Owning pet 1 makes the first case useless; in the second the promised pet 2 does not
        // exist.
        _player.UnlockPet(1);
        RewardData pet = new()
        {
            Type = RewardType.Pet,
            Value = promised,
            FallbackIds = [2, 3, 4],
        };
        Assert.Equal((RewardType.Pet, 4), RewardDataManager.AwardRewards([pet], _player, "Test").Select(r => (r.Type, r.Value)).Single());
    }

    /// <summary>Tokens of a character whom the player has, or who does not exist, are nothing to win.</summary>
    [Fact]
    public void A_challenge_tier_promises_only_tokens_that_the_player_can_use()
    {
        CharacterManager.SharedInstance.Put(
            new()
            {
                BundleInfo =
                {
                    CharacterID = 3,
                    PurchaseCostType = CostType.Token,
                    Price = 5,
                    UnlockEnabled = true,
                },
            }
        );
        RewardData Tokens(int id) => new() { Type = RewardType.TokenCharacter, SubValue = id };
        RewardSet tier = new() { Rewards = [Tokens(99), Tokens(3), new() { Type = RewardType.Coins, Value = 5 }] };
        // The tier is searched in order: 99 is no known character and is passed over, so the
        // tokens for 3 come before the coins.
        Assert.Equal(3, tier.GetUnobtainedReward(_player)!.SubValue);
        // Five tokens are the whole price. From here on more of them are useless, although the
        // character has not been bought yet.
        _player.GiveTokens(RewardType.TokenCharacter, 3, 5, "test");
        Assert.Equal(RewardType.Coins, tier.GetUnobtainedReward(_player)!.Type);

        // Nor does a letter that brings the tokens all the same promise the character once more.
        Assert.True(IsPromised());
        _player.CompleteCharacterPurchase(3, inFromChestUnlock: false);
        Assert.False(IsPromised());

        // The row has a Count label only while it shows progress towards the character, so its
        // presence tells whether the character is still promised.
        bool IsPromised() => RewardRow.Create(Canvas.Create("canvas").Object, Tokens(3), 600).Find("Count") is not null;
    }

    [Theory]
    [InlineData(true, RewardType.Potion)]
    [InlineData(false, RewardType.Coins)]
    public void A_challenge_tier_pays_nothing_that_the_configuration_has_switched_off(bool hasPotions, RewardType paid)
    {
        // Attachment 77 is registered nowhere and is passed over in both cases, so this switch
        // alone decides between the potion and the coins behind it.
        ConfigData.Latest<PotionsConfigData>().IsEnabled = hasPotions;
        RewardSet tier = new()
        {
            Rewards =
            [
                new() { Type = RewardType.Attachment, Value = 77 },
                new()
                {
                    Type = RewardType.Potion,
                    Value = 1,
                    SubValue = (int)EPotiontype.Mirage,
                },
                new() { Type = RewardType.Coins, Value = 5 },
            ],
        };
        Assert.Equal(paid, tier.GetUnobtainedReward(_player)!.Type);
    }

    [Fact]
    public void A_region_as_a_reward_is_given_once_and_then_paid_in_coins()
    {
        ZPWorldInfo.RegionMgr.AddRegion(new() { RegionID = 4 });
        // The query runs only while Assert.Equal reads it, one id at a time. The first 4 is given,
        // the second finds the region owned, and 5 is unknown, so the last two bring 100 coins
        // each.
        Assert.Equal(
            [RewardType.Region, RewardType.Coins, RewardType.Coins],
            new[] { 4, 4, 5 }
                .SelectMany(id => RewardDataManager.AwardRewards([new() { Type = RewardType.Region, Value = id }], _player, "Test"))
                .Select(r => r.Type)
        );
        Assert.Equal((true, 200), (ZPWorldInfo.RegionMgr.IsRegionPurchased(4), _player.CoinCount));
    }

    /// <summary>
    /// Tokens go to regions that cost some, as long as the player needs them; after that they are coins. The classic game gives them, too,
    /// and has no track. A sale for gems changes nothing about it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(50)]
    public void Region_tokens_are_given_until_the_region_can_be_bought_and_then_become_coins(int gemsInSale)
    {
        ZPWorldInfo.RegionMgr.AddRegion(new() { RegionID = 4 });
        // Through this customer the manager sees the token count of the same profile that receives
        // the rewards.
        ZPWorldInfo.RegionMgr.Player = new RegionCustomer(GameProfile.SharedInstance);
        ZPWorldInfo.RegionMgr.DisplayData[4] = new()
        {
            RegionID = 4,
            UnlockEnabled = true,
            PurchaseCostType = CostType.Token,
            Price = 5,
        };
        ZPWorldInfo.RegionMgr.BundleData[4] = new() { RegionID = 4 };
        // The deal data must be initialised after the display and bundle data are in place; the
        // sale below is written into the deal that this creates.
        ZPWorldInfo.RegionMgr.InitializeRegionDealData();
        var deal = ZPWorldInfo.RegionMgr.GetRegionDealDataByID(4)!;
        (deal.SaleStartDate, deal.SaleEndDate) = (Time.LocalNow.AddHours(-1), Time.LocalNow.AddHours(1));
        (deal.SalePrice, deal.SaleCostType) = (gemsInSale, CostType.Special);
        // The random kind names no region. Region 4 is the only one here that costs tokens, so it
        // must be the one chosen.
        RewardData tokens = new() { Type = RewardType.TokenRegionRandom, Value = 3 };
        var found = RewardDataManager.AwardRewards([tokens], _player, "Test")[0];
        // The row is built from the returned reward, which by now names its region, and shows 3 of
        // the 5 tokens needed.
        Assert.Equal("3/5", RewardRow.Create(Canvas.Create("canvas").Object, found, 600).Find("Count")!.Get<Label>()!.Text);
        for (int i = 0; i < 2; i++)
            RewardDataManager.AwardRewards([tokens], _player, "Test");
        // Three awards were made in all. The second raises 3 to 6 and is not cut at the price of
        // 5; the third finds nothing left to pay for and becomes 100 coins.
        Assert.Equal((6, 100), (_player.GetTokensForRegion(4), _player.CoinCount));
    }

    [Fact]
    public void Rewarded_tokens_keys_stars_and_potions_add_up()
    {
        RewardDataManager.AwardRewards(
            [
                new()
                {
                    Type = RewardType.TokenCharacter,
                    SubValue = 3,
                    Value = 4,
                },
                new()
                {
                    Type = RewardType.TokenCharacter,
                    SubValue = 3,
                    Value = 4,
                },
                new() { Type = RewardType.MissionKey, Value = 2 },
                new() { Type = RewardType.ChallengeStar, Value = 1 },
                new()
                {
                    Type = RewardType.Potion,
                    SubValue = (int)EPotiontype.Mirage,
                    Value = 2,
                },
                new()
                {
                    Type = RewardType.Potion,
                    SubValue = (int)EPotiontype.Mirage,
                    Value = 1,
                },
            ],
            _player,
            "Test"
        );
        // Repeated rewards add up and do not replace each other: 4 and 4 tokens for character 3
        // make 8.
        Assert.Equal((8, 2, 1), (_player.GetTokensForCharacter(3), _player.MissionKeyCount, _player.ChallengeStarCount));
        // Both awards name the same potion, so there is one entry with 2 + 1 potions and not two
        // entries.
        Assert.Equal([3], _player.potionsAvailable.Select(p => p.PotionCount));
        // Assert.Single fails on none as well as on two, so a report that is sent twice is noticed
        // too.
        Assert.Single(_told, t => t.StartsWith("Tokens_Earned") && t.Contains("\"Value\":2"));
    }

    /// <summary>
    /// One coin is singular, FREE stands between number and name, a chest leaves its number out,
    /// and a kind without a store text yields a fixed message.
    /// </summary>
    [Theory]
    [InlineData(RewardType.Coins, 1, false, "1 Coin")]
    [InlineData(RewardType.Coins, 500, true, "500 FREE Coins")]
    [InlineData(RewardType.Chest, 3, true, "FREE Chest")]
    [InlineData(RewardType.Scroll, 3, true, "FREE ")]
    [InlineData(RewardType.TokenRandom, 3, false, "Unsupported Reward Type!")]
    public void A_pack_in_the_store_names_what_it_holds(RewardType type, int value, bool free, string text) =>
        Assert.Equal(text, new ContentPackData { ContentType = type, ContentValue = value }.GetRewardString(free));

    [Fact]
    public void The_last_find_of_a_collection_category_brings_its_hat()
    {
        CollectablesManager.Collectables.AddRange([new() { Id = 1, CategoryId = 5 }, new() { Id = 2, CategoryId = 5 }]);
        CollectablesManager.Categories.Add(
            new()
            {
                Id = 5,
                AttachmentId = 8,
                CollectableIdList = [1, 2],
            }
        );
        RewardData Find(int id) => new() { Type = RewardType.Artifact, Value = id };
        Assert.Single(RewardDataManager.AwardRewards([Find(1)], _player, "Test"));
        // The second award builds on the first: with 1 and 2 both found, category 5 is complete,
        // and the list holds the find and the hat. The order of these two calls therefore matters.
        Assert.Equal(2, RewardDataManager.AwardRewards([Find(2)], _player, "Test").Count);
    }
}
