/*
 * Models the four finds of the kitchen category from painted solids, for FindList to draw.
 */
namespace Content;

static class KitchenThings
{
    /// <summary>
    /// The cap is turned at the origin and then moved to (-0.3, 0.5), the thick end of the pod,
    /// where the stem also starts.
    /// </summary>
    public static Shape Chili(Carver carver) =>
        carver
            .Tube([new(-0.3f, 0.5f, 0), new(-0.1f, 0.42f, 0), new(0.12f, 0.26f, 0), new(0.24f, 0.04f, 0)], t => 0.12f * (1 - t * 0.9f), 7)
            .Paint("E22A1E")
        + carver.Revolve(6, (0.1f, 0), (0.08f, 0.05f)).Turn(0, 0, 72).Move(-0.3f, 0.5f, 0).Paint("4E9A2A")
        + carver.Tube([new(-0.32f, 0.51f, 0), new(-0.42f, 0.58f, 0), new(-0.44f, 0.68f, 0)], _ => 0.026f, 5).Paint("4E9A2A");

    public static Shape Bun(Carver carver)
    {
        var bun =
            carver.Revolve(10, (0.28f, 0), (0.4f, 0.08f), (0.38f, 0.2f), (0.16f, 0.36f), (0.06f, 0.42f)).Paint("FFF4E0")
            + carver.Revolve(10, (0.46f, -0.04f), (0.48f, 0.03f)).Paint("C9924A");
        // Eight folds at 45 degrees close the circle. Each is leaned and moved out before the last
        // turn, which carries it round the bun.
        for (int i = 0; i < 8; i++)
            bun += carver.Block(0.02f, 0.18f, 0.03f, 0).Turn(0, -52).Move(0, 0.26f, 0.24f).Turn(i * 45).Paint("E8D2B0");
        return bun;
    }

    /// <summary>
    /// The dark disc ends at 0.225, just above the wall's 0.22, so it shows as the inside of the
    /// pan.
    /// </summary>
    public static Shape Pan(Carver carver) =>
        carver.Revolve(12, (0.3f, 0), (0.4f, 0.05f), (0.42f, 0.22f)).Paint("D9803A")
        + carver.Revolve(12, (0.37f, 0.18f), (0.37f, 0.225f)).Paint("6A3418")
        + carver.Revolve(12, (0.43f, 0.2f), (0.43f, 0.235f)).Paint("F2A85A")
        + carver.Limb(new(0.4f, 0.19f, 0), new(0.85f, 0.32f, 0), 0.035f, 0.045f).Paint("5A3A24");

    public static Shape Dumpling(Carver carver)
    {
        var shape = carver.Ball(0.8f, 0.36f, 0.36f, 2, 0.02f).Bend(p => p with { Y = p.Y + p.X * p.X * 0.55f }).Paint("FFCF4A");
        // The pleats follow the bend of the body: x is i * 0.1, so x * x * 0.55 equals i * i *
        // 0.0055. Change both numbers together.
        for (int i = -3; i <= 3; i++)
            shape += carver.Ball(0.12f, 0.14f, 0.1f, 1, 0).Move(i * 0.1f, 0.28f + i * i * 0.0055f, 0).Paint("FFE08A");
        return shape;
    }
}
