using static Zephyrine.TutorialMotion;
using static Zephyrine.TutorialPart;
using static Zephyrine.ZP2TutorialTrackPacing.DisplayType;

namespace Zephyrine;

/// <summary>What a message of a tutorial is made of.</summary>
public enum TutorialPart
{
    Words,
    Arrow,
    LeftArrow,
    Device,
}

/// <summary>What of a part changes: its opacity, its place, its turn or its size.</summary>
public enum TutorialMotion
{
    Fade,
    Right,
    Up,
    Turn,
    Grow,
}

/// <summary>One change of a part of a message. It begins where it says, whatever was before.</summary>
/// <param name="Start">Seconds after the message came.</param>
/// <param name="Rocks">Goes back and forth until the message ends.</param>
public readonly record struct TutorialStep(
    TutorialPart Part,
    TutorialMotion Motion,
    float From,
    float To,
    float Start,
    float Seconds,
    bool Rocks = false
);

/// <summary>How a kind of message comes, moves and goes.</summary>
/// <param name="Text">Shown unless the track brings a text of its own.</param>
/// <param name="ArrowTurn">Degrees from an arrow that points up.</param>
/// <param name="Seconds">After this it is gone.</param>
/// <param name="Restarts">Begins anew when it is called for while it is still shown.</param>
public sealed record TutorialScript(string Text, float ArrowTurn, float Seconds, bool Restarts, params TutorialStep[] Steps)
{
    /// <summary>Shows the way round the corner that comes, until the player has turned there.</summary>
    public bool LeadsRoundCorner { get; init; }

    /// <summary>Seconds for which an instruction stands, and after which it is gone for good.</summary>
    const float Stay = 2,
        Gone = 2.5f,
        FadeTime = 0.25f,
        SlowFadeTime = 1;
    const float Lean = 15,
        Small = 0.007f,
        Beckon = 26;

    public static readonly Dictionary<ZP2TutorialTrackPacing.DisplayType, TutorialScript> All = new()
    {
        [SwipeUpInstruction] = Order("跳过去!", 0),
        [SwipeDownInstruction] = Order("滑过去!", 180),
        [TiltInstruction] = Instruct("靠左靠右,\n收集金币!", 0, FadeTime, [Words, Device], Rock),
        [SwipeUpAndTiltInstruction] = Instruct("跳起来,\n往边上靠!", 0, FadeTime, [Words, Arrow, Device], Rock),
        [DoubleTapInstruction] = Instruct("空格或双击,\n放技能!", 0, FadeTime, [Words], Pulse),
        [CustomMessageBounce] = Instruct("", 0, FadeTime, [Words], Pulse),
        [CustomMessageFadeGrow] = Instruct(
            "",
            0,
            SlowFadeTime,
            [Words],
            new(Words, Grow, Small, 1.3f, 0, 2),
            new(Words, Up, 216, 120, 0, 2)
        ),

        [SwipeToTurn] = new(
            "该转弯了!",
            -90,
            2,
            false,
            [
                .. In(FadeTime, Words, Arrow, LeftArrow),
                .. Out(1.75f, FadeTime, Words),
                new(Arrow, Right, 0, Beckon, 0, 0.4f, Rocks: true),
                new(LeftArrow, Right, 0, -Beckon, 0, 0.4f, Rocks: true),
            ]
        )
        {
            LeadsRoundCorner = true,
        },
        [SwipeUp] = new("", 0, 1, false, new(Arrow, Up, 0, 900, 0, 1), new(Arrow, Fade, 1, 0, 0.5f, 0.5f)),
        [SwipeDown] = new("", 180, 1, false, new(Arrow, Up, 0, -900, 0, 1), new(Arrow, Fade, 1, 0, 0.5f, 0.5f)),
        [SwipeLeft] = new("", 90, 1, false, new(Arrow, Right, 0, -600, 0, 1), new(Arrow, Fade, 1, 0, 0.5f, 0.5f)),
        [SwipeRight] = new("", -90, 1, false, new(Arrow, Right, 0, 600, 0, 1), new(Arrow, Fade, 1, 0, 0.5f, 0.5f)),
        [TiltLeft] = LeanAside(Lean),
        [TiltRight] = LeanAside(-Lean),
        [SwipeUpAndTiltLeft] = JumpAndLean("跳起来,向左!", Lean),
        [SwipeUpAndTiltRight] = JumpAndLean("跳起来,向右!", -Lean),
        [NiceJobText] = Cheer("真棒!"),
        [YouAreReadyText] = Cheer("出发吧!"),
    };

    static TutorialStep Rock => new(Device, Turn, Lean, -Lean, 0, 1, Rocks: true);
    static TutorialStep Pulse => new(Words, Grow, 1, 1.125f, 0, 1, Rocks: true);

    /// <summary>What has to be done at once. It goes when the runner is past the thing of which it speaks, or he would do it again.</summary>
    static TutorialScript Order(string text, float arrowTurn) =>
        new(text, arrowTurn, 1.75f, true, [.. In(FadeTime, Words, Arrow), .. Out(1.25f, FadeTime, Words, Arrow)]);

    static TutorialScript Instruct(string text, float arrowTurn, float fade, TutorialPart[] parts, params TutorialStep[] more) =>
        new(text, arrowTurn, MathF.Max(Gone, Stay + fade), true, [.. In(fade, parts), .. Out(Stay, fade, parts), .. more]);

    static TutorialScript LeanAside(float lean) =>
        new("", 0, 2, false, [new(Device, Turn, 0, lean, 0, 0.5f), .. Out(1.75f, FadeTime, Device, Words)]);

    static TutorialScript JumpAndLean(string text, float lean) =>
        new(
            text,
            0,
            2,
            false,
            [
                new(Arrow, Up, 0, 900, 0, 1),
                new(Arrow, Fade, 1, 0, 0.5f, 0.5f),
                new(Device, Turn, 0, lean, 0, 0.5f),
                .. Out(1.75f, FadeTime, Device, Words),
            ]
        );

    static TutorialScript Cheer(string text) =>
        new(text, 0, 2, false, new(Words, Grow, Small, 2, 0, 2), new(Words, Up, 216, 120, 0, 2), new(Words, Fade, 1, 0, 1, 1));

    static IEnumerable<TutorialStep> In(float seconds, params TutorialPart[] parts) =>
        parts.Select(part => new TutorialStep(part, Fade, 0, 1, 0, seconds));

    static IEnumerable<TutorialStep> Out(float start, float seconds, params TutorialPart[] parts) =>
        parts.Select(part => new TutorialStep(part, Fade, 1, 0, start, seconds));
}
