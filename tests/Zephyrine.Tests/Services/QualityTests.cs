/*
 * Checks how the quality level is chosen, kept and lowered, and how it decides on the round shadow
 * below a runner. Each test runs in a world over a temporary folder, and Crash puts a second world
 * over the same folder without quitting the first, so only what was written there is found again.
 * Sharing the profile with PlayerSettings.Apply is what brings the saved level into effect. Slow
 * pictures are played with a clock of the test's own, without waiting.
 */
namespace Zephyrine.Tests;

public sealed class QualityTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    World _world;

    public QualityTests() => _world = new() { DataFolder = _folder };

    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>A start that ends by force, without a word to the game, and the next one.</summary>
    void Crash()
    {
        // The old world is neither quit nor disposed, so nothing it would do on leaving can
        // happen. Dispose later meets only the newest world.
        _world = new() { DataFolder = _folder };
        GameProfile.SharedInstance.Share(PlayerSettings.Apply, static _ => { });
    }

    [Fact]
    public void A_quality_level_that_crashed_the_game_is_not_used_again()
    {
        GameProfile.SharedInstance.ProfileData.Quality = 1;
        GameProfile.SharedInstance.Share(PlayerSettings.Apply, static _ => { });
        Surroundings.Current.Pictures = 5;
        // No further picture and no tick follow this choice, so level 4 has not yet proved itself
        // when the world is replaced.
        ZPPersistentData.SetQuality(4);
        GameProfile.SharedInstance.Serialize();
        GameProfile.SharedInstance.Keeper!.Dispose();

        Crash();
        Assert.Equal((1, 1), (ZPQualitySettingsManager.CurrentQualitySettingsLevel, GameProfile.SharedInstance.ProfileData.Quality));
        // Saves the level that was fallen back to and starts once more, to show that level 4 does
        // not return at the second start.
        GameProfile.SharedInstance.Serialize();
        GameProfile.SharedInstance.Keeper!.Dispose();
        Crash();
        Assert.Equal(1, ZPQualitySettingsManager.CurrentQualitySettingsLevel);
    }

    [Fact]
    public void A_quality_level_that_worked_is_kept_with_all_its_single_values()
    {
        Surroundings.Current.Pictures = 5;
        var own = ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings();
        (own.QualitySettingLevel, own.LodBias) = (3, 0.7f);
        ZPPersistentData.SetQuality(own);
        Assert.True(ZPQualitySettingsManager.HasQualityCrashGuardMainKey());
        // Two more pictures and two ticks count as proof that the level works, and the guard is
        // taken away.
        Surroundings.Current.Pictures = 7;
        for (int i = 0; i < 2; i++)
            _world.Tick();
        Assert.False(ZPQualitySettingsManager.HasQualityCrashGuardMainKey());
        _world.Quit();

        Crash();
        Assert.Equal((3, 0.7f), (ZPQualitySettingsManager.CurrentQualitySettingsLevel, Surroundings.Current.DetailBias));
    }

    [Theory, InlineData(4), InlineData(-1)]
    public void The_quality_option_of_the_command_line_leaves_the_players_own_choice_as_it_was(int own)
    {
        var data = GameProfile.SharedInstance.ProfileData;
        data.Quality = own;
        // Low gives level 1 for this run only, and data.Quality must stay 4, or -1 for a player
        // who chose nothing.
        Surroundings.Current.AskedQuality = Quality.Low;
        GameProfile.SharedInstance.Share(PlayerSettings.Apply, static _ => { });
        Assert.Equal((1, own), (ZPQualitySettingsManager.CurrentQualitySettingsLevel, data.Quality));

        // What the player chooses meanwhile holds, too, when he comes back from the classic game.
        ZPPersistentData.SetQuality(3);
        Assert.Equal((3, null), (data.Quality, Surroundings.Current.AskedQuality));
    }

    /// <summary>Without the blob nobody could tell where a jump ends.</summary>
    [Theory, InlineData(1, true, true), InlineData(2, false, true), InlineData(4, false, true), InlineData(0, false, false)]
    public void A_runner_in_the_air_has_a_round_shadow_below_him(int level, bool onGround, bool inAir)
    {
        // Level 1 shows the blob on the ground and in the air, 2 and 4 only in the air, and 0 not
        // at all.
        ZPQualitySettingsManager.ApplyQualitySettingsLevel(level);
        var runner = SceneObject.Create("runner");
        var blob = SceneObject.Create("blob", runner);
        var shadow = runner.Add(new RunnerLightAndShadow { BlobShadow = blob });

        shadow.UpdateBlobShadowPositionAndDesiredVisibility(true, default, new(0, 0.02f, 0), Vector3.UnitZ);
        Assert.Equal(onGround, blob.Active);
        // The runner is 1.5 above the ground, but the blob must stay between 0.01 and 0.2, so it
        // marks the ground and does not rise with him.
        shadow.UpdateBlobShadowPositionAndDesiredVisibility(true, default, runner.Position = new(0, 1.5f, 0), Vector3.UnitZ);
        Assert.Equal(inAir, blob.Active);
        if (inAir)
            Assert.InRange(blob.Position.Y, 0.01f, 0.2f);
    }

    /// <summary>Seconds that pictures take, the player's own level, the level after half a minute, and that of the next start.</summary>
    [Theory]
    [InlineData(0.05f, -1, 1, 2)]
    [InlineData(0.017f, -1, 4, 4)]
    [InlineData(0.05f, 4, 4, 4)]
    public void Slow_frames_lower_the_quality_level_unless_the_player_chose_it(float picture, int own, int left, int next)
    {
        double now = 0;
        // Reads the time from the local variable that Draw moves on.
        var late = new LatePictures(() => now);
        // Pictures slower than this count as late: 0.05 does, 0.017 does not.
        Surroundings.Current.LatePicture = 0.02f;
        GameProfile.SharedInstance.ProfileData.Quality = own;
        ZPQualitySettingsManager.ApplyQualitySettingsLevel(4);
        // A hitch is forgiven.
        Draw(LatePictures.Patience * 0.9f, 0.05f);
        // The quick second must wipe out the slow time before it. Without that, twice 0.9 of the
        // patience would make 1.8 and lower the level.
        Draw(1, 0.01f);
        Draw(LatePictures.Patience * 0.9f, 0.05f);
        Assert.Equal(4, ZPQualitySettingsManager.CurrentQualitySettingsLevel);
        Draw(1, 0.01f);

        Draw(30, picture);
        Assert.Equal(left, ZPQualitySettingsManager.CurrentQualitySettingsLevel);
        // A save that is read again leaves it there. The next start tries more: something else may have kept the machine busy.
        foreach (int level in (int[])[left, next])
        {
            Surroundings.Current.Quality = Quality.Full;
            ZPQualitySettingsManager.InitializeQualitySettingsForDeviceOrUserPreference(own >= 0, own);
            Assert.Equal(level, ZPQualitySettingsManager.CurrentQualitySettingsLevel);
            // Comes after the check, so the first round still finds the lowered level 1 and the
            // second finds 2. A level of the player's own stays 4 in both.
            LatePictures.TryHigher();
        }
        // What is too slow a second time is only tried again after two weeks.
        Draw(30, picture);
        foreach (var (days, level) in ((int, int)[])[(0, left), (15, next)])
        {
            _world.Clock.Calendar = () => DateTime.UtcNow.AddDays(days);
            Surroundings.Current.Quality = Quality.Full;
            // Now asked before the start. On the same day it changes nothing after the second
            // failure, and 15 days on it allows level 2 again.
            LatePictures.TryHigher();
            ZPQualitySettingsManager.InitializeQualitySettingsForDeviceOrUserPreference(own >= 0, own);
            Assert.Equal(level, ZPQualitySettingsManager.CurrentQualitySettingsLevel);
        }

        void Draw(float seconds, float each)
        {
            // Judges each picture and then moves the clock by its length, so 30 seconds at 0.05
            // are about 600 pictures.
            for (double end = now + seconds; now < end; now += each)
                late.Judge(each);
        }
    }
}
