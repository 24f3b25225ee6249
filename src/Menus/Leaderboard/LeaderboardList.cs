namespace Zephyrine;

/// <summary>The whole leaderboard: the best three stay above, the others scroll, and the player's own row comes into view.</summary>
public static class LeaderboardList
{
    const int TopThree = 3;
    const float BestHeight = TopThree * (LeaderboardRow.Height + LeaderboardRow.Gap);

    /// <summary>Fills the place that it is given.</summary>
    public static void Draw(SceneObject place, LeaderBoardItem[] runners)
    {
        var best = Kit.Node(place, "Best", Frame.Above(BestHeight));
        best.Add(Layout.Column(LeaderboardRow.Gap));
        var others = Kit.List(place, Frame.Fill(top: BestHeight + 14), Layout.Column(LeaderboardRow.Gap), name: "Others");
        Area? own = null;
        foreach (var (i, runner) in runners.Index())
        {
            var row = LeaderboardRow.Create(i < TopThree ? best : others.Content!.Object, place.Area!.Size.X, runner);
            // A player among the best three sees the list from its beginning.
            if (i == TopThree || i > TopThree && runner.IsPlayer)
                own = row.Object.Area;
        }
        Arranger.ArrangeBelow(place);
        if (own is not null)
            others.Centre(own, now: true);
    }
}
