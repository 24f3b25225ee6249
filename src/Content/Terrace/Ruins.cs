/*
 * Models single ruins from simple solids and sets them on a track piece. The placing methods take
 * a PieceMaker, build parts with its Carver in their own small space, and add them at x across the
 * road (0 is its middle), a height, and z along it. The roofs and the garden only return a Shape
 * standing about its own origin, so that Gate can take one as its crown and choose the height
 * itself. Flags hangs on the curve that Line returns. Nothing is kept between calls; randomness
 * comes from the piece's Carver.
 */
namespace Content;

/// <summary>What the builders of the road left: guardians, columns, gates, lanterns and huts.</summary>
static class Ruins
{
    static readonly Color _light = Color.Hex("B9A27D"),
        _grey = Color.Hex("9C8F78");

    /// <summary>A guardian of stone who looks down the road at the coming runner.</summary>
    public static void Guardian(PieceMaker piece, int side, float z)
    {
        var carver = piece.Carver;
        float x = side * 4.7f;
        // The pedestal ends at 0.9, and the body below starts at that same height. Change one and
        // the figure floats or sinks.
        Masonry.Deep(piece, carver.Slab(2f, Masonry.Depth, 1.9f, 0.14f), carver.Tint(Palette.OldStone), x, 0.9f, z);
        var eye = carver.Slab(0.26f, 0.17f, 0.1f, 0.02f).Paint(Palette.Magic).Glow();
        // Heights here count from the road, since the body is added at 0. The trunk stands from
        // 0.9 to 2.5, the head from 2.5 to 3.55. Arms and ears are moved off the middle before
        // Twice makes a pair of them.
        var body =
            carver.Slab(1.35f, 1.6f, 1f, 0.16f).Move(0, 0.9f, 0)
            + carver.Slab(0.4f, 1.25f, 0.55f, 0.1f).Move(0.75f, 1f, -0.1f).Twice()
            + carver.Slab(1.15f, 1.05f, 1f, 0.18f).Move(0, 2.5f, 0)
            + carver.Slab(0.5f, 0.3f, 0.4f, 0.08f).Move(0, 2.7f, -0.5f)
            + carver.Slab(0.24f, 0.6f, 0.5f, 0.06f).Move(0.62f, 2.75f, 0).Twice();
        // Faces that look almost straight up take 45 percent moss, the others stay grey. The eyes
        // join only after the body is painted, otherwise this paint would cover their glow.
        piece.Add(
            body.Paint((_, normal, _) => normal.Y > 0.9f ? Color.Lerp(_grey, Palette.Moss, 0.45f) : _grey)
                + eye.Move(0.28f, 3.05f, -0.5f).Twice(),
            x,
            0,
            z,
            side * 14
        );
        // The crown is added on its own because it has another level of detail than the body. It
        // must therefore repeat the body's x, z and turn to stay on the head, whose top at 3.55 it
        // overlaps by 0.05.
        piece.Add(carver.Slab(1.3f, 0.25f, 1.15f, 0.08f).Paint(Palette.Gold), x, 3.5f, z, side * 14, Detail.Medium);
    }

    /// <summary>A column that rises from the depth, whole or broken off.</summary>
    public static void Column(PieceMaker piece, float x, float top, float z, bool broken = false, float radius = 0.5f)
    {
        var carver = piece.Carver;
        var shaft = carver.Prism(8, radius, 8, radius * 0.9f, 0.05f);
        // The cutting plane passes through 7.5 on a shaft 8 high, and its two random slopes tilt
        // it. At the default radius of 0.5 it strays at most about 0.42 from 7.5, so it stays
        // below the full height and no flat top is left.
        if (broken)
            shaft = shaft.Cut(new(0, 7.5f, 0), new(carver.Between(-0.6f, 0.6f), 1, carver.Between(-0.6f, 0.6f)));
        Masonry.Deep(piece, shaft, carver.Tint(_light), x, top, z);
        // A broken shaft gets no capital. On a whole one it starts 0.02 below the top, so that the
        // stones overlap instead of merely touching.
        if (!broken)
            piece.Add(carver.Slab(radius * 2.7f, 0.4f, radius * 2.7f, 0.1f).Paint(carver.Tint(Palette.OldStone)), x, top - 0.02f, z);
        // The ring sits at 0.9 but at least 1 below the top, so that a short column keeps it on
        // its shaft: a top of 4.6 gives 0.9, a top of 1.5 gives 0.5.
        piece.Add(carver.Prism(8, radius * 1.2f, 0.25f).Paint(carver.Tint(_grey)), x, MathF.Min(0.9f, top - 1), z, 0, Detail.Medium);
    }

    /// <summary>A gate of three great stones across the road.</summary>
    /// <param name="crown">What stands on it; golden roofs when nothing is said.</param>
    public static void Gate(PieceMaker piece, float z, float height = 5, Func<Carver, Shape>? crown = null)
    {
        var carver = piece.Carver;
        piece.Shade(z - 1, z + 1);
        foreach (int side in (int[])[-1, 1])
        {
            // The post is 4 longer than the gate is high and ends at height, so the surplus goes
            // below the road.
            Masonry.Deep(piece, carver.Slab(1.15f, height + 4, 1.2f, 0.1f), carver.Tint(_light), side * 3.75f, height, z);
            piece.Add(carver.Slab(1.5f, 0.4f, 1.5f, 0.1f).Paint(carver.Tint(Palette.OldStone)), side * 3.75f, height, z);
            Greenery.Vine(piece, side * carver.Between(2.2f, 3f), height + 0.5f, z - 0.75f, carver.Between(1f, 1.8f));
        }
        // The stones stack with small overlaps: capitals from height to height + 0.4, lintel from
        // height + 0.38 to height + 1.33, crown from height + 1.3. For a height of 5 the crown
        // stands at 6.3. Move one of them and the rest have to follow.
        piece.Add(carver.Block(9.8f, 0.95f, 1.3f, 0.12f).Paint(carver.Tint("A08D70")), 0, height + 0.38f, z);
        // A crown has to be modelled around x = 0 with its foot near 0, because it gets only this
        // one offset and no turn.
        piece.Add((crown ?? GoldenRoofs)(carver), 0, height + 1.3f, z);
        // The lintel reaches 0.65 to the front, so at 0.68 the sign stands out on the side of the
        // coming runner, at half the lintel's height.
        piece.Add(
            carver.Extrude(0.16f, 0.03f, new(-0.5f, 0), new(0, 0.42f), new(0.5f, 0), new(0, -0.42f)).Paint(Palette.Magic).Glow(0.7f),
            0,
            height + 0.85f,
            z - 0.68f,
            0,
            Detail.Medium
        );
    }

    /// <summary>Two storeys of gold, as on the temple to which the road leads.</summary>
    public static Shape GoldenRoofs(Carver carver) =>
        (
            carver.Revolve(4, (3.9f, 0), (2.9f, 0.3f), (1.5f, 0.95f)).Scale(1.15f, 1, 0.5f)
            + carver.Revolve(4, (2.3f, 0), (1.7f, 0.25f), (0.3f, 1.1f)).Scale(1, 1, 0.55f).Move(0, 1.35f, 0)
        )
            .Paint(Color.Hex("D8982E"), Color.Hex("FFD65E"))
            .Glow(0.2f)
        + carver.Block(2, 0.6f, 0.9f, 0.06f).Move(0, 0.8f, 0).Paint(carver.Tint(_light))
        + carver.Prism(5, 0.12f, 0.6f, 0.02f, 0).Move(0, 2.35f, 0).Paint("FFD873");

    /// <summary>One broad roof of grey tiles on painted brackets.</summary>
    public static Shape GreyRoof(Carver carver) =>
        Shape.Join(
            Enumerable
                .Range(0, 7)
                .Select(i => carver.Block(0.5f, 0.45f, 1.1f, 0.05f).Move((i - 3) * 1.25f, 0, 0).Paint(i % 2 == 0 ? "2E7F8A" : "C8502E"))
        ) + TiledRoof(carver, 10.4f, 2.6f).Move(0, 0.42f, 0);

    /// <summary>The roof has fallen, and a garden has come in its place.</summary>
    public static Shape Garden(Carver carver) =>
        carver.Leaves(3.4f, 1.5f, 1.7f, 5, Color.Hex("3F7A24"), Color.Hex("A4C93A")).Move(-2.4f, -0.1f, 0)
        + carver.Leaves(2.2f, 1, 1.5f, 4, Color.Hex("C8587E"), Color.Hex("FFC4D2")).Move(2.9f, -0.1f, 0)
        + carver.Slab(1, 0.7f, 0.9f, 0.1f).Turn(14).Move(0.6f, -0.05f, 0).Paint(carver.Tint(_grey));

    /// <summary>A roof of grey tiles whose ridge runs across the road, and whose ends turn up. It stands on its eaves.</summary>
    public static Shape TiledRoof(Carver carver, float width, float depth)
    {
        // Each strip of tiles is at least about 0.9 wide, but there are never fewer than four: a
        // width of 10.4 gives 11 strips, a width of 3 is raised from 3 to 4.
        int columns = Math.Max(4, (int)(width / 0.9f));
        float half = width / 2,
            height = depth * 0.4f;
        // The fourth power keeps the roof almost level until near its ends: the lift is 0 in the
        // middle, 0.025 halfway out and 0.4 at the tip.
        float Rise(float x) => 0.4f * MathF.Pow(MathF.Abs(x) / half, 4);
        // Column runs from 0 to columns, both included, which takes x from -half to half. Eleven
        // strips thus need twelve sections.
        Vector3[] Section(int column)
        {
            float x = half * (2f * column / columns - 1),
                y = Rise(x);
            // The outline goes from one eave over the ridge to the other and back underneath. The
            // points at 0.22 of the depth lie at 0.4 of the height, where a straight slope would
            // have 0.56, and this makes the roof hollow. Every section has the same six points in
            // the same order, so that neighbours can be joined.
            return
            [
                new(x, y, -depth / 2),
                new(x, y + height * 0.4f, -depth * 0.22f),
                new(x, y + height, 0),
                new(x, y + height * 0.4f, depth * 0.22f),
                new(x, y, depth / 2),
                new(x, y + 0.05f, 0),
            ];
        }
        // The ridge follows the same lift as the tiles and overshoots the roof by 3 percent at
        // each end.
        Vector3 Ridge(float share) => new(half * share * 1.03f, height + Rise(half * share), 0);
        // Faces that look down are the brown underside. For the others the middle of the face is
        // turned back into its strip number, whose parity picks the grey: the middle of strip 3 of
        // 11 gives 3.5, cut to 3, so the lighter one. The ridge has more points near its ends,
        // since between -0.4 and 0.4 it rises by only 0.01.
        return Carver
                .Rings([.. Enumerable.Range(0, columns + 1).Select(Section)])
                .Paint(
                    (middle, normal, _) =>
                        normal.Y < 0
                            ? Color.Hex("8A5A3C")
                            : carver.Tint((int)((middle.X / half + 1) / 2 * columns) % 2 == 0 ? "6C7680" : "78828C", 0.03f)
                )
            + carver.Tube([Ridge(-1), Ridge(-0.75f), Ridge(-0.4f), Ridge(0.4f), Ridge(0.75f), Ridge(1)], _ => 0.13f, 4).Paint("D8CFB8");
    }

    /// <summary>A stone lamp with a warm light in it.</summary>
    public static void Lantern(PieceMaker piece, float x, float ground, float z)
    {
        var carver = piece.Carver;
        // Each part begins slightly below the end of the one beneath: the post ends at 1.1 and the
        // plate starts at 1.05, the light ends at 1.6 and the roof starts at 1.58.
        piece.Add(
            carver.Prism(6, 0.2f, 1.1f, 0.15f).Paint(carver.Tint(_grey))
                + carver.Slab(0.62f, 0.16f, 0.62f, 0.05f).Move(0, 1.05f, 0).Paint(Palette.OldStone)
                + carver.Block(0.36f, 0.4f, 0.36f, 0.03f).Move(0, 1.2f, 0).Paint("FFC15A").Glow(0.85f)
                + carver.Prism(4, 0.66f, 0.42f, 0.12f, 0).Move(0, 1.58f, 0).Paint(carver.Tint(Palette.OldStone)),
            x,
            ground,
            z
        );
    }

    /// <summary>A farmer's hut on a field.</summary>
    public static void Hut(PieceMaker piece, float x, float ground, float z, float turn)
    {
        var carver = piece.Carver;
        // The wall's front lies at -1.3, so the door and the window, centred just beyond it, stand
        // out by a few hundredths. Changing the depth of the house means moving them too.
        var door =
            carver.Slab(0.8f, 1.4f, 0.1f, 0.03f).Paint("4A2F1E").Move(0, 0.1f, -1.32f)
            + carver.Slab(1.05f, 0.16f, 0.2f, 0.03f).Paint(Palette.Wood).Move(0, 1.5f, -1.35f);
        var window = carver.Slab(0.5f, 0.5f, 0.1f, 0.02f).Paint("FFB84A").Glow(0.7f).Move(0.95f, 0.9f, -1.31f);
        piece.Add(carver.Slab(3.1f, 2.4f, 2.6f, 0.1f).Paint(carver.Tint("D9C39A")) + door + window, x, ground, z, turn);
        // The roof starts 0.2 below the top of the walls and ends at 4.1, just above the foot of
        // the golden cap at 4.05. All three additions share place and turn, or the hut would come
        // apart.
        piece.Add(
            carver.Prism(4, 2.9f, 1.9f, 0.5f, 0).Scale(1, 1, 0.85f).Paint(Color.Hex("8A4A26"), Color.Hex("D98A3C")),
            x,
            ground + 2.2f,
            z,
            turn
        );
        piece.Add(carver.Prism(4, 0.72f, 0.4f, 0.3f).Scale(1, 1, 0.85f).Paint(Palette.Gold), x, ground + 4.05f, z, turn, Detail.Medium);
    }

    /// <summary>A line across the road that hangs down in its middle.</summary>
    /// <returns>The places on it, from 0 at its left end to 1 at its right one.</returns>
    public static Func<float, Vector3> Line(PieceMaker piece, float reach, float height, float sag, float z, string color)
    {
        // A parabola: t = 0 and t = 1 give the full height, t = 0.5 gives height - sag.
        Vector3 On(float t) => new(float.Lerp(-reach, reach, t), height - sag * (1 - (2 * t - 1) * (2 * t - 1)), z);
        // The drawn cord is straight between seven points, while the returned function follows the
        // exact curve. What is hung on it may be off by a trace.
        piece.Add(piece.Carver.Tube([.. Enumerable.Range(0, 7).Select(i => On(i / 6f))], _ => 0.025f, 3).Paint(color));
        return On;
    }

    /// <summary>Little flags on a line across the road, between two masts beside it.</summary>
    public static void Flags(PieceMaker piece, float z, float height)
    {
        const float reach = 3.4f;
        string[] colors = ["E0452E", "FFC733", "2FA8A0", "F4EAD0", "5A8F2E"];
        var on = Line(piece, reach, height, 1.1f, z, "4A3524");
        // A mast reaches from -2.7 to height + 0.3, where its golden knob sits. The line is thus
        // tied 0.3 below the top.
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                piece.Carver.Prism(5, 0.1f, height + 3, 0.07f).Move(0, -2.7f, 0).Paint(Palette.Wood)
                    + piece.Carver.Prism(4, 0.13f, 0.2f).Move(0, height + 0.3f, 0).Paint(Palette.Gold),
                side * reach,
                0,
                z
            );
        for (int i = 0; i < 11; i++)
        {
            // Flag i spans from (i + 0.6) / 12 to (i + 1.35) / 12 of the line: the first from 0.05
            // to 0.11, the last from 0.88 to 0.95. That keeps all eleven clear of the masts and of
            // each other.
            Vector3 a = on((i + 0.6f) / 12),
                b = on((i + 1.35f) / 12),
                tip = (a + b) / 2 - new Vector3(0, 0.55f, 0);
            // The triangle is given in both windings so that it has a face to either side. Only
            // the tip sways, and it is found by exact equality, so the shape must not be moved
            // before Sway is called.
            piece.Add(
                Shape
                    .Of([
                        [a, b, tip],
                        [b, a, tip],
                    ])
                    .Paint(colors[i % colors.Length])
                    .Sway(p => p == tip ? 0.16f : 0)
            );
        }
    }
}
