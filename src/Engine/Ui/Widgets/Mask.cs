namespace Engine;

/// <summary>Shows and touches only what of its children lies inside its own rectangle.</summary>
public sealed class Mask : Component
{
    /// <summary>Distances that the visible part keeps from the edges; negative ones show more.</summary>
    public float Left,
        Bottom,
        Right,
        Top;

    /// <summary>Units over which all fades at two opposite edges, the lower or left one first, because there is more beyond.</summary>
    internal (float Low, float High) Fades;
    internal bool FadesSideways;

    internal Sheet.Fade Fade
    {
        get
        {
            if (Fades is (<= 0, <= 0) || Object.Area is not { WorldBox: var box })
                return default;
            var (low, high) = FadesSideways ? (box.Min.X, box.Max.X) : (box.Min.Y, box.Max.Y);
            // Right at the edge nothing is left: the rim of a row that is nearly hidden would stay there as a line.
            return new(
                FadesSideways ? Vector2.UnitX : Vector2.UnitY,
                low + Fades.Low / 3,
                low + Fades.Low,
                high - Fades.High,
                high - Fades.High / 3
            );
        }
    }

    internal Box Cut(Box clip) => Object.Area is { } area ? clip.Cut(area.WorldBox.Shrink(Left, Bottom, Right, Top)) : clip;
}
