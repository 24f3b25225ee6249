namespace Engine;

/// <summary>The components that take part in one phase of a tick, by the order of their types, then by age.</summary>
sealed class Roster(Hooks hooks)
{
    readonly List<Component> _items = [],
        _joining = [];

    public void Add(Component component)
    {
        if ((component.Kind.Hooks & hooks) == 0 || (component.Listed & hooks) != 0)
            return;
        component.Listed |= hooks;
        _joining.Add(component);
    }

    /// <summary>Calls all components that are on and have started; one that joins meanwhile waits for the next time.</summary>
    public void Run(Action<Component> call)
    {
        foreach (var component in _joining)
        {
            int place = _items.Count;
            while (place > 0 && Before(component, _items[place - 1]))
                place--;
            _items.Insert(place, component);
        }
        _joining.Clear();

        int kept = 0,
            count = _items.Count;
        for (int i = 0; i < count; i++)
        {
            var component = _items[i];
            if (!component.IsOn)
            {
                component.Listed &= ~hooks;
                continue;
            }
            _items[kept++] = component;
            if (!component.HasStarted)
                continue;
            try
            {
                call(component);
            }
            catch (Exception error)
            {
                Log.Fault(error, $"{component.GetType().Name}.{hooks} on '{component.Object.Name}'");
            }
        }
        _items.RemoveRange(kept, count - kept);
    }

    static bool Before(Component a, Component b) => a.Kind.Order != b.Kind.Order ? a.Kind.Order < b.Kind.Order : a.Serial < b.Serial;
}
