namespace Zephyrine;

/// <summary>
/// Controls that another program brings along, such as a camera that sees the player jump. For jumps, slides and turns that program asks
/// the <see cref="ZPPlayerController"/>; the rest it answers here, in a class of its own.
/// </summary>
public class ExtraControls
{
    static readonly ExtraControls _none = new();

    /// <summary>Finds those of the running game. Set it before any game begins.</summary>
    public static Func<ExtraControls> Find { private get; set; } = static () => _none;
    public static ExtraControls Current => Find();

    /// <summary>What reports on a run call them; null while the player does not use them.</summary>
    public virtual string? Name => null;

    /// <summary>Sideways pull, in g, in place of the device's own. Null while the player leans and fires his power by hand.</summary>
    public virtual float? Tilt => null;

    /// <summary>The menu with their settings; null without one.</summary>
    public virtual string? Menu => null;

    /// <summary>A run is about to begin. True when the player is asked something first; he can start the run from there.</summary>
    public virtual bool Asks(Action start) => false;
}
