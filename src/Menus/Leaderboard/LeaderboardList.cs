namespace Zephyrine;

/// <summary>The whole leaderboard: the best three stay above, the others scroll, and the player's own row comes into view.</summary>
public static class LeaderboardList
{
    const int TopThree = 3;
    const float Step = LeaderboardRow.Height + LeaderboardRow.Gap,
        BestHeight = TopThree * Step,
        OthersTop = BestHeight + 14;

    /// <summary>Fills the place that it is given.</summary>
    public static void Draw(SceneObject place, LeaderBoardItem[] runners)
    {
        var best = Kit.Node(place, "Best", Frame.Above(BestHeight));
        best.Add(Layout.Column(LeaderboardRow.Gap));
        // Only whole rows are seen: a strip of one looks like a fault.
        var room = place.Area!.Size;
        int seen = Math.Max(1, (int)((room.Y - OthersTop + LeaderboardRow.Gap) / Step));
        var rows = Frame.Fill(bottom: room.Y - OthersTop - seen * Step + LeaderboardRow.Gap, top: OthersTop);
        var others = Kit.List(place, rows, Layout.Column(LeaderboardRow.Gap), name: "Others");
        foreach (var (i, runner) in runners.Index())
            LeaderboardRow.Create(i < TopThree ? best : others.Content!.Object, room.X, runner);
        Arranger.ArrangeBelow(place);
        // A player among the best three sees the list from its beginning.
        int above = Array.FindIndex(runners, static runner => runner.IsPlayer) - TopThree - seen / 2,
            unseen = runners.Length - TopThree - seen;
        if (unseen > 0)
            others.Share = new(0, 1 - (float)above / unseen);
    }
}
