/*
 * Tests what becomes of one player's save when it exists on a device and as a copy on a server.
 * The test class plays both sides: Answer is the server, keeping one copy in a file under the
 * temporary folder, while StartOn ends the running world and starts another on a named device's
 * subfolder. A typical test starts a device, uses Play to earn, save and send, tampers with save,
 * copy, clock or settings, then starts again and checks the coins and the dialog on screen. World,
 * screens and server setting are shared fields, so the order of the calls decides which device
 * Player, Press and Send act on.
 */
using Choice = Zephyrine.UIDialogWidget.DialogChoice;

namespace Zephyrine.Tests;

/// <summary>Two devices of one player, and the copy of the save that a server keeps between them.</summary>
public sealed class ServerCopyTests : IDisposable
{
    /// <summary>
    /// Holds a subfolder for each device name and the server's copy beside them. A second StartOn
    /// with the same name therefore finds what the first left behind.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly Loopback _server;
    /// <summary>
    /// Read by StartOn, so it must be set before the start it is meant for. When it is false the
    /// publisher's address is empty, and Play still returns true: sending succeeds without this
    /// server.
    /// </summary>
    bool _hasServer = true;
    World _world = new();
    /// <summary>
    /// Replaced at each StartOn, so a null Dialog afterwards means that the new start has asked
    /// nothing, not that an old question was closed.
    /// </summary>
    RunScreens _screens = new();

    public ServerCopyTests() => _server = new((path, body) => Task.FromResult<string?>(Answer(path, body)));

    static GameProfile Profile => GameProfile.SharedInstance;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    public void Dispose()
    {
        _world.Dispose();
        _server.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>What the server keeps.</summary>
    string CopyPath => Path.Combine(_folder, "copy.json");

    /// <summary>
    /// A fetch answers with the stored copy, or with an empty object while there is none. A save
    /// overwrites the copy without comparing numbers, so any refusal to replace a newer copy must
    /// come from the game. Other paths get code 2.
    /// </summary>
    string Answer(string path, string body)
    {
        var copy = File.Exists(CopyPath) ? (Dict)Json.Read(File.ReadAllText(CopyPath))! : [];
        if (path == "/backup/getBackData")
            return Json.Write(new Dict { ["code"] = 0, ["data"] = copy });
        if (path != "/backup/saveUserData")
            return """{"code":2}""";
        // The body is split before data is decoded, so an encoded & or = inside the packed save
        // cannot break a field in two.
        var form = body.Split('&').Select(static f => f.Split('=')).ToDictionary(static f => f[0], static f => f[1]);
        File.WriteAllText(
            CopyPath,
            Json.Write(new Dict { ["vid"] = int.Parse(form["vid"]), ["data"] = System.Net.WebUtility.UrlDecode(form["data"]) })
        );
        return """{"code":0,"data":{}}""";
    }

    /// <summary>Starts the game on a device.</summary>
    /// <param name="isLate">The server answers only after the save was read.</param>
    void StartOn(string device, bool isLate = false)
    {
        // Tests change settings such as PublisherUser or OlderSaveFolder just before a start. They
        // must be written before the world is disposed, or the next run would not see them.
        _world.Settings.Save();
        _world.Dispose();
        _world = new() { DataFolder = Directory.CreateDirectory(Path.Combine(_folder, device)).FullName };
        _world.Settings.Set("PublisherURL", _hasServer ? _server.Address : "");
        WorldInfo.UISystemController = _screens = new();
        // Reading the player loads the save. Done before the login, it makes the save come first
        // and the server's answer second; otherwise the read after the login has the answer at
        // hand.
        if (isLate)
            Player.ToDict();
        bool isReady = false;
        RecordManager.Instance.SendUserLogin(() => isReady = true);
        // The login must not report back within the call itself: the answer has to come through
        // later ticks.
        Assert.False(isReady);
        Until(() => isReady);
        Player.ToDict();
        Tick(2);
        Homecoming.ToTitle();
    }

    /// <summary>
    /// Ticks the world until the condition holds and fails after 10,000 rounds, which is at least
    /// ten seconds. The pause of a millisecond gives the server's answer real time to arrive.
    /// </summary>
    void Until(Func<bool> hasHappened)
    {
        for (int i = 0; !hasHappened(); i++)
        {
            Assert.True(i < 10_000, "nothing came");
            _world.Tick();
            Thread.Sleep(1);
        }
    }

    void Tick(int count)
    {
        for (int i = 0; i < count; i++)
            _world.Tick();
    }

    /// <summary>Earns something, saves it, and sends it.</summary>
    bool Play(int coins, int character, bool sends = true)
    {
        // With inSerialize false the award itself does not ask for a save, so the Save below
        // decides when coins and character reach the disk together.
        Player.AwardCurrency(RewardType.Coins, coins, "Test", inSerialize: false);
        Player.CompleteCharacterPurchase(character, inFromChestUnlock: false);
        Save();
        // With sends false the result is false although nothing failed, so such calls are not
        // asserted to be true.
        return sends && Send();
    }

    /// <summary>
    /// Finish comes after Serialize so that the file is complete on return: tests read or overwrite
    /// the save file right after this.
    /// </summary>
    void Save()
    {
        Profile.Serialize();
        Profile.Keeper!.Finish();
        Tick(2);
    }

    bool Send()
    {
        new CloudResolver(Profile).ResolveWithCloud(inSaveToCloud: true);
        // Result belongs to this send once Waiting has ended, so it must not be read earlier.
        Until(static () => !RecordManager.Instance.CloudSaveEventInfo.Waiting);
        return RecordManager.Instance.CloudSaveEventInfo.Result;
    }

    /// <summary>
    /// Calls the button's callback directly and throws when no dialog is open, so it also checks
    /// that a question was asked. The dialog is looked up afresh each time: two presses in a row
    /// answer a question and the one that follows it.
    /// </summary>
    void Press(Choice button)
    {
        var dialog = _screens.Dialog!;
        (button == Choice.LeftButton ? dialog.LeftCallbackFunc : dialog.RightCallbackFunc)!();
    }

    /// <summary>
    /// Sorted, so that Owned[^1] is the highest id and whole lists can be compared. Character 0 is
    /// there without a purchase, as in [0, 5, 6].
    /// </summary>
    static int[] Owned => [.. Player.Characters.Select(c => c.CharacterId).Order()];

    /// <summary>Another device has played on from 100 coins and character 5, to 300 coins and character 6.</summary>
    void Part()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        // A device that saves more often does not have the newer save for that.
        for (int i = 0; i < 5; i++)
            Save();
        StartOn("new");
        // The new device has no save and takes the copy without a question, so its 200 coins are
        // added to 100 and it sends 300.
        Assert.Equal((100, 5), (Player.CoinCount, Owned[^1]));
        Assert.True(Play(200, 6));
        // The old device still has 100 coins and character 5 on its disk. Callers go on from here
        // with the old device running and the question open.
        StartOn("old");
        Assert.Equal("警告", _screens.Dialog?.TitleText);
    }

    /// <summary>Killed between the server's receipt and its answer: the copy is of this device, and there is nothing to choose.</summary>
    [Fact]
    public void A_servers_copy_sent_by_this_device_asks_for_no_choice_after_a_crash()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        // Without this entry the device no longer knows that the server took its upload, as if the
        // answer had been lost.
        _world.Settings.Delete("NVX_KNOWN_VID1");
        StartOn("old");
        Assert.Equal((100, null), (Player.CoinCount, _screens.Dialog));
        Assert.True(Play(1, 6));
    }

    /// <summary>The settings hold a comma too many, and cannot be read.</summary>
    [Fact]
    public void A_servers_copy_sent_by_this_device_asks_for_no_choice_after_its_settings_were_lost()
    {
        _hasServer = false;
        StartOn("old");
        Assert.True(Play(100, 5));
        Play(30, 6, sends: false);
        // The save on the disk has 130 coins and the copy that was sent has 100. With all three
        // entries gone the device must still keep the 130 and ask nothing.
        foreach (string key in (string[])["NVX_VID1", "NVX_KNOWN_VID1", "NVX_SENT1"])
            _world.Settings.Delete(key);
        StartOn("old");
        Assert.Equal((130, null), (Player.CoinCount, _screens.Dialog));
        Assert.True(Play(1, 7));
    }

    [Fact]
    public void A_damaged_save_is_replaced_by_the_servers_copy_and_a_whole_one_is_not()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        Play(30, 6, sends: false);
        StartOn("old");
        // The whole save has 100 + 30 coins and the copy has 100, so the save must win.
        Assert.Equal((130, null), (Player.CoinCount, _screens.Dialog));
        Assert.True(Send());
        StartOn("old");
        DamageSave();
        StartOn("old");
        // Both local files are unreadable now, so the 130 coins can have come from nowhere but the
        // copy sent above.
        Assert.Equal((130, null), (Player.CoinCount, _screens.Dialog));
        Assert.True(Play(1, 7));
    }

    void DamageSave()
    {
        // The pattern also catches the spare that ends in .old, so no earlier save is left on the
        // device to fall back on.
        foreach (string save in Directory.GetFiles(_world.DataFolder!, "*.sav*"))
            File.WriteAllText(save, "damaged");
    }

    /// <summary>The save before the last takes its place. What it lacks may lie on the server, if the last one was sent.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_whose_last_save_was_damaged_is_offered_the_servers_copy_of_it(bool isSent)
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        string save = Path.Combine(_world.DataFolder!, "1_profile.sav"),
            spare = File.ReadAllText(save);
        // Five minutes ahead, so that the second save is clearly later than the first.
        _world.Clock.Calendar = static () => DateTime.UtcNow.AddMinutes(5);
        Assert.Equal(isSent, Play(30, 6, sends: isSent));
        // The spare is given the save of 100 coins and the last save of 130 is made unreadable, so
        // the start has to fall back on the spare.
        File.WriteAllText(save + ".old", spare);
        File.WriteAllText(save, "damaged");
        // The player need not decide at once.
        for (int start = 0; start < 2; start++)
        {
            StartOn("old");
            // The fallback gives 100 coins in both cases. If the 130 were sent, the copy has more
            // than the spare and the player is asked; if not, the copy has the same 100 and there
            // is no question.
            Assert.Equal((100, isSent ? "警告" : null), (Player.CoinCount, _screens.Dialog?.TitleText));
        }
        if (isSent)
        {
            // The first press takes the server's save and the second confirms it. The game then
            // needs its save finished and some ticks before it restarts, hence the 150 before the
            // next start.
            Press(Choice.LeftButton);
            Press(Choice.LeftButton);
            Profile.Keeper!.Finish();
            Tick(150);
            StartOn("old");
        }
        Assert.Equal((isSent ? 130 : 100, null), (Player.CoinCount, _screens.Dialog));
        Assert.True(Play(1, 7));
        StartOn("old");
        Assert.Null(_screens.Dialog);
    }

    /// <summary>Only this device can have made the copy: there is nothing to choose.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Without_a_server_the_later_of_save_and_copy_is_loaded_without_a_question(bool isDamaged)
    {
        _hasServer = false;
        StartOn("old");
        Profile.ProfileData.ProductAndDealsDict = new() { ["bought"] = 1 };
        Assert.True(Play(100, 5));
        string save = Path.Combine(_world.DataFolder!, "1_profile.sav"),
            before = File.ReadAllText(save);
        _world.Clock.Calendar = static () => DateTime.UtcNow.AddMinutes(5);
        Assert.True(Play(30, 6));
        // The spare is the save of 100 coins in both cases, and the save itself is either that one
        // too or unreadable. The 130 coins exist only in what was sent.
        File.WriteAllText(save + ".old", before);
        File.WriteAllText(save, isDamaged ? "damaged" : before);
        StartOn("old");
        Assert.Equal((130, null), (Player.CoinCount, _screens.Dialog));
        Assert.Equal([0, 5, 6], Owned);
        // The purchase record was made before the first send and must outlast the change to the
        // copy.
        Assert.Contains("bought", Profile.ProfileData.ProductAndDealsDict.Keys);
        Assert.True(Play(1, 7));
        StartOn("old");
        Assert.Equal((131, null), (Player.CoinCount, _screens.Dialog));
    }

    /// <summary>Otherwise a game that is killed soon after would find its own upload later than its save, and ask the player to choose.</summary>
    [Fact]
    public void What_goes_to_the_server_when_the_player_comes_back_is_on_the_disk_first()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        _world.Clock.Calendar = static () => DateTime.UtcNow.AddMinutes(5);
        ZPWorldInfo.RunnerGame = SceneObject.Create("run").Add<ZPGameRunner>();
        _world.SetPaused(true);
        // Earned while the game is paused and not saved by the test. The 30 coins can reach the
        // disk only if the game saves by itself on coming back.
        Player.AwardCurrency(RewardType.Coins, 30, "Test", inSerialize: false);
        _world.SetPaused(false);
        // The upload starts by itself, so its start is awaited first. Waiting for the end alone
        // could succeed before it had begun.
        Until(static () => RecordManager.Instance.CloudSaveEventInfo.Waiting);
        Until(static () => !RecordManager.Instance.CloudSaveEventInfo.Waiting);
        ZPWorldInfo.RunnerGame = null;
        StartOn("old");
        Assert.Equal((130, null), (Player.CoinCount, _screens.Dialog));
    }

    /// <summary>The save from before the choice takes the place of its result, and lacks what the copy had brought.</summary>
    [Fact]
    public void The_choice_between_two_saves_is_asked_again_when_its_result_was_damaged()
    {
        Part();
        Press(Choice.LeftButton);
        Press(Choice.LeftButton);
        Profile.Keeper!.Finish();
        Tick(150);
        // Spoils the result of the choice but leaves the spare, which still has the 100 coins from
        // before it.
        File.WriteAllText(Path.Combine(_world.DataFolder!, "1_profile.sav"), "damaged");
        StartOn("old");
        Assert.Equal((100, "警告"), (Player.CoinCount, _screens.Dialog?.TitleText));
    }

    [Fact]
    public void A_save_from_the_older_data_folder_asks_for_no_choice_with_its_own_servers_copy()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        string older = Directory.CreateDirectory(Path.Combine(_folder, "older")).FullName;
        File.Move(Path.Combine(_world.DataFolder!, "1_profile.sav"), Path.Combine(older, "1_profile.sav"));
        // With the spare gone too, the device's own folder has no profile left, and the one in the
        // older folder must be found through the setting.
        File.Delete(Path.Combine(_world.DataFolder!, "1_profile.sav.old"));
        _world.Settings.Set("OlderSaveFolder", older);
        StartOn("old", isLate: true);
        Assert.Equal((100, null), (Player.CoinCount, _screens.Dialog));
    }

    /// <summary>Otherwise the next run would send the empty save over the only whole one.</summary>
    [Fact]
    public void A_lost_save_can_still_be_restored_when_the_server_answers_late()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        DamageSave();
        StartOn("old", isLate: true);
        // The save was read before the server answered, so the game began with an empty player.
        // The copy must lead to a question now, not be passed over.
        Assert.Equal((0, "警告"), (Player.CoinCount, _screens.Dialog?.TitleText));
        // While the question is open a send must be refused, or this nearly empty save would
        // replace the copy of 100 coins.
        Assert.False(Play(1, 6));
        Press(Choice.LeftButton);
        Press(Choice.LeftButton);
        Profile.Keeper!.Finish();
        Tick(150);
        StartOn("old");
        Assert.Equal((100, null), (Player.CoinCount, _screens.Dialog));
    }

    /// <summary>A player who went back to an earlier game and lost his save has nothing but that copy.</summary>
    [Fact]
    public void The_servers_copy_of_a_newer_game_is_not_replaced_by_a_new_save()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        var copy = (Dict)Json.Read(File.ReadAllText(CopyPath))!;
        // Builds a copy that unpacks properly but carries version 99, so that it differs from a
        // damaged one, which may be replaced.
        copy["data"] = CGZipUtil.GZipCompressString(SaveLoad.Wrap("""{"version":99,"Players":[]}"""));
        File.WriteAllText(CopyPath, Json.Write(copy));
        DamageSave();
        StartOn("old");
        Assert.False(Play(1, 6));
    }

    /// <summary>The machine went out before the disk had the save that the server had already.</summary>
    [Fact]
    public void A_save_that_reached_only_the_server_is_offered_at_the_next_start()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        string save = Path.Combine(_world.DataFolder!, "1_profile.sav"),
            before = File.ReadAllText(save);
        _world.Clock.Calendar = static () => DateTime.UtcNow.AddMinutes(5);
        Assert.True(Play(30, 6));
        File.Delete(save + ".old");
        // Puts the disk back to 100 coins while the server has 130 from this same device. That the
        // device sent the copy itself is no reason to pass over it here, since its own save lacks
        // 30 coins.
        File.WriteAllText(save, before);
        StartOn("old");
        Assert.Equal((100, "警告"), (Player.CoinCount, _screens.Dialog?.TitleText));
    }

    [Fact]
    public void In_the_choice_between_two_saves_the_player_may_keep_this_devices()
    {
        Part();
        // A player who only goes on pressing Enter is asked again and again.
        for (int i = 0; i < 6; i++)
            Press(_screens.Dialog!.MarkedChoice ?? Choice.LeftButton);
        // While the player thinks, nothing is saved or sent.
        Assert.False(Play(50, 7));
        // Right picks this device's save, the second Right turns down the confirmation, and Right
        // with Left picks it again and confirms.
        Press(Choice.RightButton);
        Press(Choice.RightButton);
        Press(Choice.RightButton);
        Press(Choice.LeftButton);
        Tick(1);
        // Nothing of the other save may wait for the server: the player can leave now.
        StartOn("old");
        Assert.Equal((150, null), (Player.CoinCount, _screens.Dialog));
        // The coins are this device's 100 + 50 and not those of the other save, but character 6,
        // bought on the other device, is kept as well.
        Assert.Equal([0, 5, 6, 7], Owned);
        Assert.True(Send());
        StartOn("new");
        // The new device now finds a copy that replaced its own upload, so it is asked in turn.
        // One press leads to the confirmation and does not yet settle the choice.
        Press(Choice.LeftButton);
        Assert.Equal("提示", _screens.Dialog!.TitleText);
    }

    /// <summary>The disk may still have had room for the save before.</summary>
    [Fact]
    public void The_servers_copy_stays_until_the_save_that_was_chosen_instead_is_on_the_disk()
    {
        Part();
        string copy = File.ReadAllText(CopyPath),
            barrier = Path.Combine(_world.DataFolder!, "1_profile.sav.new.part");
        // Saving is held back during the question. It is allowed here so that a whole save lies on
        // the disk before writing is made to fail.
        Profile.SaveEnabled = true;
        Profile.Serialize();
        Profile.Keeper!.Finish();
        // A folder under the name of the file that the save is first written to makes that write
        // fail.
        Directory.CreateDirectory(barrier);
        Press(Choice.RightButton);
        Press(Choice.LeftButton);
        Tick(5);
        Assert.False(Send());
        Assert.Equal(copy, File.ReadAllText(CopyPath));
        Directory.Delete(barrier);
        Save();
        Assert.True(Send());
    }

    [Fact]
    public void In_the_choice_between_two_saves_the_player_may_take_the_servers()
    {
        Part();
        Player.CompleteCharacterPurchase(7, inFromChestUnlock: false);
        Profile.ProfileData.ProductAndDealsDict = new() { ["bought"] = 1 };
        Press(Choice.LeftButton);
        Press(Choice.LeftButton);
        Profile.Keeper!.Finish();
        Tick(1);
        // The restart must leave time after the choice: one tick is too early, and after 150 more
        // it has been asked for.
        Assert.False(_world.IsQuitting);
        Tick(150);
        Assert.True(_world is { IsQuitting: true, Restarts: true });
        StartOn("old");
        // The coins are those of the copy, 300, and not 300 + 100. Characters and purchase records
        // are joined from both saves: 6 comes from the copy and 7 from this device.
        Assert.Equal((300, null), (Player.CoinCount, _screens.Dialog));
        Assert.Equal([0, 5, 6, 7], Owned);
        Assert.Contains("bought", Profile.ProfileData.ProductAndDealsDict.Keys);
        // The save that was given up is kept under another name and not deleted.
        Assert.Single(Directory.GetFiles(_world.DataFolder!, "*_replaced"));
        Assert.True(Play(1, 8));
    }

    /// <summary>Each number is told once, so that nobody would hear again of a gift that another device still held for him.</summary>
    [Fact]
    public void Gifts_on_the_notice_board_pay_once_on_all_devices_of_a_player()
    {
        StartOn("old");
        TakeGifts(0);
        Assert.True(Play(0, 5));
        StartOn("new");
        TakeGifts(1);
        Assert.Equal(100, Player.CoinCount);
        Assert.True(Play(0, 6));
        StartOn("old");
        TakeGifts(0);
        Press(Choice.LeftButton);
        Press(Choice.LeftButton);
        Profile.Keeper!.Finish();
        Tick(150);
        StartOn("old");
        TakeGifts(2);
        // Each gift is worth 100 coins. One was taken on the new device and came with its save, so
        // pressing both here adds 100 and not 200.
        Assert.Equal(200, Player.CoinCount);

        static void TakeGifts(int count)
        {
            Assert.True(
                new PromoFile().ProcessPromo(
                    """
                    1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C","CR":100}
                    1501;PROMO2;{"ID":1501,"E":true,"SD":"A","LD":"B","AT":"C","CR":100}
                    """
                )
            );
            var alerts = ZPAlertManager.Current;
            Profile.Share(alerts.TakeState, alerts.GiveBackState);
            // Both notices stay listed even when one was already taken, so the list does not show
            // which of them still pays.
            Assert.Equal([1500, 1501], alerts.AlertsToShowOnNoticeBoard().Select(static alert => alert.ID));
            foreach (var alert in alerts.AlertsToShowOnNoticeBoard().Take(count))
                alert.OnPositiveButton();
        }
    }

    /// <summary>The game starts again with the server's save.</summary>
    void GoOnWith(Choice save)
    {
        Press(save);
        Press(Choice.LeftButton);
        // This device's save goes on in the same run, so there is no restart to wait for.
        if (save != Choice.LeftButton)
            return;
        Profile.Keeper!.Finish();
        Tick(150);
        StartOn("old");
    }

    /// <summary>The payment service may be slow: the player gets what he paid for, whichever save he goes on with.</summary>
    [Theory]
    [InlineData(Choice.LeftButton)]
    [InlineData(Choice.RightButton)]
    public void A_purchase_made_during_the_choice_between_two_saves_is_in_either_of_them(Choice save)
    {
        Part();
        Sell();
        Assert.True(ZPKeldaStoreManager.Instance.HandlePurchaseSuccess("bag"));
        GoOnWith(save);
        // The restart has lost the product list, and the bag's contents must be known before it
        // can be handed over.
        if (save == Choice.LeftButton)
            Sell();
        // The second call must add nothing: one purchase gives 7 scrolls, not 14.
        for (int i = 0; i < 2; i++)
            ZPKeldaStoreManager.Instance.HandOverLate();
        Assert.Equal(7, Player.ScrollCount);

        static void Sell()
        {
            Assert.True(
                new PromoFile().ProcessPromo(
                    """1;ProductData;{"PID":"bag","PT":"ContentPack","IE":true,"C":[{"CT":"Scroll","CV":7}],"P":"¥1"}"""
                )
            );
            PromoReaders.Finish();
        }
    }

    /// <summary>
    /// The device did not know yet that another one had played on. What the player has spent of the purchase counts as spent.
    /// </summary>
    [Theory]
    [InlineData(Choice.LeftButton, 0, 300)]
    [InlineData(Choice.LeftButton, 500, -100)]
    [InlineData(Choice.RightButton, 0, 100)]
    public void A_purchase_made_before_the_choice_between_two_saves_is_in_either_of_them(Choice save, int spent, int others)
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        StartOn("new");
        Assert.True(Play(200, 6));
        string copy = File.ReadAllText(CopyPath);
        // With the copy out of the way the old device starts without a question and does not learn
        // of the other save until the copy is put back.
        File.Delete(CopyPath);
        StartOn("old");
        // Starts from minus the balance and adds the balance after the purchase, which leaves what
        // the purchase itself paid.
        int paid = -Player.CoinCount;
        Assert.True(ZPKeldaStoreManager.Instance.HandlePurchaseSuccess("Zephyrine_Coins_1000"));
        paid += Player.CoinCount;
        Player.RemoveCurrency(CostType.Coin, spent, "Test");
        Save();
        File.WriteAllText(CopyPath, copy);
        StartOn("old");
        GoOnWith(save);
        // With 500 spent, the first 100 come from the coins earned here and 400 from the purchase.
        // The server's 300 less those 400 gives paid - 100. With nothing spent it is paid + 300,
        // or paid + 100 for this device's save.
        Assert.Equal(paid + others, Player.CoinCount);
    }

    /// <summary>A purchase that is handed over to a save would be gone if the player then gave that save up.</summary>
    [Theory]
    [InlineData(Choice.LeftButton)]
    [InlineData(Choice.RightButton)]
    public void A_purchase_waits_for_the_choice_between_two_saves_also_over_a_restart(Choice save)
    {
        Part();
        Assert.True(ZPKeldaStoreManager.Instance.HandlePurchaseSuccess("Zephyrine_Coins_1000"));
        StartOn("old");
        GoOnWith(save);
        // The saves have 300 and 100 coins, so more than 1000 shows that the purchase reached the
        // chosen one.
        Assert.True(Player.CoinCount > 1000);
    }

    [Fact]
    public void A_servers_copy_that_another_device_sent_meanwhile_is_not_replaced()
    {
        StartOn("new");
        Play(300, 6);
        string newer = File.ReadAllText(CopyPath);
        StartOn("old");
        for (int i = 0; i < 5; i++)
            Save();
        var copy = (Dict)Json.Read(newer)!;
        // Same contents under a number the old device has not seen, as if another device had sent
        // since this start. It learns of it when it tries to send, which must fail and bring up
        // the question.
        copy["vid"] = 100;
        File.WriteAllText(CopyPath, Json.Write(copy));
        Assert.Null(_screens.Dialog);
        Assert.False(Send());
        Assert.Equal("警告", _screens.Dialog?.TitleText);
    }

    /// <summary>The player's choice would not last, and the save that cannot be taken over today would later go over the copy.</summary>
    [Fact]
    public void The_choice_between_two_saves_waits_while_this_devices_save_cannot_be_opened()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        StartOn("new");
        Assert.True(Play(200, 6));
        string copy = File.ReadAllText(CopyPath);
        File.Delete(CopyPath);
        StartOn("old");
        Profile.Keeper!.Refuse();
        // Refuse may have put up a dialog of its own, so the check further down compares with this
        // title and does not expect null.
        string? told = _screens.Dialog?.TitleText;
        File.WriteAllText(CopyPath, copy);
        // A second login in the same run fetches the copy that was put back, so that there would
        // be something to ask about.
        RecordManager.Instance.SendUserLogin(static () => { });
        Until(static () => !RecordManager.Instance.CloudLoadEventInfo.Waiting);
        RecordManager.Instance.CheckNVXDialog();
        Assert.Equal(told, _screens.Dialog?.TitleText);
        StartOn("old");
        Assert.Equal("警告", _screens.Dialog?.TitleText);
    }

    [Theory]
    [InlineData("no packed text")]
    [InlineData("H4sIAAAAAAAAA6tWKkktLlGyUlAqS8wpTVWqBQDQSgYFFgAAAA==")]
    public void A_damaged_servers_copy_is_ignored_and_replaced(string copy)
    {
        StartOn("old");
        Play(100, 5, sends: false);
        // A number alone must not make the copy win: the 100 coins stay, nothing is asked, and the
        // next send may go over it.
        File.WriteAllText(CopyPath, Json.Write(new Dict { ["vid"] = 900, ["data"] = copy }));
        StartOn("old");
        Assert.Equal((100, null), (Player.CoinCount, _screens.Dialog));
        Assert.True(Send());
        StartOn("new");
        Assert.Equal(100, Player.CoinCount);
    }

    [Fact]
    public void The_game_starts_when_the_publishers_server_is_silent()
    {
        using System.Net.Sockets.TcpListener server = new(System.Net.IPAddress.Loopback, 0);
        // Listens but does not answer, so the login has to give up by itself.
        server.Start();
        _world.Settings.Set("PublisherURL", $"http://{server.LocalEndpoint}");
        // Ties the calendar to the game's own clock, so that waiting is measured in ticks and the
        // test need not wait in real time.
        _world.Clock.Calendar = () => DateTime.UnixEpoch.AddSeconds(_world.Clock.RealNow);
        bool isReady = false;
        RecordManager.Instance.SendUserLogin(() => isReady = true);
        Tick(6 * 60);
        Assert.True(isReady);
    }

    /// <summary>Otherwise a new device would begin without the player's save, and ask him to choose between it and nothing.</summary>
    [Fact]
    public void A_fast_start_waits_for_the_servers_copy_of_the_save()
    {
        using Loopback server = new(
            static async (_, _) =>
            {
                await Task.Delay(200);
                return """{"code":0,"data":{}}""";
            }
        );
        _world.Settings.Set("PublisherURL", server.Address);
        bool isReady = false;
        RecordManager.Instance.SendUserLogin(() => isReady = true);
        // Ticks without a pause, so many frames go by during the 200 milliseconds. A login that
        // counted frames would report ready before the answer came.
        while (!isReady)
            _world.Tick();
        Assert.False(RecordManager.Instance.CloudLoadEventInfo.Waiting);
    }

    void StartAs(string name)
    {
        // Set before StartOn, which writes the settings for the next run. An empty name means
        // playing without an account.
        _world.Settings.Set("PublisherUser", name);
        StartOn("old");
    }

    /// <summary>A publisher may have set up the server long after the player's first run.</summary>
    [Theory]
    [InlineData("", 100)]
    [InlineData("here", 5)]
    [InlineData("on the server", 5)]
    public void A_player_who_gets_an_account_name_later_keeps_his_save_unless_that_account_has_one(string other, int coins)
    {
        _hasServer = false;
        StartOn("old");
        if (other.Length > 0)
        {
            StartAs("77");
            Assert.True(Play(5, 6));
            // Case "here" leaves the account's save of 5 coins on the device. The other case
            // removes the files, so that what was sent is all the account has.
            if (other != "here")
            {
                DamageSave();
                foreach (string file in Directory.GetFiles(_world.DataFolder!, "*.sav*"))
                    File.Delete(file);
            }
            StartAs("");
        }
        ZP1_RecordManager.Instance.AddCoins(9);
        Play(100, 5, sends: false);
        StartAs("77");
        Assert.Equal((coins, null), (Player.CoinCount, _screens.Dialog));
        // The 9 coins of the other record move together with the save: they arrive when the
        // account was empty and stay behind when it had a save.
        Assert.Equal(other.Length > 0 ? 0 : 9, ZP1_RecordManager.Instance.Player.coinCount);
        Assert.True(Play(1, 7));
        StartAs("77");
        Assert.Equal(coins + 1, Player.CoinCount);
        // The save goes to one account only, and without an account it is still there.
        if (other.Length == 0)
        {
            StartAs("78");
            Assert.Equal(0, Player.CoinCount);
        }
        StartAs("");
        Assert.Equal(100, Player.CoinCount);
    }

    [Fact]
    public void A_purchase_that_still_waits_goes_to_the_account_that_takes_the_save_over()
    {
        _hasServer = false;
        StartOn("old");
        Play(100, 5, sends: false);
        // The purchase succeeds while the game is loading, so it is still waiting when the account
        // name changes.
        _world.IsLoading = true;
        Assert.True(ZPKeldaStoreManager.Instance.HandlePurchaseSuccess("Zephyrine_Coins_1000"));
        StartAs("77");
        Assert.True(Player.CoinCount > 1000);
    }

    [Fact]
    public void Two_installations_without_an_account_name_have_separate_servers_copies()
    {
        Dictionary<string, string> saves = [];
        using Loopback server = new(
            (path, body) =>
            {
                var form = body.Split('&').Select(static field => field.Split('=')).ToDictionary(static f => f[0], static f => f[1]);
                // Requests may be answered on different threads, and the dictionary is shared
                // between them.
                lock (saves)
                {
                    if (path == "/backup/saveUserData")
                        saves[form["userid"]] = System.Net.WebUtility.UrlDecode(form["data"]);
                    string save = saves.GetValueOrDefault(form["userid"], "");
                    // An unknown user gets an empty save with number 0. The space before the last
                    // brace is needed, because this raw string takes no two closing braces in a
                    // row as text.
                    return Task.FromResult<string?>($$"""{"code":0,"data":{"data":"{{save}}","vid":{{(save == "" ? 0 : 5)}}} }""");
                }
            }
        );
        foreach (var (device, coins) in ((string, int)[])[("first", 0), ("second", 0), ("first", 100)])
        {
            _world.Dispose();
            _world = new() { DataFolder = Directory.CreateDirectory(Path.Combine(_folder, device)).FullName };
            _world.Settings.Set("PublisherURL", server.Address);
            // Null until the login is through, then false, then whatever the send reports, so one
            // variable serves both waits.
            bool? isSent = null;
            RecordManager.Instance.SendUserLogin(() => isSent = false);
            Loopback.Until(_world, () => isSent is not null);
            // The second installation must start at 0 although the first has sent 100, and the
            // first must find its own 100 again.
            Assert.Equal(coins, Player.CoinCount);
            Player.AwardCurrency(RewardType.Coins, 100, "Test", inSerialize: false);
            RecordManager.Instance.SendSave(Profile.GetCloudString(), sent => isSent = sent);
            // The last round does not wait for its send to succeed: the condition holds at once
            // for the first device when it already had coins.
            Loopback.Until(_world, () => isSent == true || device == "first" && coins > 0);
        }
        Assert.Equal(2, saves.Count);
    }

    [Fact]
    public void The_player_can_back_his_save_up_three_times_a_day()
    {
        _hasServer = false;
        StartOn("old");
        // A fixed noon keeps the three backups within one day, whenever the test runs.
        _world.Clock.Calendar = static () => new(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        var button = BackupRow.Create(SceneObject.Create("page"), Frame.Fill()).Below<Button>()!;
        foreach (int left in (int[])[2, 1, 0])
        {
            // An impatient player who presses again gets no other answer.
            button.Press();
            // The second press must not use up a backup: the number left falls by one per round,
            // 2, 1, 0.
            button.Press();
            Tick(4);
            Assert.Equal("数据备份成功", _screens.Dialog!.TitleText);
            Assert.Equal(left, RecordManager.BackupsLeft);
        }
        _world.Clock.Calendar = static () => new(2030, 1, 2, 12, 0, 0, DateTimeKind.Utc);
        Assert.Equal(3, RecordManager.BackupsLeft);
    }

    [Fact]
    public void What_a_player_spends_between_two_runs_is_spent_on_his_other_device()
    {
        StartOn("old");
        Assert.True(Play(100, 5));
        _world.Clock.Calendar = static () => DateTime.UtcNow.AddMinutes(5);
        ZPWorldInfo.RunnerGame = SceneObject.Create("run").Add<ZPGameRunner>();
        // What Play has asked for.
        Upload();
        Tick(100);
        // Neither saved nor sent by the test. The upload that follows has to come from the running
        // game, and the new device then finds 100 - 40 coins.
        Player.RemoveCurrency(CostType.Coin, 40, "Test");
        Upload();
        ZPWorldInfo.RunnerGame = null;
        StartOn("new");
        Assert.Equal(60, Player.CoinCount);

        // Starts nothing itself: it waits for the game's own upload to begin and then to end.
        void Upload()
        {
            Until(static () => RecordManager.Instance.CloudSaveEventInfo.Waiting);
            Until(static () => !RecordManager.Instance.CloudSaveEventInfo.Waiting);
        }
    }
}
