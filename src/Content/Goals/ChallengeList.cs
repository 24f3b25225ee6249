namespace Content;

/// <summary>What a day can ask of players: small things of many kinds, each worth a star and some coins.</summary>
static class ChallengeList
{
    /// <summary>Numbers stay what they are, for saves know the challenges by them: new kinds and steps go to the end.</summary>
    const int IdsPerKind = 10;

    /// <summary>A run reminds the player of the easiest goals: this puts the challenges of the day behind the objectives.</summary>
    const int Difficulty = 10_000;

    readonly record struct Kind(
        ObjectiveType Counts,
        ObjectiveTimeType Time,
        string Title,
        string Text,
        (int Target, int Coins)[] Steps,
        ObjectiveFilterType Without = ObjectiveFilterType.None
    );

    static readonly Kind[] _kinds =
    [
        new(ObjectiveType.CollectCoins, ObjectiveTimeType.OverTime, "今日进账", "收集{0}枚金币", [(300, 100), (600, 150), (1000, 240)]),
        new(ObjectiveType.Distance, ObjectiveTimeType.OverTime, "今日路程", "总共跑出{0}米", [(2000, 100), (4000, 200), (7000, 300)]),
        new(ObjectiveType.Jumps, ObjectiveTimeType.OverTime, "活动筋骨", "跳跃{0}次", [(40, 100), (80, 150), (150, 240)]),
        new(ObjectiveType.Ducks, ObjectiveTimeType.OverTime, "放低身段", "滑动{0}次", [(30, 100), (60, 150), (100, 240)]),
        new(ObjectiveType.Distance, ObjectiveTimeType.PerRun, "一路向前", "单局跑出{0}米", [(600, 100), (1200, 200), (2000, 300)]),
        new(ObjectiveType.UsedPowerMeter, ObjectiveTimeType.OverTime, "露两手", "使用{0}次技能", [(3, 100), (5, 150), (8, 240)]),
        new(ObjectiveType.CollectPowerups, ObjectiveTimeType.OverTime, "路边好物", "拾取{0}个技能道具", [(3, 100), (6, 200), (10, 300)]),
        new(ObjectiveType.Stumbles, ObjectiveTimeType.OverTime, "磕磕绊绊", "绊倒{0}次也不放弃", [(3, 100), (6, 150)]),
        new(ObjectiveType.CollectSpecialCurrency, ObjectiveTimeType.OverTime, "闪亮发现", "拾取{0}颗钻石", [(1, 150), (2, 240)]),
        new(
            ObjectiveType.Distance,
            ObjectiveTimeType.PerRun,
            "过眼云烟",
            "单局不碰金币跑出{0}米",
            [(240, 150), (500, 240)],
            ObjectiveFilterType.WithoutCoins
        ),
        new(ObjectiveType.CollectCoins, ObjectiveTimeType.PerRun, "一次捡个够", "单局收集{0}枚金币", [(150, 100), (300, 200)]),
    ];

    public static IEnumerable<NewChallengeData> All =>
        from kind in _kinds.Select((kind, number) => (Is: kind, Number: number))
        from step in kind.Is.Steps.Select((step, number) => (Is: step, Number: number))
        select Goal.Of<NewChallengeData>(
            kind.Number * IdsPerKind + step.Number,
            Difficulty + step.Number,
            kind.Is.Title,
            kind.Is.Text,
            kind.Is.Counts,
            kind.Is.Time,
            step.Is.Target,
            Goal.Coins(step.Is.Coins),
            kind.Is.Without
        );
}
