using System.Text;

namespace Engine;

/// <summary>A letter on a page of letters. All lengths are shares of the letter size, from the letter's start on its line.</summary>
/// <param name="Page">Null for letters without a shape, as the space.</param>
public readonly record struct Letter(Asset? Page, Box Box, Box Uv);

/// <summary>
/// Knows how wide letters are and what they look like. The pages hold distances to the letters' edges, so that one image
/// serves every size, outline and shadow.
/// </summary>
public interface ILetters
{
    /// <summary>From the line to the upper edge of high letters, and to the lower edge of low ones, as shares of the size.</summary>
    float Ascent { get; }
    float Descent { get; }

    /// <summary>How far around a letter its page knows the distance: the thickest outline, as a share of the size.</summary>
    float Reach { get; }

    float Advance(Rune letter);
    Letter Draw(Rune letter);
}

/// <summary>Letters that only have a width, for games without a window.</summary>
public sealed class PlainLetters : ILetters
{
    const int FirstWide = 0x2E80;

    public float Ascent => 0.9f;
    public float Descent => 0.2f;
    public float Reach => 0.1f;

    public float Advance(Rune letter) => letter.Value >= FirstWide ? 1 : 0.5f;

    public Letter Draw(Rune letter) => default;
}
