/*
 * Checks the lessons that ZP2TutorialTrackPacing lays on the track: how they are passed, repeated
 * after a death or a miss, skipped and reported, and how they are kept apart from score, power
 * meter and speed. Most tests add the pacing to the first zone, call ResetGame so that the new
 * track contains the lessons, wait for ReadyState and start. A RunKit ticks the game, presses keys
 * and records what the screens show. Distance is read as -z, with 12 m to a piece.
 */
namespace Zephyrine.Tests;

public class TutorialTests
{
    /// <summary>Two lessons of 36 m, each with a thing to jump over in its middle.</summary>
    static RunKit Teach()
    {
        var kit = new RunKit(TrackKit.JumpOver(1));
        // Pieces 0, 1, 0 put the obstacle of the first lesson at 12 + 6 = 18 m and that of the
        // second at 36 + 18 = 54 m. The jumps at 15 and 51 m in the tests come from this.
        ZP2TutorialTrackPacing.TutorialMilestoneData Lesson(string name) =>
            new()
            {
                TutorialMilestoneName = name,
                MilestoneCompleteAnalyticsEventName = name,
                TutorialTrackQueue = TrackKit.Section(0, 1, 0),
            };
        // The pacing has to be on the zone before ResetGame, or the track would be laid without
        // lessons.
        kit.Game.Stage.TrackMgr.AvailableZones[0]
            .Object.Add(new ZP2TutorialTrackPacing { TutorialMilestones = [Lesson("first"), Lesson("second")] });
        kit.Game.ResetGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        return kit.Start();
    }

    static void JumpOver(RunKit kit, float at)
    {
        kit.RunTo(at);
        kit.Press(Key.Up);
    }

    [Fact]
    public void A_death_repeats_only_the_lesson_in_which_it_happened()
    {
        using var kit = Teach();
        var told = new List<string>();
        Reports.Current.Event += (name, facts) =>
        {
            // Joins the lesson's name, found under either of two keys, with the number of deaths.
            // Trim removes the blank left by a report without DeathCount.
            if (name.StartsWith("Tutorial", StringComparison.Ordinal))
                told.Add($"{facts.GetValueOrDefault("Tutorial") ?? facts["TutorialID"]} {facts.GetValueOrDefault("DeathCount")}".Trim());
        };
        JumpOver(kit, 15);
        // No key is pressed in the second lesson, so the runner hits its obstacle near 54 m.
        kit.Until(() => kit.Runner.IsDead);
        int score = kit.Game.Tally.Stats.Score;
        kit.Until(() => !kit.Runner.IsDead && kit.Game.ActiveGameState == kit.Game.RunningState, seconds: 2);
        // The repeated lesson starts near 0 again, so its obstacle is now at 18 m and a jump at 15
        // m fits once more.
        Assert.InRange(-kit.Runner.CurrentPosition.Z, 0, 3);
        Assert.True(kit.Game.Tally.Stats.Score < score);
        // The score has gone back to what the few metres since the new start are worth.
        Assert.Equal((int)kit.Game.Tally.Stats.DistanceTraveled * kit.Game.Tally.Stats.ScoreMultiplier, kit.Game.Tally.Stats.Score);
        Assert.Equal(0, kit.Game.Tally.Stats.ResurrectsThisRun);
        // Points and metres of a lesson will be gone.
        Assert.Equal((0, 0f, 0), (kit.Game.Tally.Score, kit.Game.Tally.Metres, (int)kit.Screens.Shown["score"]!));

        JumpOver(kit, 15);
        kit.Until(() => !kit.Game.Tutorials.IsActive);
        Assert.False(kit.Runner.IsDead);
        Assert.Equal(0, kit.Game.Tally.Stats.Score);
        Assert.Equal(true, kit.Screens.Shown["totems"]);
        Assert.InRange(-kit.Runner.CurrentPosition.Z, 36, 37);
        // The first lesson ended without a death. The second appears twice, in a report without a
        // count and in one with its single death.
        Assert.Equal(["first 0", "second", "second 1"], told);
        Assert.True(GameProfile.SharedInstance.ProfileData.TutorialsCompleted.HasCompletedTutorial(ZPGameRunnerGameplay.Run));

        kit.RunTo(200);
        Assert.False(kit.Runner.IsDead);
        kit.Game.RestartGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
        Assert.False(kit.Game.Tutorials.IsActive);
        Assert.Empty(kit.Complaints);
    }

    /// <param name="plain">Pieces between the one on which the message is due and the thing of which it speaks.</param>
    [Theory]
    [InlineData(ZP2TutorialTrackPacing.DisplayType.SwipeUpInstruction, 0, 1, Key.Up, 0.4f)]
    [InlineData(ZP2TutorialTrackPacing.DisplayType.SwipeUpInstruction, 0, 1, Key.Up, 0.7f)]
    [InlineData(ZP2TutorialTrackPacing.DisplayType.SwipeUp, 0, 2, Key.Up, 0.6f)]
    [InlineData(ZP2TutorialTrackPacing.DisplayType.SwipeToTurn, 2, 3, Key.Left, 0.1f)]
    [InlineData(ZP2TutorialTrackPacing.DisplayType.SwipeToTurn, 2, 3, Key.Left, 1)]
    public void A_player_who_follows_each_lesson_at_once_passes_it(
        ZP2TutorialTrackPacing.DisplayType message,
        int plain,
        int thing,
        Key key,
        float reaction
    )
    {
        // The message is due on the second piece, at 12 m. With no plain piece between, the
        // obstacle to jump is centred at 24 + 6 = 30 m; with two of them, the corner comes at 48 +
        // 6 = 54 m.
        var section = TrackKit.Section([0, 0, .. Enumerable.Repeat(0, plain), thing, 0, 0]);
        section.Pieces[1].EnterPiece.TutorialMessageType = message;
        using var kit = new RunKit(TrackKit.JumpOver(1), TrackKit.Gap(2), TrackKit.Left(3));
        kit.Game.Stage.TrackMgr.AvailableZones[0]
            .Object.Add(new ZP2TutorialTrackPacing { TutorialMilestones = [new() { TutorialTrackQueue = section }] });
        kit.Game.ResetGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        kit.Start();
        kit.Until(() => kit.Screens.Lessons.Count > 0);
        // The reaction is given in seconds of 60 ticks, so 0.4 waits 24 ticks before the key.
        kit.Tick((int)(reaction * 60));
        kit.Press(key);
        // Waits for a good or a bad end alike, so that a failed lesson is caught by the assertion
        // below.
        kit.Until(() => !kit.Game.Tutorials.IsActive || kit.Runner.IsDead || kit.Runner.OffTrack);
        Assert.False(kit.Runner.IsDead || kit.Runner.OffTrack);
    }

    [Fact]
    public void A_runner_who_dies_before_a_lesson_begins_it_with_an_empty_power_meter()
    {
        using var kit = Teach();
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Until(() => !kit.Runner.IsDead && kit.Game.ActiveGameState == kit.Game.RunningState, seconds: 2);
        kit.Runner.Meter.AddPowerPoints(50);
        JumpOver(kit, 15);
        // The 50 points are set aside while the lessons run and are back once they end.
        Assert.Equal(0, kit.Runner.Meter.CoinCountForPowerup);
        // Nobody died since the lessons began, so the distance runs on and the second obstacle is
        // at 54 m.
        JumpOver(kit, 51);
        kit.Until(() => !kit.Game.Tutorials.IsActive);
        Assert.Equal(50, kit.Runner.Meter.CoinCountForPowerup);
    }

    [Fact]
    public void Each_lesson_is_laid_on_the_track_once_however_short_it_is()
    {
        using var kit = new RunKit();
        ZP2TutorialTrackPacing.TutorialMilestoneData Lesson() => new() { TutorialTrackQueue = TrackKit.Section(0) };
        kit.Game.Stage.TrackMgr.AvailableZones[0]
            .Object.Add(new ZP2TutorialTrackPacing { TutorialMilestones = [Lesson(), Lesson(), Lesson()] });
        kit.Game.ResetGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        var lessons = new List<int>();
        // A piece without a lesson number is noted as -1. Having more than four pieces proves that
        // the track goes on past the three lessons, so a lesson laid twice would be seen.
        for (var piece = kit.Game.Stage.TrackMgr.Root; piece is not null; piece = piece.GetNextPieceOnMain())
            lessons.Add(piece.EnterPiece?.TutorialTrackMilestoneIndex ?? -1);
        Assert.True(lessons.Count > 4);
        Assert.Equal([0, 1, 2], lessons.Where(l => l >= 0));
    }

    /// <summary>Lessons may lie on a branch that the runner never takes.</summary>
    [Fact]
    public void Lessons_that_lie_ahead_leave_coins_on_the_road_before_them()
    {
        using var kit = new RunKit().Start();
        var track = kit.Game.Stage.TrackMgr;
        var lessons = track
            .AvailableZones[0]
            .Object.Add(new ZP2TutorialTrackPacing { TutorialMilestones = [new() { TutorialTrackQueue = TrackKit.Section(0) }] });
        var request = new NewTrackPieceInfo();
        // Asks the pacing for a piece directly, while the runner is still on the road before it.
        // The chosen piece has to hold back its own coins; turning off the shared AllowCoins would
        // also strip that road.
        lessons.SelectPiece(track, track.Root!, request);
        Assert.True(BonusItemProtoData.SharedInstance.AllowCoins);
        Assert.Equal(TrackPieceDefinition.CoinPlacement.None, request.Piece!.EnterPiece.CoinPlacementLocation);
    }

    /// <summary>
    /// The section is 48 m long, with the call to lean at 12 m and the praise at 36 m. With a text
    /// the lesson passes without coins; without one it counts as missed until a coin has been
    /// taken.
    /// </summary>
    static RunKit TeachToLean(string text = "")
    {
        var section = TrackKit.Section(0, 0, 0, 0);
        section.Pieces[1].EnterPiece.TutorialMessageType = ZP2TutorialTrackPacing.DisplayType.TiltInstruction;
        section.Pieces[1].EnterPiece.DisplayMessageText = text;
        section.Pieces[3].EnterPiece.TutorialMessageType = ZP2TutorialTrackPacing.DisplayType.NiceJobText;
        var kit = new RunKit();
        kit.Game.Stage.TrackMgr.AvailableZones[0]
            .Object.Add(new ZP2TutorialTrackPacing { TutorialMilestones = [new() { TutorialTrackQueue = section }] });
        kit.Game.ResetGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        return kit.Start();
    }

    [Fact]
    public void A_lesson_on_leaning_comes_again_until_the_player_leans()
    {
        using var kit = TeachToLean();
        kit.Until(() => kit.Game.Tutorials.IsMissed);
        // Also when the player pauses before the lesson has begun anew.
        kit.Tick(5);
        kit.Game.PauseGameIfPossible(inSystemPause: true);
        kit.Game.ResumeGame();
        kit.Until(() => -kit.Runner.CurrentPosition.Z < 3, seconds: 5);
        Assert.Equal("TiltInstruction NiceJobText NiceJobText", string.Join(' ', kit.Screens.Lessons));
        kit.RunTo(20);
        // A coin counts as proof that the player leaned. It is given at 20 m, past the message at
        // 12 m and before the praise.
        kit.Game.Tally.AddCoinsToScore(1, ignoreMultiplier: true);
        kit.Until(() => !kit.Game.Tutorials.IsActive);
        Assert.Equal("NiceJobText", kit.Screens.Lessons[^1].ToString());
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void A_lesson_on_leaning_around_a_gap_is_passed_without_taking_coins()
    {
        using var kit = TeachToLean("Keep left!");
        kit.Until(() => !kit.Game.Tutorials.IsActive);
        Assert.Equal("TiltInstruction NiceJobText", string.Join(' ', kit.Screens.Lessons));
        // An end at 36 m or more shows that the lesson did not start again, which would have put
        // the runner back near 0.
        Assert.InRange(-kit.Runner.CurrentPosition.Z, 36, 50);
    }

    [Fact]
    public void A_player_who_has_run_before_may_skip_the_lessons()
    {
        using var kit = Teach();
        var skip = TutorialSkipButton.Create(Canvas.Create("sheet").Object);
        var button = skip.Object.Find("Skip")!;
        // The button stays hidden while TotalRuns is 0. Offer has to be called again after the
        // count has changed.
        skip.Offer();
        kit.Tick();
        Assert.False(button.Active);

        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        skip.Offer();
        kit.Tick();
        Assert.True(button.Active);
        button.Get<Button>()!.Press();
        Assert.True(kit.Game.IsPaused);
        // The right-hand choice confirms the skip; the game then gets ready anew, with no lesson
        // active.
        kit.Screens.Dialog!.RightCallbackFunc!();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        Assert.False(kit.Game.DoRewards || kit.Game.Tutorials.IsActive);
        kit.Start();
        Assert.False(kit.Game.Tutorials.IsActive || button.Active);
    }

    /// <summary>
    /// Otherwise the player would read that he has run 0 metres, and the title would take him for somebody who knows the game.
    /// </summary>
    [Fact]
    public void Lessons_ended_by_a_play_time_limit_do_not_count_as_a_run()
    {
        using var kit = Teach();
        kit.RunTo(10);
        kit.Game.PauseGameIfPossible(inSystemPause: true);
        // Ends the run while it is paused at 10 m, inside the first lesson. Afterwards TotalRuns
        // is still 0 and the lessons are due again.
        kit.Game.EndHeld();
        Assert.Equal("FE_Title", kit.Screens.Open[^1]);
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        Assert.Equal(0, GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns));
        Assert.True(kit.Game.Tutorials.IsActive);
    }

    /// <summary>No menu is open then, and nobody else may stop a run.</summary>
    /// <summary>A save may wait for that moment.</summary>
    [Fact]
    public void A_save_at_a_death_in_the_lessons_contains_no_run()
    {
        using var kit = Teach();
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Until(() => kit.Game.IsGameOver);
        // Null stands for no open run to be counted in the save.
        Assert.Null(GameProfile.SharedInstance.CountOpenRun!());
    }

    [Fact]
    public void The_button_to_skip_the_lessons_asks_at_once()
    {
        using var kit = Teach();
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        var skip = TutorialSkipButton.Create(Canvas.Create("sheet").Object);
        skip.Offer();
        kit.Tick();
        skip.Object.Find("Skip")!.Get<Button>()!.Press();
        // The dialog comes from the ZPUIManager here, not from the kit's screens, and gets 30
        // ticks, half a second, to open. The back button must close it and also end the pause.
        kit.Tick(30);
        ui.ActiveDialog!.OnBackButtonPressed();
        kit.Until(() => !kit.Game.IsPaused);
    }

    [Fact]
    public void The_speed_of_a_dash_ends_with_it_when_lessons_begin()
    {
        using var kit = new RunKit().Start();
        var track = kit.Game.Stage.TrackMgr;
        var lessons = track.AvailableZones[0].Object.Add(new ZP2TutorialTrackPacing { SaveAndRestorePlayerSpeedOnStartEnd = true });
        float before = kit.Runner.CurrentSpeed;
        kit.Runner.Meter.HeadStart();
        kit.Tick(60);
        // Makes sure that the dash is under way when Initialize is called; without it the test
        // would prove nothing.
        Assert.True(kit.Runner.CurrentSpeed > kit.Runner.MaxSpeed);
        lessons.Initialize(track, null);
        // As the first lesson does.
        kit.Runner.Powers.StopAllPowers(deactivateMyPower: false);
        kit.Runner.SetPlayerVelocity(0);
        // This has to bring back a speed in place of the 0 just set, and one close to that before
        // the dash, not the higher one that the runner had at Initialize.
        lessons.RemovePacing(track, isTrackShutdown: false);
        Assert.InRange(kit.Runner.CurrentSpeed, before, before + 0.1f);
    }

    [Fact]
    public void The_track_leads_to_no_zone_with_a_lesson_during_a_dash()
    {
        using var kit = new RunKit().Start();
        RegionZoneInfo rapids = new() { Gameplay = ZPGameRunnerGameplay.WaterSlide };
        GameProfile.SharedInstance.ProfileData.ShowTutorial = true;
        Assert.True(PotionsManager.Instance.CanChangeZone(rapids));
        // The dash closes the zone as long as its lesson is still to be given. Once that lesson is
        // marked as completed, the zone is open again without the dash being stopped here.
        kit.Runner.Meter.MegaHeadStart();
        Assert.False(PotionsManager.Instance.CanChangeZone(rapids));
        GameProfile.SharedInstance.ProfileData.TutorialsCompleted.SetTutorialCompleted(rapids.Gameplay);
        Assert.True(PotionsManager.Instance.CanChangeZone(rapids));
    }
}
