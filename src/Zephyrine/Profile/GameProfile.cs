namespace Zephyrine;

/// <summary>The player's profile as the game sees it: what a run may take from it, and what a run brings.</summary>
public static class GameProfile
{
    // What the player owns makes these better.

    /// <summary>Metres a second.</summary>
    public static float GetMinSpeed() => 10;
    public static float GetMaxSpeed() => 21;
    /// <summary>Points that fill the power meter.</summary>
    public static float GetCoinMeterFillCount() => 200;
    /// <summary>Seconds.</summary>
    public static float GetShieldDurationBoost() => 10;
    public static float GetMagnetDurationBoost() => 10;
    /// <summary>Metres.</summary>
    public static float GetBoostDistance() => BonusItemProtoData.SharedInstance.BoostRunDistance;
    public static float GetBoltDistance() => BonusItemProtoData.SharedInstance.BoltRunDistance;
    public static int GetScoreMultiplier() => 10;
    public static float GetCoinMultiplierBoost() => 1;
    public static int GetResurrectionDiscount() => 0;

    static readonly PerGame<Best> _best = new(() => new());
    sealed class Best { public int Score; }

    public static int GetBestHighScore() => _best.Value.Score;
    public static void AwardGems(int count, string reason) { }

    /// <summary>Books a run that was ended with saving.</summary>
    public static void UpdateStatsForSession(int score, int coins, int gems, int netEarnedGems, int distance, bool resurrectionUsed, int region) =>
        _best.Value.Score = Math.Max(_best.Value.Score, score);
}
