using static Zephyrine.TrackPieceDefinition;

namespace Zephyrine;

/// <summary>Puts barrels on the track in place of coins, for a runner that is an izodod.</summary>
static class Barrels
{
    const float MinDistanceBetweenBarrels = 50;

    /// <summary>Metres by which barrels lie lower than other pickups, and by which they are above the path of a zip line.</summary>
    const float LessThanPickups = 1,
        OnZipLine = 2.05f;

    static bool IsOn => PotionsManager.Instance.Active is { WantsBarrels: true };

    /// <summary>Where an izodod cannot run, coins lie as usual.</summary>
    public static bool AreWantedOn(TrackPiece piece) =>
        IsOn && PotionsManager.Instance.Active!.WorksIn(piece.Creator!.GetZoneInfo(piece.GetZoneID()));

    /// <summary>Whether a power is useless to an izodod, so that a barrel takes its place.</summary>
    public static bool Replace(BonusItemType type) => IsOn && (type is BonusItemType.Vacuum or BonusItemType.Boost or BonusItemType.Shield);

    /// <summary>Puts a barrel on the piece; false where none may lie.</summary>
    public static bool AddBarrel(this TrackPiece piece, TrackCreator creator)
    {
        var (items, zone) = (piece.Items, creator.GetZoneInfo(piece.GetZoneID()));
        if (
            items.PlacedBonusItemCategory != PieceItems.BonusItemCategory.None
            || items.DistanceSinceLastCoinRun < MinDistanceBetweenBarrels
            || piece.CurrCoinPlacement == CoinPlacement.None
            // A runner who leaps on stairs passes above or below a barrel.
            || piece.Definition is { IsTurn: true } or { IsStairs: true }
            || piece.GetMainPath() is not { Length: > 1 } path
            || piece.ChooseCoinPlacementForPiece(piece.CurrCoinPlacement, creator, zone) is not { } lane
        )
            return false;
        int middle = path.Length / 2;
        var place = (path[middle - 1] + path[middle]) / 2;
        var way = Space.Unit(path[middle] - path[middle - 1]);
        float aside = piece.Definition.IsZipLine ? 0 : CoinRows.LaneSide(lane) * CoinRows.OffsetIn(zone);
        float height = piece.Definition.IsZipLine
            ? OnZipLine
            : items.LastCoinPlacementHeight
                + (
                    zone?.CoinSettings.BonusItemHeightAboveGround is > 0 and var own
                        ? own
                        : BonusItemProtoData.SharedInstance.BonusItemPlacementHeight - LessThanPickups
                );
        var type = World.Current.Random.Next(2) == 0 ? BonusItemType.YellowBarrelPortion : BonusItemType.GoldBarrelPortion;
        PickupManager.Instance?.Ask(
            new(
                place + Vector3.Cross(Vector3.UnitY, way) * aside + new Vector3(0, height, 0),
                Space.Look(-way),
                type,
                piece,
                height,
                Time.Now
            )
        );
        items.PlacedBonusItemCategory = PieceItems.BonusItemCategory.Barrels;
        items.DistanceSinceLastCoinRun = 0;
        return true;
    }
}
