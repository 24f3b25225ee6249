/*
 * Checks the bundle manager against three folders, one each for the cache ("Bundles"), the copy
 * that comes with the game ("shipped") and the server; where timing matters, a local socket takes
 * the server's place. A test puts bundles into those folders, queues requests with Load or Fetch,
 * and runs the game with Await or single ticks until the answers are there. A bundle's text is the
 * name of the folder it was put into, so the answer to a load tells where it came from; a failed
 * load answers with its error text. Await joins the answers with a comma and empties the list, so
 * each call sees only what came since the last one.
 */
using System.Net;
using System.Net.Sockets;
using Manager = Zephyrine.KorvexAssetBundleManager;

namespace Zephyrine.Tests;

public class BundleManagerTests : BundleKit
{
    // g a good file, d a damaged one, - none: in the cache, with the game, on the server.
    [Theory]
    [
        InlineData("ggg", "Bundles"),
        InlineData("dgg", "shipped"),
        InlineData("-gd", "shipped"),
        InlineData("--g", "server"),
        InlineData("-dg", "server"),
        InlineData("d-g", "server")
    ]
    [
        InlineData("---", "404 Not Found"),
        InlineData("--d", "DownloadCorrupt"),
        InlineData("-d-", "ShippedCorrupt"),
        InlineData("ddd", "ShippedCorrupt")
    ]
    public void A_bundle_is_loaded_from_the_first_place_with_an_undamaged_copy(string places, string answer)
    {
        // The order matches the letters of a case: "d-g" puts a damaged file into the cache,
        // nothing beside the game and a good file on the server, so the server has to answer.
        string[] names = ["Bundles", "shipped", "server"];
        for (int i = 0; i < 3; i++)
            if (places[i] != '-')
                Put(names[i], Hud(), damaged: places[i] == 'd');
        Load(Hud());
        // With several damaged copies one error has to win: "ddd" reports the shipped copy,
        // although the file from the server was damaged too.
        Assert.Equal(answer, Await());
        // Only what came from the server is kept, and no damaged file stays.
        Assert.Equal(answer is "server" or "Bundles", File.Exists(At("Bundles", Hud())));
    }

    [Fact]
    public void A_new_bundle_version_that_lacks_the_wanted_content_gives_way_to_an_older_one_that_has_it()
    {
        Put("shipped", Hud(version: 1));
        // Version 2 is a sound file, but it holds only a picture. It therefore passes the checks
        // for damage and fails only at the content filter below.
        Put("server", Hud(version: 2), Pack(Picture("stranger")));
        Manager.LoadAssetBundle(
            Hud(version: 2),
            name => Answers.Add(((TextAsset)Manager.GetAssetBundleMainAsset(name)!).Text),
            null,
            content: static thing => thing is TextAsset
        );
        Assert.Equal("shipped", Await());
        // A refused version that stayed in the cache would be found there first at the next load.
        Assert.False(File.Exists(At("Bundles", Hud(version: 2))));
    }

    [Theory]
    [InlineData("Wo\0od")]
    [InlineData("*")]
    [InlineData("../../Wood")]
    public void A_bundle_whose_name_is_none_fails_alone(string name)
    {
        // The impossible name is asked for first, so that an exception or a stuck queue would also
        // cost the good bundle behind it its answer.
        Put("server", Hud());
        Load(Hud(name));
        Load(Hud());
        Assert.Contains("server", Await(2));
    }

    [Fact]
    public void A_downloaded_bundle_version_replaces_older_ones()
    {
        foreach (int version in new[] { 1, 3, 5 })
            Put("Bundles", Hud(version: version));
        // This one is older than version 4 as well, but has another name, so the tidying up must
        // spare it.
        Put("Bundles", Hud("Stone", 1));
        Put("server", Hud(version: 4));
        Fetch(Hud(version: 4));
        Assert.Equal("fetched", Await());
        // Versions 1 and 3 go, 4 has just come, and 5 stays because only older versions are
        // replaced.
        Assert.Equal([false, false, true, true], new[] { 1, 3, 4, 5 }.Select(version => File.Exists(At("Bundles", Hud(version: version)))));
        Assert.True(File.Exists(At("Bundles", Hud("Stone", 1))));
        Assert.True(Manager.IsBundleLocal(Hud(version: 4)));
        // Versions 4 and 5 are in the cache, but an older version does not count as the wanted
        // one.
        Assert.False(Manager.IsBundleLocal(Hud(version: 6)));
    }

    [Fact]
    public void An_older_bundle_version_is_used_while_the_new_one_is_missing()
    {
        Put("shipped", Hud(version: 1));
        Put("Bundles", Hud(version: 2));
        Load(Hud(version: 4));
        Assert.Equal("Bundles", Await());
        // Without this the next load would be answered by the bundle in memory and would look at
        // no folder. The file name is the same for each version, so the default version serves to
        // name it.
        Manager.UnloadAssetBundle(Hud().FileName, unloadAllObjects: true);
        Put("server", Hud(version: 4));
        Load(Hud(version: 4));
        // The values of a tuple are worked out from left to right, so Await has finished the
        // download before the old file is looked for.
        Assert.Equal(("server", false), (Await(), File.Exists(At("Bundles", Hud(version: 2)))));
    }

    /// <summary>On a slow line, the player would have to wait for minutes otherwise.</summary>
    [Fact]
    public void An_older_bundle_version_is_used_when_the_new_one_downloads_too_slowly()
    {
        // Port 0 lets the system choose a free one. Nobody accepts the connections, so the
        // downloads neither fail nor move on.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        // The clock reads this variable at each call, so the test can let seconds pass without
        // waiting for them.
        var now = DateTime.UtcNow;
        Game.Clock.Calendar = () => now;
        Manager.OnlineRootPath = $"http://{server.LocalEndpoint}/Bundles/";
        foreach (string name in (string[])["a", "b"])
        {
            Put("shipped", Hud(name, version: 2));
            Put("server", Hud(name));
            Load(Hud(name));
        }
        for (int i = 0; i < 60; i++)
            Game.Tick();
        // While the clock stands still, the older version must not be used yet, however many ticks
        // go by.
        Assert.Empty(Answers);
        // From here on a request finds the files in a folder, so that the downloads for the next
        // start can come to an end.
        Manager.OnlineRootPath = Path.Combine(Folder, "server");
        now = now.AddSeconds(20);
        Assert.Equal("shipped, shipped", Await(2));
        // The new files go on loading, for the next start.
        Loopback.Until(Game, () => Manager.IsBundleLocal(Hud("a")) && Manager.IsBundleLocal(Hud("b")));
    }

    /// <summary>Some servers sleep, and need longer for the first answer than a player waits.</summary>
    [Fact]
    public void A_server_that_was_silent_is_asked_again_for_the_next_start()
    {
        int asked = 0;
        using Loopback server = new(
            async (_, _) =>
            {
                // The server answers on other threads than the test's, so the count has to be
                // raised atomically.
                Interlocked.Increment(ref asked);
                // Without an end, the runtime would tidy the open question away.
                await Task.Delay(TimeSpan.FromMinutes(1));
                return "";
            }
        );
        Manager.OnlineRootPath = server.Address;
        Put("shipped", Hud(version: 2));
        Load(Hud());
        Loopback.Until(Game, () => Answers.Count > 0);
        Assert.Equal("shipped", Answers[0]);
        // The second question comes from the manager itself, as the test makes no further request
        // after its one Load.
        Loopback.Until(Game, () => asked == 2);
    }

    /// <summary>A game may be released before the server's configuration knows of it.</summary>
    [Fact]
    public void A_newer_bundle_version_is_used_where_there_is_no_older_one()
    {
        // Version 5 is newer than the wanted 4 and is taken only because there is nothing else.
        Put("shipped", Hud(version: 5));
        Load(Hud(version: 4));
        Assert.Equal("shipped", Await());
        Manager.UnloadAssetBundle(Hud().FileName, unloadAllObjects: true);
        // Now version 3 in the cache and version 5 beside the game can both serve, and the older
        // one is preferred.
        Put("Bundles", Hud(version: 3));
        Load(Hud(version: 4));
        Assert.Equal("Bundles", Await());
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_bundle_download_for_later_goes_on_when_its_bundle_is_unloaded_elsewhere(bool isOnItsWay)
    {
        Put("server", Hud());
        // While this is false, requests stay in the queue. The tick below therefore starts the
        // load in one case and leaves it waiting in the other.
        Manager.ReadyToProcess = isOnItsWay;
        Load(Hud());
        Game.Tick();
        Fetch(Hud());
        Manager.UnloadAssetBundle(Hud().FileName, unloadAllObjects: true);
        Manager.ReadyToProcess = true;
        // A load that has begun is told of its unloading, while one that still waits is dropped
        // without an answer. The fetch is answered in both cases, hence two answers or one.
        Assert.Equal(isOnItsWay ? "UnloadOnLoadComplete, fetched" : "fetched", Await(isOnItsWay ? 2 : 1));
        Assert.True(Manager.IsBundleLocal(Hud()));
    }

    [Fact]
    public void A_new_bundle_version_is_downloaded_while_an_older_one_is_in_use()
    {
        Put("shipped", Hud(version: 3));
        Load(Hud(version: 3));
        Await();
        Put("server", Hud(version: 4));
        Fetch(Hud(version: 4));
        // The answer comes from the bundle in use, which is still the shipped version 3, while the
        // file of version 4 already lies in the cache.
        Assert.Equal(("shipped", true), (Await(), Manager.IsBundleLocal(Hud(version: 4))));
    }

    [Fact]
    public void A_shipped_bundle_loads_at_once_while_large_downloads_are_running()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Manager.OnlineRootPath = $"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/Bundles/";
        Put("shipped", Hud("here"));
        // A damaged file in the cache has to be downloaded anew, so this bundle joins those that
        // hang at the silent server.
        Put("Bundles", Hud("torn"), damaged: true);
        List<string> fetched = [];
        // The event tells of downloads: the shipped bundle is missing from the list below, and
        // "far" stands there once although it is asked for twice.
        Manager.GetAssetBundleManager().OnBundleLoadStartEvent += fetched.Add;
        Fetch(Hud("far"));
        Game.Tick();
        bool isTold = false;
        // This load joins the fetch that is already running, and its last argument has to hear of
        // the progress of that download.
        Manager.LoadAssetBundle(Hud("far"), null, null, (_, _) => isTold = true);
        Load(Hud("farther"));
        Load(Hud("torn"));
        Game.Tick();
        Load(Hud("here"));
        Assert.Equal("shipped", Await());
        // A large file for later may take minutes, and is fetched once. A player who needs it meanwhile sees how far it is.
        Assert.Equal(["far.kelda3d", "farther.kelda3d", "torn.kelda3d"], fetched);
        Assert.True(isTold);
    }

    [Fact]
    public void A_bundle_with_a_wrong_checksum_is_refused()
    {
        Put("server", Hud());
        var known = Hud();
        // The expected checksum belongs to other content, so the file on the server is sound in
        // itself and yet the wrong one.
        known.FileInfos["Android"] = new() { CRC = KorvexCRC32.Calculate(Pack("another")) };
        Load(known);
        Assert.Equal("DownloadCorrupt", Await());
        Assert.False(File.Exists(At("Bundles", Hud())));

        // While an older version is here, the wrong file is not fetched twice.
        int fetched = 0;
        Manager.GetAssetBundleManager().OnBundleLoadStartEvent += _ => fetched++;
        Load(known);
        // With no other version at hand the file is fetched again, which raises the count to 1.
        // Once version 2 is shipped, the same request leaves it at 1.
        Assert.Equal(("DownloadCorrupt", 1), (Await(), fetched));
        Put("shipped", Hud(version: 2));
        Load(known);
        Assert.Equal(("shipped", 1), (Await(), fetched));
        // Nor does the player hear of a failed bundle that he does not need.
        Manager.GetAssetBundleManager().OnBundleLoadFailedEvent += (_, _, _, _) => Answers.Add("told");
        Fetch(known);
        Assert.Equal("DownloadCorrupt", Await());
    }

    [Fact]
    public void A_bundle_name_cannot_lead_out_of_the_cache_folder()
    {
        // A bundle that is merely missing answers "404 Not Found", so the other text below shows
        // that the name itself was refused.
        Load(Hud("../../../../../../escaped"));
        Assert.Equal("Bundle not available", Await());
    }

    [Fact]
    public void Bundle_requests_are_served_in_order_and_equal_ones_together()
    {
        Manager.ReadyToProcess = false;
        string[] names = ["a", "b", "c"];
        foreach (string name in names)
            Put("shipped", Hud(name));
        var served = new List<string>();
        Manager.GetAssetBundleManager().OnBundleLoadCompletedEvent += served.Add;
        foreach (string name in names)
            Load(Hud(name));
        // The second request for "c" moves the waiting one to the front, and that for "a" joins
        // the one in the queue. Five requests thus give five answers, but only three loads, in the
        // order c, a, b.
        Load(Hud("c"), priority: true);
        Load(Hud("a"));
        for (int i = 0; i < 10; i++)
            Game.Tick();
        Assert.Empty(Answers);
        Manager.ReadyToProcess = true;
        Await(5);
        Assert.Equal(["c.kelda3d", "a.kelda3d", "b.kelda3d"], served);
        Load(Hud("a"));
        // No tick lies between the request and this line: a bundle that is loaded already answers
        // within the call.
        Assert.Equal(["shipped"], Answers);
    }

    [Fact]
    public void A_bundle_can_be_unloaded_while_it_is_still_loading()
    {
        Put("shipped", Hud());
        Load(Hud());
        // The request has not begun yet, so it vanishes without an answer. The tick in the next
        // part starts the load first, and then the caller is told.
        Manager.UnloadAssetBundle("Wood.kelda3d", true);
        for (int i = 0; i < 10; i++)
            Game.Tick();
        Assert.Empty(Answers);

        Load(Hud());
        Game.Tick();
        Manager.UnloadAssetBundle("Wood.kelda3d", true);
        Assert.Equal("UnloadOnLoadComplete", Await());
        Assert.Null(Manager.GetAssetBundleMainAsset("Wood.kelda3d"));

        Load(Hud());
        Game.Tick();
        Manager.UnloadAssetBundle("Wood.kelda3d", true);
        // A new request after the unloading calls it off, so the first caller gets the bundle as
        // well.
        Load(Hud());
        Assert.Equal("shipped, shipped", Await(2));
    }

    [Fact]
    public void Objects_of_an_unloaded_bundle_stay_when_asked_to()
    {
        Put("shipped", Hud());
        Load(Hud());
        Await();
        var held = Manager.GetAssetBundleMainAsset("Wood.kelda3d");
        Manager.UnloadAssetBundle("Wood.kelda3d", false);
        Assert.True(held.IsAlive());
        // The bundle was let go above, but its objects are still known, so a second call can
        // destroy them.
        Manager.UnloadAssetBundle("Wood.kelda3d", true);
        Assert.False(held.IsAlive());
        Assert.Null(Manager.GetAssetBundleObjects("Wood.kelda3d"));
    }

    [Fact]
    public void A_bundle_requested_again_from_within_the_failure_answer_is_answered_too()
    {
        int failures = 0;
        // No folder holds the bundle, so each request fails and its answer asks again, up to the
        // third failure.
        Ask();
        for (int i = 0; i < 50; i++)
            Game.Tick();
        Assert.Equal(3, failures);

        void Ask() => Manager.LoadAssetBundle(Hud(), null, (_, _, _, _) =>
            {
                if (++failures < 3)
                    Ask();
                // The exception follows the new request within the same answer. The manager must
                // lose neither the request nor its own place in the queue.
                throw new InvalidOperationException("a listener's own fault");
            });
    }

    [Theory]
    [InlineData("server", 2003, true), InlineData("shipped", 2002, false)]
    public void A_damaged_bundle_is_reported_to_the_player_before_any_menu_exists(string place, int code, bool goesOn)
    {
        using var kit = new RunKit();
        Resources.Put("Config/ErrorCodes", new TextAsset { Text = "0: damaged" });
        ErrorHandler.Initialize();
        // The place decides how grave the damage is: a bad download lets the game go on, while a
        // damaged shipped file ends it with a notice.
        Put(place, Hud(), damaged: true);
        (Manager.LocalRootPath, Manager.ShippedRootPath, Manager.OnlineRootPath) = (
            Path.Combine(Folder, "Bundles"),
            Path.Combine(Folder, "shipped"),
            Path.Combine(Folder, "server")
        );
        Manager.ReadyToProcess = true;
        Load(Hud());
        Await();
        ErrorHandler.Report? told = null;
        // The presenter is set only after the failure, so the report must have been kept until
        // somebody could show it.
        ErrorHandler.Presenter = report => told = report;
        // An error that ends the game is shown even without an interface.
        Assert.EndsWith(code.ToString(), goesOn ? told!.Message : kit.World.Notice!.Text);
        Assert.Equal(goesOn, kit.World.Notice is null);
    }

    [Fact]
    public void A_full_disk_stops_bundle_downloads_but_not_the_game()
    {
        // Each write to this Linux device fails for lack of space. On a system without it the test
        // passes without checking anything.
        if (!File.Exists("/dev/full"))
            return;
        foreach (string name in new[] { "a", "b" })
            Put("server", Hud(name));
        Put("shipped", Hud("c"));
        string file = At("Bundles", Hud("a"));
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // A download is first written to a file with this ending, so the link leads the writing of
        // "a" to the full device.
        File.CreateSymbolicLink(file + ".part", "/dev/full");
        foreach (string name in new[] { "a", "b", "c" })
            Load(Hud(name));
        // The shipped bundle was asked for last but waits for no download. After "a" has found the
        // disk full, "b" is given up without an attempt of its own.
        Assert.Equal("shipped, NotEnoughSpace, Bundle not available", Await(3));
    }

    /// <summary>Work beside the game that is done when the test says so.</summary>
    sealed class Bench : TaskScheduler
    {
        readonly Queue<Task> _waiting = [];

        protected override void QueueTask(Task task) => _waiting.Enqueue(task);

        /// <summary>
        /// Refusing keeps a thread that waits for a task from running it itself, which could bring
        /// the writing back into the game's tick.
        /// </summary>
        protected override bool TryExecuteTaskInline(Task task, bool wasQueued) => false;

        protected override IEnumerable<Task> GetScheduledTasks() => _waiting;

        /// <summary>
        /// Runs the waiting tasks on the caller's thread, including those that are queued while it
        /// works.
        /// </summary>
        public void Work()
        {
            while (_waiting.TryDequeue(out var task))
                TryExecuteTask(task);
        }
    }

    /// <summary>Content for a new configuration comes while somebody runs.</summary>
    [Fact]
    public void A_downloaded_bundle_is_written_on_another_thread()
    {
        Put("server", Hud());
        string file = At("Bundles", Hud());
        Bench bench = new();
        Game.Threads = bench;
        Fetch(Hud());
        while (Answers.Count == 0)
        {
            bool isThere = File.Exists(file);
            Game.Tick();
            // The file may appear only while the bench works. If a tick had written it, it would
            // be absent before the tick and there after it.
            Assert.Equal(isThere, File.Exists(file));
            bench.Work();
        }
        Assert.Equal(("fetched", true), (Answers[0], File.Exists(file)));
    }

    /// <summary>
    /// The first case sends nothing while three requests wait. The second promises 5000 bytes,
    /// sends 7 and closes the connection.
    /// </summary>
    [Theory]
    [InlineData("", 3), InlineData("HTTP/1.1 200 OK\r\nContent-Length: 5000\r\n\r\nZEPHYR2", 1)]
    public void A_bundle_download_that_is_silent_or_cut_short_is_given_up(string reply, int requests)
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Manager.OnlineRootPath = $"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/Bundles/";
        Manager.GetAssetBundleManager().NetworkTimeoutLength = 0.2f;
        _ = Task.Run(async () =>
        {
            using var client = await server.AcceptTcpClientAsync();
            // Far longer than the timeout of 0.2 set above, so the manager gives up first.
            if (reply == "")
                await Task.Delay(10_000);
            await client.GetStream().ReadAtLeastAsync(new byte[1], 1);
            await client.GetStream().WriteAsync(System.Text.Encoding.ASCII.GetBytes(reply));
        });
        // Requests behind a silent server do not each wait as long again.
        for (int i = 0; i < requests; i++)
            Load(Hud("h" + i));
        Loopback.Until(Game, () => Answers.Count == requests);
        var types = Await(requests).Split(", ").Select(Manager.BundleErrorToType).ToArray();
        Assert.DoesNotContain(BundleLoadErrorType.None, types);
        // The first two requests run into the timeout themselves; the third is given up with
        // another error, because the server is known to be silent by then.
        if (requests > 1)
            Assert.Equal([BundleLoadErrorType.TimeOut, BundleLoadErrorType.TimeOut, BundleLoadErrorType.ReachabilityTimeOut], types);
        Assert.False(Directory.Exists(Path.Combine(Folder, "Bundles")));
    }

    /// <summary>
    /// Status numbers count only when they stand alone: 14085 contains 408, but is a number of
    /// bytes. Where two codes appear, as in "400 and 404", the 400 decides.
    /// </summary>
    [Theory]
    [
        InlineData("", BundleLoadErrorType.Generic),
        InlineData("what?", BundleLoadErrorType.Generic),
        InlineData("404 not found", BundleLoadErrorType.NotFound)
    ]
    [
        InlineData("400 and 404", BundleLoadErrorType.BadURL),
        InlineData("Cannot resolve destination host", BundleLoadErrorType.HostNotFound),
        InlineData("NotEnoughSpace", BundleLoadErrorType.NotEnoughSpace)
    ]
    [InlineData("ended prematurely, with at least 14085 more bytes expected", BundleLoadErrorType.Generic)]
    public void The_kind_of_a_download_error_is_read_from_its_text(string error, BundleLoadErrorType type) =>
        Assert.Equal(type, Manager.BundleErrorToType(error));
}
