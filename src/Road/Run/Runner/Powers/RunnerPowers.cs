namespace Zephyrine;

/// <summary>
/// The powers that lie on the track, several at once if need be, and the power of the meter. Magnet and shield last some
/// seconds; boost and bolt some metres, at twice the speed and unhurt.
/// </summary>
public sealed class RunnerPowers : Component, IRunnerPowers
{
    const string LogChannel = "RunnerPowers";
    const float ShortestPower = 0.5f,
        GrabTime = 1;

    /// <summary>Seconds of invincibility that a dash leaves behind.</summary>
    const float DashInvincibility = 4;

    /// <summary>Seconds before its end in which a protection blinks or shrinks, and in which coins are no longer pulled.</summary>
    const float LastSeconds = 2,
        LastPull = 1;
    const float SpeedFactor = 2,
        BlinkLow = 0.25f;
    static readonly Color _glow = new(1.4f, 0.93f, 0);
    const float ShieldSizeAtEnd = 0.2f,
        ShieldSizeBeforeEnd = 0.6f;

    public enum SpeedBoostState
    {
        Inactive,
        Active,
        SlowingDown,
    }

    /// <summary>One power of the track: what is left of it, in seconds or metres, and of how much.</summary>
    sealed class Power(BonusItemType type, PowerEffectType effect)
    {
        public readonly BonusItemType Type = type;
        public readonly PowerEffectType Effect = effect;
        public bool IsOn;
        public float Left,
            Full,
            SpeedBefore;
        public float Share => Full > 0 ? Left / Full : 0;
    }

    /// <summary>How a dash behaves.</summary>
    readonly record struct DashRules(float Acceleration, float BlinkSpeed, float SlowDownDistance);

    readonly Power _vacuum = new(BonusItemType.Vacuum, PowerEffectType.CoinMagnet),
        _shield = new(BonusItemType.Shield, PowerEffectType.Shield),
        _boost = new(BonusItemType.Boost, PowerEffectType.Boost),
        _bolt = new(BonusItemType.Bolt, PowerEffectType.Bolt);
    readonly Power[] _all,
        _dashes;
    ZPRunnerPawn _runner = null!;
    BasePower? _meterPower;
    int _meterPowerId = -1;
    bool _isInvincible,
        _drawsInvincible;
    float _invincibleLeft,
        _blink,
        _blinksASecond;
    bool _isShown = true;

    /// <summary>A power of the track started or ended.</summary>
    public event Action<BonusItemType, bool>? OnPickupPowerup;

    public RunnerPowers() => (_all, _dashes) = ([_vacuum, _shield, _boost, _bolt], [_boost, _bolt]);

    protected override void Created() => _runner = Object.Get<ZPRunnerPawn>()!;

    // What is on

    [Live]
    public bool GodMode { get; set; }

    [Live]
    public bool ShouldDrawGodMode { get; set; } = true;
    public bool HasBoost => _boost.IsOn;
    public bool HasBolt => _bolt.IsOn;
    public bool HasVacuum => _vacuum.IsOn;
    public bool HasShield => _shield.IsOn;
    bool IsDashing => _boost.IsOn || _bolt.IsOn;

    public bool IsInvincible() => _isInvincible || GodMode;

    public bool ShouldDrawInvincibleFill() => GodMode && ShouldDrawGodMode || _isInvincible && _drawsInvincible;

    public bool IsPowerActive() => _meterPower is { Active: true };

    public bool IsPowerActive(BonusItemType type) => Find(type) is { IsOn: true };

    public bool IsAnyPowerActive() => IsDashing || _vacuum.IsOn || _shield.IsOn;

    /// <summary>Whether coins fly to the runner.</summary>
    public bool IsAnyVacuumActive() => _vacuum.IsOn && _vacuum.Left > LastPull || _bolt.IsOn && _invincibleLeft > LastPull;

    /// <summary>Seconds or metres.</summary>
    public float GetPowerLeft(BonusItemType type) => Find(type)?.Left ?? 0;

    public float GetPowerPercentLeft(BonusItemType type) => Find(type)?.Share ?? 0;

    public float GetMaxSpeed(float baseMax) => IsDashing ? baseMax * SpeedFactor : baseMax;

    public SpeedBoostState GetSpeedBoostState() =>
        (_boost.IsOn ? _boost : _bolt) is { IsOn: true } dash
            ? IsFast(dash)
                ? SpeedBoostState.Active
                : SpeedBoostState.SlowingDown
            : SpeedBoostState.Inactive;

    /// <summary>Whether a dash is in its last stretch, and the share of that which is left.</summary>
    public bool IsPowerSlowingDown(BonusItemType type, out float remaining)
    {
        remaining = 0;
        if (Find(type) is not { } dash || !_dashes.Contains(dash))
            return false;
        remaining = dash.Left / RulesOf(dash).SlowDownDistance;
        return remaining < 1;
    }

    Power? Find(BonusItemType type)
    {
        foreach (var power in _all)
            if (power.Type == type)
                return power;
        return null;
    }

    static DashRules RulesOf(Power dash)
    {
        var settings = BonusItemProtoData.SharedInstance;
        return dash.Type == BonusItemType.Boost
            ? new(settings.BoostAcceleration, settings.BoostAlphaBlinkSpeed, settings.BoostStartSlowDownDistance)
            : new(settings.BoltAcceleration, settings.BoltAlphaBlinkSpeed, settings.BoltStartSlowDownDistance);
    }

    static bool IsFast(Power dash) => dash.IsOn && dash.Left > RulesOf(dash).SlowDownDistance;

    // Starting

    /// <summary>A found power starts with its usual length.</summary>
    public void ActivatePower(BonusItemType type)
    {
        if (Find(type) is { } power)
            Start(power, UsualLength(type));
        _runner.VFX.StartPowerEffect(PowerEffectType.ObjectGrab, GrabTime, autoDespawn: true);
        OnPickupPowerup?.Invoke(type, true);
    }

    /// <summary>Starts a power for some seconds or metres, or pays out so many gems, coins or points.</summary>
    public void ActivatePower(BonusItemType type, float duration)
    {
        if (Find(type) is { } power)
            Start(power, MathF.Max(duration, ShortestPower));
        else
        {
            switch (type)
            {
                case BonusItemType.Gem:
                    _runner.TheGame.Tally.AddGems((int)duration, "PowerUp");
                    _runner.Audio.PlayFX(AudioManager.Effects.angelWings);
                    break;
                case BonusItemType.MegaCoin:
                    _runner.Meter.AddCoins((int)duration);
                    _runner.Audio.PlayFX(AudioManager.Effects.cymbalCrash);
                    break;
                case BonusItemType.ScoreBonus:
                    _runner.TheGame.Tally.AddScore((int)duration);
                    _runner.Audio.PlayVoiceFX(AudioManager.Effects.woohoo);
                    break;
            }
            if (type is BonusItemType.Gem or BonusItemType.MegaCoin or BonusItemType.ScoreBonus)
                _runner.VFX.StartPowerEffect(PowerEffectType.ObjectGrab, GrabTime, autoDespawn: true);
        }
        OnPickupPowerup?.Invoke(type, true);
    }

    void IRunnerPowers.Fire(BonusItemType power, double length) =>
        ActivatePower(power, (float)PerkManager.Instance.PowerBuff(length, Boost.Duration));

    static float UsualLength(BonusItemType type) =>
        type switch
        {
            BonusItemType.Vacuum => GameProfile.GetMagnetDurationBoost(),
            BonusItemType.Shield => GameProfile.GetShieldDurationBoost(),
            BonusItemType.Boost => GameProfile.GetBoostDistance(),
            _ => GameProfile.GetBoltDistance(),
        };

    /// <summary>Dashes ahead for some metres.</summary>
    public void ApplyBoost(float distance) => Start(_boost, distance);

    /// <summary>
    /// Starts a power, or starts it anew if it is on. A boost is never shortened: the player may have paid for more metres than the new one
    /// brings.
    /// </summary>
    void Start(Power power, float length)
    {
        bool isDash = _dashes.Contains(power);
        if (power is { IsOn: true, Type: BonusItemType.Boost })
            length = MathF.Max(length, power.Left);
        if (!power.IsOn)
        {
            if (isDash)
                power.SpeedBefore =
                    _boost.IsOn ? _boost.SpeedBefore
                    : _bolt.IsOn ? _bolt.SpeedBefore
                    : Line?.SpeedAfter ?? _runner.CurrentSpeed;
            power.IsOn = true;
        }
        power.Left = power.Full = length;
        ShowEffect(power);
        if (power == _shield)
            SizeShield(ShieldSizeBeforeEnd);
        if (!isDash)
            return;
        _runner.Body.SetPlayerMaterial(inTransparent: true);
        _isInvincible = true;
        _drawsInvincible = true;
        _invincibleLeft = DashInvincibility;
    }

    void ShowEffect(Power power)
    {
        if (!_isShown || _runner.VFX.IsPowerEffectActive(power.Effect))
            return;
        _runner.VFX.StartPowerEffect(power.Effect);
        _runner.VFX.StartPowerEffect(PowerEffectType.Activate);
    }

    /// <summary>Shows the running powers at the runner, or hides them while an izodod runs in his place and shows them itself.</summary>
    public void ShowEffects(bool show)
    {
        _isShown = show;
        foreach (var power in _all)
            if (!show)
                _runner.VFX.ResetPowerEffect(power.Effect);
            else if (power.IsOn && (!_dashes.Contains(power) || IsFast(power)))
                ShowEffect(power);
        if (!show)
            _runner.VFX.ResetPowerEffect(PowerEffectType.Activate);
    }

    public void Invincible(float inTime, bool inDraw) =>
        (_isInvincible, _drawsInvincible, _invincibleLeft) = (true, inDraw, MathF.Max(_invincibleLeft, inTime));

    // Running

    /// <summary>The line that the runner hangs on.</summary>
    ZipLine? Line => _runner.Movements.Current as ZipLine;

    /// <summary>
    /// The force of the dashes: it speeds the runner up and brakes him to his old speed at the end. On a cable he gets that speed when he
    /// lets go.
    /// </summary>
    public float CalcPowerForce()
    {
        float push = 0,
            brake = 0,
            usual = float.MaxValue;
        foreach (var dash in _dashes)
        {
            if (!dash.IsOn)
                continue;
            float acceleration = RulesOf(dash).Acceleration;
            if (IsFast(dash))
                push = MathF.Max(push, acceleration);
            brake = MathF.Max(brake, acceleration);
            usual = MathF.Min(usual, dash.SpeedBefore);
        }
        if (push > 0)
            return push;
        if (Line is not { } line)
            return _runner.CurrentSpeed > usual ? -brake : 0;
        line.SpeedAfter = MathF.Min(line.SpeedAfter, usual);
        return 0;
    }

    /// <summary>Once a frame while the runner lives, with what the frame added to the run.</summary>
    public void OnUpdate(float distanceTraveled)
    {
        float dt = Time.Delta;
        if (_vacuum.IsOn && (_vacuum.Left -= dt) < 0)
            End(_vacuum);
        if (_shield.IsOn)
        {
            _shield.Left -= dt;
            if (_shield.Left <= LastSeconds)
                SizeShield(Space.Lerp(ShieldSizeAtEnd, ShieldSizeBeforeEnd, _shield.Left / LastSeconds));
            if (_shield.Left < 0)
                EndShield(playSound: false);
        }
        foreach (var dash in _dashes)
        {
            if (!dash.IsOn)
                continue;
            if (!IsFast(dash))
                _runner.VFX.FadePowerEffect(dash.Effect);
            dash.Left -= distanceTraveled;
        }
        if (IsPowerActive())
        {
            if (_meterPower!.Update())
                _runner.TheGame.Tally.SetBlinkPowerSpeed(IsRunningOut() ? 2 : 1);
            else
                LosePower();
        }
        if (_isInvincible)
            UpdateInvincibility(dt);
    }

    /// <summary>No power is on, or a single one that is about to end.</summary>
    bool IsRunningOut()
    {
        int on = 0;
        foreach (var power in _all)
            on += power.IsOn ? 1 : 0;
        bool hasLong = _vacuum is { IsOn: true, Left: > LastSeconds } || _shield is { IsOn: true, Left: > LastSeconds };
        return on == 0 || on == 1 && !hasLong && !IsFast(_boost) && !IsFast(_bolt);
    }

    void UpdateInvincibility(float dt)
    {
        if (_boost.IsOn && _bolt.IsOn)
            End(
                !IsFast(_boost) ? _boost
                : !IsFast(_bolt) ? _bolt
                : null
            );
        else if (!IsFast(_boost) && !IsFast(_bolt))
            _invincibleLeft -= dt;
        float light = 1;
        if (_invincibleLeft < LastSeconds)
        {
            // BlinkSpeed counts the changes between light and dark in the time that was left when the blinking began.
            if (_blinksASecond == 0)
                _blinksASecond = RulesOf(_bolt.IsOn ? _bolt : _boost).BlinkSpeed / MathF.Max(_invincibleLeft, dt);
            _blink += dt * _blinksASecond;
            float way = 1 - MathF.Abs(1 - _blink % 2);
            light = float.Lerp(1, BlinkLow, way - MathF.Sin(MathF.Tau * way) / MathF.Tau);
            // The darker the runner blinks, the more he glows golden.
            _runner.Body.SetColor(Color.Lerp(_glow, Color.White, light));
        }
        else if (_blinksASecond > 0)
        {
            // The protection was prolonged while it blinked.
            (_blink, _blinksASecond) = (0, 0);
            _runner.Body.SetColor(_runner.Body.Light);
        }
        if (_runner.TrackMgr.Info?.TrackInvincibleMaterial is { } fill)
            fill["_AMultiplier"] = light;
        if (_invincibleLeft >= 0)
            return;
        _isInvincible = false;
        _blink = 0;
        _blinksASecond = 0;
        End(_boost);
        End(_bolt);
        _runner.Body.SetPlayerMaterial(inTransparent: false);
        _runner.Body.SetInShadow(_runner.Dangers.IsInShadow, inImmediate: true);
    }

    void SizeShield(float size)
    {
        if (_runner.VFX.GetParticleSystemPowerEffect(PowerEffectType.Shield) is { } bubble)
            bubble.StartSize = size;
    }

    // Ending

    public void EndShield(bool playSound)
    {
        End(_shield);
        if (playSound)
            _runner.Audio.PlayFX(AudioManager.Effects.shieldPop);
    }

    /// <summary>Brings dashes to their end and returns the speed from before; 0 when there was none.</summary>
    public float StopSpeedBoost()
    {
        if (!IsDashing)
            return 0;
        var (ends, stays) = _boost.IsOn && (!_bolt.IsOn || _boost.Left <= _bolt.Left) ? (_boost, _bolt) : (_bolt, _boost);
        float before = ends.SpeedBefore;
        // When both dashes are on, one ends at once and the other slows the runner down.
        if (stays.IsOn)
            End(ends);
        else
            ends.Left = 0;
        stays.Left = 0;
        return before;
    }

    /// <summary>Brings dashes to their end and returns how fast the runner is without them.</summary>
    public float ReturnToOwnSpeed() => StopSpeedBoost() is > 0 and var before ? before : _runner.CurrentSpeed;

    void End(Power? power)
    {
        if (power is not { IsOn: true })
            return;
        (power.IsOn, power.Left) = (false, 0);
        if (_runner.VFX.IsPowerEffectActive(power.Effect) && !_runner.IsDead && !_dashes.Contains(power))
            Flourish.Show(power == _shield ? "ShieldEnds" : "MagnetEnds", _runner.Body.FeetPosition, carrier: _runner.Object);
        _runner.VFX.ResetPowerEffect(power.Effect);
        if (!IsAnyPowerActive())
            _runner.VFX.ResetPowerEffect(PowerEffectType.Activate);
        if (!IsDashing && !_isInvincible)
            _runner.Body.SetPlayerMaterial(inTransparent: false);
        OnPickupPowerup?.Invoke(power.Type, false);
    }

    public void StopAllPowers(bool deactivateMyPower)
    {
        bool wasInvincible = _isInvincible;
        _isInvincible = false;
        _invincibleLeft = 0;
        _blink = 0;
        _blinksASecond = 0;
        foreach (var power in _all)
            End(power);
        if (wasInvincible)
            _runner.Body.SetPlayerMaterial(inTransparent: false);
        if (deactivateMyPower && IsPowerActive())
            _meterPower!.Deactivate();
    }

    // The power of the meter

    public void SetPower(int inPowerID) => _meterPowerId = inPowerID;

    public string? GetEquippedPowerIconName() => PowerStore.PowerFromID(_meterPowerId)?.IconName;

    /// <summary>The meter is full: readies the equipped power, if there is one.</summary>
    public bool OnPoweredUp()
    {
        if (IsPowerActive())
            return false;
        _runner.Audio.PlayFX(AudioManager.Effects.bonusMeterFull);
        _meterPower = PowerStore.PowerFromID(_meterPowerId);
        if (_meterPower is not null)
            _meterPower.Active = false;
        else
            KorvexLog.Warn(LogChannel, "No Power for power ID: {0}", _meterPowerId);
        return _meterPower is not null;
    }

    /// <summary>False when none is ready.</summary>
    public bool UsePower()
    {
        if (_meterPower is null or { Active: true })
            return false;
        _meterPower.Activate();
        _runner.Audio.PlayFX(AudioManager.Effects.bonusPickup);
        _runner.TheGame.Tally.OnPowerStarted();
        return true;
    }

    public void LosePower()
    {
        _runner.Meter.ResetCoinCountForPowerup(isForceReset: false);
        _meterPower = null;
        _runner.TheGame.Tally.OnPowerOver();
        _runner.Meter.ReadyNextCharge();
    }
}
