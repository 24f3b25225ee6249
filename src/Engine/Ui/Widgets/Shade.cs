namespace Engine;

/// <summary>Paints its rectangle in plain colour, as to dim what is behind.</summary>
public sealed class Shade : Widget
{
    /// <summary>At the lower edge, when it differs from the tint.</summary>
    public Color? Lower;

    protected internal override void Paint(Sheet sheet)
    {
        if (Tint.A > 0 || Lower is { A: > 0 })
            sheet.Add(null, Box, default, Tint, Lower ?? Tint, 0);
    }
}
