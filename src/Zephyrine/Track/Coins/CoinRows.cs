/*
 * Walks the main path of a piece and asks CoinManager for a coin at even steps, in one lane.
 * AddCoinsToTrack first decides whether the piece may have coins, then picks lane, height and
 * stretch of path, then places coin after coin. A run can cross several pieces: its count, last
 * lane and distance live in PieceItems, so pieces must be handled in track order. DropToGround
 * fits a coin to the piece's collider, and KindOf gives its value from the run's count.
 */
using static Zephyrine.TrackPieceDefinition;

namespace Zephyrine;

/// <summary>Lays rows of coins along the pieces of the track, one each metre.</summary>
static class CoinRows
{
    const float Spacing = 1,
        FirstCoin = 0.5f;

    /// <summary>Metres aside in the outer lanes.</summary>
    const float DefaultCoinMaxHorizOffset = 0.85f,
        ZipLineOffset = 0.8f;
    const float ZipLineHeight = 3.2f;

    /// <summary>Segments at the ends of a zip line where the runner climbs up and lets go.</summary>
    const int ZipLineStart = 8,
        ZipLineEnd = 6;

    /// <summary>Metres above the path from which the ground below a coin is looked for, and how far down.</summary>
    const float GroundAbove = 4.48f,
        GroundDepth = 1000;

    /// <summary>Degrees between two coins of a row.</summary>
    const float TurnStep = 36,
        FirstTurn = -90;

    /// <summary>True when the row goes on over this piece, even if it is too short for a coin.</summary>
    public static bool AddCoinsToTrack(this TrackPiece piece, TrackCreator creator)
    {
        var kind = piece.Definition;
        var items = piece.Items;
        var settings = BonusItemProtoData.SharedInstance;
        var zone = creator.GetZoneInfo(piece.GetZoneID());
        var rules = zone?.CoinSettings ?? new();
        var script = piece.EnterPiece is { ForceCoinsPlacementOnTrackPiece: true } order ? order : null;
        bool forced = script is not null;
        // An order for Any keeps the piece's own placement; an order for None still leads to no
        // coins.
        var allowed = script is { CoinPlacementLocation: not CoinPlacement.Any and var wanted } ? wanted : piece.CurrCoinPlacement;

        // Even a forced row is refused on these kinds, unless the zone or the creator leaves the
        // decision to the track definitions.
        bool wrongKind =
            !rules.UseTrackDefinitonsForAllowingCoins
            && !creator.UseTrackDefinitonsForAllowingCoins
            && (kind.IsStumble || kind.IsMandatoryTurn || kind.IsJumpOver);
        // Force overrides only AllowCoins and the distance between runs. The lane is chosen last,
        // once the other tests have passed, and a refusal here leaves the run's state as it was.
        if (
            wrongKind
            || piece.GetMainPath() is not { Length: > 1 } path
            || allowed == CoinPlacement.None
            || !settings.AllowCoins && !forced
            || items.PlacedBonusItemCategory != PieceItems.BonusItemCategory.None
            || !forced && !kind.IsZipLine && items.DistanceSinceLastCoinRun < settings.MinDistanceBetweenCoinRuns
            || piece.ChooseCoinPlacementForPiece(allowed, creator, zone) is not { } lane
        )
            return false;

        // Must be worked out before LastCoinPlacement is overwritten. A run going from Center to
        // Left puts its first coin here at -0.5 and the rest at -1; a new run starts right in its
        // lane.
        float firstSide =
            items.CoinRunCoinCount > 0 && items.LastCoinPlacement != lane ? HalfWay(items.LastCoinPlacement, lane) : LaneSide(lane);
        items.LastCoinPlacement = lane;

        bool isArc = kind.IsJumpOver || kind.IsStumble;
        float height =
            kind.IsZipLine ? ZipLineHeight
            : isArc ? settings.ArcMaxHeight
            : rules.HeightAboveGround > 0 ? rules.HeightAboveGround
            : items.LastCoinPlacementHeight;
        float offset = kind.IsZipLine ? ZipLineOffset : OffsetIn(zone);
        // Segment i joins points i and i + 1, so the end is exclusive. A zip line of 20 points
        // uses segments 8 to 13; one that is too short gets an empty range and no coins.
        int from = kind.IsZipLine ? ZipLineStart : 0,
            to = kind.IsZipLine ? Math.Max(path.Length - ZipLineEnd, from) : path.Length - 1;

        float total = 0;
        for (int i = from; i < to; i++)
            total += Vector3.Distance(path[i], path[i + 1]);
        // A stretch of 10 m has ceil(9.5) = 10 places, from 0.5 to 9.5 m; below half a metre there
        // are none.
        float most = CoinSetManager.GlobalCoinDropPercentage * 0.01f * MathF.Max(MathF.Ceiling((total - FirstCoin) / Spacing), 0);

        // Both are measured from the start of the stretch, not of the segment, so the spacing
        // holds across joints: with segments of 0.8 m, the coin at 1.5 m lies 0.7 m into the
        // second.
        float walked = 0,
            next = FirstCoin,
            arcBase = 0;
        int placed = 0;
        for (int i = from; i < to; i++)
        {
            var way = path[i + 1] - path[i];
            float length = way.Length();
            // A segment of length zero gives NaN here, but next has already reached walked, so the
            // loop below places nothing with it.
            way /= length;
            for (; next < walked + length; next += Spacing)
            {
                float aside = placed == 0 ? firstSide : LaneSide(lane);
                // For a way along +Z the cross product is +X, so a positive side lies there. It is
                // not normalized, so the offset shrinks on a slope.
                var place = path[i] + way * (next - walked) + Vector3.Cross(Vector3.UnitY, way) * (offset * aside);
                if (placed == 0)
                    arcBase = place.Y;
                // Coins over an obstacle all take their height from the first one, whatever the
                // path does below them.
                if (isArc)
                    place.Y = arcBase + height;
                else if (piece.TieToGroundCollider is not { } ground)
                    place.Y += height;
                else if (DropToGround(ground, ref place))
                    place.Y += height / 2;
                else
                {
                    KorvexLog.Error(
                        "Track",
                        "TrackPiece::AddCoinsToTrack() - unable to raytrace through piece {0} - skipping!!!",
                        piece.Object.Name
                    );
                    return false;
                }
                CoinManager.Instance?.Ask(
                    new(
                        place,
                        Space.FromAngles(0, TurnStep * placed + FirstTurn, 0),
                        KindOf(items.CoinRunCoinCount, settings),
                        piece,
                        height,
                        Time.Now
                    )
                );
                // Set only with a coin, so a piece too short for one stays free for other items.
                items.PlacedBonusItemCategory = PieceItems.BonusItemCategory.Coins;
                creator.CoinHistory.Add(lane);
                items.CoinRunCoinCount++;
                placed++;
                if (most < placed)
                    return EndPiece();
                // An ordinary run may stop in the middle of a piece. Forced rows and zip lines
                // fill their whole stretch, and a zip line checks the limit afterwards, in
                // EndPiece.
                if (!forced && !kind.IsZipLine && EndRun())
                    return true;
            }
            walked += length;
        }
        return EndPiece();

        bool EndRun()
        {
            if (items.CoinRunCoinCount < settings.MaxCoinsPerRun)
                return false;
            // Starts the gap that MinDistanceBetweenCoinRuns asks for before the next ordinary
            // row.
            items.DistanceSinceLastCoinRun = 0;
            return true;
        }

        bool EndPiece()
        {
            if (kind.IsZipLine)
                EndRun();
            return true;
        }
    }

    /// <summary>
    /// A zone without an offset above zero gets the default.
    /// </summary>
    internal static float OffsetIn(RegionZoneInfo? zone) =>
        zone?.CoinSettings.MaxHorizontalOffset is > 0 and var own ? own : DefaultCoinMaxHorizOffset;

    internal static float LaneSide(CoinPlacement lane) =>
        lane switch
        {
            CoinPlacement.Left => -1,
            CoinPlacement.Right => 1,
            _ => 0,
        };

    /// <summary>Where the first coin lies that leads from one lane to the next.</summary>
    static float HalfWay(CoinPlacement from, CoinPlacement to) =>
        from switch
        {
            CoinPlacement.Left => -0.5f,
            CoinPlacement.Right => 0.5f,
            CoinPlacement.Center => to == CoinPlacement.Left ? -0.5f : 0.5f,
            _ => 0,
        };

    /// <summary>
    /// Casts straight down, on the layer of the ground only. On a miss the place stays unchanged
    /// and the caller gives up the piece.
    /// </summary>
    static bool DropToGround(MeshCollider ground, ref Vector3 place)
    {
        // The piece may still be switched off: it stands too far ahead to be seen.
        if (
            !Physics.Ray(place + new Vector3(0, GroundAbove, 0), -Vector3.UnitY, GroundDepth, 1 << ground.Object.Layer, out var hit, ground)
        )
            return false;
        if (ReferenceEquals(hit.Collider, ground))
            place = hit.Point;
        return true;
    }

    /// <summary>The value of a coin by its number in the row: two small ones, two great ones and a single.</summary>
    static BonusItemType KindOf(int number, BonusItemProtoData settings)
    {
        var great =
            settings.AllowTripleCoins ? BonusItemType.CoinTriple
            : settings.AllowDoubleCoins ? BonusItemType.CoinDouble
            : BonusItemType.Coin;
        var small = (settings.AllowDoubleCoins, settings.AllowTripleCoins) switch
        {
            (true, true) => BonusItemType.CoinDouble,
            (false, true) => BonusItemType.CoinTriple,
            _ => BonusItemType.Coin,
        };
        // The count runs on across pieces, and so does the pattern. With both kinds allowed it is
        // double, double, triple, triple, single; with doubles only, single, single, double,
        // double, single; with triples only, four triples and a single.
        return (number % 5) switch
        {
            0 or 1 => small,
            2 or 3 => great,
            _ => BonusItemType.Coin,
        };
    }
}
