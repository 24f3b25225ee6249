namespace Engine;

/// <summary>How letters are painted: colours from top to bottom, an outline and a shadow under it.</summary>
/// <param name="Thickness">Of the outline, as a share of the letter size.</param>
/// <param name="Drop">How far the shadow falls, as a share of the letter size.</param>
public readonly record struct Lettering(
    Color Upper,
    Color Lower,
    Color Outline = default,
    float Thickness = 0,
    Color Shadow = default,
    float Drop = 0
)
{
    public static readonly Lettering White = new(Color.White, Color.White);

    public static Lettering Plain(Color color) => new(color, color);
}
