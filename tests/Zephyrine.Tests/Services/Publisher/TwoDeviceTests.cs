/*
 * Plays random lives of two devices, "a" and "b", against one loopback server and checks that
 * nothing saved or paid for is missing in the end. Live runs one Life per seed, and a Life runs
 * ten random sessions, each from Start through some deeds to End, then four rounds without faults
 * and a last comparison. What must survive is gathered by Remember from the disks and the server,
 * and cut down by Forget when a disk loses files. The game runs on the thread of the life, while
 * Answer runs for the server, so the state they share is kept under a lock.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Xunit.Abstractions;

namespace Zephyrine.Tests;

/// <summary>
/// Random lives of two devices that share an account: whatever is killed, filled up, answered late or never, both have all that was ever saved
/// in the end, and each payment once.
/// </summary>
public sealed class TwoDeviceTests(ITestOutputHelper output)
{
    [Fact]
    public void Two_devices_of_one_account_lose_no_progress_or_payment_in_ten_random_lives() => Live(10);

    [Fact]
    public void Two_devices_of_one_account_lose_no_progress_or_payment_in_a_thousand_random_lives() => Live(1000);

    void Live(int count)
    {
        // Failing seeds are gathered instead of thrown at once, so the other lives still run and
        // the final assertion lists every seed that failed.
        ConcurrentQueue<int> lost = [];
        Parallel.For(0, count, new() { MaxDegreeOfParallelism = 4 }, seed =>
        {
            using Life life = new(seed);
            try
            {
                life.Live();
            }
            catch (Exception fault)
            {
                lost.Enqueue(seed);
                // Up to four lives run at once, so the lock keeps their reports from mixing.
                lock (output)
                    output.WriteLine($"life {seed}: {fault}\n{string.Join('\n', life.Story)}");
            }
        });
        Assert.Empty(lost);
    }

    sealed class Life : IDisposable
    {
        const string Salt = "salt";

        /// <summary>What becomes of a question to the server: it may never arrive, its answer may get lost, or come late.</summary>
        enum Fault
        {
            None,
            Dropped,
            Lost,
            Late,
        }

        readonly Random _random;
        /// <summary>
        /// Holds one folder for each device, and outlives the worlds that are started over it.
        /// </summary>
        readonly string _folder = Directory.CreateTempSubdirectory().FullName;
        readonly Loopback _server;
        readonly bool _isStrict;
        /// <summary>
        /// Guards the save, its vid, the fault and the late task, which the game's side and the
        /// server's side both use.
        /// </summary>
        readonly Lock _lock = new();
        /// <summary>
        /// The last accepted upload, still packed as it was sent. Empty means that nothing was
        /// uploaded yet, and OnServer gives null then.
        /// </summary>
        string _save = "";
        int _vid;
        Fault _fault;
        /// <summary>
        /// Late answers wait for this. Release completes it and puts a new one in its place for the
        /// next late answer.
        /// </summary>
        TaskCompletionSource _late = new();
        /// <summary>
        /// Set by the server's side and polled by Send without the lock, hence volatile.
        /// </summary>
        volatile bool _isHeld;
        DateTime _now = new(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        World _world = new();
        RunScreens _screens = new();
        string _device = "";
        bool _isKilled;
        /// <summary>
        /// Counts on across both devices, so no two purchases of a life share a number and a
        /// missing one cannot be hidden by another.
        /// </summary>
        int _nextCharacter = 5;

        // All that was ever saved or sent, but for what went with a disk.
        readonly HashSet<int> _characters = [];
        /// <summary>
        /// Coins by receipt id, so a payment that is found in several saves is counted once.
        /// </summary>
        readonly Dictionary<string, int> _receipts = [];

        /// <summary>What happened, to be read when something was lost.</summary>
        public List<string> Story { get; } = [];

        /// <summary>
        /// Looked up at each use, because Start replaces the world and its profile with it.
        /// </summary>
        static PlayerStats Player => GameProfile.GetActiveUserData();
        static GameProfile Profile => GameProfile.SharedInstance;

        /// <summary>
        /// The seed drives the random choices, and its parity the kind of server: an odd one signs
        /// its answers and also checks what the uploader knew.
        /// </summary>
        public Life(int seed)
        {
            _random = new(seed);
            _isStrict = seed % 2 == 1;
            _server = new(Answer);
            Story.Add(_isStrict ? "strict" : "lenient");
        }

        public void Dispose()
        {
            // Lets go of an answer that may still be held back, before the server it belongs to is
            // disposed.
            _late.TrySetResult();
            _world.Dispose();
            _server.Dispose();
            Directory.Delete(_folder, true);
        }

        /// <summary>
        /// Answers one request, where null stands for no answer at all. An upload needs a vid above
        /// the stored one. With 5 stored, vid 5 is refused with 31020. Vid 7 with known 4 is
        /// refused by a strict server only, a lenient one takes it.
        /// </summary>
        async Task<string?> Answer(string path, string body)
        {
            var form = body.Split('&').Select(f => f.Split('=')).ToDictionary(f => f[0], f => WebUtility.UrlDecode(f[1]));
            if (!path.StartsWith("/backup"))
                return Sign(path, form, """{"code":2,"msg":""}""");
            Fault fault;
            string answer;
            Task late;
            lock (_lock)
            {
                (fault, late) = (_fault, _late.Task);
                // Dropped leaves before the save is touched. Lost and Late go on, so the server
                // may hold a save of which the game has heard nothing.
                if (fault == Fault.Dropped)
                    return null;
                if (path == "/backup/getBackData")
                    answer = $$"""{"code":0,"data":{"data":"{{_save}}","vid":"{{_vid}}"} }""";
                else if (int.Parse(form["vid"]) <= _vid || _isStrict && int.Parse(form["known"]) < _vid)
                    answer = $$"""{"code":31020,"msg":"old","data":{"vid":{{_vid}} } }""";
                else
                {
                    (_save, _vid) = (form["data"], int.Parse(form["vid"]));
                    answer = """{"code":0,"data":{}}""";
                }
            }
            if (fault == Fault.Late)
            {
                // Raised after the upload was decided, so whoever sees it knows that the server
                // has already taken or refused the save.
                _isHeld = true;
                await late;
            }
            return fault == Fault.Lost ? null : Sign(path, form, answer);
        }

        string Sign(string path, Dictionary<string, string> form, string answer)
        {
            if (!_isStrict)
                return answer;
            // Path and identifier are sealed along with the answer, so a strict request must carry
            // an identifier. The key must equal the PublisherKey that Start sets.
            byte[] seal = HMACSHA256.HashData(
                Encoding.UTF8.GetBytes(Salt),
                Encoding.UTF8.GetBytes($"{path}\n{form["identifier"]}\n{answer}")
            );
            // Cuts the closing brace and adds the seal as the last entry: {"code":2,"msg":""}
            // becomes {"code":2,"msg":"","sign":"..."}.
            return $"{answer[..^1]},\"sign\":\"{Convert.ToHexStringLower(seal)}\"}}";
        }

        bool Chance(int percent) => _random.Next(100) < percent;

        void Set(Fault fault)
        {
            lock (_lock)
                _fault = fault;
        }

        /// <summary>
        /// The upper bound of Next is exclusive, so each of the three faults comes in about 10 of
        /// 100 cases, and none in 70.
        /// </summary>
        Fault SomeFault() => Chance(70) ? Fault.None : (Fault)_random.Next(1, 4);

        void Tick(int count)
        {
            for (int i = 0; i < count; i++)
                _world.Tick();
        }

        /// <summary>
        /// Ticks until the condition holds, and gives false after about three thousand ticks. The
        /// short sleep leaves the server's side time to answer.
        /// </summary>
        bool Until(Func<bool> condition, int most = 3000)
        {
            for (int i = 0; !condition(); i++)
            {
                if (i > most)
                    return false;
                _world.Tick();
                Thread.Sleep(1);
            }
            return true;
        }

        string At(string file) => Path.Combine(_folder, _device, file);

        /// <summary>
        /// Begins a session with a new world over the device's folder, so nothing but its files and
        /// the server's save carry over. Time moves on by five minutes even when the device
        /// changes.
        /// </summary>
        void Start(string device, Fault fault)
        {
            _device = device;
            _now = _now.AddMinutes(5);
            Story.Add($"-- {device}, {fault}");
            _world.Dispose();
            _world = new() { DataFolder = Directory.CreateDirectory(Path.Combine(_folder, device)).FullName };
            _world.Clock.Calendar = () => _now;
            _world.Settings.Set("PublisherURL", _server.Address);
            _world.Settings.Set("PublisherUser", "1");
            _world.Settings.Set("PublisherKey", Salt);
            _world.Settings.Set("PublisherStrict", _isStrict ? 1 : 0);
            WorldInfo.UISystemController = _screens = new();
            Set(fault);
            bool isReady = false;
            RecordManager.Instance.SendUserLogin(() => isReady = true);
            if (fault == Fault.Late)
            {
                // The answer to the login is still held here. The clock passes six seconds
                // instead, and the game must get ready without that answer, since Release comes
                // only after the assertion.
                Tick(5);
                _now = _now.AddSeconds(6);
            }
            Assert.True(Until(() => isReady), "the game does not start");
            Player.ToDict();
            Release();
            Tick(2);
            RecordManager.Instance.CheckNVXDialog();
            Check("after the start");
        }

        /// <summary>Lets the late answers come.</summary>
        void Release()
        {
            // The fault is cleared first, so requests that arrive from now on are not held on the
            // new task.
            Set(Fault.None);
            TaskCompletionSource late;
            lock (_lock)
                (late, _late) = (_late, new());
            late.TrySetResult();
            Until(() => !RecordManager.Instance.CloudLoadEventInfo.Waiting && !RecordManager.Instance.CloudSaveEventInfo.Waiting);
        }

        /// <summary>All coins of these lives were paid for, and none is spent.</summary>
        void Check(string when)
        {
            int paid = Player.Receipts.Sum(receipt => receipt.Coins);
            Assert.True(Player.CoinCount == paid, $"{when}: {Player.CoinCount} coins, {paid} paid for");
        }

        /// <summary>
        /// True if at least one Ok was reported through Saved. The write is finished and two ticks
        /// pass before the handler is taken off, so that the report can still arrive.
        /// </summary>
        bool Save()
        {
            bool isSaved = false;
            void See(KorvexFileSystem.Status status) => isSaved |= status == KorvexFileSystem.Status.Ok;
            Profile.Saved += See;
            Profile.Serialize();
            Profile.Keeper!.Finish();
            Tick(2);
            Profile.Saved -= See;
            return isSaved;
        }

        /// <summary>Null when the game is killed before the answer comes.</summary>
        bool? Send(Fault fault)
        {
            Set(fault);
            _isHeld = false;
            bool? isSent = null;
            RecordManager.Instance.SendSave(Profile.GetCloudString(), sent => isSent = sent);
            if (fault == Fault.Late)
            {
                // Waits until the server has dealt with the upload, or the upload ended by itself.
                // A kill at this point leaves the save on the server though the game never heard
                // so.
                Until(() => _isHeld || isSent is not null);
                if (Chance(50))
                    return null;
                Release();
            }
            Assert.True(Until(() => isSent is not null), "the end of an upload never came");
            Set(Fault.None);
            return isSent;
        }

        /// <summary>
        /// Start makes new screens, so a dialog of an earlier session does not count.
        /// </summary>
        bool HasDialog => _screens.Dialog?.TitleText is "警告";

        /// <summary>Answers the question which save to go on with. False when the game ends with it.</summary>
        bool Choose(bool isKilled)
        {
            bool server = Chance(50);
            Story.Add(server ? "takes the server's" : "keeps his own");
            if (server)
            {
                // Each choice takes two presses, left and left for the server's save, right and
                // left for his own. The dialog is read again for the second, as the first may have
                // put up another.
                _screens.Dialog!.LeftCallbackFunc!();
                _screens.Dialog!.LeftCallbackFunc!();
                Profile.Keeper!.Finish();
                // Killed means no tick at all after the choice. Otherwise the game gets 150 ticks
                // to carry it out.
                Tick(isKilled ? 0 : 150);
                return false;
            }
            _screens.Dialog!.RightCallbackFunc!();
            _screens.Dialog!.LeftCallbackFunc!();
            Tick(2);
            Check("after the choice");
            return true;
        }

        /// <summary>What lies on the disk, or on the server, must not be lost any more.</summary>
        void Remember(GameProfileData? save)
        {
            // A missing save or one without player 1 adds nothing.
            if (save?.FindPlayerStats(1) is not { } player)
                return;
            _characters.UnionWith(player.Characters.Select(c => c.CharacterId));
            foreach (var receipt in player.Receipts)
                _receipts[receipt.Id] = receipt.Coins;
        }

        /// <summary>
        /// Reads what the disk of a device would give at a start: the first readable of .new, the
        /// plain file and .old, in this order. Null when none can be read.
        /// </summary>
        GameProfileData? Kept(string device)
        {
            string path = Path.Combine(_folder, device, "1_profile.sav");
            return new[] { path + ".new", path, path + ".old" }
                .Where(File.Exists)
                .Select(file => SaveReader.ReadFile(file, out _))
                .FirstOrDefault(save => save is not null);
        }

        GameProfileData? OnServer()
        {
            lock (_lock)
                return _save == "" ? null : SaveReader.ReadText(CGZipUtil.GZipDecompressString(_save), fromCloud: true, out _);
        }

        /// <summary>Nobody can bring back what lay on this disk alone.</summary>
        void Forget()
        {
            // Starts over from what both disks and the server still hold, so End must damage the
            // files before it calls this.
            _characters.Clear();
            _receipts.Clear();
            Remember(Kept("a"));
            Remember(Kept("b"));
            Remember(OnServer());
        }

        void End()
        {
            // A kill during an upload, noted in _isKilled, always counts. Otherwise half of the
            // sessions end without a last save, and what was not saved by then is not expected
            // back.
            bool isKilled = _isKilled || Chance(50);
            _isKilled = false;
            Story.Add(isKilled ? "killed" : "closed");
            if (!isKilled)
            {
                Save();
                _world.Settings.Save();
            }
            Remember(Kept(_device));
            Remember(OnServer());
            if (Chance(3))
            {
                Story.Add("LOSES ITS FILES");
                // The pattern also takes the .new and .old files, so nothing of the profile stays
                // on this device.
                foreach (
                    string file in Directory
                        .GetFiles(Path.Combine(_folder, _device), "*.sav*")
                        .Append(At("settings.json"))
                        .Where(File.Exists)
                        .ToList()
                )
                    File.Delete(file);
                Forget();
            }
            else if (Chance(3) && File.Exists(At("1_profile.sav")))
            {
                Story.Add("LOSES ITS LAST SAVE");
                // Only the plain file is spoilt. A .new or .old beside it may still be read, and
                // Forget takes that into account.
                File.WriteAllText(At("1_profile.sav"), "damaged");
                Forget();
            }
        }

        /// <param name="all">Not even the small settings find room.</param>
        void SetDisk(bool isFull, bool all)
        {
            // A directory with the name of the temporary file makes writing that file fail, which
            // stands for a full disk. When room is made again, both directories go, whatever the
            // second argument says.
            foreach (string file in (string[])["1_profile.sav.new.part", "settings.json.part"])
                if (!isFull)
                {
                    if (Directory.Exists(At(file)))
                        Directory.Delete(At(file));
                }
                else if (all || file != "settings.json.part")
                    Directory.CreateDirectory(At(file));
        }

        void Session()
        {
            Start(Chance(50) ? "a" : "b", SomeFault());
            if (HasDialog && Chance(20))
            {
                Story.Add("disk full");
                SetDisk(true, Chance(50));
            }
            Tick(2);
            if (HasDialog && Chance(80) && !Choose(isKilled: Chance(20)))
            {
                if (Chance(50))
                    _world.Settings.Save();
                // Taking the server's save ends the session without End. What was remembered
                // before stays in force, so this choice must not lose the characters or payments
                // of the device either.
                Remember(Kept(_device));
                SetDisk(false, true);
                return;
            }
            // Up to five deeds. Buying a character has two chances in seven, as has uploading,
            // while paying, a full disk and a plain save have one each.
            for (int deeds = _random.Next(6); deeds > 0; deeds--)
            {
                _now = _now.AddSeconds(_random.Next(20));
                switch (_random.Next(7))
                {
                    case 0 or 1:
                        Story.Add($"gets {_nextCharacter}");
                        Player.CompleteCharacterPurchase(_nextCharacter++, inFromChestUnlock: false);
                        break;
                    case 2:
                        Story.Add("pays");
                        Receipt.Write(Player, () =>
                            Player.AwardCurrency(RewardType.Coins, 1 + _random.Next(1000), "test", inSerialize: false)
                        );
                        break;
                    case 3:
                        bool all = Chance(50);
                        Story.Add(all ? "disk full" : "disk nearly full");
                        SetDisk(true, all);
                        break;
                    case 4:
                        Story.Add($"saves: {Save()}");
                        break;
                    default:
                        // In one of five cases the upload carries progress that was not saved on
                        // this device first.
                        if (Chance(80))
                            Story.Add($"saves: {Save()}");
                        var fault = SomeFault();
                        bool? isSent = Send(fault);
                        Story.Add($"sends, {fault}: {isSent}");
                        // The game was killed while its answer was held: the loop's own step takes
                        // 1 to 0 and ends it, and End learns of the kill.
                        if (isSent is null)
                            (deeds, _isKilled) = (1, true);
                        break;
                }
                Check("after a deed");
            }
            End();
            SetDisk(false, true);
        }

        public void Live()
        {
            for (int sessions = 10; sessions > 0; sessions--)
                Session();
            Story.Add("== all is well from now on");
            // Two rounds for each device: a sends its state, b adds its own to it, and then a can
            // fetch what b added.
            for (int i = 0; i < 4; i++)
            {
                string device = i % 2 == 0 ? "a" : "b";
                Start(device, Fault.None);
                if (HasDialog && !Choose(isKilled: false))
                    Start(device, Fault.None);
                // After the choice, or the new start that follows the server's save, the same
                // question must not come up again.
                Assert.False(HasDialog && _screens.Dialog!.LeftButtonText == "使用服务器数据", "asked again");
                Save();
                Assert.True(Send(Fault.None) == true, "nothing can be sent any more");
                Save();
                _world.Settings.Save();
            }
            foreach (string device in (string[])["a", "b"])
            {
                Start(device, Fault.None);
                // Only lacking characters count. More than the remembered ones are no fault.
                int[] lost = [.. _characters.Except(Player.Characters.Select(c => c.CharacterId))];
                Assert.True(lost.Length == 0, $"{device} lacks {string.Join(" ", lost)}");
                // Matched by id and summed in coins, so the message tells how much paid money is
                // gone.
                int owed = _receipts.Where(r => !Player.Receipts.Exists(mine => mine.Id == r.Key)).Sum(r => r.Value);
                Assert.True(owed == 0, $"{device} lacks {owed} coins that were paid for");
            }
        }
    }
}
