/*
 * Proves that saves survive a game killed while it writes, files with damaged bytes, and values of
 * the wrong kind. Kill starts this same test program as a second process that saves without pause,
 * ends it at a random moment and compares the coins on the disk with the last number the process
 * printed. Damage spoils the newer of two saves and demands either that one unchanged or the older
 * one. The short and the long form of a proof share one method, and their count is also the seed
 * of the random numbers.
 */
using System.Diagnostics;
using Xunit.Abstractions;

namespace Zephyrine.Tests;

/// <summary>What a save must outlive. The short form of each proof runs every day, the long one when it is asked for.</summary>
public sealed class SaveSafetyTests(ITestOutputHelper output) : IDisposable
{
    /// <summary>These tests as a program, which may have come without an SDK.</summary>
    static readonly string[] _program =
        Path.GetFileNameWithoutExtension(Environment.ProcessPath) == typeof(Program).Assembly.GetName().Name
            ? [Environment.ProcessPath!]
            : ["dotnet", "exec", typeof(Program).Assembly.Location];

    /// <summary>
    /// Each test gets a folder of its own, since xUnit makes a new instance of the class for every
    /// test.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void No_saved_coin_is_lost_when_the_game_is_killed() => Kill(5);

    [Fact]
    public void No_saved_coin_is_lost_when_the_game_is_killed_a_hundred_times() => Kill(100);

    [Fact]
    public void A_damaged_save_is_refused_and_never_read_with_other_values() => Damage(100);

    [Fact]
    public void A_thousand_damaged_saves_are_refused_and_never_read_with_other_values() => Damage(1000);

    /// <summary>The server's copies carry no hash: whatever stands in them, the rest of the save is read, and can be written again.</summary>
    [Fact]
    public void A_value_of_the_wrong_kind_in_a_save_leaves_the_rest_readable()
    {
        _ = new World();
        // The fixed seed gives the same 2000 spoiled saves in each run, so a failure can be
        // repeated.
        Random random = new(3);
        GameProfileData full = PlayerRecordTests.Fill(new GameProfileData(), new(1));
        full.Players = [PlayerRecordTests.Full(1, 1)];
        // The whole save is kept as text and parsed anew in each round, so the changes of one
        // round do not pile up in the next.
        string text = Json.Write(full.ToDict());
        // These are wrong in kind or in range: missing, too large for a long, text where a number
        // belongs, and lists and records with odd entries.
        object?[] odd =
        [
            null,
            true,
            -1L,
            long.MaxValue,
            1e300,
            "",
            "x",
            "99999999999999999999",
            new List<object?> { null, 5L },
            new Dict { ["x"] = null, ["-1"] = "y" },
        ];
        for (int i = 0; i < 2000; i++)
        {
            var save = (Dict)Json.Read(text)!;
            for (int change = 0; change < 3; change++)
                Spoil(save);
            GameProfileData data = new();
            // A refusal with a reason is allowed. A save that is accepted must also be fit to be
            // written, and an exception from either step fails the test.
            if (data.Read(save) is null)
                Json.Write(data.ToDict());
        }

        // Walks down from the root and replaces one value. A record or list on the way is entered
        // in three of four cases and otherwise replaced as a whole, so both deep values and large
        // branches are hit.
        void Spoil(object? node)
        {
            while (true)
            {
                if (node is Dict { Count: > 0 } dict)
                {
                    var (key, value) = dict.GetAt(random.Next(dict.Count));
                    if (value is Dict or List<object?> && random.Next(4) > 0)
                    {
                        node = value;
                        continue;
                    }
                    // The version keys are left as they are, so that a save is not turned away for
                    // its version before the other fields are read. If one of them is picked, this
                    // change does nothing.
                    if (key is not ("version" or "v"))
                        dict[key] = odd[random.Next(odd.Length)];
                }
                else if (node is List<object?> { Count: > 0 } list)
                {
                    int at = random.Next(list.Count);
                    if (list[at] is Dict or List<object?> && random.Next(4) > 0)
                    {
                        node = list[at];
                        continue;
                    }
                    list[at] = odd[random.Next(odd.Length)];
                }
                // Also reached when the walk ends in an empty record or list, where there is
                // nothing to replace.
                return;
            }
        }
    }

    void Kill(int times)
    {
        Random random = new(times);
        World world = new() { DataFolder = _folder };
        // A second player lies in the save beside the active one. The game that is killed has to
        // carry him through every write, and his high score is checked after each kill.
        GameProfile.SharedInstance.ProfileData.Players.Add(PlayerRecordTests.Full(2, 1));
        GameProfile.SharedInstance.Serialize();
        // The first save has to be on the disk before the other process opens the folder.
        GameProfile.SharedInstance.Keeper!.Finish();
        world.Dispose();
        // The highest number of coins known to be saved; each save of the other process adds one.
        int saves = 0,
            unfinished = 0;
        for (int kill = 0; kill < times; kill++)
        {
            using var game = Process.Start(
                new ProcessStartInfo(_program[0], [.. _program[1..], "save", _folder]) { RedirectStandardOutput = true }
            )!;
            int before = saves;
            // Waits until the process has saved once, so the kill never falls into its start. The
            // first number must be one more than the coins found after the last kill, which shows
            // that it went on from there.
            saves = int.Parse(game.StandardOutput.ReadLine()!);
            Assert.Equal(before + 1, saves);
            // Sleeping is too coarse to hit a short write, so a busy wait of up to two
            // milliseconds follows and spreads the moment of the kill more finely.
            Thread.Sleep(random.Next(25));
            Stopwatch fine = Stopwatch.StartNew();
            double moment = random.NextDouble() * 2;
            while (fine.Elapsed.TotalMilliseconds < moment) { }
            game.Kill();
            // Lines printed before the kill may still be in the pipe. Each of them promises a
            // finished save, so all are read before the disk is judged.
            while (game.StandardOutput.ReadLine() is { } line)
                saves = int.Parse(line);
            game.WaitForExit();

            world = new() { DataFolder = _folder };
            // A new copy that is still lying there shows that the kill fell into a write. It is
            // only counted for the output.
            if (File.Exists(Path.Combine(_folder, "1_profile.sav.new")) || File.Exists(Path.Combine(_folder, "1_profile.sav.new.part")))
                unfinished++;
            int coins = GameProfile.GetActiveUserData().CoinCount;
            // The last save may have been whole before it could say so.
            Assert.InRange(coins, saves, saves + 1);
            // Any error that is reported, also one held back since the save was read, fails the
            // test, because a kill must not look like damage to the player.
            ErrorHandler.Presenter = static report => Assert.Fail(report.Title);
            Assert.Equal(
                77,
                GameProfile
                    .SharedInstance.ProfileData.FindPlayerStats(2)!
                    .GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore)
            );
            // The disk may be one ahead of the last line. If 41 was printed and 42 is found, the
            // next process has to begin with 43.
            saves = coins;
            world.Dispose();
        }
        output.WriteLine($"{times} kills, {unfinished} of them in the middle of a write, {saves} saves: none lost");
    }

    void Damage(int times)
    {
        Random random = new(times);
        World world = new() { DataFolder = _folder };
        // The clock stands still, so that texts made at different moments can be compared as a
        // whole.
        world.Clock.Calendar = () => new(2025, 3, 4, 5, 6, 7, DateTimeKind.Utc);
        SaveFiles files = new(Path.Combine(_folder, "save"));
        string[] texts = new string[2];
        // The second write pushes the first save into the spare file, so texts[0] belongs to Spare
        // and texts[1] to Main.
        for (int i = 0; i < 2; i++)
        {
            GameProfileData data = new();
            data.Players.Add(PlayerRecordTests.Full(1, i));
            texts[i] = Json.Write(data.ToDict());
            files.Write(SaveLoad.Wrap(texts[i]));
        }
        byte[] older = File.ReadAllBytes(files.Spare),
            newer = File.ReadAllBytes(files.Main);
        int harmless = 0;
        // Takes four kinds of damage in turn: one flipped bit, a file cut short, two bytes
        // exchanged, and up to 64 bytes overwritten with random ones.
        for (int i = 0; i < times; i++)
        {
            byte[] bytes = [.. newer];
            int at = random.Next(bytes.Length),
                other = random.Next(bytes.Length);
            switch (i % 4)
            {
                case 0:
                    bytes[at] ^= (byte)(1 << random.Next(8));
                    break;
                case 1:
                    bytes = bytes[..at];
                    break;
                // Both places may be the same or hold equal bytes. Then the file is unchanged and
                // is counted as harmless.
                case 2:
                    (bytes[at], bytes[other]) = (bytes[other], bytes[at]);
                    break;
                case 3:
                    random.NextBytes(bytes.AsSpan(at, Math.Min(64, bytes.Length - at)));
                    break;
            }
            File.WriteAllBytes(files.Main, bytes);
            // Both files are put back in each round, so nothing that the last read did to them has
            // an effect on this one.
            File.WriteAllBytes(files.Spare, older);
            var read = SaveReader.ReadNewest(files, out var condition)!;
            bool damaged = condition == SaveCondition.Damaged;
            // Damage that is recognised must lead to the older text, and anything else must give
            // exactly the newer one. A mixture of values is in neither place, gives -1 and fails.
            Assert.Equal(damaged ? 0 : 1, Array.IndexOf(texts, Json.Write(read.ToDict())));
            if (!damaged)
                harmless++;
        }
        output.WriteLine($"{times} damaged saves: {times - harmless} recognised, {harmless} without effect, none read wrongly");
    }
}
