namespace Zephyrine;

/// <summary>The few goals that matter most just now, as part of another page.</summary>
public sealed class GoalList : Component
{
    const float Width = 640, Gap = 10;
    const int Count = 3;

    readonly List<GoalCard> _cards = [];
    Label _lock = null!;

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
        list._lock = Kit.Text(node, "", Frame.At(Frame.Top, 0, -60, Width, 140), 34, Kit.Light, name: "Lock");
        list._lock.Wraps = true;
        return list;
    }

    /// <summary>What the run can bring closer, the easiest first.</summary>
    public void ShowRun() => Show(GoalManager.CurrentGoals, inPlay: true);

    void Show(IReadOnlyList<ObjectiveProtoData> goals, bool inPlay)
    {
        bool isOpen = ObjectivesManager.IsObjectivesEnabled(checkFTUE: true);
        _lock.Text = isOpen || inPlay ? "" : FTUEManager.GetLockedTextForFtueModule(FTUEModule.Objectives);
        for (int i = 0; i < Count; i++)
        {
            bool shows = isOpen && i < goals.Count;
            _cards[i].Object.Active = shows;
            if (shows) _cards[i].Show(goals[i], inPlay);
        }
    }
}
