/*
 * Builds the figure of Mei in three colour schemes. Each public method passes a name and colours
 * to the private Build, which lets a Person make the common body and then hangs coat, collar, hair
 * knots, ribbons and lute on its bones. The figure and its carver belong to that Person and are
 * shared by all the steps. The call to figure.Build comes last, when every part is in place.
 */
namespace Content;

/// <summary>Mei, who plays in the teahouses: a turquoise coat, hair in two knots with red ribbons, and her lute on her back.</summary>
static class Mei
{
    /// <summary>
    /// Goes into the clothes by position, as their second value, and also paints the brow locks and
    /// knots, so that these match what Person.Hair makes.
    /// </summary>
    const string Hair = "2A1A1E";

    public static Figure Build() => Build("Mei", coat: "17A79B", trousers: "F4EAD0", ribbon: "E2363A");

    /// <summary>Dressed for the feast of lanterns.</summary>
    public static Figure Festive() => Build("Festive", coat: "C8202C", trousers: "3A1A24", ribbon: "FFC23C");

    /// <summary>Like a picture drawn with a single brush.</summary>
    public static Figure Ink() => Build("Ink", coat: "F4F4EE", trousers: "3A4250", ribbon: "2A2E3A");

    static Figure Build(string name, string coat, string trousers, string ribbon)
    {
        // A girth of 0.92 narrows the common body: Person.Ring scales its rings by it, and the
        // shoulders move in from 0.135 to 0.135 - 0.08 * 0.15 = 0.123.
        var mei = new Person(
            name,
            21,
            new(Skin: "F2C09A", Hair, Shirt: coat, Trousers: trousers, Cuffs: "E2C88A", Boots: "B02A30", Soles: "5E1A1E", Belt: "F0B43A"),
            girth: 0.92f
        );
        mei.Trunk();
        mei.Limbs();
        mei.Head(lashes: true, iris: "3A2018");
        mei.Hair(low: 0.02f);
        var (figure, carver) = (mei.Figure, mei.Carver);
        // Hair falls to both sides of the brow.
        figure.Put(
            "Head",
            carver.Block(0.13f, 0.07f, 0.05f, 0.015f).Turn(24, 6, -14).Move(0.105f, 0.285f, 0.185f).Twice().Bend(Person.Press).Paint(Hair)
        );
        // The coat ends in a wide hem, with a golden border.
        figure.Skin(Color.Hex(coat), 8, new("Pelvis", 0, -0.12f, 0, 0.44f, 0.36f), new("Pelvis", 0, 0.07f, 0, 0.3f, 0.23f));
        // These rings do not go through Person.Ring, so girth leaves them alone. The border is
        // 0.01 wider than the hem and reaches 0.005 above the coat's lower edge at -0.12, so that
        // no gap opens between them.
        figure.Skin(Color.Hex("F0B43A"), 8, new("Pelvis", 0, -0.15f, 0, 0.45f, 0.37f), new("Pelvis", 0, -0.115f, 0, 0.45f, 0.37f));
        // A V-shaped collar. At 0.125 it lies just before the chest, whose half depth is 0.26 *
        // 0.92 / 2 = 0.12; further back it would sink into the shirt.
        figure.Put(
            "Spine1",
            carver
                .Extrude(
                    0.02f,
                    0,
                    new(-0.12f, 0.24f),
                    new(0, 0.02f),
                    new(0.12f, 0.24f),
                    new(0.07f, 0.24f),
                    new(0, 0.1f),
                    new(-0.07f, 0.24f)
                )
                .Move(0, 0, 0.125f)
                .Paint("F0B43A")
        );

        var knot =
            carver.Ball(0.17f, 0.16f, 0.17f, 1, 0.05f).Move(0.17f, 0.37f, -0.06f).Paint(Hair)
            + carver.Revolve(6, (0.065f, 0), (0.075f, 0.03f), (0.06f, 0.05f)).Turn(0, 0, -28).Move(0.13f, 0.355f, -0.055f).Paint(ribbon);
        figure.PutOn(knot.Twice());
        // The sign x mirrors place and turn: -1 hangs the left ribbon at -0.2, 1 the right one at
        // 0.2. The bone gets its name first, and the strips are then put on that name.
        foreach (var (side, x) in (ReadOnlySpan<(string, float)>)[("L", -1), ("R", 1)])
        {
            figure.LooseBone(side + " Ribbon", "Head", new(x * 0.2f, 0.28f, -0.12f), new(x * 0.04f, -0.2f, -0.12f), 1.8f, 0.18f, 70);
            // Each strip is moved back by half its length before it is turned, so it swings about
            // the end at the knot and not about its middle.
            figure.Put(
                side + " Ribbon",
                (
                    carver.Slab(0.05f, 0.012f, 0.3f, 0).Move(0, 0, -0.15f).Turn(x * 12, -52)
                    + carver.Slab(0.045f, 0.012f, 0.22f, 0).Move(0, 0, -0.11f).Turn(x * -10, -66)
                ).Paint(ribbon)
            );
        }
        Lute(figure, carver);
        return figure.Build();
    }

    static void Lute(Figure mei, Carver carver)
    {
        mei.LooseBone("Lute", "Spine1", new(0, 0.12f, -0.13f), new(0, -0.22f, -0.05f), 2.8f, 0.3f, 14);
        // The flat face that looks backwards has a normal with Z near -1 and gets the light wood;
        // sides and front stay above -0.6 and get the dark one.
        var belly = carver
            .Extrude(
                0.1f,
                0.035f,
                new(0, -0.3f),
                new(0.12f, -0.27f),
                new(0.165f, -0.16f),
                new(0.13f, -0.02f),
                new(0.05f, 0.12f),
                new(-0.05f, 0.12f),
                new(-0.13f, -0.02f),
                new(-0.165f, -0.16f),
                new(-0.12f, -0.27f)
            )
            .Paint((_, normal, _) => Color.Hex(normal.Z < -0.6f ? "E8A948" : "9A5A22"));
        var neck =
            carver.Block(0.06f, 0.26f, 0.045f, 0.012f).Move(0, 0.1f, 0).Paint("6E3A18")
            + carver.Block(0.1f, 0.09f, 0.05f, 0.02f).Move(0, 0.34f, 0).Paint("9A5A22");
        var pegs = carver.Block(0.2f, 0.018f, 0.018f, 0).Paint("F4EAD0");
        // The belly is 0.1 thick, so its back face is at -0.05; strings and bridge at about -0.055
        // lie just outside it.
        var strings = carver.Block(0.008f, 0.5f, 0.006f, 0).Move(0.014f, -0.2f, -0.056f).Paint("FFF8E0");
        var bridge = carver.Block(0.11f, 0.02f, 0.02f, 0).Move(0, -0.2f, -0.055f).Paint("5A2A12");
        mei.Put(
            "Lute",
            (belly + neck + pegs.Move(0, 0.36f, 0) + pegs.Move(0, 0.395f, 0) + strings.Twice() + bridge)
                .Turn(0, 0, 32)
                .Move(0.02f, 0, -0.06f)
        );
        // The strap hangs on the chest bone and not on the lute's, so it stays put while the lute
        // swings.
        mei.Put("Spine1", carver.Block(0.035f, 0.4f, 0.018f, 0).Centre().Turn(0, 0, 38).Move(0, 0.075f, 0.13f).Paint("9A5A22"));
    }
}
