namespace Zephyrine;

/// <summary>Something in the way of the classic runner. The regions on the same object tell where.</summary>
public sealed class ZP1_Obstacle : Component
{
    public bool MustJumpOver, MustSlideUnder, DoesKill;

    public bool DoesLineSegementIntersect(Vector2 from, Vector2 to) => Any(r => r.DoesLineSegementIntersect(from, to));
    public bool IsPointInRegion(Vector2 point) => Any(r => r.IsPointInside(point));

    /// <summary>How high the feet must be to clear it.</summary>
    public float Height => Object.Get<ZP1_Region2D>()?.Height ?? 0;

    bool Any(Predicate<ZP1_Region2D> meets)
    {
        foreach (var component in Object.Components)
            if (component is ZP1_Region2D region && meets(region)) return true;
        return false;
    }
}
