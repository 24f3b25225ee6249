/*
 * Plays the lessons of the classic game and checks how they lead, repeat, pause and hand over to a
 * usual run. Games are made with teaches: true, which sets ClassicLessons.IsWanted before the
 * scene opens. Some tests leave the keys to the pilot, others press them or let the runner fail.
 * The hints arrive through Lessons.Hinted, and TutorialID tells how far the lessons have come.
 */
using Studio;
using Zephyrine;
using static Zephyrine.ObstacleType;

namespace Content.Tests;

/// <summary>The lessons of the classic game.</summary>
public sealed class ClassicLessonTests : ClassicKit
{
    [Fact]
    public void The_classic_lessons_lead_into_a_usual_run()
    {
        using var game = new Game(2, teaches: true).WithPilot();
        string arrows = "";
        // The letter after the common prefix names the direction: kPathDirectionEast adds E.
        game.Run.Lessons.Hinted += way => arrows += way.ToString()["kPathDirection".Length];
        // The highest values are kept, as the runner's own counts go back to 0 and 1 when the
        // lessons end.
        int coins = 0,
            level = 1;
        Assert.True(
            game.RunUntil(
                () =>
                {
                    (coins, level) = (Math.Max(coins, game.Runner.CoinCountTotal), Math.Max(level, game.Runner.BonusLevel));
                    return !game.Run.IsTutorialMode;
                },
                240
            ),
            $"stuck in lesson {game.Run.TutorialID}, {game.Runner.DeathType} on {game.Run.NearestElement?.Type}"
        );
        Assert.False(ClassicLessons.IsWanted);
        // Four corners, three leaps, three slides.
        Assert.Equal("EEWWNNNSSS", arrows);
        Assert.True(level > 1, "the coins of the last lesson do not fill the meter");
        Assert.InRange(game.Runner.Score, 0, 5);
        // What the lessons brought is no record of a run, but it is the player's.
        Assert.Equal((0, 1), (game.Runner.CoinCountTotal, game.Runner.BonusLevel));
        // The purse may hold up to 5 coins more than were last seen, since the counts are read
        // before a tick and not after it.
        Assert.InRange(ZP1_RecordManager.Instance.Player.coinCount, coins, coins + 5);
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 500, 60), "the run after the lessons ends early");
        Assert.Empty(game.Complaints);
    }

    [Fact]
    public void The_coins_of_the_classic_lessons_are_paid_once_though_the_program_is_killed_right_after_them()
    {
        // A folder of its own lets the second game find what the first one saved, and nothing from
        // other tests.
        string folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = new Game(2, teaches: true, folder: folder).WithPilot())
        {
            Assert.True(game.RunUntil(() => game.Run.IsTutorialMode && game.Runner.CoinCountTotal > 0, 240));
            // A run is kept every few seconds.
            ZP1_SavedGame.SaveGame(game.Run);
            Assert.True(game.RunUntil(() => !game.Run.IsTutorialMode, 240));
            game.Tick();
        }
        // The first game was disposed without Quit, like a program that is killed. The second must
        // not take up the saved lesson with its coins, or they would be paid twice.
        using (var game = new Game(3, folder: folder, starts: false))
            Assert.Equal((false, 0), (game.Run.IsTutorialMode, game.Runner.CoinCountTotal));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The hint must not come long before its corner: a player who obeys it at once would run into the wall.</summary>
    [Fact]
    public void A_player_who_follows_each_hint_of_the_classic_lessons_at_once_never_stumbles()
    {
        // In ticks: 24 / 60 = 0.4 s between a hint and the key.
        const int reaction = 24;
        using var game = new Game(2, teaches: true);
        // Lessons count from 0, so -1 marks that not even the first has been read.
        var (wishes, lessons, read) = (new Queue<(int Tick, Key Key)>(), game.Run.Lessons, -1);
        int tick = 0;
        // The words of a lesson are read once, its arrows are followed each time.
        lessons.Hinted += way =>
            Want(
                way == PathDirection.kPathDirectionEast ? Key.Right
                : way == PathDirection.kPathDirectionWest ? Key.Left
                : way == PathDirection.kPathDirectionNorth ? Key.Up
                : Key.Down
            );
        // Ends after the third lesson, when the game is over or after 90 seconds of ticks; the
        // assert behind the loop accepts only the first.
        while (game.Run is { TutorialID: < 3, IsGameOver: false } && tick++ < 90 * 60)
        {
            if (lessons.Alpha > 0 && read < game.Run.TutorialID)
                Want(
                    (read = game.Run.TutorialID) switch
                    {
                        0 => Key.Right,
                        1 => Key.Up,
                        _ => Key.Down,
                    }
                );
            // One key per tick at most. The delay is the same for each wish, so the queue is in
            // order of time and looking at its head is enough.
            var pressed = wishes.TryPeek(out var next) && next.Tick <= tick ? wishes.Dequeue().Key : Key.None;
            if (pressed != Key.None)
                Input.Current.Press(pressed);
            game.Tick();
            Assert.False(game.Runner.IsStumbling, $"stumbled in lesson {game.Run.TutorialID} on {game.Run.NearestElement?.Type}");
            // The release comes after the tick, so the game sees the key held for one whole tick.
            if (pressed != Key.None)
                Input.Current.Release(pressed);
        }
        Assert.Equal(3, game.Run.TutorialID);

        void Want(Key key) => wishes.Enqueue((tick + reaction, key));
    }

    /// <summary>Its way from the gate is long, and has nothing new to show.</summary>
    [Fact]
    public void A_runner_who_misses_the_first_corner_of_the_classic_lessons_is_put_back_close_to_it()
    {
        using var game = new Game(6, teaches: true);
        // Nobody steers, so he runs until the missed corner ends the game; 60 seconds are just the
        // limit.
        game.RunUntil(static () => false, 60);
        Assert.Equal((0, true), (game.Run.TutorialID, game.Run.IsGameOver));
        // RunUntil makes no tick while the game is over, so the wait for the restart is done by
        // hand.
        while (game.Run.IsGameOver)
            game.Tick();
        Assert.False(game.Run.IsIntroScene);
        int ticks = 0;
        // Counts the ticks from the restart until he is over the turn. Between 30 and 240 of them
        // are accepted: time to react, but no long way from the gate.
        for (; game.Run.PathRoot!.GetPathElementIfPointOverTurn(game.Runner.GetPosition2D(), 10) is null; ticks++)
            game.Tick();
        Assert.InRange(ticks / 60f, 0.5f, 4);
    }

    [Fact]
    public void A_repeated_classic_lesson_waits_while_the_window_has_no_focus()
    {
        using var game = new Game(6, teaches: true);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        game.Tick();
        // The focus is lost after the death and before the lesson is repeated, so the 300 ticks,
        // or 5 seconds, cover the restart.
        World.Current.SetFocus(false);
        for (int i = 0; i < 300; i++)
            game.Tick();
        // The lesson has to be set up again and then stand paused, not run on unseen.
        Assert.Equal((true, true, false), (game.Run.IsGameStarted, game.Run.IsPaused, game.Run.IsGameOver));
        Assert.True(ClassicInterface.Instance!.Pause.IsShown);
    }

    [Fact]
    public void A_time_limit_that_ends_a_classic_lesson_does_not_count_as_a_run()
    {
        using var game = new Game(6, teaches: true);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        ConfigData.Latest<PublisherConfigData>().RealName = new() { Limit = ShiMingListenerType.POLICY_NO_AUTH_PLAYTIMELIMIT };
        RealNameVerificationManager.Instance.Ask();
        // A few ticks pass before Answer, which demands that the dialog is shown.
        for (int i = 0; i < 5; i++)
            game.Tick();
        Answer();
        // Agreeing ends the lesson, and the number of runs played stays at 0.
        Assert.Equal((false, 0), (game.Run.IsGameStarted, ZP1_RecordManager.Instance.Player.lifetimePlays));
    }
}
