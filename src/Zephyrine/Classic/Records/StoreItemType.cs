/*
 * Numbers the goods of the classic shop: a member's position is the index of its level in
 * cPlayerRecord.storeItemLevel and kStoreItemCount, being last, sets that list's length, so
 * reordering would hand saved levels to other goods.
 */
namespace Zephyrine;

/// <summary>What the classic game sells, by the number under which the save counts it.</summary>
public enum StoreItemType
{
    kStoreItemAngelWings, kStoreItemHeadStart, kStoreItemHeadStartMega, kStoreItemPermaWings, kStoreItemConsumable5, kStoreItemVacuum, kStoreItemInvincibility,
    kStoreItemCoinBonus, kStoreItemCoinValue, kStoreItemBoost, kStoreItemPowerup6, kStoreItemPowerup7, kStoreItemPowerup8, kStoreItemPowerup9, kStoreItemPowerup10,
    kStoreItemPlayerGuy, kStoreItemPlayerGirl, kStoreItemPlayerBigB, kStoreItemPlayerChina, kStoreItemPlayerIndi, kStoreItemPlayerConquistador, kStoreItemDisableAds,
    kStoreItemPlayerFootball, kStoreItemWallpaperA, kStoreItemWallpaperB, kStoreItemWallpaperC, kStoreItemWallpaperD, kStoreItemWallpaperE, kStoreItemCount,
}
