/*
 * Checks where a TrackSystem gets the bundles of a region and its zones, and what it falls back on
 * when the wanted version cannot be had. Each test packs scene templates into folders, tells
 * ZPWorldInfo.RegionMgr of the region, and reads the outcome from the load events, which are
 * written as short texts into Answers and fetched with Await. The steps of a test share folders
 * and cache, so an expectation depends on the loads before it.
 */
namespace Zephyrine.Tests;

public class TrackBundlesTests : BundleKit
{
    [Fact]
    public void A_regions_content_is_downloaded_once_and_then_read_from_the_cache()
    {
        var zone = new ZoneBundleInfo
        {
            BundleName = "MineBase",
            PrefabName = "ZoneMineBase",
            Region = "Mine",
            ZoneID = 1,
            BundleVersion = 2,
            ParentVersion = 1,
        };
        var region = new RegionBundleInfo
        {
            BundleName = "Mine",
            PrefabName = "RegionMine",
            RegionID = 4,
            BundleVersion = 1,
            ZoneBundles = [zone],
        };
        var (regionTemplate, zoneTemplate) = (new SceneObject("Mine"), new SceneObject("Base"));
        regionTemplate.Add(new RegionInfo { ID = 4, Name = "Mine" });
        regionTemplate.Add<TrackPacing>();
        // This one definition is the 1 in the answer "True 1", the sum of definitions over the
        // loaded zones.
        zoneTemplate.Add(new RegionZoneInfo { ID = 1, Definitions = [TrackKit.Straight(0)] });
        Put("server", region, Pack(regionTemplate));
        Put("server", zone, Pack(zoneTemplate));
        ZPWorldInfo.RegionMgr.ProcessRegionBundleInfo(new() { BundleInfo = region });

        var track = SceneObject.Create("track").Add<TrackSystem>();
        track.OnLoadStarted += download => Answers.Add(download ? "download" : "local");
        track.OnLoadCompleted += (success, error) => Answers.Add($"{success} {track.RegionZoneInfos.Sum(info => info.Definitions.Count)}");
        track.LoadRegion(4);
        Assert.Equal("download, True 1", Await(2));
        // With the server folder gone, the second load can succeed from the local copy alone, and
        // the event reports "local".
        Directory.Delete(Path.Combine(Folder, "server"), true);
        track.LoadRegion(4);
        Assert.Equal("local, True 1", Await(2));
        // A newer version that cannot be had keeps nobody from the older one.
        (region.BundleVersion, zone.ParentVersion) = (2, 2);
        Game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 0);
        Assert.True(track.IsWithinReach(region));
        track.LoadRegion(4);
        Assert.Equal("download, True 1", Await(2));
        // Nor does a newer region whose zones are still to come.
        Put("Bundles", region, Pack(regionTemplate));
        track.LoadRegion(4);
        Assert.Equal("download, True 1", Await(2));
        // The player waits for the new version only for a moment while the server sends nothing.
        using var server = new System.Net.Sockets.TcpListener(System.Net.IPAddress.Loopback, 0);
        // Nobody accepts or answers a request here, so it hangs instead of failing at once. Port 0
        // lets the system pick a free one.
        server.Start();
        KorvexAssetBundleManager.OnlineRootPath = $"http://{server.LocalEndpoint}/Bundles/";
        var now = DateTime.UtcNow;
        // The calendar stands still through the 100 ticks, which shows that the wait is measured
        // in time and not in ticks. Adding 3 seconds then ends it, and the old version loads.
        Game.Clock.Calendar = () => now;
        track.LoadRegion(4);
        for (int i = 0; i < 100; i++)
            Game.Tick();
        Assert.Equal(["download"], Answers);
        now = now.AddSeconds(3);
        Assert.Equal("download, True 1", Await(2));
        // Running the old version does not count as outdated until both region and zone of the new
        // one are in Bundles.
        Assert.False(track.IsOutdated);
        Put("Bundles", zone, Pack(zoneTemplate));
        Assert.True(track.IsOutdated);
        track.LoadRegion(4);
        Assert.Equal("local, True 1", Await(2));
        Assert.False(track.IsOutdated);
        KorvexAssetBundleManager.OnlineRootPath = "";
        Directory.Delete(Path.Combine(Folder, "Bundles"), true);
        Assert.False(track.IsWithinReach(region));
        track.LoadRegion(4);
        Assert.Equal("download, False 0", Await(2));
    }

    [Fact]
    public void Bundles_of_two_versions_of_a_region_are_never_mixed()
    {
        // Versions can be read from the content: Offer names the region after its version and
        // gives each zone as many pieces as its version. So "2: 2 2" is a whole set of version 2,
        // and a mixture would read "3: 3 2".
        ZoneBundleInfo[] zones = [Zone("Base", 1), Zone("Deep", 2)];
        RegionBundleInfo region = new()
        {
            BundleName = "Mine",
            PrefabName = "RegionMine",
            RegionID = 4,
            ZoneBundles = [.. zones],
        };
        var track = SceneObject.Create("track").Add<TrackSystem>();
        track.OnLoadCompleted += (_, _) =>
            Answers.Add(
                $"{track.RegionInfos.FirstOrDefault()?.Name}: {string.Join(' ', track.RegionZoneInfos.Select(static zone => zone.Definitions.Count))}"
            );
        ZPWorldInfo.RegionMgr.ProcessRegionBundleInfo(new() { BundleInfo = region });
        Want(1);
        Offer("shipped", [region, .. zones]);
        Want(2);
        Offer("Bundles", [region, .. zones]);
        // One zone of the new version does not come.
        Want(3);
        Offer("server", region, zones[0]);
        Assert.Equal("2: 2 2", Load());
        // Repeated because the first try may have left the new region and one new zone in the
        // cache, and these must not be used either.
        Assert.Equal("2: 2 2", Load());
        // What the player waits for comes before all other bundles.
        List<string> fetched = [];
        KorvexAssetBundleManager.GetAssetBundleManager().OnBundleLoadStartEvent += fetched.Add;
        // Holding the queue back lets the request for Hud get in line before the region is asked
        // for, so the order of fetching shows which is preferred.
        KorvexAssetBundleManager.ReadyToProcess = false;
        KorvexAssetBundleManager.DownloadAssetBundle(Hud(), null, null);
        track.LoadRegion(4);
        Game.Tick();
        KorvexAssetBundleManager.ReadyToProcess = true;
        Offer("server", zones[1]);
        // Await stands first in the tuple because fetched may still be empty before it has run.
        Assert.Equal(("3: 3 3", zones[1].FileName), (Await(), fetched[0]));
        // Only one zone is new, and does not come.
        zones[0].BundleVersion = 4;
        // ParentVersion is still 3, so the zone belongs to region 3 and its version 3 serves in
        // place of the missing 4.
        Assert.Equal("3: 3 3", Load());

        static ZoneBundleInfo Zone(string name, int id) =>
            new()
            {
                BundleName = "Mine" + name,
                PrefabName = "ZoneMine" + name,
                Region = "Mine",
                ZoneID = id,
            };

        // Sets all versions to one number. Offer reads them when called, so Want has to come
        // first.
        void Want(int version)
        {
            region.BundleVersion = version;
            foreach (var zone in zones)
                zone.ParentVersion = zone.BundleVersion = version;
        }

        void Offer(string place, params TrackBundleInfo[] parts)
        {
            foreach (var part in parts)
            {
                SceneObject template = new(part.Name);
                if (part is ZoneBundleInfo zone)
                    template.Add(
                        new RegionZoneInfo
                        {
                            ID = zone.ZoneID,
                            Definitions = [.. Enumerable.Range(0, part.BundleVersion).Select(static id => TrackKit.Straight(id))],
                        }
                    );
                else
                {
                    template.Add(new RegionInfo { ID = 4, Name = $"{part.BundleVersion}" });
                    template.Add<TrackPacing>();
                }
                Put(place, part, Pack(template));
            }
        }

        string Load()
        {
            track.LoadRegion(4);
            return Await();
        }
    }
}
