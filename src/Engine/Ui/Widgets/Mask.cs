namespace Engine;

/// <summary>Shows and touches only what of its children lies inside its own rectangle.</summary>
public sealed class Mask : Component
{
    /// <summary>Distances that the visible part keeps from the edges; negative ones show more.</summary>
    public float Left, Bottom, Right, Top;

    internal Box Cut(Box clip) => Object.Area is { } area ? clip.Cut(area.WorldBox.Shrink(Left, Bottom, Right, Top)) : clip;
}
