namespace Zephyrine;

/// <summary>A stretch of a region with pieces and rules of its own.</summary>
public sealed class RegionZoneInfo : Component
{
    public string Name = "";

    /// <summary>Part of the id of every piece here.</summary>
    public int ID;
    public List<TrackPieceDefinition> Definitions = [];
    public List<TrackMaterialPair> ZoneCommonFadeMaterials = [];
    public bool AllowObstacleDuringFastTurn;

    /// <summary>A base zone: other zones begin and end here.</summary>
    public bool TransitionToZoneSupported;

    /// <summary>Where the camera goes while the runner is here; on the same object.</summary>
    public CameraSettings? CameraSettings => Object.Get<CameraSettings>();
    public ZPGameRunnerGameplay Gameplay;

    /// <summary>No cart, sled or board carries the runner, and no water.</summary>
    public bool IsRun => Gameplay == ZPGameRunnerGameplay.Run;

    /// <summary>Turns are taken by tilting.</summary>
    public bool UseTiltForTurn;

    /// <summary>Narrow paths are the rule here, not an obstacle.</summary>
    public bool IsLedgeZone;
    public float TiltRatePercentModifier = 1;

    /// <summary>How far off the middle the runner stays on a ledge.</summary>
    public float LedgeLeftRightMinTolerance = 0.1f,
        LedgeLeftRightMaxTolerance = 1.1f;
    public CoinPlacementSettings CoinSettings = new();

    /// <summary>Brightness of the sky.</summary>
    public float Sunlight = 1;
    public SceneObject? VehiclePrefab;

    /// <summary>Teaches what is new here; on the same object.</summary>
    public ZP2TutorialTrackPacing? TutorialPacing => Object.Get<ZP2TutorialTrackPacing>();
}

/// <summary>Where coins and pickups go on a zone's pieces; 0 takes the usual value.</summary>
public sealed class CoinPlacementSettings
{
    /// <summary>Coin runs keep their lane and change it one step at a time.</summary>
    public bool SmartPlacement;

    /// <summary>The definitions alone decide where coins or pickups may go.</summary>
    public bool UseTrackDefinitonsForAllowingCoins,
        UseTrackDefinitonsForAllowingBonus;
    public float HeightAboveGround,
        MaxHorizontalOffset,
        BonusItemHeightAboveGround;
}
