/*
 * Sets at most one barrel on a track piece, through the same PieceItems state that the coin rows
 * use, so that a piece holds one or the other. AddBarrel does not look at AreWanted, so its caller
 * has to ask first.
 */
using static Zephyrine.TrackPieceDefinition;

namespace Zephyrine;

/// <summary>Puts barrels on the track in place of coins, for a runner that is an izodod.</summary>
static class Barrels
{
    const float MinDistanceBetweenBarrels = 50;

    public static bool AreWanted => PotionsManager.Instance.IsPotionActivated(EPotiontype.VevizIzodod);

    /// <summary>What such a runner cannot use.</summary>
    public static bool Replace(BonusItemType type) => AreWanted && (type is BonusItemType.Vacuum or BonusItemType.Boost or BonusItemType.Shield);

    /// <summary>True when the piece gets one.</summary>
    public static bool AddBarrel(this TrackPiece piece)
    {
        var items = piece.Items;
        if (items.PlacedBonusItemCategory != PieceItems.BonusItemCategory.None || items.DistanceSinceLastCoinRun < MinDistanceBetweenBarrels
            || piece.CurrCoinPlacement == CoinPlacement.None || piece.Definition.IsTurn || piece.GetMainPath() is not { Length: > 1 } path) return false;
        // A path of two points gives middle 1, so the barrel lies halfway between points 0 and 1.
        int middle = path.Length / 2;
        var place = (path[middle - 1] + path[middle]) / 2;
        float height = BonusItemProtoData.SharedInstance.BonusItemPlacementHeight;
        var type = World.Current.Random.Next(2) == 0 ? BonusItemType.YellowBarrelPortion : BonusItemType.GoldBarrelPortion;
        PickupManager.Instance?.Ask(new(place + new Vector3(0, height, 0), Space.Look(path[middle - 1] - path[middle]), type, piece, height, Time.Now));
        // Marks the piece as taken; the zeroed distance then holds off the next barrel and
        // ordinary coin row.
        items.PlacedBonusItemCategory = PieceItems.BonusItemCategory.Pickups;
        items.DistanceSinceLastCoinRun = 0;
        return true;
    }
}
