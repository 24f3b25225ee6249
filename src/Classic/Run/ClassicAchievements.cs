using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>Measures each run of the classic game against its achievements.</summary>
public static class ClassicAchievements
{
    /// <summary>Several goals for one value; the name of each is the prefix with the goal, unless it has a name of its own.</summary>
    readonly record struct Row(
        string Text,
        string Prefix,
        Func<ZP1_GameController, float> Value,
        int[] Goals,
        Func<ZP1_GameController, bool>? When = null,
        string Suffix = "",
        Func<int>? Best = null
    )
    {
        /// <summary>The save keeps the share of the last run only; the player wants to see his best one.</summary>
        public float Percent(int goal)
        {
            float kept = Reached(Prefix + goal + Suffix);
            return kept >= 100 || Best is null ? kept : Math.Max(kept, Math.Min(99, 100f * Best() / goal));
        }
    }

    static cPlayerRecord Player => ZP1_RecordManager.Instance.Player;

    static int Owned(int level, params ReadOnlySpan<StoreItemType> items)
    {
        int owned = 0;
        foreach (var item in items)
            if (ZP1_RecordManager.Instance.LevelOf(item) >= level)
                owned++;
        return owned;
    }

    static int Upgrades(int level) =>
        Owned(level, kStoreItemInvincibility, kStoreItemCoinBonus, kStoreItemCoinValue, kStoreItemVacuum, kStoreItemBoost);

    static int Characters =>
        Owned(
            1,
            kStoreItemPlayerGirl,
            kStoreItemPlayerBigB,
            kStoreItemPlayerChina,
            kStoreItemPlayerIndi,
            kStoreItemPlayerConquistador,
            kStoreItemPlayerFootball
        );

    static readonly Row[] _rows =
    [
        new("单局跑出{0}米", "distance", r => r.DistanceTraveled, [500, 1000, 2500, 5000, 10000], Best: () => Player.bestDistanceScore),
        new("单局不碰金币跑出{0}米", "distance", r => r.MaxDistanceWithoutCoins, [500, 1000], Suffix: "NoCoins"),
        new("单局不绊倒跑出{0}米", "notrip", r => r.DistanceTraveled, [5000, 2500], r => !r.DidStumble),
        new(
            "单局获得{0}分",
            "score",
            r => r.GamePlayer.Score,
            [25000, 50000, 100000, 250000, 500000, 1000000, 2500000, 5000000, 10000000],
            Best: () => Player.bestScore
        ),
        new("单局不用道具获得{0}分", "score", r => r.GamePlayer.Score, [1000000], r => !r.UsedPowers, "nopowers"),
        new(
            "单局收集{0}枚金币",
            "coins",
            r => r.GamePlayer.CoinCountTotal,
            [100, 250, 500, 750, 1000, 2500, 5000],
            Best: () => Player.bestCoinScore
        ),
        new("拥有{0}位新角色", "character", _ => Characters, [2, 4, 6]),
        new("拥有{0}张壁纸", "wallpaper", _ => Owned(1, kStoreItemWallpaperA, kStoreItemWallpaperB, kStoreItemWallpaperC), [3]),
        new("跑{0}局", "lifetimeGames", _ => Player.lifetimePlays, [1000, 5000, 10000]),
        new("总共收集{0}枚金币", "lifetimeCoins", _ => Player.lifetimeCoins, [100000, 500000, 1000000]),
        new("总共跑出{0}米", "lifetimeMeters", _ => Player.lifetimeDistance, [100000, 1000000, 10000000]),
        new("单局捡到{0}块磁铁", "magnets", r => r.NumMagnetBonusesPickedUp, [5, 10, 20]),
        new("单局捡到{0}份金币奖励", "coinBonuses", r => r.NumMegaCoinsPickedUp, [5, 10, 20]),
        new("单局{0}次无敌", "invisibilityBonuses", r => r.NumInvisibilityBonusesPickedUp, [5, 10, 20]),
        new("单局{0}次加速", "boosts", r => r.NumBoostsPickedUp, [5, 10, 20]),
    ];

    /// <summary>Achievements whose names do not contain the goal.</summary>
    static readonly (string Text, string Name, Func<ZP1_GameController, float> Value, float Goal)[] _single =
    [
        ("点亮整根图腾", "totemFull", r => r.GamePlayer.BonusLevelMax, 5),
        ("复活一次", "resurrection", r => r.ResurrectionCount, 1),
        ("单局复活两次", "resurrection2", r => r.ResurrectionCount, 2),
        ("抢先起跑", "headstart", r => r.UsedHeadStart ? 1 : 0, 1),
        ("拥有全部五种道具", "upgrade1", _ => Upgrades(1), 5),
        ("五种道具都升到五级", "upgrade5", _ => Upgrades(5), 5),
    ];

    /// <summary>An achievement that is not shown before the player has it.</summary>
    const string Hidden = "glitch";

    static string HiddenText => Strings.Say("Tried to cheat :-)");

    /// <summary>The text of each achievement, and how much of it the player has reached in percent.</summary>
    public static IEnumerable<(string Text, float Percent)> All =>
        _rows
            .SelectMany(r => r.Goals.Order().Select(g => (string.Format(r.Text, Count(g)), r.Percent(g))))
            .Concat(_single.Select(s => (s.Text, Reached(s.Name))))
            .Concat(Reached(Hidden) >= 100 ? [(HiddenText, 100f)] : []);

    /// <summary>The text of the first achievement that the player does not have.</summary>
    public static string? GetNextAchievement(this ZP1_RecordManager _) => All.FirstOrDefault(static a => a.Percent < 100).Text;

    static string Count(int goal) => $"{goal:#,0}";

    static float Reached(string name) => ZP1_RecordManager.Instance.GetProgressForAchievement(name);

    /// <summary>Gives the achievements that the run has completed, and returns their texts.</summary>
    public static List<string> Update(ZP1_GameController run)
    {
        var awarded = new List<string>();
        foreach (var row in _rows)
            if (row.When?.Invoke(run) != false)
                foreach (int goal in row.Goals)
                    Measure(row.Prefix + goal + row.Suffix, row.Value(run) / goal, string.Format(row.Text, Count(goal)));
        foreach (var (text, name, value, goal) in _single)
            Measure(name, value(run) / goal, text);
        Measure(Hidden, run.UsedCheat ? 1 : 0, HiddenText);
        return awarded;

        void Measure(string name, float share, string text)
        {
            var records = ZP1_RecordManager.Instance;
            if (records.GetProgressForAchievement(name) >= 100)
                return;
            records.UpdateAchievementRecord(name, MathF.Min(100, share * 100));
            if (share >= 1)
                awarded.Add(text);
        }
    }
}
