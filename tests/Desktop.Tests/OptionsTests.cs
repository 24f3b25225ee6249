/*
 * Tests how options are read from the command line and how the window's size outlives a start.
 * Read returns null when it accepts the arguments and otherwise a message. A remembered size
 * travels through window.txt in the data folder: KeepSize writes it, and a new Options has to call
 * Read, to learn the folder, before RecallSize.
 */
namespace Desktop.Tests;

public class OptionsTests
{
    /// <summary>
    /// 479 is one row less than the 320x480 that the test window opens with, and a lone --size
    /// lacks its value.
    /// </summary>
    [Theory]
    [InlineData("--size", "320x479")]
    [InlineData("--size", "wide")]
    [InlineData("--size")]
    [InlineData("--seed", "x")]
    [InlineData("--quality", "7")]
    [InlineData("--colour", "red")]
    public void Wrong_command_line_options_are_refused_with_a_reason(params string[] args) =>
        Assert.Contains(args[0], new Options().Read(args));

    [Fact]
    public void Command_line_options_set_size_seed_data_folder_and_debugging()
    {
        var options = new Options();
        // A negative seed must be taken as a value, not as another option, and a relative folder
        // is made absolute.
        Assert.Null(options.Read(["--size", "3840x2160", "--debug", "--seed", "-5", "--data", "d"]));
        Assert.Equal(
            (3840, 2160, -5, Path.GetFullPath("d"), true),
            (options.Width, options.Height, options.Seed, options.DataFolder, options.Debug)
        );
    }

    [Fact]
    public void The_game_starts_where_the_home_folder_cannot_be_written()
    {
        const string home = "XDG_DATA_HOME";
        string? usual = Environment.GetEnvironmentVariable(home);
        // /dev/null is a device, so no folder can be made below it, not even by an administrator.
        Environment.SetEnvironmentVariable(home, "/dev/null/home");
        try
        {
            using Zephyrine.PlayerFolder game = new(new Options().DataFolder);
            Assert.True(game.IsGuest);
        }
        finally
        {
            // The variable belongs to the whole process, so it is put back even when the test
            // fails. A null removes it again.
            Environment.SetEnvironmentVariable(home, usual);
        }
    }

    [Theory]
    [InlineData("900x1200", null, 900, 1200)]
    [InlineData("900x1200", "640x480", 640, 480)]
    [InlineData("0x-3", null, 540, 960)]
    public void The_window_opens_in_the_size_in_which_it_was_closed(string kept, string? asked, int width, int height)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(folder, "window.txt"), kept);
        File.WriteAllText(Path.Combine(folder, "game.lock"), "");
        var options = new Options();
        options.Read(asked is null ? ["--data", folder] : ["--data", folder, "--size", asked]);
        // Called after Read, yet a size from the command line wins over the kept one. A kept size
        // that makes no sense, such as 0x-3, leaves 540x960.
        options.RecallSize();
        Assert.Equal((width, height), (options.Width, options.Height));
        options.KeepSize(700, 800);
        // A new object, so the size can only have come from the file.
        var next = new Options();
        next.Read(["--data", folder]);
        next.RecallSize();
        Assert.Equal((700, 800, false), (next.Width, next.Height, next.IsFull));
        next.KeepSize(600, 900, isFull: true);
        next = new();
        next.Read(["--data", folder]);
        next.RecallSize();
        Assert.Equal((600, 900, true, false), (next.Width, next.Height, next.IsFull, next.IsMaximised));
        next.KeepSize(600, 900, isMaximised: true);
        next = new();
        next.Read(["--data", folder]);
        next.RecallSize();
        // Each KeepSize replaces both flags: keeping the window as maximised also ends the full
        // screen kept before.
        Assert.Equal((600, 900, false, true), (next.Width, next.Height, next.IsFull, next.IsMaximised));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_window_size_is_never_written_over_a_players_own_file_of_the_same_name()
    {
        string folder = Directory.CreateTempSubdirectory().FullName,
            list = Path.Combine(folder, "window.txt");
        // Begins like a kept size but goes on with other words, so it must not be taken for one.
        File.WriteAllText(list, "900x1200 of glass");
        Options options = new();
        options.Read(["--data", folder]);
        using (Zephyrine.PlayerFolder game = new(folder))
            options.KeepSize(700, 800);
        options.RecallSize();
        // The width is 700 and not 900, so the foreign text was not read as a size, and it is
        // still there word for word.
        Assert.Equal((700, "900x1200 of glass"), (options.Width, File.ReadAllText(list)));
        Directory.Delete(folder, recursive: true);
    }
}
