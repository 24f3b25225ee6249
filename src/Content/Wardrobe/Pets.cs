/*
 * Turns one table of pets into what the rest of the program needs of them: names, bundle recipes
 * and portraits. When the class is first used, each table row passes through Pet, which completes
 * its info, and Recipes then wraps each row in a function. The figures themselves are built later,
 * when a recipe or portrait calls for them. The name of a row's figure method ties it all
 * together, as bundle and portrait names both come from it.
 */
namespace Content;

/// <summary>All pets, each in a bundle of its own, with the perks that they bring.</summary>
public static class Pets
{
    /// <summary>The numbers of pets, by which saves and rewards know them. A new pet takes the next one.</summary>
    public const int Crane = 1,
        Frog = 2,
        Cub = 3,
        Piglet = 4,
        Firefly = 5,
        Squirrel = 6,
        Dragon = 7,
        Golem = 8;

    /// <summary>
    /// Rows are found by PetId and not by position, but their order is the order of Recipes and
    /// Portraits. If two rows shared a number, NameOf would find just the first.
    /// </summary>
    static readonly (PetBundleInfo Info, Func<SceneObject> Make)[] _all =
    [
        Pet(
            Crane,
            "纸鹤",
            "{0}米不靠边，能量槽涨{1}",
            PetFigures.Crane,
            new()
            {
                PerkType = Perks.Running,
                PowerType_Running = Running.FocussedRunner,
                perkFactorPrimary = 500,
                perkFactorSecondary = 30,
            }
        ),
        Pet(
            Frog,
            "跳跳蛙",
            "每跳跃{0}次，送你一面护盾",
            PetFigures.Frog,
            new()
            {
                PerkType = Perks.Jump,
                PowerType_Jump = Jump.ShieldJumper,
                perkFactorPrimary = 12,
            }
        ),
        Pet(
            Cub,
            "小异兽",
            "{0}米不绊倒，护盾、冲刺、磁铁随机来一个",
            PetFigures.Cub,
            new()
            {
                PerkType = Perks.Running,
                PowerType_Running = Running.ChaosRunner,
                perkFactorPrimary = 800,
            }
        ),
        Pet(
            Piglet,
            "飞天猪",
            "每滑过{0}道障碍，磁铁为你吸来金币",
            PetFigures.Piglet,
            new()
            {
                // A player who owns Granny Po has her pig, too.
                CharacterId = Runners.GrannyPo,
                PerkType = Perks.Sliding,
                PowerType_Sliding = Sliding.MagneticSlide,
                perkFactorPrimary = 4,
            }
        ),
        Pet(
            Firefly,
            "萤火虫",
            "护盾技能多撑{2}时间",
            PetFigures.Firefly,
            new()
            {
                PerkType = Perks.PowerUpBar,
                BoostType = Boost.Duration,
                PowerType = PowerUp.Shield,
                perkFactorPrimary = 20,
            }
        ),
        Pet(
            Squirrel,
            "小松鼠",
            "带着护盾技能，能量槽涨得快{2}",
            PetFigures.Squirrel,
            new()
            {
                PerkType = Perks.PowerUpBar,
                BoostType = Boost.FillSpeed,
                PowerType = PowerUp.Shield,
                perkFactorPrimary = 10,
            }
        ),
        Pet(
            Dragon,
            "小金龙",
            "冲刺技能多跑{2}的路",
            PetFigures.Dragon,
            new()
            {
                PerkType = Perks.PowerUpBar,
                BoostType = Boost.Duration,
                PowerType = PowerUp.Boost,
                perkFactorPrimary = 20,
            }
        ),
        Pet(
            Golem,
            "小石灵",
            "每跳跃{0}次，磁铁为你吸来金币",
            PetFigures.Golem,
            new()
            {
                PerkType = Perks.Jump,
                PowerType_Jump = Jump.MagneticJumper,
                perkFactorPrimary = 12,
            }
        ),
    ];

    /// <summary>
    /// For an unknown number, Find gives an empty tuple whose Info is null, which ends in the
    /// exception: 2 gives 跳跳蛙, 9 throws.
    /// </summary>
    public static string NameOf(int id) =>
        Array.Find(_all, pet => pet.Info.PetId == id).Info?.DisplayName ?? throw new InvalidDataException($"there is no pet {id}");

    /// <summary>
    /// Must stay below _all: static fields are set in the order of the text, and ConvertAll throws
    /// on a null array.
    /// </summary>
    public static readonly Recipe[] Recipes = Array.ConvertAll(_all, pet => new Recipe(pet.Info, () =>
    {
        // Make runs here, inside the function, so loading the class builds no figure.
        var (model, record) = (pet.Make(), new SceneObject(pet.Info.BundleName));
        record.Add(new CharacterPetData { Prefab = model.Dress(), MenuDataPrefab = model });
        return [("Pets/" + record.Name, record), ("Pets/Models/" + record.Name, model)];
    }));

    /// <summary>
    /// Lazy, so each pass over it calls Portrait.Of again. The URL can't be null, as Pet sets it.
    /// </summary>
    internal static IEnumerable<Recipe> Portraits =>
        _all.Select(p => Portrait.Of("Pets", Path.GetFileNameWithoutExtension(p.Info.PortraitURL!), p.Make, turn: 32));

    /// <summary>
    /// Pass a named method as make: PetFigures.Crane gives "Pet_Crane" and "crane.png", so renaming
    /// it renames both. The perk factors must already be in info, since Amounts.Perk reads it
    /// before the fields here are assigned.
    /// </summary>
    static (PetBundleInfo, Func<SceneObject>) Pet(int id, string name, string perk, Func<SceneObject> make, PetBundleInfo info)
    {
        (info.PetId, info.DisplayName, info.PowerDescription, info.BundleName, info.PortraitURL) = (
            id,
            name,
            Amounts.Perk(perk, info),
            "Pet_" + make.Method.Name,
            make.Method.Name.ToLowerInvariant() + ".png"
        );
        (info.BundleLocation, info.BundleVersion) = (AssetBundleLocation.Shipped, 1);
        // This is the caller's own object, filled in place, so each pet needs a new one.
        return (info, make);
    }
}
