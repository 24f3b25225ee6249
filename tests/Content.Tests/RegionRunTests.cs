/*
 * Drives a point along the generated track of three regions, far enough that each selectable piece
 * should turn up, and gathers what goes wrong on the way. The theory first makes the region's
 * recipes and ticks the world until the assets stand, then checks the pieces themselves, and only
 * then starts the pacing and the run. The journal is listened to from the start, so complaints
 * from loading count as well as those from the run.
 */
using Zephyrine;

namespace Content.Tests;

public class RegionRunTests
{
    [Theory, InlineData(0, "Terrace"), InlineData(1, "Frost"), InlineData(2, "Lagoon")]
    public void Each_region_can_be_run_for_kilometres_and_shows_all_its_pieces(int id, string name)
    {
        using var world = new World { Random = new(1) };
        var complaints = new List<string>();
        world.Journal.Written += (severity, text) =>
        {
            if (severity != Severity.Info)
                complaints.Add(text);
        };
        // The name picks the bundles by their File, in any case of letters, while LoadRegion gets
        // the id: the two values of each InlineData have to belong together.
        foreach (var recipe in AllBundles.All.Where(r => r.File.Contains(name, StringComparison.OrdinalIgnoreCase)))
        foreach (var (path, thing) in recipe.Make())
            Resources.Put(path, thing);
        var track = SceneObject.Create("track").Add<TrackSystem>();
        track.Seed = 1;
        track.LoadRegion(id);
        // 600 ticks are the ten seconds of the message, at 60 ticks a second.
        for (int i = 0; !track.AreAssetsReady; i++)
        {
            Assert.True(i < 600, $"the region does not stand after ten seconds: {string.Join(" | ", complaints)}");
            world.Tick();
        }

        // Whatever hangs over the way melts before the camera. Water does not.
        Assert.Empty(
            from look in track.Creator.AvailableZones.SelectMany(z => z.Definitions).Where(d => !d.IsTurn).SelectMany(d => d.Variations)
            let info = look.Prefab!.Get<TrackPieceInfo>()!
            from part in info.Renderers
            where part.SharedMaterial == Materials.Water
            where Sightline.Covers(part.Mesh!.Positions, Matrix4x4.CreateRotationY(MathF.PI), info.Paths)
            select look.PieceName
        );

        SceneObject.Instantiate(ItemTemplates.Managers());
        PickupManager.Instance!.PrepareForRun(new(), []);
        var creator = track.Creator;
        // The first piece comes from the starting section of the pacing, so the pacing has to be
        // pushed before it.
        creator.PushPacing(SceneObject.Instantiate(creator.Info!.DefaultPacing!.Object).Get<TrackPacing>());
        var point = new TrackPoint { Piece = creator.CreateInitialTrack(creator.Pacing!.GetStartingSection())!, Forward = -Vector3.UnitZ };
        creator.OnDoTurn += piece => piece.SetSelectedPath(world.Random.Next(piece.GetNumPaths()));
        // Both delegates capture the variable itself and so see each position that the loop writes
        // into it.
        creator.SetDelegates(() => point.Position, () => point.Piece);

        // At 21 metres a second a tick covers 21 / 60 = 0.35 m; a step of 0.7 m or more counts as
        // a gap.
        const float step = 21f / 60;
        // Past 20 km the loop goes on only while a piece is missing from this set, and at 100 km
        // it gives up.
        var met = new HashSet<TrackPieceDefinition>();
        var zonesWithFinds = new SortedSet<int>();
        float highestStep = 0;
        // Rare pieces may come late.
        for (float metres = 0; metres < 20000 || metres < 100_000 && Missing().Any(); metres += step)
        {
            var before = point.Position;
            creator.CalcPointAlongTrack(ref point, 21, tieToGround: true);
            creator.Pacing!.UpdatePacing(step);
            track.UpdateVisibility(point.Piece);
            world.Tick();
            met.Add(point.Piece.Definition);
            if (point.Piece.Items.PlacedBonusItemCategory == PieceItems.BonusItemCategory.Pickups)
                zonesWithFinds.Add(point.Piece.GetZoneID());
            highestStep = MathF.Max(highestStep, Vector3.Distance(before, point.Position));
        }
        Assert.Empty(complaints);
        Assert.Empty(Missing());
        Assert.Equal(creator.AvailableZones.Select(static z => z.ID).Order(), zonesWithFinds);
        Assert.True(highestStep < 2 * step, $"the road has a gap of {highestStep:0.00} m");

        IEnumerable<string> Missing() =>
            creator
                .AvailableZones.SelectMany(z => z.Definitions)
                .Where(d => d.SelectionOdds > 0 && !met.Contains(d))
                .Select(d => d.DisplayName);
    }
}
