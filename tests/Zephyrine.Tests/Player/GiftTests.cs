/*
 * Checks how gifts and earnings reach a player's balances: duplicates, token draws, missions,
 * weekly videos, presents for coming back, offer walls and chests. xUnit builds a new instance for
 * each test case, so a case starts with its own world and ends by disposing it. A typical test
 * sends settings through Configure, which hands them to PromoFile as text, then calls a static or
 * shared manager and compares the numbers on the player. Because the managers and the latest
 * configuration are reached statically, the world has to exist before they are used. Time moves
 * only where a test replaces the calendar of the world's clock.
 */
namespace Zephyrine.Tests;

/// <summary>What comes to a player beside his runs: finds, features of the week, gifts for coming back, offers.</summary>
public sealed class GiftTests : IDisposable
{
    /// <summary>
    /// The fixed seed keeps random draws the same from one run to the next.
    /// </summary>
    readonly World _world = new() { Random = new(1) };
    /// <summary>
    /// Field initializers run in the order of the text, so this has to stay below the world: the
    /// active profile is read only once the world exists.
    /// </summary>
    readonly PlayerStats _player = GameProfile.GetActiveUserData();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Sends the lines as one promo text, one serialized entry per line, so the settings pass
    /// through the same parser as a real promo file. The assertion stops a test whose settings were
    /// refused, before its later checks can mislead. A second call in one test puts newer settings
    /// over the earlier ones.
    /// </summary>
    static void Configure(params ConfigData[] lines) =>
        Assert.True(new PromoFile().ProcessPromo(string.Join('\n', lines.Select(l => l.Serialize()))));

    /// <summary>Offers a reward for watching some videos: 70 coins if nothing else is said.</summary>
    static void Feature(int videos, KorvexDateRequirements? dates = null, RewardData? reward = null) =>
        Configure(
            new WeeklyRewardsConfigData
            {
                IsEnabled = true,
                FeaturedRewardsList =
                [
                    new()
                    {
                        // The index is the same in each call, so a test that calls this twice
                        // changes the terms of one feature and does not start another. Progress
                        // can therefore be carried over between the calls.
                        FeatureIndex = 3,
                        NoOfAdsRequired = videos,
                        DateRequirements = dates ?? new(),
                        RewardList = [reward ?? new() { Type = RewardType.Coins, Value = 70 }],
                    },
                ],
            }
        );

    /// <summary>
    /// Registers characters that can be bought with tokens only, each at its own price. The tests
    /// use the price as the number of tokens that completes the character.
    /// </summary>
    static void OfferForTokens(params (int Id, int Tokens)[] characters)
    {
        foreach (var (id, tokens) in characters)
            CharacterManager.SharedInstance.AddOrReplaceBundleInfo(
                new()
                {
                    CharacterID = id,
                    DisplayName = $"Runner {id}",
                    PurchaseCostType = CostType.Token,
                    Price = tokens,
                    UnlockEnabled = true,
                    BundleName = $"Char{id}",
                    BundleLocation = AssetBundleLocation.Shipped,
                    BundleVersion = 1,
                    EditorResourceFolderName = $"C{id}",
                }
            );
        // The rebuild comes after the loop because it turns the registered bundles into character
        // data; the token draws work on that data.
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
        SceneObject.Create("track").Add<TrackSystem>().Seed = 3;
    }

    /// <summary>The last token alone does not bring its character.</summary>
    [Fact]
    public void A_letter_with_character_tokens_says_how_many_are_still_missing()
    {
        // With a price of 5, the order of the two calls matters: four tokens leave 1 missing, and
        // one more makes 5 and brings the message of completion.
        OfferForTokens((31, 5));
        var ui = SceneObject.Create("ui").Add<ZPUIManager>();
        _world.Tick();
        Assert.Equal("收集 1 个碎片来解锁新皮肤", Get(4));
        Assert.Equal(Strings.Say("Congratulations, you collected all {0} tokens to unlock {1}!", 5, "Runner 31"), Get(1));

        // Gives tokens for character 31 and returns the note of the dialog that this opens. If
        // there is no dialog or no note the result is null, so the comparison fails instead of an
        // exception being thrown.
        string? Get(int tokens)
        {
            Goods.Give(
                [
                    new()
                    {
                        Type = RewardType.TokenCharacter,
                        Value = tokens,
                        SubValue = 31,
                    },
                ],
                "test"
            );
            // The dialog appears on a tick, not within the call that gives the tokens. It is
            // closed and ticked once more afterwards, so that the next call reads its own dialog
            // and not this one.
            _world.Tick();
            string? note = ui.ActiveDialog?.Object.Find("Note")?.Get<Label>()?.Text;
            ui.ActiveDialog?.OnBackButtonPressed();
            _world.Tick();
            return note;
        }
    }

    /// <summary>
    /// Tokens of characters that are almost complete come more often; those of the cheapest one, too, while it has none at all.
    /// </summary>
    [Fact]
    public void Random_tokens_go_more_often_to_characters_that_are_almost_complete()
    {
        // The prices decide the weights. Nobody has tokens yet, so 31 and 33 stand at the base of
        // 100, while 32, the cheapest at 4, gets 100 + 3 * 500 = 1600.
        OfferForTokens((31, 10), (32, 4), (33, 20));
        Assert.Equal(
            [(31, 100), (32, 100 + 3 * 500), (33, 100)],
            TokenManager.GetCharacterTokens(_player).Select(t => (t.Id, (int)t.Weight))
        );
        // Now 31 has 9 of 10 and rises to 5000. Character 32 has its 4 of 4 and leaves the list,
        // since more tokens would be of no use, and 33 still has none and stays at 100.
        _player.GiveTokens(RewardType.TokenCharacter, 31, 9, "test");
        _player.GiveTokens(RewardType.TokenCharacter, 32, 4, "test");
        Assert.Equal([(31, 5000), (33, 100)], TokenManager.GetCharacterTokens(_player).Select(t => (t.Id, (int)t.Weight)));
        // The dictionary adds tokens that are not yet on the player: 9 owned and 1 counted here
        // make 10, the full price, so 31 drops out as if it were complete.
        Assert.Equal([33], TokenManager.GetCharacterTokens(_player, new Dictionary<int, int> { [31] = 1 }).Select(t => t.Id));
    }

    /// <summary>A run never brings more tokens than its player can use.</summary>
    [Fact]
    public void A_run_never_brings_more_tokens_than_its_player_can_use()
    {
        // Three tokens complete the character, which is fewer than the five finds asked for below,
        // so the limit is reached within one run.
        OfferForTokens((31, 3));
        // Changes the live settings object directly, without a promo text. At 0 the draw goes to
        // tokens as long as a character can use them.
        ConfigData.Latest<ChestDropRateConfigData>().EndGameChestArtifactVsToken = 0;
        // Gives the remaining finds something to become. The artifact belongs to an active
        // category, and both entries point at each other by their ids.
        CollectablesManager.Collectables.Add(
            new()
            {
                Id = 1,
                CategoryId = 5,
                RarityChance = 10,
            }
        );
        CollectablesManager.Categories.Add(
            new()
            {
                Id = 5,
                CollectableIdList = [1],
                IsActiveCategory = true,
            }
        );
        // Of five finds, three are tokens and reach the price of 3; the other two turn into
        // artifacts instead of being lost or overfilling the character.
        var finds = ProgressRewards.AwardFinds(_player, 0, 5);
        Assert.Equal((3, 2), (_player.GetTokensForCharacter(31), finds.Count(f => f.Type == RewardType.Artifact)));
    }

    [Fact]
    public void A_reward_that_the_player_already_has_is_replaced_by_the_configured_one()
    {
        Configure(
            new DuplicateItemsRewardConfigData
            {
                DuplicateItemsList =
                [
                    new()
                    {
                        // The rule applies to one exact item, type and value together: power 7 is
                        // replaced by both rewards of the list, not by one of them.
                        ItemType = RewardType.Power,
                        ItemValue = 7,
                        DuplicateItemRewardList =
                        [
                            new() { Type = RewardType.Gems, Value = 4 },
                            new() { Type = RewardType.Coins, Value = 9 },
                        ],
                    },
                ],
            }
        );
        // Owning the power beforehand is what makes the reward below a duplicate.
        _player.powersPurchased.Add(7);
        var given = RewardDataManager.AwardRewards(
            [new() { Type = RewardType.Power, Value = 7 }, new() { Type = RewardType.Gems, Value = 1 }],
            _player,
            "Test"
        );
        // Each replacement carries the value of the item it stands for, 7, in ExtraData. The gem
        // that was given in its own right keeps 0, so a screen can tell the two apart.
        Assert.Equal(
            [(RewardType.Gems, 4, 7), (RewardType.Coins, 9, 7), (RewardType.Gems, 1, 0)],
            given.Select(r => (r.Type, r.Value, r.ExtraData))
        );
        // The replacements are paid along with the ordinary reward: 4 + 1 = 5 gems and 9 coins.
        Assert.Equal((5, 9), (_player.SpecialCurrencyCount, _player.CoinCount));
    }

    /// <summary>Nobody gets a closed chest, which he could never open.</summary>
    [Fact]
    public void A_chest_that_replaces_a_duplicate_reward_is_opened_at_once()
    {
        // The chest has a single possible content, so its draw is certain to give 6 gems whatever
        // the random numbers are.
        Configure(
            new ChestConfigData
            {
                ID = "box",
                PossibleContents = [new() { Weight = 1, Rewards = [new() { Type = RewardType.Gems, Value = 6 }] }],
            },
            new DuplicateItemsRewardConfigData
            {
                DuplicateItemsList =
                [
                    new()
                    {
                        ItemType = RewardType.Power,
                        ItemValue = 7,
                        DuplicateItemRewardList = [new() { Type = RewardType.Chest, ChestID = "box" }],
                    },
                ],
            }
        );
        _player.powersPurchased.Add(7);
        // Single also checks that the chest itself is not in the list beside its content.
        var given = RewardDataManager.AwardRewards([new() { Type = RewardType.Power, Value = 7 }], _player, "Test").Single();
        // The content is returned as if it were the replacement: it names the power 7 that it
        // stands for, and its 6 gems are already on the player.
        Assert.Equal(
            (RewardType.Gems, 6, RewardType.Power, 7, 6, 0),
            (given.Type, given.Value, given.ExtraDataType, given.ExtraData, _player.SpecialCurrencyCount, _player.CoinCount)
        );
    }

    /// <summary>Amounts add up, finds do not.</summary>
    [Fact]
    public void Completed_objectives_pay_their_coins_together_and_each_find_by_itself()
    {
        static ObjectiveProtoData Pays(RewardType type, int value) =>
            new()
            {
                Title = "x",
                ObjectiveRewardData = new() { Type = type, Value = value },
            };
        // Artifacts and coins alternate on purpose, so the coins have to be added up across the
        // list and not only between neighbours.
        var paid = ProgressRewards.AwardObjectives(
            _player,
            [Pays(RewardType.Artifact, 3), Pays(RewardType.Coins, 10), Pays(RewardType.Artifact, 5), Pays(RewardType.Coins, 20)],
            rankBefore: 99
        );
        // The two coin rewards come back as one entry of 10 + 20 = 30. The artifacts are not in
        // that list; they are recorded among the player's finds, in the order of the objectives.
        Assert.Equal((30, 30), (paid.Single().Value, _player.CoinCount));
        Assert.Equal([3, 5], _player.CollectablesFound.Select(find => find.CollectableId));
    }

    /// <summary>An offer that looks open counts every video, up to its end.</summary>
    [Theory]
    [InlineData(11, 0, true)]
    [InlineData(10, 18, true)]
    [InlineData(10, 0, false)]
    public void A_weekly_video_reward_counts_videos_up_to_its_last_moment(int day, int hour, bool isOpen)
    {
        // The time is given as local and then converted, so it is 20:00 on 10 March in whatever
        // time zone the test runs. An end at 18:00 on that day still counts as open, while one at
        // 00:00 on that day is over.
        _world.Clock.Calendar = static () => new DateTime(2026, 3, 10, 20, 0, 0, DateTimeKind.Local).ToUniversalTime();
        KorvexDateRequirements dates = new()
        {
            AreDatesLocal = true,
            StartDate = new(2026, 3, 1),
            EndDate = new(2026, 3, day, hour, 0, 0),
        };
        Feature(2, dates);
        // Both ways of asking must agree. If one said open and the other closed, a player could
        // watch videos that are not counted.
        Assert.Equal(
            (isOpen, isOpen),
            (WeeklyFeaturedRewardManager.CurrentRewardData is not null, WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable)
        );
        // Two videos are exactly what the feature requires. They are also reported when it is
        // closed, to show that neither counting nor claiming pays anything then.
        for (int i = 0; i < 2; i++)
            WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
        WeeklyFeaturedRewardManager.ClaimRewards();
        Assert.Equal(isOpen ? 70 : 0, _player.CoinCount);
    }

    [Fact]
    public void A_weekly_video_reward_that_the_player_already_has_is_not_offered()
    {
        // The feature is configured once, and only the surroundings change after that: the answer
        // is worked out anew at each question from the known powers and from those the player
        // owns.
        Feature(2, reward: new() { Type = RewardType.Power, Value = 7 });
        // Nor is there a feature whose reward this game does not have.
        Assert.False(WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable);
        // With the power known to the store, the same feature is offered; buying the power then
        // withdraws it again.
        PowerStore.Powers.Add(new() { PowerID = 7, Title = "x" });
        Assert.True(WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable);
        _player.powersPurchased.Add(7);
        Assert.False(WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable);
    }

    /// <summary>A player who has had the reward does not get it again, and one who has begun goes on.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_prolonged_weekly_video_reward_keeps_the_videos_watched_so_far(int videos)
    {
        // The clock reads this variable through the lambda, so assigning to it later moves the
        // time of the whole world.
        var now = new DateTime(2026, 3, 9, 12, 0, 0, DateTimeKind.Utc);
        _world.Clock.Calendar = () => now;
        // The same feature is announced twice, first with its end on 10 March and then on 20
        // March. Both times the clock stands at 9 March, so the extension arrives before the first
        // end has passed.
        foreach (int end in (int[])[10, 20])
        {
            KorvexDateRequirements dates = new()
            {
                AreDatesLocal = true,
                StartDate = new(2026, 3, 1),
                EndDate = new(2026, 3, end),
            };
            Feature(3, dates);
            // Videos are watched only under the first end date. What is found later must therefore
            // have been carried over.
            for (int i = 0; i < videos && end == 10; i++)
                WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
        }
        // 14 March lies after the old end and before the new one. Progress still tied to the old
        // end would count as expired here and start again from zero.
        now = now.AddDays(5);
        var progress = WeeklyFeaturedRewardManager.Progress;
        // One video is a beginning and three are all that is required; both numbers must survive,
        // together with the new end date.
        Assert.Equal((videos, new DateTime(2026, 3, 20)), (progress.NumberOfAdsSeenForCurrentFeature, progress.WeekEndDate));
    }

    /// <summary>With each new feature the others have their turns in other weeks.</summary>
    [Fact]
    public void A_new_weekly_video_reward_waits_for_the_end_of_the_week()
    {
        // This is a Wednesday, so the list of features changes in the middle of a week.
        var now = new DateTime(2026, 3, 11, 4, 0, 0, DateTimeKind.Utc);
        _world.Clock.Calendar = () => now;
        HashSet<int> features = [];
        // Each pass lists one more feature and watches one more video. Feature 1 has to stay the
        // current one, so its count equals the number of the pass, 1 to 5. Nine videos are
        // required, so it is not completed on the way.
        for (int count = 1; count < 6; count++)
        {
            Configure(
                new WeeklyRewardsConfigData
                {
                    IsEnabled = true,
                    FeaturedRewardsList =
                    [
                        .. Enumerable
                            .Range(1, count)
                            .Select(i => new FeaturedRewardConfigData
                            {
                                FeatureIndex = i,
                                NoOfAdsRequired = 9,
                                RewardList = [new() { Type = RewardType.Coins, Value = i }],
                            }),
                    ],
                }
            );
            WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
            Assert.Equal(
                (1, count),
                (
                    WeeklyFeaturedRewardManager.CurrentRewardData!.FeatureIndex,
                    _player.weeklyFeaturedRewardData.NumberOfAdsSeenForCurrentFeature
                )
            );
        }
        // The first pass looks at the current week, because the clock moves on only after the body
        // has run. Each later pass is seven days on.
        for (int week = 0; week < 5; week++, now = now.AddDays(7))
            features.Add(WeeklyFeaturedRewardManager.Progress.CurrentFeatureId);
        // Five features over five weeks must show at least four different ones, which leaves room
        // for one repetition.
        Assert.True(features.Count > 3);
    }

    /// <summary>Where another system sets the clock, it may be hours behind that of the server, which is in the next week by then.</summary>
    [Fact]
    public void A_clock_behind_the_servers_does_not_cost_the_weekly_video_reward()
    {
        // A Saturday, 22:00 local time. Eight hours more make it Sunday 06:00, on the other side
        // of the week's end.
        var now = new DateTime(2026, 3, 7, 22, 0, 0, DateTimeKind.Local).ToUniversalTime();
        _world.Clock.Calendar = () => now;
        Feature(1);
        WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
        WeeklyFeaturedRewardManager.ClaimRewards();
        // The server's time is set only after the reward was claimed, so the claim falls in the
        // old week and the difference between the clocks appears afterwards.
        GameProfile.LocalServerTime = Time.LocalNow.AddHours(8);
        // The claimed reward must not come back just because the server is already in the new
        // week. A day later the player's own clock has passed the end of the week too, and the
        // offer returns.
        Assert.False(WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable);
        now = now.AddDays(1);
        Assert.True(WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable);
    }

    [Fact]
    public void A_weekly_video_reward_is_paid_once_when_its_last_video_was_watched()
    {
        // Two videos are required. The claim after the first must pay nothing and must not use up
        // the reward.
        Feature(2);
        WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
        WeeklyFeaturedRewardManager.ClaimRewards();
        Assert.Equal(0, _player.CoinCount);
        // The first pass brings the second video and the 70 coins. The two that follow watch and
        // claim again, and the balance has to stay at 70.
        for (int i = 0; i < 3; i++)
        {
            WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
            WeeklyFeaturedRewardManager.ClaimRewards();
        }
        Assert.Equal((70, false), (_player.CoinCount, WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable));
        // Putting the stored end of the week into the past ends the week without touching the
        // clock, and the offer is open again.
        _player.weeklyFeaturedRewardData.WeekEndDate = Time.LocalNow.AddDays(-1);
        Assert.True(WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable);
    }

    /// <summary>A player who has watched enough by now gets the reward, and one who has it is not asked for more.</summary>
    [Theory]
    [InlineData(5, 4, 3)]
    [InlineData(2, 2, 5)]
    public void Changing_the_number_of_videos_for_a_weekly_reward_pays_it_exactly_once(int before, int videos, int after)
    {
        // The terms change between the rounds, and each round watches and claims. With 5, 4, 3 the
        // first round falls one video short, and the lower demand is then met. With 2, 2, 5 the
        // first round pays, and the higher demand must neither take the reward back nor pay it
        // again.
        foreach (int required in (int[])[before, after])
        {
            Feature(required);
            for (int i = 0; i < videos; i++)
                WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
            WeeklyFeaturedRewardManager.ClaimRewards();
        }
        Assert.Equal(70, _player.CoinCount);
    }

    /// <summary>Equal finds stand there once, stars as the chest that they fill, and no reward is left out.</summary>
    [Fact]
    public void The_page_of_rewards_groups_them_by_what_they_were_earned_for()
    {
        static RewardData Of(RewardType type, int value, RewardData.Reason reason, int sub = -1) =>
            new()
            {
                Type = type,
                Value = value,
                SubValue = sub,
                AwardedFor = reason,
            };
        // The reasons are mixed, and equal finds do not stand next to each other, so the grouping
        // cannot rely on the order of the input.
        List<RewardData> given =
        [
            Of(RewardType.Gems, 3, RewardData.Reason.Level),
            Of(RewardType.Artifact, 4, RewardData.Reason.Pickup),
            Of(RewardType.TokenCharacter, 5, RewardData.Reason.Pickup, 2),
            Of(RewardType.TokenCharacter, 7, RewardData.Reason.Pickup, 2),
            Of(RewardType.Artifact, 4, RewardData.Reason.Pickup),
            Of(RewardType.Coins, 100, RewardData.Reason.Free),
            Of(RewardType.ChallengeStar, 1, RewardData.Reason.NewChallenge, 1),
            Of(RewardType.Coins, 50, RewardData.Reason.NewChallenge),
        ];
        // The one star given above is already in this count, so it led from 1 to 2. The page shows
        // that as a bronze chest with 1, a transition and a silver chest with 2.
        _player.ChallengeStarCount = 2;
        // The equal artifacts become one entry with quantity 2, while the tokens of one character
        // are added up, 5 + 7 = 12. A quantity of 0 belongs to entries that were not counted
        // together. The sections have an order of their own: pickups come first although the level
        // reward leads the input.
        Assert.Equal(
            [
                "获得: Artifact 4 x2, TokenCharacter 12 x0",
                "任务: Gems 3 x0",
                "每日挑战: DCBronzeChest 1 x0, DCChestTransition 0 x0, DCSilverChest 2 x0, Coins 50 x0",
                "奖励: Coins 100 x0",
            ],
            RewardSection
                .Group(given)
                .Select(s => $"{s.Heading}: {string.Join(", ", s.Rewards.Select(r => $"{r.Type} {r.Value} x{r.Quantity}"))}")
        );
        // Grouping must work on copies. The page shows quantity 2 and value 12, yet the rewards
        // passed in keep 0 and 5; otherwise a second grouping, as just below, would add them up
        // again.
        Assert.Equal((0, 5), (given[1].Quantity, given[2].Value));
        // Section 2 is that of the daily challenge. Of its four entries only the chest now reached
        // and the coins are news; the earlier chest and the transition just lead up to them.
        Assert.Equal(
            [RewardType.DCSilverChest, RewardType.Coins],
            RewardSection.Group(given)[2].Rewards.Where(RewardSection.IsNews).Select(r => r.Type)
        );
    }

    /// <summary>The chest of the missions may hold the last find of a set.</summary>
    [Fact]
    public void The_hat_of_a_completed_category_is_shown_beside_its_last_find()
    {
        List<RewardData> given =
        [
            new()
            {
                Type = RewardType.Coins,
                Value = 2000,
                Title = "金币!",
            },
            new() { Type = RewardType.Artifact, Value = 4 },
            new()
            {
                Type = RewardType.Attachment,
                Value = 6,
                AwardedFor = RewardData.Reason.CollectableCategoryComplete,
            },
        ];
        // The attachment has a reason of its own, but it must not open a section: it stays behind
        // the artifact, in the order given.
        var all = Assert.Single(RewardSection.Group(given));
        Assert.Equal(given, all.Rewards);
        Assert.Equal("获得", all.Heading);
        // A reward standing alone lends its title to the heading, without the exclamation mark.
        // With others beside it, the general heading is used.
        Assert.Equal("金币", RewardSection.Group(given[..1])[0].Heading);
    }

    /// <summary>Completed missions make room on the next day; keys open the chest as often as there are enough of them.</summary>
    [Fact]
    public void Completed_missions_pay_keys_and_keys_open_the_mission_chest()
    {
        var now = new DateTime(2026, 3, 1, 10, 0, 0, DateTimeKind.Utc);
        _world.Clock.Calendar = () => now;
        Configure(new MissionsConfigData { MaxMissionCount = 3, KeysRequiredToUnlockChest = 2 });
        // Each mission pays one key through KeyRewardCount. Those with an even id pay another key
        // as their reward, the odd ones a gem, and so the number of keys expected below depends on
        // which mission was drawn.
        MissionsManager.Missions.AddRange(
            Enumerable
                .Range(0, 30)
                .Select(id => new MissionData
                {
                    ID = id,
                    StatValue = 5,
                    KeyRewardCount = 1,
                    ObjectiveRewardData =
                        id % 2 == 0 ? new() { Type = RewardType.MissionKey, Value = 1 } : new() { Type = RewardType.Gems, Value = 1 },
                })
        );
        MissionsManager.RefillAwardedActiveMissions(_player);
        var first = _player.MissionsActive.ToList();
        Assert.Equal(3, first.Select(m => m.ID).Distinct().Count());
        // Reaches the StatValue of 5 and so completes just one of the three missions.
        first[0].EarnedStatValue = 5;
        var paid = MissionsManager.AwardMissions(_player, MissionsManager.GetNonAwardedMissions(_player, inRequireComplete: true));
        Assert.Equal(first[0].ID % 2 == 0 ? 2 : 1, _player.MissionKeyCount);
        Assert.All(paid, r => Assert.Equal(RewardData.Reason.Mission, r.AwardedFor));
        // A mission that was paid must not turn up among the unpaid ones, or the next call would
        // pay it again.
        Assert.Empty(MissionsManager.GetNonAwardedMissions(_player, inRequireComplete: true));
        // A refill on the same day changes nothing: the paid mission keeps its place until the
        // next day. Then it alone gives way to a new one, while those not completed stay with
        // their progress.
        MissionsManager.RefillAwardedActiveMissions(_player);
        Assert.Equal(first, _player.MissionsActive);
        now = now.AddDays(1);
        MissionsManager.RefillAwardedActiveMissions(_player);
        Assert.Equal((3, false), (_player.MissionsActive.Count, _player.MissionsActive.Exists(m => m.ID == first[0].ID)));
        Assert.Contains(first[1], _player.MissionsActive);

        _player.MissionKeyCount = 3;
        SceneObject.Create("track").Add<TrackSystem>().Seed = 3;
        // The values of a tuple are worked out from left to right. The first opening takes 2 of
        // the 3 keys, the second fails with 1 left, and the count is read after both.
        Assert.Equal((true, false, 1), (MissionsManager.OpenChest(_player), MissionsManager.OpenChest(_player), _player.MissionKeyCount));
        // The missions above paid only keys and gems, so the coins here come from the chest alone.
        Assert.InRange(_player.CoinCount, 1500, 2600);

        // Runs count for each of the missions, however many there are.
        Configure(new MissionsConfigData { MaxMissionCount = 30 });
        // The limit now equals the number of missions there are, and the forced refill fills it on
        // the same day. So each of the 30 has to appear among the current goals.
        MissionsManager.RefillAwardedActiveMissions(_player, force: true);
        Assert.Equal(30, GoalManager.CurrentGoals.OfType<MissionData>().Count());
    }

    [Theory]
    [InlineData(2, 0, 1)]
    [InlineData(3, 2, 1)]
    [InlineData(12, 5, 2)]
    public void A_player_who_comes_back_gets_more_the_longer_he_was_away(int days, int potions, int tokens)
    {
        var now = new DateTime(2026, 3, 1, 10, 0, 0, DateTimeKind.Utc);
        _world.Clock.Calendar = () => now;
        static WinBackRewardsConfigData Potion(int count, EPotiontype kind = EPotiontype.Mirage) =>
            new()
            {
                rewardType = WinBackRewardType.Potion,
                potionId = (int)kind,
                rewardValue = count,
            };
        // There are two steps, 3 and 7 days. Two days reach neither, three reach the first with 2
        // potions, and twelve get only the highest step reached, 5 potions and not 2 + 5.
        Configure(
            new PotionsConfigData { IsEnabled = true },
            new WinbackConfigData
            {
                IsEnabled = true,
                WinBackDayRewardslist =
                [
                    new() { days = 3, WinBackrewardsList = [Potion(2)] },
                    new()
                    {
                        days = 7,
                        WinBackrewardsList =
                        [
                            Potion(5),
                            // A potion that only a newer game has.
                            Potion(5, (EPotiontype)99),
                            new()
                            {
                                rewardType = WinBackRewardType.TokenCollector,
                                increment = 100,
                                rewardDuration = 60,
                            },
                        ],
                    },
                ],
            }
        );
        _player.LastLaunchTime = Time.LocalNow.AddDays(-days);
        // Several launches after one absence must bring the gifts only once.
        for (int launch = 0; launch < 3; launch++)
            WinBackManager.AwardWinBackRewards();
        // GiveTokens returns what was really given, so it shows the collector at work: an
        // increment of 100 turns 1 token into 2.
        Assert.Equal(
            (potions, tokens),
            (_player.GetPotionCountOfType(EPotiontype.Mirage), _player.GiveTokens(RewardType.TokenCharacter, 3, 1, "test"))
        );
        Assert.DoesNotContain(_player.WBRewardsAvailable, static gift => gift.rewardConfigData.potionId == 99);
        // The duration of 60 is in minutes. Once they have passed, a token counts as one again.
        now = now.AddMinutes(60);
        Assert.Equal((1, false), (_player.GiveTokens(RewardType.TokenCharacter, 3, 1, "test"), _player.IsAdRemovalPurchased()));
        // A player who never stayed away is not welcomed back, also if there were no gifts in that time.
        _player.WBRewardsGiven = false;
        // The launches are two days apart, less than the shortest step of 3, but six days pass in
        // all. Launches must therefore be noted while the gifts are switched off too, or the last
        // one would look like a long absence.
        foreach (bool isOn in (bool[])[false, false, true])
        {
            now = now.AddDays(2);
            ConfigData.Latest<WinbackConfigData>().IsEnabled = isOn;
            WinBackManager.AwardWinBackRewards();
        }
        Assert.Equal(potions, _player.GetPotionCountOfType(EPotiontype.Mirage));
    }

    /// <summary>A player who collects at one wall finds the rest there later, and what other walls owe him at theirs.</summary>
    [Fact]
    public void Each_visit_to_an_offer_wall_brings_one_payment()
    {
        WallConfigData gems = new()
        {
            IsEnabled = true,
            Id = 1,
            OfferReward = RewardType.Gems,
        };
        Configure(new OfferWallConfigData { IsEnabled = true, WallsList = [gems] });
        var walls = OfferWallManager.Instance;
        // The second value says what is owed: one payment belongs to no wall configured here, and
        // two belong to the gems wall.
        foreach (var (id, key, amount) in (ReadOnlySpan<(string, string, int)>)[("a", "coins", 7), ("b", "gems", 2), ("c", "gems", 3)])
            walls.AddToPendingRewards(id, key, amount);
        // Collecting at the wall pays only its first payment, 2 gems. The other 3 stay pending,
        // and the coins are left alone.
        walls.ProcessRewards(gems);
        Assert.Equal((0, 2, true), (_player.CoinCount, _player.SpecialCurrencyCount, walls.IsOfferWallRewardsPendingFor(gems)));
        // Without a wall everything still owed is paid: 7 coins, and 2 + 3 = 5 gems.
        walls.ProcessRewards();
        Assert.Equal((7, 5), (_player.CoinCount, _player.SpecialCurrencyCount));
    }

    /// <summary>The player may have got the thing elsewhere since he worked for it: then something else comes in its place.</summary>
    [Fact]
    public void An_offer_wall_for_something_that_the_player_has_is_not_offered()
    {
        PowerStore.Powers.Add(new() { PowerID = 7, Title = "x" });
        // The ProductId links the wall with its payments: the key of the pending reward below has
        // to match it.
        WallConfigData power = new()
        {
            IsEnabled = true,
            OfferwallRewardType = OfferwallReward.CustomItemUnlock,
            ProductId = "wall.power",
            OfferRewardsList = [new() { Type = RewardType.Power, Value = 7 }],
        };
        Configure(new OfferWallConfigData { IsEnabled = true, WallsList = [power] });
        var page = Canvas.Create("view").Object.Add(new DealPage());
        page.Build(0);
        Assert.True(IsOffered());
        OfferWallManager.Instance.AddToPendingRewards("a", "wall.power", 1);
        _player.powersPurchased.Add(7);
        // The player has the power by now, but the wall stays visible while a payment waits there;
        // hidden, it would leave him no place to collect it.
        Assert.True(IsOffered());
        OfferWallManager.Instance.ProcessRewards(power);
        // The power cannot be given twice, so 100 coins come in its place. With nothing pending
        // any more, the wall disappears.
        Assert.Equal((100, false), (_player.CoinCount, IsOffered()));

        // Refreshes the page before looking, since the cards show the state of the last refresh. A
        // card that exists but is hidden counts as not offered.
        bool IsOffered()
        {
            page.Refresh();
            return page.Object.AllBelow<WareCard>().Any(static card => card.Object is { Name: "Wall 0", ActiveInHierarchy: true });
        }
    }

    /// <summary>An impatient player presses a second button before the server has answered the first.</summary>
    [Theory]
    [InlineData("word", "https://wall.invalid/1/word")]
    [InlineData("", "no way")]
    public void The_servers_answer_opens_the_offer_wall_that_asked_for_it(string word, string led)
    {
        // The online setting makes Visit ask a server for the word. The test does not wait for
        // that request but hands in the answer itself further down.
        _world.Settings.Set("RestURL", "http://127.0.0.1:1");
        _world.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        List<string> ways = [];
        // Records the pages instead of opening a browser. The fallback writes to the same list, so
        // its order and length tell everything that happened.
        _world.Browse = page => ways.Add(page.ToString());
        // The doubled braces leave a literal {2} in the address, the place where the server's word
        // is put in. The id in the path shows which of the two walls was opened.
        foreach (int id in (int[])[1, 2])
            OfferWallManager.Instance.Visit(
                new()
                {
                    Id = id,
                    OfferwallRewardType = OfferwallReward.CustomItemUnlock,
                    AndroidUrl = $"https://wall.invalid/{id}/{{2}}",
                },
                () => ways.Add("no way")
            );
        OfferWallManager.Instance.RevUItemUnlockHashRecieved(word);
        // Exactly one entry is expected: the first wall gets the answer, and the second press
        // opens nothing. An empty word leads to the fallback, also just once.
        Assert.Equal([led], ways);
    }

    [Fact]
    public void A_late_answer_of_the_server_opens_no_offer_wall_during_a_run()
    {
        // Holds back the server's answer until the test releases it, so that it is sure to arrive
        // after the run has begun.
        TaskCompletionSource<string?> answer = new();
        using Loopback server = new((_, _) => answer.Task);
        using RunKit kit = new();
        // The kit brings a world of its own, so the settings and the recorder go there and not to
        // the world of the class.
        kit.World.Settings.Set("RestURL", server.Address);
        kit.World.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        List<string> ways = [];
        kit.World.Browse = page => ways.Add(page.ToString());
        OfferWallManager.Instance.Visit(
            new() { OfferwallRewardType = OfferwallReward.CustomItemUnlock, AndroidUrl = "https://wall.invalid/{2}" },
            () => ways.Add("no way")
        );
        kit.Start();
        answer.SetResult("""{"hash":"word"}""");
        // The condition counts its own calls and ends the wait after 30. That gives the answer
        // time to arrive; a check made at once would pass without proving anything.
        int ticks = 0;
        Loopback.Until(kit.World, () => ++ticks == 30);
        // Not even the fallback may be called, since it too would break into the run.
        Assert.Empty(ways);
    }

    /// <summary>A payment that is lost with the window or the save would never be offered again.</summary>
    [Fact]
    public void An_offer_wall_pays_nothing_in_a_second_window_or_on_a_full_disk()
    {
        var folder = Directory.CreateTempSubdirectory();
        // A folder with the name of the file that saving writes first. The file cannot be created
        // there, and so saving fails as on a full disk.
        string barrier = Path.Combine(folder.FullName, "1_profile.sav.new.part");
        // The three passes share one data folder: a guest window, a save that fails, and last the
        // ordinary case, which shows that the same payment does go through when nothing stands in
        // its way.
        foreach (var (isGuest, isFull) in ((bool, bool)[])[(true, false), (false, true), (false, false)])
        {
            using World game = new() { DataFolder = folder.FullName, IsGuest = isGuest };
            Configure(new OfferWallConfigData { IsEnabled = true });
            if (isFull)
                Directory.CreateDirectory(barrier);
            GameProfile.SharedInstance.Serialize();
            game.Tick();
            OfferWallManager.Instance.AddToPendingRewards("a", "coins", 5);
            Assert.Equal(isGuest || isFull ? 0 : 1, OfferWallManager.Instance.ProcessRewards().Count);
            // The barrier has to go before the next pass, which needs a save that works.
            if (isFull)
                Directory.Delete(barrier);
        }
        folder.Delete(recursive: true);
    }

    /// <summary>The server repeats itself until it knows what was paid.</summary>
    [Fact]
    public void An_offer_wall_never_pays_twice()
    {
        Configure(
            new OfferWallConfigData
            {
                IsEnabled = true,
                WallsList =
                [
                    new()
                    {
                        IsEnabled = true,
                        Id = 1,
                        OfferReward = RewardType.Gems,
                    },
                ],
            }
        );
        var walls = OfferWallManager.Instance;
        var profile = GameProfile.SharedInstance.ProfileData;
        profile.OfferWallsLaunchedCount = 1;
        // Each round reports the same payments again, as a server does that has had no
        // confirmation.
        for (int i = 0; i < 3; i++)
        {
            // The payment a comes twice in each round and in different spelling. The key is
            // matched without regard to case, and the id decides that it is paid only once.
            foreach (
                var (id, key) in (ReadOnlySpan<(string, string)>)[("a", "GEMS"), ("b", "coins"), ("c", "unknown.product"), ("a", "gems")]
            )
                if (!walls.IsAwarded(id))
                    walls.AddToPendingRewards(id, key, 5);
            // The first round collects at the gems wall, the later ones collect everything, so a
            // payment must be remembered whichever way it was made.
            if (i == 0)
                walls.ProcessRewards(profile.ProcessedRevURewardUts.Count == 0 ? walls.GetActiveOffers()[0] : null);
            else
                walls.ProcessRewards();
        }
        // Three rounds end with a single payment each, 5 gems and 5 coins, and the count of
        // launched walls is back at 0.
        Assert.Equal((5, 5, 0), (_player.SpecialCurrencyCount, _player.CoinCount, profile.OfferWallsLaunchedCount));
        // Only what was paid is recorded. The payment for the unknown product is not, and though
        // it is reported in each round it must not count as pending.
        Assert.Equal(["a", "b"], profile.ProcessedRevURewardUts);
        // No badge leads to what cannot be had.
        Assert.False(walls.IsOfferWallRewardsPending);
    }

    [Fact]
    public void An_offer_wall_for_a_product_of_the_store_gives_that_product()
    {
        const string coins = "Zephyrine_Coins_1000";
        // One product adds coins and the other sets a lasting right, so both kinds of store goods
        // are covered.
        string[] products = [coins, StorePurchases.AdRemovalProduct];
        Configure(
            new OfferWallConfigData
            {
                IsEnabled = true,
                WallsList =
                [
                    .. products.Select(
                        static (product, i) =>
                            new WallConfigData
                            {
                                IsEnabled = true,
                                Id = i,
                                OfferwallRewardType = OfferwallReward.IAP_Reward,
                                ProductId = product,
                            }
                    ),
                ],
            }
        );
        foreach (string product in products)
            OfferWallManager.Instance.AddToPendingRewards(product, product, 1);
        // The second pass must find nothing left, or the coins would be doubled.
        for (int i = 0; i < 2; i++)
            OfferWallManager.Instance.ProcessRewards();
        // The expected coins are taken from the store's own item for this player, so the test
        // still holds when the contents of the package change.
        Assert.Equal(
            (ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(coins)!.GetRewards(_player).Sum(static r => r.Value), true),
            (_player.CoinCount, _player.IsAdRemovalPurchased())
        );
    }

    /// <summary>The chest only shows: what was given is in the purse before it falls, and is not given again. Chests wait for each other.</summary>
    [Fact]
    public void Rewards_from_a_chest_are_in_the_purse_before_the_chest_is_shown()
    {
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        List<string> seen = [];
        // The three chests are asked for without a tick in between, so they have to queue. The
        // coins, 3 * 70 = 210, are checked before anything could be shown.
        foreach (string name in (string[])["first", "second", "third"])
            RewardDataManager.AwardAndShow(name, [new() { Type = RewardType.Coins, Value = 70 }], "Test", () => seen.Add(name));
        Assert.Equal(210, _player.CoinCount);
        // The back button is pressed only every 20 ticks, which leaves each chest time to open.
        // The limit of 3000 makes a chest that never closes fail the test instead of hanging it.
        for (int i = 0; i < 3000 && seen.Count < 3; i++)
        {
            _world.Tick();
            if (i % 20 == 0)
                ui.ActiveDialog?.OnBackButtonPressed();
        }
        // The balance is still 210, so showing the chests paid nothing more, and the callbacks
        // came in the order of the requests.
        Assert.Equal((210, "first second third"), (_player.CoinCount, string.Join(" ", seen)));
    }
}
