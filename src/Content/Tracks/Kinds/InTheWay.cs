namespace Content;

/// <summary>The volumes of all that lies, hangs or stands in the way, sized by the rules that make obstacles fair.</summary>
static class InTheWay
{
    /// <summary>Where an obstacle stands on its piece, and how wide it reaches.</summary>
    public const float At = 7,
        Width = 6;

    /// <summary>What stands in the way is heard before it is seen: wood knocks, stones trickle, fire roars.</summary>
    static void Warn(PieceMaker piece, float x, DeathTypes death) =>
        piece.Warn(
            death switch
            {
                DeathTypes.Fire => "fire",
                DeathTypes.SceneryRock => "pebbles",
                _ => "knocking",
            },
            new(x, 0.5f, At)
        );

    /// <summary>To be jumped over.</summary>
    public static void Stop(PieceMaker piece, float height, float depth, DeathTypes death)
    {
        Warn(piece, 0, death);
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0, At), new(Width, height, depth), death, shakes: true);
    }

    /// <summary>A thin bar, to be jumped over or slid under.</summary>
    public static void Either(PieceMaker piece)
    {
        piece.Warn("creak", new(0, 1, At));
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0.85f, At), new(Width, 0.08f, 0.4f), DeathTypes.SceneryTree, shakes: true);
    }

    /// <summary>To be slid under: too high for any jump. It creaks as it hangs there, and is heard before it is seen.</summary>
    public static void Hang(PieceMaker piece, float depth, DeathTypes death)
    {
        piece.Warn("creak", new(0, 2.4f, At));
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0.85f, At), new(Width, 2.6f, depth), death, shakes: true);
    }

    /// <summary>Hangs over running water, to be dived under: low enough for a gliding runner.</summary>
    public static void Skim(PieceMaker piece, float depth, DeathTypes death)
    {
        piece.Warn("creak", new(0, 2, At));
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0.56f, At), new(Width, 2.6f, depth), death, shakes: true);
    }

    /// <summary>Leaves room on one side only, for a runner who leans there.</summary>
    /// <param name="free">-1 for the left side, 1 for the right one.</param>
    public static void Bar(PieceMaker piece, int free, float depth, DeathTypes death)
    {
        Warn(piece, -free * Width / 2, death);
        piece.Trigger(TrackTrigger.Obstacle, new(free * (0.2f - Width / 4), 0, At), new(Width / 2, 3, depth), death, shakes: true);
    }

    /// <summary>Painted stones from some rim that have rolled onto the road: a row across the whole way, with splinters around it.</summary>
    public static void Stones(PieceMaker piece)
    {
        const int count = 7;
        const float apart = 0.74f;
        var carver = piece.Carver;
        Warn(piece, 0, DeathTypes.SceneryRock);
        for (int i = 0; i < count; i++)
        {
            float x = (i - count / 2) * apart,
                size = carver.Between(0.62f, 0.8f);
            piece.Add(
                carver.Rock(size, size * 0.6f, size * 0.9f).Paint(carver.Tint(Danger.Of(i))),
                x,
                -0.07f,
                At + carver.Between(-0.18f, 0.18f),
                carver.Between(0, 360)
            );
            piece.Add(
                carver.Rock(0.26f, 0.18f, 0.24f).Paint(carver.Tint(Danger.Of(i))),
                x + 0.3f,
                -0.03f,
                At + (i % 2 * 2 - 1) * carver.Between(0.55f, 0.9f),
                carver.Between(0, 360),
                Detail.Medium
            );
        }
        Trip(piece, 0, Width, 0.8f);
    }

    /// <summary>Makes the runner stumble.</summary>
    public static void Trip(PieceMaker piece, float x, float width, float depth) =>
        piece.Trigger(TrackTrigger.Stumble, new(x, 0, At), new(width, 0.35f, depth));
}
