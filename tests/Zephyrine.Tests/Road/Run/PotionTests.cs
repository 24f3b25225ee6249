/*
 * Checks the potions a player can use in a run, the power, dashes and revivals sold or given
 * during it, and how the configuration and the profile keep them. Most potion tests stock the
 * player with Stock, start a run, use the potion in a slot and then advance the kit until its
 * effect shows or ends. Configuration, profile and managers are reached through shared instances,
 * so a kit or world has to exist before they are filled. Time is counted in ticks, sixty to the
 * second.
 */
namespace Zephyrine.Tests;

public sealed class PotionTests
{
    /// <summary>
    /// Looked up at each use, so no test keeps an instance that belonged to the kit of another.
    /// </summary>
    static PotionsManager Potions => PotionsManager.Instance;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>
    /// The price of 100 coins is the same for each kind, and the purchase test counts on it.
    /// Without own, the set has no additional settings.
    /// </summary>
    static PotionSetConfigData Set(EPotiontype type, double seconds, PotionSetConfigAdditionalData? own = null) =>
        new()
        {
            _PotionType = type,
            _PotionDuration = seconds,
            _PurchaseCostType = CostType.Coin,
            _Price = 100,
            _PotionAdditionalData = own,
        };

    /// <summary>A run whose player has three of each potion, and one of them at hand.</summary>
    static RunKit Run(EPotiontype atHand)
    {
        var kit = new RunKit();
        Stock(atHand);
        return kit.Start();
    }

    /// <summary>
    /// Fills the configuration first, since the loop takes the kinds to hand out from it. The order
    /// of the list matters too: the test of the meter's colours takes the Multimeter at index 2.
    /// Tests that must change something between stocking and starting call this themselves instead
    /// of Run.
    /// </summary>
    static void Stock(EPotiontype atHand)
    {
        var config = PotionsManager.Config;
        (config.IsEnabled, config.potionsList) = (
            true,
            [
                Set(EPotiontype.Mirage, 20.9, new PotionSetConfigAdditionalData_Mirage()),
                Set(EPotiontype.PhoenixWings, 0),
                Set(EPotiontype.Multimeter, 30, new PotionSetConfigAdditionalData_Multimeter()),
                Set(EPotiontype.VevizIzodod, 5),
                Set(EPotiontype.TimeWarp, 2),
            ]
        );
        foreach (var set in config.potionsList)
            Player.UpdatePotionsCountOfType(set._PotionType, 3);
        Player.SetPotionEquipType(atHand, PotionEquipType.Primary);
    }

    [Fact]
    public void A_potion_works_for_its_whole_time_and_pauses_with_the_run()
    {
        using var kit = Run(EPotiontype.VevizIzodod);
        Assert.False(Potions.Use(PotionEquipType.Secondary));
        Assert.True(Potions.Use(PotionEquipType.Primary));
        Assert.False(Potions.Use(PotionEquipType.Primary));
        Assert.True(kit.Runner.Powers.IsInvincible());
        kit.Tick(120);
        kit.Game.PauseGame();
        kit.Tick(600);
        // 120 ticks are 2 of the 5 seconds. The 600 ticks of the pause would have used up the rest
        // if they counted.
        Assert.Equal(3, Potions.TimeLeft, 0.05);
        kit.Game.ResumeGame();
        kit.Until(() => !kit.Game.IsPaused);
        double start = Time.Now;
        kit.Until(() => Potions.ActivePotionType == EPotiontype.None);
        Assert.Equal(3, Time.Now - start, 0.1);
        // Only one of the three is gone: the second use was refused while the first was working,
        // and cost nothing.
        Assert.Equal(2, Player.GetPotionCountOfType(EPotiontype.VevizIzodod));
        // The runner may stay invincible for a short while after the potion, but not longer than
        // 2.1 seconds.
        kit.Until(() => !kit.Runner.Powers.IsInvincible(), 2.1f);
    }

    [Fact]
    public void A_falling_runner_can_use_only_the_potion_with_wings()
    {
        using var kit = Run(EPotiontype.Mirage);
        // The player gets the price of the offer first, so that afterwards only the fall can be
        // the reason for a refusal.
        Player.AwardCurrency(RewardType.Gems, ConsumablesManager.Offer.Cost, "test");
        Assert.True(ConsumablesManager.CanUseConsumable());
        kit.Runner.LeaveTrack(1);
        Assert.False(ConsumablesManager.CanUseConsumable());
        Assert.False(Potions.Use(PotionEquipType.Primary));
        // A refused use must not take a potion from the stock.
        Assert.Equal(3, Player.GetPotionCountOfType(EPotiontype.Mirage));
        Player.SetPotionEquipType(EPotiontype.PhoenixWings, PotionEquipType.Primary);
        Assert.True(Potions.Use(PotionEquipType.Primary));
    }

    [Fact]
    public void Powers_of_the_runner_stay_visible_while_a_potion_makes_him_a_beast()
    {
        using var kit = Run(EPotiontype.VevizIzodod);
        var form = new SceneObject("beast");
        var light = new SceneObject("light");
        light.SetParent(form, keepWorld: false);
        form.Add(new RunnerVevizIzodod { shiledVFX = light });
        // The body of the beast has to be in place before the potion is used, as the runner gets
        // it then.
        Resources.Put("Art/Consumables/VevizIzodod", form);
        var (effects, powers) = (kit.Runner.VFX, kit.Runner.Powers);
        powers.ActivatePower(BonusItemType.Shield, 60);
        Potions.Use(PotionEquipType.Primary);
        kit.Tick();
        // The shield's own effect is hidden, and the light of the beast shows the shield in its
        // stead.
        Assert.Equal(
            (false, true),
            (effects.IsPowerEffectActive(PowerEffectType.Shield), kit.Runner.Object.Below<RunnerVevizIzodod>()!.shiledVFX!.Active)
        );
        // A power that begins while the runner is a beast stays hidden too, and must appear
        // together with the shield once the potion ends. The shield was given 60 seconds so that
        // it outlasts the potion's 5.
        powers.ActivatePower(BonusItemType.Vacuum);
        Assert.False(effects.IsPowerEffectActive(PowerEffectType.CoinMagnet));
        kit.Until(() => Potions.ActivePotionType == EPotiontype.None);
        Assert.Equal(
            (true, true),
            (effects.IsPowerEffectActive(PowerEffectType.Shield), effects.IsPowerEffectActive(PowerEffectType.CoinMagnet))
        );
    }

    [Fact]
    public void The_beast_potion_lays_barrels_on_the_road_as_far_as_it_works()
    {
        using var kit = new RunKit(coins: true);
        Stock(EPotiontype.VevizIzodod);
        kit.Start();
        Potions.Use(PotionEquipType.Primary);
        // On stairs, a leap would miss the barrels: none may lie there.
        var road = kit.Runner.CurrentTrackPiece!.Definition;
        road.IsStairs = true;
        // 150 ticks are half of the 5 seconds, so the potion is still working when the stairs end
        // and has time left to lay barrels.
        kit.Tick(150);
        Assert.Empty(Barrels());
        road.IsStairs = false;
        kit.Until(() => Barrels().Count > 0);
        // The barrels hang at a height of 2.25, and the piece of road that owns them must have no
        // run of coins beside them.
        Assert.All(Barrels(), barrel => Assert.Equal((2.25f, 0), (barrel.Object.Position.Y, barrel.Wish.Owner!.Items.CoinRunCoinCount)));

        // The same road, as if one rode along it.
        var zone = kit.Runner.TrackMgr.GetActiveZoneInfo()!;
        zone.Gameplay = ZPGameRunnerGameplay.Ride;
        Assert.False(Potions.Active!.WorksIn(zone));
        kit.Tick(2);
        // Using the potion left two in stock. The count of three shows that one cut short by a
        // zone where it cannot work is given back.
        Assert.Equal((EPotiontype.None, 3), (Potions.ActivePotionType, Player.GetPotionCountOfType(EPotiontype.VevizIzodod)));
        Assert.False(Potions.Use(PotionEquipType.Primary));

        // Gathers the barrels anew at each call, which lets Until watch for the first one.
        static List<BonusItem> Barrels() =>
            [
                .. PickupManager.Instance!.OnTrack.Where(item =>
                    item.BonusType is BonusItemType.YellowBarrelPortion or BonusItemType.GoldBarrelPortion
                ),
            ];
    }

    [Fact]
    public void The_button_of_the_working_potion_stays_marked_after_the_slots_were_swapped()
    {
        using var kit = Run(EPotiontype.Mirage);
        var buttons = PotionButtons.Create(Canvas.Create("sheet").Object).Object;
        Potions.Use(PotionEquipType.Primary);
        Assert.Equal((true, false), Marked());
        Player.SetPotionEquipType(EPotiontype.TimeWarp, PotionEquipType.Primary);
        Assert.Equal((false, false), Marked());
        // The ring follows the kind of potion and not the slot in which it was used: with Mirage
        // in neither slot no button is marked, and when it comes back in the other slot that
        // button is.
        Player.SetPotionEquipType(EPotiontype.Mirage, PotionEquipType.Secondary);
        Assert.Equal((false, true), Marked());

        (bool, bool) Marked()
        {
            // The buttons need a tick to take up the change of the slots.
            kit.Tick();
            return (IsMarked(PotionEquipType.Primary), IsMarked(PotionEquipType.Secondary));
        }
        // The buttons are named after the values of PotionEquipType. ActiveInHierarchy also
        // demands that the parents of the ring are active.
        bool IsMarked(PotionEquipType slot) => buttons.Find(slot.ToString())!.Find("Ring")!.ActiveInHierarchy;
    }

    [Fact]
    public void Each_of_the_two_ghosts_of_a_potion_takes_one_hit_for_the_runner()
    {
        using var kit = Run(EPotiontype.Mirage);
        Potions.Use(PotionEquipType.Primary);
        kit.Tick(60);
        var ghosts = kit.Runner.Object.AllBelow<MirageRunner>();
        // One ghost runs on each side, at the distance of 0.8 that the usual Mirage settings give.
        // Rounding hides what is left of their way there.
        Assert.Equal([0.8f, -0.8f], ghosts.Select(g => MathF.Round(g.Object.LocalPosition.X, 2)));

        for (int blows = 0; blows < 2; blows++)
        {
            Assert.Equal(EPotiontype.Mirage, Potions.ActivePotionType);
            // Stumble returns false when the blow was taken for the runner, and the statistics
            // must not count it either.
            Assert.False(kit.Runner.Dangers.Stumble(0, jumpBlocksStumble: false));
            Assert.Equal(0, kit.Game.Tally.Stats.StumblesThisRun);
            // Losing a ghost leaves the runner invincible for a while. A blow in that time would
            // not reach the second ghost, so the next one waits until it is over.
            kit.Until(() => !kit.Runner.Powers.IsInvincible());
        }
        Assert.Equal(EPotiontype.None, Potions.ActivePotionType);
        // With both ghosts gone, the same blow now strikes the runner himself.
        Assert.True(kit.Runner.Dangers.Stumble(0, jumpBlocksStumble: false));
    }

    [Fact]
    public void The_ghosts_of_a_potion_are_hidden_and_shown_with_the_runner()
    {
        using var kit = new RunKit();
        Stock(EPotiontype.Mirage);
        var body = new SceneObject("Rook");
        body.Add(new AnimationPlayer { Clips = [new Clip { Name = "Default", Length = 1 }] });
        // The ghosts are judged by this renderer below, so the body needs one before ChangeRunner
        // puts it on the runner.
        body.Add(new SkinnedRenderer { SharedMaterial = new() });
        kit.Game.Stage.ChangeRunner(new() { BundleInfo = { CharacterID = 0 }, GameDataPrefab = body });
        kit.Start();
        Potions.Use(PotionEquipType.Primary);
        var ghosts = kit.Runner.Object.AllBelow<MirageRunner>();
        Assert.Equal(2, ghosts.Count);
        // The runner is shown again after he was hidden, because ghosts that merely vanish would
        // pass with the first two values.
        foreach (bool isSeen in (bool[])[true, false, true])
        {
            kit.Runner.SetVisible(isSeen);
            kit.Tick();
            Assert.All(ghosts, ghost => Assert.Equal(isSeen, ghost.Object.Get<SkinnedRenderer>()!.IsEnabled));
        }
    }

    [Fact]
    public void Each_potion_with_wings_revives_the_runner_once_and_not_as_a_paid_revival()
    {
        using var kit = Run(EPotiontype.PhoenixWings);
        Potions.Use(PotionEquipType.Primary);
        kit.RunTo(30);
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Until(() => !kit.Runner.IsDead, 2);
        // The revival does not count among the resurrections of the run, does not pause the game
        // and uses up the potion.
        Assert.Equal((0, false, EPotiontype.None), (kit.Game.Tally.Stats.ResurrectsThisRun, kit.Game.IsPaused, Potions.ActivePotionType));
        kit.Tick(5 * 60);
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        // The potion can still be used a little after the fall.
        kit.Tick(30);
        Assert.True(Potions.Use(PotionEquipType.Primary));
        kit.Until(() => !kit.Runner.IsDead, 2);
        kit.Tick(5 * 60);
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Tick(3 * 60);
        Assert.True(kit.Runner.IsDead);
        // Two of the three potions were used, so one is still in stock. Three seconds after the
        // fall it is refused nevertheless, while half a second after the previous one it was
        // accepted.
        Assert.False(Potions.Use(PotionEquipType.Primary));
    }

    [Fact]
    public void A_runner_revived_by_wings_waits_while_the_window_has_no_focus()
    {
        using var kit = Run(EPotiontype.PhoenixWings);
        Potions.Use(PotionEquipType.Primary);
        kit.RunTo(30);
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Tick(30);
        // The focus is lost after the death but before the wings revive him, so the revival itself
        // happens without it.
        kit.World.SetFocus(false);
        kit.Until(() => !kit.Runner.IsDead, 2);
        var place = kit.Runner.Object.Position;
        kit.Tick(5 * 60);
        // He is alive but must not have moved in five seconds. Only when the focus returns may he
        // run on, within four seconds.
        Assert.Equal(place, kit.Runner.Object.Position);
        kit.World.SetFocus(true);
        kit.Until(() => kit.Runner.Object.Position != place, 4);
    }

    [Fact]
    public void Coins_taken_while_a_potion_slows_time_make_its_final_boost_longer()
    {
        using var kit = Run(EPotiontype.TimeWarp);
        Potions.Use(PotionEquipType.Primary);
        Assert.Equal(0.6f, Time.Scale);
        // These coins are taken while time runs at 0.6, and they must make the boost that follows
        // longer.
        kit.Runner.Meter.AddCoins(30);
        kit.Until(() => kit.Runner.Powers.HasBoost, 2.1f);
        float start = kit.Game.Tally.Stats.DistanceTraveled;
        // Time is back at its usual speed as the boost starts, but the potion counts as active
        // until the boost has ended.
        Assert.Equal((1, EPotiontype.TimeWarp), (Time.Scale, Potions.ActivePotionType));
        kit.Until(() => !kit.Runner.Powers.HasBoost, 60);
        // After the boost itself the runner slows down for some seconds.
        Assert.InRange(
            kit.Game.Tally.Stats.DistanceTraveled - start,
            GameProfile.GetBoostDistance() * 1.6f,
            GameProfile.GetBoostDistance() * 2
        );
        Assert.Equal(EPotiontype.None, Potions.ActivePotionType);
    }

    [Fact]
    public void The_multimeter_potion_stores_three_powers_for_use_one_by_one()
    {
        using var kit = Run(EPotiontype.Multimeter);
        var meter = kit.Runner.Meter;
        meter.SetPowerPointsToMax();
        Potions.Use(PotionEquipType.Primary);
        // The meter was full when the potion was used, so its content becomes the first charge and
        // the bar starts again at zero.
        Assert.Equal((1, 0), (meter.Charges, meter.CoinCountForPowerup));
        for (int i = 0; i < 4; i++)
            meter.SetPowerPointsToMax();
        // Two of the four fillings raise the charges from one to three. The third stays in the
        // bar, which is then full, and the fourth adds nothing.
        Assert.Equal((3, true), (meter.Charges, meter.CoinCountForPowerup >= meter.CoinCountForPowerupThreshold));
        for (int left = 2; left >= 0; left--)
        {
            meter.UsePower();
            Assert.Equal((true, left), (kit.Runner.Powers.IsPowerActive(), meter.Charges));
            kit.Until(() => !kit.Runner.Powers.IsPowerActive());
        }
        // No charge is left, so this must do nothing. The full bar seen above does not count as a
        // fourth power.
        meter.UsePower();
        Assert.False(kit.Runner.Powers.IsPowerActive());
    }

    [Fact]
    public void The_multimeter_potion_colours_the_power_meter_by_the_number_of_stored_powers()
    {
        using var kit = Run(EPotiontype.Multimeter);
        ((PotionSetConfigAdditionalData_Multimeter)PotionsManager.Config.potionsList[2]._PotionAdditionalData!)._MultimeterColoursList =
        [
            new() { _MultimeterFillColor = "#FF0000" },
            new() { _MultimeterFillColor = "#00FF00" },
            new() { _MultimeterFillColor = "#0000FF" },
        ];
        var sheet = Canvas.Create("sheet").Object;
        var bar = Kit.Picture(sheet, "", Frame.Fill());
        sheet.Add(new PowerMeter(new UGUIHUDTheme { PowerProgressBar = bar }));
        List<Color> worn = [Look()];
        Potions.Use(PotionEquipType.Primary);
        worn.Add(Look());
        for (int i = 0; i < 3; i++)
        {
            kit.Runner.Meter.SetPowerPointsToMax();
            worn.Add(Look());
        }
        // White is the colour before the potion. With no charge stored the bar already wears the
        // first colour and keeps it for one charge; two charges give the second colour and three
        // the third.
        Assert.Equal([Color.White, new(1, 0, 0), new(1, 0, 0), new(0, 1, 0), new(0, 0, 1)], worn);

        Color Look()
        {
            // The meter takes its colour in a tick, so one has to pass before the tint is read.
            kit.Tick();
            return bar.Tint;
        }
    }

    [Theory]
    [InlineData(EPotiontype.Mirage)]
    [InlineData(EPotiontype.PhoenixWings)]
    [InlineData(EPotiontype.Multimeter)]
    [InlineData(EPotiontype.VevizIzodod)]
    [InlineData(EPotiontype.TimeWarp)]
    public void Leaving_a_run_ends_every_effect_of_a_potion(EPotiontype potion)
    {
        using var kit = Run(potion);
        Assert.True(Potions.Use(PotionEquipType.Primary));
        kit.Tick(30);
        kit.Game.RestartGame();
        // Checked without a tick in between: the restart itself has to end the potion, including
        // the slowed time of TimeWarp.
        Assert.Equal((1, EPotiontype.None), (Time.Scale, Potions.ActivePotionType));
        // The potion is used again only when the new run is under way and its intro is over. Three
        // in stock are enough for both uses.
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState && !kit.Game.IsIntroActive);
        Assert.True(Potions.Use(PotionEquipType.Primary));
        kit.Game.QuitGame(inSave: false);
        kit.Tick(30);
        Assert.Equal((1, EPotiontype.None), (Time.Scale, Potions.ActivePotionType));
        Assert.False(kit.Runner.Powers.GodMode);
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void The_stock_of_a_potion_never_falls_below_zero_and_each_slot_holds_one_kind()
    {
        using var kit = new RunKit();
        Stock(EPotiontype.Mirage);
        Player.UpdatePotionsCountOfType(EPotiontype.TimeWarp, -9);
        // Taking 9 from 3 gives 0 and not -6.
        Assert.Equal(0, Player.GetPotionCountOfType(EPotiontype.TimeWarp));
        Player.SetPotionEquipType(EPotiontype.Multimeter, PotionEquipType.Primary);
        Player.SetPotionEquipType(EPotiontype.Multimeter, PotionEquipType.Secondary);
        // Putting the Multimeter into the second slot takes it out of the first, which is then
        // empty.
        Assert.Null(Player.GetPotionDataForEquipType(PotionEquipType.Primary));
        Assert.Equal(EPotiontype.Multimeter, Player.GetPotionDataForEquipType(PotionEquipType.Secondary)?.ptype);

        Player.AwardCurrency(RewardType.Coins, 99, "test");
        // One potion costs 100 coins, so 99 are refused. One more coin makes the purchase
        // possible, and it leaves 3 + 1 = 4 potions and no coins.
        Assert.False(Player.PurchasePotion(EPotiontype.Mirage, 1));
        Player.AwardCurrency(RewardType.Coins, 1, "test");
        Assert.True(Player.PurchasePotion(EPotiontype.Mirage, 1));
        Assert.Equal((4, 0), (Player.GetPotionCountOfType(EPotiontype.Mirage), Player.CoinCount));

        var gifts = ConfigData.Latest<PotionsGiveAwayConfigData>();
        (gifts.IsEnabled, gifts.potionsGiveAwayList) = (
            true,
            [new() { _PotionType = EPotiontype.PhoenixWings, _Value = 2 }, new() { _PotionType = EPotiontype.PhoenixWings, _Value = 5 }]
        );
        Player.GiveFreePotionsOnFirstLaunch();
        // The second call must give nothing more. The stock of three ends at 5, not at 3 + 2 + 5 =
        // 10, and the gift also goes into the first slot, which was empty.
        Player.GiveFreePotionsOnFirstLaunch();
        Assert.Equal(
            (5, EPotiontype.PhoenixWings),
            (Player.GetPotionCountOfType(EPotiontype.PhoenixWings), Player.GetPotionDataForEquipType(PotionEquipType.Primary)?.ptype)
        );
    }

    [Fact]
    public void Unknown_potions_in_the_configuration_are_left_out_and_each_kind_has_one_price()
    {
        using var world = new World();
        PotionsConfigData config = new();
        // The settings go through ToDict and back as a loaded configuration would. The entry
        // without a kind drops out, and of the two for Mirage the first one stands, with its price
        // of 100 and not 7.
        config.FromDict(
            new PotionsConfigData
            {
                potionsList = [new(), Set(EPotiontype.Mirage, 20), new() { _PotionType = EPotiontype.Mirage, _Price = 7 }],
            }.ToDict()
        );
        Assert.Equal([(EPotiontype.Mirage, 100)], config.potionsList.Select(set => (set._PotionType, set._Price)));
    }

    /// <summary>The usual settings stand in for single missing ones, not for all of them.</summary>
    [Theory]
    [InlineData("", 0, 0)]
    [InlineData(""","PADK":{}""", 3, 0.8f)]
    public void A_potion_without_settings_in_the_configuration_gets_none(string settings, int charges, float metres)
    {
        using var world = new World();
        PotionsConfigData config = new();
        // The inserted text begins with a comma, so an empty one still leaves valid JSON. Without
        // PADK both numbers stay 0, while an empty PADK brings the usual 3 charges and 0.8 metres.
        config.FromDict((Dict)Json.Read($$"""{"PLK":[{"PTK":"Multimeter"{{settings}}},{"PTK":"Mirage"{{settings}}}]}""")!);
        Assert.Equal(
            (charges, metres),
            (
                ((PotionSetConfigAdditionalData_Multimeter)config.potionsList[0]._PotionAdditionalData!)._MaxPowerCount,
                ((PotionSetConfigAdditionalData_Mirage)config.potionsList[1]._PotionAdditionalData!).MirageFarerDistance
            )
        );
    }

    [Fact]
    public void Potions_become_available_after_some_runs_together_with_a_free_one()
    {
        using var kit = new RunKit();
        Stock(EPotiontype.None);
        // Stock has just handed out three of each kind. They are removed again, so that the counts
        // below start from zero and show only the gift and the reward.
        Player.potionsAvailable.Clear();
        // A newer game has more features.
        Onboarding.Begin(Onboarding.Opens(FTUEModule.Undefined, 1), Onboarding.Opens(FTUEModule.Perks, 3));
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.NewPlayer;
        var gifts = ConfigData.Latest<PotionsGiveAwayConfigData>();
        (gifts.IsEnabled, gifts.potionsGiveAwayList) = (true, [new() { _PotionType = EPotiontype.Mirage, _Value = 1 }]);
        // This reward comes before potions are open. It must not be lost: the count stays 0 for
        // two runs and becomes 2 with the third.
        RewardDataManager.AwardRewards(
            [
                new()
                {
                    Type = RewardType.Potion,
                    SubValue = (int)EPotiontype.TimeWarp,
                    Value = 2,
                },
            ],
            Player,
            "test"
        );

        // Runs 1 and 2 are still closed and run 3 opens the potions. Run 4 shows that neither the
        // gift nor the reward is given a second time.
        for (int run = 1; run <= 4; run++)
        {
            // The run has to be in the statistics before Settle, which opens features by the
            // number of runs.
            Player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
            PostGameInfo.Settle(Player, 0);
            bool isOpen = run >= 3;
            Assert.Equal(isOpen, FTUEManager.HasCompletedAllFTUEModules());
            Assert.Equal(
                (isOpen ? 1 : 0, isOpen ? 2 : 0),
                (Player.GetPotionCountOfType(EPotiontype.Mirage), Player.GetPotionCountOfType(EPotiontype.TimeWarp))
            );
            Assert.Equal(isOpen ? EPotiontype.Mirage : null, Player.GetPotionDataForEquipType(PotionEquipType.Primary)?.ptype);
        }
    }

    [Fact]
    public void A_starting_dash_costs_its_price_and_is_refused_without_enough_coins()
    {
        using var kit = new RunKit().Start();
        Player.AwardCurrency(RewardType.Coins, Player.GetHeadStartCost() + 5, "test");
        // The coins suffice for the plain dash but not for this one, so it must neither start nor
        // take anything.
        kit.Game.HeadStarts.MegaHeadStart();
        Assert.Equal((false, Player.GetHeadStartCost() + 5), (kit.Runner.Powers.HasBoost, Player.CoinCount));
        kit.Game.HeadStarts.HeadStart();
        Assert.Equal((true, 5, 1), (kit.Runner.Powers.HasBoost, Player.CoinCount, kit.Game.Tally.Stats.HeadStartsThisRun));
    }

    [Fact]
    public void The_power_sold_during_a_run_lasts_as_configured_and_cannot_be_bought_twice_at_once()
    {
        using var kit = new RunKit().Start();
        var offer = ConsumablesManager.Offer;
        (offer.IsConsumableEnabled, offer.ConsumableType, offer.CostType, offer.Cost, offer.OverrideDuration) = (
            true,
            ConsumableType.Magnet,
            CostType.Special,
            3,
            1
        );
        var audio = kit.Listen(AudioManager.Effects.cashRegister);
        Assert.False(ConsumablesManager.ActivateConsumable());
        // The sound of the till belongs to a sale and must be silent when the gems do not suffice.
        Assert.False(audio.SoundEffects.IsPlaying);
        Player.AwardCurrency(RewardType.Gems, 8, "test");
        Assert.True(ConsumablesManager.ActivateConsumable());
        Assert.False(ConsumablesManager.ActivateConsumable());
        // 8 - 3 = 5 gems are left, so the second, refused call was not charged.
        Assert.Equal((5, true, true), (Player.SpecialCurrencyCount, kit.Runner.Powers.HasVacuum, audio.SoundEffects.IsPlaying));
        // 62 ticks are just over the one second set by OverrideDuration, after which the offer is
        // open again.
        kit.Tick(62);
        Assert.True(ConsumablesManager.CanUseConsumable());
        kit.Game.PauseGame();
        Assert.False(ConsumablesManager.CanUseConsumable());
    }

    /// <summary>The display stays from run to run, and a configuration may come in between.</summary>
    [Fact]
    public void The_power_sold_during_a_run_shows_its_present_price()
    {
        using var kit = new RunKit().Start();
        var view = Canvas.Create("view").Object;
        UIConsumablesButton.Create(view);
        foreach (int price in (int[])[3, 7])
        {
            new PromoFile().ProcessPromo($$"""1;ConsumableOverride;{"ICE":true,"C":{{price}}}""");
            kit.Tick(2);
            Assert.Equal(price.ToString(), view.Find("Cost")!.Get<Label>()!.Text);
        }
        int errors = World.Current.Journal.Errors;
        new PromoFile().ProcessPromo("""1;ConsumableOverride;{"ICE":true,"CosT":"Scroll"}""");
        kit.Tick(2);
        // The unknown kind of price must hide the button without adding an error to the journal,
        // whose count was taken just before.
        Assert.Equal((false, errors), (view.Find("Buy")!.Active, World.Current.Journal.Errors));
    }

    [Fact]
    public void A_revival_by_video_gives_the_promised_power_once()
    {
        using var kit = new RunKit().Start();
        var config = ConfigData.Latest<DooberometerConfigData>();
        (config.IsEnabled, config.MaxResurrectsAllowed, config.DooberometerPowers) = (
            true,
            1,
            [new() { PowerId = 2, SelectionWeightage = 5 }]
        );
        var promise = DooberometerManager.Instance;
        // The argument is the number of revivals already had. With one allowed, none so far is
        // accepted and one is refused.
        Assert.Equal((true, false), (promise.CanUseDooberometerThisRun(0), promise.CanUseDooberometerThisRun(1)));
        // Only the death with a watched video may give the shield. The first shows that choosing a
        // power is not enough, and the third that the promise does not outlive its revival.
        bool[] isWatched = [false, true, false];
        foreach (bool watched in isWatched)
        {
            kit.RunTo(30);
            kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
            kit.Until(() => kit.Game.IsPaused);
            if (watched)
                promise.SuccessfullyWatchedAdForDooberometer();
            else
                promise.SelectPowerForCurrentResurrection();
            kit.Game.ContinueGame();
            kit.Until(() => !kit.Runner.IsDead);
            Assert.Equal(watched, kit.Runner.Powers.HasShield);
            kit.Until(() => !kit.Game.IsPaused);
        }
    }

    [Theory]
    [InlineData("InstaGemBonus", 3, 0)]
    [InlineData("InstaScoreBonus", 0, 30)]
    public void A_revival_by_video_pays_the_promised_gems_or_points(string power, int gems, int points)
    {
        using var kit = new RunKit().Start();
        PowerStore.Powers.Add(
            new()
            {
                Type = power,
                PowerID = 5,
                Duration = 3,
            }
        );
        // With a single entry the weighted choice can fall on nothing else.
        ConfigData.Latest<DooberometerConfigData>().DooberometerPowers = [new() { PowerId = 5, SelectionWeightage = 1 }];
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Until(() => kit.Game.IsPaused);
        DooberometerManager.Instance.SelectPowerForCurrentResurrection();
        DooberometerManager.Instance.SuccessfullyWatchedAdForDooberometer();
        // Read while the game is still paused, so the difference holds the promised points alone.
        int before = kit.Game.Tally.Stats.Score;
        kit.Game.ContinueGame();
        kit.Until(() => !kit.Runner.IsDead);
        // The Duration of 3 is here an amount: it pays 3 gems, or 30 points, ten for each unit.
        Assert.Equal((gems, points), (Player.SpecialCurrencyCount, kit.Game.Tally.Stats.Score - before));
    }
}
