/*
 * Checks the daily and weekly challenges, their stars, their rewards and the count of days in a
 * row. Every test moves time by changing _now, which the clock of the world reads at each call. A
 * day usually goes as in the game: RefillAwardedActiveChallenges hands out the day's challenges
 * and pays for old stars, PrepareForRun marks the start of a run where one matters, and Complete
 * finishes some challenges and collects what they pay. Challenges must be handed out before
 * Complete, which works on the active ones.
 */
namespace Zephyrine.Tests;

public sealed class DailyChallengeTests : IDisposable
{
    /// <summary>Enough for two days, of which none repeats the other.</summary>
    internal static readonly ObjectiveType[] Kinds =
    [
        ObjectiveType.Jumps,
        ObjectiveType.Ducks,
        ObjectiveType.Score,
        ObjectiveType.CollectCoins,
        ObjectiveType.Distance,
        ObjectiveType.Stumbles,
        ObjectiveType.Resurrects,
    ];

    /// <summary>
    /// The seed makes the choice of challenges repeatable. Field initializers run in the order in
    /// which they stand, so the world exists before the player is asked for.
    /// </summary>
    readonly World _world = new() { Random = new(1) };
    readonly PlayerStats _player = GameProfile.GetActiveUserData();
    DateTime _now = new(2026, 3, 1, 20, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Fourteen challenges give each of the seven kinds twice. The amounts all differ, so that a
    /// test can tell where a reward came from: 100 coins for a challenge, 7 gems for two stars, 50
    /// gems for the fifth day in a row.
    /// </summary>
    public DailyChallengeTests()
    {
        _world.Clock.Calendar = () => _now;
        for (int i = 0; i < 14; i++)
            NewDailyChallengeManager.Challenges.Add(
                new()
                {
                    ID = i,
                    ObjType = Kinds[i % Kinds.Length],
                    TimeType = ObjectiveTimeType.OverTime,
                    StatValue = 10,
                    SkipCost = new() { Cost = CostType.Coin, Value = 5 },
                    ObjectiveRewardData = new() { Type = RewardType.Coins, Value = 100 },
                }
            );
        ConfigData.Latest<DailyChallengeRewardsConfigData>().StarRewardList =
        [
            new() { StarType = RewardStarType.TwoStar, RewardDataList = [new() { Type = RewardType.Gems, Value = 7 }] },
        ];
        ConfigData.Latest<DailyChallengeStreakRewardConfigData>().StreakRewardList =
        [
            new() { RewardDataList = [new() { Type = RewardType.Gems, Value = 50 }] },
        ];
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Takes the first challenges of the list, those finished earlier included, but only the ones
    /// not yet awarded are paid. Complete(1) followed by Complete(2) thus pays for one challenge
    /// each time.
    /// </summary>
    List<RewardData> Complete(int count)
    {
        foreach (var challenge in _player.NewChallengeActive.Take(count))
            challenge.EarnedStatValue = 10;
        return NewDailyChallengeManager.AwardNewChallenges(
            _player,
            NewDailyChallengeManager.GetNonAwardedChallenges(_player, inRequireComplete: true)
        );
    }

    /// <summary>A star always brings something, whatever the configuration has switched off since it was earned.</summary>
    [Theory]
    [InlineData(true, RewardType.Potion)]
    [InlineData(false, RewardType.Coins)]
    public void A_star_of_the_daily_challenges_pays_coins_where_potions_are_switched_off(bool hasPotions, RewardType paid)
    {
        ConfigData.Latest<PotionsConfigData>().IsEnabled = hasPotions;
        RewardData potion = new()
        {
            Type = RewardType.Potion,
            Value = 1,
            SubValue = (int)EPotiontype.Mirage,
        };
        // This replaces the two-star entry of the constructor. GetTierReward(1) looks up the
        // one-star entry, and the potion in it has to become coins when potions are off.
        ConfigData.Latest<DailyChallengeRewardsConfigData>().StarRewardList =
        [
            new() { StarType = RewardStarType.OneStar, RewardDataList = [potion] },
        ];
        Assert.Equal(paid, Assert.Single(NewDailyChallengeManager.GetTierReward(1)).Type);
    }

    [Fact]
    public void Each_day_has_three_challenges_of_kinds_that_the_day_before_did_not_have()
    {
        HashSet<ObjectiveType> before = [];
        // Completing 0, 1, 2 and 3 challenges by turns shows that unfinished days are replaced
        // just like finished ones.
        for (int day = 0; day < 30; day++, _now = _now.AddDays(1))
        {
            NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
            var kinds = _player.NewChallengeActive.Select(c => c.ObjType).ToHashSet();
            Assert.Equal(3, kinds.Count);
            Assert.False(kinds.Overlaps(before));
            Assert.All(_player.NewChallengeActive, c => Assert.Equal((0, false), (c.EarnedStatValue, c.Awarded)));
            Complete(day % 4);
            before = kinds;
        }
        // Complete wrote progress into the active challenges. The shared list must show none of
        // it, so the active ones have to be copies.
        Assert.All(NewDailyChallengeManager.Challenges, c => Assert.Equal((ChallengeStatus.New, 0), (c.Status, c.EarnedStatValue)));
    }

    /// <summary>The day is saved as a moment, at which it may be another day in the west or east.</summary>
    [Theory]
    [InlineData(-8, false)]
    [InlineData(8, false)]
    [InlineData(-24, true)]
    public void A_journey_brings_no_second_set_of_challenges_on_the_same_date(int hours, bool isNew)
    {
        NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
        // The clock stands still and only the saved moment moves. Eight hours either way must
        // count as the same date, while a full day back lets the challenges be renewed.
        _player.LastNewChallengeUpdateDateLocal = _player.LastNewChallengeUpdateDateLocal.AddHours(hours);
        Assert.Equal(isNew, NewDailyChallengeManager.CanChallengesRefill(_player));
    }

    [Fact]
    public void Daily_challenges_added_by_a_new_version_appear_in_an_old_save()
    {
        NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
        NewDailyChallengeManager.Challenges.Add(new() { ID = 99, ObjType = ObjectiveType.Runs });
        _now = _now.AddDays(1);
        NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
        // The check is on the challenges kept in the save, not on the three active ones, because
        // chance decides whether the new one is drawn on that day.
        Assert.Contains(_player.UsedNewChallenges, c => c.ID == 99);
    }

    [Fact]
    public void Stars_of_the_daily_challenges_open_their_chest_on_the_next_day_but_not_as_a_run_begins()
    {
        NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
        Complete(2);
        Assert.Equal((2, 200, 0), (_player.ChallengeStarCount, _player.CoinCount, _player.SpecialCurrencyCount));
        // On the same date a refill changes nothing and pays nothing, so the two stars keep
        // waiting.
        Assert.Empty(NewDailyChallengeManager.RefillAwardedActiveChallenges(_player));

        _now = _now.AddDays(1);
        // Preparing a run on the next day must leave the stars alone; the following refill pays
        // the 7 gems and sets them back to 0.
        NewDailyChallengeManager.PrepareForRun(_player);
        Assert.Equal(2, _player.ChallengeStarCount);
        Assert.Equal(
            [(RewardType.Gems, 7)],
            NewDailyChallengeManager.RefillAwardedActiveChallenges(_player).Select(r => (r.Type, r.Value))
        );
        Assert.Equal((0, 7), (_player.ChallengeStarCount, _player.SpecialCurrencyCount));
    }

    [Fact]
    public void Every_fifth_day_of_challenges_in_a_row_pays_its_reward_once()
    {
        List<int> paid = [];
        // The step after day 11 is two days long, so one day is missed and day 12 begins a new
        // count at 1, while 11 stays the longest.
        for (int day = 1; day <= 12; _now = _now.AddDays(day == 11 ? 2 : 1), day++)
        {
            _player.ChallengeStarCount = 0;
            NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
            // The second round finishes one more challenge on the same day. It must not pay the
            // reward again, or days 5 and 10 would appear twice.
            for (int run = 0; run < 2; run++)
                if (Complete(run + 1).Exists(r => r is { Value: 50, Note: "Mega Chest" }))
                    paid.Add(day);
        }
        Assert.Equal([5, 10], paid);
        Assert.Equal((1, 11), (_player.CurrentDailyStreak, _player.LongestDailyStreak));
    }

    [Fact]
    public void Days_in_a_row_lost_to_a_wrong_clock_pay_no_extra_reward()
    {
        NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
        Complete(1);
        _now = _now.AddDays(3);
        // The check, made while the clock is three days ahead, ends the count, which is then 0.
        // Zero is a multiple of five as well, so finishing another challenge of the first day must
        // not be taken for a fifth day.
        _player.CheckForDailyStreakReset();
        _now = _now.AddDays(-3);
        Assert.DoesNotContain(Complete(2), r => r.Value == 50);
    }

    /// <summary>The last amount of the table stands for the chest.</summary>
    [Fact]
    public void Each_day_of_challenges_in_a_row_pays_its_coins_once_and_later_days_a_chest()
    {
        ConfigData.Latest<DailyRewardsConfigData>().DailyRewards = [1, 2, 3, 9];
        ConfigData.Latest<DailyChallengeStreakChestConfigData>().StreakToChestMap =
        [
            new() { UpToValueBoundary = 3, ChestID = "small" },
            new() { UpToValueBoundary = 5, ChestID = "large" },
        ];
        // Challenges pay nothing here, so the coins come from the daily amounts alone. This has to
        // precede the refill, which copies the challenges.
        foreach (var challenge in NewDailyChallengeManager.Challenges)
            challenge.ObjectiveRewardData = new() { Type = RewardType.Coins, Value = 0 };
        List<int> coins = [];
        for (int day = 1; day <= 3; day++, _now = _now.AddDays(1))
        {
            _player.ChallengeStarCount = 0;
            NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
            for (int done = 1; done <= 3; done++)
                Complete(done);
            coins.Add(_player.CoinCount);
        }
        // The balances add up 1, then 2, then 3, although each day finishes challenges in three
        // steps.
        Assert.Equal([1, 3, 6], coins);
        // The fourth amount is the last, so from day 4 on there is a chest and the 9 is not paid.
        // A boundary includes its own day: 3 still gives the small chest, 4 and 5 the large one,
        // and 90, beyond all boundaries, keeps the last.
        Assert.Equal(["large", "large", "large"], new[] { 4, 5, 90 }.Select(day => DailyAwards.GiveDailyAwardForDay(day)!.ChestID));
        Assert.Equal("small", DailyAwards.GetDailyStreakChestBasedOnLength(3));
    }

    /// <summary>The rewards from the chest stand with the challenges, and say what they are for.</summary>
    [Fact]
    public void Rewards_from_the_chest_for_days_in_a_row_say_what_they_are_for()
    {
        Assert.True(
            new PromoFile().ProcessPromo(
                new ChestConfigData
                {
                    ID = "large",
                    PossibleContents = [new() { Weight = 1, Rewards = [new() { Type = RewardType.Gems, Value = 6 }] }],
                }.Serialize()
            )
        );
        // A single amount is also the last one, so the very first day already gives the chest. Its
        // only content has to be drawn, which makes the 6 gems certain.
        ConfigData.Latest<DailyRewardsConfigData>().DailyRewards = [9];
        ConfigData.Latest<DailyChallengeStreakChestConfigData>().StreakToChestMap = [new() { UpToValueBoundary = 5, ChestID = "large" }];
        NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
        var gems = Complete(1).Find(r => r is { Type: RewardType.Gems, Value: 6 })!;
        Assert.Equal(("当日连胜: 1 天!", RewardData.Reason.NewChallenge), (gems.Note, gems.AwardedFor));
    }

    /// <param name="opensChest">Otherwise the stars of the first day still wait when the run begins.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_run_over_midnight_counts_for_the_challenges_of_the_day_on_which_it_began(bool opensChest)
    {
        List<int> streaks = [];
        // Hours are counted from midnight of the given day, so 23.9 to 24.1 is a run from 23:54 to
        // 00:06.
        foreach (
            var (day, begin, end, done) in ((int, double, double, int)[])
                [(1, 20, 20.1, 1), (2, 23.9, 24.1, 2), (3, 0.4, 0.5, 1), (3, 20, 20.1, 2)]
        )
        {
            // The date is made in local time and then converted, so that midnight falls where the
            // game sees it in any time zone.
            var date = new DateTime(2026, 3, day, 0, 0, 0, DateTimeKind.Local);
            _now = date.AddHours(begin).ToUniversalTime();
            if (opensChest)
                NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
            // Without the refill above, this call alone has to provide the challenges that
            // Complete then finishes.
            NewDailyChallengeManager.PrepareForRun(_player);
            _now = date.AddHours(end).ToUniversalTime();
            Complete(done);
            streaks.Add(_player.CurrentDailyStreak);
        }
        // The run that ends after midnight counts for day 2. The short run of day 3 can then still
        // raise the count to 3, and the later one on that day adds nothing.
        Assert.Equal([1, 2, 3, 3], streaks);
    }

    [Fact]
    public void A_run_paused_for_days_still_pays_the_reward_of_the_day_on_which_it_began()
    {
        NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
        (_player.CurrentDailyStreak, _player.LastDailyChallengeCompletionDateLocal) = (4, Time.LocalNow.AddDays(-1));
        NewDailyChallengeManager.PrepareForRun(_player);
        _now = _now.AddDays(3);
        // Four days were counted up to yesterday, so this run makes the fifth and pays, as its day
        // was fixed when it was prepared.
        Assert.Contains(Complete(1), r => r.Value == 50);
        // By the clock the last counted day is now three days back, so the current count is over,
        // while the longest one keeps the 5.
        Assert.Equal((0, 5), (_player.CurrentDailyStreak, _player.LongestDailyStreak));
    }

    [Fact]
    public void A_missed_day_of_challenges_starts_the_count_of_days_in_a_row_anew()
    {
        // The goal needs five days and the test lasts four, so it is never finished and stays
        // first in the list.
        ObjectiveProtoData goal = new()
        {
            ID = 5,
            ObjType = ObjectiveType.DailyChallengesConsecutive,
            TimeType = ObjectiveTimeType.OverTime,
            StatValue = 5,
        };
        ObjectivesManager.Objectives.Add(goal);
        _player.objectivesActive = [goal];
        List<int> counted = [];
        for (int day = 1; day <= 4; _now = _now.AddDays(day == 3 ? 2 : 1), day++)
        {
            _player.ChallengeStarCount = 0;
            NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
            // A clock that is ahead for one start misses no day.
            _now = _now.AddDays(30);
            ChallengeManager.CheckConsecutiveChallengeReset(_player);
            _now = _now.AddDays(-30);
            // The next start reads its goals anew.
            ObjectivesManager.ResolveObjectiveConflicts(_player);
            // This check has the right time. It keeps the count on days 2 and 3, and finds the
            // real gap before day 4, where the count starts again at 1.
            ChallengeManager.CheckConsecutiveChallengeReset(_player);
            GoalManager.FillCurrentGoals(_player);
            Complete(2);
            counted.Add(_player.objectivesActive[0].EarnedStatValue);
        }
        Assert.Equal([1, 2, 3, 1], counted);
    }

    /// <summary>Another system on the same machine may have set it some hours ahead.</summary>
    [Fact]
    public void A_clock_that_is_ahead_for_one_evening_leaves_no_day_without_challenges()
    {
        _now = new DateTime(2026, 3, 1, 20, 0, 0, DateTimeKind.Local).ToUniversalTime();
        for (int day = 1; day <= 3; _now = _now.AddDays(1), day++)
        {
            // Only the first refill of day 1 sees the clock eight hours ahead, at 04:00 of the
            // next date; the second has the right time again.
            foreach (int hours in (int[])[day == 1 ? 8 : 0, 0])
            {
                _now = _now.AddHours(hours);
                NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
                _now = _now.AddHours(-hours);
            }
            Complete(3);
            // If the early refill had used up the next day, there would be nothing left to finish
            // on day 2, and the count would stand still.
            Assert.Equal(day, _player.CurrentDailyStreak);
        }
    }

    [Fact]
    public void Each_week_from_Sunday_to_Saturday_has_three_challenges_and_pays_each_once()
    {
        // Seven challenges make two full sets of three, starting at 0 and 3; the one left over
        // fills no set.
        for (int i = 0; i < 7; i++)
            ChallengeManager.WeeklyChallenges.Add(
                new()
                {
                    ID = i,
                    TimeType = ObjectiveTimeType.OverTime,
                    StatValue = 10,
                    ObjectiveRewardData = new() { Type = RewardType.Coins, Value = 500 },
                }
            );
        List<int> first = [];
        // The first day is a Sunday, so each block of seven days is exactly one week.
        _now = new DateTime(2026, 3, 1, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();
        for (int day = 0; day < 21; day++, _now = _now.AddDays(1))
        {
            ChallengeManager.UpdateExpiredChallenges(_player);
            first.Add(_player.WeeklyChallengesActive[0].ID);
            _player.WeeklyChallengesActive[0].EarnedStatValue = 10;
            ChallengeManager.AwardChallenges(_player, ChallengeManager.GetNotAwardedChallenges(_player).FindAll(c => c.IsComplete));
        }
        Assert.Single(first.Take(7).Distinct());
        // The second week begins with the other set: 3 - 0 gives 3 and 3 - 3 gives 0. The third
        // week returns to the first set.
        Assert.Equal([.. first.Take(7), .. first.Skip(7).Take(7).Select(id => 3 - first[0])], first.Take(14));
        Assert.Equal(first.Take(7), first.Skip(14));
        // Only the first challenge of each week is finished, and it is reported as finished every
        // day. Three weeks at 500 coins show that it pays once a week, and pays again when its set
        // returns.
        Assert.Equal(1500, _player.CoinCount);
    }

    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, 0)]
    public void Turning_the_clock_back_does_not_restart_weekly_challenges(bool hasServer, int afterYears)
    {
        for (int i = 0; i < 6; i++)
            ChallengeManager.WeeklyChallenges.Add(new() { ID = i });
        _now = new DateTime(2026, 3, 10, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();
        // The server time is set once and does not follow when _now goes back, so with it even the
        // long step is recognised as wrong.
        if (hasServer)
            GameProfile.LocalServerTime = _now.ToLocalTime();
        ChallengeManager.UpdateExpiredChallenges(_player);
        _player.WeeklyChallengesActive[0].EarnedStatValue = 5;
        // The steps add up, so the second check is 707 days back. Without a server a week back is
        // tolerated, but after that long step the challenges start anew with 0.
        foreach (var (days, earned) in ((int, int)[])[(-7, 5), (-700, afterYears)])
        {
            _now = _now.AddDays(days);
            ChallengeManager.UpdateExpiredChallenges(_player);
            Assert.Equal(earned, _player.WeeklyChallengesActive[0].EarnedStatValue);
        }
    }

    [Fact]
    public void Skipping_a_daily_challenge_costs_more_each_time_and_nothing_when_it_fails()
    {
        NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
        _player.AwardCurrency(RewardType.Coins, 160, "Test");
        List<int> balances = [];
        for (int i = 0; i < 6; i++)
        {
            bool done = NewDailyChallengeManager.ReplaceActiveChallenge(_player, _player.NewChallengeActive[1]);
            Assert.Equal(i < 5, done);
            balances.Add(_player.CoinCount);
        }
        // The price doubles: 5, 10, 20, 40 and 80 take 155 of the 160 coins. The sixth would be
        // 160 but is held at 99, which 5 coins cannot pay, so the balance and the challenge stay
        // as they are.
        Assert.Equal([155, 145, 125, 85, 5, 5], balances);
        Assert.Equal(99, _player.NewChallengeActive[1].SkipCost.Value);
        Assert.Equal(3, _player.NewChallengeActive.Select(c => c.ObjType).Distinct().Count());
    }

    /// <summary>Challenges without a price of their own cost gems, and at most one of them a video; six a day at most.</summary>
    [Fact]
    public void At_most_one_daily_challenge_at_a_time_can_be_skipped_for_a_video()
    {
        // Without a price of their own the challenges get one when they are handed out: 2 gems, or
        // a video for one of them.
        foreach (var challenge in NewDailyChallengeManager.Challenges)
            challenge.SkipCost = new() { Cost = CostType.None, Value = -1 };
        int most = 0;
        for (int day = 0; day < 40; day++, _now = _now.AddDays(1))
        {
            NewDailyChallengeManager.RefillAwardedActiveChallenges(_player);
            int watched = 0;
            Assert.InRange(_player.NewChallengeActive.Count(c => c.SkipCost.Cost == CostType.Ad), 0, 1);
            while (_player.NewChallengeActive.Find(c => c.SkipCost.Cost == CostType.Ad) is { } challenge)
            {
                Assert.True(NewDailyChallengeManager.ReplaceActiveChallenge(_player, challenge));
                // The challenge has just been replaced, so asking again with the same object must
                // be refused, or one video could count twice.
                Assert.False(NewDailyChallengeManager.ReplaceActiveChallenge(_player, challenge));
                watched++;
            }
            Assert.All(_player.NewChallengeActive, c => Assert.Equal((CostType.Special, 2), (c.SkipCost.Cost, c.SkipCost.Value)));
            most = Math.Max(most, watched);
        }
        // At least 2 shows that a video can be offered again after a skip on the same day, and 6
        // is the limit that ends the loop. Chance decides how many come, hence the forty days.
        Assert.InRange(most, 2, 6);
        Assert.Equal(0, _player.SpecialCurrencyCount);
    }
}
