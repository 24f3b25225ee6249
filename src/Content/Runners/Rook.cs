/*
 * Builds the figure of Rook in three sets of clothes. Each public method hands clothes and three
 * more colours to the private Build, which makes the common body with a Person and tousles its
 * hair. Cap then adds the headgear and Baggage the scarf and satchel, both on the same figure,
 * before it is built.
 */
namespace Content;

/// <summary>Rook, the first runner: a boy with a big cap, a yellow scarf and a satchel full of maps.</summary>
static class Rook
{
    const string Skin = "EDB184",
        Hair = "44210F";
    /// <summary>
    /// Fixed for all outfits, as are the flap and the map: of the baggage, the scarf alone follows
    /// the outfit.
    /// </summary>
    static readonly Color _leather = Color.Hex("9A6430"),
        _straps = Color.Hex("5A3518");

    public static Figure Build() =>
        Build(
            "Rook",
            new(Skin, Hair, Shirt: "D93A1C", Trousers: "3F66A8", Cuffs: "9DB7DC", Boots: "5E3A20", Soles: "3A2414", Belt: "5A3518"),
            cap: "7A4622",
            band: "C98A32",
            scarf: "FFC22E"
        );

    /// <summary>Dressed for the snow.</summary>
    public static Figure Winter() =>
        Build(
            "Winter",
            new(Skin, Hair, Shirt: "EAF4FA", Trousers: "2F4F7A", Cuffs: "FFFFFF", Boots: "7A4A2E", Soles: "4A2C1C", Belt: "2F4F7A")
            {
                Gloves = "22A7A8",
            },
            cap: "3E7AB8",
            band: "FFFFFF",
            scarf: "22A7A8"
        );

    /// <summary>Dressed in dark colours.</summary>
    public static Figure Shadow() =>
        Build(
            "Shadow",
            new(Skin, Hair, Shirt: "2E3A4E", Trousers: "232A3A", Cuffs: "4A5A78", Boots: "1E2230", Soles: "12141E", Belt: "D8322A")
            {
                Gloves = "D8322A",
            },
            cap: "1E2636",
            band: "D8322A",
            scarf: "E8382E"
        );

    static Figure Build(string name, Clothes clothes, string cap, string band, string scarf)
    {
        // No girth is given, so it is 1 and the body keeps the common measures.
        var rook = new Person(name, 11, clothes);
        rook.Trunk();
        rook.Limbs();
        rook.Head();
        rook.Hair();
        // Person.Press keeps these locks under the cap: above 0.3 it pulls points in to a radius
        // that shrinks with height, such as 0.236 - 0.05 = 0.186 at 0.38.
        rook.Tousle();
        Cap(rook.Figure, rook.Carver, Color.Hex(cap), Color.Hex(band));
        Baggage(rook.Figure, rook.Carver, Color.Hex(scarf));
        return rook.Figure.Build();
    }

    static void Cap(Figure rook, Carver carver, Color cap, Color bandColor)
    {
        var crown = carver
            .Revolve(8, (0.235f, 0.29f), (0.285f, 0.35f), (0.265f, 0.43f), (0.14f, 0.48f))
            .Scale(1, 1, 1.02f)
            .Turn(0, -12)
            .Move(0, 0.04f, -0.015f)
            .Paint(cap);
        // Has the same Turn and Move as the crown, and the two must change together or the band
        // slips out of place. It shows up to a height of about 0.31, before the tilt; above that
        // the crown is wider and bulges over it.
        var band = carver
            .Revolve(8, (0.25f, 0.285f), (0.258f, 0.335f))
            .Scale(1, 1, 0.98f)
            .Turn(0, -12)
            .Move(0, 0.04f, -0.015f)
            .Paint(bandColor);
        // The outline is drawn upright. Turning it by 90 degrees lays it flat, so that its 0.085
        // of height points forwards, and the second turn gives it a slight slope.
        var brim = carver
            .Extrude(0.03f, 0.01f, new(-0.18f, 0), new(-0.13f, 0.085f), new(0.13f, 0.085f), new(0.18f, 0))
            .Turn(0, 90)
            .Turn(0, -4)
            .Move(0, 0.385f, 0.165f)
            .Paint(cap * 0.77f);
        var button = carver.Block(0.06f, 0.03f, 0.06f, 0.012f).Move(0, 0.505f, -0.115f).Paint(bandColor);
        rook.PutOn(crown + band + brim + button);
    }

    static void Baggage(Figure rook, Carver carver, Color scarf)
    {
        rook.LooseBone("Satchel", "Spine1", new(0.02f, 0.1f, -0.13f), new(0, -0.22f, -0.08f), 2.6f, 0.22f, 22);
        rook.LooseBone("Scarf", "Spine1", new(-0.12f, 0.235f, -0.11f), new(-0.05f, -0.16f, -0.16f), 2.2f, 0.2f, 60);
        // The part around the neck is skinned to Spine1 and keeps to the body; the knot and both
        // tails go on the loose bone and can swing.
        rook.Skin(
            scarf,
            8,
            new("Spine1", 0, 0.19f, 0, 0.25f, 0.23f),
            new("Spine1", 0, 0.225f, 0.005f, 0.29f, 0.27f),
            new("Spine1", 0, 0.27f, 0.01f, 0.2f, 0.19f)
        );
        rook.Put(
            "Scarf",
            (
                carver.Block(0.08f, 0.065f, 0.065f, 0.02f).Centre()
                + carver.Slab(0.085f, 0.022f, 0.27f, 0).Move(0, 0, -0.14f).Turn(16, -38)
                + carver.Slab(0.075f, 0.022f, 0.2f, 0).Move(0, 0, -0.1f).Turn(-14, -58)
            ).Paint(scarf)
        );

        // The satchel is layered backwards from the bone: the flap's outer face is at -0.07 -
        // 0.065 = -0.135, the straps are centred on that plane, and the buckles lie 0.01 further
        // out. Moving one layer means moving those outside it.
        var bag = carver.Block(0.28f, 0.25f, 0.11f, 0.035f).Move(0, -0.24f, -0.065f).Paint(_leather);
        var flap = carver.Block(0.3f, 0.14f, 0.13f, 0.035f).Move(0, -0.105f, -0.07f).Paint(carver.Tint("B47A3C", 0));
        var strap = carver.Block(0.045f, 0.17f, 0.02f, 0).Move(0.075f, -0.19f, -0.135f).Paint(_straps);
        var buckle = carver.Block(0.05f, 0.04f, 0.02f, 0).Move(0.075f, -0.13f, -0.145f).Paint(Palette.Gold);
        // The band around the rolled map shares its Turn and Move and is 0.004 greater in radius,
        // so it stays visible on the paper.
        var map =
            carver.Revolve(6, (0.032f, -0.2f), (0.032f, 0.2f)).Turn(0, 0, 84).Move(0.01f, 0.055f, -0.06f).Paint("F6E6BE")
            + carver.Revolve(6, (0.036f, -0.03f), (0.036f, 0.03f)).Turn(0, 0, 84).Move(0.01f, 0.055f, -0.06f).Paint("B8402A");
        // Twice doubles strap and buckle but not the map, which is added after it.
        rook.Put("Satchel", (bag + flap + (strap + buckle).Twice() + map).Scale(0.84f));
        // The belt runs from the left shoulder across the chest.
        rook.Put("Spine1", carver.Block(0.045f, 0.42f, 0.02f, 0).Centre().Turn(0, 0, -38).Move(0, 0.075f, 0.137f).Paint(_straps));
    }
}
