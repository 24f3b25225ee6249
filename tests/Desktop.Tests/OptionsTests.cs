namespace Desktop.Tests;

public class OptionsTests
{
    [Theory]
    [InlineData("--size", "320x479")]
    [InlineData("--size", "wide")]
    [InlineData("--size")]
    [InlineData("--seed", "x")]
    [InlineData("--quality", "7")]
    [InlineData("--colour", "red")]
    public void Wrong_options_are_refused_with_a_reason(params string[] args) => Assert.Contains(args[0], new Options().Read(args));

    [Fact]
    public void Options_are_read()
    {
        var options = new Options();
        Assert.Null(options.Read(["--size", "3840x2160", "--debug", "--seed", "-5", "--data", "d"]));
        Assert.Equal((3840, 2160, -5, "d", true), (options.Width, options.Height, options.Seed, options.DataFolder, options.Debug));
    }

    [Fact]
    public void A_home_that_takes_no_files_keeps_nobody_from_playing()
    {
        const string home = "XDG_DATA_HOME";
        string? usual = Environment.GetEnvironmentVariable(home);
        Environment.SetEnvironmentVariable(home, "/dev/null/home");
        try
        {
            using Zephyrine.PlayerFolder game = new(new Options().DataFolder);
            Assert.True(game.IsGuest);
        }
        finally
        {
            Environment.SetEnvironmentVariable(home, usual);
        }
    }

    [Theory]
    [InlineData("900x1200", null, 900, 1200)]
    [InlineData("900x1200", "640x480", 640, 480)]
    [InlineData("0x-3", null, 540, 960)]
    public void A_window_opens_as_it_was_left(string kept, string? asked, int width, int height)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(folder, "window.txt"), kept);
        File.WriteAllText(Path.Combine(folder, "game.lock"), "");
        var options = new Options();
        options.Read(asked is null ? ["--data", folder] : ["--data", folder, "--size", asked]);
        options.RecallSize();
        Assert.Equal((width, height), (options.Width, options.Height));
        options.KeepSize(700, 800);
        var next = new Options();
        next.Read(["--data", folder]);
        next.RecallSize();
        Assert.Equal((700, 800, false), (next.Width, next.Height, next.IsFull));
        next.KeepSize(600, 900, isFull: true);
        next = new();
        next.Read(["--data", folder]);
        next.RecallSize();
        Assert.Equal((600, 900, true), (next.Width, next.Height, next.IsFull));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Among_other_things_a_file_of_that_name_is_the_players_own()
    {
        string folder = Directory.CreateTempSubdirectory().FullName,
            list = Path.Combine(folder, "window.txt");
        File.WriteAllText(list, "900x1200 of glass");
        Options options = new();
        options.Read(["--data", folder]);
        using (Zephyrine.PlayerFolder game = new(folder))
            options.KeepSize(700, 800);
        options.RecallSize();
        Assert.Equal((700, "900x1200 of glass"), (options.Width, File.ReadAllText(list)));
        Directory.Delete(folder, recursive: true);
    }
}
