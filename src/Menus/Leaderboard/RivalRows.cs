namespace Zephyrine;

/// <summary>Whom the player would pass next with the score of his run, and who follows him.</summary>
public sealed class RivalRows : Component
{
    const float Gap = 8;

    LeaderboardRow[] _rows = null!;

    /// <param name="top">Units below the upper edge of the page, as a negative number.</param>
    public static RivalRows Create(SceneObject page, float width, float top, int count)
    {
        var node = Kit.Node(page, "Rivals", Frame.At(Frame.Top, 0, top, width, count * (LeaderboardRow.Height + Gap) - Gap));
        var rows = new LeaderboardRow[count];
        for (int i = 0; i < count; i++)
        {
            rows[i] = LeaderboardRow.Create(node, width, hasRank: false);
            rows[i].Object.Area!.Position = new(0, -i * (LeaderboardRow.Height + Gap));
        }
        return node.Add(new RivalRows { _rows = rows });
    }

    /// <summary>Hidden while nobody is ahead.</summary>
    public void Show(int score)
    {
        var runners = LocalLeaderboard.PlaceRun(score, keepsBest: true);
        int own = runners.FindIndex(static runner => runner.IsPlayer),
            first = Math.Clamp(own - _rows.Length / 2, 0, Math.Max(0, runners.Count - _rows.Length));
        Object.Active = own > 0 && LocalLeaderboard.IsEnabled;
        for (int i = 0; i < _rows.Length; i++)
        {
            _rows[i].Object.Active = first + i < runners.Count;
            if (first + i < runners.Count)
                _rows[i].Show(runners[first + i]);
        }
    }
}
