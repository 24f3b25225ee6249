/*
 * Takes a label's natural size plus Around, and writes the rectangle's size only where it differs.
 */
namespace Engine;

/// <summary>Makes the rectangle as large as the text in it.</summary>
public sealed class TextFit : Arranger
{
    public bool Width = true,
        Height;

    /// <summary>Units around the text.</summary>
    public Vector2 Around;
    public float LeastWidth,
        MostWidth = float.MaxValue;

    public override void Arrange()
    {
        if (Object.Area is not { } area || Object.Below<Label>() is not { } label)
            return;
        var size = area.Size;
        // The limits include Around; Clamp throws if LeastWidth exceeds MostWidth.
        if (Width)
            size.X = Math.Clamp(label.NaturalWidth + Around.X, LeastWidth, MostWidth);
        // Set before the height is read, since a wrapping label breaks its lines at its own
        // rectangle's width.
        if (size.X != area.Size.X)
            area.Size = size;
        if (Height)
            size.Y = label.NaturalHeight + Around.Y;
        if (size != area.Size)
            area.Size = size;
    }
}
