/*
 * Composes the set pieces of the wall, each method filling the PieceMaker it is given. Parts are
 * shaped around their own origin, painted, joined with + and then placed by Add, so the position
 * of a call in a chain decides which parts a colour, glow or movement covers. Faces, doors and
 * lamps look towards negative z. Snow supplies white tops, crystals, icicles and the lighthouse
 * rock, while Masonry.Deep carries the statues and the ends of the ice arch. The class keeps no
 * state, and its methods can be called in any order; only Beacon builds on another of them, Tower.
 */
namespace Content;

/// <summary>What those built who keep the wall, and what stood there before them.</summary>
static class WallWorks
{
    /// <summary>A tower of the wall with a fire on its head.</summary>
    public static void Beacon(PieceMaker piece)
    {
        Tower(piece, 0, 0);
        // The glow sits just above the foot of the flames, which Tower puts at 5.1, and a little
        // to the front. It fits a tower at 0, 0 only.
        piece.Halo(new(0, 6, -0.8f), 1.8f, "FF9A3A");
    }

    /// <summary>
    /// Adds one tower with its foot at height 0 around x and z, together with its sound but without
    /// a halo; a caller who wants the glow adds it, as Beacon does.
    /// </summary>
    public static void Tower(PieceMaker piece, float x, float z)
    {
        var carver = piece.Carver;
        piece.Heard("fire", new(x, 3, z));
        // The ledge starts at 4.5, inside the 4.6 of the shaft, so no seam opens. The window
        // straddles the front face at -2.2 and the banner hangs just clear of it. Sway follows
        // Move, so its p.Y is a height on the tower: the banner's hem below 1.8 stirs while its
        // upper end stays fixed.
        var tower =
            carver.Slab(4.2f, 4.6f, 4.4f, 0.12f).Paint(carver.Tint("6C7694"))
            + carver.Slab(4.9f, 0.5f, 5.1f, 0.1f).Move(0, 4.5f, 0).Paint(carver.Tint("8E9AB6"))
            + carver.Slab(0.9f, 1.3f, 0.12f, 0.02f).Move(0, 1.9f, -2.2f).Paint("FFB04A").Glow(0.85f)
            + carver.Slab(1.1f, 2.4f, 0.1f, 0.02f).Move(1.4f, 1.6f, -2.3f).Paint("3F66B8").Sway(p => p.Y < 1.8f ? 0.08f : 0)
            + Flames.Fire(carver, 1.9f, 1, 2.5f, 5).Move(0, 5.1f, 0);
        // The first four battlements line the front and the other four the back. Within a row i %
        // 4 gives x = -2.175, -0.725, 0.725 and 2.175. They start at 4.95, slightly inside the
        // ledge that ends at 5.
        for (int i = 0; i < 8; i++)
            tower += (
                carver.Block(0.85f, 0.75f, 0.6f, 0.06f).Paint(carver.Tint("7C88A6"))
                + carver.Slab(0.95f, 0.14f, 0.7f, 0.05f).Move(0, 0.72f, 0).Paint(Snow.White)
            ).Move((i % 4 - 1.5f) * 1.45f, 4.95f, i < 4 ? -2.2f : 2.2f);
        piece.Add(tower, x, 0, z);
    }

    /// <summary>The road leads through a gatehouse.</summary>
    public static void Gatehouse(PieceMaker piece)
    {
        FrostObstacles.Arch(piece, 3.5f, 5.4f);
        FrostObstacles.Arch(piece, 8.5f, 5.4f);
        // A side wall 5 deep, centred on 6, runs from 3.5 to 8.5, the same two values the arches
        // are given, so it closes the passage between them. Move an arch and the wall must follow.
        foreach (int side in (int[])[-1, 1])
            piece.Add(piece.Carver.Slab(1, 5, 5, 0.1f).Paint(piece.Carver.Tint("6C7694")), side * 4, -0.2f, 6);
    }

    /// <summary>Old guards of stone watch both sides of the road.</summary>
    public static void Guards(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The inner loop gives z = 3 and 9, so two guards stand on each side.
        foreach (int side in (int[])[-1, 1])
            for (float z = 3; z < 10; z += 6)
            {
                // The plinth is given 0.5 as its height, and the statue is set at 0.45 so that its
                // feet sink in a little.
                Masonry.Deep(piece, carver.Slab(1.7f, 9, 1.6f, 0.12f), Color.Hex("59637F"), side * 4.5f, 0.5f, z);
                // The glowing slit is centred on -0.42 while the face ends at -0.4, so it stands
                // out of the head. Moving it back by its own depth would hide it.
                var body =
                    carver.Slab(1.2f, 1.9f, 0.9f, 0.16f).Paint(carver.Tint("8A94B0"))
                    + carver.Slab(0.9f, 0.8f, 0.8f, 0.14f).Move(0, 1.95f, 0).Paint(carver.Tint("97A1BA"))
                    + carver.Revolve(6, (0.62f, 0), (0.5f, 0.2f), (0.03f, 0.85f)).Move(0, 2.6f, 0).Paint("C79A3A")
                    + carver.Slab(0.5f, 0.12f, 0.1f, 0.02f).Move(0, 2.35f, -0.42f).Paint(Snow.Ice).Glow(0.9f)
                    + carver.Prism(5, 0.06f, 4.2f).Move(0.85f, 0, -0.2f).Paint("4A3440")
                    + carver.Revolve(4, (0.02f, 0), (0.2f, 0.3f), (0.01f, 0.9f)).Move(0.85f, 4.1f, -0.2f).Paint("C9D6EA");
                // With a limit of 0.8 snow settles on faces up to about 37 degrees from level; the
                // default 0.55 would allow about 57 and whiten more of the armour. The turn
                // changes sign with the side, so the two rows mirror each other.
                piece.Add(Snow.On(body, carver, 0.8f), side * 4.5f, 0.45f, z, side * 12);
            }
    }

    /// <summary>The ribs of something that was larger than the wall.</summary>
    public static void Ribs(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 4; i++)
        {
            // The ribs stand at z = 1.6, 4.5, 7.4 and 10.3. Their heights are 7.05, 7.4, 7.05 and
            // 6.7, so the second is the highest and the back falls away from it.
            float z = 1.6f + i * 2.9f,
                high = 7.4f - 0.35f * MathF.Abs(i - 1);
            // Only the half at positive x is drawn, from far below the road at -7 up to 0.2 beside
            // the middle. It thins from 0.5 to 0.28 on the way.
            var rib = carver.Tube(
                [new(3.9f, -7, 0), new(4.6f, 0.5f, 0), new(4.5f, 3.2f, 0), new(3.2f, high - 1.2f, 0), new(0.2f, high, 0.1f)],
                t => 0.5f - 0.22f * t,
                5
            );
            // Twice applies to the snowed rib alone. The vertebra lies on the middle line, so it
            // is added once, at high - 0.2, where it covers the place the two halves meet.
            piece.Add(
                Snow.On(rib.Paint((_, _, _) => carver.Tint("FFEFD0", 0.05f)), carver, 0.75f).Twice()
                    + Snow.On(carver.Block(0.9f, 0.8f, 1.5f, 0.2f).Paint(carver.Tint("E2CFAE")), carver).Move(0, high - 0.2f, 0),
                0,
                0,
                z
            );
        }
    }

    /// <summary>The wind has carved a gate out of blue ice.</summary>
    public static void IceArch(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Shade(4, 8);
        Color low = Color.Hex("2F78BE"),
            high = Color.Hex("B4EAFA");
        // Nine points run from -1.68 to 1.68 radians, a little past a half circle. The ends come
        // down to x = ±4.87 and y = 0.81, and the crown stands at 6.8. Each point shifts by up to
        // 0.2 in z, so the arch is not flat.
        Vector3[] line =
        [
            .. Enumerable
                .Range(0, 9)
                .Select(i => (i - 4) * 0.42f)
                .Select(turn => new Vector3(MathF.Sin(turn) * 4.9f, 1.4f + MathF.Cos(turn) * 5.4f, 6 + carver.Between(-0.2f, 0.2f))),
        ];
        // The ice is 1.5 thick in radius at both ends and 1.15 at the crown, give or take 0.16.
        // Faces that look up turn white; the others go from low to high by height, at y = 5 with a
        // share of 0.65.
        piece.Add(
            carver
                .Tube(line, t => 1.15f + 0.35f * MathF.Abs(2 * t - 1) + carver.Between(-0.16f, 0.16f), 7)
                .Paint((middle, normal, _) => carver.Tint(normal.Y > 0.6f ? Snow.White : Color.Lerp(low, high, 0.13f * middle.Y), 0.07f))
                .Glow(0.18f)
        );
        foreach (int side in (int[])[-1, 1])
        {
            // The rock is given 1.7 as its height, above the arch's ends at 0.81, so it swallows
            // them.
            Masonry.Deep(piece, carver.Rock(2.7f, 12, 3.2f, 9), low, side * 4.9f, 1.7f, 6);
            Snow.Crystals(piece, side * 4.1f, 0.9f, 3.9f, 1.1f);
        }
        // The crown's centre at 6.8 less its radius of 1.15 puts the underside near 5.65, so
        // icicles hung from 5.7 start in the ice. Change the arch and this height must change too.
        Snow.Icicles(piece, -1.5f, 1.5f, 5.7f, 5.6f, 0.9f);
    }

    /// <summary>Lanterns of ice, each with a candle, on lines across the road.</summary>
    public static void IceLanterns(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] lights = ["FFC86A", "7AE8FF", "FFA0C8"];
        for (int row = 0; row < 3; row++)
        {
            // Rows stand at z = 2.2, 5.8 and 9.4. Posts 9.8 long start at -3 and end at 6.8, just
            // above the line's 6.7.
            float z = 2.2f + row * 3.6f;
            foreach (int side in (int[])[-1, 1])
                piece.Add(
                    carver.Prism(5, 0.11f, 9.8f, 0.08f).Paint("4A3440") + carver.Ball(0.6f, 0.4f, 0.6f).Move(0, 9.7f, 0).Paint(Snow.White),
                    side * 3.5f,
                    -3,
                    z
                );
            // Line returns a function that gives the place on the line for a share of its length,
            // so the lanterns follow whatever course it takes. Its 3.5 has to match the posts' x.
            var on = Ruins.Line(piece, 3.5f, 6.7f, 0.7f, z, "3A3444");
            for (int i = 0; i < 4; i++)
            {
                // Even rows hang lanterns at shares 0.13, 0.36, 0.58 and 0.8, the odd row at 0.2,
                // 0.42, 0.64 and 0.87, so neighbouring rows do not line up and no lantern reaches
                // a post.
                var at = on((i + 0.6f + row % 2 * 0.3f) / 4.5f);
                // The profile lies wholly below zero, so a lantern hangs under its point. Colours
                // shift by one with each row.
                piece.Add(
                    carver
                        .Revolve(6, (0.26f, -1.1f), (0.34f, -0.95f), (0.3f, -0.35f), (0.1f, -0.15f))
                        .Paint(lights[(i + row) % lights.Length])
                        .Glow(0.75f),
                    at.X,
                    at.Y,
                    at.Z
                );
            }
        }
    }

    /// <summary>A giant in armour kneels in the ice that has taken him; his eyes still shine.</summary>
    public static void Knight(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color iron = Color.Hex("8494B4"),
            dark = Color.Hex("4E5A7A");
        // Shoulder, arms and legs are given for one side and paired by Twice. Both arm limbs share
        // the elbow 0.75, 2.2, -1.3; change it in both or the arm breaks. The hands end at x =
        // 0.1, so the pair closes over the sword's hilt.
        var knight =
            carver.Slab(2, 1.9f, 1.4f, 0.3f).Move(0, 1.4f, 0.2f).Paint(carver.Tint(iron))
            + carver.Slab(1.5f, 0.9f, 1.2f, 0.2f).Move(0, 0.6f, 0.3f).Paint(carver.Tint(dark))
            + carver.Revolve(7, (0.62f, 0), (0.68f, 0.7f), (0.45f, 1.15f), (0.05f, 1.35f)).Move(0, 3.3f, 0.1f).Paint(carver.Tint(iron))
            + carver.Slab(0.95f, 0.17f, 0.3f, 0.02f).Move(0, 3.85f, -0.45f).Paint(Palette.Magic).Glow(0.95f)
            + carver
                .Tube([new(0, 4.5f, 0), new(0, 5.2f, 0.4f), new(0, 5, 1.2f), new(0, 4.2f, 1.5f)], t => 0.26f - 0.14f * t, 5)
                .Paint("3F66B8")
            + (
                carver.Ball(1, 0.85f, 1, 0, 0.04f).Move(1.25f, 2.65f, 0.1f).Paint(Palette.Gold)
                + carver.Limb(new(1.3f, 2.8f, 0), new(0.75f, 2.2f, -1.3f), 0.34f, 0.26f, 6).Paint(iron)
                + carver.Limb(new(0.75f, 2.2f, -1.3f), new(0.1f, 2.3f, -1.5f), 0.27f, 0.27f, 6).Paint(dark)
                + carver.Limb(new(0.6f, 0.9f, 0.1f), new(0.95f, 0.8f, -1.2f), 0.42f, 0.34f, 6).Paint(iron)
            ).Twice();
        // Built from the point upwards with zero at the tip, so it can be set into the ground in
        // one move.
        var sword =
            carver.Slab(0.34f, 2.4f, 0.1f, 0.03f).Paint("D6E4F6").Glow(0.15f)
            + carver.Block(1.3f, 0.18f, 0.22f, 0.03f).Move(0, 2.3f, 0).Paint(Palette.Gold)
            + carver.Prism(6, 0.09f, 0.7f, cut: 0).Move(0, 2.4f, 0).Paint("6A3A30")
            + carver.Ball(0.28f, 0.28f, 0.28f).Move(0, 3, 0).Paint(Palette.Gold);
        // The sword joins after Snow.On and so stays free of snow. At z = -1.6 its guard, near
        // 2.3, lies between the hands.
        piece.Add(Snow.On(knight, carver, 0.8f) + sword.Move(0, -0.1f, -1.6f), 0, 0, 0.4f);
        for (int i = 0; i < 8; i++)
        {
            // Eight spikes ring the knight at a distance of 2 around z = 0.3. The tilts use the
            // same sine and cosine as the position, so each leans along its own radius. Tall and
            // short ones, 2.1 and 1.4, alternate.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8 + 0.3f);
            piece.Add(
                carver
                    .Revolve(5, (0.75f, -0.3f), (0.6f, 0.7f), (0.05f, i % 2 == 0 ? 2.1f : 1.4f))
                    .Turn(0, cos * 16, -sin * 16)
                    .Paint(Color.Hex("3F8FD0"), Color.Hex("C9F4FF"))
                    .Glow(0.3f),
                sin * 2,
                0,
                0.3f + cos * 2
            );
        }
    }

    /// <summary>A sculptor frees a beast from a block of ice. He is half done.</summary>
    public static void Sculptor(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color low = Color.Hex("4E9AD6"),
            high = Color.Hex("C4F0FC");
        // The beast's body is centred at 2 in a block 2.3 high, so only its upper part is free.
        // Its colour share 0.5 + normal.Y / 2 turns -1 to 1 into 0 to 1: ice blue below, white
        // above. The first Twice pairs the horns, the last the eyes.
        piece.Add(
            carver.Slab(2.5f, 2.3f, 2.3f, 0.08f).Paint(low, high).Glow(0.2f)
                + (
                    carver.Ball(2, 1.6f, 1.6f, 1, 0.07f).Move(0, 2, 0)
                    + carver.Block(0.95f, 0.5f, 0.6f, 0.1f).Move(0, 2.3f, -0.95f)
                    + carver.Tube([new(0.7f, 3.1f, 0), new(1.4f, 3.25f, 0), new(1.6f, 4, -0.1f)], t => 0.26f - 0.2f * t, 5).Twice()
                )
                    .Paint((_, normal, _) => carver.Tint(Color.Lerp(low, Color.White, 0.5f + normal.Y / 2), 0.04f))
                    .Glow(0.25f)
                + carver.Block(0.28f, 0.16f, 0.1f, 0.02f).Move(0.42f, 3, -0.76f).Paint("2A68A8").Twice(),
            0.5f,
            0,
            0.9f
        );
        // He stands on a ladder beside its horns.
        for (int i = 0; i < 5; i++)
            piece.Add(carver.Block(0.8f, 0.09f, 0.12f, 0).Paint("C4935C"), -1.7f, 0.35f + i * 0.42f, -0.5f + i * 0.1f);
        // The rails stand at the two ends of the rungs, which reach from -2.1 to -1.3. They lean
        // 0.6 over a height of 2.4, which matches the rungs' 0.1 for each 0.42.
        foreach (float x in (float[])[-2.1f, -1.3f])
            piece.Add(carver.Limb(new(x, 0, -0.6f), new(x, 2.4f, 0), 0.06f, 0.06f, 4).Paint("A9743E"));
        // He stands at 2, about level with the top rung at 2.03.
        piece.Add((Folk.Person(carver, "E8702A", "3A2A44", 0.42f)).Scale(1.35f), -1.7f, 2, 0.1f, -100);
        // The arm starts at its own origin, so it swings about the shoulder. The angle lifts from
        // 50 to 62, strikes down to -6 between 0.5 and 0.7, rebounds to 4 and returns. The last
        // key must equal the first and fall on the cycle's 1.2, or the loop jumps.
        piece
            .Moving("Hammer", 1.2f)
            .Add(
                "Arm",
                carver.Limb(default, new(0.75f, 0.1f, 0), 0.12f, 0.1f, 4).Paint("E8702A")
                    + carver.Limb(new(0.72f, -0.1f, 0), new(0.72f, 0.5f, 0), 0.05f, 0.05f, 4).Paint("A9743E")
                    + carver.Block(0.42f, 0.26f, 0.26f, 0.03f).Move(0.72f, 0.42f, 0).Paint("4A4458"),
                new(-1.6f, 2.95f, -0.2f),
                null,
                new(0, default, new(0, 0, 50)),
                new(0.5f, default, new(0, 0, 62)),
                new(0.7f, default, new(0, 0, -6)),
                new(0.85f, default, new(0, 0, 4)),
                new(1.2f, default, new(0, 0, 50))
            );
        // The chips fall in front of the block, whose front face lies at z = -0.25.
        for (int i = 0; i < 6; i++)
            piece.Add(
                carver.Rock(0.4f, 0.35f, 0.4f, 6).Paint(carver.Tint("BDEBFF")).Glow(0.3f),
                carver.Between(-1.2f, 2.4f),
                0,
                carver.Between(-1.7f, -0.6f)
            );
    }

    /// <summary>A lighthouse on a rock out of the depth. Its light goes round all day, as nobody knows whether ships will come.</summary>
    public static void Lighthouse(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The rock's top is at -1.6 and the tower starts at -1.8, so its foot is bedded in the
        // rock.
        Snow.Crag(piece, 0, -1.6f, 0, 5.4f);
        // Dividing the middle of a face by 1.35 gives 0, 1, 2 and 3 for the four sections of the
        // wall, so each gets one colour and the bands alternate. If the ring heights change, check
        // this divisor.
        piece.Add(
            carver
                .Revolve(10, (1.75f, 0), (1.5f, 1.6f), (1.36f, 2.9f), (1.22f, 4.2f), (1.1f, 5.5f))
                .Paint((middle, _, _) => carver.Tint((int)(middle.Y / 1.35f) % 2 == 0 ? "F2F0F4" : "2F7FA8", 0.03f))
                + Snow.On(carver.Prism(10, 1.6f, 0.3f, cut: 0.05f).Move(0, 5.5f, 0).Paint("3A3E5A"), carver)
                + carver.Revolve(8, (1.25f, 0), (0.1f, 0.9f), (0.03f, 1.5f)).Move(0, 7.1f, 0).Paint("E8A23A")
                + carver.Slab(0.7f, 1.2f, 0.3f, 0.03f).Move(0, 0.1f, -1.62f).Paint("6A3A30")
                + carver.Slab(0.4f, 0.6f, 0.2f, 0.02f).Move(0, 3.1f, -1.3f).Paint("FFB84A").Glow(0.8f),
            0,
            -1.8f,
            0
        );
        // Each of the two beam triangles is listed twice with its corners in opposite order, so it
        // can be seen from above and below. They point to negative z, as does the bright side of
        // the lamp, and turn with it.
        var lamp =
            carver
                .Prism(8, 0.75f, 1.3f, cut: 0)
                .Paint((_, normal, _) => normal.Z < -0.3f ? Color.Hex("FFF6C8") : Color.Hex("D8902C"))
                .Glow(0.9f)
            + Shape
                .Of([
                    [new(0, 0.95f, -0.7f), new(0.9f, 1.25f, -3.2f), new(-0.9f, 1.25f, -3.2f)],
                    [new(0, 0.95f, -0.7f), new(-0.9f, 1.25f, -3.2f), new(0.9f, 1.25f, -3.2f)],
                    [new(0, 0.35f, -0.7f), new(0.9f, 0.1f, -3.2f), new(-0.9f, 0.1f, -3.2f)],
                    [new(0, 0.35f, -0.7f), new(-0.9f, 0.1f, -3.2f), new(0.9f, 0.1f, -3.2f)],
                ])
                .Paint("FFF0B0")
                .Glow(0.8f);
        // The lamp, 1.3 tall and set at 4, fills the space between the gallery and the roof at
        // 5.3. A full 360 degrees per cycle brings it back to where it began, so the loop has no
        // jump.
        piece.Moving("Light", 4).Spin("Lamp", lamp, new(0, 4, 0), new(0, 360, 0));
        // The halo is set on the piece, not on the moving part, so it stays at the front while the
        // lamp turns.
        piece.Halo(new(0, 4.6f, -0.9f), 1.4f, "FFE08A");
    }
}
