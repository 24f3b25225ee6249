namespace Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Cancelled,
}

/// <summary>A finger on the screen, or the mouse with its button down, as it stands in this tick.</summary>
/// <param name="Id">0 is the first finger and the mouse.</param>
/// <param name="Position">Pixels from the lower left corner.</param>
/// <param name="Delta">The way since the last tick.</param>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase, Vector2 Delta)
{
    /// <summary>The interface answers to this finger: the game must not.</summary>
    public bool IsTaken { get; init; }
    public bool IsDown => Phase < TouchPhase.Ended;
}
