/*
 * Builds a boy runner from code: a two-legged skeleton, clothes and limbs skinned round its bones,
 * and carved solids hung on them. Make is the way to the finished scene object: it takes the
 * figure from Build, adds the shared runner motions and the dust, and returns what GiveWeight
 * gives back. Build lays down the bones first, because Body, Head and Baggage name them when they
 * attach shapes. One Figure collects the results, and one Carver shapes the solids for the three
 * steps. Positions are relative to the named bone, so shapes follow when a bone is moved.
 */
namespace Content;

/// <summary>Rook, the first runner: a boy with a big cap, a yellow scarf and a satchel full of maps.</summary>
public static class Rook
{
    static readonly Color Skin = Color.Hex("EDB184"), Hair = Color.Hex("6B3A1C"), Cap = Color.Hex("7A4622"), Band = Color.Hex("C98A32"),
        Shirt = Color.Hex("D93A1C"), Scarf = Color.Hex("FFC22E"), Jeans = Color.Hex("3F66A8"), Cuffs = Color.Hex("9DB7DC"),
        Boots = Color.Hex("5E3A20"), Soles = Color.Hex("8F6236"), Leather = Color.Hex("9A6430"), Straps = Color.Hex("5A3518"), Paper = Color.Hex("F6E6BE");

    public static SceneObject Make()
    {
        var rook = Build();
        rook.Animate(RunnerMotions.All);
        Figure.RaiseDust(rook.Model, 1.2f, 0.1f, 3);
        return rook.GiveWeight();
    }

    public static Figure Build()
    {
        var carver = new Carver(11) { Unevenness = 0.015f };
        var rook = new Figure("Rook");
        Bones(rook);
        Body(rook, carver);
        Head(rook, carver);
        Baggage(rook, carver);
        return rook.Build();
    }

    static void Bones(Figure rook)
    {
        // Thigh and Calf add up to 0.51, which leaves 0.125 of the hip height of 0.635 for what
        // lies below the ankle; the soles sit 0.093 under the Foot bone. Leg lengths and Hips
        // therefore have to change together.
        rook.Biped(new(Hips: 0.635f, Back: 0.1f, Chest: 0.13f, Neck: new(0.01f, 0.26f), Collar: new(0.06f, 0.18f), Shoulder: 0.135f,
            UpperArm: 0.21f, Forearm: 0.19f, HipWidth: 0.095f, Thigh: 0.26f, Calf: 0.25f));
        // The lids get a bone of their own at the height of the eyes, 0.205 against 0.21 for the
        // eye centres, so that a turn about it can close them without moving the face.
        rook.Bone("Lids", "Head", 0, 0.205f, 0.12f);
        rook.LooseBone("Satchel", "Spine1", new(0.02f, 0.1f, -0.13f), new(0, -0.22f, -0.08f), 2.6f, 0.22f, 22);
        rook.LooseBone("Scarf", "Spine1", new(-0.12f, 0.235f, -0.11f), new(-0.05f, -0.16f, -0.16f), 2.2f, 0.2f, 60);
    }

    static void Body(Figure rook, Carver carver)
    {
        rook.Skin(Jeans, 8, new("Pelvis", 0, -0.1f, 0, 0.2f, 0.17f), new("Pelvis", 0, -0.03f, 0, 0.31f, 0.24f), new("Pelvis", 0, 0.08f, 0, 0.31f, 0.23f));
        // Widths grow from layer to layer so that what lies beneath does not poke through: jeans
        // 0.31, belt 0.325, shirt hem 0.34. The belt starts at 0.06 and the shirt at 0.075, which
        // leaves a narrow strip of belt in sight.
        rook.Skin(Straps, 8, new("Pelvis", 0, 0.06f, 0, 0.325f, 0.245f), new("Pelvis", 0, 0.1f, 0, 0.325f, 0.245f));
        rook.Skin(Shirt, 8, new("Pelvis", 0, 0.075f, 0, 0.34f, 0.26f), new("Spine", 0, 0.05f, 0, 0.33f, 0.25f), new("Spine1", 0, 0.03f, 0, 0.38f, 0.26f),
            new("Spine1", 0, 0.15f, 0, 0.4f, 0.26f), new("Spine1", 0, 0.23f, 0, 0.2f, 0.18f));

        rook.SkinBoth(Shirt, 6, new("Clavicle", 0.07f, 0.01f, 0, 0.13f, 0.13f), new("UpperArm", 0.005f, -0.01f, 0, 0.145f, 0.15f), new("UpperArm", 0, -0.16f, 0, 0.115f, 0.12f),
            new("Forearm", 0, -0.045f, 0, 0.115f, 0.12f), new("Forearm", 0, -0.08f, 0, 0.125f, 0.13f));
        rook.SkinBoth(Skin, 6, new("Forearm", 0, -0.06f, 0, 0.085f, 0.085f), new("Forearm", 0, -0.185f, 0, 0.075f, 0.075f));
        rook.PutBoth("UpperArm", carver.Ball(0.155f, 0.13f, 0.165f, 0, 0.02f).Move(0, -0.088f, 0).Paint(Shirt));
        rook.PutBoth("Hand", carver.Block(0.075f, 0.1f, 0.105f, 0.025f).Move(0, -0.09f, 0.005f).Paint(Skin)
            + carver.Block(0.035f, 0.065f, 0.04f, 0.012f).Turn(0, -25).Move(-0.015f, -0.065f, 0.06f).Paint(Skin));

        rook.SkinBoth(Jeans, 6, new("Pelvis", 0.085f, -0.015f, 0, 0.16f, 0.19f), new("Thigh", 0, -0.06f, 0, 0.165f, 0.18f), new("Thigh", 0, -0.21f, 0, 0.135f, 0.145f),
            new("Calf", 0, -0.05f, 0, 0.13f, 0.14f), new("Calf", 0, -0.16f, 0, 0.135f, 0.145f));
        // The cuff hides the joint between trouser leg and boot: the jeans end at -0.16 and the
        // boot shaft begins at -0.15, both between the cuff's edges at -0.13 and -0.175.
        rook.SkinBoth(Cuffs, 6, new("Calf", 0, -0.13f, 0, 0.155f, 0.165f), new("Calf", 0, -0.175f, 0, 0.16f, 0.17f));
        rook.SkinBoth(Boots, 6, new("Calf", 0, -0.15f, 0, 0.11f, 0.12f), new("Foot", 0, 0.01f, 0, 0.12f, 0.13f));
        rook.PutBoth("Foot", carver.Block(0.13f, 0.1f, 0.2f, 0.035f).Move(0, -0.075f, 0.01f).Paint(Boots)
            + carver.Block(0.14f, 0.08f, 0.13f, 0.035f).Move(0, -0.075f, 0.12f).Paint(Boots)
            + carver.Slab(0.135f, 0.025f, 0.275f, 0).Move(0, -0.093f, 0.045f).Paint(Soles));
    }

    static void Head(Figure rook, Carver carver)
    {
        var skull = carver.Revolve(8, (0.1f, 0), (0.175f, 0.05f), (0.222f, 0.16f), (0.222f, 0.3f), (0.15f, 0.4f)).Scale(1.02f, 1, 0.95f).Paint(Skin).Glow(0.12f);
        var nose = carver.Block(0.06f, 0.055f, 0.06f, 0.02f).Move(0, 0.135f, 0.205f).Paint(carver.Tint("E8936A", 0));
        var mouth = carver.Extrude(0.02f, 0, new(-0.065f, 0.02f), new(-0.03f, -0.005f), new(0.03f, -0.005f), new(0.065f, 0.02f), new(0.03f, 0.012f), new(-0.03f, 0.012f))
            .Turn(0, 12).Move(0, 0.082f, 0.186f).Paint("8A3322");
        // Bright by themselves, so that a face speaks in the shade too.
        Shape Oval(float width, float height, float thickness) => carver.Extrude(thickness, 0, [.. Enumerable.Range(0, 10).Select(i => i * MathF.Tau / 10).Select(a => new Vector2(MathF.Cos(a) * width / 2, MathF.Sin(a) * height / 2))]);
        var eye = Oval(0.1f, 0.132f, 0.03f).Move(0, 0.06f, 0).Paint("FFFAF0").Glow(0.5f) + Oval(0.076f, 0.106f, 0.02f).Move(-0.008f, 0.056f, 0.012f).Paint("7A4A22").Glow(0.3f)
            + Oval(0.056f, 0.082f, 0.02f).Move(-0.008f, 0.056f, 0.016f).Paint("20120C") + Oval(0.024f, 0.03f, 0.01f).Move(0.006f, 0.078f, 0.024f).Paint(Color.White).Glow();
        // Turned after it is moved, so the cheek swings round the middle of the head: 0.2 straight
        // ahead becomes about 0.136 to the side and 0.146 ahead.
        var cheek = Oval(0.062f, 0.04f, 0.012f).Move(0, 0.112f, 0.2f).Turn(43).Paint("F0876A").Glow(0.2f);
        var brow = carver.Block(0.095f, 0.022f, 0.035f, 0).Turn(0, 0, -5).Move(0.004f, 0.146f, 0.006f).Paint(Hair);
        var ear = carver.Block(0.045f, 0.1f, 0.075f, 0.02f).Move(0.222f, 0.11f, -0.005f).Paint(Skin);
        rook.Put("Head", skull + nose + mouth + ((eye + brow).Turn(8).Move(0.083f, 0.15f, 0.193f) + cheek + ear).Twice());

        // The lids rest inside the forehead and swing down over the eyes.
        var lid = Oval(0.112f, 0.144f, 0.012f).Turn(0, 90).Turn(8).Move(0.084f, 0.106f, -0.008f);
        // At rest the lid sits 0.106 above the Lids bone. A quarter turn forward brings it to
        // about 0.106 in front of the bone, which is 0.226 ahead in the head and so just before
        // the eye at 0.193.
        rook.PutInside("Lids", lid.Twice().Paint((Skin * 0.9f).Fade(1)).Glow(0.12f));

        // Hair shows below the cap: a thick shock behind and a tuft over the brow.
        var shock = carver.Revolve(8, (0.17f, 0.06f), (0.228f, 0.12f), (0.237f, 0.3f)).Scale(1.02f, 1, 0.97f).Cut(new(0, 0, 0.02f), new(0, 0.15f, 1));
        var tuft = carver.Block(0.13f, 0.05f, 0.05f, 0.015f).Turn(34, 10, -24).Move(-0.12f, 0.3f, 0.165f);
        rook.Put("Head", (shock + tuft).Paint(Hair));

        var crown = carver.Revolve(8, (0.235f, 0.29f), (0.285f, 0.35f), (0.265f, 0.43f), (0.14f, 0.48f)).Scale(1, 1, 1.02f).Turn(0, -12).Move(0, 0.02f, -0.01f).Paint(Cap);
        var band = carver.Revolve(8, (0.242f, 0.285f), (0.25f, 0.335f)).Scale(1, 1, 0.98f).Turn(0, -12).Move(0, 0.02f, -0.01f).Paint(Band);
        var brim = carver.Extrude(0.03f, 0.01f, new(-0.18f, 0), new(-0.13f, 0.085f), new(0.13f, 0.085f), new(0.18f, 0)).Turn(0, 90).Turn(0, -4)
            .Move(0, 0.365f, 0.165f).Paint(carver.Tint("5E3418", 0));
        // Placed by hand on top of the crown. Its tilt of 12 degrees carries the tip at 0.48 back
        // by about 0.1 and the move adds 0.01, hence -0.11; a new tilt needs a new place here.
        var button = carver.Block(0.06f, 0.03f, 0.06f, 0.012f).Move(0, 0.485f, -0.11f).Paint(Band);
        rook.Put("Head", crown + band + brim + button);
    }

    static void Baggage(Figure rook, Carver carver)
    {
        rook.Skin(Scarf, 8, new("Spine1", 0, 0.19f, 0, 0.25f, 0.23f), new("Spine1", 0, 0.225f, 0.005f, 0.29f, 0.27f), new("Spine1", 0, 0.27f, 0.01f, 0.2f, 0.19f));
        // The two ends are moved back by about half their length before they are turned, so they
        // pivot at the knot and not about their own middles.
        rook.Put("Scarf", (carver.Block(0.08f, 0.065f, 0.065f, 0.02f).Centre()
            + carver.Slab(0.085f, 0.022f, 0.27f, 0).Move(0, 0, -0.14f).Turn(16, -38)
            + carver.Slab(0.075f, 0.022f, 0.2f, 0).Move(0, 0, -0.1f).Turn(-14, -58)).Paint(Scarf));

        var bag = carver.Block(0.28f, 0.25f, 0.11f, 0.035f).Move(0, -0.24f, -0.065f).Paint(Leather);
        var flap = carver.Block(0.3f, 0.14f, 0.13f, 0.035f).Move(0, -0.105f, -0.07f).Paint(carver.Tint("B47A3C", 0));
        var strap = carver.Block(0.045f, 0.17f, 0.02f, 0).Move(0.075f, -0.19f, -0.135f).Paint(Straps);
        var buckle = carver.Block(0.05f, 0.04f, 0.02f, 0).Move(0.075f, -0.13f, -0.145f).Paint(Palette.Gold);
        var map = carver.Revolve(6, (0.032f, -0.2f), (0.032f, 0.2f)).Turn(0, 0, 84).Move(0.01f, 0.055f, -0.06f).Paint(Paper)
            + carver.Revolve(6, (0.036f, -0.03f), (0.036f, 0.03f)).Turn(0, 0, 84).Move(0.01f, 0.055f, -0.06f).Paint(Color.Hex("B8402A"));
        // The scale acts on parts already in place, so their distances from the bone shrink as
        // well: the bag's drop of 0.24 becomes about 0.2.
        rook.Put("Satchel", (bag + flap + (strap + buckle).Twice() + map).Scale(0.84f));
        // The belt runs from the left shoulder across the chest.
        rook.Put("Spine1", carver.Block(0.045f, 0.42f, 0.02f, 0).Centre().Turn(0, 0, -38).Move(0, 0.075f, 0.137f).Paint(Straps));
    }
}
