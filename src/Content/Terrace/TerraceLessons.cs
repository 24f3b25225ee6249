/*
 * Lays out the tutorial as five lessons: turning, jumping, sliding, leaning and the power. Make
 * returns the whole sequence; each lesson is a row of track pieces in the order the runner meets
 * them, and On joins a piece to the message and the coins that go with it. The numbers of the
 * pieces are resolved by the shared Lessons object for this region and zone.
 */
using static Content.Lessons;
using static Zephyrine.TrackPieceDefinition;
using static Zephyrine.ZP2TutorialTrackPacing;

namespace Content;

/// <summary>How a new player learns to run: one movement after the other, each on a road made for it.</summary>
static class TerraceLessons
{
    /// <summary>
    /// Numbers of track pieces as passed to Lessons.On; they have to match the pieces of the zone
    /// whose ID is given to _road.
    /// </summary>
    const int Start = 0,
        Plain = 1,
        Left = 2,
        Right = 3,
        Jump = 11,
        Slide = 12,
        Gap = 14;

    static readonly Lessons _road = new(TerraceRegion.Info.RegionID, TerraceBase.Info.ZoneID);

    /// <summary>
    /// A movement is asked for twice: first with its instruction, then with less help. The first
    /// jump shows its sign on the obstacle itself, the second on the plain piece before the gap.
    /// Plain pieces between give time to recover. The last lesson has no obstacle and ends on a
    /// piece without a message.
    /// </summary>
    public static ZP2TutorialTrackPacing Make() =>
        new()
        {
            TutorialStartAnalyticsEventName = "Terrace",
            ResetPlayerSpeedToMinOnTutorialStart = true,
            TutorialMilestones =
            [
                Lesson(
                    "Turn",
                    On(Start),
                    On(Plain),
                    On(Plain, DisplayType.SwipeToTurn),
                    On(Plain),
                    On(Left, DisplayType.SwipeLeft),
                    On(Plain),
                    On(Plain, DisplayType.SwipeToTurn),
                    On(Plain),
                    On(Right, DisplayType.SwipeRight),
                    On(Plain, DisplayType.NiceJobText)
                ),
                Lesson(
                    "Jump",
                    On(Plain),
                    On(Plain, DisplayType.SwipeUpInstruction),
                    On(Jump, DisplayType.SwipeUp),
                    On(Plain),
                    On(Plain, DisplayType.SwipeUp),
                    On(Gap),
                    On(Plain, DisplayType.NiceJobText)
                ),
                Lesson(
                    "Slide",
                    On(Plain),
                    On(Plain, DisplayType.SwipeDownInstruction),
                    On(Slide, DisplayType.SwipeDown),
                    On(Plain),
                    On(Plain, DisplayType.SwipeDown),
                    On(Slide),
                    On(Plain, DisplayType.NiceJobText)
                ),
                Lesson(
                    "Lean",
                    On(Plain),
                    On(Plain, DisplayType.TiltInstruction),
                    On(Plain),
                    On(Plain, DisplayType.TiltLeft, CoinPlacement.Left),
                    On(Plain, coins: CoinPlacement.Left),
                    On(Plain),
                    On(Plain, DisplayType.TiltRight, CoinPlacement.Right),
                    On(Plain, coins: CoinPlacement.Right),
                    On(Plain, DisplayType.NiceJobText)
                ),
                Lesson(
                    "Power",
                    On(Plain),
                    On(Plain, DisplayType.DoubleTapInstruction),
                    On(Plain),
                    On(Plain),
                    On(Plain),
                    On(Plain, DisplayType.YouAreReadyText),
                    On(Plain)
                ),
            ],
        };

    /// <summary>
    /// Message and coins default to none, so a bare On(Plain) is simply road.
    /// </summary>
    static QueuedTrackPiece On(int piece, DisplayType message = DisplayType.None, CoinPlacement coins = CoinPlacement.None) =>
        _road.On(piece, message, coins);
}
