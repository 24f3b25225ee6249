/*
 * Checks that Beat turns uneven or unusual frame times into a steady sixty ticks a second.
 */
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
    public void The_game_runs_at_the_same_speed_at_every_frame_rate(int rate)
    {
        var beat = new Beat();
        float ticks = 0;
        for (int i = 0; i < 20 * rate; i++)
            ticks += beat.Count(1f / rate);
        // Twenty seconds at sixty ticks make 1200, give or take five.
        Assert.InRange(ticks, 1195, 1205);
    }

    [Fact]
    public void On_a_60_hertz_screen_each_frame_gets_exactly_one_tick()
    {
        var beat = new Beat();
        // Frame times go round 0.94, 1 and 1.06 of a frame, so neither a short nor a long one may
        // drop or double a tick.
        for (int i = 0; i < 1000; i++)
            Assert.Equal(1, beat.Count((1 + i % 3 * 0.06f - 0.06f) / 59.94f));
    }
}
