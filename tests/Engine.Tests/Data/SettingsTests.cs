/*
 * Checks that settings survive a restart, and what happens when their file is linked, locked or
 * broken. Each test has a temporary folder of its own, deleted afterwards, and plays a program
 * start by making a World with it as DataFolder. Values go in through Set, reach settings.json by
 * Save, and are then read by the next world or straight from the file. Content that could not be
 * read ends up beside it in settings.json.damaged.
 */
namespace Engine.Tests;

public sealed class SettingsTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Saved_settings_are_there_at_the_next_start()
    {
        using (var first = new World { DataFolder = _folder })
        {
            first.Settings.Set("volume", 0.75f);
            // This must come back as text; taken for a number it would lose its zeros and become
            // 1.1.
            first.Settings.Set("build", "1.100");
            first.Settings.Set("runs", 3);
            first.Settings.Set("gone", 1);
            first.Settings.Delete("gone");
            first.Settings.Save();
        }
        // The first world is closed by now, so the second can know the values only from the
        // folder.
        using var second = new World { DataFolder = _folder };
        Assert.Equal(
            (0.75f, "1.100", 3, false),
            (second.Settings.Float("volume"), second.Settings.Text("build"), second.Settings.Int("runs"), second.Settings.Has("gone"))
        );
    }

    /// <summary>A later version may come with other values.</summary>
    [Fact]
    public void Settings_shipped_with_the_program_count_where_the_players_own_say_nothing_and_are_not_saved()
    {
        string brought = Path.Combine(_folder, "brought.json");
        using var world = new World { DataFolder = _folder };
        world.Settings.Set("own", "mine");
        // The file does not exist yet, and the third call finds it broken. Neither may throw, and
        // the last must not drop the values taken before.
        world.Settings.TakeUsual(brought);
        File.WriteAllText(brought, """{"own":"theirs","server":"here","level":3}""");
        world.Settings.TakeUsual(brought);
        File.WriteAllText(brought, "{");
        world.Settings.TakeUsual(brought);
        Assert.Equal(("mine", "here", 3), (world.Settings.Text("own"), world.Settings.Text("server"), world.Settings.Int("level")));
        world.Settings.Save();
        // Only what was Set is written; server and level stay out.
        Assert.Equal("""{"own":"mine"}""", File.ReadAllText(Path.Combine(_folder, "settings.json")));
    }

    /// <summary>The file may hold keys, and be a link into a folder that other devices share.</summary>
    [Fact]
    public void Saving_settings_keeps_the_access_rights_of_their_file_and_the_link_to_it()
    {
        string place = Path.Combine(_folder, "elsewhere.json"),
            settings = Path.Combine(_folder, "settings.json");
        const UnixFileMode mine = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        // The first round sets no rights itself, so outside Windows this call has to create the
        // file for its owner alone.
        SafeFile.Write(place, "{}");
        File.CreateSymbolicLink(settings, place);
        foreach (var rights in (UnixFileMode[])[mine, mine | UnixFileMode.GroupRead])
        {
            if (!OperatingSystem.IsWindows() && rights != mine)
                File.SetUnixFileMode(place, rights);
            using World world = new() { DataFolder = _folder };
            world.Settings.Set("rights", (int)rights);
            world.Settings.Save();
            // A save that renamed a new file over settings.json would replace the link and leave
            // the shared file with its old content.
            Assert.Equal(place, new FileInfo(settings).LinkTarget);
            Assert.Equal($$"""{"rights":{{(int)rights}}}""", File.ReadAllText(place));
            Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(place) == rights);
        }
    }

    [Fact]
    public void A_settings_file_that_cannot_be_read_is_not_written_over()
    {
        string path = Path.Combine(_folder, "settings.json");
        File.WriteAllText(path, """{"runs":3}""");
        // The lock makes reading fail without telling anything about the content, so the save must
        // leave the file as it is.
        using (File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            SaveRuns(5);
        Assert.Equal("""{"runs":3}""", File.ReadAllText(path));
        // 3 GiB is more than one byte array or string can hold. This time the content itself is
        // unreadable, so it is moved aside whole, as its length shows, and the new settings take
        // its place.
        using (var giant = File.OpenWrite(path))
            giant.SetLength(3L << 30);
        SaveRuns(5);
        Assert.Equal("""{"runs":5}""", File.ReadAllText(path));
        Assert.Equal(3L << 30, new FileInfo(path + ".damaged").Length);

        void SaveRuns(int runs)
        {
            using World world = new() { DataFolder = _folder };
            world.Settings.Set("runs", runs);
            world.Settings.Save();
        }
    }

    [Fact]
    public void A_damaged_settings_file_is_kept_and_does_not_stop_the_game()
    {
        File.WriteAllText(Path.Combine(_folder, "settings.json"), "{\"runs\":3");
        using var world = new World { DataFolder = _folder };
        Assert.Equal(7, world.Settings.Int("runs", 7));
        // Lost, for no earlier good copy exists to go back to, and the caller's default of 7
        // applies.
        Assert.Equal(SettingsCondition.Lost, world.Settings.Condition);
        world.Settings.Save();
        Assert.Equal("{\"runs\":3", File.ReadAllText(Path.Combine(_folder, "settings.json.damaged")));
    }

    /// <summary>One of the values says who plays: without it, the player's progress would seem to be gone.</summary>
    [Fact]
    public void After_a_typing_error_in_the_settings_file_the_last_good_settings_hold()
    {
        using World first = new() { DataFolder = _folder };
        first.Settings.Set("user", 77);
        first.Settings.Save();
        File.WriteAllText(Path.Combine(_folder, "settings.json"), """{"user":77,"volume":1,}""");
        // The first start falls back to the last good values and reports it. The second finds the
        // file whole with no Save in between, so the first must already have mended it.
        foreach (var condition in (SettingsCondition[])[SettingsCondition.Restored, SettingsCondition.Whole])
        {
            using World next = new() { DataFolder = _folder };
            Assert.Equal((condition, 77), (next.Settings.Condition, next.Settings.Int("user")));
        }
    }

    [Fact]
    public void The_last_good_settings_also_hold_where_the_file_is_a_link()
    {
        string place = Path.Combine(_folder, "elsewhere.json");
        File.WriteAllText(place, "{}");
        File.CreateSymbolicLink(Path.Combine(_folder, "settings.json"), place);
        using World first = new() { DataFolder = _folder };
        first.Settings.Set("user", 77);
        first.Settings.Save();
        // Breaking the file twice shows that a restoration does not use up the last good copy.
        for (int i = 0; i < 2; i++)
        {
            File.WriteAllText(place, "{");
            using World next = new() { DataFolder = _folder };
            Assert.Equal(77, next.Settings.Int("user"));
        }
    }
}
