/*
 * Looks each fact up anew when it is asked for and stores none, so one instance follows later
 * changes to its player.
 */
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>The facts about a player that requirements check.</summary>
public sealed class PlayerFacts(PlayerStats player) : IPlayerFacts
{
    /// <summary>
    /// Derived from the count of earned objectives: 2 give rank 2, 5 give rank 3.
    /// </summary>
    public int Rank => player.GetCurrentRank();
    public int Purchases => player.iapPurchaseCount;
    public int Coins => player.CoinCount;
    public int Gems => player.SpecialCurrencyCount;
    /// <summary>
    /// Uses the statistics, which Reset keeps, not player.LifetimeCoins, which it zeroes.
    /// </summary>
    public int LifetimeCoins => Stat(Type.TotalCoinsCollected);
    public int LifetimeGems => Stat(Type.TotalGemsCollected);
    public int Runs => Stat(Type.TotalRuns);
    public int LongestDistance => Stat(Type.LongestDistance);
    public int LifetimeDistance => Stat(Type.TotalDistance);
    public int HighScore => Stat(Type.HighScore);
    public int HighScoreWithoutRevival => Stat(Type.HighScoreNoRessurection);
    /// <summary>
    /// Asked without passing the player, unlike the facts above.
    /// </summary>
    public IReadOnlyDictionary<int, int> TestGroups => ABTests.GetTestAndGroupIDsForUser();

    int Stat(Type type) => player.GameStatsMgr.GetCumulativeStat(type);
}
