namespace Desktop.Tests;

public class BeatTests
{
    /// <summary>Also where nothing holds pictures back to the screen's rate.</summary>
    [Theory]
    [InlineData(57)]
    [InlineData(60)]
    [InlineData(65)]
    [InlineData(75)]
    [InlineData(144)]
    public void The_game_keeps_time_at_every_rate_of_pictures(int rate)
    {
        var beat = new Beat();
        float ticks = 0;
        for (int i = 0; i < 20 * rate; i++)
            ticks += beat.Count(1f / rate);
        Assert.InRange(ticks, 1195, 1205);
    }

    [Fact]
    public void In_step_with_the_screen_each_picture_gets_one_tick()
    {
        var beat = new Beat();
        for (int i = 0; i < 1000; i++)
            Assert.Equal(1, beat.Count((1 + i % 3 * 0.06f - 0.06f) / 59.94f));
    }
}
