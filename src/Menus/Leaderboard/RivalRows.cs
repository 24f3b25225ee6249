namespace Zephyrine;

/// <summary>Whom the player would pass next with the score of his run, and who follows him.</summary>
public static class RivalRows
{
    /// <summary>Hidden while nobody is ahead.</summary>
    public static void Create(SceneObject page, float width, int count, int score)
    {
        var runners = LocalLeaderboard.PlaceRun(score, keepsBest: true);
        int own = runners.FindIndex(static runner => runner.IsPlayer),
            first = Math.Clamp(own - count / 2, 0, Math.Max(0, runners.Count - count));
        var rows = Kit.Node(page, "Rivals", Frame.At(Frame.Top, 0, 0, width, 0));
        rows.Add(Layout.Column(LeaderboardRow.Gap, fits: true));
        rows.Active = own > 0 && LocalLeaderboard.IsEnabled;
        foreach (var runner in runners.Skip(first).Take(count))
            LeaderboardRow.Create(rows, width, runner, hasRank: false);
    }
}
