/*
 * Checks how coins and powers on the track are placed, taken, counted and drawn by lot. Most tests
 * lay an item near the runner with Put, let the kit tick until he passes, and compare two
 * counters: the tally, which counts a coin when it is taken, and the power meter, which gets it
 * only after its flight. The chest test drives PickupManager directly instead, without starting a
 * run. The managers are static instances, so a kit has to exist before they are used.
 */
namespace Zephyrine.Tests;

public sealed class ItemTests
{
    static IReadOnlyList<BonusItem> Coins => CoinManager.Instance!.OnTrack;

    [Fact]
    public void Taken_coins_reach_the_power_meter_after_their_flight()
    {
        using var kit = new RunKit(coins: true).Start();
        // Waits for the first coin in the tally, so that the meter is read early in the run and
        // has room to rise.
        kit.Until(() => kit.Game.Tally.Stats.CoinCountTotal > 0);
        int early = kit.Runner.Meter.CoinCountForPowerup;
        kit.Until(() => kit.Game.Tally.Stats.CoinCountTotal >= 20, 60);
        Assert.True(early < kit.Runner.Meter.CoinCountForPowerup);
        kit.Tick(70);
        // The 70 ticks let the first 20 coins land. The runner goes on taking coins meanwhile, so
        // the meter may lag behind the tally: 22 against 26 is fine, but it may never lead.
        Assert.InRange(kit.Runner.Meter.CoinCountForPowerup, 20, kit.Game.Tally.Stats.CoinCountTotal);
        Assert.Empty(kit.Complaints);
    }

    /// <summary>Puts something on the runner's piece, some metres ahead of him and aside.</summary>
    static BonusItem Put(RunKit kit, BonusItemType type, float ahead, float aside = 0, float up = 0.5f)
    {
        var place =
            kit.Runner.CurrentPosition + kit.Runner.CurrentDirection * ahead + kit.Runner.Object.Right * aside + new Vector3(0, up, 0);
        // Coins and other things have managers of their own; asking the wrong one would leave the
        // item out of the list read below.
        TrackItemManager manager = BonusItem.IsCoin(type) ? CoinManager.Instance! : PickupManager.Instance!;
        manager.Ask(new(place, Quaternion.Identity, type, kit.Runner.CurrentTrackPiece!, up, Time.Now));
        kit.Tick();
        // The newest item is taken to be the last in the list, after one tick in which the manager
        // can set it out.
        return manager.OnTrack[^1];
    }

    [Fact]
    public void A_magnet_attracts_coins_from_the_other_lane_but_no_powers()
    {
        using var kit = new RunKit().Start();
        // The control case: without a magnet a coin 1.8 metres aside must be passed by, otherwise
        // the second half would prove nothing.
        var coin = Put(kit, BonusItemType.CoinTriple, 6, 1.8f);
        kit.Tick(60);
        Assert.False(coin.HasBeenCollected);

        kit.Runner.Powers.ActivatePower(BonusItemType.Vacuum, 5);
        coin = Put(kit, BonusItemType.CoinTriple, 6, 1.8f);
        var shield = Put(kit, BonusItemType.Shield, 6, -2.2f);
        kit.Tick(60);
        Assert.True(coin.HasBeenCollected);
        Assert.False(shield.HasBeenCollected);
        // A triple coin counts 3. A total of 6 would mean that the first one had been taken too.
        Assert.Equal(3, kit.Game.Tally.Stats.CoinCountTotal);
    }

    [Fact]
    public void Each_thing_on_the_road_has_its_effect_when_the_runner_takes_it()
    {
        using var kit = new RunKit().Start();
        // One thing at a time, waiting for its effect, since Put measures from where the runner is
        // at that moment.
        Put(kit, BonusItemType.Shield, 3);
        kit.Until(() => kit.Runner.Powers.HasShield);
        Put(kit, BonusItemType.Gem, 3);
        kit.Until(() => kit.Game.Tally.Stats.GemCountTotal == 1);
        int points = kit.Runner.Meter.CoinCountForPowerup;
        Put(kit, BonusItemType.MegaCoin, 3);
        kit.Until(() => kit.Game.Tally.Stats.CoinCountTotal == 25);
        Assert.Equal(points + 25, kit.Runner.Meter.CoinCountForPowerup);
        Assert.Empty(PickupManager.Instance!.OnTrack);
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void The_sound_of_a_dash_lasts_as_long_as_the_dash()
    {
        using var kit = new RunKit().Start();
        // The sound is put in place before the AudioManager is made, because the source is looked
        // up below by this very clip.
        Resources.Put("ZP1Sound/boostLoop", new Sound { Samples = new short[Mixer.Rate] });
        var audio = SceneObject.Create("audio").Add<AudioManager>();
        audio.SoundVolume = 1;
        kit.Tick();
        var loop = AudioSource.All.Single(s => s.Clip == Resources.Load<Sound>("ZP1Sound/boostLoop"));
        Assert.False(loop.IsPlaying);
        kit.Runner.Powers.ActivatePower(BonusItemType.Boost, 100);
        kit.Tick();
        Assert.Equal((true, 0.4f), (loop.IsPlaying, loop.Volume));
        kit.Until(() => kit.Runner.Powers.GetPowerLeft(BonusItemType.Boost) < 10);
        // With less than 10 of the dash left the loop must have faded from 0.4 to between 0.1 and
        // 0.2, a warning that it is about to end.
        Assert.InRange(loop.Volume, 0.1f, 0.2f);
        kit.Until(() => !kit.Runner.Powers.HasBoost);
        kit.Tick();
        Assert.False(loop.IsPlaying);
    }

    [Fact]
    public void A_new_coin_look_replaces_the_coins_on_the_road_and_in_flight()
    {
        using var kit = new RunKit().Start();
        ZPQualitySettingsManager.ApplyQualitySettingsLevel(4);
        // Laid at his feet, this coin is taken at once and is still flying during the check below:
        // 1 in the tally, 0 in the meter.
        Put(kit, BonusItemType.Coin, 0);
        var resting = Put(kit, BonusItemType.CoinDouble, 9);
        var place = resting.Object.Position;
        Assert.Equal((1, 0), (kit.Game.Tally.Stats.CoinCountTotal, kit.Runner.Meter.CoinCountForPowerup));

        CoinSetManager.SharedInstance!.MakeLoadedCoinSetNewPrimaryPooled(RunKit.CoinSet(7));
        // The change of look must not lose the coin in flight, so it is credited to the meter at
        // once.
        Assert.Equal(1, kit.Runner.Meter.CoinCountForPowerup);
        Assert.False(resting.IsAlive());
        var renewed = Assert.Single(Coins);
        Assert.Equal((BonusItemType.CoinDouble, place), (renewed.BonusType, renewed.Object.Position));
        // The renewed double coin still has its worth: 1 + 2 = 3.
        kit.Until(() => kit.Game.Tally.Stats.CoinCountTotal == 3);
    }

    [Fact]
    public void Chests_on_the_road_keep_their_distance_and_come_one_by_one()
    {
        using var kit = new RunKit();
        var (settings, manager, player) = (BonusItemProtoData.SharedInstance, PickupManager.Instance!, GameProfile.GetActiveUserData());
        (settings.ProbabilityBonusItem, settings.ProbabilityShield) = (1, 1);
        player.SecondsBetweenChests = 5;
        // Next to a weight of 1000000 and one of 0 the draw is practically certain, so the waiting
        // time alone decides whether a chest comes.
        manager.PrepareForRun(
            player,
            [
                new() { ItemType = BonusItemType.Collectable, ItemProbability = 1000000 },
                new() { ItemType = BonusItemType.Boost, ItemProbability = 0 },
            ]
        );

        Assert.Equal(BonusItemType.Shield, manager.DeterminePickupItemTypeToPlace());
        // The 5 seconds of waiting have now passed, so the chest is due. Taking it starts a new
        // wait, and the next draw gives a shield again.
        manager.UpdateProbabilities(5);
        Assert.Equal(BonusItemType.Collectable, manager.DeterminePickupItemTypeToPlace());
        manager.OnItemPickedUp(BonusItemType.Collectable, 1);
        manager.OnItemPickedUp(BonusItemType.Shield, 50);
        Assert.Equal(BonusItemType.Shield, manager.DeterminePickupItemTypeToPlace());
        manager.OnGameOver(player);
        Assert.InRange(player.SecondsBetweenChests, 60, 100);
        // The saved wait is at most 100 seconds, so this step covers it whatever was drawn.
        manager.UpdateProbabilities(100);
        Assert.Equal(BonusItemType.Collectable, manager.DeterminePickupItemTypeToPlace());
        settings.ProbabilityBonusItem = 0;
        Assert.Equal(BonusItemType.None, manager.DeterminePickupItemTypeToPlace());
    }
}
