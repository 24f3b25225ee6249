/*
 * Works out run values such as speeds, distances, durations, prices and multipliers from a default
 * and the artifacts the active player has bought. Nearly all getters only choose a stat type and a
 * default, then leave the sum to GetStatValue; the score difference reads the record and the
 * current run instead. Nothing is cached, so a purchase counts from the next call.
 */
namespace Zephyrine;

/// <summary>The values of a run that the player's artifacts change.</summary>
public static class StatValues
{
    /// <summary>
    /// A distance that stands for no start at all until an artifact changes it. A float still holds
    /// whole numbers of this size exactly, so the triple start's default, 9 less, stays a different
    /// value.
    /// </summary>
    const float Never = 9999999;

    /// <summary>
    /// Callers reach these as static methods of GameProfile.
    /// </summary>
    extension(GameProfile)
    {
        /// <summary>Metres a second.</summary>
        public static float GetMaxSpeed() => GameProfile.GetStatValue(StatType.MaxSpeed, 21);

        public static float GetMinSpeed() => GameProfile.GetStatValue(StatType.MinSpeed, 10);

        public static float GetBoostDistance() =>
            GameProfile.GetStatValue(StatType.BoostDistance, BonusItemProtoData.SharedInstance.BoostRunDistance);

        public static float GetBoltDistance() =>
            GameProfile.GetStatValue(StatType.BoltDistance, BonusItemProtoData.SharedInstance.BoltRunDistance);

        public static float GetDoubleCoinStartDistance() => GameProfile.GetStatValue(StatType.DoubleCoinStartDistance, Never);

        public static float GetTripleCoinStartDistance() => GameProfile.GetStatValue(StatType.TripleCoinStartDistance, Never - 9);

        public static float GetDistanceBetweenBonusItems() =>
            GameProfile.GetStatValue(
                StatType.DistanceBetweenBonusItems,
                BonusItemProtoData.SharedInstance.DefaultDistanceBetweenBonusItems
            );

        /// <summary>Seconds.</summary>
        public static float GetMagnetDurationBoost() => GameProfile.GetStatValue(StatType.MagnetDuration, 10);

        public static float GetShieldDurationBoost() => GameProfile.GetStatValue(StatType.ShieldDuration, 10);

        /// <summary>Gems that are added to the price, so a discount is below 0.</summary>
        public static int GetResurrectionDiscount() => (int)GameProfile.GetStatValue(StatType.ResurrectionDiscount, 0);

        // With a default of 0 a Percent artifact adds nothing; only Absolute and Relative ones
        // count. The cast drops any fraction, towards 0.
        public static int GetHeadStartDiscount() => (int)GameProfile.GetStatValue(StatType.HeadStartDiscount, 0);

        public static int GetMegaHeadStartDiscount() => (int)GameProfile.GetStatValue(StatType.MegaHeadStartDiscount, 0);

        /// <summary>Points that fill the power meter.</summary>
        public static float GetCoinMeterFillCount() => GameProfile.GetStatValue(StatType.CoinMeterFillCount, 200);

        public static float GetCoinMultiplierBoost() => GameProfile.GetStatValue(StatType.CoinMultiplier, 1);

        // Artifacts come last: a Percent one takes its share of the multiplier that the totems
        // have already changed. A result of 12.5 is cut to 12.
        public static int GetScoreMultiplier() =>
            (int)
                GameProfile.GetStatValue(
                    StatType.ScoreMultplier,
                    PlayerServices.Current.Totems.GetScoreMultiplierBuffValue(
                        ObjectivesManager.CalcScoreMultiplier(GameProfile.GetActiveUserData())
                    )
                );

        /// <summary>Points by which this run is below the player's best; negative once it is better.</summary>
        public static int GetCurrentScoreToBestScoreDifference() =>
            GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.HighScore)
            - (WorldInfo.TheRun?.Stats.Score ?? 0);

        // Goes through the artifacts in their stored order, which matters: an Absolute one
        // discards what came before it, while later ones still add to it.
        public static float GetStatValue(StatType statType, float defaultValue)
        {
            float value = defaultValue;
            foreach (int id in GameProfile.GetActiveUserData().artifactsPurchased)
            {
                // An id without artifact data is passed over.
                if (ArtifactStore.GetArtifactProtoData(id) is not { } artifact || artifact.statType != statType)
                    continue;
                // Percent is a fraction of the default, not of the value so far, so shares add up
                // and don't compound: with a default of 10, two of 0.5 give 10 + 5 + 5 = 20, not
                // 22.5.
                value = artifact.statValueType switch
                {
                    StatValueType.Percent => value + (float)artifact.statValue * defaultValue,
                    StatValueType.Absolute => (float)artifact.statValue,
                    StatValueType.Relative => value + (float)artifact.statValue,
                    _ => value,
                };
            }
            KorvexLog.Log(GameProfile.LogChannel, "Stat: {0} defValue: {1} -> {2}", statType, defaultValue, value);
            return value;
        }
    }
}
