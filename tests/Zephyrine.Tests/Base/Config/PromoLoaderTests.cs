/*
 * Plays whole game starts against one temporary folder, where settings, the kept download and the
 * server's file outlast each World. The number of runs in a text tells where it came from: 1 is
 * shipped, 2 mostly the kept or older text, 3 and 4 newer ones on the server. A test writes the
 * server's file, calls Due if a download should be pending, then Load, which ticks the game until
 * the configuration is in force. Start ends the present game and begins the next, and its isLost
 * argument decides whether the old one counts as having reached its title.
 */
using static Zephyrine.ErrorHandler;

namespace Zephyrine.Tests;

/// <summary>A game whose configuration may come from a server, played by a file, from the kept copy or from the shipped one.</summary>
public sealed class PromoLoaderTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    /// <summary>
    /// Holds the codes reported since the last Start, in order, as the tests compare the whole
    /// list.
    /// </summary>
    readonly List<int> _errors = [];
    World _game = null!;
    bool _isLoaded;

    /// <summary>
    /// The path is stored as ConfigURL, so writing or leaving out this file decides what the server
    /// answers.
    /// </summary>
    string Server => Path.Combine(_folder, "server.txt");
    static int Runs => ConfigData.Latest<AdsConfigData>().NumRunsBetweenAds;

    public PromoLoaderTests()
    {
        // This first start only provides a World whose settings can be prepared. They are saved
        // before the second start, because that one builds a new World which reads them from the
        // folder.
        Start();
        // The first start counts as a new installation.
        _game.Settings.Set("BuildVersion", GameProfile.BuildVersion);
        _game.Settings.Set("ConfigURL", Server);
        _game.Settings.Save();
        Start();
    }

    public void Dispose()
    {
        // The keeper is finished and the World disposed before the folder is deleted, since the
        // game keeps its files there.
        GameProfile.SharedInstance.Keeper!.Finish();
        _game.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>Starts the game anew on the same files.</summary>
    /// <param name="isLost">The game before has ended before its title.</param>
    void Start(string request = """{"u":"%1?v=%2","h":{}}""", string shipped = """1;Ads;{"Runs":1}""", bool isLost = false)
    {
        // Prove marks the present configuration as one that reached the title. It has to run
        // before the World is disposed, and a lost game skips it, which leaves its configuration
        // unproven.
        if (_game is not null && !isLost)
            Promotion.SharedInstance.Prove();
        _game?.Dispose();
        _game = new() { DataFolder = _folder };
        _errors.Clear();
        // Reports end up in the list, so a test can raise a fatal error and carry on.
        ErrorHandler.Presenter = report => _errors.Add(report.Code);
        Promotion.OnPromoLoadCompletedEvent += () => _isLoaded = true;
        // The shipped files are packed into a resource and unpacked again, so each start has its
        // own request and shipped text. The shipped text is plain, unlike those from the server.
        Resources.Put(
            ShippedConfigManager.ResourcePath,
            new TextAsset
            {
                Text = ShippedConfigManager.Pack([(PromoLoader.RequestFileName, request), (PromoLoader.ShippedConfigFileName, shipped)]),
            }
        );
        ShippedConfigManager.UnpackConfigFiles();
        _game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
    }

    static string Text(int runs) => XLSHelper.Encrypt($"1;Ads;{{\"Runs\":{runs}}}");

    /// <summary>
    /// Deciphers properly but holds no configuration line, so it fails at reading and not at
    /// deciphering.
    /// </summary>
    static string Nonsense => XLSHelper.Encrypt("<html>Not here</html>");

    /// <summary>
    /// Puts a text where an earlier download would have left it, without asking a server.
    /// </summary>
    static void Keep(string text) => KorvexFileSystem.WriteFile(PromoLoader.CacheFilePath, text);

    /// <summary>
    /// Makes the next load ask the server, even if the last download was less than a day ago.
    /// </summary>
    void Due() => _game.Settings.Set("NPC", "0");

    /// <summary>Loads and gives the number that the text in force holds; 0 when the game stays without one.</summary>
    int Load(bool force = true, float seconds = 2)
    {
        // The flag is cleared first, or a completed earlier load would end the loop at once.
        _isLoaded = false;
        Promotion.SharedInstance.LoadPromo(force);
        // Allows 60 ticks for each second, so the default of 2 gives up after 120. The loop ends
        // sooner once the completion event has set the flag.
        for (int i = 0; !_isLoaded && i < seconds * 60; i++)
        {
            _game.Tick();
        }
        return _isLoaded ? Runs : 0;
    }

    [Theory]
    // What the server and the last download hold: a good text, one that says nothing, none that deciphers, or no file.
    [InlineData("good", "good", 3)]
    [InlineData("good", "", 3)]
    [InlineData("bad", "good", 2, PromoDataInvalidDownloadedPromoError)]
    [InlineData("bad", "bad", 1, PromoDataInvalidDownloadedPromoError, PromoDataInvalidCachedPromoError)]
    [InlineData("cut", "good", 2)]
    [InlineData("cut", "cut", 1)]
    [InlineData("login", "good", 2)]
    [InlineData("login", "login", 1)]
    [InlineData("empty", "good", 2)]
    [InlineData("", "good", 2)]
    [InlineData("", "", 1)]
    public void A_broken_configuration_is_replaced_by_the_last_download_or_the_shipped_one(
        string server,
        string kept,
        int expected,
        params int[] errors
    )
    {
        // No file at all and an empty file are separate cases, so only "" skips the writing while
        // "empty" writes a text of no length.
        if (server != "")
            File.WriteAllText(Server, Make(server, 3));
        if (kept != "")
            Keep(Make(kept, 2));
        Due();
        Assert.Equal(expected, Load());
        // Only a text that deciphers and then proves useless is reported, the downloaded one
        // before the kept one. A cut, foreign, empty or missing text is passed over silently.
        Assert.Equal(errors, _errors);
        // An accepted download is kept exactly as it came, still enciphered.
        if (expected == 3)
            Assert.Equal(File.ReadAllText(Server), File.ReadAllText(PromoLoader.CacheFilePath));

        static string Make(string kind, int runs) =>
            kind switch
            {
                "good" => Text(runs),
                "bad" => Nonsense,
                "cut" => Text(runs)[..^7],
                // It could well be an enciphered text.
                "login" => "PleaseLogInToTheHotelNetworkBeforeYouGoOnNow",
                _ => "",
            };
    }

    [Fact]
    public void Without_any_usable_configuration_the_game_stops_with_an_error()
    {
        Start(shipped: "nothing");
        Assert.Equal(0, Load(seconds: 0.2f));
        Assert.Equal([PromoDataInvalidShippedPromoError], _errors);
        // The refused text is left in the error file, where it can be looked at.
        Assert.Equal("nothing", File.ReadAllText(PromoLoader.ErrorFilePath));
    }

    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("""{"u":"%1"}""")]
    [InlineData("""{"h":{}}""")]
    public void Without_a_usable_address_no_server_is_asked_for_a_configuration(string request)
    {
        // These requests are empty, of the wrong kind, or lack either the address or the headers.
        Start(request);
        File.WriteAllText(Server, Text(3));
        Due();
        // The server holds a good text with 3 and a download is due, so a 1 shows that it was not
        // asked.
        Assert.Equal(1, Load());
    }

    [Fact]
    public void A_clock_that_was_far_ahead_does_not_delay_the_next_configuration()
    {
        File.WriteAllText(Server, Text(3));
        _game.Clock.Calendar = () => DateTime.UtcNow.AddYears(100);
        Due();
        Assert.Equal(3, Load());
        File.WriteAllText(Server, Text(4));
        Start();
        // The new World has a normal clock again, while the last download seems to lie a hundred
        // years ahead. Due is left out on purpose, since the loader itself must see through such a
        // time.
        Assert.Equal(4, Load());
    }

    [Fact]
    public void The_configuration_is_downloaded_once_a_day()
    {
        File.WriteAllText(Server, Text(3));
        Due();
        Assert.Equal(3, Load());
        File.WriteAllText(Server, Text(4));
        // An unforced load on the same day finds nothing to do and never completes, hence 0.
        Assert.Equal(0, Load(force: false, seconds: 0.2f));
        Start();
        // A new start does complete, but with the kept 3, because the day is not over. After 25
        // hours the 4 is fetched.
        Assert.Equal(3, Load());
        _game.Clock.Calendar = () => DateTime.UtcNow.AddHours(25);
        Assert.Equal(4, Load(force: false));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_configuration_that_stopped_the_game_the_next_start_does_without_and_then_a_new_one_is_downloaded(
        bool isWhileReading
    )
    {
        File.WriteAllText(Server, Text(3));
        Due();
        // Raises the error from inside the load, before its text is in force; the other case
        // raises it after loading.
        if (isWhileReading)
            Promotion.OnPromoLoadStartEvent += static () => FatalError(PromoDataNoCoinSetDataError);
        Assert.Equal(3, Load());
        if (!isWhileReading)
            FatalError(BundleHUDDefaultFailedToLoad);
        File.WriteAllText(Server, Text(4));
        Start(isLost: true);
        // The shipped text serves this one start although a new one waits on the server. The next
        // start fetches it, without a call of Due.
        Assert.Equal(1, Load());
        Start();
        Assert.Equal(4, Load());
    }

    /// <summary>The player may have ended a slow start himself, so a new configuration has a second turn.</summary>
    [Fact]
    public void After_a_start_that_did_not_reach_the_title_the_next_one_takes_the_last_configuration_that_did()
    {
        File.WriteAllText(Server, Text(2));
        Due();
        Assert.Equal(2, Load());
        Start();
        File.WriteAllText(Server, Text(3));
        Due();
        Assert.Equal(3, Load());
        Start(isLost: true);
        // The 3 never reached a title, so the proven 2 steps in. That start is then proven, which
        // gives the 3 its second turn below.
        Assert.Equal(2, Load());
        Start();
        Assert.Equal(3, Load());
        Start(isLost: true);
        Assert.Equal(2, Load());
        // It is known by now, and has time until the next day.
        Start();
        Assert.Equal(2, Load());
        Start();
        _game.Clock.Calendar = () => DateTime.UtcNow.AddHours(25);
        Assert.Equal(3, Load());
    }

    [Fact]
    public void After_two_starts_that_did_not_reach_the_title_the_shipped_configuration_takes_over()
    {
        File.WriteAllText(Server, Text(2));
        Due();
        Assert.Equal(2, Load());
        Start();
        Assert.Equal(2, Load());
        Start(isLost: true);
        // A proven text survives one lost start. The second loss in a row brings the shipped 1,
        // and after that start has reached its title the 2 returns.
        Assert.Equal(2, Load());
        Start(isLost: true);
        Assert.Equal(1, Load());
        Start();
        Assert.Equal(2, Load());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_start_after_the_first_waits_long_for_a_silent_server(bool isKept)
    {
        using System.Net.Sockets.TcpListener server = new(System.Net.IPAddress.Loopback, 0);
        // Port 0 lets the system choose a free one. Connections are never accepted here, so a
        // request waits without an answer.
        server.Start();
        _game.Settings.Set("ConfigURL", $"http://{server.LocalEndpoint}");
        if (isKept)
            Keep(Text(2));
        Due();
        Promotion.SharedInstance.LoadPromo(inForce: true);
        // Load counts ticks, but a network timeout runs in real time, so this loop measures 5
        // seconds by a stopwatch and sleeps between ticks.
        for (var watch = System.Diagnostics.Stopwatch.StartNew(); !_isLoaded && watch.Elapsed.TotalSeconds < 5; Thread.Sleep(10))
            _game.Tick();
        Assert.True(_isLoaded);
    }

    [Theory]
    [InlineData("false")]
    [InlineData("true")]
    public void A_forced_update_that_the_configuration_takes_back_no_longer_stops_the_next_start(string overPicture)
    {
        File.WriteAllText(Server, XLSHelper.Encrypt($$"""0;ForceUpdate;{"E":true,"SA":{{overPicture}}}"""));
        Due();
        Load();
        // The interface is added and ticked once so that it can act on the forced update before
        // the next start.
        SceneObject.Create("interface").Add<ZPUIManager>();
        _game.Tick();
        // The new text has no ForceUpdate line, which is how the demand is taken back.
        File.WriteAllText(Server, Text(4));
        Start();
        Assert.Equal(4, Load());
    }

    /// <summary>For example when the content that the text wants cannot be fetched.</summary>
    [Fact]
    public void The_shipped_configuration_replaces_an_unplayable_one_until_the_next_start()
    {
        File.WriteAllText(Server, Text(3));
        Due();
        Assert.Equal(3, Load());
        Promotion.SharedInstance.FallBack();
        // FallBack works at once, without another load or tick.
        Assert.Equal(1, Runs);
        File.WriteAllText(Server, Text(4));
        Start();
        Assert.Equal(4, Load());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void An_unchanged_configuration_is_not_read_again(int online)
    {
        Keep(Text(2));
        Assert.Equal(2, Load());
        var before = ConfigData.Latest<AdsConfigData>();
        _game.Settings.Set(KorvexNetworkHelper.OnlineSetting, online);
        Due();
        // A result of 2 and not 0 shows that the load completed, and the same object afterwards
        // shows that the text was not parsed anew. The server has no file, so online and offline
        // both end at the kept copy.
        Assert.Equal(2, Load(force: false));
        Assert.Same(before, ConfigData.Latest<AdsConfigData>());
    }

    [Fact]
    public void A_new_configuration_takes_effect_only_after_the_present_run()
    {
        Load();
        File.WriteAllText(Server, Text(3));
        Due();
        // A runner in this place means that a run is going on, which holds back a new
        // configuration.
        ZPWorldInfo.RunnerGame = SceneObject.Create("run").Add<ZPGameRunner>();
        int downloads = 0;
        Promotion.OnPromoLoadStartEvent += () => downloads++;
        // Each run asks at its end, and the text still waits when the next one begins at once.
        for (int run = 0; run < 2; run++)
            Assert.Equal((0, 1), (Load(force: false, seconds: 0.5f), Runs));
        // With the run over, ticks alone must bring the waiting 3 into force. The count of 1 shows
        // that the two requests during the runs led to a single loading.
        ZPWorldInfo.RunnerGame = null;
        _game.Tick();
        _game.Tick();
        Assert.Equal((3, 1), (Runs, downloads));
    }

    [Fact]
    public void A_new_version_of_the_game_drops_the_configuration_that_an_older_one_downloaded()
    {
        Keep(Text(2));
        _game.Settings.Set("BuildVersion", "1.0.0.0");
        _game.Settings.Save();
        Start();
        // Being offline leaves only the kept and the shipped text, so a 1 proves that the kept 2
        // was dropped.
        _game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 0);
        Assert.Equal(1, Load());
        Assert.False(File.Exists(PromoLoader.CacheFilePath));
    }

    [Fact]
    public void A_configuration_that_cannot_be_saved_still_takes_effect()
    {
        File.WriteAllText(Server, Text(3));
        // A file where the folder should be refuses every write.
        File.WriteAllText(Path.Combine(_folder, "Promo"), "");
        Due();
        Assert.Equal(3, Load());
        Assert.Equal([ErrorHandler.PromoFileUnhandledWriteError], _errors);
    }

    [Fact]
    public void Content_for_a_new_configuration_is_downloaded_while_the_game_is_open()
    {
        int updates = 0;
        ContentUpdater.SharedInstance.OnContentUpdateCompletedEvent += () => updates++;
        File.WriteAllText(Server, Text(2));
        Due();
        Load();
        // The forced load at the start does not set off a content update; the unforced one below
        // does, even though the server's text is the same.
        Assert.Equal(0, updates);
        Due();
        Load(force: false);
        Assert.Equal(1, updates);
    }
}
