namespace Zephyrine;

/// <summary>What the runner gathers: coins with their bonus, and points that ready its power.</summary>
public sealed class RunnerMeter(ZPRunnerPawn runner)
{
    const int CoinCountForBonusThreshold = 100,
        CoinBonus = 500,
        FullMeterBonus = 500;

    /// <summary>More score for the second, the third and every later coin bonus in a row.</summary>
    static readonly int[] _bonusByLevel = [0, 0, 100, 250, 500];

    /// <summary>Squared metres within which coins and other things are collected, and how much farther a boost reaches.</summary>
    const float CoinPickupDistSq = 0.5f,
        ItemPickupDistSq = 1.75f,
        BoostReach = 1.25f;
    const float HeadStartDistance = 1000,
        MegaHeadStartDistance = 2500;

    float _multiplier = 1;
    int _coinsForBonus,
        _mostCharges;

    public int CoinCountForPowerup { get; private set; }
    public int CoinCountForPowerupThreshold { get; private set; } = 200;

    /// <summary>Powers that a potion has let the meter store.</summary>
    public int Charges { get; private set; }

    /// <summary>Coin bonuses in a row, plus one.</summary>
    public int BonusLevel { get; private set; } = 1;

    /// <summary>The runner has not reached a thing on the track: listeners may collect it for him.</summary>
    public event Action<BonusItem, Grasp>? Collecting;

    /// <summary>So many coins were taken.</summary>
    public event Action<int>? CoinsTaken;

    internal void Collect(BonusItem item, in Grasp grasp) => Collecting?.Invoke(item, grasp);

    /// <summary>The highest <see cref="BonusLevel"/> since the runner was set on the track, or back onto it.</summary>
    public int BonusLevelMax { get; private set; } = 1;

    public void ResetBonus() => (_coinsForBonus, BonusLevel) = (0, 1);

    internal void ForgetBonusLevels()
    {
        ResetBonus();
        BonusLevelMax = 1;
    }

    public void AddCoins(int coins, bool ignoreMultiplier = false)
    {
        if (coins < 1)
            return;
        runner.TheGame.Tally.AddCoinsToScore(coins, ignoreMultiplier);
        CoinsTaken?.Invoke(coins);
        _coinsForBonus += coins;
        if (_coinsForBonus < CoinCountForBonusThreshold)
            return;
        // Hundreds of coins at once bring one bonus, not another one with each coin after them.
        _coinsForBonus %= CoinCountForBonusThreshold;
        BonusLevelMax = Math.Max(BonusLevelMax, ++BonusLevel);
        runner.TheGame.Tally.AddBonus("Icon_Coin", CoinBonus + _bonusByLevel[Math.Min(BonusLevel, _bonusByLevel.Length - 1)]);
    }

    /// <summary>Coins have flown to the counter of the display.</summary>
    public void OnCoinsArrived(int count)
    {
        if (count < 1)
            return;
        PerkManager.Instance.StartAgain(PerkCount.DistanceNoCoinCollected, runner);
        AddPowerPoints(count);
    }

    // A method of its own: in its caller, the captured values would be garbage for each coin.
    void AddLater(int count, float delay) => runner.Delay(delay, () => AddPowerPoints(count));

    /// <summary>Adds points to the meter, now or after some seconds.</summary>
    public void AddPowerPoints(int count, float delay = 0)
    {
        if (count < 1)
            return;
        if (delay > 0)
        {
            AddLater(count, delay);
            return;
        }
        // While a potion lets the meter store several powers, only a running power stops the count; later the stored ones must be used
        // first.
        if (_mostCharges > 0 ? !runner.Powers.IsPowerActive() : Charges == 0)
            Fill(count);
    }

    /// <summary>Adds points, also while a power runs or is stored.</summary>
    internal void Fill(int count)
    {
        bool wasFull = IsFull;
        CoinCountForPowerup += count;
        if (CoinCountForPowerup < CoinCountForPowerupThreshold)
        {
            runner.TheGame.Tally.UpdatePowerProgress((float)CoinCountForPowerup / CoinCountForPowerupThreshold);
            return;
        }
        if (wasFull)
            return;
        bool ready = Ready();
        if (!ready)
            ResetCoinCountForPowerup(isForceReset: false);
        runner.TheGame.Tally.AddBonus("Bolt", FullMeterBonus);
        runner.TheGame.Tally.UpdatePowerProgress(1);
        if (ready)
            Store();
        // A player who leans without his hands has none free to fire the power.
        if (ready && ExtraControls.Current.Tilt is not null)
            UsePower();
    }

    bool IsFull => CoinCountForPowerup >= CoinCountForPowerupThreshold;

    bool Ready()
    {
        bool ready = runner.Powers.OnPoweredUp();
        if (ready)
            runner.TheGame.Tally.OnPoweredUp();
        return ready;
    }

    /// <summary>Lets the meter fill up again and again, so many times; 0 lets it fill once, as usual.</summary>
    public void StoreUpTo(int charges)
    {
        _mostCharges = charges;
        if (charges == 0)
            ResetPowerMeterTreshold();
        if (IsFull && !runner.Powers.IsPowerActive())
            Store();
    }

    void Store()
    {
        if (_mostCharges == 0 || Charges >= _mostCharges)
            return;
        // The last stored power keeps the meter full.
        if (++Charges < _mostCharges)
            ResetCoinCountForPowerup(isForceReset: true);
    }

    /// <summary>A power is over. If another one is stored, the meter is full again.</summary>
    internal void ReadyNextCharge()
    {
        if (Charges > 0)
            Ready();
    }

    public void SetPowerPointsToMax() => AddPowerPoints(CoinCountForPowerupThreshold);

    /// <summary>Empties the meter; unless forced, only a full one.</summary>
    public void ResetCoinCountForPowerup(bool isForceReset)
    {
        if (!isForceReset && CoinCountForPowerup < CoinCountForPowerupThreshold)
            return;
        CoinCountForPowerup = 0;
        runner.TheGame.Tally.UpdatePowerProgress(0);
    }

    /// <summary>Fires the power that a full meter has readied.</summary>
    public void UsePower()
    {
        if (Charges == 0 && !IsFull || !runner.Powers.UsePower())
            return;
        Charges = Math.Max(Charges - 1, 0);
    }

    /// <summary>A stumble empties the meter, unless its power is running, and ends the row of coin bonuses.</summary>
    public void LosePowerAndResetBonus()
    {
        if (runner.Powers.IsPowerActive())
            return;
        LosePower();
        ResetBonus();
    }

    /// <summary>Takes the power that was ready and the meter's points; a stored power takes its place.</summary>
    public void LosePower()
    {
        Charges = Math.Max(Charges - 1, 0);
        runner.Powers.LosePower();
        ResetCoinCountForPowerup(isForceReset: true);
    }

    /// <summary>Equips a power; a negative id is none, and then the meter never fills.</summary>
    public void SetupPower(int inPowerID, float inPowerMeterMult)
    {
        if (PowerStore.PowerFromID(inPowerID) is { } power)
            _multiplier = power.SlowPowerMeterMultiplier != 0 ? power.SlowPowerMeterMultiplier : inPowerMeterMult;
        else if (inPowerID < 0)
            _multiplier = 0;
        runner.Powers.SetPower(inPowerID);
        ResetPowerMeterTreshold();
    }

    public void ResetPowerMeterTreshold() =>
        CoinCountForPowerupThreshold = (int)(
            GameProfile.GetCoinMeterFillCount() * _multiplier / PerkManager.Instance.PowerBuff(0, Boost.FillSpeed)
        );

    public void HeadStart() => runner.Powers.ApplyBoost(HeadStartDistance);

    public void MegaHeadStart() => runner.Powers.ApplyBoost(MegaHeadStartDistance);

    /// <summary>A thing from the track takes effect with its usual length.</summary>
    public void PickupItem(BonusItemType item)
    {
        if (item != BonusItemType.MegaCoin)
        {
            runner.Powers.ActivatePower(item);
            return;
        }
        int coins = BonusItemProtoData.SharedInstance.MegaCoinValue;
        AddCoins(coins);
        AddPowerPoints(coins);
        runner.VFX.StartPowerEffect(PowerEffectType.ObjectGrab, 1, autoDespawn: true);
    }

    /// <summary>
    /// A power takes effect as if it were found on the track. Gems and points have no usual amount, so the power's own counts.
    /// </summary>
    public void PickupPower(BasePower power)
    {
        var item = power.GetBonusItemTypeForPower();
        if (item is BonusItemType.Gem or BonusItemType.ScoreBonus)
            runner.Powers.ActivatePower(item, (float)power.Duration);
        else
            PickupItem(item);
    }

    public Grasp GetGrasp()
    {
        float reach = runner.Powers.HasBoost ? BoostReach : 1;
        float farthest = MathF.Max(BonusItemProtoData.SharedInstance.VacuumRangeRadius2, ItemPickupDistSq * reach);
        return new(
            runner,
            CoinPickupDistSq * reach,
            ItemPickupDistSq * reach,
            farthest,
            runner.Powers.IsAnyVacuumActive(),
            IsBelow: runner.Movements.Current is WaterSlide { IsUnderWater: true }
        );
    }
}
