/*
 * Picks at most one power, gem, chest or totem for a piece and hands the wish to PickupManager,
 * which makes the item in a later Update. PieceItems.Place calls AddBonusItems after it has
 * counted the distances on and before it places coins, and a true result sets the distance since
 * the last bonus item back to 0. IsBlocked reads those distances and both neighbours, so the next
 * piece must be attached by then.
 */
namespace Zephyrine;

/// <summary>Chooses where on a piece of the track a power, gem or chest may lie, and asks for one.</summary>
static class PickupPlacement
{
    /// <summary>Metres off the middle on a ledge.</summary>
    const float BonusLedgeLeftRightAdjust = 0.375f;

    /// <summary>Puts a power, gem or chest on the piece; false where none may lie.</summary>
    public static bool AddBonusItems(this TrackPiece piece, TrackCreator creator)
    {
        if (PickupManager.Instance is not { } manager)
            return false;
        var zone = creator.GetZoneInfo(piece.GetZoneID())?.CoinSettings ?? new();
        // The order matters: a scripted type skips the distance and neighbour rules, and GetsTotem
        // changes the totem state, so it is asked only once the piece is known to be free.
        var type =
            piece.EnterPiece is { ForcePickupPlacementOnTrackPiece: true, PickupTypeToPlace: not BonusItemType.None and var scripted }
                ? scripted
            : IsBlocked(piece, creator, zone) || BonusItemProtoData.SharedInstance.ProbabilityBonusItem <= 0 ? BonusItemType.None
            : GetsTotem(piece) ? BonusItemType.Totem
            : manager.DeterminePickupItemTypeToPlace();
        if (type == BonusItemType.None || Barrels.Replace(type) || piece.GetMainPath() is not { Length: > 1 } path)
            return false;

        float height =
            zone.BonusItemHeightAboveGround > 0
                ? zone.BonusItemHeightAboveGround
                : BonusItemProtoData.SharedInstance.BonusItemPlacementHeight;
        // With two points the item lies halfway between them; with five, middle is 2, so it lies
        // on path[2] and back points towards path[1].
        int middle = path.Length / 2;
        var place = path.Length == 2 ? (path[0] + path[1]) / 2 : path[middle];
        var back = Space.Unit(path[middle - 1] - path[middle]);
        // If back is (0, 0, 1), a left ledge moves the item by +0.375 on x and a right ledge by
        // -0.375.
        if (piece.Definition.IsLedgeLeft)
            place += Vector3.Cross(Vector3.UnitY, back) * BonusLedgeLeftRightAdjust;
        if (piece.Definition.IsLedgeRight)
            place -= Vector3.Cross(Vector3.UnitY, back) * BonusLedgeLeftRightAdjust;
        manager.Ask(new(place + new Vector3(0, height, 0), Space.Look(back), type, piece, height, Time.Now));
        piece.Items.PlacedBonusItemCategory = PieceItems.BonusItemCategory.Pickups;
        return true;
    }

    static bool GetsTotem(TrackPiece piece)
    {
        var totems = PlayerServices.Current.Totems;
        if (!piece.CurrCanSpawnTotem || !totems.AreLeft || piece.Items.DistanceSinceLastTotem <= totems.MinDistance)
            return false;
        // Next(100) gives 0 to 99, so a frequency of 30 lets 30 draws in 100 pass; an overdue
        // totem passes whatever the draw.
        if (World.Current.Random.Next(100) >= piece.Variation.TotemFrequency && !totems.IsOverdue())
            return false;
        totems.OnPlaced();
        return true;
    }

    static bool IsBlocked(TrackPiece piece, TrackCreator creator, CoinPlacementSettings zone)
    {
        var settings = BonusItemProtoData.SharedInstance;
        var kind = piece.Definition;
        // Either flag, the zone's or the creator's, lifts this ban, but zip lines stay barred
        // below.
        bool wrongKind =
            !zone.UseTrackDefinitonsForAllowingBonus
            && !creator.UseTrackDefinitonsForAllowingBonus
            && (kind.IsMine || kind.IsTurn || kind.IsStairs || kind.IsWaterSlide || kind.IsSlideUnder);
        // A distance equal to its minimum is enough, and a missing neighbour blocks nothing.
        return wrongKind
            || kind.IsZipLine
            || !settings.AllowBonusItems
            || !piece.CurrCanSpawnPowerup
            || piece.Items.PlacedBonusItemCategory != PieceItems.BonusItemCategory.None
            || piece.Items.DistanceSinceLastBonusItem < settings.MinDistanceBetweenBonusItems
            || piece.DistanceSinceLastMandatoryTurn < settings.MinDistanceAfterTurn
            || piece.DistanceSinceLastZipline < settings.MinDistanceAfterZipline
            || BelongsToLesson(piece)
            || piece.GetNextPieceOnMain() is { } next && (next.Definition.IsJumpOver || next.IsSlideUnder || BelongsToLesson(next))
            || piece.PreviousTrackPiece is { } previous
                && (previous.Definition.IsJumpOver || previous.IsSlideUnder || previous.Definition.IsStairs);
    }

    /// <summary>
    /// Nothing lies in or before a lesson: a dash would carry the player past what he shall learn, and other powers end where the lesson
    /// begins.
    /// </summary>
    static bool BelongsToLesson(TrackPiece piece) => piece.Pacing is ZP2TutorialTrackPacing;
}
