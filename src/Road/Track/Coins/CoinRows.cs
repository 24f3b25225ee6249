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
        var (kind, items) = (piece.Definition, piece.Items);
        var zone = creator.GetZoneInfo(piece.GetZoneID());
        var order = piece.EnterPiece is { ForceCoinsPlacementOnTrackPiece: true } script ? script : null;
        var allowed = order is { CoinPlacementLocation: not CoinPlacement.Any and var wanted } ? wanted : piece.CurrCoinPlacement;
        if (allowed == CoinPlacement.None || !MayLie(piece, creator, zone, order is not null))
            return false;
        // The lane is drawn with the track's seed, so ask for it last: a draw more would change the whole track.
        if (piece.ChooseCoinPlacementForPiece(allowed, creator, zone) is not { } lane)
            return false;

        float firstSide =
            items.CoinRunCoinCount > 0 && items.LastCoinPlacement != lane ? HalfWay(items.LastCoinPlacement, lane) : LaneSide(lane);
        items.LastCoinPlacement = lane;
        var path = piece.GetMainPath()!;
        int from = kind.IsZipLine ? ZipLineStart : 0,
            to = kind.IsZipLine ? Math.Max(path.Length - ZipLineEnd, from) : path.Length - 1;
        float offset = kind.IsZipLine ? ZipLineOffset : OffsetIn(zone),
            height = HeightOn(piece, zone),
            most = MostAlong(path, from, to),
            arcBase = 0;
        int placed = 0;
        while (FindPoint(path, from, to, FirstCoin + placed * Spacing, out var place, out var way))
        {
            place += Vector3.Cross(Vector3.UnitY, way) * (offset * (placed == 0 ? firstSide : LaneSide(lane)));
            if (placed == 0)
                arcBase = place.Y;
            if (!Raise(piece, ref place, height, arcBase))
                return false;
            Put(piece, place, placed, height);
            creator.CoinHistory.Add(lane);
            placed++;
            if (most < placed)
                break;
            if (order is null && !kind.IsZipLine && EndRow(items))
                return true;
        }
        if (kind.IsZipLine)
            EndRow(items);
        return true;
    }

    /// <param name="isOrdered">A lesson wants coins here, also where the last row is complete.</param>
    static bool MayLie(TrackPiece piece, TrackCreator creator, RegionZoneInfo? zone, bool isOrdered)
    {
        var (kind, items, settings) = (piece.Definition, piece.Items, BonusItemProtoData.SharedInstance);
        bool asksKind = zone?.CoinSettings.UseTrackDefinitonsForAllowingCoins == true || creator.UseTrackDefinitonsForAllowingCoins;
        if (!asksKind && (kind.IsStumble || kind.IsMandatoryTurn || kind.IsJumpOver))
            return false;
        if (piece.GetMainPath() is not { Length: > 1 } || items.PlacedBonusItemCategory != PieceItems.BonusItemCategory.None)
            return false;
        return isOrdered
            || settings.AllowCoins && (kind.IsZipLine || items.DistanceSinceLastCoinRun >= settings.MinDistanceBetweenCoinRuns);
    }

    static bool IsArc(TrackPieceDefinition kind) => kind.IsJumpOver || kind.IsStumble;

    static float HeightOn(TrackPiece piece, RegionZoneInfo? zone) =>
        piece.Definition.IsZipLine ? ZipLineHeight
        : IsArc(piece.Definition) ? BonusItemProtoData.SharedInstance.ArcMaxHeight
        : zone?.CoinSettings.HeightAboveGround is > 0 and var own ? own
        : piece.Items.LastCoinPlacementHeight;

    /// <summary>How many coins the configuration grants to such a length.</summary>
    static float MostAlong(Vector3[] path, int from, int to)
    {
        float length = 0;
        for (int i = from; i < to; i++)
            length += Vector3.Distance(path[i], path[i + 1]);
        return CoinSetManager.GlobalCoinDropPercentage * 0.01f * MathF.Max(MathF.Ceiling((length - FirstCoin) / Spacing), 0);
    }

    /// <summary>The point so many metres along a path, and the way on from there; false behind its end.</summary>
    static bool FindPoint(Vector3[] path, int from, int to, float metres, out Vector3 place, out Vector3 way)
    {
        float walked = 0;
        for (int i = from; i < to; i++)
        {
            way = path[i + 1] - path[i];
            float length = way.Length();
            if (metres < walked + length)
            {
                way /= length;
                place = path[i] + way * (metres - walked);
                return true;
            }
            walked += length;
        }
        (place, way) = (default, default);
        return false;
    }

    /// <summary>Lifts a coin from the path to its height. False where the piece has no ground below it.</summary>
    static bool Raise(TrackPiece piece, ref Vector3 place, float height, float arcBase)
    {
        if (IsArc(piece.Definition))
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
        return true;
    }

    /// <param name="number">The number of the coin on this piece.</param>
    static void Put(TrackPiece piece, Vector3 place, int number, float height)
    {
        var items = piece.Items;
        CoinManager.Instance?.Ask(
            new(
                place,
                Space.FromAngles(0, TurnStep * number + FirstTurn, 0),
                KindOf(items.CoinRunCoinCount, BonusItemProtoData.SharedInstance),
                piece,
                height,
                Time.Now
            )
        );
        items.PlacedBonusItemCategory = PieceItems.BonusItemCategory.Coins;
        items.CoinRunCoinCount++;
    }

    /// <summary>Ends a row that is long enough.</summary>
    static bool EndRow(PieceItems items)
    {
        if (items.CoinRunCoinCount < BonusItemProtoData.SharedInstance.MaxCoinsPerRun)
            return false;
        items.DistanceSinceLastCoinRun = 0;
        return true;
    }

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

    static bool DropToGround(MeshCollider ground, ref Vector3 place)
    {
        // Asks this ground alone, which works also for a piece that is switched off because it is too far away to be seen.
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
        return (number % 5) switch
        {
            0 or 1 => small,
            2 or 3 => great,
            _ => BonusItemType.Coin,
        };
    }
}
