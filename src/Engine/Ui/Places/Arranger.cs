namespace Engine;

/// <summary>Sets rectangles by a rule at the end of every tick, and whenever it is asked to.</summary>
public abstract class Arranger : Component
{
    static readonly PerGame<Office> _office = new(() => new());

    int _depth;

    public abstract void Arrange();

    /// <summary>Applies all rules below an object now, the innermost first.</summary>
    public static void ArrangeBelow(SceneObject node)
    {
        for (int i = 0; i < node.Children.Count; i++)
            if (node.Children[i].Active)
                ArrangeBelow(node.Children[i]);
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Arranger { IsEnabled: true } arranger)
                arranger.Arrange();
    }

    protected internal override void Enabled()
    {
        _depth = 0;
        for (var node = Object.Parent; node is not null; node = node.Parent)
            _depth++;
        _office.Value.Add(this);
    }

    protected internal override void Disabled() => _office.Value.Remove(this);

    sealed class Office
    {
        // Sizes grow from the inside out.
        readonly List<Arranger> _all = [];

        public Office() =>
            World.Current.LayoutPhase += () =>
            {
                for (int i = 0; i < _all.Count; i++)
                    _all[i].Arrange();
            };

        public void Add(Arranger arranger)
        {
            int place = _all.Count;
            while (place > 0 && _all[place - 1]._depth < arranger._depth)
                place--;
            _all.Insert(place, arranger);
        }

        public void Remove(Arranger arranger) => _all.Remove(arranger);
    }
}
