/*
 * Drives the loading splash by hand through its stage callbacks and checks its bar, its fade, its
 * hold on the menus and its error report. xUnit builds a new instance for each case, so `_game`
 * gives each one its own World. The splash is reached through the static Instance, which
 * CreateAndShowLoadingSplashScreen must set first. Fading and hiding advance only when a test
 * calls Tick.
 */
namespace Zephyrine.Tests;

public sealed class SplashTests : IDisposable
{
    readonly World _game = new();

    public void Dispose() => _game.Dispose();

    /// <param name="stages">What happens, in order: a stage begins (P, C or R), comes half way (-) or ends (+), or the world wakes (W).</param>
    [Theory]
    [InlineData("P-", 0.1f, "下载配置中...")]
    [InlineData("P+C-", 0.4f, "下载内容中...")]
    [InlineData("P+C+", 0.6f, "下载内容中...")]
    [InlineData("P+C+R-", 0.8f, "加载中...")]
    [InlineData("P+C-WR-", 0.8f, "加载中...")]
    [InlineData("P++R-", 0.6f, "加载中...")]
    [InlineData("++R-", 0.5f, "加载中...")]
    [InlineData("P+C+R-!", 0.6f, "加载地图中...")]
    public void The_loading_bar_shows_the_progress_of_the_whole_start(string stages, float bar, string text)
    {
        ZPLoadingSplashScreenManager.CreateAndShowLoadingSplashScreen(new());
        var splash = ZPLoadingSplashScreenManager.Instance!;
        splash.Initialize();
        // The expected bars follow from shares of 0.2 for P, 0.4 for C and 0.4 for R: "P+C-" gives
        // 0.2 + 0.4 / 2 = 0.4. A stage that was left out gives its share to R, so "P++R-" gives
        // 0.2 + 0.8 / 2 = 0.6.
        foreach (char step in stages)
            switch (step)
            {
                case 'P':
                    splash.OnPromoLoadStart();
                    break;
                case 'C':
                    splash.OnContentUpdateStart();
                    break;
                case 'R':
                    splash.OnRegionLoadStart(false);
                    break;
                case 'W':
                    splash.Watch(SceneObject.Create("track").Add<TrackSystem>());
                    break;
                case '-':
                    // Progress counts within the running stage, not over the whole bar, so this
                    // 0.5 moves the bar to 0.1 in "P-".
                    splash.OnLoadStageProgress(0.5f);
                    break;
                case '+':
                    // This also comes without a running stage, as in "++R-", and must then add
                    // nothing: R still has the whole bar and stands at 0.5.
                    splash.OnLoadStageComplete();
                    break;
                case '!':
                    // A failed region takes the bar back from 0.8 to 0.6, where its stage began.
                    splash.OnRegionLoadComplete(false, BundleLoadErrorType.Generic);
                    break;
            }
        var shown = Canvas.All[0].Object;
        Assert.Equal(bar, shown.Below<Slider>()!.Value, 4);
        Assert.Equal(text, shown.Below<UILoadingProgressWidget>()!.Object.Children[1].Get<Label>()!.Text);
    }

    [Fact]
    public void The_loading_screen_fades_when_the_region_is_loaded()
    {
        // The second round also proves that the first one left nothing behind that hinders a new
        // splash.
        foreach (bool isAsked in (bool[])[false, true])
        {
            ZPLoadingSplashScreenManager.CreateAndShowLoadingSplashScreen(new());
            var splash = ZPLoadingSplashScreenManager.Instance!;
            splash.OnRegionLoadComplete(true, BundleLoadErrorType.None);
            for (int i = 0; i < 30; i++)
                _game.Tick();
            Assert.Single(Canvas.All);
            if (isAsked)
                splash.HideAndCleanupCurrentSplashScreenImmediate();
            // A splash that is told to go needs one tick, while one left alone may take 70 in all.
            for (int i = 0; i < (isAsked ? 1 : 40); i++)
                _game.Tick();
            Assert.Empty(Canvas.All);
            Assert.Null(ZPLoadingSplashScreenManager.Instance);
        }
    }

    /// <summary>Menus lie above the splash, and a press on one that nobody sees would lead elsewhere.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Menus_are_hidden_behind_the_loading_screen_until_a_region_is_loaded_or_fails(bool stands)
    {
        var world = SceneObject.Create("world");
        var track = world.Add<TrackSystem>();
        world.Add<ZPUIManager>();
        // Taken before the splash exists, while the first canvas is still that of the menus.
        var menus = Canvas.All[0].Object.Find("Menus")!.Get<Group>()!;
        ZPLoadingSplashScreenManager.CreateAndShowLoadingSplashScreen(new());
        var splash = ZPLoadingSplashScreenManager.Instance!;
        splash.Cover(track);
        for (int i = 0; i < 20; i++)
            _game.Tick();
        Assert.Equal((0, false), (menus.Alpha, menus.IsInteractable));
        // A failure must bring the menus back too, or the player would have nothing left to press.
        splash.OnRegionLoadComplete(stands, BundleLoadErrorType.Generic);
        for (int i = 0; i < 20; i++)
            _game.Tick();
        Assert.Equal((1, true), (menus.Alpha, menus.IsInteractable));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Missing_content_is_reported_only_by_the_loading_screen_of_a_start(bool isStart)
    {
        _game.Settings.Set(KorvexNetworkHelper.OnlineSetting, 0);
        var updater = ContentUpdater.SharedInstance;
        updater.SetCatalogue(ContentUpdater.BundleType.HudTheme, static _ => new HUDBundleInfo());
        updater.AddGuid((int)ContentUpdater.BundleType.HudTheme);
        ZPLoadingSplashScreenManager.CreateAndShowLoadingSplashScreen(new());
        var splash = ZPLoadingSplashScreenManager.Instance!;
        // Initialize alone makes this the splash of a start; the missing theme is the same in both
        // cases.
        if (isStart)
            splash.Initialize();
        updater.StartDownload();
        // Counted after StartDownload, so that errors of the download itself do not pass for the
        // report of the splash.
        int before = _game.Journal.Errors;
        splash.OnRegionLoadComplete(true, BundleLoadErrorType.None);
        Assert.Equal(isStart, _game.Journal.Errors > before);
    }

    [Fact]
    public void Closing_the_window_during_the_start_causes_no_error()
    {
        List<string> faults = [];
        _game.Journal.Written += (_, text) => faults.Add(text);
        _game.Await([typeof(ContentUpdater)]);
        ZPLoadingSplashScreenManager.CreateAndShowLoadingSplashScreen(new());
        // The test class disposes the same World once more afterwards, so a second Dispose has to
        // be harmless.
        _game.Dispose();
        Assert.Empty(faults);
    }
}
