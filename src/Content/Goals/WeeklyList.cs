namespace Content;

/// <summary>Challenges that take a week, three for each. After the last week the first comes again.</summary>
static class WeeklyList
{
    static readonly (ObjectiveType Counts, string Title, string Text, int Target, int Coins)[] _weeks =
    [
        (ObjectiveType.Distance, "长路漫漫", "本周跑出{0}米", 20_000, 1500),
        (ObjectiveType.CollectCoins, "金币满仓", "本周收集{0}枚金币", 4000, 1500),
        (ObjectiveType.UsedPowerMeter, "火力不断", "本周使用{0}次技能", 30, 1000),
        (ObjectiveType.Jumps, "脚不沾地", "本周跳跃{0}次", 500, 1000),
        (ObjectiveType.Score, "步步登高", "本周得分满{0}点", 3_000_000, 1500),
        (ObjectiveType.CollectPowerups, "见者有份", "本周拾取{0}个技能道具", 30, 1500),
        (ObjectiveType.Ducks, "一滑到底", "本周滑动{0}次", 400, 1000),
        (ObjectiveType.Distance, "脚不停歇", "本周跑出{0}米", 30_000, 2000),
        (ObjectiveType.CollectSpecialCurrency, "火眼金睛", "本周拾取{0}颗钻石", 8, 1500),
        (ObjectiveType.CollectCoins, "满袋而归", "本周收集{0}枚金币", 6000, 2000),
        (ObjectiveType.Jumps, "一蹦三尺", "本周跳跃{0}次", 700, 1500),
        (ObjectiveType.UsedPowerMeter, "越战越勇", "本周使用{0}次技能", 45, 1500),
    ];

    public static IEnumerable<ChallengeProtoData> All =>
        _weeks.Select(
            (week, number) =>
            {
                bool grows = week.Counts == ObjectiveType.Score;
                var goal = Goal.Of<ChallengeProtoData>(
                    number,
                    20_000 + number,
                    week.Title,
                    // A target that grows with the player is put in when he begins.
                    grows ? week.Text.Replace("{0}", "{{0}}") : week.Text,
                    week.Counts,
                    ObjectiveTimeType.OverTime,
                    week.Target,
                    Goal.Coins(week.Coins)
                );
                goal.GrowsWithMultiplier = grows;
                return goal;
            }
        );
}
