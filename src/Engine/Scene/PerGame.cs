namespace Engine;

/// <summary>
/// A static value that belongs to the running game: every <see cref="World"/> has its own, so games can run side by
/// side and each start is clean. A destroyed thing reads as missing.
/// </summary>
public sealed class PerGame<T>(Func<T>? make = null)
{
    readonly int _slot = World.NewStaticSlot();

    public T Value
    {
        get
        {
            object? held = World.Current.StaticSlot(_slot);
            if (held is Thing { IsDestroyed: true } && !World.Current.IsEnding)
                held = null;
            // Looked up anew for the answer: what is made may need further values, and their table may move meanwhile.
            if (held is null && make is not null)
            {
                World.Current.CheckTurn(typeof(T));
                World.Current.StaticSlot(_slot) = held = make();
            }
            return held is null ? default! : (T)held;
        }
        set => World.Current.StaticSlot(_slot) = value;
    }
}
