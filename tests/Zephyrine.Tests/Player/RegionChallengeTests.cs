/*
 * Tests region challenges from their written goals to the paid prize: how goals grow and round,
 * what is paid and when, how challenges are stored, replaced and downloaded, and what menus and
 * notices show. A test usually builds a challenge with Challenge and Goals, hands it to the
 * manager, gives the player a result through Earn or a real run, moves _now and checks the
 * outcome. The static properties Challenges and Player look up the current world on every use.
 * Restart saves, then opens a new world on the same folder, so only what was written there
 * survives. Tests that need a running game dispose _world first and put a RunKit in its place,
 * driven by the same _now.
 */
using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Zephyrine.Tests;

public sealed class RegionChallengeTests : IDisposable
{
    /// <summary>
    /// The start of the test challenges. Hours and days in the tests are counted from here, so goal
    /// times and expected dates can be worked out by plain addition.
    /// </summary>
    static readonly DateTime _start = new(2026, 3, 2, 0, 0, 0, DateTimeKind.Utc);

    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    World _world = null!;
    /// <summary>
    /// The clock of the world reads this field on each call, so an assignment moves time at once,
    /// without a restart. It begins one hour after _start, when a default challenge is already
    /// running.
    /// </summary>
    DateTime _now = _start.AddHours(1);

    /// <summary>
    /// xUnit makes a new instance for every test case, each row of a theory included, so no folder,
    /// world or clock is carried over from one case to the next.
    /// </summary>
    public RegionChallengeTests() => Begin();

    public void Dispose()
    {
        // The world goes before the folder because that folder is its DataFolder. In tests with a
        // RunKit this is the second Dispose of the same world, so World.Dispose has to bear being
        // called twice.
        _world.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Reuses _folder, so after a restart the new world finds the files of the old one. Values put
    /// into _world.Settings are not carried over here; a test that restarts sets them again.
    /// </summary>
    void Begin() => _world = new() { DataFolder = _folder, Clock = { Calendar = () => _now } };

    /// <summary>The player closes the game and comes back.</summary>
    void Restart()
    {
        // The profile is saved and its keeper finished while the old world still stands, since the
        // new one can only read what lies in the folder. Objects fetched before a restart belong
        // to the old world; fetch them again afterwards.
        GameProfile.SharedInstance.Serialize();
        GameProfile.SharedInstance.Keeper!.Finish();
        _world.Dispose();
        Begin();
    }

    /// <summary>
    /// A property and not a field, as is Player: a stored reference would still point into the old
    /// world after Restart or after a RunKit has taken over.
    /// </summary>
    static RegionChallengeManager Challenges => ZPWorldInfo.RegionChallengeMgr;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>
    /// One step on the way of the goals: the seconds since the start of the challenge, and the goal
    /// of each tier at that moment. Goals between two steps are worked out by the updater.
    /// </summary>
    static RegionChallengeScale Goals(int seconds, params int[] goals) =>
        new() { ChallengeTimeInSeconds = seconds, GoalTiers = [.. goals.Select(g => new RegionChallengeTier { TierGoalStatValue = g })] };

    /// <summary>Six days long; tier n pays 10^n coins.</summary>
    static RegionChallengeData Challenge(
        long id = 7,
        int version = 1,
        bool instant = false,
        ObjectiveFilterType filter = ObjectiveFilterType.None,
        params RegionChallengeScale[] scales
    )
    {
        // The default is a single step at second 0, so the goals 100 and 200 do not grow.
        if (scales.Length == 0)
            scales = [Goals(0, 100, 200)];
        // There is one reward set more than there are goals, because set 0 is for taking part.
        // With two goals the sets pay 1, 10 and 100 coins, so a sum tells which sets were paid: 11
        // is sets 0 and 1, 111 is all three.
        return new()
        {
            ID = id,
            Version = version,
            Title = "Dash",
            StatType = ObjectiveType.Distance,
            StartDate = _start,
            EndDate = _start.AddDays(6),
            InstantRewards = instant,
            FilterType = filter,
            Scale = [.. scales],
            TierRewards =
            [
                .. Enumerable
                    .Range(0, scales[0].GoalTiers.Count + 1)
                    .Select(n => new RewardSet { Rewards = [new() { Type = RewardType.Coins, Value = (int)Math.Pow(10, n) }] }),
            ],
        };
    }

    /// <summary>
    /// Gives the challenge in its file form. Tests write it to disk, or pass it through
    /// RegionChallengeData.Read to get a challenge as the game would load it.
    /// </summary>
    static string Text(RegionChallengeData challenge) => Engine.Json.Write(challenge.ToDict());

    /// <summary>
    /// Sets a result without a run. For an ID that already has a record the tests rely on getting
    /// that record back, with the tiers it was paid for. LastTierCompleted is left alone; a test
    /// that needs it sets it itself.
    /// </summary>
    static RegionChallengePlayerProgress Earn(RegionChallengeData challenge, int value)
    {
        var progress = Player.RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge);
        progress.EarnedStatValue = value;
        progress.Set(Flags.Participated, true);
        return progress;
    }

    /// <summary>
    /// Between two steps the goal grows evenly, but only at full six hours, and is then rounded
    /// down. At 6 hours it is 1000 + 2055 / 4 = 1513, shown as 1500; at 23 hours the step of hour
    /// 18 still holds, 2541 and so 2500. Before the start the first goal counts, after the last
    /// step the last one, unrounded: 6077.
    /// </summary>
    [Theory]
    [InlineData(-10, 1000)]
    [InlineData(5.9, 1000)]
    [InlineData(6, 1500)]
    [InlineData(12, 2000)]
    [InlineData(23, 2500)]
    [InlineData(24, 3000)]
    [InlineData(36, 4500)]
    [InlineData(48, 6077)]
    [InlineData(1000, 6077)]
    public void Goals_of_a_region_challenge_grow_every_six_hours(double hours, int goal)
    {
        // What is written holds at the end of the way; on the way goals are rounded down.
        var challenge = Challenge(scales: [Goals(0, 1000), Goals(86400, 3055), Goals(172800, 6077)]);
        // The list begins with the tier for taking part, whose goal is 1 and which is not among
        // the written goals. A written goal at index n is therefore tier n + 1.
        Assert.Equal(
            [1, goal],
            RegionChallengeScaleUpdater.CalcTiersAtTime(_start.AddHours(hours), challenge).Select(t => t.TierGoalStatValue)
        );
    }

    /// <summary>
    /// The goal grows by 2000 / 24, about 83, every six hours. At 132 hours it is 2833, rounded to
    /// 2800, which 2850 still meets; at 138 hours it is 2916, rounded to 2900, and the tier is
    /// lost. 2950 holds until the 3000 of hour 144. Whoever has 3000 meets the last goal, so there
    /// is no such time.
    /// </summary>
    [Theory]
    [InlineData(2850, 138)]
    [InlineData(2950, 144)]
    [InlineData(3000, null)]
    public void A_region_challenge_tells_when_its_growing_goals_will_cost_the_player_his_tier(int earned, int? hours)
    {
        var challenge = Challenge(scales: [Goals(0, 1000), Goals(6 * 86400, 3000)]);
        // Works out the current tiers for the present clock, here one hour after the start. The
        // same call is needed whenever a test moves _now and then looks at the goals of a
        // challenge it holds.
        challenge.RefreshTiers();
        Assert.Equal(
            hours is { } after ? _start.AddHours(after) : null,
            RegionChallengeScaleUpdater.GetTimeWhenPlayerTierProgressFalls(challenge, earned)
        );
    }

    /// <summary>
    /// The step depends on the size of the number: 100 for three and four digits, 1000 for five and
    /// six, 10,000 for seven. Upwards, 300 goes on to 400 although it is round already, while 100
    /// stays as it is.
    /// </summary>
    [Theory]
    [InlineData(100, 100)]
    [InlineData(100, 100, true)]
    [InlineData(300, 400, true)]
    [InlineData(101, 100)]
    [InlineData(999, 900)]
    [InlineData(1234, 1200)]
    [InlineData(12_345, 12_000)]
    [InlineData(999_999, 999_000)]
    [InlineData(1_234_567, 1_230_000)]
    public void Goals_of_a_region_challenge_are_rounded_to_readable_numbers(int value, int rounded, bool up = false) =>
        Assert.Equal(rounded, RegionChallengeScaleUpdater.RoundTierStatValue(value, up));

    [Fact]
    public void A_region_challenge_with_missing_goals_rewards_or_time_is_refused()
    {
        // The untouched challenge has to be readable. Otherwise the refusals below could come from
        // the helpers and not from the one thing that each text gets wrong.
        Assert.NotNull(RegionChallengeData.Read(Text(Challenge())));
        var noReward = Challenge();
        // Leaves two reward sets for two goals, one fewer than needed, as set 0 belongs to taking
        // part.
        noReward.TierRewards.RemoveAt(0);
        var endless = Challenge();
        // A challenge that ends at the moment it starts has no time to be played in.
        endless.EndDate = endless.StartDate;
        var uncounted = Challenge();
        uncounted.StatType = ObjectiveType.Runs;
        // The first four texts are no challenge at all: empty, a list, an object without content,
        // and one that is cut off. Then come a second step with one goal where the first has two,
        // two steps that both stand at second 60, and a negative ID.
        foreach (
            string text in (string[])
                [
                    "",
                    "[]",
                    "{}",
                    "{\"ID\":",
                    Text(Challenge(scales: [Goals(0, 100, 200), Goals(60, 100)])),
                    Text(Challenge(scales: [Goals(60, 100), Goals(60, 200)])),
                    Text(Challenge(id: -1)),
                    Text(noReward),
                    Text(endless),
                    Text(uncounted),
                ]
        )
            Assert.Null(RegionChallengeData.Read(text));
    }

    [Fact]
    public void Progress_in_a_region_challenge_that_no_longer_exists_causes_no_error()
    {
        // The player has a record for number 9, but no challenge of that number is known. The test
        // passes if Refresh gets through without an exception.
        Player.RegionChallengePlayerDataMgr.PlayerProgressData.Add(new() { RegionChallengeId = 9 });
        Challenges.Refresh();
    }

    [Fact]
    public void The_newest_file_of_a_region_challenge_is_kept_and_damaged_ones_are_put_aside()
    {
        // An older version that arrives later must not replace a newer one: after 3 and then 2,
        // version 3 stays. Version 4 then takes its place, and is the one expected after the
        // restart.
        Challenges.AddRegionChallengeData(Challenge(version: 3));
        Challenges.AddRegionChallengeData(Challenge(version: 2));
        Assert.Equal(3, Assert.Single(Challenges.Challenges).Version);
        Challenges.AddRegionChallengeData(Challenge(version: 4));
        string folder = Path.Combine(_folder, "GlobalChallenges");
        // Three files for the next start to deal with: one cut off in the middle, one that holds
        // version 1 of challenge 7 under the name of another number, and one in a subfolder, which
        // is not a challenge and has to be left where it is.
        File.WriteAllText(Path.Combine(folder, "8.json"), "{\"ID\":8,");
        File.WriteAllText(Path.Combine(folder, "9.json"), Text(Challenge(version: 1)));
        string notes = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "mine")).FullName, "notes.json");
        File.WriteAllText(notes, "[]");

        Restart();
        // Version 4 wins over the version 1 in 9.json, whichever of the two files is read first.
        Assert.Equal((7, 4), (Assert.Single(Challenges.Challenges).ID, Challenges.Challenges[0].Version));
        // The damaged file is renamed with its content unchanged, so it is out of the way of the
        // next start but can still be examined.
        Assert.Equal("{\"ID\":8,", File.ReadAllText(Path.Combine(folder, "8.json.damaged")));
        Assert.True(File.Exists(notes));
    }

    /// <summary>The numbers of challenges say nothing about their order.</summary>
    [Fact]
    public void Of_two_overlapping_region_challenges_the_earlier_one_stays_open_after_a_restart()
    {
        // Challenge 9 runs from day 0 to 6 and challenge 10 from day 4 to 9, so on day 5 both are
        // open. By file name "10.json" sorts before "9.json": an order taken from the files would
        // put the later challenge first after the restart.
        var second = Challenge(id: 10);
        second.StartDate = _start.AddDays(4);
        second.EndDate = _start.AddDays(9);
        Challenges.AddRegionChallengeData(Challenge(id: 9));
        Challenges.AddRegionChallengeData(second);
        _now = _start.AddDays(5);
        Assert.Equal(9, Challenges.GetFeatureChallenge()!.ID);
        Restart();
        Assert.Equal(9, Challenges.GetFeatureChallenge()!.ID);
    }

    [Fact]
    public void A_prolonged_region_challenge_goes_on_for_its_players()
    {
        Challenges.AddRegionChallengeData(Challenge());
        Assert.True(Challenges.ActivateChallenge(Challenges.Challenges[0]));
        var longer = Challenge(version: 2);
        longer.EndDate = longer.EndDate.AddDays(2);
        // The new version arrives while the old one is active. On day 7 the old one, which ended
        // on day 6, would be over; the new one lasts until day 8, so ActiveChallenge must have
        // taken over its end.
        Challenges.AddRegionChallengeData(longer);
        _now = _start.AddDays(7);
        Assert.True(Challenges.ActiveChallenge!.IsActive(Time.UtcNow));
    }

    /// <summary>The results of the run are still open, and lead to the challenge's page.</summary>
    [Fact]
    public void A_region_challenge_that_ends_during_a_run_pays_its_prize_right_after_it()
    {
        Challenges.AddRegionChallengeData(Challenge());
        Assert.True(Challenges.ActivateChallenge(Challenges.Challenges[0]));
        Earn(Challenges.Challenges[0], 150);
        _now = _start.AddDays(7);
        // Without instant rewards only the highest tier reached is paid: 150 is above 100 and
        // below 200, so it is set 1 with 10 coins, and not the 1 coin for taking part as well.
        // Neither Refresh nor a restart comes in between, so the moved clock alone must make the
        // prize due.
        Assert.Equal([10], RegionChallengeRewards.AwardChallenge(Player, Challenges.GetUnRewardedChallenge()!).Select(r => r.Value));
        Assert.Null(Challenges.GetUnRewardedChallenge());
    }

    /// <summary>
    /// Without instant rewards the one highest set is paid: 10 for 150 metres, 1 for merely taking
    /// part. With instant rewards each set counts, and those not paid during the challenge follow
    /// at its end: 1 + 10 + 100 = 111 for 250 metres.
    /// </summary>
    [Theory]
    [InlineData(false, 150, 10)]
    [InlineData(false, 0, 1)]
    [InlineData(true, 250, 111)]
    public void A_region_challenge_that_ended_while_the_game_was_closed_pays_once(bool instant, int earned, int coins)
    {
        var challenge = Challenge(instant: instant);
        Challenges.AddRegionChallengeData(challenge);
        Earn(challenge, earned);
        // Nothing is due while the challenge is still running, whatever has been earned.
        Assert.Null(Challenges.GetUnRewardedChallenge());

        _now = _start.AddDays(7);
        Restart();
        Challenges.Refresh();
        var over = Challenges.GetUnRewardedChallenge()!;
        var last = RegionChallengeRewards.AwardChallenge(Player, over)[^1];
        // The note of the last reward speaks of a completed tier only if a real goal was reached,
        // from 100 metres on. With 0 metres the prize is only the one for taking part, and the
        // note begins differently.
        Assert.Equal(("Dash", earned >= 100), (last.Title, last.SubNote.StartsWith("您已经完成了", StringComparison.Ordinal)));
        Assert.Equal((coins, 1), (Player.CoinCount, Player.RegionChallengesCompeted));
        Assert.Equal(earned >= 200 ? 1 : 0, Player.RegionChallengesTopTier);
        // A second call with the same challenge pays nothing. The paid challenge also leaves the
        // list, and its file leaves the folder.
        Assert.Empty(RegionChallengeRewards.AwardChallenge(Player, over));
        Assert.Empty(Challenges.Challenges);
        Assert.Empty(Directory.GetFiles(Path.Combine(_folder, "GlobalChallenges")));

        // The clock goes back, and the challenge is announced once more.
        _now = _start.AddDays(1);
        Restart();
        Challenges.AddRegionChallengeData(Challenge(instant: instant));
        // By the clock the challenge is running again, but the profile remembers that it was paid.
        // It is therefore not offered, a higher result earns no tiers, and its second end brings
        // no prize: the coins stay as they were.
        Assert.Null(Challenges.GetFeatureChallenge());
        Earn(Challenge(), 500);
        Assert.Empty(RegionChallengeRewards.AwardTiers(Player, Challenges.GetChallenge(7)!));
        _now = _start.AddDays(7);
        Assert.Null(Challenges.GetUnRewardedChallenge());
        Assert.Equal(coins, Player.CoinCount);
    }

    [Fact]
    public void Progress_in_a_region_challenge_on_another_device_is_paid_on_this_one()
    {
        var challenge = Challenge();
        Challenges.AddRegionChallengeData(challenge);
        var here = Player.RegionChallengePlayerDataMgr;
        // This device only knows that the page was looked at. Both the 150 metres and the
        // Participated flag have to come over in the merge before set 1 with its 10 coins can be
        // paid.
        here.AddRegionChallengePlayerProgressRecord(challenge).Set(Flags.Viewed, true);
        RegionChallengePlayerDataManager there = new();
        var progress = there.AddRegionChallengePlayerProgressRecord(challenge);
        (progress.EarnedStatValue, progress.TotalRuns) = (150, 2);
        progress.Set(Flags.Participated, true);

        here.MergeWith(there);
        _now = _start.AddDays(7);
        Assert.Equal([10], RegionChallengeRewards.AwardChallenge(Player, Challenges.GetUnRewardedChallenge()!).Select(r => r.Value));
    }

    [Fact]
    public void Tiers_of_a_region_challenge_are_not_paid_again_when_their_goals_have_grown()
    {
        var challenge = Challenge(instant: true, scales: [Goals(0, 100, 200), Goals(86400, 150, 900)]);
        Challenges.AddRegionChallengeData(challenge);
        var progress = Earn(challenge, 120);
        // At the first goals 120 metres reach tier 1, which pays sets 0 and 1.
        Assert.Equal([1, 10], RegionChallengeRewards.AwardTiers(Player, challenge).Select(r => r.Value));
        _now = _start.AddDays(2);
        challenge.RefreshTiers();
        progress.EarnedStatValue = 160;
        // After two days the goals are 150 and 900. With 160 metres the player reaches tier 1 once
        // more, but payment is remembered by tier and not by goal, so nothing is due until 1000
        // metres reach tier 2.
        Assert.Empty(RegionChallengeRewards.AwardTiers(Player, challenge));
        progress.EarnedStatValue = 1000;
        Assert.Equal([100], RegionChallengeRewards.AwardTiers(Player, challenge).Select(r => r.Value));
    }

    [Fact]
    public void Saves_of_the_earlier_edition_are_paid_only_for_new_tiers_of_a_region_challenge()
    {
        var challenge = Challenge(instant: true);
        Challenges.AddRegionChallengeData(challenge);
        // A record in the form of the save, with 150 metres for challenge 7. Sets 0 and 1, which
        // that result had reached, count as paid already.
        Player.RegionChallengePlayerDataMgr.FromDict(
            new()
            {
                ["RCPPD"] = new List<object?>
                {
                    new Dict
                    {
                        ["RCID"] = 7L,
                        ["RCESV"] = 150L,
                        ["RCLTC"] = 1L,
                        ["RCTR"] = 3L,
                        ["F"] = (long)Flags.Participated,
                    },
                },
            }
        );
        Assert.Empty(RegionChallengeRewards.AwardTiers(Player, challenge));
        // This must find the loaded record by its ID. With a new record, 250 metres would pay 1,
        // 10 and 100 instead of only the 100 of tier 2.
        Earn(challenge, 250);
        Assert.Equal([100], RegionChallengeRewards.AwardTiers(Player, challenge).Select(r => r.Value));
    }

    [Fact]
    public void A_paid_tier_of_a_region_challenge_keeps_showing_the_reward_that_it_paid()
    {
        PowerStore.Powers.Add(new() { PowerID = 3 });
        var challenge = Challenge(instant: true);
        // The power goes before the coins in set 1, so it is the reward that is offered first; the
        // coins follow it.
        challenge.TierRewards[1].Rewards.Insert(0, new() { Type = RewardType.Power, Value = 3 });
        Challenges.AddRegionChallengeData(challenge);
        Assert.Equal(RewardType.Power, challenge.GetShownReward(1)!.Type);
        Earn(challenge, 150);
        RegionChallengeRewards.AwardTiers(Player, challenge);
        // Once the power is paid, GetReward moves on to the coins behind it. GetShownReward keeps
        // to what the player really got, while tier 2, which is not reached, shows its own coins.
        Assert.Equal(
            (RewardType.Coins, RewardType.Power, RewardType.Coins),
            (challenge.GetReward(1)!.Type, challenge.GetShownReward(1)!.Type, challenge.GetShownReward(2)!.Type)
        );
    }

    [Fact]
    public void Tiers_reached_in_the_best_run_stay_ticked_after_a_shorter_one()
    {
        var challenge = Challenge();
        challenge.RefreshTiers();
        var map = UGUIRegionChallengeConstruct.Create(Canvas.Create("page").Object, Frame.Fill());
        // The present 20 metres are below the goal of 100, but the best run of 150 reached tiers 0
        // and 1, and these stay ticked. The test looks for the Mark object itself, so a card
        // without a tick must not have one at all.
        map.Show(challenge, 20, best: 150);
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(tier => map.Object.Find($"Card{tier}")!.Find("Mark") is not null));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void A_passed_tier_of_a_region_challenge_shows_its_reward_only_where_that_is_paid(bool instant, bool shown)
    {
        var challenge = Challenge(instant: instant);
        challenge.RefreshTiers();
        var map = UGUIRegionChallengeConstruct.Create(Canvas.Create("page").Object, Frame.Fill());
        map.Show(challenge, 150);
        // 150 metres reach tiers 0 and 1. If only the highest tier is paid, set 0 is lost once
        // tier 1 is reached, and its card hides the reward. Card 1 still shows what would be paid
        // now, and card 2 what can still be won.
        Assert.Equal([shown, true, true], Enumerable.Range(0, 3).Select(tier => map.Object.Find($"Card{tier}")!.Find("Reward")!.Active));
    }

    /// <summary>He wants to see what he could still win.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_scrolls_the_way_of_a_region_challenge_looks_where_he_wants_while_the_runner_climbs(bool scrolls)
    {
        var challenge = Challenge();
        challenge.RefreshTiers();
        var map = UGUIRegionChallengeConstruct.Create(Canvas.Create("page").Object, Frame.Sized(600, 200));
        map.Show(challenge, 200, from: 0);
        if (scrolls)
        {
            // A drag by 60 upwards from the middle. The tick after each step lets the view take in
            // that touch before the next one changes it.
            Input.Current.Touch(0, Screen.Current.ToPixels(default));
            _world.Tick();
            Input.Current.Drag(0, Screen.Current.ToPixels(new(0, 60)));
            _world.Tick();
            Input.Current.Lift(0, Screen.Current.ToPixels(new(0, 60)));
        }
        // Gives the runner 180 ticks to climb from 0 to the last goal. The view follows him into
        // the upper half of its range, unless the player has scrolled; then it has to stay below
        // the middle.
        for (int i = 0; i < 180; i++)
            _world.Tick();
        Assert.Equal(scrolls, map.Object.Below<ScrollView>()!.Share.Y < 0.5f);
    }

    /// <summary>Another one would take the rules of the last challenge along.</summary>
    [Fact]
    public void Whoever_starts_a_region_challenge_that_has_just_ended_is_back_in_usual_runs()
    {
        // The RunKit brings a world of its own, so the one from the constructor is closed first.
        // Restart works on _world and does not fit into tests of this kind.
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        ZPWorldInfo.RegionMgr.ProcessRegionDisplayInfo(new() { RegionID = 0 });
        Challenges.AddRegionChallengeData(Challenge());
        var challenge = Challenges.Challenges[0];
        Assert.Equal(RegionChallengePlayStatus.Success, RegionChallengeHelper.PlayChallenge(challenge));
        run.Until(() => run.Game.InProgress);
        run.Game.QuitGame(inSave: true);
        run.Until(() => run.Game.ActiveGameState == run.Game.ReadyState);
        // Makes sure that the first run really brought the rules of the challenge. Without this,
        // finding no settings at the end would prove nothing.
        Assert.NotNull(run.Game.Stage.CurrentGameType.Settings);
        _now = challenge.EndDate.AddSeconds(1);
        // One second after its end the challenge cannot be activated any more. The call then has
        // to bring the game back to the ready state with a game type that carries no settings.
        Assert.Equal(RegionChallengePlayStatus.ActivateFailed, RegionChallengeHelper.PlayChallenge(challenge));
        run.Until(() => run.Game.ActiveGameState == run.Game.ReadyState && run.Game.Stage.CurrentGameType.Settings is null);
    }

    [Fact]
    public void A_character_who_is_the_prize_of_a_region_challenge_shows_the_time_left()
    {
        _now = _start.AddHours(-1);
        var announced = Challenge();
        announced.TierRewards[2].Rewards.Insert(0, new() { Type = RewardType.Character, Value = 5 });
        Challenges.AddRegionChallengeData(announced);
        // The challenge is only announced, as it starts an hour from now. It still has to be
        // loaded after a restart and not be dropped as one that is not running.
        Restart();
        Assert.Single(Challenges.Challenges);
        CharacterData prize = new() { BundleInfo = { CharacterID = 5 } };
        CharacterManager.SharedInstance.Put(prize);
        Challenges.Refresh();
        // The character is not limited before the challenge begins. On day 1 the Refresh makes him
        // so, with 6 - 1 = 5 days left.
        Assert.False(prize.IsLimited);

        _now = _start.AddDays(1);
        Challenges.Refresh();
        Assert.Equal(TimeSpan.FromDays(5), prize.GetLimitedTimeRemainingOnItem(isTimerCheck: true));
    }

    [Fact]
    public void Runs_in_a_region_challenge_reach_its_tiers_until_the_player_leaves_it()
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        ZPWorldInfo.RegionMgr.ProcessRegionDisplayInfo(new() { RegionID = 0 });
        // The challenge goes through its text form, as a downloaded one would. Its goals are 20,
        // 45 and 9000 at the start, and only the last one grows, to 9500 after three days.
        Challenges.AddRegionChallengeData(
            RegionChallengeData.Read(
                Text(
                    Challenge(
                        instant: true,
                        filter: ObjectiveFilterType.WithoutCoins,
                        scales: [Goals(0, 20, 45, 9000), Goals(3 * 86400, 20, 45, 9500)]
                    )
                )
            )!
        );
        Assert.Equal(RegionChallengePlayStatus.Success, RegionChallengeHelper.PlayChallenge(Challenges.GetFeatureChallenge()));
        run.Until(() => run.Game.InProgress);
        run.RunTo(30);
        Assert.Equal([20], run.Screens.Tiers);
        // What came before a coin counts as long as nothing longer follows.
        run.Game.Goals.Break(ObjectiveFilterType.WithoutCoins);
        run.RunTo(40);
        int first = run.Game.Challenge.Value;
        // The rule was broken at about 30 metres, and the way up to 40 must not be added. Had
        // those ten metres counted, the value would lie above this range.
        Assert.InRange(first, 20, 26);
        run.Game.QuitGame(inSave: true);
        run.Tick(2);
        // The run reached the goal of 20 but not that of 45, so the results list the sets for
        // tiers 0 and 1.
        Assert.Equal([1, 10], PostGameInfo.Last.GlobalChallengeRewards.Select(r => r.Value));

        // The next run goes on from there; one that is given up counts for nothing.
        run.Start().RunTo(30);
        // The value on screen starts from the result already saved, and this run adds its own 20
        // to 26 metres. Given up without saving, it leaves the stored result at first.
        Assert.InRange(run.Game.Challenge.Value, first + 20, first + 26);
        run.Game.QuitGame(inSave: false);
        run.Until(() => run.Game.ActiveGameState == run.Game.ReadyState);
        Assert.Equal(first, Player.RegionChallengePlayerDataMgr.GetRegionChallengeEarnedStatValue(7));

        // Days later the player runs for the challenge again, by that day's goals: he needs no reminder.
        _now = _start.AddDays(3);
        run.Start();
        // Exactly three days after the start the second step applies. The run must take that day's
        // goals, although the challenge was added with those of the first day.
        Assert.Equal(9500, run.Game.Challenge.Played!.CurrentTiers[^1].TierGoalStatValue);
        run.Game.QuitGame(inSave: true);
        run.Until(() => run.Game.ActiveGameState == run.Game.ReadyState);
        RegionChallengeAlerts.Check();
        Assert.Empty(ZPAlertManager.Current.AlertsToShowOnNoticeBoard());
        // Read again, because the run just saved may have added some metres. The check after the
        // end of the challenge compares with this value.
        first = Player.RegionChallengePlayerDataMgr.GetRegionChallengeEarnedStatValue(7);

        // A usual run in between has the usual rules.
        ZPMenu.StartUsualGame();
        run.Until(() => run.Game.InProgress);
        Assert.Equal((null, null), (run.Game.Challenge.Played, Challenges.ActiveChallenge));
        run.Game.QuitGame(inSave: true);
        run.Until(() => run.Game.ActiveGameState == run.Game.ReadyState);
        // Goes back to the challenge, so that it is the active one when its time runs out. The
        // next Start must then notice the end by itself, count nothing and leave no challenge
        // active.
        RegionChallengeHelper.PlayChallenge(Challenges.GetFeatureChallenge());
        run.Until(() => run.Game.InProgress);
        run.Game.QuitGame(inSave: false);
        run.Until(() => run.Game.ActiveGameState == run.Game.ReadyState);

        // The challenge is over: another run does not count for it.
        _now = _start.AddDays(7);
        run.Start().Game.QuitGame(inSave: true);
        run.Until(() => run.Game.ActiveGameState == run.Game.ReadyState);
        Assert.Equal(first, Player.RegionChallengePlayerDataMgr.GetRegionChallengeEarnedStatValue(7));
        Assert.Null(Challenges.ActiveChallenge);
    }

    /// <summary>The runner climbs along the bar on which the number stands.</summary>
    [Fact]
    public void The_runner_on_the_bar_of_a_region_challenge_never_covers_its_number()
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        Challenges.AddRegionChallengeData(Challenge());
        Assert.True(Challenges.ActivateChallenge(Challenges.Challenges[0]));
        run.Start();
        var bar = UGUIZPHUD.Create().RegionChallenge;
        bar.InitializeForRun();
        var number = bar.Object.Find("Value")!.Get<Label>()!;
        // Goes past the last goal of 200, to see also that the number stays free while the runner
        // waits at the full end of the bar.
        for (int value = 0; value <= 240; value += 5)
        {
            bar.SetRegionChallengeProgress(value);
            foreach (int end in (int[])[0, number.Text.Length])
            {
                // The place of the first and the last edge of the number, as a share of the width
                // of its label. This is compared with the runner's share of the bar, value / 200
                // and at most 1. At 100 metres he stands at 0.5, so both ends must lie below 0.35
                // or above 0.65.
                float place = (number.PlaceOf(end).Middle.X - number.Box.Min.X) / number.Box.Width;
                Assert.True(MathF.Abs(place - MathF.Min(value / 200f, 1)) > 0.15f, $"{value} stands at {place:0.0}");
            }
        }
    }

    [Fact]
    public void The_last_panel_after_a_run_for_a_region_challenge_tells_how_long_that_still_lasts()
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        ZPWorldInfo.RegionMgr.ProcessRegionDisplayInfo(new() { RegionID = 0 });
        Challenges.AddRegionChallengeData(Challenge());
        Assert.Equal(RegionChallengePlayStatus.Success, RegionChallengeHelper.PlayChallenge(Challenges.Challenges[0]));
        run.Until(() => run.Game.InProgress);
        run.RunTo(30);
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        run.Game.QuitGame(inSave: true);
        run.Until(() => ui.ActiveMenu is UGUIPostGameScreen);
        // Goes through the panels after the run one by one: an open dialog is closed first,
        // otherwise a press anywhere leads on, and 40 ticks let the next panel appear. The limit
        // of 30 keeps the test from hanging, so the result is asserted after the loop.
        for (int i = 0; i < 30 && !IsTold(); i++)
        {
            if (ui.ActiveDialog is { } dialog)
                dialog.OnBackButtonPressed();
            else
                ui.ActiveMenu!.Object.Find("Anywhere")!.Get<Button>()!.Press();
            run.Tick(40);
        }
        Assert.True(IsTold());

        // The label must also have a width. One that holds the text but takes up no room on the
        // screen does not count as told.
        bool IsTold() =>
            ui.ActiveMenu!.Object.AllBelow<Label>().Exists(static label => label.Text.Contains("还剩") && label.Object.Area!.Size.X > 0);
    }

    [Fact]
    public void The_marks_on_the_bar_of_a_region_challenge_follow_its_growing_goals()
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        Challenges.AddRegionChallengeData(Challenge(scales: [Goals(0, 100, 200), Goals(2 * 86400, 100, 400)]));
        Assert.True(Challenges.ActivateChallenge(Challenges.Challenges[0]));
        run.Start();
        var bar = UGUIZPHUD.Create().RegionChallenge;
        // The first mark stands at 100 / 200 = 0.5 of the bar at the start, and at 100 / 400 =
        // 0.25 after two days, which gives a ratio of 2. The left call runs first, so the clock
        // only moves forward.
        Assert.Equal(2, Mark() / Mark(days: 2), 0.1f);

        float Mark(int days = 0)
        {
            // The order matters: the clock decides the tiers, and the bar places its marks by the
            // tiers when it is initialized. The middle of the mark is measured, so its own width
            // does not distort the ratio.
            _now = _start.AddDays(days);
            Challenges.Challenges[0].RefreshTiers();
            bar.InitializeForRun();
            var area = bar.Object.Find("Tiers")!.Find("Tier")!.Area!;
            return area.Position.X + area.Size.X / 2;
        }
    }

    /// <summary>The button for usual runs lies beside the one for the challenge.</summary>
    /// <param name="isLeaving">He was in its region, and is on his way home.</param>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Menus_are_blocked_while_the_region_of_a_challenge_loads(bool isLeaving)
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        run.Travel(static _ => { });
        // In this case the player has reached region 0 and another load is already under way to
        // region 4 when the challenge asks for region 0 again. The block has to hold, and the run
        // must still begin in region 0.
        if (isLeaving)
        {
            run.Game.Stage.LoadRegion(0, RegionLoadType.None);
            run.Until(() => run.Game.Stage.GameRegionID == 0 && run.Game.ActiveGameState == run.Game.ReadyState);
            run.Game.Stage.LoadRegion(4, RegionLoadType.None);
        }
        Challenges.AddRegionChallengeData(Challenge());
        Assert.Equal(RegionChallengePlayStatus.Success, RegionChallengeHelper.PlayChallenge(Challenges.Challenges[0], isCovered: true));
        // Asked directly after the call, before any tick: a single frame without the block would
        // be enough to press the button beside it.
        Assert.True(run.Screens.IsBlocked);
        run.Until(() => run.Game.InProgress);
        Assert.Equal((false, 0), (run.Screens.IsBlocked, run.Game.Stage.GameRegionID));
    }

    [Fact]
    public void The_page_of_a_region_challenge_is_blocked_until_its_region_is_loaded()
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        run.Travel(static _ => { });
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        ZPWorldInfo.RegionMgr.DisplayData.TryAdd(0, new());
        Challenges.AddRegionChallengeData(RegionChallengeData.Read(Text(Challenge()))!);
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Global);
        // Gives the page a few ticks to be built, as its play button is pressed next. Here the
        // block is asked of the interface, for the very menu that holds the page.
        run.Tick(5);
        ui.ActiveMenu!.Object.Below<UGUIRegionChallengePage>()!.PlayButtonClicked();
        Assert.True(ui.IsBlocked(ui.ActiveMenu));
        run.Until(() => run.Game.InProgress);
        Assert.Equal((false, 0), (ui.IsBlocked(ui.ActiveMenu), run.Game.Stage.GameRegionID));
    }

    /// <summary>The metres of a lesson are taken back at its end.</summary>
    [Fact]
    public void Metres_of_a_lesson_reach_no_tier_of_a_region_challenge()
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        Challenges.AddRegionChallengeData(Challenge(scales: [Goals(0, 40, 9000)]));
        Assert.True(Challenges.ActivateChallenge(Challenges.Challenges[0]));
        // Stops at 20, well below the goal of 40, so that no tier has been reached when the lesson
        // begins.
        run.Start().RunTo(20);
        GameProfile.SharedInstance.ProfileData.ShowTutorial = true;
        run.Game.Stage.TrackMgr.AvailableZones[0]
            .Object.Add(
                new ZP2TutorialTrackPacing { TutorialMilestones = [new() { TutorialTrackQueue = TrackKit.Section([0, 0, 0, 0]) }] }
            );
        int before = run.Game.Challenge.Value;
        run.Game.Tutorials.Prepare();
        // The metres run are now past the goal of 40, but those of the lesson do not count: the
        // value is still that of before and no tier is reported. After the lesson the count goes
        // on and reaches the tier.
        run.Until(() => run.Game.Tally.Stats.DistanceTraveled > 45);
        Assert.Equal((true, 0, before), (run.Game.Tutorials.IsActive, run.Screens.Tiers.Count, run.Game.Challenge.Value));
        run.Until(() => run.Screens.Tiers.Count > 0);
        Assert.False(run.Game.Tutorials.IsActive);
    }

    /// <summary>A new version may lead elsewhere while its player is still where the old one has sent him.</summary>
    [Fact]
    public void Leaving_a_region_challenge_leads_to_a_region_that_the_player_may_run_in()
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        var regions = run.Travel(static _ => { });
        // The precondition of the test: the player may not run in the region he is in. The
        // challenge is only activated and not played, so he is still there when he leaves it, and
        // has to be taken to the default region.
        Assert.False(regions.IsAvailableToPlay(run.Game.Stage.NextRegion));
        Challenges.AddRegionChallengeData(Challenge());
        Assert.True(Challenges.ActivateChallenge(Challenges.Challenges[0]));
        RegionChallengeHelper.ExitChallenge();
        run.Until(() => run.Game.Stage.GameRegionID == RegionManager.DefaultRegionID);
    }

    [Fact]
    public void The_notice_board_reminds_of_a_region_challenge_that_is_unplayed_or_lost_a_tier()
    {
        ZPWorldInfo.RegionMgr.ProcessRegionDisplayInfo(new() { RegionID = 0 });
        Challenges.AddRegionChallengeData(
            RegionChallengeData.Read(Text(Challenge(scales: [Goals(0, 100, 200), Goals(172800, 300, 900)])))!
        );
        var challenge = Challenges.GetFeatureChallenge()!;
        Assert.Equal(0, Calls());
        _now = _start.AddHours(25);
        Assert.Equal(1, Calls());
        // A second check must not put up a second notice for the same challenge.
        Assert.Equal(1, Calls());

        // A player who takes part is not reminded, until the goals have grown above his results.
        var progress = Earn(challenge, 250);
        // After 25 hours the first goal has grown to 200, halfway from 100 to 300. The 250 metres
        // still hold tier 1, so the reminder from before goes away.
        progress.LastTierCompleted = 1;
        Assert.Equal(0, Calls());
        _now = _start.AddDays(3);
        // On day 3 the first goal is 300, above the 250 metres, and tier 1 is lost. Calls has to
        // stand first in the pair, because its check is what lowers LastTierCompleted to 0. Once
        // the loss has been shown to the player, the notice is gone.
        Assert.Equal((1, 0), (Calls(), progress.LastTierCompleted));
        RegionChallengeAlerts.ShowTierFall(challenge);
        Assert.Equal(0, Calls());

        static int Calls()
        {
            RegionChallengeAlerts.Check();
            return ZPAlertManager.Current.AlertsToShowOnNoticeBoard().Count;
        }
    }

    [Fact]
    public void The_notice_of_a_region_challenge_tells_the_time_that_is_left_when_it_is_read()
    {
        ZPWorldInfo.RegionMgr.ProcessRegionDisplayInfo(new() { RegionID = 0 });
        Challenges.AddRegionChallengeData(RegionChallengeData.Read(Text(Challenge()))!);
        Earn(Challenges.Challenges[0], 50);
        // 132 of the 144 hours have passed, so 12 are left. The notice is fetched once and read
        // twice, with no check in between, so its message has to be worked out when it is read.
        _now = _start.AddHours(5.5 * 24);
        RegionChallengeAlerts.Check();
        var notice = ZPAlertManager.Current.AlertsToShowOnNoticeBoard().Single();
        Assert.Contains("12时0分", notice.Message);
        _now = _now.AddHours(10);
        Assert.Contains("2时0分", notice.Message);
    }

    /// <summary>A server announces another challenge in the place of the one that came with the game.</summary>
    [Fact]
    public void The_notice_board_does_not_remind_of_a_replaced_region_challenge()
    {
        ZPWorldInfo.RegionMgr.ProcessRegionDisplayInfo(new() { RegionID = 0 });
        var own = RegionChallengeData.Read(Text(Challenge()))!;
        own.IsShipped = true;
        Challenges.AddRegionChallengeData(own);
        _now = _start.AddHours(25);
        RegionChallengeAlerts.Check();
        Assert.Single(ZPAlertManager.Current.AlertsToShowOnNoticeBoard());
        Challenges.AddRegionChallengeData(Challenge(id: 8));
        // No check runs after the new challenge is added. The notice of the shipped one must
        // disappear by itself as soon as another takes its place.
        Assert.Empty(ZPAlertManager.Current.AlertsToShowOnNoticeBoard());
    }

    /// <summary>The goals have grown above the player's results, and he runs at once.</summary>
    [Theory]
    [InlineData(30, 0)]
    [InlineData(5, 1)]
    public void A_tier_regained_in_the_next_run_is_not_reported_as_lost(float metres, int calls)
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        ZPWorldInfo.RegionMgr.ProcessRegionDisplayInfo(new() { RegionID = 0 });
        Challenges.AddRegionChallengeData(RegionChallengeData.Read(Text(Challenge(scales: [Goals(0, 20, 9000), Goals(86400, 50, 9000)])))!);
        // 30 metres had reached the goal of 20. By day 2 it is 50: a run to 30 brings the total to
        // at least 50 and wins the tier back, while a run to 5 leaves it short, and the loss is
        // reported.
        Earn(Challenges.Challenges[0], 30).LastTierCompleted = 1;
        _now = _start.AddDays(2);
        // In the case that regains the tier, the loss is noticed before the run, so a notice that
        // is already up has to go away again afterwards.
        if (calls == 0)
            RegionChallengeAlerts.Check();
        Assert.Equal(RegionChallengePlayStatus.Success, RegionChallengeHelper.PlayChallenge(Challenges.Challenges[0]));
        run.Until(() => run.Game.InProgress);
        run.RunTo(metres);
        run.Game.QuitGame(inSave: true);
        run.Until(() => run.Game.ActiveGameState == run.Game.ReadyState);
        RegionChallengeAlerts.Check();
        Assert.Equal(calls, ZPAlertManager.Current.AlertsToShowOnNoticeBoard().Count);
    }

    /// <summary>Ships the same challenge for each week.</summary>
    static void Ship()
    {
        // The packed list has to be in the resources before it is unpacked, and unpacked before
        // the calendar loads its file.
        Resources.Put(
            ShippedConfigManager.ResourcePath,
            new TextAsset { Text = ShippedConfigManager.Pack([(RegionChallengeCalendar.FileName, ShippedList.Write([Challenge()]))]) }
        );
        ShippedConfigManager.UnpackConfigFiles();
        RegionChallengeCalendar.LoadFile();
    }

    [Fact]
    public void A_shipped_region_challenge_is_open_only_while_its_region_is_configured()
    {
        Ship();
        Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        Challenges.Refresh();
        Assert.False(RegionChallengeHelper.DetermineQuickAccessState(out _, out _, out _));
        // Only this changes between the two questions: the player has run before and the challenge
        // is loaded in both cases. The missing region alone must keep the challenge closed.
        ZPWorldInfo.RegionMgr.ProcessRegionDisplayInfo(new() { RegionID = 0 });
        Assert.True(RegionChallengeHelper.DetermineQuickAccessState(out _, out _, out _));
    }

    [Fact]
    public void A_game_that_stayed_open_for_weeks_shows_the_present_region_challenge()
    {
        Ship();
        ZPWorldInfo.RegionMgr.ProcessRegionDisplayInfo(new() { RegionID = 0 });
        Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        Challenges.Refresh();
        // No restart and no Refresh follow. The question itself has to notice that the challenge
        // of the first week is over and bring up the one that starts on day 14.
        _now = _now.AddDays(14);
        Assert.True(RegionChallengeHelper.DetermineQuickAccessState(out var challenge, out bool isRunning, out _));
        Assert.Equal((true, _start.AddDays(14)), (isRunning, challenge.StartDate));
    }

    /// <summary>A new device has to fetch the challenge first, and its title is already open.</summary>
    [Fact]
    public void The_title_screen_leads_to_the_prize_of_a_region_challenge_that_is_downloaded_late()
    {
        _world.Dispose();
        using var run = new RunKit { World = { Clock = { Calendar = () => _now } } };
        _now = _start.AddDays(7);
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ui.PushMenu("FE_Title");
        run.Tick(120);
        // The title must already be in front when the challenge arrives, otherwise the test would
        // not show that it reacts to a late download. The player's result comes from his profile,
        // and the data of the challenge, which ended on day 6, only after that.
        Assert.IsType<UGUITitleScreen>(ui.Foremost);
        Earn(Challenge(), 150);
        Challenges.AddRegionChallengeData(Challenge());
        run.Until(() => ui.ActiveMenu is UGUIChallengeScreen);
    }

    /// <summary>
    /// The files of the player's challenges stayed on the old device, and the server knows only those that it has announced.
    /// </summary>
    [Fact]
    public void The_prize_of_a_shipped_region_challenge_is_paid_on_a_new_device_too()
    {
        Ship();
        // Last week's challenge ended a day before _start. Only the player's result is set; the
        // challenge itself is never added, so it has to be taken from the calendar again to pay
        // set 1.
        Earn(RegionChallengeCalendar.At(_start.AddDays(-7))!, 150);
        // Nothing lies at this address, so a download cannot help. The ticks below give an attempt
        // the time to fail.
        _world.Settings.Set("AssetBundleURL", _folder + "/server/Bundles/");
        RegionChallengeDownloadManager.Instance.ProcessPromoRegionChallengeConfigs();
        Challenges.Refresh();
        for (int i = 0; i < 5; i++)
            _world.Tick();
        Assert.Equal([10], RegionChallengeRewards.AwardChallenge(Player, Challenges.GetUnRewardedChallenge()!).Select(r => r.Value));
    }

    /// <summary>The configuration tells of a challenge that can be downloaded.</summary>
    static void Announce(long version, int days = 6)
    {
        var announced = new RegionChallengeDownloadConfigData();
        // Only the number, the version and the two dates are announced. The goals and rewards have
        // to be fetched from the server afterwards.
        announced.FromDict(
            new()
            {
                ["CG"] = 7L,
                ["CV"] = version,
                ["CSD"] = Epoch.ClockSeconds(_start),
                ["CED"] = Epoch.ClockSeconds(_start.AddDays(days)),
            }
        );
        Assert.True(new PromoFile().ProcessPromo(announced.Serialize()));
    }

    /// <summary>He played last before its end was brought forward, and comes again after it.</summary>
    [Fact]
    public void A_region_challenge_that_was_ended_early_ends_for_whoever_comes_later()
    {
        string server = Path.Combine(_folder, "server");
        _world.Settings.Set("AssetBundleURL", server + "/Bundles/");
        Challenges.AddRegionChallengeData(Challenge());
        var shorter = Challenge(version: 2);
        shorter.EndDate = _start.AddDays(2);
        // A server keeps its files beside the Bundles folder, by number and version:
        // GlobalChallenges/7/2/7.json.
        string file = Path.Combine(server, "GlobalChallenges", "7", "2", "7.json");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, Text(shorter));
        // By the announcement the challenge ended on day 2, yet the player still holds version 1,
        // which would run until day 6. The new version must therefore be fetched although it is
        // over.
        _now = _start.AddDays(3);
        Announce(2, days: 2);
        RegionChallengeDownloadManager.Instance.ProcessPromoRegionChallengeConfigs();
        for (int i = 0; i < 5; i++)
            _world.Tick();
        Assert.Equal(2, Challenges.GetChallenge(7)?.Version);
    }

    /// <summary>The version stays the same while an author tries a challenge out.</summary>
    [Fact]
    public void Authors_of_a_region_challenge_see_each_change_at_once_and_their_misspelt_keys_in_the_log()
    {
        List<string> told = [];
        _world.Journal.Written += (severity, text) =>
        {
            if (severity > Severity.Info)
                told.Add(text);
        };
        _world.Settings.Set("RegionChallengeTestURL", _folder);
        Announce(1);
        var written = Challenge();
        Assert.Empty(Try("Dash"));
        written.TierRewards[1].Rewards[0] = new() { Type = RewardType.Pet, Value = 77 };
        Assert.Contains("Pet 77", Assert.Single(Try("Hop")));
        // Starts from a fresh challenge, so that the unknown pet is not reported again. Then one
        // unknown key is added and a reward type is misspelt; both must appear in a single line of
        // the log.
        written = Challenge();
        Assert.EndsWith(
            "region challenge 7: \"Ir\", \"T\" without effect in this game",
            Assert.Single(Try("Jump", ("{\"ID\"", "{\"Ir\":true,\"ID\""), ("\"T\":\"Coins\"", "\"T\":\"Coin\"")))
        );

        List<string> Try(string title, params (string Right, string Wrong)[] slips)
        {
            // The same list is returned every time, so it is emptied first and must be read before
            // the next try.
            told.Clear();
            written.Title = title;
            // Replace changes every occurrence, so the misspelt type stands in all three reward
            // sets, while the log is expected to name its key once.
            File.WriteAllText(
                Path.Combine(_folder, "7.json"),
                slips.Aggregate(Text(written), static (text, slip) => text.Replace(slip.Right, slip.Wrong))
            );
            RegionChallengeDownloadManager.Instance.ProcessPromoRegionChallengeConfigs();
            for (int i = 0; i < 5; i++)
                _world.Tick();
            Assert.Equal(title, Challenges.GetChallenge(7)?.Title);
            return told;
        }
    }

    [Fact]
    public void Announced_region_challenges_are_downloaded_as_soon_as_the_server_can_be_reached()
    {
        string server = Path.Combine(_folder, "server");
        _world.Settings.Set("AssetBundleURL", server + "/Bundles/");
        // First with the network switched off: the challenge is announced, but nothing can be
        // fetched yet.
        _world.Settings.Set(KorvexNetworkHelper.OnlineSetting, 0);
        Announce(2);
        var downloads = RegionChallengeDownloadManager.Instance;
        Ask(downloads.ProcessPromoRegionChallengeConfigs);
        Assert.Empty(Challenges.Challenges);

        // The server is there, and has something else under that name.
        _world.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        string file = Path.Combine(server, "GlobalChallenges", "7", "2", "7.json");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, Text(Challenge(id: 99)));
        // Asks for the download alone. The announcement was already taken in while there was no
        // network, and has to be remembered until now. The file holds number 99 instead of 7, so
        // it is not accepted.
        Ask(downloads.DownloadRegionChallenges);
        Assert.Empty(Challenges.Challenges);

        // The author began with a copy of one that shipped with the game, and it goes before that one.
        Ship();
        Challenges.Refresh();
        var written = Challenge(version: 2);
        // The copy still says that it was shipped. It must be treated as a downloaded challenge
        // all the same, or it would not go before the shipped one.
        written.IsShipped = true;
        File.WriteAllText(file, Text(written));
        Ask(downloads.ProcessPromoRegionChallengeConfigs);
        Assert.Equal(7, Challenges.GetFeatureChallenge()!.ID);

        // A player who has changed his device gets the prize also when the challenge is over.
        Earn(Challenges.GetChallenge(7)!, 150);
        // Takes away the local copy, so that after the restart only the player's result is left,
        // as on a new device. Settings and announcement have to be given again, because they
        // belonged to the old world.
        File.Delete(Path.Combine(_folder, "GlobalChallenges", "7.json"));
        _now = _start.AddDays(7);
        Restart();
        _world.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        _world.Settings.Set("AssetBundleURL", server + "/Bundles/");
        Announce(2);
        Ask(RegionChallengeDownloadManager.Instance.ProcessPromoRegionChallengeConfigs);
        Assert.Equal(7, Challenges.GetUnRewardedChallenge()?.ID);

        // The download is not finished when the question returns; five ticks let it complete
        // before the result is checked.
        void Ask(Action question)
        {
            question();
            for (int i = 0; i < 5; i++)
                _world.Tick();
        }
    }
}
