namespace Zephyrine;

/// <summary>The rules by which the classic road grows at this moment. The run changes them with the distance.</summary>
public sealed class PathRules
{
    static readonly PerGame<PathRules> _current = new(() => new());
    public static PathRules Current
    {
        get => _current.Value;
        set => _current.Value = value;
    }

    /// <summary>Tiles made so far.</summary>
    public int sCount;
    public bool sSafetyNetEnabled;
    public float SafetyNetAlpha = 1;
    public bool sAllowBonusItems,
        sAllowVariations = true,
        sAllowTurns,
        sAllowPathHoles,
        sAllowPathNarrows,
        sAllowFlameTowers,
        sAllowTreeStumble,
        sAllowTreeJump,
        sAllowTreeSlide,
        sAllowTurnAfterObstacles,
        sAllowSidePaths;
    public bool sAllowCoins,
        sAllowDoubleCoins,
        sAllowTripleCoins,
        sAllowCenterCoins,
        sAllowSideCoins,
        sAllowJumpCoins,
        sAllowSlantCoins;
    public int sMinSpacesBetweenBonusItems = 50;

    /// <summary>A pickup may come when its value is above 0, however large that is.</summary>
    public float sProbabilityCoinBonus,
        sProbabilityInvincibility,
        sProbabilityVacuum,
        sProbabilityBoost;
    public int sMinSpaceBetweenTurns = 6,
        sMaxBackToBackObstacles = 2,
        sMinSpaceBetweenObstacles = 6,
        sMinSpacesBetweenCoinRuns = 6,
        sMaxCoinsPerRun = 5;

    /// <summary>Chance of an obstacle sooner than the spacing says.</summary>
    public float sDoubleObstaclePercent;

    /// <summary>The road changes to this level as soon as it can.</summary>
    public PathLevel sPathLevel = PathLevel.kPathLevelSanctor;

    /// <summary>The road consists of quick turns only.</summary>
    public bool sIsFastTurnSection;
}
