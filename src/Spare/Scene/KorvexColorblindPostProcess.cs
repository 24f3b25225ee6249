namespace Zephyrine;

/// <summary>The kind of colour blindness that the player has chosen. Nothing here changes the picture.</summary>
public static class KorvexColorblindPostProcess
{
    public enum ColorblindMode
    {
        Normal,
        Protanopia,
        Protanomaly,
        Deuteranopia,
        Deuteranomaly,
        Tritanopia,
        Tritanomaly,
        Achromatopsia,
        Achromatomaly,
        ColorblindMode_MAX,
    }

    static readonly PerGame<ColorblindMode> _mode = new();

    public static ColorblindMode CurrentMode => _mode.Value;

    public static void SetColorblindMode(ColorblindMode mode) =>
        _mode.Value = mode == ColorblindMode.ColorblindMode_MAX ? ColorblindMode.Normal : mode;
}
