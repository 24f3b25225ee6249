/*
 * Lets the player choose a name by scrolling. Create ties the list's Moved to OnMoved; SetupList
 * builds an entry for each name and marks the first choice. While the list moves, OnMoved marks
 * the name nearest the middle, and Update counts the ticks since then and brings that name to the
 * middle once the list rests. They share _selected, an index into _entries.
 */
namespace Zephyrine;

/// <summary>A list of names that scrolls; whichever comes to rest in the middle is chosen.</summary>
public sealed class UIScrollableSelection : Component
{
    const float EntryHeight = 72;

    /// <summary>Ticks without a movement after which the list has come to rest.</summary>
    const int TicksToRest = 8;

    readonly List<(Area Area, Picture Mark)> _entries = [];
    ScrollView _list = null!;
    int _selected,
        _still;

    public static UIScrollableSelection Create(SceneObject parent, Frame frame)
    {
        // The first and the last name can stand in the middle, too.
        float edge = (frame.Growth.Y - EntryHeight) / 2;
        var list = Kit.List(parent, frame, Layout.Column(top: edge, bottom: edge, widens: true), name: "Selection");
        var selection = list.Object.Add(new UIScrollableSelection { _list = list });
        list.Moved = selection.OnMoved;
        return selection;
    }

    public int GetSelectedIndex() => _selected;

    /// <param name="inEntryAction">Called when a name is pressed, which also brings it to the middle.</param>
    public void SetupList(IReadOnlyList<string> inNameList, int inSelected = 0, Action? inEntryAction = null)
    {
        ClearList();
        var content = _list.Content!.Object;
        foreach (var (i, name) in inNameList.Index())
        {
            var entry = Kit.Node(content, name, Frame.At(Frame.Top, 0, 0, 100, EntryHeight));
            var mark = Kit.Picture(entry, "Plate_Well", Frame.Fill(4, 4, 4, 4), "Selected");
            Kit.Text(entry, name, Frame.Fill(16, 4, 16, 4), 34, Kit.Quiet);
            entry.Add(new Shade { Tint = Color.Clear });
            entry.Add(
                new Button
                {
                    Clicked = () =>
                    {
                        Select(i);
                        _list.Centre(_entries[i].Area);
                        inEntryAction?.Invoke();
                    },
                }
            );
            _entries.Add((entry.Area!, mark));
        }
        // Puts the new entries in their places at once, as Centre below goes by them.
        Arranger.ArrangeBelow(content);
        Select(inSelected);
        // An empty list with the default 0 comes here as well and has nothing to centre.
        if (inSelected < _entries.Count)
            _list.Centre(_entries[inSelected].Area, now: true);
    }

    public void ClearList()
    {
        _list.Content!.Object.DestroyChildrenNow();
        _entries.Clear();
    }

    void Select(int chosen)
    {
        _selected = chosen;
        foreach (var (i, entry) in _entries.Index())
            entry.Mark.Object.Active = i == chosen;
    }

    void OnMoved()
    {
        _still = 0;
        if (_entries.Count == 0)
            return;
        float middle = _list.View.WorldBox.Middle.Y;
        // MinBy throws on an empty list of these pairs, hence the check above; of two names
        // equally near, the earlier one wins.
        Select(_entries.Index().MinBy(entry => MathF.Abs(entry.Item.Area.WorldBox.Middle.Y - middle)).Index);
    }

    protected override void Update()
    {
        // Equal, not at least: the list is centred once per rest, and OnMoved starts the count
        // again. _selected outlives ClearList, so it may point past the entries.
        if (++_still == TicksToRest && _selected < _entries.Count)
            _list.Centre(_entries[_selected].Area);
    }
}
