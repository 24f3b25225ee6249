/*
 * Tells how runs end, and makes the data for one character from two fixed tables. One table says
 * which poses are photographed, the other ties a kind of death to a picture's name and its
 * messages. Of poses a copy of the model once per picture, and then turns the whole second table
 * into death data. Tells answers whether a kind of death has an entry there.
 */
namespace Content;

/// <summary>How runs end: what is said, and a picture of the poor runner.</summary>
static class Endings
{
    /// <summary>A clip, and the share of it at which the picture is taken.</summary>
    static readonly (string Name, string Clip, float Share, float Turn)[] _pictures =
    [
        ("Flat", "DeathSplat", 0.5f, 35),
        ("Falling", "DeathFall", 0.4f, 30),
        ("Dizzy", "Stumble", 0.35f, 25),
    ];

    /// <summary>
    /// The second value must be a name from the table of pictures, as it becomes the SpriteName.
    /// Nothing checks this. Give a type one entry: Of copies rows as they are, so a repeated type
    /// would appear twice.
    /// </summary>
    static readonly (DeathTypes Type, string Picture, string[] Messages)[] _all =
    [
        (
            DeathTypes.Fall,
            "Falling",
            [
                "路停下了，你没停",
                "风景再好，也要看路",
                "会飞的话，刚才那步就对了",
                "脚比路快了一步",
                "地心引力一比零领先",
                "这一段明年才修好",
            ]
        ),
        (
            DeathTypes.Eaten,
            "Dizzy",
            ["异兽说：明天还来玩", "它们只是想抱抱你", "跑得慢的，都被舔了一脸", "跑了一路，它们也喘坏了", "鞋子它们玩够了就还"]
        ),
        (DeathTypes.Fire, "Dizzy", ["裤脚有点烫", "这地板真暖和", "下次记得跳起来"]),
        (DeathTypes.MineDuck, "Flat", ["低头，就差那么一点", "横梁没有让路的习惯"]),
        (DeathTypes.MineLedge, "Falling", ["车没到站，你先下了", "身子该往另一边靠"]),
        (DeathTypes.Mine, "Flat", ["矿车到站，乘客请下车", "这条轨道去年就停运了"]),
        (DeathTypes.Wheel, "Flat", ["轮子转得比你快", "轮子可不会刹车"]),
        (DeathTypes.WaterLeft, "Falling", ["水有点凉", "鱼儿向你问好"]),
        (DeathTypes.WaterRight, "Falling", ["扑通！", "泳衣忘在家里了？"]),
        (DeathTypes.Ledge, "Falling", ["边上风大", "路只有这么宽"]),
        (DeathTypes.SceneryTree, "Flat", ["树先来的", "树叶都笑得掉下来了"]),
        (DeathTypes.SceneryRock, "Flat", ["石头赢了", "那块石头站了一千年，没人撞过它"]),
        (DeathTypes.DeathThrow, "Falling", ["飞得真远", "着陆姿势还要再练"]),
    ];

    public static bool Tells(DeathTypes death) => Array.Exists(_all, ending => ending.Type == death);

    /// <summary>The endings of a character, with pictures of its model.</summary>
    public static CharacterDeathData Of(SceneObject template)
    {
        // A copy is posed, so the template keeps its own pose. It lives until the last picture is
        // taken.
        var runner = SceneObject.Instantiate(template);
        var player = runner.Get<AnimationPlayer>()!;
        List<Sprite> pictures = [];
        foreach (var (name, clip, share, turn) in _pictures)
        {
            // The order matters: the clip is started, moved to its share, and sampled so that the
            // bones take the pose before the portrait is drawn. For Flat that is DeathSplat at
            // 0.5, seen with a turn of 35.
            player.Play(clip);
            player[clip]!.Share = share;
            player.Sample();
            pictures.Add(Sprite.Of(Portrait.Draw(name, runner, turn)));
        }
        runner.DestroyNow();
        return new()
        {
            DeathPortraitSpriteAtlas = new() { Name = template.Name, Sprites = pictures },
            DeathDataList =
            [
                .. _all.Select(e => new DeathData
                {
                    DeathType = e.Type,
                    SpriteName = e.Picture,
                    MessageChoices = [.. e.Messages],
                }),
            ],
        };
    }
}
