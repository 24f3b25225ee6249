/*
 * Builds the backdrop round the lagoon as rings of carved shapes, which Make hands to Vista.Sky
 * together with a flock of gulls. Each ring's builder opens a Vista, goes round the compass in
 * degrees, carves a shape for a bearing and puts it there with a distance and a lift, then closes
 * the ring with Make. The distances nest: ships at 430 to 550 metres, islands at 740 to 900, far
 * islands at 1500 to 1800, clouds at 2200. Builders draw from their own carvers in sequence, so an
 * added or reordered draw also changes the shapes after it.
 */
namespace Content;

/// <summary>What lies around the lagoon: the sea to the horizon with its islands, clouds in evening light, ships and gulls.</summary>
public static class LagoonHorizon
{
    /// <summary>
    /// Shaded and Rock are the two ends of one blend that colours bare stone by its height, while
    /// Grass goes on the faces that lie flat enough.
    /// </summary>
    static readonly Color Cloud = Color.Hex("FFE6D2"),
        Rock = Color.Hex("E0A088"),
        Shaded = Color.Hex("8E7A96"),
        Grass = Color.Hex("5FAF4A"),
        Wood = Color.Hex("2A7A48"),
        Marble = Color.Hex("F4ECDD");

    /// <summary>
    /// A bearing in degrees, then the function that carves and places what stands there. The
    /// bearing comes back in as the last argument, so it is written only once. Islands reads this
    /// list twice: to keep its needles LandmarkWidth away from each entry, and to set up the
    /// landmarks themselves. A new entry therefore clears its own gap.
    /// </summary>
    static readonly Landmark[] _landmarks =
    [
        new(2, static (ring, carver, to) => ring.Put(Palace(carver).Scale(1.3f), to, 740, -0.6f)),
        new(92, static (ring, carver, to) => ring.Put(Volcano(carver), to, 820, -0.6f)),
        new(180, static (ring, carver, to) => ring.Put(Tortoise(carver).Scale(1.25f), to, 740, -0.6f)),
        new(271, static (ring, carver, to) => ring.Put(Lighthouse(carver).Scale(1.2f), to, 740, -0.6f)),
    ];

    /// <summary>Degrees to each side of a landmark that stay free.</summary>
    const float LandmarkWidth = 13;

    /// <summary>Metres from the eye down to the water.</summary>
    const float EyeHeight = 6;

    /// <summary>
    /// The first argument of each ring's Make counts up in the same order as the layers here, from
    /// 0 for the clouds to 4 for the ships. Keep the two in step when a layer is added or moved.
    /// </summary>
    public static SceneObject Make() =>
        Vista.Sky("LagoonSky", "the lagoon", Clouds(), Water(), FarIslands(), Islands(), Ships(), Flocks.Gulls(3016));

    /// <summary>Towers of cloud over the open sea.</summary>
    static SceneObject Clouds()
    {
        var carver = new Carver(23);
        var ring = new Vista("Clouds", 0.16f, (-1, 5));
        // Steps of 22 to 40 degrees give between 9 and 16 clouds. The walk ends before 356 and
        // starts at 4, so the last cloud and the first are more than 8 degrees apart across north.
        for (float to = 4; to < 356; to += carver.Between(22f, 40f))
        {
            // Height follows from width, so a wide cloud is also a tall one: from about 98 metres
            // up to about 322.
            float width = carver.Between(280f, 520f),
                height = width * carver.Between(0.35f, 0.62f);
            var heap = Shape.Join(
                Enumerable
                    .Range(0, 7)
                    .Select(i =>
                    {
                        // Seven balls run from -1 to 1 across the cloud. Size falls from 1 in the
                        // middle to 0.5 at both ends before chance varies it, which heaps the
                        // cloud up in its centre.
                        float aside = (i - 3) / 3f,
                            size = (1 - 0.5f * MathF.Abs(aside)) * carver.Between(0.75f, 1.15f);
                        return carver
                            .Ball(width * 0.36f * size, height * 1.25f * size, width * 0.3f, 0, 0.14f)
                            .Move(aside * width * 0.4f, -height * 0.35f * size, 0);
                    })
            );
            // The balls were sunk below zero, and the cut through the origin gives them one flat
            // base. The blend runs from pink to Cloud with height and with how far a face looks
            // up: an upright face at half height gets 0.35 + 0.3 = 0.65, a level one at the very
            // top 1.2, which the clamp holds at 1.
            ring.Put(
                heap.Trim(default, -Vector3.UnitY)
                    .Paint(
                        (middle, normal, _) =>
                            Color.Lerp(Color.Hex("F2A9A4"), Cloud, Math.Clamp(0.35f + middle.Y / height * 0.6f + normal.Y * 0.25f, 0, 1))
                    )
                    .Glow(0.7f),
                to,
                2200,
                carver.Between(0.6f, 3f)
            );
        }
        return ring.Make(0, 0.001f, 0.05f);
    }

    /// <summary>The sea itself: bright over the sand, dark blue outside of the reef.</summary>
    static SceneObject Water()
    {
        var carver = new Carver(31);
        var ring = new Vista("Sea", 0.1f, (0.25f, -2.2f), "Sea");
        // From above, as the camera flies in, one looks steeply down on it.
        float[] far = [3, 10, 24, 34, 48, 70, 100, 150, 230, 380, 700, 1400, 2600];
        const int parts = 12;
        // Six sectors of 60 degrees, each cut into 12 strips of 5 degrees, close the full circle.
        // All are built alike, and only the bearing given to Put tells them apart.
        for (int sector = 0; sector < 6; sector++)
        {
            var faces = new List<Vector3[]>();
            for (int i = 0; i + 1 < far.Length; i++)
            for (int k = 0; k < parts; k++)
            {
                // Turns a strip number from 0 to 12 into an angle from -30 to 30 degrees about +Z,
                // at the given distance. The eye is at height zero, so the water lies at
                // -EyeHeight. Strip 12 of one sector falls on strip 0 of the next, which leaves no
                // seam.
                Vector3 At(float along, float distance)
                {
                    float turn = float.DegreesToRadians((along / parts - 0.5f) * 60);
                    return new(MathF.Sin(turn) * distance, -EyeHeight, MathF.Cos(turn) * distance);
                }
                // Used only as a switch: odd rings split their quads along the other diagonal, so
                // the facets don't line up in long stripes. All four triangles run round the same
                // way; a new split must keep that, or its faces would point down.
                float shift = i % 2 * 0.5f;
                Vector3 a = At(k, far[i]),
                    b = At(k + 1, far[i]),
                    c = At(k, far[i + 1]),
                    d = At(k + 1, far[i + 1]);
                if (shift > 0)
                    faces.AddRange([a, c, d], [a, d, b]);
                else
                    faces.AddRange([a, c, b], [b, c, d]);
            }
            ring.Put(
                Shape
                    .Of(faces)
                    .Paint(
                        (middle, _, _) =>
                        {
                            float away = new Vector2(middle.X, middle.Z).Length();
                            // Up to 45 metres the logarithm is zero or less and the water stays
                            // turquoise. At 150 metres the blend is about 0.46, and from about 606
                            // metres on it is fully blue. The logarithm spreads the change over
                            // rings that grow wider outwards.
                            var water = Color.Lerp(Color.Hex("2FD2C4"), Color.Hex("1E86CC"), Math.Clamp(MathF.Log(away / 45) / 2.6f, 0, 1));
                            return carver.Tint(carver.Chance(0.08f) ? Color.Lerp(water, Color.Hex("FFF2CC"), 0.16f) : water, 0.07f);
                        }
                    )
                    .Glow(0.55f),
                sector * 60 + 30,
                0,
                0
            );
        }
        return ring.Make(1, 0);
    }

    /// <summary>
    /// Fills the gap between the nearer islands and the clouds with 10 to 18 islands. The arguments
    /// are evaluated from left to right, so width and height are drawn first, then all that Island
    /// draws, and the distance last.
    /// </summary>
    static SceneObject FarIslands()
    {
        var carver = new Carver(5) { Unevenness = 0.08f };
        var ring = new Vista("Far islands", 0.56f, (-1, 5));
        for (float to = 3; to < 355; to += carver.Between(20f, 36f))
            ring.Put(Island(carver, carver.Between(200f, 420f), carver.Between(70f, 190f)), to, 1500 + carver.Between(0f, 300f), -0.3f);
        return ring.Make(2, 0.002f);
    }

    /// <summary>A steep island of coral rock under its wood.</summary>
    static Shape Island(Carver carver, float width, float height)
    {
        float half = width / 2;
        // The turn comes before the flattening in the next step. Each island thus shows other
        // facets, yet all of them are thin along the same axis, the one that points away from the
        // eye.
        var body = carver
            .Revolve(
                8,
                (half, 0),
                (half * 0.86f, height * 0.22f),
                (half * 0.7f, height * 0.5f),
                (half * 0.36f, height * 0.85f),
                (half * 0.1f, height)
            )
            .Turn(carver.Between(0f, 360f));
        // Faces less than about 66 degrees from level (normal.Y above 0.4) turn to grass; steeper
        // ones go from Shaded towards Rock as they rise. The wood is added after this chain, so it
        // is neither weathered nor flattened nor painted over.
        return carver
                .Weather(body, new(half * 0.1f, height * 0.05f, half * 0.1f))
                .Scale(1, 1, 0.7f)
                .Paint(
                    (middle, normal, _) => carver.Tint(normal.Y > 0.4f ? Grass : Color.Lerp(Shaded, Rock, 0.3f + middle.Y / height), 0.06f)
                ) + carver.Leaves(width * 0.42f, height * 0.3f, width * 0.4f, 2, Wood, Grass, 0, 0).Move(0, height * 0.86f, 0);
    }

    /// <summary>
    /// Uses one carver for the bearings and another for each island, taken from Vista by its
    /// bearing. What a needle draws for its shape therefore doesn't move the needles after it.
    /// </summary>
    static SceneObject Islands()
    {
        var places = new Carver(17);
        var ring = new Vista("Islands", 0.2f, (-2, 3));
        for (float to = 16; to < 348; to += places.Between(21f, 32f))
        {
            // Around the landmark at 92, for example, bearings between 79 and 105 are skipped. The
            // loop's own limits of 16 and 348 already keep 14 degrees clear of the landmark at 2.
            // A skipped bearing still draws the next step, so the walk goes on.
            if (_landmarks.Any(l => MathF.Abs(Space.Wrap(to - l.To)) < LandmarkWidth))
                continue;
            var carver = Vista.CarverTowards(to, 0.06f);
            ring.Put(Needle(carver, carver.Between(38f, 70f), carver.Between(90f, 190f)), to, 760 + carver.Between(0f, 140f), -0.6f);
        }
        foreach (var landmark in _landmarks)
            landmark.Stand(ring, Vista.CarverTowards(landmark.To, 0.06f), landmark.To);
        return ring.Make(3, 0.006f);
    }

    /// <summary>A tooth of rock, narrow at the water, with trees on its head.</summary>
    static Shape Needle(Carver carver, float width, float height)
    {
        float half = width / 2;
        // The belly at 30 percent of the height is wider than the foot, 1.05 against 0.72, so the
        // rock hangs over the water before it tapers to its head.
        var stone = carver.Revolve(
            7,
            (half * 0.72f, 0),
            (half * 0.66f, height * 0.08f),
            (half * 1.05f, height * 0.3f),
            (half, height * 0.6f),
            (half * 0.7f, height * 0.88f),
            (half * 0.3f, height)
        );
        return carver
                .Weather(stone, new(half * 0.12f, height * 0.03f, half * 0.12f))
                .Turn(carver.Between(0f, 360f))
                .Paint(
                    (middle, normal, _) => carver.Tint(normal.Y > 0.4f ? Grass : Color.Lerp(Shaded, Rock, 0.3f + middle.Y / height), 0.08f)
                ) + carver.Leaves(width * 0.95f, width * 0.5f, width * 0.9f, 2, Wood, Grass, 0, 0).Move(0, height * 0.9f, 0);
    }

    /// <summary>The palace under blue domes to which the causeway once led.</summary>
    static Shape Palace(Carver carver)
    {
        // Width is the radius of the hall and also scales its windows and dome. The dome is
        // painted after it is lifted by height but before the hall is moved to x and y. That is
        // why the limit for gold counts height and leaves out y: for the middle hall it is 34 +
        // 19.2 = 53.2.
        Shape Hall(float x, float y, float width, float height, string dome) =>
            (
                carver.Prism(10, width, height, width * 0.96f, 0).Paint(carver.Tint(Marble, 0.03f))
                + Shape
                    .Join(
                        Enumerable
                            .Range(0, 5)
                            .Select(i =>
                                carver
                                    .Slab(width * 0.2f, height * 0.5f, 1.5f, 0)
                                    .Move((i - 2) * width * 0.36f, height * 0.2f, -width * (1.02f - 0.12f * MathF.Abs(i - 2)))
                            )
                    )
                    .Paint("2E6FB4")
                + carver
                    .Revolve(
                        10,
                        (width * 1.45f, -width * 0.08f),
                        (width * 0.85f, width * 0.3f),
                        (width * 0.5f, width * 0.62f),
                        (width * 0.16f, width * 0.8f),
                        (width * 0.2f, width * 0.95f),
                        (0.3f, width * 1.1f)
                    )
                    .Move(0, height, 0)
                    .Paint((middle, _, _) => middle.Y > height + width * 0.8f ? Palette.Gold : carver.Tint(dome, 0.05f))
            ).Move(x, y, 0);
        // Four steps, each 7 high and smaller than the one below, start at -3, 4, 11 and 18. The
        // halls at 24 and 17 sink by 1 into the steps that end at 25 and 18, so no gap shows under
        // them.
        var steps = Shape.Join(
            Enumerable
                .Range(0, 4)
                .Select(i =>
                    carver.Slab(190 - i * 26, 7, 70 - i * 8, 1).Move(0, i * 7 - 3, 0).Paint(carver.Tint(i % 2 == 0 ? "E8DCCB" : "F4ECDD"))
                )
        );
        return steps
            + Hall(0, 24, 24, 34, "1F74C8")
            + Hall(-48, 17, 13, 26, "22A7A8")
            + Hall(48, 17, 13, 26, "22A7A8")
            + Hall(-82, 2, 8, 42, "FF7A5A")
            + Hall(82, 2, 8, 42, "FF7A5A")
            + carver.Slab(18, 26, 4, 0).Move(0, 24, -25).Paint("FFD07A").Glow(0.7f);
    }

    static Shape Volcano(Carver carver)
    {
        // The last point of the outline, at 130, lies lower and further in than the rim at 138,
        // which hollows out the crater. Below 46 all is grass, above 122 all is red, and the rock
        // between darkens as it rises.
        var cone = carver
            .Weather(carver.Revolve(10, (150, 0), (104, 34), (58, 92), (30, 138), (22, 130)), new(9, 5, 9))
            .Scale(1, 1, 0.7f)
            .Paint(
                (middle, _, _) =>
                    carver.Tint(
                        middle.Y < 46 ? Grass
                            : middle.Y > 122 ? Color.Hex("F2603A")
                            : Color.Lerp(Rock, Shaded, middle.Y / 130),
                        0.08f
                    )
            );
        // The balls grow as they climb, and their sideways drift goes with the square of i: 0,
        // 2.6, 10.4 and so on up to 65. This bends the column over as if in a wind.
        var smoke = Shape
            .Join(Enumerable.Range(0, 6).Select(i => carver.Ball(34 + i * 11, 28 + i * 7, 30 + i * 8).Move(i * i * 2.6f, 132 + i * 19, 0)))
            .Paint(Color.Hex("F29A8A"), Color.Hex("FFF0E2"))
            .Glow(0.6f);
        var lava = Shape
            .Join(
                Enumerable
                    .Range(0, 3)
                    .Select(i => carver.Slab(6, 60 - i * 14, 3, 0).Turn(0, -30, (i - 1) * 14).Move((i - 1) * 16, 78 + i * 10, -52 + i * 5))
            )
            .Paint("FFB03A")
            .Glow(0.9f);
        return cone + smoke + lava;
    }

    /// <summary>An island that breathes: a tortoise with a garden on its back.</summary>
    static Shape Tortoise(Carver carver)
    {
        var shell = carver
            .Revolve(9, (88, 0), (92, 16), (72, 52), (36, 76), (10, 82))
            .Scale(1, 1, 0.7f)
            .Paint((_, normal, _) => carver.Tint(normal.Y > 0.75f ? Grass : Color.Hex("C8824A"), 0.12f));
        // The neck thins from 22 to 17 and ends inside the ball of the head. Both eyes sit at z
        // -70, on the side of the head that faces the viewer, and must move along with it.
        var head =
            carver.Tube([new(-66, 14, -30), new(-104, 36, -40), new(-122, 62, -46)], t => 22 - 5 * t, 7).Paint("4E9A78")
            + carver.Ball(48, 36, 44, 1, 0.05f).Move(-128, 56, -48).Paint((_, _, _) => carver.Tint("57A884"))
            + carver.Ball(8, 10, 6).Move(-136, 76, -70).Paint("FFF4C8").Glow(0.8f)
            + carver.Ball(8, 10, 6).Move(-116, 76, -70).Paint("FFF4C8").Glow(0.8f);
        var garden =
            carver.Leaves(70, 34, 50, 4, Wood, Grass, 0, 0).Move(16, 72, 0)
            + carver.Leaves(40, 22, 34, 2, Color.Hex("B8286E"), Color.Hex("F25A9E"), 0, 0).Move(-34, 58, -20);
        var pavilion =
            carver.Prism(6, 14, 18, -1, 0).Paint(Marble) + carver.Revolve(6, (22, 0), (8, 9), (1, 20)).Move(0, 18, 0).Paint("1F74C8");
        return shell + head + garden + pavilion.Move(-2, 84, -14);
    }

    static Shape Lighthouse(Carver carver)
    {
        var rock = carver
            .Weather(carver.Revolve(8, (72, 0), (58, 24), (30, 40), (12, 44)), new(6, 4, 6))
            .Paint((_, normal, _) => carver.Tint(normal.Y > 0.55f ? Grass : Rock, 0.08f));
        // Each drum is as wide at its top as the next is at its foot: 15 - 1.6 = 13.4. They start
        // at 38, inside the rock that reaches 44, and five times 22 brings the tower to 148.
        var tower = Shape.Join(
            Enumerable
                .Range(0, 5)
                .Select(i =>
                    carver
                        .Prism(9, 15 - i * 1.6f, 22, 13.4f - i * 1.6f, 0)
                        .Move(0, 38 + i * 22, 0)
                        .Paint(i % 2 == 0 ? Color.Hex("FF6B4E") : Marble)
                )
        );
        // The gallery stands at 148, the lamp at 152 and the roof at 164, each where the part
        // below it ends. Another number or height of drums means moving all three.
        return rock
            + tower
            + carver.Prism(9, 11, 4).Move(0, 148, 0).Paint("1F5FA8")
            + carver.Prism(7, 6.5f, 12).Move(0, 152, 0).Paint("FFE9A0").Glow(0.95f)
            + carver.Revolve(9, (11, 0), (0.5f, 14)).Move(0, 164, 0).Paint("1F5FA8")
            + carver.Block(20, 12, 14, 0).Move(-30, 34, -16).Paint(Marble)
            + carver.Roof(24, 9, 18, 2).Move(-30, 46, -16).Paint("FF6B4E");
    }

    /// <summary>Merchantmen under full sail, slowly on their way round the islands.</summary>
    static SceneObject Ships()
    {
        var carver = new Carver(41);
        var ring = new Vista("Ships", 0.14f, (-2.5f, 1));
        string[] sails = ["FF7A5A", "FFE9C8", "22A7A8", "FFC23A"];
        int number = 0;
        for (float to = 8; to < 350; to += carver.Between(34f, 60f))
        {
            string color = sails[number++ % sails.Length];
            // One four-cornered face whose right-hand corners come forward by 2 at the top and 4
            // at the bottom, so the sail looks filled by wind. It takes the colour of the ship now
            // being built.
            Shape Sail(float x, float y, float width, float height) =>
                Shape
                    .Of([
                        [
                            new(x - width / 2, y, 0),
                            new(x - width * 0.38f, y + height, 0),
                            new(x + width * 0.5f, y + height, -2),
                            new(x + width * 0.62f, y, -4),
                        ],
                    ])
                    .Paint(carver.Tint(color, 0.05f))
                    .Glow(0.25f);
            var hull = carver
                .Extrude(9, 1, new(-26, 12), new(-20, 0), new(18, 0), new(30, 14), new(20, 10), new(-16, 9))
                .Paint((middle, _, _) => carver.Tint(middle.Y > 8 ? "F2C87A" : "8A4A34"));
            // The sails hang in pairs at x -10 and 9, the same places as the two masts, which
            // stand 1 behind them. Mirroring the finished ship, on an even chance, lets some sail
            // the other way.
            var ship =
                hull
                + Shape.Join([Sail(-10, 14, 17, 20), Sail(-10, 36, 13, 14), Sail(9, 13, 18, 24), Sail(9, 39, 13, 15)])
                + carver.Prism(4, 0.7f, 46, -1, 0).Move(-10, 9, 1).Paint("6A4630")
                + carver.Prism(4, 0.7f, 52, -1, 0).Move(9, 9, 1).Paint("6A4630");
            ring.Put(carver.Chance(0.5f) ? ship.Mirror() : ship, to, 430 + carver.Between(0f, 120f), -0.85f);
        }
        return ring.Make(4, 0.01f, 0.22f);
    }
}
