/*
 * Checks when banners may be shown and how a week of daily videos leads to its prize. Both tests
 * set the latest configuration, act through the static ad managers and read the result from them
 * or from the active player. The world has a fixed random seed and takes its date from `_now`, so
 * a test passes days by changing that field.
 */
namespace Zephyrine.Tests;

public sealed class AdRuleTests : IDisposable
{
    readonly World _world = new() { Random = new(1) };
    readonly PlayerStats _player = GameProfile.GetActiveUserData();
    // A Sunday.
    DateTime _now = new DateTime(2026, 3, 1, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();

    /// <summary>
    /// The function reads the field anew at each call, so a later change of `_now` moves the
    /// calendar without further steps.
    /// </summary>
    public AdRuleTests() => _world.Clock.Calendar = () => _now;

    public void Dispose() => _world.Dispose();

    /// <summary>Only the first condition that is set counts.</summary>
    [Theory]
    [InlineData("""{"E":true}""", 0, 0, 0, false)]
    [InlineData("""{"E":false,"RIK":1}""", 4, 0, 0, false)]
    [InlineData("""{"E":true,"NORFIK":5,"RIK":2}""", 4, 0, 0, false)]
    [InlineData("""{"E":true,"NORFIK":5,"RIK":2}""", 5, 0, 0, true)]
    [InlineData("""{"E":true,"RIK":3,"NORVVK":1}""", 4, 9, 0, false)]
    [InlineData("""{"E":true,"RIK":3}""", 0, 0, 0, true)]
    [InlineData("""{"E":true,"NORVVK":2}""", 9, 1, 0, false)]
    [InlineData("""{"E":true,"NORVVK":2}""", 9, 2, 0, true)]
    [InlineData("""{"E":true,"NORFRVVK":2}""", 9, 0, 5, false)]
    [InlineData("""{"E":true,"NORFRVVK":2}""", 9, 1, 2, true)]
    public void Banners_follow_their_rule(string line, int runs, int videos, int runsSince, bool shows)
    {
        ConfigData.Latest<BannerAdConfigData>().Deserialize(line);
        _player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, runs);
        // Videos go before runs, because one rule counts runs only from a video on: with
        // `NORFRVVK` at 2, five runs without a video show nothing, while one video and then two
        // runs do.
        for (int i = 0; i < videos; i++) AdManager_ConfigData.TrackRewardedVideoWatchedForBannerAds();
        for (int i = 0; i < runsSince; i++) AdManager_ConfigData.TrackRun();
        Assert.Equal(shows, AdManager_ConfigData.CanShowBannerAds());
        // Buying the removal of ads must win over every rule, also where the banner was allowed
        // just before.
        _player.PurchasedAdRemoval();
        Assert.False(AdManager_ConfigData.CanShowBannerAds());
    }

    /// <summary>Missed days are made up for, the prize comes on the last day, and whoever forgets it gets it later.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_video_a_day_brings_the_prize_once(bool comesOnTheLastDay)
    {
        ConfigData.Latest<SocialWatchAdsConfigData>().RewardList = [new() { Type = RewardType.Gems, Value = 15 }];
        List<int> open = [];
        for (int day = 1; day <= 7; day++, _now = _now.AddDays(1))
        {
            Assert.True(SocialWatchAdsManager.CanShow());
            open.Add(SocialWatchAdsManager.Open);
            // Two days without a video pile up: one is open on day 2, two on day 3 and three on
            // day 4, when the loop below watches them all. The date still moves on, as `continue`
            // runs the loop's increment.
            if (day is 2 or 3) continue;
            while (SocialWatchAdsManager.Open > 0) SocialWatchAdsManager.CountVideo();
            // Claiming before day 7 is tried too and must bring nothing.
            if (day < 7 || comesOnTheLastDay) SocialWatchAdsManager.ClaimReward();
            Assert.Equal(day == 7 && comesOnTheLastDay ? 15 : 0, _player.SpecialCurrencyCount);
        }
        Assert.Equal([1, 1, 2, 3, 1, 1, 1], open);
        // It is now day 8. Asking twice must neither pay the prize again nor open a second video,
        // whether the prize was claimed in time or is only paid now.
        for (int i = 0; i < 2; i++) Assert.True(SocialWatchAdsManager.CanShow());
        Assert.Equal((15, 1), (_player.SpecialCurrencyCount, SocialWatchAdsManager.Open));
    }
}
