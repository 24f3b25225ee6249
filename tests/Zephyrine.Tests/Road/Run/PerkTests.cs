/*
 * Checks the perks that pets and hats give: rewards for counted deeds, and bonuses on the equipped
 * power. Some tests feed counts or pet data straight into a Perk, others equip a pet in the
 * profile and let a run take it up. PerkManager is shared and holds one perk for the pet and one
 * for the hat, whose bonuses PowerBuff adds up.
 */
namespace Zephyrine.Tests;

public sealed class PerkTests
{
    static readonly BasePower _boost = new() { Type = "InstaBoostPower", Title = "any name" };

    /// <summary>
    /// The target means a number of deeds or metres for the counting perks, but a percentage for
    /// Perks.PowerUpBar. The percent is used only by the perk that fills the meter.
    /// </summary>
    static PetBundleInfo Pet(Perks kind, int target, int percent = 0) =>
        new()
        {
            PerkType = kind,
            perkFactorPrimary = target,
            perkFactorSecondary = percent,
        };

    [Fact]
    public void A_pet_that_counts_slides_gives_a_shield_each_time_its_count_is_full()
    {
        using var kit = new RunKit().Start();
        var perk = new Perk();
        List<string> shown = [];
        perk.OnPerkProgress += shown.Add;
        var pet = Pet(Perks.Sliding, 8);
        pet.PowerType_Sliding = Sliding.ShieldedSlide;
        perk.Init(pet, null);
        for (int round = 0; round < 2; round++)
        {
            for (int i = 1; i <= 8; i++)
            {
                Assert.False(kit.Runner.Powers.HasShield);
                perk.Count(PerkCount.SlidedUnderObstacle, 1, kit.Runner);
                // Jumps are mixed in to show that they do not count: otherwise the shield would
                // come after four rounds of the loop, and the check above would fail.
                perk.Count(PerkCount.Jumps, 1, kit.Runner);
            }
            Assert.True(kit.Runner.Powers.HasShield);
            // The shield must go before the next round, which begins by checking that there is
            // none. That the texts start again at 2/8 shows that the count was reset.
            kit.Runner.Powers.EndShield(playSound: false);
        }
        Assert.Equal(["2/8", "4/8", "6/8", "8/8", "2/8", "4/8", "6/8", "8/8"], shown);
    }

    [Fact]
    public void A_pet_fills_the_power_meter_after_enough_metres_without_a_coin()
    {
        using var kit = new RunKit();
        var pet = Pet(Perks.Running, 100, 50);
        (pet.PetId, pet.PowerType_Running) = (3, Running.NoCoinPowerBar);
        PetManager.SharedInstance.AddOrReplaceBundleInfo(pet);
        GameProfile.GetActiveUserData().GetActiveCharacter()!.SetCurrentPet(CharacterAttachmentLocation.Root, 3);
        kit.Start();
        var perks = PerkManager.Instance;
        perks.UpdatePerk();
        // Drops what the start of the run may have counted, so that the numbers below are exact.
        perks.PetPerk.Reset();
        perks.Count(PerkCount.DistanceNoCoinCollected, 99, kit.Runner);
        // The coin starts the count afresh. Without that, 99 + 99 = 198 metres would have passed
        // the target of 100, and the meter would hold more than this one coin.
        kit.Runner.Meter.OnCoinsArrived(1);
        perks.Count(PerkCount.DistanceNoCoinCollected, 99, kit.Runner);
        Assert.Equal(1, kit.Runner.Meter.CoinCountForPowerup);
        perks.Count(PerkCount.DistanceNoCoinCollected, 1, kit.Runner);
        Assert.Equal(1 + kit.Runner.Meter.CoinCountForPowerupThreshold / 2, kit.Runner.Meter.CoinCountForPowerup);
    }

    /// <summary>A shield takes the blow, but the runner has hit the obstacle all the same.</summary>
    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "1/1")]
    public void A_pet_counts_only_obstacles_that_the_runner_jumped_over(bool leaps, string shown)
    {
        using var kit = new RunKit(TrackKit.Stumble(1)).Start();
        var pet = Pet(Perks.Running, 1);
        pet.PowerType_Running = Running.Trickster;
        PerkManager.Instance.PetPerk.Init(pet, null);
        string told = "";
        PerkManager.Instance.PetPerk.OnPerkProgress += text => told = text;
        // The shield also tells whether the obstacle was hit: it is gone after the blow and still
        // there after a leap.
        kit.Runner.Powers.ActivatePower(BonusItemType.Shield, 60);
        kit.RunTo(15);
        if (leaps)
            kit.Press(Key.Up);
        kit.RunTo(26);
        Assert.Equal((leaps, shown), (kit.Runner.Powers.HasShield, told));
    }

    [Fact]
    public void Perks_of_hat_and_pet_add_up_and_strengthen_only_the_equipped_power()
    {
        using var world = new World();
        var perks = PerkManager.Instance;
        var worn = Pet(Perks.PowerUpBar, 20);
        (worn.BoostType, worn.PowerType) = (Boost.Duration, PowerUp.Boost);
        perks.PetPerk.Init(worn, _boost);
        Assert.Equal(600, perks.PowerBuff(500, Boost.Duration), 0.001);
        worn.perkFactorPrimary = 10;
        perks.HatPerk.Init(worn, _boost);
        // 20 and 10 percent of 500 are added to it: 500 + 100 + 50 = 650, where multiplying in
        // turn would give 660. Both perks got the same object, so the pet's perk must have kept
        // the 20 it read in Init.
        Assert.Equal((650, 1), (perks.PowerBuff(500, Boost.Duration), perks.PowerBuff(0, Boost.FillSpeed)));
        perks.PetPerk.Init(worn, new() { Type = "InstaShieldPower" });
        perks.HatPerk.Init(null, _boost);
        Assert.Equal(500, perks.PowerBuff(500, Boost.Duration));
    }

    [Fact]
    public void A_pets_perk_also_strengthens_a_power_lent_by_a_region_challenge()
    {
        using var kit = new RunKit();
        PowerStore.Powers.Add(new() { Type = "InstaBoostPower", PowerID = 3 });
        var (player, pet) = (GameProfile.GetActiveUserData(), Pet(Perks.PowerUpBar, 50));
        (pet.PetId, pet.BoostType, pet.PowerType) = (3, Boost.Duration, PowerUp.Shield);
        PetManager.SharedInstance.AddOrReplaceBundleInfo(pet);
        player.GetActiveCharacter()!.SetCurrentPet(CharacterAttachmentLocation.Root, 3);
        Assert.True(player.EquipPower(3));
        kit.Game.Stage.SetGameType(new() { Settings = new() { RunnerPowerOverride = 2 } });
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        kit.Start();
        kit.Runner.Meter.SetPowerPointsToMax();
        kit.Runner.Meter.UsePower();
        double start = Time.Now;
        Assert.True(kit.Runner.Powers.HasShield);
        kit.Until(() => !kit.Runner.Powers.HasShield);
        // A bonus of 50 percent makes 6 seconds out of 4.
        Assert.Equal(6, Time.Now - start, 0.1);
    }
}
