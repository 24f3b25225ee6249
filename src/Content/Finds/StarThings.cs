/*
 * Models the four finds of the star category from painted solids, for FindList to draw, and offers
 * Sparkle, a flat star that MineThings uses too. Sparkle takes eight points round a circle, with
 * the even ones at the full radius and the odd ones at the waist, and returns them unpainted.
 */
namespace Content;

static class StarThings
{
    public static Shape Compass(Carver carver)
    {
        // The compass is built lying flat. Both needle halves are the same triangle, turned to 35
        // and 215 degrees, so they point opposite ways.
        var compass =
            carver.Revolve(12, (0.4f, 0), (0.42f, 0.05f), (0.4f, 0.11f)).Paint("C98A32")
            + carver.Revolve(12, (0.34f, 0.1f), (0.335f, 0.12f)).Paint("FFF6DC")
            + carver.Extrude(0.02f, 0, new(-0.05f, 0), new(0, 0.27f), new(0.05f, 0)).Turn(0, 90).Move(0, 0.135f, 0).Turn(35).Paint("E2363A")
            + carver
                .Extrude(0.02f, 0, new(-0.05f, 0), new(0, 0.27f), new(0.05f, 0))
                .Turn(0, 90)
                .Move(0, 0.135f, 0)
                .Turn(215)
                .Paint("3A4A6A")
            + carver.Ball(0.06f, 0.05f, 0.06f).Move(0, 0.13f, 0).Paint("E6A93A");
        for (int i = 0; i < 4; i++)
            compass += carver.Block(0.03f, 0.012f, 0.05f, 0).Move(0, 0.118f, 0.3f).Turn(i * 90).Paint("7A4A2A");
        // The case is tilted as a whole and then raised. The ring is added afterwards and so stays
        // upright; its ninth point repeats the first to close it.
        return compass.Turn(0, 58).Move(0, 0.4f, 0)
            + carver
                .Tube(
                    [
                        .. Enumerable
                            .Range(0, 9)
                            .Select(i => new Vector3(
                                MathF.Cos(i * MathF.Tau / 8) * 0.07f,
                                0.84f + MathF.Sin(i * MathF.Tau / 8) * 0.07f,
                                -0.1f
                            )),
                    ],
                    _ => 0.022f,
                    5
                )
                .Paint("E6A93A");
    }

    public static Shape Hourglass(Carver carver)
    {
        var disc = carver.Revolve(8, (0.29f, 0), (0.3f, 0.03f), (0.28f, 0.08f)).Paint("8A4A24");
        // In the pattern, and binds tighter than or: sand is below 0.2, or between 0.5 and 0.62. A
        // height of 0.55 is sand, while 0.3 and 0.7 are glass.
        var glass = carver
            .Revolve(8, (0.2f, 0.08f), (0.22f, 0.2f), (0.05f, 0.42f), (0.22f, 0.64f), (0.2f, 0.76f))
            .Paint((m, _, _) => Color.Hex(m.Y is < 0.2f or > 0.5f and < 0.62f ? "F2C25A" : "CFEFF4"));
        var post = carver.Revolve(6, (0.025f, 0.05f), (0.025f, 0.8f)).Paint("C98A32");
        // The same disc is foot and lid. The posts run from 0.05 to 0.8 and end inside both, as
        // the foot reaches up to 0.08 and the lid starts at 0.76.
        return disc + disc.Move(0, 0.76f, 0) + glass + post.Move(0.24f, 0, 0.08f).Twice() + post.Move(0, 0, -0.25f);
    }

    /// <summary>
    /// The tubes are stacked along the upright axis and overlap by 0.03, with wider rings over the
    /// joints, before one turn tilts them all.
    /// </summary>
    public static Shape Telescope(Carver carver) =>
        (
            carver.Revolve(8, (0.08f, -0.5f), (0.08f, -0.15f)).Paint("E6A93A")
            + carver.Revolve(8, (0.11f, -0.18f), (0.11f, 0.18f)).Paint("7A3A24")
            + carver.Revolve(8, (0.14f, 0.15f), (0.15f, 0.5f)).Paint("9A4E30")
            + carver.Revolve(8, (0.165f, 0.46f), (0.165f, 0.53f)).Paint("E6A93A")
            + carver.Revolve(8, (0.13f, 0.53f), (0.1f, 0.545f)).Paint("A0F0F4").Glow(0.4f)
            + carver.Revolve(8, (0.155f, 0.13f), (0.155f, 0.18f)).Paint("E6A93A")
            + carver.Revolve(8, (0.12f, -0.2f), (0.12f, -0.15f)).Paint("E6A93A")
            + carver.Revolve(8, (0.1f, -0.54f), (0.1f, -0.48f)).Paint("E6A93A")
        ).Turn(0, 35, 50);

    public static Shape Moonstone(Carver carver)
    {
        // A single outline for the crescent: the outer arc goes one way round and the inner arc,
        // centred at x 0.17, comes back. The inner arc at i = 0 would fall on the last outer
        // point, about (0.25, -0.31), and at i = 9 on the first, about (0.25, 0.31), so it takes
        // only 1 to 8 and no corner is doubled. Changing a radius or an angle means working out
        // these meeting points again.
        Vector2[] moon =
        [
            .. Enumerable.Range(0, 11).Select(i => new Vector2(MathF.Cos(0.9f + i * 0.448f), MathF.Sin(0.9f + i * 0.448f)) * 0.4f),
            .. Enumerable
                .Range(1, 8)
                .Select(i => new Vector2(0.17f + MathF.Cos(4.958f - i * 0.404f) * 0.323f, MathF.Sin(4.958f - i * 0.404f) * 0.323f)),
        ];
        return carver.Extrude(0.16f, 0, moon).Turn(0, 0, -15).Paint("BFE6FF").Glow(0.35f);
    }

    /// <summary>A flat star with four rays.</summary>
    /// <param name="waist">Its radius between them.</param>
    public static Shape Sparkle(Carver carver, float depth, float radius, float waist) =>
        carver.Extrude(
            depth,
            0,
            [
                .. Enumerable
                    .Range(0, 8)
                    .Select(i => new Vector2(MathF.Sin(i * MathF.PI / 4), MathF.Cos(i * MathF.PI / 4)) * (i % 2 == 0 ? radius : waist)),
            ]
        );
}
