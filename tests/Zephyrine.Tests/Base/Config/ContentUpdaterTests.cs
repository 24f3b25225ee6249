/*
 * Tests how ContentUpdater downloads the bundles that were named as needed, what it reports
 * meanwhile, and when it tries again. The constructor hooks its events to a list of words, Need
 * names a bundle, and Update starts a download, ticks until the word "end" and returns the words
 * as one line. A test compares that line, for instance "start 0.33 0.67 end", and then asks
 * whether the update failed.
 */
using Type = Zephyrine.ContentUpdater.BundleType;

namespace Zephyrine.Tests;

public class ContentUpdaterTests : BundleKit
{
    readonly ContentUpdater _updater;
    readonly List<string> _told = [];
    readonly Dictionary<int, KorvexAssetBundleInfo> _records = [];

    public ContentUpdaterTests()
    {
        _updater = ContentUpdater.SharedInstance;
        // Both types look into the same records, and an id that is not there gives null, as for
        // content unknown to the catalogue.
        _updater.SetCatalogue(Type.HudTheme, _records.GetValueOrDefault);
        _updater.SetCatalogue(Type.TrackRegion, _records.GetValueOrDefault);
        _updater.OnContentUpdateStartEvent += () => _told.Add("start");
        _updater.OnContentUpdateProgressEvent += share =>
        {
            // The share may be told at each tick, so it is noted only when its rounded text
            // differs from the last word.
            if (share > 0 && _told[^1] != $"{share:0.00}")
                _told.Add($"{share:0.00}");
        };
        _updater.OnContentUpdateCompletedEvent += () => _told.Add("end");
        Game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
    }

    void Need(Type type, int id, KorvexAssetBundleInfo? record)
    {
        if (record is not null)
            _records[id] = record;
        _updater.AddGuid(ContentUpdater.GetBundleGuidFromTypeId(type, id));
    }

    /// <summary>
    /// StartDownload must raise an event at once, since the loop reads the last word before the
    /// first tick. Even an update with nothing to do therefore has to tell its end.
    /// </summary>
    string Update()
    {
        _updater.StartDownload();
        for (int i = 0; _told[^1] != "end"; i++)
        {
            Assert.True(i < 5000, "the update never ends");
            Game.Tick();
        }
        // A further update may follow the first end, and these ticks give it time to show in the
        // text.
        for (int i = 0; i < 5; i++)
            Game.Tick();
        string told = string.Join(' ', _told);
        _told.Clear();
        return told;
    }

    [Fact]
    public void A_content_update_goes_on_after_a_bundle_that_fails()
    {
        for (int i = 0; i < 3; i++)
        {
            Need(Type.HudTheme, i, Hud("h" + i));
            Put("server", Hud("h" + i), damaged: i == 1);
        }
        // The second bundle is damaged but counts as done, so the share goes on from 0.33 to 0.67.
        Assert.Equal("start 0.33 0.67 end", Update());
        // Reading the failure clears it, so the second reading gives false. Each test can
        // therefore ask only once per update.
        Assert.Equal([true, false], new[] { _updater.ContentUpdateFailed, _updater.ContentUpdateFailed });
        Assert.True(File.Exists(At("Bundles", Hud("h2"))));
        // The next update has nothing to do: what it needs is named anew.
        Assert.Equal("end", Update());
    }

    [Fact]
    public void Content_that_is_needed_during_an_update_is_downloaded_after_it()
    {
        Put("server", Hud("first"));
        Put("server", Hud("second"));
        Need(Type.HudTheme, 1, Hud("first"));
        _updater.StartDownload();
        // Named while the first download runs, so it must neither be lost nor join that update,
        // but bring a second start and end.
        Need(Type.HudTheme, 2, Hud("second"));
        Assert.Equal("start end start end", Update());
        Assert.True(File.Exists(At("Bundles", Hud("second"))));
    }

    [Fact]
    public void A_content_update_does_not_download_shipped_bundles()
    {
        // The configuration also names content that only newer games know.
        Need(Type.HudTheme, 1, Hud());
        Put("shipped", Hud());
        // Update stands first in the tuple because it must have run before the failure is read.
        Assert.Equal(("end", false), (Update(), _updater.ContentUpdateFailed));
        // Version 4 is neither shipped nor on the server, so the update starts and fails.
        Need(Type.HudTheme, 1, Hud(version: 4));
        Assert.Equal(("start end", true), (Update(), _updater.ContentUpdateFailed));
    }

    [Fact]
    public void A_content_update_without_a_network_ends_at_once_and_can_be_repeated()
    {
        Game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 0);
        Need(Type.HudTheme, 1, Hud());
        Put("server", Hud());
        Assert.Equal(("end", true), (Update(), _updater.ContentUpdateFailed));
        Game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        // The bundle is not named again: an update that failed for want of a network keeps what it
        // needs.
        Assert.Equal(("start end", false), (Update(), _updater.ContentUpdateFailed));
    }

    [Fact]
    public void A_content_update_that_failed_without_a_network_runs_when_the_network_comes()
    {
        Game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 0);
        Need(Type.HudTheme, 1, Hud());
        Put("server", Hud());
        // This fails offline and empties the words. Those awaited below come without another call
        // of StartDownload.
        Update();
        Game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        for (int i = 0; i < 5000 && _told.Count < 2; i++)
        {
            Game.Tick();
        }
        Assert.Equal(["start", "end"], _told);
    }

    [Fact]
    public void A_content_update_downloads_only_missing_bundles()
    {
        ZoneBundleInfo Zone(string name) =>
            new()
            {
                BundleName = "Isles" + name,
                PrefabName = "Zone" + name,
                Region = "Isles",
                BundleVersion = 1,
                ParentVersion = 1,
            };
        var region = new RegionBundleInfo
        {
            BundleName = "Isles",
            PrefabName = "RegionIsles",
            BundleLocation = AssetBundleLocation.Shipped,
            ZoneBundles = [Zone("Coast"), Zone("Caves")],
        };
        // Of the two zones only the coast is in the cache. The region itself counts as shipped, so
        // the caves alone are left to download.
        Put("Bundles", region.ZoneBundles[0]);
        _records[4] = region;
        // This class sets no catalogue for pets, so the second number adds nothing to the list and
        // must raise no error.
        int[] needed = [ContentUpdater.GetBundleGuidFromTypeId(Type.TrackRegion, 4), ContentUpdater.GetBundleGuidFromTypeId(Type.Pet, 4)];
        Assert.Equal([region.ZoneBundles[1]], _updater.GetBundleDownloadListFromGuidSet(needed));
        Assert.Equal(0, Game.Journal.Errors);
        // Pages ask each second.
        for (int i = 0; i < 3; i++)
            Assert.True(_updater.IsAllContentUpdated([ContentUpdater.GetBundleGuidFromTypeId(Type.TrackRegion, 5)]));
        Assert.Equal(1, Game.Journal.Errors);
    }

    [Fact]
    public void The_number_of_a_content_bundle_tells_its_type_and_id()
    {
        // The type stands in the millions and the id below: 5 times 1,000,000 plus 7.
        Assert.Equal(5_000_007, ContentUpdater.GetBundleGuidFromTypeId(Type.CoinSet, 7));
        Assert.Equal((Type.CoinSet, 7), ContentUpdater.GetBundleTypeIdFromGuid(5_000_007));
        // A mebibyte has 1,048,576 bytes, and one and a half of them make 1,572,864.
        Assert.Equal("1.500 MiB", ContentUpdater.ConvertBytesToMebibyteString(1_572_864));
    }
}
