namespace Engine;

/// <summary>Shows and touches only what of its children lies inside its own rectangle.</summary>
public sealed class Mask : Component
{
    /// <summary>Distances that the visible part keeps from the edges; negative ones show more.</summary>
    public float Left,
        Bottom,
        Right,
        Top;

    /// <summary>Units at the upper and the lower edge over which all fades, because there is more beyond.</summary>
    internal float FadeTop,
        FadeBottom;

    internal Sheet.Fade Fade =>
        (FadeTop > 0 || FadeBottom > 0) && Object.Area is { WorldBox: var box }
            ? new(box.Min.Y, box.Min.Y + FadeBottom, box.Max.Y - FadeTop, box.Max.Y)
            : default;

    internal Box Cut(Box clip) => Object.Area is { } area ? clip.Cut(area.WorldBox.Shrink(Left, Bottom, Right, Top)) : clip;
}
