/*
 * Checks how sights are placed in the free rooms beside a track. See builds a kit with rooms on
 * its straight pieces and a list of sights, walks 6000 m and returns the names of the pieces and
 * where each sight stood. It returns plain values, so runs with different seeds or numbers of
 * sights can be compared after their kits are gone.
 */
namespace Zephyrine.Tests;

public class SightTests
{
    const float Walk = 6000;

    /// <summary>Walks a track past free rooms; tells its pieces, and which sights stood where.</summary>
    static (string Pieces, List<(string Name, float At)> Sights) See(int seed, int sights)
    {
        TrackPieceDefinition[] kinds = [TrackKit.Straight(0), TrackKit.Straight(1), TrackKit.Left(2), TrackKit.Right(3), TrackKit.Fork(4)];
        // Only the two straight kinds get a room, 8 by 8, so turns and forks stay without sights.
        foreach (var kind in kinds[..2])
            kind.Variations[0]
                .Prefab!.Add(
                    new RoomList
                    {
                        All =
                        [
                            new()
                            {
                                Place = new(7, 0, -6),
                                Width = 8,
                                Length = 8,
                            },
                        ],
                    }
                );
        using TrackKit kit = new(seed, kinds);
        var list = kit.Zone.Object.Add<SightList>();
        for (int i = 0; i < sights; i++)
        {
            var template = new SceneObject("Sight" + i);
            template.Add<TrackPieceInfo>();
            // The last is too large for any room.
            template.Add(new Sight { Width = i == sights - 1 ? 9 : 7, Length = 7 });
            list.All.Add(template);
        }
        // The sights are made ready before the first piece is laid, so that the initial track can
        // have them too.
        kit.System.Sights.Make(kit.System.RegionZoneInfos, kit.Creator);
        kit.Creator.CreateInitialTrack();
        var (point, metres) = (kit.Start(), 0f);
        List<string> pieces = [];
        List<(string, float)> seen = [];
        for (TrackPiece? before = null; metres < Walk; kit.Walk(ref point, 1, speed: 60))
        {
            // The continue still runs the loop's Walk, so the runner goes on through a long piece.
            if (point.Piece == before)
                continue;
            before = point.Piece!;
            pieces.Add(before.Definition.DisplayName);
            // The length is added afterwards, so a sight is noted at the start of its piece.
            seen.AddRange(before.Sights.Select(sight => (sight.Object.Name, metres)));
            metres += before.Length;
        }
        Assert.Empty(kit.Complaints);
        return (string.Join(' ', pieces), seen);
    }

    [Fact]
    public void No_sight_comes_back_within_400_m_and_a_track_always_shows_the_same_ones()
    {
        var (pieces, seen) = See(seed: 3, sights: 12);
        // Eleven of twelve, as the last one is 9 wide and fits no room.
        Assert.Equal(11, seen.Select(s => s.Name).Distinct().Count());
        foreach (var sight in seen.GroupBy(s => s.Name, s => s.At))
            Assert.All(sight.Zip(sight.Skip(1)), pair => Assert.True(pair.Second - pair.First >= 400, $"{sight.Key} at {pair}"));
        Assert.Equal(seen, See(seed: 3, sights: 12).Sights);
        Assert.NotEqual(seen, See(seed: 4, sights: 12).Sights);
        // With one sight, that one is the oversized one and nothing is placed. Equal pieces show
        // that choosing sights does not change the track.
        Assert.Equal(pieces, See(seed: 3, sights: 1).Pieces);
    }
}
