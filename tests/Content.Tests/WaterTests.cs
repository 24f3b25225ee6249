/*
 * Checks where a piece of track gets foam, by comparing its water mesh before and after blocks are
 * added. Only the block that cuts the surface may add triangles.
 */
namespace Content.Tests;

public class WaterTests
{
    [Fact]
    public void Foam_lies_on_the_water_only_around_things_that_stand_in_it()
    {
        using var world = new World();
        var piece = new PieceMaker("Pond");
        piece.Straight(12);
        piece.Water(-8, 8, -2, 0, 12);
        // Foam is expected behind the plain sheet's triangles in the mesh, so skipping three
        // positions for each of them leaves the foam alone.
        int sheet = WaterOf(piece).TriangleCount;

        // Stands from -3 to 0 and so cuts the surface at -2. The 4 to the right and 6 along become
        // x = -4 and z = -6 below.
        piece.AddInWater(piece.Carver.Block(2, 3, 2, 0), -2, 4, -3, 6);
        // High and dry, and drowned whole
        piece.AddInWater(piece.Carver.Block(2, 3, 2, 0), -2, -4, -1, 3);
        piece.AddInWater(piece.Carver.Block(2, 1, 2, 0), -2, -4, -4, 8);
        var foam = WaterOf(piece).Positions[(sheet * 3)..];
        Assert.NotEmpty(foam);
        // Pieces run along -z, with the runner's right at -x.
        Assert.All(foam, corner =>
        {
            Assert.InRange(corner.Y, -2, -1.9f);
            Assert.InRange(Vector2.Distance(new(corner.X, corner.Z), new(-4, -6)), 1.4f, 2.2f);
        });
    }

    static Mesh WaterOf(PieceMaker piece)
    {
        piece.Bake();
        return piece.Assemble().AllBelow<MeshRenderer>(inactive: true).Single(r => r.SharedMaterial == Materials.Water).Mesh!;
    }
}
