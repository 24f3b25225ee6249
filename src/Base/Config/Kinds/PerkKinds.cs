namespace Zephyrine;

/// <summary>What the perk of a pet or hat counts.</summary>
public enum Perks
{
    None,
    PowerUpBar,
    Jump,
    Running,
    Sliding,
}

/// <summary>What a perk of the power bar strengthens.</summary>
public enum Boost
{
    None,
    FillSpeed,
    Duration,
}

/// <summary>The power that a perk of the power bar belongs to.</summary>
public enum PowerUp
{
    None,
    Boost,
    Shield,
    CoinMagnet,
    ScoreBonus,
    Bolt,
}

/// <summary>Perks of jumping.</summary>
public enum Jump
{
    None,
    ShieldJumper,
    BoostJumper,
    MagneticJumper,
}

/// <summary>Perks of running.</summary>
public enum Running
{
    None,
    NoCoinPowerBar,
    Trickster,
    FocussedRunner,
    FullTilt,
    NoCoinPower,
    ChaosRunner,
}

/// <summary>Perks of sliding.</summary>
public enum Sliding
{
    None,
    SlidingUnder,
    ShieldedSlide,
    MagneticSlide,
    BoostedSlide,
}
