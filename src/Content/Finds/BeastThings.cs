/*
 * Models the four finds of the beast category, each as a sum of simple painted solids. FindList
 * holds these methods as delegates and calls them when it draws, and it also takes the picture
 * names from the method names.
 */
namespace Content;

static class BeastThings
{
    public static Shape Horn(Carver carver)
    {
        // The radius falls from 0.17 to about 0.012, so the tip stays just open. The clamp is
        // needed because Y * 1.6 passes 1 above a height of 0.625, and the horn goes on to 0.68.
        var horn = carver
            .Tube([new(-0.28f, 0, 0), new(0.05f, 0.08f, 0), new(0.28f, 0.34f, 0), new(0.26f, 0.68f, 0)], t => 0.17f * (1 - t * 0.93f), 7)
            .Paint((m, _, _) => Color.Lerp(Color.Hex("8A5A3C"), Color.Hex("FFF0C4"), Math.Clamp(m.Y * 1.6f, 0, 1)));
        // The ring is tilted while still at the origin and only then moved to the root of the
        // horn; the other way round it would swing off.
        return horn + carver.Revolve(7, (0.185f, -0.05f), (0.18f, 0.03f)).Turn(0, 0, -78).Move(-0.27f, 0, 0).Paint("5A3448");
    }

    public static Shape Tooth(Carver carver) =>
        carver
            .Tube([new(0, 0.75f, 0), new(-0.02f, 0.5f, 0), new(0.03f, 0.25f, 0), new(0.16f, 0, 0)], t => 0.17f * (1 - t * 0.92f) + 0.01f, 7)
            .Paint("FFF6E2")
        + carver.Revolve(7, (0.18f, 0.62f), (0.19f, 0.76f), (0.1f, 0.82f)).Paint("C9606A")
        + carver.Tube([new(-0.1f, 0.84f, 0), new(-0.25f, 1, 0), new(0.25f, 1, 0), new(0.1f, 0.84f, 0)], _ => 0.02f, 5).Paint("8A5528");

    public static Shape Footprint(Carver carver)
    {
        var pad = carver.Ball(0.3f, 0.24f, 0.08f, 1, 0.03f).Centre().Move(0, 0.3f, 0.13f);
        var toe = carver.Ball(0.12f, 0.16f, 0.07f, 1, 0).Centre();
        // The brackets keep the colour and glow on pad and toes, off the slab.
        return carver.Block(0.8f, 0.85f, 0.22f, 0.08f).Paint("A0907A")
            + (pad + toe.Move(0.07f, 0.54f, 0.12f).Twice() + toe.Turn(0, 0, -24).Move(0.21f, 0.46f, 0.12f).Twice())
                .Paint("3AD0C0")
                .Glow(0.3f);
    }

    public static Shape Egg(Carver carver)
    {
        var egg = carver.Revolve(10, (0.16f, 0), (0.3f, 0.12f), (0.33f, 0.3f), (0.24f, 0.56f), (0.08f, 0.72f)).Paint("9A7AC8");
        // Each spot is pushed out by out_ and then turned about the upright axis. out_ must follow
        // the shell: at a height of 0.48 its radius is about 0.268, so 0.26 sets the spot slightly
        // in.
        foreach (
            var (turn, y, out_, size) in (ReadOnlySpan<(float, float, float, float)>)
                [
                    (-20, 0.3f, 0.31f, 0.16f),
                    (25, 0.48f, 0.26f, 0.12f),
                    (50, 0.2f, 0.31f, 0.13f),
                    (-60, 0.46f, 0.27f, 0.13f),
                    (-5, 0.6f, 0.19f, 0.08f),
                ]
        )
            egg += carver.Ball(size, size, 0.06f, 1, 0.05f).Centre().Move(0, y, out_).Turn(turn).Paint("5AE0D0").Glow(0.4f);
        // Nine steps of 0.7 make 6.3, about one full circle in radians. Each straw spans 0.8, so
        // it passes the start of the next and leaves no gap.
        for (int i = 0; i < 9; i++)
            egg += carver
                .Limb(
                    new(MathF.Sin(i * 0.7f) * 0.34f, 0.02f, MathF.Cos(i * 0.7f) * 0.34f),
                    new(MathF.Sin(i * 0.7f + 0.8f) * 0.4f, 0.09f, MathF.Cos(i * 0.7f + 0.8f) * 0.4f),
                    0.035f,
                    0.03f,
                    5
                )
                .Paint(carver.Tint("B4894A", 0.12f));
        return egg;
    }
}
