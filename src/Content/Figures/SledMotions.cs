namespace Content;

/// <summary>What runners do on a sled: they lie back, feet first, and lift their heads to see where it goes.</summary>
static class SledMotions
{
    /// <summary>Metres from the ice up to the boards of the sled.</summary>
    const float DeckHeight = 0.16f;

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
            new Motion("SledJump", 0.7f)
                .Key(0, Ride.Squash(0.9f))
                .Key(0.2f, Ride.Hips(-50).Squash(1.06f).Arms(140, 40, 40))
                .Key(0.7f, Ride.Hips(-56).Legs(46, 30, -20, 26).Arms(150, 30, 46))
                .Key(1, Ride)
                .Free(),
            new Motion("SledDuck", 1).Key(0, Ride).Hit(0.14f, Flat.Squash(0.92f)).Key(0.8f, Flat).Key(1, Ride),
        ];

    /// <summary>The whole body steers.</summary>
    static Motion Leaning(string name, int side) =>
        new Motion(name, 0.7f, Wrap.Loop)
            .Key(0, Ride.Back(12, side * 10, side * 16).Head(32, side * 12))
            .Key(0.5f, Ride.Hips(-60).Back(14, side * 12, side * 20).Head(30, side * 14))
            .Lag(0.05f, "Head");
}
