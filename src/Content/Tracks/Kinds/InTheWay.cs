namespace Content;

/// <summary>The volumes of whatever lies, hangs or stands in the way; each side of the rules that make it fair.</summary>
static class InTheWay
{
    /// <summary>Where an obstacle stands on its piece, and how wide it reaches.</summary>
    public const float At = 7, Width = 6;

    /// <summary>To be jumped over.</summary>
    public static void Stop(PieceMaker piece, float height, float depth, DeathTypes death) =>
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0, At), new(Width, height, depth), death, shakes: true);

    /// <summary>To be slid under: too high for any jump. It creaks as it hangs there, and is heard before it is seen.</summary>
    public static void Hang(PieceMaker piece, float depth, DeathTypes death)
    {
        piece.Heard("creak", new(0, 2.4f, At), 0.8f);
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0.85f, At), new(Width, 2.6f, depth), death, shakes: true);
    }

    /// <summary>Hangs over running water, to be dived under: low enough for whoever glides on it.</summary>
    public static void Skim(PieceMaker piece, float depth, DeathTypes death) =>
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0.56f, At), new(Width, 2.6f, depth), death, shakes: true);

    /// <summary>Leaves room on one side only, to whoever leans there.</summary>
    /// <param name="free">-1 for the left side, 1 for the right one.</param>
    public static void Bar(PieceMaker piece, int free, float depth, DeathTypes death) =>
        piece.Trigger(TrackTrigger.Obstacle, new(free * (0.2f - Width / 4), 0, At), new(Width / 2, 3, depth), death, shakes: true);

    /// <summary>Costs speed and nerves.</summary>
    public static void Trip(PieceMaker piece, float x, float width, float depth) =>
        piece.Trigger(TrackTrigger.Stumble, new(x, 0, At), new(width, 0.35f, depth));
}
