/*
 * Builds a wind-up tin figure in three colourings, each a Plating handed to the private Build. The
 * Person gives the colours and limbs; its trunk, head and hair are not asked for, because a drum,
 * a box head and a plate with a rod take their place. Head adds those upper parts and a Face with
 * lamps for eyes. The key hangs on a loose bone of its own at the back.
 */
namespace Content;

/// <summary>Clank, a toy that somebody wound up long ago: blue tin, glowing eyes and a large brass key.</summary>
static class Clank
{
    /// <summary>
    /// The names stand for places on the body rather than for real metals: Brass is blue for
    /// Porcelain and red for Gilded. All five are hex colours.
    /// </summary>
    readonly record struct Plating(string Tin, string Bright, string Steel, string Brass, string Boots);

    public static Figure Build() => Build("Clank", new(Tin: "4F8FC4", Bright: "A9D4EE", Steel: "5A6A78", Brass: "E6A93A", Boots: "2F5F92"));

    /// <summary>White and blue, like the vases of the old palaces.</summary>
    public static Figure Porcelain() =>
        Build("Porcelain", new(Tin: "F2F6F8", Bright: "FFFFFF", Steel: "2A56B0", Brass: "3F78D8", Boots: "1E3F8C"));

    /// <summary>Gilded, for which Clank spent all his coins.</summary>
    public static Figure Gilded() =>
        Build("Gilded", new(Tin: "F2B22A", Bright: "FFE48A", Steel: "A85A1A", Brass: "D8322A", Boots: "8A3A18"));

    static Figure Build(string name, Plating plating)
    {
        var (tin, bright, steel, brass, boots) = plating;
        var clank = new Person(
            name,
            61,
            new(Skin: bright, Hair: tin, Shirt: tin, Trousers: steel, Cuffs: brass, Boots: boots, Soles: "24384A", Belt: brass)
            {
                Gloves = brass,
            },
            girth: 1.06f
        );
        // Trunk, Head and Hair of the Person are left out here, since the parts below would
        // overlap them.
        clank.Limbs();
        var (figure, carver) = (clank.Figure, clank.Carver);
        // A drum for a chest, with rivets and a dial.
        figure.Skin(
            Color.Hex(steel),
            8,
            new("Pelvis", 0, -0.11f, 0, 0.24f, 0.2f),
            new("Pelvis", 0, -0.03f, 0, 0.34f, 0.27f),
            new("Spine", 0, 0.02f, 0, 0.26f, 0.2f),
            new("Spine", 0, 0.1f, 0, 0.26f, 0.2f)
        );
        // Drum and ring are flattened to 0.72 of their depth, the dial is not. At the dial's
        // height the drum reaches about z 0.164, while the dial runs from 0.15 to 0.18: its back
        // is sunk in and its face stands free, with the hand before it at 0.185.
        figure.Put(
            "Spine1",
            carver.Revolve(8, (0.18f, -0.06f), (0.215f, -0.03f), (0.235f, 0.18f), (0.16f, 0.25f)).Scale(1, 1, 0.72f).Paint(tin)
                + carver.Revolve(8, (0.225f, -0.045f), (0.225f, -0.01f)).Scale(1, 1, 0.72f).Paint(brass)
                + carver.Revolve(10, (0.075f, 0), (0.075f, 0.02f), (0.06f, 0.03f)).Turn(0, 90).Move(0, 0.1f, 0.15f).Paint("FFF4D0")
                + carver.Block(0.012f, 0.06f, 0.01f, 0).Turn(0, 0, 40).Move(0, 0.1f, 0.185f).Paint("C2301C")
        );
        figure.PutBoth("UpperArm", carver.Ball(0.19f, 0.17f, 0.19f, 1, 0).Move(0, -0.085f, 0).Paint(brass));

        Head(figure, carver, plating);
        figure.LooseBone("Key", "Spine1", new(0, 0.09f, -0.16f), new(0, -0.1f, -0.2f), 3.2f, 0.2f, 14);
        // One outline makes a loop with a hole: eight points lead around the outside and eight
        // back along the inside. It stays open at x 0.02, between y -0.03 and 0.03, where the
        // block in the middle of the key covers the gap.
        var wing = carver.Extrude(
            0.045f,
            0,
            new(0.02f, -0.05f),
            new(0.09f, -0.13f),
            new(0.2f, -0.13f),
            new(0.25f, -0.04f),
            new(0.25f, 0.04f),
            new(0.2f, 0.13f),
            new(0.09f, 0.13f),
            new(0.02f, 0.05f),
            new(0.02f, 0.03f),
            new(0.1f, 0.075f),
            new(0.17f, 0.075f),
            new(0.19f, 0.03f),
            new(0.19f, -0.03f),
            new(0.17f, -0.075f),
            new(0.1f, -0.075f),
            new(0.02f, -0.03f)
        );
        // The stem is tipped backwards. Grip and wings are joined first, so that the turn of 28
        // degrees moves them as one.
        figure.Put(
            "Key",
            carver.Revolve(6, (0.035f, 0), (0.035f, 0.16f)).Turn(0, -90).Paint("B47A1E")
                + (carver.Block(0.07f, 0.1f, 0.05f, 0.015f).Centre() + wing.Twice()).Turn(0, 0, 28).Move(0, 0, -0.19f).Paint(brass)
        );
        return figure.Build();
    }

    static void Head(Figure clank, Carver carver, Plating plating)
    {
        var (tin, bright, steel, brass, _) = plating;
        var head = carver.Block(0.43f, 0.37f, 0.4f, 0.07f).Move(0, 0.02f, 0).Paint(bright);
        // Dark plates behind the eyes and the mouth. They reach z 0.205 and the head ends at 0.2,
        // so moving them back by more than 0.005 hides them. PutLamps paints teeth in this same
        // colour; keep the two alike.
        var mask =
            carver.Block(0.36f, 0.16f, 0.03f, 0.012f).Move(0, 0.14f, 0.19f).Paint("24384A")
            + carver.Block(0.24f, 0.115f, 0.03f, 0.012f).Move(0, 0.014f, 0.19f).Paint("24384A");
        // Starts at x 0.2, inside the head's half width of 0.215, so no gap shows, and reaches out
        // to 0.26.
        var ear = carver.Revolve(8, (0.075f, 0), (0.075f, 0.03f), (0.04f, 0.06f)).Turn(0, 0, -90).Move(0.2f, 0.2f, 0).Paint(brass);
        clank.Put("Head", head + mask + ear.Twice());
        clank.Put("Head", carver.Revolve(6, (0.09f, -0.03f), (0.07f, 0.03f)).Paint(steel));
        // The tin colour is given as skin, which PutLamps uses for the shutters and brows.
        new Face(clank, carver, Color.Hex(tin)).PutLamps(Color.Hex("8FFFF0"));

        var plate = carver.Revolve(8, (0.16f, 0.38f), (0.15f, 0.42f), (0.08f, 0.45f)).Paint(tin);
        // The rod begins at 0.44, just below the plate's top at 0.45, so the two meet. Only the
        // ball glows.
        var rod =
            carver.Revolve(5, (0.014f, 0.44f), (0.01f, 0.6f)).Paint(steel)
            + carver.Ball(0.09f, 0.09f, 0.09f, 1, 0).Move(0, 0.58f, 0).Paint("FF5A3A").Glow(0.5f);
        clank.PutOn(plate + rod);
    }
}
