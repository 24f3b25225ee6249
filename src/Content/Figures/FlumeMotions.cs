namespace Content;

/// <summary>What runners do in a channel of running water: they shoot down it on their backs, and dive flat.</summary>
static class FlumeMotions
{
    static readonly Pose Sit = Pose.Standing.Feel(Mood.Delighted).Hips(-52).Back(20).Head(26).Legs(34, 22, -30, 14).Arms(118, 62, 18);

    /// <summary>Face, belly and toes stay above the water: of a runner below it only the cap would be seen.</summary>
    static readonly Pose Flat = Pose.Standing.Feel(Mood.Strained).Hips(-84).Back(-4).Head(14).Legs(12, 0, 40, 4).Arms(8, 10, 6).Lift(0.2f);

    public static IEnumerable<Motion> All =>
        [
            new Motion("Flume", 0.9f, Wrap.Loop)
                .Key(0, Sit)
                .Key(0.25f, Sit.Back(24, 8).Arm(Side.Left, 136, 48, 26).Arm(Side.Right, 96, 74, 12))
                .Key(0.5f, Sit.Hips(-49).Legs(40, 30, -30, 14))
                .Key(0.75f, Sit.Back(24, -8).Arm(Side.Left, 96, 74, 12).Arm(Side.Right, 136, 48, 26))
                .Lag(0.05f, "Head", "L Hand", "R Hand"),
            new Motion("FlumeHop", 0.45f)
                .Key(0, Pose.Standing.Feel(Mood.Startled).Hips(10).Legs(30, 60))
                .Key(0.4f, Sit.Hips(-20).Lift(0.3f).Arms(150, 40, 10))
                .Hit(0.78f, Sit.Squash(0.86f))
                .Key(1, Sit),
            new Motion("FlumeDive", 0.22f).Key(0, Sit).Key(0.5f, Flat.Arms(90, 20, 10)).Key(1, Flat),
            new Motion("FlumeDived", 0.5f, Wrap.Loop).Key(0, Flat).Key(0.5f, Flat.Legs(18, 4, 40, 4).Arms(14, 14, 8)),
        ];
}
