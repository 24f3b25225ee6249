namespace Zephyrine;

/// <summary>How far the player has come, for requirements that ask for it.</summary>
public interface IPlayerFacts
{
    int Rank { get; }
    int Purchases { get; }
    int Coins { get; }
    int Gems { get; }
    int LifetimeCoins { get; }
    int LifetimeGems { get; }
    int Runs { get; }
    int LongestDistance { get; }
    int LifetimeDistance { get; }
    int HighScore { get; }
    int HighScoreWithoutRevival { get; }

    /// <summary>The player's group in each test.</summary>
    IReadOnlyDictionary<int, int> TestGroups { get; }
}
