namespace Zephyrine;

/// <summary>Finds tiles of the classic road around the runner. All searches start at the root and go over all its sides.</summary>
public static class PathSearch
{
    /// <summary>The road is drawn up to this many corners ahead.</summary>
    const int TurnsInView = 3;

    internal static bool Holds(Vector2 middle, float radius, Vector2 point) =>
        point.X >= middle.X - radius && point.X < middle.X + radius && point.Y >= middle.Y - radius && point.Y < middle.Y + radius;

    /// <summary>The tile whose square holds a point.</summary>
    public static ZP1_PathElement? GetNearestPathElement(
        this ZP1_PathElement tile,
        Vector2 point,
        PathDirection origin = default,
        int maxTurns = 3
    )
    {
        if (Holds(tile.Middle, ZP1_PathElement.Grid / 2, point))
            return tile;
        if (tile.Type.IsTurn() && --maxTurns < 1)
            return null;
        foreach (var side in PathShapes.Sides)
            if (side != origin && tile.GetPath(side)?.GetNearestPathElement(point, PathShapes.GetOpposite(side), maxTurns) is { } found)
                return found;
        return null;
    }

    /// <summary>Whether somebody can stand at a point: there is no road in gaps.</summary>
    public static bool IsRoad(this ZP1_PathElement tile, Vector2 point) =>
        tile.GetNearestPathElement(point)?.IsPointInsideAnyRegion2D(point) == true;

    /// <summary>A corner or junction within a distance of a point.</summary>
    public static ZP1_PathElement? GetPathElementIfPointOverTurn(
        this ZP1_PathElement tile,
        Vector2 point,
        float radius,
        PathDirection origin = default,
        int bailOut = 3
    )
    {
        if (tile.Type.IsTurn() && Vector2.Distance(tile.Middle, point) <= radius)
            return tile;
        if (--bailOut == 0)
            return null;
        foreach (var side in PathShapes.Sides)
            if (
                side != origin
                && tile.GetPath(side)?.GetPathElementIfPointOverTurn(point, radius, PathShapes.GetOpposite(side), bailOut) is { } found
            )
                return found;
        return null;
    }

    /// <summary>The first tile around a point that the lessons explain.</summary>
    public static ZP1_PathElement? GetPathElementIfPointOverTutorialObstacle(
        this ZP1_PathElement tile,
        Vector2 point,
        float radius,
        PathDirection origin = default
    )
    {
        if ((tile.HasObstacles || tile.Type.IsTurn()) && Holds(tile.Middle, radius, point))
            return tile;
        foreach (var side in PathShapes.Sides)
            if (
                side != origin
                && tile.GetPath(side)?.GetPathElementIfPointOverTutorialObstacle(point, radius, PathShapes.GetOpposite(side)) is { } found
            )
                return found;
        return null;
    }

    /// <summary>Shows the road up to the third corner, and its nets while they carry.</summary>
    public static void RecursiveVisibility(this ZP1_PathElement tile, bool isSeen = true, PathDirection origin = default, int turns = 0)
    {
        bool isRoot = origin == PathDirection.kPathDirectionNone;
        if (!isRoot && isSeen && tile.Type.IsTurn())
            isSeen = ++turns < TurnsInView;
        tile.Object.Active = isSeen;
        if (isSeen && tile.SafteyNet is { } net)
        {
            net.Active = PathRules.Current.sSafetyNetEnabled;
            if (net.Active && net.Get<MeshRenderer>()?.Material is { } look)
                look.Color = new(1, 1, 1, PathRules.Current.SafetyNetAlpha);
        }
        foreach (var side in PathShapes.Sides)
            if (side != origin)
                tile.GetPath(side)?.RecursiveVisibility(isSeen, PathShapes.GetOpposite(side), turns);
    }
}
