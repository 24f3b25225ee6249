/*
 * Builds five clips of movement from key poses, three of them loops (run, idle and roll) and two
 * played once (jump and taunt). Each property chains calls on a new Motion, which stores the poses
 * at shares of its length; Motion.Record later turns them into curves and samples those onto a
 * figure's bones. Every pose grows from Pose.Standing or from the shared Squat, and since each
 * pose call answers a new Pose, neither is altered by the clips that use it. A call replaces all
 * three angles of its joint rather than adding to them, and a joint that a key leaves out, such as
 * the jaw, returns to what the starting pose says.
 */
using static Content.Side;

namespace Content;

/// <summary>How an izodod moves.</summary>
public static class IzododMotions
{
    // On its knuckles: the back level, the head lifted out of it.
    static readonly Pose Squat = Pose.Standing.Hips(38).Back(22).Head(-48).Legs(52, 62, 0, 14, 14).Arms(64, 16, 14);

    /// <summary>
    /// Each read builds all five motions anew, so a caller that adds keys or marks to one changes
    /// only its own copy.
    /// </summary>
    public static IEnumerable<Motion> All => [Run, Idle, Jump, Taunt, Roll];

    // A gallop: both paws land, the body vaults over them, the feet land where the paws were.
    static Motion Run =>
        new Motion("Run01", 0.58f, Wrap.Loop)
            .Key(
                0,
                Pose.Standing.Hips(62, 0, 4)
                    .Back(14, 0, 4)
                    .Head(-62, 0, -6)
                    .Turn("Jaw", 8)
                    .Squash(0.97f)
                    .Leg(Left, -16, 50, 60, 12)
                    .Leg(Right, -4, 60, 60, 12)
                    .Arm(Left, 108, 12, 6)
                    .Arm(Right, 92, 12, 14)
            )
            .Key(
                0.2f,
                Pose.Standing.Hips(66, 0, -2)
                    .Back(34, 0, -2)
                    .Head(-74, 0, 4)
                    .Turn("Jaw", 14)
                    .Squash(0.92f)
                    .Leg(Left, 62, 104, 30, 14)
                    .Leg(Right, 76, 108, 30, 14)
                    .Arm(Left, 72, 14, 20)
                    .Arm(Right, 58, 14, 26)
            )
            .Key(
                0.46f,
                Pose.Standing.Hips(36, 0, -4)
                    .Back(30, 0, -4)
                    .Head(-44, 0, 5)
                    .Turn("Jaw", 24)
                    .Squash(0.93f)
                    .Leg(Left, 74, 60, -8, 14)
                    .Leg(Right, 60, 62, 0, 14)
                    .Arm(Left, 18, 22, 34)
                    .Arm(Right, 4, 22, 40)
            )
            .Key(
                0.72f,
                Pose.Standing.Hips(44, 0, 2)
                    .Back(-8, 0, 2)
                    .Head(-34, 0, -3)
                    .Turn("Jaw", 30)
                    .Squash(1.06f)
                    .Lift(0.24f)
                    .Leg(Left, -20, 24, 50, 10)
                    .Leg(Right, -34, 26, 56, 10)
                    .Arm(Left, 96, 24, 46)
                    .Arm(Right, 80, 24, 50)
            )
            .Lag(0.03f, "Head", "L Hand", "R Hand")
            .Mark(0.01f, "HandHitGroundEvent")
            .Mark(0.46f, "FeetHitGroundEvent");

    // The izodod sniffs, looks from one side to the other and scratches the ground.
    static Motion Idle =>
        new Motion("Idle01", 2.4f, Wrap.Loop)
            .Key(0, Squat)
            .Key(0.18f, Squat.Back(18, -8).Head(-44, -26, 10).Turn("Jaw", 4).Squash(1.03f))
            .Key(0.3f, Squat.Back(20, -8).Head(-50, -28, 14).Turn("Jaw", 14))
            .Key(0.38f, Squat.Back(18, -8).Head(-44, -26, 10).Turn("Jaw", 2).Squash(1.03f))
            .Key(0.6f, Squat.Back(22, 10).Head(-46, 30, -12).Turn("Jaw", 6).Squash(0.97f).Arm(Right, 96, 22, 50))
            .Key(0.72f, Squat.Back(26, 10).Head(-50, 26, -10).Turn("Jaw", 18).Squash(0.96f).Arm(Right, 58, 18, 10))
            .Key(0.84f, Squat.Back(22, 4).Head(-48, 10, -4).Squash(1.02f).Arm(Right, 84, 20, 40))
            .Lag(0.07f, "Head", "L Forearm", "R Forearm");

    /// <summary>
    /// Free keeps Record from grounding the figure, so the hips stay at standing height and bent
    /// legs draw the feet up instead of lowering the body. With no wrap given it plays once, and
    /// the head's lag of 0.03 s is clamped at the start: it holds the first key until then.
    /// </summary>
    static Motion Jump =>
        new Motion("Jump01", 0.68f)
            .Key(0, Pose.Standing.Hips(30).Back(26).Head(-40).Squash(0.88f).Legs(60, 70, 0, 14).Arms(-10, 24, 40))
            .Key(0.22f, Pose.Standing.Hips(34).Back(-14).Head(-30).Turn("Jaw", 34).Squash(1.12f).Legs(-26, 20, 50, 10).Arms(140, 34, 16))
            .Key(0.6f, Pose.Standing.Hips(50).Back(16).Head(-52).Turn("Jaw", 26).Squash(1.02f).Legs(56, 96, 30, 20).Arms(124, 50, 20))
            .Key(1, Pose.Standing.Hips(60).Back(14).Head(-60).Turn("Jaw", 8).Legs(10, 60, 40, 12).Arms(104, 14, 8))
            .Lag(0.03f, "Head")
            .Free();

    // The izodod snatches, rears up and shakes its catch in both raised fists, whichever holds it.
    static Motion Taunt =>
        new Motion("Taunt01", 2.6f)
            .Key(0, Squat.Arms(50, 30, 40))
            .Hit(0.08f, Pose.Standing.Hips(26).Back(34).Head(-36).Turn("Jaw", 10).Squash(0.88f).Legs(56, 74, 0, 18, 12).Arms(70, 30, 10))
            .Key(0.22f, Roar(1.08f, 0, 40))
            .Key(0.32f, Roar(0.97f, 9, 46))
            .Key(0.4f, Roar(1.04f, -9, 38))
            .Key(0.48f, Roar(0.97f, 9, 46))
            .Key(0.56f, Roar(1.04f, -9, 38))
            .Key(0.64f, Roar(0.98f, 7, 44))
            .Key(0.76f, Roar(1, 0, 12).Head(10, 34, 14))
            .Key(0.88f, Roar(1, 0, 10).Head(8, 30, 16))
            .Key(1, Roar(0.99f, 0, 6).Head(4, 0, 0))
            .Lag(0.03f, "Head", "L Forearm", "R Forearm");

    /// <summary>
    /// The head undoes the sway: at 9 the hips roll 4.5 and the back leans 9, 13.5 together, and
    /// the head leans -13.5; its turn of -9 likewise meets the back's 9. The arms part to 173 and
    /// 155. A later Head call drops this balance, so Taunt makes one only where sway is 0. The
    /// squash must be above 0, as its root divides the width.
    /// </summary>
    static Pose Roar(float squash, float sway, float jaw) =>
        Pose
            .Standing.Hips(-4, 0, sway * 0.5f)
            .Back(-10, sway, sway)
            .Head(-14, -sway, -sway * 1.5f)
            .Turn("Jaw", jaw)
            .Squash(squash)
            .Legs(16, 26, 0, 16, 14)
            .Arm(Left, 164 + sway, 20, 34, shrug: 10)
            .Arm(Right, 164 - sway, 20, 34, shrug: 10);

    // Curled up like a boulder.
    static Motion Roll =>
        new Motion("Roll01", 0.62f, Wrap.Loop)
            .Key(0, Ball(0))
            .Key(0.25f, Ball(90))
            .Key(0.5f, Ball(180))
            .Key(0.75f, Ball(270))
            .Key(0.999f, Ball(359.64f));

    /// <summary>
    /// Curves blend plain numbers, so the angle has to climb through 90, 180 and 270 without
    /// wrapping. Roll's last key is 0.999 of 360, or 359.64; the fall back to 0 then takes about
    /// 0.6 ms, less than one of its 19 frames. The remainder by 180 picks the squash: 0.95 at 0 and
    /// 180, 1.03 at 90 and 270.
    /// </summary>
    static Pose Ball(float turned) =>
        Pose.Standing.Hips(turned).Back(88).Head(44).Legs(112, 128, 30, 12).Arms(66, 10, 96, 30).Squash(turned % 180 < 1 ? 0.95f : 1.03f);
}
