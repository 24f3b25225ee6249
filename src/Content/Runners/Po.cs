/*
 * Builds the figure of Po in two colour schemes. The private Build takes the common body from a
 * Person, adds glasses, jacket, hem and a bun with two needles, and lets Basket hang the load on
 * her back. All of it is carved by the Person's own carver and put on the Person's own figure,
 * which is finished by figure.Build at the end.
 */
namespace Content;

/// <summary>Granny Po, who is late for the market: purple, with round glasses and a basket full of what she grew.</summary>
static class Po
{
    const string Hair = "D8D4DC",
        Reed = "D2A255";

    public static Figure Build() => Build("Po", jacket: "7C3FA8", hem: "E65A8A", trousers: "3A3350", boots: "2E2A3A");

    /// <summary>For the first market of the new year.</summary>
    public static Figure NewYear() => Build("NewYear", jacket: "D8261E", hem: "FFC23C", trousers: "7A1A20", boots: "3A1A1E");

    static Figure Build(string name, string jacket, string hem, string trousers, string boots)
    {
        // Hair, trousers and boots are passed by position between named values, so they must stay
        // second, fourth and sixth. All are strings: a swap would compile and merely colour the
        // wrong parts.
        var po = new Person(
            name,
            51,
            new(Skin: "E6B48E", Hair, Shirt: jacket, trousers, Cuffs: "EFE4D0", boots, Soles: "EFE4D0", Belt: hem),
            girth: 1.1f
        );
        po.Trunk();
        po.Limbs();
        po.Head(iris: "3A3048");
        po.Hair(low: 0.03f);
        var (figure, carver) = (po.Figure, po.Carver);
        // Nine points at steps of an eighth of a turn: the last falls on the first and closes the
        // rim. The bridge is added after Twice, so there is one. The rims leave 2 * (0.088 -
        // 0.072) = 0.032 between them, which its width of 0.04 spans.
        figure.Put(
            "Head",
            carver
                .Tube(
                    [
                        .. Enumerable
                            .Range(0, 9)
                            .Select(i => new Vector3(MathF.Cos(i * MathF.Tau / 8), MathF.Sin(i * MathF.Tau / 8), 0) * 0.072f),
                    ],
                    _ => 0.011f,
                    4
                )
                .Turn(8)
                .Move(0.088f, 0.205f, 0.235f)
                .Twice()
                .Paint("3A2A20") + carver.Block(0.04f, 0.014f, 0.014f, 0).Move(0, 0.205f, 0.245f).Paint("3A2A20")
        );
        // A flower print along the hem.
        figure.Skin(Color.Hex(jacket), 8, new("Pelvis", 0, -0.09f, 0, 0.45f, 0.36f), new("Pelvis", 0, 0.08f, 0, 0.36f, 0.28f));
        // A band in one colour, 0.005 wider than the jacket's lower edge at -0.09 and reaching
        // past it both ways, so that it covers the edge. Girth does not scale these rings.
        figure.Skin(Color.Hex(hem), 8, new("Pelvis", 0, -0.11f, 0, 0.455f, 0.365f), new("Pelvis", 0, -0.08f, 0, 0.455f, 0.365f));

        var bun = carver.Ball(0.2f, 0.17f, 0.2f, 1, 0.05f).Move(0, 0.37f, -0.12f).Paint(Hair);
        // The shaft runs from -0.19 to 0.19 around the origin, so each needle below is tilted
        // about its middle before it is moved into the bun.
        var needle =
            carver.Revolve(5, (0.01f, -0.19f), (0.014f, 0.19f)).Paint("E2A43A")
            + carver.Ball(0.05f, 0.05f, 0.05f).Move(0, 0.18f, 0).Paint("E2363A");
        figure.PutOn(bun + needle.Turn(0, 0, 62).Move(0, 0.47f, -0.13f) + needle.Turn(0, 0, -58).Move(0, 0.45f, -0.11f));
        Basket(figure, carver);
        return figure.Build();
    }

    static void Basket(Figure po, Carver carver)
    {
        po.LooseBone("Basket", "Spine1", new(0, 0.14f, -0.14f), new(0, -0.2f, -0.12f), 2.4f, 0.25f, 16);
        // Bands of 0.085 in height take turns in colour: at -0.25 the quotient is 0.58, cut to 0,
        // which gives Reed; at -0.2 it is 1.17, cut to 1, the darker one. Adding 0.3, the depth of
        // the bottom, keeps it from going below zero.
        var body = carver
            .Revolve(8, (0.13f, -0.3f), (0.16f, -0.15f), (0.19f, 0.02f))
            .Paint((middle, _, _) => carver.Tint((int)((middle.Y + 0.3f) / 0.085f) % 2 == 0 ? Reed : "B07F36", 0.03f));
        var rim = carver.Revolve(8, (0.195f, 0), (0.21f, 0.02f), (0.195f, 0.045f)).Paint("9A6A2A");
        var cabbage = carver.Ball(0.2f, 0.17f, 0.2f, 1, 0.1f).Paint(Color.Hex("6FB83A"), Color.Hex("C9EE8A")).Move(0.05f, 0, 0.03f);
        var carrot =
            carver.Revolve(5, (0.008f, -0.14f), (0.035f, 0.04f), (0.025f, 0.06f)).Paint("F2761C")
            + carver.Leaves(0.12f, 0.13f, 0.12f, 2, Color.Hex("3E8A2A"), Color.Hex("8FD04A")).Move(0, 0.05f, 0);
        var radish =
            carver.Ball(0.11f, 0.12f, 0.11f, 1, 0.05f).Paint("E23A6A")
            + carver.Leaves(0.1f, 0.12f, 0.1f, 2, Color.Hex("3E8A2A"), Color.Hex("8FD04A")).Move(0, 0.1f, 0);
        // Scaled before it is moved, so the distance of 0.17 from the bone is not shrunk with the
        // basket.
        po.Put(
            "Basket",
            (
                body
                + rim
                + cabbage
                + carrot.Turn(0, 0, 22).Move(-0.11f, 0.07f, -0.03f)
                + carrot.Turn(0, 14, 5).Move(-0.04f, 0.09f, -0.1f)
                + radish.Move(0.1f, 0.02f, -0.09f)
            )
                .Scale(0.95f)
                .Move(0, -0.02f, -0.17f)
        );
        // The straps lie on the chest bone and do not swing with the basket.
        po.Put("Spine1", carver.Block(0.045f, 0.3f, 0.02f, 0).Move(0.11f, -0.07f, 0.14f).Twice().Paint("9A6A2A"));
    }
}
