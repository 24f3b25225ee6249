/*
 * Carries the single-key statistics of an old save over into a GameStatsManager. Read walks a
 * fixed table that gives each key its statistic and, for some distances, a character id. Each
 * value found goes to UpdateLegacyStat, which files it under that character in region 0, or under
 * the statistics without a character.
 */
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>Reads the statistics of the oldest saves, which had a key for each, and named the character only for distances.</summary>
static class LegacyStats
{
    const int NoCharacter = -1;

    /// <summary>
    /// The order matters: "lifetimeDistance" must stay below every distance that names a character,
    /// because Read subtracts what it has summed up to that row.
    /// </summary>
    static readonly (string Key, Type Type, int Character)[] _keys =
    [
        ("bestScore", Type.HighScore, NoCharacter),
        ("bestScoreNoResurrection", Type.HighScoreNoRessurection, NoCharacter),
        ("bestCoinScore", Type.HighCoinCount, NoCharacter),
        ("bestSpecialCurrencyScore", Type.HighGemCount, NoCharacter),
        ("bestDistanceScore", Type.LongestDistance, NoCharacter),
        ("lifetimePlays", Type.TotalRuns, NoCharacter),
        ("lifetimePlayerV119", Type.LifetimePlayerV119, NoCharacter),
        ("lifetimeCoins", Type.TotalCoinsCollected, NoCharacter),
        ("lifetimeSpecialCurrency", Type.TotalGemsCollected, NoCharacter),
        ("lifetimeDistance_Rook", Type.TotalDistance, 0),
        ("lifetimeDistance_Vale", Type.TotalDistance, 1),
        ("lifetimeDistance_Cask", Type.TotalDistance, 2),
        ("lifetimeDistance_Lark", Type.TotalDistance, 3),
        ("lifetimeDistance_Corvo", Type.TotalDistance, 5),
        ("lifetimeDistance_Bram", Type.TotalDistance, 6),
        ("lifetimeDistance_Iris", Type.TotalDistance, 9),
        ("lifetimeDistance_Dune", Type.TotalDistance, 4),
        ("lifetimeDistance_Sprinter", Type.TotalDistance, 7),
        ("lifetimeDistance", Type.TotalDistance, NoCharacter),
        ("numberResurectsUsed", Type.TotalRess, NoCharacter),
        ("ldcc", Type.TotalDailyChallengesCompleted, NoCharacter),
        ("lwcc", Type.TotalWeeklyChallengesCompleted, NoCharacter),
        ("licc", Type.TotalInstantChallengesCompleted, NoCharacter),
    ];

    public static void Read(Dict player, GameStatsManager stats)
    {
        int known = 0;
        foreach (var (key, type, character) in _keys)
        {
            // A missing key changes nothing; a missing character distance is not subtracted
            // either, so it stays within the rest.
            if (!player.TryGetValue(key, out object? stored))
                continue;
            int value = Stored.Int(stored);
            // With 300 for character 0, 200 for character 1 and a total of 800, the rest without a
            // character is 300.
            if (character != NoCharacter)
                known += value;
            // This total includes the distances of the single characters.
            else if (type == Type.TotalDistance)
                value -= known;
            stats.UpdateLegacyStat(type, value, character);
        }
    }
}
