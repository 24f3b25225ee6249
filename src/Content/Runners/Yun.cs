/*
 * Builds two looks of one runner, which differ only in name and two colours. The public methods
 * pick these and hand them to the private Build, where Person makes the shared body in stages:
 * trunk, limbs, head, hair. After that the braid, cap, goggles and sails go onto the same figure,
 * shaped by the same carver. A loose bone is added before the pieces that name it, and the
 * figure's own Build comes last.
 */
namespace Content;

/// <summary>Yun, who would rather fly: pink and white, with goggles and the folded sails of her glider.</summary>
static class Yun
{
    const string Hair = "F2D27A",
        Leather = "7A4A2A";

    public static Figure Build() => Build("Yun", main: "EE4F8E", trim: "FDF3EC");

    /// <summary>Dressed for storms: sails of dark blue and lightning.</summary>
    public static Figure Storm() => Build("Storm", main: "2E5FA8", trim: "FFE27A");

    static Figure Build(string name, string main, string trim)
    {
        var yun = new Person(
            name,
            71,
            new(Skin: "C98A60", Hair, Shirt: trim, Trousers: main, Cuffs: trim, Boots: Leather, Soles: "4A2A18", Belt: Leather)
            {
                Sleeves = main,
                Gloves = Leather,
            },
            girth: 0.94f
        );
        yun.Trunk();
        yun.Limbs();
        yun.Head(lashes: true, iris: "2A5A8A");
        yun.Hair(low: 0.02f);
        var (figure, carver) = (yun.Figure, yun.Carver);
        figure.Put(
            "Head",
            carver.Block(0.2f, 0.07f, 0.05f, 0.015f).Turn(12, 8, -14).Move(-0.05f, 0.27f, 0.19f).Bend(Person.Press).Paint(Hair)
        );
        figure.LooseBone("Braid", "Head", new(0, 0.08f, -0.2f), new(0, -0.22f, -0.06f), 2, 0.2f, 50);
        // The balls shrink as they hang lower: from i = 0 to 3 the width goes from 0.1 to 0.064
        // and the height from -0.06 to -0.27, so the tie below, at -0.28, sits on the last one.
        for (int i = 0; i < 4; i++)
            figure.Put(
                "Braid",
                carver
                    .Ball(0.1f - i * 0.012f, 0.09f, 0.1f - i * 0.012f, 0, 0.06f)
                    .Move(0, -0.06f - i * 0.07f, -0.02f - i * 0.012f)
                    .Paint(Hair)
            );
        figure.Put("Braid", carver.Block(0.06f, 0.03f, 0.06f, 0.01f).Move(0, -0.28f, -0.06f).Paint(main));

        // A leather cap with goggles pushed up.
        var cap = carver
            .Revolve(10, (0.254f, 0.16f), (0.254f, 0.32f), (0.17f, 0.425f), (0.05f, 0.445f))
            .Cut(new(0, 0.27f, 0.1f), new(0, -1.1f, 1))
            .Paint(Leather);
        // Slightly wider than the cap, 0.257 against 0.254, so that the leather does not cover it.
        var strap = carver.Revolve(10, (0.257f, 0.305f), (0.259f, 0.345f)).Paint("3E2416");
        var glass =
            carver.Revolve(8, (0.075f, 0), (0.08f, 0.03f), (0.07f, 0.05f)).Paint("E6A93A")
            + carver.Revolve(8, (0.06f, 0.045f), (0.045f, 0.06f)).Paint("8FE8F4");
        // The calls bind tighter than the plus signs, so only the glass is turned, moved and
        // doubled.
        figure.PutOn(cap + strap + glass.Turn(0, 70).Turn(12).Move(0.085f, 0.335f, 0.205f).Twice());

        // The sails: two long wings that cross low behind her.
        figure.Put(
            "Spine1",
            carver.Block(0.16f, 0.2f, 0.08f, 0.02f).Move(0, -0.03f, -0.16f).Paint(Leather)
                + carver.Block(0.04f, 0.28f, 0.02f, 0).Move(0.1f, -0.05f, 0.122f).Twice().Paint(Leather)
        );
        foreach (var (side, x) in (ReadOnlySpan<(string, float)>)[("L", -1), ("R", 1)])
        {
            figure.LooseBone(side + " Sail", "Spine1", new(x * 0.06f, 0.14f, -0.2f), new(x * 0.08f, -0.3f, -0.1f), 2.2f, 0.2f, 22);
            // Drawn once, for the right side. Paint comes before scaling and turning, so the
            // colour changes at -0.08 in the sail's own height, which runs from 0.19 down to
            // -0.52.
            var sail = carver
                .Extrude(
                    0.022f,
                    0,
                    new(-0.03f, 0.16f),
                    new(0.09f, 0.19f),
                    new(0.2f, 0.08f),
                    new(0.19f, -0.2f),
                    new(0.06f, -0.52f),
                    new(0, -0.3f)
                )
                .Paint((middle, _, _) => Color.Hex(middle.Y > -0.08f ? main : trim));
            var stripe = carver
                .Extrude(0.03f, 0, new(0.005f, -0.2f), new(0.185f, -0.1f), new(0.185f, -0.16f), new(0.01f, -0.27f))
                .Paint("F0B43A");
            var spar = carver.Limb(new(0.02f, 0.19f, -0.012f), new(0.075f, -0.5f, -0.012f), 0.013f, 0.009f, 4).Paint("5A3518");
            var whole = (sail + stripe + spar).Scale(1.15f).Turn(-14, 10, 17);
            // The left sail is mirrored after the turn, so both slant alike, while its bone was
            // placed by the sign of x.
            figure.Put(side + " Sail", x > 0 ? whole : whole.Mirror());
        }
        return figure.Build();
    }
}
