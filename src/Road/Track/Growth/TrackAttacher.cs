namespace Zephyrine;

using Extra = TrackPieceDefinition.ExtraPieceDefinition;

/// <summary>Carries the track on from an open end, with the pieces that queues and pacings ask for.</summary>
sealed class TrackAttacher(TrackCreator creator)
{
    /// <summary>A gap shorter than this is left until the track is next extended.</summary>
    const float Slack = 2;

    readonly NewTrackPieceInfo _request = new();
    readonly Stack<List<TrackPiece>> _spareLists = new();

    /// <summary>Attaches pieces until a distance is covered, or nothing more can follow. Returns the new end.</summary>
    public TrackPiece AttachPiecesOverDistance(TrackPiece end, float distance)
    {
        float remaining = distance - Slack;
        while (remaining > 0 && !end.IsDeadEnd)
        {
            float added = AttachNext(ref end, remaining);
            if (added <= 0)
                break;
            remaining -= added;
        }
        return end;
    }

    /// <summary>Attaches what comes next and returns its length; 0 when nothing was attached.</summary>
    float AttachNext(ref TrackPiece end, float remaining)
    {
        while (end.Queue is { Count: > 0 } queue)
        {
            var entry = queue.TakeFirst();
            if (creator.GetDefinition(entry.ID) is { } planned)
                return AttachQueued(ref end, planned, entry);
            TrackSystem.Error($"there is no track piece {entry.ID}: the queue goes on without it");
        }

        _request.SetAllMembersNull();
        end.Pacing.Live()?.SelectPiece(creator, end, _request);
        if (_request.AreAllMembersNull())
            creator.Pacing?.SelectPiece(creator, end, _request);
        // Copy the record's values: attaching a junction fills the same record again.
        var (definition, piece, following, pacing) = (_request.Definition, _request.Piece, _request.Queue, _request.Pacing.Live());

        if (definition is null && piece is not null)
        {
            var first = creator.GetDefinition(piece.ID);
            if (first is null or { IsAnyJunction: true })
                TrackSystem.Error("Junctions cannot start queues!");
            else if (AttachPiece(end, first, variation: piece.Variation) is { } started)
            {
                started.Queue = following;
                started.Pacing = pacing;
                started.EnterPiece = piece.EnterPiece;
                end = started;
                return started.Length;
            }
            return 0;
        }
        if (definition is null)
        {
            TrackSystem.Error($"No track definition was randomly selected given track piece zone id {end.GetZoneID()}");
            return 0;
        }

        float added;
        if (definition.IsAnyJunction)
        {
            var branches = BorrowList();
            added = AttachJunction(ref end, definition, branches, out _);
            float left = remaining - added;
            for (int i = 0; left > 0 && i < branches.Count; i++)
            {
                var branchEnd = AttachPiecesOverDistance(branches[i], left);
                if (i == 0)
                    (end, added) = (branchEnd, remaining);
            }
            ReturnList(branches);
        }
        else
            added = AttachPieceComplex(ref end, definition, out _);
        if (added > 0)
            end.Pacing ??= pacing;
        return added;
    }

    /// <summary>Attaches a planned piece and hands the rest of the plan to the new end, or to each end of a junction.</summary>
    float AttachQueued(ref TrackPiece end, TrackPieceDefinition definition, QueuedTrackPiece entry)
    {
        var (rest, pacing) = (end.Queue, end.Pacing);
        end.Queue = null;
        var ends = BorrowList();
        float added;
        TrackPiece? requested;
        if (definition.IsAnyJunction)
            added = AttachJunction(ref end, definition, ends, out requested, entry.Variation);
        else if (entry.Attach == TrackPieceAttachType.Normal)
            added = AttachPieceComplex(ref end, definition, out requested, entry.Variation);
        else
        {
            requested = AttachPiece(end, definition, variation: entry.Variation);
            end = requested ?? end;
            added = requested?.Length ?? 0;
        }
        if (ends.Count == 0)
            ends.Add(end);
        for (int i = 0; i < ends.Count; i++)
            (ends[i].Queue, ends[i].Pacing) = (i == 0 ? rest : new(rest!), pacing);
        if (requested is not null)
            requested.EnterPiece = entry.EnterPiece;
        ReturnList(ends);
        return added;
    }

    /// <summary>A piece with all that belongs before, in and after it. Moves the end on and returns the length added.</summary>
    public float AttachPieceComplex(
        ref TrackPiece end,
        TrackPieceDefinition definition,
        out TrackPiece? requested,
        string? variation = null
    )
    {
        float added = AttachAll(ref end, definition.PrePieces);
        requested = AttachPiece(end, definition, variation: variation);
        if (requested is null)
            return added;
        end = requested;
        added += requested.Length;
        if (definition.IsCompoundStart)
        {
            int middles = TrackSystem.GetRandom().Range(definition.CompoundPieceMinMiddleCount, definition.CompoundPieceMaxMiddleCount + 1);
            for (int i = 0; i <= middles; i++)
            {
                var id = i < middles ? definition.CompoundPieceMiddleType : definition.CompoundPieceEndType;
                if (AttachPiece(end, creator.GetDefinition(id)) is not { } part)
                    return added;
                end = part;
                added += part.Length;
            }
        }
        return added + AttachAll(ref end, definition.PostPieces);
    }

    /// <summary>
    /// A junction with the first pieces of each branch, whose ends go into the list. The end moves on along branch 0;
    /// the length returned is that of the shortest branch.
    /// </summary>
    float AttachJunction(
        ref TrackPiece end,
        TrackPieceDefinition definition,
        List<TrackPiece> branchEnds,
        out TrackPiece? junction,
        string? variation = null
    )
    {
        float added = AttachAll(ref end, definition.PrePieces);
        junction = AttachPiece(end, definition, variation: variation);
        if (junction is null)
            return added;
        end = junction;
        float shortest = float.MaxValue;
        for (int path = 0; path < junction.GetNumPaths(); path++)
        {
            var branchEnd = junction;
            float length = AttachAll(ref branchEnd, PostPiecesOf(definition, path), path);
            if (length > 0)
            {
                branchEnds.Add(branchEnd);
                shortest = MathF.Min(shortest, length);
            }
            else
                TrackSystem.Error($"{definition.DisplayName} does not have any post pieces.  Junctions MUST have at least one post piece!");
        }
        if (branchEnds.Count == 0)
            return added + junction.Length;
        end = branchEnds[0];
        return added + junction.Length + shortest;
    }

    static List<Extra> PostPiecesOf(TrackPieceDefinition junction, int path) =>
        junction.JunctionPostPieces switch
        {
            [] => junction.PostPieces,
            var containers => containers[path < containers.Count ? path : 0].PathPostPieces,
        };

    /// <summary>Attaches pieces one after the other, the first on the given path.</summary>
    float AttachAll(ref TrackPiece end, List<Extra> extras, int path = TrackPieceDefinition.MainPathID)
    {
        float added = 0;
        foreach (var extra in extras)
        {
            if (AttachPiece(end, creator.GetDefinition(extra.ID), path, extra.VariationName, extra) is not { } piece)
                return added;
            end = piece;
            added += piece.Length;
            path = TrackPieceDefinition.MainPathID;
        }
        return added;
    }

    TrackPiece? AttachPiece(
        TrackPiece to,
        TrackPieceDefinition? definition,
        int path = TrackPieceDefinition.MainPathID,
        string? variation = null,
        Extra? extra = null
    )
    {
        if (definition is null)
        {
            TrackSystem.Error("Cannot attach a piece when definition is null!!");
            return null;
        }
        if (to.IsDeadEnd)
        {
            TrackSystem.Error($"Cannot attach pieces to a dead end piece {to.Object.Name}.  Track definition {definition.DisplayName}");
            return null;
        }
        if (TrackPiece.InstantiateTrackPiece(definition, creator, variation) is not { } piece)
            return null;
        piece.DistanceFromRoot = to.DistanceFromRoot + to.Length;
        if (extra is not null)
            piece.Override(extra);
        to.SetNextTrackPiece(path, piece);
        piece.PositionPiece(path, to);
        piece.CreateWorldSpline();
        piece.UpdateStats(to);
        piece.Start = to.Start + to.Length;
        TrackSystem.Instance!.Sights.Furnish(piece);
        // The last piece now has a neighbour on both sides, so its items can be placed.
        if (path == TrackPieceDefinition.MainPathID)
            to.PreviousTrackPiece?.Items.Place(creator);
        if (TrackLogger.IsActive)
            creator.Logger.LogTrackPiece(piece);
        piece.EnableAcceptProjectedShadows(false);
        piece.Object.Active = Vector3.DistanceSquared(piece.Object.Position, creator.GetVisualReferencePoint()) < creator.CullDistanceSq;
        return piece;
    }

    // Junctions nest, so each needs a list of its own.
    List<TrackPiece> BorrowList() => _spareLists.TryPop(out var list) ? list : [];

    void ReturnList(List<TrackPiece> list)
    {
        list.Clear();
        _spareLists.Push(list);
    }
}
