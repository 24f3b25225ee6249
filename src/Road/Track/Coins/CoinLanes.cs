using static Zephyrine.TrackPieceDefinition;

namespace Zephyrine;

/// <summary>Chooses the lane in which a row of coins crosses a piece.</summary>
static class CoinLanes
{
    /// <summary>The lanes that a rule of placement allows.</summary>
    static readonly Dictionary<CoinPlacement, CoinPlacement[]> _lanes = new()
    {
        [CoinPlacement.Left] = [CoinPlacement.Left],
        [CoinPlacement.Center] = [CoinPlacement.Center],
        [CoinPlacement.Right] = [CoinPlacement.Right],
        [CoinPlacement.LeftOrCenter] = [CoinPlacement.Left, CoinPlacement.Center],
        [CoinPlacement.LeftOrRight] = [CoinPlacement.Left, CoinPlacement.Right],
        [CoinPlacement.CenterOrRight] = [CoinPlacement.Center, CoinPlacement.Right],
        [CoinPlacement.Any] = [CoinPlacement.Left, CoinPlacement.Center, CoinPlacement.Right],
    };

    /// <summary>A row keeps its lane where the piece allows it, and else moves on to one beside it. Null ends the row.</summary>
    public static CoinPlacement? ChooseCoinPlacementForPiece(
        this TrackPiece piece,
        CoinPlacement allowed,
        TrackCreator creator,
        RegionZoneInfo? zone
    )
    {
        bool begins = piece.Items.CoinRunCoinCount < 1;
        var last = piece.Items.LastCoinPlacement;
        if (zone is not { CoinSettings.SmartPlacement: true } && !creator.SmartCoinPlacement)
            return ChooseFreely(piece, zone, begins ? null : last);
        if (!_lanes.TryGetValue(allowed, out var lanes))
            return allowed == CoinPlacement.Default && begins ? CoinPlacement.Center : null;
        if (begins)
            return Draw(lanes);
        if (lanes.Contains(last))
            return last;
        var next = last == CoinPlacement.Center ? Draw(lanes) : CoinPlacement.Center;
        return lanes.Contains(next) && creator.CoinHistory.CanPlaceCoinBasedOnHistory(next) ? next : null;
    }

    /// <summary>The rule of zones without smart rows: ledges have one lane, rides have none in the middle.</summary>
    static CoinPlacement? ChooseFreely(TrackPiece piece, RegionZoneInfo? zone, CoinPlacement? last)
    {
        var kind = piece.Definition;
        var lanes = _lanes[
            kind.IsLedgeLeft ? CoinPlacement.Left
            : kind.IsLedgeRight ? CoinPlacement.Right
            : kind.IsLedgeCenter ? CoinPlacement.Center
            : zone is { Gameplay: ZPGameRunnerGameplay.Ride } ? CoinPlacement.LeftOrRight
            : CoinPlacement.Any
        ];
        return last is not { } lane ? Draw(lanes)
            : lanes.Contains(lane) ? lane
            : null;
    }

    static CoinPlacement Draw(CoinPlacement[] lanes) =>
        lanes.Length == 1 ? lanes[0] : lanes[TrackSystem.GetRandom().Range(0, lanes.Length)];
}
