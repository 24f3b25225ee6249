/*
 * Builds models of toys, each returned as one Shape. Parts are made around a convenient centre,
 * such as a hub or the middle of a drum, then turned there and only afterwards moved into place.
 * Flat parts come from Extrude, whose corners run clockwise here with x to the right and y up. The
 * methods share nothing.
 */
namespace Content;

static class ToyThings
{
    public static Shape Top(Carver carver) =>
        (
            carver.Revolve(12, (0.015f, 0), (0.33f, 0.3f), (0.38f, 0.4f)).Paint("E2403A")
            + carver.Revolve(12, (0.39f, 0.39f), (0.39f, 0.46f)).Paint("FFC23C")
            + carver.Revolve(12, (0.37f, 0.45f), (0.14f, 0.54f)).Paint("3E9AD8")
            + carver.Revolve(8, (0.05f, 0.52f), (0.045f, 0.78f)).Paint("F4EAD0")
            + carver.Ball(0.14f, 0.11f, 0.14f, 1, 0).Move(0, 0.75f, 0).Paint("E2403A")
        ).Turn(0, 10, -16);

    public static Shape Pinwheel(Carver carver)
    {
        var wheel = carver.Ball(0.1f, 0.1f, 0.1f, 1, 0).Centre().Move(0, 0, 0.07f).Paint("FFF4E0");
        string[] colors = ["E2403A", "FFC23C", "3EA8D8", "6FB83A"];
        // The index sets the angle, and four colours at 90 degrees close the circle; another
        // number of colours needs another step. The smaller pale triangle lies 0.03 in front of
        // its sail.
        foreach (var (i, color) in colors.Index())
            wheel +=
                carver.Extrude(0.03f, 0, new(0, 0), new(0.02f, 0.4f), new(0.27f, 0.27f)).Turn(0, 0, i * 90).Paint(color)
                + carver
                    .Extrude(0.03f, 0, new(0, 0), new(0.02f, 0.4f), new(0.11f, 0.2f))
                    .Move(0, 0, 0.03f)
                    .Turn(0, 0, i * 90)
                    .Paint("FFF4E0");
        // The wheel turns by 12 around its own hub before it is lifted to 0.62. In the other order
        // the hub would swing away from the stick.
        return carver.Block(0.06f, 0.75f, 0.06f, 0.01f).Move(0, -0.1f, -0.03f).Paint("9A5A2A") + wheel.Turn(0, 0, 12).Move(0, 0.62f, 0.03f);
    }

    /// <summary>A little drum on a stick, with two beads that beat it.</summary>
    public static Shape Rattle(Carver carver)
    {
        var bead =
            carver.Limb(new(0.27f, 0.02f, 0), new(0.44f, -0.12f, 0.08f), 0.014f, 0.014f).Paint("FFF4E0")
            + carver.Ball(0.11f, 0.11f, 0.11f, 1, 0).Centre().Move(0.46f, -0.15f, 0.09f).Paint("FFC23C");
        // Revolve builds around the upright axis, so each layer is turned by 90 to lay the drum on
        // its side. The body runs from -0.1 to 0.1 and therefore keeps its middle at the origin.
        var drum =
            carver.Revolve(12, (0.27f, -0.1f), (0.3f, 0), (0.27f, 0.1f)).Turn(0, 90).Paint("D8322A")
            + carver.Revolve(12, (0.265f, 0.095f), (0.25f, 0.12f)).Turn(0, 90).Paint("FFF0D0")
            + carver.Revolve(10, (0.11f, 0.115f), (0.1f, 0.13f)).Turn(0, 90).Paint("2E8AA8");
        return (
            drum.Move(0, 0.62f, 0)
            + bead.Twice().Move(0, 0.62f, 0)
            + carver.Block(0.07f, 0.5f, 0.07f, 0.015f).Move(0, -0.16f, 0).Paint("9A5A2A")
            + carver.Ball(0.11f, 0.1f, 0.11f, 1, 0).Move(0, -0.2f, 0).Paint("FFC23C")
        ).Turn(0, 0, -14);
    }

    public static Shape Kite(Carver carver)
    {
        // The four sails share these points, so moving one keeps the seams closed. The middle lies
        // on the line from left to right.
        Vector2 left = new(-0.4f, 0.56f),
            top = new(0, 0.95f),
            right = new(0.4f, 0.56f),
            end = new(0, 0),
            middle = new(0, 0.56f);
        var kite =
            carver.Extrude(0.03f, 0, left, top, middle).Paint("FFC23C")
            + carver.Extrude(0.03f, 0, top, right, middle).Paint("E2403A")
            + carver.Extrude(0.03f, 0, right, end, middle).Paint("FFC23C")
            + carver.Extrude(0.03f, 0, end, left, middle).Paint("E2403A")
            + carver.Ball(0.13f, 0.15f, 0.04f, 1, 0).Centre().Move(0.12f, 0.62f, 0.03f).Twice().Paint("FFFFFF")
            + carver.Ball(0.06f, 0.08f, 0.04f, 1, 0).Centre().Move(0.11f, 0.61f, 0.05f).Twice().Paint("2A1810")
            + carver.Tube([new(0, 0, 0), new(0.1f, -0.12f, 0), new(0, -0.24f, 0), new(0.12f, -0.36f, 0)], _ => 0.014f, 4).Paint("FFF4E0");
        // Bows for the tail, set close to the bends of the string at (0.1, -0.12) and (0, -0.24).
        // Twice must come before Turn and Move, while the triangle's tip is still at the origin,
        // or the halves would not meet in a knot.
        foreach (var (x, y, color) in (ReadOnlySpan<(float, float, string)>)[(0.09f, -0.12f, "3EA8D8"), (0.02f, -0.24f, "6FB83A")])
            kite += carver
                .Extrude(0.03f, 0, new(0, 0), new(0.12f, 0.06f), new(0.12f, -0.06f))
                .Twice()
                .Turn(0, 0, 20)
                .Move(x, y, 0.01f)
                .Paint(color);
        return kite.Turn(0, 0, -16);
    }
}
