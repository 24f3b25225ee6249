namespace Engine;

/// <summary>
/// A text over the whole picture that the program draws by itself: for the time before the game has an interface, or when
/// that has failed. It blocks every press below it; without a button it stays.
/// </summary>
public sealed record Notice(string Text, Color Background, string? Button = null, Action? Pressed = null)
{
    /// <summary>The game's own paper and button, once it has them; else both are plain.</summary>
    public Sprite? Paper { get; init; }
    public Sprite? Face { get; init; }

    const int Margin = 10,
        ButtonHeight = 64,
        CharactersPerLine = 20;

    /// <summary>Where text and button stand, and the size of the letters, in pixels of the usable part of the window.</summary>
    public static (Area Text, Area Button, int LetterSize) Layout(Area safe)
    {
        var text = new Area(safe.X + Margin, safe.Y + Margin, safe.Width - 2 * Margin, safe.Height - ButtonHeight - Margin);
        return (text, new(text.X, safe.Y + safe.Height - ButtonHeight, text.Width, ButtonHeight), (int)(text.Width / CharactersPerLine));
    }

    /// <summary>A part of the window, measured from its upper left corner.</summary>
    public readonly record struct Area(float X, float Y, float Width, float Height);
}
