/*
 * Builds the scenery round the wall in layers: the curtains of light at 2400, the giants at 1400
 * to 1700, the peaks with the landmarks among them, the foothills at 440 to 560, and the falling
 * snow. Giants, Peaks and Foothills each walk round the circle by a drawn number of degrees, carve
 * a Shape at each stop and put it into a Vista, which then makes the scene object. The landmarks
 * have fixed directions, and Peaks keeps clear of them before it adds them to its own ring. Each
 * of these layers draws from carvers of its own, so a change to one leaves the others alone.
 */
namespace Content;

/// <summary>What lies around the frozen wall: white giants, towers with fires on them, and lights in the northern sky.</summary>
public static class FrostHorizon
{
    /// <summary>
    /// Peak is the snow on faces that look up, and Stone and Flank are the two ends of the blend
    /// for bare rock. Fire is for lit windows and the gate, Roof for the castle's towers only.
    /// </summary>
    static readonly Color Peak = Color.Hex("F4F2FF"),
        Flank = Color.Hex("8A94CC"),
        Stone = Color.Hex("6C7694"),
        Roof = Color.Hex("B0303A"),
        Fire = Color.Hex("FFB24A");

    /// <summary>
    /// Each entry holds a direction in degrees and what to put there; the numbers after the
    /// direction in Put are distance and height. Nearer things cover the feet of farther ones, as
    /// the rock at 700 does for the castle at 740. The side towers at 8 degrees from 180 stay
    /// within the 12 that LandmarkWidth keeps free.
    /// </summary>
    static readonly Landmark[] _landmarks =
    [
        new(2, static (ring, carver, to) =>
            ring.Put(Castle(carver).Scale(1.12f), to, 740, 2.9f).Put(CastleRock(carver), to, 700, 2.9f).Put(WayUp(), to, 640, 2.9f)
        ),
        new(91, static (ring, carver, to) =>
            ring.Put(Mountain(carver, 120, 1.2f), to, 820, -8)
                .Put(Frozen(carver).Scale(0.95f), to, 730, 3)
                .Put(CastleRock(carver), to, 700, 1.3f)
        ),
        new(180, static (ring, carver, to) =>
            ring.Put(Mountain(carver, 130, 1.2f), to, 820, -8)
                .Put(Watchtower(carver).Scale(2.1f), to, 740, 0.5f)
                .Put(Watchtower(carver), to + 8, 740, -1)
                .Put(Watchtower(carver), to - 8, 740, -1)
        ),
        new(270, static (ring, carver, to) => ring.Put(Crystal(carver), to, 760, -5)),
    ];

    /// <summary>Degrees to each side of a landmark that stay free.</summary>
    const float LandmarkWidth = 12;

    /// <summary>
    /// The layers are handed over from the farthest to the nearest.
    /// </summary>
    public static SceneObject Make() =>
        Vista.Sky("FrostSky", "the frozen wall", Depths.Make(Peak, 0.6f), Lights(), Giants(), Peaks(), Foothills(), Snowfall());

    static SceneObject Snowfall()
    {
        // Both sizes of flake share these settings. The colour stays the same through all four
        // steps and only its last two digits change, so a flake fades in and out and does not pop.
        // At 45 a second and a life of about 3.25 seconds, some 146 are in the air, which fits
        // under the limit of 170.
        static ParticleSystem Flakes(float rate, float small, float great) =>
            new()
            {
                Rate = rate,
                Most = 170,
                Shines = true,
                Emitter = Emitter.Box,
                EmitterSize = new(10, 2.5f, 10),
                Life = new(2.5f, 4),
                StartSpeed = 0.2f,
                StartSize = new(small, great),
                Colors = [Color.Hex("EAF0FF00"), Color.Hex("EAF0FFC8"), Color.Hex("EAF0FFC8"), Color.Hex("EAF0FF00")],
                Gravity = 0.03f,
                Drag = 0.5f,
                Wind = new(-0.6f, -0.9f, 0.5f),
            };
        // Many small flakes and few large ones, the large ones from a little higher up.
        return EffectMaker.Effect(
            "Snowfall",
            EffectMaker.Part(Flakes(45, 0.012f, 0.03f), new(0, 1.5f, 0)),
            EffectMaker.Part(Flakes(12, 0.04f, 0.07f), new(0, 2, 0))
        );
    }

    /// <summary>Curtains of light that wander slowly round the sky: bright at their hem, lost in the dark above.</summary>
    static SceneObject Lights()
    {
        // The distance of the curtains on the ground plane; height comes on top of it, so every
        // point stands on one upright cylinder.
        const float far = 2400;
        const int columns = 26;
        var carver = new Carver(6);
        var ring = new SceneObject("Lights");
        var mesh = new Mesh { Name = "lights" };
        var (places, colors, air) = (new List<Vector3>(), new List<uint>(), new List<Vector2>());
        foreach (
            var (middle, width, rise, height, low, high) in ((float, float, float, float, string, string)[])
                [
                    (-14, 62, 11, 9, "5CF2C0", "6A6CF0"),
                    (38, 46, 14, 8, "48E0D8", "A070F0"),
                    (105, 70, 12, 9, "5CF2C0", "7A6CF0"),
                    (176, 58, 11, 10, "70F0B0", "5C7CF0"),
                    (250, 74, 13, 8, "48E0D8", "A070F0"),
                ]
        )
        {
            // Drawn once for each curtain, so that no two need fold alike. At reads both, and must
            // find them unchanged for the whole curtain or its strips would not meet.
            float phase = carver.Between(0f, 6),
                wave = carver.Between(2.2f, 3.4f);
            // Share runs from 0 to 1 along the curtain and up from 0 at the hem to 1 at the top.
            // The same pair gives the same point each time, which is why neighbouring triangles
            // join without a gap.
            Vector3 At(float share, float up)
            {
                // The first curtain, with middle -14 and width 62, spans -45 to 17 degrees before
                // the sway of up to 2.6. Adding 180 makes direction 0 point to -z.
                float to = float.DegreesToRadians(middle + (share - 0.5f) * width + 2.6f * MathF.Sin(share * wave * 4 + phase) + 180),
                    degrees =
                        rise + 2.2f * MathF.Sin(share * wave * 2 + phase) + up * height * (0.8f + 0.4f * MathF.Sin(share * 9 + phase));
                // The tangent turns degrees above the horizon into height: 11 degrees at 2400 is
                // about 467 up.
                return new Vector3(MathF.Sin(to), MathF.Tan(float.DegreesToRadians(degrees)), MathF.Cos(to)) * far;
            }
            for (int i = 0; i < columns; i++)
                foreach (var (down, up) in ((float, float)[])[(0, 0.22f), (0.22f, 1)])
                {
                    // The right edge of one column and the left edge of the next come from the
                    // same division, so they are equal to the last bit.
                    float a = i / (float)columns,
                        b = (i + 1f) / columns;
                    // Two triangles for each field, with every corner written out. That makes 26
                    // columns x 2 bands x 6 = 312 corners for one curtain.
                    foreach (var (share, rung) in ((float, float)[])[(a, down), (a, up), (b, up), (a, down), (b, up), (b, down)])
                    {
                        // Each corner adds one entry to each of the three lists; they must stay
                        // equally long, as the mesh pairs them by index.
                        places.Add(At(share, rung));
                        colors.Add(Color.Lerp(Color.Hex(low), Color.Hex(high), rung).Fade(0).Packed);
                        // Thin at both ends, at the hem and above: brightest a little over the hem, with folds.
                        float bright =
                            MathF.Sin(share * MathF.PI)
                            * (
                                rung == 0 ? 0.12f
                                : rung == 1 ? 0
                                : 0.62f + 0.22f * MathF.Sin(share * 40 + phase)
                            );
                        // Kept as what is missing from full brightness: in the middle of the
                        // curtain 0.88 at the hem, between 0.16 and 0.6 at the bright line, and 1
                        // at the top. The tests for 0 and 1 above are exact because rung is only
                        // ever one of the literals 0, 0.22 and 1.
                        air.Add(new(0, 1 - bright));
                    }
                }
        }
        (mesh.Positions, mesh.Normals, mesh.Colors, mesh.Uvs) = (
            [.. places],
            [.. places.Select(_ => Vector3.UnitY)],
            [.. colors],
            [.. air]
        );
        // Comes after the arrays are set, since there is nothing to measure before.
        mesh.Measure();
        // Not quite solid, so that it can fade.
        var veil = new Material
        {
            Name = "Sky",
            Shader = "Sky",
            RenderQueue = 3000,
            DoubleSided = true,
            Color = Color.White.Fade(0.99f),
        };
        ring.Add(
            new MeshRenderer
            {
                Mesh = mesh,
                CastsShadow = false,
                SharedMaterial = veil,
            }
        );
        ring.Add(new SkyLayer { TurnPerMetre = 0.001f, TurnPerSecond = 0.35f });
        // Must be given the same veil object that the renderer draws with, or the fading would not
        // reach the curtains. One showing takes 3 + 24 + 5 = 32 in all.
        ring.Add(
            new MaterialFadeInOut
            {
                MinFrequency = 4,
                MaxFrequency = 14,
                FadeInLength = 3,
                FullOnLength = 24,
                FadeOutLength = 5,
                FadeMaterial = veil,
                FullOnAudioClip = Heard("northernLights"),
            }
        );
        ring.Add(
            new HalloweenFlash
            {
                MinFrequency = 24,
                MaxFrequency = 75,
                Ramp = 0.13f,
                MinIntensity = 0.12f,
                MaxIntensity = 0.4f,
                DoubleStrikeChance = 0.5f,
                ThunderAudioClip = Heard("thunder"),
            }
        );
        // All four stand within 12 degrees of straight ahead, around the castle at 2. They draw
        // from one carver in turn, so a new order would change their shapes.
        foreach (float to in (float[])[-11, 7, -4, 12])
            Bolt(carver, to).SetParent(ring, keepWorld: false);
        return ring;
    }

    /// <summary>
    /// Throws if no sound bears the name, so a misspelt one shows up as soon as the sky is made.
    /// </summary>
    static Sound Heard(string name) => SoundLibrary.Make(PlaceSounds.All.First(s => s.Name == name));

    /// <summary>Lightning over the giants, with an arm that ends in the air.</summary>
    static SceneObject Bolt(Carver carver, float to)
    {
        // A little nearer than the curtains at 2400, so that a bolt stands in front of them.
        const float far = 2300;
        var (faces, at, arm) = (new List<Vector3[]>(), to, to);
        // Goes down from 25 degrees in steps of 3, the last stretch being 7 to 4, which makes
        // seven in all.
        for (float up = 25; up > 4; up -= 3)
        {
            // Both draws are made at each step, even where no arm is drawn, so the trunk's path
            // does not depend on where the arm begins or ends. The arm only ever drifts to larger
            // angles and so leaves the trunk for good.
            float next = at + carver.Between(-1.6f, 1.6f),
                side = arm + carver.Between(0.3f, 1.8f),
                width = 0.1f + up * 0.012f;
            faces.Add([Place(at - width, up), Place(at + width, up), Place(next + width, up - 3), Place(next - width, up - 3)]);
            // True at 16, 13 and 10, so the arm has three stretches and ends at 7. Until then arm
            // is set to the trunk's own place, and so it sprouts from the trunk at 16.
            if (up < 19 && up > 9)
                faces.Add([
                    Place(arm - width / 2, up),
                    Place(arm + width / 2, up),
                    Place(side + width / 3, up - 3),
                    Place(side - width / 3, up - 3),
                ]);
            (at, arm) = (next, up < 19 ? side : next);
        }
        var bolt = Shape.Of(faces).Paint("F4F0FF").Glow().ToModel("lightning", 0.1f);
        bolt.Get<MeshRenderer>()!.SharedMaterial = new()
        {
            Name = "Sky",
            Shader = "Sky",
            RenderQueue = 3000,
            DoubleSided = true,
        };
        bolt.Get<MeshRenderer>()!.CastsShadow = false;
        // Starts hidden, or all the bolts would stand in the sky from the beginning.
        bolt.Active = false;
        return bolt;

        static Vector3 Place(float to, float up)
        {
            // The same half turn as in the curtains, so that a direction means the same to both.
            float turn = float.DegreesToRadians(to + 180);
            return new Vector3(MathF.Sin(turn), MathF.Tan(float.DegreesToRadians(up)), MathF.Cos(turn)) * far;
        }
    }

    static SceneObject Giants()
    {
        var carver = new Carver(14) { Unevenness = 0.1f };
        var ring = new Vista("Giants", 0.46f, (-1, 8));
        // With steps of 12 to 22 degrees this gives between 17 and 30 mountains, close enough to
        // overlap.
        for (float to = 0; to < 355; to += carver.Between(12f, 22f))
            ring.Put(Mountain(carver, carver.Between(250f, 460f), 0.75f), to, 1400 + carver.Between(0f, 300f), -2);
        return ring.Make(1, 0.002f);
    }

    /// <summary>A steep mountain, white where the snow holds.</summary>
    static Shape Mountain(Carver carver, float height, float slim)
    {
        // The radius at the foot. A height of 200 with a slimness of 0.62 gives 124, which the
        // profile narrows to about 55 at half height and to nothing at the top.
        float half = height * slim;
        var body = carver
            .Revolve(7, (half, 0), (half * 0.6f, height * 0.32f), (half * 0.44f, height * 0.5f), (half * 0.2f, height * 0.78f), (0, height))
            .Turn(carver.Between(0f, 360f));
        // Painted only after weathering and flattening, so that snow goes by the faces as they
        // will stand. It lies on slopes of less than about 65 degrees and on all that is above
        // 0.72 of the height; the rock's blend reaches Flank at 0.71, just below that line.
        return carver
            .Weather(body, new(half * 0.13f, height * 0.05f, half * 0.13f))
            .Scale(1, 1, 0.7f)
            .Paint(
                (middle, normal, _) =>
                    carver.Tint(
                        normal.Y > 0.42f || middle.Y > height * 0.72f ? Peak : Color.Lerp(Stone, Flank, middle.Y / height * 1.4f),
                        0.05f
                    )
            );
    }

    static SceneObject Peaks()
    {
        // Draws nothing but the steps between peaks. The shapes have their own carvers, so a
        // change to a mountain or a tower does not shift the peaks after it.
        var places = new Carver(21);
        var ring = new Vista("Peaks", 0.28f, (-4, 6));
        for (float to = 14; to < 350; to += places.Between(15f, 27f))
        {
            // Wrapped, so that the circle closes: 349 is 13 degrees from the landmark at 2, not
            // 347. A distance of exactly 12 passes, as for the first peak at 14. The step is still
            // taken after a skip.
            if (_landmarks.Any(l => MathF.Abs(Space.Wrap(to - l.To)) < LandmarkWidth))
                continue;
            var carver = Vista.CarverTowards(to, 0.08f);
            float far = 800 + carver.Between(0f, 160f);
            // The tower that may follow stands 100 nearer and 4 to 8 degrees aside, so its own
            // mountain does not hide it.
            ring.Put(Mountain(carver, carver.Between(110f, 215f), 0.62f), to, far, -7);
            if (carver.Chance(0.6f))
                ring.Put(
                    Watchtower(carver).Scale(carver.Between(0.6f, 0.8f)),
                    to + carver.Between(4f, 8f),
                    far - 100,
                    carver.Between(-2f, 0)
                );
        }
        foreach (var landmark in _landmarks)
            landmark.Stand(ring, Vista.CarverTowards(landmark.To, 0.08f), landmark.To);
        return ring.Make(2, 0.006f);
    }

    /// <summary>A tower of the wall, with its fire lit, on a rock whose foot the air hides.</summary>
    static Shape Watchtower(Carver carver) =>
        carver
            .Revolve(6, (17, 0), (12, 40), (11, 58), (16, 62), (16, 72))
            .Paint((middle, normal, _) => normal.Y > 0.6f ? Peak : carver.Tint(Stone, 0.08f))
        + carver
            .Weather(carver.Revolve(7, (74, -84), (46, -34), (29, -5), (20, 3)), new(4, 2, 4))
            .Paint((_, normal, _) => carver.Tint(normal.Y > 0.42f ? Peak : Color.Lerp(Stone, Flank, 0.5f + normal.Y), 0.05f))
        + carver.Slab(5, 10, 2, 0).Move(0, 36, -13).Paint(Fire).Glow(0.9f)
        + carver.Revolve(5, (6, 0), (10, 9), (1, 30)).Move(0, 72, 0).Paint(Color.Hex("FF5A1E"), Color.Hex("FFE07A")).Glow(0.95f);

    /// <summary>The fortress to which the wall belongs.</summary>
    static Shape Castle(Carver carver)
    {
        // The roof is raised to its height before it is painted, and the whole is moved only
        // afterwards, so the snow line counts from the tower's own foot. For a height of 40 the
        // roof runs from 40 to 64.8 and turns white at 48.
        Shape Tower(float x, float y, float width, float height) =>
            (
                carver.Prism(7, width, height, width * 0.86f, 0).Paint(carver.Tint("8E9AB6"))
                + carver
                    .Revolve(7, (width * 1.3f, 0), (width * 0.5f, height * 0.32f), (0.2f, height * 0.62f))
                    .Move(0, height, 0)
                    .Paint((middle, _, _) => middle.Y < height * 1.2f ? Roof : Peak)
                + carver.Slab(width * 0.4f, width * 0.7f, 1, 0).Move(0, height * 0.6f, -width).Paint(Fire).Glow(0.9f)
            ).Move(x, y, 0);
        var wall =
            carver.Slab(150, 26, 26, 3).Paint(carver.Tint("7C88A6"))
            + carver.Slab(156, 4, 30, 1).Move(0, 26, 0).Paint(Peak)
            + carver.Slab(16, 20, 3, 0).Move(0, 0, -13).Paint(Fire).Glow(0.7f);
        // The tallest stands in the middle: 24 for its foot, 88 of wall and about 55 of roof make
        // a tip near 167.
        return wall
            + Tower(-66, 4, 12, 40)
            + Tower(66, 4, 12, 44)
            + Tower(-26, 20, 13, 52)
            + Tower(24, 20, 15, 66)
            + Tower(0, 24, 10, 88)
            + Tower(-44, 14, 8, 44)
            + Tower(45, 14, 8, 40);
    }

    /// <summary>The snowy rock from which the fortress grows, and on which a throne stands; it hides the foot of the walls.</summary>
    static Shape CastleRock(Carver carver)
    {
        // Used by the castle and by the throne, so a change shows in both places. Upright rock
        // gets the even blend of Stone and Flank, and steeper overhangs move towards Stone.
        var body = carver.Revolve(7, (230, -90), (150, -34), (106, -4), (86, 4));
        return carver
            .Weather(body, new(9, 5, 9))
            .Scale(1, 1, 0.5f)
            .Paint((_, normal, _) => carver.Tint(normal.Y > 0.42f ? Peak : Color.Lerp(Stone, Flank, 0.5f + normal.Y), 0.05f));
    }

    /// <summary>The road that winds up to its gate, wider where it is nearer.</summary>
    static Shape WayUp()
    {
        (float X, float Y, float Half)[] bends = [(0, 3, 5), (-9, -5, 2), (-58, -10, 1.6f), (6, -19, 2.4f), (-46, -34, 3.2f)];
        // Five bends make four stretches. The first joins (0, 3) and (-9, -5) and starts from the
        // latter, as its X is smaller: its left edge runs from -3 to -7 and its right from 8 to
        // -2.
        return Shape
            .Of(
                Enumerable
                    .Range(1, bends.Length - 1)
                    .Select(i =>
                    {
                        // From left to right, so that each stretch shows its face.
                        var (a, b) = bends[i - 1].X < bends[i].X ? (bends[i - 1], bends[i]) : (bends[i], bends[i - 1]);
                        return (Vector3[])
                            [new(a.X, a.Y + a.Half, 0), new(b.X, b.Y + b.Half, 0), new(b.X, b.Y - b.Half, 0), new(a.X, a.Y - a.Half, 0)];
                    })
            )
            .Paint("8478A4");
    }

    /// <summary>A king of old who froze on his throne.</summary>
    static Shape Frozen(Carver carver)
    {
        var ice = Color.Hex("7FB6E8");
        var arm = carver.Block(18, 16, 50, 4).Move(36, 38, -24) + carver.Block(24, 46, 26, 5).Move(34, 44, 2);
        var leg = carver.Block(24, 20, 52, 5).Move(16, 16, -30) + carver.Block(24, 44, 20, 5).Move(16, -24, -50);
        // Range takes a start and a count, so i runs from -2 to 2: the spires stand 21 apart and
        // rise to 196 in the middle, 162 beside it and 128 at the ends.
        var body =
            carver.Block(62, 70, 40, 8).Move(0, 22, 0)
            + carver.Block(34, 36, 32, 7).Move(0, 92, -4)
            + Shape.Join(
                // The back of his throne ends in spires.
                Enumerable
                    .Range(-2, 5)
                    .Select(i =>
                        carver.Revolve(5, (15, 0), (13, 128 - MathF.Abs(i) * 24), (0.5f, 196 - MathF.Abs(i) * 34)).Move(i * 21, 0, 32)
                    )
            )
            + (arm + leg).Twice();
        // The same fan in small, with i - 2 as the distance from the middle: points of 24, 19 and
        // 14.
        var crown = Shape
            .Join(
                Enumerable.Range(0, 5).Select(i => carver.Revolve(4, (5, 0), (0.5f, 24 - MathF.Abs(i - 2) * 5)).Move((i - 2) * 8, 126, -10))
            )
            .Paint("F2C85A");
        var eye = carver.Block(9, 5, 4, 1).Move(8, 110, -21).Paint("9CF6FF").Glow();
        // The body is painted before crown and eyes are added, so that they keep their own
        // colours. Stone turns to ice with height, half way at 65 and wholly at 130.
        return body.Paint((middle, normal, _) => carver.Tint(normal.Y > 0.55f ? Peak : Color.Lerp(Stone, ice, middle.Y / 130), 0.07f))
            + crown
            + eye.Twice();
    }

    /// <summary>A cluster of ice as high as a mountain.</summary>
    static Shape Crystal(Carver carver)
    {
        (float X, float Lean, float Height)[] spikes =
        [
            (0, 2, 210),
            (-34, 16, 150),
            (36, -14, 165),
            (-62, 30, 95),
            (66, -28, 100),
            (14, -6, 120),
        ];
        // Each profile starts at -20, so that a leaning spike does not lift its edge off the
        // ground. The outer ones are also set towards -z, by 13.2 for the one at 66. Colour is
        // chosen after all this, by the height at which a face really lies.
        return Shape
            .Join(
                spikes.Select(s =>
                    carver
                        .Revolve(6, (17f, -20f), (21f, s.Height * 0.7f), (1f, s.Height))
                        .Turn(carver.Between(0f, 60), 0, s.Lean)
                        .Move(s.X, 0, -MathF.Abs(s.X) * 0.2f)
                )
            )
            .Paint((middle, _, _) => carver.Tint(Color.Lerp(Color.Hex("3E7CCB"), Color.Hex("C2F6FF"), middle.Y / 180), 0.12f))
            .Glow(0.35f);
    }

    static SceneObject Foothills()
    {
        var carver = new Carver(8) { Unevenness = 0.06f };
        var ring = new Vista("Foothills", 0.38f, (-13, -3));
        for (float to = 12; to < 352; to += carver.Between(24f, 42f))
        {
            float width = carver.Between(150f, 270f),
                height = carver.Between(46f, 78f);
            // The ball is made twice as high as wanted, centred and cut at its middle, which
            // leaves a dome as high as height.
            var hill = carver
                .Weather(carver.Ball(width, height * 2, width * 0.7f, 1, 0.1f).Centre(), new(5, 3, 5))
                .Trim(default, -Vector3.UnitY)
                .Paint((_, normal, _) => carver.Tint(Color.Lerp(Color.Hex("8E9CD0"), Peak, normal.Y), 0.04f));
            var wood = Shape.Join(
                Enumerable
                    .Range(0, 9)
                    .Select(i =>
                        carver
                            .Revolve(5, (7, 0), (0.3f, 24))
                            .Move(carver.Between(-0.3f, 0.3f) * width, height * carver.Between(0.5f, 0.8f), -width * 0.2f)
                    )
            );
            // Paint here applies to the wood alone; the hill already has its colours.
            ring.Put(hill + wood.Paint(Color.Hex("24505E"), Color.Hex("5E8FA0")), to, 440 + carver.Between(0f, 120f), -12.5f);
        }
        // Both numbers grow as the layers come nearer: 1 and 0.002 for the giants, 2 and 0.006 for
        // the peaks, 4 and 0.014 here.
        return ring.Make(4, 0.014f);
    }
}
