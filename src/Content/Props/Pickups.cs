/*
 * Carves the finds of the track in code and returns each as a scene object. The ringed ones hand
 * Floating a function that shapes their body; Floating makes the carver, calls the function, adds
 * the ring and turns both into one model. The gem, the barrel and the relic bring a carver of
 * their own and have no ring. The chests share one private builder that works with a Figure and
 * named bones, since their lid has to move in the motions Idle and Open.
 */
namespace Content;

/// <summary>What lies on the track beside coins: each floats in a shining ring and is known by its outline alone.</summary>
public static class Pickups
{
    static readonly Color Gold = Palette.Gold,
        DarkGold = Color.Hex("D98A18"),
        Steel = Color.Hex("DCE6EC"),
        Wood = Color.Hex("8E5A2E"),
        DarkWood = Color.Hex("5E381C");

    public static SceneObject Gem()
    {
        var carver = new Carver(2) { Unevenness = 0 };
        string[] facets = ["2FD6C0", "7FF4E4", "1FA8B4", "B8FFF4"];
        // The counter steps through the colours by three at each call of the paint function: 0, 3,
        // 2, 1, then 0 again. Two calls in a row thus get different colours, and all four come up.
        // The 4 below is the length of the list and must change with it; the step must then share
        // no factor with the new length.
        int count = 0;
        return carver
            .Revolve(8, (0, 0), (0.27f, 0.3f), (0.27f, 0.33f), (0.16f, 0.46f))
            .Paint((_, _, _) => Color.Hex(facets[count++ * 3 % 4]))
            .Glow(0.45f)
            .Centre()
            .ToModel("Gem", 0.1f);
    }

    public static SceneObject Magnet() => Floating("Magnet", "FFD25A", carver =>
        {
            // Nine points on a half circle, from (0.27, 0) at i = 0 over the top (0, 0.27) at i =
            // 4 to (-0.27, 0) at i = 8.
            var bend = Enumerable
                .Range(0, 9)
                .Select(i => MathF.PI * i / 8)
                .Select(a => new Vector2(MathF.Cos(a) * 0.27f, MathF.Sin(a) * 0.27f))
                .ToArray();
            // Goes once around the horseshoe: up the right leg, over the outer bend, down the left
            // leg, then back along the inner bend. That bend is the outer one scaled to a radius
            // of about 0.12, to meet the inner sides of the legs, and is reversed because the
            // outline would otherwise cross itself.
            Vector2[] outline =
            [
                new(0.27f, -0.16f),
                .. bend,
                new(-0.27f, -0.16f),
                new(-0.12f, -0.16f),
                .. bend.Reverse().Select(p => p * 0.44f),
                new(0.12f, -0.16f),
            ];
            // Sits at x = 0.195, the middle of a leg that reaches from 0.12 to 0.27, and is a
            // little wider and deeper than the leg, so that it encloses the end. Its top meets the
            // leg's end: -0.28 + 0.12 = -0.16.
            var tip = carver.Block(0.165f, 0.12f, 0.18f, 0.02f).Move(0.195f, -0.28f, 0).Paint(Steel);
            return carver.Extrude(0.15f, 0.025f, outline).Paint("FFB42A").Glow(0.15f) + tip.Twice();
        });

    public static SceneObject Shield() => Floating("Shield", "5CC8FF", carver =>
        {
            Vector2[] outline =
            [
                new(-0.27f, 0.26f),
                new(0, 0.33f),
                new(0.27f, 0.26f),
                new(0.25f, -0.05f),
                new(0.14f, -0.24f),
                new(0, -0.36f),
                new(-0.14f, -0.24f),
                new(-0.25f, -0.05f),
            ];
            // The inner plate and the star lie in the same place as the golden plate, so they show
            // only because each is thicker than the one before: 0.1, 0.15, 0.2. Keep that order
            // when changing a thickness.
            var inner = outline.Select(p => p * 0.74f).ToArray();
            var star = carver.Extrude(0.2f, 0.03f, Star(4, 0.14f, 0.05f));
            return carver.Extrude(0.1f, 0.025f, outline).Paint(Gold)
                + carver.Extrude(0.15f, 0.025f, inner).Paint("2F86D8")
                + star.Paint(Steel).Glow(0.3f);
        });

    /// <summary>Speed: a winged arrow head.</summary>
    public static SceneObject Boost() => Floating("Boost", "FFB03A", carver =>
        {
            Vector2[] arrow = [new(0, 0.3f), new(0.26f, 0.02f), new(0.26f, -0.14f), new(0, 0.12f), new(-0.26f, -0.14f), new(-0.26f, 0.02f)];
            var head = carver.Extrude(0.14f, 0.025f, arrow);
            // One head serves three times, smaller and lower each time. The gaps shrink with the
            // size, 0.19 and then 0.16, so the row tapers evenly downwards.
            return head.Move(0, 0.06f, 0).Paint("FFE27A").Glow(0.35f)
                + head.Scale(0.86f).Move(0, -0.13f, 0).Paint("FF9A2E").Glow(0.3f)
                + head.Scale(0.7f).Move(0, -0.29f, 0).Paint("F07A1E").Glow(0.3f);
        });

    /// <summary>A box with the sign that begins a video.</summary>
    public static SceneObject VideoBox() =>
        Floating("VideoBox", "B08CFF", carver =>
            carver.Block(0.56f, 0.46f, 0.3f, 0.04f).Move(0, -0.23f, 0).Paint("6A48B8")
            + carver.Extrude(0.38f, 0.025f, new(-0.1f, 0.14f), new(0.16f, 0), new(-0.1f, -0.14f)).Paint("FFF4D0").Glow(0.4f)
        );

    /// <summary>
    /// The six corners go around the zigzag in order. The third and the last, near the middle, form
    /// its narrow waist; moving them past each other would make the outline cross itself.
    /// </summary>
    public static SceneObject Bolt() =>
        Floating("Bolt", "7FFFF0", carver =>
            carver
                .Extrude(
                    0.13f,
                    0.025f,
                    new(0.08f, 0.38f),
                    new(-0.2f, -0.05f),
                    new(-0.02f, -0.05f),
                    new(-0.1f, -0.38f),
                    new(0.2f, 0.08f),
                    new(0.03f, 0.08f)
                )
                .Paint(Color.Hex("2ECBD8"), Color.Hex("8FFCEB"))
                .Glow(0.5f)
        );

    /// <summary>Many coins at once: a heavy medal.</summary>
    public static SceneObject CoinBonus() =>
        Floating("MegaCoin", "FFE070", carver =>
            carver
                .Revolve(12, (0.27f, -0.05f), (0.3f, -0.085f), (0.36f, -0.05f), (0.36f, 0.05f), (0.3f, 0.085f), (0.27f, 0.05f))
                .Turn(0, 90)
                .Paint(DarkGold)
            + carver.Extrude(0.22f, 0.045f, Star(5, 0.24f, 0.11f)).Paint("FFF0A0").Glow(0.3f)
            + carver.Revolve(12, (0.28f, -0.055f), (0.28f, 0.055f)).Turn(0, 90).Paint(Gold)
        );

    /// <summary>A shard of a painted mask: many of them make somebody whole.</summary>
    public static SceneObject CharacterToken() =>
        Floating("CharacterToken", "7FF4E4", carver =>
            Shard(carver).Paint(Color.Hex("1C8C94"), Color.Hex("9CF4E4"))
            + carver.Revolve(7, (0.13f, -0.1f), (0.13f, 0.1f)).Turn(0, 90).Scale(1.2f, 0.75f, 1).Paint("FFE9A0").Glow(0.3f)
            + carver.Revolve(6, (0.05f, -0.12f), (0.05f, 0.12f)).Turn(0, 90).Paint("24323E")
        );

    /// <summary>A shard of a map, with its way and its mark.</summary>
    public static SceneObject RegionToken() =>
        Floating("RegionToken", "FFD27A", carver =>
            Shard(carver).Paint(Color.Hex("D9A860"), Color.Hex("FFF0C8"))
            + carver.Block(0.06f, 0.3f, 0.19f, 0.01f).Centre().Turn(0, 0, 45).Move(0, -0.04f, 0).Twice().Paint("D8301E")
        );

    /// <summary>
    /// Both tokens use this outline, so they differ only in colour and in what is laid on it. Such
    /// a thing must be deeper than the shard's 0.12 to show: the rings of the eye are 0.2 and 0.24
    /// deep, the cross 0.19.
    /// </summary>
    static Shape Shard(Carver carver) =>
        carver.Extrude(
            0.12f,
            0.025f,
            new(-0.27f, 0.31f),
            new(0.21f, 0.35f),
            new(0.32f, 0.05f),
            new(0.18f, -0.1f),
            new(0.23f, -0.24f),
            new(-0.05f, -0.36f),
            new(-0.1f, -0.2f),
            new(-0.29f, -0.13f)
        );

    /// <summary>A banded barrel, brimful of coins or of power.</summary>
    public static SceneObject Barrel(string staves, string content)
    {
        var carver = new Carver(6) { Unevenness = 0.01f };
        // A radius of 0.31 keeps the hoop just outside the staves, whose widest radius is 0.3. The
        // same shape is used for both hoops.
        var hoop = carver.Revolve(10, (0.31f, -0.03f), (0.31f, 0.03f)).Paint(Steel);
        // The paint function asks for a new tint at each call, so the staves differ slightly
        // around one mixture: the given colour with 35 percent of plain wood.
        var barrel = carver
            .Revolve(10, (0.24f, -0.34f), (0.3f, -0.14f), (0.3f, 0.14f), (0.24f, 0.34f))
            .Paint((_, normal, _) => carver.Tint(Color.Lerp(Color.Hex(staves), Wood, 0.35f), 0.08f));
        // The content starts at 0.3, below the rim at 0.34, so that no gap opens between them, and
        // heaps up to 0.43.
        return (
            barrel
            + hoop.Move(0, 0.15f, 0)
            + hoop.Move(0, -0.15f, 0)
            + carver.Revolve(8, (0.2f, 0.3f), (0.19f, 0.37f), (0.05f, 0.43f)).Paint(content).Glow(0.5f)
        ).ToModel("Barrel", 0.12f);
    }

    /// <summary>A chest of finds. Its lid is a bone of its own, hinged at the back.</summary>
    public static SceneObject Chest() => Chest("Chest", Wood, DarkWood, Color.Hex("A86C38"), Gold);

    /// <summary>The same in dearer woods, with other fittings.</summary>
    public static IEnumerable<SceneObject> FineChests =>
        [
            Chest("ChestBronze", Color.Hex("7A4A2C"), Color.Hex("4E2C18"), Color.Hex("935C36"), Color.Hex("E8965A")),
            Chest("ChestSilver", Color.Hex("4E688E"), Color.Hex("32435F"), Color.Hex("6684AE"), Color.Hex("E4EEF6")),
            Chest("ChestGold", Color.Hex("8E2232"), Color.Hex("5A1420"), Color.Hex("A22C38"), Gold),
        ];

    /// <summary>
    /// Builds every chest, so a change of size or motion here reaches the plain one and the fine
    /// ones alike; they differ only in name and colours.
    /// </summary>
    static SceneObject Chest(string name, Color wood, Color darkWood, Color lid, Color metal)
    {
        var carver = new Carver(7) { Unevenness = 0.02f };
        var figure = new Figure(name, joint => joint);
        figure.Bone("Root", null, 0, 0, 0);
        figure.Bone("Pelvis", "Root", 0, 0, 0);
        // The bone lies at the top of the body, 0.34 high, and close to its back at -0.22. Turning
        // it therefore swings the lid about its hinge. The motions below address it by this name.
        figure.Bone("Lid", "Pelvis", 0, 0.34f, -0.21f);
        var lock_ =
            carver.Block(0.13f, 0.14f, 0.05f, 0.02f).Paint(metal)
            + carver.Block(0.035f, 0.06f, 0.02f, 0).Move(0, 0.03f, 0.03f).Paint(Palette.Magic).Glow();
        // Height and depth are passed slightly above those of the wood, 0.345 against 0.34 and
        // 0.47 against 0.44, as equal faces would lie in one plane with it.
        Shape Band(float x, float height, float depth) => carver.Block(0.08f, height, depth, 0.015f).Move(x, 0, 0).Paint(metal);
        figure.Put(
            "Pelvis",
            carver.Block(0.7f, 0.34f, 0.44f, 0.03f).Paint(wood)
                + carver.Block(0.74f, 0.07f, 0.48f, 0.015f).Paint(darkWood)
                + Band(0.24f, 0.345f, 0.47f).Twice()
                + lock_.Move(0, 0.2f, 0.225f)
        );
        // Coins up to the brim; they shine through the gap when the lid lifts.
        var coins = Enumerable
            .Range(0, 26)
            .Select(i => (Turn: i * 2.4f, Far: MathF.Sqrt((i + 0.5f) / 26)))
            .Select(p =>
                carver
                    .Prism(7, 0.065f, 0.022f, cut: 0)
                    .Without(-Vector3.UnitY)
                    .Turn(0, carver.Between(-30f, 30), carver.Between(-30f, 30))
                    .Move(MathF.Cos(p.Turn) * p.Far * 0.25f, 0.345f + 0.07f * (1 - p.Far * p.Far), MathF.Sin(p.Turn) * p.Far * 0.13f)
                    .Paint(carver.Pick("FFC733", "FFAE1E", "FFE07A"))
            );
        // The coins are carved only now, while Join walks the lazy sequence. They follow a spiral
        // of 2.4 radians a step, and the root in their distance spreads them evenly over an oval.
        // The heap sinks from about 0.414 in the middle to 0.346 at the edge; the brown slab fills
        // the view between the coins.
        figure.Put("Pelvis", Shape.Join(coins).Glow(0.35f) + carver.Slab(0.6f, 0.01f, 0.36f, 0).Move(0, 0.338f, 0).Paint("8A4A14"));
        // An arch of six points, 0.85 of its radius high, turned so that its length runs along x.
        // It is moved forward by 0.21 because places on the lid count from the hinge: a radius of
        // 0.22 then spans -0.01 to 0.43 there, which is -0.22 to 0.22 on the chest, the depth of
        // its body.
        Shape Vault(float width, float radius) =>
            carver
                .Extrude(
                    width,
                    0.02f,
                    [
                        .. Enumerable
                            .Range(0, 6)
                            .Select(i => MathF.PI * i / 5)
                            .Select(a => new Vector2(MathF.Cos(a) * radius, MathF.Sin(a) * radius * 0.85f)),
                    ]
                )
                .Turn(90)
                .Move(0, 0.02f, 0.21f);
        // The metal vaults are larger by 0.02 in radius to lie over the wood, and stand at x =
        // 0.24 to continue the bands of the body.
        figure.Put("Lid", Vault(0.7f, 0.22f).Paint(lid) + Vault(0.08f, 0.24f).Move(0.24f, 0.008f, 0).Paint(metal).Twice());
        // The lid's dark lining: seen from the front, a bare lid looks like a plank.
        figure.Put("Lid", carver.Block(0.58f, 0.01f, 0.34f, 0).Move(0, 0.012f, 0.21f).Paint("3A1C14"));
        // Key times are shares of a motion's length: Open lasts 0.6, so its hit at 0.5 falls at
        // 0.3. Negative angles lift the lid. Open crouches first, throws the lid past its goal to
        // -118, lets it fall back to -100 and rests at -106.
        return figure
            .Build()
            .Animate([
                new Motion("Idle", 1.2f, Wrap.Loop)
                    .Key(0, Pose.Standing)
                    .Key(0.6f, Pose.Standing.Squash(1.02f).Turn("Lid", -3))
                    .Key(0.8f, Pose.Standing.Squash(0.96f))
                    .Key(0.88f, Pose.Standing.Squash(1.03f).Turn("Lid", -10))
                    .Free(),
                new Motion("Open", 0.6f)
                    .Key(0, Pose.Standing)
                    .Key(0.2f, Pose.Standing.Squash(0.84f))
                    .Hit(0.5f, Pose.Standing.Squash(1.12f).Turn("Lid", -118))
                    .Key(0.75f, Pose.Standing.Squash(0.97f).Turn("Lid", -100))
                    .Key(1, Pose.Standing.Turn("Lid", -106))
                    .Free(),
            ]);
    }

    /// <summary>The golden idol for which the beasts give chase, on its stone.</summary>
    public static SceneObject Relic()
    {
        var carver = new Carver(9) { Unevenness = 0.01f };
        // The upper step starts at 0.14, sunk 0.02 into the lower one, and ends at 0.28. The idol
        // is lifted by that same 0.28 at the end, so the two numbers belong together.
        var stone =
            carver.Prism(6, 0.36f, 0.16f, 0.32f).Paint(Palette.OldStone)
            + carver.Prism(6, 0.26f, 0.14f, 0.24f).Move(0, 0.14f, 0).Paint(Palette.Stone);
        var body =
            carver.Block(0.24f, 0.24f, 0.2f, 0.05f)
            + carver.Block(0.09f, 0.2f, 0.11f, 0.03f).Turn(0, -24, 12).Move(0.14f, 0.04f, 0.03f).Twice()
            + carver.Block(0.1f, 0.08f, 0.16f, 0.025f).Move(0.08f, -0.02f, 0.08f).Twice();
        var head =
            carver.Block(0.3f, 0.24f, 0.24f, 0.06f).Move(0, 0.21f, 0.01f) + carver.Block(0.2f, 0.09f, 0.08f, 0.025f).Move(0, 0.22f, 0.13f);
        // The horn starts inside the head, whose top is at 0.45, so its root stays hidden. It
        // thins from 0.054 to 0.004, which leaves the tip a little width.
        var horn = carver
            .Tube(
                [new(0.12f, 0.36f, 0), new(0.22f, 0.41f, 0), new(0.27f, 0.5f, 0.01f), new(0.24f, 0.6f, 0.03f)],
                t => 0.05f * (1.08f - t),
                5
            )
            .Twice();
        var crest = carver.Extrude(
            0.06f,
            0.015f,
            new(-0.1f, 0.4f),
            new(-0.13f, 0.56f),
            new(-0.05f, 0.49f),
            new(0, 0.66f),
            new(0.05f, 0.49f),
            new(0.13f, 0.56f),
            new(0.1f, 0.4f)
        );
        var eye = carver.Ball(0.085f, 0.075f, 0.05f, 0, 0).Move(0.075f, 0.335f, 0.125f).Paint(Palette.Magic).Glow();
        var gem = carver.Ball(0.1f, 0.12f, 0.06f, 0, 0).Move(0, 0.07f, 0.095f).Paint("FF4A5E").Glow(0.6f);
        // Body, head, horns and crest are joined before painting to share one gold, darker on
        // faces that look down: the share of bright gold is 0.1 below, 0.6 at the sides and above
        // 1 on top. Eyes and gem join only afterwards, or this paint would cover their colours.
        var idol = (body + head + horn + crest).Paint((_, normal, _) => Color.Lerp(DarkGold, Gold, 0.6f + 0.5f * normal.Y)).Glow(0.25f);
        return (stone + (idol + eye.Twice() + gem).Move(0, 0.28f, 0)).ToModel("Relic", 0.2f);
    }

    /// <summary>Puts a body into a slanted ring of light; the whole floats about its middle.</summary>
    static SceneObject Floating(string name, string light, Func<Carver, Shape> body)
    {
        var carver = new Carver(4) { Unevenness = 0 };
        // Seventeen points for sixteen steps: the last falls on the first and closes the ring.
        var ring = carver
            .Tube(
                [
                    .. Enumerable
                        .Range(0, 17)
                        .Select(i => MathF.Tau * i / 16)
                        .Select(a => new Vector3(MathF.Cos(a), 0, MathF.Sin(a)) * 0.52f),
                ],
                _ => 0.018f,
                3
            )
            .Paint(light)
            .Glow()
            .Turn(0, 14, 18);
        // Nothing here centres the body, so each carving function lays its shape about the origin
        // itself, as the video box does by moving down half its height.
        return (body(carver) + ring).ToModel(name, 0.12f);
    }

    /// <summary>
    /// Corners alternate between the outer and the inner radius, beginning with a point straight
    /// up. Star(4, 0.14, 0.05) gives eight corners 45 degrees apart: (0, 0.14), then about (0.035,
    /// 0.035), and so on.
    /// </summary>
    static Vector2[] Star(int points, float outer, float inner) =>
        [
            .. Enumerable
                .Range(0, points * 2)
                .Select(i => (Angle: MathF.PI * i / points, Radius: i % 2 == 0 ? outer : inner))
                .Select(p => new Vector2(MathF.Sin(p.Angle), MathF.Cos(p.Angle)) * p.Radius),
        ];
}
