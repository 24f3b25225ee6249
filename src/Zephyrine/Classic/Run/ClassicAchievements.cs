/*
 * Turns the values of a run, and the totals kept in the player's records, into percentages for
 * named achievements. Two tables hold a function for each value and the goals it is divided by;
 * Update walks both and passes each share to its local Measure. Measure stores the percentage in
 * ZP1_RecordManager and collects the names that reached their goal in this call.
 */
using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>Measures each run of the classic game against its achievements.</summary>
public static class ClassicAchievements
{
    /// <summary>Several goals for one value; a name is its prefix with the goal, unless it has names of its own.</summary>
    readonly record struct Row(string Prefix, Func<ZP1_GameController, float> Value, int[] Goals, Func<ZP1_GameController, bool>? When = null, string Suffix = "");

    static cPlayerRecord Player => ZP1_RecordManager.Instance.Player;
    /// <summary>
    /// Counts the given items whose level is at least the one asked for: levels 5, 2 and 0 give 2
    /// for level 1, and 1 for level 5.
    /// </summary>
    static int Owned(int level, params ReadOnlySpan<StoreItemType> items)
    {
        int owned = 0;
        foreach (var item in items)
            if (ZP1_RecordManager.Instance.LevelOf(item) >= level) owned++;
        return owned;
    }
    /// <summary>
    /// Five items are counted, which is why the goals of upgrade1 and upgrade5 are 5; three of them
    /// at the level make 60 percent.
    /// </summary>
    static int Upgrades(int level) => Owned(level, kStoreItemInvincibility, kStoreItemCoinBonus, kStoreItemCoinValue, kStoreItemVacuum, kStoreItemBoost);
    /// <summary>
    /// The explorer, kStoreItemPlayerGuy, is not counted. Six are, so the highest goal of 6 asks
    /// for all of them.
    /// </summary>
    static int Characters => Owned(1, kStoreItemPlayerGirl, kStoreItemPlayerBigB, kStoreItemPlayerChina, kStoreItemPlayerIndi, kStoreItemPlayerConquistador, kStoreItemPlayerFootball);

    /// <summary>
    /// The goal is part of the stored name, as in "distance500" or "distance500NoCoins", so
    /// changing a goal also starts a new record.
    /// </summary>
    static readonly Row[] _rows =
    [
        new("distance", r => r.DistanceTraveled, [500, 1000, 2500, 5000, 10000]),
        new("distance", r => r.MaxDistanceWithoutCoins, [500, 1000], Suffix: "NoCoins"),
        new("notrip", r => r.DistanceTraveled, [5000, 2500], r => !r.DidStumble),
        new("score", r => r.GamePlayer.Score, [25000, 50000, 100000, 250000, 500000, 1000000, 2500000, 5000000, 10000000]),
        new("score", r => r.GamePlayer.Score, [1000000], r => !r.UsedPowers, "nopowers"),
        new("coins", r => r.GamePlayer.CoinCountTotal, [100, 250, 500, 750, 1000, 2500, 5000]),
        new("character", _ => Characters, [2, 4, 6]),
        new("lifetimeGames", _ => Player.lifetimePlays, [1000, 5000, 10000]),
        new("lifetimeCoins", _ => Player.lifetimeCoins, [100000, 500000, 1000000]),
        new("lifetimeMeters", _ => Player.lifetimeDistance, [100000, 1000000, 10000000]),
        new("magnets", r => r.NumMagnetBonusesPickedUp, [5, 10, 20]),
        new("coinBonuses", r => r.NumMegaCoinsPickedUp, [5, 10, 20]),
        new("invisibilityBonuses", r => r.NumInvisibilityBonusesPickedUp, [5, 10, 20]),
        new("boosts", r => r.NumBoostsPickedUp, [5, 10, 20]),
    ];

    /// <summary>Those whose names do not tell the goal.</summary>
    static readonly (string Name, Func<ZP1_GameController, float> Value, float Goal)[] _single =
    [
        ("totemFull", r => r.GamePlayer.BonusLevelMax, 5), ("resurrection", r => r.ResurrectionCount, 1), ("resurrection2", r => r.ResurrectionCount, 2),
        ("headstart", r => r.UsedHeadStart ? 1 : 0, 1), ("upgrade1", _ => Upgrades(1), 5), ("upgrade5", _ => Upgrades(5), 5),
    ];

    /// <summary>Names of all achievements that the run has completed.</summary>
    public static List<string> Update(ZP1_GameController run)
    {
        var awarded = new List<string>();
        // A row without a condition gives null here, which is not false, so it is measured. A row
        // whose condition fails leaves its records untouched.
        foreach (var row in _rows)
            if (row.When?.Invoke(run) != false)
                foreach (int goal in row.Goals) Measure(row.Prefix + goal + row.Suffix, row.Value(run) / goal);
        foreach (var (name, value, goal) in _single) Measure(name, value(run) / goal);
        return awarded;

        void Measure(string name, float share)
        {
            var records = ZP1_RecordManager.Instance;
            // What already stands at 100 is passed over, so a later run does not award it again.
            if (records.GetProgressForAchievement(name) >= 100) return;
            // A distance of 1200 stores 100 for the goal 1000, capped from 120, and 48 for the
            // goal 2500; only the first is awarded.
            records.UpdateAchievementRecord(name, MathF.Min(100, share * 100));
            if (share >= 1) awarded.Add(name);
        }
    }
}
