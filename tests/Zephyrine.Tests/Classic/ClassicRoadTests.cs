/*
 * Checks two static parts of the classic game without a run: path tiles must fit together at their
 * edges, and the geometry must classify points and lines against a square or each other. The
 * static import lets the expected Intersection values stand by their bare names.
 */
using static Zephyrine.Intersection;

namespace Zephyrine.Tests;

public class ClassicRoadTests
{
    [Fact]
    public void Each_classic_road_tile_that_may_follow_another_opens_towards_it()
    {
        // The last value, kPathMax, is a bound and no tile. A pair counts when the first tile is
        // open on a side and the second may follow there; then the second must be open on the
        // opposite side.
        foreach (var side in PathShapes.Sides)
            for (var before = PathType.kPathStraightVert; before < PathType.kPathMax; before++)
            for (var after = PathType.kPathStraightVert; after < PathType.kPathMax; after++)
                if (before.IsOpen(side) && PathShapes.CanFollow(after, before, side))
                    Assert.True(after.IsOpen(PathShapes.GetOpposite(side)), $"{after} cannot stand {side} of {before}");
    }

    /// <summary>
    /// With corners from 0 to 2, (1, 1) lies inside, (2, 2) on the edge and x = 3 outside.
    /// </summary>
    static readonly Vector2[] _square = [new(0, 0), new(2, 0), new(2, 2), new(0, 2)];

    /// <summary>Two equal ends are a point.</summary>
    [Theory]
    [InlineData(0.5f, 0.5f, 1.5f, 1.5f, Containment), InlineData(1, 1, 3, 1, Intersection.Intersection), InlineData(3, 0, 3, 2, None)]
    [InlineData(-1, 1, 3, 1, Intersection.Intersection), InlineData(1, 1, 1, 1, Containment), InlineData(3, 1, 3, 1, None)]
    [InlineData(-1, 1, -1, 1, None), InlineData(2, 2, 2, 2, Tangent)]
    public void The_classic_geometry_tells_whether_lines_and_points_lie_in_on_or_beside_a_square(
        float x1,
        float y1,
        float x2,
        float y2,
        Intersection expected
    ) => Assert.Equal(expected, ZP1_Geometry.IntersectionOf((new Vector2(x1, y1), new Vector2(x2, y2)), _square));

    [Fact]
    public void The_classic_geometry_finds_where_two_lines_meet()
    {
        (Vector2, Vector2) rising = (new(0, 0), new(2, 2)),
            flat = (new(0, 0), new(1, 0));
        Assert.Equal(Intersection.Intersection, ZP1_Geometry.IntersectionOf(rising, (new(0, 2), new(2, 0))));
        // Lines that share just an end, here (2, 2), still intersect.
        Assert.Equal(Intersection.Intersection, ZP1_Geometry.IntersectionOf(rising, (new(2, 2), new(5, 0))));
        // The extended lines would cross at (4.5, 4.5), beyond the end of the rising one.
        Assert.Equal(None, ZP1_Geometry.IntersectionOf(rising, (new(4, 5), new(5, 4))));
        // Parallel, one unit apart.
        Assert.Equal(None, ZP1_Geometry.IntersectionOf(rising, (new(0, 1), new(2, 3))));
        // The point (5, 0) is on the same straight line, but past its end at (1, 0).
        Assert.Equal(
            (Tangent, None),
            (ZP1_Geometry.IntersectionOf(new Vector2(0.5f, 0), flat), ZP1_Geometry.IntersectionOf(new Vector2(5, 0), flat))
        );
    }
}
