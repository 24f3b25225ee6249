/*
 * Turns a table of weeks into the RegionChallengeData that All yields. A row holds what differs
 * between weeks, and All adds what they share: texts, rewards for the lower tiers and colours by
 * region. Goals makes the list of tiers for one stretch of the challenge, Pays wraps rewards into
 * a set and Colours spreads four colours over the fields of the display. All is lazy and builds
 * its challenges again at each enumeration, in the order of the table.
 */
namespace Content;

/// <summary>The region challenges of the weeks, one after the other and then from the beginning; the regions take turns.</summary>
static class RegionChallengeList
{
    /// <summary>Players keep the challenge of their week: a change reaches them with a higher number.</summary>
    const int Version = 8;
    /// <summary>
    /// HalfWay is in seconds, 3 * 86,400 = 259,200 or three days, because it goes into
    /// ChallengeTimeInSeconds.
    /// </summary>
    const int HalfWay = 3 * 86400,
        StonesBetweenTiers = 4;

    /// <summary>Metres without coins between two rows, in challenges that are about coins.</summary>
    const float ManyCoins = 10;

    /// <summary>
    /// Indexed by the position of a goal in its week, so a week with more than four goals would run
    /// past the end. A new tier needs a name here, a goal in each week and an entry in TierRewards.
    /// </summary>
    static readonly string[] _tiers = ["青铜", "白银", "黄金", "传奇"];

    /// <param name="Goals">At the start, one for each tier.</param>
    /// <param name="Growth">By so much the goals have grown from the middle on.</param>
    readonly record struct Week(
        string Title,
        string Task,
        int Region,
        ObjectiveType Counts,
        ObjectiveTimeType Time,
        int[] Goals,
        float Growth,
        bool PaysAtOnce,
        RewardData Prize,
        GameRunnerSettings? Rules = null,
        float CoinGap = 0
    );

    /// <summary>
    /// The order of the rows is the order of the weeks, and the regions go 0, frost, lagoon and
    /// round again. Goals have to rise from left to right to match the tiers. A Growth of 1 means
    /// that they stay the same throughout; a row without Rules plays with default settings, and one
    /// without CoinGap with no pacing of its own.
    /// </summary>
    static readonly Week[] _weeks =
    [
        new(
            "古道长跑",
            "一周之内，跑得越远越好",
            0,
            ObjectiveType.Distance,
            ObjectiveTimeType.OverTime,
            [2000, 12_000, 40_000, 90_000],
            1,
            true,
            Hat(Hats.Lantern)
        ),
        new(
            "雪岭夺金",
            "城墙上撒满了金币",
            FrostRegion.ID,
            ObjectiveType.CollectCoins,
            ObjectiveTimeType.OverTime,
            [300, 2000, 6000, 15_000],
            1,
            false,
            Pet(Pets.Firefly),
            CoinGap: ManyCoins
        ),
        new(
            "踏浪寻金",
            "海上白堤，金币闪闪",
            LagoonRegion.ID,
            ObjectiveType.CollectCoins,
            ObjectiveTimeType.OverTime,
            [300, 2000, 6000, 15_000],
            1,
            true,
            Hat(Hats.Chef),
            CoinGap: ManyCoins
        ),
        new(
            "一口气",
            "单局跑得最远，只有守护之翼能复活",
            0,
            ObjectiveType.Distance,
            ObjectiveTimeType.PerRun,
            [500, 2000, 4000, 8000],
            1.2f,
            false,
            Hat(Hats.Duck),
            new() { SaveMeCount = 0, HeadStartEnabled = false }
        ),
        new(
            "烽火高分",
            "一局定高下，分数越高越好",
            FrostRegion.ID,
            ObjectiveType.Score,
            ObjectiveTimeType.PerRun,
            [10_000, 60_000, 240_000, 800_000],
            1,
            true,
            Pet(Pets.Squirrel)
        ),
        new(
            "碧海长堤",
            "跑得越远越好，路上还有角色碎片",
            LagoonRegion.ID,
            ObjectiveType.Distance,
            ObjectiveTimeType.OverTime,
            [2000, 12_000, 40_000, 90_000],
            1,
            false,
            Pet(Pets.Piglet),
            new() { BonusItemProbability = [new() { ItemType = BonusItemType.TokenCharacter, ItemProbability = 20 }] }
        ),
        new(
            "金色古道",
            "路上的金币比平时更多",
            0,
            ObjectiveType.CollectCoins,
            ObjectiveTimeType.OverTime,
            [300, 2000, 6000, 15_000],
            1.2f,
            true,
            Hat(Hats.Mushroom),
            CoinGap: ManyCoins
        ),
        new(
            "冰雪远征",
            "护盾充得快一倍，跑得越远越好",
            FrostRegion.ID,
            ObjectiveType.Distance,
            ObjectiveTimeType.OverTime,
            [2000, 12_000, 40_000, 90_000],
            1,
            true,
            Pet(Pets.Crane),
            new() { PowerMeterMultiplier = 0.5f, RunnerPowerOverride = 0 }
        ),
    ];

    static RewardData Hat(int id) => new() { Type = RewardType.Attachment, Value = id };

    static RewardData Pet(int id) => new() { Type = RewardType.Pet, Value = id };

    /// <summary>
    /// The number of scales depends on Growth: 1 gives a single one from second 0, and anything
    /// else adds a second from HalfWay on. The comparison is exact, which works because the table
    /// writes a plain 1. TierRewards has five entries for four goals, since the start has a tier
    /// too; the week's prize is in the last. Region 0 has no case of its own and takes the default
    /// colours.
    /// </summary>
    public static IEnumerable<RegionChallengeData> All =>
        _weeks.Select(week => new RegionChallengeData
        {
            Version = Version,
            Region = week.Region,
            Title = week.Title,
            Subtitle = week.Task,
            LocNotMsgNewChallenge = "新的全球挑战开始了，登得越高，奖励越好。",
            LocNotMsgDaily = "再跑几局，还能登得更高。",
            LocNotMsgEndsIn = "{1}还剩{0}，最后冲一把！",
            StatType = week.Counts,
            TimeType = week.Time,
            InstantRewards = week.PaysAtOnce,
            GrowsWithMultiplier = week.Counts == ObjectiveType.Score,
            StartTierTitle = "出发",
            StartTierDescription = "跑一次就有",
            TierRewards =
            [
                Pays(RewardLines.Gold(100)),
                Pays(RewardLines.Gold(300)),
                Pays(RewardLines.Gold(800)),
                Pays(RewardLines.Gems(5)),
                Pays(week.Prize, RewardLines.Gems(20)),
            ],
            Scale = week.Growth == 1 ? [Goals(week, 0, 1)] : [Goals(week, 0, 1), Goals(week, HalfWay, week.Growth)],
            GameSettings = week.Rules ?? new(),
            RawPacing = week.CoinGap > 0 ? RegionPacing.Settings(week.Region, week.CoinGap).ToDict() : [],
            UIColors = week.Region switch
            {
                FrostRegion.ID => Colours("6A86C8", "D8DCF4", "BFE8FF", "22305E"),
                LagoonRegion.ID => Colours("2E9AE0", "8CF0E0", "FFF0C8", "0E4A6A"),
                _ => Colours("9AD4D0", "C9A66A", "FFD25A", "5A2A0E"),
            },
        });

    static RewardSet Pays(params List<RewardData> rewards) => new() { Rewards = rewards };

    /// <summary>
    /// Goals that hold from the given second on. With a growth of 1.2, a goal of 500 becomes 600
    /// and one of 8000 becomes 9600. The product is rounded before the cast, because a cast alone
    /// would cut off the fraction and could lose one whenever the float falls just short.
    /// </summary>
    static RegionChallengeScale Goals(Week week, int seconds, float growth) =>
        new()
        {
            ChallengeTimeInSeconds = seconds,
            GoalTiers =
            [
                .. week.Goals.Select(
                    (goal, i) =>
                        new RegionChallengeTier
                        {
                            TierGoalStatValue = (int)MathF.Round(goal * growth),
                            TierTitle = _tiers[i],
                            TierTickCount = StonesBetweenTiers,
                        }
                ),
            ],
        };

    /// <summary>
    /// Upper and lower are used for the gradient alone, while light serves both titles and dark the
    /// outline, the tier background and both banners. Light and dark therefore need a strong
    /// contrast to keep titles readable. The colour of ticks and arms is the same for all regions.
    /// </summary>
    static RegionChallengeData.UIColorData Colours(string upper, string lower, string light, string dark)
    {
        Color bright = Color.Hex(light),
            ink = Color.Hex(dark);
        return new()
        {
            GradientTop = Color.Hex(upper),
            GradientBottom = Color.Hex(lower),
            TitleInside = bright,
            TitleOutline = ink,
            TierTitle = bright,
            TierBackground = ink,
            TickAndTierArm = Color.Hex("F4E2B8"),
            GoalBanner = ink,
            MenuBanner = ink,
        };
    }
}
