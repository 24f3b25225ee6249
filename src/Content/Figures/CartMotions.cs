namespace Content;

/// <summary>What runners do in a mine cart: they crouch in it and hold on to its rim.</summary>
static class CartMotions
{
    /// <summary>Metres from the rails up to the boards of the cart.</summary>
    const float FloorHeight = 0.38f;

    static readonly Pose Sit = Pose
        .Standing.Feel(Mood.Delighted)
        .Hips(4)
        .Back(14)
        .Head(-12)
        .Legs(52, 84, 0, 10)
        .Arms(38, 62, 34)
        .Lift(FloorHeight);
    static readonly Pose Down = Sit.Feel(Mood.Startled).Back(58).Head(30).Legs(96, 128, 0, 12).Arms(120, 20, 80).Squash(0.82f);

    public static IEnumerable<Motion> All =>
        [
            new Motion("Cart", 0.7f, Wrap.Loop)
                .Key(0, Sit)
                .Key(0.25f, Sit.Squash(0.975f).Back(17, 3).Head(-15, -3))
                .Key(0.5f, Sit.Squash(1.01f).Back(13))
                .Key(0.75f, Sit.Squash(0.98f).Back(16, -3).Head(-14, 3))
                .Lag(0.04f, "Head"),
            new Motion("CartDuck", 1).Key(0, Sit).Hit(0.12f, Down.Squash(0.74f)).Key(0.25f, Down).Key(0.8f, Down).Key(1, Sit),
        ];
}
