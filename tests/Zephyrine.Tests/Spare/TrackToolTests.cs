/*
 * Checks track code on small hand-built setups: smoothing points into a path, forcing a piece onto
 * a forked track, and starting scenery by distance. Each test makes its own points, kit or world,
 * and the class keeps no fields. The expected numbers follow from those setups, so a changed input
 * needs a changed expectation.
 */
namespace Zephyrine.Tests;

/// <summary>What tools and levels do with tracks.</summary>
public sealed class TrackToolTests
{
    [Theory]
    [InlineData(0, 7)]
    [InlineData(2, 13)]
    public void A_smoothed_track_path_runs_through_the_points_between_its_ends(int extra, int points)
    {
        List<Vector3> path = [default];
        float length = TrackHelper.GenerateSmoothPath([.. Enumerable.Range(0, 5).Select(i => new Vector3(i, 0, 0))], path, extra);
        // The list already holds one entry, so points + 1 shows that the call appends without
        // clearing. Of the inputs x = 0 to 4, the added path covers only 1 to 3, hence the length
        // of 2.
        Assert.Equal((points + 1, new Vector3(1, 0, 0), new Vector3(3, 0, 0)), (path.Count, path[1], path[^1]));
        Assert.Contains(path, point => Vector3.Distance(point, new(2, 0, 0)) < 0.001f);
        Assert.Equal(2, length, 0.001f);
    }

    [Fact]
    public void A_forced_track_piece_is_added_to_every_open_end_of_the_track()
    {
        using var kit = new TrackKit(1, TrackKit.Straight(0), TrackKit.Fork(1), TrackKit.JumpOver(2));
        kit.Region.GrowDistance = 20;
        kit.Creator.CreateInitialTrack(TrackKit.Section(0, 1));
        int before = kit.Creator.GetActiveTrackPieces().Count;
        kit.Creator.AddPieceToEnd(kit.Creator.Root!, kit.Zone.Definitions[2]);
        var all = kit.Creator.GetActiveTrackPieces();
        // Only the root is passed in, yet two pieces appear, one for each open end.
        Assert.Equal(before + 2, all.Count);
        Assert.All(all, piece => Assert.Equal(piece.Definition == kit.Zone.Definitions[2], piece.NextTrackPieces.Count == 0));
    }

    [Fact]
    public void Scenery_that_started_within_a_sphere_starts_by_distance_instead()
    {
        using var world = new World();
        var piece = SceneObject.Create("piece");
        var info = piece.Add<TrackPieceInfo>();
        var tree = SceneObject.Create("tree", piece);
        tree.Add(new AnimationPlayer { Clips = [new Clip { Name = "Fall", Length = 2 }] });
        tree.Add(new TrackPieceCollisionInfo { Trigger = TrackTrigger.AnimationStart });
        tree.Add(new SphereCollider { Radius = 15 });
        var part = tree.Add<TrackPieceAnimation>();
        part.InitializeDistanceTrigger(40);
        Assert.Equal([part], Assert.IsType<TrackTriggerAnimation>(Assert.Single(info.Triggers)).Animations);
        // The sphere's radius of 15 decides, not the 40 given above. The farther distance goes
        // first, because a clip once started could still be playing at the second check.
        foreach (var (metres, falls) in (ReadOnlySpan<(float, bool)>)[(16, false), (14, true)])
        {
            part.CheckTrigger(metres, 1.5f);
            Assert.Equal(falls, tree.Get<AnimationPlayer>()!.IsPlaying());
        }
    }
}
