/*
 * Turns a table of objective families into the flat sequence of goals that All yields. The query
 * walks the families in table order and their steps as written, and hands each step to Goal.Of
 * with an id, a difficulty, a text and a reward. The id comes from the two positions in the table,
 * but the difficulty comes from the size of the target, so a step can be added at the end and
 * still take its place among the easier ones. The query is lazy: each enumeration of All builds
 * new objects with the same numbers.
 */
namespace Content;

/// <summary>
/// What players work towards all their life: families of objectives, each with steps that grow harder. The first steps of
/// all families come before the second ones, so that three different things are always at hand.
/// </summary>
static class ObjectiveList
{
    /// <summary>Numbers stay what they are for good, for saves know completed objectives by them: new families and steps go to the end.</summary>
    const int IdsPerFamily = 10,
        DifficultyPerStep = 100;

    /// <param name="Text">With {0} for the target.</param>
    /// <param name="Steps">They are reached in the order of their targets.</param>
    /// <param name="From">Its first step comes with these steps of the others.</param>
    readonly record struct Family(
        ObjectiveType Counts,
        ObjectiveTimeType Time,
        string Text,
        (string Title, int Target)[] Steps,
        ObjectiveFilterType Without = ObjectiveFilterType.None,
        int From = 0
    );

    /// <summary>
    /// A row's position is part of its ids: the family at index 2 owns 20 to 29, so inserting,
    /// removing or swapping rows would give saved ids to other goals. The same holds for steps,
    /// which is why some rows end with a smaller target, such as 25,000 coins after 50,000; don't
    /// sort them. A family has room for ten steps: an eleventh in the first row would get id 10,
    /// which belongs to the second row. Targets within a family have to differ, since equal ones
    /// would share a difficulty.
    /// </summary>
    static readonly Family[] _families =
    [
        new(
            ObjectiveType.Distance,
            ObjectiveTimeType.PerRun,
            "单局跑出{0}米",
            [("初次上路", 300), ("穿林而过", 1000), ("越跑越远", 2500), ("十里长跑", 5000), ("与风同行", 10_000)]
        ),
        new(
            ObjectiveType.CollectCoins,
            ObjectiveTimeType.OverTime,
            "收集{0}枚金币",
            [("攒钱罐", 150), ("鼓鼓的口袋", 1500), ("叮当作响", 3500), ("小富翁", 12_000), ("金山银山", 50_000), ("富甲一方", 25_000)]
        ),
        new(
            ObjectiveType.Jumps,
            ObjectiveTimeType.OverTime,
            "跳跃{0}次",
            [("轻轻一跃", 20), ("蹦蹦跳跳", 150), ("身轻如燕", 240), ("弹簧腿", 700), ("踏云而行", 3000), ("草上飞", 1500)]
        ),
        new(
            ObjectiveType.Ducks,
            ObjectiveTimeType.OverTime,
            "滑动{0}次",
            [("低头过桥", 10), ("贴地而行", 80), ("滑溜泥鳅", 140), ("石缝来客", 350), ("一道影子", 1500), ("贴着地皮", 700)]
        ),
        new(
            ObjectiveType.UsedPowerMeter,
            ObjectiveTimeType.OverTime,
            "使用{0}次技能",
            [("初露锋芒", 1), ("得心应手", 15), ("火力全开", 30), ("能量满满", 90), ("永不熄灭", 300), ("越烧越旺", 170)]
        ),
        new(
            ObjectiveType.Score,
            ObjectiveTimeType.PerRun,
            "单局获得{0}分",
            [("开门红", 10_000), ("节节高", 80_000), ("光芒四射", 400_000), ("鼎鼎大名", 2_000_000), ("传奇本人", 8_000_000)]
        ),
        new(
            ObjectiveType.CollectPowerups,
            ObjectiveTimeType.OverTime,
            "拾取{0}个技能道具",
            [("顺手一捡", 2), ("见一个拿一个", 20), ("两手满满", 45), ("百宝袋", 130), ("什么都要", 500), ("来者不拒", 240)]
        ),
        new(
            ObjectiveType.Distance,
            ObjectiveTimeType.PerRun,
            "单局不碰金币跑出{0}米",
            [("不为所动", 150), ("两袖清风", 400), ("视金如土", 800), ("清心寡欲", 1400), ("无欲则刚", 2200)],
            ObjectiveFilterType.WithoutCoins
        ),
        new(
            ObjectiveType.CollectCoins,
            ObjectiveTimeType.PerRun,
            "单局收集{0}枚金币",
            [("手快有", 80), ("金光小道", 240), ("一路捡到底", 600), ("贪心一点", 1200), ("大丰收", 2500)]
        ),
        new(
            ObjectiveType.Distance,
            ObjectiveTimeType.PerRun,
            "单局不绊倒跑出{0}米",
            [("脚下留神", 400), ("步步为营", 1200), ("行云流水", 2500), ("稳如磐石", 4500), ("滴水不漏", 7500)],
            ObjectiveFilterType.WithoutStumble
        ),
        new(
            ObjectiveType.Runs,
            ObjectiveTimeType.LifeTime,
            "跑{0}局",
            [("再来一次", 5), ("停不下来", 25), ("老朋友", 75), ("风雨无阻", 200), ("以此为家", 500)]
        ),
        new(
            ObjectiveType.CollectSpecialCurrency,
            ObjectiveTimeType.OverTime,
            "拾取{0}颗钻石",
            [("闪光的石头", 1), ("好眼力", 5), ("寻宝人", 12), ("点石成金", 35), ("璀璨之夜", 120), ("满天星斗", 70)]
        ),
        new(
            ObjectiveType.Distance,
            ObjectiveTimeType.LifeTime,
            "总共跑出{0}米",
            [("磨破鞋底", 5000), ("一场马拉松", 42_195), ("翻山越岭", 150_000), ("千里走单骑", 500_000), ("走遍天下", 2_000_000)]
        ),
        new(
            ObjectiveType.Distance,
            ObjectiveTimeType.PerRun,
            "单局不用技能和道具跑出{0}米",
            [("全凭双腿", 500), ("赤手空拳", 1200), ("真本事", 2500), ("返璞归真", 4500), ("无招胜有招", 8000)],
            ObjectiveFilterType.WithoutPowerups
        ),
        new(ObjectiveType.UnlockPowerups, ObjectiveTimeType.LifeTime, "拥有{0}种技能", [("新把戏", 2), ("多才多艺", 3), ("样样精通", 4)]),
        new(
            ObjectiveType.Distance,
            ObjectiveTimeType.PerRun,
            "单局不复活跑出{0}米",
            [("不回头", 1500), ("一条命", 3000), ("一往无前", 6000), ("一气呵成", 10_000)],
            ObjectiveFilterType.WithoutSaveMe
        ),
        new(
            ObjectiveType.DailyChallengesTotal,
            ObjectiveTimeType.OverTime,
            "完成{0}个每日挑战",
            [("每日一练", 1), ("持之以恒", 5), ("天天向上", 10), ("从不缺席", 15)]
        ),
        // Goals that grow with what the player owns, for the weeks in which his runs hardly get better. The last step takes all tokens that
        // exist.
        new(
            ObjectiveType.CollectTokens,
            ObjectiveTimeType.LifeTime,
            "得到{0}个碎片",
            [("拼图一角", 10), ("拼拼凑凑", 20), ("拼图高手", 30), ("缺一不可", 40), ("完整的画", 52), ("全家福", 152)],
            From: 1
        ),
        new(
            ObjectiveType.WeeklyChallengesTotal,
            ObjectiveTimeType.OverTime,
            "完成{0}个每周挑战",
            [("周末愉快", 1), ("一周又一周", 2), ("月月如此", 3), ("四季常在", 6)],
            From: 1
        ),
        new(
            ObjectiveType.CollectablesTotal,
            ObjectiveTimeType.LifeTime,
            "找到{0}件收集物",
            [("小小收藏家", 12), ("满满一架", 25), ("好东西太多", 40), ("当上馆长", 70), ("历史的主人", 120)],
            From: 2
        ),
        new(
            ObjectiveType.UnlockArtifacts,
            ObjectiveTimeType.LifeTime,
            "能力总等级达到{0}",
            [("勤学苦练", 20), ("身手不凡", 30), ("一代宗师", 40), ("学无止境", 49)],
            From: 2
        ),
        new(
            ObjectiveType.NumHats,
            ObjectiveTimeType.LifeTime,
            "拥有{0}顶帽子",
            [("换着戴", 3), ("帽子戏法", 6), ("帽匠", 9), ("衣帽间", 12), ("一顶不落", 15)],
            From: 2
        ),
        new(
            ObjectiveType.Runs,
            ObjectiveTimeType.OverTime,
            "再跑{0}局",
            [("脚步不停", 15), ("路上见", 20), ("天天出门", 30), ("老路新走", 50), ("跑者之心", 100), ("又见面了", 40), ("路认得你", 70)],
            From: 2
        ),
        new(
            ObjectiveType.CollectCoins,
            ObjectiveTimeType.OverTime,
            "再收集{0}枚金币",
            [("又一袋", 3000), ("再一车", 5000), ("整间库房", 12_000), ("金色河流", 40_000), ("压弯扁担", 8000), ("数到天亮", 20_000)],
            From: 2
        ),
        new(
            ObjectiveType.Distance,
            ObjectiveTimeType.OverTime,
            "再跑出{0}米",
            [
                ("下一座山", 15_000),
                ("山外有山", 25_000),
                ("没有尽头", 50_000),
                ("大地之环", 120_000),
                ("云的那边", 35_000),
                ("追着落日", 80_000),
            ],
            From: 2
        ),
        new(
            ObjectiveType.RegionChallenges,
            ObjectiveTimeType.LifeTime,
            "跑完{0}次全球挑战",
            [("四海为家", 1), ("常客", 4), ("周游列国", 10)],
            From: 2
        ),
        // Goals for the second month, one every day or two.
        new(
            ObjectiveType.Jumps,
            ObjectiveTimeType.OverTime,
            "再跳跃{0}次",
            [("脚下生风", 300), ("一步三跳", 500), ("跳过昨天", 800), ("够得着云", 1200)],
            From: 3
        ),
        new(
            ObjectiveType.Ducks,
            ObjectiveTimeType.OverTime,
            "再滑动{0}次",
            [("低头赶路", 150), ("石缝老手", 240), ("滑不留手", 400), ("大地的熟人", 600)],
            From: 3
        ),
        new(
            ObjectiveType.UsedPowerMeter,
            ObjectiveTimeType.OverTime,
            "再使用{0}次技能",
            [("再来一招", 25), ("招招不空", 40), ("手又痒了", 60), ("万事有招", 80)],
            From: 3
        ),
        new(
            ObjectiveType.CollectPowerups,
            ObjectiveTimeType.OverTime,
            "再拾取{0}个技能道具",
            [("路边有礼", 50), ("弯腰就有", 80), ("口袋不够", 120), ("满载一路", 180)],
            From: 3
        ),
    ];

    /// <summary>
    /// A step's level is the number of smaller targets in its family plus From, and the family's
    /// number orders the goals within a level. The 25,000 coins in family 1 have id 15 and four
    /// smaller targets, so difficulty 401; the 50,000 written before them have id 14 and difficulty
    /// 501. The first step of the tokens, family 17, starts one level up at 117, among the second
    /// steps. This order holds for up to 100 families. Whatever stands first in the table gets id 0
    /// and with it the coins; the other steps pay a multiplier of 1.
    /// </summary>
    public static IEnumerable<ObjectiveProtoData> All =>
        from family in _families.Select((family, number) => (Is: family, Number: number))
        from step in family.Is.Steps.Select((step, number) => (Is: step, Number: number))
        let id = family.Number * IdsPerFamily + step.Number
        select Goal.Of<ObjectiveProtoData>(
            id,
            (family.Is.Steps.Count(other => other.Target < step.Is.Target) + family.Is.From) * DifficultyPerStep + family.Number,
            step.Is.Title,
            family.Is.Text,
            family.Is.Counts,
            family.Is.Time,
            step.Is.Target,
            // The very first objective gives coins, to show what they are good for.
            id == 0
                ? Goal.Coins(ObjectivesManager.FirstObjectiveCoins)
                : new() { Type = RewardType.ScoreMultiplier, Value = 1 },
            family.Is.Without
        );
}
