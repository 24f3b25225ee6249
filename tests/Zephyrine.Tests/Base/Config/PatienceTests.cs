/*
 * Steps a hand-driven clock by whole seconds and counts how long Patience lasts: 3 seconds beyond
 * the last new content (4 gives 7), but 30 at the most.
 */
namespace Zephyrine.Tests;

public class PatienceTests
{
    [Theory]
    [InlineData(0, 3)]
    [InlineData(4, 7)]
    [InlineData(100, 30)]
    public void A_player_waits_while_new_content_comes_but_never_for_minutes(int secondsOfContent, int seconds)
    {
        var now = DateTime.UtcNow;
        using World world = new() { Clock = { Calendar = () => now } };
        Patience patience = new();
        int waited = 0;
        while (!patience.IsOver(Math.Min(waited, secondsOfContent)))
        {
            now = now.AddSeconds(1);
            waited++;
        }
        Assert.Equal(seconds, waited);
    }
}
