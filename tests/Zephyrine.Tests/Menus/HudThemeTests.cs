/*
 * Checks which run display theme HudThemeManager delivers after bundles have been offered,
 * overridden, replaced or asked for in quick succession. The constructor subscribes to the loading
 * events first and then offers bundles 0 to 3, so that answers land as short texts in _told. A
 * test sets up its overrides, then passes the request to Await, which ticks the game until enough
 * answers are there and hands them back as one string. Expected values are therefore plain texts
 * such as "2: look 2" or "3 failed".
 */
namespace Zephyrine.Tests;

public sealed class HudThemeTests : BundleKit
{
    readonly List<string> _told = [];

    public HudThemeTests()
    {
        HudThemeManager.SubscribeToAllLoadingEvents(
            (template, id) => _told.Add($"{id}: {template.Name}"),
            id => _told.Add($"{id} failed"),
            null
        );
        for (int id = 0; id < 4; id++)
            Offer(id);
    }

    void Offer(int id, bool isTheme = true)
    {
        var info = new HUDBundleInfo
        {
            HUDId = id,
            BundleName = "Hud" + id,
            BundleVersion = 1,
            BundleLocation = AssetBundleLocation.Shipped,
        };
        var template = new SceneObject("look " + id);
        if (isTheme)
            template.Add<UGUIHUDTheme>();
        Put("shipped", info, Pack(template));
        HudThemeManager.ProcessHUDBundles(info);
    }

    /// <summary>
    /// Ten more ticks follow the awaited answer, so a surplus one would show up in the joined text
    /// and fail the comparison. The list is emptied at the end, which lets the next call count from
    /// zero again.
    /// </summary>
    string Await(int answers, Action act)
    {
        act();
        for (int i = 0; _told.Count < answers; i++)
        {
            Assert.True(i < 5000, "no answer came");
            Game.Tick();
        }
        for (int i = 0; i < 10; i++)
            Game.Tick();
        string all = string.Join(", ", _told);
        _told.Clear();
        return all;
    }

    /// <summary>The region itself wants theme 1.</summary>
    [Theory]
    [InlineData(-1, -1, 1)]
    [InlineData(2, -1, 2)]
    [InlineData(2, 3, 3)]
    [InlineData(-1, 77, 0)]
    [InlineData(77, -1, 0)]
    public void The_theme_of_the_run_display_is_chosen_for_all_regions_then_for_this_one_and_else_by_default(
        int ofRegion,
        int ofAll,
        int expected
    )
    {
        // A -1 means that no override is made. With (2, 3) the choice for all regions wins over
        // the one for region 5. With (-1, 77) nobody has offered bundle 77, and the result is
        // theme 0, not the region's own theme 1.
        ZPWorldInfo.RegionMgr.UseBuiltIn([new() { RegionID = 5, HUDId = 1 }]);
        if (ofRegion >= 0)
            HudThemeManager.ProcessHUDRegionOverride(new() { RegionId = 5, HUDId = ofRegion });
        if (ofAll >= 0)
            HudThemeManager.ProcessHUDOverride(new() { HUDId = ofAll });
        Assert.Equal($"{expected}: look {expected}", Await(1, () => HudThemeManager.LoadHUDForRegion(new() { RegionID = 5 })));
    }

    [Fact]
    public void The_theme_of_the_run_display_that_was_asked_for_last_wins()
    {
        Assert.Equal("2: look 2", Await(1, () =>
            {
                HudThemeManager.UnloadLoadingHUDBundleAndLoadNewOne(1, true);
                Game.Tick();
                HudThemeManager.UnloadLoadingHUDBundleAndLoadNewOne(2, true);
            }));
        // Theme 2 is already there, and Await has emptied the list. Asking again has to answer
        // within the call, as no tick passes before the comparison.
        HudThemeManager.UnloadLoadingHUDBundleAndLoadNewOne(2, true);
        Assert.Equal(["2: look 2"], _told);
    }

    [Fact]
    public void A_bundle_without_a_theme_for_the_run_display_fails_each_time()
    {
        // This replaces the good bundle 3 from the constructor under the same id, name and
        // version. The second request must fail like the first, and theme 0 must still load after
        // both.
        Offer(3, isTheme: false);
        Assert.Equal("3 failed", Await(1, () => HudThemeManager.UnloadLoadingHUDBundleAndLoadNewOne(3, true)));
        Assert.Equal("3 failed", Await(1, () => HudThemeManager.UnloadLoadingHUDBundleAndLoadNewOne(3, true)));
        Assert.Equal("0: look 0", Await(1, () => HudThemeManager.UnloadLoadingHUDBundleAndLoadNewOne(0, true)));
    }
}
