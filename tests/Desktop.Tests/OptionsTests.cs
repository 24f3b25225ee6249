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
}
