/*
 * Turns one table of finds into all that the game needs for them: the definitions as text, the
 * pictures, and the config lines that announce the bundles. Things, Categories and Pages derive
 * their numbers from positions in the table, and CollectablesManager.Write joins the three into
 * the text. Icon names and sprite names both come from NameOf, which is how an entry finds its
 * picture. Recipes are created with the class, but their text and drawings are made only when
 * their functions run. Static fields start in the order they are written, so _all and _definitions
 * must stay above the recipes that read them.
 */
namespace Content;

/// <summary>
/// What can be found in the chests of a run. Their numbers are in the saves of players: never give one to another thing. A player who has
/// all of a category gets its hat.
/// </summary>
public static class FindList
{
    /// <summary>
    /// The first is the stride between the numbers of two categories and must fit the length of
    /// _rarities. A fifth thing in a category would take the first number of the next category and
    /// read past the end of _rarities. The second splits nine categories into three pages, and
    /// changing it regroups both the pages and their pictures.
    /// </summary>
    const int ThingsPerCategory = 4,
        CategoriesPerPage = 3;

    /// <summary>Weights in a draw, and coins for one that is sold, from the common to the rare.</summary>
    static readonly (int Weight, int Coins)[] _rarities = [(100, 50), (70, 100), (40, 200), (15, 500)];

    /// <summary>
    /// Order carries meaning here. The place of a category and of a thing within it make up the
    /// thing's number, so new categories belong at the end and nothing may be moved. The place
    /// within a category also picks the rarity, from common to rare, and the last thing lends its
    /// picture to the category. Name becomes the name of a picture bundle, so it has to be unique.
    /// </summary>
    static readonly (
        string Name,
        string Title,
        string Phrase,
        int Hat,
        (string Title, string Description, Func<Carver, Shape> Shape)[] Things
    )[] _all =
    [
        (
            "Tea",
            "茶席",
            "茶香里的旧时光",
            Hats.Straw,
            [
                ("粗陶茶杯", "杯底还留着一圈茶渍", TeaThings.Cup),
                ("竹茶筅", "一百二十根竹丝，一根也不少", TeaThings.Whisk),
                ("紫砂壶", "壶嘴缺了一角，茶却更香", TeaThings.Pot),
                ("百年茶饼", "据说泡一次要等三代人", TeaThings.Cake),
            ]
        ),
        (
            "Kitchen",
            "灶台",
            "哪里有烟火，哪里就有好吃的",
            Hats.Chef,
            [
                ("红辣椒", "越小的越厉害", KitchenThings.Chili),
                ("包子", "还冒着热气，谁刚走？", KitchenThings.Bun),
                ("铜锅", "锅底照得见人影", KitchenThings.Pan),
                ("金饺子", "过年才包的那一只", KitchenThings.Dumpling),
            ]
        ),
        (
            "Sea",
            "海礁",
            "山里怎么会有海的东西？",
            Hats.Pirate,
            [
                ("扇贝", "壳上的纹，是浪画的", SeaThings.Shell),
                ("海星", "它也走了很远的路", SeaThings.Starfish),
                ("旧船锚", "船呢？", SeaThings.Anchor),
                ("黑珍珠", "月亮照不亮的那一颗", SeaThings.Pearl),
            ]
        ),
        (
            "Music",
            "古乐",
            "风一吹，就有声音",
            Hats.Flowers,
            [
                ("竹笛", "少了一个孔，反而好听", MusicThings.Flute),
                ("羊皮鼓", "敲一下，山谷回三下", MusicThings.Drum),
                ("铜铃", "骆驼丢了，铃还在", MusicThings.Bell),
                ("金锣", "一响，全村都醒了", MusicThings.Gong),
            ]
        ),
        (
            "Stars",
            "星象",
            "抬头走路的人留下的",
            Hats.Wizard,
            [
                ("罗盘", "指的不是北，是家", StarThings.Compass),
                ("沙漏", "每一粒都是一步", StarThings.Hourglass),
                ("望远镜", "能看见追你的异兽在打哈欠", StarThings.Telescope),
                ("月亮石", "十五的晚上会发光", StarThings.Moonstone),
            ]
        ),
        (
            "Beasts",
            "异兽",
            "小心，它们会来要回去",
            Hats.Horns,
            [
                ("断角", "长得很快，不必担心", BeastThings.Horn),
                ("大牙", "甜食吃多了，自己掉的", BeastThings.Tooth),
                ("爪印石", "踩下去的时候石头还是软的", BeastThings.Footprint),
                ("异兽蛋", "好像动了一下", BeastThings.Egg),
            ]
        ),
        (
            "Toys",
            "玩具",
            "玩过它们的人，都长大了",
            Hats.Paper,
            [
                ("陀螺", "放手就转，转到今天", ToyThings.Top),
                ("纸风车", "没有风，它也在转", ToyThings.Pinwheel),
                ("拨浪鼓", "咚咚，谁在后面？", ToyThings.Rattle),
                ("大眼风筝", "线断了三百年，它还记得路", ToyThings.Kite),
            ]
        ),
        (
            "Study",
            "书房",
            "写字的人走得很急",
            Hats.Scholar,
            [
                ("毛笔", "笔尖还是湿的", StudyThings.Brush),
                ("砚台", "磨掉过半座山", StudyThings.Inkstone),
                ("折扇", "打开是山，合上是路", StudyThings.Fan),
                ("玉印", "盖一下，路就归你了", StudyThings.Seal),
            ]
        ),
        (
            "Mine",
            "矿洞",
            "越深的地方，越亮",
            Hats.Candle,
            [
                ("铜齿轮", "少一颗牙，照样转", MineThings.Cogwheel),
                ("老油灯", "收工的人忘了吹", MineThings.OilLamp),
                ("紫水晶", "嘘，它还在长", MineThings.Amethyst),
                ("狗头金", "布朗找了它一辈子", MineThings.Nugget),
            ]
        ),
    ];

    /// <summary>
    /// Shared by the recipe and the config line, so that both speak of the same bundle.
    /// </summary>
    static readonly CollectablesBundleInfo _definitions = new()
    {
        ID = 0,
        BundleName = "collectablesdefinition",
        BundleLocation = AssetBundleLocation.Shipped,
        BundleVersion = 1,
    };

    /// <summary>
    /// Written afresh from the table on each read.
    /// </summary>
    public static string Text => CollectablesManager.Write(Things(), Categories(), Pages());

    public static readonly Recipe Definitions = new(_definitions, static () =>
        [("Collectables", new TextAsset { Name = "Collectables", Text = Text })]
    );

    /// <summary>
    /// The index of a thing picks its row in _rarities, so the fourth of each category has weight
    /// 15 and sells for 500 coins. Both kinds of draw use the same weight.
    /// </summary>
    static IEnumerable<CollectableData> Things() =>
        from category in _all.Index()
        from thing in category.Item.Things.Index()
        select new CollectableData
        {
            // The black pearl is thing 3 of category 2, so its number is 2 * 4 + 3 = 11.
            Id = category.Index * ThingsPerCategory + thing.Index,
            Title = thing.Item.Title,
            Description = thing.Item.Description,
            IconName = NameOf(thing.Item.Shape),
            RarityChance = _rarities[thing.Index].Weight,
            RarityChanceSpecial = _rarities[thing.Index].Weight,
            RewardType = CollectableRewardType.Coins,
            RewardAmount = _rarities[thing.Index].Coins,
        };

    /// <summary>
    /// The list of numbers has to agree with the formula in Things: category 2 starts at 2 * 4 and
    /// holds four things, which gives 8, 9, 10 and 11.
    /// </summary>
    static IEnumerable<CollectableCategory> Categories() =>
        _all.Select(
            (category, i) =>
                new CollectableCategory
                {
                    Id = i,
                    Name = category.Name,
                    DisplayName = category.Title,
                    CollectPhrase = category.Phrase,
                    IconName = NameOf(category.Things[^1].Shape),
                    AttachmentId = category.Hat,
                    AttachUnlockDesc = "集齐就送一顶帽子",
                    AttachCongratsTitle = "集齐了！",
                    AttachCongratsDesc = $"{category.Title}集齐，帽子归你了",
                    AttachCongratsQuestion = "现在就戴上吗？",
                    CollectableIdList = [.. Enumerable.Range(i * ThingsPerCategory, category.Things.Length)],
                }
        );

    /// <summary>
    /// Nine categories fall into the pages 0 to 2, 3 to 5 and 6 to 8. The page index picks a
    /// numeral from a string of nine, so a tenth page would throw.
    /// </summary>
    static IEnumerable<CollectableCategoryPage> Pages() =>
        Enumerable
            .Range(0, _all.Length)
            .Chunk(CategoriesPerPage)
            .Select(
                (ids, i) =>
                    new CollectableCategoryPage
                    {
                        ID = i,
                        DisplayName = $"第{"一二三四五六七八九"[i]}册",
                        CategoryIds = [.. ids],
                    }
            );

    /// <summary>
    /// Works because the table holds plain method groups; a lambda there would have no proper name
    /// to give. The class is not part of the result, so two methods of the same name in different
    /// classes would share an icon name. Renaming a method renames entry and picture together.
    /// </summary>
    static string NameOf(Func<Carver, Shape> shape) => shape.Method.Name;

    // Pictures

    const float ShadeReach = 0.3f;

    /// <summary>
    /// Numbers start at 0 for categories and again for pages. Only the name and the type of the
    /// config line tell the two apart.
    /// </summary>
    static CollectablesBundleInfo Bundle(int id, string name) =>
        new()
        {
            ID = id,
            BundleName = name,
            BundleLocation = AssetBundleLocation.Shipped,
            BundleVersion = 1,
        };

    /// <summary>
    /// Nothing is drawn until the recipe runs its function. Each shape then gets a new Carver made
    /// with the same settings, so what one shape does to its carver cannot carry over to the next.
    /// The sprite bears the method's name, which is the IconName the definitions ask for.
    /// </summary>
    static Recipe Pictures(CollectablesBundleInfo info, IEnumerable<Func<Carver, Shape>> shapes) =>
        new(info, () =>
            [
                (
                    info.BundleName,
                    new SpriteAtlas
                    {
                        Name = info.BundleName,
                        Sprites =
                        [
                            .. shapes.Select(shape =>
                                Sprite.Of(
                                    Portrait.Draw(
                                        NameOf(shape),
                                        shape(new(7) { Unevenness = 0.01f }).ToModel(NameOf(shape), ShadeReach),
                                        turn: 28
                                    )
                                )
                            ),
                        ],
                    }
                ),
            ]
        );

    /// <summary>
    /// One bundle for each category, with a sprite for each of its things. The spread runs through
    /// _all at once, when the class is initialised.
    /// </summary>
    public static readonly Recipe[] CategoryPictures =
    [
        .. _all.Select((category, i) => Pictures(Bundle(i, category.Name), category.Things.Select(t => t.Shape))),
    ];

    /// <summary>The picture of a category is that of its most precious thing.</summary>
    public static readonly Recipe[] PagePictures =
    [
        .. _all.Chunk(CategoriesPerPage)
            .Select((page, i) => Pictures(Bundle(i, "CategoryPage" + i), page.Select(category => category.Things[^1].Shape))),
    ];

    /// <summary>
    /// Each bundle needs its line here: one for the definitions, nine for categories and three for
    /// pages, followed by two overrides of the draw. Info is never null for these recipes, since
    /// Pictures always passes one.
    /// </summary>
    public static IEnumerable<ConfigData> Lines =>
        [
            WorldLines.Line<CollectablesDefinitionBundleConfigData>(_definitions),
            .. CategoryPictures.Select(recipe => WorldLines.Line<CollectablesCategoryBundleConfigData>(recipe.Info!)),
            .. PagePictures.Select(recipe => WorldLines.Line<CollectablesCategoryPageBundleConfigData>(recipe.Info!)),
            new CollectablesSystemDropRateOverrideConfigData
            {
                SystemDropRates = new() { [DropRateTypes.Normal] = 50, [DropRateTypes.Special] = 80 },
            },
            // Things that a player lacks come more often, yet the last ones take some weeks.
            new CollectablesDuplicateRarityOverrideConfigData
            {
                NormalDuplicateRarities = new()
                {
                    [0] = 8,
                    [1] = 2,
                    [2] = 1,
                },
                SpecialDuplicateRarities = new()
                {
                    [0] = 8,
                    [1] = 2,
                    [2] = 1,
                },
            },
        ];
}
