using static Zephyrine.TrackPieceDefinition;
using static Zephyrine.ZP2TutorialTrackPacing;

namespace Content;

/// <summary>What teaches a kind of play: short stretches of its zone on which one thing is to be done.</summary>
sealed class Lessons(int region, int zone)
{
    /// <summary>For a zone that is entered in the middle of a run.</summary>
    /// <param name="name">How reports call it.</param>
    public static ZP2TutorialTrackPacing OnTheWay(string name, params List<TutorialMilestoneData> lessons) =>
        new()
        {
            TutorialStartAnalyticsEventName = name,
            SaveAndRestorePlayerSpeedOnStartEnd = true,
            TutorialMilestones = lessons,
        };

    public static TutorialMilestoneData Lesson(string name, params List<QueuedTrackPiece> pieces) =>
        new()
        {
            TutorialMilestoneName = name,
            MilestoneCompleteAnalyticsEventName = name,
            TutorialTrackQueue = new() { Pieces = pieces },
        };

    /// <summary>A piece alone: what usually follows it is no part of the lesson.</summary>
    /// <param name="text">In place of the message's usual words.</param>
    public QueuedTrackPiece On(
        int piece,
        DisplayType message = DisplayType.None,
        CoinPlacement coins = CoinPlacement.None,
        string text = ""
    ) =>
        new()
        {
            ID = new(region, zone, piece),
            Attach = TrackPieceAttachType.Basic,
            EnterPiece = Say(message, text, coins),
        };

    public static OnEnterPieceInfo Say(DisplayType message, string text = "", CoinPlacement coins = CoinPlacement.None) =>
        new()
        {
            TutorialMessageType = message,
            DisplayMessageText = text,
            SetPlayerPowerPointsToMax = message == DisplayType.DoubleTapInstruction,
            ForceCoinsPlacementOnTrackPiece = coins != CoinPlacement.None,
            CoinPlacementLocation = coins,
            TutorialSoundEffect =
                message is DisplayType.NiceJobText or DisplayType.YouAreReadyText ? TutorialSoundEffectType.ScoreBlast
                : message is >= DisplayType.SwipeUp and <= DisplayType.SwipeRight ? TutorialSoundEffectType.Wooosh
                : TutorialSoundEffectType.None,
        };

    /// <summary>The same obstacle twice: explained in words the first time, only pointed at the second.</summary>
    public TutorialMilestoneData Past(string name, string text, int thing, bool jump) =>
        Lesson(
            name,
            On(UsualKinds.Plain),
            On(UsualKinds.Plain, jump ? DisplayType.SwipeUpInstruction : DisplayType.SwipeDownInstruction, text: text),
            On(thing, jump ? DisplayType.SwipeUp : DisplayType.SwipeDown),
            On(UsualKinds.Plain),
            On(UsualKinds.Plain, jump ? DisplayType.SwipeUp : DisplayType.SwipeDown),
            On(thing),
            On(UsualKinds.Plain, DisplayType.NiceJobText)
        );

    /// <summary>Two places where only one side of the road is left, first the left one.</summary>
    public TutorialMilestoneData Aside(string text, int left, int right) =>
        Lesson(
            "Lean",
            On(UsualKinds.Plain),
            On(UsualKinds.Plain, DisplayType.TiltInstruction, text: text),
            On(UsualKinds.Plain, DisplayType.TiltLeft, CoinPlacement.Left),
            On(left),
            On(UsualKinds.Plain),
            On(UsualKinds.Plain, DisplayType.TiltRight, CoinPlacement.Right),
            On(right),
            On(UsualKinds.Plain, DisplayType.YouAreReadyText),
            On(UsualKinds.Plain)
        );
}
