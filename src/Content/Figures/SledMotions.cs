/*
 * Builds the motions of a figure that rides a sled. Two base poses, Ride and Flat, are laid out
 * once, and the keys vary them, so a change to Ride shows in all the motions here. Loops leave out
 * a key at 1 and run back into their first one, while the single motions come to rest in Ride or,
 * after the jump, in Ride with other arms.
 */
namespace Content;

/// <summary>What runners do on a sled: they lie back, feet first, and lift their heads to see where it goes.</summary>
static class SledMotions
{
    /// <summary>Metres from the ice up to the boards of the sled.</summary>
    const float DeckHeight = 0.16f;

    /// <summary>
    /// Motions start again from this one shared pose, so the code counts on calls such as Back or
    /// Lift leaving Ride itself as it was.
    /// </summary>
    static readonly Pose Ride = Pose
        .Standing.Feel(Mood.Delighted)
        .Hips(-62)
        .Back(14)
        .Head(34)
        .Legs(30, 18, -24, 10)
        .Arms(-8, 34, 22)
        .Lift(DeckHeight);
    static readonly Pose Flat = Pose
        .Standing.Feel(Mood.Strained)
        .Hips(-86)
        .Back(-2)
        .Head(10)
        .Legs(4, 4, 36, 4)
        .Arms(6, 8, 8)
        .Lift(DeckHeight);

    /// <summary>
    /// Each read builds the list anew. Key positions run from 0 to 1 whatever the number after the
    /// name. Heights in the jump are sums with DeckHeight (0.26, 0.40, 0.32) and follow a change to
    /// it, but the 0.42 of the hop is a plain number and does not. Leaning multiplies only the
    /// second and third numbers of Back and Head by side, so 1 gives Back(12, 10, 16) and -1 gives
    /// Back(12, -10, -16).
    /// </summary>
    public static IEnumerable<Motion> All =>
        [
            new Motion("Sled", 0.6f, Wrap.Loop)
                .Key(0, Ride)
                .Key(0.25f, Ride.Back(16, 4).Head(32, -4))
                .Key(0.5f, Ride.Hips(-60).Legs(33, 22, -24, 10))
                .Key(0.75f, Ride.Back(16, -4).Head(32, 4))
                .Lag(0.04f, "Head"),
            Leaning("SledLeft", 1),
            Leaning("SledRight", -1),
            new Motion("SledHop", 0.45f)
                .Key(0, Pose.Standing.Hips(10).Legs(30, 60))
                .Key(0.4f, Ride.Hips(-24).Lift(0.42f).Arms(120, 40, 20))
                .Hit(0.78f, Ride.Squash(0.86f))
                .Key(1, Ride),
            // The runner lets go and flies above his sled, and comes down on it with a thump.
            new Motion("SledJump", 0.7f)
                .Key(0, Ride.Feel(Mood.Strained).Back(26).Squash(0.8f).Arms(40, 20, 70))
                .Key(0.16f, Ride.Hips(-54).Squash(1.12f).Lift(DeckHeight + 0.1f).Arms(150, 30, 20).Legs(20, 6, 30, 8))
                .Key(
                    0.42f,
                    Ride.Hips(-58, 0, 8)
                        .Lift(DeckHeight + 0.24f)
                        .Leg(Side.Left, 70, 30, -20, 34)
                        .Leg(Side.Right, 40, 20, -20, 30)
                        .Arm(Side.Left, 166, 40, 10)
                        .Arm(Side.Right, 120, 70, 20)
                )
                .Key(
                    0.66f,
                    Ride.Hips(-60, 0, -8)
                        .Lift(DeckHeight + 0.16f)
                        .Leg(Side.Left, 40, 20, -20, 26)
                        .Leg(Side.Right, 70, 30, -20, 34)
                        .Arm(Side.Left, 120, 70, 20)
                        .Arm(Side.Right, 166, 40, 10)
                )
                .Key(1, Ride.Arms(60, 40, 30))
                .Lag(0.03f, "Head", "L Hand", "R Hand")
                .Free(),
            new Motion("Sled" + BodyWeight.Landing, 0.4f)
                .Hit(0.14f, Ride.Feel(Mood.Strained).Hips(-72).Back(34).Head(6).Squash(0.76f).Arms(16, 50, 40).Legs(52, 50, -20, 20))
                .Key(0.5f, Ride.Hips(-58).Back(8).Head(40).Squash(1.06f))
                .Key(1, Ride),
            new Motion("SledDuck", 1).Key(0, Ride).Hit(0.14f, Flat.Squash(0.92f)).Key(0.8f, Flat).Key(1, Ride),
        ];

    /// <summary>The whole body steers.</summary>
    static Motion Leaning(string name, int side) =>
        new Motion(name, 0.7f, Wrap.Loop)
            .Key(0, Ride.Back(12, side * 10, side * 16).Head(32, side * 12))
            .Key(0.5f, Ride.Hips(-60).Back(14, side * 12, side * 20).Head(30, side * 14))
            .Lag(0.05f, "Head");
}
