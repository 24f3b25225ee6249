/*
 * Builds the configuration lines for what players can earn: chests, streaks, daily and weekly
 * rewards, the scroll shop, replacements for duplicates, gifts for coming back, and the mailbox.
 * Everything is gathered in All, and the small methods below it turn a few arguments into one
 * record each, so that the list reads like a table. Chests are tied to streaks by their text ids,
 * and goods in letters by a word with two numbers; the compiler checks neither, but Promises
 * reports those that lead nowhere when it is given these lines. Hats, pets, runners and potions
 * come from their own catalogues, which must be ready before All is read.
 */
namespace Content;

/// <summary>What players earn: in chests, by challenges, and by coming back.</summary>
static class RewardLines
{
    /// <summary>
    /// Each of these is both the ID of a chest and the word by which UpTo points to it. Using the
    /// constants on both sides keeps them in step; a streak entry with an unknown id is reported by
    /// Promises.FindChests.
    /// </summary>
    public const string BronzeChest = "ingamechest",
        SilverChest = "silverchest",
        GoldChest = "goldchest";

    /// <summary>Minutes for which the buff from the totems of a day lasts.</summary>
    public const int TotemMinutes = 30;
    /// <summary>
    /// No streak map below names this chest, so it is reached by its ID alone. It has a single
    /// content, 100 gold, which leaves nothing to chance.
    /// </summary>
    const string FallbackChest = "default_reward_fallback";

    /// <summary>
    /// Each read builds all records anew, so a change made to one result does not show in the next;
    /// keep the result if you need the same objects. Thing needs at least one id, as it takes the
    /// first as the reward and the rest as fallbacks. Group numbers its totems id * 10 + i, so
    /// group 2 has 20, 21 and 22, and more than ten totems would run into the next group. The
    /// replacements for single hats and pets stand above those made from the recipes, so a search
    /// from the top meets them first.
    /// </summary>
    public static IEnumerable<ConfigData> All =>
        [
            Chest(FallbackChest, "宝箱", ContainerType.Chest, (1, Gold(100))),
            Chest(BronzeChest, "青铜宝箱", ContainerType.ChestBronze, (55, Gold(300)), (30, Gold(500)), (15, Gems(1))),
            Chest(
                SilverChest,
                "白银宝箱",
                ContainerType.ChestSilver,
                (45, Gold(1000)),
                (25, Gold(2000)),
                (12, Gems(4)),
                (12, Thing(RewardType.Attachment, Hats.Woolly, Hats.Mushroom, Hats.Ranger)),
                (6, Thing(RewardType.Pet, Pets.Frog))
            ),
            Chest(
                GoldChest,
                "黄金宝箱",
                ContainerType.ChestGold,
                (25, Gold(5000)),
                (15, Gold(9000)),
                (15, Gems(20)),
                (30, Thing(RewardType.Attachment, Hats.Duck, Hats.Lantern, Hats.Woolly, Hats.Mushroom, Hats.Ranger, Hats.Crown)),
                (15, Thing(RewardType.Pet, Pets.Squirrel, Pets.Firefly, Pets.Frog, Pets.Cub))
            ),
            // By rank.
            new InGameStreakChestConfigData { StreakToChestMap = [UpTo(5, BronzeChest), UpTo(15, SilverChest), UpTo(99, GoldChest)] },
            // By days in a row.
            new DailyChallengeStreakChestConfigData
            {
                StreakToChestMap = [UpTo(9, BronzeChest), UpTo(20, SilverChest), UpTo(30, GoldChest)],
            },
            new DailyRewardsConfigData
            {
                DailyRewards = [100, 150, 200, 300, 500],
                DailyIcons = ["store_coins_small", "store_coins_small", "store_coins_medium", "store_coins_medium", "store_coins_big"],
            },
            new DailyChallengeRewardsConfigData
            {
                StarRewardList =
                [
                    Stars(RewardStarType.OneStar, Gold(150)),
                    Stars(RewardStarType.TwoStar, Gold(400), Scrolls(2)),
                    Stars(RewardStarType.ThreeStar, Gold(750), Gems(1), Scrolls(5)),
                ],
            },
            new DailyChallengeStreakRewardConfigData
            {
                StreakRewardList =
                [
                    Streak(Gems(3), Scrolls(15)),
                    Streak(Gold(2000), Scrolls(10)),
                    Streak(Gold(1000), Gems(1), Scrolls(15)),
                ],
            },
            new ComebackNotifyConfigData(),
            new DailyChallengeNotifyConfigData(),
            new DailyCollectablesConfigData
            {
                IsEnabled = true,
                ScrollReward = 10,
                MinExtraTotemCount = 2,
                MaxExtraTotemCount = 5,
                MinExtraScrollReward = 3,
                MaxExtraScrollReward = 8,
                DCGroupList =
                [
                    Group(1, DCBuffType.ScoreMultiplier, "得分倍数 +{0}", 5, TotemMinutes, "Sun", "Moon", "Star"),
                    Group(2, DCBuffType.PowerUp, "冲刺、磁铁、护盾技能多撑{1}", 50, TotemMinutes, "Owl", "Fox", "Crane"),
                    Group(3, DCBuffType.Stumble, "绊倒也引不来异兽", 1, TotemMinutes, "Stone", "River", "Wind"),
                    Group(4, DCBuffType.Headstart, "开局冲刺免费", 1, TotemMinutes, "Star", "Crane", "Wind"),
                ],
            },
            new ScrollsConfigdata
            {
                IsEnabled = true,
                ScrollsGiveAway = 20,
                ScrollItemsList =
                [
                    Ware(ScrollItemType.Potion, (int)EPotiontype.Mirage, PotionsManager.NameOf(EPotiontype.Mirage), 3),
                    new()
                    {
                        ItemType = ScrollItemType.Coin,
                        Title = "一袋金币",
                        Description = "1,500 枚，叮当作响",
                        Cost = 10,
                        Quantity = 1500,
                    },
                    new()
                    {
                        ItemType = ScrollItemType.Gem,
                        Title = "五颗钻石",
                        Description = "在灯下会发光",
                        Cost = 20,
                        Quantity = 5,
                    },
                    Ware(ScrollItemType.Hat, Hats.Lantern, Hats.NameOf(Hats.Lantern), 45),
                    Ware(ScrollItemType.Pet, Pets.Golem, Pets.NameOf(Pets.Golem), 100),
                    Ware(ScrollItemType.Pet, Pets.Dragon, Pets.NameOf(Pets.Dragon), 180),
                    // These two are sold for their own prices.
                    Ware(ScrollItemType.Character, Runners.PorcelainClank, Runners.NameOf(Runners.PorcelainClank), 0),
                    Ware(ScrollItemType.Character, Runners.MidnightVix, Runners.NameOf(Runners.MidnightVix), 0),
                ],
            },
            new MissionsConfigData { MaxMissionCount = 4, KeysRequiredToUnlockChest = 3 },
            // One feature a week, by turns.
            new WeeklyRewardsConfigData
            {
                IsEnabled = true,
                ExpiryNotificationThresholdInHours = 24,
                FeaturedRewardsList =
                [
                    Feature(1, 5, Thing(RewardType.Attachment, Hats.Woolly)),
                    Feature(2, 6, Thing(RewardType.Pet, Pets.Firefly)),
                    Feature(3, 8, Thing(RewardType.Character, Runners.WinterRook)),
                    Feature(4, 6, Thing(RewardType.Pet, Pets.Crane)),
                ],
            },
            new DuplicateItemsRewardConfigData
            {
                DuplicateItemsList =
                [
                    // What a player gets who already has the first thing of a chest that he bought: its worth, as he has paid for it.
                    Instead(RewardType.Attachment, Hats.Woolly, Gold(1000)),
                    Instead(RewardType.Attachment, Hats.Duck, Gold(4000)),
                    Instead(RewardType.Pet, Pets.Squirrel, Gems(12)),
                    .. Hats.Recipes.Select(hat =>
                        Instead(RewardType.Attachment, ((AttachmentBundleInfo)hat.Info!).AttachmentId, Gold(400))
                    ),
                    .. Pets.Recipes.Select(pet => Instead(RewardType.Pet, ((PetBundleInfo)pet.Info!).PetId, Gems(5))),
                    .. Runners.Recipes.Select(runner =>
                        Instead(RewardType.Character, ((CharacterDataBundleInfo)runner.Info!).CharacterID, Gold(1500))
                    ),
                    Instead(RewardType.Region, FrostRegion.ID, Gold(1500)),
                    Instead(RewardType.Region, LagoonRegion.ID, Gold(3000)),
                ],
            },
            new WinbackConfigData
            {
                IsEnabled = true,
                WinBackDayRewardslist =
                [
                    Away(
                        3,
                        Back(WinBackRewardType.Potion, $"两瓶{PotionsManager.NameOf(EPotiontype.Mirage)}，已经放进你的行囊", amount: 2),
                        Back(WinBackRewardType.TokenCollector, "一小时内找到的角色碎片翻倍", minutes: 60)
                    ),
                    Away(
                        7,
                        Back(WinBackRewardType.Potion, $"五瓶{PotionsManager.NameOf(EPotiontype.Mirage)}，已经放进你的行囊", amount: 5),
                        Back(WinBackRewardType.TokenCollector, "三小时内找到的角色碎片翻倍", minutes: 180),
                        Back(WinBackRewardType.NoAds, "三小时内没有广告", minutes: 180)
                    ),
                ],
            },
            new PublisherConfigData
            {
                // The save remembers their numbers. Those below -4 belong to the stories, so new letters count down from -1001.
                // A new one lies in every box at once, or comes at its StartTime, in seconds since 1970.
                Mails =
                [
                    Letter(
                        -1,
                        "欢迎来到古道!",
                        "跑者，你好!\n\n石门后的路很长，异兽也从不睡觉。带上这瓶药水上路吧，它能在危急时替你挡一下。\n\n祝你跑得又远又稳!\n守门人",
                        Line("ZP2_Potion", 1, (int)EPotiontype.Mirage)
                    ),
                    Letter(
                        -2,
                        "跑者手册",
                        "一、看见路口就转。转早了不要紧，再转一次。\n二、在空中也能靠左靠右，高处的金币别放过。\n三、能量槽满了就用，它不会越攒越多。\n四、绊倒一次，异兽就追上来；稳住几秒，又能甩开它们。\n五、每天回来签到，第七天的礼物最大。\n六、邮箱里可以用兑换码。试试这个：GUDAO"
                    ),
                    Letter(
                        -3,
                        "新消息: 经典模式开放",
                        "丛林里的旧路重新打开了!在标题画面点“经典模式”,用最初的规则再跑一次。\n\n附上两颗钻石和三对天使之翼，路上用得着。",
                        Line("Special", 2),
                        Line("PropAngelWings", 3)
                    ),
                    Box(-4, "守门人的礼盒", "石门边有一只旧木盒，上面写着你的名字。\n\n看一段广告，把它打开。里面是什么，打开才知道!"),
                    .. StoryLetters.All,
                ],
                VideoBoxes =
                [
                    Prize("Coin", 300, 10),
                    Prize("Coin", 1000, 4),
                    Prize("Special", 3, 4),
                    Prize("Special", 10, 1),
                    Prize("ZP2_Potion", 1, 3, (int)EPotiontype.PhoenixWings),
                ],
                Codes = [new() { Code = "GUDAO", Gifts = [Line("Coin", 300)] }],
                Calendar = new()
                {
                    SortId = "seven",
                    EndTime = 4_102_444_800,
                    Repeats = true,
                    HolidayTitle = "七日签到",
                    HolidayContent = "每天来一次，礼物一天比一天好。",
                    Awards =
                    [
                        Day(0, "Coin", 200),
                        Day(1, "ZP2_Potion", 1, (int)EPotiontype.Mirage),
                        Day(2, "Coin", 500),
                        Day(3, "Special", 2),
                        Day(4, "Coin", 1000),
                        Day(5, "ZP2_Potion", 2, (int)EPotiontype.PhoenixWings),
                        Day(6, "Special", 8),
                    ],
                },
            },
        ];

    /// <summary>
    /// Each content holds exactly one reward, so a draw that should give two things at once needs
    /// another shape here. The weights of the bronze, silver and gold chests each add up to 100,
    /// for silver 45 + 25 + 12 + 12 + 6, and can be read as percent. Whoever raises one has to
    /// lower another to keep it so.
    /// </summary>
    public static ChestConfigData Chest(string id, string name, ContainerType look, params (int Weight, RewardData Reward)[] contents) =>
        new()
        {
            ID = id,
            DisplayName = name,
            ContainerType = look,
            PossibleContents = [.. contents.Select(c => new ChestContent { Weight = c.Weight, Rewards = [c.Reward] })],
        };

    /// <summary>
    /// The text and the gifts are not linked: letter -3 speaks of two diamonds and three pairs of
    /// wings, and its two lines give "Special" 2 and "PropAngelWings" 3, so change both together.
    /// The handbook in letter -2 likewise names a code that has to stay in Codes. Without gifts the
    /// AwardList is empty, not null. Take a fresh id for each letter, because the search for twins
    /// in Promises passes letters over.
    /// </summary>
    internal static MailMessage Letter(int id, string title, string text, params MailAttachment[] gifts) =>
        new()
        {
            MailId = id,
            Title = title,
            Content = text,
            AwardList = [.. gifts],
        };

    /// <summary>
    /// Unlike Letter this fills no AwardList and sets IsView in the Extras instead. The text
    /// promises a surprise after a video, so it names no gift.
    /// </summary>
    static MailMessage Box(int id, string title, string text) =>
        new()
        {
            MailId = id,
            Title = title,
            Content = text,
            Extras = new() { IsView = 1 },
        };

    /// <summary>
    /// The weights are relative and need not add up to 100: the five prizes have 10 + 4 + 4 + 1 + 3
    /// = 22, so the first stands for 10 of 22, a little under half. Adding a prize makes all others
    /// rarer. Only Count is set, not Value; Promises takes the larger of the two when it checks the
    /// goods.
    /// </summary>
    static ConfigPostBoxVideo Prize(string kind, int count, float weight, int thing = 0) =>
        new()
        {
            CostType = kind,
            Count = count,
            Param = thing,
            Weight = weight,
        };

    /// <summary>
    /// The word must be one that Goods.Read knows together with its two numbers, otherwise Promises
    /// reports that the game has no such goods. The last number says which thing is meant, such as
    /// the potion for "ZP2_Potion"; "Coin" and "Special" need none and leave it at 0. Letters and
    /// gift codes share this form.
    /// </summary>
    internal static MailAttachment Line(string kind, int count, int thing = 0) =>
        new()
        {
            CostType = kind,
            Count = count,
            Param = thing,
        };

    /// <summary>
    /// Days count from 0, so the seventh day is day 6. The handbook letter tells players that the
    /// gift of the seventh day is the biggest, which the 8 of "Special" there has to keep true.
    /// </summary>
    static SevenSignAward Day(int day, string kind, int count, int thing = 0) =>
        new()
        {
            Day = day,
            CostType = kind,
            Num = count,
            ItemID = thing,
        };

    /// <summary>
    /// The rewards passed in become a list that belongs to this entry alone. The entries stand in
    /// rising order of days, 3 and then 7, and the longer absence brings the larger amounts.
    /// </summary>
    static WinBackDayRewardsConfigData Away(int days, params List<WinBackRewardsConfigData> rewards) =>
        new() { days = days, WinBackrewardsList = rewards };

    /// <summary>
    /// Potions use the amount and timed rewards the minutes; the one that is not passed stays 0.
    /// The description repeats the number in words, so 180 minutes must go with the text for three
    /// hours. The potion is Mirage for every reward made here, and a gift of another one would need
    /// a parameter of its own. A negative amount is reported by Promises.
    /// </summary>
    static WinBackRewardsConfigData Back(WinBackRewardType type, string description, int amount = 0, int minutes = 0) =>
        new()
        {
            rewardType = type,
            rewardDescription = description,
            rewardValue = amount,
            rewardDuration = minutes,
            increment = 100,
            potionId = (int)EPotiontype.Mirage,
        };

    /// <summary>A thing that the scroll shop sells one by one. What it is good for, it says itself.</summary>
    static ScrollItemConfigData Ware(ScrollItemType type, int id, string name, int scrolls) =>
        new()
        {
            ItemType = type,
            Title = name,
            Cost = scrolls,
            Quantity = 1,
            ItemId = id,
        };

    /// <summary>
    /// Whatever the feature is, the alternative is the same 15 gems, so the runner of feature 3 and
    /// the hat of feature 1 are replaced alike. The index has to differ from entry to entry, as the
    /// title and the position are the same for all and do not tell them apart.
    /// </summary>
    static FeaturedRewardConfigData Feature(int index, int videos, RewardData reward) =>
        new()
        {
            FeatureIndex = index,
            // The title names no thing, as a player who has the reward already gets another one.
            FeaturedRewardTitle = "本周好礼",
            NoOfAdsRequired = videos,
            DisplayPositon = 1,
            RewardList = [reward],
            AlternateRewardList = [Gems(15)],
        };

    /// <summary>What a player gets who has the thing already.</summary>
    static DuplicateItemRewardData Instead(RewardType type, int id, RewardData reward) =>
        new()
        {
            ItemType = type,
            ItemValue = id,
            DuplicateItemRewardList = [reward],
        };

    /// <summary>
    /// Only the upper end is kept, so the lower end of a step follows from the entry before it:
    /// with 5, 15 and 99 the silver chest begins where bronze ends at 5. The entries therefore have
    /// to stay in rising order.
    /// </summary>
    static ChestBoundary UpTo(int value, string chest) => new() { UpToValueBoundary = value, ChestID = chest };

    /// <summary>
    /// The star type is stored with its rewards, so an entry says by itself which result it belongs
    /// to. One result may give several things: three stars list gold, a gem and scrolls.
    /// </summary>
    static StarRewardData Stars(RewardStarType stars, params List<RewardData> rewards) =>
        new() { StarType = stars, RewardDataList = rewards };

    /// <summary>
    /// Nothing in the record tells which step of the streak it is for, unlike Stars and UpTo, which
    /// carry a type or a bound. Its place in the list is the only difference, so moving an entry
    /// changes its meaning.
    /// </summary>
    static StreakRewardData Streak(params List<RewardData> rewards) => new() { RewardDataList = rewards };

    /// <summary>
    /// The icon is chosen from the amount, so a changed amount brings its fitting picture without
    /// further work. The amount itself is not checked here. Each call makes a new record, and two
    /// entries with the same sum share nothing.
    /// </summary>
    public static RewardData Gold(int amount) =>
        new()
        {
            Type = RewardType.Coins,
            Value = amount,
            IconSpriteName = ZPGlobals.GetCoinsSpriteName(amount),
        };

    /// <summary>The first of these that the player lacks.</summary>
    static RewardData Thing(RewardType type, params ReadOnlySpan<int> ids) =>
        new()
        {
            Type = type,
            Value = ids[0],
            FallbackIds = [.. ids[1..]],
        };

    /// <summary>
    /// Sets no icon name, unlike Gold and Gems, so whatever shows this reward has to find its
    /// picture by the type.
    /// </summary>
    static RewardData Scrolls(int amount) => new() { Type = RewardType.Scroll, Value = amount };

    /// <summary>
    /// Works like Gold but asks for the gem picture, which has steps of its own; building the coins
    /// and gems through these two methods keeps type and icon from drifting apart.
    /// </summary>
    public static RewardData Gems(int amount) =>
        new()
        {
            Type = RewardType.Gems,
            Value = amount,
            IconSpriteName = ZPGlobals.GetGemsSpriteName(amount),
        };

    /// <param name="minutes">How long its buff lasts.</param>
    static DCGroupConfigData Group(int id, DCBuffType buff, string description, int value, double minutes, params string[] totems) =>
        new()
        {
            id = id,
            buffType = buff,
            buffDescription = string.Format(description, value, Amounts.Share(value)),
            buffValue = value,
            buffDuration = minutes,
            DCTotemList =
            [
                .. totems.Select(
                    (totem, i) =>
                        new DCTotemConfigData
                        {
                            totemId = id * 10 + i,
                            totemTitle = totem,
                            iconName = "totem_" + totem.ToLowerInvariant(),
                        }
                ),
            ],
        };
}
