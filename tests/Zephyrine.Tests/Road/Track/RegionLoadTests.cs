/*
 * Checks how TrackSystem loads a region and its zones from bundles, and what it reports on the
 * way. Shelf stands in for the bundle source: it keeps the callbacks of each request, and a test
 * answers them in the order it likes through Bring, Progress or Failed. The constructor registers
 * region 4 with three zones and writes each load event into _heard as text. A test starts a load,
 * answers, ticks the world so that the load can go on, and compares _heard.
 */
namespace Zephyrine.Tests;

public sealed class RegionLoadTests : IDisposable
{
    readonly World _world = new() { Random = new(1) };
    readonly TrackSystem _track;
    readonly Shelf _shelf = new();
    readonly List<string> _heard = [];

    public RegionLoadTests()
    {
        // Field initialisers run before this body, so the world exists by the time the first scene
        // object is made.
        _track = SceneObject.Create("track").Add<TrackSystem>();
        _track.Bundles = _shelf;
        _track.OnLoadStarted += download => _heard.Add(download ? "download" : "start");
        _track.OnLoadProgress += share => _heard.Add(share.ToString("0.00"));
        _track.OnLoadFailed += error => _heard.Add("failed " + error);
        _track.OnLoadCompleted += (success, error) => _heard.Add(success ? "done" : "gave up: " + error);
        ZPWorldInfo.RegionMgr.ProcessRegionBundleInfo(
            new()
            {
                BundleInfo = new()
                {
                    RegionID = 4,
                    PrefabName = "Mine",
                    ZoneBundles = [Zone(1), Zone(2), Zone(3)],
                },
            }
        );
    }

    static ZoneBundleInfo Zone(int id) =>
        new()
        {
            ZoneID = id,
            PrefabName = "Zone" + id,
            Region = "Mine",
        };

    public void Dispose() => _world.Dispose();

    /// <summary>Answers when the test says so.</summary>
    sealed class Shelf : ITrackBundles
    {
        /// <summary>
        /// The key is the zone ID, or 0 for the region's own bundle. A second request under the
        /// same key replaces the first, so a test that needs the old callbacks must take them out
        /// beforehand.
        /// </summary>
        public readonly Dictionary<
            int,
            (Action<float> Progress, Action<SceneObject?> Completed, Action<BundleLoadErrorType, string> Failed)
        > Asked = [];
        /// <summary>
        /// The ID that the delivered region claims to have; a value other than the one asked for
        /// makes a wrong bundle.
        /// </summary>
        public int RegionID = 4;

        /// <summary>
        /// Nothing is local, so a load is announced as "download" and not as "start".
        /// </summary>
        public bool IsLocal(TrackBundleInfo bundle) => false;

        public void Load(
            TrackBundleInfo bundle,
            Action<float> progress,
            Action<SceneObject?> completed,
            Action<BundleLoadErrorType, string> failed
        ) => Asked[bundle is ZoneBundleInfo zone ? zone.ZoneID : 0] = (progress, completed, failed);

        public void Unload(TrackBundleInfo bundle, bool withObjects) { }

        /// <summary>
        /// Answers a request with a fresh template. Only zone 1 has a track piece, and an ID that
        /// was not asked for throws.
        /// </summary>
        public void Bring(int id)
        {
            var template = new SceneObject("content" + id);
            if (id == 0)
                template.Add(new RegionInfo { ID = RegionID, Name = "Mine" }).Object.Add<TrackPacing>();
            else
                template.Add(new RegionZoneInfo { ID = id, Definitions = id == 1 ? [TrackKit.Straight(0)] : [] });
            Asked[id].Completed(template);
        }
    }

    void Tick(int count = 30)
    {
        for (int i = 0; i < count; i++)
            _world.Tick();
    }

    [Fact]
    public void A_region_is_ready_when_all_its_zones_are_loaded()
    {
        _track.LoadRegion(4);
        // Zone requests go out along with that of the region, so zone 2 can report progress before
        // the region's bundle is there.
        _shelf.Asked[2].Progress(0.5f);
        foreach (int id in (int[])[0, 3, 1])
            _shelf.Bring(id);
        Tick();
        Assert.False(_track.AreAssetsReady);
        _shelf.Bring(2);
        Tick();
        // Each of the four bundles is a quarter of the whole. Half of zone 2 gives 0.125, shown as
        // 0.13; each finished bundle adds 0.25, and the rest of zone 2 completes it.
        Assert.Equal(["download", "0.13", "0.38", "0.63", "0.88", "1.00", "done"], _heard);
        Assert.True(_track.AreAssetsReady);
        // The zones arrived as 3, 1, 2 but are listed in the order of the bundle info.
        Assert.Equal([1, 2, 3], _track.Creator.AvailableZones.Select(static zone => zone.ID));
        Assert.True(_track.Pools.Find("Straight0") is { Ready.Count: 30 });

        _track.UnloadRegions();
        Assert.Null(_world.Find<RegionZoneInfo>(inactive: true));
        Assert.Null(_world.Find<TrackPiece>(inactive: true));
    }

    /// <summary>
    /// A failing zone leads only to the final report, whereas the region's own bundle (0) is also
    /// reported through OnLoadFailed.
    /// </summary>
    [Theory]
    [InlineData(true, 2, "gave up: TimeOut")]
    [InlineData(true, 0, "failed TimeOut,gave up: TimeOut")]
    [InlineData(false, 2, "gave up: TimeOut")]
    public void A_region_that_fails_to_load_reports_it_once_and_leaves_no_track(bool stops, int failing, string expected)
    {
        _track.StopOnLoadFailure = stops;
        _track.LoadRegion(4);
        _shelf.Asked[failing].Failed(BundleLoadErrorType.TimeOut, "timed out");
        // The others may still answer, wanted or not.
        foreach (int id in (int[])[0, 1, 2, 3])
            if (id != failing)
                _shelf.Bring(id);
        Tick();
        // Only the texts of failures contain a space, so this filter drops the start, the progress
        // and "done".
        Assert.Equal(expected, string.Join(",", _heard.Where(h => h.Contains(' '))));
        Assert.False(_track.AreAssetsReady);
    }

    [Fact]
    public void A_region_bundle_that_holds_another_region_fails_to_load()
    {
        _shelf.RegionID = 5;
        _track.LoadRegion(4);
        foreach (int id in (int[])[0, 1, 2, 3])
            _shelf.Bring(id);
        Tick();
        Assert.Equal("gave up: Generic", _heard[^1]);
    }

    [Fact]
    public void Another_region_can_be_loaded_from_within_the_report_of_a_failure()
    {
        ZPWorldInfo.RegionMgr.ProcessRegionBundleInfo(
            new()
            {
                BundleInfo = new() { RegionID = 9, PrefabName = "Peak" },
            }
        );
        _track.OnLoadCompleted += (success, _) =>
        {
            if (!success)
                _track.LoadRegion(4);
        };
        _track.LoadRegion(9);
        // Loading region 4 puts a new entry under key 0, so the callbacks of region 9 are taken
        // out first.
        var old = _shelf.Asked[0];
        old.Failed(BundleLoadErrorType.NotFound, "404");
        Tick();
        // A late answer to the abandoned load must not disturb the one now under way.
        old.Completed(null);
        foreach (int id in (int[])[0, 1, 2, 3])
            _shelf.Bring(id);
        Tick();
        Assert.Equal("done", _heard[^1]);
    }
}
