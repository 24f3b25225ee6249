namespace Content;

/// <summary>
/// Challenges that take a week, three for each. After the last week the first comes again. The targets are those of a beginner, who needs
/// about three days of 25 minutes for them; they grow with what a player reaches.
/// </summary>
static class WeeklyList
{
    static readonly (ObjectiveType Counts, string Title, string Text, int Target, RewardType Reward, int Count)[] _weeks =
    [
        (ObjectiveType.Distance, "长路漫漫", "本周跑出{0}米", 130_000, RewardType.Gems, 25),
        (ObjectiveType.CollectCoins, "金币满仓", "本周收集{0}枚金币", 28_000, RewardType.Scroll, 40),
        (ObjectiveType.UsedPowerMeter, "火力不断", "本周使用{0}次技能", 65, RewardType.Gems, 20),
        (ObjectiveType.Jumps, "脚不沾地", "本周跳跃{0}次", 1000, RewardType.Gems, 20),
        (ObjectiveType.Score, "步步登高", "本周得分满{0}点", 16_000_000, RewardType.Gems, 25),
        (ObjectiveType.CollectPowerups, "见者有份", "本周拾取{0}个技能道具", 190, RewardType.Scroll, 40),
        (ObjectiveType.Ducks, "一滑到底", "本周滑动{0}次", 400, RewardType.Gems, 20),
        (ObjectiveType.Distance, "脚不停歇", "本周跑出{0}米", 130_000, RewardType.Scroll, 40),
        (ObjectiveType.CollectSpecialCurrency, "火眼金睛", "本周拾取{0}颗钻石", 36, RewardType.Gems, 25),
        (ObjectiveType.CollectCoins, "满袋而归", "本周收集{0}枚金币", 30_000, RewardType.Scroll, 40),
        (ObjectiveType.Jumps, "一蹦三尺", "本周跳跃{0}次", 1050, RewardType.Gems, 20),
        (ObjectiveType.UsedPowerMeter, "越战越勇", "本周使用{0}次技能", 65, RewardType.Gems, 25),
    ];

    public static IEnumerable<ChallengeProtoData> All =>
        _weeks.Select(
            (week, number) =>
            {
                var goal = Goal.Of<ChallengeProtoData>(
                    number,
                    20_000 + number,
                    week.Title,
                    // The target is put in when a player begins.
                    week.Text.Replace("{0}", "{{0}}"),
                    week.Counts,
                    ObjectiveTimeType.OverTime,
                    week.Target,
                    new() { Type = week.Reward, Value = week.Count }
                );
                goal.Grows = true;
                return goal;
            }
        );
}
