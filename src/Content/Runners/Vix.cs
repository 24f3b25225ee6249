/*
 * Builds the figure of Vix in three colours of fur. The private Build dresses a Person in fur from
 * neck to foot, then adds a lock of hair, a chest patch, a hood with a fox's face, and a tail on
 * two loose bones. Across makes the round rings of the tail. The figure is built once all of this
 * hangs on it.
 */
namespace Content;

/// <summary>Vix, the smallest: a child in a fox's fur, with ears that listen and a tail that never rests.</summary>
static class Vix
{
    public static Figure Build() => Build("Vix", fur: "EE7420", belt: "D45E14", belly: "FFF4E0", tips: "4A2416");

    /// <summary>In white fur.</summary>
    public static Figure Arctic() => Build("Arctic", fur: "EAF2FA", belt: "9CC4E4", belly: "8FC8EE", tips: "3E5C86");

    /// <summary>In dark fur.</summary>
    public static Figure Midnight() => Build("Midnight", fur: "3A3A62", belt: "7A52C8", belly: "C9B8FA", tips: "F2C25A");

    static Figure Build(string name, string fur, string belt, string belly, string tips)
    {
        // Shirt and trousers share the fur's colour, and cuffs, boots and gloves that of the tips,
        // so the clothes read as one pelt with dark or light paws.
        var vix = new Person(
            name,
            41,
            new(Skin: "E9AE84", Hair: "5A2A14", Shirt: fur, Trousers: fur, Cuffs: tips, Boots: tips, Soles: "2A140C", Belt: belt)
            {
                Gloves = tips,
            },
            girth: 0.98f
        );
        vix.Trunk();
        vix.Limbs();
        vix.Head(lashes: true, iris: "3E6A2A");
        vix.Hair();
        var (figure, carver) = (vix.Figure, vix.Carver);
        // Without Twice, so the lock falls to one side. Its colour repeats that of the hair above;
        // change both together.
        figure.Put("Head", carver.Block(0.09f, 0.06f, 0.05f, 0.015f).Turn(0, 10, 18).Move(0.02f, 0.28f, 0.2f).Paint("5A2A14"));
        figure.Put(
            "Spine1",
            carver.Extrude(0.04f, 0.015f, new(-0.09f, 0.2f), new(0, -0.13f), new(0.09f, 0.2f)).Move(0, 0, 0.12f).Paint(belly)
        );

        // The hood: a fox's face over the brow, and its ears.
        var hood = (
            carver.Revolve(10, (0.2f, 0.02f), (0.262f, 0.1f), (0.27f, 0.31f)).Cut(new(0, 0, 0.07f), new(0, 0, 1))
            + carver.Revolve(10, (0.268f, 0.29f), (0.27f, 0.33f), (0.2f, 0.43f), (0.07f, 0.475f))
        )
            .Scale(1, 1, 0.98f)
            .Paint(fur);
        // The snout is 0.14 deep around 0.21 and so ends at 0.28, where the nose sits.
        var snout =
            carver.Extrude(0.14f, 0.03f, new(-0.11f, 0), new(0, 0.07f), new(0.11f, 0), new(0, -0.035f)).Move(0, 0.385f, 0.21f).Paint(belly)
            + carver.Block(0.05f, 0.04f, 0.04f, 0.012f).Move(0, 0.395f, 0.285f).Paint(tips);
        var eye = carver.Block(0.04f, 0.045f, 0.02f, 0).Turn(0, -30).Move(0.115f, 0.415f, 0.155f).Paint(tips);
        // Three layers: the inner ear stands 0.01 out of the front, and the tip is 0.064 thick
        // against 0.06, so that it encloses the fur instead of flickering in the same plane.
        var ear =
            carver.Extrude(0.06f, 0.02f, new(-0.085f, 0), new(0.01f, 0.23f), new(0.085f, 0)).Paint(fur)
            + carver.Extrude(0.02f, 0, new(-0.05f, 0.02f), new(0.008f, 0.16f), new(0.05f, 0.02f)).Move(0, 0, 0.03f).Paint(belly)
            + carver.Extrude(0.064f, 0.01f, new(-0.024f, 0.16f), new(0.011f, 0.235f), new(0.036f, 0.16f)).Paint(tips);
        // The hood's lower part is cut open at the front for the face; its upper part starts at
        // 0.29, below the other's end at 0.31, so they overlap. Eyes and ears are made for one
        // side and doubled.
        figure.PutOn(hood + snout + eye.Twice() + ear.Turn(-14, -8, -20).Move(0.15f, 0.37f, -0.02f).Twice());

        figure.LooseBone("Tail", "Pelvis", new(0, 0.02f, -0.12f), new(0, 0.12f, -0.3f), 1.9f, 0.16f, 40);
        // Hangs on the first tail bone, which therefore has to come before it, and so follows its
        // swing and adds its own.
        figure.LooseBone("Tail end", "Tail", new(0, 0.14f, -0.27f), new(0, 0.25f, -0.06f), 1.6f, 0.14f, 55);
        // One skin runs over both bones, so the fur bends at the joint without a seam.
        figure.Skin(
            Color.Hex(fur),
            7,
            Across("Tail", 0.01f, 0, 0.08f),
            Across("Tail", 0.05f, -0.12f, 0.17f),
            Across("Tail end", -0.02f, 0.02f, 0.24f),
            Across("Tail end", 0.13f, -0.01f, 0.25f)
        );
        // Starts at 0.125, just inside the fur that ends at 0.13 with the same width, so no gap
        // shows where the colour changes.
        figure.Skin(
            Color.Hex(belly),
            7,
            Across("Tail end", 0.125f, -0.01f, 0.25f),
            Across("Tail end", 0.25f, 0.01f, 0.17f),
            Across("Tail end", 0.36f, 0.05f, 0.03f)
        );
        return figure.Build();
    }

    /// <summary>
    /// Width serves as depth too, which makes the ring round. It bypasses Person.Ring, so girth
    /// does not change the tail.
    /// </summary>
    static Figure.Ring Across(string bone, float y, float z, float width) => new(bone, 0, y, z, width, width);
}
