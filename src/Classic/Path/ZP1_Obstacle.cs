namespace Zephyrine;

/// <summary>Something in the way of the classic runner. The regions on the same object tell where.</summary>
public sealed class ZP1_Obstacle : Component
{
    public bool MustJumpOver,
        MustSlideUnder,
        DoesKill;

    public bool DoesLineSegementIntersect(Vector2 from, Vector2 to)
    {
        foreach (var region in Regions)
            if (region.DoesLineSegementIntersect(from, to))
                return true;
        return false;
    }

    public bool IsPointInRegion(Vector2 point)
    {
        foreach (var region in Regions)
            if (region.IsPointInside(point))
                return true;
        return false;
    }

    /// <summary>How high the runner's feet must be to clear the obstacle.</summary>
    public float Height => Regions.Count > 0 ? Regions[0].Height : 0;

    List<ZP1_Region2D> Regions => _regions ??= [.. Object.Components.OfType<ZP1_Region2D>()];
    List<ZP1_Region2D>? _regions;
}
