/*
 * Plays the game against a small server in the same process and checks what both sides are left
 * with. The constructor starts that server with Answer as its handler and points a fresh game at
 * it through settings. A test sets fields such as _time, _save, _vid and the flags, logs in or
 * sends something, and lets Loopback.Until wait for the outcome. Answer leads gift codes to
 * Redeem, which deciphers them, and other requests to AnswerForm, which checks them and changes
 * the same fields.
 */
using System.Buffers.Binary;
using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Zephyrine.Tests;

/// <summary>A publisher's server that signs nothing, as others have built it: it checks what it is asked, and looks at the number of a save only.</summary>
public sealed class PublisherServerTests : IDisposable
{
    const string Salt = "0123456789abcdef0123456789abcdef0123456789abcdef",
        GiftKey = "ab12cd";

    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly World _game;
    readonly RunScreens _screens = new();
    readonly Loopback _server;
    readonly List<string> _faults = [],
        _asked = [];
    string _save = "",
        _area = "Shanghai";
    /// <summary>
    /// _vid is the number of the last save that was taken, and a new one must be higher. _unknown
    /// is an error code that getBackData gives only while _vid is 0, so the first accepted save
    /// ends it without a change of the field.
    /// </summary>
    int _vid,
        _unknown;
    long _time = 5_000_000_000;
    NetCode _refusal;
    bool _forgesTime,
        _signs,
        _losesAnswer,
        _hasDeleted,
        _isTired;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    public PublisherServerTests()
    {
        _server = new(Answer);
        _game = new() { DataFolder = _folder };
        foreach (
            var (name, value) in ((string, string)[])
                [
                    ("PublisherURL", _server.Address),
                    ("PublisherKey", Salt),
                    ("PublisherUser", "77"),
                    ("GiftCodeURL", _server.Address),
                    ("GiftCodeKey", GiftKey),
                    ("GiftCodeGame", "10001"),
                ]
        )
            _game.Settings.Set(name, value);
        Resources.Put(Strings.StringsFile, new TextAsset());
        Strings.LoadFile();
        WorldInfo.UISystemController = _screens;
    }

    /// <summary>
    /// The game goes first, while its server and its folder still exist. One test has closed _game
    /// by then, so World.Dispose must bear a second call.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _server.Dispose();
        Directory.Delete(_folder, true);
    }

    static string Hash(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>
    /// Gift codes are led away first, as their body is JSON and not a form. A form is cut at &amp;
    /// and = before its values are decoded, so a raw = inside a value would cost the rest of it. A
    /// null answer is passed on unsigned.
    /// </summary>
    Task<string?> Answer(string path, string body)
    {
        if (path == "/giftCode/redeem/openSync")
            return Task.FromResult<string?>(Redeem(body));
        (string Name, string Value)[] form = [.. body.Split('&').Select(f => f.Split('=')).Select(f => (f[0], WebUtility.UrlDecode(f[1])))];
        string? answer = AnswerForm(path, form);
        return Task.FromResult(_signs && answer is not null ? Sign(path, form.Single(f => f.Name == "identifier").Value, answer) : answer);
    }

    /// <summary>
    /// The seal covers path, identifier and the unsigned answer, so it does not fit another
    /// request. The last brace is cut off to put it in: {"code":0} becomes {"code":0,"sign":"..."}.
    /// The answer must therefore be an object that ends in its brace and has at least one member.
    /// </summary>
    static string Sign(string path, string identifier, string answer)
    {
        byte[] seal = HMACSHA256.HashData(Encoding.UTF8.GetBytes(Salt), Encoding.UTF8.GetBytes($"{path}\n{identifier}\n{answer}"));
        return $"{answer[..^1]},\"sign\":\"{Convert.ToHexStringLower(seal)}\"}}";
    }

    string? AnswerForm(string path, (string Name, string Value)[] form)
    {
        string Field(string name) => form.Single(f => f.Name == name).Value;
        // What is hashed depends on the path. A save of version 1.2 is checked against identifier,
        // 77, andr1.2 and the salt, while paths under /oneaward/ leave out the 77.
        string user = path.StartsWith("/oneaward/", StringComparison.Ordinal) ? "" : "77",
            own = path == "/backup/saveUserData" ? "andr" + Field("version") : "";
        lock (_asked)
            _asked.Add(path);
        // The first six fields must have these names in this order, and more may follow. A form
        // that breaks this or has a wrong checksum is noted but still answered, so a test learns
        // of it only from _faults.
        if (
            Field("checksum") != Hash(Field("identifier") + user + own + Salt)
            || !form.Take(6).Select(f => f.Name).SequenceEqual(["userid", "identifier", "checksum", "channel", "platform", "version"])
        )
        {
            lock (_faults)
                _faults.Add(path);
        }
        switch (path)
        {
            case "/game/getsystemtime":
                // The checksum covers time, user and salt, but not the area. The space between the
                // last braces is needed, because two together would end a value in a text that
                // starts with two dollar signs.
                return $$"""{"code":0,"data":{"curtime":{{_time}},"area":"{{_area}}","checksum":"{{(_forgesTime ? "forged" : Hash($"{_time}77{Salt}"))}}"} }""";
            case "/game/readCconf":
                return """{"code":"0","data":{"list":[{"kind":"24","conf":[{"RedeemCode":0,"VideoAd":"1"}]}]}}""";
            case "/mail/getMailList":
                return """{"code":0,"data":{"mailList":[{"mailId":5,"title":"t","content":"c","mailType":1,"status":0,"startTime":1,"endTime":9000000000,"ctime":1,"deleteTime":0,"award":[{"type":"Coin","awardId":1,"awardNum":40,"numbers":0}]}]}}""";
            case "/mail/recieveMailAttachment":
                return $$"""{"code":0,"data":{"mailId":{{Field("mailId")}} } }""";
            case "/backup/getBackData" when _isTired:
                return """{"code":31006,"msg":"later"}""";
            case "/backup/getBackData" when _unknown != 0 && _vid == 0:
                return $$"""{"code":{{_unknown}},"msg":"who?"}""";
            case "/backup/getBackData":
                return $$"""{"code":0,"data":{"data":"{{_save}}","vid":"{{_vid}}"} }""";
            case "/backup/saveUserData" when _refusal != NetCode.Success:
                return $$"""{"code":{{(int)_refusal}},"msg":"no"}""";
            case "/backup/saveUserData" when _hasDeleted:
                _hasDeleted = false;
                return """{"code":31001,"msg":"deleted"}""";
            case "/backup/saveUserData":
                // A number that is not higher is refused in both modes. A signing server also
                // refuses a sender who does not know the latest save: with _vid at 4, number 6
                // with known 3 fails there, while the other mode takes it.
                if (int.Parse(Field("vid")) <= _vid || _signs && int.Parse(Field("known")) < _vid)
                    return $$"""{"code":31020,"msg":"old","data":{"vid":{{_vid}} } }""";
                if (!_signs && form[^1].Name != "known")
                    lock (_faults)
                        _faults.Add("known");
                (_save, _vid) = (Field("data"), int.Parse(Field("vid")));
                // The save is stored before its receipt gets lost, so the game sees a failure
                // though the server now holds its save and number.
                return _losesAnswer ? null : """{"code":0,"data":{}}""";
            case "/cut":
                return null;
            case "/page":
                return "<html>";
            case "/twice":
                return """{"code":0,"data":{}}{"code":0,"data":{}}""";
            case "/nothing":
                return "{}";
            case "/list":
                return """{"code":0,"data":[1,2]}""";
            default:
                return """{"code":31099}""";
        }
    }

    /// <summary>Deciphers the question, checks its signature, and gives what the code is named after.</summary>
    string Redeem(string body)
    {
        var outer = (Dict)Json.Read(body)!;
        string code = (string)outer["giftCode"]!;
        var inner = (Dict)Json.Read(Decipher((string)outer["params"]!, Encoding.ASCII.GetBytes(Hash(GiftKey))[..16]))!;
        // The signed text has its names in alphabetical order and the key at its end, while the
        // enciphered object has an order of its own. Both are checked, and no gift is given unless
        // both fit.
        string sign = Hash($"channel=QV0S0N00005&gameId=10001&giftCode={code}&level=1&roleId=77&roleName=&serverId=1&key={GiftKey}");
        if (
            inner["wssign"] as string != sign
            || !inner.Keys.SequenceEqual(["gameId", "wssign", "giftCode", "roleId", "roleName", "serverId", "channel", "level"])
        )
        {
            return """{"status":7}""";
        }
        // The game must have removed the spaces around a code, or it would match nothing here and
        // end as broken, which is no JSON. For late, the server's own message is shown in place of
        // the usual text.
        return code switch
        {
            "礼物 500" => """{"status":0,"data":{"result":0,"gifts":[{"goodsId":0,"count":500,"typeId":0},{"goodsId":1,"count":2}]}}""",
            "used" => """{"data":{"result":1}}""",
            "late" => """{"data":{"result":1,"message":"too late"}}""",
            "empty" => """{"status":0,"data":{"gifts":[]}}""",
            "refused" => """{"status":3}""",
            _ => "broken",
        };
    }

    /// <summary>
    /// Undoes XXTEA on little-endian 32-bit words. The bytes must fill whole words, as a shorter
    /// last piece makes the reading throw. The last word holds the length of the text in bytes,
    /// which cuts off the padding.
    /// </summary>
    static string Decipher(string hex, byte[] key)
    {
        var bytes = Convert.FromHexString(hex);
        uint[] v = [.. bytes.Chunk(4).Select(c => BinaryPrimitives.ReadUInt32LittleEndian(c))],
            k = [.. key.Chunk(4).Select(c => BinaryPrimitives.ReadUInt32LittleEndian(c))];
        // Eight words need 6 + 52 / 8 = 12 rounds, so sum starts at 12 times the constant, cut to
        // 32 bits, and is exactly 0 after 12 steps. That is why the loop needs no counter.
        uint sum = (uint)(6 + 52 / v.Length) * 0x9E3779B9,
            y = v[0];
        for (; sum != 0; sum -= 0x9E3779B9)
        for (int p = v.Length - 1; p >= 0; p--)
        {
            // Words are undone from last to first, with y as the word after and z as the word
            // before. The ring is closed: the last word has the first as its y, and at p = 0 the
            // index wraps to the last.
            uint z = v[(p + v.Length - 1) % v.Length];
            y = v[p] -= ((z >> 5 ^ y << 2) + (y >> 3 ^ z << 4)) ^ ((sum ^ y) + (k[p & 3 ^ (int)(sum >> 2 & 3)] ^ z));
        }
        for (int i = 0; i < v.Length; i++)
            BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(4 * i), v[i]);
        return Encoding.UTF8.GetString(bytes, 0, (int)v[^1]);
    }

    /// <summary>
    /// The wait for readCconf says only that the question has reached the server, not that its
    /// answer was read. A test that needs a switch has to wait for that switch as well.
    /// </summary>
    void LogIn()
    {
        bool isReady = false;
        RecordManager.Instance.SendUserLogin(() => isReady = true);
        Loopback.Until(_game, () => isReady && _asked.Contains("/game/readCconf") && ServerTimeManager.AreaName.Length > 0);
        Player.ToDict();
    }

    /// <summary>
    /// Turns the callback of SendSave into a result; isSent stays null until it is called. False
    /// stands for a refusal, a lost receipt and a conflict alike, so tests look at _save, _vid or
    /// the dialog to tell them apart.
    /// </summary>
    bool Send()
    {
        bool? isSent = null;
        RecordManager.Instance.SendSave(GameProfile.SharedInstance.GetCloudString(), sent => isSent = sent);
        Loopback.Until(_game, () => isSent is not null);
        return isSent!.Value;
    }

    /// <summary>A player whose time was over may play on the next day, though his game was open all night.</summary>
    [Fact]
    public void The_servers_time_is_right_again_after_the_device_has_slept()
    {
        // Server and device both go on by 36,000 seconds, ten hours, and the game must catch up by
        // itself. Then only the device jumps by ten more. Were that believed, the time would be
        // far beyond the 300 seconds allowed above _time.
        LogIn();
        const int Night = 36_000;
        _time += Night;
        var woken = DateTime.UtcNow.AddSeconds(Night);
        _game.Clock.Calendar = () => woken;
        Play();
        Loopback.Until(_game, () => ServerTimeManager.CurrentTimeStamp >= _time);
        // Nobody gains by turning the clock of the device.
        woken = woken.AddSeconds(Night);
        Play();
        Assert.InRange(ServerTimeManager.CurrentTimeStamp, _time, _time + 300);

        void Play()
        {
            for (int i = 0; i < 61 * 60; i++)
                _game.Tick();
        }
    }

    [Fact]
    public void The_publishers_server_brings_time_switches_letters_and_the_save()
    {
        LogIn();
        Loopback.Until(_game, () => SwitchStateContralData.GetSwitchByType(SwitchStateContralData.SwitchState.RedeemCode));
        Assert.InRange(ServerTimeManager.CurrentTimeStamp, _time, _time + 60);
        // A forged time changes nothing.
        (_forgesTime, _time, _area) = (true, 1, "Nowhere");
        ServerTimeManager.ReadServerTime();
        ClassicAward.DelayGetTheSevenDayTime();
        ClassicAward.GetAward();
        MailManager.Instance.RequestGetMailList();
        Loopback.Until(_game, () => MailManager.Instance.GetUnreadMailCount() == 1);
        Assert.True(ServerTimeManager.CurrentTimeStamp >= 5_000_000_000);
        bool? isGiven = null;
        MailManager.Instance.Claim(MailManager.Instance.GetAllEmailMessage().Single(), given => isGiven = given);
        Loopback.Until(_game, () => isGiven is not null);
        Assert.Equal((true, 40), (isGiven, Player.CoinCount));

        Assert.True(Send());
        int first = _vid;
        Assert.True(Send());
        Assert.True(_vid > first);
        // Another device has played on, though it saves less often than this one.
        _vid += 1;
        // These writes lift the number of this device above the server's, so the server would take
        // its save. The game has to see by itself that the copy there is not the one it knows.
        GameProfile.SharedInstance.Account.SaveWritten();
        GameProfile.SharedInstance.Account.SaveWritten();
        string theirs = _save;
        Player.AwardCurrency(RewardType.Coins, 5, "Test", inSerialize: false);
        Assert.False(Send());
        Assert.Equal((theirs, "警告"), (_save, _screens.Dialog?.TitleText));
        Assert.Empty(_faults);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_save_whose_receipt_from_the_server_was_lost_asks_for_no_choice(bool isStrict)
    {
        _signs = isStrict;
        _game.Settings.Set("PublisherStrict", isStrict ? 1 : 0);
        LogIn();
        _losesAnswer = true;
        Assert.False(Send());
        _losesAnswer = false;
        // The number that the server took without the game hearing of it. The next save must be
        // higher, and in strict mode must also name it as known, so the game has to recognise its
        // own save there.
        int lost = _vid;
        Player.AwardCurrency(RewardType.Coins, 5, "Test", inSerialize: false);
        GameProfile.SharedInstance.Account.SaveWritten();
        Assert.True(Send());
        Assert.True(_vid > lost && lost > 0);
        Assert.Null(_screens.Dialog);
    }

    /// <summary>This server takes any save with a higher number, so only the game can protect the copy.</summary>
    [Fact]
    public void The_servers_copy_of_a_newer_game_is_not_replaced_where_the_server_takes_any_save()
    {
        // The five writes below bring this device's number above the 1 under which this save lies,
        // so the server would not refuse it. That _save is unchanged shows that the game held
        // back.
        string newer = _save = CGZipUtil.GZipCompressString(SaveLoad.Wrap("""{"version":99,"Players":[]}"""));
        _vid = 1;
        LogIn();
        for (int i = 0; i < 5; i++)
            GameProfile.SharedInstance.Account.SaveWritten();
        Assert.False(Send());
        Assert.Equal(newer, _save);
    }

    /// <summary>After a purchase the game sends a save by itself, and that is when a player asks for a backup, or for the end of his account.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_backup_or_deletion_waits_for_the_save_that_is_being_sent(bool isStrict)
    {
        _signs = isStrict;
        _game.Settings.Set("PublisherStrict", isStrict ? 1 : 0);
        LogIn();
        SendAlone();
        Assert.True(Send());
        SendAlone();
        bool? isDeleted = null;
        RecordManager.Instance.DeleteServerCopy(deleted => isDeleted = deleted);
        // This save is asked for after the deletion and must not bring the account back. The 20
        // ticks with 5 milliseconds between them give a late one time to arrive before _save is
        // checked.
        SendAlone();
        Loopback.Until(_game, () => isDeleted is not null);
        for (int i = 0; i < 20; i++, Thread.Sleep(5))
            _game.Tick();
        Assert.Equal((true, "", null), (isDeleted, _save, _screens.Dialog));

        static void SendAlone() => GameProfile.SharedInstance.Account.SendSave(GameProfile.SharedInstance.GetCloudString());
    }

    /// <summary>The game looks at the server's copy before each save of its own. That it may not look so often is nothing to tell after each purchase.</summary>
    [Fact]
    public void The_player_is_told_only_at_the_start_that_the_servers_copy_cannot_be_fetched()
    {
        LogIn();
        _isTired = true;
        Assert.False(Send());
        Assert.Null(_game.Find(nameof(UISimpleMessageMgr)));
        RecordManager.Instance.SendUserLogin(static () => { });
        Loopback.Until(_game, () => _game.Find(nameof(UISimpleMessageMgr)) is not null);
    }

    /// <summary>Some servers know an account by its save only, and say so until the first one has come.</summary>
    [Theory, InlineData(NetCode.NotData), InlineData(NetCode.NotBindingUser)]
    public void A_new_account_gets_its_first_copy_of_the_save_on_the_server(NetCode answer)
    {
        _unknown = (int)answer;
        LogIn();
        Assert.True(Send() && Send());
        Assert.NotEqual("", _save);
    }

    /// <summary>Some servers keep no save of players who have not bound a telephone, and these may want to leave, too.</summary>
    [Theory, InlineData(NetCode.NotData), InlineData(NetCode.NotBindingUser)]
    public void An_account_that_the_server_does_not_know_can_be_deleted(NetCode answer)
    {
        _unknown = (int)answer;
        LogIn();
        bool? isDeleted = null;
        RecordManager.Instance.DeleteServerCopy(deleted => isDeleted = deleted);
        Loopback.Until(_game, () => isDeleted is not null);
        Assert.True(isDeleted);
    }

    /// <summary>Another device has saved more often than this one.</summary>
    [Fact]
    public void An_account_is_deleted_with_the_copy_that_another_device_has_sent()
    {
        LogIn();
        Assert.True(Send());
        // If the number was 1, it is 901 now, and a deletion numbered by this device's own saves
        // would be refused as old. AnswerForm has no path for deletions: they come as a save
        // without data, and need a higher number too.
        _vid += 900;
        bool? isDeleted = null;
        RecordManager.Instance.DeleteServerCopy(deleted => isDeleted = deleted);
        Loopback.Until(_game, () => isDeleted is not null);
        Assert.Equal((true, ""), (isDeleted, _save));
    }

    /// <summary>The server says so once, and another save may wait for its turn.</summary>
    [Fact]
    public void An_account_that_was_deleted_elsewhere_does_not_come_back()
    {
        LogIn();
        Player.AwardCurrency(RewardType.Coins, 5, "Test", inSerialize: false);
        GameProfile.SharedInstance.Serialize();
        _hasDeleted = true;
        Assert.False(Send());
        Assert.Equal("重启游戏", _screens.Dialog?.TitleText);
        // The server would take this save, as _hasDeleted was cleared by the first answer, so it
        // is the game that must hold it back.
        Assert.False(Send());
        Assert.Equal("", _save);
        _game.Dispose();
        using World next = new() { DataFolder = _folder };
        Assert.Equal(0, Player.CoinCount);
    }

    /// <summary>Otherwise he would believe that his progress is safe there.</summary>
    [Fact]
    public void A_player_whose_saves_the_server_refuses_is_told_once()
    {
        LogIn();
        _refusal = NetCode.SaveFailed;
        List<UIDialogWidget.UIDialogConfiguration?> told = [];
        for (int i = 0; i < 2; i++)
        {
            GameProfile.SharedInstance.Account.SendSave(GameProfile.SharedInstance.GetCloudString());
            Loopback.Until(_game, () => !RecordManager.Instance.CloudSaveEventInfo.Waiting);
            told.Add(_screens.Dialog);
        }
        Assert.Equal("UI_Banding_Warning_Title", told[0]?.TitleText);
        Assert.Same(told[0], told[1]);
    }

    [Fact]
    public void A_broken_answer_of_the_publishers_server_does_not_disturb_the_next_request()
    {
        List<string> told = [];
        string[] paths = ["/cut", "/page", "/twice", "/nothing", "/unknown", "/list"];
        // All six are asked without waiting, and the results must come in the order of the calls.
        // 31099 has no name in NetCode, so it prints as its number. An array as data is handed
        // over inside an object.
        foreach (string path in paths)
            NetRequest.Call(path, [], data => told.Add(Json.Write(data)), (code, _) => told.Add($"{code}"));
        Loopback.Until(_game, () => told.Count == paths.Length);
        Assert.Equal(["Unknown", "JsonError", "JsonError", "JsonError", "31099", """{"data":[1,2]}"""], told);
    }

    /// <summary>The machine's own name leads here, too, but to the game it is as good as any other server.</summary>
    [Fact]
    public void Nobody_on_the_way_can_answer_for_the_publisher_or_read_a_gift_code()
    {
        // Only the host changes, so the game no longer sees a loopback address. The results are
        // sorted, because either request may end first.
        string open = _server.Address.Replace("127.0.0.1", Environment.MachineName);
        _game.Settings.Set("PublisherURL", open);
        _game.Settings.Set("GiftCodeURL", open);
        List<string> told = [];
        NetRequest.Call("/list", [], _ => told.Add("taken"), (code, _) => told.Add($"{code}"));
        RedeemManager.Redeem("礼物 500", (_, text) => told.Add(text));
        Loopback.Until(_game, () => told.Count == 2);
        Assert.Equal(["RedeemErrorUnkonwError", "Unknown"], told.Order());
    }

    [Theory]
    [InlineData("礼物 500", true, "RedeemSucess", 500)]
    [InlineData(" 礼物 500 ", true, "RedeemSucess", 500)]
    [InlineData("used", false, "RedeemErrorStatus2", 0)]
    [InlineData("late", false, "too late", 0)]
    [InlineData("empty", false, "RedeemErrorStatus3", 0)]
    [InlineData("refused", false, "RedeemErrorStatus1", 0)]
    [InlineData("down", false, "RedeemErrorUnkonwError", 0)]
    public void A_gift_code_service_of_its_own_gets_codes_signed_and_enciphered(string code, bool isRedeemed, string told, int coins)
    {
        (bool, string)? answer = null;
        RedeemManager.Redeem(code, (isDone, text) => answer = (isDone, text));
        Loopback.Until(_game, () => answer is not null);
        Assert.Equal(((isRedeemed, told), coins), (answer!.Value, Player.CoinCount));
    }
}
