namespace Content;

/// <summary>Challenges that take a week, three for each. After the last week the first comes again.</summary>
static class WeeklyList
{
    static readonly (ObjectiveType Counts, string Title, string Text, int Target, int Coins)[] _weeks =
    [
        (ObjectiveType.Distance, "长路漫漫", "本周跑出{0}米", 20_000, 1500),
        (ObjectiveType.CollectCoins, "金色一周", "本周收集{0}枚金币", 4000, 1500),
        (ObjectiveType.UsedPowerMeter, "能量一周", "本周使用{0}次技能", 30, 1000),
        (ObjectiveType.Jumps, "跳跃一周", "本周跳跃{0}次", 500, 1000),
        (ObjectiveType.Score, "分数一周", "本周获得{0}分", 400_000, 1500),
        (ObjectiveType.CollectPowerups, "拾宝一周", "本周拾取{0}个道具", 30, 1500),
        (ObjectiveType.Ducks, "滑行一周", "本周滑行{0}次", 400, 1000),
        (ObjectiveType.Distance, "脚不停歇", "本周跑出{0}米", 30_000, 2000),
        (ObjectiveType.CollectSpecialCurrency, "寻钻一周", "本周拾取{0}颗钻石", 8, 1500),
        (ObjectiveType.CollectCoins, "满袋而归", "本周收集{0}枚金币", 6000, 2000),
        (ObjectiveType.Jumps, "翻越一周", "本周跳跃{0}次", 700, 1500),
        (ObjectiveType.UsedPowerMeter, "火力一周", "本周使用{0}次技能", 45, 1500),
    ];

    public static IEnumerable<ChallengeProtoData> All =>
        _weeks.Select(
            (challenge, number) =>
                new ChallengeProtoData
                {
                    ID = number,
                    Difficulty = 20_000 + number,
                    Title = challenge.Title,
                    ObjType = challenge.Counts,
                    TimeType = ObjectiveTimeType.OverTime,
                    StatValue = challenge.Target,
                    DescriptionPreEarned = string.Format(challenge.Text, challenge.Target),
                    DescriptionEarned = "已完成: " + string.Format(challenge.Text, challenge.Target),
                    ObjectiveRewardData = new() { Type = RewardType.Coins, Value = challenge.Coins },
                }
        );
}
