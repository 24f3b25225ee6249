namespace Zephyrine;

/// <summary>Knows all masks that are switched on, and tells one listener of each change. Without him it keeps nothing.</summary>
public sealed class MaskControl
{
    static readonly PerGame<MaskControl> _instance = new(static () => new());

    readonly List<MaskItem> _items = [];
    Action<List<MaskItem>>? _changed;

    public static MaskControl Instance => _instance.Value;

    public void OnRegionEvent(Action<List<MaskItem>> changed)
    {
        _items.Clear();
        _changed = changed;
    }

    public void ClearAll()
    {
        _changed = null;
        _items.Clear();
    }

    internal void OnAddMaskItem(MaskItem item)
    {
        if (_changed is null)
            return;
        if (!_items.Contains(item))
            _items.Add(item);
        _changed(_items);
    }

    internal void OnRemoveMaskItem(MaskItem item)
    {
        _items.Remove(item);
        _changed?.Invoke(_items);
    }
}

/// <summary>Marks its object as a mask.</summary>
public sealed class MaskItem : Component
{
    protected override void Enabled() => MaskControl.Instance.OnAddMaskItem(this);

    protected override void Disabled() => MaskControl.Instance.OnRemoveMaskItem(this);
}
