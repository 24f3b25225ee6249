namespace Zephyrine;

/// <summary>
/// Decides which pieces the runner can see: those within the cull distance on a way that is drawn without a gap, and that
/// has not turned twice the same way, where the track would come back into the picture from the side.
/// </summary>
public static class TrackVisibility
{
    /// <summary>From this many pieces on, two bends in a row hide what follows as a turn does.</summary>
    const int FirstBendThatCounts = 4;

    enum Side
    {
        None,
        Left,
        Right,
    }

    /// <summary>Shows or hides the runner's piece and all that follow it.</summary>
    public static void RecursiveVisibility(this TrackPiece piece, bool activeFlag = true)
    {
        Show(piece, activeFlag, 0, Side.None, 0);
        if (activeFlag)
            ChangeLight(piece);
    }

    /// <summary>
    /// Each zone has its own light, from the runner's first step there to the exit, where the light of what follows falls in. Only a change of
    /// zones counts: until then the light stays as a trigger on the way has set it.
    /// </summary>
    static void ChangeLight(TrackPiece piece)
    {
        var creator = piece.Creator!;
        if (
            piece.Definition.CategoryType == TrackPieceDefinition.Category.ZoneExitTransition
            && piece.GetSelectedNextPiece() is { HasSunlightTrigger: false } next
        )
            piece = next;
        if (creator.GetZoneInfo(piece.GetZoneID()) is { } zone && zone != creator.LitZone)
            creator.SetSunlight((creator.LitZone = zone).Sunlight);
    }

    static void Show(TrackPiece piece, bool isOn, int turns, Side lastTurn, int depth)
    {
        var creator = piece.Creator!;
        var (turnsBefore, turnBefore) = (turns, lastTurn);
        if (isOn && depth > 0)
        {
            var start = piece.GetMainPath() is [var first, ..] ? first : piece.Object.Position;
            isOn = Vector3.DistanceSquared(creator.GetVisualReferencePoint(), start) <= creator.CullDistanceSq;
            CountTurn(piece, depth, ref turns, ref lastTurn);
        }
        piece.Look.SetRendering(isOn);

        for (int i = 0; i < piece.NextTrackPieces.Count; i++)
        {
            if (piece.NextTrackPieces[i] is not { } next)
                continue;
            // Going straight on at a fork is no turn.
            if (i == TrackPieceDefinition.MainPathID && piece.Definition.IsOptionalJunction)
            {
                Show(next, isOn, turnsBefore, turnBefore, depth + 1);
                continue;
            }
            if (piece.Definition.IsAnyJunction && i < 2)
                lastTurn = i == 0 ? Side.Left : Side.Right;
            Show(next, isOn && turns < 2, turns, lastTurn, depth + 1);
        }
    }

    /// <summary>Counts the turns in a row to one side.</summary>
    static void CountTurn(TrackPiece piece, int depth, ref int turns, ref Side lastTurn)
    {
        var kind = piece.Definition;
        bool isBend = depth >= FirstBendThatCounts && kind.IsCurve && piece.PreviousTrackPiece is { Definition.IsCurve: true };
        if (!kind.IsTurn && !isBend)
            return;
        if (kind.IsAnyJunction)
        {
            turns++;
            return;
        }
        var side = kind.IsTurnLeft || kind.IsCurveLeft ? Side.Left : Side.Right;
        turns = side == lastTurn ? turns + 1 : 1;
        lastTurn = side;
    }
}
