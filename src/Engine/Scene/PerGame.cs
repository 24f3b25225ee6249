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
            if (held is null && make is not null)
            {
                World.Current.CheckTurn(typeof(T));
                // Made before its place is looked up: that may need further values, and then their table moves.
                held = make();
                World.Current.StaticSlot(_slot) = held;
            }
            return held is null ? default! : (T)held;
        }
        set => World.Current.StaticSlot(_slot) = value;
    }
}
