/*
 * Plays runs in a RunKit and checks what the runner, the tally, the display and the loading of
 * regions make of them. A test usually lays out the first track pieces, starts the run, acts
 * through keys or direct calls, lets a counted number of ticks pass and then asserts. 60 ticks are
 * one second, and the runner sets out along negative Z, so his metres are the negated Z of his
 * position. Where a test swaps the track bundles and needs a working load later, it puts the
 * former ones back first. Each kit is disposed with its test, so the tests share no game state.
 */
using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine.Tests;

public class RunTests
{
    /// <summary>
    /// Attribute arguments must be constants, so the theory below names its pieces and looks up
    /// here how to build them from an id.
    /// </summary>
    static readonly Dictionary<string, Func<int, TrackPieceDefinition>> _pieces = new()
    {
        ["jump over"] = TrackKit.JumpOver,
        ["slide under"] = TrackKit.SlideUnder,
        ["gap"] = TrackKit.Gap,
        ["river"] = River,
        ["left"] = TrackKit.Left,
        ["right"] = TrackKit.Right,
        ["fork"] = TrackKit.Fork,
    };

    /// <summary>A gap with water below.</summary>
    static TrackPieceDefinition River(int id)
    {
        // Changes the freshly built gap: water 2 below the road, which lies at height 0. A fall
        // into it then counts as WaterLeft instead of Fall.
        var gap = TrackKit.Gap(id);
        gap.Variations[0].Prefab!.Get<TrackPieceInfo>()!.WaterLevel = -2;
        return gap;
    }

    /// <summary>The piece begins at 12 m; its obstacle lies at 17.5 to 18.5 m, its gap at 16 to 19 m, its corner at 18 m.</summary>
    [Theory]
    [InlineData("jump over", Key.Up, 15, DeathTypes.None)]
    [InlineData("jump over", Key.Down, 15, DeathTypes.SceneryRock)]
    [InlineData("jump over", Key.None, 15, DeathTypes.SceneryRock)]
    [InlineData("slide under", Key.Down, 15, DeathTypes.None)]
    [InlineData("slide under", Key.Up, 15, DeathTypes.SceneryRock)]
    [InlineData("gap", Key.Up, 13, DeathTypes.None)]
    [InlineData("gap", Key.None, 13, DeathTypes.Fall)]
    [InlineData("river", Key.None, 13, DeathTypes.WaterLeft)]
    [InlineData("left", Key.Left, 15, DeathTypes.None)]
    [InlineData("left", Key.Left, 9, DeathTypes.None)]
    [InlineData("left", Key.Right, 15, DeathTypes.Fall)]
    [InlineData("right", Key.Right, 19, DeathTypes.None)]
    [InlineData("fork", Key.Right, 15, DeathTypes.None)]
    [InlineData("fork", Key.None, 15, DeathTypes.Fall)]
    public void The_right_key_in_time_saves_the_runner_from_each_kind_of_danger(string piece, Key key, float at, DeathTypes end)
    {
        // The piece gets id 1 and so follows the plain straight that takes up the first 12 m.
        using var kit = new RunKit(_pieces[piece](1)).Start();
        // Stops at the first tick at or past the mark. For a left turn at 9 m the key comes 9 m
        // ahead of the corner and is still honoured; for the right turn at 19 m it comes 1 m after
        // it.
        kit.RunTo(at);
        if (key != Key.None)
            kit.Press(key);
        // Three seconds, time enough to pass the piece or to die at it.
        kit.Tick(180);
        Assert.Equal(end, kit.Runner.Dangers.DeathType);
        // What follows holds only for a runner who is still alive.
        if (end != DeathTypes.None)
            return;
        Assert.Equal(StateType.Running, kit.Runner.CurrentState);
        // Since he sets out along negative Z, a left turn faces him towards positive X and a right
        // turn towards negative X. Rounding removes what is left of the turning.
        if (key is Key.Left or Key.Right)
            Assert.Equal(key == Key.Left ? 1 : -1, MathF.Round(kit.Runner.Object.Forward.X));
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void A_jump_in_the_very_tick_in_which_a_gap_begins_crosses_it()
    {
        using var kit = new RunKit(TrackKit.Gap(1)).Start();
        // The jump is asked for inside the trigger event itself, hence in the same tick. The
        // handler does not look at which trigger it was, so others that he enters ask for a jump,
        // too.
        kit.Runner.OnRunnerPawn_TriggerEnter_Event += _ => kit.Game.Stage.ThePlayerController!.HandleJumpInput();
        // The gap ends at 19 m, so 40 m lies well beyond it. RunTo also returns when he dies,
        // which the check of the state then reveals.
        kit.RunTo(40);
        Assert.Equal((StateType.Running, 0), (kit.Runner.CurrentState, kit.Runner.Object.Position.Y));
    }

    [Fact]
    public void A_late_turn_leads_the_runner_back_to_the_road_without_adding_distance()
    {
        using var kit = new RunKit(TrackKit.Right(1)).Start();
        kit.RunTo(20);
        float before = kit.Game.Tally.Stats.DistanceTraveled;
        kit.Press(Key.Right);
        kit.Tick(2);
        // The corner lies at 18 m and the key came at 20 m, so he has to be set back 2 m. Were
        // those metres counted as run, the distance would grow by more than the 1 m allowed below.
        Assert.Equal(-18, kit.Runner.Object.Position.Z, 0.01f);
        Assert.InRange(kit.Game.Tally.Stats.DistanceTraveled - before, 0, 1);
    }

    [Fact]
    public void Track_pieces_built_behind_a_corner_never_flash_up()
    {
        using var kit = new RunKit(TrackKit.Straight(1), TrackKit.Straight(2), TrackKit.Left(3), TrackKit.Left(4)).Start();
        int hidden = 0;
        // Ticks until the runner reaches the first corner, piece 3. In each tick the inner loop
        // follows the main road from his piece to the last one built, and compares what a piece
        // means to show with whether its object is active.
        for (; kit.Runner.CurrentTrackPiece!.Definition.ID.PieceID < 3; kit.Tick())
        for (var piece = kit.Runner.CurrentTrackPiece; piece is not null; piece = piece.GetNextPieceOnMain())
        {
            Assert.Equal(piece.Look.IsShown, piece.Object.Active);
            hidden += piece.Object.Active ? 0 : 1;
        }
        // Without a single hidden piece the comparison above would have proved nothing.
        Assert.True(hidden > 0);
    }

    [Fact]
    public void A_jump_asked_for_in_the_air_begins_at_the_landing()
    {
        using var kit = new RunKit().Start();
        kit.Press(Key.Up);
        // Waits for the way down, less than 1 above the road, so that the second press comes in
        // the air but shortly before the landing.
        kit.Until(() => kit.Runner.Object.Position.Y is > 0 and < 1 && !kit.Runner.Actions.IsJumpingUp);
        kit.Press(Key.Up);
        kit.Tick(30);
        Assert.True(kit.Runner.Actions.IsJumping);
        // Two jumps show that the second press was kept and carried out, and that he is not still
        // in the first jump.
        Assert.Equal(2, kit.Game.Tally.Stats.JumpsThisRun);
    }

    [Fact]
    public void The_dust_of_a_second_landing_lasts_as_long_as_that_of_the_first()
    {
        using var kit = new RunKit().Start();
        // The second effect starts at tick 48, while the first still lasts. If the first one's
        // second ran on, the dust would vanish at tick 60; it has to be there at tick 96 and be
        // gone at tick 111, 63 ticks after the second start.
        for (int i = 0; i < 2; i++)
        {
            kit.Runner.VFX.StartEnvironmentEffect(PawnEnvironmentEffectType.Land, 1, autoDespawn: true);
            kit.Tick(48);
        }
        Assert.True(kit.Runner.VFX.IsEnvironmentEffectActive(PawnEnvironmentEffectType.Land));
        kit.Tick(15);
        Assert.False(kit.Runner.VFX.IsEnvironmentEffectActive(PawnEnvironmentEffectType.Land));
    }

    [Fact]
    public void A_runner_who_stumbles_twice_within_ten_seconds_is_caught_by_the_pack()
    {
        using var kit = new RunKit().Start();
        // The timer rises from the start of the run; past 10, a stumble counts as a first one and
        // does not kill.
        kit.Until(() => kit.Runner.Dangers.StumbleKillTimer > 10);
        kit.Runner.Dangers.Stumble(0, false);
        Assert.False(kit.Runner.IsDead);
        kit.Tick(60);
        Assert.Equal(2.5f, kit.Game.Stage.TheChaser!.FollowDistance);
        // With the 60 ticks before, 540 have passed since the first stumble. That is 9 s, just
        // inside the ten seconds in which a second one is deadly.
        kit.Tick(480);
        kit.Runner.Dangers.Stumble(0, false);
        kit.Tick();
        Assert.Equal(DeathTypes.Eaten, kit.Runner.Dangers.DeathType);
        Assert.True(kit.Game.Stage.TheChaser!.TauntActive);
    }

    sealed class KindTotems : ITotems
    {
        public bool ForgivesStumbles => true;
    }

    [Fact]
    public void A_totem_buff_that_forgives_stumbles_turns_one_into_a_shield()
    {
        using var kit = new RunKit().Start();
        PlayerServices.Current.Totems = new KindTotems();
        // Past ten seconds the stumble would not kill him anyway, so the test looks at what else
        // it does: the speed stays and a shield appears.
        kit.Until(() => kit.Runner.Dangers.StumbleKillTimer > 10);
        float speed = kit.Runner.CurrentSpeed;
        kit.Runner.Dangers.Stumble(0, false);
        Assert.Equal((speed, true), (kit.Runner.CurrentSpeed, kit.Runner.Powers.HasShield));
        // A forgiven stumble leaves the timer alone, so the next one does not count as the second
        // of two.
        Assert.True(kit.Runner.Dangers.StumbleKillTimer > 10);
    }

    [Fact]
    public void A_paid_revival_continues_the_run_at_half_the_speed_and_the_next_costs_twice_as_much()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        kit.Runner.InitializeSpeed(10, 30);
        kit.Runner.SetPlayerVelocity(30);
        // No key is pressed, so he runs into the obstacle and the offer to go on opens.
        kit.Until(() => kit.Screens.Open.Contains("IG_SaveMe"));
        Assert.Equal(1, kit.Game.GetResurrectionCost());
        int score = kit.Game.Tally.Stats.Score;
        // Marked as paid before the game goes on; the doubled price is checked for this case.
        kit.Game.SetSaveMePaid();
        kit.Game.ContinueGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
        // 24 m lies past the obstacle, which ends at 18.5 m, so he does not wake up in front of it
        // again.
        Assert.True(kit.Runner.CurrentPosition.Z < -24 && kit.Runner.Powers.IsInvincible() && Screen.Current.StaysOn);
        // The price goes from 1 to 2, and half of the former speed of 30 is 15. Rounding allows
        // for the little he has gained since.
        Assert.Equal((2, 15), (kit.Game.GetResurrectionCost(), MathF.Round(kit.Runner.CurrentSpeed)));
        kit.Tick(60);
        // Within one second he must gain more than 0.8, from about 15 to over 15.8.
        Assert.True(kit.Runner.CurrentSpeed > 15.8f, "he gets on as slowly as at the start of a run");
        Assert.True(kit.Game.Tally.Stats.Score > score && !kit.Runner.IsDead);
        Assert.Empty(kit.Complaints);
    }

    /// <summary>Each thing on the road begins to sound once, as the runner comes near: those ahead had done so before he fell.</summary>
    [Fact]
    public void Sounds_of_dangers_ahead_start_again_for_a_revived_runner()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1)).Start();
        var audio = kit.Listen(AudioManager.Effects.slide);
        // The source loops, so it cannot fall silent by running out: if it does not play during
        // the countdown, something has stopped it.
        var danger = SceneObject
            .Create("danger")
            .Add(
                new AudioSource
                {
                    Clip = new() { Samples = new short[Mixer.Rate] },
                    Loop = true,
                }
            );
        // Plays before the manager gets to know it, like a danger that began to sound ahead of the
        // fall.
        danger.Play();
        audio.AddUnmanagedAmbientSource(danger);
        kit.Until(() => kit.Screens.Open.Contains("IG_SaveMe"));
        kit.Game.ContinueGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.CountdownState);
        Assert.False(danger.IsPlaying);
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
        kit.Tick();
        Assert.True(danger.IsPlaying);
    }

    [Fact]
    public void A_dash_that_began_during_a_fall_does_not_speed_up_the_revived_runner()
    {
        using var kit = new RunKit().Start();
        kit.Runner.InitializeSpeed(10, 30);
        kit.Runner.SetPlayerVelocity(20);
        // The order matters: he leaves the track at a speed of 20 and gets the boost only while he
        // falls.
        kit.Runner.LeaveTrack(1);
        kit.Runner.Powers.ApplyBoost(300);
        kit.Until(() => kit.Runner.IsDead);
        // The dash has really made him faster by the time he dies, yet the speed kept for the
        // revival is still the 20 from before it.
        Assert.True(kit.Runner.CurrentSpeed > 24);
        Assert.Equal(20, kit.Runner.ResurrectRunSpeed, 0.1f);
    }

    [Fact]
    public void A_window_that_loses_the_focus_pauses_the_run_until_a_countdown_ends()
    {
        using var kit = new RunKit().Start();
        kit.Tick(60);
        kit.World.SetFocus(false);
        // Taken without a tick after the focus was lost, so it is the place where he must stand
        // until the countdown is over.
        var place = kit.Runner.Object.Position;
        kit.Tick(60);
        kit.World.SetFocus(true);
        Assert.Contains("pause", kit.Screens.Open);
        kit.Game.ResumeGame();
        // Half a second into the countdown, the focus goes away a second time.
        kit.Tick(30);
        kit.World.SetFocus(false);
        kit.World.SetPaused(true);
        // The window comes back behind others.
        kit.World.SetPaused(false);
        // Five seconds behind other windows. If they counted, the countdown would be over long
        // before the focus returns.
        kit.Tick(300);
        kit.World.SetFocus(true);
        kit.Tick(180);
        // 30 and 180 ticks with the focus make 3.5 s of countdown: it shows 1 and he has not
        // moved. With the next 30 ticks, 4 s in all, he runs.
        Assert.Equal((place, 1), (kit.Runner.Object.Position, (int)kit.Screens.Shown["countdown"]!));
        kit.Tick(30);
        Assert.NotEqual(place, kit.Runner.Object.Position);
    }

    [Fact]
    public void A_run_that_ends_after_midnight_behind_a_lost_focus_keeps_the_days_in_a_row()
    {
        using RunKit kit = new();
        // One minute before midnight by local time, handed to the clock as UTC.
        var now = new DateTime(2031, 5, 6, 23, 59, 0, DateTimeKind.Local).ToUniversalTime();
        kit.World.Clock.Calendar = () => now;
        var player = GameProfile.GetActiveUserData();
        (player.CurrentDailyStreak, player.LastDailyChallengeCompletionDateLocal) = (5, Time.LocalNow.AddDays(-1));
        kit.Start();
        // The goal of 1 is already earned, so the challenge counts as done when the run ends.
        player.NewChallengeActive = [new() { StatValue = 1, EarnedStatValue = 1 }];
        // The clock's lambda captured the variable and not its value, so assigning it moves the
        // game's time, here to 00:04 of the next day. Seen from there the last completion is two
        // days old, which must not break the row.
        now = now.AddMinutes(5);
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Until(() => kit.Screens.Open.Contains("IG_SaveMe"));
        kit.World.SetPaused(true);
        kit.World.SetPaused(false);
        kit.Game.QuitGame(inSave: true);
        kit.Tick(2);
        Assert.Equal(6, player.CurrentDailyStreak);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Gems_of_a_run_that_was_given_up_are_saved(bool restarts)
    {
        var folder = Directory.CreateTempSubdirectory();
        // The block disposes of the first world before another one opens the same folder.
        using (RunKit kit = new())
        {
            // The folder is set before the login and the runs, so that their records are written
            // there.
            kit.World.DataFolder = folder.FullName;
            GameProfile.SharedInstance.LogIn(RecordManager.Instance);
            // The first run of a day is saved for other reasons, too.
            for (int run = 0; run < 2; run++)
            {
                kit.Start();
                kit.Game.Tally.AddGems(7, "PickUp");
                if (restarts)
                    kit.Game.RestartGame();
                else
                    kit.Game.QuitGame(inSave: false);
                // Half a second for the restart or the return to go through before the next run
                // begins.
                kit.Tick(30);
            }
        }
        // A new world on the same folder has to find the 7 gems of both runs, 14 in all, in what
        // was saved.
        using (World next = new() { DataFolder = folder.FullName })
            Assert.Equal(14, GameProfile.GetActiveUserData().SpecialCurrencyCount);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void The_camera_stays_on_while_the_run_is_reset()
    {
        using RunKit kit = new();
        kit.Game.ResetGame();
        // The reset takes several ticks, so the camera's eye is checked before each of them until
        // the game is ready again.
        while (kit.Game.ActiveGameState != kit.Game.ReadyState)
        {
            Assert.True(kit.Game.Stage.TheCamera!.Eye.IsEnabled);
            kit.Tick(1);
        }
    }

    [Fact]
    public void Two_banners_of_a_run_never_cover_each_other()
    {
        using RunKit kit = new();
        var sheet = SceneObject.Create("banners");
        var banners = sheet.Add(new HudBanners(sheet));
        var banner = sheet.Find("Milestone")!;
        // Two banners at once, and a third while the first still stands: they have to queue up and
        // not replace each other.
        banners.ShowBanner("running_man", "750");
        banners.ShowBanner("Bolt", "7,000");
        kit.Tick(30);
        banners.ShowBanner("General_Relic", "1/5");
        List<string> read = [];
        // Reads at ticks 30, 90 and 150 after the first call. At each of them the next banner in
        // the order of the calls must be up.
        for (int i = 0; i < 3; i++, kit.Tick(60))
            read.Add(Text());
        Assert.Equal(["750", "7,000", "1/5"], read);

        // The milestone comes after the words of a new record, never below them.
        banners.ShowBanner("running_man", "1000");
        // The milestone was asked for first, but the record comes in only 5 ticks later.
        kit.Tick(5);
        banners.ShowBest("!");
        // The condition also asserts, so every tick up to the milestone's appearance is checked
        // for both being visible together.
        kit.Until(() =>
        {
            Assert.False(banners.IsShowingBest && banner.Active);
            return banner.Active;
        });
        Assert.Equal("1000", Text());

        // Single throws unless exactly one label lies below the banner.
        string Text() => banner.AllBelow<Label>().Single().Text;
    }

    [Theory]
    [InlineData(100, 1)]
    [InlineData(0, 0)]
    public void Leaving_a_run_during_a_lesson_keeps_the_metres_run_before_it(int metres, int runs)
    {
        using var kit = new RunKit().Start();
        // With 0 metres the condition holds at once and no tick passes; with 100 it waits until
        // that distance is run.
        kit.Until(() => metres > 0 && kit.Game.Tally.Stats.DistanceTraveled >= metres || metres == 0);
        // Removes the metres already run since the start, so that this case stands for a run that
        // began with the lesson.
        if (metres == 0)
            kit.Game.Tally.Stats.DistanceTraveled = 0;
        GameProfile.SharedInstance.ProfileData.ShowTutorial = true;
        // The lesson is attached to the first zone before Prepare looks for one. Its six plain
        // pieces keep the road free of dangers.
        kit.Game.Stage.TrackMgr.AvailableZones[0]
            .Object.Add(
                new ZP2TutorialTrackPacing { TutorialMilestones = [new() { TutorialTrackQueue = TrackKit.Section([0, 0, 0, 0, 0, 0]) }] }
            );
        kit.Game.Tutorials.Prepare();
        Assert.True(kit.Game.Tutorials.IsActive);
        kit.Tick(60);
        // Shows that the lesson's metres do enter the running tally, without which the check of
        // the saved distance would mean nothing.
        Assert.True(kit.Game.Tally.Stats.DistanceTraveled > metres + 5);
        kit.World.Quit();
        kit.Tick();
        var stats = GameProfile.GetActiveUserData().GameStatsMgr;
        Assert.Equal(runs, stats.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns));
        // At most one metre more than before the lesson is saved. The case of 0 metres does not
        // even count as a run.
        Assert.InRange(stats.GetCumulativeStat(GameStatsManager.Stats.Type.TotalDistance), metres, metres + 1);
    }

    [Fact]
    public void Powers_promised_during_a_pause_start_when_the_run_goes_on()
    {
        using var kit = new RunKit().Start();
        kit.Tick(60);
        // Items wait under the numbers 0, 1 and 3. Of the two entries of 7 gems just one may be
        // paid out, as the total must be 7 and not 14.
        kit.Game.AddPendingItem(0, BonusItemType.Shield, 5);
        kit.Game.AddPendingItem(1, BonusItemType.Boost, 100);
        kit.Game.AddPendingItem(1, BonusItemType.Gem, 7);
        kit.Game.AddPendingItem(3, BonusItemType.Gem, 7);
        // The second pause comes with nothing new promised. The same figures again prove that the
        // items were used up the first time.
        for (int pauses = 0; pauses < 2; pauses++)
        {
            kit.Game.PauseGameIfPossible(inSystemPause: true);
            kit.Game.ResumeGame();
            kit.Tick(220);
            var stats = kit.Game.Tally.Stats;
            Assert.Equal((7, 2), (stats.GemCountTotal, stats.GetNumberofCollectedPowersupAndGemsThisRun()));
        }
    }

    [Fact]
    public void The_display_of_a_run_reminds_only_of_goals_that_are_not_yet_reached()
    {
        using var kit = new RunKit().Start();
        var cards = UGUIHudObjective.Create(Canvas.Create("view").Object);
        ObjectiveProtoData far = new() { Title = "far", StatValue = 3 },
            near = new() { Title = "near", StatValue = 3 };
        cards.DisplayWithData(far);
        cards.DisplayWithData(near);
        kit.Tick(60);
        // After one second neither card is up yet; both reminders are still waiting.
        Assert.Null(Shown());
        near.InGameStatValue = 3;
        // The goal of 3 is reached, so this card comes up at once, ahead of the waiting ones.
        cards.DisplayWithData(near);
        Assert.Equal("near", Shown());
        kit.Tick(360);
        Assert.Equal("far", Shown());
        kit.Tick(360);
        // After six seconds "far" takes its turn, and after six more nothing is left: the earlier
        // reminder of "near" was dropped when its goal was reached.
        Assert.Null(Shown());

        string? Shown() => cards.Object.Find("Card/Title")?.Get<Label>()!.Text;
    }

    /// <summary>The display is hidden under the pause menu, and stands there again for the countdown.</summary>
    [Fact]
    public void The_offer_of_a_starting_dash_does_not_run_out_during_a_pause()
    {
        using var kit = new RunKit().Start();
        // The player gets 50 runs on record before the display is made and the offers are shown.
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 50);
        var display = UGUIZPHUD.Create();
        display.HeadStarts.Show(coins: 100_000);
        display.TutorialSkip.Offer();
        SceneObject dashes = display.HeadStarts.Object.Find("Row")!,
            skip = display.TutorialSkip.Object.Find("Skip")!;
        kit.Tick(30);
        Assert.Equal((true, true), (dashes.Active, skip.Active));
        kit.Game.PauseGame();
        display.Show(false);
        // Ten seconds of pause, far more than the offers last in play.
        kit.Tick(600);
        display.Show(true);
        kit.Game.ResumeGame();
        kit.Until(() => !kit.Game.IsPaused);
        kit.Tick(60);
        // 90 ticks of play have passed by now, 1.5 s, and both offers still stand. With the next
        // 240 it is 5.5 s, and they are gone.
        Assert.Equal((true, true), (dashes.Active, skip.Active));
        kit.Tick(240);
        Assert.Equal((false, false), (dashes.Active, skip.Active));
        display.HeadStarts.Show(coins: 100_000);
        // The offer has just been renewed, so it is the death and not its time limit that removes
        // it within two ticks.
        kit.Runner.Dangers.Kill(DeathTypes.Eaten);
        kit.Tick(2);
        Assert.False(dashes.Active);
    }

    [Theory]
    [InlineData(VerticalPosition.Top)]
    [InlineData(VerticalPosition.Middle)]
    [InlineData(VerticalPosition.Bottom)]
    public void Nothing_on_the_display_of_a_run_covers_anything_else(VerticalPosition offer)
    {
        using var kit = new RunKit().Start();
        var display = UGUIZPHUD.Create();
        (ConsumablesManager.Offer.IsConsumableEnabled, ConsumablesManager.Offer.VerticalPositioning) = (true, offer);
        kit.Tick(2);
        string[] things = ["Pause", "Session", "Totem", "Pet", "Hat", "Buy", "Primary", "Secondary", "CoinsBG", "GemsBG"];
        // Shrinking each box by 4 on every side lets neighbours touch or overlap slightly without
        // being reported. A name that cannot be found makes the test fail here.
        var places = things.Select(name => (Name: name, Box: display.Object.Find(name)!.Area!.WorldBox.Shrink(4, 4, 4, 4))).ToList();
        // The ordinal comparison takes each pair once and leaves out a thing against itself: ten
        // names make 45 pairs. The texts selected appear in the failure message.
        Assert.Empty(
            from one in places
            from other in places
            where string.CompareOrdinal(one.Name, other.Name) < 0 && !one.Box.Cut(other.Box).IsEmpty
            select $"{one.Name} {one.Box} and {other.Name} {other.Box}"
        );
    }

    /// <summary>The sponsor's strip stands below the numbers, where banners, records and the goal of a challenge come, too.</summary>
    [Fact]
    public void The_sponsors_strip_lies_behind_all_texts_on_the_display_of_a_run()
    {
        using var kit = new RunKit().Start();
        // The list follows the order of drawing, in which later areas cover earlier ones. Inactive
        // ones are included because banners are hidden most of the time.
        var drawn = UGUIZPHUD.Create().Object.AllBelow<Area>(inactive: true).Select(static area => area.Object.Name).ToList();
        Assert.All((string[])["Milestone", "Best", "Title", "Totem"], name =>
            Assert.True(drawn.IndexOf(name) > drawn.IndexOf("Banner"), name)
        );
    }

    [Fact]
    public void The_runner_gets_faster_up_to_his_limit_and_banners_count_the_metres()
    {
        using var kit = new RunKit().Start();
        float before = 0;
        // Looks once a second for 150 s; the 0.01 allows for rounding in the speed.
        for (int second = 0; second < 150; second++)
        {
            Assert.True(kit.Runner.CurrentSpeed >= before - 0.01f);
            before = kit.Runner.CurrentSpeed;
            kit.Tick(60);
        }
        Assert.InRange(kit.Runner.CurrentSpeed, 15, 21.1f);
        // The banners come every 250 m up to 1000, then after 500 m more.
        Assert.Equal([250, 500, 750, 1000, 1500], kit.Screens.Milestones.Take(5));
        // The cast applies to the distance alone: whole metres first, then the multiplier. This
        // works out because the kit lays no coins here.
        Assert.Equal((int)kit.Game.Tally.Stats.DistanceTraveled * kit.Game.Tally.Stats.ScoreMultiplier, kit.Game.Tally.Stats.Score);
    }

    [Fact]
    public void A_dash_passes_every_obstacle_and_takes_every_turn()
    {
        using var kit = new RunKit(
            TrackKit.JumpOver(1),
            TrackKit.Left(2),
            TrackKit.SlideUnder(3),
            TrackKit.Fork(4),
            TrackKit.Gap(5)
        ).Start();
        // No key is pressed in this test, so jumps, slides and turns are up to the dash.
        kit.Runner.Meter.PickupItem(BonusItemType.Boost);
        float most = 0;
        // The first half only notes the highest speed and is true for a moving runner; the second
        // half ends the wait when the dash no longer protects him.
        kit.Until(() => (most = MathF.Max(most, kit.Runner.CurrentSpeed)) > 0 && !kit.Runner.Powers.IsInvincible());
        Assert.True(most > 25 && !kit.Runner.IsDead);
        // Back in the range of ordinary running, after more than 25 during the dash.
        Assert.InRange(kit.Runner.CurrentSpeed, 9, 21);
        Assert.False(kit.Runner.Powers.IsAnyPowerActive());
        Assert.Empty(kit.Complaints);
    }

    sealed class BrokenBundles(BundleLoadErrorType error) : ITrackBundles
    {
        public bool IsLocal(TrackBundleInfo bundle) => true;

        /// <summary>
        /// Reports the failure before Load itself returns, and never calls progress or completed.
        /// </summary>
        public void Load(
            TrackBundleInfo bundle,
            Action<float> progress,
            Action<SceneObject?> completed,
            Action<BundleLoadErrorType, string> failed
        ) => failed(error, "broken");

        public void Unload(TrackBundleInfo bundle, bool withObjects) { }
    }

    /// <summary>Bundles that come a part of the way, and never answer.</summary>
    sealed class SlowBundles : ITrackBundles
    {
        public bool IsLocal(TrackBundleInfo bundle) => true;

        /// <summary>
        /// Reports 0.4 once and nothing after it; the test of the map reads this back as 40%.
        /// </summary>
        public void Load(
            TrackBundleInfo bundle,
            Action<float> progress,
            Action<SceneObject?> completed,
            Action<BundleLoadErrorType, string> failed
        ) => progress(0.4f);

        public void Unload(TrackBundleInfo bundle, bool withObjects) { }
    }

    [Fact]
    public void A_region_that_was_asked_for_earlier_and_loads_late_does_not_replace_the_last_choice()
    {
        using var kit = new RunKit();
        var (track, bundles) = (TrackSystem.Instance!, TrackSystem.Instance!.Bundles);
        ZPWorldInfo.RegionMgr.ProcessRegionBundleInfo(
            new()
            {
                BundleInfo = new() { RegionID = 9, PrefabName = "Peak" },
            }
        );
        track.RefreshRegions();
        // Only the request for region 9 meets the slow bundles. The working ones are back before
        // region 0 is asked for, so that one can finish.
        track.Bundles = new SlowBundles();
        kit.Game.Stage.LoadRegion(9, RegionLoadType.TitleScreen);
        track.Bundles = bundles;
        track.LoadRegion(0);
        kit.Until(() => track.AreAssetsReady);
        kit.Tick(10);
        // The stage was asked for region 9, which never arrives. It therefore still counts as
        // changing, although the track has its assets ready and the region is 0.
        Assert.Equal(0, kit.Game.Stage.GameRegionID);
        Assert.True(kit.Game.Stage.IsChangingRegion);
    }

    /// <summary>Where a region has to be fetched first, nothing else moves for minutes.</summary>
    [Fact]
    public void The_map_shows_how_far_the_download_of_a_region_is()
    {
        using var kit = new RunKit();
        kit.Travel(static region => (region.FreeStartDate, region.FreeEndDate) = (Time.LocalNow, Time.LocalNow.AddHours(1)));
        // Exchanged after Travel, which needs a load that completes. From region 4 the way back to
        // region 0 now stops at 0.4.
        TrackSystem.Instance!.Bundles = new SlowBundles();
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ui.PushMenu("FE_RegionSelect");
        kit.Tick(2);
        var map = ui.ActiveMenu!.Object;
        map.Find("Region 0")!.Get<Button>()!.Press();
        map.Find("Deed")!.Get<Button>()!.Press();
        kit.Tick(70);
        Assert.EndsWith("40%", map.Find("Deed")!.Below<Label>()!.Text);
    }

    /// <summary>A challenge elsewhere has pieces of its own, which this region lacks.</summary>
    [Fact]
    public void Travelling_to_another_region_ends_the_rules_of_a_region_challenge()
    {
        using var kit = new RunKit();
        var stage = kit.Game.Stage;
        // Setting the type leads to a new ready state, so the wait asks for the state together
        // with the challenge's own count of 1.
        stage.SetGameType(new() { Settings = new() { SaveMeCount = 1 } });
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState && stage.Settings.SaveMeCount == 1);
        // Places the challenge in region 9, so that the trip to region 0 leads away from it.
        stage.CurrentGameType.Region = 9;
        stage.LoadRegion(0, RegionLoadType.TitleScreen);
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState && !stage.IsChangingRegion);
        // The count of 1 that the challenge had set is gone, so its rules no longer apply.
        Assert.Equal((0, -1), (stage.CurrentGameType.Region, stage.Settings.SaveMeCount));
    }

    [Fact]
    public void A_run_started_while_a_region_loads_begins_in_that_region()
    {
        using var kit = new RunKit();
        kit.Game.Stage.LoadRegion(0, RegionLoadType.TitleScreen);
        // No tick lies between the two calls, so the run is asked for while the region is still
        // loading.
        kit.Game.RestartGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
        kit.Tick(120);
        // Two seconds later the run still goes on: the end of the loading has not thrown it back
        // to another state.
        Assert.Equal(kit.Game.RunningState, kit.Game.ActiveGameState);
        Assert.Empty(kit.Complaints);
    }

    /// <summary>The free days of a region end at midnight, also for those who are running there.</summary>
    [Fact]
    public void A_region_that_is_no_longer_free_allows_no_restart_from_a_pause()
    {
        using RunKit kit = new();
        var now = new DateTime(2031, 5, 6, 12, 0, 0, DateTimeKind.Utc);
        // The lambda reads the variable afresh each time, so the assignment further down moves the
        // date under the running game.
        kit.World.Clock.Calendar = () => now;
        kit.Travel(static region =>
            (region.FreeStartDate, region.FreeTimerDate, region.FreeEndDate) = (Time.LocalNow, Time.LocalNow, Time.LocalNow.AddDays(1))
        );
        kit.Start().RunTo(5);
        // The region was free for one day, so two days later that time is over, while the run
        // itself still goes on.
        now = now.AddDays(2);
        kit.Game.RestartGame();
        kit.Tick(120);
        // The restart leads to the ready state, and two seconds later no new run has begun.
        Assert.Equal(kit.Game.ReadyState, kit.Game.ActiveGameState);
    }

    [Fact]
    public void Changing_the_quality_while_a_region_loads_still_leads_to_that_region()
    {
        using var kit = new RunKit();
        // Puts the stage into region 4 first. Starting in region 0, the last check would hold
        // without any change of region.
        kit.Travel(static _ => { });
        var stage = kit.Game.Stage;
        stage.LoadRegion(0, RegionLoadType.TitleScreen);
        var picker = VisualQualityPicker.Create(SceneObject.Create("page"), Frame.Sized(200, 60));
        picker.Object.Find("Level0")!.Get<Button>()!.Press();
        // The change of quality waits for an answer; this callback is the one that confirms it.
        kit.Screens.Dialog!.RightCallbackFunc!();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState && !stage.IsChangingRegion);
        Assert.Equal(0, stage.GameRegionID);
    }

    [Fact]
    public void Choosing_the_present_quality_level_again_resets_its_single_values()
    {
        using var kit = new RunKit();
        ZPPersistentData.SetQuality(3);
        // A copy, so the values of level 3 themselves stay as they are and can be restored.
        var own = ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings();
        own.LodBias = 0.4f;
        ZPPersistentData.SetQuality(own);
        var picker = VisualQualityPicker.Create(SceneObject.Create("page"), Frame.Sized(200, 60));
        picker.Object.Find("Level3")!.Get<Button>()!.Press();
        var question = kit.Screens.Dialog!;
        question.RightCallbackFunc!();
        // Confirming brings LodBias from the player's 0.4 back to the 2 of level 3.
        Assert.Equal(2, ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings().LodBias);
        picker.Object.Find("Level3")!.Get<Button>()!.Press();
        // With nothing left to reset, the second press asks no question, so the dialog is still
        // the very same object.
        Assert.Same(question, kit.Screens.Dialog);
    }

    [Fact]
    public void The_loading_screen_tells_the_progress_of_a_change_of_region()
    {
        using var kit = new RunKit();
        string? told = null;
        ZPLoadingSplashScreenManager.CreateAndShowLoadingSplashScreen(new());
        ZPLoadingSplashScreenManager.Instance!.Watch(TrackSystem.Instance!);
        // Added after Watch, so whatever Watch attaches to the same event runs first. An empty
        // text stands for a missing widget or label, while null means that no load has started.
        TrackSystem.Instance!.OnLoadStarted += _ => told = World.Current.Find<UILoadingProgressWidget>()?.Object.Below<Label>()?.Text ?? "";
        kit.Game.Stage.LoadRegion(0, RegionLoadType.TitleScreen);
        kit.Until(() => told is not null);
        Assert.Equal("加载中...", told);
    }

    [Theory]
    [InlineData(BundleLoadErrorType.DownloadCorrupt, ErrorHandler.BundleRegionDownloadGenericError)]
    [InlineData(BundleLoadErrorType.NoServerConnection, ErrorHandler.BundleRegionDownloadHostNotFoundError)]
    public void A_first_region_that_fails_to_load_can_be_tried_again(BundleLoadErrorType error, int code)
    {
        using var kit = new RunKit();
        Action? again = null;
        // Keeps the callback only of a report with the expected code; any other report sets it
        // back to null, and the wait below goes on.
        ErrorHandler.Presenter = report => again = report.Code == code ? report.Closed : null;
        var (track, bundles) = (TrackSystem.Instance!, TrackSystem.Instance!.Bundles);
        // A stored promo that names an unknown region; the failed load has to delete this file.
        KorvexFileSystem.WriteFile(PromoLoader.CacheFilePath, "names no such region");
        track.Bundles = new BrokenBundles(error);
        kit.Game.Stage.LoadRegion(0, RegionLoadType.TitleScreen);
        kit.Until(() => again is not null);
        kit.Tick(60);
        // One second after the failure there is no game state at all: without a first region the
        // game waits for the player.
        Assert.Null(kit.Game.ActiveGameState);
        Assert.False(File.Exists(PromoLoader.CacheFilePath));
        track.Bundles = bundles;
        // Closing the report is what starts the second try, so the working bundles must be in
        // place by then.
        again!();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
    }

    /// <summary>Of a full disk the player has heard when it refused a file; later downloads are not even begun.</summary>
    [Theory]
    [InlineData(BundleLoadErrorType.NotEnoughSpace, 0)]
    [InlineData(BundleLoadErrorType.BundleNotAvailable, ErrorHandler.BundleRegionDownloadGenericError)]
    public void A_region_that_fails_to_load_is_reported_with_its_reason(BundleLoadErrorType error, int told)
    {
        using var kit = new RunKit();
        kit.Travel(static _ => { });
        // Stays 0 if nothing is reported, which is what the case of the full disk expects.
        int code = 0;
        ErrorHandler.Presenter = report => code = report.Code;
        var (track, bundles) = (TrackSystem.Instance!, TrackSystem.Instance!.Bundles);
        // Puts the working bundles back as soon as the load has failed, so that the return to
        // region 0 can succeed.
        track.OnLoadFailed += _ => track.Bundles = bundles;
        track.Bundles = new BrokenBundles(error);
        kit.Game.Stage.LoadRegion(4, RegionLoadType.TitleScreen);
        kit.Until(() => kit.Game.Stage.GameRegionID == 0);
        Assert.Equal(told, code);
    }
}
