namespace Content.Tests;

public class SightlineTests
{
    [Fact]
    public void What_hangs_over_the_way_melts_and_anything_else_that_covers_the_view_is_reported()
    {
        using var world = new World();
        var piece = new PieceMaker("Test");
        piece.Straight(15);
        piece.Add(piece.Carver.Slab(5, 0.3f, 15), 0, -0.3f, 7.5f);
        piece.Add(piece.Carver.Block(5, 3, 0.3f), 0, 1.2f, 7);
        // The same wall beside the way is nobody's business.
        piece.Add(piece.Carver.Block(5, 6, 0.3f), 6, 0, 7);
        piece.Bake();
        Assert.Empty(piece.ViewFaults());
        var shown = piece.Assemble().AllBelow<MeshRenderer>(inactive: true);
        var curtain = Assert.Single(shown, r => r.SharedMaterial == Materials.Melting).Mesh!;
        Assert.InRange(curtain.Max.X, 2, 3);
        // All of it goes in the same moment.
        Assert.Single(curtain.Positions.Select((p, i) => MathF.Round(p.Z + curtain.Uvs![i].Y, 3)).Distinct());

        var paths = shown[0].Object.Parent!.Get<Zephyrine.TrackPieceInfo>()!.Paths;
        Assert.NotEmpty(Sightline.Faults("Curtain", paths, [curtain]));
    }
}
