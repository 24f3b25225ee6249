namespace Content;

/// <summary>Tasks for a day or two, each worth a key.</summary>
static class MissionList
{
    /// <summary>Numbers stay what they are, for saves know the missions by them: new ones go to the end.</summary>
    static readonly (ObjectiveType Counts, ObjectiveTimeType Time, string Title, string Text, int Target, int Coins)[] _all =
    [
        (ObjectiveType.Runs, ObjectiveTimeType.OverTime, "热身", "跑{0}局", 5, 100),
        (ObjectiveType.Distance, ObjectiveTimeType.OverTime, "信使", "总共跑出{0}米", 5000, 150),
        (ObjectiveType.CollectCoins, ObjectiveTimeType.OverTime, "收账人", "收集{0}枚金币", 800, 150),
        (ObjectiveType.Jumps, ObjectiveTimeType.OverTime, "蹦个没完", "跳跃{0}次", 100, 100),
        (ObjectiveType.Ducks, ObjectiveTimeType.OverTime, "小心头顶", "滑动{0}次", 80, 100),
        (ObjectiveType.CollectPowerups, ObjectiveTimeType.OverTime, "百宝囊", "拾取{0}个技能道具", 8, 150),
        (ObjectiveType.UsedPowerMeter, ObjectiveTimeType.OverTime, "全力以赴", "使用{0}次技能", 6, 150),
        (ObjectiveType.Distance, ObjectiveTimeType.PerRun, "一鼓作气", "单局跑出{0}米", 800, 150),
        (ObjectiveType.Distance, ObjectiveTimeType.PerRun, "不歇脚", "单局跑出{0}米", 1500, 200),
        (ObjectiveType.CollectCoins, ObjectiveTimeType.PerRun, "满载而归", "单局收集{0}枚金币", 200, 150),
        (ObjectiveType.CollectSpecialCurrency, ObjectiveTimeType.OverTime, "寻宝", "拾取{0}颗钻石", 2, 200),
        (ObjectiveType.Stumbles, ObjectiveTimeType.OverTime, "皮糙肉厚", "绊倒{0}次", 5, 100),
    ];

    /// <summary>A run reminds the player of the easiest goals: this puts missions behind the challenges of the day.</summary>
    const int Difficulty = 20_000;

    public static IEnumerable<MissionData> All =>
        _all.Select(
            (mission, number) =>
                Goal.Of<MissionData>(
                    number,
                    Difficulty + number,
                    mission.Title,
                    mission.Text,
                    mission.Counts,
                    mission.Time,
                    mission.Target,
                    Goal.Coins(mission.Coins)
                )
        );
}
