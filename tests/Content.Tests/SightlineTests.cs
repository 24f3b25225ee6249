/*
 * Checks what a track piece does with things that would come between the camera and the runner:
 * what hangs over the way gets the melting material, other obstacles to the view are reported, and
 * rooms for sights must be free. Each test lays a road with PieceMaker, adds meshes, moving parts
 * or rooms, and calls Bake before it looks at the result of Assemble. Where a mesh melts, the sum
 * of a vertex's Z and its second texture coordinate tells whether the whole of it goes at once: it
 * must be the same for all vertices.
 */
namespace Content.Tests;

public class SightlineTests
{
    [Fact]
    public void Things_that_hang_over_the_road_melt_before_the_camera_and_others_in_its_way_are_reported()
    {
        using var world = new World();
        var piece = new PieceMaker("Test");
        piece.Straight(15);
        piece.Add(piece.Carver.Slab(5, 0.3f, 15), 0, -0.3f, 7.5f);
        piece.Add(piece.Carver.Block(5, 3, 0.3f), 0, 1.2f, 7);
        // The same wall beside the way hides nothing.
        piece.Add(piece.Carver.Block(5, 6, 0.3f), 6, 0, 7);
        piece.Bake();
        Assert.Empty(piece.ViewFaults());
        var shown = piece.Assemble().AllBelow<MeshRenderer>(inactive: true);
        var curtain = Assert.Single(shown, r => r.SharedMaterial == Materials.Melting).Mesh!;
        // The wall over the road is 5 wide and so reaches 2.5 to the side. The one centred at 6
        // would reach 8.5, so this limit shows that it was left out of the melting mesh.
        Assert.InRange(curtain.Max.X, 2, 3);
        // All of it goes in the same moment.
        Assert.Single(curtain.Positions.Select((p, i) => MathF.Round(p.Z + curtain.Uvs![i].Y, 3)).Distinct());

        var paths = shown[0].Object.Parent!.Get<Zephyrine.TrackPieceInfo>()!.Paths;
        // Handed over directly, as a mesh that does not melt, the same wall has to be reported.
        Assert.NotEmpty(Sightline.Faults("Curtain", paths, [curtain]));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-2.2f)]
    public void A_low_beam_melts_before_the_camera_as_a_whole_on_level_and_on_falling_roads(float rise)
    {
        using var world = new World();
        var piece = new PieceMaker("Test");
        piece.Straight(15, rise);
        piece.Add(piece.Carver.Block(5, 0.5f, 0.5f), 0, 0.9f, 7);
        piece.Bake();
        // Single allows just one mesh that has vertices and casts a shadow, so no part of the beam
        // can stay behind in another material.
        Assert.Equal(
            Materials.Melting,
            Assert
                .Single(piece.Assemble().AllBelow<MeshRenderer>(inactive: true), r => r.CastsShadow && r.Mesh!.Positions.Length > 0)
                .SharedMaterial
        );
    }

    [Theory]
    [InlineData(true, new[] { 1 })]
    [InlineData(false, new[] { 0, 1 })]
    public void What_lies_past_a_corner_melts_before_whoever_misses_it_but_a_road_that_leads_straight_on_stays(bool melts, int[] ways)
    {
        using var world = new World();
        var piece = new PieceMaker("Test");
        // With way 0 among them the slab at 16 carries the road straight on and has to stay.
        // Without it, only a runner who misses the turn gets there.
        piece.Corner(9, 9, ways);
        piece.Add(piece.Carver.Slab(5, 0.3f, 3), 0, -0.3f, 16);
        piece.Bake();
        Assert.Equal(melts, piece.Assemble().AllBelow<MeshRenderer>(inactive: true).Exists(r => r.SharedMaterial == Materials.Melting));
    }

    [Fact]
    public void Moving_parts_of_a_track_piece_melt_only_if_they_hang_before_the_camera_as_the_runner_passes()
    {
        using var world = new World();
        var piece = new PieceMaker("Test");
        piece.Straight(15);
        var beam = piece.Carver.Block(5, 0.5f, 0.5f);
        var place = new System.Numerics.Vector3(0, 0.2f, 7);
        Mover.Key low = new(0),
            high = new(0, new(0, 3, 0));
        piece
            .Moving("Always", 1)
            .Add("Swings", beam, place, null, low, high with { Time = 1 })
            .Add("Hangs on it", beam, new(0, -0.5f, 0), "Swings");
        // What counts is where a part is when the runner passes. This one has come down by then
        // and stays, while "Rises" ends 3 higher and melts. "Flies up" moves only after a stumble,
        // so it stays too.
        piece.MovingFrom(2, "Once", 1).Add("Falls", beam, place, null, high, low with { Time = 1 });
        piece.MovingFrom(2, "Once more", 1).Add("Rises", beam, place, null, low, high with { Time = 1 });
        piece.Stumble(default, new(1), "When hit", 1).Add("Flies up", beam, place, null, low, high with { Time = 1 });
        piece.Bake();
        var melting = piece.Assemble().AllBelow<MeshRenderer>(inactive: true).Where(r => r.SharedMaterial == Materials.Melting);
        Assert.Equal(["Swings", "Hangs on it", "Rises"], melting.Select(r => r.Object.Name));
        Assert.All(melting, r => Assert.Single(r.Mesh!.Positions.Select((p, i) => MathF.Round(p.Z + r.Mesh.Uvs![i].Y, 3)).Distinct()));
    }

    [Fact]
    public void A_sight_gets_only_rooms_where_nothing_else_stands_and_from_which_it_leaves_the_road_free()
    {
        using var world = new World();
        var piece = new PieceMaker("Test");
        piece.Straight(12);
        piece.Add(piece.Carver.Slab(30, 0.3f, 12), 0, -0.3f, 6);
        piece.Add(piece.Carver.Rock(2, 2, 2), -7, 0, 6);
        piece.Room(Zephyrine.RoomKind.Ground, 7, 0, 6, 7, 8);
        piece.Room(Zephyrine.RoomKind.Ground, -7, 0, 6, 7, 8);
        // Centred 2 nearer to the middle of the road than the first room, which is enough to lose
        // it. The one before it shares its place with the rock.
        piece.Room(Zephyrine.RoomKind.Ground, 5, 0, 6, 7, 8);
        piece.Bake();
        Assert.Equal(-7, Assert.Single(piece.Assemble().Get<Zephyrine.RoomList>()!.All).Place.X);
    }
}
