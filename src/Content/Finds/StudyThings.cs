/*
 * Builds models of writing things and returns them as Shape values. A method asks the carver for
 * simple solids, paints and places them, and joins them with +, so nothing is kept between calls.
 * Where a whole model is tilted, the Turn comes after the joining, because the numbers of the
 * parts are meant for an upright or flat model.
 */
namespace Content;

static class StudyThings
{
    public static Shape Brush(Carver carver) =>
        (
            carver.Revolve(8, (0.052f, 0.1f), (0.058f, 0.62f)).Paint("9A4E28")
            + carver.Revolve(8, (0.064f, 0.6f), (0.05f, 0.68f)).Paint("E6A93A")
            + carver.Revolve(8, (0.075f, 0.04f), (0.07f, 0.14f)).Paint("E6A93A")
            + carver.Revolve(8, (0.085f, -0.14f), (0.095f, -0.06f), (0.07f, 0.05f)).Paint("FFF4E0")
            + carver.Revolve(8, (0.004f, -0.36f), (0.06f, -0.22f), (0.087f, -0.13f)).Paint("2A2A3A")
            + carver
                .Tube([new(0, 0.67f, 0), new(0.07f, 0.76f, 0), new(0, 0.84f, 0), new(-0.07f, 0.76f, 0), new(0, 0.67f, 0)], _ => 0.014f, 4)
                .Paint("E2363A")
        ).Turn(0, 0, -38);

    /// <summary>
    /// Ring, pool and stick are laid on a level slab, and only then does the Turn by 56 tip them
    /// all together. The pool ends at 0.16, just above the ring's 0.15, so that its dark top shows.
    /// </summary>
    public static Shape Inkstone(Carver carver) =>
        (
            carver.Block(0.7f, 0.13f, 0.82f, 0.05f).Paint("5E6A84")
            + carver.Revolve(14, (0.29f, 0.12f), (0.28f, 0.15f)).Move(0, 0, 0.06f).Paint("8A98B4")
            + carver.Revolve(14, (0.24f, 0.14f), (0.235f, 0.16f)).Move(0, 0, 0.06f).Paint("1E1C2C")
            + carver.Ball(0.1f, 0.02f, 0.05f, 1, 0).Turn(30).Move(-0.09f, 0.155f, -0.02f).Paint("8FA8E8")
            + (
                carver.Block(0.11f, 0.09f, 0.4f, 0.015f).Paint("2E2A3E")
                + carver.Block(0.115f, 0.094f, 0.12f, 0).Move(0, 0, 0.05f).Paint("FFC23C")
            )
                .Turn(62)
                .Move(0.1f, 0.155f, -0.24f)
        )
            .Turn(0, 56)
            .Move(0, 0.4f, 0);

    public static Shape Fan(Carver carver)
    {
        var fan = carver.Ball(0.1f, 0.1f, 0.1f, 1, 0).Centre().Paint("E6A93A");
        // Nine ribs stand from -64 to 64 degrees. A panel spans about 16.4 degrees, twice the
        // arctangent of 0.115 / 0.8, so neighbours just overlap at a step of 16, and a larger step
        // would open gaps. For an odd negative i the remainder is -1, which still counts as odd
        // here.
        for (int i = -4; i <= 4; i++)
            fan += (
                carver.Extrude(0.02f, 0, new(-0.015f, 0), new(-0.05f, 0.36f), new(0.05f, 0.36f), new(0.015f, 0)).Paint("9A4E28")
                + carver
                    .Extrude(0.03f, 0, new(-0.045f, 0.3f), new(-0.115f, 0.8f), new(0.115f, 0.8f), new(0.045f, 0.3f))
                    .Paint(i % 2 == 0 ? "FFF6E2" : "F2DCB4")
                // Hills under a golden sun.
                + carver
                    .Extrude(0.04f, 0, new(-0.05f, 0.34f), new(-0.078f, 0.5f), new(0.078f, i % 2 == 0 ? 0.5f : 0.6f), new(0.05f, 0.34f))
                    .Paint(i % 2 == 0 ? "3E9A8A" : "5AB8A0")
            ).Turn(0, 0, i * 16);
        return fan
            + carver.Ball(0.15f, 0.15f, 0.04f, 1, 0).Centre().Move(0.2f, 0.62f, 0.025f).Paint("F2B03A")
            + carver.Limb(new(0, -0.04f, 0), new(0.05f, -0.2f, 0), 0.012f, 0.04f, 5).Paint("E2363A");
    }

    /// <summary>Of jade, with a small lion that guards it.</summary>
    public static Shape Seal(Carver carver)
    {
        var mane = carver.Ball(0.34f, 0.32f, 0.24f, 1, 0.12f).Centre().Paint("3E9A70");
        // Modelled around the same centre as the mane, so that one Move can lift both onto the
        // lion's body. Eyes and ears are given for one side, and Twice supplies the other.
        var face =
            carver.Ball(0.24f, 0.22f, 0.2f, 1, 0).Centre().Move(0, 0, 0.07f).Paint("8FE8B8")
            + carver.Ball(0.12f, 0.08f, 0.08f, 1, 0).Centre().Move(0, -0.04f, 0.16f).Paint("C9FFE0")
            + carver.Block(0.035f, 0.045f, 0.02f, 0).Move(0.055f, 0.01f, 0.165f).Twice().Paint("1E3A2E")
            + carver.Ball(0.08f, 0.09f, 0.05f, 0, 0).Centre().Move(0.11f, 0.15f, 0.02f).Twice().Paint("5AC890");
        return carver.Block(0.56f, 0.3f, 0.5f, 0.04f).Paint("5AC890")
            + carver.Block(0.58f, 0.07f, 0.52f, 0.01f).Move(0, -0.02f, 0).Paint("E2363A")
            + carver.Ball(0.32f, 0.24f, 0.4f, 1, 0.03f).Move(0, 0.27f, -0.04f).Paint("5AC890")
            + (mane + face).Move(0, 0.56f, 0.1f);
    }
}
