/*
 * Checks what the game remembers from one start to the next: the install status, the last version,
 * the active missions and the days played. Start disposes the running World and opens another on
 * the same folder, so each call acts as a restart. Whatever a test changes must therefore be saved
 * before the next Start, or it is lost with the old World. The day tests build their own World so
 * that they can set its calendar.
 */
namespace Zephyrine.Tests;

public sealed class InstallationTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    World? _game;

    public void Dispose()
    {
        _game?.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>
    /// Saving the version marks it as installed, so passing false imitates a start that ended
    /// before a region was shown.
    /// </summary>
    Installation Start(bool reachesRegion = true)
    {
        _game?.Dispose();
        _game = new() { DataFolder = _folder };
        var installation = GameProfile.SharedInstance.Installation;
        if (reachesRegion)
            installation.SaveBuildAndAppVersion();
        return installation;
    }

    [Fact]
    public void A_new_version_counts_as_installed_only_after_it_has_shown_a_region()
    {
        Assert.Equal(InstallStatus.NewInstall, Start(reachesRegion: false).Status);
        // Still a new install, because the start before saved no version. This one does, so the
        // next reports a current install.
        Assert.Equal(InstallStatus.NewInstall, Start().Status);
        // Each Start() in the tuple is a restart of its own, run from left to right.
        Assert.Equal((InstallStatus.CurrentInstall, GameProfile.BuildVersion), (Start().Status, Start().LastVersion?.ToString()));
        World.Current.Settings.Set("BuildVersion", "1.45.2.0");
        World.Current.Settings.Save();
        Assert.Equal(InstallStatus.NewUpdate, Start(reachesRegion: false).Status);
        Assert.Equal("1.45.2.0", World.Current.Settings.Text("LastBuildVersion"));
    }

    [Theory]
    [InlineData("1.45.2.0", 0)]
    [InlineData("1.46.0.0", 1)]
    [InlineData("", 1)]
    public void Missions_from_saves_of_early_versions_are_dropped(string last, int left)
    {
        Start();
        GameProfile.GetActiveUserData().MissionsActive = [new()];
        GameProfile.SharedInstance.Serialize();
        // The save has to be complete before the next start reads it.
        GameProfile.SharedInstance.Keeper!.Finish();
        World.Current.Settings.Set("BuildVersion", last);
        World.Current.Settings.Save();
        Start();
        Assert.Equal(left, GameProfile.GetActiveUserData().MissionsActive.Count);
    }

    [Fact]
    public void The_save_counts_the_days_on_which_the_game_was_played()
    {
        var now = new DateTime(2025, 3, 10, 12, 0, 0, DateTimeKind.Utc);
        // Each entry holds the days to move the clock, then the expected days played and days
        // since install. A second start on one day adds nothing, a gap of five days adds one
        // played day, and setting the clock back lowers only the days since install, from 6 to 3.
        foreach (var (days, played, since) in ((int, int, int)[])[(0, 1, 0), (0, 1, 0), (1, 2, 1), (5, 3, 6), (-3, 3, 3)])
        {
            now = now.AddDays(days);
            using World world = new() { DataFolder = _folder };
            world.Clock.Calendar = () => now;
            var profile = GameProfile.SharedInstance;
            profile.FinishInitialization();
            Assert.Equal((played, since), (profile.ProfileData.DaysPlayed, profile.ProfileData.DaysSinceInstall));
            profile.Serialize();
            profile.Keeper!.Finish();
        }
    }

    /// <summary>Rivals grow with the days, and reports name them.</summary>
    [Fact]
    public void The_save_counts_days_also_while_the_game_stays_open()
    {
        var now = new DateTime(2025, 3, 10, 12, 0, 0, DateTimeKind.Utc);
        using World world = new() { Clock = { Calendar = () => now } };
        GameProfile.SharedInstance.FinishInitialization();
        SceneObject.Create("world").Add<ZPUIManager>().PushMenu("FE_Leaderboard");
        // The calendar reads this variable on each call, so the open game sees the new date.
        now = now.AddDays(4);
        for (int i = 0; i < 70; i++)
            world.Tick();
        var profile = GameProfile.SharedInstance.ProfileData;
        // Four days have passed, but only the day now reached is added to the first one played.
        Assert.Equal((2, 4), (profile.DaysPlayed, profile.DaysSinceInstall));
    }
}
