namespace Zephyrine.Tests;

public sealed class PowerTests
{
    [Fact]
    public void The_shipped_list_gives_each_power_once_and_refuses_strange_kinds_and_changed_texts()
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
        Resources.Put(ShippedConfigManager.ResourcePath, new TextAsset { Text = ShippedConfigManager.Pack([(PowerStore.FileName, text)]) });
        ShippedConfigManager.UnpackConfigFiles();
        PowerStore.LoadFile();

        Assert.Equal([4, 4], PowerStore.Powers.Select(p => p.PowerID));
        Assert.Equal(
            (300, BonusItemType.Boost),
            (PowerStore.PowerFromID(4)!.Duration, PowerStore.PowerFromID(4)!.GetBonusItemTypeForPower())
        );
        Assert.Equal(4, PowerStore.GetDefaultPowerID());
        Assert.Empty(ShippedList.Read<BasePower>(text.Replace("300", "900")));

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

    [Theory]
    [InlineData(StatValueType.Percent, 1.5, 6)]
    [InlineData(StatValueType.Relative, 3, 7)]
    [InlineData(StatValueType.Absolute, 2, 2)]
    public void A_full_meter_fires_the_power_as_strong_as_it_was_bought_and_wears_that_off(StatValueType kind, double value, float seconds)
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
        kit.Runner.Meter.UsePower();
        Assert.False(kit.Runner.Powers.HasShield);

        kit.Runner.Meter.SetPowerPointsToMax();
        kit.Runner.Meter.UsePower();
        double start = Time.Now;
        Assert.True(kit.Runner.Powers.HasShield);
        kit.Until(() => !kit.Runner.Powers.IsPowerActive());
        Assert.Equal(seconds, Time.Now - start, 0.1);
        Assert.Equal((0, 0), (player.buffs.Count, kit.Runner.Meter.CoinCountForPowerup));
    }

    [Fact]
    public void A_woman_cheers_for_points_with_a_voice_of_her_own_kind()
    {
        using var kit = new RunKit().Start();
        kit.Runner.Body.CharData!.IsFemale = true;
        var audio = kit.Listen(AudioManager.Effects.woohooFemale);
        kit.Runner.Powers.ActivatePower(BonusItemType.ScoreBonus, 100);
        Assert.True(audio.VoiceSource.IsPlaying);
    }

    /// <summary>The board of a goal may come in while the runner falls.</summary>
    [Theory, InlineData(ZPRunnerPawn.StateType.Running, true), InlineData(ZPRunnerPawn.StateType.Falling, false)]
    public void Nobody_cheers_on_his_way_into_the_depths(ZPRunnerPawn.StateType state, bool isHeard)
    {
        using var kit = new RunKit().Start();
        var audio = kit.Listen(AudioManager.Effects.woohoo);
        kit.Runner.SetState(state);
        kit.Runner.Actions.Celebrate();
        Assert.Equal(isHeard, audio.VoiceSource.IsPlaying);
    }

    /// <summary>The runner stands ready since the last run, and the player looks around in the menus meanwhile.</summary>
    [Fact]
    public void What_is_chosen_and_bought_before_a_run_is_there_in_that_run()
    {
        using RunKit kit = new();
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
    public void A_power_that_only_a_newer_game_has_leaves_nobody_without_one(int chosen, int lent)
    {
        using RunKit kit = new();
        GameProfile.GetActiveUserData().GetActiveCharacter()!.CurrPowerId = chosen;
        kit.Game.Stage.SetGameType(new() { Settings = new() { RunnerPowerOverride = lent } });
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        kit.Start();
        Assert.Equal(lent, kit.Game.Stage.Settings.RunnerPowerOverride);
        kit.Runner.Meter.SetPowerPointsToMax();
        kit.Runner.Meter.UsePower();
        Assert.True(kit.Runner.Powers.HasShield);
    }

    [Fact]
    public void What_was_bought_for_a_power_is_used_up_when_the_window_closes_meanwhile()
    {
        using var kit = new RunKit().Start();
        var player = GameProfile.GetActiveUserData();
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
        kit.World.Quit();
        Assert.Equal(1, player.buffs[0].usesLeft);
    }

    [Fact]
    public void The_last_two_seconds_of_safety_darken_once()
    {
        using var kit = new RunKit().Start();
        var fill = kit.Runner.TrackMgr.Info!.TrackInvincibleMaterial = new();
        kit.Runner.Powers.Invincible(4, inDraw: true);
        List<float> light = [];
        while (kit.Runner.Powers.IsInvincible())
        {
            kit.Tick();
            light.Add(fill["_AMultiplier"]);
        }
        Assert.All(light.Take(110), l => Assert.Equal(1, l));
        Assert.Equal(0.25f, light.Min(), 0.01f);
        Assert.Equal(1, light.Zip(light.Skip(1)).Count(pair => pair.First >= 0.5f && pair.Second < 0.5f));
    }

    [Fact]
    public void A_bonus_is_paid_out_at_once()
    {
        using var kit = new RunKit().Start();
        var power = new BasePower { Type = "InstaCoinBonus", Duration = 12.9 };
        power.Activate();
        Assert.Equal(12, kit.Game.Tally.Stats.CoinCountTotal);
        Assert.False(power.Update() || power.Active);
    }

    /// <summary>A strengthened power may bring hundreds of coins.</summary>
    [Theory]
    [InlineData(2, 99, 1)]
    [InlineData(3, 100, 100)]
    [InlineData(2, 400, 1, 1, 1)]
    public void Coins_that_come_at_once_pay_one_bonus(int level, params int[] coins)
    {
        using var kit = new RunKit().Start();
        Array.ForEach(coins, count => kit.Runner.Meter.AddCoins(count));
        Assert.Equal(level, kit.Runner.Meter.BonusLevel);
    }

    [Theory]
    [InlineData(BonusItemType.Boost, 2500)]
    [InlineData(BonusItemType.Bolt, 250)]
    [InlineData(BonusItemType.Vacuum, 250)]
    [InlineData(BonusItemType.Shield, 250)]
    public void A_power_that_is_on_starts_anew_but_a_bought_dash_is_not_shortened(BonusItemType power, float left)
    {
        using var kit = new RunKit().Start();
        kit.Runner.Powers.ActivatePower(power, 2500);
        kit.Runner.Powers.ActivatePower(power);
        kit.Runner.Powers.ActivatePower(power, 250);
        Assert.Equal(left, kit.Runner.Powers.GetPowerLeft(power));
    }

    [Fact]
    public void Flames_of_a_dash_go_before_it_ends_and_then_leave_no_garbage()
    {
        using var kit = new RunKit().Start();
        kit.Runner.Powers.ActivatePower(BonusItemType.Boost, 2500);
        kit.Until(() => !kit.Runner.VFX.IsPowerEffectActive(PowerEffectType.Boost));
        Assert.True(kit.Runner.Powers.GetPowerLeft(BonusItemType.Boost) > 0);
        // Asked for in each tick from now on.
        long before = GC.GetAllocatedBytesForCurrentThread();
        kit.Runner.VFX.FadePowerEffect(PowerEffectType.Boost);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
