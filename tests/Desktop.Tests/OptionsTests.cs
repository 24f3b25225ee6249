namespace Desktop.Tests;

public class OptionsTests
{
    [Theory]
    [InlineData("--size", "320x479")]
    [InlineData("--size", "wide")]
    [InlineData("--size")]
    [InlineData("--seed", "x")]
    [InlineData("--colour", "red")]
    public void Wrong_options_are_refused_with_a_reason(params string[] args)
    {
        var (options, error) = Options.Parse(args);
        Assert.Null(options);
        Assert.Contains(args[0], error);
    }

    [Fact]
    public void Options_are_read()
    {
        var options = Options.Parse(["--size", "3840x2160", "--seed", "-5", "--data", "d"]).Options!;
        Assert.Equal((3840, 2160, -5, "d"), (options.Width, options.Height, options.Seed, options.DataFolder));
    }
}
