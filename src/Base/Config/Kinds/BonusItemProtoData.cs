namespace Zephyrine;

/// <summary>
/// How coins and pickups are laid out and how the powers behave. The pacings change it during a run; one in the scene
/// sets where it begins.
/// </summary>
public sealed class BonusItemProtoData : Component
{
    static readonly PerGame<BonusItemProtoData> _shared = new(() => new());
    public static BonusItemProtoData SharedInstance => _shared.Value;

    /// <summary>Metres above the path.</summary>
    public float BonusItemPlacementHeight = 2.75f;

    /// <summary>Height of the coins over something to jump.</summary>
    public float ArcMaxHeight = 2.5f;

    /// <summary>Chance that a place for a pickup gets one, 0 to 1.</summary>
    public float ProbabilityBonusItem;

    // Weights of the kinds against each other.
    public int ProbabilityCoinBonus,
        ProbabilityShield,
        ProbabilityVacuum,
        ProbabilityBoost,
        ProbabilityGem;

    public bool AllowBonusItems = true;

    /// <summary>Metres between two pickups for a player without abilities, and for the one who runs now.</summary>
    public float DefaultDistanceBetweenBonusItems = 500,
        MinDistanceBetweenBonusItems = 500;

    /// <summary>Seconds before the first pickup of a run.</summary>
    public float MaxTimeBetweenBonusItems;
    public float MinDistanceAfterTurn = 20;
    public float MinDistanceAfterZipline = 20;

    public bool AllowCoins = true;
    public bool AllowDoubleCoins,
        AllowTripleCoins;

    /// <summary>Metres of a run after which double and triple coins begin.</summary>
    public float DistanceToChangeDoubleCoins = 9999999,
        DistanceToChangeTripleCoins = 9999990;
    public int MaxCoinsPerRun = 25;
    public float MinDistanceBetweenCoinRuns = 50;
    public int MegaCoinValue = 25;

    /// <summary>Squared metres within which a magnet draws coins.</summary>
    public float VacuumRangeRadius2 = 49;

    /// <summary>Metres a second at a distance of one metre; it falls with the square of the distance.</summary>
    public float VacuumStrength = 60,
        VacuumCoinVelocityMax = 40;

    public float BoostRunDistance = 250,
        BoltRunDistance = 250;
    public float BoostAcceleration = 150,
        BoltAcceleration = 150;
    public float BoostAlphaBlinkSpeed = 2,
        BoltAlphaBlinkSpeed = 2;

    /// <summary>Metres before the end of the power.</summary>
    public float BoostStartSlowDownDistance = 50,
        BoltStartSlowDownDistance = 50;

    protected override void Created() => _shared.Value = this;
}
