/*
 * Maps each ware of the classic game to an icon name and a Chinese display name, through one fixed
 * table and a lookup that tolerates wares without an entry.
 */
using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>How the wares of the classic game look and what they are called, in its store and among rewards.</summary>
public static class ClassicWares
{
    /// <summary>
    /// Icons repeat, as "Person" does for the runners and "AngelWings" for two wares, so only the
    /// key identifies a ware. A key entered twice would silently keep its last look.
    /// </summary>
    static readonly Dictionary<StoreItemType, (string Icon, string Name)> _looks = new()
    {
        [kStoreItemVacuum] = ("Magnet", "磁铁"),
        [kStoreItemInvincibility] = ("Shield", "无敌"),
        [kStoreItemBoost] = ("Boost", "加速"),
        [kStoreItemCoinBonus] = ("powerup_coin_bonus", "金币奖励"),
        [kStoreItemCoinValue] = ("coinRed", "贵重金币"),
        [kStoreItemAngelWings] = ("AngelWings", "天使之翼"),
        [kStoreItemHeadStart] = ("headstart", "抢先起跑"),
        [kStoreItemHeadStartMega] = ("headstart_mega", "超级起跑"),
        [kStoreItemPermaWings] = ("AngelWings", "永恒之翼"),
        [kStoreItemPlayerGuy] = ("Person", "探险家"),
        [kStoreItemPlayerGirl] = ("Person", "女飞贼"),
        [kStoreItemPlayerBigB] = ("Person", "大块头"),
        [kStoreItemPlayerChina] = ("Person", "女侠"),
        [kStoreItemPlayerIndi] = ("Person", "学者"),
        [kStoreItemPlayerConquistador] = ("Person", "老船长"),
        [kStoreItemPlayerFootball] = ("Person", "球星"),
        [kStoreItemWallpaperA] = ("Icon_MapGeneric", "壁纸：逃出石门"),
        [kStoreItemWallpaperB] = ("Icon_MapGeneric", "壁纸：河上黄昏"),
        [kStoreItemWallpaperC] = ("Icon_MapGeneric", "壁纸：夜里的眼睛"),
    };

    /// <summary>
    /// A ware without an entry, such as kStoreItemDisableAds, yields two empty strings rather than
    /// null or an exception.
    /// </summary>
    public static (string Icon, string Name) LookOf(StoreItemType item) => _looks.GetValueOrDefault(item, ("", ""));
}
