/*
 * Checks on a track with coins that a coin counts for the run when it is taken, but reaches the
 * power meter later.
 */
namespace Zephyrine.Tests;

public sealed class ItemTests
{
    static IReadOnlyList<BonusItem> Coins => CoinManager.Instance!.OnTrack;

    [Fact]
    public void Rows_of_coins_are_taken_by_the_runner_and_reach_the_meter_after_their_flight()
    {
        using var kit = new RunKit(coins: true).Start();
        kit.Until(() => kit.Game.Tally.Stats.CoinCountTotal > 0);
        int early = kit.Runner.Meter.CoinCountForPowerup;
        kit.Until(() => kit.Game.Tally.Stats.CoinCountTotal >= 20, 60);
        Assert.True(early < kit.Runner.Meter.CoinCountForPowerup);
        // Gives the last coins time to land, so the meter must hold at least the 20 that were
        // taken.
        kit.Tick(70);
        Assert.InRange(kit.Runner.Meter.CoinCountForPowerup, 20, kit.Game.Tally.Stats.CoinCountTotal);
        Assert.Empty(kit.Complaints);
    }
}
