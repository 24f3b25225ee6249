/*
 * Works in two phases. First the world is slow and coins are counted; when the time is up,
 * OnEffectEnded restores the speed and starts a boost whose length depends on that count. The
 * potion stays active through the boost, and EndWithBoost ends it when the boost goes off.
 */
namespace Zephyrine;

/// <summary>Slows the world down. Each coin that the runner takes meanwhile makes the boost longer that follows.</summary>
public sealed class PotionTimeWarp : PotionBase
{
    const float Slowness = 0.6f,
        BoostForCoin = 0.02f;

    /// <summary>Metres by which the effect sits lower on a water slide, where the runner lies.</summary>
    const float HeightOnWaterSlide = -0.68f;
    const string Shield = "Art/Consumables/effect_timewarp_shield_prefab";

    SceneObject? _shield;
    int _coins;
    bool _isSlow,
        _isBoosting;

    protected override void OnActivate()
    {
        (_coins, _isSlow) = (0, true);
        Runner.Meter.CoinsTaken += Count;
        Game.GameResumed += SlowDown;
        SlowDown();
        if (Resources.Load<SceneObject>(Shield) is { } template)
            _shield = SceneObject.Instantiate(template, Runner.ModelObject.Live() ?? Runner.Object);
    }

    void Count(int coins) => _coins += coins;

    /// <summary>
    /// Also runs on each resume, so that the slow pace holds again after a pause.
    /// </summary>
    void SlowDown() => Time.Scale = Slowness;

    public override void Update()
    {
        if (_shield.Live() is not { } shield)
            return;
        shield.Active = !Runner.IsDead;
        shield.LocalPosition = new(0, Runner.CurrentState == ZPRunnerPawn.StateType.WaterSlide ? HeightOnWaterSlide : 0, 0);
    }

    public override bool OnEffectEnded()
    {
        EndSlowness();
        Flourish.Show("MagnetEnds", Runner.Body.FeetPosition, carrier: Runner.Object);
        Runner.Audio.PlayFX(AudioManager.Effects.recharged);
        _isBoosting = true;
        // Each coin adds two per cent: 25 coins give 1 + 25 * 0.02 = 1.5 times the usual distance.
        Runner.Powers.ApplyBoost(GameProfile.GetBoostDistance() * (1 + _coins * BoostForCoin));
        Runner.Powers.OnPickupPowerup += EndWithBoost;
        // Tells PotionsManager to keep the potion active, with its timer off, until the boost is
        // over.
        return false;
    }

    void EndWithBoost(BonusItemType type, bool isOn)
    {
        if (type == BonusItemType.Boost && !isOn)
            PotionsManager.Instance.OnPotionDeactivated();
    }

    void EndSlowness()
    {
        // OnDeActivate comes here again after the boost; the flag keeps that second call from
        // setting the time scale once more.
        if (!_isSlow)
            return;
        _isSlow = false;
        Runner.Meter.CoinsTaken -= Count;
        Game.GameResumed -= SlowDown;
        Time.Scale = 1;
        _shield.Live()?.Destroy();
    }

    public override void OnDeActivate()
    {
        EndSlowness();
        if (_isBoosting)
            Runner.Powers.OnPickupPowerup -= EndWithBoost;
        _isBoosting = false;
    }
}
