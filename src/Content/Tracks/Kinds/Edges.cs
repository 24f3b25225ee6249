namespace Content;

/// <summary>Places where the road itself is missing.</summary>
static class Edges
{
    const float From = 4.8f,
        To = 9.2f;

    /// <summary>A piece of the road has fallen into the depth.</summary>
    public static Action<PieceMaker> Broken(this RoadKit road, Roadside left, Roadside right, float to = To) =>
        piece =>
        {
            piece.Straight(Stretches.Length, -road.Fall);
            road.Ends(piece, From, to);
            left(piece, -1, 0, Stretches.Length);
            right(piece, 1, 0, Stretches.Length);
            Fall(piece, From, to, TrackTrigger.MissedTurn, DeathTypes.Fall);
        };

    /// <summary>Half of the road is gone; the runner must keep to the side that is left.</summary>
    public static Action<PieceMaker> Ledge(this RoadKit road, int side, Roadside wall, Roadside open) =>
        piece =>
        {
            piece.Straight(Stretches.Length);
            float inner = -side * 0.1f,
                outer = side * RoadKit.Half;
            road.Floor(piece, MathF.Min(inner, outer), MathF.Max(inner, outer), 0, Stretches.Length);
            road.Rim(piece, side, 0, Stretches.Length);
            wall(piece, side, 0, Stretches.Length);
            road.Tear(piece, -side, 0, Stretches.Length);
            road.Gap(piece, -side);
            open(piece, -side, 0, Stretches.Length);
            // A runner who jumps too far to the open side is thrown back onto the ledge.
            piece.Trigger(TrackTrigger.FallSaver, new(-side * 1.5f, -1.5f, 6.6f), new(2.4f, 2, 10));
        };

    /// <summary>The road up to a hole and behind it.</summary>
    public static void Ends(this RoadKit road, PieceMaker piece, float from, float to)
    {
        foreach (var (start, end, comes) in ((float, float, bool)[])[(0, from, true), (to, Stretches.Length, false)])
        {
            road.Road(piece, start, end);
            road.Dress(piece, start, end);
            road.Break(piece, comes ? end : start, comes);
            // The depth is heard before it is seen; one of its two ends is enough.
            if (!comes)
                piece.Warn("draught", new(0, -1, start));
        }
        road.Brink(piece, -RoadKit.Half, RoadKit.Half, from - 0.32f);
        foreach (int side in (int[])[-1, 1])
            Danger.Flag(piece, side, from - 0.35f);
    }

    /// <summary>Nothing to stand on between two places.</summary>
    public static void Fall(PieceMaker piece, float from, float to, TrackTrigger trigger, DeathTypes death) =>
        piece.Trigger(trigger, new(0, -1.6f, (from + to) / 2), new(6, 2, to - from - 1.4f), death);
}
