/*
 * Builds the clips of a runner on a board from three shared poses: an upright ride, a low crouch
 * and a tuck for the air. Crouch and tuck are derived from the ride, so a change to it runs
 * through nearly every clip. Steady clips swing between two poses through one helper, while hops,
 * jumps, landings and ducks set their own keys.
 */
using static Content.Side;

namespace Content;

/// <summary>What runners do on a board, down a slope: they stand across it and look where it goes.</summary>
static class BoardMotions
{
    /// <summary>
    /// Hips carry the back and the back carries the head, so their turns add up: 62 - 16 - 44 = 2
    /// degrees, and the face looks almost straight ahead. Whoever turns the hips or the back has to
    /// turn the head against it.
    /// </summary>
    static readonly Pose Ride = Pose
        .Standing.Feel(Mood.Delighted)
        .Hips(10, 62)
        .Back(16, -16)
        .Head(-14, -44)
        .Legs(36, 62, 0, 22)
        .Arm(Left, 40, 58, 26)
        .Arm(Right, -10, 62, 30);
    /// <summary>
    /// Has to stand below Ride, since static fields are set in the order of the text. The arms are
    /// not named here and stay those of Ride.
    /// </summary>
    static readonly Pose Low = Ride.Feel(Mood.Strained).Hips(14, 62).Back(34, -12).Head(-30, -46).Legs(66, 108, 0, 24);
    static readonly Pose Grab = Ride.Hips(18, 66)
        .Back(38, -6)
        .Head(-34, -50)
        .Legs(84, 112, 6, 20)
        .Arm(Left, 62, 20, 8)
        .Arm(Right, 40, 118, 14)
        .Lift(0.04f);

    /// <summary>
    /// Key times are shares of a clip's seconds: BoardSpin, 0.75 seconds long, is at 190 degrees
    /// after 0.375 seconds. Its root ends at 360 and not at 0, so that the numbers climb all the
    /// way from -10. BoardDuck ends at the squash of 0.78 with which BoardDucked begins.
    /// </summary>
    public static IEnumerable<Motion> All =>
        [
            Loop("Board", 1.3f, Ride, Ride.Back(20, -14).Legs(44, 74, 0, 22).Arm(Left, 30, 66, 22).Arm(Right, 0, 54, 34)),
            Loop("BoardWave", 1.6f, Ride.Arm(Left, 150, 40, 20), Ride.Back(10, -20).Arm(Left, 165, 22, 40).Arm(Right, -16, 70, 20)),
            Loop("BoardTuck", 1.2f, Low.Arms(-30, 20, 30), Low.Back(38, -10).Arms(-36, 26, 24)),
            Loop(
                "BoardLeft",
                1,
                Low.Back(30, -34, 18).Arm(Left, 30, 88, 6).Arm(Right, 10, 96, 20),
                Low.Back(34, -30, 22).Arm(Left, 22, 82, 10).Arm(Right, 0, 104, 14)
            ),
            Loop(
                "BoardRight",
                1,
                Ride.Back(-4, 6, -14).Head(-8, -58).Legs(52, 88, 0, 24).Arm(Left, 90, 70, 10).Arm(Right, -20, 84, 8),
                Ride.Back(0, 4, -18).Head(-8, -58).Legs(56, 94, 0, 24).Arm(Left, 84, 78, 14).Arm(Right, -28, 76, 12)
            ),
            new Motion("BoardHop", 0.5f)
                .Key(0, Pose.Standing.Hips(12, 10).Legs(30, 60))
                .Key(0.4f, Ride.Lift(0.32f).Legs(70, 100, 10, 18).Arms(90, 60, 20))
                .Hit(0.75f, Low.Squash(0.86f))
                .Key(1, Ride),
            // The hand at the edge pulls the board round, the other one waves.
            new Motion("BoardJump", 0.75f)
                .Key(0, Low.Squash(0.84f).Arms(-20, 50, 20))
                .Key(0.14f, Ride.Squash(1.14f).Legs(14, 20, 20, 16).Arms(130, 60, 20))
                .Key(0.4f, Grab.Arm(Right, 0, 158, 10, shrug: 12).Turn("Root", 0, 48, 20))
                .Key(0.62f, Grab.Arm(Right, 10, 120, 20, shrug: 8).Turn("Root", 0, 34, 14))
                .Key(0.86f, Ride.Squash(1.06f).Arms(100, 84, 20))
                .Key(1, Ride.Squash(1.03f))
                .Lag(0.03f, "Head", "L Hand", "R Hand")
                .Free(),
            // The runner turns once round, together with his board.
            new Motion("BoardSpin", 0.75f)
                .Key(0, Low.Squash(0.84f).Turn("Root", 0, -10))
                .Key(0.15f, Ride.Squash(1.14f).Turn("Root", 0, 20))
                .Key(0.5f, Grab.Turn("Root", 0, 190))
                .Key(0.85f, Ride.Turn("Root", 0, 345))
                .Key(1, Ride.Turn("Root", 0, 360))
                .Free(),
            new Motion("Board" + BodyWeight.Landing, 0.4f)
                .Key(0, Ride.Squash(1.04f).Arms(70, 96, 20))
                .Hit(0.16f, Low.Back(44, -12).Squash(0.78f).Legs(84, 124, 0, 28).Arms(-10, 74, 16))
                .Key(0.55f, Ride.Back(8, -16).Squash(1.05f).Arms(60, 70, 20))
                .Key(1, Ride),
            new Motion("BoardDuck", 0.2f).Key(0, Ride).Hit(0.6f, Low.Squash(0.72f)).Key(1, Low.Squash(0.78f)),
            Loop("BoardDucked", 0.5f, Low.Squash(0.78f).Arms(-50, 60, 10), Low.Squash(0.75f).Arms(-56, 68, 8)),
        ];

    /// <summary>
    /// No key at 1 is needed: the loop leads from the pose at 0.5 back to the one at 0.
    /// </summary>
    static Motion Loop(string name, float seconds, Pose one, Pose other) =>
        new Motion(name, seconds, Wrap.Loop).Key(0, one).Key(0.5f, other).Lag(0.06f, "Head", "L Hand", "R Hand");
}
