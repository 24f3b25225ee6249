namespace Zephyrine;

/// <summary>Whom the player would pass next with the score of his run, and who follows him.</summary>
public static class RivalRows
{
    /// <summary>Hidden while nobody is ahead.</summary>
    /// <param name="top">Units below the upper edge of the page, as a negative number.</param>
    public static void Create(SceneObject page, float width, float top, int count, int score)
    {
        const float gap = LeaderboardRow.Gap;
        var runners = LocalLeaderboard.PlaceRun(score, keepsBest: true);
        int own = runners.FindIndex(static runner => runner.IsPlayer),
            first = Math.Clamp(own - count / 2, 0, Math.Max(0, runners.Count - count));
        var rows = Kit.Node(page, "Rivals", Frame.At(Frame.Top, 0, top, width, count * (LeaderboardRow.Height + gap) - gap));
        rows.Add(Layout.Column(gap));
        rows.Active = own > 0 && LocalLeaderboard.IsEnabled;
        foreach (var runner in runners.Skip(first).Take(count))
            LeaderboardRow.Create(rows, width, runner, hasRank: false);
    }
}
