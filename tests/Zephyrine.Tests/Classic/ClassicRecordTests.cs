/*
 * Checks the records, store and sound of the classic game, together with what it shares with the
 * main game. Records live as text in the profile's ZP1Data, so tests put text there, join it with
 * a cloud copy or carry it into a second world to see what survives. Worlds follow one another in
 * a test, and the later one must see only what was saved or handed over. The sound tests play
 * constant samples and measure the mixer's output after a number of ticks.
 */
using System.Text;
using static Zephyrine.StoreItemType;

namespace Zephyrine.Tests;

public class ClassicRecordTests
{
    /// <summary>
    /// Asks for the instance at each use, so no test holds on to the records of a world that has
    /// ended.
    /// </summary>
    static ZP1_RecordManager Records => ZP1_RecordManager.Instance;

    [Fact]
    public void Coins_and_purchases_of_the_classic_game_are_there_at_the_next_start()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            using (var world = new World { DataFolder = folder.FullName })
            {
                Records.UpdateRecordsForSession(score: 5000, coins: 3000, distance: 800);
                // The best values are kept one by one: score and coins stay from the first run,
                // while the distance comes from this one. Lifetime coins add up to 3900.
                Records.UpdateRecordsForSession(score: 4000, coins: 900, distance: 1200);
                Assert.False(Records.IsBestScoreRecord);
                Assert.True(Records.Buy(kStoreItemVacuum));
                Assert.True(Records.Buy(kStoreItemVacuum));
                Assert.True(Records.Buy(kStoreItemAngelWings));
                Assert.False(Records.Buy(kStoreItemVacuum), "the third level costs more than is left");
                Records.UpdateAchievementRecord("distance1000", 100);
                // A lower progress must not replace the 100 reached before.
                Records.UpdateAchievementRecord("distance1000", 40);
                Records.SaveRecords();
                world.Quit();
            }
            using (new World { DataFolder = folder.FullName })
            {
                var player = Records.Player;
                // Of 3900 coins the three purchases took 2250, which leaves 1650. That is too
                // little for the third level, so the refused purchase must have cost nothing.
                Assert.Equal(
                    (5000, 3000, 1200, 2, 3900, 1650),
                    (
                        player.bestScore,
                        player.bestCoinScore,
                        player.bestDistanceScore,
                        player.lifetimePlays,
                        player.lifetimeCoins,
                        player.coinCount
                    )
                );
                Assert.Equal(100, Records.GetProgressForAchievement("distance1000"));
                Assert.Equal((2, 1), (Records.LevelOf(kStoreItemVacuum), Records.LevelOf(kStoreItemAngelWings)));
                Assert.True(Records.UseUp(kStoreItemAngelWings));
                Assert.False(Records.UseUp(kStoreItemAngelWings), "what is used up is gone");
            }
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void Nobody_can_have_so_many_classic_coins_that_a_run_takes_them_away()
    {
        using var world = new World();
        Records.AddCoins(int.MaxValue);
        for (int run = 0; run < 2; run++)
            Records.UpdateRecordsForSession(score: 1000, coins: int.MaxValue, distance: 900);
        Assert.Equal((int.MaxValue, int.MaxValue), (Records.Player.coinCount, Records.Player.lifetimeCoins));
    }

    /// <summary>The game may be killed before its next save.</summary>
    [Fact]
    public void Every_change_in_the_classic_store_goes_into_the_save_at_once()
    {
        using var world = new World();
        Records.AddCoins(100_000);
        (string Name, Action Change)[] changes =
        [
            ("a gift of coins", static () => Records.AddCoins(5)),
            ("a purchase", static () => Assert.True(Records.Buy(kStoreItemAngelWings))),
            ("a thing used up", static () => Assert.True(Records.UseUp(kStoreItemAngelWings))),
            ("a gift", static () => Records.GetItem(kStoreItemVacuum, 6)),
            ("a power switched off", static () => Records.Switch(kStoreItemVacuum)),
            ("another runner", static () => Records.SetActiveCharacter(1)),
            ("days as VIP", static () => ClassicVip.Add(7)),
        ];
        // The changes build on each other: the coins above pay for the wings, which must be bought
        // before they can be used up. Comparing the profile's text before and after each change
        // shows whether it was stored without a separate call to save.
        foreach (var (name, change) in changes)
        {
            string? before = GameProfile.SharedInstance.ProfileData.ZP1Data;
            change();
            Assert.True(before != GameProfile.SharedInstance.ProfileData.ZP1Data, $"SaveRecords is missing after {name}");
        }
    }

    /// <summary>
    /// Records count only if their uid is that of the player, here "1". Text of another player, a
    /// wrong type in PlayerRecords or no JSON at all gives empty records and no exception.
    /// </summary>
    [Theory]
    [InlineData("""{"uid":"somebody else","PlayerRecords":[{"coinCount":99}]}""", 0)]
    [InlineData("""{"uid":"1","PlayerRecords":[{"coinCount":99,"storeItemLevel":[3]}]}""", 99)]
    [InlineData("""{"uid":"1","PlayerRecords":7}""", 0)]
    [InlineData("no records at all", 0)]
    public void Classic_records_that_are_damaged_or_another_players_count_for_nothing(string text, int coins)
    {
        using var world = new World();
        GameProfile.SharedInstance.ProfileData.ZP1Data = text;
        Assert.Equal(coins, Records.Player.coinCount);
        // Also where the save knows fewer goods than are sold today.
        Records.Player.coinCount = 100000;
        // The saved level list holds one entry at most, so buying an item beyond its end must
        // extend it.
        Assert.True(Records.Buy(kStoreItemPlayerFootball));
        Assert.Equal(1, Records.LevelOf(kStoreItemPlayerFootball));
    }

    [Fact]
    public void Classic_records_are_saved_as_plain_json_and_older_scrambled_ones_are_still_read()
    {
        string text;
        using (new World())
        {
            Records.AddCoins(77);
            Records.GetItem(kStoreItemPlayerGirl, 1);
            text = GameProfile.SharedInstance.ProfileData.ZP1Data!;
        }
        // The coin count is written as a quoted string, although the other tests show that a plain
        // number is read as well.
        Assert.Contains("\"unlockRoles\":[15,16],\"coinCount\":\"77\"", text);
        Assert.Contains("\"flags\":[0,0,0,0,0,0,0,0,0,0,1,100,250,", text);
        using (new World())
        {
            // Builds the older form: UTF-8 bytes, scrambled with a fixed number and then written
            // as Base64. The reader has to recognise by itself which of the two forms it has.
            byte[] scrambled = new Warble(0x71C3D5).BlabidyJibber(Encoding.UTF8.GetBytes(text));
            GameProfile.SharedInstance.ProfileData.ZP1Data = Convert.ToBase64String(scrambled);
            Assert.Equal(77, Records.Player.coinCount);
        }
    }

    [Fact]
    public void Classic_records_from_another_devices_save_are_played_on_with()
    {
        using var world = new World();
        // Reads the records before the join, so that empty ones are already in use. The next coin
        // must be added to the 99 that the join brings, giving 100, and not to the old zero.
        Assert.Equal(0, Records.Player.coinCount);
        GameProfile.SharedInstance.JoinWithCloud(new() { ZP1Data = """{"uid":"1","PlayerRecords":[{"coinCount":99}]}""" });
        Records.AddCoins(1);
        Assert.Equal(100, Records.Player.coinCount);
    }

    [Fact]
    public void Merging_classic_records_keeps_lasting_purchases_and_brings_no_used_up_goods_back()
    {
        string theirs;
        using (new World())
        {
            Records.UpdateRecordsForSession(score: 9000, coins: 700, distance: 800);
            Records.GetItem(kStoreItemPlayerGirl, 1);
            Records.GetItem(kStoreItemVacuum, 4);
            Records.GetItem(kStoreItemBoost, 6);
            // Switches the item off in their copy only. After the join it must still be on, as it
            // is here.
            Records.Switch(kStoreItemBoost);
            Records.GetItem(kStoreItemAngelWings, 3);
            Records.UpdateAchievementRecord("distance500", 100);
            Records.SaveRecords();
            theirs = GameProfile.SharedInstance.ProfileData.ZP1Data!;
        }
        using var world = new World();
        Records.UpdateRecordsForSession(score: 100, coins: 50, distance: 1200);
        Records.GetItem(kStoreItemVacuum, 2);
        Records.GetItem(kStoreItemBoost, 6);
        Records.GetItem(kStoreItemAngelWings, 1);
        // The server's copy is joined again at each start.
        for (int i = 0; i < 2; i++)
            GameProfile.SharedInstance.JoinWithCloud(new() { ZP1Data = theirs });
        var player = Records.Player;
        // The better score comes from their copy and the better distance from ours, but the coins
        // stay at our 50: adding their 700 would pay them out again at each join.
        Assert.Equal((9000, 1200, 50), (player.bestScore, player.bestDistanceScore, player.coinCount));
        // Lasting goods take the higher level, so the vacuum goes from 2 to 4 and the runner is
        // gained. Wings are used up in play and stay at our 1, since taking their 3 could bring
        // spent ones back.
        Assert.Equal(
            (1, 4, 1, false, 100),
            (
                Records.LevelOf(kStoreItemPlayerGirl),
                Records.LevelOf(kStoreItemVacuum),
                Records.LevelOf(kStoreItemAngelWings),
                Records.IsSwitchedOff(kStoreItemBoost),
                Records.GetProgressForAchievement("distance500")
            )
        );
    }

    [Fact]
    public void A_main_game_change_during_the_classic_game_is_saved()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            // The world is declared inside the try block, so it is disposed before the finally
            // block deletes its folder.
            using var world = new World { DataFolder = folder.FullName };
            ZPPersistentData.Instance.SetPendingSerialize();
            world.Tick();
            // The file is looked for only after a tick has taken up the pending change and the
            // keeper has finished.
            GameProfile.SharedInstance.Keeper!.Finish();
            Assert.NotEmpty(folder.GetFiles("*_profile.sav"));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void The_main_and_the_classic_game_share_their_volumes()
    {
        using var world = new World();
        // An earlier version kept a volume of its own for the classic game.
        world.Settings.Set("ZP Sound Volume", 0f);
        var classic = SceneObject.Create("classic").Add<ZP1_AudioManager>();
        // The old setting of 0 must be ignored, which leaves the shared volume of 0.75.
        Assert.Equal(0.75f, classic.SoundVolume);
        (classic.SoundVolume, classic.MusicVolume) = (0.2f, 0.3f);
        classic.Object.Destroy();
        var main = SceneObject.Create("main").Add<AudioManager>();
        // The main game's audio object is created first and has the volumes set in the classic
        // game after this call.
        GameProfile.SharedInstance.FinishInitialization();
        Assert.Equal((0.2f, 0.3f), (main.SoundVolume, main.MusicVolume));
        ZPPersistentData.SetSoundVolume(0.6f);
        Assert.Equal(0.6f, SceneObject.Create("classic").Add<ZP1_AudioManager>().SoundVolume);
    }

    /// <summary>The music must not break off hard.</summary>
    [Fact]
    public void Music_of_the_classic_game_fades_away_at_a_pause()
    {
        using var world = new World();
        PutMusic("classicRun", 3277);
        var audio = SceneObject.Create("classic").Add<ZP1_AudioManager>();
        audio.StartGameMusic();
        float full = Hear(6);
        audio.PauseMusic();
        // One tick after the pause the sound must be lower but still above half, so neither a hard
        // cut nor a missing fade passes. After 30 more ticks it must be silent.
        Assert.InRange(Hear(1), full / 2, full * 0.95f);
        Assert.Equal(0, Hear(30));
    }

    [Fact]
    public void Music_of_the_classic_menu_goes_on_after_a_video()
    {
        using var world = new World();
        PutMusic("classicRun", 3277);
        // The menu's music is quieter than that of the run, so resuming the wrong piece would
        // change the measured loudness.
        PutMusic("classicMenu", 1000);
        var audio = SceneObject.Create("classic").Add<ZP1_AudioManager>();
        audio.StartMainMenuMusic();
        float full = Hear(90);
        PlayerServices.Current.Videos = new Videos(VideoResult.Dismissed);
        FreeCoins.Watch();
        Assert.Equal(full, Hear(90), 0.001f);
    }

    /// <summary>
    /// The samples all have the same value, so a single output sample tells the volume. Five
    /// seconds of them outlast the 90 ticks that are measured at a time.
    /// </summary>
    static void PutMusic(string name, short loud) =>
        Resources.Put("Music/" + name, new Sound { Samples = (short[])[.. Enumerable.Repeat(loud, Mixer.Rate * 5)] });

    /// <summary>How loud it is after so many ticks.</summary>
    static float Hear(int ticks)
    {
        // Room for a sixtieth of a second with two channels, which is one tick's worth of sound.
        // The tick comes before the filling, so that the mixer plays what the game has just set.
        var stereo = new float[2 * Mixer.Rate / 60];
        for (int i = 0; i < ticks; i++)
        {
            World.Current.Tick();
            Mixer.Current.Fill(stereo);
        }
        return stereo[^1];
    }
}
