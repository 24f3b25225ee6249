/*
 * Builds a broad miner with beard, helmet and pickaxe in two colourings. Build and Frozen hand
 * their colours to the private Build, which lets a Person make trunk, limbs, head and hair, then
 * adds its own parts through that Person's Figure and Carver. Parts are tied to bones by name, and
 * loose bones are made before something is put on them. Figure.Build ends the work, after Pickaxe
 * has added the tool and the rope.
 */
namespace Content;

/// <summary>Bron, who digs for copper: broad, in yellow, with a beard like a broom and a pickaxe as long as himself.</summary>
static class Bron
{
    /// <summary>
    /// Shared by the helmet lamp and the pickaxe, and the same in both colourings.
    /// </summary>
    const string Iron = "8FA0AA",
        Wood = "8A5528";

    public static Figure Build() =>
        Build("Bron", beard: "C4521C", shirt: "F2B01E", trousers: "5A6B3A", cuffs: "44522A", helmet: "F6C63A", rim: "D9961C");

    /// <summary>After a winter under the ice: what froze in his beard never thawed.</summary>
    public static Figure Frozen() =>
        Build("Frozen", beard: "EAF6FF", shirt: "2E86D8", trousers: "2A4A78", cuffs: "1E3558", helmet: "5AC8F0", rim: "2E86C8");

    /// <summary>
    /// Only the six colours and the name differ between the variants; skin, boots, soles, belt,
    /// sleeves and gloves are fixed below. The beard colour also serves as hair and moustache.
    /// </summary>
    static Figure Build(string name, string beard, string shirt, string trousers, string cuffs, string helmet, string rim)
    {
        var bron = new Person(
            name,
            31,
            new(
                Skin: "D99A70",
                Hair: beard,
                Shirt: shirt,
                Trousers: trousers,
                Cuffs: cuffs,
                Boots: "4A3020",
                Soles: "2E1C12",
                Belt: "3E2A1C"
            )
            {
                Sleeves = "E8DCC0",
                Gloves = "6E4426",
            },
            girth: 1.24f
        );
        bron.Trunk();
        bron.Limbs();
        bron.Head(iris: "2A4A3A");
        bron.Hair();
        var (figure, carver) = (bron.Figure, bron.Carver);
        figure.LooseBone("Beard", "Head", new(0, 0.09f, 0.15f), new(0, -0.2f, 0.06f), 3, 0.35f, 25);
        // The last four points cut a notch into the upper edge, 0.2 wide at its top and 0.15 at
        // its bottom, so that the beard runs around the mouth and not across it.
        figure.Put(
            "Beard",
            carver
                .Extrude(
                    0.1f,
                    0.03f,
                    new(-0.19f, 0.06f),
                    new(-0.17f, -0.08f),
                    new(-0.08f, -0.2f),
                    new(0, -0.25f),
                    new(0.08f, -0.2f),
                    new(0.17f, -0.08f),
                    new(0.19f, 0.06f),
                    new(0.1f, 0.015f),
                    new(0.075f, -0.08f),
                    new(-0.075f, -0.08f),
                    new(-0.1f, 0.015f)
                )
                .Move(0, 0, 0.04f)
                .Paint(beard)
        );
        // Half a moustache: it is tilted before it is moved, so it turns about its own origin, and
        // doubled last, so the other half is tilted the opposite way.
        figure.Put("Head", carver.Block(0.12f, 0.045f, 0.06f, 0.02f).Turn(0, 0, -18).Move(0.055f, 0.095f, 0.215f).Twice().Paint(beard));
        // Braces in the same brown as the belt above; change both together.
        figure.Put("Spine1", carver.Block(0.05f, 0.3f, 0.02f, 0).Move(0.12f, -0.06f, 0.155f).Twice().Paint("3E2A1C"));

        // A helmet with a lamp.
        var shell = carver.Revolve(8, (0.26f, 0.28f), (0.262f, 0.34f), (0.2f, 0.45f), (0.07f, 0.485f)).Paint(helmet);
        // The brim reaches a radius of 0.31 where the shell has about 0.26, and so stands out by
        // some 0.05.
        var edge = carver.Revolve(8, (0.3f, 0.27f), (0.31f, 0.29f), (0.27f, 0.315f)).Paint(rim);
        var comb = carver.Block(0.05f, 0.06f, 0.4f, 0.015f).Move(0, 0.44f, -0.01f).Paint(rim);
        // Both pieces are turned on an upright axis and then tipped forward with the same turn and
        // move, so they stay in line: the glass starts at 0.07, where the housing ends. Glow
        // belongs to the glass alone.
        var lamp =
            carver.Revolve(8, (0.05f, 0), (0.07f, 0.03f), (0.075f, 0.07f)).Turn(0, 90).Move(0, 0.37f, 0.24f).Paint(Iron)
            + carver.Revolve(8, (0.055f, 0.07f), (0.04f, 0.085f)).Turn(0, 90).Move(0, 0.37f, 0.24f).Paint("FFF2B0").Glow();
        // Raised after joining, so that shell, brim, comb and lamp keep their places to each
        // other.
        figure.PutOn((shell + edge + comb + lamp).Move(0, 0.025f, 0));

        Pickaxe(figure, carver);
        return figure.Build();
    }

    /// <summary>
    /// Adds the rope about the hips too. It must run before the figure is built.
    /// </summary>
    static void Pickaxe(Figure bron, Carver carver)
    {
        bron.LooseBone("Pickaxe", "Spine1", new(0, 0.1f, -0.17f), new(0, -0.25f, -0.05f), 3, 0.35f, 10);
        var shaft = carver.Revolve(6, (0.032f, -0.48f), (0.026f, 0.1f), (0.03f, 0.42f)).Paint(Wood);
        // Its radius of 0.038 is larger than the shaft's, which is at most 0.032, or the wrapping
        // would vanish in the wood.
        var grip = carver.Revolve(6, (0.038f, -0.4f), (0.038f, -0.24f)).Paint("C23A22");
        // Five points lead along the upper edge and three back along the lower one, which leaves
        // 0.095 of iron in the middle and a point at either end.
        var blade = carver
            .Extrude(
                0.06f,
                0.018f,
                new(-0.36f, 0.2f),
                new(-0.2f, 0.33f),
                new(0, 0.38f),
                new(0.2f, 0.33f),
                new(0.36f, 0.2f),
                new(0.17f, 0.26f),
                new(0, 0.285f),
                new(-0.17f, 0.26f)
            )
            .Paint(Iron);
        var socket = carver.Block(0.1f, 0.13f, 0.09f, 0.02f).Move(0, 0.27f, 0).Paint("5F6E78");
        bron.Put("Pickaxe", (shaft + grip + blade + socket).Turn(0, 0, -24).Move(0, 0, -0.05f));
        // Rope, wound about the hips.
        bron.Skin(
            Color.Hex("E0C48A"),
            8,
            new("Pelvis", 0, 0, 0, 0.42f, 0.33f),
            new("Pelvis", 0, 0.035f, 0, 0.44f, 0.35f),
            new("Pelvis", 0, 0.07f, 0, 0.42f, 0.33f)
        );
    }
}
