/*
 * Lists the hats with their perks and turns the list into recipes for bundles, portraits and
 * placements. Each row of _all goes through Hat, which completes the info and pairs it with a
 * method of HatShapes. Recipes and Portraits both call Model, but only inside their lambdas, so
 * loading the class builds no shape. Placements lists each hat for each runner at scale 1, or 1.08
 * for TinClank and for runners whose parent he is. Static fields are initialised from top to
 * bottom, so _all has to stay above Recipes.
 */
namespace Content;

/// <summary>All hats, each in a bundle of its own, with the perks that they bring.</summary>
public static class Hats
{
    /// <summary>The numbers of hats, by which saves and rewards know them. A new hat takes the next one.</summary>
    public const int Straw = 1,
        Flowers = 2,
        Woolly = 3,
        Mushroom = 4,
        Chef = 5,
        Ranger = 6,
        Duck = 7,
        Pirate = 8,
        Lantern = 9,
        Wizard = 10,
        Horns = 11,
        Crown = 12,
        Paper = 13,
        Scholar = 14,
        Candle = 15;
    const float ShadeReach = 0.25f;

    /// <summary>
    /// The marks in a text must suit the numbers of its row, as Amounts.Perk gets both: {0} goes
    /// with a count or distance in perkFactorPrimary, {1} stands only where perkFactorSecondary is
    /// set, and {2} only in rows with Perks.PowerUpBar. Pass shapes as named methods, not as
    /// lambdas, since Hat makes names from Method.Name.
    /// </summary>
    static readonly (AttachmentBundleInfo Info, Func<Carver, Shape> Shape)[] _all =
    [
        Hat(
            Straw,
            "草帽",
            "每跳跃{0}次，送你一面护盾",
            HatShapes.Straw,
            new()
            {
                PerkType = Perks.Jump,
                PowerType_Jump = Jump.ShieldJumper,
                perkFactorPrimary = 15,
            }
        ),
        Hat(Flowers, "花环", "护盾技能多撑{2}时间", HatShapes.Flowers, Stronger(PowerUp.Shield, 20)),
        Hat(
            Woolly,
            "毛线帽",
            "每滑过{0}道障碍，能量槽涨{1}",
            HatShapes.Woolly,
            new()
            {
                PerkType = Perks.Sliding,
                PowerType_Sliding = Sliding.SlidingUnder,
                perkFactorPrimary = 4,
                perkFactorSecondary = 50,
            }
        ),
        Hat(
            Mushroom,
            "蘑菇帽",
            "每跳跃{0}次，磁铁为你吸来金币",
            HatShapes.Mushroom,
            new()
            {
                PerkType = Perks.Jump,
                PowerType_Jump = Jump.MagneticJumper,
                perkFactorPrimary = 15,
            }
        ),
        Hat(
            Chef,
            "厨师帽",
            "{0}米不捡金币，能量槽涨{1}",
            HatShapes.Chef,
            new()
            {
                PerkType = Perks.Running,
                PowerType_Running = Running.NoCoinPowerBar,
                perkFactorPrimary = 600,
                perkFactorSecondary = 50,
            }
        ),
        Hat(
            Ranger,
            "游侠帽",
            "连过{0}处绊脚石，能量槽涨{1}",
            HatShapes.Ranger,
            new()
            {
                PerkType = Perks.Running,
                PowerType_Running = Running.Trickster,
                perkFactorPrimary = 6,
                perkFactorSecondary = 40,
            }
        ),
        Hat(
            Duck,
            "小黄鸭",
            "每滑过{0}道障碍，送你一面护盾",
            HatShapes.Duck,
            new()
            {
                PerkType = Perks.Sliding,
                PowerType_Sliding = Sliding.ShieldedSlide,
                perkFactorPrimary = 4,
            }
        ),
        Hat(Pirate, "海盗帽", "磁铁技能多吸{2}时间", HatShapes.Pirate, Stronger(PowerUp.CoinMagnet, 20)),
        Hat(
            Lantern,
            "红灯笼",
            "{0}米不绊倒，护盾、冲刺、磁铁随机来一个",
            HatShapes.Lantern,
            new()
            {
                PerkType = Perks.Running,
                PowerType_Running = Running.ChaosRunner,
                perkFactorPrimary = 1000,
            }
        ),
        Hat(
            Wizard,
            "巫师帽",
            "带着护盾技能，能量槽涨得快{2}",
            HatShapes.Wizard,
            new()
            {
                PerkType = Perks.PowerUpBar,
                BoostType = Boost.FillSpeed,
                PowerType = PowerUp.Shield,
                perkFactorPrimary = 15,
            }
        ),
        Hat(
            Horns,
            "龙角",
            "每跳跃{0}次，冲刺一段",
            HatShapes.Horns,
            new()
            {
                PerkType = Perks.Jump,
                PowerType_Jump = Jump.BoostJumper,
                perkFactorPrimary = 20,
            }
        ),
        Hat(Crown, "王冠", "冲刺技能多跑{2}的路", HatShapes.Crown, Stronger(PowerUp.Boost, 25)),
        Hat(
            Paper,
            "报纸帽",
            "靠边连跑{0}米，能量槽涨{1}",
            HatShapes.Paper,
            new()
            {
                PerkType = Perks.Running,
                PowerType_Running = Running.FullTilt,
                perkFactorPrimary = 400,
                perkFactorSecondary = 40,
            }
        ),
        Hat(
            Scholar,
            "乌纱帽",
            "{0}米不捡金币，护盾、冲刺、磁铁随机来一个",
            HatShapes.Scholar,
            new()
            {
                PerkType = Perks.Running,
                PowerType_Running = Running.NoCoinPower,
                perkFactorPrimary = 500,
            }
        ),
        Hat(
            Candle,
            "蜡烛帽",
            "每滑过{0}道障碍，冲刺一段",
            HatShapes.Candle,
            new()
            {
                PerkType = Perks.Sliding,
                PowerType_Sliding = Sliding.BoostedSlide,
                perkFactorPrimary = 5,
            }
        ),
    ];

    /// <summary>
    /// For an unknown number Find returns an empty tuple, whose Info is null, and ?. carries that
    /// on to the throw. A saved number without a hat thus ends in an exception, not in an empty
    /// name.
    /// </summary>
    public static string NameOf(int id) =>
        Array.Find(_all, hat => hat.Info.AttachmentId == id).Info?.DisplayName ?? throw new InvalidDataException($"there is no hat {id}");

    public static readonly Recipe[] Recipes = Array.ConvertAll(_all, hat => new Recipe(hat.Info, () =>
    {
        // Record and model both take the bundle name, so the straw hat yields Hats/Hat_Straw and
        // Hats/Models/Hat_Straw. The folders keep the two apart.
        var (model, record) = (Model(hat.Info, hat.Shape), new SceneObject(hat.Info.BundleName));
        record.Add(new CharacterAttachmentData { Prefab = model.Dress(), MenuDataPrefab = model });
        return [("Hats/" + record.Name, record), ("Hats/Models/" + record.Name, model)];
    }));

    /// <summary>
    /// The name comes from the picture's file, straw_hat.png giving straw_hat, so it follows the
    /// name of the shape's method. The ! holds because Hat sets PortraitURL for each row. The
    /// portrait builds a model of its own and does not share the one of the bundle.
    /// </summary>
    internal static IEnumerable<Recipe> Portraits =>
        _all.Select(h => Portrait.Of("Attachments", Path.GetFileNameWithoutExtension(h.Info.PortraitURL!), () => Model(h.Info, h.Shape)));

    /// <summary>How they sit on everybody: heads are alike, but for one of tin.</summary>
    public static readonly Recipe Placements = new("Hats", static () =>
        [
            (
                AttachmentManager.PlacementResource,
                new TextAsset
                {
                    Name = "AttachmentData",
                    Text = AttachmentManager.WritePlacements(
                        _all.ToDictionary(
                            h => h.Info.AttachmentId,
                            _ =>
                                Runners
                                    .Recipes.Select(r => (CharacterDataBundleInfo)r.Info!)
                                    .Select(r => new SpecificCharacterAttachmentData
                                    {
                                        CharacterId = r.CharacterID,
                                        Scale = r.CharacterID == Runners.TinClank || r.ParentID == Runners.TinClank ? 1.08f : 1,
                                    })
                                    .ToList()
                        )
                    ),
                }
            ),
        ]
    );

    /// <summary>
    /// For hats that make a skill last longer: percent becomes the primary factor, so 20 means a
    /// fifth more. Each call makes a new info, which matters because Hat writes into it.
    /// </summary>
    static AttachmentBundleInfo Stronger(PowerUp power, int percent) =>
        new()
        {
            PerkType = Perks.PowerUpBar,
            BoostType = Boost.Duration,
            PowerType = power,
            perkFactorPrimary = percent,
        };

    /// <summary>
    /// Completes the info in place and returns it with its shape, so each row must bring an info of
    /// its own, or a later row would overwrite an earlier one. The right side is worked out before
    /// anything is assigned: Amounts.Perk sees the kind and numbers of the perk, but not yet the id
    /// or name. HatShapes.Straw gives the bundle Hat_Straw and the picture straw_hat.png; renaming
    /// a shape method therefore renames both, and the picture file must follow.
    /// </summary>
    static (AttachmentBundleInfo, Func<Carver, Shape>) Hat(
        int id,
        string name,
        string perk,
        Func<Carver, Shape> shape,
        AttachmentBundleInfo info
    )
    {
        (info.AttachmentId, info.DisplayName, info.PowerDescription, info.BundleName, info.PortraitURL) = (
            id,
            name,
            Amounts.Perk(perk, info),
            "Hat_" + shape.Method.Name,
            $"{shape.Method.Name.ToLowerInvariant()}_hat.png"
        );
        (info.BundleLocation, info.BundleVersion) = (AssetBundleLocation.Shipped, 1);
        return (info, shape);
    }

    /// <summary>
    /// Builds a new model at each call, with a new carver that gets the hat's number, so bundle and
    /// portrait do not depend on which is made first.
    /// </summary>
    static SceneObject Model(AttachmentBundleInfo info, Func<Carver, Shape> shape)
    {
        var model = shape(new(info.AttachmentId) { Unevenness = 0.01f }).ToModel(info.BundleName, ShadeReach);
        // This is the component Hat, not the method above: after new, C# looks only for types.
        model.Add(new Hat());
        model.Add(new HatSway());
        return model;
    }
}
