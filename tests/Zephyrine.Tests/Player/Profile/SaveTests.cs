/*
 * Follows saves of the running game to the disk and back: restarts, damaged or blocked files,
 * several accounts, and copies on a server. Start ends the current world and makes a new one on
 * the same folder, which is what a restart of the game means here. SaveCoins puts a known number
 * into the purse and writes it, CoinsAfterRestart reads it back, and Told collects the messages
 * meant for the player. The profile is often read only when it is first asked for, so tests set
 * clocks and listeners before that.
 */
using System.Reflection;
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine.Tests;

public sealed class SaveTests : IDisposable
{
    /// <summary>
    /// The folder outlives every world of a test, so what one start has written is there for the
    /// next.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    World _world;

    public SaveTests() => _world = Start();

    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, true);
    }

    World Start()
    {
        // The old world has to go first, because a second one on the same folder counts as another
        // window of the game and does not save. In the constructor there is none yet.
        _world?.Dispose();
        return _world = new() { DataFolder = _folder };
    }

    /// <summary>
    /// Builds the path of player 1's save. The empty end is the save itself, ".old" the one before,
    /// ".new" a finished copy that has not taken its place yet, and ".new.part" one that is still
    /// being written.
    /// </summary>
    string At(string end) => Path.Combine(_folder, "1_profile.sav" + end);

    static void Save()
    {
        // Serialize only hands the save over, as it is written beside the game. Finish has to
        // follow before a test may look at the file.
        GameProfile.SharedInstance.Serialize();
        GameProfile.SharedInstance.Keeper!.Finish();
    }

    static void SaveCoins(int coins)
    {
        var player = GameProfile.GetActiveUserData();
        // Awards the difference, which is negative when the purse has to shrink. The award itself
        // does not save, so each call makes one save, and the spare copy holds the amount of the
        // call before.
        player.AwardCurrency(RewardType.Coins, coins - player.CoinCount, "Test", inSerialize: false);
        Save();
    }

    int CoinsAfterRestart()
    {
        // A new world forgets what was in memory, so the coins can only come from the disk.
        Start();
        return GameProfile.GetActiveUserData().CoinCount;
    }

    /// <summary>What the player has been told since the last time; empty for nothing.</summary>
    static string Told()
    {
        string told = "";
        // Reports that came while there was no presenter are handed over as soon as one is set. It
        // is taken away again, so later reports wait for the next call.
        ErrorHandler.Presenter = report => told += report.Title;
        ErrorHandler.Presenter = null;
        return told;
    }

    /// <summary>Nobody works beside the game any more.</summary>
    sealed class Nobody : TaskScheduler
    {
        /// <summary>
        /// The task is dropped. Whatever still reaches the disk was written by the calling thread
        /// itself.
        /// </summary>
        protected override void QueueTask(Task task) { }

        /// <summary>
        /// Refusing here keeps a thread that waits for a task from running it on the spot.
        /// </summary>
        protected override bool TryExecuteTaskInline(Task task, bool wasQueued) => false;

        protected override IEnumerable<Task> GetScheduledTasks() => [];
    }

    /// <summary>Saves are written beside the game, and the program may end right after the player has left.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void The_last_save_is_on_the_disk_when_the_player_leaves_the_game(bool quits)
    {
        ZPPersistentData.Instance.SetDelayedSerialize();
        // The coins are awarded without a save of their own, so they lie only in memory until the
        // player leaves.
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 70, "Test", inSerialize: false);
        _world.Tick();
        // From here on nothing is done in the background, so quitting and pausing have to write
        // before they return.
        _world.Threads = new Nobody();
        if (quits)
            _world.Quit();
        else
            _world.SetPaused(true);
        // Reads the file directly and not through the game, which could answer from memory.
        Assert.Equal(70, SaveReader.ReadFile(At(""), out _)?.Players[0].CoinCount);
    }

    /// <summary>A setting without a key would be forgotten at each start.</summary>
    [Fact]
    public void All_that_a_profile_holds_is_saved() =>
        Assert.DoesNotContain(typeof(GameProfileData).GetFields(BindingFlags.Public | BindingFlags.Instance), static field =>
            !field.IsDefined(typeof(KeyAttribute), inherit: true)
        );

    /// <summary>The device may fail at any moment: then the note of the payment has to be there still, or the goods.</summary>
    [Fact]
    public void A_purchase_paid_during_the_start_is_in_the_save_before_its_note_is_deleted()
    {
        var till = ZPKeldaStoreManager.Instance;
        // While the game is loading, the payment is accepted, but the goods are handed over only
        // later by HandOverLate.
        _world.IsLoading = true;
        Assert.True(till.HandlePurchaseSuccess(DefaultProducts.StarterPack));
        _world.IsLoading = false;
        // With no background work left, the save that carries the purchase has to be complete when
        // HandOverLate returns.
        _world.Threads = new Nobody();
        till.HandOverLate();
        var player = GameProfile.GetActiveUserData();
        Assert.Equal(1, player.iapPurchaseCount);
        Assert.Equal(player.iapPurchaseCount, SaveReader.ReadFile(At(""), out _)?.Players[0].iapPurchaseCount);
    }

    /// <summary>The save is read long before anything can be shown.</summary>
    [Fact]
    public void A_power_that_a_new_version_unlocks_by_rank_does_not_damage_the_save()
    {
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 100, "Test");
        Save();
        // PlayerServices has not begun yet in this start, so the unlocked power cannot be
        // announced while the save is read.
        Start().Await([typeof(PlayerServices)]);
        PowerStore.Powers.Add(
            new()
            {
                PowerID = 5,
                Title = "Bolt",
                Unlock = UnlockType.Level,
                UnlockValue = 1,
            }
        );
        // Asking for the player reads the save. The 100 coins show that the new power did not make
        // the reading fail.
        Assert.Equal(100, GameProfile.GetActiveUserData().CoinCount);
        // Only now can something be shown, and the message about the power has to arrive after
        // all.
        _world.Begin(typeof(PlayerServices), static () => _ = PlayerServices.Current);
        GameProfile.SharedInstance.FinishInitialization();
        Assert.Contains("Bolt", Assert.Single(ZPAlertManager.Current.Queue).Message);
    }

    [Theory]
    [InlineData("Sale")]
    [InlineData("Limited")]
    public void A_character_costs_his_usual_price_when_his_sale_was_taken_back_between_two_starts(string kind)
    {
        string offer =
            "\n2;DealData;" + $$"""{"DID":1,"PID":"3","DPT":"Character","DDT":"{{kind}}","IE":true,"CT":"Coin","P":"50","ED":1900000000}""";
        // The first start has the sale and saves at its price; the second reads that save without
        // the sale. The usual price of 1000 must come back, so the sale price may not survive in
        // the save.
        foreach (var (line, price, isLimited) in ((string, int, bool)[])[(offer, 50, kind == "Limited"), ("", 1000, false)])
        {
            // Both starts get the same fixed time, so only the missing offer can change the price.
            Start().Clock.Calendar = static () => new(2026, 3, 1, 0, 0, 0, DateTimeKind.Utc);
            Assert.True(new PromoFile().ProcessPromo("""1;CharData;{"CID":3,"PCT":"Coin","PRC":1000}""" + line));
            PromoReaders.Finish();
            GameProfile.SharedInstance.FinishInitialization();
            var runner = CharacterManager.GetCharacterDataByCharacterId(3)!;
            Assert.Equal((price, isLimited), (runner.Price!.GetCost(), runner.IsLimited));
            Save();
        }
    }

    /// <summary>The machine may go out while its player still looks at them.</summary>
    [Fact]
    public void Changed_settings_are_saved_at_once()
    {
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        // The settings are changed through the real page, because the page has to ask for the save
        // itself. This test never calls Save.
        ui.PushMenu("FE_Settings");
        Tick();
        var page = ui.ActiveMenu!.Object;
        page.Find("奔跑教学")!.Below<Toggle>()!.Value = false;
        Tick();
        var music = page.Find("音乐")!.Below<Slider>()!;
        music.Value = 0.2f;
        // Stands for the player letting go of the slider, after its value has been moved.
        music.Finished!();
        Tick();
        Start();
        var data = GameProfile.SharedInstance.ProfileData;
        Assert.Equal((0.2f, false), (data.MusicVolume, data.ShowTutorial));

        void Tick()
        {
            // A few frames give the page time to open or to react; after them the write that was
            // started is brought to its end.
            for (int i = 0; i < 3; i++)
                _world.Tick();
            GameProfile.SharedInstance.Keeper!.Finish();
        }
    }

    [Fact]
    public void A_save_is_written_again_as_the_same_text_after_a_restart()
    {
        // The same fixed time is set in both starts, so a moment written into the save cannot make
        // the texts differ.
        _world.Clock.Calendar = () => new(2025, 3, 4, 5, 6, 7, DateTimeKind.Utc);
        var data = PlayerRecordTests.Fill(GameProfile.SharedInstance.ProfileData, new(1));
        // The active player is replaced by one with many fields filled, so the comparison covers
        // more than an empty save would.
        data.Players.Clear();
        data.Players.Add(PlayerRecordTests.Full(1, 2));
        Save();
        string first = File.ReadAllText(At(""));

        Start().Clock.Calendar = () => new(2025, 3, 4, 5, 6, 7, DateTimeKind.Utc);
        Assert.Equal(77, GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(Type.HighScore));
        Save();
        // The unpacked texts are compared, so the test does not depend on how the compression
        // packs them.
        Assert.Equal(CGZipUtil.GZipDecompressString(first), CGZipUtil.GZipDecompressString(File.ReadAllText(At(""))));
        Assert.Equal(0, _world.Journal.Errors);
    }

    [Fact]
    public void Prizes_and_purchases_are_saved_before_they_are_shown()
    {
        ConfigData.Latest<DailyChallengeStreakRewardConfigData>().StreakRewardList = [new() { RewardDataList = [new() { Value = 50 }] }];
        NewDailyChallengeManager.GetMegaChest(GameProfile.GetActiveUserData());
        // One frame has to be enough. Nothing here calls Save, and the restart follows at once.
        _world.Tick();
        Start();
        Assert.Equal(50, Assert.Single(GameProfile.GetActiveUserData().MegaStreakRewardData).Value);

        PlayerServices.Current.Videos = new Videos();
        PlayerServices.Current.Videos.WatchForReward("", () => GameProfile.GetActiveUserData().CreateBuff(BuffType.Powerup, 4, new()));
        _world.Tick();
        Start();
        Assert.Equal(4, Assert.Single(GameProfile.GetActiveUserData().buffs).itemID);

        // A purchase may come in a run, and then nothing else is saved.
        Assert.True(ZPKeldaStoreManager.Instance.HandlePurchaseSuccess(StorePurchases.AdRemovalProduct));
        // Not even one frame passes between the purchase and the restart, so the purchase has to
        // save by itself.
        Start();
        Assert.True(GameProfile.GetActiveUserData().IsAdRemovalPurchased());
    }

    [Fact]
    public void The_newest_undamaged_copy_of_the_save_is_read_and_damaged_ones_are_kept()
    {
        // Two saves leave 200 in the main file and 100 in the spare one.
        SaveCoins(100);
        SaveCoins(200);
        Assert.Equal(
            ["1_profile.sav", "1_profile.sav.old"],
            Directory.GetFiles(_folder, "*.sav*").Select(f => Path.GetFileName(f)).Order()
        );
        // Without its last nine characters the file cannot be read to its end, so the spare copy
        // with 100 coins has to step in.
        File.WriteAllText(At(""), File.ReadAllText(At(""))[..^9]);
        Assert.Equal(100, CoinsAfterRestart());
        Assert.Equal("存档已损坏", Told());
        Assert.True(File.Exists(Path.Combine(_folder, "1_profile_corrupt.txt")));

        // A save that was killed before the new copy took its place.
        SaveCoins(300);
        // The finished copy still has its temporary name, and something unreadable lies in the
        // main place. The finished copy wins, and the player is told nothing because nothing was
        // lost.
        File.Move(At(""), At(".new"));
        File.WriteAllText(At(""), "older");
        Assert.Equal(300, CoinsAfterRestart());
        Assert.Equal("", Told());

        // With every copy damaged the game starts empty, and the message differs from the one for
        // a loss that a spare copy made good.
        foreach (string copy in Directory.GetFiles(_folder, "1_profile.sav*"))
            File.WriteAllText(copy, "damaged");
        Assert.Equal(0, CoinsAfterRestart());
        Assert.Equal("存档无法读取", Told());
        // The damaged files are all kept side by side; a later one does not replace an earlier
        // one.
        Assert.True(Directory.GetFiles(_folder, "*_corrupt*").Length >= 3);
    }

    /// <summary>Far too large to be read into memory, though it takes no room on the disk.</summary>
    [Fact]
    public void A_giant_file_in_the_place_of_the_save_is_replaced_by_the_save_before()
    {
        SaveCoins(100);
        SaveCoins(200);
        // The file grows to 3 GiB, more than an int can count or a byte array can hold, while its
        // beginning is still that of the real save.
        using (var giant = File.OpenWrite(At("")))
            giant.SetLength(3L << 30);
        Assert.Equal(100, CoinsAfterRestart());
        Assert.Equal("存档已损坏", Told());
    }

    public enum Barrier
    {
        /// <summary>Another program has the file and does not let go of it.</summary>
        Lock,

        /// <summary>The save is a link to a disk that is not there.</summary>
        MissingDisk,

        /// <summary>The save is whole, but the game fails in taking it over.</summary>
        Fault,
    }

    /// <summary>Until the save has been read to its end, nothing is written over it, nor over its copy on the server.</summary>
    [Theory]
    [InlineData(Barrier.Lock, "存档暂时打不开")]
    [InlineData(Barrier.MissingDisk, "存档暂时打不开")]
    [InlineData(Barrier.Fault, "存档无法读取")]
    public void A_save_that_cannot_be_opened_is_not_written_over(Barrier barrier, string told)
    {
        // The spare copy holds 100. Falling back to it would lose progress, so at the end 200 has
        // to be there again.
        SaveCoins(100);
        SaveCoins(200);
        _world.Dispose();
        string disk = Path.Combine(_folder, "disk"),
            away = disk + " away";
        // The save is moved to another folder and replaced by a link. Moving that folder away then
        // leaves a link that leads nowhere, as if a disk had been unplugged.
        if (barrier == Barrier.MissingDisk)
        {
            Directory.CreateDirectory(disk);
            File.Move(At(""), Path.Combine(disk, "my.sav"));
            File.CreateSymbolicLink(At(""), Path.Combine(disk, "my.sav"));
            // Where Wine stands in for Windows, links are not made, only promised.
            if (OperatingSystem.IsWindows() && !File.Exists(At("")))
                return;
            Directory.Move(disk, away);
        }
        string reported = "";
        // For the lock, the file stays open without sharing as long as the game runs. For the
        // other barriers this is null, and using does nothing with it.
        using (barrier == Barrier.Lock ? new FileStream(At(""), FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null)
        {
            Start();
            Reports.Current.Event += (name, facts) => reported += name == "GameProfileDeserializeNew" ? facts["Error"] + "\n" : "";
            // Only the first question for the time fails, which breaks off the reading of a whole
            // save. Later calls work, so the game runs on and could try to save.
            int asked = 0;
            if (barrier == Barrier.Fault)
                _world.Clock.Calendar = () => asked++ == 0 ? throw new TimeZoneNotFoundException() : DateTime.UtcNow;
            // This purse belongs to a game that could not read its save, so it must not reach the
            // file.
            SaveCoins(5);
            Assert.Equal(told, Told());
            bool? isSent = null;
            // The server must not get this empty progress either; the answer has to be false, not
            // just missing.
            RecordManager.Instance.SendSave(GameProfile.SharedInstance.GetCloudString(), sent => isSent = sent);
            Assert.Equal(false, isSent);
            // The world ends while the barrier still stands, so a last write at its end is put to
            // the test as well.
            _world.Dispose();
        }
        // Paths tell who plays.
        Assert.DoesNotContain(Path.GetFileName(_folder), reported);
        Assert.Equal(barrier != Barrier.Fault, reported.EndsWith("\nCouldNotInternalReadMainFile_\n"));
        if (barrier == Barrier.MissingDisk)
            Directory.Move(away, disk);
        // With the barrier gone, the game reads 200 as if nothing had happened and has nothing to
        // report.
        Assert.Equal(200, CoinsAfterRestart());
        Assert.Equal("", Told());
        SaveCoins(300);
        // A save that was a link has to stay one after writing, so the new content goes to the
        // place it points to.
        Assert.Equal(barrier == Barrier.MissingDisk, new FileInfo(At("")).LinkTarget is not null);
        Assert.Equal(300, CoinsAfterRestart());
    }

    [Theory]
    [InlineData("""{"Players":[]}""", "VersionKeyNotFound_")]
    [InlineData("""{"version":7}""", "DeserializeVersion7_PlayersKeyMissingOrLoadedListWasNull")]
    [InlineData("""[]""", "VersionKeyNotFound_")]
    public void Files_that_are_no_save_of_this_game_are_refused_and_kept(string data, string failure)
    {
        // The text is wrapped with a proper hash and compressed, so only its content can be the
        // reason for the refusal.
        File.WriteAllText(At(""), CGZipUtil.GZipCompressString(SaveLoad.Wrap(data)));
        string? reported = null;
        // Keeps the first failure only. The profile has not been read yet, so the listener is in
        // time for it.
        Reports.Current.Event += (_, facts) => reported ??= (string?)facts["Error"];
        Assert.Equal(0, GameProfile.GetActiveUserData().CoinCount);
        Assert.Equal("Internal_Main__" + failure, reported);
        Assert.True(File.Exists(Path.Combine(_folder, "1_profile_corrupt.txt")));
    }

    /// <summary>
    /// A save one version older or of the same version is read. One version newer gives 0 coins and
    /// a message, and not the 50 of the spare copy.
    /// </summary>
    [Theory]
    [InlineData(-1, 100, "")]
    [InlineData(0, 100, "")]
    [InlineData(1, 0, "存档来自更新的版本")]
    public void A_save_of_an_older_version_is_read_and_one_of_a_newer_version_is_left_alone(int younger, int coins, string told)
    {
        SaveCoins(50);
        SaveCoins(100);
        _world.Dispose();
        // Unpacks the save, changes only the version and wraps it again, which gives it a valid
        // hash. Otherwise the test would meet a damaged save instead of a newer one.
        var wrapper = (Dict)Json.Read(CGZipUtil.GZipDecompressString(File.ReadAllText(At(""))))!;
        var data = (Dict)wrapper[SaveLoad.DataDictKey]!;
        data["version"] = GameProfileData.CurrentVersion + younger;
        string text = CGZipUtil.GZipCompressString(SaveLoad.Wrap(Json.Write(data)));
        File.WriteAllText(At(""), text);

        Assert.Equal(coins, CoinsAfterRestart());
        Assert.Equal(told, Told());
        SaveCoins(200);
        // The save of the newer version has to be the same to the last character after the game
        // has tried to save; the others are written over.
        Assert.Equal(told.Length > 0, File.ReadAllText(At("")) == text);
        Assert.Equal(told.Length > 0 ? 0 : 200, CoinsAfterRestart());
        // A newer save is not damaged, so no copy is put aside as corrupt.
        Assert.Empty(Directory.GetFiles(_folder, "*_corrupt*"));
    }

    [Fact]
    public void A_save_that_was_changed_by_hand_fails_its_hash()
    {
        // The character outside ASCII checks that text gives the same hash after it was read and
        // written again.
        var wrapper = (Dict)Json.Read(SaveLoad.Wrap("""{"coins":5,"name":"\u4fdd"}"""))!;
        Assert.True(SaveLoad.Load(wrapper));
        Assert.Equal(Json.Write(SaveLoad.Save(wrapper["data"])), Json.Write(wrapper));
        ((Dict)wrapper["data"]!)["coins"] = 6L;
        Assert.False(SaveLoad.Load(wrapper));
        // Empty data can be saved and loaded with its hash, while a wrapper without any keys, or
        // none at all, is refused.
        Assert.True(SaveLoad.Load(SaveLoad.Save(null)));
        Assert.False(SaveLoad.Load([]));
        Assert.False(SaveLoad.Load(null));
        // The well-known MD5 of "abc" pins the hash, since any other would make existing saves
        // unreadable.
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", SaveLoad.checkState("abc"));
    }

    [Fact]
    public void A_full_disk_is_reported_once_and_saving_is_tried_again()
    {
        // Linux has this device, which refuses each write as if the disk were full. Elsewhere the
        // test has nothing to work with.
        if (!File.Exists("/dev/full"))
            return;
        SaveCoins(100);
        // The next save is written under this name first, so the link leads it to the full device
        // without touching the save that exists.
        File.CreateSymbolicLink(At(".new.part"), "/dev/full");
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 100, "Test");
        Wait(1);
        Assert.Equal("不能保存进度!", Told());
        // Over these 300 frames the game tries again by itself. The first message is not repeated,
        // and the 200 coins reach the disk.
        Wait(5 * 60);
        Assert.Equal(("", Prospect.Kept), (Told(), GameProfile.SharedInstance.Prospect));
        Assert.Equal(200, CoinsAfterRestart());

        void Wait(int ticks)
        {
            for (int i = 0; i < ticks; i++)
                _world.Tick();
            // Brings a running write to its end; the frame after it lets the game notice how it
            // went.
            GameProfile.SharedInstance.Keeper!.Finish();
            _world.Tick();
        }
    }

    /// <summary>What the player gets for them would be gone tomorrow.</summary>
    [Fact]
    public void Purchases_gift_codes_and_letters_wait_while_the_game_cannot_save()
    {
        _world.Settings.Set(nameof(PlatformGameSettings.Payment), SandboxPayment.Name);
        FeatureManager.SetFeatureEnabledState("ZPIapStore", true);
        RunScreens screens = new();
        WorldInfo.UISystemController = screens;
        // A folder under the name of the temporary file keeps the file from being made, so each
        // save fails until the folder is gone.
        Directory.CreateDirectory(At(".new.part"));
        Save();
        _world.Tick();
        Assert.Equal(("付款失败", false, false), Spend());
        Directory.Delete(At(".new.part"));
        // The player has made room on the disk, and need not wait until the next save is due.
        Spend();
        Assert.Equal(("模拟付款", true, true), Spend());

        (string? Answer, bool TakesCode, bool TakesLetter) Spend()
        {
            bool takesCode = false,
                takesLetter = false;
            // The letter is given back or granted through the callback, so its answer is known
            // only when that has run.
            MailManager.Instance.Claim(new() { MailId = 1 }, given => takesLetter |= given);
            _world.Tick();
            // The code counts as taken unless the answer warns that progress will not be saved.
            RedeemManager.Redeem("WORD", (_, text) => takesCode = !text.Contains("不会保存"));
            ZPKeldaStoreManager.Instance.PurchaseProduct(
                ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID("Zephyrine_Coins_1000")!,
                ""
            );
            _world.Tick();
            return (screens.Dialog?.TitleText, takesCode, takesLetter);
        }
    }

    /// <summary>A disk may go away, or its rights, in the middle of an evening.</summary>
    [Fact]
    public void A_data_folder_that_cannot_be_written_is_reported_once_and_saving_is_tried_again()
    {
        SaveCoins(100);
        Directory.CreateDirectory(At(".new.part"));
        // A single failure is not reported yet. The second is, and those after it are silent, so
        // the player hears of the trouble once.
        foreach (string told in (string[])["", "不能保存进度!", "", ""])
        {
            SaveCoins(200);
            _world.Tick();
            Assert.Equal(told, Told());
        }
        // With the way free, one ordinary save brings the 200 coins to the disk that had been
        // waiting in memory.
        Directory.Delete(At(".new.part"));
        Save();
        Assert.Equal(200, CoinsAfterRestart());
    }

    /// <summary>A server may say by mistake that the account was deleted, and say it again of the empty save that followed.</summary>
    [Fact]
    public void A_save_that_was_put_aside_for_support_is_not_written_over()
    {
        // The second round puts an empty save aside. It must not take the place of the first one,
        // which is the only copy of the 100 coins.
        foreach (int coins in (int[])[100, 0])
        {
            SaveCoins(coins);
            GameProfile.SharedInstance.Keeper!.PutAside();
            Start();
        }
        // Puts the file back as support would, and the progress of the first round has to be in
        // it.
        File.Move(At("_deleted"), At(""));
        Assert.Equal(100, CoinsAfterRestart());
    }

    [Fact]
    public void A_second_window_of_the_game_does_not_write_over_the_save()
    {
        SaveCoins(100);
        // The first world is still alive and holds the folder, so the second may read the save but
        // not write it.
        using (World second = new() { DataFolder = _folder })
        {
            Assert.Equal(100, GameProfile.GetActiveUserData().CoinCount);
            Assert.Equal("进度不会保存", Told());
            SaveCoins(0);
        }
        // The second world took over as the current one, so the first has to be entered again
        // before it goes on.
        _world.Enter();
        Assert.Equal(100, CoinsAfterRestart());
        Assert.Equal("", Told());
    }

    /// <summary>
    /// A player whose clock shows another year for a day finds new challenges, and his streak goes on as soon as the clock is right.
    /// </summary>
    [Theory]
    [InlineData(11, 2)]
    [InlineData(-10, 4)]
    public void A_daily_streak_goes_on_when_a_wrong_clock_is_right_again(int years, int streak)
    {
        DateTime day = new(2027, 3, 1, 12, 0, 0, DateTimeKind.Utc);
        Play(day);
        Play(day.AddDays(1));
        Play(day.AddYears(years));
        Play(day.AddDays(2));
        Play(day.AddDays(3));
        var player = GameProfile.GetActiveUserData();
        // The date of the last challenges has to be today again, so a date far in the future does
        // not stay in the save.
        Assert.Equal((Time.Today, streak), (player.LastNewChallengeUpdateDateLocal.Date, player.CurrentDailyStreak));

        void Play(DateTime time)
        {
            // Every day is a start of its own, so the state passes through the save between one
            // day and the next.
            Start().Clock.Calendar = () => time;
            var player = GameProfile.GetActiveUserData();
            NewDailyChallengeManager.RefillAwardedActiveChallenges(player);
            player.UpdateDailyStreak();
            Save();
        }
    }

    /// <summary>A start with the wrong clock must not cost the days in a row, even if it was saved.</summary>
    [Fact]
    public void A_clock_that_was_ahead_for_one_start_does_not_end_the_daily_streak()
    {
        DateTime evening = new(2027, 3, 2, 12, 0, 0, DateTimeKind.Utc);
        Start().Clock.Calendar = () => evening.AddDays(-1);
        GameProfile.GetActiveUserData().UpdateDailyStreak();
        // The streak is set by hand after the update, so that the day before counts as played and
        // 7 is at stake.
        GameProfile.GetActiveUserData().CurrentDailyStreak = 7;
        Save();
        // The order matters, as each start reads the save of the one before. Eight hours ahead the
        // streak shows 0, with the right time the 7 is back although the 0 was saved, and a day
        // later it is over because a day was really missed.
        Assert.Equal([0, 7, 0], [Restart(evening.AddHours(8)), Restart(evening), Restart(evening.AddDays(1))]);

        int Restart(DateTime time)
        {
            Start().Clock.Calendar = () => time;
            GameProfile.GetActiveUserData().CheckForDailyStreakReset();
            Save();
            return GameProfile.GetActiveUserData().CurrentDailyStreak;
        }
    }

    [Fact]
    public void The_name_of_an_account_cannot_lead_out_of_the_data_folder()
    {
        GameProfile.SharedInstance.LogIn(new Account("../../x"));
        SaveCoins(5);
        // Just one save lies directly in the data folder, so the dots and slashes of the name did
        // not lead the path elsewhere.
        Assert.Single(Directory.GetFiles(_folder, "*_profile.sav"));
        GameProfile.SharedInstance.LogIn(new Account("22"));
        // Another account starts with its own empty purse and not with the 5 coins of the one
        // before.
        Assert.Equal((0, 22), (GameProfile.GetActiveUserData().CoinCount, GameProfile.GetActiveUserData().playerId));
    }

    [Fact]
    public void A_save_given_as_text_is_taken_over_only_if_unchanged()
    {
        SaveCoins(100);
        string text = GameProfile.SharedInstance.GetCloudString();
        SaveCoins(300);
        // The number is changed but the hash is not, so the text is refused and the 300 coins
        // stay.
        GameProfile.SharedInstance.UpdateDeserializeJsonString(text.Replace(":100", ":999"));
        Assert.Equal(300, GameProfile.GetActiveUserData().CoinCount);
        // The untouched text replaces the progress instead of being merged with it, and the purse
        // goes down from 300 to 100.
        GameProfile.SharedInstance.UpdateDeserializeJsonString(text);
        Assert.Equal(100, GameProfile.GetActiveUserData().CoinCount);
    }

    /// <summary>
    /// Plays the server: the test puts the answers for loading and saving into the two events and
    /// finds in Sent what the game has sent.
    /// </summary>
    sealed record Account(string UserId) : IPlayerAccount
    {
        public CloudEventInfo? CloudLoadEventInfo { get; init; }
        public CloudEventInfo? CloudSaveEventInfo { get; init; }
        public List<string> Sent { get; } = [];

        public void SendSave(string text) => Sent.Add(text);
    }

    static string CloudCopy(int character)
    {
        // The player has the id of the account used in the tests, so the copy meets the same
        // player in a merge. The character tells which copy has arrived.
        GameProfileData data = new() { SoundVolume = 0 };
        data.Players.Add(new(22) { Characters = [new() { CharacterId = character }] });
        return SaveLoad.Wrap(Json.Write(data.ToCloudDict()));
    }

    [Fact]
    public void The_servers_copy_of_the_save_starts_a_new_device_and_is_merged_on_an_old_one()
    {
        Account account = new("22")
        {
            CloudLoadEventInfo = new() { Result = true, Results = CloudCopy(5) },
            CloudSaveEventInfo = new(),
        };
        GameProfile.SharedInstance.LogIn(account);
        Assert.True(GameProfile.GetActiveUserData().IsCharacterPurchased(5));
        // The answer is emptied once it has been used, so the same copy is not taken over again.
        Assert.Equal("", account.CloudLoadEventInfo.Results);

        CloudResolver cloud = new(GameProfile.SharedInstance);
        // A second answer arrives with another character, on a device that now has progress of its
        // own.
        account.CloudLoadEventInfo.Results = CloudCopy(6);
        account.CloudLoadEventInfo.Result = true;
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 9, "Test");
        // The second call comes while the first is still under way, and must not send the save
        // again.
        cloud.ResolveWithCloud(inSaveToCloud: true);
        cloud.ResolveWithCloud(inSaveToCloud: true);
        // Character 6 is added to 5, and the 9 coins earned here remain.
        Assert.Equal([5, 6], GameProfile.GetActiveUserData().Characters.Select(c => c.CharacterId));
        Assert.Equal(9, GameProfile.GetActiveUserData().CoinCount);
        Assert.Contains("\"coinCount\":9", account.Sent.Single());
        Assert.DoesNotContain("CharacterUnlockInfos", account.Sent[0]);
        // The exchange is not over when the save is sent; it ends some frames after the server has
        // stopped waiting.
        Assert.True(cloud.IsRunning);
        account.CloudSaveEventInfo.Waiting = false;
        List<object?> joined = [];
        // Other reports leave a null in the list, which is filtered out below, so exactly one
        // result may remain.
        Reports.Current.Event += (name, facts) => joined.Add(name == "CloudResolve" ? facts["ResolveSuccessful"] : null);
        for (int i = 0; i < 3; i++)
            _world.Tick();
        Assert.False(cloud.IsRunning);
        Assert.Equal(["True"], joined.OfType<string>());

        // A copy that cannot be read is kept, and asked about once.
        int failures = 0;
        Reports.Current.Event += (name, _) => failures += name == "GameProfileDeserializeNew" ? 1 : 0;
        (account.CloudLoadEventInfo.Result, account.CloudLoadEventInfo.Results) = (true, "{");
        // The same unreadable answer is offered three times, but it is reported once and kept in
        // one file.
        for (int i = 0; i < 3; i++)
            cloud.ResolveWithCloud(inSaveToCloud: false);
        Assert.Equal(1, failures);
        Assert.Single(Directory.GetFiles(_folder, "*_profile_cloud.txt"));
    }

    [Fact]
    public void Features_unlocked_on_another_device_are_unlocked_by_the_servers_copy()
    {
        // Perks open at 3. The save on this device has no runs, and the server's copy brings 9.
        Onboarding.Begin(Onboarding.Opens(FTUEModule.Perks, 3));
        GameProfileData data = new();
        data.Players.Add(new(22));
        data.Players[0].GameStatsMgr.UpdateStat(0, 0, Type.TotalRuns, 9);
        Account account = new("22") { CloudLoadEventInfo = new() };
        GameProfile.SharedInstance.LogIn(account);
        FTUEManager.VerifyUserCohort();
        // Checked before the server has answered, so that the unlocking below can only come from
        // the merge.
        Assert.False(FTUEManager.HasCompletedFTUEModule(FTUEModule.Perks));

        (account.CloudLoadEventInfo.Result, account.CloudLoadEventInfo.Results) = (true, SaveLoad.Wrap(Json.Write(data.ToCloudDict())));
        new CloudResolver(GameProfile.SharedInstance).ResolveWithCloud(inSaveToCloud: false);
        Assert.True(FTUEManager.HasCompletedFTUEModule(FTUEModule.Perks));
    }

    [Fact]
    public void A_save_in_the_older_data_folder_is_merged_once()
    {
        string older = Directory.CreateDirectory(Path.Combine(_folder, "older")).FullName;
        SaveCoins(300);
        // Turns the save with 300 coins into one that exists only in the older folder.
        File.Move(At(""), Path.Combine(older, "1_profile.sav"));
        GameProfile
            .GetActiveUserData()
            .objectivesActive.Add(new() { ObjType = ObjectiveType.CollectTokens, TimeType = ObjectiveTimeType.LifeTime });
        SaveCoins(100);
        // Without spare copies, 300 coins can only come from the older folder.
        foreach (string spare in Directory.GetFiles(_folder, "*.old"))
            File.Delete(spare);
        _world.Settings.Set("OlderSaveFolder", older);
        _world.Settings.Save();
        // In the start of the game nobody knows the characters yet.
        Start().Await([typeof(CharacterManager), typeof(RegionManager)]);
        // Both saves belong to one device, so the higher purse wins, 300 against 100.
        Assert.Equal(300, GameProfile.GetActiveUserData().CoinCount);
        SaveCoins(50);
        // The older save was removed after the merge. If it were merged again, the purse would
        // return to 300.
        Assert.Equal(50, CoinsAfterRestart());
        Assert.Empty(Directory.GetFiles(older));
    }

    [Fact]
    public void Bought_regions_belong_to_the_account_that_bought_them()
    {
        ZPWorldInfo.RegionMgr.AddRegion(new() { RegionID = 4 });
        // The region is registered first, and this call then makes its save data, which the next
        // step needs.
        GameProfile.SharedInstance.FinishInitialization();
        ZPWorldInfo.RegionMgr.GetRegionSaveDataByID(4)!.Purchased = true;
        Save();
        GameProfile.SharedInstance.LogIn(new Account("22"));
        // The other account sees the same region, but not the purchase of the first one.
        Assert.False(ZPWorldInfo.RegionMgr.IsRegionPurchased(4));
        Start();
        GameProfile.SharedInstance.FinishInitialization();
        // After the restart the first account is active again, and the purchase comes back from
        // its save.
        Assert.True(ZPWorldInfo.RegionMgr.IsRegionPurchased(4));
        // Two starts on the same day count as one day played.
        Assert.Equal(1, GameProfile.SharedInstance.ProfileData.DaysPlayed);
    }
}
