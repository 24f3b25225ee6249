namespace Zephyrine;

/// <summary>The few goals that matter most just now, as part of another page.</summary>
public sealed class GoalList : Component
{
    const float Width = 640,
        Gap = 10;
    const int Count = 3;

    readonly List<GoalCard> _cards = [];

    /// <param name="top">Units below the upper edge of the page.</param>
    public static GoalList Create(SceneObject page, float top)
    {
        var node = Kit.Node(page, "Goals", Frame.At(Frame.Top, 0, -top, Width, Count * (GoalCard.Height + Gap)));
        var list = node.Add<GoalList>();
        for (int i = 0; i < Count; i++)
        {
            var card = GoalCard.Create(node, Width);
            card.Object.Area!.Position = new(0, -i * (GoalCard.Height + Gap));
            list._cards.Add(card);
        }
        return list;
    }

    /// <summary>What the run can bring closer. False when the player has no goals yet.</summary>
    public bool ShowRun()
    {
        var goals = ObjectivesManager.IsObjectivesEnabled(checkFTUE: true) ? GoalManager.Foremost : [];
        for (int i = 0; i < Count; i++)
        {
            _cards[i].Object.Active = i < goals.Count;
            if (i < goals.Count)
                _cards[i].Show(goals[i], inPlay: true);
        }
        return goals.Count > 0;
    }
}
