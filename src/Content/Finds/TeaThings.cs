/*
 * Builds models of things for making tea, each returned as one Shape joined from painted solids.
 * The pairs given to Revolve are radius and height, from the bottom up, and neighbouring parts
 * overlap a little so that no gap shows between them. No state is shared.
 */
namespace Content;

static class TeaThings
{
    /// <summary>
    /// The colour depends on the height of a face's middle: only the top band, from 0.3 to 0.36,
    /// lies above 0.27.
    /// </summary>
    public static Shape Cup(Carver carver) =>
        carver
            .Revolve(10, (0.16f, 0), (0.2f, 0.04f), (0.3f, 0.3f), (0.31f, 0.36f))
            .Paint((m, _, _) => Color.Hex(m.Y > 0.27f ? "8A4A2A" : "C9825A"))
        + carver.Revolve(10, (0.27f, 0.33f), (0.26f, 0.365f)).Paint("7FA83A");

    public static Shape Whisk(Carver carver)
    {
        var whisk =
            carver.Revolve(8, (0.07f, 0.4f), (0.075f, 0.5f), (0.065f, 0.8f)).Paint("D9B36A")
            + carver.Revolve(8, (0.08f, 0.39f), (0.08f, 0.44f)).Paint("3A2A20");
        // As dense as a brush: a few thin tines would be the fingers of a skeleton.
        for (int i = 0; i < 30; i++)
            whisk += carver
                .Tube([new(0, 0.42f, 0.06f), new(0, 0.22f, 0.17f), new(0, 0.03f, 0.2f)], _ => 0.016f, 4)
                .Paint(i % 2 == 0 ? "D9B45A" : "B98A3A")
                .Turn(i * 12);
        // A solid core just inside the tines, with radius 0.14 against their 0.17 at height 0.22,
        // so that one cannot look through between them. It joins before the Turn to lean with the
        // rest.
        whisk += carver.Revolve(12, (0.17f, 0.05f), (0.14f, 0.22f), (0.05f, 0.4f)).Paint("8A6428");
        return whisk.Turn(0, 0, 18);
    }

    /// <summary>
    /// The spout begins at x 0.3, inside the wall, and thins from 0.07 to 0.035.
    /// </summary>
    public static Shape Pot(Carver carver) =>
        carver.Revolve(10, (0.2f, 0), (0.34f, 0.12f), (0.36f, 0.28f), (0.2f, 0.44f)).Paint("8A3E2A")
        + carver.Revolve(10, (0.2f, 0.43f), (0.21f, 0.46f), (0.08f, 0.52f)).Paint("A04E34")
        + carver.Ball(0.1f, 0.1f, 0.1f, 1, 0).Move(0, 0.51f, 0).Paint("A04E34")
        + carver.Tube([new(0.3f, 0.16f, 0), new(0.44f, 0.24f, 0), new(0.52f, 0.4f, 0)], t => 0.07f - t * 0.035f, 6).Paint("8A3E2A")
        + carver
            .Tube([new(-0.31f, 0.34f, 0), new(-0.5f, 0.34f, 0), new(-0.52f, 0.18f, 0), new(-0.33f, 0.12f, 0)], _ => 0.035f, 6)
            .Paint("8A3E2A");

    public static Shape Cake(Carver carver) =>
        (
            carver.Revolve(12, (0.36f, 0), (0.4f, 0.05f), (0.36f, 0.13f), (0.1f, 0.11f)).Paint((_, _, _) => carver.Tint("5A4A2A", 0.12f))
            + carver.Block(0.22f, 0.02f, 0.22f, 0).Turn(45).Move(0, 0.115f, 0).Paint("E2403A")
        )
            .Turn(0, 62)
            .Move(0, 0.4f, 0);
}
