namespace Zephyrine;

/// <summary>The whole leaderboard: the best three stay above, the others scroll, and the player's own row comes into view.</summary>
public sealed class LeaderboardList : Component
{
    const int TopThree = 3;
    const float Gap = 8,
        Step = LeaderboardRow.Height + Gap,
        Space = 14;

    readonly List<LeaderboardRow> _rows = [];
    SceneObject _best = null!;
    ScrollView _others = null!;
    float _width;

    /// <summary>Fills the place that it is given.</summary>
    public static LeaderboardList Create(SceneObject parent, float width)
    {
        var list = parent.Add(new LeaderboardList { _width = width });
        list._best = Kit.Node(parent, "Best", Frame.Above(TopThree * Step));
        list._others = Kit.List(parent, Frame.Fill(0, 0, 0, TopThree * Step + Space), Layout.Column(Gap), name: "Others");
        return list;
    }

    public void Show(List<LeaderBoardItem> runners)
    {
        for (int i = 0; i < runners.Count; i++)
        {
            if (i == _rows.Count)
            {
                _rows.Add(LeaderboardRow.Create(i < TopThree ? _best : _others.Content!.Object, _width));
                if (i < TopThree)
                    _rows[i].Object.Area!.Position = new(0, -i * Step);
            }
            _rows[i].Object.Active = true;
            _rows[i].Show(runners[i]);
        }
        for (int i = runners.Count; i < _rows.Count; i++)
            _rows[i].Object.Active = false;
        Arranger.ArrangeBelow(Object);
        int own = runners.FindIndex(runner => runner.IsPlayer);
        // A player among the best three sees the list from its beginning.
        if (runners.Count > TopThree)
            _others.Centre(_rows[Math.Max(own, TopThree)].Object.Area!, now: true);
    }
}
