/*
 * Keeps calls in a list, each with the game time at which it is due. Run makes those whose time
 * has come, one after another, and logs a call that throws without holding up the rest. Cancel
 * only marks entries, so it may be used from within such a call; Run removes them after its loop.
 */
namespace Engine;

/// <summary>Calls that components asked for at a later game time. They outlive deactivation, not destruction.</summary>
public sealed class Delays
{
    sealed record Entry(Component Owner, Action Call, string? Name, float Every)
    {
        public double Due;
        public bool Dropped;
    }

    readonly List<Entry> _entries = [];

    internal void Add(Component owner, float seconds, float every, Action call, string? name) =>
        _entries.Add(new(owner, call, name, every) { Due = owner.Object.World!.Clock.Now + seconds });

    internal void Cancel(Component owner, string? name)
    {
        foreach (var entry in _entries)
            if (ReferenceEquals(entry.Owner, owner) && (name is null || entry.Name == name))
                entry.Dropped = true;
    }

    internal void Run(Clock clock)
    {
        // Calls added during the loop wait for the next Run, even with a delay of 0.
        int count = _entries.Count;
        for (int i = 0; i < count; i++)
        {
            var entry = _entries[i];
            if (entry.Dropped || entry.Due > clock.Now + 1e-6)
                continue;
            if (entry.Owner.IsDestroyed)
            {
                entry.Dropped = true;
                continue;
            }
            // Counting on from Due, not from now, keeps the rhythm: every 0.5 s, due at 2.0 and
            // run at 2.01, the next is due at 2.5.
            if (entry.Every > 0)
                entry.Due += entry.Every;
            else
                entry.Dropped = true;
            try
            {
                entry.Call();
            }
            catch (Exception error)
            {
                Log.Fault(error, $"delayed call {entry.Name} of {entry.Owner.GetType().Name}");
            }
        }
        _entries.RemoveAll(static e => e.Dropped || e.Owner.IsDestroyed);
    }
}
