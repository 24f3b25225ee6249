namespace Engine;

/// <summary>Paints its rectangle in plain colour, as to dim what is behind.</summary>
public sealed class Shade : Widget
{
    /// <summary>At the lower edge, when it differs from the tint.</summary>
    public Color? Lower;

    /// <summary>At the right edge, when the colour changes sideways.</summary>
    public Color? Right;

    protected internal override void Paint(Sheet sheet)
    {
        if (Right is { } right)
            sheet.Add(
                null,
                [
                    new(Box.Min, default, Tint, 0),
                    new(new(Box.Min.X, Box.Max.Y), default, Tint, 0),
                    new(Box.Max, default, right, 0),
                    new(new(Box.Max.X, Box.Min.Y), default, right, 0),
                ]
            );
        else if (Tint.A > 0 || Lower is { A: > 0 })
            sheet.Add(null, Box, default, Tint, Lower ?? Tint, 0);
    }
}
