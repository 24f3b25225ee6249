/*
 * Models the four finds of the music category from painted solids, for FindList to draw. Long or
 * round things are built along the upright axis, where their parts are easy to place, and turned
 * as a whole afterwards.
 */
namespace Content;

static class MusicThings
{
    public static Shape Flute(Carver carver)
    {
        var flute = carver.Revolve(8, (0.055f, -0.55f), (0.055f, 0.55f)).Paint("C9A24A");
        foreach (float y in (float[])[-0.5f, -0.12f, 0.24f, 0.48f])
            flute += carver.Revolve(8, (0.062f, y), (0.062f, y + 0.04f)).Paint("7A3A1E");
        // Six holes from -0.38 to 0.12. Their middles lie at 0.052, just under the tube's radius
        // of 0.055, so part of each stands out.
        for (int i = 0; i < 6; i++)
            flute += carver.Ball(0.04f, 0.05f, 0.03f, 1, 0).Centre().Move(0, -0.38f + i * 0.1f, 0.052f).Paint("3A1E10");
        // Only the flute is turned; the tassel is added after that and keeps its own upright
        // coordinates.
        return flute.Turn(0, 0, 52)
            + carver
                .Tube([new(0.36f, 0.3f, 0.02f), new(0.42f, 0.1f, 0.04f), new(0.4f, -0.08f, 0.02f)], t => 0.012f + t * 0.03f, 5)
                .Paint("E2363A");
    }

    public static Shape Drum(Carver carver)
    {
        var drum =
            carver.Revolve(10, (0.34f, 0), (0.38f, 0.2f), (0.34f, 0.42f)).Paint("C23A2A")
            + carver.Revolve(10, (0.345f, 0.42f), (0.33f, 0.45f)).Paint("F6E6C4")
            + carver.Revolve(10, (0.36f, 0), (0.365f, 0.05f)).Paint("E6A93A")
            + carver.Revolve(10, (0.365f, 0.37f), (0.36f, 0.42f)).Paint("E6A93A");
        // Ten studs at 36 degrees go once round. The drum's radius at this height is about 0.356,
        // so 0.365 keeps them on the surface.
        for (int i = 0; i < 10; i++)
            drum += carver.Ball(0.045f, 0.045f, 0.03f).Centre().Move(0, 0.33f, 0.365f).Turn(i * 36).Paint("FFE07A");
        var stick =
            carver.Limb(new(-0.3f, 0.5f, 0.1f), new(0.25f, 0.62f, -0.05f), 0.022f, 0.022f).Paint("8A5528")
            + carver.Ball(0.1f, 0.1f, 0.1f, 1, 0).Centre().Move(-0.32f, 0.5f, 0.1f).Paint("FFF4E0");
        return drum + stick;
    }

    /// <summary>
    /// The handle is half a ring: i * PI / 6 runs from 0 to PI, and the arc rises from 0.53 to
    /// 0.65. Its feet start below the bell's top at 0.54, so no gap shows.
    /// </summary>
    public static Shape Bell(Carver carver) =>
        carver.Revolve(10, (0.36f, 0), (0.34f, 0.05f), (0.24f, 0.28f), (0.2f, 0.48f), (0.08f, 0.54f)).Paint("D98A2E")
        + carver.Revolve(10, (0.375f, -0.02f), (0.37f, 0.04f)).Paint("F2B45A")
        + carver.Revolve(10, (0.262f, 0.22f), (0.256f, 0.26f)).Paint("F2B45A")
        + carver.Ball(0.14f, 0.14f, 0.14f, 1, 0).Move(0, -0.12f, 0).Paint("8A4A18")
        + carver
            .Tube(
                [
                    .. Enumerable
                        .Range(0, 7)
                        .Select(i => new Vector3(MathF.Cos(i * MathF.PI / 6) * 0.09f, 0.53f + MathF.Sin(i * MathF.PI / 6) * 0.12f, 0)),
                ],
                _ => 0.025f,
                5
            )
            .Paint("B4621E");

    /// <summary>
    /// Disc and boss are stood up first and raised by the same 0.44, which keeps them on one axis.
    /// The strings run from 0.77, near the disc's edge, to 0.89, just into the beam that begins at
    /// 0.88.
    /// </summary>
    public static Shape Gong(Carver carver) =>
        carver.Revolve(14, (0.36f, 0), (0.36f, 0.05f), (0.3f, 0.07f)).Turn(0, 90).Move(0, 0.44f, 0).Paint("F6B93A")
        + carver.Revolve(12, (0.12f, 0.06f), (0.08f, 0.11f)).Turn(0, 90).Move(0, 0.44f, 0).Paint("FFDE7A")
        + carver.Block(0.07f, 0.98f, 0.08f, 0.02f).Move(0.48f, -0.05f, 0).Twice().Paint("A82A22")
        + carver.Block(1.14f, 0.08f, 0.1f, 0.02f).Move(0, 0.88f, 0).Paint("C23A2A")
        + carver.Block(0.12f, 0.06f, 0.3f, 0.015f).Move(0.48f, -0.08f, 0).Twice().Paint("C23A2A")
        + carver.Block(0.015f, 0.12f, 0.015f, 0).Move(0.16f, 0.77f, 0.02f).Twice().Paint("FFF4E0");
}
