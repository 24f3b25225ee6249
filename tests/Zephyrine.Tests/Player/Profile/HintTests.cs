/*
 * Checks when the profile offers hints and suggestions, and which settings switch each other off.
 * xUnit makes a new instance of the class for each test, so each gets its own World, built before
 * the shared profile is read because field initialisers run in order. The tests play runs or
 * change settings through the profile's own calls and then read its flags, so the order of steps
 * between two assertions is part of what is tested.
 */
namespace Zephyrine.Tests;

public sealed class HintTests : IDisposable
{
    readonly World _world = new();
    readonly GameProfile _profile = GameProfile.SharedInstance;

    public void Dispose() => _world.Dispose();

    void Run(int times)
    {
        for (int i = 0; i < times; i++)
            _profile.UpdateStatsForSession(100, 0, 0, 0, 50, false, 0);
    }

    [Fact]
    public void Hints_about_the_stores_wait_for_enough_runs_and_come_once()
    {
        ArtifactStore.Artifacts.Add(
            new()
            {
                id = 1,
                cost = 10,
                progressionID = 1,
            }
        );
        // The one artifact costs 10 and the player is given 10 coins, so its price is met before
        // the first run and the first two checks turn on the number of runs.
        ArtifactStore.Progressions[1] = [1];
        var player = _profile.GetUserData();
        player.AwardCurrency(RewardType.Coins, 10, "Test");
        player.AwardCurrency(RewardType.Gems, 1, "Test");
        Run(3);
        Assert.False(_profile.CanShowArtifactStoreNag || _profile.CanShowPowerupStoreNag || _profile.CanShowMapTip);
        Run(1);
        Assert.True(_profile.CanShowArtifactStoreNag && _profile.CanShowPowerupStoreNag && !_profile.CanShowMapTip);
        Run(1);
        Assert.True(_profile.CanShowMapTip && !_profile.CanShowPlayGameServicesNag);
        Run(1);
        Assert.False(_profile.CanShowPlayGameServicesNag);
        FeatureManager.SetFeatureEnabledState(ZPGameServicesHelper.ZPGameServices, true);
        KorvexGameServicesManager.SignOut();
        Assert.True(_profile.CanShowPlayGameServicesNag);

        // Having seen the store ends the hint while PostGameCleanUp is off. With it on, the hint
        // returns until HasSeenNagForArtifactStore is set.
        _profile.ProfileData.HasSeenArtifactStore = true;
        Assert.False(_profile.CanShowArtifactStoreNag);
        FeatureManager.SetFeatureEnabledState("PostGameCleanUp", true);
        Assert.True(_profile.CanShowArtifactStoreNag);
        _profile.ProfileData.HasSeenNagForArtifactStore = true;
        Assert.False(_profile.CanShowArtifactStoreNag);
    }

    [Theory]
    [InlineData(799, 1000, false)]
    [InlineData(800, 1000, true)]
    [InlineData(5, 0, false)]
    [InlineData(50_000_000, 60_000_000, true)]
    public void Connecting_with_friends_is_suggested_after_a_good_run(int score, int best, bool suggested)
    {
        // POPHS of 80 sets the border: 799 of 1000 is 79.9 percent and fails, 800 just passes. A
        // best of 0 suggests nothing, and 50,000,000 times 100 would not fit an int.
        new PromoFile().ProcessPromo("""1;SOCIAL;{"E":true,"POPHS":80,"NOGF":2}""");
        _profile.UpdateGamesPlayedCount(score, best);
        Assert.False(_profile.ProfileData.ShowFBPopupOnResult);
        _profile.UpdateGamesPlayedCount(score, best);
        Assert.Equal(suggested, _profile.ProfileData.ShowFBPopupOnResult);
    }

    [Fact]
    public void Switching_a_setting_on_switches_off_those_that_exclude_it()
    {
        var data = _profile.ProfileData;
        data.TutorialsCompleted.SetTutorialCompleted(ZPGameRunnerGameplay.Ride);
        ZPPersistentData.SetShowTutorial(true);
        // The lesson survives a switch to true that had no switch to false before it; only off and
        // then on clears the list.
        Assert.Single(data.TutorialsCompleted.ZoneTutorialsCompleted);
        ZPPersistentData.SetShowTutorial(false);
        ZPPersistentData.SetShowTutorial(true);
        Assert.Empty(data.TutorialsCompleted.ZoneTutorialsCompleted);
        ZPPersistentData.SetAccessibilityControlsEnabled(true);
        ZPPersistentData.SetExerciseControlsEnabled(true);
        Assert.Equal((true, false), (data.ExerciseControlsEnabled, data.AccessibilityControlsEnabled));
    }
}
