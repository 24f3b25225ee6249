namespace Zephyrine;

public enum TutorialSoundEffectType
{
    None,
    ScoreBlast,
    Wooosh,
}

/// <summary>What a scripted piece does when the runner enters it, and what must lie on it.</summary>
public sealed class OnEnterPieceInfo
{
    public ZP2TutorialTrackPacing.DisplayType TutorialMessageType;
    public string DisplayMessageText = "";
    public bool SetPlayerPowerPointsToMax;
    public bool ForceCoinsPlacementOnTrackPiece;
    public TrackPieceDefinition.CoinPlacement CoinPlacementLocation = TrackPieceDefinition.CoinPlacement.Any;
    public bool ForcePickupPlacementOnTrackPiece;
    public BonusItemType PickupTypeToPlace = BonusItemType.None;
    public TutorialSoundEffectType TutorialSoundEffect;

    /// <summary>The lesson that the piece belongs to; -1 for none.</summary>
    public int TutorialTrackMilestoneIndex = -1;
}
