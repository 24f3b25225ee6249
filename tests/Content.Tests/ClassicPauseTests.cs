/*
 * Holds, closes, resumes and ends classic runs and checks that nothing the player had is lost or
 * given twice. Within one game, Pause or Hold stops the run and Unpause lets it go on, often after
 * a countdown that the tests wait for through IsInCountdown. Across games, Quit keeps the run in a
 * folder, and a second Game on the same folder with starts: false must bring it back. Such a run
 * comes back paused, so the pause page is hidden before Unpause is called. The folder is deleted
 * after the last game on it has been disposed of.
 */
using Studio;
using Zephyrine;
using static Zephyrine.ObstacleType;

namespace Content.Tests;

/// <summary>Classic runs that wait, go on later, or are ended by a time limit.</summary>
public sealed class ClassicPauseTests : ClassicKit
{
    /// <summary>Coins that are in the air when a run is held must not be lost.</summary>
    [Fact]
    public void Coins_that_fly_to_a_magnet_wait_during_a_pause_and_then_arrive()
    {
        using var game = new Game(3).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 100, 30));
        game.Runner.StartVacuum(100);
        // The condition below fills this list anew at each check, so in the end it holds the coins
        // of the very tick in which more than four were on their way.
        List<ZP1_BonusItem> pulled = [];
        Assert.True(
            game.RunUntil(
                () =>
                    (
                        pulled = [
                            .. game.Run.Object.AllBelow<ZP1_BonusItem>().Where(static coin => coin.isMagnetized && coin.Object.Active),
                        ]
                    ).Count > 4,
                30
            )
        );
        // The places are copied out as values, since the coins themselves are compared with them
        // later.
        var places = pulled.ConvertAll(static coin => coin.Position);
        game.Run.Pause();
        for (int i = 0; i < 60; i++)
            game.Tick();
        game.Run.Unpause();
        for (int i = 0; i < 60; i++)
            game.Tick();
        // The places are still the same after 60 ticks of pause and 60 more after Unpause, so the
        // coins must also wait during the countdown and not only while IsPaused is true.
        Assert.Equal(places, pulled.ConvertAll(static coin => coin.Position));
        Assert.True(game.RunUntil(() => pulled.TrueForAll(static coin => !coin.Object.Active), 4));
    }

    [Fact]
    public void A_classic_run_goes_on_as_it_was_after_the_game_was_closed()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            (float Distance, int Coins, int Score, int? LastTurn, string Road) before;
            using (var game = new Game(4, folder: folder.FullName).WithPilot())
            {
                // A turn must lie behind him, so that the kept state includes a LastTurnPathPiece
                // and not just null.
                Assert.True(game.RunUntil(() => game.Run is { DistanceTraveled: > 900, LastTurnPathPiece: not null }, 60));
                ZP1_RecordManager.Instance.GetItem(StoreItemType.kStoreItemAngelWings, 2);
                game.Quit();
                // Read after Quit, so it describes the run exactly as it was kept. The game object
                // can still be asked until it is disposed of.
                before = State(game);
            }
            // The other seed makes sure that an equal road comes from the folder and not from the
            // same random numbers.
            using (var game = new Game(99, folder: folder.FullName, starts: false).WithPilot())
            {
                // The road is part of the state compared below, but on its own a difference in
                // this long text is easier to find.
                Assert.Equal(before.Road, State(game).Road);
                Assert.Equal(before, State(game));
                Assert.True(game.Run.IsPaused);
                Assert.Equal(2, game.Runner.AngelWingsCount);
                ClassicInterface.Instance!.Pause.HideAll();
                game.Run.Unpause();
                // The pilot has to get 500 further, which he can only do if the restored tiles and
                // obstacles fit together and new road is joined to them.
                Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > before.Distance + 500, 60), $"died by {game.Runner.DeathType}");
                // Uses one of the two wings. The next game must find one worn and one left, so
                // this too has to be saved during the run.
                Assert.True(game.Run.Powers.UseAngelWings());
                Assert.Empty(game.Complaints);
            }
            // The game before ended without a last save, as in a crash.
            using (var game = new Game(5, folder: folder.FullName, starts: false))
            {
                // The run was left a little beyond +500 without Quit. What comes back is the
                // latest save made on the way, which may lie up to about 200 behind but not
                // further.
                Assert.InRange(game.Run.DistanceTraveled, before.Distance + 300, before.Distance + 520);
                Assert.Equal((true, 1), (game.Runner.HasAngelWings, game.Runner.AngelWingsCount));
                // The worn wings would carry him out of the fall below, and then the run would not
                // end.
                game.Runner.HasAngelWings = false;
                ClassicInterface.Instance!.Pause.HideAll();
                game.Run.Unpause();
                Assert.True(game.RunUntil(() => !game.Run.IsInCountdown, 5));
                game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
                game.Tick();
            }
            // A run that ended in death must be gone from the folder, or it could be resumed again
            // and again.
            using (var game = new Game(6, folder: folder.FullName, starts: false))
                Assert.False(game.Run.IsGameStarted);
        }
        finally
        {
            folder.Delete(recursive: true);
        }

        static (float Distance, int Coins, int Score, int? LastTurn, string Road) State(Game game) =>
            (
                MathF.Round(game.Run.DistanceTraveled),
                game.Runner.CoinCountTotal,
                game.Runner.Score,
                game.Run.LastTurnPathPiece?.TileIndex,
                Road(game.Run.PathRoot!, PathDirection.kPathDirectionNone)
            );

        // Writes the tile and then, behind commas, what hangs on its other sides. The side it came
        // from is left out, otherwise two neighbours would call each other without end: a tile
        // reached by going north is entered with from = south. The root gets kPathDirectionNone,
        // so that the road behind it is written too.
        static string Road(ZP1_PathElement tile, PathDirection from) =>
            $"{tile.Type}{tile.Level}{tile.Obstacles}{tile.Items.Count}({tile.SafteyNet is not null})"
            + string.Concat(
                PathShapes
                    .Sides.Where(s => s != from && tile.GetPath(s) is not null)
                    .Select(s => "," + Road(tile.GetPath(s)!, PathShapes.GetOpposite(s)))
            );
    }

    /// <summary>The camera is still on its way to the runner, or he is dead and the player is asked whether to run on.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_classic_run_counts_down_after_a_pause_only_when_its_runner_stands_ready(bool hasWings)
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
        if (hasWings)
            game.Runner.StartAngelWings(30, isPermanent: false);
        else
            ClassicVip.Add(7);
        game.Runner.Kill(ZP1_CharacterPlayer.DeathTypes.kDeathTypeFall);
        // Long enough for the rescue or the death to have begun, and short enough that it is still
        // under way when the run is held.
        game.RunUntil(static () => false, 0.3f);
        Assert.True(game.Run.Hold());
        // While the run is held the question must wait; it may only come up after Unpause, over a
        // closed pause page.
        Assert.False(ClassicInterface.Instance!.IsAsking);
        ClassicInterface.Instance.Pause.HideAll();
        game.Run.Unpause();
        game.Tick();
        game.Tick();
        // No countdown in either case: with wings the rescue simply goes on, and without them the
        // player is asked first.
        Assert.Equal((0, !hasWings), (game.Run.Revival.Count, ClassicInterface.Instance.IsAsking));
        // A pause stops the animation, so at least one state must play at a positive speed again,
        // or he would stand frozen during the question or the flight.
        Assert.Contains(game.Runner.AnimateObject!.States, static state => state is { IsPlaying: true, Speed: > 0 });
        if (!hasWings)
            Answer();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 400, 30));
    }

    [Fact]
    public void The_key_P_pauses_a_classic_run_and_lets_it_go_on()
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 50, 30));
        // One key for both directions: the first round expects a pause, the second its end. Press
        // and release come before the tick, as with a short tap.
        foreach (bool isPaused in (bool[])[true, false])
        {
            Input.Current.Press(Key.P);
            Input.Current.Release(Key.P);
            game.Tick();
            game.Tick();
            Assert.Equal(isPaused, game.Run.IsPaused);
        }
    }

    [Fact]
    public void A_classic_run_that_a_time_limit_for_minors_ends_keeps_its_coins_and_says_why_it_ended()
    {
        using var game = new Game(6).WithPilot();
        Assert.True(game.RunUntil(() => game.Runner.CoinCountTotal > 5, 60));
        int coins = game.Runner.CoinCountTotal;
        ConfigData.Latest<PublisherConfigData>().RealName = new() { Limit = ShiMingListenerType.POLICY_NO_AUTH_PLAYTIMELIMIT };
        RealNameVerificationManager.Instance.Ask();
        for (int i = 0; i < 5; i++)
            game.Tick();
        // Until the player has answered, the run is merely paused; the answer below is what ends
        // it.
        Assert.Equal((true, false), (game.Run.IsPaused, game.Run.IsGameOver));
        Answer();
        Assert.True(game.Run.IsGameOver);
        // The purse was empty before, so it must hold exactly the coins of this run, neither lost
        // nor paid twice.
        Assert.Equal(coins, ZP1_RecordManager.Instance.Player.coinCount);
        // The runner has hit nothing, so the results only say that the run is over.
        Assert.Contains(ClassicInterface.Instance!.Results.Object.AllBelow<Label>(), static label => label.Text == "这次先跑到这里。");
    }

    [Fact]
    public void A_kept_classic_run_waits_until_the_time_limit_for_minors_lets_its_player_go_on_and_then_has_music()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            using (var game = new Game(6, folder: folder.FullName).WithPilot())
            {
                Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
                // With a limit of 1 and 2 added, the time is used up before the game is left. The
                // next game therefore starts under the limit and must not bring the run back yet.
                PlayTime.Instance.DayLimit = 1;
                PlayTime.Instance.Add(2);
                game.Quit();
            }
            using (var game = new Game(7, folder: folder.FullName, starts: false))
            {
                var ui = ClassicInterface.Instance!;
                Assert.False(game.Run.IsGameStarted);
                // Lifts the limit while the game is open. The kept run must then be reachable
                // through Play, without another start.
                PlayTime.Instance.DayLimit = -1;
                Assert.True(game.RunUntil(() => ui.Menu.IsShown, 10));
                ui.Menu.Object.Find("Play")!.Get<Button>()!.Press();
                game.Tick();
                Assert.Same(ui.Pause, ui.Foremost);
                Assert.InRange(game.Run.DistanceTraveled, 150, 152);
                ui.Pause.Object.Find("Resume")!.Get<Button>()!.Press();
                // Single also fails if two sources belong to the music group, so this shows that
                // the menu's music does not play on beside that of the run.
                var music = AudioSource.All.Single(static source => source.Group == SoundGroup.Music);
                Assert.Equal((true, Resources.Load<Sound>("Music/classicRun")), (music.IsPlaying, music.Clip));
            }
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void A_kept_classic_run_goes_on_for_the_account_that_began_it_only()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = new Game(6, folder: folder).WithPilot())
        {
            Assert.True(game.RunUntil(() => game.Run.DistanceTraveled > 150, 30));
            LeaveTo("77", game);
        }
        using (var game = new Game(7, folder: folder, starts: false))
        {
            Assert.False(game.Run.IsGameStarted);
            // The other account goes away without having seen the run. The third game, for the
            // first account again, must still find it at the same distance.
            LeaveTo("", game);
        }
        using (var game = new Game(8, folder: folder, starts: false))
            Assert.InRange(game.Run.DistanceTraveled, 150, 152);
        Directory.Delete(folder, recursive: true);

        // The account is changed before Quit, so the run is written when the settings already name
        // the next player. It must nevertheless be kept for the one who began it.
        static void LeaveTo(string player, Game game)
        {
            World.Current.Settings.Set("PublisherUser", player);
            World.Current.Settings.Save();
            game.Quit();
        }
    }

    [Fact]
    public void A_key_during_the_countdown_does_not_turn_the_classic_runner_into_a_wall()
    {
        using var game = new Game(3);
        Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
        // So large a gap keeps obstacles off the road, so a stumble or death below could only come
        // from the key.
        PathRules.Current.sMinSpaceBetweenObstacles = 10000;
        game.Run.Pause();
        game.Run.Unpause();
        // The key is not released, so it is still down when the countdown ends and could be taken
        // for a turn where there is no corner.
        Input.Current.Press(Key.Left);
        Assert.True(game.RunUntil(() => !game.Run.IsInCountdown, 5));
        Assert.False(game.RunUntil(() => game.Runner is { IsDead: true } or { IsStumbling: true }, 1));
    }

    [Fact]
    public void A_turn_asked_for_before_a_pause_or_in_its_countdown_takes_the_next_classic_corner()
    {
        foreach (bool before in (bool[])[true, false])
        {
            using var game = new Game(3);
            Assert.True(game.RunUntil(() => !game.Run.IsIntroScene, 5));
            PathRules.Current.sMinSpaceBetweenObstacles = 10000;
            var corner = game.Run.PathRoot!.GetPath(PathDirection.kPathDirectionNorth)!;
            // The tile ahead is rebuilt as a corner: its old road goes first, then its type
            // changes, and then new road is added that suits the new shape. The obstacle rule must
            // already be set, since AddRandomPath lays new tiles.
            corner.Prune(PathDirection.kPathDirectionSouth);
            corner.SetPathType(PathType.kPathTurnB, PathLevel.kPathLevelSanctor);
            corner.AddRandomPath(10, PathDirection.kPathDirectionSouth);
            Assert.True(game.RunUntil(() => corner.Position.Z - game.Runner.Position.Z < 20, 5));
            if (before)
                Input.Current.Press(Key.Right);
            // This tick lets the game read the early key before the run is held. In the other case
            // nothing has been asked for yet.
            game.Tick();
            Assert.True(game.Run.Hold());
            game.RunUntil(static () => false, 2);
            ClassicInterface.Instance!.Pause.HideAll();
            game.Run.Unpause();
            game.Tick();
            if (!before)
                Input.Current.Press(Key.Right);
            // He runs along Z, so X only grows once he has turned right, and 60 is well past the
            // corner. If the request is forgotten he runs straight on and dies.
            Assert.True(game.RunUntil(() => game.Runner.Position.X > 60, 8), $"he dies by {game.Runner.DeathType}");
        }
    }

    /// <summary>The copy of another device comes in the middle of a run, and its player leaves after it.</summary>
    [Fact]
    public void Coins_of_a_classic_run_are_saved_while_the_player_still_has_to_choose_between_two_saves()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        int coins;
        using (var game = new Game(6, folder: folder).WithPilot())
        {
            Assert.True(game.RunUntil(() => game.Runner.CoinCountTotal > 5, 60));
            coins = game.Runner.CoinCountTotal;
            string theirs = GameProfile.SharedInstance.GetCloudString(),
                server = Directory.CreateDirectory(Path.Combine(folder, "server", "backup")).FullName;
            // A folder plays the server: the answer is a file named after the request, and
            // PublisherURL points to its parent. It holds a packed copy of the profile with its
            // own vid, which makes the game ask which save to keep.
            Dict copy = new() { ["vid"] = 900, ["data"] = CGZipUtil.GZipCompressString(theirs) };
            File.WriteAllText(Path.Combine(server, "getBackData"), Json.Write(new Dict { ["code"] = 0, ["data"] = copy }));
            World.Current.Settings.Set("PublisherURL", Path.Combine(folder, "server"));
            RecordManager.Instance.SendSave(theirs);
            // The run goes on while the answer is awaited, so the pilot may pick up more coins
            // than were counted above. That is why the last check allows up to three more.
            Assert.True(game.RunUntil(static () => !RecordManager.Instance.CloudSaveEventInfo.Waiting, 5));
            // The run ends while the choice is still open. Its coins must reach the folder all the
            // same.
            game.Run.EndGame(0, autoRestart: false);
            game.Quit();
        }
        using (new Game(6, folder: folder, starts: false))
            Assert.InRange(ZP1_RecordManager.Instance.Player.coinCount, coins, coins + 3);
        Directory.Delete(folder, recursive: true);
    }
}
