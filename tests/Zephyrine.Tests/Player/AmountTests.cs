/*
 * Sends odd amounts, negative and huge, through the ways in which gifts reach a player, and checks
 * that no count ever falls. Each entry of `_ways` sets up one source and hands out a given amount
 * together with something small and valid. The single theory runs an entry four times on the same
 * player and compares Belongings before and after each round. A new source needs only a new entry
 * there, as Ways is built from the keys. The entries are static and reach the player through the
 * current World.
 */
using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Zephyrine.Tests;

/// <summary>Numbers that configurations, letters and servers give players: a slip of the hand there must not cost anybody anything.</summary>
public sealed class AmountTests : IDisposable
{
    /// <summary>
    /// Serves as the kind of potion and also as the index of the character and region tokens that
    /// are watched.
    /// </summary>
    const int Potion = (int)EPotiontype.Mirage;

    /// <summary>
    /// A fixed seed makes the draws of chests and potions the same in each run.
    /// </summary>
    readonly World _world = new() { Random = new(1) };
    /// <summary>
    /// Raised for each new message, gift or receipt, as one with a known number could be passed
    /// over and the test would then check nothing. It is static because the entries of `_ways` are.
    /// </summary>
    static int _number = 1500;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    public AmountTests()
    {
        // The player begins with some of each thing, so that a loss shows; from 0 a wrong
        // deduction might be hidden by a lower bound.
        Player.MissionKeyCount = Player.ChallengeStarCount = 2;
        Player.AwardCurrency(RewardType.Coins, 2000, "Test");
        Player.AwardCurrency(RewardType.Gems, 20, "Test");
        Player.AwardCurrency(RewardType.Scroll, 20, "Test");
        Player.potionsAvailable = [new() { ptype = EPotiontype.Mirage, PotionCount = 3 }];
        (Player.CharacterTokens[Potion], Player.RegionTokens[Potion]) = (4, 4);
        ZP1_RecordManager.Instance.AddCoins(700);
        ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemAngelWings, 2);
        ClassicVip.Add(7);
        PlayerServices.Current.Videos = new Videos();
        // Potions and scrolls are switched on so that gifts of them count.
        Configure(new PotionsConfigData { IsEnabled = true }, new ScrollsConfigdata { IsEnabled = true });
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Records are sent as one configuration, a line for each, so those that belong together arrive
    /// together.
    /// </summary>
    static void Configure(params ConfigData[] lines) =>
        Assert.True(new PromoFile().ProcessPromo(string.Join('\n', lines.Select(static line => line.Serialize()))));

    /// <summary>All that can be counted.</summary>
    static int[] Belongings =>
        [
            Player.CoinCount,
            Player.SpecialCurrencyCount,
            Player.ScrollCount,
            Player.MissionKeyCount,
            Player.ChallengeStarCount,
            Player.CharacterTokens[Potion],
            Player.RegionTokens[Potion],
            Player.potionsAvailable[0].PotionCount,
            ZP1_RecordManager.Instance.Player.coinCount,
            ZP1_RecordManager.Instance.Player.vipLastDay,
            ZP1_RecordManager.Instance.LevelOf(StoreItemType.kStoreItemAngelWings),
        ];

    /// <summary>A gem, and so much of each kind that is counted.</summary>
    static List<RewardData> Gifts(int amount)
    {
        // This gem stands beside the odd amounts, so that a round with a negative amount still has
        // something to deliver. Dropping the whole list because of one bad entry would therefore
        // be noticed.
        List<RewardData> gifts = [new() { Type = RewardType.Gems, Value = 1 }];
        // The second value is the SubValue, which names the potion, token or item. For ClassicVIP
        // it is the amount again, so the odd number arrives in both places.
        foreach (
            var (type, thing) in ((RewardType, int)[])
                [
                    (RewardType.Coins, 0),
                    (RewardType.Gems, 0),
                    (RewardType.Scroll, 0),
                    (RewardType.MissionKey, 0),
                    (RewardType.ChallengeStar, 0),
                    (RewardType.TokenCharacter, Potion),
                    (RewardType.TokenRegion, Potion),
                    (RewardType.Potion, Potion),
                    (RewardType.ClassicItem, (int)StoreItemType.kStoreItemAngelWings),
                    (RewardType.ClassicVIP, amount),
                ]
        )
            gifts.Add(
                new()
                {
                    Type = type,
                    Value = amount,
                    SubValue = thing,
                }
            );
        return gifts;
    }

    /// <summary>
    /// The same gifts in the form that products of the store use.
    /// </summary>
    static List<ContentPackData> Contents(int amount) =>
        Gifts(amount)
            .ConvertAll(static gift => new ContentPackData
            {
                ContentType = gift.Type,
                ContentValue = gift.Value,
                ContentSubValue = gift.SubValue,
            });

    /// <summary>Each way in which gifts come from outside.</summary>
    static readonly Dictionary<string, Action<int>> _ways = new()
    {
        ["letter"] = static amount =>
            MailManager.Instance.Claim(
                new()
                {
                    IsSample = true,
                    AwardList =
                    [
                        new() { CostType = "Coin", Count = amount },
                        new()
                        {
                            CostType = "ZP2_Potion",
                            Count = amount,
                            Param = Potion,
                        },
                        new() { CostType = "WeekVIP", Count = amount },
                        new() { CostType = "ZP2_DCGoldChest", Count = amount },
                        new() { CostType = "Special", Count = 1 },
                    ],
                },
                static _ => { }
            ),
        ["news"] = static amount =>
        {
            // The amount stands in the fields for coins and gems as well as in the list, so both
            // forms are tried.
            Configure(
                new PromoPopupConfigData
                {
                    Body =
                    {
                        ID = ++_number,
                        IsEnabled = true,
                        Title = "A",
                        Desc = "B",
                        ActionButtonText = "C",
                        CoinReward = amount,
                        GemReward = amount,
                        RewardList = Gifts(amount),
                    },
                }
            );
            // The message just configured is expected at the end of the board, behind those of
            // earlier rounds.
            ZPAlertManager.Current.AlertsToShowOnNoticeBoard()[^1].OnPositiveButton();
        },
        ["gift without a message"] = static amount =>
        {
            Configure(
                new CrossPromoConfigData
                {
                    IsEnabled = true,
                    featureIndex = ++_number,
                    crossPromoGiveAwayList = Gifts(amount),
                }
            );
            SilentGiveAway.Grant(Player);
        },
        ["chest"] = static amount =>
        {
            // A single possible content leaves nothing to chance about which one is drawn.
            Configure(
                new ChestConfigData
                {
                    ID = "odd",
                    PossibleContents = [new() { Weight = 1, Rewards = Gifts(amount).FindAll(RewardLook.Exists) }],
                }
            );
            Award(new RewardData { Type = RewardType.Chest, ChestID = "odd" });
        },
        ["replacement"] = static amount =>
        {
            // The power must be owned already, as only a duplicate is exchanged for the list
            // below.
            Player.powersPurchased.Add(7);
            Configure(
                new DuplicateItemsRewardConfigData
                {
                    DuplicateItemsList =
                    [
                        new()
                        {
                            ItemType = RewardType.Power,
                            ItemValue = 7,
                            DuplicateItemRewardList = Gifts(amount),
                        },
                    ],
                }
            );
            Award(new RewardData { Type = RewardType.Power, Value = 7 });
        },
        ["product"] = static amount =>
            ZPKeldaStoreManager.Instance.Grant(new StoreItemInfo(new() { ProductId = "odd", Contents = Contents(amount) }), "Test"),
        ["money in a product"] = static amount =>
            ZPKeldaStoreManager.Instance.Grant(
                new StoreItemInfo(
                    new()
                    {
                        ProductId = "odd",
                        Quantities = new() { [CostType.Coin] = amount, [CostType.Special] = 1 },
                    }
                ),
                "Test"
            ),
        ["partner's page"] = static amount =>
        {
            Configure(new OfferWallConfigData { IsEnabled = true });
            // The two rewards have different numbers, so the gem is not taken for a repetition of
            // the odd one.
            OfferWallManager.Instance.AddToPendingRewards($"{++_number}", "coins", amount);
            OfferWallManager.Instance.AddToPendingRewards($"{++_number}", "gems", 1);
            OfferWallManager.Instance.ProcessRewards();
        },
        ["feature of the week"] = static amount =>
        {
            Configure(
                new WeeklyRewardsConfigData
                {
                    IsEnabled = true,
                    FeaturedRewardsList =
                    [
                        new()
                        {
                            FeatureIndex = ++_number,
                            NoOfAdsRequired = 1,
                            RewardList = Gifts(amount),
                        },
                    ],
                }
            );
            // One video is all that is required, so this call has to come before the claim.
            WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
            WeeklyFeaturedRewardManager.ClaimRewards();
        },
        ["stars of a day"] = static amount =>
        {
            Configure(new DailyChallengeRewardsConfigData { StarRewardList = [new() { RewardDataList = Gifts(amount) }] });
            int stars = Player.ChallengeStarCount;
            // One star selects the first entry of the rewards. The old count is put back
            // afterwards, so that this preparation is not taken for a loss.
            Player.ChallengeStarCount = 1;
            NewDailyChallengeManager.RefillAwardedActiveChallenges(Player, force: true);
            Player.ChallengeStarCount = stars;
        },
        ["first challenge of a day"] = static amount =>
        {
            // The amount is that of day 1, which is asked for next; the gem is added by hand, as
            // this record holds only numbers.
            Configure(new DailyRewardsConfigData { DailyRewards = [amount, 0], DailyIcons = ["", ""] });
            Award(DailyAwards.GiveDailyAwardForDay(1)!, new() { Type = RewardType.Gems, Value = 1 });
        },
        ["region challenge"] = static amount =>
        {
            foreach (var gift in Gifts(amount))
            {
                // The challenge began two days ago and ended a day ago, so it is over and can be
                // rewarded.
                var start = Time.UtcNow.AddDays(-2);
                RegionChallengeData challenge = new()
                {
                    ID = ++_number,
                    StartDate = start,
                    EndDate = start.AddDays(1),
                    Scale = [new() { GoalTiers = [new()] }],
                    TierRewards = [new() { Rewards = [gift] }, new() { Rewards = [gift] }],
                };
                // The record has to exist and be marked as participated before the award, which
                // goes by the player's progress.
                Player.RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge).Set(Flags.Participated, true);
                RegionChallengeRewards.AwardChallenge(Player, challenge);
            }
        },
        ["welcome back"] = static amount =>
        {
            // The amount fills both the increment and the value, so it is tried whichever of them
            // a kind of reward uses.
            WinBackRewardsConfigData More(WinBackRewardType type) =>
                new()
                {
                    rewardType = type,
                    increment = amount,
                    rewardDuration = 60,
                    potionId = Potion,
                    rewardValue = amount,
                };
            Configure(
                new WinbackConfigData
                {
                    IsEnabled = true,
                    WinBackDayRewardslist =
                    [
                        new()
                        {
                            WinBackrewardsList =
                            [
                                More(WinBackRewardType.Potion),
                                More(WinBackRewardType.ScrollMultiplier),
                                More(WinBackRewardType.TokenCollector),
                            ],
                        },
                    ],
                }
            );
            // The gifts for a return are given once, so the mark is removed for the next round.
            Player.WBRewardsGiven = false;
            WinBackManager.AwardWinBackRewards();
            // Multipliers show only when something is earned, so a scroll and a token follow. They
            // must still add up under a negative or huge factor.
            Player.AddScrolls(1);
            Player.GiveTokens(RewardType.TokenCharacter, Potion, 1, "Test");
        },
        ["first potions"] = static amount =>
        {
            Configure(
                new PotionsConfigData { IsEnabled = true, potionsList = [new() { _PotionType = EPotiontype.Mirage }] },
                new PotionsGiveAwayConfigData { IsEnabled = true, potionsGiveAwayList = [new() { _Value = amount }, new() { _Value = 1 }] }
            );
            // An empty list makes this a first launch again in each round.
            Player.potionsGiveAway = [];
            Player.GiveFreePotionsOnFirstLaunch();
        },
        ["potion for a video"] = static amount =>
        {
            Configure(
                new PotionsWatchAdsRewardConfigData
                {
                    RewardsAmountData =
                    [
                        new()
                        {
                            potionToGive = EPotiontype.Mirage,
                            dropProbability = 10,
                            minDropAmount = amount,
                            maxDropAmount = Math.Max(1, amount),
                        },
                    ],
                }
            );
            for (int i = 0; i < 9; i++)
                PotionGift.Watch();
            // One certain potion, added after the videos, must also fit on top of a huge count.
            Player.potionsAvailable[0].Add(1);
        },
        ["news of the classic game"] = static amount =>
        {
            // The lines name the player they are for, so his own hash goes in.
            string player = ZP1_RecordManager.Instance.GetHash();
            SceneObject.Create("ui").Add<ZPUIManager>();
            World.Current.Tick();
            // The odd amount comes twice with different numbers, so the sum is tried within one
            // text, and a line worth 1 follows to show that reading goes on.
            ClassicPromotion.CheckForNewInstructions(
                $"{++_number};AWARD;{player};{amount}\n{++_number};AWARD;{player};{amount}\n{++_number};AWARD;{player};1"
            );
        },
        ["another device"] = static amount =>
        {
            PlayerStats other = new();
            // Writing and reading the save gives a separate copy, so changes to it do not touch
            // the player himself.
            other.FromDict((Dict)Json.Read(Json.Write(Player.ToDict()))!);
            other.potionsAvailable[0].PotionCount = amount;
            // The other device brings the amount as a plain count and also as a receipt. Its new
            // number keeps it from passing for one already known, and its gem is the part that
            // must arrive.
            other.Receipts.Add(
                new()
                {
                    Id = $"{++_number}",
                    Coins = amount,
                    Gems = 1,
                    Potions = { [Potion] = amount },
                }
            );
            Player.ResolveConflicts(other, inFileLocation: false);
        },
    };

    /// <summary>
    /// Taken from the keys, so each entry becomes a case under its own name.
    /// </summary>
    public static TheoryData<string> Ways => [.. _ways.Keys];

    static void Award(params List<RewardData> rewards) => RewardDataManager.AwardRewards(rewards, Player, "Test");

    /// <summary>Huge amounts come twice, as their sum would be below 0.</summary>
    [Theory, MemberData(nameof(Ways))]
    public void No_amount_from_outside_makes_a_player_poorer(string way)
    {
        // The rounds build on each other: the second huge amount meets what the first has left.
        // int.MinValue is tried besides -5 because turning its sign gives int.MinValue again.
        foreach (int amount in (int[])[-5, int.MinValue, int.MaxValue, int.MaxValue])
        {
            // Taken anew in each round, so a loss is noticed even if an earlier round gave more
            // than it takes.
            int[] before = Belongings;
            _ways[way](amount);
            // Each count is compared with its own earlier value. A sum that runs over falls below
            // it: 2000 coins and int.MaxValue would give -2147481649.
            Assert.All(Belongings.Zip(before), static held => Assert.InRange(held.First, held.Second, int.MaxValue));
            // What else stands in the line arrives.
            if (amount < 0)
                Assert.NotEqual(before, Belongings);
        }
    }
}
