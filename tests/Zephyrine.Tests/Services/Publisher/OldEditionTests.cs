/*
 * Covers the takeover of an earlier edition's records, read from a local file or from the server's
 * copy. OpenTitle looks for a record and offers the gift in a dialog, whose centre button pays it;
 * LogIn fetches the server's copy first, and Send tries to replace that copy with the current
 * save. All worlds of a test share one folder, so Restart shows what survives on disk.
 */
using System.Security.Cryptography;
using System.Text;

namespace Zephyrine.Tests;

/// <summary>A player of the earlier edition comes back.</summary>
public sealed class OldEditionTests : IDisposable
{
    /// <summary>
    /// Some numbers are written as text, such as "100" and "62.5", and have to be read all the
    /// same. The assertions set the gift for this record at 200 coins and 30 gems.
    /// </summary>
    const string Record = """
        {"uid":"1","dataVersion":1,"Consume":3,"coinCount":"100","PlayerRecords":[{"playerId":1,"bestScore":900,"coinCount":7,"storeItemLevel":[2,0,0,0,0,4]},{"playerId":2,"coinCount":100}],
        "AchievementRecords":[{"playerId":1,"achievementId":"first","percentComplete":"62.5","updated":false}]}
        """;

    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly RunScreens _screens = new();
    World _world;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    string FileOf(string ending) => Path.Combine(_folder, "OldRecords.dat" + ending);

    public OldEditionTests() => _world = new() { DataFolder = _folder };

    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, true);
    }

    void OpenTitle()
    {
        // The controller must be set first, as the check shows its dialog through it.
        WorldInfo.UISystemController = _screens;
        RecordManager.Instance.CheckNVXDialog();
    }

    void Restart()
    {
        // Pending saves have to be finished before the world goes, or the next one would load an
        // older state.
        GameProfile.SharedInstance.Keeper!.Finish();
        _world.Dispose();
        _world = new() { DataFolder = _folder };
    }

    [Theory]
    [InlineData("")]
    [InlineData("8letters8letters")]
    public void A_player_of_the_earlier_edition_gets_his_gift_and_records_once(string key)
    {
        string text = Record;
        if (key.Length > 0)
        {
            // The first eight letters are the DES key and the last eight the initialization
            // vector.
            using var cipher = DES.Create();
            cipher.Key = Encoding.ASCII.GetBytes(key[..8]);
            text = Convert.ToBase64String(cipher.EncryptCbc(Encoding.UTF8.GetBytes(Record), Encoding.ASCII.GetBytes(key[8..])));
            // The key may come later than the file.
            File.WriteAllText(FileOf(""), text);
            // Without the key the text cannot be read yet. The file must stay in place for the
            // second OpenTitle.
            OpenTitle();
            _world.Settings.Set("OldRecordKey", key);
            _world.Settings.Save();
        }
        else
            File.WriteAllText(FileOf(""), text);
        Player.AwardCurrency(RewardType.Coins, 50, "Test");
        Player.AwardCurrency(RewardType.Gems, 7, "Test");
        OpenTitle();
        Assert.Equal("老玩家升级赠礼", _screens.Dialog?.TitleText);
        Assert.Contains("由 100 提升至 250", _screens.Dialog!.Messages[0]);
        Assert.Contains("由 7 提升至 37", _screens.Dialog.Messages[0]);
        // Showing the dialog pays nothing; only its button does. Then 50 + 200 makes 250 coins,
        // and 7 + 30 makes 37 gems.
        Assert.Equal(50, Player.CoinCount);
        // A second press finds nothing left.
        for (int press = 0; press < 2; press++)
            _screens.Dialog.CenterCallbackFunc!();
        Assert.Equal((250, 37), (Player.CoinCount, Player.SpecialCurrencyCount));

        Restart();
        OpenTitle();
        Assert.Equal((250, 37), (Player.CoinCount, Player.SpecialCurrencyCount));
        var classic = ZP1_RecordManager.Instance;
        // The old coins, 7 for this player, are not carried over beside the gift, so the classic
        // record shows 0. Level 4 is the last of the six item levels.
        Assert.Equal(
            (900, 0, 2, 4, 62.5f),
            (
                classic.Player.bestScore,
                classic.Player.coinCount,
                classic.Player.storeItemLevel[0],
                classic.LevelOf(StoreItemType.kStoreItemVacuum),
                classic.GetProgressForAchievement("first")
            )
        );
        Assert.True(File.Exists(FileOf(".done")));
    }

    /// <summary>
    /// Only broken JSON, or a record without its PlayerRecords, is renamed to .damaged. A file of
    /// another uid, unreadable text and a negative Consume leave the file under its name.
    /// </summary>
    [Theory]
    [InlineData("""{"uid":"another","PlayerRecords":[{"coinCount":100}]}""", "")]
    [InlineData("""{"uid":"1","Consume":3}""", ".damaged")]
    [InlineData("{no record", ".damaged")]
    [InlineData("perhaps a record", "")]
    [InlineData("""{"uid":"1","Consume":-3,"PlayerRecords":[]}""", "")]
    public void A_record_file_of_the_earlier_edition_that_is_damaged_or_another_players_is_kept_and_pays_nothing(string text, string ending)
    {
        File.WriteAllText(FileOf(""), text);
        OpenTitle();
        Assert.Equal((null, 0, text), (_screens.Dialog, Player.CoinCount, File.ReadAllText(FileOf(ending))));
    }

    /// <summary>Until the player has taken it over, his other devices can reach no other copy.</summary>
    /// <param name="there">The file of somebody else who plays on this device, or one that is of no use.</param>
    [Theory]
    [InlineData(null)]
    [InlineData("""{"uid":"another","PlayerRecords":[{"coinCount":100}]}""")]
    [InlineData("{no record")]
    public void The_servers_copy_of_the_earlier_edition_stays_until_the_player_has_taken_it_over(string? there)
    {
        if (there is not null)
            File.WriteAllText(FileOf(""), there);
        string text = ServeCopy();
        LogIn();
        // The dialog is still unanswered, so the save must not replace the server's copy. After
        // the button is pressed, the same call succeeds.
        Assert.False(Send());
        Assert.Equal(text, File.ReadAllText(CopyPath));
        _screens.Dialog!.CenterCallbackFunc!();
        Assert.Equal(200, Player.CoinCount);
        Assert.True(Send());
        if (there is not null)
            Assert.Equal(there, File.ReadAllText(FileOf("")));
    }

    /// <summary>Until it lies on this device, the server has the only one.</summary>
    [Fact]
    public void The_servers_copy_of_the_earlier_edition_stays_while_the_disk_is_full()
    {
        string text = ServeCopy();
        // A folder under the name of the partial file makes writing it fail, much as a full disk
        // would.
        Directory.CreateDirectory(FileOf(".part"));
        // The second round shows that a restart does not make the game forget that the copy is
        // still needed.
        for (int start = 0; start < 2; start++)
        {
            LogIn();
            Assert.False(Send());
            Assert.Equal(text, File.ReadAllText(CopyPath));
            Restart();
        }
        Directory.Delete(FileOf(".part"));
        LogIn();
        _screens.Dialog!.CenterCallbackFunc!();
        Assert.Equal(200, Player.CoinCount);
        Assert.True(Send());
    }

    /// <summary>
    /// The server's copy for user 1 lies in the same folder as the game's own data.
    /// </summary>
    string CopyPath => Path.Combine(_folder, "1_backup.json");

    string ServeCopy()
    {
        string text = Json.Write(new Dict { ["vid"] = 5, ["data"] = CGZipUtil.GZipCompressString(Record) });
        File.WriteAllText(CopyPath, text);
        return text;
    }

    void LogIn()
    {
        RecordManager.Instance.SendUserLogin(static () => { });
        // The login's answer needs these ticks, so the title is opened only afterwards.
        Tick();
        OpenTitle();
    }

    bool Send()
    {
        // Stays false when no callback comes, so silence counts as not sent.
        bool isSent = false;
        RecordManager.Instance.SendSave(GameProfile.SharedInstance.GetCloudString(), sent => isSent = sent);
        Tick();
        return isSent;
    }

    void Tick()
    {
        for (int i = 0; i < 5; i++)
            _world.Tick();
    }
}
