namespace Zephyrine;

/// <summary>The values of a run that bought artifacts change.</summary>
public enum StatType
{
    MaxSpeed,
    HeadStart,
    BoostDistance,
    MinSpeed,
    CoinMultiplier,
    ScoreMultplier,
    MagnetDuration,
    ResurrectionDiscount,
    HeadStartDiscount,
    MegaHeadStartDiscount,
    ShieldDuration,
    DoubleCoinStartDistance,
    TripleCoinStartDistance,
    CoinMeterFillCount,
    DistanceBetweenBonusItems,
    BoltDistance,
    Total,
}
