using System.Collections;
using System.Diagnostics;
using System.IO.Compression;
using System.Security.Cryptography;
using Zephyrine;
using Dict = System.Collections.Generic.OrderedDictionary<string, object?>;

namespace Studio;

/// <summary>
/// Starts the real program for players whose server sends spoilt configurations, bundles and pictures: wrong numbers, lengths and names,
/// lists cut short, gifts with a minus sign, things that are missing. Each start has to reach its title, and nobody may lose what he owns.
/// </summary>
sealed class Spoilage
{
    /// <summary>Seconds after which nobody waits for a title any more.</summary>
    const int Patience = 180;

    /// <summary>Of so many starts, one comes after a player has ended another one at any moment of its splash, which takes so many seconds.</summary>
    const int StartsToKill = 8;
    const double LongestSplash = 4;

    /// <summary>After one of so many starts, the player's belongings are counted.</summary>
    const int StartsToCount = 4;

    /// <summary>Lines of a configuration that are spoilt at once, at most.</summary>
    const int MostLines = 40;
    const int Coins = 12_345;

    /// <summary>Only another server knows it.</summary>
    const int StrangePet = 777;

    /// <summary>What a bundle begins with: a mark that tells whether the rest is packed, and a digest of the rest.</summary>
    const int Mark = 8,
        Head = Mark + SHA256.HashSizeInBytes;

    static readonly string _program = Path.Combine(AppContext.BaseDirectory, "Zephyrine2");

    [ThreadStatic]
    static IReadOnlyList<Thing>? _opened;

    readonly string _content;
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly string[] _configuration;
    Random _random = new(0);
    string _deed = "";

    /// <summary>What the player had when it was last counted.</summary>
    int[] _belongings = [];

    Spoilage(string content, Bundle sounds)
    {
        _content = Path.GetFullPath(content);
        string configuration = "";
        Visit(sounds, player =>
        {
            configuration = ShippedConfigManager.LoadConfigFile(PromoLoader.ShippedConfigFileName);
            player.AwardCurrency(RewardType.Coins, Coins, nameof(Spoilage));
            player.AwardCurrency(RewardType.Gems, Coins, nameof(Spoilage));
            player.AwardCurrency(RewardType.Scroll, Coins, nameof(Spoilage));
            player.MissionKeyCount = Coins;
            player.potionsAvailable.Add(new() { ptype = EPotiontype.Mirage, PotionCount = Coins });
            player.CompleteCharacterPurchase(3, inFromChestUnlock: false);
            player.UnlockAttachment(2);
            player.CharacterPets.Add(new() { PetId = StrangePet });
            HasAll(player);
            var settings = World.Current.Settings;
            settings.Set("ZpHasLogin", 1);
            settings.Set(nameof(PlatformGameSettings.ConfigURL), Path.Combine(_folder, "config.txt"));
            settings.Set(nameof(PlatformGameSettings.AssetBundleURL), Path.Combine(_folder, "Bundles/"));
            settings.Set(nameof(PlatformGameSettings.PromoTesting), 1);
            settings.Save();
        });
        _configuration = configuration.Split('\n');
    }

    /// <summary>Counts what the player has; false when something is less than before.</summary>
    bool HasAll(PlayerStats player)
    {
        int[] before = _belongings;
        _belongings =
        [
            player.CoinCount,
            player.SpecialCurrencyCount,
            player.ScrollCount,
            player.MissionKeyCount,
            player.potionsAvailable.Find(static stack => stack.ptype == EPotiontype.Mirage)?.PotionCount ?? 0,
            player.Characters.Count,
            player.CharacterAttachments.Count,
            player.CharacterPets.Count,
        ];
        return _belongings.Zip(before).All(static count => count.First >= count.Second)
            && player.CoinCount >= Coins
            && player.IsCharacterPurchased(3)
            && player.CharacterAttachments.Exists(static hat => hat.AttachmentId == 2)
            && player.CharacterPets.Exists(static pet => pet.PetId == StrangePet);
    }

    string Player => Path.Combine(_folder, "player");
    string LogFile => Path.Combine(Player, "log.txt");

    /// <summary>Begins so many starts, several at once. Returns how many did not reach the title, and how many players lost something.</summary>
    /// <param name="first">The number of the first one: each spoils other things.</param>
    public static int Try(string content, int starts, int first)
    {
        var watch = Stopwatch.StartNew();
        var sounds = Fairness.OpenSounds(content);
        Bundle.Opened += static things => _opened = things;
        int begun = first - 1,
            bad = 0;
        Parallel.For(0, Math.Min(starts, Environment.ProcessorCount), _ =>
        {
            var trial = new Spoilage(content, sounds);
            // The first start gets all as it should be, and tells what a start reads.
            trial.Publish(trial._configuration);
            if (trial.Start() is { } fault)
                Blame($"a sound server: {fault}");
            for (int seed; (seed = Interlocked.Increment(ref begun)) < first + starts; )
            {
                trial.Serve(seed);
                if (seed % StartsToKill == 0)
                    trial.Start(patience: trial._random.NextDouble() * LongestSplash);
                if (trial.Start() is { } loss)
                    Blame($"start {seed}: {loss}: {string.Join(" | ", File.ReadLines(trial.LogFile).TakeLast(3))}, after {trial._deed}");
                if (seed % StartsToCount == 0)
                    Count(seed);
            }
            Count(begun);
            Directory.Delete(trial._folder, recursive: true);

            void Count(int start) => trial.Visit(sounds, player =>
                {
                    string had = string.Join(' ', trial._belongings);
                    if (!trial.HasAll(player))
                        Blame($"start {start}: a player had {had}, and has {string.Join(' ', trial._belongings)}, after {trial._deed}");
                });
        });
        Console.WriteLine($"spoilt: {bad} faults in {starts} starts, {watch.Elapsed.TotalSeconds:0} s");
        return bad;

        void Blame(string fault)
        {
            Interlocked.Increment(ref bad);
            Console.WriteLine(fault);
        }
    }

    /// <summary>Opens the player's game without a window and without his server.</summary>
    void Visit(Bundle sounds, Action<PlayerStats> act)
    {
        using World game = new() { DataFolder = Player };
        game.Settings.Set(nameof(PlatformGameSettings.ConfigURL), "");
        Outing.Begin(game, _content, sounds);
        act(GameProfile.GetActiveUserData());
        game.Quit();
    }

    /// <summary>Starts the program and waits until its title has been seen. Returns what went wrong.</summary>
    /// <param name="patience">Seconds after which the player ends it.</param>
    string? Start(double patience = Patience)
    {
        // The game keeps it until the title has proven what came from the server.
        string starts = Path.Combine(Player, "Promo", "startsfile");
        ProcessStartInfo how = new(_program, ["--content", _content, "--data", Player, "--size", "320x480"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            // What is killed would leave its pipes for debuggers behind, and where the processor draws, one is enough for each window.
            Environment = { ["DOTNET_EnableDiagnostics"] = "0", ["LP_NUM_THREADS"] = "1" },
        };
        using var game = Process.Start(how)!;
        game.BeginOutputReadLine();
        game.BeginErrorReadLine();
        var watch = Stopwatch.StartNew();
        for (bool hasBegun = false; watch.Elapsed.TotalSeconds < patience && !game.HasExited; Thread.Sleep(20))
        {
            bool isUnderWay = File.Exists(starts);
            if (hasBegun && !isUnderWay)
            {
                game.Kill();
                game.WaitForExit();
                return null;
            }
            hasBegun |= isUnderWay;
        }
        string end = game.HasExited ? $"the program ended with {game.ExitCode}" : "the title did not come";
        game.Kill();
        game.WaitForExit();
        return end;
    }

    /// <summary>Lays out a server with something that is not as it should be.</summary>
    void Serve(int seed)
    {
        _random = new(seed);
        _deed = "";
        string[] lines = [.. _configuration];
        if (_random.Next(3) == 0)
            for (int left = 1 + _random.Next(MostLines); left > 0; left--)
                SpoilLine(ref lines[_random.Next(lines.Length)]);
        else
            for (int left = 1 + _random.Next(2); left > 0; left--)
                SpoilBundle(lines, version: 100 + seed);
        Publish([.. lines, MakeGift(seed)]);
    }

    /// <summary>A gift of all kinds that comes by itself, with amounts that nobody can have meant.</summary>
    string MakeGift(int number) =>
        new CrossPromoConfigData
        {
            IsEnabled = true,
            featureIndex = number,
            crossPromoGiveAwayList =
            [
                .. Enum.GetValues<RewardType>()
                    .Select(type => new RewardData
                    {
                        Type = type,
                        Value = (int)_numbers[_random.Next(_numbers.Length)],
                        SubValue = (int)EPotiontype.Mirage,
                    }),
            ],
        }.Serialize();

    void Publish(string[] lines) => File.WriteAllText(Path.Combine(_folder, "config.txt"), XLSHelper.Encrypt(string.Join('\n', lines)));

    // Configurations

    void SpoilLine(ref string line)
    {
        if (line.Split(';') is not [var index, var keyword, var body] || Json.Read(body) is not Dict record || record.Count == 0)
            return;
        Tell(keyword);
        SpoilPart(record);
        line = Write(index, keyword, record);
    }

    static string Write(string index, string keyword, Dict record) => $"{index};{keyword};{Json.Write(record).Replace(";", "\\u003b")}";

    /// <summary>Goes down into the record for as long as chance likes, and spoils what it finds there.</summary>
    void SpoilPart(object? node)
    {
        switch (node)
        {
            case Dict { Count: > 0 } record:
                var (key, value) = record.GetAt(_random.Next(record.Count));
                if (value is Dict or List<object?> && _random.Next(4) != 0)
                    SpoilPart(value);
                else
                {
                    Tell($"'{key}'");
                    record[key] = Spoil(value);
                }
                break;
            case List<object?> { Count: > 0 } list:
                int at = _random.Next(list.Count);
                if (list[at] is Dict or List<object?> && _random.Next(4) != 0)
                    SpoilPart(list[at]);
                else
                    list[at] = Spoil(list[at]);
                break;
        }
    }

    // Bundles

    /// <summary>Offers a new version of one of the bundles that a start reads.</summary>
    void SpoilBundle(string[] lines, int version)
    {
        string shipped = Path.Combine(_content, KorvexAssetBundleManager.ShippedFolder);
        string[] all = [.. File.ReadLines(Path.Combine(Player, "FirstBundles.txt")).Where(file => file.StartsWith(shipped))];
        string file = all[_random.Next(all.Length)],
            name = Path.GetFileNameWithoutExtension(file).Replace("_low", ""),
            place = Path.GetRelativePath(shipped, Path.GetDirectoryName(Path.GetDirectoryName(file))!);
        foreach (ref string line in lines.AsSpan())
            if (
                line.Contains($"\"{name}\"", StringComparison.OrdinalIgnoreCase)
                && line.Split(';') is [var index, var keyword, var body]
                && Json.Read(body) is Dict record
            )
            {
                Renew(record, name, version);
                line = Write(index, keyword, record);
            }
        string folder = Path.Combine(_folder, "Bundles/Android", place, version.ToString());
        Directory.CreateDirectory(folder);
        Tell(name);
        var bytes = _random.Next(5) switch
        {
            0 => File.ReadAllBytes(all[_random.Next(all.Length)]),
            1 or 2 => SpoilThings(file),
            _ => SpoilBytes(File.ReadAllBytes(file)),
        };
        File.WriteAllBytes(Path.Combine(folder, Path.GetFileName(file)), bytes);
    }

    static void Renew(object? node, string bundle, int version)
    {
        if (node is List<object?> list)
            list.ForEach(item => Renew(item, bundle, version));
        if (node is not Dict record)
            return;
        foreach (object? part in record.Values)
            Renew(part, bundle, version);
        if (bundle.Equals(record.GetValueOrDefault("BN") as string, StringComparison.OrdinalIgnoreCase))
        {
            record["BV"] = version;
            record["BT"] = nameof(AssetBundleLocation.Downloadable);
            record.Remove("FileInfo");
        }
    }

    /// <summary>Spoils fields of some things, pictures first of all, so that the file itself stays sound.</summary>
    byte[] SpoilThings(string file)
    {
        var bundle = Bundle.Open(file, file, out _)!;
        var things = _opened!;
        if (_random.Next(3) == 0 && things.OfType<Texture>().ToArray() is { Length: > 0 } pictures)
            things = pictures;
        for (int left = 1 + _random.Next(3); left > 0; left--)
        {
            var thing = things[_random.Next(things.Count)];
            if (Member.Of(thing.GetType()) is not { Length: > 0 } members)
                continue;
            var member = members[_random.Next(members.Length)];
            Tell($"{thing.GetType().Name}.{member.Name}");
            try
            {
                object? value = member.Get(thing);
                member.Set(thing, value is Thing ? Other(member.Type) : Spoil(value));
            }
            // Not everything goes everywhere.
            catch (ArgumentException) { }
        }
        return bundle.ToBytes();

        Thing? Other(Type type) =>
            _opened!.Where(type.IsInstanceOfType).ToArray() is { Length: > 1 } alike && _random.Next(2) == 0
                ? alike[_random.Next(alike.Length)]
                : null;
    }

    /// <summary>Writes wrong numbers into the content of the file, or cuts it, and makes the digest fit. Most of its structure stands at its beginning.</summary>
    byte[] SpoilBytes(byte[] file)
    {
        using MemoryStream content = new();
        if (file[Mark - 1] == '\n')
            using (BrotliStream packed = new(new MemoryStream(file, Head, file.Length - Head), CompressionMode.Decompress))
                packed.CopyTo(content);
        else
            content.Write(file, Head, file.Length - Head);
        var bytes = content.ToArray();
        for (int left = 1 + _random.Next(4); left > 0; left--)
        {
            int at = (int)Math.Pow(bytes.Length - 4, _random.NextDouble());
            Tell($"byte {at}");
            BitConverter.TryWriteBytes(bytes.AsSpan(at), (int)Spoil(BitConverter.ToInt32(bytes, at))!);
        }
        if (_random.Next(6) == 0)
            bytes = bytes[.._random.Next(bytes.Length)];
        return [.. "ZEPHYR2="u8, .. SHA256.HashData(bytes), .. bytes];
    }

    // Values

    static readonly long[] _numbers = [0, -1, 1, 7, 255, 65536, 1_000_000, int.MaxValue, int.MinValue];
    static readonly double[] _reals = [0, -1, 1e-30, 1e9, 1e30, double.PositiveInfinity, double.NaN];
    static readonly string[] _texts = ["", "\0", "a\0b", "../../..", "*", "-1", "{0}{9}", new('1', 300), new('?', 5000), "没有"];

    /// <summary>Something of the same kind that nobody expects, or nothing.</summary>
    object? Spoil(object? value)
    {
        switch (value)
        {
            case int number:
                return _random.Next(3) == 0 ? unchecked(number + _random.Next(-3, 4)) : (int)_numbers[_random.Next(_numbers.Length)];
            case long:
                return _numbers[_random.Next(_numbers.Length)];
            case float:
                return (float)_reals[_random.Next(_reals.Length)];
            case double:
                return _reals[_random.Next(_reals.Length - 2)];
            case bool flag:
                return !flag;
            case string text:
                return _random.Next(4) == 0 ? text[..(text.Length / 2)] : _texts[_random.Next(_texts.Length)];
            case byte[] { Length: > 24 } file when _random.Next(2) == 0:
                byte[] other = [.. file];
                other[_random.Next(24)] = (byte)_random.Next(256);
                return other;
            case Array list when _random.Next(4) != 0:
                var rest = Array.CreateInstance(list.GetType().GetElementType()!, _random.Next(list.Length + 1));
                Array.Copy(list, rest, rest.Length);
                return rest;
            case IList { IsFixedSize: false } list when _random.Next(4) != 0:
                while (list.Count > 0 && _random.Next(3) != 0)
                    list.RemoveAt(list.Count - 1);
                return list;
            default:
                return null;
        }
    }

    void Tell(string deed) => _deed += (_deed == "" ? "" : ", ") + deed;
}
