namespace Zephyrine;

/// <summary>
/// What a pet or a hat does for its runner. It strengthens the equipped power, or it counts something and helps each time it
/// has counted far enough.
/// </summary>
public sealed class Perk
{
    /// <summary>Metres for which the mark of a quarter counts as just passed.</summary>
    const int MetresAtMark = 10;
    static readonly BonusItemType[] _chances = [BonusItemType.Shield, BonusItemType.Boost, BonusItemType.Vacuum];

    /// <param name="Power">Starts at the end of the count; <see cref="BonusItemType.None"/> fills the meter instead, <see cref="BonusItemType.Default"/> is any power.</param>
    readonly record struct Rule(PerkCount Counts, BonusItemType Power, int Window = 1);

    static readonly Dictionary<Enum, Rule> _rules = new()
    {
        [Jump.ShieldJumper] = new(PerkCount.Jumps, BonusItemType.Shield),
        [Jump.BoostJumper] = new(PerkCount.Jumps, BonusItemType.Boost),
        [Jump.MagneticJumper] = new(PerkCount.Jumps, BonusItemType.Vacuum),
        [Running.NoCoinPowerBar] = new(PerkCount.DistanceNoCoinCollected, BonusItemType.None, MetresAtMark),
        [Running.Trickster] = new(PerkCount.StumbleAvoided, BonusItemType.None),
        [Running.FocussedRunner] = new(PerkCount.DistanceWithoutTilt, BonusItemType.None, MetresAtMark),
        [Running.FullTilt] = new(PerkCount.DistanceWithTilt, BonusItemType.None, MetresAtMark),
        [Running.NoCoinPower] = new(PerkCount.DistanceNoCoinCollected, BonusItemType.Default, MetresAtMark),
        [Running.ChaosRunner] = new(PerkCount.DistanceTravelled, BonusItemType.Default),
        [Sliding.SlidingUnder] = new(PerkCount.SlidedUnderObstacle, BonusItemType.None),
        [Sliding.ShieldedSlide] = new(PerkCount.SlidedUnderObstacle, BonusItemType.Shield),
        [Sliding.MagneticSlide] = new(PerkCount.SlidedUnderObstacle, BonusItemType.Vacuum),
        [Sliding.BoostedSlide] = new(PerkCount.SlidedUnderObstacle, BonusItemType.Boost),
    };

    Rule? _rule;
    Boost _boost;
    int _target,
        _meterPercent,
        _shown = -1;
    float _count;

    /// <summary>The count has passed another quarter of its way: the text is like "50/200".</summary>
    public event Action<string>? OnPerkProgress;

    /// <summary>Takes over the perk of what is worn; null is nothing.</summary>
    /// <param name="power">The runner's own, which the perk may strengthen.</param>
    public void Init(WornBundleInfo? worn, BasePower? power)
    {
        _rule = null;
        _boost = Boost.None;
        _target = worn?.perkFactorPrimary ?? 0;
        _meterPercent = worn?.perkFactorSecondary ?? 0;
        if (worn is null)
            return;
        if (worn.PerkType == Perks.PowerUpBar && power is not null && power.GetBonusItemTypeForPower() == ItemOf(worn.PowerType))
            _boost = worn.BoostType;
        Enum? kind = worn.PerkType switch
        {
            Perks.Jump => worn.PowerType_Jump,
            Perks.Running => worn.PowerType_Running,
            Perks.Sliding => worn.PowerType_Sliding,
            _ => null,
        };
        if (kind is not null && _target > 0 && _rules.TryGetValue(kind, out var rule))
            _rule = rule;
    }

    static BonusItemType ItemOf(PowerUp power) =>
        power switch
        {
            PowerUp.Boost => BonusItemType.Boost,
            PowerUp.Shield => BonusItemType.Shield,
            PowerUp.CoinMagnet => BonusItemType.Vacuum,
            PowerUp.ScoreBonus => BonusItemType.ScoreBonus,
            PowerUp.Bolt => BonusItemType.Bolt,
            _ => BonusItemType.Default,
        };

    /// <summary>Per cent that the perk adds to the equipped power.</summary>
    public int Buff(Boost boostType) => boostType == _boost ? _target : 0;

    public void Reset() => (_count, _shown) = (0, -1);

    public void Count(PerkCount what, float amount, ZPRunnerPawn runner)
    {
        if (_rule is not { } rule || rule.Counts != what)
            return;
        _count += amount;
        ShowProgress(rule.Window);
        if (_count < _target)
            return;
        Reset();
        KorvexLog.Log(
            "Perks",
            rule.Power switch
            {
                BonusItemType.None => "Perk Filling Meter",
                BonusItemType.Default => "Perk Activating Random Power",
                BonusItemType.Vacuum => "Perk Activating Magnet",
                _ => "Perk Activating " + rule.Power,
            }
        );
        if (rule.Power == BonusItemType.None)
            runner.Meter.AddPowerPoints(_meterPercent * runner.Meter.CoinCountForPowerupThreshold / 100);
        else
            runner.Powers.ActivatePower(
                rule.Power == BonusItemType.Default ? _chances[World.Current.Random.Next(_chances.Length)] : rule.Power
            );
    }

    /// <summary>Starts a count again from nothing.</summary>
    public void StartAgain(PerkCount what)
    {
        if (_rule is not { } rule || rule.Counts != what || _count == 0)
            return;
        _count = 0;
        ShowProgress(rule.Window);
    }

    void ShowProgress(int window)
    {
        int quarter = _target / 4,
            mark = -1;
        if (_count == 0)
            mark = 0;
        else if (_count >= _target)
            mark = _target;
        else
            for (int i = 3; i > 0; i--)
                if (_count >= i * quarter && _count < i * quarter + window)
                    mark = i * quarter;
        if (mark < 0 || mark == _shown)
            return;
        _shown = mark;
        OnPerkProgress?.Invoke($"{mark}/{_target}");
    }
}
