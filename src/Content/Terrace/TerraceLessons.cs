using static Zephyrine.TrackPieceDefinition;
using static Zephyrine.ZP2TutorialTrackPacing;

namespace Content;

/// <summary>How a new player learns to run: one movement after the other, each on a road made for it.</summary>
static class TerraceLessons
{
    const int Start = 0, Plain = 1, Left = 2, Right = 3, Jump = 11, Slide = 12, Gap = 14;

    public static ZP2TutorialTrackPacing Make() => new()
    {
        TutorialStartAnalyticsEventName = "Terrace", ResetPlayerSpeedToMinOnTutorialStart = true,
        TutorialMilestones =
        [
            Lesson("Turn", On(Start), On(Plain), On(Plain, DisplayType.SwipeToTurn), On(Plain), On(Left, DisplayType.SwipeLeft), On(Plain), On(Plain, DisplayType.SwipeToTurn), On(Plain),
                On(Right, DisplayType.SwipeRight), On(Plain, DisplayType.NiceJobText)),
            Lesson("Jump", On(Plain), On(Plain, DisplayType.SwipeUpInstruction), On(Jump, DisplayType.SwipeUp), On(Plain), On(Plain), On(Gap, DisplayType.SwipeUp), On(Plain, DisplayType.NiceJobText)),
            Lesson("Slide", On(Plain), On(Plain, DisplayType.SwipeDownInstruction), On(Slide, DisplayType.SwipeDown), On(Plain), On(Plain), On(Slide, DisplayType.SwipeDown), On(Plain, DisplayType.NiceJobText)),
            Lesson("Lean", On(Plain), On(Plain, DisplayType.TiltInstruction), On(Plain), On(Plain, DisplayType.TiltLeft, CoinPlacement.Left), On(Plain, coins: CoinPlacement.Left), On(Plain),
                On(Plain, DisplayType.TiltRight, CoinPlacement.Right), On(Plain, coins: CoinPlacement.Right), On(Plain, DisplayType.NiceJobText)),
            Lesson("Power", On(Plain), On(Plain, DisplayType.DoubleTapInstruction), On(Plain), On(Plain), On(Plain), On(Plain, DisplayType.YouAreReadyText), On(Plain)),
        ],
    };

    static TutorialMilestoneData Lesson(string name, params List<QueuedTrackPiece> pieces) =>
        new() { TutorialMilestoneName = name, MilestoneCompleteAnalyticsEventName = name, AllowCoins = name == "Lean", TutorialTrackQueue = new() { Pieces = pieces } };

    /// <summary>A piece alone: what usually follows it is no part of the lesson.</summary>
    static QueuedTrackPiece On(int piece, DisplayType message = DisplayType.None, CoinPlacement coins = CoinPlacement.None) => new()
    {
        ID = new(TerraceRegion.Info.RegionID, TerraceBase.Info.ZoneID, piece), Attach = TrackPieceAttachType.Basic,
        EnterPiece = new()
        {
            TutorialMessageType = message, SetPlayerPowerPointsToMax = message == DisplayType.DoubleTapInstruction,
            ForceCoinsPlacementOnTrackPiece = coins != CoinPlacement.None, CoinPlacementLocation = coins,
            TutorialSoundEffect = message is DisplayType.NiceJobText or DisplayType.YouAreReadyText ? TutorialSoundEffectType.ScoreBlast
                : message is >= DisplayType.SwipeUp and <= DisplayType.SwipeRight ? TutorialSoundEffectType.Wooosh : TutorialSoundEffectType.None,
        },
    };
}
