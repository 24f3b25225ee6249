namespace Content;

/// <summary>The abilities that players can learn for good. Their numbers are in the saves of players: never give one to another level.</summary>
static class AbilityList
{
    /// <summary>Numbers of an ability's levels follow each other from here.</summary>
    const int LevelsOfNumbers = 10;
    const int CoinDoubler = 100;
    static readonly int[] _prices = [300, 1200, 6000, 25000, 100000, 200000];

    /// <summary>From this level on each ability has a price of its own, so that the next one is never far.</summary>
    const int OwnPrices = 2;

    public static readonly IReadOnlyList<ArtifactProtoData>[] All =
    [
        Ability(0, "磁铁", "Magnet", "磁铁吸金币的时间更长", StatType.MagnetDuration, 0.2, 50),
        Ability(1, "护盾", "Shield", "护盾撑得更久", StatType.ShieldDuration, 0.2, 80),
        Ability(2, "冲刺", "Boost", "一次冲刺跑得更远", StatType.BoostDistance, 0.2, 60),
        Ability(3, "闪电", "Bolt", "闪电带你跑得更远", StatType.BoltDistance, 0.2, 100),
        Ability(4, "能量", "BoltBadge", "更少的金币就能充满能量槽", StatType.CoinMeterFillCount, -0.08, 100),
        Ability(5, "寻宝", "Icon_MapGeneric", "路上的道具来得更勤", StatType.DistanceBetweenBonusItems, -0.08, 70),
        Coins(
            6,
            "绿金币",
            "coinRed",
            "跑够这段路，就有一枚抵两枚的",
            StatType.DoubleCoinStartDistance,
            90,
            [1500, 1100, 800, 500, 250, 100]
        ),
        Coins(
            7,
            "蓝金币",
            "coinBlue",
            "跑够这段路，就有一枚抵三枚的",
            StatType.TripleCoinStartDistance,
            100,
            [5000, 4000, 3000, 2200, 1500, 1000]
        ),
        [
            new()
            {
                id = CoinDoubler,
                title = "双倍金币",
                iconName = "powerup_coin_bonus",
                description = "每枚金币都算两枚",
                buffDescription = "金币 x2",
                cost = 350,
                costType = CostType.Special,
                statType = StatType.CoinMultiplier,
                statValueType = StatValueType.Absolute,
                statValue = 2,
            },
        ],
    ];

    /// <param name="metres">After how many of a run they begin, for each level.</param>
    static ArtifactProtoData[] Coins(int number, string title, string icon, string description, StatType stat, int worth, int[] metres)
    {
        var levels = Ability(number, title, icon, description, stat, 0, worth);
        foreach (var (level, from) in levels.Zip(metres))
        {
            level.statValueType = StatValueType.Absolute;
            level.statValue = from;
            level.buffDescription = $"{from:#,0}米";
        }
        return levels;
    }

    /// <param name="share">What each level adds to the usual value.</param>
    /// <param name="worth">Percent of the full price that the higher levels cost.</param>
    static ArtifactProtoData[] Ability(int number, string title, string icon, string description, StatType stat, double share, int worth) =>
        [
            .. _prices.Select(
                (price, level) =>
                    new ArtifactProtoData
                    {
                        id = number * LevelsOfNumbers + level,
                        title = title,
                        iconName = icon,
                        description = description,
                        cost = level < OwnPrices ? price : price * worth / 100,
                        statType = stat,
                        statValue = share,
                        buffDescription = $"{(share > 0 ? "+" : "-")}{Math.Round(Math.Abs(share) * (level + 1) * 100)}%",
                        nextArtifactIDInProgression =
                            level + 1 < _prices.Length ? number * LevelsOfNumbers + level + 1 : ArtifactProtoData.None,
                    }
            ),
        ];
}
