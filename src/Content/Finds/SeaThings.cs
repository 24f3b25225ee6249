/*
 * Models the four finds of the sea category from painted solids, for FindList to draw.
 */
namespace Content;

static class SeaThings
{
    public static Shape Shell(Carver carver)
    {
        var shell = carver.Block(0.24f, 0.1f, 0.08f, 0.02f).Paint("E28A7A");
        // Nine ribs fan out to 0.92 radians on either side. Their tips are about 0.13 apart and
        // 0.17 thick, so they overlap into one shell. The remainder of a negative odd number is -1
        // in C#, and the test for 0 keeps the colours alternating on both sides.
        for (int i = -4; i <= 4; i++)
            shell += carver
                .Limb(new(0, 0.06f, 0.02f), new(MathF.Sin(i * 0.23f) * 0.58f, 0.06f + MathF.Cos(i * 0.23f) * 0.58f, 0), 0.03f, 0.085f)
                .Paint(i % 2 == 0 ? "F7B49A" : "FFE2CC");
        return shell;
    }

    public static Shape Starfish(Carver carver)
    {
        var star = carver.Ball(0.3f, 0.3f, 0.2f, 1, 0.04f).Centre().Paint("F2762A");
        // An arm and its two bumps are built pointing up, then turned together, five times 72
        // degrees with a tilt of 8.
        for (int i = 0; i < 5; i++)
            star += (
                carver.Limb(default, new(0, 0.42f, 0), 0.13f, 0.04f).Paint("F2762A")
                + carver.Ball(0.06f, 0.06f, 0.05f).Centre().Move(0, 0.2f, 0.11f).Paint("FFD28A")
                + carver.Ball(0.045f, 0.045f, 0.04f).Centre().Move(0, 0.32f, 0.08f).Paint("FFD28A")
            ).Turn(0, 0, i * 72 + 8);
        return star;
    }

    /// <summary>
    /// The ring takes nine points for eight steps, so that the last falls on the first and closes
    /// it. The arms are the lower half of a circle round (0, 0.38): from (-0.38, 0.38) down through
    /// the foot of the shank at the origin and up to (0.38, 0.38), where the flukes sit.
    /// </summary>
    public static Shape Anchor(Carver carver) =>
        carver.Block(0.09f, 0.72f, 0.09f, 0.02f).Paint("5F7484")
        + carver.Block(0.4f, 0.07f, 0.08f, 0.02f).Move(0, 0.54f, 0).Paint("8A6238")
        + carver
            .Tube(
                [
                    .. Enumerable
                        .Range(0, 9)
                        .Select(i => new Vector3(MathF.Cos(i * MathF.Tau / 8) * 0.1f, 0.8f + MathF.Sin(i * MathF.Tau / 8) * 0.1f, 0)),
                ],
                _ => 0.03f,
                5
            )
            .Paint("7F94A4")
        + carver
            .Tube(
                [
                    .. Enumerable
                        .Range(0, 9)
                        .Select(i => new Vector3(
                            MathF.Cos(MathF.PI + i * MathF.PI / 8) * 0.38f,
                            0.38f + MathF.Sin(MathF.PI + i * MathF.PI / 8) * 0.38f,
                            0
                        )),
                ],
                _ => 0.05f,
                6
            )
            .Paint("5F7484")
        + carver.Extrude(0.08f, 0, new(-0.1f, 0), new(0, 0.16f), new(0.1f, 0)).Move(0.38f, 0.36f, 0).Twice().Paint("5F7484");

    public static Shape Pearl(Carver carver)
    {
        // One half serves twice. Turned over, it has to be raised by its own height of 0.15 to
        // rest on the ground as the lower shell; the upper one is tipped by 68 degrees and set
        // behind.
        var half = carver.Revolve(10, (0.42f, 0), (0.4f, 0.06f), (0.24f, 0.15f)).Paint("B48ACC");
        return half.Turn(0, 180).Move(0, 0.15f, 0)
            + half.Turn(0, -68).Move(0, 0.5f, -0.34f)
            + carver.Revolve(10, (0.36f, 0.13f), (0.34f, 0.17f)).Paint("F4DCF0")
            + carver.Ball(0.26f, 0.26f, 0.26f, 2, 0).Move(0, 0.14f, 0.05f).Paint("2E2A44")
            + carver.Ball(0.06f, 0.06f, 0.04f).Move(-0.05f, 0.31f, 0.13f).Paint("FFFFFF");
    }
}
