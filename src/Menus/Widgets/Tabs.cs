namespace Zephyrine;

/// <summary>
/// Buttons that leaf through what a menu shows, the first one at first. The chosen one is green; where each has a page of its own, only
/// that page is in sight.
/// </summary>
/// <param name="row">Lays them out. A hidden one takes no room.</param>
public sealed class Tabs<T>(SceneObject row, float width, float height, float letters)
    where T : notnull
{
    readonly List<(T Which, Picture Face, SceneObject? Page)> _all = [];
    int _chosen;

    /// <summary>Whether the chosen one can be pressed again: it leads back to where its page begins.</summary>
    public bool LeadsBack { get; init; }

    public T Chosen => _all[_chosen].Which;

    /// <summary>That of the chosen one.</summary>
    public Button? Button => _all[_chosen].Face.Object.Get<Button>();

    /// <param name="clicked">In place of just choosing it. Whoever presses the chosen one mostly stays where he is.</param>
    /// <returns>Its button.</returns>
    public SceneObject Add(T which, string text, SceneObject? page = null, Action? clicked = null, string? name = null)
    {
        var place = Frame.Sized(width, height);
        clicked ??= () => Choose(which);
        var button = Kit.Button(row, "Button_Wood", place, text, letters, Press, name ?? text);
        _all.Add((which, (Picture)button.Face!, page));
        Choose(Chosen);
        return button.Object;

        void Press()
        {
            if (!LeadsBack && Chosen.Equals(which))
                return;
            clicked();
            Report();
        }
    }

    /// <summary>Counts what the player has turned to, or found open.</summary>
    public void Report() => Reports.Send("TabClicked", ("Source", $"{Chosen}"));

    /// <param name="slides">The menu is open already, so that its page comes from the side on which its button is.</param>
    public void Choose(T which, bool slides = true)
    {
        int now = _all.FindIndex(tab => tab.Which.Equals(which));
        if (slides && now != _chosen && _all[now].Page is { } next)
            SlideIn(next, fromRight: now > _chosen);
        _chosen = now;
        foreach (var (i, (_, face, page)) in _all.Index())
        {
            page?.Active = i == now;
            Kit.SetChosen(face, i == now);
        }
    }

    /// <summary>Leaves only those that the game has at present.</summary>
    public void Keep(Func<T, bool> isThere)
    {
        foreach (var (which, face, _) in _all)
            face.Object.Active = isThere(which);
        if (!isThere(Chosen) && _all.Find(static tab => tab.Face.Object.Active) is { Face: not null } first)
            Choose(first.Which, slides: false);
    }

    static void SlideIn(SceneObject page, bool fromRight)
    {
        const float way = 110,
            seconds = 0.24f;
        var group = page.GetOrAdd<Group>();
        // A page cannot be pressed while it is moving.
        group.IsInteractable = false;
        World.Current.Tweens.Kill(group);
        Tween
            .To(group, 1, 0, seconds, rest =>
            {
                group.Alpha = 1 - rest;
                page.Area!.Position = new(rest * (fromRight ? way : -way), 0);
            })
            .With(Ease.OutCubic)
            .OnDone(() => group.IsInteractable = true);
    }
}
