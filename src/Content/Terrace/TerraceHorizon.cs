/*
 * Builds the scenery around the terraces as five rings, one behind another: clouds at distance
 * 2200, mountains from 1400, pinnacles from 760, mist at 640 and hills from 440. Make calls one
 * builder per ring; each walks the compass in degrees, draws sizes from a Carver and puts shapes
 * on a Vista, which it finally turns into a scene object. The shape builders only return a Shape,
 * centred on its own origin, and leave direction and distance to the ring. Draws are taken from a
 * Carver in sequence, so an added or reordered draw changes what is drawn after it.
 */
namespace Content;

/// <summary>What lies around the terraces: stone pinnacles, stepped rice fields and great mountains, melting into the light.</summary>
public static class TerraceHorizon
{
    /// <summary>
    /// Shared by the shape builders. ShadedRock and Rock are the lower and upper ends of a cliff's
    /// colour, and Wood and Grass are passed together as the two colours of foliage.
    /// </summary>
    static readonly Color Rock = Color.Hex("B4936C"),
        ShadedRock = Color.Hex("6B6058"),
        Grass = Color.Hex("7BA437"),
        Wood = Color.Hex("3F7434"),
        FarRock = Color.Hex("6F8690"),
        Snow = Color.Hex("FBEFD8"),
        Cloud = Color.Hex("FFF3DC"),
        Gold = Color.Hex("F2B33A");

    /// <summary>
    /// Four fixed sights, about a quarter turn apart. Each lambda receives the ring of the
    /// pinnacles, a carver and the landmark's own direction. A rock that carries something stands
    /// at 800 and its burden at 720 to 740, so the burden shows in front of the rock, and carries:
    /// true keeps the trees behind it low.
    /// </summary>
    static readonly Landmark[] _landmarks =
    [
        // Ahead of the runner at the start: the temple of the relic.
        new(3, static (ring, carver, to) =>
            ring.Put(Pinnacle(carver, 230, 176, carries: true), to, 800, -8)
                .Put(Temple(carver).Scale(1.35f), to, 740, 3.2f)
                .Fall(carver, to - 6, 690, -8, 16, 158, 92, 15)
                .Fall(carver, to + 6.5f, 690, -8, 11, 150, 84, 15)
        ),
        new(92, static (ring, carver, to) =>
            ring.Put(Pinnacle(carver, 120, 150, carries: true), to, 800, -8).Put(Colossus(carver).Scale(1.2f), to, 720, 0.3f)
        ),
        new(178, static (ring, carver, to) => ring.Put(Arch(carver), to, 760, -6).Fall(carver, to + 1, 740, -6, 13, 152, 112, 15)),
        new(272, static (ring, carver, to) =>
            ring.Put(Pinnacle(carver, 230, 150, carries: true), to, 800, -8)
                .Put(Village(carver).Scale(1.35f), to, 730, 2.6f)
                .Fall(carver, to - 6, 700, -8, 10, 128, 66, 14)
        ),
    ];

    /// <summary>Degrees to each side of a landmark that stay free.</summary>
    const float LandmarkWidth = 11;

    /// <summary>
    /// The five rings are listed from far to near, and the number each passes to its ring's Make
    /// rises in the same order, from 0 for the clouds to 4 for the hills.
    /// </summary>
    public static SceneObject Make() =>
        Vista.Sky(
            "TerraceSky",
            "the terraces",
            Depths.Make(Cloud, 0.6f),
            Clouds(),
            Mountains(),
            Pinnacles(),
            Mist(),
            Hills(),
            Flocks.Cranes(3015),
            Air()
        );

    /// <summary>Leaves and petals on the wind, and motes that catch the sun, wherever the runner is.</summary>
    static SceneObject Air()
    {
        // Shared by the green leaves and the pink petals, which differ only in rate and colour. At
        // the higher rate of 15 and the longest life of 5.5, about 83 are alive at once, still
        // below Most. Size runs from zero to zero, so that a leaf neither pops in nor vanishes at
        // full size.
        static ParticleSystem Blown(float rate, string color) =>
            new()
            {
                Rate = rate,
                Most = 90,
                Mesh = EffectMaker.Leaf,
                Emitter = Emitter.Box,
                EmitterSize = new(11, 2, 11),
                Life = new(3.5f, 5.5f),
                StartSpeed = 0.3f,
                StartSize = new(0.07f, 0.14f),
                Colors = [Color.Hex(color)],
                SizeOverLife = [0, 1, 1, 1, 1, 0],
                Gravity = 0.02f,
                Drag = 0.5f,
                Wind = new(-0.9f, -0.35f, 0.8f),
                Spin = new(80, 260),
            };
        // The motes fade instead of shrinking: the three colours differ only in their last two
        // digits, the alpha, which goes from 00 to C0 and back.
        var motes = new ParticleSystem
        {
            Rate = 24,
            Most = 90,
            Shines = true,
            Emitter = Emitter.Box,
            EmitterSize = new(9, 2, 9),
            Life = new(2, 4),
            StartSpeed = 0.2f,
            StartSize = new(0.015f, 0.035f),
            Colors = [Color.Hex("FFF0B000"), Color.Hex("FFF0B0C0"), Color.Hex("FFF0B000")],
            Wind = new(-0.3f, 0.1f, 0.2f),
        };
        return EffectMaker.Effect(
            "Air",
            EffectMaker.Part(Blown(15, "A9C23A"), new(0, 0.4f, 0)),
            EffectMaker.Part(Blown(9, "F9B4CC"), new(0, 0.4f, 0)),
            EffectMaker.Part(motes, new(0, -1, 0))
        );
    }

    /// <summary>Heaps of cloud that stand behind the mountains.</summary>
    static SceneObject Clouds()
    {
        var carver = new Carver(9);
        var ring = new Vista("Clouds", 0.34f, (0, 7));
        // The walk stops short of the full circle so that the last heap does not land on the
        // first. With steps of 24 to 44 the last one falls between 306 and 350, at least 10
        // degrees before the start.
        for (float to = 0; to < 350; to += carver.Between(24f, 44f))
        {
            float width = carver.Between(260f, 520f),
                height = width * carver.Between(0.26f, 0.42f);
            var heap = Shape.Join(
                Enumerable
                    .Range(0, 5)
                    .Select(i =>
                    {
                        // Runs over -1, -0.5, 0, 0.5 and 1, so the middle ball has full size and
                        // the outer two 0.55 of it, before the random factor.
                        float aside = (i - 2) / 2f,
                            size = (1 - 0.45f * MathF.Abs(aside)) * carver.Between(0.8f, 1.1f);
                        return carver
                            .Ball(width * 0.42f * size, height * 1.3f * size, width * 0.3f, 0, 0.16f)
                            .Move(aside * width * 0.36f, -height * 0.4f * size, 0);
                    })
            );
            // Each ball was sunk by a share of its own height; trimming along the plane through
            // the origin gives all five one flat foot.
            ring.Put(heap.Trim(default, -Vector3.UnitY).Paint(Cloud).Glow(0.75f), to, 2200, carver.Between(1f, 6f));
        }
        return ring.Make(0, 0.001f, 0.06f);
    }

    /// <summary>
    /// Steps of 13 to 26 degrees are narrow enough for neighbours to overlap: even the smallest
    /// mountain, 170 high, is at least 221 wide.
    /// </summary>
    static SceneObject Mountains()
    {
        var carver = new Carver(3) { Unevenness = 0.1f };
        var ring = new Vista("Mountains", 0.52f, (-1, 8));
        for (float to = 0; to < 355; to += carver.Between(13f, 26f))
        {
            float height = carver.Between(170f, 390f),
                width = height * carver.Between(1.3f, 2f);
            ring.Put(Mountain(carver, width, height), to, 1400 + carver.Between(0f, 300f), -2);
        }
        return ring.Make(1, 0.002f);
    }

    static Shape Mountain(Carver carver, float width, float height)
    {
        float half = width / 2;
        // Profile points are radius and height, from the full half width at the foot to a point at
        // the top. The random turn keeps the eight sides from facing the viewer in the same way on
        // each mountain.
        var body = carver
            .Revolve(
                8,
                (half, 0),
                (half * 0.66f, height * 0.3f),
                (half * 0.4f, height * 0.58f),
                (half * 0.17f, height * 0.83f),
                (0, height)
            )
            .Turn(carver.Between(0f, 360f));
        // The snow line is drawn once per mountain, and each face then shifts it by up to 0.06.
        // With a height of 300 and a line at 0.6, snow begins somewhere between 162 and 198, which
        // makes its edge ragged.
        float snow = carver.Between(0.55f, 0.75f);
        // Painting comes after weathering and flattening because the colour depends on where a
        // face ends up. Below the snow, green turns fully to FarRock at 1 / 1.8, about 0.56 of the
        // height.
        return carver
            .Weather(body, new(half * 0.1f, height * 0.05f, half * 0.1f))
            .Scale(1, 1, 0.7f)
            .Paint(
                (middle, normal, _) =>
                    carver.Tint(
                        middle.Y > height * (snow + carver.Between(-0.06f, 0.06f))
                            ? Snow
                            : Color.Lerp(Color.Hex("7E9466"), FarRock, middle.Y / height * 1.8f),
                        0.05f
                    )
            );
    }

    static SceneObject Pinnacles()
    {
        // Decides only the directions. The shapes use another carver, so the number of draws a
        // group takes does not move the groups after it.
        var places = new Carver(5);
        var ring = new Vista("Pinnacles", 0.3f, (-4, 7));
        for (float to = 15; to < 345; to += places.Between(17f, 29f))
        {
            // Leaves the landmarks' directions free. The difference is wrapped so that the test
            // also holds where 360 meets 0. The first direction, 15, is 12 degrees from the
            // landmark at 3 and just passes.
            if (_landmarks.Any(l => MathF.Abs(Space.Wrap(to - l.To)) < LandmarkWidth))
                continue;
            var carver = Vista.CarverTowards(to, 0.05f);
            int group = carver.Between(1, 3);
            for (int i = 0; i < group; i++)
            {
                // The first pinnacle of a group keeps its full height; the others are cut to 0.6
                // to 0.85 of their own draw. They stand 3 to 5 degrees further on for each place
                // in the group, and i = 0 stays exactly at the group's direction.
                float height = carver.Between(170f, 300f) * (i == 0 ? 1 : carver.Between(0.6f, 0.85f)),
                    place = to + i * carver.Between(3f, 5f),
                    far = 760 + carver.Between(0f, 160f);
                ring.Put(Pinnacle(carver, height * carver.Between(0.22f, 0.36f), height), place, far, -8);
                // Only the first pinnacle of a group can have a waterfall. It is pulled nearer by
                // 0.24 of the height to come out in front of the rock: 200 high at 800 puts the
                // water at 752.
                if (i == 0 && carver.Chance(0.3f))
                    ring.Fall(carver, place, far - height * 0.24f, -8, height * 0.07f, height * 0.8f, height * 0.75f, height * 0.09f);
            }
        }
        // The landmarks go into the same ring as the pinnacles, so they share its haze and depth,
        // and each gets a carver chosen by its own direction.
        foreach (var landmark in _landmarks)
            landmark.Stand(ring, Vista.CarverTowards(landmark.To, 0.05f), landmark.To);
        return ring.Make(2, 0.006f);
    }

    /// <summary>An idol as large as a mountain, half grown over, whose eyes still shine.</summary>
    static Shape Colossus(Carver carver)
    {
        var stone = Color.Hex("A58F72");
        // Only one side is modelled, at positive x; Twice adds the other for limbs, horns and
        // eyes. The front faces negative z.
        var limb = carver.Block(20, 46, 22, 4).Turn(0, 0, 10).Move(34, 4, -8) + carver.Block(26, 18, 40, 4).Move(22, -10, -24);
        var horn = carver.Tube([new(22, 96, 0), new(42, 104, 0), new(52, 122, -2), new(46, 142, -6)], t => 8 * (1.1f - t), 5);
        var body =
            carver.Block(62, 66, 40, 8)
            + carver.Block(56, 44, 44, 9).Move(0, 62, -3)
            + carver.Block(34, 15, 14, 4).Move(0, 64, -24)
            + (limb + horn).Twice();
        var crest = carver.Prism(5, 16, 26, 5).Move(0, 104, 0).Paint(Gold);
        var eye = carver.Block(11, 7, 4, 1).Move(13, 84, -25).Paint(Palette.Magic).Glow();
        // The body is painted before crest, eyes and leaves are added, so that these keep their
        // own colours. Four in five upward faces turn to grass, and bare stone grows lighter until
        // a height of 96.
        return body.Paint(
                (middle, normal, _) =>
                    carver.Tint(
                        normal.Y > 0.6f && carver.Chance(0.8f) ? Grass : Color.Lerp(ShadedRock, stone, 0.4f + middle.Y / 160),
                        0.06f
                    )
            )
            + crest
            + eye.Twice()
            + carver.Leaves(34, 16, 24, 2, Wood, Grass, 0, 0).Move(-30, 58, -10);
    }

    /// <summary>A bridge that wind and water have left standing.</summary>
    static Shape Arch(Carver carver)
    {
        // Nine points at steps of 22.5 degrees along half an ellipse: the feet stand at x = 92 and
        // -92, and the crown is 150 high.
        var line = Enumerable
            .Range(0, 9)
            .Select(i => MathF.PI * i / 8)
            .Select(a => new Vector3(MathF.Cos(a) * 92, MathF.Sin(a) * 150, 0))
            .ToList();
        // The tube is 26 thick at both feet and thins to 16 at the crown, where the sine reaches
        // 1.
        var bow = carver.Weather(carver.Tube(line, t => 26 - 10 * MathF.Sin(t * MathF.PI), 6), new(5, 5, 5));
        return bow.Paint((middle, normal, _) => carver.Tint(normal.Y > 0.55f ? Grass : Color.Lerp(ShadedRock, Rock, middle.Y / 150), 0.08f))
            + carver.Leaves(52, 26, 36, 2, Wood, Grass, 0, 0).Move(-34, 150, 0)
            + carver.Leaves(30, 18, 24, 1, Wood, Grass, 0, 0).Move(40, 148, 0);
    }

    /// <summary>Houses under red roofs, with a tower among them.</summary>
    static Shape Village(Carver carver)
    {
        // Scaled before it is moved, so x and y are places in the village whatever the size. The
        // lit window lies at -7.5, half a unit in front of the wall at -7.
        Shape House(float x, float y, float size) =>
            (
                carver.Block(17, 15, 14, 0).Paint(carver.Tint("E8D2A4"))
                + carver.Roof(24, 11, 18, 3).Turn(90).Move(0, 14, 0).Paint(carver.Tint("B8432C"))
                + carver.Block(4, 6, 1, 0).Move(2, 5, -7.5f).Paint("FFD27A").Glow(0.8f)
            )
                .Scale(size)
                .Move(x, y, -10 - x * 0.1f);
        // Three storeys, 17 apart, with radii of 10, 8 and 6. Each roof starts one unit below the
        // top of its wall and ends two units above the next floor, so no gap shows.
        var tower = Shape.Join(
            Enumerable
                .Range(0, 3)
                .Select(i =>
                    (
                        carver.Prism(6, 10 - i * 2, 13, -1, 0).Paint("E8D2A4")
                        + carver.Revolve(6, (17 - i * 3, 0), (6 - i * 1.5f, 7)).Move(0, 12, 0).Paint("B8432C")
                    ).Move(4, 10 + i * 17, 4)
                )
        );
        return tower
            + carver.Revolve(5, (3, 0), (0, 14)).Move(4, 64, 4).Paint(Gold)
            + House(-36, -5, 1)
            + House(-17, 4, 1.1f)
            + House(26, 3, 1.15f)
            + House(43, -7, 0.9f)
            + House(6, -11, 0.95f);
    }

    /// <summary>A pillar of old stone with trees on its head and on its ledges.</summary>
    /// <param name="carries">Something stands before its head: only low crowns then, which leave the outline of that free.</param>
    static Shape Pinnacle(Carver carver, float width, float height, bool carries = false)
    {
        float half = width / 2;
        // The radius grows again from 1.02 to 1.08 just above half the height, which makes the
        // bulge that reads as a ledge.
        var stone = carver.Revolve(
            7,
            (half * 1.55f, 0),
            (half * 1.12f, height * 0.28f),
            (half * 1.02f, height * 0.5f),
            (half * 1.08f, height * 0.56f),
            (half * 0.92f, height * 0.78f),
            (half * 0.72f, height * 0.93f),
            (half * 0.3f, height)
        );
        stone = carver
            .Weather(stone, new(half * 0.12f, height * 0.025f, half * 0.12f))
            .Turn(carver.Between(0f, 360f), carver.Between(-5f, 5f), carver.Between(-5f, 5f));
        // Places the single bush: up to 0.6 of the width to either side, and between 0.5 and 0.7
        // of the height, around the bulge in the stone.
        float aside = carver.Between(-0.6f, 0.6f),
            ledge = carver.Between(0.5f, 0.7f);
        return stone.Paint(
                (middle, normal, _) =>
                    carver.Tint(normal.Y > 0.42f ? Grass : Color.Lerp(ShadedRock, Rock, 0.2f + 0.8f * middle.Y / height), 0.09f)
            )
            + (
                carries
                    ? Grove(carver, width, height * 0.88f)
                    : carver.Leaves(width * 0.86f, width * 0.5f, width * 0.8f, 2, Wood, Grass, 0, 0).Move(0, height * 0.93f, 0)
            )
            + carver.Ball(width * 0.36f, width * 0.24f, width * 0.3f).Paint(Wood, Grass).Move(aside * width, height * ledge, -half * 0.8f);
    }

    /// <summary>A row of small crowns.</summary>
    static Shape Grove(Carver carver, float width, float height) =>
        Shape.Join(
            Enumerable
                .Range(0, 4)
                .Select(i =>
                    carver
                        .Ball(width * carver.Between(0.13f, 0.2f), width * carver.Between(0.1f, 0.15f), width * 0.14f)
                        .Paint(Wood, Grass)
                        .Move((i - 1.5f) * width * 0.2f, height - MathF.Abs(i - 1.5f) * width * 0.03f, 0)
                )
        );

    /// <summary>A stepped temple under golden roofs.</summary>
    static Shape Temple(Carver carver)
    {
        var parts = new List<Shape>();
        // Depth follows from width at 0.6, so each storey keeps the same ground plan at a smaller
        // scale.
        Shape Step(float width, float height, string color) =>
            carver.Slab(width, height, width * 0.6f, height * 0.12f).Paint(carver.Tint(color));
        // Widths of 120, 98, 76 and 54. Each step is 13 high but set 12 above the last, so they
        // overlap by one and the top lies at 49.
        for (int i = 0; i < 4; i++)
            parts.Add(Step(120 - i * 22, 13, i % 2 == 0 ? "C4A47A" : "B39069").Move(0, i * 12, 0));
        // The stairway reaches 50, just above the top step, and runs out to z = -46, ten units
        // beyond the lowest step.
        parts.Add(carver.Slab(14, 50, 40, 0).Paint("E0C79A").Move(0, 0, -26));
        parts.Add(Step(34, 18, "D8BC8C").Move(0, 47, 0));
        parts.Add(carver.Slab(7, 12, 3, 0).Paint(Palette.Magic).Glow(0.9f).Move(0, 48, -11));
        // The turn by 45 degrees brings a flat side to the front and must come before the squeeze
        // in depth: the other way round, the square would become a diamond instead of a rectangle.
        parts.Add(carver.Revolve(4, (33, 0), (17, 9), (14, 11)).Turn(45).Scale(1, 1, 0.7f).Paint(Gold).Move(0, 64, 0));
        parts.Add(Step(19, 10, "D8BC8C").Move(0, 73, 0));
        parts.Add(carver.Revolve(4, (20, 0), (8, 9), (1, 22)).Turn(45).Scale(1, 1, 0.7f).Paint(Gold).Move(0, 82, 0));
        // At 66 with a radius of 6, the two towers begin where the lowest step ends, at 60.
        foreach (int side in (int[])[-1, 1])
            parts.Add(
                (carver.Prism(5, 6, 34, 4.5f).Paint("B39069") + carver.Revolve(5, (8, 0), (1, 13)).Paint(Gold).Move(0, 34, 0)).Move(
                    side * 66,
                    -4,
                    -8
                )
            );
        return Shape.Join(parts);
    }

    /// <summary>Banks of mist that drift before the pinnacles.</summary>
    static SceneObject Mist()
    {
        var carver = new Carver(12);
        var ring = new Vista("Mist", 0.72f, (-3, 4));
        for (float to = 5; to < 360; to += carver.Between(18f, 40f))
        {
            float width = carver.Between(90f, 190f);
            var bank = Shape.Join(
                Enumerable
                    .Range(0, 4)
                    .Select(i =>
                        carver
                            .Ball(width * 0.45f, width * carver.Between(0.16f, 0.3f), width * 0.2f, 0, 0.14f)
                            .Move((i - 1.5f) * width * 0.27f, carver.Between(-8f, 0f), 0)
                    )
            );
            // At 640 the mist passes before the pinnacles and their waterfalls, the nearest of
            // which is at 690 among the landmarks, and behind the hills, which end at 560.
            ring.Put(bank.Paint(Cloud).Glow(0.7f), to, 640, carver.Between(-5f, -1f));
        }
        return ring.Make(3, 0.007f, -0.15f);
    }

    static SceneObject Hills()
    {
        var carver = new Carver(8) { Unevenness = 0.06f };
        var ring = new Vista("Hills", 0.4f, (-13, -3));
        for (float to = 16; to < 350; to += carver.Between(26f, 46f))
            ring.Put(Terraces(carver, carver.Between(150f, 260f), carver.Between(52f, 84f)), to, 440 + carver.Between(0f, 120f), -12.5f);
        return ring.Make(4, 0.014f);
    }

    /// <summary>A hill of stepped rice fields that follow its bays; some stand under water and mirror the sky.</summary>
    static Shape Terraces(Carver carver, float width, float height)
    {
        const int steps = 9,
            sides = 12;
        // Drawn once per hill and used by each ring, so that the bays of all the fields lie above
        // one another. lean moves the summit sideways by up to 0.26 of the width.
        float lobe = carver.Between(0f, 6f),
            bay = carver.Between(0f, 6f),
            lean = carver.Between(-0.26f, 0.26f) * width;
        var rings = new List<Vector3[]>();
        void Ring(float share, float radius) =>
            rings.Add([
                .. Enumerable
                    .Range(0, sides)
                    .Select(i => i * MathF.Tau / sides)
                    .Select(turn =>
                    {
                        // Two broad lobes and five smaller bays bend the circle, to between 0.68
                        // and 1.32 of its radius.
                        float out_ = radius * width / 2 * (1 + 0.2f * MathF.Sin(2 * turn + lobe) + 0.12f * MathF.Sin(5 * turn + bay));
                        return new Vector3(lean * share - MathF.Sin(turn) * out_, height * share, MathF.Cos(turn) * out_ * 0.7f);
                    }),
            ]);
        // A round back, steep at the foot.
        for (int i = 0; i <= steps; i++)
        {
            // Each step is a wall and a field. For i = 5 the wall climbs from share 0.56 at radius
            // 0.86 to share 0.65 at 0.83, and the field then runs inward to radius 0.77 at share
            // 0.67. The 0.04 in 1.04 leaves the summit a radius of 0.2 for the trees to stand on.
            float share = i / (float)steps,
                radius = MathF.Sqrt(1.04f - share * share);
            if (i > 0)
                Ring(share, radius);
            if (i < steps)
                Ring(share + 0.85f / steps, radius * 0.97f);
        }
        string[] fields = ["8FB03A", "A8BE48", "7BA437", "D3C65C", "C8EAE2"];
        // Faces that look upward are fields, and each picks its own crop; the steep rest are
        // banks. Three trees stand on the summit, shifted with lean, and one on the front slope at
        // about half the height.
        return Carver
                .Rings(rings)
                .Paint((_, normal, _) => normal.Y > 0.5f ? carver.Tint(carver.Pick<string>(fields), 0.05f) : carver.Tint("6E7C3A", 0.1f))
            + Tree(lean - width * 0.055f, height, 0.9f)
            + Tree(lean + width * 0.01f, height, 1.2f)
            + Tree(lean + width * 0.07f, height * 0.98f, 0.8f)
            + Tree(lean * 0.4f - width * 0.2f, height * 0.48f, 0.9f).Move(0, 0, -width * 0.12f);

        // The trunk starts three units below its own ground, so that it does not float above an
        // uneven field.
        Shape Tree(float x, float y, float size) =>
            (
                carver.Revolve(3, (1.1f, -3), (0.8f, 9)).Paint("6A4A36")
                + carver.Ball(width * 0.07f, width * 0.05f, width * 0.06f).Move(0, 7, 0).Paint(Wood, Grass)
            )
                .Scale(size)
                .Move(x, y, 0);
    }
}
