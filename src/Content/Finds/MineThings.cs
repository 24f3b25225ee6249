/*
 * Models the four finds of the mine category from painted solids, for FindList to draw. The nugget
 * borrows its glints from StarThings.Sparkle, which leaves the paint to its caller.
 */
namespace Content;

static class MineThings
{
    public static Shape Cogwheel(Carver carver)
    {
        // The teeth have nine places, 40 degrees apart, and i runs from 1 to 8, so the place at
        // 150 degrees stays bare.
        var wheel =
            carver.Revolve(14, (0.31f, -0.06f), (0.31f, 0.06f)).Paint("D9803A")
            + carver.Revolve(12, (0.22f, 0.055f), (0.21f, 0.085f)).Paint("F2A85A")
            + carver.Revolve(8, (0.09f, 0.08f), (0.08f, 0.13f)).Paint("6A3418");
        // One tooth is missing.
        for (int i = 1; i < 9; i++)
            wheel += carver.Block(0.13f, 0.12f, 0.16f, 0.02f).Move(0, -0.06f, 0.35f).Turn(i * 40 + 150).Paint("D9803A");
        // The wheel is made lying down, then stood up and raised. Its teeth reach 0.35 + 0.08 =
        // 0.43 from the middle, so 0.42 puts it about on the ground.
        return wheel.Turn(0, 90).Move(0, 0.42f, 0);
    }

    /// <summary>
    /// Both flames are made round the origin and moved to the end of the spout at x 0.5. The inner
    /// one also comes forward by 0.06: at its widest it reaches 0.06 + 0.045 = 0.105, past the
    /// outer flame's 0.09, and so is not hidden inside it.
    /// </summary>
    public static Shape OilLamp(Carver carver) =>
        carver.Revolve(10, (0.2f, 0), (0.18f, 0.05f), (0.06f, 0.1f), (0.07f, 0.2f)).Paint("B4621E")
        + carver.Revolve(10, (0.1f, 0.19f), (0.3f, 0.28f), (0.3f, 0.38f), (0.14f, 0.46f)).Paint("E6A93A")
        + carver.Limb(new(0.24f, 0.32f, 0), new(0.5f, 0.45f, 0), 0.08f, 0.05f).Paint("E6A93A")
        + carver
            .Tube([new(-0.26f, 0.4f, 0), new(-0.46f, 0.42f, 0), new(-0.46f, 0.24f, 0), new(-0.28f, 0.28f, 0)], _ => 0.03f, 6)
            .Paint("B4621E")
        + carver.Revolve(6, (0.04f, 0.45f), (0.09f, 0.54f), (0.06f, 0.64f), (0.004f, 0.8f)).Move(0.5f, 0, 0).Paint("FF9A2E").Glow(0.8f)
        + carver.Revolve(6, (0.02f, 0.47f), (0.045f, 0.54f), (0.004f, 0.66f)).Move(0.5f, 0, 0.06f).Paint("FFF2A0").Glow()
        + carver.Ball(0.1f, 0.1f, 0.1f, 1, 0).Move(0, 0.45f, 0).Paint("B4621E");

    public static Shape Amethyst(Carver carver)
    {
        var cluster = carver.Rock(0.72f, 0.26f, 0.56f).Paint("6E6480");
        // The paint comes before the scale, so small crystals run through the same colours as the
        // large one. The lean comes before the move, so each crystal tilts about its foot. Leans
        // have the opposite sign to x, which makes the two sides tilt opposite ways.
        foreach (
            var (x, z, lean, size) in (ReadOnlySpan<(float, float, float, float)>)
                [
                    (0, -0.04f, 0, 1),
                    (0.16f, 0.04f, -22, 0.72f),
                    (-0.17f, 0.02f, 24, 0.78f),
                    (0.06f, 0.16f, -8, 0.5f),
                    (-0.08f, 0.17f, 12, 0.42f),
                ]
        )
            cluster += carver
                .Revolve(6, (0.1f, 0), (0.13f, 0.5f), (0.006f, 0.72f))
                .Paint((middle, _, _) => Color.Lerp(Color.Hex("7A3AC8"), Color.Hex("E2B4FF"), Math.Clamp(middle.Y * 1.5f, 0, 1)))
                .Glow(0.25f)
                .Scale(size)
                .Turn(0, 0, lean)
                .Move(x, 0.14f, z);
        return cluster;
    }

    public static Shape Nugget(Carver carver)
    {
        var gold = carver.Ball(0.72f, 0.5f, 0.54f, 1, 0.2f).Paint(Color.Hex("E08A1E"), Color.Hex("FFD84A"));
        foreach (var (x, y, z, size) in (ReadOnlySpan<(float, float, float, float)>)[(0.24f, 0.3f, 0.04f, 0.3f), (-0.2f, 0.34f, 0, 0.26f)])
            gold += carver.Ball(size, size, size, 1, 0.2f).Move(x, y, z).Paint("FFD84A");
        // The glints stand at z 0.3, just in front of the nugget, whose half depth is 0.27.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(0.32f, 0.62f, 0.16f), (-0.26f, 0.2f, 0.1f)])
            gold += StarThings.Sparkle(carver, 0.02f, size, size * 0.25f).Move(x, y, 0.3f).Paint("FFFBE0").Glow();
        return gold;
    }
}
