/*
 * Holds a colour as four floats that arithmetic may push past 1, and converts it from text and to
 * bytes. Hex relies on TryHex and throws where that returns false. Lerp goes through Vector4 by
 * the two conversions below, while Packed limits each channel to 0 to 1, so brighter light is lost
 * only there.
 */
using System.Globalization;

namespace Engine;

/// <summary>Red, green, blue and opacity, 0 to 1 (light may exceed 1).</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1),
        Black = new(0, 0, 0),
        Clear = new(0, 0, 0, 0);

    /// <summary>Reads RRGGBB or RRGGBBAA, with or without "#".</summary>
    public static Color Hex(string text) =>
        TryHex(text, out var color) ? color : throw new FormatException($"'{text}' is no colour: write RRGGBB or RRGGBBAA");

    /// <summary>Also takes one digit for two equal ones, as in "F80", and the names that web pages use.</summary>
    public static bool TryHex(string text, out Color color)
    {
        // Stays the result when neither digits nor a name fit.
        color = Black;
        string digits = text.TrimStart('#');
        // "F80" becomes "FF8800", so short forms share the parsing below.
        if (digits.Length is 3 or 4)
            digits = string.Concat(digits.Select(static digit => new string(digit, 2)));
        if (digits.Length is 6 or 8 && uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint bits))
        {
            // Six digits carry no opacity: moving them up a byte makes room for a full one, FF8800
            // to FF8800FF.
            if (digits.Length == 6)
                bits = bits << 8 | 0xFF;
            color = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
            return true;
        }
        // Looks up the text as given, so a name after "#" is not found; system colours are
        // refused.
        if (System.Drawing.Color.FromName(text) is not { IsKnownColor: true, IsSystemColor: false } named)
            return false;
        color = new(named.R / 255f, named.G / 255f, named.B / 255f, named.A / 255f);
        return true;
    }

    public Color Fade(float opacity) => this with { A = opacity };

    public static Color Lerp(Color a, Color b, float t) => (Color)Vector4.Lerp(a, b, Math.Clamp(t, 0, 1));

    /// <summary>
    /// Opacity stays, as light changes only brightness.
    /// </summary>
    public static Color operator *(Color a, float light) => new(a.R * light, a.G * light, a.B * light, a.A);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);

    public static explicit operator Color(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    /// <summary>Four bytes, red first in memory.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    /// <summary>
    /// Clamping first keeps a channel from spilling into its neighbour's byte: 1.9 gives 255.
    /// </summary>
    static uint Byte(float share) => (uint)MathF.Round(Math.Clamp(share, 0, 1) * 255);
}
