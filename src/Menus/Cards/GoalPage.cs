namespace Zephyrine;

/// <summary>Goals of one kind below what is said of them all. While the player has none, a hint stands in their place.</summary>
public sealed class GoalPage
{
    const float Gap = 14,
        HintHeight = 600;

    readonly SceneObject _head;
    readonly GoalCard[] _cards;
    readonly HintCard _hint;
    readonly FTUEModule _module;
    readonly string _icon;

    /// <param name="top">Units below the upper edge of the page, as a negative number.</param>
    /// <param name="head">Stands on the page already.</param>
    /// <param name="most">So many goals at most.</param>
    /// <param name="module">What opens them.</param>
    public GoalPage(SceneObject page, float width, float top, SceneObject head, int most, FTUEModule module, string icon)
    {
        (_head, _module, _icon) = (head, module, icon);
        _cards = [.. Enumerable.Range(0, most).Select(_ => GoalCard.Create(page, width))];
        _hint = HintCard.Create(page, width, top, HintHeight);
        page.Add(Layout.Column(Gap, top: -top));
    }

    /// <param name="none">Said where no runs are missing, but the goals; null for nothing.</param>
    /// <param name="skip">Offers to put another goal in a place, where one can be had.</param>
    public void Show<T>(bool hasHead, List<T> goals, string? none, Func<T, int, Action?>? skip = null)
        where T : ObjectiveProtoData
    {
        _head.Active = hasHead;
        _hint.ShowLock(_module, _icon);
        if (none is not null && !_hint.Object.Active)
            _hint.Show(_icon, none);
        foreach (var (i, card) in _cards.Index())
        {
            card.Object.Active = i < goals.Count;
            if (card.Object.Active)
                card.Show(goals[i], skip: skip?.Invoke(goals[i], i));
        }
    }
}
