namespace Zephyrine;

/// <summary>A place on the track and the way it leads on.</summary>
public struct TrackPoint
{
    public TrackPiece Piece;
    public int Segment;
    public Vector3 Position;
    public Vector3 Forward;

    /// <summary>Metres from the start of the segment; 0 in the air.</summary>
    public float DistanceOnSegment;

    /// <summary>Metres from the start of the piece.</summary>
    public float DistanceOnPiece;
}

/// <summary>Moving along the built track: the runner's way, the triggers it passes and where it can go on after a death.</summary>
public static class TrackTravel
{
    /// <summary>
    /// Moves a point on by one frame. When it crosses onto another piece, that one becomes the root, so that the track is built ahead of
    /// it. A point that is not tied to the ground flies straight on and keeps its piece.
    /// </summary>
    public static void CalcPointAlongTrack(this TrackCreator creator, ref TrackPoint point, float velocity, bool tieToGround)
    {
        point.Position += point.Forward * (Time.Delta * velocity);
        point.DistanceOnSegment = 0;
        if (!tieToGround || !EnsureSegment(creator, ref point))
            return;

        var (piece, segment) = (point.Piece, point.Segment);
        float along = Project(in point, out var start, out var direction, out float length);
        while (along > length)
        {
            point.Segment++;
            if (!EnsureSegment(creator, ref point))
                return;
            point.Piece.CurrentSegment = point.Segment;
            point.Piece.OnSegmentChanged();
            // A listener may have chosen another path, or taken the segment back to wait for the runner's turn.
            point.Segment = point.Piece.CurrentSegment;
            along = Project(in point, out start, out direction, out length);
            if (point.Segment == segment && point.Piece == piece)
                break;
        }
        point.Position = start + direction * along;
        point.Forward = direction;
        point.DistanceOnSegment = along;
        point.DistanceOnPiece = along;
        var path = PathOf(point.Piece);
        for (int i = 0; i < point.Segment; i++)
            point.DistanceOnPiece += Vector3.Distance(path[i], path[i + 1]);
    }

    /// <summary>Steps onto the next piece when this one has no more segments. False at the end of the track.</summary>
    static bool EnsureSegment(TrackCreator creator, ref TrackPoint point)
    {
        if (point.Segment + 1 < PathOf(point.Piece).Length)
            return true;
        var next = creator.AdvanceToNextPieceAndBuild(point.Piece);
        if (next == point.Piece)
        {
            point.Segment = PathOf(next).Length - 2;
            return false;
        }
        (point.Piece, point.Segment) = (next, 0);
        foreach (var after in next.NextTrackPieces)
            after?.EnableAcceptProjectedShadows(true);
        return true;
    }

    static Vector3[] PathOf(TrackPiece piece) => piece.GetPath(Math.Max(piece.SelectedPathIdx, 0))!;

    static float Project(in TrackPoint point, out Vector3 start, out Vector3 direction, out float length)
    {
        var path = PathOf(point.Piece);
        start = path[point.Segment];
        var way = path[point.Segment + 1] - start;
        length = way.Length();
        direction = way / length;
        return Vector3.Dot(point.Position - start, direction);
    }

    /// <summary>Fires the distance triggers in reach and switches off those on branches that were not taken.</summary>
    /// <param name="distanceFromRoot">Metres from the runner to the start of the root: 0 or less.</param>
    public static void CheckTriggers(this TrackCreator creator, float distanceFromRoot, float currentSpeed, float relSpeed)
    {
        if (creator.Root is not { } start)
            return;
        if (start.PreviousTrackPiece is { } previous)
        {
            start = previous;
            distanceFromRoot -= previous.Length;
        }
        Check(start, distanceFromRoot, currentSpeed, relSpeed);
    }

    static void Check(TrackPiece piece, float distance, float currentSpeed, float relSpeed)
    {
        piece.DistanceFromRoot = distance;
        piece.CheckTriggers(currentSpeed, relSpeed);
        for (int i = 0; i < piece.NextTrackPieces.Count; i++)
        {
            if (piece.NextTrackPieces[i] is not { } next)
                continue;
            if (piece.DeadPath || piece.SelectedPathIdx >= 0 && piece.SelectedPathIdx != i)
                next.DeadPath = true;
            if (next.Object.ActiveInHierarchy)
                Check(next, distance + piece.Length, currentSpeed, relSpeed);
        }
    }

    /// <summary>Shifts the distance of a piece and of all that follow it.</summary>
    public static void UpdateDistanceTracking(this TrackCreator creator, TrackPiece piece, float adjustment)
    {
        piece.DistanceFromRoot += adjustment;
        foreach (var next in piece.NextTrackPieces)
            if (next is not null)
                creator.UpdateDistanceTracking(next, adjustment);
    }

    /// <summary>
    /// Finds the middle of a harmless piece ahead of a dead runner. The track is built and its root moves on as if the
    /// runner had run there. False when the track ends first.
    /// </summary>
    public static bool FindSafeSpot(this TrackCreator creator, TrackPiece start, out TrackPoint spot)
    {
        spot = default;
        TrackPiece piece;
        while (IsDangerous(piece = Skip(start)))
        {
            start = Skip(piece);
            if (start == piece)
                return false;
        }
        var path = piece.GetMainPath();
        int middle = path.Length / 2;
        spot = new()
        {
            Piece = piece,
            Segment = middle,
            Position = path[middle],
            Forward = Space.Unit(path[middle] - path[middle - 1]),
        };
        return true;

        TrackPiece Skip(TrackPiece passed)
        {
            passed.SkipTriggers();
            return creator.AdvanceToNextPieceAndBuild(passed);
        }
    }

    static bool IsDangerous(TrackPiece piece) =>
        piece.Definition is { IsObstacle: true } or { IsTurn: true } or { CategoryType: TrackPieceDefinition.Category.ZoneExitTransition };
}
