/*
 * Builds fifteen hat shapes, each in a static method that joins solids with + and returns one
 * painted Shape. Outlines given to Revolve are pairs of radius and height, so a part that wraps
 * the head needs a radius above 0.24. Parts that go round the head are made at the origin, tilted,
 * moved out along z and turned about the upright axis last. Flower, Feather and Star make
 * ornaments at the origin for the hats to place. Nothing is kept between calls; the table in Hats
 * holds these methods and takes bundle names from theirs.
 */
namespace Content;

/// <summary>The shapes of all hats, seen from the bone of the head: hair begins 0.27 m above it, is 0.24 m wide to each side and ends at 0.42 m.</summary>
static class HatShapes
{
    public static Shape Straw(Carver carver)
    {
        var brim = carver.Revolve(10, (0.46f, 0.27f), (0.47f, 0.285f), (0.25f, 0.34f)).Paint("E8C468");
        // The crown starts at 0.29, lower than the brim's inner edge at 0.34, so the two overlap
        // and leave no gap.
        var crown = carver.Revolve(10, (0.252f, 0.29f), (0.245f, 0.42f), (0.17f, 0.48f)).Paint("F2D586");
        // The ribbon is a ring at 0.258 where the crown is about 0.25; those millimetres keep the
        // two surfaces from flickering through each other. The flower is turned before its move,
        // so it faces half sideways where it sits instead of travelling round the head.
        return brim
            + crown
            + carver.Revolve(10, (0.258f, 0.325f), (0.256f, 0.375f)).Paint("C8322A")
            + Flower(carver, "F4F0E0").Scale(1.1f).Turn(55).Move(0.2f, 0.35f, 0.15f);
    }

    public static Shape Crown(Carver carver)
    {
        var band =
            carver.Revolve(10, (0.245f, 0.32f), (0.25f, 0.4f)).Paint(Palette.Gold)
            + carver.Revolve(10, (0.255f, 0.315f), (0.255f, 0.335f)).Paint("E08A14");
        var crown = band;
        // Five spikes at 72 degrees close the circle. Each is tilted, pushed out to z 0.235 and
        // only then turned; turned first, they would all end at the front. Their feet at 0.385 lie
        // below the band's upper edge at 0.4, so they grow out of it.
        for (int i = 0; i < 5; i++)
        {
            // The balls are red for 0, 2 and 4 and blue for 1 and 3. As five is odd, the last and
            // the first, which are neighbours, are both red.
            var spike =
                carver.Extrude(0.025f, 0, new(-0.085f, 0), new(0, 0.16f), new(0.085f, 0)).Paint(Palette.Gold)
                + carver.Ball(0.05f, 0.05f, 0.05f, 0, 0).Move(0, 0.14f, 0).Paint(i % 2 == 0 ? "E2363A" : "3AC4E8");
            crown += spike.Turn(0, -8).Move(0, 0.385f, 0.235f).Turn(i * 72);
        }
        return crown;
    }

    public static Shape Wizard(Carver carver)
    {
        var brim = carver.Revolve(10, (0.42f, 0.27f), (0.43f, 0.285f), (0.24f, 0.32f)).Paint("4A2A8A");
        // The path bends aside and back as it climbs, which makes the limp tip. The radius shrinks
        // with t from 0.255 at the foot to 0.255 * 0.06, about 0.015, at the tip.
        var cone = carver
            .Tube(
                [new(0, 0.29f, 0), new(0, 0.46f, -0.01f), new(0.02f, 0.64f, -0.04f), new(0.09f, 0.79f, -0.09f), new(0.24f, 0.85f, -0.13f)],
                t => 0.255f * (1 - t * 0.94f),
                8
            )
            .Paint("5C37A8");
        var hat = brim + cone + carver.Revolve(10, (0.258f, 0.31f), (0.25f, 0.36f)).Paint("F0B43A");
        // The distance from the axis falls with height to follow the cone: a star at 0.42 stands
        // at z 0.215, the one at 0.58 at 0.148. The formula knows nothing of the bend, so a star
        // much higher, where the cone leans aside, would miss it.
        foreach (var (turn, y) in (ReadOnlySpan<(float, float)>)[(25, 0.45f), (150, 0.42f), (205, 0.42f), (280, 0.46f), (340, 0.58f)])
            hat += Star(carver, 0.05f).Paint("FFE07A").Glow(0.5f).Turn(0, -20).Move(0, y, 0.27f - (y - 0.29f) * 0.42f).Turn(turn);
        return hat;
    }

    public static Shape Pirate(Carver carver)
    {
        // Three brims, folded up.
        var hat = carver.Revolve(8, (0.25f, 0.28f), (0.245f, 0.4f), (0.15f, 0.46f)).Paint("2A2430");
        // The turns are 60, 180 and 300 degrees, so one panel lies across the back and a corner
        // points forward. At 0.205 from the axis, panels meet at a half width of about 0.205 * tan
        // 60, or 0.355; theirs is 0.34, so they all but touch.
        for (int i = 0; i < 3; i++)
            hat += (
                carver.Extrude(0.03f, 0, new(-0.34f, 0.02f), new(-0.2f, 0.2f), new(0.2f, 0.2f), new(0.34f, 0.02f)).Paint("2A2430")
                + carver
                    .Extrude(0.036f, 0, new(-0.22f, 0.18f), new(-0.205f, 0.215f), new(0.205f, 0.215f), new(0.22f, 0.18f))
                    .Paint(Palette.Gold)
            )
                .Turn(0, 12)
                .Move(0, 0.285f, 0.205f)
                .Turn(60 + i * 120);
        var anchor = (
            carver.Block(0.022f, 0.14f, 0.02f, 0)
            + carver.Block(0.08f, 0.02f, 0.02f, 0).Move(0, 0.1f, 0)
            + carver.Tube([new(0.075f, 0.055f, 0), new(0.05f, 0.015f, 0), new(0, 0, 0)], _ => 0.013f, 4).Twice()
        ).Paint("FFF4E0");
        // The half turn takes the anchor to the panel at the back. It has that panel's tilt of 12
        // degrees and sits further out, 0.245 against 0.205, so that it lies on the outer face.
        return hat + anchor.Turn(0, 12).Move(0, 0.33f, 0.245f).Turn(180) + Feather(carver, "E2363A").Move(0.2f, 0.38f, -0.12f);
    }

    public static Shape Chef(Carver carver)
    {
        var band = carver.Revolve(10, (0.245f, 0.29f), (0.25f, 0.42f)).Paint("F6F2EA");
        var puff = carver.Ball(0.3f, 0.26f, 0.3f, 1, 0.06f).Paint("FFFFFF");
        var hat = band + carver.Ball(0.46f, 0.32f, 0.46f, 1, 0.04f).Move(0, 0.4f, 0).Paint("FFFFFF");
        // Six puffs ring the large ball. Their middles are 0.17 from the axis and so 0.17 from
        // each other, and as each is 0.3 wide they run together into one cloud.
        for (int i = 0; i < 6; i++)
            hat += puff.Move(0, 0.4f, 0.17f).Turn(i * 60);
        return hat;
    }

    public static Shape Flowers(Carver carver)
    {
        // Thirteen points for twelve steps: the last, at i = 12, is a full turn and falls on the
        // first, which closes the ring. Twelve points would leave a gap of 30 degrees.
        var wreath = carver
            .Tube(
                [
                    .. Enumerable
                        .Range(0, 13)
                        .Select(i => new Vector3(MathF.Sin(i * MathF.Tau / 12) * 0.25f, 0.335f, MathF.Cos(i * MathF.Tau / 12) * 0.245f)),
                ],
                _ => 0.022f
            )
            .Paint("4E8A2A");
        string[] colors = ["F27BA8", "FFD35C", "F4EAD0", "8FB4F2"];
        // Flowers stand 40 degrees apart from 8 degrees on, and leaves start at 28, halfway
        // between two flowers. Flowers 0 and 8 are neighbours and share a colour, since 8 % 4 is 0
        // too.
        for (int i = 0; i < 9; i++)
            wreath +=
                Flower(carver, colors[i % colors.Length])
                    .Scale(carver.Between(0.9f, 1.2f))
                    .Turn(0, -20)
                    .Move(0, 0.34f, 0.255f)
                    .Turn(i * 40 + 8)
                + carver
                    .Extrude(0.012f, 0, new(-0.03f, 0), new(0, 0.09f), new(0.03f, 0))
                    .Paint("7FB83A")
                    .Turn(0, -35, 25)
                    .Move(0, 0.335f, 0.26f)
                    .Turn(i * 40 + 28);
        return wreath;
    }

    public static Shape Woolly(Carver carver)
    {
        // The stripes come from the height of a face's middle, counted in steps of 0.045: 0.335
        // gives 7 and is pale, 0.48 gives 10 and is blue. Other rings in the outline would
        // therefore change where the stripes fall.
        var cap = carver
            .Revolve(10, (0.252f, 0.3f), (0.25f, 0.37f), (0.19f, 0.46f), (0.06f, 0.5f))
            .Paint((middle, _, _) => Color.Hex((int)(middle.Y / 0.045f) % 2 == 0 ? "3E9AD8" : "F4F8FA"));
        var band = carver.Revolve(10, (0.262f, 0.235f), (0.296f, 0.25f), (0.296f, 0.315f), (0.262f, 0.33f)).Paint("E2403A");
        return cap
            + band
            + carver.Ball(0.17f, 0.17f, 0.17f, 1, 0.14f).Move(0, 0.47f, 0).Paint("FFFFFF")
            + carver.Ball(0.1f, 0.14f, 0.1f, 0, 0.1f).Move(0.27f, 0.08f, 0).Twice().Paint("E2403A");
    }

    public static Shape Horns(Carver carver)
    {
        var band = carver.Revolve(10, (0.246f, 0.33f), (0.25f, 0.35f), (0.244f, 0.385f)).Paint("7A2A3A");
        // The radius goes from 0.062 to about 0.005 at the tip. The root at x 0.17 lies inside the
        // band's 0.25, so the horn seems to grow out of the head.
        var horn = carver
            .Tube(
                [new(0.17f, 0.36f, 0.02f), new(0.28f, 0.43f, 0.02f), new(0.34f, 0.54f, 0), new(0.32f, 0.66f, -0.05f)],
                t => 0.062f * (1 - t * 0.92f),
                6
            )
            .Paint(Color.Hex("8A5A3C"), Color.Hex("FFF0C4"));
        // The quarter turn sets the flat outline along the head instead of across it, so that the
        // three copies below form a crest from front to back.
        var scale = carver.Extrude(0.05f, 0, new(-0.06f, 0), new(0, 0.12f), new(0.06f, 0)).Turn(90).Paint("3AC49A");
        return band
            + horn.Twice()
            + scale.Move(0, 0.41f, 0.1f)
            + scale.Scale(1.2f).Move(0, 0.41f, -0.01f)
            + scale.Move(0, 0.39f, -0.13f)
            + carver.Ball(0.07f, 0.08f, 0.04f, 1, 0).Move(0, 0.325f, 0.25f).Paint("5AF0E0").Glow(0.6f);
    }

    /// <summary>
    /// The lift of the brim grows with the square of x: nothing in the middle of front and back,
    /// about 0.18 at the rim's 0.455.
    /// </summary>
    public static Shape Ranger(Carver carver)
    {
        // The brim rises at the sides.
        var brim = carver
            .Revolve(12, (0.45f, 0.28f), (0.455f, 0.295f), (0.25f, 0.315f))
            .Bend(p => p + new Vector3(0, p.X * p.X * 0.85f, 0))
            .Paint("9A6232");
        // Only points above 0.47 move, which means the top ring at 0.49. They sink by 0.05 at x 0
        // and by 0.015 at x 0.14, so a dent runs from front to back. Beyond 0.2 to either side the
        // factor turns negative and would raise points, so a wider top needs a gentler slope.
        var crown = carver
            .Revolve(8, (0.25f, 0.28f), (0.23f, 0.42f), (0.14f, 0.49f))
            .Bend(p => p with { Y = p.Y > 0.47f ? p.Y - 0.05f * (1 - MathF.Abs(p.X) * 5) : p.Y })
            .Paint("B4773E");
        return brim
            + crown
            + carver.Revolve(8, (0.256f, 0.315f), (0.25f, 0.355f)).Paint("4A2A18")
            + Star(carver, 0.055f).Paint(Palette.Gold).Move(0, 0.34f, 0.245f)
            + Feather(carver, "3EA86A").Move(0.23f, 0.34f, -0.05f);
    }

    public static Shape Lantern(Carver carver)
    {
        // Faces that lie almost level are gold, the rest red. The flattest slopes of the belly,
        // 0.1 outward over 0.08 of height, have a normal below 0.8 in y and stay under the limit;
        // a flatter outline would turn gold there.
        var paper = carver
            .Revolve(8, (0.15f, 0.45f), (0.25f, 0.53f), (0.27f, 0.62f), (0.25f, 0.71f), (0.15f, 0.79f))
            .Paint((middle, normal, _) => MathF.Abs(normal.Y) > 0.9f ? Color.Hex("F0B43A") : Color.Hex("F2402A"))
            .Glow(0.45f);
        var rims =
            carver.Revolve(8, (0.16f, 0.425f), (0.17f, 0.46f)).Paint(Palette.Gold)
            + carver.Revolve(8, (0.17f, 0.78f), (0.16f, 0.81f)).Paint(Palette.Gold);
        var tassel = carver.Revolve(5, (0.025f, 0), (0.012f, 0.13f)).Paint("F0B43A");
        return paper
            + rims
            + carver.Revolve(10, (0.246f, 0.32f), (0.25f, 0.36f), (0.14f, 0.44f)).Paint("8A1E1A")
            + tassel.Move(0.25f, 0.22f, 0.05f).Twice();
    }

    public static Shape Mushroom(Carver carver)
    {
        // The limit of -0.3 parts the underside from the cap. The lowest ring faces almost
        // straight down, about -0.98, and is cream; the next one has only about -0.16 and is red.
        var cap = carver
            .Revolve(10, (0.25f, 0.27f), (0.42f, 0.3f), (0.43f, 0.36f), (0.31f, 0.51f), (0.1f, 0.57f))
            .Paint((_, normal, _) => Color.Hex(normal.Y < -0.3f ? "F6E6C4" : "DE2A2A"));
        // A spot's distance from the axis falls by 0.75 of its rise, close to the cap's own slope
        // of 0.8, and stays some 2.5 cm inside the cap's radius, so spots are sunk in. Centre
        // comes before the tilt so that a spot tilts about its own middle.
        foreach (
            var (turn, y, size) in (ReadOnlySpan<(float, float, float)>)
                [(10, 0.42f, 0.15f), (75, 0.44f, 0.12f), (140, 0.4f, 0.15f), (205, 0.46f, 0.13f), (265, 0.41f, 0.14f), (320, 0.47f, 0.11f)]
        )
            cap += carver
                .Ball(size, size, 0.05f, 1, 0.03f)
                .Centre()
                .Turn(0, -50)
                .Move(0, y, 0.385f - (y - 0.38f) * 0.75f)
                .Turn(turn)
                .Paint("FFF8EA");
        return cap + carver.Ball(0.13f, 0.05f, 0.13f, 1, 0.03f).Move(0, 0.545f, 0).Paint("FFF8EA");
    }

    public static Shape Duck(Carver carver)
    {
        var body = carver.Ball(0.34f, 0.24f, 0.4f, 1, 0.04f).Move(0, 0.38f, -0.02f).Paint("FFD23A");
        var head =
            carver.Ball(0.23f, 0.22f, 0.22f, 1, 0.03f).Move(0, 0.56f, 0.09f).Paint("FFD23A")
            + carver.Block(0.13f, 0.035f, 0.12f, 0.012f).Move(0, 0.635f, 0.22f).Paint("F2761C");
        var eye = carver.Block(0.035f, 0.05f, 0.02f, 0).Turn(28).Move(0.062f, 0.67f, 0.185f).Paint("2A1810");
        var wing = carver.Ball(0.07f, 0.14f, 0.24f, 1, 0.04f).Turn(8, 10).Move(0.16f, 0.43f, -0.05f).Paint("F6B92A");
        var tail = carver
            .Extrude(0.09f, 0.02f, new(0, 0), new(0.13f, 0.12f), new(0.04f, 0.11f))
            .Turn(90)
            .Move(0, 0.5f, -0.15f)
            .Paint("FFD23A");
        // Eye and wing are made for one side and mirrored. Body, head and tail lie on the middle
        // plane and need no twin.
        return body
            + head
            + eye.Twice()
            + wing.Twice()
            + tail
            + carver.Revolve(10, (0.2f, 0.36f), (0.244f, 0.375f), (0.2f, 0.42f)).Paint("4A90D8");
    }

    /// <summary>A hat folded from a newspaper.</summary>
    public static Shape Paper(Carver carver)
    {
        Vector3 brow = new(0, 0.29f, 0.31f),
            ear = new(0.43f, 0.29f, 0),
            peak = new(0, 0.68f, 0);
        // The order of the factors matters: ear before peak gives about (0.49, 0.54, 0.68), away
        // from the head. Swapped, the layers laid on the panel would sink inside the hat.
        var outward = Vector3.Normalize(Vector3.Cross(ear - brow, peak - brow));
        // Coordinates on the panel: across runs from brow to ear and up from brow to peak, both 0
        // to 1, while above is in metres, since outward has length 1. On(0.5f, 0, 0) is (0.215,
        // 0.29, 0.155), halfway along the lower edge. A point is on the triangle only while across
        // + up is at most 1.
        Vector3 On(float across, float up, float above) => brow + (ear - brow) * across + (peak - brow) * up + outward * above;
        Shape Sheet(float from, float to, float low, float high, float above, string color) =>
            Shape
                .Of([
                    [On(from, low, above), On(to, low, above), On(to, high, above), On(from, high, above)],
                ])
                .Paint(color);
        // Height keeps the layers apart: print at 0.006, the folded edge at 0.02. The lines of
        // print get shorter upward, 0.62, 0.52 and 0.4, so that their upper corners, with sums of
        // about 0.9, stay on the triangle.
        var quarter =
            Shape
                .Of([
                    [brow, ear, peak],
                ])
                .Paint("FFF6E2")
            + Sheet(0, 1.04f, -0.04f, 0.16f, 0.02f, "F2DCB4")
            + Sheet(0.06f, 0.62f, 0.23f, 0.27f, 0.006f, "8A8478")
            + Sheet(0.06f, 0.52f, 0.34f, 0.38f, 0.006f, "8A8478")
            + Sheet(0.06f, 0.4f, 0.45f, 0.49f, 0.006f, "8A8478");
        var half = quarter.Twice();
        // The quarter and its mirror image are the front, and the half turn adds the back. The red
        // patch joins last and so appears once; at 0.026 it lies over the folded edge.
        return half + half.Turn(180) + Sheet(0.1f, 0.24f, 0, 0.12f, 0.026f, "E2363A");
    }

    /// <summary>The hat of a scholar; its wings bob at each step.</summary>
    public static Shape Scholar(Carver carver)
    {
        const string Gauze = "2E2A3E";
        // Both gauze balls share a middle and a tilt. The inner one has the smaller outline but is
        // 0.04 deep against 0.03, so it shows on both faces of the wing.
        var wing = (
            carver.Limb(new(0.2f, 0.36f, -0.16f), new(0.4f, 0.39f, -0.16f), 0.014f, 0.014f, 4).Paint(Palette.Gold)
            + carver.Ball(0.36f, 0.15f, 0.03f, 1, 0).Centre().Turn(0, 0, 8).Move(0.5f, 0.41f, -0.16f).Paint(Gauze)
            + carver.Ball(0.2f, 0.07f, 0.04f, 1, 0).Centre().Turn(0, 0, 8).Move(0.5f, 0.41f, -0.16f).Paint("4A4468")
        );
        return carver.Revolve(10, (0.252f, 0.28f), (0.256f, 0.4f), (0.2f, 0.46f)).Paint(Gauze)
            + carver.Ball(0.42f, 0.34f, 0.26f, 1, 0.02f).Move(0, 0.37f, -0.09f).Paint("3A3550")
            + carver.Revolve(10, (0.26f, 0.285f), (0.262f, 0.325f)).Paint(Palette.Gold)
            + carver.Ball(0.1f, 0.11f, 0.05f, 1, 0).Move(0, 0.335f, 0.245f).Paint("5AE0A0").Glow(0.3f)
            + wing.Twice();
    }

    /// <summary>A miner's cap of felt, with a candle.</summary>
    public static Shape Candle(Carver carver)
    {
        // The inner flame is moved 0.035 forward: with a radius of 0.03 it reaches z 0.065, out of
        // the outer flame's 0.055. Left in the middle, it would be hidden.
        var candle =
            carver.Revolve(8, (0.12f, 0.46f), (0.1f, 0.5f), (0.07f, 0.51f)).Paint("FFF0D0")
            + carver.Revolve(8, (0.065f, 0.48f), (0.06f, 0.72f)).Paint("FFF6E2")
            + carver.Ball(0.05f, 0.13f, 0.05f, 1, 0).Move(0.055f, 0.56f, 0.02f).Paint("FFF0D0")
            + carver.Revolve(6, (0.02f, 0.73f), (0.055f, 0.79f), (0.04f, 0.85f), (0.004f, 0.96f)).Paint("FFA02E").Glow(0.85f)
            + carver.Revolve(6, (0.012f, 0.74f), (0.03f, 0.79f), (0.004f, 0.87f)).Move(0, 0, 0.035f).Paint("FFF6B0").Glow();
        return carver.Revolve(10, (0.33f, 0.27f), (0.335f, 0.295f), (0.25f, 0.32f)).Paint("6A4A34")
            + carver.Revolve(10, (0.252f, 0.28f), (0.24f, 0.42f), (0.13f, 0.49f)).Paint("8A6244")
            + carver.Revolve(10, (0.258f, 0.315f), (0.255f, 0.36f)).Paint("3E2A1C")
            + candle;
    }

    static Shape Flower(Carver carver, string color)
    {
        var petal = carver.Ball(0.055f, 0.05f, 0.025f, 0, 0.05f).Centre().Paint(color);
        // Yellow petals get a brown heart, on which they stand out. The test compares text, so the
        // same yellow in small letters would get the yellow heart.
        var flower = carver.Ball(0.04f, 0.04f, 0.035f, 0, 0).Centre().Paint(color == "FFD35C" ? "B4572A" : "FFC23C");
        for (int i = 0; i < 5; i++)
            flower += petal.Move(0, 0.042f, 0).Turn(0, 0, i * 72);
        return flower;
    }

    /// <summary>
    /// The quill begins at the origin, so the caller's Move says where it is stuck into the hat.
    /// </summary>
    static Shape Feather(Carver carver, string color) =>
        carver
            .Extrude(0.014f, 0, new(0, 0), new(0.045f, 0.12f), new(0.04f, 0.27f), new(0, 0.37f), new(-0.03f, 0.25f), new(-0.03f, 0.1f))
            .Turn(70, -35, -10)
            .Paint(color);

    /// <summary>
    /// Ten corners in steps of 36 degrees, starting straight up: even ones lie at size, odd ones at
    /// 0.45 of it. For 0.05 the first is (0, 0.05) and the second about (0.013, 0.018). The star is
    /// unpainted, so the caller has to paint it.
    /// </summary>
    static Shape Star(Carver carver, float size) =>
        carver.Extrude(
            0.016f,
            0,
            [
                .. Enumerable
                    .Range(0, 10)
                    .Select(i =>
                        new Vector2(MathF.Sin(i * MathF.PI / 5), MathF.Cos(i * MathF.PI / 5)) * (i % 2 == 0 ? size : size * 0.45f)
                    ),
            ]
        );
}
