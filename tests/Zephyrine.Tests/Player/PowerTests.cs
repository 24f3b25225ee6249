/*
 * Checks how powers are read from the shipped list, chosen, strengthened, used and ended. Most
 * tests start a run in a RunKit of their own and then take one of two ways: through the meter,
 * which must be full before UsePower starts the equipped power, or straight through
 * Powers.ActivatePower, which needs no meter. What the player does in the menus is done before
 * Start, since the next run has to take it up. The kit's ticks then carry a power to its end.
 */
namespace Zephyrine.Tests;

public sealed class PowerTests
{
    /// <summary>
    /// Of four entries two remain. The name in small letters and the entry without a type are
    /// skipped, so the case of a type's name matters. Both entries that remain have the number 4,
    /// so a repeated number is kept in the list.
    /// </summary>
    [Fact]
    public void The_shipped_list_of_powers_is_refused_when_it_was_changed_and_skips_unknown_kinds()
    {
        using var world = new World();
        string text = ShippedList.Write([
            new BasePower
            {
                Type = "InstaBoostPower",
                PowerID = 4,
                Duration = 300,
                Unlock = UnlockType.Purchase,
            },
            new BasePower { Type = "instashieldpower", PowerID = 5 },
            new BasePower { PowerID = 6 },
            new BasePower
            {
                Type = "InstaGemBonus",
                PowerID = 4,
                Unlock = UnlockType.Default,
            },
        ]);
        // The order counts: the packed file is put among the resources, then unpacked, and only
        // then can PowerStore load it.
        Resources.Put(ShippedConfigManager.ResourcePath, new TextAsset { Text = ShippedConfigManager.Pack([(PowerStore.FileName, text)]) });
        ShippedConfigManager.UnpackConfigFiles();
        PowerStore.LoadFile();

        Assert.Equal([4, 4], PowerStore.Powers.Select(p => p.PowerID));
        // Of two powers with the same number the first one is found, here the dash with 300.
        Assert.Equal(
            (300, BonusItemType.Boost),
            (PowerStore.PowerFromID(4)!.Duration, PowerStore.PowerFromID(4)!.GetBonusItemTypeForPower())
        );
        Assert.Equal(4, PowerStore.GetDefaultPowerID());
        // A single changed number makes the reader refuse the whole list, not just the entry it
        // stands in.
        Assert.Empty(ShippedList.Read<BasePower>(text.Replace("300", "900")));

        // Gives only a type and a number, so the other values below are those that a power has
        // when the list is silent about them.
        var plain = ShippedList.Read<BasePower>(
            Json.Write(
                SaveLoad.Save(
                    new List<object?>
                    {
                        new Dict { ["Type"] = "InstaBoltPower", ["PID"] = 9 },
                    }
                )
            )
        );
        Assert.Equal(
            (9, 1.0, "Empty", 1, -1, -1),
            (plain[0].PowerID, plain[0].Duration, plain[0].Title, plain[0].Cost, plain[0].UnlockValue, plain[0].BoundCharacter)
        );
    }

    /// <summary>
    /// The shield lasts 4 seconds by itself. Percent multiplies, 4 * 1.5 = 6; Relative adds, 4 + 3
    /// = 7; Absolute replaces, so 2 seconds remain 2.
    /// </summary>
    [Theory]
    [InlineData(StatValueType.Percent, 1.5, 6)]
    [InlineData(StatValueType.Relative, 3, 7)]
    [InlineData(StatValueType.Absolute, 2, 2)]
    public void A_bought_improvement_makes_the_power_last_longer_and_is_used_up_by_it(StatValueType kind, double value, float seconds)
    {
        using var kit = new RunKit().Start();
        var player = GameProfile.GetActiveUserData();
        player.buffs.Add(
            new()
            {
                buffType = BuffType.Powerup,
                itemID = 2,
                statValueType = kind,
                statValue = value,
                usesLeft = 1,
            }
        );
        // The meter is still empty, so nothing may start. The improvement has a single use and
        // still lengthens the power below, so this vain attempt must not use it up.
        kit.Runner.Meter.UsePower();
        Assert.False(kit.Runner.Powers.HasShield);

        kit.Runner.Meter.SetPowerPointsToMax();
        kit.Runner.Meter.UsePower();
        double start = Time.Now;
        Assert.True(kit.Runner.Powers.HasShield);
        kit.Until(() => !kit.Runner.Powers.IsPowerActive());
        Assert.Equal(seconds, Time.Now - start, 0.1);
        // An improvement whose last use is gone is removed from the player's list, and the meter
        // is back at zero.
        Assert.Equal((0, 0), (player.buffs.Count, kit.Runner.Meter.CoinCountForPowerup));
    }

    [Fact]
    public void A_female_runner_cheers_with_a_female_voice_for_bonus_points()
    {
        using var kit = new RunKit().Start();
        kit.Runner.Body.CharData!.IsFemale = true;
        // The listening begins before the power is activated, because the cheer comes during the
        // activation.
        var audio = kit.Listen(AudioManager.Effects.woohooFemale);
        kit.Runner.Powers.ActivatePower(BonusItemType.ScoreBonus, 100);
        Assert.True(audio.VoiceSource.IsPlaying);
    }

    /// <summary>The board of a goal may come in while the runner falls.</summary>
    [Theory, InlineData(ZPRunnerPawn.StateType.Running, true), InlineData(ZPRunnerPawn.StateType.Falling, false)]
    public void A_falling_runner_does_not_cheer(ZPRunnerPawn.StateType state, bool isHeard)
    {
        using var kit = new RunKit().Start();
        var audio = kit.Listen(AudioManager.Effects.woohoo);
        kit.Runner.SetState(state);
        kit.Runner.Actions.Celebrate();
        Assert.Equal(isHeard, audio.VoiceSource.IsPlaying);
    }

    /// <summary>The runner stands ready since the last run, and the player looks around in the menus meanwhile.</summary>
    [Fact]
    public void A_power_chosen_or_improved_in_the_menus_counts_in_the_next_run()
    {
        using RunKit kit = new();
        // The kit has already made its runner, who still has the old power. The new one must be in
        // the store before it can be equipped.
        PowerStore.Powers.Add(
            new()
            {
                Type = "InstaBoltPower",
                PowerID = 3,
                IconName = "Bolt",
                SlowPowerMeterMultiplier = 2,
            }
        );
        Assert.True(GameProfile.GetActiveUserData().EquipPower(3));
        ConfigData.Latest<SaveMeConfigData>().CostPerSaveMe = 3;
        kit.Start();
        // The usual meter needs 200 coins, and this power's factor of 2 makes it 400. Icon, meter
        // and price must all be the new ones, so Start may not rely on what was read when the
        // runner was made.
        Assert.Equal(
            ("Bolt", 400, 3),
            (kit.Runner.Powers.GetEquippedPowerIconName(), kit.Runner.Meter.CoinCountForPowerupThreshold, kit.Game.GetResurrectionCost())
        );
        // A lesson is learnt with the first power, and by its meter.
        kit.Game.Stage.ChangeRunnerPower(2);
        Assert.Equal(200, kit.Runner.Meter.CoinCountForPowerupThreshold);
    }

    /// <summary>The player's save may come from another device, and a challenge from the server.</summary>
    [Theory]
    [InlineData(77, -2)]
    [InlineData(2, 77)]
    public void An_unknown_power_in_the_save_or_a_challenge_is_replaced_by_the_usual_one(int chosen, int lent)
    {
        using RunKit kit = new();
        // In the first row the power in the save is unknown, in the second the one that the
        // challenge lends.
        GameProfile.GetActiveUserData().GetActiveCharacter()!.CurrPowerId = chosen;
        kit.Game.Stage.SetGameType(new() { Settings = new() { RunnerPowerOverride = lent } });
        // The change of the game type takes some ticks, and a run can start only from ReadyState.
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        kit.Start();
        // The unknown number stays in the settings as it came; it is replaced only where the power
        // is used.
        Assert.Equal(lent, kit.Game.Stage.Settings.RunnerPowerOverride);
        kit.Runner.Meter.SetPowerPointsToMax();
        kit.Runner.Meter.UsePower();
        Assert.True(kit.Runner.Powers.HasShield);
    }

    [Fact]
    public void A_bought_improvement_of_a_power_is_used_up_also_when_the_window_closes_during_it()
    {
        using var kit = new RunKit().Start();
        var player = GameProfile.GetActiveUserData();
        // Two uses, so that one is left to be read afterwards: an improvement without uses would
        // vanish from the list.
        player.buffs.Add(
            new()
            {
                buffType = BuffType.Powerup,
                itemID = 2,
                usesLeft = 2,
            }
        );
        kit.Runner.Meter.SetPowerPointsToMax();
        kit.Runner.Meter.UsePower();
        // The power is still active here, so the use must have been counted without waiting for
        // its end.
        kit.World.Quit();
        Assert.Equal(1, player.buffs[0].usesLeft);
    }

    [Fact]
    public void The_safety_net_over_gaps_darkens_once_in_its_last_two_seconds()
    {
        using var kit = new RunKit().Start();
        // The material has to be in place before the net is drawn, as its brightness is what the
        // test records in each tick.
        var fill = kit.Runner.TrackMgr.Info!.TrackInvincibleMaterial = new();
        kit.Runner.Powers.Invincible(4, inDraw: true);
        List<float> light = [];
        while (kit.Runner.Powers.IsInvincible())
        {
            kit.Tick();
            light.Add(fill["_AMultiplier"]);
        }
        // The first 110 ticks stay at full light; from then on it may fall to a quarter.
        Assert.All(light.Take(110), l => Assert.Equal(1, l));
        Assert.Equal(0.25f, light.Min(), 0.01f);
        // Pairs each value with the next and counts the falls through one half. Exactly one means
        // that the net darkens without flickering.
        Assert.Equal(1, light.Zip(light.Skip(1)).Count(pair => pair.First >= 0.5f && pair.Second < 0.5f));
    }

    [Fact]
    public void A_power_that_gives_coins_pays_them_at_once()
    {
        using var kit = new RunKit().Start();
        // For this power Duration is a number of coins, and the fraction is dropped: 12.9 pays 12.
        var power = new BasePower { Type = "InstaCoinBonus", Duration = 12.9 };
        power.Activate();
        Assert.Equal(12, kit.Game.Tally.Stats.CoinCountTotal);
        // Nothing is left to run after the payment, so both the first update and the state must
        // say that the power is over.
        Assert.False(power.Update() || power.Active);
    }

    /// <summary>A strengthened power may bring hundreds of coins.</summary>
    [Theory]
    [InlineData(2, 99, 1)]
    [InlineData(3, 100, 100)]
    [InlineData(2, 400, 1, 1, 1)]
    public void Many_coins_at_once_raise_the_coin_bonus_by_one_level_only(int level, params int[] coins)
    {
        // The level begins at 1 and rises with 100 coins: 99 + 1 give level 2, and twice 100 give
        // level 3. A heap of 400 also gives only level 2, and its surplus is not saved up, since
        // the three single coins after it raise nothing.
        using var kit = new RunKit().Start();
        Array.ForEach(coins, count => kit.Runner.Meter.AddCoins(count));
        Assert.Equal(level, kit.Runner.Meter.BonusLevel);
    }

    [Theory]
    [InlineData(BonusItemType.Boost, 2500)]
    [InlineData(BonusItemType.Bolt, 250)]
    [InlineData(BonusItemType.Vacuum, 250)]
    [InlineData(BonusItemType.Shield, 250)]
    public void Taking_an_active_power_again_restarts_it_but_never_shortens_a_bought_dash(BonusItemType power, float left)
    {
        // The last call asks for 250. Bolt, Vacuum and Shield take it, although more was left.
        // Boost keeps its 2500 through both later calls, the one without an amount and the one
        // with the smaller.
        using var kit = new RunKit().Start();
        kit.Runner.Powers.ActivatePower(power, 2500);
        kit.Runner.Powers.ActivatePower(power);
        kit.Runner.Powers.ActivatePower(power, 250);
        Assert.Equal(left, kit.Runner.Powers.GetPowerLeft(power));
    }

    [Fact]
    public void The_flames_of_a_dash_vanish_before_its_end_and_leave_no_garbage()
    {
        using var kit = new RunKit().Start();
        kit.Runner.Powers.ActivatePower(BonusItemType.Boost, 2500);
        // Stops at the tick in which the flames are gone, so that the next line can show that the
        // dash itself still goes on.
        kit.Until(() => !kit.Runner.VFX.IsPowerEffectActive(PowerEffectType.Boost));
        Assert.True(kit.Runner.Powers.GetPowerLeft(BonusItemType.Boost) > 0);
        // Asked for in each tick from now on.
        Assert.Equal(0, Garbage.Of(() => kit.Runner.VFX.FadePowerEffect(PowerEffectType.Boost)));
    }
}
