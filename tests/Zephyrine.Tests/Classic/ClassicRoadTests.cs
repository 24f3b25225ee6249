namespace Zephyrine.Tests;

public class ClassicRoadTests
{
    [Fact]
    public void Whatever_may_follow_a_tile_opens_towards_it()
    {
        foreach (var side in PathShapes.Sides)
            for (var before = PathType.kPathStraightVert; before < PathType.kPathMax; before++)
            for (var after = PathType.kPathStraightVert; after < PathType.kPathMax; after++)
                if (before.IsOpen(side) && PathShapes.CanFollow(after, before, side))
                    Assert.True(after.IsOpen(PathShapes.GetOpposite(side)), $"{after} cannot stand {side} of {before}");
    }
}
