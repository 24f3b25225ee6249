/*
 * Plays runs through RunKit and checks what they leave behind in a player's objectives, weekly,
 * friend and region challenges. A test puts goals straight into objectivesActive, or lists them in
 * ObjectivesManager.Objectives and lets FillActiveObjectives choose, and then starts a run. It
 * writes the run's results into Stats by hand after the start and ends the run with QuitGame,
 * whose inSave decides whether the results count. Awards, PostGameInfo and newly chosen goals are
 * read a few ticks later. Other tests need no run: they move the calendar or write goals to a
 * dictionary and read them back, as a restart would.
 */
namespace Zephyrine.Tests;

public sealed class GoalTests : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the kit exists before the active profile is
    /// asked for; keep this order. xUnit makes a new instance of the class for each test case, and
    /// with it a new kit.
    /// </summary>
    readonly RunKit _kit = new();
    readonly PlayerStats _player = GameProfile.GetActiveUserData();
    /// <summary>
    /// Looked up at each use and not kept in a field, so a test that starts several runs writes to
    /// the statistics the tally holds at that moment.
    /// </summary>
    GameStats Stats => _kit.Game.Tally.Stats;

    public void Dispose() => _kit.Dispose();

    /// <summary>
    /// Without further arguments the goal must be reached within one run, has no filter and comes
    /// first in difficulty. It has no progress yet; tests that need some set EarnedStatValue
    /// afterwards. The reward is one point of score multiplier, which the test of completed
    /// objectives counts on.
    /// </summary>
    static ObjectiveProtoData Goal(
        int id,
        ObjectiveType type,
        int target,
        ObjectiveTimeType time = ObjectiveTimeType.PerRun,
        ObjectiveFilterType without = ObjectiveFilterType.None,
        int difficulty = 0
    ) =>
        new()
        {
            ID = id,
            ObjType = type,
            StatValue = target,
            TimeType = time,
            FilterType = without,
            Difficulty = difficulty,
            ObjectiveRewardData = new() { Type = RewardType.ScoreMultiplier, Value = 1 },
        };

    /// <summary>
    /// It is the pair of type and time that is judged: Jumps can be reached within a run but not
    /// over a lifetime, and Runs cannot be reached within one run.
    /// </summary>
    [Theory]
    [InlineData(ObjectiveType.Jumps, ObjectiveTimeType.PerRun, true)]
    [InlineData(ObjectiveType.SoldArtifacts, ObjectiveTimeType.OverTime, true)]
    [InlineData(ObjectiveType.UnlockPets, ObjectiveTimeType.OverTime, false)]
    [InlineData(ObjectiveType.Runs, ObjectiveTimeType.PerRun, false)]
    [InlineData(ObjectiveType.Jumps, ObjectiveTimeType.LifeTime, false)]
    public void The_log_names_a_configured_goal_that_nobody_can_reach(ObjectiveType type, ObjectiveTimeType time, bool isReachable)
    {
        List<string> complaints = [];
        // Must listen before the goal is read, because the complaint is written while FromDict
        // works.
        World.Current.Journal.Written += (_, text) => complaints.Add(text);
        new ObjectiveProtoData().FromDict(Goal(1, type, 5, time).ToDict());
        Assert.Equal(isReachable, !complaints.Exists(text => text.Contains("GoalKinds")));
    }

    /// <summary>Nobody could reach a goal that asks for such a number.</summary>
    [Fact]
    public void Every_number_in_GameStats_is_counted_by_some_code()
    {
        // GameStats itself is left out of the search, so a number that only its own class touches
        // still counts as idle.
        var counted = GameCode.FindUsed([GameCode.Store], except: static type => type == typeof(GameStats));
        // Only fields of value types are numbers here; arrays and other objects are passed over.
        // The names are joined so that a failure shows all idle fields at once.
        string idle = string.Join(
            ' ',
            from number in typeof(GameStats).GetFields()
            where number.FieldType.IsValueType && !counted.Contains(GameCode.IdOf(number))
            select number.Name
        );
        Assert.True(idle == "", $"No run ever raises these numbers of GameStats: count them in RunTally: {idle}");
    }

    /// <summary>
    /// The target is 500. Within one run, 400 coins fall short and leave 0, while 600 are cut to
    /// 500. Over time the coins are added to what was there: 300 + 150 = 450, and 300 + 900 is cut
    /// to 500. A lifetime goal takes the player's total instead: 30 from earlier runs + 100 = 130.
    /// </summary>
    [Theory]
    [InlineData(ObjectiveTimeType.PerRun, 0, 400, 0)]
    [InlineData(ObjectiveTimeType.PerRun, 0, 600, 500)]
    [InlineData(ObjectiveTimeType.OverTime, 300, 150, 450)]
    [InlineData(ObjectiveTimeType.OverTime, 300, 900, 500)]
    [InlineData(ObjectiveTimeType.LifeTime, 0, 100, 130)]
    public void A_finished_run_adds_its_coins_to_the_players_goals(ObjectiveTimeType time, int before, int coins, int after)
    {
        // Only the lifetime row may show these 30 coins; in the others they would betray a goal
        // that reads the wrong total.
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalCoinsCollected, 30);
        var goal = Goal(1, ObjectiveType.CollectCoins, 500, time);
        goal.EarnedStatValue = before;
        _player.objectivesActive = [goal];
        _kit.Start();
        Stats.CoinCountTotal = coins;
        _kit.Game.QuitGame(inSave: true);
        Assert.Equal(after, goal.EarnedStatValue);
    }

    [Fact]
    public void A_run_that_is_given_up_adds_nothing_to_the_players_goals()
    {
        // A goal over time would keep even a part of its target, so jumps that were wrongly
        // credited could not go unnoticed.
        var goal = Goal(1, ObjectiveType.Jumps, 5, ObjectiveTimeType.OverTime);
        _player.objectivesActive = [goal];
        _kit.Start();
        Stats.JumpsThisRun = 9;
        // The game runs on with nine jumps in its tally, more than the goal asks for, before the
        // player gives up.
        _kit.Tick(2);
        _kit.Game.QuitGame(inSave: false);
        Assert.Equal((0, 0), (goal.EarnedStatValue, goal.InGameStatValue));
    }

    /// <summary>
    /// The stumble at 120 metres becomes the new starting point, so at 150 metres the goal stands
    /// at 150 - 120 = 30.
    /// </summary>
    [Fact]
    public void A_goal_without_stumbling_counts_anew_from_each_stumble()
    {
        var goal = Goal(1, ObjectiveType.Distance, 5000, without: ObjectiveFilterType.WithoutStumble);
        _player.objectivesActive = [goal];
        _kit.Start();
        Stats.DistanceTraveled = 120;
        _kit.Game.Tally.UpdateStatsOnStumble();
        Assert.Equal(0, goal.InGameStatValue);
        Stats.DistanceTraveled = 150;
        // Stats was written by hand, so the goals have to be told to look at it again. The stumble
        // above needed no such call: UpdateStatsOnStumble brings them up to date itself.
        _kit.Game.Goals.UpdateAll();
        Assert.Equal(30, goal.InGameStatValue);
    }

    /// <summary>
    /// The coin comes at 120 metres. The goal of 5000 is not reached by then and begins again,
    /// which gives 150 - 120 = 30. The goal of 110 was already reached and keeps its 110, although
    /// UpdateAll had not been called before the coin.
    /// </summary>
    [Fact]
    public void A_goal_without_coins_counts_anew_from_every_coin_wherever_it_comes_from()
    {
        var goal = Goal(1, ObjectiveType.Distance, 5000, without: ObjectiveFilterType.WithoutCoins);
        var reached = Goal(2, ObjectiveType.Distance, 110, without: ObjectiveFilterType.WithoutCoins);
        _player.objectivesActive = [goal, reached];
        _kit.Start();
        Stats.DistanceTraveled = 120;
        // The coin comes as a part of a barrel and through the tally, not as a coin picked up from
        // the track.
        _kit.Game.Tally.NotifyItemPickedUp(BonusItemType.YellowBarrelPortion);
        Stats.DistanceTraveled = 150;
        _kit.Game.Goals.UpdateAll();
        Assert.Equal((30, 110), (goal.InGameStatValue, reached.InGameStatValue));
    }

    /// <summary>
    /// About 20 metres are run before the lesson and the rest in it. The run goes past 45 metres,
    /// beyond the goal's 40, so a goal that counted the lesson would show 40 and miss the range of
    /// 1 to 25.
    /// </summary>
    [Fact]
    public void Metres_of_a_lesson_do_not_count_for_a_goal_in_the_pause_menu()
    {
        var goal = Goal(1, ObjectiveType.Distance, 40);
        _player.objectivesActive = [goal];
        _kit.Start().RunTo(20);
        GameProfile.SharedInstance.ProfileData.ShowTutorial = true;
        // The zone needs its lesson before Prepare is called, since the lesson must be there to be
        // found; the last but one assertion makes sure that it really runs.
        _kit.Game.Stage.TrackMgr.AvailableZones[0]
            .Object.Add(
                new ZP2TutorialTrackPacing { TutorialMilestones = [new() { TutorialTrackQueue = TrackKit.Section([0, 0, 0, 0]) }] }
            );
        _kit.Game.Tutorials.Prepare();
        _kit.Until(() => Stats.DistanceTraveled > 45);
        // Pausing comes before the reading, because the number in question is the one that the
        // pause menu shows.
        _kit.Game.PauseGame();
        Assert.True(_kit.Game.Tutorials.IsActive);
        Assert.InRange(goal.InGameStatValue, 1, 25);
    }

    [Theory]
    [InlineData(ObjectiveTimeType.OverTime)]
    [InlineData(ObjectiveTimeType.LifeTime)]
    public void A_goal_that_asks_for_runs_counts_each_run_once(ObjectiveTimeType time)
    {
        // The goal goes through the configured list and FillActiveObjectives, so the player gets
        // it in the same way as in the game.
        ObjectivesManager.Objectives.Add(Goal(1, ObjectiveType.Runs, 2, time));
        ObjectivesManager.FillActiveObjectives(_player);
        for (int run = 0; run < 2; run++)
        {
            // Checked before both runs: the second time it proves that one finished run was not
            // counted twice and did not already fulfil the goal of two.
            Assert.Empty(_player.objectivesEarned);
            _kit.Start();
            _kit.Game.QuitGame(inSave: true);
            _kit.Tick(3);
        }
        Assert.Equal([1], _player.objectivesEarned);
    }

    /// <summary>
    /// Each rival in turn, from below, and none whom the player has left behind, whether or not he wants his results to be kept.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_challenge_of_the_next_rival_stays_until_the_player_beats_him(bool keepsResults)
    {
        // The list is not in order of score, so the next rival has to be searched for. With a high
        // score of 100 the player is past C with 10, and B with 5000 is nearer than A with
        // 900,000.
        ConfigData.Latest<SocialLeaderboardConfigData>().DefaultLeaderboardList =
        [
            new() { Name = "A", Score = 900_000 },
            new() { Name = "B", Score = 5000 },
            new() { Name = "C", Score = 10 },
        ];
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.HighScore, 100);
        FeatureManager.SetFeatureEnabledState(ZPGameServicesHelper.ZPGameServices, true);
        LeaderboardData.Configuration.HighScoreId = "score";
        // Signing out stands for a player who does not want his results kept. All that follows is
        // expected to be the same in both rows.
        if (!keepsResults)
            KorvexGameServicesManager.SignOut();
        _kit.Start();
        var dare = Assert.Single(_player.FriendChallengesActive);
        Assert.Equal("B的挑战", dare.Title);
        // 4000 beats the player's own record but not B's 5000, so the challenge must stay open and
        // nothing may be listed as completed.
        Stats.Score = 4000;
        _kit.Game.QuitGame(inSave: true);
        _kit.Tick(3);
        Assert.Empty(PostGameInfo.Last.CompletedChallenges);

        _kit.Start();
        Stats.Score = 6000;
        // Read before the run is ended, so that a payment made at any point from quitting onwards
        // is noticed.
        int coins = _player.CoinCount;
        _kit.Game.QuitGame(inSave: true);
        _kit.Tick(3);
        // The challenge held since the first run is the one completed, so the second start did not
        // put another in its place.
        Assert.Equal([dare], PostGameInfo.Last.CompletedChallenges);
        Assert.True(_player.CoinCount > coins);
        _kit.Start();
        Assert.Equal("A的挑战", Assert.Single(_player.FriendChallengesActive).Title);

        // A has vanished from the list and D has come. The open challenge must follow the list
        // even when no run lies between.
        ConfigData.Latest<SocialLeaderboardConfigData>().DefaultLeaderboardList = [new() { Name = "D", Score = 800_000 }];
        ChallengeManager.UpdateFriendChallenges(_player);
        Assert.Equal("D的挑战", Assert.Single(_player.FriendChallengesActive).Title);
    }

    /// <summary>The run counts in the last save, and nobody was paid.</summary>
    [Fact]
    public void A_rival_beaten_in_a_run_that_ended_with_the_game_is_paid_after_the_next_one()
    {
        // B is the only rival, so once the record is 6000 nobody is left above the player, and the
        // open challenge has to survive that.
        ConfigData.Latest<SocialLeaderboardConfigData>().DefaultLeaderboardList = [new() { Name = "B", Score = 5000 }];
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.HighScore, 100);
        _kit.Start();
        Stats.Score = 6000;
        // Credits the run while it still goes on. Together with the new record below, it leaves
        // the profile as a save in the middle of a run would, before any award was given.
        _kit.Game.Goals.CreditForNow();
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.HighScore, 6000);
        var dare = Assert.Single(_player.FriendChallengesActive);
        _kit.Game.QuitGame(inSave: false);
        _kit.Tick(3);
        // Counted after the broken run has settled, so the 500 coins at the end can only come from
        // the next one, for which the test sets no score at all.
        int coins = _player.CoinCount;
        _kit.Start();
        _kit.Game.QuitGame(inSave: true);
        _kit.Tick(3);
        Assert.Equal([dare], PostGameInfo.Last.CompletedChallenges);
        Assert.Equal(coins + 500, _player.CoinCount);
    }

    [Fact]
    public void Two_track_pieces_that_lead_out_of_a_zone_count_as_one_exit()
    {
        // Both pieces are marked as exits before the kit is built, as the track is given to its
        // constructor. That is why this test has a kit of its own beside the field.
        var (first, second) = (TrackKit.Straight(1), TrackKit.Straight(2));
        first.CategoryType = second.CategoryType = TrackPieceDefinition.Category.ZoneExitTransition;
        using var kit = new RunKit(first, second);
        kit.Start().RunTo(40);
        Assert.Equal(1, kit.Game.Tally.Stats.ZoneExitCounts[1]);
    }

    [Fact]
    public void A_completed_objective_raises_the_score_multiplier_and_pays_the_new_rank()
    {
        // The difficulties rise with the numbers, so 1, 2 and 3 are chosen first. Goals 2 and 4
        // both ask for ducking, which matters when a place becomes free. Goal 3 has the highest
        // possible target, so no score completes it by accident.
        ObjectivesManager.Objectives.AddRange([
            Goal(1, ObjectiveType.Jumps, 1),
            Goal(2, ObjectiveType.Ducks, 50, difficulty: 1),
            Goal(3, ObjectiveType.Score, int.MaxValue, difficulty: 2),
            Goal(4, ObjectiveType.Ducks, 80, difficulty: 3),
            Goal(5, ObjectiveType.Resurrects, 3, difficulty: 4),
            Goal(6, ObjectiveType.Stumbles, 4, ObjectiveTimeType.LifeTime, difficulty: 5),
            Goal(7, ObjectiveType.Runs, 9, ObjectiveTimeType.LifeTime, difficulty: 6),
        ]);
        ObjectivesManager.FillActiveObjectives(_player);
        Assert.Equal([1, 2, 3], _player.objectivesActive.Select(o => o.ID));
        _kit.Start();
        Stats.JumpsThisRun = 1;
        _kit.Game.QuitGame(inSave: true);
        _kit.Tick(3);
        Assert.Equal([1], _player.objectivesEarned);
        // 5 takes the place of 1 although 4 is easier, because 4 is of the same type as 2, which
        // is still active. The other two keep their places.
        Assert.Equal([5, 2, 3], _player.objectivesActive.Select(o => o.ID));
        // One completed goal with a reward of 1 lifts the multiplier to 11.
        Assert.Equal(11, GameProfile.GetScoreMultiplier());

        // Fulfils goal 5 by hand. When its place becomes free, goal 6 finds the four stumbles of
        // this run in the lifetime total and is completed at once, so goal 7 moves up in the same
        // step.
        _player.objectivesActive[0].EarnedStatValue = 3;
        _kit.Start();
        Stats.StumblesThisRun = 4;
        _kit.Game.QuitGame(inSave: true);
        _kit.Tick(3);
        // The stumbles were there before their turn came, and the next one knows of both runs.
        Assert.Equal([1, 5, 6], _player.objectivesEarned.Order());
        Assert.Equal((7, 2), (_player.objectivesActive[0].ID, _player.objectivesActive[0].EarnedStatValue));
        // The third completed objective brings rank 2. Its 1000 coins are all that the player
        // owns, so the rank was paid once.
        Assert.Equal((1, 2), (PostGameInfo.Last.PlayerRank, PostGameInfo.Last.NewPlayerRank));
        Assert.Contains(PostGameInfo.Last.ObjectiveRewards, r => r is { Type: RewardType.Coins, Value: 1000, Title: "恭喜您!" });
        Assert.Equal(1000, _player.CoinCount);
    }

    /// <summary>
    /// Four different types in rising difficulty: none keeps another out, so 1, 2 and 3 are chosen
    /// and 4 waits. New objects are made at each call, so no test sees another's progress.
    /// </summary>
    static ObjectiveProtoData[] FourGoals() =>
        [
            Goal(1, ObjectiveType.Jumps, 1),
            Goal(2, ObjectiveType.Ducks, 50, difficulty: 1),
            Goal(3, ObjectiveType.Score, 900, difficulty: 2),
            Goal(4, ObjectiveType.Resurrects, 3, difficulty: 3),
        ];

    /// <summary>Who has done all objectives has other goals before him, and those do not come in the order of their places.</summary>
    [Fact]
    public void Goals_on_the_display_keep_their_places_after_a_restart()
    {
        // No objectives are configured here, so the weekly challenges are the goals on display.
        // Three fit, and the fourth waits.
        _player.WeeklyChallengesActive = [.. Enumerable.Range(1, 4).Select(static id => new ChallengeProtoData { ID = id, StatValue = 9 })];
        Assert.Equal([1, 2, 3], Shown());
        _player.WeeklyChallengesActive[0].Awarded = true;
        Assert.Equal([4, 2, 3], Shown());
        // Writes the challenges to dictionaries and reads them back, as a restart does. The list
        // itself is still in the order 1 to 4, so the display can only come out as 4, 2, 3 again
        // if the place is saved with the challenge.
        _player.WeeklyChallengesActive = _player.WeeklyChallengesActive.ConvertAll(static challenge =>
        {
            ChallengeProtoData read = new();
            read.FromDict(challenge.ToDict());
            return read;
        });
        Assert.Equal([4, 2, 3], Shown());

        // Foremost is filled anew before each reading; without that it would still show the goals
        // of the last call.
        IEnumerable<int> Shown()
        {
            GoalManager.FillCurrentGoals(_player);
            return GoalManager.Foremost.Select(static goal => goal.ID);
        }
    }

    /// <summary>Each report names the objectives that stood beside the new one.</summary>
    [Fact]
    public void Events_about_objectives_are_reported_only_when_one_changes()
    {
        ObjectivesManager.Objectives.AddRange(FourGoals());
        ObjectivesManager.FillActiveObjectives(_player);
        List<string> told = [];
        // Listens only after the first filling, so the first choice of goals is not among the
        // reports. The second filling changes nothing and must be silent.
        Reports.Current.Event += (name, values) => told.Add(string.Join(' ', values.Values));
        ObjectivesManager.FillActiveObjectives(_player);
        Assert.Empty(told);
        // No run is played, so both things that make an objective completed are set by hand: its
        // progress and its entry among the earned ones.
        _player.objectivesActive[1].EarnedStatValue = 50;
        _player.objectivesEarned.Add(2);
        ObjectivesManager.FillActiveObjectives(_player);
        // The values are joined into one string, so their order is checked along with the order of
        // the two events.
        Assert.Equal([",2, Completed ,4,", " Status ,3,"], told);
    }

    /// <summary>
    /// Of five goals 1, 2 and 3 are active. Replacing the first place twice gives 4 and then 5, not
    /// 1 again. When 2 is completed, only the replaced 1 and 4 are left, and 1 returns.
    /// </summary>
    [Fact]
    public void An_objective_that_the_player_replaced_returns_only_when_no_other_is_left()
    {
        var now = DateTime.UtcNow;
        // The clock reads the captured variable each time, so Swap moves the game's calendar by
        // changing now.
        _kit.World.Clock.Calendar = () => now;
        ObjectivesManager.Objectives.AddRange([.. FourGoals(), Goal(5, ObjectiveType.HeadStarts, 3, difficulty: 4)]);
        ObjectivesManager.FillActiveObjectives(_player);
        Swap();
        Assert.Equal([4, 2, 3], Ids());
        Swap();
        Assert.Equal([5, 2, 3], Ids());

        _player.objectivesEarned.Add(2);
        ObjectivesManager.FillActiveObjectives(_player);
        Assert.Equal([5, 1, 3], Ids());

        // The offer must be gone after a replacement, also when the goals have been saved and read
        // again in between. It returns on the next day, so Swap ends by moving on one day;
        // otherwise the next call would fail at its first line.
        void Swap()
        {
            Assert.True(ObjectivesManager.OffersReplacementAtSlot(_player, 0));
            Assert.True(ObjectivesManager.ReplaceObjectiveAtSlot(_player, 0));
            // The game ends and begins.
            _player.objectivesActive = _player.objectivesActive.ConvertAll(static objective =>
            {
                ObjectiveProtoData read = new();
                read.FromDict(objective.ToDict());
                return read;
            });
            ObjectivesManager.ResolveObjectiveConflicts(_player);
            ObjectivesManager.FillActiveObjectives(_player);
            Assert.False(ObjectivesManager.OffersReplacementAtSlot(_player, 0));
            now = now.AddDays(1);
        }

        IEnumerable<int> Ids() => _player.objectivesActive.Select(o => o.ID);
    }

    /// <summary>
    /// Goals of the week and of region challenges. A player who has begun keeps his target, also one from before the goals grew.
    /// </summary>
    [Theory]
    [InlineData(0, 3_000_000, 800_000)]
    [InlineData(15, 4_100_000, 2_000_000)]
    [InlineData(148, 14_000_000, 12_000_000)]
    public void Goals_in_points_grow_with_the_players_score_multiplier(int more, int week, int region)
    {
        ChallengeManager.WeeklyChallenges.AddRange(
            Enumerable
                .Range(0, 3)
                .Select(static id => new ChallengeProtoData
                {
                    ID = id,
                    StatValue = 3_000_000,
                    ObjType = ObjectiveType.Score,
                    Grows = true,
                    DescriptionPreEarned = "{0} points",
                })
        );
        // One scale with one tier of 800,000, so that any other number comes from the player's
        // multiplier.
        RegionChallengeData challenge = new()
        {
            ID = 5,
            GrowsWithMultiplier = true,
            Scale = [new() { GoalTiers = [new() { TierGoalStatValue = 800_000 }] }],
        };
        Assert.Equal(800_000, Top());
        // With the 10 that a player begins with, 15 more make 25, and 800,000 * 25 / 10 =
        // 2,000,000. With 148 more the product would be 12,640,000, and the round 12,000,000 is
        // expected.
        Earn(1, more);
        Assert.Equal(region, Top());
        // From this record on the region challenge has begun, and its target is bound to the
        // multiplier of this moment.
        _player.RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge);
        // It is not his first week.
        (_player.WeeklyChallengesActive, _player.Pace.DaysAWeek) = ([new()], 4);
        ChallengeManager.UpdateExpiredChallenges(_player);
        // Raises the multiplier by 50 after both challenges have begun. Neither the second update
        // nor the new calculation of the tiers may change a target now.
        Earn(2, 50);
        ChallengeManager.UpdateExpiredChallenges(_player);
        var own = _player.WeeklyChallengesActive[0];
        Assert.Equal((week, $"{week:#,0} points", region), (own.StatValue, own.DescriptionPreEarned, Top()));
        // A record without a multiplier is one from before the goals grew, so the target falls
        // back to the configured 800,000.
        _player.RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(5)!.ScoreMultiplier = 0;
        Assert.Equal(800_000, Top());

        // The only configured tier comes back at index 1, not 0.
        int Top() => RegionChallengeScaleUpdater.CalcTiersAtTime(Time.UtcNow, challenge)[1].TierGoalStatValue;

        // The goal is configured and also marked as earned, because the multiplier needs both: the
        // list of earned goals holds just the number, and the reward stands in the configured
        // goal.
        void Earn(int id, int multiplier)
        {
            var goal = Goal(id, ObjectiveType.Jumps, 1);
            goal.ObjectiveRewardData.Value = multiplier;
            ObjectivesManager.Objectives.Add(goal);
            _player.objectivesEarned.Add(id);
        }
    }

    /// <summary>
    /// Whoever runs and collects more gets more to do, so that a week's challenges are not over on its first day; but what he did in a busy
    /// week is not asked of him in the next. Each week is told by its days of play and by how much of a beginner's day each of them brought.
    /// </summary>
    [Theory]
    [InlineData(new[] { 7, 1 }, 120_000, 30_000, 10)]
    [InlineData(new[] { 4, 3, 4, 3 }, 360_000, 90_000, 30)]
    // A busy week, a lazy one, and weeks of hardly any play.
    [InlineData(new[] { 7, 1, 7, 2 }, 120_000, 30_000, 10)]
    [InlineData(new[] { 7, 4, 7, 1 }, 240_000, 60_000, 20)]
    [InlineData(new[] { 7, 2, 7, 2, 1, 9 }, 240_000, 60_000, 20)]
    [InlineData(new[] { 7, 2, 7, 2, 0, 0, 2, 0 }, 240_000, 60_000, 20)]
    // Somebody who has time at weekends only.
    [InlineData(new[] { 2, 1, 2, 1 }, 60_000, 15_000, 5)]
    public void Challenges_of_a_week_grow_with_the_smaller_of_the_last_two(int[] weeks, int metres, int coins, int gems)
    {
        // A Sunday at noon, the first day of a week, so that seven steps of one day lead exactly
        // to the next week.
        var now = new DateTime(2026, 3, 8, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();
        World.Current.Clock.Calendar = () => now;
        // One challenge for each kind of count, in the order in which the last assertion reads
        // them.
        foreach (
            var (counts, target) in ((ObjectiveType, int)[])
                [(ObjectiveType.Distance, 120_000), (ObjectiveType.CollectCoins, 30_000), (ObjectiveType.CollectSpecialCurrency, 10)]
        )
            ChallengeManager.WeeklyChallenges.Add(
                new()
                {
                    ObjType = counts,
                    StatValue = target,
                    Grows = true,
                }
            );
        ChallengeManager.UpdateExpiredChallenges(_player);
        // Each pair is a week: its days of play, then how many beginner's days each of them was
        // worth. Seven single days ask for the configured 120,000 metres, four threefold days for
        // 360,000, and two single days a week for 60,000.
        foreach (int[] week in weeks.Chunk(2))
        {
            // The calendar moves on in the loop's header, also on days without play. After seven
            // steps the week is over, which is what the update below needs to hand out new
            // challenges.
            for (int day = 0; day < 7; day++, now = now.AddDays(1))
                if (day < week[0])
                    _player.Pace.Count(42_000 * week[1], 11_500 * week[1], 11 * week[1]);
            ChallengeManager.UpdateExpiredChallenges(_player);
        }
        Assert.Equal([metres, coins, gems], _player.WeeklyChallengesActive.Select(static challenge => challenge.StatValue));
    }

    /// <summary>On a Thursday three days are left of a week.</summary>
    [Theory]
    [InlineData(8, 42_000)]
    [InlineData(12, 18_000)]
    public void The_first_challenges_of_a_week_ask_for_what_is_left_of_it(int day, int metres)
    {
        // Day 8 is a Sunday with the whole week ahead, and asks for 42,000 of the configured
        // 70,000. Day 12 is the Thursday: 42,000 * 3 / 7 = 18,000.
        World.Current.Clock.Calendar = () => new DateTime(2026, 3, day, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();
        // Where there are no scrolls, gems are paid.
        ConfigData.Latest<ScrollsConfigdata>().IsEnabled = false;
        // Three equal challenges, so it does not matter which of them comes first.
        for (int i = 0; i < 3; i++)
            ChallengeManager.WeeklyChallenges.Add(
                new()
                {
                    ObjType = ObjectiveType.Distance,
                    StatValue = 70_000,
                    Grows = true,
                    ObjectiveRewardData = new() { Type = RewardType.Scroll, Value = 40 },
                }
            );
        ChallengeManager.UpdateExpiredChallenges(_player);
        var challenge = _player.WeeklyChallengesActive[0];
        // The 40 scrolls become 25 gems in both rows: a short week lowers the target but not the
        // reward.
        Assert.Equal(
            (metres, RewardType.Gems, 25),
            (challenge.StatValue, challenge.ObjectiveRewardData.Type, challenge.ObjectiveRewardData.Value)
        );
    }

    [Fact]
    public void An_objective_keeps_its_progress_when_a_new_version_changes_it()
    {
        // The new version asks for 70 jumps where the player's goal still says 50. His 20 jumps
        // stay and the target becomes 70. Goal 9 is not configured at all and is left as it was.
        ObjectivesManager.Objectives.Add(Goal(1, ObjectiveType.Jumps, 70));
        _player.objectivesActive = [Goal(1, ObjectiveType.Jumps, 50), Goal(9, ObjectiveType.Ducks, 50)];
        _player.objectivesActive[0].EarnedStatValue = 20;
        ObjectivesManager.ResolveObjectiveConflicts(_player);
        Assert.Equal([(70, 20), (50, 0)], _player.objectivesActive.Select(o => (o.StatValue, o.EarnedStatValue)));
        // The player's progress must not be written into the configured goal, which would hand it
        // on to whoever gets that goal next.
        Assert.Equal(0, ObjectivesManager.Objectives[0].EarnedStatValue);
    }

    [Fact]
    public void The_text_of_a_goal_names_its_power_zone_or_category()
    {
        PowerStore.Powers.Add(new() { PowerID = 41, Title = "护盾" });
        // Zone 4 has a display name. Zone 5 has none, so its text has to be made from the name of
        // its prefab.
        ZPWorldInfo.RegionMgr.BundleData[77] = new()
        {
            RegionID = 77,
            ZoneBundles =
            [
                new() { ZoneID = 4, DisplayName = "Caves" },
                new()
                {
                    ZoneID = 5,
                    Region = "",
                    PrefabName = "oldRuins",
                },
            ],
        };
        var power = Goal(1, ObjectiveType.UsedPowerMeter, 9);
        var zone = Goal(2, ObjectiveType.Zone_Exit, 9);
        // No power is named yet, so the text speaks of powers in general. Once ObjectivePowerId is
        // set, the title is looked up in PowerStore.
        Assert.Equal("3 个技能已使用", GoalTexts.Describe(power, 3));
        power.ObjectivePowerId = 41;
        Assert.Equal("3 护盾 技能已使用个", GoalTexts.Describe(power, 3));
        (zone.ObjectiveRegionId, zone.ObjectiveZoneId) = (77, 4);
        // The name is put into the singular: Caves becomes Cave. From the prefab name oldRuins
        // comes Oldruin, with a capital only at the front and without the last s.
        Assert.Equal("3 Cave 幸存下来", GoalTexts.Describe(zone, 3));
        zone.ObjectiveZoneId = 5;
        Assert.Equal("3 Oldruin 幸存下来", GoalTexts.Describe(zone, 3));
    }
}
